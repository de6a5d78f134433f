using System;
using TableTool;

/// <summary>Something for sale, or sold: a thing to keep, or a potion for this run.</summary>
public sealed class BlackItemOnectrl : Component
{
    public const string Trader = "trader";

    public ButtonCtrl Button_Buy;
    public PropOneEquip mItem;
    public GoldTextCtrl mGoldCtrl;
    public Text Text_Name, Text_Gives;
    public GameObject buyparent, notbuyparent;
    public Image Image_Buy;

    public Action<BlackItemOnectrl>? OnClickButton { get; set; }
    public Shop_MysticShop mData { get; private set; }
    bool bBuy;

    protected override void Awake()
    {
        mItem.SetButtonEnable(false);
        Button_Buy.onClick = () =>
        {
            if (bBuy) CInstance<TipsUIManager>.Instance.Show(ETips.Tips_AlreadyBuy);
            else OnClickButton?.Invoke(this);
        };
    }

    static BattleModuleData Run => GameLogic.Hold.BattleData;
    public int Price => mData.GetPrice(Run.Cycle, Run.Level_CurrentStage, Run.IsHeroMode());
    public Shop_item? Potion => mData.Potion > 0 ? LocalModelManager.Instance.Shop_item.GetBeanById(mData.Potion) : null;
    public LocalSave.EquipOne Piece => LocalSave.GetNewEquipByID(mData.ProductId, mData.ProductNum)!;
    public bool Lacks => (mData.PriceType == Slot.Diamonds ? LocalSave.Instance.GetDiamond() : LocalSave.Instance.GetGold()) < Price;

    public void Init(int index, Shop_MysticShop row, bool sold)
    {
        mData = row;
        bBuy = sold;
        if (Potion is { } potion)
        {
            mItem.InitPotion(potion);
            Text_Name.Value = Tell("药水名称" + potion.ItemID);
            Text_Gives.Value = FirstItemOnectrl.Describe(potion.ItemID, sold);
        }
        else
        {
            mItem.InitEquip(row.ProductId, row.ProductNum);
            mItem.ShowGain();
            Text_Name.Value = Piece.NameOnlyString;
            Text_Gives.Value = Piece.AttributesString;
        }
        mGoldCtrl.SetCurrencyType(row.PriceType == Slot.Diamonds ? CurrencyType.Diamond : CurrencyType.Gold);
        UpdateCurrency();
        SetBuy(sold);
        Image_Buy.Transform.LocalScale = Vector3.One;
    }

    public void UpdateCurrency()
    {
        mGoldCtrl.SetValue(Price);
        mGoldCtrl.SetTextRed(Lacks);
    }
    public void SetCurrencyShow(bool show) => mGoldCtrl.GameObject.Active = show;

    /// <summary>The server has taken the price: a thing lies in the bag, a potion is drunk.</summary>
    public static void Grant(int id)
    {
        if (IsSold(id)) return;
        GameLogic.Hold.BattleData.Memory.Here.Sell(Trader, id);
        FirstItemOnectrl.Drink(LocalModelManager.Instance.Shop_MysticShop.GetBeanById(id)?.Potion ?? 0);
    }
    public static bool IsSold(int id) => GameLogic.Hold.BattleData.Memory.Here.IsSold(Trader, id);

    public void Buy()
    {
        bBuy = true;
        SetBuy(true);
    }

    public void SetBuy(bool sold)
    {
        buyparent.Active = sold;
        notbuyparent.Active = !sold;
        if (!sold) return;
        Image_Buy.Transform.LocalScale = Vector3.Zero;
        Image_Buy.Transform.ScaleTo(Vector3.One, .5f).Ease(Ease.OutBack).Real();
    }
}
