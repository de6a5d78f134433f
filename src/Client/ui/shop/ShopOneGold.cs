using System.Collections.Generic;
using TableTool;

/// <summary>Packs of gold for diamonds.</summary>
public sealed class ShopOneGold : ShopOneBase
{
    const int FirstPack = 101, Bought = 1060026;

    public List<ShopItemGold> mList;

    static LocalSave Save => LocalSave.Instance;

    protected override void Awake()
    {
        for (int i = 0; i < mList.Count; i++)
        {
            int index = i;
            mList[i].Button_Get.SetDepondNet(true);
            mList[i].Button_Get.onClick = () => OnOpenWindowSure(index);
        }
    }

    public override void OnInit() => UpdateNet();

    public override void UpdateNet()
    {
        for (int i = 0; i < mList.Count; i++)
            if (Pack(i) is { } pack) mList[i].Init(i, pack);
    }

    public override void OnLanguageChange() => UpdateNet();

    static Shop_Shop? Pack(int index) => LocalModelManager.Instance.Shop_Shop.GetBeanById(FirstPack + index);

    void OnOpenWindowSure(int index)
    {
        WindowUI.ShowWindow(WindowID.WindowID_BuyGoldSure, new BuyGoldSureProxy(new() { index = index, callback = OnClickGold }));
    }

    void OnClickGold(int index)
    {
        if (Pack(index) is not { } pack) return;
        if (Save.GetDiamond() < pack.GetShowPrice())
        {
            if (Save.IsShowCharge()) WindowUI.CloseWindow(WindowID.WindowID_ShopSingle);
            WindowUI.ShowShopSingle(ShopSingleProxy.SingleType.eDiamond, null);
            return;
        }
        Save.ClearFly();
        Save.AddFlyCurrency(new() { flyCurrencyType = Slot.Gold, flyCurrencyNum = (int)Save.mShop.get_buy_golds(index), flystartpos = mList[index].Image_Icon.Transform.Position });
        SoundManager.PlayUI(Bought);
        Save.base_lg.Charge_Exchange(pack.ID);
    }
}

public sealed class ShopItemGold : Component
{
    public Text Text_Title, Text_Count;
    public Image Image_Icon;
    public ButtonGoldCtrl Button_Get;

    public void Init(int index, Shop_Shop pack)
    {
        Image_Icon.Sprite = SpriteManager.GetMain("ic_coin_" + (index + 1));
        Text_Title.Value = Tell("商店_金币" + pack.ID);
        Text_Count.Value = LocalSave.Instance.mShop.get_buy_golds(index).ToString();
        Button_Get.SetCurrency(CurrencyType.Diamond);
        Button_Get.SetGold((int)pack.GetShowPrice());
    }
}
