using System.Collections.Generic;
using System.Linq;
using ClientLogic.Data;
using TableTool;

/// <summary>What is given away: a card with a gift a day, gifts for a code, and what is given back.</summary>
[Window(Layer.eFront, Pop = true, Anywhere = true, Template = "Welfare_CardPanel")]
[Hears(Update_MonthCardInfo_OnCall, Update_ReturnReward_Flag_OnCall)]
public sealed class WelfareCardUICtrl : MediatorCtrlBase
{
    public Text Text_Title;
    public ButtonCtrl CloseBtn;
    public GameObject Tabs;
    public Toggle Welfare_Btn, Gift_Btn, Reward_Btn;
    public RedNodeCtrl Welfare_Red, Reward_Red;
    public WelfareCard mCardCtrl;
    public WelfareGiftCode mGiftCtrl;
    public ReturnReward mRewardCtrl;

    static bool IsShowCard => LocalSave.Instance.IsShowCharge() || LocalSave.Instance.base_lg.GetVipBox().MonthCardList[0].IsValid();
    static bool IsShowGiftBtn => (LocalSave.Instance.view_control_mask & 1 << 0) != 0;
    static bool IsShowRewardBtn => LocalSave.Instance.IsShowRefund();
    public static bool HasAnything => IsShowCard || IsShowGiftBtn || IsShowRewardBtn;

    protected override void OnInit()
    {
        CloseBtn.onClick = Leave;
        Welfare_Btn.Changed = on => mCardCtrl.GameObject.Active = on;
        Gift_Btn.Changed = on => mGiftCtrl.GameObject.Active = on;
        Reward_Btn.Changed = on => mRewardCtrl.GameObject.Active = on;
    }

    protected override void OnOpen()
    {
        mCardCtrl.GameObject.Active = mGiftCtrl.GameObject.Active = mRewardCtrl.GameObject.Active = false;
        (Welfare_Btn.GameObject.Active, Gift_Btn.GameObject.Active, Reward_Btn.GameObject.Active) = (IsShowCard, IsShowGiftBtn, IsShowRewardBtn);
        // one page needs no leaves to choose from
        Tabs.Active = IsShowGiftBtn && (IsShowCard || IsShowRewardBtn);
        Text_Title.Id = new(IsShowGiftBtn && !Tabs.Active ? "礼品码" : "福利");
        if (IsShowRewardBtn) LocalSave.Instance.base_lg.Refund_QueryRefund();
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
        Reward_Red.Warn(mRewardCtrl.Init() && IsShowRewardBtn);
    }

    public override void OnHandleNotification(Notification notification)
    {
        if (notification.Name is Update_MonthCardInfo_OnCall or Update_ReturnReward_Flag_OnCall) InitUI();
    }

    protected override void OnLanguageChange()
    {
        if (IsShowCard) mCardCtrl.InitUI();
    }
}

/// <summary>The card: seven gifts, one a day.</summary>
public sealed class WelfareCard : Component
{
    const int Shop = 2, Product = 2, Days = 7, Claimed = 1060009, Offer = 401;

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
        bool ready = LocalSave.Instance.HaveWelfareReward(), offered = IsOffered;
        int taken = Enumerable.Range(0, Days).Count(day => card.DayFlag[day]);
        for (int day = 0; day < mDays.Count; day++) mDays[day].Show(day + 1, rewards, card.DayFlag[day], ready && day == taken);
        // today counts, also when its gift has been taken
        GoldLastDay.Value = Tell("第%s1天", offered ? Days : Days - taken + (ready ? 0 : 1));
        BuyCardText.Value = Tell(offered ? "不用钱" : ready ? "领取" : "已领取");
        BuyCardBtn.SetEnable(ready || offered, Tell("福利卡_明天"));
        BuyCardNode.Warn(ready);
    }

    /// <summary>None runs, and the server has one.</summary>
    static bool IsOffered => LocalSave.Instance.IsShowCharge() && !LocalSave.Instance.HaveWelfareReward() && (!Card.IsValid() || Enumerable.Range(0, Days).All(day => Card.DayFlag[day]) && Card.LastRewardTime < ClientNet.Common.Base.TimeAPI.GetDaily(0));

    void GetSignReward()
    {
        if (IsOffered)
        {
            LocalSave.Instance.base_lg.Charge_Exchange(Offer);
            return;
        }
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
            Image_Icon.Sprite = SpriteManager.GetUICommonSlot(first.id);
            Text_Count.Value = "x" + first.count;
        }
        Taken.Active = taken;
        Today.Active = today;
    }
}

/// <summary>What a player gets back.</summary>
public sealed class ReturnReward : Component
{
    const int Waits = 2;

    public Text InfoText, GetBtnText;
    public ButtonCtrl GetButton;

    protected override void Awake() => GetButton.onClick = LocalSave.Instance.base_lg.Refund_GetRefundReward;

    /// <summary>Answers whether something waits.</summary>
    public bool Init()
    {
        int flag = LocalSave.Instance.base_lg.GetRefundFlag();
        InfoText.Value = Tell("返还_" + flag);
        GetBtnText.Value = Tell(flag == Waits ? "领取" : "已领取");
        GetButton.GameObject.Active = flag > 0;
        GetButton.SetEnable(flag == Waits, InfoText.Value);
        return flag == Waits;
    }
}

/// <summary>A field for a code; the server tells what became of it.</summary>
public sealed class WelfareGiftCode : Component
{
    /// <summary>A double click is one.</summary>
    const float Arrives = .4f, Twice = 1;

    public Text InputFieldText;
    public InputField Name_InputField;
    public ButtonCtrl SendButton;

    /// <summary>What was there before the code, and where it was written.</summary>
    static Gain? came;
    static WelfareGiftCode? asker;
    float sent = -Twice;

    protected override void Awake()
    {
        Name_InputField.Changed = text => InputFieldText.GameObject.Active = text == "";
        Name_InputField.Submitted = _ => { if (Input.Pressed(Key.Enter)) Send(); };
        SendButton.onClick = Send;
    }

    protected override void OnEnable() => Name_InputField.Text = "";

    void Send()
    {
        if (Time.Real < sent + Twice) return;
        if (Name_InputField.Text == "")
        {
            CInstance<TipsUIManager>.Instance.Show(Tell("请输入礼品码"));
            return;
        }
        (came, asker, sent) = (new(), this, Time.Real);
        LocalSave.Instance.base_lg.InvateCode_Use(Name_InputField.Text);
    }

    /// <summary>What the code held is shown, as soon as all of it is there.</summary>
    public static void Unpack(bool right)
    {
        var gain = came;
        came = null;
        if (right && asker) asker!.Name_InputField.Text = "";
        if (right && gain != null) new Tween().Wait(Arrives).Call(gain.Celebrate).Real();
    }
}
