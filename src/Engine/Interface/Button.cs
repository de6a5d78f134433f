using System;
using System.Numerics;

namespace Engine;

/// <summary>Calls back when it is clicked. While it is held, its node "Face" lies lower, and an image with a sprite "x" shows "x-pressed" where its atlas has one.</summary>
public class Button : Component
{
    static readonly Vector2 depth = new(0, -6);

    Sprite? raised, pressed;
    RectTransform? face;

    public Action? Clicked { get; set; }
    /// <summary>Off: still in the way of touches, but deaf.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>A finger could press it: something else may lie over its middle, as over a button as large as the screen, but not over its corner too.</summary>
    public bool InReach => Interactable && (Hits(.5f) || Hits(.02f));

    bool Hits(float share)
    {
        var rect = RectTransform.Rect;
        var hit = Canvas.Hit(Vector2.Transform(new(rect.X + rect.Width * share, rect.Y + rect.Height * share), Canvas.ToScreen(Transform)));
        for (var t = hit?.Transform; t is not null; t = t.Parent)
            if (ReferenceEquals(t, Transform)) return true;
        return false;
    }

    private protected override void Switched(bool on)
    {
        if (!on) Rise();
    }

    public override void OnPointerDown(PointerEvent e)
    {
        if (!Interactable) return;
        Rise();
        face = Transform.Find("Face") as RectTransform;
        if (face) face.AnchoredPosition += depth;
        if (GetComponent<Image>() is not { Sprite: { } sprite } image || sprite.Atlas?.Get(sprite.Name + "-pressed") is not { } low) return;
        (raised, pressed, image.Sprite) = (sprite, low, low);
    }

    public override void OnPointerUp(PointerEvent e) => Rise();

    public override void OnPointerClick(PointerEvent e)
    {
        if (Interactable) Clicked?.Invoke();
    }

    void Rise()
    {
        if (face) face.AnchoredPosition -= depth;
        // a sprite given meanwhile stays
        if (raised && GetComponent<Image>() is { } image && image.Sprite == pressed) image.Sprite = raised;
        (face, raised, pressed) = (null, null, null);
    }
}
