using System;
using System.Linq;
using ClientLogic.GameCommon;
using ClientLogic.Logic;
using static LocalSave;

/// <summary>The way of a chest: the camp gives it, or diamonds buy it, then it is opened, and what was in it is shown when the server has said it.</summary>
public static class ChestKeeper
{
    const int Wooden = 7000001, Iron = 7000002, MostAtOnce = 10;

    /// <summary>Free places in the bag for each chest: most of what it holds joins others of its kind.</summary>
    const int Places = 2;

    /// <summary>Which one is on its way, and which is being opened.</summary>
    static TimeBoxType? wanted, opened;
    /// <summary>How many there were when it was asked for.</summary>
    static int had;

    static LocalSave Save => Instance;
    static int Number(TimeBoxType type) => type == TimeBoxType.BoxChoose_Iron ? 1 : 0;

    public static readonly TimeBoxType[] All = [TimeBoxType.BoxChoose_Wooden, TimeBoxType.BoxChoose_Iron];

    /// <summary>The thing in the bag.</summary>
    public static int Item(TimeBoxType type) => type == TimeBoxType.BoxChoose_Iron ? Iron : Wooden;
    public static int Owned(TimeBoxType type) => Save.GetPropByID(Item(type))?.Count ?? 0;
    public static long Wait(TimeBoxType type) => GameConfig.GetBoxChooseTime((int)type) + Save.GetTimeBoxTime(type) - ClientNet.Common.Base.TimeAPI.GetTime();
    public static bool IsGiftReady(TimeBoxType type) => Wait(type) < 1;
    /// <summary>Whether there is something to open without paying.</summary>
    public static bool HasAny => Array.Exists(All, type => Owned(type) > 0 || IsGiftReady(type));

    /// <summary>Opens all that are there and fit into the bag, at most ten; else takes the camp's gift, or buys one.</summary>
    public static void Next(TimeBoxType type)
    {
        if (Owned(type) > 0) Open(type, Math.Min(MostAtOnce, Owned(type)));
        else Get(type, !IsGiftReady(type));
    }

    public static void Get(TimeBoxType type, bool buy)
    {
        int price = buy ? GameConfig.GetBoxChooseGold((int)type) : 0;
        if (Save.GetDiamond() < price) WindowUI.ShowShopSingle(ShopSingleProxy.SingleType.eDiamond, null);
        else if (!HasRoom()) return;
        else if (buy) WindowUI.AskPrice(Tell("宝箱_再买", GetNewEquipByID(Item(type), 1)!.NameOnlyString), Slot.Diamonds, price, () => Ask(type, true));
        else Ask(type, false);
    }

    static void Ask(TimeBoxType type, bool buy)
    {
        (wanted, had) = (type, Owned(type));
        Save.base_lg.Chest_Get(Number(type), buy);
    }

    /// <summary>The show ends, for the question lies below it.</summary>
    static void Again(TimeBoxType type)
    {
        WindowUI.CloseWindow(WindowID.WindowID_BoxOpen);
        Get(type, true);
    }

    static int Room => Save.item_lg.GetItemBox(ItemBox.Bag)!.GetIdleNum() / Places;

    static bool HasRoom()
    {
        if (Room > 0) return true;
        BaseLogic.TellError((int)GameError.ERR_ITEM_BOX_IS_FULL);
        return false;
    }

    static void Open(TimeBoxType type, int count)
    {
        if (!HasRoom() || Save.item_lg.GetItemFirstSlot(ItemBox.Bag, (uint)Item(type)) is not (>= 0 and var place)) return;
        opened = type;
        Save.base_lg.Item_UseItem(Save.item_lg.GetItem(ItemBox.Bag, (uint)place)!.ItemGUID, Math.Min(count, Room), 0);
    }

    /// <summary>One out of the bag, without the reel.</summary>
    public static void OpenOne(EquipOne chest)
    {
        opened = null;
        Save.base_lg.Item_UseItem(chest.ItemGUID, 1, 0);
    }

    /// <summary>The server tells when the camp gave the last one, also at a login. If the one that was asked for has come, it is opened.</summary>
    public static void Came(int chest, long lastGift)
    {
        if ((uint)chest >= All.Length) return;
        var type = All[chest];
        Save.SetTimeBoxTime(type, Math.Max(1, lastGift));
        Mvc.Send(Chest_Update_OnCall);
        if (wanted != type) return;
        wanted = null;
        if (Owned(type) > had) Open(type, 1);
    }

    /// <summary>The server has opened some. A single one out of the bag has a small window of its own.</summary>
    public static void Opened()
    {
        Mvc.Send(Chest_Update_OnCall);
        var won = Save.item_lg.GetNoticeItem(0).ClientItemList.GroupBy(one => one.ItemID)
            .Select(same => new TableTool.Drop_DropModel.DropData(PropType.eEquip, (int)same.Key, same.Sum(one => one.ItemNum))).ToList();
        if (opened is not { } type)
        {
            WindowUI.ShowWindow(WindowID.WindowID_RewardBoxOpen, new RewardShowProxy(new() { list = won }));
            return;
        }
        opened = null;
        Mvc.Register(new BoxOpenProxy(new() { box = type, list = won, diamonds = [GameConfig.GetBoxChooseGold((int)type)], retry_callback = () => Again(type) }));
        WindowUI.CloseWindow(WindowID.WindowID_BoxOpen);
        WindowUI.ShowWindow(WindowID.WindowID_BoxOpen);
    }
}
