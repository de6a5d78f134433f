/// <summary>The button of one prayer: it is free, takes a ticket, or costs diamonds.</summary>
public sealed class BoxOpenSingleRetryCtrl : Component
{
    public ButtonCtrl Button_Retry;
    public GameObject freeparent, extraparent, notfreeparent;
    public Text Text_RetryFree, Text_Extra;
    public Image Image_Extra;
    public GoldTextCtrl mGoldNow;
    public RedNodeCtrl mRedNodeCtrl;

    static LocalSave Save => LocalSave.Instance;

    protected override void Awake() => Button_Retry.SetDepondNet(true);

    public void Init(LocalSave.TimeBoxType type)
    {
        // A free prayer goes before tickets, and tickets before diamonds, so exactly one of the
        // three parents is shown. With a free prayer and 3 tickets only freeparent is active,
        // though Text_Extra is still written as "3/1".
        bool free = Save.GetTimeBoxCount(type);
        int tickets = Save.GetDiamondExtraCount(type);
        freeparent.Active = free;
        extraparent.Active = !free && tickets > 0;
        notfreeparent.Active = !free && tickets < 1;
        // Reads the state that was set just above, so it has to come after it: blue when diamonds
        // are asked, green otherwise.
        Button_Retry.GetComponent<Image>()!.Sprite = ResourceManager.GetSprite("buttons", notfreeparent.Active ? "button-blue" : "button-green");
        Image_Extra.Sprite = SpriteManager.GetUICommonCurrency(type == LocalSave.TimeBoxType.BoxChoose_DiamondLarge ? CurrencyType.DiamondBoxLarge : CurrencyType.DiamondBoxNormal);
        Text_Extra.Value = tickets + "/1";
        mGoldNow.SetCurrencyType(CurrencyType.Diamond);
        // A type without a prayer box shows a price of 0.
        mGoldNow.SetValue(Save.GetPrayerBox(type)?.GetPrice(Save.GetGameRunData()) ?? 0);
        mGoldNow.UseTextRed();
        mRedNodeCtrl.Warn(Save.GetDiamondBoxFreeCount(type) > 0);
    }

    public void OnLanguageChange() => Text_RetryFree.Value = Tell("商店_免费抽取");
}
