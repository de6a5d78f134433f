/// <summary>A gate: its leaves swing open, and light falls through.</summary>
public sealed class RoomGateCtrl : Component
{
    public Animation? leaves;
    public GameObject? glow;

    public void OpenDoor(bool value)
    {
        if (glow) glow.Active = value;
        if (leaves) leaves.Play(value ? "Open" : "Idle", 0);
    }
}
