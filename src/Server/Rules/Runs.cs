using System;
using System.Collections.Generic;
using System.Linq;
using ClientLogic.Data;
using ClientLogic.NetPacket;
using ClientNet.Common.Collection;
using TableTool;

namespace Server;

/// <summary>A way through a chapter, from its first room to its result.</summary>
sealed class RunRecord : Record
{
    /// <summary>A run is on. A free one pays nothing: challenges, matches and the tutorial.</summary>
    public bool IsOpen, IsFree, IsElite;
    /// <summary>The player has pressed play, and the first room will be paid for.</summary>
    public bool IsPaidFor;
    public int Chapter, Cycle;
    /// <summary>The room that was started last and the one won last; its end has been booked.</summary>
    public int Started, Won;
    public bool IsEnded;
    /// <summary>What the room's picture and door are, for its events.</summary>
    public int Picture, Door;
    public int Revives;
    public bool RefusesOfferings;
    /// <summary>The budget holds the first Cape, which comes once.</summary>
    public bool HoldsCape;
    /// <summary>Seconds until the last break, and when the rest began.</summary>
    public int Seconds;
    public uint Since, Pressed;
    public readonly CustomArrayValue<int> Offers = new(3), Bought = new(32);
    /// <summary>When a room began or ended last.</summary>
    public uint Moved;
    /// <summary>The event behind the room's door, and what chance the run was given.</summary>
    public int Event, Seed;
    /// <summary>What the room's wheel will stop at, once more than the sector; 0 when nothing is drawn.</summary>
    public int Drawn, DrawnValue;
    /// <summary>A game beside the chapters has brought its prize.</summary>
    public bool HasPaid;
    /// <summary>What the drum behind the boss has brought, and what the run has booked so far.</summary>
    public int Factor;
    public readonly Several<DGameRunKeyValue> Earned = new();

    protected override void Fields(ref FieldList f)
    {
        f.Flag(ref IsOpen); f.Flag(ref IsFree); f.Flag(ref IsElite); f.Flag(ref IsPaidFor); f.Num(ref Chapter); f.Num(ref Cycle);
        f.Num(ref Started); f.Num(ref Won); f.Flag(ref IsEnded); f.Num(ref Picture); f.Num(ref Door); f.Num(ref Revives);
        f.Flag(ref RefusesOfferings); f.Flag(ref HoldsCape); f.Num(ref Seconds); f.Num(ref Since); f.Num(ref Pressed);
        f.Part(Offers); f.Part(Bought);
        f.Num(ref Moved); f.Num(ref Event); f.Num(ref Seed); f.Num(ref Drawn); f.Num(ref DrawnValue);
        f.Flag(ref HasPaid);
        f.Num(ref Factor); f.Part(Earned);
    }
}

sealed partial class Player
{
    public readonly RunRecord Run = new();
}

/// <summary>The course of a run: its rooms, what they pay, and its end.</summary>
static class Runs
{
    const int KeysOfRun = 1003, Revives = 91, RevivePrice = 92, Tutorial = 1000, PressAgain = 2, CapeRoom = 2, Cape = 1030101, BlueBalloon = 3117;
    const int SecondThoughts = 116, Crumbs = 118, SpareKey = 119;      // talents
    const int Match = 13101, OfferingsOfWave = 40;
    /// <summary>Seconds: nobody wins a room in less.</summary>
    const int ShortestRoom = 2;
    const int WishIds = 10_000, SpringIds = 20_000, WheelIds = 30_000, PotionIds = 40_000; // apart from the merchant's
    const int SecondTurn = 5;
    const int Wheel = 2027, Chest = 2028, Cups = 2029;     // behind a door

    static LocalModelManager Tables => LocalModelManager.Instance;

    [On(Cmd.CMD_GAME_OPTION)]
    static void Option(Player player, Request request) => Handlers.Option<RunOption>(player, request);

    static void Answer(Player player, params ReadOnlySpan<long> slots) => player.Answer(Reply.CMD_GAME_OPTION, slots);

    /// <summary>The furthest room of a chapter, its boss's.</summary>
    public static int Rooms(int chapter) => Tables.Stage_Level_stagechapter.GetBeanByChapter(chapter)?.ArgsOpen ?? 0;

    public static bool HasWonBoss(RunRecord run) => run is { IsOpen: true, IsFree: false } && run.Won > 0 && run.Won >= Rooms(run.Chapter);

    public static int Duration(Player player) => player.Run.Seconds + (int)(player.Now - Math.Min(player.Now, player.Run.Since));

    // ---- begin and end

    /// <summary>The answer starts the battle. A run that is still on is taken up again and costs nothing.</summary>
    [On(RunOption.GAME_BEHAVIOR_PRE_STAR_GAME)]
    static void Play(Player player, Request request)
    {
        var run = player.Run;
        if (run.Pressed != 0 && player.Now < run.Pressed + PressAgain) return;
        Keys.Settle(player);
        Player.Check(run.IsOpen || player.Money.GetAmount(Slot.Keys) >= Player.Config(KeysOfRun), GameError.ERR_NOTENOUGH_CURRENCY);
        run.Pressed = player.Now;
        run.IsPaidFor = true;
        run.RefusesOfferings = false;
        run.Since = player.Now; // the break before a run is taken up again does not count
        // leaving to the main screen has cleared the mark
        if (run is { IsOpen: true, IsElite: true }) Answer(player, (int)RunOption.GAME_BEHAVIOR_START_GAME, -1, -1, -1, -1, 1, -1, -1, run.Chapter);
        run.Seed = player.Draws.Next(1, int.MaxValue);
        Answer(player, (int)RunOption.GAME_BEHAVIOR_PRE_STAR_GAME, 1, -1, -1, -1, -1, -1, -1, run.Seed);
    }

    /// <summary>The player has left by the pause window, or will not take the run up again.</summary>
    public static void Leave(Player player)
    {
        if (player.Run.IsOpen) End(player, pays: HasWonBoss(player.Run));
    }

    [On(RunOption.GAME_BEHAVIOR_GET_REWARD)]
    static void Finish(Player player, Request _)
    {
        Player.Check(player.Run.IsOpen);
        var all = End(player, pays: true);
        Answer(player, (int)RunOption.GAME_BEHAVIOR_GET_REWARD, all.Gold, all.Experience, all.Things);
    }

    /// <summary>Answers what the whole run has brought.</summary>
    static (int Gold, int Experience, int Things) End(Player player, bool pays)
    {
        var run = player.Run;
        PayAgain(player);
        if (HasWonBoss(run)) Chapters.Open(player, run.IsElite, run.Chapter);
        if (pays && !run.IsFree && Tables.Stage_Level_stagechapter.GetBeanByChapter(run.Chapter) is { } row) Gain(player, row.ExpBase + run.Won * row.ExpAdd);
        var all = (Sum(REWARD_DATA_TYPE.RDT_CURRENCY, Slot.Gold), Sum(REWARD_DATA_TYPE.RDT_EXP), Sum(REWARD_DATA_TYPE.RDT_ITEM));
        Ranks.RunEnded(player, run);
        bool refuses = run.RefusesOfferings;
        run.CleanUp();
        run.RefusesOfferings = refuses;
        player.Progress.PreRewardData.CleanUp();
        (player.Progress.RunStage, player.Progress.RunIsElite) = (1, 0);
        return all;

        int Sum(REWARD_DATA_TYPE type, int key = 0) => run.Earned.Where(one => one.DataType == (int)type && (key == 0 || one.Key == key)).Sum(one => one.Value);
    }

    static void Gain(Player player, int experience)
    {
        player.Gain(experience);
        Note(player.Run, REWARD_DATA_TYPE.RDT_EXP, 0, experience);
    }

    /// <summary>Remembers what the run has brought.</summary>
    static void Note(RunRecord run, REWARD_DATA_TYPE type, int key, int amount)
    {
        var known = run.Earned.Find(one => one.DataType == (int)type && one.Key == key);
        if (known == null) run.Earned.Add(known = new() { DataType = (int)type, Key = key });
        known.Value += amount;
    }

    // ---- the drum behind the boss

    [On(RunOption.GAME_BEHAVIOR_REWARD_TURN)]
    static void Drum(Player player, Request request)
    {
        var run = player.Run;
        Player.Check(HasWonBoss(run) && EventRewardTurnUICtrl.IsDrummed(run.Chapter));
        if (run.Factor == 0)
        {
            player.Pay(Slot.Diamonds, EventRewardTurnUICtrl.Price);
            int drawn = player.Draws.Next(EventRewardTurnUICtrl.weights.Sum()), sector = 0;
            while ((drawn -= EventRewardTurnUICtrl.weights[sector]) >= 0) sector++;
            run.Factor = (int)EventRewardTurnUICtrl.types[sector];
        }
        Answer(player, request[0], run.Factor);
    }

    /// <summary>What the run has booked, once or twice more.</summary>
    static void PayAgain(Player player)
    {
        if (player.Run.Factor == 0) return;
        var (what, factor) = ((TurnTableType)player.Run.Factor).Factor();
        foreach (var one in player.Run.Earned)
        {
            int more = one.Value * (factor - 1);
            var type = (REWARD_DATA_TYPE)one.DataType;
            if (what != "All" && (what == "Item" ? type != REWARD_DATA_TYPE.RDT_ITEM : type != REWARD_DATA_TYPE.RDT_CURRENCY || one.Key != Slot.Gold)) continue;
            if (type == REWARD_DATA_TYPE.RDT_ITEM) player.Give(one.Key, more);
            else if (type == REWARD_DATA_TYPE.RDT_EXP) player.Gain(more);
            else player.Earn(one.Key, more);
            one.Value += more;
        }
    }

    [On(Moment.Created)]
    static void Begin(Player player, Request _) => player.Progress.RunStage = 1;

    /// <summary>The game ended beside the dead boss: the next chapter is open all the same.</summary>
    [On(Moment.Login)]
    static void TakeUp(Player player, Request _)
    {
        var run = player.Run;
        if (HasWonBoss(run)) Chapters.Open(player, run.IsElite, run.Chapter);
    }

    [On(Moment.Logout)]
    static void Count(Player player, Request _)
    {
        if (player.Run.IsOpen) (player.Run.Seconds, player.Run.Since) = (Duration(player), player.Now);
    }

    /// <summary>Every opening of the main screen sends it, also the one that asks whether to go on.</summary>
    [On(RunOption.GAME_BEHAVIOR_END_GAME_FINAL)]
    static void Left(Player player, Request request) => Answer(player, request[0]);

    // ---- rooms

    [On(RunOption.GAME_BEHAVIOR_START_GAME)]
    static void StartRoom(Player player, Request request)
    {
        var run = player.Run;
        bool isFirst = request[1] == 1;
        if (!isFirst && !run.IsOpen) return;
        // it clears what the last room left, so it comes with a refusal too
        request.IfRefused(() => TellBudget(player, null));
        int picture = request[2];
        if (isFirst) StartRun(player, chapter: request[7], isElite: request[5] == 1);
        else
        {
            bool leadsOn = run.Chapter == Tutorial && request[7] != Tutorial;
            int next = leadsOn || !run.IsFree ? NextRoom(leadsOn ? request[7] : run.Chapter, run.Started, picture) : run.Started + 1;
            CheckTime(player, next - 1);
            if (!run.IsEnded) Book(player, run.Started, true);
            if (leadsOn) LeadOn(player, request[7]);
            run.Started = next;
        }
        Count(player, request);
        (run.IsPaidFor, run.IsEnded, run.Picture, run.Door) = (false, false, picture, request[3]);
        bool hasEvent = Tables.Level_main.GetBeanById(picture) is { TurntableRoom: 1 } row && row.TurntableRoomID == request[3];
        (run.Moved, run.Event, run.Drawn) = (player.Now, hasEvent ? Tables.RoomConfig.GetChildID(request[3], request[4]) : 0, 0);
        run.Offers.CleanUp();
        run.Bought.CleanUp();
        DrawBudget(player, request[4], withItems: true);
        (player.Progress.RunStage, player.Progress.RunIsElite) = (run.Chapter, run.IsElite ? 1 : 0);
        TellBudget(player, player.Progress.PreRewardData);
        Answer(player, request[0], -1, -1, -1, -1, run.IsElite ? 1 : 0, -1, -1, run.Chapter);
    }

    /// <summary>The lessons stand for the first rooms of somebody's first run. Whoever takes them again pays for what follows.</summary>
    static void LeadOn(Player player, int chapter)
    {
        CheckChapter(player, chapter, isElite: false);
        if (player.Character.HadLessons || player.Progress.MaxWeeks > 0 || player.Progress.GetCurWeeksInfo(false).CurStage > 1) player.Pay(Slot.Keys, Player.Config(KeysOfRun));
        player.Character.HadLessons = true;
        (player.Run.Chapter, player.Run.IsFree) = (chapter, false);
    }

    /// <summary>Rooms up to this one can have been won by now, also those whose messages were lost. The one before the first has nothing to win.</summary>
    static void CheckTime(Player player, int room)
    {
        var run = player.Run;
        int before = Math.Max(0, run.IsEnded ? run.Started : run.Started - 1);
        Player.Check(player.Now >= run.Moved + ShortestRoom * Math.Max(0, room - before));
    }

    static void TellBudget(Player player, CustomArray<DGameRunKeyValue>? budget) => player.Tell<PDGameRunRewardDataSC>(PacketId.PE_GAME_RUN_REWARD_DATA_SC, b =>
    {
        if (budget != null) b.PreRewardData.CopyFrom(budget);
    });

    static void StartRun(Player player, int chapter, bool isElite)
    {
        var (run, progress) = (player.Run, player.Progress);
        bool isFree = !run.IsPaidFor || chapter == Tutorial;
        int seed = run.Seed;
        Leave(player);
        if (!isFree)
        {
            CheckChapter(player, chapter, isElite);
            Player.Check(!isElite || player.BuildingLevel(Building.SeasonFire) >= 1);
            player.Pay(Slot.Keys, Player.Config(KeysOfRun));
        }
        player.Empty(Slot.Offerings);
        if (!isFree && Talents.Gives(player, SecondThoughts) is > 0 and var keys) player.Earn(Slot.DestinyKeys, keys);
        (run.IsOpen, run.IsFree, run.IsElite) = (true, isFree, isElite);
        (run.Chapter, run.Cycle) = (chapter, progress.GetCurWeeks(isElite));
        run.HasPaid = false;
        (run.Started, run.Won, run.Revives, run.Seconds, run.Since, run.Seed) = (0, 0, 0, 0, player.Now, seed);
    }

    static void CheckChapter(Player player, int chapter, bool isElite)
    {
        var progress = player.Progress;
        var cycle = Player.Need(Tables.CarnivalWeeks.GetBeanById(progress.GetCurWeeks(isElite)));
        Player.Check(chapter >= cycle.BeginStageIndex && chapter <= Math.Min(progress.GetCurWeeksInfo(isElite).CurStage, cycle.MaxStage));
    }

    // A picture may serve several rooms: it is the next one of the picture's group.
    static int NextRoom(int chapter, int started, int picture)
    {
        var rows = Tables.Level_main.GetAllBeans().FindAll(r => r.StageID == chapter);
        int group = Player.Need(rows.Find(r => r.ID == picture)).RanID;
        int room = rows.Select(r => r.ChildID).Where(r => r > started && rows.Find(first => first.ChildID == r)!.RanID == group).DefaultIfEmpty(-1).Min();
        Player.Check(room > 0);
        return room;
    }

    /// <summary>A room's rows pay by its number; safe rooms pay nothing.</summary>
    static void DrawBudget(Player player, int doorKey, bool withItems)
    {
        var (run, budget, draws) = (player.Run, player.Progress.PreRewardData, player.Draws);
        budget.CleanUp();
        run.HoldsCape = false;
        // the score of a match; it is gone with the next run
        if (run is { IsFree: true, Chapter: Match }) Add(budget, REWARD_DATA_TYPE.RDT_CURRENCY, Slot.RoomOfferings, OfferingsOfWave);
        if (run.IsFree || run.Started == 0 || IsSafe(run.Door, doorKey)) return;
        if (Pay.Rooms.GetBeanById(run.Chapter * 1000 + run.Started) is not { } room || Pay.Chapters.GetBeanById(run.Cycle * 100 + run.Chapter) is not { } chapter) return;

        var picture = Tables.Level_main.GetBeanById(run.Picture);
        bool isGold = picture is { GoldRoom: > 0, GoldRoomID: > 0 } && picture.GoldRoomID == run.Door && RunLuck.GoldDoor(run.Seed, run.Started, picture.GoldRoom) >= 0;
        int[] monsters = picture == null ? [] : [.. Tables.Level_monster.GetMapList(picture.StartMonsterID)?.SelectMany(line => line.ColumnList) ?? []];
        Add(budget, REWARD_DATA_TYPE.RDT_CURRENCY, Slot.Gold, Share(isGold ? room.Gold * chapter.GoldRoom : room.Gold) + monsters.Sum(EntitySoldier3016.CoinsOf));
        Add(budget, REWARD_DATA_TYPE.RDT_CURRENCY, Slot.RoomOfferings, room.Offerings);
        Add(budget, REWARD_DATA_TYPE.RDT_EXP, Slot.Experience, Share(room.Exp));
        Add(budget, REWARD_DATA_TYPE.RDT_CURRENCY, Slot.TalentKeys, chapter.TalentKeys);
        Add(budget, REWARD_DATA_TYPE.RDT_CURRENCY, Slot.PetFood, chapter.PetFood);
        if (isGold && player.BuildingLevel(Building.Forge) > 0) Add(budget, REWARD_DATA_TYPE.RDT_CURRENCY, Slot.ForgeKeys, 1);
        if (!withItems) return;
        if (monsters.Count(monster => monster == BlueBalloon) is > 0 and var tied) Add(budget, REWARD_DATA_TYPE.RDT_ITEM, chapter.Material, tied);
        bool isBoss = run.Started >= Rooms(run.Chapter);
        if ((isBoss || draws.Next(10000) < chapter.ItemChance) && Drops.Item(draws, isBoss ? chapter.BossList : chapter.ItemList) is { } item)
            Add(budget, REWARD_DATA_TYPE.RDT_ITEM, item.id, item.count);
        if (draws.Next(10000) < chapter.MaterialChance) Add(budget, REWARD_DATA_TYPE.RDT_ITEM, chapter.Material, 1);
        Find(Building.PetHouse, chapter.EggChance, chapter.EggList);
        Find(Building.Forge, chapter.ForgeChance, chapter.ForgeList);
        if (run.Started < CapeRoom || player.Character.HadCape) return;
        run.HoldsCape = true;
        Add(budget, REWARD_DATA_TYPE.RDT_ITEM, Cape, 1);

        int Share(int amount) => amount * chapter.Rooms / 100;

        // nobody finds what he has no use for yet
        void Find(int house, int chance, int list)
        {
            if (player.BuildingLevel(house) > 0 && draws.Next(10000) < chance && Drops.Item(draws, list) is { } found)
                Add(budget, REWARD_DATA_TYPE.RDT_ITEM, found.id, found.count);
        }
    }

    static bool IsSafe(int door, int key)
    {
        var rooms = Tables.RoomConfig;
        var behind = rooms.GetBeanById(rooms.GetChildID(door, key)) ?? rooms.GetBeanById(door);
        return behind?.Type is 3 or 4;
    }

    static void Add(CustomArray<DGameRunKeyValue> budget, REWARD_DATA_TYPE type, int key, int amount)
    {
        if (amount <= 0) return;
        for (int i = 0; i < budget.GetSize(); i++)
            if (budget[i].DataType == (int)type && budget[i].Key == key)
            {
                budget[i].Value += amount;
                return;
            }
        budget.Update(budget.GetSize(), new DGameRunKeyValue { DataType = (int)type, Key = key, Value = amount });
    }

    [On(RunOption.GAME_BEHAVIOR_END_GAME)]
    static void EndRoom(Player player, Request request)
    {
        var run = player.Run;
        bool isWon = request[1] == 1;
        int room = request[2];
        Player.Check(run.IsOpen);
        CheckTime(player, run.IsFree ? run.Started - (isWon ? 0 : 1) : room - (isWon ? 0 : 1));
        if (room == run.Started + 1 && !run.IsFree && room <= Rooms(run.Chapter))
        {
            // its start was lost on the way
            if (!run.IsEnded) Book(player, run.Started, true);
            (run.Started, run.IsEnded, run.Picture, run.Door) = (room, false, -1, -1);
            DrawBudget(player, -1, withItems: false);
        }
        Player.Check(!run.IsEnded && (room == run.Started || run.IsFree));
        Count(player, request);
        (run.IsPaidFor, run.Moved) = (false, player.Now);
        int reached = Book(player, run.Started, isWon);
        Answer(player, request[0], isWon ? 1 : 0, -1, -1, -1, -1, -1, -1, reached, isWon ? run.Started : 0, run.IsElite ? 1 : 0, Math.Max(1, Duration(player)));
    }

    /// <summary>Ends the room and pays what it held, whatever the hero picked up. Answers the rooms won in the chapter, -1 when they stay as they are.</summary>
    static int Book(Player player, int room, bool isWon)
    {
        var (run, progress) = (player.Run, player.Progress);
        run.IsEnded = true;
        var budget = progress.PreRewardData;
        for (int i = 0; isWon && i < budget.GetSize(); i++)
        {
            var (type, key, amount) = ((REWARD_DATA_TYPE)budget[i].DataType, budget[i].Key, budget[i].Value);
            if (key != Slot.RoomOfferings || type != REWARD_DATA_TYPE.RDT_CURRENCY) Note(run, type, type == REWARD_DATA_TYPE.RDT_EXP ? 0 : key, amount);
            if (type == REWARD_DATA_TYPE.RDT_ITEM) player.Give(key, amount);
            else if (type == REWARD_DATA_TYPE.RDT_EXP) player.Gain(amount);
            else if (key != Slot.RoomOfferings) player.Earn(key, amount);
            else if (!run.RefusesOfferings) player.Earn(Slot.Offerings, amount);
            if (type != REWARD_DATA_TYPE.RDT_CURRENCY) continue;
            if (key == Slot.PetFood && Talents.Gives(player, Crumbs) is > 0 and var more) player.Earn(Slot.Offerings, more);
            if (key == Slot.ForgeKeys && Talents.Gives(player, SpareKey) is > 0 and var keys) player.Earn(Slot.DestinyKeys, keys);
        }
        budget.CleanUp();
        if (!isWon) return -1;
        Achievements.See(player, room);
        player.Character.HadCape |= run.HoldsCape;
        run.Won = Math.Max(run.Won, room);
        if (run.IsFree) return -1;
        if (run.IsElite && room >= Rooms(run.Chapter)) progress.CurEliteStage = Math.Max(progress.CurEliteStage, run.Chapter + 1);
        var week = progress.GetWeeksInfo(run.IsElite, run.Cycle);
        if (week.CurStage != run.Chapter || run.Cycle != progress.GetCurWeeks(run.IsElite)) return -1;
        return week.StageNum = Math.Max(week.StageNum, room);
    }

    // ---- what happens in a room

    [On(RunOption.GAME_BEHAVIOR_RELIVE)]
    static void Revive(Player player, Request request)
    {
        Player.Check(player.Run.IsOpen && player.Run.Revives < Player.Config(Revives));
        player.Pay(Slot.Diamonds, Player.Config(RevivePrice + player.Run.Revives++));
        Answer(player, request[0]);
    }

    [On(RunOption.GAME_BEHAVIOR_RANDOM_DOOR)]
    static void NewDoor(Player player, Request request)
    {
        player.Pay(Slot.DestinyKeys, 1);
        Answer(player, request[0]);
    }

    /// <summary>A skill or an item may refuse offerings, also before the first room.</summary>
    [On(RunOption.GAME_BEHAVIOR_NOT_GET_OBLATION)]
    static void AllowOfferings(Player player, Request request) => player.Run.RefusesOfferings = request[1] == 0;

    static Level_main Room(Player player) => player.Run.IsOpen ? Player.Need(Tables.Level_main.GetBeanById(player.Run.Picture)) : throw new Refusal();

    static void Once(RunRecord run, int what)
    {
        Player.Check(run.Bought.Find(what) < 0);
        Player.Check(run.Bought.Add(what) >= 0);
    }

    [On(RunOption.GAME_BEHAVIOR_MYSTIC_SHOP_ITEM_ID)]
    static void ShowOffers(Player player, Request request)
    {
        var (run, room) = (player.Run, Room(player));
        Player.Check(room.TraderID == 1 && room.TraderRoomID == run.Door);
        run.Offers.CleanUp();
        for (int slot = 3; slot <= 5; slot++)
            if (Tables.Shop_MysticShop.GetBeanById(request[slot]) is { } offer && offer.Stage.Contains(run.Chapter)
                && offer.WeekID?.Any(w => w.IntValue == run.Cycle) == true) run.Offers.Add(offer.ID);
    }

    [On(RunOption.GAME_BEHAVIOR_MYSTIC_SHOP_BUY_ITEM)]
    static void BuyOffer(Player player, Request request)
    {
        var run = player.Run;
        var offer = Player.Need(Tables.Shop_MysticShop.GetBeanById(request[1]));
        Player.Check(run.IsOpen && run.Offers.ToArray().AsSpan(0, run.Offers.GetSize()).Contains(offer.ID) && offer.PriceType is Slot.Diamonds or Slot.Gold);
        Once(run, offer.ID);
        player.Pay(offer.PriceType, run.IsElite ? (offer.Price * (long)offer.Discount + 99) / 100 : offer.Price);
        if (offer.Potion == 0) player.Give(offer.ProductId, offer.ProductNum);
        Answer(player, request[0]);
    }

    [On(RunOption.GAME_BEHAVIOR_OBLATION_DEDUCTION)]
    static void Wish(Player player, Request request)
    {
        var (run, room) = (player.Run, Room(player));
        Player.Check(room.TurntableRoom == 1 && room.TurntableRoomID == run.Door);
        var wish = Player.Need(Tables.God_Wish.GetBeanById(request[1]));
        Once(run, WishIds + wish.ID);
        player.Pay(Slot.Offerings, wish.NeedCoins);
        Answer(player, request[0], wish.ID);
    }

    /// <summary>
    /// Asked with -1 the server draws where the wheel will stop: its sector, and the prize's value. What it stopped at is asked for afterwards, and the server pays what it has drawn.
    /// </summary>
    [On(RunOption.GAME_BEHAVIOR_LUCK_TURNTABLE)]
    static void Turn(Player player, Request request)
    {
        var run = player.Run;
        if (request[1] < 0)
        {
            Player.Check(run.IsOpen);
            if (run.Drawn == 0) Draw(player);
            Answer(player, request[0], run.Drawn - 1, run.DrawnValue);
            return;
        }
        int slot = SlotOf((TurnTableType)request[1]);
        if (slot > 0) request.Flies(slot);
        Player.Check(run.IsOpen && (!run.IsFree || DailyGames.Lid(run) != null));
        if (run.Event == Cups)
        {
            // where the prize lies everybody can see
            int turn = request[2];
            Player.Check(slot == Slot.Gold && turn is >= 0 and < 3 && player.Now >= run.Moved + ShortestRoom * (turn + 1));
            Once(run, WheelIds + turn);
            player.Earn(slot, GameThreeUICtrl.Prize);
            return;
        }
        if (run.Drawn == 0) Draw(player);
        var (prize, value) = (Sectors(run)[run.Drawn - 1], run.DrawnValue);
        run.Drawn = 0;
        switch (prize)
        {
            case TurnTableType.SmallEquip or TurnTableType.BigEquip: player.Give(value, 1); break;
            case TurnTableType.ExpBig or TurnTableType.ExpSmall: player.Gain(value); break;
            case TurnTableType.Gold or TurnTableType.Diamond: player.Earn(SlotOf(prize), value); break;
        }
        if (slot > 0 && slot != SlotOf(prize)) player.Earn(slot, 0);    // the client's coins wait for the amount
    }

    static int SlotOf(TurnTableType prize) => prize switch { TurnTableType.Gold => Slot.Gold, TurnTableType.Diamond => Slot.Diamonds, _ => 0 };

    static readonly TurnTableType[] Lids = [TurnTableType.Boss, TurnTableType.Boss, TurnTableType.Boss, TurnTableType.Hitted, TurnTableType.SmallEquip, TurnTableType.BigEquip];

    /// <summary>What the room's wheel holds, in the order in which its window makes it. Only what the server pays is named.</summary>
    static TurnTableType[] Sectors(RunRecord run) => run switch
    {
        { IsFree: true } => DailyGames.Lid(run) != null ? Lids : throw new Refusal(),
        { Started: 0 } when RunLuck.HasWheel(run.Seed) => EventFirstGoldUICtrl.Prizes(run.Chapter).ConvertAll(p => p.type).ToArray(),
        { Event: Wheel } => [TurnTableType.ExpBig, TurnTableType.ExpSmall, TurnTableType.ExpSmall, TurnTableType.Empty, TurnTableType.Empty, TurnTableType.Empty],
        { Event: Chest } => Lids,
        _ => throw new Refusal(),
    };

    /// <summary>Each wheel of a run turns once; the one behind a door may hold a card that turns it again.</summary>
    static void Draw(Player player)
    {
        var (run, draws) = (player.Run, player.Draws);
        var sectors = Sectors(run);
        Once(run, run.Event == Wheel && run.Bought.Find(WheelIds) >= 0 ? WheelIds + SecondTurn : WheelIds);
        int sector = draws.Next(sectors.Length), experience = Player.Need(Tables.Exp_exp.GetBeanById(1)).Exp;
        var chapter = Tables.Stage_Level_stagechapter.GetBeanByChapter(run.Chapter);
        var (small, large) = DailyGames.Lid(run) ?? (chapter?.EquipDropID ?? 0, chapter?.BetterDropID ?? 0);
        run.Drawn = sector + 1;
        run.DrawnValue = sectors[sector] switch
        {
            TurnTableType.ExpBig => experience * draws.Next(40, 61) / 100,
            TurnTableType.ExpSmall => experience * draws.Next(10, 31) / 100,
            TurnTableType.SmallEquip => Drops.Item(draws, small)?.id ?? throw new Refusal(),
            TurnTableType.BigEquip => Drops.Item(draws, large)?.id ?? throw new Refusal(),
            TurnTableType.Gold or TurnTableType.Diamond => EventFirstGoldUICtrl.Prizes(run.Chapter)[sector].value,
            _ => 0,
        };
    }

    /// <summary>A potion before the first fight.</summary>
    [On(RunOption.GAME_BEHAVIOR_FIRST_SHOP)]
    static void BuyPotion(Player player, Request request)
    {
        var run = player.Run;
        var offer = Player.Need(FirstItemOnectrl.Offers.Find(row => row.ID == request[1]));
        Player.Check(run is { IsOpen: true, IsFree: false, Started: 0 });
        Once(run, PotionIds + offer.ID);
        player.Pay(offer.PriceType == (int)CurrencyType.Diamond ? Slot.Diamonds : Slot.Gold, offer.Price);
        Answer(player, request[0], offer.ID);
    }

    [On(RunOption.GAME_BEHAVIOR_GOD_SPRING_OBLATION)]
    static void Drink(Player player, Request request)
    {
        var gift = Player.Need(Tables.God_Spring.GetBeanById(request[1]));
        int option = request[2], slot = gift.GroupID switch { 6 => Slot.ForgeKeys, 7 => Slot.Gold, 8 => Slot.TalentKeys, _ => 0 };
        int reward = gift.ServerReward.GetValueOrDefault(option);
        if (slot > 0 && reward > 0) request.Flies(slot);
        Player.Check(Room(player).SpringRoom >= 1 && gift.NeedCoins.ContainsKey(option));
        Player.Check(!player.Run.IsFree || reward <= 0);    // the offerings of a match are its score
        Player.Check(gift.NeedBuildType <= 0 || player.Character.Level >= Player.Need(Tables.BuildList.GetBuildDictByType(gift.NeedBuildType).GetValueOrDefault(0)).PlayerLevel,
            GameError.ERR_BASE_LEVEL_TOO_LOW);
        Once(player.Run, SpringIds + gift.ID);
        player.Pay(Slot.Offerings, gift.NeedCoins[option]);
        if (slot > 0 && reward > 0) player.Earn(slot, reward);
        Answer(player, request[0], gift.ID, option);
    }

    /// <summary>The time of a won run, by the server's clock. Only a new best is answered: the client announces it.</summary>
    [On(RunOption.GAME_BEHAVIOR_STAGE_END_TIME)]
    static void StoreTime(Player player, Request request)
    {
        var run = player.Run;
        Player.Check(HasWonBoss(run) && !run.IsElite);
        var times = player.Progress.GetWeeksInfo(false, run.Cycle).TimeList;
        int seconds = Math.Max(1, Duration(player));
        if (run.Chapter >= times.GetSize() || times[run.Chapter] >= 0 && times[run.Chapter] <= seconds) return;
        times[run.Chapter] = seconds;
        Ranks.Progressed(player);
        Answer(player, request[0], seconds);
    }
}
