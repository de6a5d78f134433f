/// <summary>
/// A window with a controller on the node "offset" of its template. All a window needs is a line:
/// class RateModuleMediator() : MediatorBase("RateUIPanel");
/// </summary>
public abstract class MediatorBase(string path, string parentPath = "") : WindowMediator(path, parentPath)
{
    protected MediatorCtrlBase ctrl => Window.ctrl!;

    protected override void OnRegisterOnce()
    {
        Window.ctrl = MonoView.Transform.Find("offset")?.GetComponent<MediatorCtrlBase>();
        if (Window.ctrl == null) throw new System.InvalidOperationException($"UIPanel/{UIPath} has no controller on its node \"offset\"");
        ctrl.Init();
    }

    protected override void OnRegisterEvery() => ctrl.Open();
    protected override void OnRemoveAfter() { if (ctrl) ctrl.Close(); }
    protected override void OnHandleNotification(Notification notification) => ctrl.OnHandleNotification(notification);
    protected override void OnLanguageChange() => ctrl.LanguageChange();
    public override object? GetEvent(string eventName) => ctrl ? ctrl.OnGetEvent(eventName) : null;
}
