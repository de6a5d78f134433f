using System.Collections.Generic;

/// <summary>A bar that fills level by level.</summary>
public sealed partial class ProgressAniManager
{
    public int currentlevel;
    public float currentvalue;

    public void Init(int currentlevel, float currentvalue, Dictionary<int, float> levellist) => Later();
    public Tween? Play(float add) => Later<Tween?>(null);
    public void Deinit() => Later();
}
