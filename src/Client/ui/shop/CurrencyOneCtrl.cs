using System;
using TableTool;

/// <summary>One currency of the bar. A touch leads to where more of it can be had.</summary>
public sealed class CurrencyOneCtrl : Component
{
    public CurrencyType Type;
    public Image Icon;
    public Text Text;
    /// <summary>How many there are of the most that come by themselves.</summary>
    public Image? Fill;

    protected override void Awake()
    {
        Icon.Sprite = SpriteManager.GetUICommonCurrency(Type);
        GetComponent<ButtonCtrl>()!.onClick = More;
    }

    /// <summary>In a battle it only tells: there is nowhere to get more.</summary>
    protected override void OnEnable()
    {
        GetComponent<ButtonCtrl>()!.Enabled = !GameLogic.InGame;
        if (Transform.Find("Pill/Plus") is { } plus) plus.GameObject.Active = !GameLogic.InGame && (Type != CurrencyType.Diamond || LocalSave.Instance.IsShowCharge());       // of diamonds it only tells where they come from
    }

    public void Refresh()
    {
        var save = LocalSave.Instance;
        var user = save.GetUserInfo();
        // the tribe's currencies come with their buildings
        int building = Type switch { CurrencyType.PetFood => Building.PetHouse, CurrencyType.TalentKey => Building.Tree, CurrencyType.ForgeKey => Building.Forge, _ => 0 };
        if (building != 0) GameObject.Active = save.GetBuildData(building).Level > 0;
        // and building takes wood and stone: before there is any they tell nothing
        else if (Type is CurrencyType.WoodKey or CurrencyType.StoneKey) GameObject.Active = save.GetLevel() > 1 || save.CurrencyData[LocalSave.GetCurrencySlot((int)Type)] > 0;
        Text.Value = Type switch
        {
            CurrencyType.Key => user.Key > GameConfig.GetMaxKeyCount() ? $"{user.Key}" : $"{user.Key}/{GameConfig.GetMaxKeyCount()}",
            CurrencyType.Diamond => user.Show_Diamond.ToString(),
            CurrencyType.Gold => Short(user.Show_Gold),
            CurrencyType.ForgeKey => Short(user.Show_ForgeKey),
            CurrencyType.TalentKey => Short(user.Show_TalentKey),
            CurrencyType.PetFood => Short(user.Show_PetFood),
            CurrencyType.WoodKey => Short(user.Show_WoodKey),
            CurrencyType.StoneKey => Short(user.Show_StoneKey),
            _ => "",
        };
        if (Fill) Fill.FillAmount = Math.Min((float)user.Key / GameConfig.GetMaxKeyCount(), 1);
    }

    static string Short(long amount) => CurrencyUICtrl.GetGoldNumStr((int)amount);

    /// <summary>A coin has landed.</summary>
    public void Bump() => Icon.Transform.ScaleTo(new(1.2f), .06f).Then(Icon.Transform.ScaleTo(Vector3.One, .12f)).Real();

    void More()
    {
        switch (Type)
        {
            case CurrencyType.Key:
                KeyBuyUICtrl.SetSource(KeyBuySource.ECURRENCY);
                WindowUI.ShowWindow(WindowID.WindowID_KeyBuy);
                break;
            case CurrencyType.Gold: WindowUI.ShowWindow(WindowID.WindowID_GoldBuyActive); break;
            case CurrencyType.Diamond when LocalSave.Instance.IsShowCharge(): Mvc.Send(MainUI_GotoShop, "ShopOneDiamond"); break;
            case not (CurrencyType.Key or CurrencyType.Gold or CurrencyType.Diamond) when HouseUICtrl.Visit(LocalSave.GetCurrencySlot((int)Type)): break;
            default: LocalSave.Instance.ShowCurrencyInfo(LocalSave.GetCurrencySlot((int)Type)); break;       // where it comes from
        }
    }

    /// <summary>Whether an offer with some currency is there now; a setting names it.</summary>
    public static bool HasPayGift(int setting) =>
        GameConfig.GetValue<int>(setting) is var gift && LocalModelManager.Instance.PayGift.GetBeanById(gift) is { IsOpen: 1 } && LocalSave.Instance.GetTimeLimit(gift);

    public static bool OpenPayGift(int setting)
    {
        if (!HasPayGift(setting)) return false;
        int gift = GameConfig.GetValue<int>(setting);
        var row = LocalModelManager.Instance.PayGift.GetBeanById(gift);
        Mvc.Register(new DiscountGiftProxy(new() { PageIndex = row.Type, PayGiftID = gift }));
        if (WindowUI.IsWindowOpened(WindowID.WindowID_DiscountGift)) Mvc.Send(Goto_DiscountGift_OnCall);
        else WindowUI.ShowWindow(WindowID.WindowID_DiscountGift);
        return true;
    }
}
