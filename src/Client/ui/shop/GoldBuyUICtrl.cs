using System;
using Jix.Util;
using TableTool;

/// <summary>Gold for diamonds, of which the server knows the price. When the gold is there, the window closes.</summary>
[Hears(Charge_Exchange_OnCall)]
public abstract class GoldExchangeCtrl : MediatorCtrlBase
{
    const int Patience = 5;

    public ButtonGoldCtrl Button_Buy;
    public ButtonCtrl Button_Close;

    /// <summary>What the server is asked for.</summary>
    protected abstract int Offer { get; }
    protected long Gold { get; set; }
    protected long Price { get; set; }
    /// <summary>It has come although its answer was lost.</summary>
    protected virtual bool IsThere => false;

    float asked;

    static LocalSave Save => LocalSave.Instance;

    protected override void OnInit()
    {
        Button_Close.onClick = Leave;
        Button_Buy.SetDepondNet(true);
        Button_Buy.onClick = Buy;
    }

    protected override void OnOpen()
    {
        SoundManager.PlayUI(SoundManager.SoundUIType.ePopUI);
        asked = -Patience;
        Button_Buy.SetCurrency(CurrencyType.Diamond);
        Button_Buy.SetGold((int)Price);
    }

    void Buy()
    {
        if (IsThere)
        {
            Finish();
            return;
        }
        if (Time.Real - asked < Patience) return;
        if (Save.GetDiamond() < Price)
        {
            if (Save.IsShowCharge()) WindowUI.ShowShopSingle(ShopSingleProxy.SingleType.eDiamond, null);
            else Save.ShowCurrencyInfo((int)CurrencyType.Diamond);
            return;
        }
        asked = Time.Real;
        Save.AddFlyCurrency(new() { flyCurrencyType = Slot.Gold, flyCurrencyNum = (int)Gold, flystartpos = Button_Buy.Transform.Position });
        if (Offer == Shop_GoldModel.Purse) Save.base_lg.Charge_GoldPurse();
        else Save.base_lg.Charge_MissingGold(Gold);
    }

    public override void OnHandleNotification(Notification notification)
    {
        if (notification is { Name: Charge_Exchange_OnCall, Body: int offer } && offer == Offer) Finish();
    }

    void Finish()
    {
        Leave();
        Arrived();
    }

    protected virtual void Arrived() { }
}

/// <summary>Something costs more gold than there is. With the gold, what one wanted happens by itself.</summary>
[Window(Layer.eFrontEvent, Pop = true, Anywhere = true)]
public sealed class GoldBuyUICtrl : GoldExchangeCtrl
{
    public Text Text_Content;

    GoldBuyModuleProxy.Transfer? mTransfer;
    long enough;

    protected override bool IsThere => LocalSave.Instance.GetGold() >= enough;
    protected override int Offer => Shop_GoldModel.Missing;

    protected override void OnOpen()
    {
        mTransfer = Argument<GoldBuyModuleProxy.Transfer>("GoldBuy");
        Gold = Math.Min(mTransfer?.gold ?? 0, Shop_GoldModel.MostMissing);
        Price = Formula.GetNeedDiamond(Gold);
        enough = LocalSave.Instance.GetGold() + Gold;
        base.OnOpen();
    }

    protected override void Arrived() => mTransfer?.callback?.Invoke((int)Price);
    protected override void OnLanguageChange() => Text_Content.Value = Tell("金币不足描述", Gold);
}

/// <summary>A purse of gold, for those who want some in reserve.</summary>
[Window(Layer.eFrontEvent, Pop = true)]
public sealed class GoldBuyActiveUICtrl : GoldExchangeCtrl
{
    public Text Text_Content;
    public ButtonCtrl Button_Shop;

    protected override int Offer => Shop_GoldModel.Purse;

    protected override void OnInit()
    {
        base.OnInit();
        Button_Shop.onClick = () =>
        {
            Leave();
            Mvc.Send(MainUI_GotoShop, "ShopOneGold");
        };
    }

    protected override void OnOpen()
    {
        (Gold, Price) = (Shop_GoldModel.PurseDiamonds * LocalModelManager.Instance.Shop_Gold.GetDiamond2Gold(), Shop_GoldModel.PurseDiamonds);
        base.OnOpen();
    }

    protected override void OnLanguageChange() => Text_Content.Value = Tell("金币购买描述", Gold);
}
