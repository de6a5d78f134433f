using System;

namespace Engine;

/// <summary>Calls back when it is clicked. An image with a sprite "x" shows "x-pressed" meanwhile, where its atlas has one.</summary>
public class Button : Component
{
    Sprite? raised;

    public Action? Clicked { get; set; }
    /// <summary>Off: still in the way of touches, but deaf.</summary>
    public bool Interactable { get; set; } = true;

    public override void OnPointerDown(PointerEvent e)
    {
        if (!Interactable || GetComponent<Image>() is not { Sprite: { } sprite } image || sprite.Atlas?.Get(sprite.Name + "-pressed") is not { } low) return;
        raised = sprite;
        image.Sprite = low;
    }

    public override void OnPointerUp(PointerEvent e)
    {
        if (raised == null) return;
        // the click that follows may give it another sprite, and one given meanwhile stays
        if (GetComponent<Image>() is { } image && image.Sprite == raised.Atlas?.Get(raised.Name + "-pressed")) image.Sprite = raised;
        raised = null;
    }

    public override void OnPointerClick(PointerEvent e)
    {
        if (Interactable) Clicked?.Invoke();
    }
}
