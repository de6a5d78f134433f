using System;
using System.Collections.Generic;
using System.Linq;
using ClientLogic.Data;
using ClientLogic.NetPacket;
using ClientNet.Common.Collection;
using TableTool;

namespace Server;

/// <summary>The ranking season whose reward was taken last.</summary>
sealed class RankRecord : Record
{
    public int Rewarded;
    protected override void Fields(ref FieldList f) => f.Num(ref Rewarded, -1);
}

sealed partial class Player
{
    public readonly RankRecord Rank = new();
}

/// <summary>The lists of the best. They come from the runs that the server has booked.</summary>
static class Ranks
{
    const int Most = 100, Rivals = 20;
    const byte Race = (byte)RANK_TYPE.RANK_PLAYER_RACE, Normal = (byte)RANK_TYPE.RANK_PLAYER_TIME, Hero = (byte)RANK_TYPE.RANK_PLAYER_ELITE_TIME;

    static LocalModelManager Tables => LocalModelManager.Instance;
    static RankSeason Now(World world) => RankSeason.At((int)(world.Clock.Now - world.OpeningTime));
    static int Season(World world) => Now(world).Number;

    static void Store(Player player, byte type, int season, long first, long second, long time) =>
        player.World.Store.Change("REPLACE INTO rank VALUES($1, $2, $3, $4, $5, $6)", (int)type, season, player.Id, first, second, time);

    /// <summary>Notes how far a player has come: the highest cycle with a won chapter, the chapters won in it, and the time of the last one.</summary>
    public static void Progressed(Player player)
    {
        foreach (bool isElite in (bool[])[false, true])
            for (int cycle = player.Progress.GetMaxWeeks(isElite); cycle >= 0; cycle--)
            {
                var week = player.Progress.GetWeeksInfo(isElite, cycle);
                int first = Math.Max(1, Tables.CarnivalWeeks.GetBeanById(cycle)?.BeginStageIndex ?? 1), won = week.CurStage - first;
                if (won <= 0) continue;
                int time = week.TimeList[week.CurStage - 1];
                Store(player, isElite ? Hero : Normal, 0, cycle, won, time < 0 ? int.MaxValue : time);
                break;
            }
    }

    /// <summary>The places of a ranking season go by the furthest room of its first three days.</summary>
    public static void RunEnded(Player player, RunRecord run)
    {
        if (run.IsFree || run.Won <= 0 || Now(player.World).IsRewardDay) return;
        long score = (run.Cycle * (Tables.CarnivalWeeks.GetBeanById(0)?.MaxStage ?? 0) + run.Chapter) * 1000 + run.Won;
        player.World.Store.Change("INSERT INTO rank VALUES($1, $2, $3, $4, 0, 0) ON CONFLICT(type, season, player) DO UPDATE SET first = $4 WHERE first < $4",
            (int)Race, Season(player.World), player.Id, score);
    }

    /// <summary>The characters that nobody plays have their place in every season, one chapter beyond what they have won at most.</summary>
    static void LetRivalsRace(World world)
    {
        int season = Season(world);
        if (world.Store.Number("raced", 0) >= season) return;
        world.Store.SetNumber("raced", season);
        int most = Tables.CarnivalWeeks.GetBeanById(0)?.MaxStage ?? 1;
        foreach (var (id, won) in world.Store.Read("SELECT r.player, r.second FROM rank r JOIN player p ON p.id = r.player WHERE r.type = $1 AND p.account IS NULL",
                     r => (r.GetInt64(0), r.GetInt32(1)), (int)Normal))
        {
            int chapter = Math.Min(won + 1, most);
            world.Store.Change("REPLACE INTO rank VALUES($1, $2, $3, $4, 0, 0)", (int)Race, season, id, chapter * 1000L + world.Draws.Next(1, Runs.Rooms(chapter)));     // who has won everything is the first
        }
    }

    [On(PacketId.PE_RANK_CS)]
    static void List(Player player, Request request)
    {
        byte type = request.Body<PDRank>().RankType;
        Player.Check(type is Race or Normal or Hero);
        if (type == Race) LetRivalsRace(player.World);
        var rows = player.World.Store.Read("""
            SELECT p.guid, p.shown, p.level, r.first, r.second, r.time FROM rank r JOIN player p ON p.id = r.player
            WHERE r.type = $1 AND r.season = $2 ORDER BY r.first DESC, r.second DESC, r.time, r.player LIMIT $3
            """, r => (Guid: r.GetInt64(0), Name: r.GetString(1), Level: r.GetInt32(2), First: r.GetInt64(3), Second: r.GetInt64(4), Time: r.GetInt64(5)),
            (int)type, type == Race ? Season(player.World) : 0, Most);
        player.Tell<PDPlayerRankResult>(PacketId.PE_PLAYER_RANK_RESULT_SC, b =>
        {
            (b.RankType, b.LastUpdateTime) = (type, player.Now);
            for (int i = 0; i < rows.Count; i++)
            {
                var entry = new PlayerRankClientDataBase { Level = (ushort)rows[i].Level };
                entry.CharName.SetString(rows[i].Name);
                var data = entry.RankData;
                (data.UniqueID, data.RankType, data.Ranking, data.UpdateTime) = (rows[i].Guid, type, (ushort)(i + 1), player.Now);
                (data.SortData, data.SubSortData, data.ExtendData) = (rows[i].First, rows[i].Second, rows[i].Time);
                b.RankData.Update(i, entry);
            }
        });
    }

    /// <summary>The player's place in a season that has one to give; 0 without one.</summary>
    static int Place(Player player, RankSeason season)
    {
        LetRivalsRace(player.World);
        var places = player.World.Store.Read("""
            SELECT (SELECT COUNT(*) FROM rank o WHERE o.type = r.type AND o.season = r.season AND (o.first > r.first OR o.first = r.first AND o.player < r.player)) + 1
            FROM rank r WHERE r.type = $1 AND r.season = $2 AND r.player = $3
            """, r => r.GetInt32(0), (int)Race, season.Number, player.Id);
        return season.IsRewardDay && places.Count > 0 && season.Row(places[0]) != null ? places[0] : 0;
    }

    static int Place(Player player) => Place(player, Now(player.World));

    /// <summary>Who was not here on a reward's day finds it in a letter, however long he was away.</summary>
    [On(Moment.Login)]
    [On(Moment.NewDay)]
    static void SendMissed(Player player, Request _)
    {
        int now = Season(player.World), since = player.Rank.Rewarded;
        if (since >= now - 1) return;
        player.Rank.Rewarded = now - 1;
        foreach (int number in player.World.Store.Read("SELECT season FROM rank WHERE type = $1 AND season > $2 AND season < $3 AND player = $4 ORDER BY season",
                     r => r.GetInt32(0), (int)Race, since, now, player.Id))
        {
            var season = new RankSeason(number, 0, IsRewardDay: true);
            if (Place(player, season) is > 0 and var place) Mails.SendPrizes(player, "邮件_赛季排名", (season.Row(place)!.Drop ?? []).Select(Prize));
        }
    }

    static LocalSave.RewardData Prize(string text)
    {
        var drop = Drop_DropModel.GetDropData(text);
        return new() { type = (int)drop.type, id = drop.type == PropType.eCurrency ? LocalSave.GetCurrencySlot(drop.id) : drop.id, count = drop.count };
    }

    [On(PacketId.PE_GET_RANK_REWARD_CS)]
    static void TellPlace(Player player, Request request)
    {
        int place = Place(player);
        player.Tell<PDGetRankRewardResult>(PacketId.PE_GET_RANK_REWARD_RESULT_SC, b =>
        {
            (b.RankType, b.LastUpdateTime) = (request.Body<PDGetRankReward>().RankType, player.Now);
            if (place > 0) b.RankData.Add(new PDRankRewardInfo { RewardTime = player.Today * 86400, Ranking = (ushort)place, Rewarded = IsRewarded(player) ? (byte)1 : (byte)0 });
        });
    }

    static bool IsRewarded(Player player) => player.Rank.Rewarded == Season(player.World);

    [On(Cmd.CMD_GIVE_RANK_REWARD)]
    static void Reward(Player player, Request request)
    {
        int place = Place(player);
        Player.Check(request[0] == Race && place > 0 && !IsRewarded(player));
        foreach (string text in Now(player.World).Row(place)!.Drop ?? []) player.Reward(Drop_DropModel.GetDropData(text));
        player.Rank.Rewarded = Season(player.World);
        player.Answer(Reply.CMD_UPDATE_GIVE_RANK_REWARD, -1, place);
    }

    /// <summary>What a client says of itself is not used.</summary>
    [On(PacketId.PE_PLAYER_UPDATE_RANK_CS)]
    static void OwnValue(Player player, Request _) { }

    /// <summary>Characters that nobody plays, so that a new server's lists are not empty.</summary>
    public static void MakeRivals(World world)
    {
        if (world.Store.Number("rivals", 0) == Rivals) return;
        world.Store.SetNumber("rivals", Rivals);
        var login = new Login(world);
        for (int i = 0; i < Rivals; i++)
        {
            var rival = login.Create(null, null, null);
            world.Do(rival, Moment.Created, (player, _) =>
            {
                var draws = player.Draws;
                Login.Baptise(player, Login.Nickname(draws));
                player.Character.Level = 2 + draws.Next(12);
                int most = Tables.CarnivalWeeks.GetBeanById(0)?.MaxStage ?? 1, won = 1 + i * most / (Rivals + 1);
                var week = player.Progress.GetWeeksInfo(false, 0);
                week.CurStage = won + 1;
                var elite = player.Progress.GetWeeksInfo(true, 0);
                elite.CurStage = won;
                for (int chapter = 1; chapter <= won; chapter++)
                {
                    week.TimeList[chapter] = 240 + draws.Next(400);
                    if (chapter < won) elite.TimeList[chapter] = week.TimeList[chapter] + draws.Next(200);
                }
                foreach (var (place, item) in new Dictionary<int, int> { [0] = 1010101, [1] = 1020101, [2] = 1030101, [5] = 1060101 })
                    if (Tables.Equip_equip.GetBeanById(item) != null) player.Worn.EquipBoxInfo.Update(place, player.NewItem(item + Math.Min(draws.Next(won + 1), 5), 1));
                Progressed(player);
            });
        }
    }

    /// <summary>The camp, the cards, the pets and the grown gear that a rival of so many won chapters has to show.</summary>
    public static void Furnish(PDOtherPlayerInfoResult rival, int won)
    {
        const int Wren = 2001, Squirrel = 2004, Boots = 1040101, Charm = 1050101;
        var (run, worn) = (rival.RunData, rival.EquipBox.EquipBoxInfo);
        foreach (var (place, item) in new[] { (3, Boots), (4, Charm) })
            if (won > 1) worn.Update(place, new DItem { ItemGUID = (ulong)item, ItemID = (uint)(item + Math.Min(won / 3, 3)), StackCount = 1 });
        for (int place = 0; place < 8; place++)
            if (worn.GetRef(place).IsValid()) worn.SetLevel(place, Math.Min(5 * won, Player.Kind((int)worn.GetRef(place).ItemID).MaxLevel));
        foreach (var (house, from) in new[] { (Building.Hearth, 0), (Building.WoodHut, 1), (Building.Quarry, 1), (Building.Tree, 2), (Building.Forge, 2), (Building.PetHouse, 3) })
            if (won >= from && run.BuildList.Find(new BuildListInfo { BuildType = house }) is >= 0 and var at)
                run.BuildList[at].Level = Math.Min(1 + (won - from) / 2, Tables.BuildList.GetBuildMaxLevel(house));
        for (int card = Talents.FirstCard; card < Talents.FirstCard + 4 && won >= 2; card++)
        {
            int place = run.TalentData.Find(new DPlayerTalentInfo { TalentID = card });
            if (place < 0) run.TalentData.Add(new DPlayerTalentInfo { TalentID = card, GroupID = card });
            run.TalentData[place < 0 ? run.TalentData.GetSize() - 1 : place].Point = Math.Min(won / 2, Tables.Skill_slotout.GetBeanById(card)?.LevelLimit ?? 0);
        }
        foreach (var (pet, from) in new[] { (Wren, 3), (Squirrel, 5) })
        {
            if (won < from) continue;
            run.BabyCombatList[run.BabyList.GetSize()] = pet;
            run.BabyList.Add(new DPlayerBabyInfo { BabyID = pet, Level = 2 * (won - from) + 1, Star = (won - from) / 3 });
        }
    }
}
