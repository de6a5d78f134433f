/// <summary>Something to have for crystals: a picture, a name, and a price that is red while the hero has too few.</summary>
public abstract class OfferCard : Component
{
    public Image IconImg;
    public Text Text_Name, GoldNum, buyTips;
    public GameObject GoldParent;
    public ButtonCtrl Button_Buy;

    Color textColor;
    protected bool IsBuy { get; private set; }
    protected abstract int Price { get; }
    /// <summary>Who sells it, and its number there.</summary>
    protected abstract (string By, int What) Good { get; }
    protected abstract void Ask();

    protected override void Awake()
    {
        textColor = GoldNum.Color;
        Button_Buy.onClick = Buy;
    }

    protected void ShowPrice(bool bought)
    {
        IsBuy = bought;
        Button_Buy.SetEnable(!bought, Tell("已购买"));
        GoldParent.Active = !bought;
        buyTips.GameObject.Active = bought;
        buyTips.Value = Tell("已购买");
        GoldNum.Value = Price.ToString();
        GoldNum.Color = CanPay ? textColor : GoldTextCtrl.redColor;
    }

    bool CanPay => (int)LocalSave.Instance.UserInfo_GetOblationGold() >= Price;

    void Buy()
    {
        if (IsBuy) return;
        if (GameLogic.Hold.BattleData.Memory.Here.Asks(Good.By, Good.What, CanPay)) Ask();
        else CInstance<TipsUIManager>.Instance.ShowByTID("祭品不足");
    }
}

/// <summary>What can be paid with there, and the life that one may want to heal: the screen behind the window is dark.</summary>
public sealed class OfferMeans : Component
{
    public Text Text_Crystals, Text_Life;
    (long Crystals, long Life, long Most) told;

    protected override void Update()
    {
        if (!GameLogic.Self) return;
        var hero = GameLogic.Self.m_EntityData;
        var now = ((long)LocalSave.Instance.UserInfo_GetOblationGold(), hero.CurrentHP, hero.MaxHP);
        if (now == told) return;
        told = now;
        Text_Crystals.Value = told.Crystals.ToString();
        Text_Life.Value = $"{told.Life}/{told.Most}";
    }
}
