using System;

/// <summary>Darkens the screen but for one control, and keeps all other touches away. Without a control it keeps every touch away.</summary>
public sealed class HighLightMask : Image
{
    const float Patience = 8;

    Tween? seq;

    /// <summary>A touch beside the control.</summary>
    public Action? Missed;
    public override void OnPointerClick(PointerEvent e) => Missed?.Invoke();

    /// <summary>Points at a control. Who waits too long has it done for him. What costs something comes without an action: then the light goes out.</summary>
    public void SetTarget(RectTransform? target, Action? action)
    {
        Hole = target;
        KillSequence();
        seq = new Tween().Wait(Patience).Call(() =>
        {
            if (this && GameObject.ActiveInHierarchy && !WindowUI.IsWindowOpened(WindowID.WindowID_NetDoing)) (action ?? Missed)?.Invoke();
        }).Real();
    }

    public void KillSequence() => seq?.Kill();
    protected override void OnDestroy() => KillSequence();
}
