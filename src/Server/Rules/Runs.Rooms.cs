using System;
using System.Linq;
using ClientLogic.Data;
using ClientLogic.NetPacket;
using ClientNet.Common.Collection;
using TableTool;

namespace Server;

// The rooms of a run: when they may begin and end, and what they pay.
static partial class Runs
{
    public const int Cape = 1030101;
    const int CapeRoom = 2, BlueBalloon = 3117, Match = 13101, OfferingsOfWave = 40;
    const int SeasonPay = 1005;
    const int SecondThoughts = 116, Crumbs = 118, SpareKey = 119;      // talents
    /// <summary>Seconds: nobody wins a room in less.</summary>
    const int ShortestRoom = 2;

    [On(RunOption.GAME_BEHAVIOR_START_GAME)]
    static void StartRoom(Player player, Request request)
    {
        var run = player.Run;
        bool isFirst = request[1] == 1;
        if (!isFirst && !run.IsOpen && !run.IsPaidFor) return;
        // it clears what the last room left, so it comes with a refusal too
        request.IfRefused(() => TellBudget(player, null));
        int picture = request[2];
        if (isFirst || !run.IsOpen)     // the first room's start may have been lost on the way
        {
            StartRun(player, request[7], isElite: request[5] == 1);
            run.Moved = run.Pressed;
        }
        if (!isFirst)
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
        int behind = Tables.RoomConfig.GetChildID(request[3], request[4]);
        bool hasEvent = behind == CardStall || Tables.Level_main.GetBeanById(picture) is { TurntableRoom: 1 } row && row.TurntableRoomID == request[3];
        (run.Moved, run.Event, run.Drawn) = (player.Now, hasEvent ? behind : 0, 0);
        run.Offers.CleanUp();
        run.Bought.CleanUp();
        DrawBudget(player, request[4], withItems: true);
        (player.Progress.RunStage, player.Progress.RunIsElite) = (run.Chapter, run.IsElite ? 1 : 0);
        TellBudget(player, player.Progress.PreRewardData);
        Answer(player, request[0], -1, -1, -1, -1, run.IsElite ? 1 : 0, -1, -1, run.Chapter, Number(player));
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
        uint since = Math.Min(run.Moved, player.Now);       // a server that fell may have lost its last seconds
        Player.Check(player.Now >= since + ShortestRoom * Math.Max(0, room - before));
    }

    static void TellBudget(Player player, CustomArray<DGameRunKeyValue>? budget) => player.Tell<PDGameRunRewardDataSC>(PacketId.PE_GAME_RUN_REWARD_DATA_SC, b =>
    {
        if (budget != null) b.PreRewardData.CopyFrom(budget);
    });

    /// <param name="aim">The chapter, or what else is played: a feat, a challenge, a game.</param>
    static void StartRun(Player player, int aim, bool isElite)
    {
        var (run, progress) = (player.Run, player.Progress);
        var feat = Tables.Achieve_Achieve.GetBeanById(aim);
        Player.Check(feat == null || feat.Stage <= Tables.Stage_Level_stagechapter.GetReached(progress));
        int chapter = feat?.Stage ?? aim;
        bool isFree = feat != null || !run.IsPaidFor || Tables.Stage_Level_stagechapter.GetBeanByChapter(chapter) == null;      // lessons, challenges, games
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
        Number(player) = 1 - Number(player);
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
        if (run.Started == 0 || IsSafe(run.Door, doorKey)) return;
        if (Pay.Rooms.GetBeanById(run.Chapter * 1000 + run.Started) is not { } room || Pay.Chapters.GetBeanById(run.Cycle * 100 + run.Chapter) is not { } chapter) return;
        if (run.IsFree)
        {
            // a feat's road has its wells and fountains, too, and crystals never leave the run
            Add(budget, REWARD_DATA_TYPE.RDT_CURRENCY, Slot.RoomOfferings, room.Offerings);
            return;
        }

        var picture = Tables.Level_main.GetBeanById(run.Picture);
        bool isGold = picture is { GoldRoom: > 0, GoldRoomID: > 0 } && picture.GoldRoomID == run.Door && RunLuck.GoldDoor(run.Seed, run.Started, picture.GoldRoom) >= 0;
        bool isBoss = run.Started >= Rooms(run.Chapter);
        int extra = isBoss ? (int)Pets.Ratio(player, Character_BabyModel.GoldOfBosses) : 0;
        var (roomAhead, chapterAhead) = run.IsElite ? Ahead(player, isBoss) : (room, chapter);
        int[] monsters = picture == null ? [] : [.. Tables.Level_monster.GetMapList(picture.StartMonsterID)?.SelectMany(line => line.ColumnList) ?? []];
        Add(budget, REWARD_DATA_TYPE.RDT_CURRENCY, Slot.Gold, More(Gold(room, chapter), Gold(roomAhead, chapterAhead)) + monsters.Sum(EntitySoldier3016.CoinsOf));
        Add(budget, REWARD_DATA_TYPE.RDT_CURRENCY, Slot.RoomOfferings, room.Offerings);
        Add(budget, REWARD_DATA_TYPE.RDT_EXP, Slot.Experience, More(room.Exp * chapter.Rooms / 100, roomAhead.Exp * chapterAhead.Rooms / 100));
        Add(budget, REWARD_DATA_TYPE.RDT_CURRENCY, Slot.TalentKeys, More(chapter.TalentKeys, chapterAhead.TalentKeys));
        Add(budget, REWARD_DATA_TYPE.RDT_CURRENCY, Slot.PetFood, More(chapter.PetFood, chapterAhead.PetFood));
        if (isGold && player.BuildingLevel(Building.Forge) > 0) Add(budget, REWARD_DATA_TYPE.RDT_CURRENCY, Slot.ForgeKeys, 1);
        if (!withItems) return;
        if (monsters.Count(monster => monster == BlueBalloon) is > 0 and var tied) Add(budget, REWARD_DATA_TYPE.RDT_ITEM, chapter.Material, tied);
        if ((isBoss || draws.Next(10000) < More(chapter.ItemChance, chapterAhead.ItemChance)) && player.Find(isBoss ? chapter.BossList : chapter.ItemList) is { } item)
            Add(budget, REWARD_DATA_TYPE.RDT_ITEM, item.id, item.count);
        Add(budget, REWARD_DATA_TYPE.RDT_ITEM, chapter.Material, (More(chapter.MaterialChance, chapterAhead.MaterialChance) + 9999 - draws.Next(10000)) / 10000);
        Find(Building.PetHouse, chapter.EggChance, chapter.EggList);
        Find(Building.Forge, chapter.ForgeChance, chapter.ForgeList);
        if (run.Started < CapeRoom || player.Character.HadCape) return;
        run.HoldsCape = true;
        Add(budget, REWARD_DATA_TYPE.RDT_ITEM, Cape, 1);

        int Gold(Room_pay room, Chapter_pay chapter)
        {
            int gold = isGold ? room.Gold * chapter.GoldRoom : room.Gold;
            return (gold + gold * extra / 100) * chapter.Rooms / 100;
        }
        // the season is harder; and nobody gets less there than in the chapter that he stands before
        int More(int amount, int ahead) => run.IsElite ? Math.Max(amount * Player.Config(SeasonPay) / 100, ahead) : amount;

        // nobody finds what he has no use for yet
        void Find(int house, int chance, int list)
        {
            if (player.BuildingLevel(house) > 0 && draws.Next(10000) < chance && Drops.Item(draws, list) is { } found)
                Add(budget, REWARD_DATA_TYPE.RDT_ITEM, found.id, found.count);
        }
    }

    /// <summary>What the same room pays in the chapter that the player stands before, in the run's round.</summary>
    static (Room_pay, Chapter_pay) Ahead(Player player, bool isBoss)
    {
        var run = player.Run;
        int last = Tables.CarnivalWeeks.GetBeanById(run.Cycle)?.MaxStage ?? 0;
        int chapter = Math.Max(run.Chapter, Math.Min(player.Progress.GetWeeksInfo(false, run.Cycle).CurStage, last)), boss = Rooms(chapter);
        return (Player.Need(Pay.Rooms.GetBeanById(chapter * 1000 + (isBoss ? boss : Math.Min(run.Started, boss - 1)))), Player.Need(Pay.Chapters.GetBeanById(run.Cycle * 100 + chapter)));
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
        if (!run.IsOpen && run.IsPaidFor) return;       // its start was lost, and comes with the next room
        Player.Check(run.IsOpen);
        CheckTime(player, run.IsFree ? run.Started - (isWon ? 0 : 1) : room - (isWon ? 0 : 1));
        if (room > run.Started && !run.IsFree && room <= Rooms(run.Chapter))
        {
            // its start was lost on the way
            if (!run.IsEnded) Book(player, run.Started, true);
            (run.Started, run.IsEnded, run.Picture, run.Door) = (room, false, -1, -1);
            DrawBudget(player, -1, withItems: false);
        }
        Player.Check(!run.IsEnded && (room == run.Started || run.IsFree));
        Count(player, request);
        (run.IsPaidFor, run.Moved) = (false, player.Now);
        // what the player's own clock leaves out was no play: a window, a break
        int all = Duration(player), told = request[8];
        run.Played = told < 0 ? all : Math.Clamp(told, Math.Min(run.Started * ShortestRoom, all), all);
        int reached = Book(player, run.Started, isWon, request);
        Answer(player, request[0], isWon ? 1 : 0, -1, -1, -1, -1, -1, -1, reached, isWon ? run.Started : 0, run.IsElite ? 1 : 0, Math.Max(1, run.Played));
        if (isWon && run.IsElite && HasWonBoss(run)) KeepTime(player);
    }

    /// <summary>What the hero's things add to a currency. A part of one comes by chance.</summary>
    static int Extra(Player player, Request? told, int key, int amount)
    {
        const int Most = 1200;      // hundredths of a percent that one thing can give
        int place = key switch { Slot.Gold => 4, Slot.TalentKeys => 5, Slot.PetFood => 6, Slot.RoomOfferings => 7, _ => 0 };
        if (told == null || place == 0) return 0;
        int share = Math.Clamp(told[place], 0, Most);
        return share == 0 ? 0 : (amount * share + player.Draws.Next(10000)) / 10000;
    }

    /// <summary>Ends the room and pays what it held, whatever the hero picked up. Answers the rooms won in the chapter, -1 when they stay as they are.</summary>
    static int Book(Player player, int room, bool isWon, Request? told = null)
    {
        var (run, progress) = (player.Run, player.Progress);
        run.IsEnded = true;
        var budget = progress.PreRewardData;
        for (int i = 0; isWon && i < budget.GetSize(); i++)
        {
            var (type, key, amount) = ((REWARD_DATA_TYPE)budget[i].DataType, budget[i].Key, budget[i].Value);
            if (type == REWARD_DATA_TYPE.RDT_CURRENCY) amount += Extra(player, told, key, amount);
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
}
