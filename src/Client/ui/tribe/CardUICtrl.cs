/// <summary>The plan of the Old Tree: all talents on one page, up and down, and what the tree says by itself.</summary>
[Window(Layer.eFront, Pop = true, Mediator = NameConst.CardModuleMediator)]
[Hears(Reset_Talent_OnCall, Add_Talent_Point_OnCall, Talent_Draw_OnCall)]
public sealed class CardUICtrl : MediatorCtrlBase
{
    const int resetDiamond = 100, ResetSound = 1060023, SpeakSound = 1060005;
    const float SpeakTime = 1.9f;

    public CardsCtrl mCards;
    public CardUpgradeCtrl mUpgrade;
    public Text Talent_Info;
    public GoldTextCtrl Price;
    public ButtonCtrl ReSet_Button, Button_Close;
    /// <summary>All talents run past until the tree has chosen.</summary>
    public GameObject Speaks;
    public ScrollIntCardCtrl mScrollInt;

    Tween? speaks;

    static LocalSave Save => LocalSave.Instance;

    protected override void OnInit()
    {
        Button_Close.onClick = Leave;
        ReSet_Button.onClick = ResetTalent;
    }

    protected override void OnOpen()
    {
        Speaks.Active = false;
        (mUpgrade.Taught, mUpgrade.IsThinking) = (null, false);
        mCards.Open(Save.GetCardsList(), false);
    }

    protected override void OnClose() => speaks?.Kill();

    void Speak(int learned)
    {
        var cards = Save.GetCardsList();
        int at = cards.FindIndex(card => card.CardID == learned);
        Speaks.Active = mUpgrade.IsThinking = true;
        mScrollInt.OnScrollEnd = null;
        mScrollInt.OnUpdateOne = (index, card) => card.InitCard(cards[index], true);
        mScrollInt.Init(cards.Count);
        mScrollInt.GotoInt(at < cards.Count / 2 ? cards.Count - 1 : 0, false);
        mScrollInt.OnScrollEnd = (_, card) =>
        {
            SoundManager.PlayUI(SpeakSound);
            card.OnPlayEffect();
        };
        mScrollInt.GotoInt(at, true);
        speaks = new Tween().Wait(SpeakTime).Call(() =>
        {
            Speaks.Active = false;
            mCards.UpdateAllCard(learned);
            (mUpgrade.Taught, mUpgrade.IsThinking) = (cards[at], false);
            mUpgrade.UpdateUpgrade();
        }).Real();
    }

    void ResetTalent() => WindowUI.AskPrice(Tell("每次重置天赋需要消耗"), Slot.Diamonds, resetDiamond, () => Save.base_lg.Item_ResetTahent());

    void UpdateTalentInfo()
    {
        Talent_Info.Value = Tell("天赋计划_剩余", Save.userInfo.Show_TalentKey);
        Price.SetPrice(CurrencyType.Diamond, resetDiamond);
        ReSet_Button.SetEnable(Save.GetCardTotalLevel() > 0, Tell("天赋_还没有"));
        mUpgrade.UpdateUpgrade();
    }

    public override void OnHandleNotification(Notification notification)
    {
        if (notification.Name is not (Reset_Talent_OnCall or Add_Talent_Point_OnCall or Talent_Draw_OnCall or PUB_UI_UPDATE_CURRENCY)) return;
        if (notification.Name == Reset_Talent_OnCall) SoundManager.PlayUI(ResetSound);
        if (notification.Name == Talent_Draw_OnCall) Speak((int)notification.Body!);
        mCards.UpdateAllCard(-1);
        UpdateTalentInfo();
    }

    protected override void OnLanguageChange()
    {
        mCards.UpdateAllCard(-1);
        UpdateTalentInfo();
    }
}

public sealed class ScrollIntCardCtrl : ScrollIntCtrl<CardOneCtrl>;

/// <summary>Once a day the tree teaches something by itself, for gold.</summary>
public sealed class CardUpgradeCtrl : Component
{
    public Text Text_Content;
    public ButtonCtrl Button_Upgrade;
    public GoldTextCtrl mGoldText;

    /// <summary>What it has just said, and whether it still thinks.</summary>
    public LocalSave.CardOne? Taught { get; set; }
    public bool IsThinking { get; set; }

    static LocalSave Save => LocalSave.Instance;

    protected override void Awake() => Button_Upgrade.onClick = () =>
    {
        if (Save.GetGold() < Save.Card_GetRandomGold()) CInstance<TipsUIManager>.Instance.ShowByTID("货币不足");
        else Save.base_lg.DrawTalent();
    };

    static string Lesson(LocalSave.CardOne card) =>
        Tell("天赋名称" + card.CardID) + Tell("：") + Tell("天赋描述" + card.CardID, card.GetCurrentDesc()).Replace('\n', ' ');

    public void UpdateUpgrade()
    {
        bool low = Save.GetLevel() < Save.Card_GetNeedLevel(), full = !Save.Card_CanBeTaught();
        Text_Content.Value = IsThinking ? ""
            : Taught is { } card ? Lesson(card)
            : full ? Tell("树在说话_全会")
            : low ? Tell("%s1级解锁", Save.Card_GetNeedLevel())
            : Save.IsTalentDrawn ? Tell("树在说话_明天")
            : Tell("树在说话_一次");
        Button_Upgrade.GameObject.Active = !low && !full && !Save.IsTalentDrawn;
        mGoldText.SetCurrencyType(CurrencyType.Gold);
        mGoldText.SetValue(Save.Card_GetRandomGold());
        mGoldText.SetTextRed(Save.GetGold() < Save.Card_GetRandomGold());
    }
}
