using System;

/// <summary>The shelf with what the player lacks just now.</summary>
[Window(Layer.eFront, Pop = true, Anywhere = true, Purse = Purse.Shown)]
[Hears(Update_ChargedFlag_OnCall, ShopUI_Update)]
public sealed class ShopSingleUICtrl : ShopPagesCtrl
{
    const float Highest = 1080;

    public ButtonCtrl Button_Close;
    /// <summary>As high as its pages, where the screen has room.</summary>
    public RectTransform window;

    Action? onUIClose;
    ShopSingleProxy.SingleType wanted;

    protected override void OnInit() => Button_Close.onClick = Leave;

    protected override void OnOpen()
    {
        SoundManager.PlayUI(SoundManager.SoundUIType.ePopUI);
        if (Argument<ShopSingleProxy.Transfer>() is not { } told) return;
        onUIClose = Mvc.GetProxy(nameof(ShopSingleProxy))!.Event_Para0 as Action;
        wanted = told.type;
        ShowPages();
    }

    void ShowPages()
    {
        float height = Show(wanted == ShopSingleProxy.SingleType.eGold ? [Gold] : LocalSave.Instance.StageDiscount_IsValid() ? [Discount, Diamonds] : [Diamonds]);
        window.SizeDelta = window.SizeDelta with { Y = Math.Min(height, Highest) };
    }

    public override void OnHandleNotification(Notification notification)
    {
        base.OnHandleNotification(notification);
        if (notification.Name == ShopUI_Update && bOpened) ShowPages();      // an offer has come, or was taken
    }

    protected override void OnClose()
    {
        base.OnClose();
        onUIClose?.Invoke();
        onUIClose = null;
    }
}
