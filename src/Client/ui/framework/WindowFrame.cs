using System;
using System.Collections.Generic;
using Jix.Util;

/// <summary>
/// The frame of a window: a hide between two poles with the title on a ribbon. It unrolls when it appears; what stands on it, here or beside
/// the frame, shows as soon as the hide has come so far.
/// </summary>
public sealed class WindowFrame : Component
{
    const float Rolled = 150, Unroll = .26f, RollUp = .14f, Soft = 60;
    /// <summary>What a ribbon leaves free for the poles' ends and a cross.</summary>
    const float BesideRibbon = 124;

    /// <summary>What the template writes on the ribbon; code sets the text itself.</summary>
    public TextId Title { get; set; }
    public RectTransform Hide;
    public RectTransform? Ribbon;
    public Text Text_Title;

    readonly List<(RectTransform Place, CanvasGroup Group)> content = new();
    Tween? roll;
    float left;

    protected override void Awake()
    {
        if (Title.Name != null) Text_Title.Id = Title;
        Gather(Transform);
        if (Transform.Parent != null) Gather(Transform.Parent);
    }

    void Gather(Transform parent)
    {
        for (int i = 0; i < parent.ChildCount; i++)
            if (parent.GetChild(i) is RectTransform part && part != Transform && part != Hide && part != Ribbon)
                content.Add((part, part.GameObject.GetOrAdd<CanvasGroup>()));
    }

    protected override void OnEnable() => Roll(true);

    /// <summary>A long title is drawn smaller.</summary>
    protected override void LateUpdate()
    {
        if (Ribbon && Ribbon.SizeDelta.X is > 0 and var wide) Ribbon.LocalScale = new(Math.Clamp((RectTransform.Rect.Width - BesideRibbon) / wide, .6f, 1));
    }

    public void Roll(bool open)
    {
        float way = RectTransform.Rect.Height - Rolled;
        if (way <= 0) return;
        roll?.Kill();
        if (open) Show(way);
        roll = open ? Tween.To(way, 0, Unroll, Show).Ease(Ease.OutBack).Real() : Tween.To(left, way, RollUp, Show).Ease(Ease.InQuad).Real();
    }

    /// <param name="up">How much of the hide is still rolled up.</param>
    void Show(float up)
    {
        if (!this) return;
        left = up;
        Hide.OffsetMin = new(0, up);
        float edge = RectTransform.Rect.Y + up;
        foreach (var (place, group) in content)
            if (place) group.Alpha = up <= 0 ? 1 : MathJix.Clamp01((place.RectIn(Transform).Y - edge) / Soft);
    }
}
