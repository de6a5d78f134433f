using System;

/// <summary>One short text: it rises and fades, also while the game is paused.</summary>
public sealed class TipsUICtrl : Component
{
    public Text Text1;

    /// <summary>Where windows are open, and in the camp, it lies over their titles: below them are tabs and buttons.</summary>
    const float OverTitles = 110;
    const float Still = 2, Height = 64, Edge = 28, Widest = 560, Gap = 4;
    static readonly Vector3 begin = new(0, 300, 0), endpos = new(0, 400, 0), low = new(0, -385, 0);
    Tween? rise;
    bool stands, isHigh;

    public bool IsPlay => rise is { Running: true };
    public float Size => Plate.SizeDelta.Y;
    RectTransform Plate => (RectTransform)Text1.Transform.Parent!;

    /// <summary>Makes room for a newer one: below it, or above it where it stands at the upper edge already.</summary>
    public void GiveWay(float size)
    {
        if (IsPlay && !stands) Plate.AnchoredPosition += new Vector2(0, isHigh ? -size - Gap : size + Gap);
    }

    void Show(string value, Color color)
    {
        rise?.Kill();
        stands = false;
        GameObject.Active = true;
        Transform.SiblingIndex = -1;
        (Text1.Value, Text1.Color) = (value, color);
        var (text, plate) = (Text1.RectTransform, Plate);
        plate.AnchoredPosition = default;
        text.SizeDelta = text.SizeDelta with { X = Text1.PreferredWidth > Widest ? Widest : 0 };       // 0 is as wide as the words
        text.SizeDelta = text.SizeDelta with { Y = MathF.Max(Height, Text1.PreferredHeight + Edge) };
        plate.SizeDelta = plate.SizeDelta with { Y = text.SizeDelta.Y };
        GetComponent<CanvasGroup>()!.Alpha = 1;
    }

    /// <summary>Stands still.</summary>
    public void InitNotAni(string value, float y)
    {
        Show(value, Color.White);
        stands = true;
        Transform.LocalScale = Vector3.One;
        Transform.Position = new(Screen.Width / 2f, y, 0);
        rise = new Tween().Wait(Still).Call(() => GameObject.Active = false).Real();
    }

    public void Init(string value, Color color, float time, bool below)
    {
        Show(value, color);
        isHigh = !GameLogic.InGame || WindowUI.CoversRun;
        if (isHigh && !below) Plate.AnchoredPosition = new(0, OverTitles);
        time *= Text1.RectTransform.SizeDelta.Y / Height;       // more to read
        (Transform.LocalPosition, Transform.LocalScale) = (below ? low : isHigh ? endpos : begin, new(.5f));       // older ones that make room downwards are not in its way
        var group = GetComponent<CanvasGroup>()!;
        rise = Transform.LocalMoveTo(below ? low : endpos, time).Ease(Ease.OutQuint)
            .With(new Tween().Wait(time * .7f).Then(group.FadeTo(0, time * .3f)))
            .With(Transform.ScaleTo(Vector3.One, time * .3f))
            .Call(() => GameObject.Active = false).Real();
    }
}
