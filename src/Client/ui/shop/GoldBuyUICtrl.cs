using Jix.Util;

public sealed class GoldBuyMediator() : MediatorBase("GoldBuyUIPanel");

/// <summary>Something costs more gold than there is: diamonds can stand in for it. Who asked pays with them.</summary>
public sealed class GoldBuyUICtrl : MediatorCtrlBase
{
    public Text Text_Title, Text_Content;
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
        mTransfer?.callback?.Invoke((int)needdiamond);
        WindowUI.CloseWindow(WindowID.WindowID_GoldBuy);
    }

    protected override void OnLanguageChange()
    {
        Text_Title.Value = Tell("金币不足标题");
        Text_Content.Value = Tell("金币不足描述");
    }
}
