/// <summary>The spot on the floor under somebody who leaps: it grows, pales as a warning, and goes.</summary>
public sealed class GroundShadowCtrl : Component
{
    static readonly Color Dark = Color.Hex("#2A1E38") with { A = 0.4f }, Clear = new(1, 1, 1, 0);

    /// <summary>The longest that it stays.</summary>
    public float alltime = 10;
    public SpriteRenderer ren;

    AutoDestroy autoDestroy;
    Tween? run;
    bool isWarning;

    protected override void Awake()
    {
        autoDestroy = GameObject.GetOrAdd<AutoDestroy>();
        autoDestroy.SetDestroyTime(alltime);
        Set(Clear, 0);
    }

    void Set(Color color, float scale)
    {
        ren.Color = color;
        ren.Transform.LocalScale = new(scale);
    }

    void Change(Color color, float scale, float duration)
    {
        run?.Kill();
        var (from, size) = (ren.Color, ren.Transform.LocalScale.X);
        run = Tween.To(0, 1, duration, t => Set(Color.Lerp(from, color, t), size + (scale - size) * t));
    }

    void Land() => Transform.Position = Transform.Position with { Y = 0 };

    public void Init(float duration)
    {
        autoDestroy.SetDestroyTime(duration);
        Set(Clear, 0);
        Land();
    }

    public void FlyUp(float duration)
    {
        autoDestroy.SetDestroyTime(alltime);
        isWarning = false;
        Set(Clear, 0);
        Land();
        Change(Dark, 1, duration);
    }

    public void FlyDownWarning(float duration)
    {
        if (isWarning) return;
        isWarning = true;
        Change(new(1, 1, 1, 0.6f), 0.5f, duration);
    }

    public void FlyDown(float duration)
    {
        isWarning = false;
        Change(ren.Color, 0, duration);
    }

    public void OnEnd() => autoDestroy.SetDestroyTime(0);
    protected override void OnDestroy() => run?.Kill();
}
