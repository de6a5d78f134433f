using System;

namespace Jix.UI;

/// <summary>Repeats its picture at its own size, as cloth does.</summary>
public sealed class TiledImage : Image { public TiledImage() => Tiled = true; }

/// <summary>Mirrors the picture beside it.</summary>
public sealed class UIFlip : Component
{
    bool m_Horizontal, m_Veritical;

    public bool horizontal { get => m_Horizontal; set { m_Horizontal = value; Show(true); } }
    public bool vertical { get => m_Veritical; set { m_Veritical = value; Show(true); } }

    protected override void OnEnable() => Show(true);
    protected override void OnDisable() => Show(false);

    void Show(bool on)
    {
        if (GetComponent<Image>() is { } image) (image.FlippedX, image.FlippedY) = (on && m_Horizontal, on && m_Veritical);
    }
}

/// <summary>Colours the picture beside it from one colour to another, along an angle.</summary>
public sealed class GradientAngle : Component
{
    public Color startColor = Color.White, endColor = Color.Black;
    public float angle, offset;

    protected override void OnEnable() { if (GetComponent<Image>() is { } image) image.Shade = At; }
    protected override void OnDisable() { if (GetComponent<Image>() is { } image) image.Shade = null; }

    /// <summary>The foot of the perpendicular from a point onto the line through another one with that slope.</summary>
    public static Vector2 GetProjectivePoint(Vector2 pLine, float k, Vector2 pOut)
    {
        if (k == 0) return new(pOut.X, pLine.Y);
        float x = (k * pLine.X + pOut.X / k + pOut.Y - pLine.Y) / (1 / k + k);
        return new(x, pOut.Y - (x - pOut.X) / k);
    }

    public Color At(Vector2 place, Rect r)
    {
        int quarter = (int)(angle / 90);
        bool odd = quarter % 2 == 1;
        float rest = angle - quarter * 90, k = MathF.Tan((odd ? 90 - rest : rest) * MathF.PI / 180);
        var corner = new Vector2(odd ? -r.Width / 2 : r.Width / 2, r.Height / 2);
        Vector2 from = GetProjectivePoint(default, k, corner), to = GetProjectivePoint(default, k, -corner);
        float whole = Vector2.Distance(from, to);
        var (first, second) = quarter % 4 > 1 ? (endColor, startColor) : (startColor, endColor);
        if (whole < .001f) return first;
        float t = Vector2.Distance(GetProjectivePoint(default, k, place - new Vector2(r.X + r.Width / 2, r.Y + r.Height / 2)), from) / whole + MathF.Abs(offset);
        // the far edge has the second colour, and does not begin again
        return Color.Lerp(first, second, t is > 0 and <= 1.0001f ? MathF.Min(t, 1) : t - MathF.Floor(t));
    }
}

/// <summary>The ground of a page. What is as wide as the game would go on beside it, so in a wider window it is a little narrower, and the land beside it is seen.</summary>
public sealed class PageGround : Component
{
    const float Narrower = 4;

    public GameObject Land, Edges;
    public RectTransform Ground;

    protected override void OnEnable() => Fit();
    protected override void Update() => Fit();

    void Fit()
    {
        bool wide = Screen.Beside > 0;
        if (Land.Active == wide) return;
        Land.Active = Edges.Active = wide;
        Ground.SizeDelta = new(wide ? -Narrower : 0, 0);
    }
}
