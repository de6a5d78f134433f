/// <summary>A button with a price, which turns red when the player has too little.</summary>
public class ButtonGoldCtrl : ButtonCtrl
{
    bool bRed = true;

    public GoldTextCtrl? mGoldCtrl { get; private set; }

    protected override void OnAwake() => mGoldCtrl = GetComponentInChildren<GoldTextCtrl>();

    public override void SetEnable(bool value)
    {
        base.SetEnable(value);
        if (mGoldCtrl && bRed) mGoldCtrl.SetButtonEnable(value);
    }

    public void SetCanRed(bool value) => bRed = value;

    public void SetGold(int gold)
    {
        if (!mGoldCtrl) return;
        mGoldCtrl.SetPrice(gold);
        if (bRed) mGoldCtrl.SetButtonEnable(bEnable);
    }

    public void SetCurrency(int type) => SetCurrency((CurrencyType)type);
    /// <summary>Amber stands for gold, blue for the rest.</summary>
    public void SetCurrency(CurrencyType type)
    {
        if (!mGoldCtrl) return;
        string look = type == CurrencyType.Gold ? "button-amber" : "button-blue";
        GetComponent<Image>()!.Sprite = ResourceManager.GetSprite("buttons", look);
        mGoldCtrl.Text.Style = look;
        mGoldCtrl.SetCurrencyType(type);
    }
}
