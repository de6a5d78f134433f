using System;
using System.Collections.Generic;
using ClientLogic.Data;
using ClientLogic.NetPacket;
using static ClientLogic.Logic.BuildOption;
using static ClientLogic.NetPacket.PDWorldClientToClientSC.CMD_DEFINE;

namespace ClientLogic.Logic;

/// <summary>What can be asked of the tribe's buildings.</summary>
public enum BuildOption
{
    LevelUp, GetReward, OpenBuild, CookingProduction = 10, CookingUse, CookingComplete, SmithMakeStart, SmithGetReward, HuntingStart,
    HuntingReward, RefreshShop, ShopBuyItem, LevelUpComplate, SmithOpenSlot, SmithFormula = 22, SmithFormulaDel, SpeedFinal, LevelUpSpeedUp,
    AnvilStart = 27,
}

/// <summary>A jewel that has left the anvil: where it lies, and the id of its plan.</summary>
public sealed record ForgedJewel(int Item, int Box, int Place, long Plan);

// Buildings, kitchen, forge and random shop: one command with an option, and its answer.
public sealed partial class BaseLogic
{
    void RegisterBuildingReplies()
    {
        Reply(CMD_BUILD_LIST_OPTION, OnBuildListOption);
        Reply(CMD_BUILD_AUTO_PRODUCT, OnBuildAutoProduct);
    }

    /// <summary>Sends an option with five numbers; those not given are the largest there is.</summary>
    void Build(BuildOption option, params ReadOnlySpan<long> args)
    {
        Span<long> all = stackalloc long[6];
        all.Fill(long.MaxValue);
        all[0] = (long)option;
        args.CopyTo(all[1..]);
        Command(PDClientToWorldClientCS.CMD_DEFINE.CMD_BUILD_LIST_OPTION, all);
    }

    public void Player_BuildListLevelUp(int build_type) => Build(LevelUp, build_type);
    public void Player_BuildListLevelUpComplate(int build_type) => Build(LevelUpComplate, build_type);
    public void Player_BuildListSpeedUp(int build_type) => Build(LevelUpSpeedUp, build_type);
    public void Player_BuildListGetReward(int build_type) => Build(GetReward, build_type);
    public void Player_BuildOpenBuild(int build_type) => Build(OpenBuild, build_type);
    public void Item_CookingProduction(int cookingid) => Build(CookingProduction, Building.HuntingGround, cookingid);
    public void Item_CookingUse(int cookingid) => Build(CookingUse, Building.HuntingGround, cookingid);
    public void Item_BuildSmithMakeStart(int smith_slot, bool is_borrow) => Build(SmithMakeStart, Building.Forge, smith_slot, Flag(is_borrow));
    public void Item_BuildSmithGetReward(int smith_slot) => Build(SmithGetReward, Building.Forge, smith_slot);
    public void Item_BuildSmithOpenSlot(int smith_slot) => Build(SmithOpenSlot, Building.Forge, smith_slot);
    /// <summary>Buys a slot of the anvil for the price of its own.</summary>
    public void Item_BuildSmithBuySlot(int smith_slot) => Build(SmithOpenSlot, Building.Forge, smith_slot, 1);
    public void Item_BuildAnvilStart(int smith_slot, int stone, int wood, int hammers) => Build(AnvilStart, Building.Forge, smith_slot, stone, wood, hammers);
    public void Item_BuildSmithFormula(long uid) => Build(SmithFormula, uid);
    public void Item_BuildSmithFormulaDel(long uid) => Build(SmithFormulaDel, uid);
    public void Item_BuildSmithSpeedFinal(int smith_slot) => Build(SpeedFinal, smith_slot);
    public void Shop_RandShopRefresh(int shop_id, bool is_free) => Build(RefreshShop, Building.MysteryShop, shop_id, Flag(is_free));
    public void Shop_RandShopBuyItem(int shop_id, int buy_num, int shop_rand_idx) => Build(ShopBuyItem, Building.MysteryShop, shop_id, buy_num, shop_rand_idx);

    BuildListInfo? RecordOf(int build_type)
    {
        var list = GetMainPlayer().GetGameRunData().BuildList;
        var index = list.Find(new BuildListInfo { BuildType = build_type });
        return index < 0 ? null : list[index];
    }

    void OnBuildListOption(PDWorldClientToClientSC input)
    {
        var run = GetMainPlayer().GetGameRunData();
        var save = LocalSave.Instance;
        var build_type = input.GetArg(1);
        var building = RecordOf(build_type);
        void Changed(string notification)
        {
            save.RefreshBuildData(building!);
            Mvc.Send(notification, build_type);
        }

        switch ((BuildOption)input.GetArg(0))
        {
            case LevelUp or LevelUpSpeedUp when building != null:
                building.LevelUpTime = input.GetArg_Time(6);
                Changed(Build_LevelUp_OnCall);
                break;
            case LevelUpComplate when building != null:
                building.Level = input.GetArg(6);
                building.LevelUpTime = 0;
                building.UpdateTime = input.GetArg_Time(7);
                Changed(Build_Complete_OnCall);
                break;
            case GetReward when building != null:
                if (StoredValues(build_type) > 0 && (build_type != Building.HuntingGround || input.GetArg(6) == 1)) building.ValueList[0] = 0;
                if (StoredValues(build_type) > 1 && input.GetArg(7) == 1) building.ValueList[1] = 0;
                Changed(Build_GetReward_OnCall);
                break;
            case OpenBuild:
                run.BuildList.Update(input.GetArg(6), new BuildListInfo { BuildType = build_type, Level = 1, UpdateTime = input.GetArg_Time(7) });
                save.InitBuildData(run.BuildList);
                break;
            case HuntingStart when building != null: building.UpdateTime = input.GetArg_Time(6); break;
            case HuntingReward when building != null: building.UpdateTime = 0; break;

            case CookingProduction: OnCooking(input); break;
            case CookingUse when Dish(input.GetArg(2)) is { } dish: dish.HaveNum = input.GetArg(6); break;
            case CookingComplete:
                if (Dish(input.GetArg(3)) is { } done) (done.UpdateTime, done.HaveNum) = (0, input.GetArg(4));
                run.CookingBox.CookingNum = input.GetArg(5);
                break;

            case SmithMakeStart:
                save.Forged = [input.GetArg(9), input.GetArg(3), input.GetArg(4), input.GetArg(6), input.GetArg(7)];
                Mvc.Send(Forge_Start_OnCall, save.Forged);
                save.RedChangeAction();
                break;
            case AnvilStart:
                Furnace(input.GetArg(9), f => (f.UID, f.CreateTime, f.Duration) = (input.GetArg_INT64(6), input.GetArg(2), input.GetArg(5)));
                Mvc.Send(Forge_UpdateSlot_OnCall);
                save.RedChangeAction();
                break;
            case SmithGetReward:
                Furnace(input.GetArg(1), f => f.CleanUpData());
                if (input.GetArg(2) > 0) Mvc.Send(Forge_Take_OnCall, new ForgedJewel(input.GetArg(2), input.GetArg(4), input.GetArg(5), input.GetArg_INT64(6)));
                save.RedChangeAction();
                break;
            case SmithOpenSlot: Mvc.Send(Forge_UpdateSlot_OnCall, Furnace(input.GetArg(2), f => f.IsLock = true)); break; // locked means opened
            case SpeedFinal:
                Furnace(input.GetArg(1), f => f.Duration = input.GetArg(6));
                Mvc.Send(Forge_UpdateSlot_OnCall);
                break;

            case RefreshShop: Mvc.Send(Shop_Refresh_OnCall); break;
            case ShopBuyItem: Mvc.Send(Shop_Buy_OnCall); break;
        }
    }

    /// <summary>How many amounts wait in a building for the harvest.</summary>
    static int StoredValues(int build_type) => build_type switch
    {
        Building.Hearth or Building.WoodHut or Building.Quarry or Building.PetHouse or Building.Tree or Building.Forge => 1, Building.HuntingGround => 2, _ => 0,
    };

    int Furnace(int slot, Action<SmithProcessData> change)
    {
        var data = GetMainPlayer().GetGameRunData().ProcessBox.ProcessList[slot];
        change(data);
        LocalSave.Instance.RefreshForgeInfo(data, slot);
        return slot;
    }

    BuildCookingInfo? Dish(int cooking_id)
    {
        var list = GetMainPlayer().GetGameRunData().CookingBox.CookingList;
        var index = list.Find(new BuildCookingInfo { CookingID = cooking_id });
        return index < 0 ? null : list[index];
    }

    void OnCooking(PDWorldClientToClientSC input)
    {
        var box = GetMainPlayer().GetGameRunData().CookingBox;
        var slot = input.GetArg(7);
        if (Dish(input.GetArg(2)) == null) box.CookingList.Update(slot, new BuildCookingInfo { CookingID = input.GetArg(2) });
        box.CookingList[slot].UpdateTime = input.GetArg(6);
        box.CookingNum = input.GetArg(8);
    }

    void OnBuildAutoProduct(PDWorldClientToClientSC input)
    {
        var build_type = input.GetArg(0);
        var values = StoredValues(build_type);
        if (values == 0 || RecordOf(build_type) is not { } building) return;
        building.UpdateTime = input.GetArg_Time(1);
        bool wasEmpty = building.ValueList[0] < 1;
        for (byte i = 0; i < values; i++) building.ValueList.Set(i, input.GetArg((byte)(2 + i)));
        if (wasEmpty && building.ValueList[0] > 0) Mvc.Send(MainUI_TribeRedCountUpdate);
    }
}
