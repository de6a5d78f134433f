using System;

public sealed class EquipBuyInfoProxy(EquipBuyInfoProxy.Transfer data) : Proxy(nameof(EquipBuyInfoProxy), data)
{
    public sealed class Transfer
    {
        /// <summary>The offer that was tapped.</summary>
        public BlackItemOnectrl? itemone;
        public Action<BlackItemOnectrl>? callback;
    }
}

/// <summary>A closer look at one of the merchant's pieces, against what is worn there, and its price.</summary>
[Window(Layer.eInGame, Pop = true)]
public sealed class EquipBuyInfoUICtrl : MediatorCtrlBase
{
    public ButtonCtrl Button_Close, Button_Buy;
    public EquipInfoContentOne equipparent;
    public GoldTextCtrl mGoldTextCtrl;
    public Text Text_Worn;

    EquipBuyInfoProxy.Transfer? mTransfer;

    static void Close_() => WindowUI.CloseWindow(WindowID.WindowID_EquipBuyInfo);

    protected override void OnInit()
    {
        Button_Close.onClick = Close_;
        Button_Buy.onClick = () =>
        {
            Close_();
            if (mTransfer?.itemone is { } offer) mTransfer.callback?.Invoke(offer);
        };
    }

    protected override void OnOpen()
    {
        SoundManager.PlayUI(1000013);
        mTransfer = Argument<EquipBuyInfoProxy.Transfer>();
        Draw();
    }

    void Draw()
    {
        if (mTransfer?.itemone is not { } offer) return;
        var piece = new LocalSave.EquipOne { EquipID = offer.mData.ProductId, Count = offer.mData.ProductNum, WearIndex = -1 };
        var worn = LocalSave.Instance.Get_WearEquipByPos(piece.Position) is { EquipID: > 0 } one ? one : null;
        equipparent.Init(piece, null, worn, true);
        equipparent.SetWear(null);
        Text_Worn.Value = worn == null ? Tell("商人_空位") : Tell("商人_已穿", worn.NameString);
        mGoldTextCtrl.SetCurrencyType(LocalSave.GetCurrencyID(offer.mData.PriceType));
        mGoldTextCtrl.SetValue(offer.Price);
        mGoldTextCtrl.SetTextRed(offer.Lacks);
        Button_Buy.SetEnable(!offer.Lacks);
    }

    public override void OnHandleNotification(Notification notification)
    {
        if (notification.Name == "PUB_UI_UPDATE_CURRENCY") Draw();
    }

    protected override void OnLanguageChange() => Draw();
}
