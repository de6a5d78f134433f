using System;

/// <summary>Lets the player turn a body that stands in a window: it sits on a touchable rect with the body below.</summary>
public sealed class UIModelContrl : Component
{
    const float rotSpeed = .75f;

    public Transform? targetGo;
    bool LockDrag;

    Transform? Target => targetGo ? targetGo : Transform.ChildCount > 0 ? Transform.GetChild(0) : null;

    public void SetLockDrag(bool is_lock) => LockDrag = is_lock;
    public void OnResetRotation() { if (Target != null) Target.EulerAngles = new(0, 180, 0); }

    public override void OnDrag(PointerEvent e)
    {
        if (!LockDrag && Target != null) Target.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, -e.Delta.X * rotSpeed * MathF.PI / 180) * Target.Rotation;
    }
}
