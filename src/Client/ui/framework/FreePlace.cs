using System;
using System.Collections.Generic;
using System.Linq;

/// <summary>Finds where a message covers nothing that is read or pressed now.</summary>
static class FreePlace
{
    const float Step = 6, Gap = 4, Top = 600, Foot = -460;

    /// <summary>The height of its middle below the parent, as near to the wanted one as there is room.</summary>
    /// <param name="taken">Other messages that have just come.</param>
    public static float Find(Transform parent, Vector2 size, float wanted, IEnumerable<Rect> taken)
    {
        var leaving = WindowMediator.Leaving;
        var seen = Host.Visible.OfType<Graphic>().Where(one => !Up(one).Any(leaving.Contains)).ToList();
        // a page or a window covers what lies behind it; but what a battle tells is read through it
        if (GameLogic.InGame) seen.RemoveAll(IsPage);
        else seen.RemoveRange(0, seen.FindLastIndex(IsPage) + 1);
        var full = seen.Where(one => one is Text { Value: not "" } || IsPressed(one)).Select(one => Covers(one, parent)).Concat(taken).ToList();
        var (width, height) = (size.X + 2 * Gap, size.Y + 2 * Gap);
        return Enumerable.Range(0, (int)((Top - Foot) / Step)).Select(i => Top - i * Step).OrderBy(y => MathF.Abs(y - wanted))
            .MinBy(y => full.Sum(one => one.Cut(new(-width / 2, y - height / 2, width, height)) is var both ? both.Width * both.Height : 0));
    }

    static bool IsPage(Graphic one) => one is Image && one.RectTransform.Rect is { Width: >= 720, Height: >= 1280 };

    static Rect Covers(Graphic one, Transform parent)
    {
        var rect = one.RectTransform.RectIn(parent);
        if (one is not Text text || rect.Width > 0) return rect;
        // it is as wide as its letters
        var (width, height) = (text.PreferredWidth, text.PreferredHeight);
        return new(rect.X - width / 2, rect.Y + (rect.Height - height) / 2, width, height);
    }

    static bool IsPressed(Graphic one) => Up(one).Any(node => node.GetComponent<Button>() is not null);

    static IEnumerable<Transform> Up(Graphic one)
    {
        for (var node = one.Transform; node is not null; node = node.Parent) yield return node;
    }
}
