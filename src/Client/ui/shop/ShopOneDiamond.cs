using System.Collections.Generic;
using System.Linq;
using TableTool;

/// <summary>Packs of diamonds, on servers with paid offers. They cost no money.</summary>
public sealed class ShopOneDiamond : ShopOneBase
{
    const int Shelf = 1;

    public List<ShopItemDiamond> mList;
    public ShopFirstCharge mGift;

    /// <summary>The packs that are paid with money.</summary>
    static List<Shop_Shop> Packs => [.. LocalModelManager.Instance.Shop_Shop.GetAllBeans().Where(row => row is { ShopType: Shelf, PriceType: 0 })];

    public override void OnInit()
    {
        UpdateNet();
        mGift.OnInit();
    }
    public override void OnDeinit() => mGift.OnDeinit();

    public override void UpdateNet()
    {
        var packs = Packs;
        for (int i = 0; i < mList.Count; i++)
        {
            mList[i].GameObject.Active = i < packs.Count;
            if (i < packs.Count) mList[i].Init(packs[i]);
        }
    }

    public override void OnLanguageChange()
    {
        UpdateNet();
        mGift.OnLanguageChange();
    }
}

/// <summary>A pack of diamonds; the first of each brings as much again.</summary>
public sealed class ShopItemDiamond : Component
{
    const int Slot = 2;

    public Text Text_Count;
    public Image Image_Icon;
    public ButtonCtrl Button_Get;
    public GameObject First;

    Shop_Shop pack;

    protected override void Awake()
    {
        Button_Get.SetDepondNet(true);
        Button_Get.onClick = () =>
        {
            var save = LocalSave.Instance;
            save.ClearFly();
            save.AddFlyCurrency(new() { flyCurrencyType = Slot, flyCurrencyNum = pack.ProductNum, flystartpos = Image_Icon.Transform.Position });
            save.base_lg.Charge_Exchange(pack.ID);
        };
    }

    public void Init(Shop_Shop row)
    {
        pack = row;
        Text_Count.Value = "x" + row.ProductNum;
        First.Active = !LocalSave.Instance.base_lg.GetVipBox().ChargedFlag[row.ID % 100];
    }
}

/// <summary>The strip that tells of the day's gift, and when the next one comes.</summary>
public sealed class ShopFirstCharge : ShopOneBase
{
    const int Day = 86400;

    public Text Text_Time;
    public ButtonCtrl Click_Btn;
    public GameObject Obj_New;

    protected override void Awake() => Click_Btn.onClick = () => WindowUI.ShowWindow(WindowID.WindowID_FirstCharge);

    public override void OnInit()
    {
        StopRepeats();
        Repeat(ShowTime, 0, 1);
    }
    public override void OnDeinit() => StopRepeats();
    public override void OnLanguageChange() => ShowTime();

    void ShowTime()
    {
        Obj_New.Active = !FirstChargeUICtrl.IsTaken;
        int left = Day - ((int)ClientNet.Common.Base.TimeAPI.GetTime() - LocalSave.Instance.GetServerOpenTime()) % Day;
        Text_Time.Value = Obj_New.Active ? Tell("奖励已刷新") : LocalSave.UpdateTimeText(left);
    }
}
