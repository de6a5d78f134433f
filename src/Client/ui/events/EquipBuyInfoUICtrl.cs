using System;

public sealed class EquipBuyInfoProxy(EquipBuyInfoProxy.Transfer data) : Proxy(nameof(EquipBuyInfoProxy), data)
{
    public sealed class Transfer
    {
        public BlackItemOnectrl? itemone;
        public Action<BlackItemOnectrl>? callback;
    }
}

/// <summary>A closer look at what the merchant sells: what it does, against what is worn, and its price. Its button lies where his own window has none.</summary>
[Window(Layer.eInGame, Pop = true)]
public sealed class EquipBuyInfoUICtrl : MediatorCtrlBase
{
    const int Opens = 1000013;

    public ButtonCtrl Button_Close;
    public ButtonGoldCtrl Button_Buy;
    public PropOneEquip mItem;
    public Text Text_Title, Text_Info;

    EquipBuyInfoProxy.Transfer? mTransfer;

    protected override void OnInit()
    {
        mItem.SetButtonEnable(false);
        Button_Close.onClick = Leave;
        Button_Buy.onClick = () =>
        {
            if (mTransfer?.itemone is not { } item) return;
            Leave();
            mTransfer.callback?.Invoke(item);
        };
    }

    protected override void OnOpen()
    {
        SoundManager.PlayUI(Opens);
        mTransfer = Argument<EquipBuyInfoProxy.Transfer>();
        if (mTransfer?.itemone is not { } item) return;
        if (item.Potion is { } potion) mItem.InitPotion(potion);
        else mItem.InitEquip(item.mData.ProductId, item.mData.ProductNum);
        ShowPrice();
    }

    /// <summary>Red while it is too much.</summary>
    void ShowPrice()
    {
        if (mTransfer?.itemone is not { } item) return;
        Button_Buy.SetCurrency(item.mData.PriceType == Slot.Diamonds ? CurrencyType.Diamond : CurrencyType.Gold);
        Button_Buy.SetGold(item.Price);
    }

    public override void OnHandleNotification(Notification notification)
    {
        if (notification.Name == PUB_UI_UPDATE_CURRENCY && mTransfer != null) ShowPrice();
    }

    protected override void OnLanguageChange()
    {
        if (mTransfer?.itemone is not { } item) return;
        Text_Title.Value = item.Potion is { } potion ? Tell("药水名称" + potion.ItemID) : item.Piece.NameOnlyString;
        Text_Info.Value = item.Potion is { } drink ? FirstItemOnectrl.Describe(drink.ItemID, false) : BuyGoldSureUICtrl.Describe(item.Piece);
    }
}
