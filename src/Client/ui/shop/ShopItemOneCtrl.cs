using TableTool;

/// <summary>One of the trader's goods.</summary>
public sealed class ShopItemOneCtrl : Component
{
    public PropOneEquip mItem;
    public Text Name_Text, OldPrice_Text, Discount_Text;
    public GameObject DiscountTran, sold;
    public RectTransform Line;
    public ButtonGoldCtrl Buy_Btn;

    NewShop shopdata;
    int mRandKey;

    protected override void Awake()
    {
        Buy_Btn.SetDepondNet(true);
        Buy_Btn.onClick = Ask;
    }

    public void Init(int ShopID, int RandKey, bool canbuy)
    {
        var row = LocalModelManager.Instance.NewShop.GetBeanById(ShopID)!;
        (shopdata, mRandKey) = (row, RandKey);
        mItem.InitEquip(row.ItemID, row.StackNum);
        mItem.ShowGain();
        Name_Text.Value = LocalSave.GetNewEquipByID(row.ItemID, 1)!.NameOnlyString;
        bool cheaper = row.DiscountPrice < row.Price;
        DiscountTran.Active = OldPrice_Text.GameObject.Active = cheaper;
        if (cheaper)
        {
            OldPrice_Text.Value = row.Price.ToString();
            Line.SizeDelta = Line.SizeDelta with { X = OldPrice_Text.PreferredWidth + 10 };
            Discount_Text.Value = Tell("折", row.DiscountPrice * 10 / row.Price, 100 - row.DiscountPrice * 100 / row.Price);
        }
        Buy_Btn.SetCurrency(LocalSave.GetCurrencyID(row.Currency));
        Buy_Btn.SetGold(row.DiscountPrice);
        mItem.GameObject.GetOrAdd<CanvasGroup>().Alpha = canbuy ? 1 : .55f;
        Buy_Btn.GameObject.Active = canbuy;
        sold.Active = !canbuy;
    }

    void Ask()
    {
        if (LocalSave.Instance.CurrencyData[shopdata.Currency] < shopdata.DiscountPrice)
        {
            WindowUI.ShowMissing(shopdata.Currency, shopdata.DiscountPrice);
            return;
        }
        WindowUI.ShowWindow(WindowID.WindowID_BuyGoldSure, new BuyGoldSureProxy(new()
        {
            Isitem = true, itemID = shopdata.ItemID, itemNum = shopdata.StackNum, MoneyNum = shopdata.DiscountPrice, MoneyType = shopdata.Currency,
            Buycallback = () => LocalSave.Instance.base_lg.Shop_RandShopBuyItem(shopdata.ID, 1, mRandKey),
        }));
    }
}
