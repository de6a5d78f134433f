/*
 * Keeps a value between two bounds and shows it through two optional child nodes. Pointer events
 * and code both go through Value, which clamps, redraws and then reports a real change.
 */
using System;
using System.Numerics;

namespace Engine;

/// <summary>A value set by dragging. Its node "Fill" shows the share, its node "Knob" stands at the end of it.</summary>
public class Slider : Component
{
    float value, min, max = 1;

    public float Value
    {
        get => value;
        set
        {
            // Math.Clamp throws when the bounds are crossed, so the upper one is raised: min 5
            // with max 3 gives 5.
            value = Math.Clamp(value, min, Math.Max(min, max));
            if (this.value == value) return;
            this.value = value;
            Show();
            Changed?.Invoke(value);
        }
    }

    /// <summary>
    /// Show is called again because the share moves even when the value stays: 5 of 10 is .5, of 20
    /// it is .25.
    /// </summary>
    public float Min { get => min; set { min = value; Value = this.value; Show(); } }
    public float Max { get => max; set { max = value; Value = this.value; Show(); } }
    public Action<float>? Changed { get; set; }

    private protected override void Switched(bool on)
    {
        if (on) Show();
    }

    void Show()
    {
        float share = max > min ? (value - min) / (max - min) : 0;
        if (Transform.Find("Fill") is { } fill && fill.GetComponent<Image>() is { } image)
        {
            if (image.Fill == Fill.None) image.Fill = Fill.Right;
            image.FillAmount = share;
        }
        if (Transform.Find("Knob") is RectTransform knob) knob.AnchorMin = knob.AnchorMax = new(share, .5f);
    }

    public override void OnPointerDown(PointerEvent e) => Follow(e.Position);
    public override void OnDrag(PointerEvent e) => Follow(e.Position);

    void Follow(Vector2 point)
    {
        var rect = RectTransform.Rect;
        // Measured from the rect's left edge: width 200 from -100 and a finger at 50 give 150 /
        // 200 = .75.
        if (rect.Width > 0 && Matrix3x2.Invert(Canvas.ToScreen(Transform), out var back)) Value = min + (max - min) * Math.Clamp((Vector2.Transform(point, back).X - rect.X) / rect.Width, 0, 1);
    }
}
