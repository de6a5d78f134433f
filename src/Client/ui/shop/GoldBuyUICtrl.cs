using Jix.Util;

/// <summary>Something costs more gold than there is: diamonds can stand in for it. Who asked pays with them.</summary>
[Window(Layer.eFrontEvent, Pop = true, Anywhere = true)]
public sealed class GoldBuyUICtrl : MediatorCtrlBase
{
    public ButtonGoldCtrl Button_Buy;
    public ButtonCtrl Button_Close;

    GoldBuyModuleProxy.Transfer? mTransfer;
    long needdiamond;

    protected override void OnInit()
    {
        Button_Close.onClick = () => WindowUI.CloseWindow(WindowID.WindowID_GoldBuy);
        Button_Buy.SetDepondNet(true);
        Button_Buy.onClick = Buy;
    }

    protected override void OnOpen()
    {
        SoundManager.PlayUI(SoundManager.SoundUIType.ePopUI);
        mTransfer = Argument<GoldBuyModuleProxy.Transfer>("GoldBuy");
        needdiamond = Formula.GetNeedDiamond(mTransfer?.gold ?? 0);
        Button_Buy.SetCurrency(CurrencyType.Diamond);
        Button_Buy.SetGold((int)needdiamond);
    }

    void Buy()
    {
        if (LocalSave.Instance.GetDiamond() < needdiamond)
        {
            WindowUI.ShowShopSingle(ShopSingleProxy.SingleType.eDiamond, null);
            return;
        }
        Jix.Net.NetManager.SendInternal(new GameProtocol.CDiamondToCoin { m_nTransID = LocalSave.Instance.SaveExtra.GetTransID(), m_nCoins = (uint)(mTransfer?.gold ?? 0), m_nDiamonds = (uint)needdiamond },
            Jix.Net.SendType.eForceOnce, null);
        mTransfer?.callback?.Invoke((int)needdiamond);
        WindowUI.CloseWindow(WindowID.WindowID_GoldBuy);
    }
}
