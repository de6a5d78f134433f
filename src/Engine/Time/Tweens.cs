using System;
using System.Numerics;

namespace Engine;

/// <summary>Tweens for the usual things. Each starts from the value it finds when its turn comes.</summary>
public static class Tweens
{
    public static Tween MoveTo(this Transform t, Vector3 to, float seconds) =>
        new(t, seconds, () => { var from = t.Position; return share => t.Position = Vector3.Lerp(from, to, share); });

    public static Tween LocalMoveTo(this Transform t, Vector3 to, float seconds) =>
        new(t, seconds, () => { var from = t.LocalPosition; return share => t.LocalPosition = Vector3.Lerp(from, to, share); });

    public static Tween AnchoredMoveTo(this RectTransform t, Vector2 to, float seconds) =>
        new(t, seconds, () => { var from = t.AnchoredPosition; return share => t.AnchoredPosition = Vector2.Lerp(from, to, share); });

    public static Tween ScaleTo(this Transform t, Vector3 to, float seconds) =>
        new(t, seconds, () => { var from = t.LocalScale; return share => t.LocalScale = Vector3.Lerp(from, to, share); });

    /// <summary>Each angle goes the shorter way.</summary>
    public static Tween RotateTo(this Transform t, Vector3 localEulerAngles, float seconds) =>
        new(t, seconds, () =>
        {
            var from = t.LocalEulerAngles;
            var way = localEulerAngles - from;
            way = new(MathF.IEEERemainder(way.X, 360), MathF.IEEERemainder(way.Y, 360), MathF.IEEERemainder(way.Z, 360));
            return share => t.LocalEulerAngles = from + way * share;
        });

    /// <summary>Swings about z, less and less, and ends as it began.</summary>
    public static Tween ShakeRotation(this Transform t, float degrees, float seconds) =>
        new Tween(t, seconds, () =>
        {
            var from = t.LocalRotation;
            return share => t.LocalRotation = from * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Sin(share * 10 * MathF.PI) * (1 - share) * degrees * MathF.PI / 180);
        }).Ease(Ease.Linear);

    public static Tween FadeTo(this Graphic g, float alpha, float seconds) =>
        new(g, seconds, () => { float from = g.Color.A; return share => g.Color = g.Color with { A = from + (alpha - from) * share }; });

    public static Tween FadeTo(this CanvasGroup g, float alpha, float seconds) =>
        new(g, seconds, () => { float from = g.Alpha; return share => g.Alpha = from + (alpha - from) * share; });

    public static Tween FillTo(this Image i, float amount, float seconds) =>
        new(i, seconds, () => { float from = i.FillAmount; return share => i.FillAmount = from + (amount - from) * share; });

    public static Tween SizeTo(this Camera c, float size, float seconds) =>
        new(c, seconds, () => { float from = c.Size; return share => c.Size = from + (size - from) * share; });

    /// <summary>Ends them without callbacks; of an object, those of all its components.</summary>
    public static void KillTweens(this EngineObject target) => Tween.KillAll(target);
}
