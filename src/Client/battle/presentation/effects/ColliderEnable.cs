/// <summary>Switches the colliders of its object on after a delay, or off.</summary>
public sealed class ColliderEnable : AutoTimer
{
    public float DelayTime;
    public bool bDelayEnable;
    protected override float Configured { get => DelayTime; set => DelayTime = value; }

    protected override void OnEnable()
    {
        base.OnEnable();
        Set(!bDelayEnable);
    }

    protected override void OnTimeUp() => Set(bDelayEnable);
    void Set(bool on) { foreach (var c in GameObject.GetComponents<Collider>()) c.Enabled = on; }
}
