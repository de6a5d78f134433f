/// <summary>The making of gems for one who stands before an empty socket; closing it leads back there.</summary>
[Window(Layer.eFrontEvent, Pop = true, Id = WindowID.WindowID_GemComPanel, Mediator = NameConst.GemComMediator, Template = "GemUI/window")]
[Hears(Get_Item_OnCall)]
public sealed class GemComWindowUICtrl : MediatorCtrlBase
{
    public GemComUICtrl mPanel;
    public ButtonCtrl Button_Close;

    protected override void OnInit()
    {
        mPanel.mBuildType = Building.Forge;
        mPanel.Init();
        Button_Close.onClick = () =>
        {
            // Leaves first and then runs the way back, if there is one; MakeBetter in GemUICtrl
            // sets it to reopen the gem window for the same socket.
            Leave();
            if (Mvc.Told<GemUIModuleProxy.Transfer>() is { } told) told.onCloseback?.Invoke();
        };
    }

    /// <summary>
    /// Tells whoever handed over the transfer that the window is shown or gone. OnOpen and OnClose
    /// call it as a pair, and without a transfer it does nothing.
    /// </summary>
    static void Announce(bool shown) => Mvc.Told<GemUIModuleProxy.Transfer>()?.onShown?.Invoke(shown);

    protected override void OnOpen()
    {
        Announce(true);
        mPanel.Open();
    }

    protected override void OnClose()
    {
        Announce(false);
        mPanel.Close();
    }

    public override void OnHandleNotification(Notification notification) => mPanel.OnHandleNotification(notification);
    protected override void OnLanguageChange() => mPanel.LanguageChange();
}
