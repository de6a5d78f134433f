using System;
using System.Collections.Generic;

/// <summary>One short text: it rises and fades, also while the game is paused.</summary>
public sealed class TipsUICtrl : Component
{
    public Text Text1;

    /// <summary>Where windows are open, and in the camp, it lies over their titles if there is room.</summary>
    const float OverTitles = 510;
    const float Still = 2, Height = 54, Edge = 20, Widest = 560, Sides = 64, Gap = 4;
    static readonly Vector3 begin = new(0, 300, 0), endpos = new(0, 400, 0), Away = new(0, 9999, 0);
    Tween? rise;
    /// <summary>It has found its place.</summary>
    bool stands;
    /// <summary>From then on it goes with the next touch, so that it doesn't lie over what comes after.</summary>
    float read;

    public bool IsPlay => rise is { Running: true };
    public float Size => Plate.SizeDelta.Y;
    /// <summary>What it covers once it is there.</summary>
    public Rect Place => new(Transform.LocalPosition.X - Width / 2, Transform.LocalPosition.Y - Size / 2, Width, Size);
    float Width => MathF.Min(Text1.PreferredWidth, Widest) + Sides;
    RectTransform Plate => (RectTransform)Text1.Transform.Parent!;

    Vector3 Free(float wanted, IEnumerable<Rect> others)
    {
        Transform.LocalPosition = Away;     // it is not in its own way
        return new(0, FreePlace.Find(Transform.Parent!, new(Width, Size), wanted, others), 0);
    }

    /// <summary>Makes room for a newer one below it.</summary>
    public void GiveWay(float size)
    {
        if (IsPlay && !stands) Plate.AnchoredPosition += new Vector2(0, size + Gap);
    }

    void Show(string value, Color color)
    {
        rise?.Kill();
        stands = false;
        read = float.PositiveInfinity;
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
    public void InitNotAni(string value, float y, IEnumerable<Rect> others)
    {
        Show(value, Color.White);
        stands = true;
        (Transform.LocalPosition, Transform.LocalScale) = (Free(y, others), Vector3.One);
        rise = new Tween().Wait(Still).Call(() => GameObject.Active = false).Real();
    }

    public void Init(string value, Color color, float time, IEnumerable<Rect> others)
    {
        Show(value, color);
        stands = !GameLogic.InGame || WindowUI.CoversRun;
        time *= Text1.RectTransform.SizeDelta.Y / Height;       // more to read
        (Transform.LocalPosition, Transform.LocalScale) = (stands ? Away : begin, new(.5f));
        if (stands) read = Time.Real + time * .25f;
        var group = GetComponent<CanvasGroup>()!;
        // it looks for its place once everybody has heard the news, and shows what is new
        rise = new Tween().Call(() => { if (stands) Transform.LocalPosition = Free(OverTitles, others); })
            .Then(stands ? new Tween().Wait(time) : Transform.LocalMoveTo(endpos, time).Ease(Ease.OutQuint))
            .With(new Tween().Wait(time * .7f).Then(group.FadeTo(0, time * .3f)))
            .With(Transform.ScaleTo(Vector3.One, time * .3f))
            .Call(() => GameObject.Active = false).Real();
    }

    protected override void Update()
    {
        if (Time.Real < read || Input.Touches is not [{ Phase: TouchPhase.Began }, ..]) return;
        read = float.PositiveInfinity;
        rise?.Kill();
        rise = GetComponent<CanvasGroup>()!.FadeTo(0, .15f).Call(() => GameObject.Active = false).Real();
    }
}
