using System;
using System.Linq;
using System.Numerics;
using Jix.Util;
using TableTool;

/// <summary>What monsters do by themselves, each in a room of the game.</summary>
public sealed class BehaviourTests : InARoom
{
    /// <summary>What one did in a minute.</summary>
    sealed class Minute
    {
        public int Attacks, Hits;
        public float Walked, Near = 99;
        public override string ToString() => $"{Attacks} attacks, {Hits} hits, {Walked:0} walked, {Near:0.0} near";
    }

    Minute Watch(EntityBase monster, bool heroMoves)
    {
        var seen = new Minute();
        void Hit(EntityBase? by, long hp, HitStruct hit) => seen.Hits++;
        monster.Event_OnAttack += () => seen.Attacks++;
        stage.Hero.OnHitted += Hit;
        Vector3 last = monster.position;
        float wide = Map.width / 2f, high = Map.height / 2f * GameLogic.RoomScaleZ;
        for (int i = 0; i < 1200 && monster && !monster.GetIsDead(); i++)
        {
            // around the room in twelve seconds
            if (heroMoves) stage.Hero.SetPosition(new((wide - 1) * MathF.Sin(i * MathF.Tau / 240), 0, (high - 1) * MathF.Cos(i * MathF.Tau / 240)));
            if (i is 600 or 620) monster.m_EntityData.UpdateDizzy(i == 600 ? 1 : -1);
            stage.Run(0.05f);
            if (!monster) break;
            if (i == 600) Assert.True(monster.position.Y == 0 && monster.GetColliderEnable() && monster.GetMeshShow() && monster.mAniCtrlBase!.IsCurrentState("Dizzy"), $"{monster.Name} is lost in its stun");
            Vector3 at = monster.position;
            seen.Walked += Vector3.Distance(last, at);
            seen.Near = Math.Min(seen.Near, Vector3.Distance(stage.Hero.position, at));
            last = at;
            Vector2Int cell = Map.GetRoomXY(at);
            if (at.Y == 0 && !monster.bFlyStone) Assert.True(Map.IsEmpty(cell), $"{monster.Name} stands in a wall at {cell.x}, {cell.y}");
            Assert.True(MathF.Abs(at.X) < wide && MathF.Abs(at.Z) < high, $"{monster.Name} has left the room: {at}");
        }
        stage.Hero.OnHitted -= Hit;
        return seen;
    }

    /// <summary>The bar of a boss who splits lasts as long as his last piece.</summary>
    [Theory]
    [InlineData(5004)]
    [InlineData(5014)]
    [InlineData(5018)]
    [InlineData(5027)]
    public void TheBossBarEndsWithTheLastPiece(int boss)
    {
        GameLogic.Hold.BattleData.BossHPClear();
        Draw(Drawn, Lines(11, 15));
        Build(Drawn);
        Map.CreateEntity(new() { entityid = boss }, _ => { });
        float left = 1;
        for (int killed = 0; Monsters.Find(m => !m.GetIsDead()) is { } next; killed++)
        {
            Assert.InRange(GameLogic.Hold.BattleData.GetBossHPPercent(), .0001f, left);
            left = GameLogic.Hold.BattleData.GetBossHPPercent();
            Kill(next);
            stage.Run(.5f);
        }
        Assert.Equal(0, GameLogic.Hold.BattleData.GetBossHPPercent());
    }

    /// <summary>Nobody aims at a boss before he has landed. Then he has a word, and his last one outlives him for a moment.</summary>
    [Theory]
    [InlineData(5206, 1)]
    [InlineData(5034, 0)]       // he dreams
    public void ABossLandsAndSpeaks(int id, int words)
    {
        EntityBase boss = Alone(id, 1001);
        stage.Hero.SetPosition(boss.position with { Z = boss.position.Z - 4 });
        int Said() => GameObject.FindComponents<Speech>().Count(one => one.GameObject.ActiveInHierarchy);
        stage.Run(.1f);
        Assert.False(boss.GetColliderEnable() || stage.Hero.m_HatredTarget);
        stage.Run(.7f);
        Assert.True(boss.GetColliderEnable() && stage.Hero.m_HatredTarget == boss);
        Assert.Equal(words, Said());
        Kill(boss);
        stage.Run(.1f);
        Assert.Equal(words, Said());
        stage.Run(6);       // time slows down when a boss falls
        Assert.Equal(0, Said());
    }

    /// <summary>A tombstone waits for the next soul when the one on its way falls.</summary>
    [Fact]
    public void AFallenSoulGivesItsStoneBack()
    {
        EntityBase soul = Alone(3123, 1001), stone = null!;
        Map.CreateEntity(new() { entityid = 3125, x = 0, y = 0 }, e => stone = e);
        stage.Run(1.5f);
        Assert.True(stone.IsTombstoneTarget);
        Kill(soul);
        Assert.False(stone.IsTombstoneTarget);
        var bar = stone.m_HPSlider;
        GameLogic.Release.Entity.MonstersClear();
        stage.Run(.1f);
        Assert.False(stone || bar);
    }

    /// <summary>Whoever leaps is seen to leap until it comes down.</summary>
    [Theory]
    [InlineData(3044)]
    [InlineData(4801)]
    [InlineData(5005)]
    public void NobodyStandsInTheAir(int id)
    {
        EntityBase monster = Alone(id, 1001);
        int flown = 0;
        for (int i = 0; i < 3000 && flown < 100; i++)
        {
            stage.Run(.01f);
            if (monster.position.Y < 1) continue;
            flown++;
            Assert.False(monster.mAniCtrlBase!.IsCurrentState("Idle"), $"after {flown} frames in the air");
        }
        Assert.Equal(100, flown);
    }

    /// <summary>Who crouches before a leap leaps then.</summary>
    [Fact]
    public void ALeapCanBeSeenComing()
    {
        var bear = Alone(3055, 1001);
        bool Poses(string pose, int frames)
        {
            for (int i = 0; i < frames && !bear.mAniCtrlBase!.IsCurrentState(pose); i++) stage.Run(.02f);
            return bear.mAniCtrlBase!.IsCurrentState(pose);
        }
        Assert.True(Poses("yujing", 2000), "it never crouches");
        Assert.True(Poses("AttackPrev", 20), "it never leaps");
    }

    /// <summary>The floor shows a dash when it comes, not all the time before.</summary>
    [Fact]
    public void NobodyIsBornWithAMark()
    {
        EntityBase badger = Alone(3005, 1005);
        stage.Run(.2f);
        Assert.Empty(badger.GetComponentsInChildren<BulletRedLineCtrl>());
    }

    [Fact]
    public void EverybodyHasABehaviour()
    {
        foreach (Character_Char row in Tables.Character_Char.GetAllBeans().Where(row => row.TypeID is > 1 and < 40))
            Assert.True(Scripts.Create<AIBase>(string.IsNullOrEmpty(row.ActionAI) ? "AI" + row.CharID : row.ActionAI) != null, $"{row.CharID} has none");
    }

    /// <summary>
    /// A minute of each against a hero who stands, and one against a hero who runs: with how many attacks and steps, and how near it comes.
    /// Half-way it is stunned, at the end it dies; neither may leave anything behind.
    /// </summary>
    [Fact]
    public void TheyDoWhatTheyAreFor()
    {
        foreach (var (id, map, (fewest, most), (shortest, longest), near) in new (int, int, (int, int), (int, int), float)[]
        {
            // the court
            (3003, 1001, (18, 26), (0, 0), 99), (3002, 1002, (0, 0), (50, 280), 99), (3020, 1004, (0, 0), (10, 130), 0.8f), (3011, 1004, (0, 0), (10, 180), 0.8f),
            (3007, 1005, (11, 17), (25, 70), 99), (3015, 1007, (12, 38), (20, 160), 99), (3014, 1009, (0, 0), (10, 130), 0.8f), (3012, 1008, (7, 12), (90, 300), 6),
            (3030, 1011, (20, 27), (5, 30), 6.5f), (3024, 1015, (10, 38), (20, 170), 99), (5005, 1015, (15, 35), (0, 900), 99),
            // the dunes
            (3010, 2001, (0, 0), (200, 260), 99), (3001, 2002, (0, 0), (40, 260), 5), (3028, 2004, (5, 9), (25, 90), 11), (3041, 2003, (0, 0), (0, 0), 99),
            (3049, 2005, (0, 0), (0, 0), 99), (3032, 2003, (12, 20), (40, 90), 99), (3035, 2006, (20, 28), (15, 60), 1), (3008, 2011, (3, 16), (0, 0), 99), (5044, 2014, (15, 50), (2, 90), 99),
            // the night
            (3067, 3001, (0, 0), (80, 130), 99), (3043, 3003, (0, 0), (5, 90), 2), (3046, 3003, (15, 38), (15, 100), 99), (3201, 3004, (10, 16), (20, 60), 99),
            (3069, 3002, (1, 40), (40, 200), 3), (3022, 3006, (0, 0), (100, 1100), 1), (3029, 3005, (10, 16), (15, 90), 3), (3064, 3007, (0, 0), (35, 70), 99), (5030, 3014, (24, 36), (20, 50), 99)
        })
        {
            EntityBase monster = Alone(id, map);
            Minute seen = Watch(monster, false);
            Assert.True(seen.Attacks >= fewest && seen.Attacks <= most && seen.Walked >= shortest && seen.Walked <= longest && seen.Near <= near, $"{id}: {seen}");
            if (monster) Kill(monster);
            stage.Run(2);       // in slow motion
            Assert.False(monster, $"{id} is still there");
            Watch(Alone(id, map, elite: true), true);
        }
    }

    /// <summary>A lake parts the room: who can only run at the hero would stand at its shore for ever, out of every arrow's reach.</summary>
    [Fact]
    public void NobodyStaysOutOfTheFight()
    {
        Draw(Drawn, Lines(11, 15, (3, "~~~~~~~~~~~")));
        EntityBase mole = Alone(3011, Drawn);
        Minute seen = Watch(mole, false);
        Assert.True(seen.Near < 1, seen.ToString());
    }

    /// <summary>Whoever charges goes round a stone, instead of running against it.</summary>
    [Fact]
    public void NobodyChargesAtAStone()
    {
        Draw(Drawn, Lines(11, 15, (3, "..#######..")));
        var beetle = Alone(3001, Drawn);
        float seconds = 0;
        for (; seconds < 60 && Vector3.Distance(beetle.position, stage.Hero.position) > 1.2f; seconds += .1f) stage.Run(.1f);
        Assert.InRange(seconds, 0, 15);
    }

    /// <summary>Along walls and beside stones as well: the hero may stand behind its end.</summary>
    [Fact]
    public void ADashEndsWhereItsLaneEnds()
    {
        Draw(Drawn, Lines(11, 15, (2, "..~~...~~.."), (3, "..~~...~~.."), (6, "....~~~...."), (9, "..#.....#..")));
        var boss = Alone(5202, Drawn);
        int dashes = 0;
        (Vector3 End, Vector3 Way)? shown = null;
        for (int i = 0; i < 3600; i++)
        {
            if (i % 240 == 0) stage.Hero.SetPosition(Map.GetWorldPosition(Map.RandomItemSide(stage.Hero, 9)));
            stage.Run(1 / 60f);
            if (boss.GetComponentsInChildren<BulletRedLineCtrl>().FirstOrDefault() is { line1: { } line } lane)
                shown = (lane.Transform.Position + lane.Transform.Forward * line.Length, lane.Transform.Forward);
            else if (shown is var (end, way))
            {
                if (boss.DashEnd == null) (shown, dashes) = (null, dashes + 1);
                else Assert.True(Vector3.Dot(boss.position - end, way) < .2f, $"it flies on to {boss.position}, shown was {end}");
            }
        }
        Assert.True(dashes > 5, $"{dashes} dashes");
    }

    /// <summary>Walls beside the hero keep nothing off him that comes down on him.</summary>
    [Theory]
    [InlineData(30270, false)]      // thrown slag
    [InlineData(40420, false)]      // a bomb that bursts into a cross
    [InlineData(55391, true)]       // a rock out of the sky
    public void NoWallSparesAnybody(int weapon, bool falls)
    {
        Draw(Drawn, Lines(11, 15));
        var (monster, place, shots) = (Alone(3015, Drawn), Map.GetWorldPosition(0, 14), GameLogic.Release.Bullet);
        monster.m_EntityData.UpdateDizzy(1);
        monster.SetPosition(default);
        stage.Hero.SetPosition(place);
        long life = stage.Hero.m_EntityData.CurrentHP;
        if (falls) shots.CreateSlopeBullet(monster, weapon, place + 9 * Vector3.UnitY, place);
        else shots.CreateBullet(monster, weapon, monster.position + Vector3.UnitY, Utils.getAngle(place - monster.position), bomb => bomb.SetTarget(stage.Hero, 0));
        stage.Run(2.5f);
        Assert.True(stage.Hero.m_EntityData.CurrentHP < life);
    }

    /// <summary>A wind-up that is braked goes on as soon as the brake is gone, and two brakes do not end it at once.</summary>
    [Theory]
    [InlineData(1, .8f, 2)]
    [InlineData(2, 4, 0)]
    public void ABrakeLastsAsLongAsItSays(int brakes, float seconds, int attacks)
    {
        EntityBase monster = Alone(3030, 1011);
        int seen = 0;
        for (int i = 0; i < 600 && !monster.mAniCtrlBase!.IsCurrentState("AttackPrev"); i++) stage.Run(.02f);
        monster.Event_OnAttack += () => seen++;
        void Brake(int value) { for (int i = 0; i < brakes; i++) monster.m_EntityData.ExcuteAttributes("AllSpeed%", value); }
        Brake(-9000);
        stage.Run(seconds);
        Assert.Equal(0, seen);
        Brake(9000);
        stage.Run(4);
        Assert.True(seen >= attacks, $"{seen} attacks");
    }

    [Fact]
    public void WhoIsHiddenTwiceIsShownTwice()
    {
        EntityBase monster = Alone(3003, 1001);
        stage.Run(.1f);
        foreach (var (show, seen) in new[] { (false, false), (false, false), (true, false), (true, true) })
        {
            monster.ShowEntity(show);
            Assert.Equal((seen, seen), (monster.GetMeshShow(), monster.GetColliderEnable()));
        }
    }

    /// <summary>Below half of his life Grandfather Dune comes up in a ring of shots.</summary>
    [Fact]
    public void ABossHasSomethingNewAtHalfHisLife()
    {
        EntityBase boss = Alone(5044, 2014);
        boss.m_EntityData.CurrentHP = boss.m_EntityData.MaxHP * 4 / 10;
        stage.Hero.m_EntityData.UpdateDizzy(1);
        int most = 0;
        for (int i = 0; i < 120 && most < 10; i++)
        {
            stage.Run(.1f);
            most = Math.Max(most, GameObject.FindComponents<BulletBase>().Count(b => b.bInit && b.GetEntity() == boss));
        }
        stage.Hero.m_EntityData.UpdateDizzy(-1);
        Assert.True(most >= 10, $"{most} shots");
    }

    /// <summary>The Quiet turns quickly while it spins, and no longer when the loss of its wool ends that.</summary>
    [Fact]
    public void AChangeOfMannerEndsTheSpin()
    {
        EntityBase boss = Alone(5209, 12014);
        long Pace() => (long)boss.m_EntityData.attribute.RotateSpeed.Value;
        long own = Pace();
        for (int i = 0; i < 1200 && Pace() == own; i++) stage.Run(.1f);
        Assert.True(Pace() > own);
        boss.m_EntityData.CurrentHP = boss.m_EntityData.MaxHP * 7 / 10;
        stage.Run(.2f);
        Assert.Equal(own, Pace());
    }

    [Fact]
    public void TheyBringOthers()
    {
        Kill(Alone(3020, 1004));
        stage.Run(1);
        Assert.Equal([3011, 3011], Monsters.Select(m => m.ClassID));
        EntityBase hive = Alone(3008, 2011);
        stage.Hero.m_EntityData.UpdateDizzy(1);     // he would shoot them
        stage.Run(90);
        Assert.Equal(5, Monsters.Count(m => m.ClassID == 3002));
        Kill(Monsters.Find(m => m.ClassID == 3002)!);
        stage.Run(20);
        Assert.Equal(5, Monsters.Count(m => m.ClassID == 3002));
        Assert.True(hive);
        stage.Hero.m_EntityData.UpdateDizzy(-1);
    }

    [Fact]
    public void AHeroFightsByHimself()
    {
        Alone(3049, 2005).DeInit();
        GameObject node = Resources.Load<GameObject>("Game/Soldier/Soldier")!.Instantiate(GameNode.m_Monster.Transform);
        var rival = node.AddComponent<EntityHeroAI>();
        rival.Init(1001, 1);
        rival.m_EntityData.CurrentHP = rival.m_EntityData.MaxHP = 1000;
        var seen = Watch(rival, false);
        Assert.True(seen.Attacks > 8 && seen.Hits > 5 && seen.Walked > 5, seen.ToString());
    }

    sealed class PlansAnew : AIBase
    {
        public string Done = "";
        int round;

        protected override void OnInit()
        {
            bReRandom = true;
            int planned = ++round;
            AddActionDelegate(() => Done += planned);
        }
    }

    [Fact]
    public void EachRoundIsPlannedAnew()
    {
        EntityBase monster = Alone(3003, 1001);
        var script = new PlansAnew();
        script.SetEntity(monster);
        script.Init(false);
        stage.Run(2);
        script.DeInit();
        Assert.StartsWith("123456", script.Done);
    }

    sealed class Hurries : AIBase
    {
        protected override void OnInit() => Plan(Manner == 0 ? Seq(Wait(100), Faster(1, 2, WithTouch(5001, Wait(9000)))) : Seq(For(100, Seq(WithTouch(5001, Wait(9000)))), Wait(9000)));
        public void Change() => ChangeAt(1);
    }

    /// <summary>What a step changes for its time is taken back when the plan is dropped in its middle, or its time is up.</summary>
    [Fact]
    public void ADroppedPlanLeavesNothing()
    {
        EntityBase monster = Alone(3012, 2005);
        (float, float, int) Now() => (monster.mAniCtrlBase!.GetAnimationSpeed("AttackPrev"), monster.mAniCtrlBase.GetAnimationSpeed("AttackEnd"), monster.SprintWeaponID);
        var (own, script) = (Now(), new Hurries());
        script.SetEntity(monster);
        script.Init(false);
        stage.Run(2);
        Assert.Equal((own.Item1 + 1, own.Item2 + 2, 5001), Now());
        new EntityAttack().Init(monster, monster.m_Data.WeaponID, true);
        bool Marked() => monster.GetComponentsInChildren<BulletRedLineCtrl>().Any();
        Assert.True(Marked());
        script.Change();
        Assert.Equal(own, Now());
        stage.Run(.1f);
        Assert.False(Marked());
        stage.Run(1);       // the next one has ended its step by the clock
        Assert.Equal(own, Now());
        script.DeInit();
        Assert.Equal(own, Now());
    }

    /// <summary>Else a room would stay locked.</summary>
    [Fact]
    public void WhoHasNoBehaviourComesToTheHero()
    {
        Character_Char row = Tables.Character_Char.GetBeanById(3003)!;
        (row.ActionAI, row.Speed) = ("AISomething", 300);
        Assert.True(Watch(Alone(3003, 1001), false).Near < 1);
        (row.ActionAI, row.Speed) = ("", 0);
    }

    [Fact]
    public void WaitingCostsNothing()
    {
        Alone(3049, 2005);
        stage.Run(1);
        Assert.Equal(0, Garbage.Of(() => stage.Run(1)));
    }
}
