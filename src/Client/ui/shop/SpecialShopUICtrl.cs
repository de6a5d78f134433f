using System;
using System.Collections.Generic;
using ClientLogic.Data;
using ClientNet.Common.Base;
using TableTool;

public sealed class SpecialShopInfinity : InfinityBase<ShopItemOneCtrl>;

/// <summary>The trader's goods: others every few hours, and sooner for diamonds.</summary>
[Window(Layer.eFrontEvent)]
[Hears(Shop_Refresh_OnCall, Shop_Buy_OnCall)]
public sealed class SpecialShopUICtrl : MediatorCtrlBase
{
    const int ShopRow = 1, Refreshed = 1060027, Bought = 1060026;

    public Text RefreshTime, RefreshCount;
    public ButtonCtrl Button_Close, RefreshBtn;
    public GoldTextCtrl RefreshPrice;
    public SpecialShopInfinity mInfinity;

    /// <summary>Copies: what the server has sent is emptied when the connection is lost.</summary>
    readonly List<(int Shop, int Key)> goods = new();
    Dictionary<int, int> m_BuyShopID_List = new();
    long nextRandTime;

    static LocalSave Save => LocalSave.Instance;
    static RandShop? Rules => LocalModelManager.Instance.RandShop.GetBeanById(ShopRow);

    protected override void OnInit()
    {
        Button_Close.onClick = Leave;
        RefreshBtn.SetDepondNet(true);
        RefreshBtn.onClick = Ask;
        mInfinity.updatecallback = (index, one) =>
        {
            var (shop, key) = goods[index];
            one.Init(shop, key, m_BuyShopID_List.GetValueOrDefault(key, -1) != shop);
        };
    }

    protected override void OnClose() => StopRepeat(UpdateTimer);

    // time went on without the game
    protected override void OnApplicationFocus(bool focused) { if (focused && bOpened) ShowOffers(); }

    void ShowOffers()
    {
        var offers = Save.GetSpecialShopBox();
        m_BuyShopID_List = Save.GetBuyShopIDList();
        nextRandTime = offers.LastRandShopTime + (Rules?.RefreshTime ?? 0);
        goods.Clear();
        // nobody sets his heart on what is about to go, or on what is no longer sold
        for (int i = 0; i < offers.RandItemList.GetSize() && Left > 0; i++)
            if (offers.RandItemList[i] is var offer && LocalModelManager.Instance.NewShop.GetBeanById(offer.ShopID) != null) goods.Add((offer.ShopID, offer.ShopRandKey));
        mInfinity.Init(goods.Count);
        int most = Rules?.RefreshTimesMax ?? 0, left = Math.Max(0, most - offers.FlushCount);
        RefreshBtn.SetEnable(left > 0, Tell("error_1107"));
        RefreshPrice.SetPrice(CurrencyType.Diamond, Rules?.DeductValue ?? 0);
        RefreshCount.Value = $"{Tell("剩余刷新次数：")}{left}/{most}";
        StopRepeat(UpdateTimer);
        Repeat(UpdateTimer);
        UpdateTimer();
    }

    long Left => Math.Max(0, nextRandTime - TimeAPI.GetTime());

    void ShowTime() => RefreshTime.Value = Tell("刷新时间：") + LocalSave.UpdateTimeText(Left);

    /// <summary>Asks for new goods until the server has sent them.</summary>
    void UpdateTimer()
    {
        ShowTime();
        if (Left == 0) Save.RefreshRandShop(ShopRow, true);
    }

    void Ask() => WindowUI.AskPrice(Tell("是否刷新商店？"), Slot.Diamonds, Rules!.DeductValue, () => Save.RefreshRandShop(ShopRow, false));

    public override void OnHandleNotification(Notification notification)
    {
        switch (notification.Name)
        {
            case Shop_Refresh_OnCall:
                SoundManager.PlayUI(Refreshed);
                ShowOffers();
                break;
            case Shop_Buy_OnCall:
                SoundManager.PlayUI(Bought);
                m_BuyShopID_List = Save.GetBuyShopIDList();
                mInfinity.Refresh();
                break;
            case PUB_UI_UPDATE_CURRENCY: mInfinity.Refresh(); break;
        }
    }

    protected override void OnLanguageChange() => ShowOffers();
}
