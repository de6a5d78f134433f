using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Jix.Util;
using TableTool;

/// <summary>How well somebody plays: when he sees a bullet, how many he overlooks, how far he thinks ahead, and whether he reads the cards.</summary>
sealed record Talent(string Name, float Reaction, float Overlooks, float Ahead, float Reads)
{
    public static readonly Talent Careless = new("careless", .42f, .22f, .5f, 0), Careful = new("careful", .32f, .10f, .7f, .7f), Good = new("good", .22f, .03f, .95f, 1);
    /// <summary>Shoots from where he stands, and cannot fall: tells which rooms ask for nothing.</summary>
    public static readonly Talent Idle = new("idle", 1, 1, 0, 0);
    public static readonly Talent[] All = [Careless, Careful, Good, Idle];
}

/// <summary>Plays runs with nothing but eyes and a thumb: walks, dodges, shoots, and chooses doors and skills.</summary>
sealed class Gamer(Talent talent, int seed)
{
    /// <summary>A room of a run: how long it took, and the life it cost in hundredths. Chief is its boss or half-boss.</summary>
    public sealed record Room(int Number, int Picture)
    {
        public float Seconds, Lost, Left;
        public string Chief = "";
        /// <summary>For how long he was watched, and how much of it nothing that hurts was in the room: all in all, at most, and how often too long.</summary>
        public float Watched, Calm, Pause, Pauses;
        /// <summary>What he attacks with, and how much of his life he had when he first did.</summary>
        public Dictionary<string, float> Tricks = new();
    }
    /// <summary>The half second in which a monster hurt him most in a room, with whoever else hit him then. Hits tells them one by one.</summary>
    public sealed record Blow(int Room, int Picture, string By, float Lost, string Hits);

    const float Look = .05f, Stuck = 600, BlowTime = .5f, HeroSize = .35f, BulletSize = .15f, FoeSize = .5f, Margin = .12f;
    const int Guards = 90000;      // a guard is the same creature with a shield
    static readonly Vector2 thumb = new(360, 300);

    readonly Random random = new(seed);
    readonly Dictionary<BulletBase, Sight> bullets = new();
    readonly Dictionary<EntityBase, Sight> foes = new();
    readonly Dictionary<Effects.Area, Sight> spots = new();
    readonly Dictionary<Effects.AimLine, Sight> lines = new();
    readonly List<Sight> threats = new();
    readonly HashSet<object> done = new();
    Effects.Area[] areas = [];
    Effects.AimLine[] aims = [];
    float searched;
    bool touches, struck;
    Vector2 heading;
    EntityHero? watched;
    int number = -1, boss;
    float now, entered, fought, foesLife, stepped;
    Vector3 stood;

    public readonly List<Room> Rooms = new();
    /// <summary>What has hurt him: the life it cost, and its heaviest hit.</summary>
    public readonly Dictionary<string, (float Lost, float Most)> Harm = new();
    public readonly Dictionary<(int Room, string By), Blow> Blows = new();
    /// <summary>What took his last life, if he lost.</summary>
    public string Killer = "";
    readonly List<(float At, string By, string How, float Lost)> wounds = new();
    public readonly List<int> Skills = new();
    public bool Won { get; private set; }
    /// <summary>What his hero began with.</summary>
    public long Attack, MostLife;
    /// <summary>How often he pays for his life.</summary>
    public int Revives;
    /// <summary>The server believes in no room that was won sooner.</summary>
    const float Shortest = 2;

    /// <summary>The only room that he fights in, with all his life; in the others nobody stands against him.</summary>
    public int Only;
    /// <summary>For Only: those of the boss and of half-bosses.</summary>
    public const int Chiefs = -1;
    const float Long = 1.5f, First = 1;
    float studied, begun, danger;

    /// <summary>Something that moves, on the floor's cells.</summary>
    sealed class Sight
    {
        public Vector2 At, Speed;
        /// <summary>Of a way on the floor: somebody will come along it, or his shot.</summary>
        public Vector2 Way;
        public float Since, Size;
        public bool Overlooked;
    }

    internal static float Scale(Transform? of) => of is null ? 1 : of.LocalScale.X * Scale(of.Parent);
    static EntityHero Hero => GameLogic.Self!;
    static MapCreator Map => GameLogic.Release.MapCreatorCtrl;
    static Vector2 Cells(Vector3 place) => new(place.X, place.Z / GameLogic.RoomScaleZ);
    static float Life => (float)Hero.m_EntityData.CurrentHP / Hero.m_EntityData.MaxHP;
    static bool Is(WindowID window) => WindowUI.IsWindowOpened(window);

    void Run(float seconds)
    {
        Visitor.Run(seconds);
        now += seconds;
        Diary.Played += seconds;
    }

    /// <summary>From the first room to the result.</summary>
    public void Play(Func<bool>? until = null)
    {
        while (!Is(WindowID.WindowID_GameOver) && until?.Invoke() != true)
        {
            if (now - entered > Stuck) Assert.Fail($"stuck in room {number}, picture {Rooms.LastOrDefault()?.Picture}: {Describe()}");
            if (Is(WindowID.WindowID_BattleLoad) || !GameLogic.Self)
            {
                Lift();
                Run(Look);
            }
            else
            {
                Watch();
                if (!Answer()) Move();
            }
        }
        Lift();
        Close();
        Won |= GameLogic.Hold.BattleData.ActiveID > 0 && GameLogic.Hold.BattleData.Win;
    }

    /// <summary>Stays at a place until all are beaten: the seconds until he is hit there, the most that pass without a hit, and who is left. Between two waves nobody can come.</summary>
    public (float First, float Longest, string Left) Stand(Vector3 place)
    {
        const float most = 20, enough = 40, nearly = .2f;
        float began = now, first = 0, longest = 0, calm = 0;
        Hero.SetPosition(place);
        // with the fall of a boss the run would end
        while (!RoomGenerateBase.RoomClear() && calm < most && now - began < enough && !GameLogic.Release.Entity.GetEntities().Exists(e => IsChief(e) && e.m_EntityData.GetHPPercent() < nearly))
        {
            struck = false;
            Watch();
            if (Is(WindowID.WindowID_GetSkillList)) WindowUI.CloseWindow(WindowID.WindowID_GetSkillList);       // he stands where a god offers his gifts
            Run(Look);
            if (GameLogic.Release.Entity.GetActiveEntityCount() > 0) calm += Look;
            longest = Math.Max(longest, calm);
            if (!struck) continue;
            if (first == 0) first = calm;
            calm = 0;
        }
        return (first == 0 ? longest : first, longest, string.Join(", ", GameLogic.Release.Entity.GetEntities().Where(IsFoe).GroupBy(NameOf).Select(kind => $"{kind.Key} x{kind.Count()}")));
    }

    string Describe()
    {
        var alive = GameLogic.Release.Entity.GetEntities().Where(e => e && !e.GetIsDead()).Select(e => $"{NameOf(e)} {Cells(e.position)} {100 * e.m_EntityData.GetHPPercent():0} %");
        var waiting = GameObject.FindComponents<EventObjectBase>().Select(e => $"{e.Name} {Cells(e.Transform.Position)}{(e.GameObject.ActiveInHierarchy ? "" : " hidden")}{(done.Contains(e) ? " met" : "")}");
        return $"hero {(GameLogic.Self ? Cells(Hero.position) : default)}, {string.Join(", ", alive.Concat(waiting))}; doors open {GameLogic.Release.Mode.RoomGenerate?.IsDoorOpen()}, stick {GameLogic.Release.Game.MoveJoy?.Active}, windows {string.Join(" ", Enum.GetValues<WindowID>().Where(Is))}; on the screen {string.Join(" | ", Visitor.Texts)}";
    }

    // ---- the books

    void Watch()
    {
        if (watched != GameLogic.Self)
        {
            watched = Hero;
            (Attack, MostLife) = ((long)Hero.m_EntityData.attribute.AttackValue.Value, Hero.m_EntityData.MaxHP);
            boss = LocalModelManager.Instance.Stage_Level_stagechapter.GetCurrentMaxLevel(GameLogic.Hold.BattleData.Level_CurrentStage);
            // who dodges, or has a shield, was reached all the same
            Hero.OnMiss += () => struck = true;
            long shields = 0;
            Hero.Shield_CountAction += left => (struck, shields) = (struck || left < shields, left);
            Hero.OnHitted += (source, change, hit) =>
            {
                struck |= change < 0 || source && source != Hero;
                if (talent == Talent.Idle) Hero.m_EntityData.CurrentHP = Hero.m_EntityData.MaxHP;
                if (change >= 0) return;
                Suffer(source && source != Hero ? NameOf(source!) : "", hit.sourcetype.ToString()[1..].ToLowerInvariant(), -100f * change / Hero.m_EntityData.MaxHP);
            };
        }
        if (talent == Talent.Idle) Hero.m_EntityData.CurrentHP = Hero.m_EntityData.MaxHP;
        int room = GameLogic.Release.Mode.GetCurrentRoomID();
        if (room != number)
        {
            Close();
            (number, entered) = (room, now);
            Rooms.Add(new(room, LocalSave.Instance.BattleIn_GetTmxID()));
            done.Clear();
            if (Only != 0) Hero.m_EntityData.CurrentHP = Hero.m_EntityData.MaxHP;
        }
        else if (Only != 0 && !Fights(room) && now < entered + Shortest) { }
        else if (Only != 0 && !Fights(room)) foreach (var foe in GameLogic.Release.Entity.GetEntities().FindAll(IsFoe)) foe.ChangeHP(Hero, -foe.m_EntityData.CurrentHP);
        else if (GameLogic.Release.Entity.GetActiveEntityCount() > 0)
        {
            Rooms[^1].Seconds = now - entered;
            if (Rooms[^1].Chief == "" && GameLogic.Release.Entity.GetEntities().Find(IsChief) is { } chief) Rooms[^1].Chief = NameOf(chief);
        }
    }

    bool Fights(int room) => Only == Chiefs ? Rooms[^1].Chief != "" || GameLogic.Release.Entity.GetEntities().Exists(IsChief) : room == Only;
    static bool IsChief(EntityBase e) => IsFoe(e) && e.Type is EntityType.Boss or EntityType.Elite;

    static string NameOf(EntityBase who) => NameOf(who.m_Data.CharID);
    static string NameOf(int creature) => LanguageManager.GetLanguageByTID("怪物名称" + creature);

    void Suffer(string who, string how, float lost)
    {
        string by = $"{who} {how}".Trim();
        var harm = Harm.GetValueOrDefault(by);
        Harm[by] = (harm.Lost + lost, Math.Max(harm.Most, lost));
        Killer = by;
        if (Rooms.Count == 0) return;
        Rooms[^1].Lost += lost;
        wounds.RemoveAll(wound => wound.At < now - BlowTime);
        wounds.Add((now, who, how, lost));
        float whole = wounds.Sum(wound => wound.Lost);
        string most = wounds.GroupBy(wound => wound.By).MaxBy(g => g.Sum(wound => wound.Lost))!.Key;
        if (Blows.TryGetValue((number, most), out var worst) && worst.Lost >= whole) return;
        Blows[(number, most)] = new(number, Rooms[^1].Picture, most, whole, string.Join(", ", wounds.Select(wound => $"{(wound.By == most ? "" : wound.By + " ")}{wound.How} {wound.Lost:0} % at {wound.At - wounds[0].At:0.0} s")));
    }

    void Close()
    {
        Won = boss > 0 && GameLogic.Hold.BattleData.GetLayer() >= boss;
        if (Rooms.Count == 0 || !GameLogic.Self) return;
        Rooms[^1].Left = 100 * Life;
        Skills.Clear();
        Skills.AddRange(Hero.GetLearnSkill().Keys);
    }

    // ---- the thumb

    void Lift()
    {
        if (!touches) return;
        Host.Point(thumb, false);
        touches = false;
        heading = default;
    }

    void Steer(Vector2 way)
    {
        if (!touches)
        {
            Host.Point(thumb, true);
            Run(1 / 60f);
            touches = true;
        }
        heading = Vector2.Normalize(way);
        Host.Point(thumb + heading * 100, true);
        if (Hero.position != stood) (stood, stepped) = (Hero.position, now);
        else if (now - stepped > 1)
        {
            // something has caught the thumb: it comes down anew
            Lift();
            Run(Look);
            stepped = now;
        }
    }

    void Tap(WindowID window, string button)
    {
        Lift();
        Run(.1f);
        if (Visitor.Find(window, button) is { } found) Visitor.Tap(found);
        Run(.4f);
    }

    // ---- windows

    /// <summary>Whether a window asked for something.</summary>
    bool Answer()
    {
        if (Is(WindowID.WindowID_Asleep)) Tap(WindowID.WindowID_Asleep, "Button_Close");
        else if (Is(WindowID.WindowID_LevelUp) && WindowMediator.Front == Visitor.WindowOf(WindowID.WindowID_LevelUp)) Tap(WindowID.WindowID_LevelUp, "mSureBtn");
        else if (Is(WindowID.WindowID_PopWindow)) Tap(WindowID.WindowID_PopWindow, "Button_Sure");
        else if (Is(WindowID.WindowID_BattleReborn))
        {
            Run(.5f);
            Tap(WindowID.WindowID_BattleReborn, Revives-- > 0 ? "Button_Buy" : "Button_Close");
        }
        else if (Is(WindowID.WindowID_GetSkill)) Tap(WindowID.WindowID_GetSkill, Visitor.Find(WindowID.WindowID_GetSkill, "Button_Home") is null ? "Button_Continue" : "Button_Home");
        else if (Is(WindowID.WindowID_GetSkillList)) Choose();
        else if (Is(WindowID.WindowID_ChooseSkill)) Tap(WindowID.WindowID_ChooseSkill, "stopButton");
        else if (Is(WindowID.WindowID_EventAngel)) Tap(WindowID.WindowID_EventAngel, Life < .7f || Visitor.Find(WindowID.WindowID_EventAngel, "buttonok1") is null ? "buttonok2" : "buttonok1");
        else if (Is(WindowID.WindowID_EventDemon)) Tap(WindowID.WindowID_EventDemon, Life > .6f ? "buttonok" : "buttoncancel");
        else if (Is(WindowID.WindowID_EventGodWish)) Buy(WindowID.WindowID_EventGodWish);
        else if (Is(WindowID.WindowID_EventGodSpring)) Buy(WindowID.WindowID_EventGodSpring);
        else if (Is(WindowID.WindowID_EventBlackShop)) Tap(WindowID.WindowID_EventBlackShop, "Button_Close");
        else if (Is(WindowID.WindowID_EventAdTurnTable)) Tap(WindowID.WindowID_EventAdTurnTable, "Button_Cancel");
        else if (Is(WindowID.WindowID_GameTurnTable)) Tap(WindowID.WindowID_GameTurnTable, Visitor.Find(WindowID.WindowID_GameTurnTable, "Button_Cancel") is null ? "Button_Start" : "Button_Cancel");      // the players' own wheel is for a show
        else if (Is(WindowID.WindowID_EventChect1)) Tap(WindowID.WindowID_EventChect1, "Button_Start");
        else if (Is(WindowID.WindowID_EventFirstGold)) Tap(WindowID.WindowID_EventFirstGold, "Button_Start");
        else if (Is(WindowID.WindowID_EventFirstShop)) Drink();
        else if (Is(WindowID.WindowID_GameThree)) Tap(WindowID.WindowID_GameThree, "cup");
        else return false;
        return true;
    }

    void Choose()
    {
        Lift();
        Run(2.5f - talent.Reads);
        var cards = GameObject.FindComponents<SkillItemCtrl>().Where(c => c.GameObject.ActiveInHierarchy && c.Button_Click.GameObject.ActiveInHierarchy).ToArray();
        // where one may leave, several are for sale
        if (Visitor.Find(WindowID.WindowID_GetSkillList, "Button_Continue") is not null) cards = Array.FindAll(cards, c => c.Price <= LocalSave.Instance.UserInfo_GetOblationGold() && !c.IsTaken);
        if (cards.Length == 0)
        {
            Tap(WindowID.WindowID_GetSkillList, "Button_Continue");
            return;
        }
        foreach (var card in cards) Diary.See("card", card.Offer, LanguageManager.GetSkillName);
        Diary.Choose();
        var pick = random.NextDouble() < talent.Reads ? cards.MaxBy(card => Worth(card.Offer, Hero.GetLearnSkill().GetValueOrDefault(card.Offer)))! : cards[random.Next(cards.Length)];
        Visitor.Tap(pick.Button_Click);
        Run(1);
    }

    /// <summary>How much stronger a card makes him, in hundredths: what it changes in him, or what cards of its colour are made to be worth.</summary>
    static float Worth(int card, int known)
    {
        if (LocalModelManager.Instance.Skill_skill.GetBeanById(card) is not { } row) return 0;
        float worth = row.Buffs.Sum(buff => Gives(buff, known + 1) - (known > 0 ? Gives(buff, known) : 0));
        bool does = row.Effects.Length + row.Debuffs.Length > 0;
        return does ? worth + (row.Quality switch { 0 => 15, 1 => 25, 2 => 40, _ => 50 }) / (1 + known) : worth;

        static float Gives(int buff, int level) => LocalModelManager.Instance.Buff_alone.GetBeanById(buff)?.GetAttributesByLevel(level)?.Sum(text => Goods_goods.GetGoodData(text) is var gift ? gift.goodType switch
        {
            "BulletForward" or "BulletContinue" => 90,
            "BulletForSide" or "BulletSide" or "ArrowEjectCount" or "ReboundWall" => 20,
            "BulletBackward" or "HitVampire%" or "KillVampire%" => 10,
            "Attack%" or "AttackValue%" or "AttackSpeed%" or "MainBulletDmgPercent%" or "MissRate%" or "DamageResist%" => 1,
            "HPMax%" or "CritRate%" or "HitToBoss%" => .7f,
            _ => .4f,
        } * gift.value / (gift.percent ? 100 : 1) : 0) ?? 0;
    }

    /// <summary>What he can pay, each once; then on.</summary>
    void Buy(WindowID window)
    {
        Lift();
        Run(.8f);
        if (!Is(window)) return;
        var offer = Array.Find(Visitor.WindowOf(window).GetComponentsInChildren<OfferCard>(), c => c.GameObject.ActiveInHierarchy && c.Button_Buy.GameObject.ActiveInHierarchy && !c.buyTips.GameObject.Active
            && int.TryParse(c.GoldNum.Value, out int price) && price <= LocalSave.Instance.UserInfo_GetOblationGold() && done.Add(c));
        Diary.Choose();
        if (offer != null) Visitor.Tap(offer.Button_Buy);
        else Tap(window, "Button_Close");
        Run(.3f);
    }

    /// <summary>Potions for the run, as long as they cost no more than a part of his gold.</summary>
    void Drink()
    {
        const int part = 3;
        Lift();
        Run(.8f);
        if (!Is(WindowID.WindowID_EventFirstShop)) return;
        if (Array.Find(Visitor.WindowOf(WindowID.WindowID_EventFirstShop).GetComponentsInChildren<FirstItemOnectrl>(), c => c.Button_Buy.GameObject.ActiveInHierarchy
            && c.mData.PriceType == (int)CurrencyType.Gold && c.Price * part <= LocalSave.Instance.GetGold() && done.Add(c)) is { } potion) Visitor.Tap(potion.Button_Buy);
        else Tap(WindowID.WindowID_EventFirstShop, "Button_Close");
        Run(.3f);
    }

    // ---- the floor

    static TMXGoodsData? Ground(Vector2 at)
    {
        if (MathF.Abs(at.X) > Map.width / 2f || MathF.Abs(at.Y) > Map.height / 2f) return null;
        var cell = Map.GetRoomXY(at.X, at.Y * GameLogic.RoomScaleZ);
        return Map.GetTmxGoodsList(cell.x, cell.y);
    }

    static bool Blocks(Vector2 at) => Ground(at) is not { } ground || !ground.IsEmpty() || ground.ParentType == TMXGoodsParentType.Through_Trap;
    static bool StopsShots(Vector2 at) => Ground(at) is not { } ground || ground.ParentType == TMXGoodsParentType.Obstacle_GroundUp;

    static bool Sees(Vector2 from, Vector2 to)
    {
        int steps = (int)((to - from).Length() * 3) + 1;
        for (int i = 1; i < steps; i++) if (StopsShots(Vector2.Lerp(from, to, (float)i / steps))) return false;
        return true;
    }

    static Vector2 WayTo(Vector3 goal)
    {
        var (at, end) = (Cells(Hero.position), Cells(goal));
        var path = GameLogic.Release.Path.FindingPath(Hero.position, goal);
        // around a corner by the middle of its cells
        for (int i = Math.Min(path.Count - 1, 3); i >= 0; i--)
        {
            var cell = Cells(Map.GetWorldPosition(path[i].x, path[i].y));
            if (i == 0 || Free(at, cell)) return cell - at is var way && way.Length() > .1f ? way : end - at;
        }
        return end - at;
    }

    static bool Free(Vector2 from, Vector2 to)
    {
        var side = Vector2.Normalize(new Vector2(to.Y - from.Y, from.X - to.X) + new Vector2(1e-6f)) * HeroSize;
        int steps = (int)((to - from).Length() * 3) + 1;
        for (int i = 1; i <= steps; i++)
            if (Vector2.Lerp(from, to, (float)i / steps) is var at && (Blocks(at + side) || Blocks(at - side))) return false;
        return true;
    }

    void Move()
    {
        if (Hero.GetIsDead() || GameLogic.Release.Game.RoomState != RoomState.Runing || GameLogic.Release.Game.MoveJoy is not { Active: true })
        {
            Lift();
            Run(Look);
            return;
        }
        if (GameLogic.Release.Entity.GetActiveEntityCount() > 0 || !GameLogic.Hold.BattleData.Challenge_AttackEnable()) Fight();
        else if (Waiting() is { } someone)
        {
            if (!done.Contains(someone)) Steer(WayTo(someone.Transform.Position));       // else his thumb would shut the window that has opened
        }
        else if (GameLogic.Release.Mode.RoomGenerate!.IsDoorOpen()) Steer(Door());
        else Lift();
        Run(Look);
    }

    /// <summary>Who came after the fight. The Bargain before a gate waits until one stops. What opens last, the fountain and the wizard's door, is visited once, and so is the well; the wizard takes a part of his life.</summary>
    EventObjectBase? Waiting()
    {
        bool open = GameLogic.Release.Mode.RoomGenerate!.IsDoorOpen();
        var someone = GameObject.FindComponents<EventObjectBase>().Where(e => e.GameObject.ActiveInHierarchy && !done.Contains(e) && (e is not EventWizardCtrl || Life > .7f) && !(open && e is EventWellCtrl)).OrderBy(e => e is ClosedEventCtrl).FirstOrDefault();
        if (someone is not (ClosedEventCtrl or EventOnTheWayCtrl)) return someone;
        if (!open) return null;
        if ((someone.Transform.Position - Hero.position).Length() < .9f)
        {
            Lift();
            Run(1);
            done.Add(someone);
            while (Answer()) { }        // a thumb on the floor would close the window
        }
        return someone;
    }

    /// <summary>Hurt he takes what is safe, else a god's fight.</summary>
    Vector2 Door()
    {
        var doors = Map.m_RoomChildList;
        int door = 0;
        if (doors.Count > 1)
        {
            bool safe(int index) => LocalModelManager.Instance.RoomConfig.GetBeanById(doors[index])?.Type is 3 or 4;
            var choice = Enumerable.Range(0, doors.Count).Where(i => doors[i] >= 0).ToArray();        // the others are shut
            door = talent.Reads > 0 && choice.Any(safe) ? choice.OrderByDescending(i => safe(i) == Life < .75f).First() : choice[(number * 7 + seed) % choice.Length];
        }
        float x = Map.width / 2f, z = Map.height / 2f * GameLogic.RoomScaleZ;
        Vector3 inside = door switch { 1 => new(.5f - x, 0, 0), 2 => new(x - .5f, 0, 0), _ => new(0, 0, z - .5f) };
        Vector2 outward = door switch { 1 => new(-1, 0), 2 => new(1, 0), _ => new(0, 1) };
        var way = Cells(inside - Hero.position);
        return Vector2.Dot(way, outward) < .6f && MathF.Abs(way.X * outward.Y - way.Y * outward.X) < .3f ? outward : WayTo(inside);
    }

    // ---- the fight

    void Fight()
    {
        var at = Cells(Hero.position);
        See(at);
        if (Rooms[^1].Chief != "") Study();
        EntityBase? near = GameLogic.Release.Entity.GetEntities().Where(IsFoe).MinBy(e => (Cells(e.position) - at).LengthSquared() + (Sees(at, Cells(e.position)) ? 0 : 100));
        bool shoots = !near || Sees(at, Cells(near!.position)) && Vector3.Distance(near.position, Hero.position) < EntityManager.GetHeroReach() - .2f;
        // a bomb hits along its row
        if (near && GameLogic.Hold.BattleData.Challenge_BombGridEnable()) shoots = Cells(near!.position) - at is var off && MathF.Min(MathF.Abs(off.X), MathF.Abs(off.Y)) < .5f && off.Length() < 3;
        if (near && talent == Talent.Idle)
        {
            // as long as his arrows arrive he stays where he is
            float life = GameLogic.Release.Entity.GetEntities().Where(IsFoe).Sum(e => (float)e.m_EntityData.CurrentHP);
            if (life != foesLife) (foesLife, fought) = (life, now);
            if (now < fought + 12)
            {
                if (shoots && now < fought + 6 || now < entered + 2) Lift();
                else Steer(WayTo(near!.position));
                return;
            }
        }
        var goal = shoots ? default : Vector2.Normalize(WayTo(near!.position) + new Vector2(1e-6f));
        float speed = Hero.m_EntityData.GetSpeed(), boldness = .4f + MathF.Max(0, now - entered - 45) * .02f;      // else he waits for ever for one who waits behind a corner
        var best = Vector2.Zero;
        float least = Danger(at, default) - (shoots ? .5f + MathF.Max(0, now - entered - 60) * .05f : 0);     // else he runs for ever from one who follows
        for (int i = 0; i < 16; i++)
        {
            var way = new Vector2(MathF.Sin(i * MathF.PI / 8), MathF.Cos(i * MathF.PI / 8));
            float danger = Danger(at, way * speed) - Vector2.Dot(way, goal) * boldness - Vector2.Dot(way, heading) * .1f;
            if (danger < least - .01f) (least, best) = (danger, way);
        }
        if (best == default) Lift();
        else Steer(best);
    }

    /// <summary>Whether a boss leaves him in peace. A stun is none, nor is the boss's first second.</summary>
    void Study()
    {
        var (room, step) = (Rooms[^1], now - studied);
        studied = now;
        var chiefs = GameLogic.Release.Entity.GetEntities().FindAll(e => IsFoe(e) && (IsChief(e) || e.InBossBar));
        if (chiefs.Count == 0) return;
        float life = chiefs.Max(c => c.m_EntityData.GetHPPercent());
        if (step > .5f) begun = now;
        bool acts = now - begun < First || chiefs.TrueForAll(c => c.m_EntityData.IsDizzy());
        foreach (var shot in bullets.Keys)
            if (shot.GetEntity() is { } by && by.GetParent() != Hero)
            {
                acts = true;
                if (chiefs.Contains(by)) room.Tricks.TryAdd($"{shot.WeaponID}", life);
            }
        acts |= Array.Exists(areas, a => a && a is Effects.Warning or Effects.Fire && a.GameObject.ActiveInHierarchy) || lines.Count > 0;
        foreach (var chief in chiefs)
        {
            bool rushes = chief.SprintWeaponID != 0 || foes.TryGetValue(chief, out var sight) && sight.Speed.Length() > 4.5f;
            if (rushes) room.Tricks.TryAdd("rush", life);
            acts |= rushes;
        }
        room.Watched += step > .5f ? 0 : step;
        if (acts) danger = now;
        else
        {
            room.Calm += step;
            room.Pause = Math.Max(room.Pause, now - danger);
            if (now - danger > Long && now - danger - step <= Long) room.Pauses++;
        }
    }

    static bool IsFoe(EntityBase e) => e && e.GameObject.ActiveInHierarchy && !e.GetIsDead() && e.GetParent() != GameLogic.Self;

    /// <summary>Takes in what flies and walks, as late and as badly as he does.</summary>
    void See(Vector2 at)
    {
        threats.Clear();
        var flying = GameNode.m_PoolParent;
        for (int i = 0; i < flying.ChildCount; i++)
            if (flying.GetChild(i).GetComponent<BulletBase>() is { bInit: true } bullet && bullet.GetEntity() != Hero) Notice(bullets, bullet, true, bullet.Transform.Position, BulletSize);
        foreach (var gone in bullets.Keys.Where(b => !b || b.Transform.Parent != flying).ToArray()) bullets.Remove(gone);
        foreach (var foe in GameLogic.Release.Entity.GetEntities())
        {
            Notice(foes, foe, IsFoe(foe), foe ? foe.position : default, foe && foe.Type == EntityType.Boss ? 1.3f : FoeSize);
            if (IsFoe(foe)) Diary.See(Diary.Creature, foe.m_Data.CharID % Guards, NameOf);
        }
        foreach (var gone in foes.Keys.Where(e => !e).ToArray()) foes.Remove(gone);
        // marks of blows that will land, and what burns
        if (now > searched + .15f) (areas, aims, searched) = (GameObject.FindComponents<Effects.Area>(), GameObject.FindComponents<Effects.AimLine>(), now);     // sooner than anybody sees them
        foreach (var spot in areas)
            if (spot && spot is Effects.Warning or Effects.Fire) Notice(spots, spot, spot.GameObject.ActiveInHierarchy && !Own(spot) && !Follows(spot.Transform), spot.Transform.Position, spot.Radius * spot.Size * Scale(spot.Transform));
        foreach (var gone in spots.Keys.Where(s => !s).ToArray()) spots.Remove(gone);
        foreach (var line in aims)
            if (line)
            {
                Notice(lines, line, line.GameObject.ActiveInHierarchy && line.Length > 0, line.Transform.Position, Effects.AimLine.Shot * line.Wide * line.Size * Scale(line.Transform) - HeroSize);
                if (lines.TryGetValue(line, out var sight)) sight.Way = Cells(Utils.GetDirection(line.Transform.EulerAngles.Y) * line.Length);
            }
        foreach (var gone in lines.Keys.Where(l => !l).ToArray()) lines.Remove(gone);
        threats.RemoveAll(t => t.Way == default && (t.At - at).Length() > 8);

        // he can't run from the mark at his own feet: it says that somebody aims
        static bool Follows(Transform? t)
        {
            while (t != null && t != Hero.Transform) t = t.Parent;
            return t != null;
        }
        static bool Own(Effects.Area spot) => spot.GetComponent<SkillAloneAttrGoodBase>()?.m_Entity is { } owner && (owner == Hero || owner.GetParent() == Hero);
    }

    void Notice<T>(Dictionary<T, Sight> known, T thing, bool there, Vector3 place, float size) where T : notnull
    {
        var at = Cells(place);
        if (!there) known.Remove(thing);
        else if (!known.TryGetValue(thing, out var sight) || (at - sight.At).Length() > 2)
            known[thing] = new() { At = at, Since = now, Size = size, Overlooked = random.NextDouble() < talent.Overlooks };
        else
        {
            // a body's turns are seen late, too
            sight.Speed = Vector2.Lerp(sight.Speed, (at - sight.At) / Look, size > BulletSize ? Math.Min(1, Look / talent.Reaction) : 1);
            sight.At = at;
            if (!sight.Overlooked && now - sight.Since >= talent.Reaction) threats.Add(sight);
        }
    }

    /// <summary>What happens to him if he goes that way; sooner is worse.</summary>
    float Danger(Vector2 at, Vector2 speed)
    {
        const float step = .05f, dash = 3.5f, near = 2.5f, body = 1;
        float danger = 0, closest = near;
        int count = Math.Min(threats.Count, 64);
        Span<Vector2> places = stackalloc Vector2[count];
        Span<bool> met = stackalloc bool[count];
        for (int i = 0; i < count; i++) places[i] = threats[i].At;
        for (float t = step; t <= Math.Max(talent.Ahead, body); t += step)
        {
            if (speed != default && Blocks(at + speed * step + Vector2.Normalize(speed) * HeroSize))
            {
                speed = default;
                danger += .3f;
            }
            at += speed * step;
            for (int i = 0; i < count; i++)
            {
                if (met[i]) continue;
                var threat = threats[i];
                if (threat.Way != default)
                {
                    var off = at - threat.At;
                    float along = Math.Clamp(Vector2.Dot(off, threat.Way) / threat.Way.LengthSquared(), 0, 1);
                    if ((off - threat.Way * along).Length() < HeroSize + threat.Size) danger += step * 2 / (t + .2f);
                    continue;
                }
                bool isBody = threat.Size > BulletSize;
                if (!isBody && t > talent.Ahead) continue;
                float pace = threat.Speed.Length();
                // who walks comes after him
                places[i] += isBody && pace is > .3f and < dash ? Vector2.Normalize(at - places[i] + new Vector2(1e-6f)) * pace * step : threat.Speed * step;
                float distance = (places[i] - at).Length() - HeroSize - threat.Size - Margin;
                if (isBody) closest = Math.Min(closest, distance);
                if (distance > 0) continue;
                // a bullet hits once, a body as long as he stays
                met[i] = !isBody;
                if (isBody) danger += step * 4 / (t + .2f);
                else if (Sees(threat.At, places[i])) danger += 1 / (t + .2f);
            }
        }
        return danger + (near - closest) * .25f;
    }
}
