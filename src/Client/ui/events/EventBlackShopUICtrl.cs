using System.Collections.Generic;
using TableTool;

/// <summary>The wandering merchant: a few goods, the same ones as long as the hero stays in the room.</summary>
[Window(Layer.eInGame, Pop = true, Purse = Purse.Shown)]
[Hears(Shop_Buy_OnCall)]
public sealed class EventBlackShopUICtrl : EventUICtrlBase
{
    const int Shine = 10008041, BoughtSound = 1060026, None = -1;

    public ButtonCtrl Button_Close;
    public Transform items, window;

    readonly List<BlackItemOnectrl> mList = new();
    LocalQuorvObjctPool mPool;
    BlackItemOnectrl? mClickItemOne;

    protected override void OnInit()
    {
        mPool = LocalQuorvObjctPool.Create(Transform);
        mPool.CreateCache<BlackItemOnectrl>(ResourceManager.Load<GameObject>("UIPanel/CharUI/BlackItemOne")!);
        Button_Close.onClick = Leave;
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        GameLogic.PlayUIEffect(Shine, window, null);
        var goods = Goods();
        mPool.Collect<BlackItemOnectrl>();
        mList.Clear();
        for (int i = 0; i < goods.Count; i++)
        {
            var item = mPool.DeQueue<BlackItemOnectrl>();
            item.Transform.SetParent(items, false);
            item.Init(i, goods[i], BlackItemOnectrl.IsSold(goods[i].ID));
            item.OnClickButton = OnClickBuy;
            mList.Add(item);
        }
    }

    static List<Shop_MysticShop> Goods()
    {
        var shop = LocalModelManager.Instance.Shop_MysticShop;
        var run = LocalSave.Instance.GetGameRunData();
        var ids = GameLogic.Hold.BattleData.Memory.Here.drawn.Once(BlackItemOnectrl.Trader,
            () => shop.GetListByStage(run.GetCurWeeks(run.GetRunIsElite()), GameLogic.Hold.BattleData.Level_CurrentStage, shop.GetRandomShopType()).ConvertAll(row => row.ID));
        int Offer(int i) => i < ids.Count ? ids[i] : None;
        LocalSave.Instance.base_lg.Game_GameBuyMysticShopID(GameLogic.Hold.BattleData.IsHeroMode() ? 1 : 0, run.RunStage, Offer(0), Offer(1), Offer(2));
        return ids.ConvertAll(id => shop.GetBeanById(id)!);
    }

    /// <summary>A closer look first; buying is decided there.</summary>
    void OnClickBuy(BlackItemOnectrl item)
    {
        WindowUI.ShowWindow(WindowID.WindowID_EquipBuyInfo, new EquipBuyInfoProxy(new() { itemone = item, callback = OnClickBuyInternal }));
    }

    void OnClickBuyInternal(BlackItemOnectrl item)
    {
        if (!GameLogic.Hold.BattleData.Memory.Here.Asks(BlackItemOnectrl.Trader, item.mData.ID, !item.Lacks))
        {
            WindowUI.ShowMissing(item.mData.PriceType);
            return;
        }
        mClickItemOne = item;
        LocalSave.Instance.base_lg.Game_GameBuyMysticShop(item.mData.ID);
    }

    public override void OnHandleNotification(Notification notification)
    {
        if (notification.Name == PUB_UI_UPDATE_CURRENCY) foreach (var item in mList) item.UpdateCurrency();
        if (notification.Name != Shop_Buy_OnCall) return;
        SoundManager.PlayUI(BoughtSound);
        if (!mClickItemOne) return;
        mClickItemOne.Buy();
        mClickItemOne = null;
        CInstance<TipsUIManager>.Instance.Show(ETips.Tips_BlackShopBuy);
    }

    protected override void OnClose()
    {
        mClickItemOne = null;
        base.OnClose();
    }
}
