using System.Collections.Generic;
using TableTool;

public sealed class DiscountGiftProxy(DiscountGiftProxy.Transfer data) : Proxy(nameof(DiscountGiftProxy), data)
{
    public sealed class Transfer
    {
        /// <summary>The kind of packs to show, and the pack to open; 0 for none.</summary>
        public int PageIndex = -1, PayGiftID;
    }
}

/// <summary>Packs on sale: some for the day, some for the month, some for a purpose. One of them may be free.</summary>
[Window(Layer.eFront, Pop = true, Anywhere = true, Template = "DiscountGiftPanel")]
[Hears(Update_BuyDiscountGift_OnCall, Reload_DiscountGift_OnCall, CurrencyNum_Change_OnCall, Goto_DiscountGift_OnCall)]
public sealed class DiscountGiftUICtrl : MediatorCtrlBase
{
    enum CHILD_TYPE { Day, Month, Discount }

    public ButtonCtrl CloseBtn;
    public Toggle DayBtn, MonthBtn, DiscountBtn, SpecialShopBtn;
    public List<RedNodeCtrl> mRedsList;
    public DiscountGift mGiftCtrl;

    Toggle[] tabs = [];
    int mpageIndex = -1;

    protected override void OnInit()
    {
        CloseBtn.onClick = Leave;
        // the trader has a stall of his own
        SpecialShopBtn.Changed = on =>
        {
            if (!on) return;
            if (mpageIndex >= 0) tabs[mpageIndex].IsOn = true;
            WindowUI.ShowWindow(WindowID.WindowID_SpecialShop);
        };
        tabs = [DayBtn, MonthBtn, DiscountBtn];
        for (int i = 0; i < tabs.Length; i++)
        {
            int page = i;
            tabs[i].Changed = on => { if (on && mpageIndex != page) CreateGiftPanel(page); };
        }
    }

    protected override void OnOpen()
    {
        Mvc.Send(MainUI_GotoTribe);
        WindowUI.CloseWindow(WindowID.WindowID_TribeInfo);
        WindowUI.CloseWindow(WindowID.WindowID_WelfareCard);
        WindowUI.CloseWindow(WindowID.WindowID_GodMusicPanel);
        WindowUI.CloseWindow(WindowID.WindowID_WarriorRank);
        Choose();
        RefreshPanelRed();
    }

    /// <summary>Only leaves with packs show; the one asked for, else the first, lies open.</summary>
    void Choose()
    {
        var told = Mvc.Told<DiscountGiftProxy.Transfer>();
        int first = -1;
        for (int i = 0; i < tabs.Length; i++)
        {
            tabs[i].GameObject.Active = told?.PageIndex == i || GetOpenPayGiftList(i).Count > 0;
            if (tabs[i].GameObject.Active && (first < 0 || told?.PageIndex == i)) first = i;
        }
        CreateGiftPanel(first);
        if (first >= 0) tabs[first].IsOn = true;
        if (told is { PayGiftID: > 0 }) mGiftCtrl.OnOpenReward(LocalModelManager.Instance.PayGift.GetBeanById(told.PayGiftID));
    }

    void CreateGiftPanel(int page)
    {
        mpageIndex = page;
        mGiftCtrl.OnOpen(GetOpenPayGiftList(page));
    }

    public static List<PayGift> GetOpenPayGiftList(int type) =>
        LocalModelManager.Instance.PayGift.GetAllBeans().FindAll(row => row.Type == type && row.IsOpen == 1 && (!row.IsForMoney || LocalSave.Instance.IsShowCharge()) && LocalSave.Instance.GetTimeLimit(row.ID));

    void RefreshPanelRed()
    {
        for (int i = 0; i < mRedsList.Count; i++) mRedsList[i].Warn(LocalSave.Instance.HaveDiscountRed(i));
    }

    public override void OnHandleNotification(Notification notification)
    {
        switch (notification.Name)
        {
            case Update_BuyDiscountGift_OnCall:
                mGiftCtrl.Refresh();
                RefreshPanelRed();
                break;
            case CurrencyNum_Change_OnCall when notification.Body is Slot.Diamonds: mGiftCtrl.Refresh(); break;
            case Reload_DiscountGift_OnCall: CreateGiftPanel(mpageIndex); break;
            case Goto_DiscountGift_OnCall: Choose(); break;
        }
    }

    protected override void OnClose()
    {
        mpageIndex = -1;
        mGiftCtrl.OnOpenReward(null);
        SpecialShopBtn.IsOn = false;
        foreach (var tab in tabs) tab.IsOn = false;
        Mvc.RemoveProxy(nameof(DiscountGiftProxy));
    }

    protected override void OnLanguageChange() => mGiftCtrl.Refresh();
}
