using System.Collections.Generic;
using TableTool;

/// <summary>Packs of diamonds, on servers that offer what would cost money. Nobody pays.</summary>
public sealed class ShopOneDiamond : ShopOneBase
{
    const int FirstPack = 201;

    public List<ShopItemDiamond> mList;
    public ShopFirstCharge mGift;

    static LocalSave Save => LocalSave.Instance;

    protected override void Awake()
    {
        foreach (var cell in mList)
        {
            cell.Button_Get.SetDepondNet(true);
            cell.Button_Get.onClick = () =>
            {
                Save.ClearFly();
                Save.AddFlyCurrency(new() { flyCurrencyType = Slot.Diamonds, flyCurrencyNum = cell.GetDiamond(), flystartpos = cell.Image_Icon.Transform.Position });
                Save.base_lg.Charge_Exchange(cell.shopdata.ID);
            };
        }
    }

    public override void OnInit()
    {
        UpdateNet();
        mGift.OnInit();
    }
    public override void OnDeinit() => mGift.OnDeinit();
    public override void OnLanguageChange()
    {
        UpdateNet();
        mGift.OnLanguageChange();
    }

    public override void UpdateNet()
    {
        for (int i = 0; i < mList.Count; i++)
            if (LocalModelManager.Instance.Shop_Shop.GetBeanById(FirstPack + i) is { } pack) mList[i].Init(pack);
    }
}

public sealed class ShopItemDiamond : Component
{
    public Text Text_Title, Text_Count, Text_Money, FirstText;
    public Image Image_Icon;
    public GameObject FirstCharge;
    public ButtonCtrl Button_Get;

    public Shop_Shop shopdata { get; private set; } = null!;

    public int GetDiamond() => shopdata.ProductNum + (FirstCharge.Active ? shopdata.FirstDiamonds : 0);

    public void Init(Shop_Shop pack)
    {
        shopdata = pack;
        Text_Title.Value = Tell("商店_钻石" + pack.ID);
        Text_Count.Value = pack.ProductNum.ToString();
        Text_Money.Value = Tell("元", pack.GetShowPrice());
        ShowFirstCharge();
    }

    /// <summary>The first of each kind brings more.</summary>
    void ShowFirstCharge()
    {
        FirstCharge.Active = shopdata.FirstDiamonds > 0 && !LocalSave.Instance.base_lg.GetVipBox().ChargedFlag[shopdata.Position];
        FirstText.Value = "+" + shopdata.FirstDiamonds;
    }
}
