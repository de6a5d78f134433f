using System;
using Jix.Util;

/// <summary>How an entity's model answers a hit: the curve of its flash, and a squeeze.</summary>
public sealed class HitEdit : Component
{
    public enum EHittedScaleAnimation { eNone, jelly_likebat, jelly_likeflower, jelly_likestone, jelly_likeghost, jelly_likestonesmall1, jelly_likestonesmall2 }

    const float SqueezeTime = 0.2f;

    public float HittedWhiteTime = 0.3f, HittedWhiteMax = 1;
    public Curve HittedWhiteCurve = new(new CurveKey(0, 1, 0, -1), new CurveKey(1, 0, -1, 0));
    public EHittedScaleAnimation HittedScaleAnimation;

    BodyMask? squeezed;
    float start = -1;

    public void Init(EntityBase entity)
    {
        if (HittedWhiteCurve.Keys.Length == 0) SdkManager.Bugly_Report("HitEdit", $"EntityID:{entity.m_Data.CharID}, HitEdit.HittedWhiteCurve.length <= 0");
        if (HittedScaleAnimation != EHittedScaleAnimation.eNone && entity != GameLogic.Self && entity.m_Body) squeezed = entity.m_Body;
    }

    public void DeInit()
    {
        if (squeezed) squeezed.Squeeze(1);
        squeezed = null;
    }

    /// <summary>The strength of the flash so long after the hit; the curve is stretched over the whole time.</summary>
    public float GetHittedWhiteByTime(float time)
    {
        if (time < 0) return 1;
        if (time > HittedWhiteTime || HittedWhiteCurve.Keys.Length == 0) return 0;
        return HittedWhiteCurve.Evaluate(time / HittedWhiteTime * HittedWhiteCurve.Keys[^1].Time) * HittedWhiteMax;
    }

    public bool IsHittedWhiteEnd(float time) => time >= HittedWhiteTime;

    /// <summary>Squeezes the body, also in the middle of an attack.</summary>
    public void HittedAnimationCallBack() => start = Updater.AliveTime;

    float Amount => HittedScaleAnimation switch
    {
        EHittedScaleAnimation.jelly_likebat or EHittedScaleAnimation.jelly_likeflower => 0.1f,
        EHittedScaleAnimation.jelly_likeghost => 0.14f,
        _ => 0.05f
    };

    protected override void Update()
    {
        if (start < 0 || !squeezed) return;
        float t = (Updater.AliveTime - start) / SqueezeTime;
        if (t >= 1) start = -1;
        squeezed.Squeeze(t >= 1 ? 1 : 1 - Amount * MathF.Sin(t * MathF.PI * 2) * (1 - t));
    }
}
