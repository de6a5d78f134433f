/// <summary>The hero's fall into a room.</summary>
public sealed partial class HeroDropCtrl
{
    public void Init() => Later();
    public void StartDrop() => Later();
}
