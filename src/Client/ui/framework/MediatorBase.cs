using System.Collections.Generic;
using System.Reflection;

/// <summary>A window with a controller on the node "offset" of its template.</summary>
public sealed class MediatorBase(UIResourceDefine.WindowData data) : WindowMediator(data.Template)
{
    MediatorCtrlBase ctrl => Window.ctrl!;

    public override string Name => data.ClassName;

    protected override void OnRegisterOnce()
    {
        Window.ctrl = MonoView.Transform.Find("offset")?.GetComponent<MediatorCtrlBase>();
        if (Window.ctrl == null) throw new System.InvalidOperationException($"UIPanel/{UIPath} has no controller on its node \"offset\"");
        ctrl.Init(data.Id);
    }

    protected override List<string>? OnListNotificationInterests() => data.Class!.GetCustomAttribute<HearsAttribute>() is { } hears ? [.. hears.Notifications] : null;
    protected override void OnRegisterEvery() => ctrl.Open();
    protected override void OnRemoveAfter() { if (ctrl) ctrl.Close(); }
    protected override void OnHandleNotification(Notification notification) => ctrl.OnHandleNotification(notification);
    protected override void OnLanguageChange() => ctrl.LanguageChange();
    public override object? GetEvent(string eventName) => ctrl ? ctrl.OnGetEvent(eventName) : null;
}
