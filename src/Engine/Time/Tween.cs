using System;
using System.Numerics;

namespace Engine;

public sealed class Tween
{
    public static Tween To(float from, float to, float seconds, Action<float> set) => throw null!;
    public Tween Then(Tween step) => throw null!;
    public Tween With(Tween step) => throw null!;
    public Tween Wait(float seconds) => throw null!;
    public Tween Call(Action call) => throw null!;
    public Tween Ease(Ease ease) => throw null!;
    public Tween Ease(Curve curve) => throw null!;
    public Tween Loop(bool back = false, int times = -1) => throw null!;
    public Tween Real() => throw null!;
    public Tween OnUpdate(Action call) => throw null!;
    public float Speed { get; set; }
    public bool Running { get => throw null!; }
    public void Kill() => throw null!;
    public void Complete() => throw null!;
}

public enum Ease {Linear, InQuad, OutQuad, InOutQuad, OutCubic, OutQuint, InSine, OutSine, InBack, OutBack}

public static class Tweens
{
    public static Tween MoveTo(this Transform t, Vector3 to, float seconds) => throw null!;
    public static Tween LocalMoveTo(this Transform t, Vector3 to, float seconds) => throw null!;
    public static Tween AnchoredMoveTo(this RectTransform t, Vector2 to, float seconds) => throw null!;
    public static Tween ScaleTo(this Transform t, Vector3 to, float seconds) => throw null!;
    public static Tween RotateTo(this Transform t, Vector3 localEulerAngles, float seconds) => throw null!;
    public static Tween ShakeRotation(this Transform t, float degrees, float seconds) => throw null!;
    public static Tween FadeTo(this Graphic g, float alpha, float seconds) => throw null!;
    public static Tween FadeTo(this CanvasGroup g, float alpha, float seconds) => throw null!;
    public static Tween ColorTo(this Graphic g, Color color, float seconds) => throw null!;
    public static Tween FillTo(this Image i, float amount, float seconds) => throw null!;
    public static Tween SizeTo(this Camera c, float size, float seconds) => throw null!;
    public static void KillTweens(this EngineObject target) => throw null!;
}
