using System;
using System.Collections.Generic;
using ClientLogic.Data;
using ClientLogic.NetPacket;
using ClientNet.Common.Collection;
using TableTool;

namespace Server;

/// <summary>Steps of the hunting ground towards its next item.</summary>
sealed class HuntRecord : Record
{
    public int Steps;
    protected override void Fields(ref FieldList f) => f.Num(ref Steps);
}

sealed partial class Player
{
    public readonly CustomArray<BuildListInfo> Buildings = new(16);
    public readonly HuntRecord Hunt = new();

    public BuildListInfo BuildingOf(int type)
    {
        int index = Buildings.Find(new BuildListInfo { BuildType = type });
        return index >= 0 ? Buildings[index] : throw new Refusal();
    }

    public int BuildingLevel(int type) => BuildingOf(type).Level;

    /// <summary>The whole produce box, before the items that leave it arrive in the bag.</summary>
    public void TellProduce() => items.Add<PDGetProduceResult>(PacketId.PE_GET_PRODUCE_RESULT_SC, b => b.ProduceBox.CopyFrom(Produce));
}

/// <summary>The tribe: construction, production and harvest.</summary>
static class Buildings
{
    const int StepsOfItem = 60, ChapterOfSeasonFire = 12;

    static LocalModelManager Tables => LocalModelManager.Instance;

    [On(Moment.Created)]
    static void Begin(Player player, Request _)
    {
        for (int type = 0; type < Building.Count; type++)
        {
            var building = new BuildListInfo { BuildType = type, Level = type is Building.Hearth or Building.Totem ? 1 : 0, UpdateTime = player.Now };
            building.ValueList.SetSize(2);
            player.Buildings.Add(building);
        }
    }

    [On(Cmd.CMD_BUILD_LIST_OPTION)]
    static void Option(Player player, Request request) => Handlers.Option<BuildOption>(player, request);

    static BuildList? Row(int type, int level) => Tables.BuildList.GetBuildDictByType(type).GetValueOrDefault(level);

    static void Answer(Player player, Request request, long first = -1, long second = -1) =>
        player.Answer(Reply.CMD_BUILD_LIST_OPTION, request[0], request[1], -1, -1, -1, -1, first, second);

    [On(BuildOption.LevelUp)]
    static void Build(Player player, Request request)
    {
        int type = request[1];
        var building = player.BuildingOf(type);
        if (building.LevelUpTime == 0)
        {
            var row = Player.Need(Row(type, building.Level));
            Player.Check(type is < 10 or > 12 && Row(type, building.Level + 1) != null, GameError.ERR_BASE_LEVEL_ALREADY_MAX);
            Player.Check(player.Character.Level >= Player.Need(Row(type, 0)).PlayerLevel, GameError.ERR_BASE_LEVEL_TOO_LOW);
            foreach (var (other, level) in row.BuildLevelUpCond) Player.Check(player.BuildingLevel(other) >= level);
            var run = player.Progress;
            Player.Check(type != Building.SeasonFire || run.MaxWeeks >= 1 || run.GetWeeksMaxInfo(false).CurStage > Player.Config(ChapterOfSeasonFire));
            foreach (var (slot, price) in row.LevelUpConsumeSet) player.Pay(slot, price);
            building.LevelUpTime = player.Now + (uint)Math.Max(1, row.BuildLevelUpTime);
        }
        Answer(player, request, building.LevelUpTime);
    }

    [On(BuildOption.LevelUpSpeedUp)]
    static void FinishNow(Player player, Request request)
    {
        var building = player.BuildingOf(request[1]);
        if (building.LevelUpTime == 0) return;
        int rest = (int)(building.LevelUpTime - player.Now);
        if (rest > 0)
        {
            player.Pay(Slot.Diamonds, Tables.BuildSpeedUp_Model.GetPrice(rest));
            building.LevelUpTime = player.Now;
        }
        Answer(player, request, building.LevelUpTime);
    }

    /// <summary>The building repeats it at every look, so nothing to finish is no answer.</summary>
    [On(BuildOption.LevelUpComplate)]
    static void Finish(Player player, Request request)
    {
        var building = player.BuildingOf(request[1]);
        if (building.LevelUpTime < 1 || building.LevelUpTime > player.Now + 1) return;
        building.Level++;
        (building.LevelUpTime, building.UpdateTime) = (0, player.Now);
        if (building is { BuildType: Building.Forge, Level: 1 }) Forge.Light(player);
        if (building.BuildType == Building.Forge) Anvil.Grown(player, building.Level);
        Answer(player, request, building.Level, building.UpdateTime);
    }

    static bool Makes(BuildListInfo building, out BuildList row)
    {
        row = Row(building.BuildType, building.Level)!;
        return building.Level >= 1 && building.LevelUpTime == 0 && BuildListModel.GetCurrency(building.BuildType) > 0 && row is { RewardCycleTime: > 0, RewardValue: > 0 };
    }

    static bool IsFull(Player player, BuildListInfo building, BuildList row) => building.ValueList[0] >= row.ValueNum
        && (building.BuildType != Building.HuntingGround || building.ValueList[1] >= row.ValueNum2 && player.Produce.GetIdleNum() == 0);

    /// <summary>Fills the stores cycle by cycle, also for the time away. A full store rests.</summary>
    [On(Moment.Tick)]
    static void Produce(Player player, Request _)
    {
        for (int i = 0; i < player.Buildings.GetSize(); i++)
        {
            var building = player.Buildings[i];
            if (!Makes(building, out var row)) continue;
            bool moved = false;
            for (; building.UpdateTime + row.RewardCycleTime <= player.Now && !IsFull(player, building, row); moved = true)
            {
                building.UpdateTime += (uint)row.RewardCycleTime;
                building.ValueList[0] = Math.Min(row.ValueNum, building.ValueList[0] + row.RewardValue);
                if (building.BuildType == Building.HuntingGround) Hunt(player, building, row);
            }
            if (moved) TellStore(player, building);
        }
    }

    static void Hunt(Player player, BuildListInfo building, BuildList row)
    {
        building.ValueList[1] = Math.Min(row.ValueNum2, building.ValueList[1] + row.RewardValue * row.ValueNum2 / Math.Max(1, row.ValueNum));
        if (++player.Hunt.Steps < StepsOfItem) return;
        player.Hunt.Steps = 0;
        if (OfflineReward.Draw(player) is { } found && player.Produce.GetIdleNum() > 0) player.Produce.Update(player.Produce.GetPosNum(0), found);
    }

    static void TellStore(Player player, BuildListInfo building) =>
        player.Answer(Reply.CMD_BUILD_AUTO_PRODUCT, building.BuildType, building.UpdateTime, building.ValueList[0], building.ValueList[1]);

    [On(BuildOption.GetReward)]
    static void Harvest(Player player, Request request)
    {
        int type = request[1], slot = BuildListModel.GetCurrency(type);
        if (slot > 0) request.Flies(slot);
        var building = player.BuildingOf(type);
        Player.Check(Makes(building, out var row));
        bool hunts = type == Building.HuntingGround;
        if (IsFull(player, building, row)) building.UpdateTime = player.Now;
        if (hunts) BringHome(player);
        player.Earn(slot, building.ValueList[hunts ? 1 : 0]);
        if (hunts) player.Gain(building.ValueList[0]);
        building.ValueList[0] = building.ValueList[1] = 0;
        TellStore(player, building);
        Answer(player, request, hunts ? 1 : -1, hunts ? 1 : -1);
    }

    // what finds no place in the bag stays
    static void BringHome(Player player)
    {
        int room = player.Bag.GetIdleNum();
        var moving = Array.ConvertAll(Array.FindAll(player.Produce.GetItemList(), i => i.IsValid() && room-- > 0), i =>
        {
            var item = new DItem();
            item.CopyFrom(i);
            i.CleanUp();
            return item;
        });
        player.TellProduce();
        foreach (var item in moving) player.Put(item);
    }

    [On(BuildOption.OpenBuild)]
    static void Open(Player player, Request request)
    {
        player.CheckTester();
        var building = player.BuildingOf(request[1]);
        Player.Check(building.Level == 0);
        (building.Level, building.UpdateTime) = (1, player.Now);
        Answer(player, request, player.Buildings.Find(building), building.UpdateTime);
    }
}
