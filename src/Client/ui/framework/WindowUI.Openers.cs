using System;
using System.Collections.Generic;
using static TableTool.Drop_DropModel;

// Common windows, opened with what they need to know.
public static partial class WindowUI
{
    /// <summary>Keeps every touch away; each opening is closed by the next call with false.</summary>
    public static void ShowMask(bool value)
    {
        if (value) ShowWindow(WindowID.WindowID_Mask);
        else CloseWindow(WindowID.WindowID_Mask);
    }

    /// <summary>Whether the player is kept waiting for the server.</summary>
    public static bool mNetDoingState => IsWindowOpened(WindowID.WindowID_NetDoing);

    public static void ShowNetDoing(bool value, NetDoingType type)
    {
        if (!LocalSave.Instance.IsCanShowNetDoing || value == mNetDoingState) return;
        if (value) ShowWindow(WindowID.WindowID_NetDoing, new NetDoingProxy(new() { type = type }));
        else CloseWindow(WindowID.WindowID_NetDoing);
    }

    /// <summary>Covers the screen, does the work, and uncovers it.</summary>
    public static void ShowLoading(Action? loading, Action? end1, Action? end2, BattleLoadProxy.LoadingType type, string? title = null)
    {
        if (Create(UIResourceDefine.windowClass[WindowID.WindowID_BattleLoad]) == null)
        {
            loading?.Invoke();
            end1?.Invoke();
            end2?.Invoke();
            return;
        }
        ShowWindow(WindowID.WindowID_BattleLoad, new BattleLoadProxy(new BattleLoadProxy.BattleLoadData { LoadingDo = loading, LoadEnd1Do = end1, LoadEnd2Do = end2, loadingType = type, Title = title }));
    }

    /// <summary>A question with yes and no.</summary>
    public static void ShowPopWindowUI(string title, string content, Action? callback, bool showCanel = true) =>
        ShowPopWindowUI(new() { title = title, content = content, callback = callback, isShowCanel = showCanel });

    public static void ShowPopWindowUI(PopWindowProxy.Transfer question) => ShowWindow(WindowID.WindowID_PopWindow, new PopWindowProxy(question));

    /// <summary>A question whose yes costs something, in a currency by its server slot. Who has too little hears where there is more.</summary>
    public static void AskPrice(string content, int slot, int price, Action pay) => ShowPopWindowUI(new()
    {
        title = Tell("UICommon_Tip"), content = content, MoneyType = slot, MoneyNum = price,
        callback = () =>
        {
            if (LocalSave.Instance.CurrencyData[slot] >= price) pay();
            else ShowMissing(slot);
        },
    });

    /// <summary>Something to know, and one button.</summary>
    public static void ShowPopWindowOneUI(string title, string content, string sure, bool closebuttonshow, Action? callback)
    {
        ShowWindow(WindowID.WindowID_PopWindowOne, new PopWindowOneProxy(new() { title = title, content = content, sure = sure, showclosebutton = closebuttonshow, callback = callback }));
    }

    /// <summary>The server is closed: until when, or why.</summary>
    public static void ShowServerAssert(long time, string tips)
    {
        ShowWindow(WindowID.WindowID_ServerAssert, new ServerAssertProxy(new() { assertendtime = time, Tips = tips }));
    }

    /// <summary>Offers to buy missing gold for diamonds.</summary>
    public static void ShowGoldBuy(CoinExchangeSource buytype, long needgold, Action<int>? callback)
    {
        ShowWindow(WindowID.WindowID_GoldBuy, new GoldBuyModuleProxy(new() { buytype = buytype, gold = needgold, callback = callback }));
    }

    /// <summary>One shelf of the shop.</summary>
    public static void ShowShopSingle(ShopSingleProxy.SingleType type, Action? onclose)
    {
        if (type == ShopSingleProxy.SingleType.eDiamond && !LocalSave.Instance.IsShowCharge())
        {
            CInstance<TipsUIManager>.Instance.Show(ETips.Tips_DiamondNotEnough);
            onclose?.Invoke();
            return;
        }
        ShowWindow(WindowID.WindowID_ShopSingle, new ShopSingleProxy(new() { type = type }) { Event_Para0 = onclose });
    }

    /// <summary>The shelf with a currency that the player lacks; most are not for sale, but made in the camp.</summary>
    /// <param name="price">Where it is told, the way to the maker is offered.</param>
    public static void ShowMissing(int slot, int price = 0)
    {
        if (slot == Slot.Diamonds) ShowShopSingle(ShopSingleProxy.SingleType.eDiamond, null);
        else if (slot == Slot.Gold) ShowShopSingle(ShopSingleProxy.SingleType.eGold, null);
        else if (price > 0) HouseUICtrl.OfferWay(slot, price);
        else HouseUICtrl.TellShort(slot);
    }

    public static void ShowRewardUI(List<DropData> list) => ShowWindow(WindowID.WindowID_RewardShow, new RewardShowProxy(new() { list = list }));

    /// <summary>The same without a drum roll.</summary>
    public static void ShowRewardSimple(List<DropData> list)
    {
        ShowWindow(WindowID.WindowID_RewardSimple, new RewardSimpleProxy(new() { list = list }));
    }

    public static void ShowAdInsideUI(AdInsideProxy.EnterSource source, Action? callback)
    {
        Mvc.Register(new AdInsideProxy(new() { source = source, finish_callback = callback }));
        ShowWindow(WindowID.WindowID_AdInside, callback);
    }

    public static void ShowAccount()
    {
        CloseAllWindows();
        ShowWindow(WindowID.WindowID_Account);
    }
}
