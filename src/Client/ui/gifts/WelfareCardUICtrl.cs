using System.Collections.Generic;
using System.Linq;
using ClientLogic.Data;
using ClientNet.Common;
using TableTool;

/// <summary>What is given away: a card with a gift a day, when the server has opened it, and gifts for a code.</summary>
[Window(Layer.eFront, Pop = true, Anywhere = true, Template = "Welfare_CardPanel")]
[Hears("Update_MonthCardInfo_OnCall")]
public sealed class WelfareCardUICtrl : MediatorCtrlBase
{
    public ButtonCtrl CloseBtn;
    public GameObject Tabs;
    public Toggle Welfare_Btn, Gift_Btn;
    public RedNodeCtrl Welfare_Red;
    public WelfareCard mCardCtrl;
    public WelfareGiftCode mGiftCtrl;

    static bool IsShowCard => LocalSave.Instance.base_lg.GetVipBox().MonthCardList[0].IsValid();
    static bool IsShowGiftBtn => (LocalSave.Instance.view_control_mask & 1 << 0) != 0;
    public static bool HasAnything => IsShowCard || IsShowGiftBtn;

    protected override void OnInit()
    {
        CloseBtn.onClick = () => WindowUI.CloseWindow(WindowID.WindowID_WelfareCard);
        Welfare_Btn.Changed = on => mCardCtrl.GameObject.Active = on;
        Gift_Btn.Changed = on => mGiftCtrl.GameObject.Active = on;
    }

    protected override void OnOpen()
    {
        mCardCtrl.GameObject.Active = mGiftCtrl.GameObject.Active = false;
        // one page needs no leaves to choose from
        Tabs.Active = IsShowCard && IsShowGiftBtn;
        mGiftCtrl.RectTransform.AnchoredPosition = new(0, Tabs.Active ? -30 : 0);
        var first = IsShowCard ? Welfare_Btn : Gift_Btn;
        first.IsOn = false;
        first.IsOn = HasAnything;
        InitUI();
    }

    void InitUI()
    {
        if (IsShowCard) mCardCtrl.InitUI();
        Welfare_Red.Warn(LocalSave.Instance.HaveWelfareReward());
    }

    public override void OnHandleNotification(Notification notification)
    {
        if (notification.Name == "Update_MonthCardInfo_OnCall") InitUI();
    }

    protected override void OnLanguageChange()
    {
        if (IsShowCard) mCardCtrl.InitUI();
    }
}

/// <summary>The card: seven gifts, one a day.</summary>
public sealed class WelfareCard : Component
{
    const int Shop = 2, Product = 2, Days = 7, Claimed = 1060009;

    public Text GoldLastDay, BuyCardText;
    public ButtonCtrl BuyCardBtn;
    public RedNodeCtrl BuyCardNode;
    /// <summary>The days, each with what marks it as taken and as today's.</summary>
    public List<WelfareDay> mDays;

    static MonthCardInfo Card => LocalSave.Instance.base_lg.GetVipBox().MonthCardList[0];
    static List<LocalSave.RewardData> Rewards =>
        Sets.Rewards(LocalModelManager.Instance.Shop_Shop.GetAllBeans().Find(row => row is { ShopType: Shop, ProductType: Product })?.SignRewardSet);

    protected override void Awake() => BuyCardBtn.onClick = GetSignReward;

    public void InitUI()
    {
        var (card, rewards) = (Card, Rewards);
        bool ready = LocalSave.Instance.HaveWelfareReward();
        int taken = Enumerable.Range(0, Days).Count(day => card.DayFlag[day]);
        for (int day = 0; day < mDays.Count; day++) mDays[day].Show(day + 1, rewards, card.DayFlag[day], ready && day == taken);
        // today counts, also when its gift has been taken
        GoldLastDay.Value = Tell("第%s1天", Days - taken + (ready ? 0 : 1));
        BuyCardText.Value = Tell(ready ? "领取" : "已领取");
        BuyCardBtn.SetEnable(ready);
        BuyCardNode.Warn(ready);
    }

    void GetSignReward()
    {
        LocalSave.Instance.PrepareFlights(Rewards, BuyCardBtn.Transform.Position);
        SoundManager.PlayUI(Claimed);
        LocalSave.Instance.base_lg.Sign_Card(0);
    }
}

/// <summary>One day of the card.</summary>
public sealed class WelfareDay : Component
{
    public Text Text_Day, Text_Count;
    public Image Image_Icon;
    public GameObject Today, Taken;

    public void Show(int day, List<LocalSave.RewardData> rewards, bool taken, bool today)
    {
        Text_Day.Value = day.ToString();
        if (rewards is [var first, ..])
        {
            Image_Icon.Sprite = SpriteManager.GetUICommonCurrency(LocalSave.GetCurrencyID(first.id));
            Text_Count.Value = "x" + first.count;
        }
        Taken.Active = taken;
        Today.Active = today;
    }
}

/// <summary>A field for a code; the server tells what became of it.</summary>
public sealed class WelfareGiftCode : Component
{
    public Text InputFieldText;
    public InputField Name_InputField;
    public ButtonCtrl SendButton;

    protected override void Awake()
    {
        Name_InputField.Changed = text => InputFieldText.GameObject.Active = text == "";
        SendButton.onClick = () =>
        {
            if (Name_InputField.Text == "") CInstance<TipsUIManager>.Instance.Show(Tell("请输入礼品码"));
            else LocalSave.Instance.base_lg.InvateCode_Use(Name_InputField.Text);
        };
    }
}
