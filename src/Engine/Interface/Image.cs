/*
 * Draws one rect of a canvas: a sprite, plain colour or the view of a camera. Draw settles colour,
 * texture coordinates, borders and mirroring once, then hands them to just one of several ways of
 * covering the rect, each of which sends quads or triangles to the Brushwork. Texture coordinates
 * are kept as left, upper, right, lower in X, Y, Z, W, while rects grow upwards from their lower
 * edge, so heights are counted from W towards Y. Borders use the same order of sides.
 */
using System;
using System.Numerics;

namespace Engine;

/// <summary>A sprite in a rect. One with borders keeps its corners; without a sprite it is plain colour.</summary>
public class Image : Graphic
{
    Camera? camera;

    public Sprite? Sprite { get; set; }
    /// <summary>Shows what it sees; that camera then leaves the screen.</summary>
    public Camera? Camera
    {
        get => camera;
        set
        {
            // The former camera is let go before the new one is tied to this image, so setting
            // null just unties it.
            if (camera) camera.Image = null;
            camera = value;
            if (camera) camera.Image = this;
        }
    }
    /// <summary>The way it grows while FillAmount goes from 0 to 1.</summary>
    public Fill Fill { get; set; }
    public float FillAmount { get; set; } = 1;
    /// <summary>Its sprite repeats at its own size.</summary>
    public bool Tiled { get; set; }
    /// <summary>Shows only this part of its sprite, in shares of it from the lower left.</summary>
    public Rect Part { get; set; } = new(0, 0, 1, 1);
    /// <summary>Mirrored about its pivot.</summary>
    public bool FlippedX, FlippedY;
    /// <summary>A colour for each corner, by its place and the whole rect; it is multiplied with Color.</summary>
    public Func<Vector2, Rect, Color>? Shade { get; set; }

    /// <summary>On the screen.</summary>
    internal Rect Place => RectTransform.Around(RectTransform.Rect, Canvas.ToScreen(RectTransform));

    public void SetNativeSize()
    {
        // Without a sprite there is no size to take, and the rect stays as it was.
        if (!Sprite) return;
        RectTransform.AnchorMax = RectTransform.AnchorMin;
        RectTransform.SizeDelta = Sprite.Size;
    }

    internal override void Draw(in Brushwork brush)
    {
        var rect = RectTransform.Rect;
        if (Camera)
        {
            // Only the camera and its place are handed on; Color, Sprite and Fill play no part
            // here.
            brush.Picture.Add(Camera, Place);
            return;
        }
        uint color = brush.Pack(Color);
        // FillAmount is stored as given and limited only here; with Fill.None it is ignored, so
        // even 0 shows the whole.
        float amount = Fill == Fill.None ? 1 : Math.Clamp(FillAmount, 0, 1);
        if (color == 0 || amount == 0) return;
        var texture = Sprite ? Sprite.Texture : GlyphAtlas.Plain;
        var uv = Sprite ? Sprite.Uv : texture.PlainUv;
        var border = Sprite ? Sprite.Border : default;
        if (Part != new Rect(0, 0, 1, 1))
        {
            // A Part of (0, 0, .5, .5) on coordinates (0, 0, 1, 1) gives (0, .5, .5, 1), the lower
            // left quarter.
            var all = uv;
            float U(float share) => all.X + (all.Z - all.X) * share;
            float V(float share) => all.W + (all.Y - all.W) * share;
            uv = new(U(Part.X), V(Part.Y + Part.Height), U(Part.X + Part.Width), V(Part.Y));
        }
        // The pivot is at 0 of this space: a rect from -30 to 70 comes to lie from -70 to 30.
        // Coordinates and borders swap sides with it, so each corner keeps its own border.
        if (FlippedX) (rect, uv, border) = (rect with { X = -rect.X - rect.Width }, new(uv.Z, uv.Y, uv.X, uv.W), new(border.Z, border.Y, border.X, border.W));
        if (FlippedY) (rect, uv, border) = (rect with { Y = -rect.Y - rect.Height }, new(uv.X, uv.W, uv.Z, uv.Y), new(border.X, border.W, border.Z, border.Y));

        // The first match wins: Shade passes over tiling, borders and a partial fill, tiling over
        // borders and fill, and a partial turn over borders.
        if (Shade != null) Shaded(brush, texture, rect, uv);
        else if (Tiled && Sprite) Tiles(brush, texture, rect, uv, color);
        else if (Fill == Fill.Clockwise && amount < 1) Pie(brush, texture, rect, uv, color, amount);
        else if (border != default) Frame(brush, texture, Grown(rect, amount, new(border.X + border.Z, border.Y + border.W)), uv, border, color);
        else if (amount == 1) brush.Quad(texture, rect, uv, color);
        else
        {
            // what has no borders is uncovered, not squeezed
            var part = Grown(rect, amount, default);
            float U(float x) => uv.X + (uv.Z - uv.X) * (x - rect.X) / rect.Width;
            float V(float y) => uv.W + (uv.Y - uv.W) * (y - rect.Y) / rect.Height;
            brush.Quad(texture, part, new(U(part.X), V(part.Y + part.Height), U(part.X + part.Width), V(part.Y)), color);
        }
    }

    Rect Grown(Rect r, float amount, Vector2 least)
    {
        if (amount == 1) return r;
        // With borders of 20 and 20, a rect 200 wide at .1 stays 40 wide instead of 20, so the
        // corners are not squeezed; it never exceeds the full rect.
        float w = Math.Min(r.Width, Math.Max(least.X, r.Width * amount)), h = Math.Min(r.Height, Math.Max(least.Y, r.Height * amount));
        return Fill switch
        {
            Fill.Right => r with { Width = w },
            Fill.Left => r with { X = r.X + r.Width - w, Width = w },
            Fill.Up => r with { Height = h },
            Fill.Down => r with { Y = r.Y + r.Height - h, Height = h },
            _ => r,
        };
    }

    /// <summary>From the lower left; the last ones are cut.</summary>
    void Tiles(in Brushwork brush, Texture texture, Rect r, Vector4 uv, uint color)
    {
        var size = Sprite!.Size;
        for (float y = 0; y < r.Height; y += size.Y)
            for (float x = 0; x < r.Width; x += size.X)
            {
                // A rect 250 wide with a sprite 100 wide gets tiles of 100, 100 and 50, the last
                // showing the left half of the sprite.
                float w = Math.Min(size.X, r.Width - x), h = Math.Min(size.Y, r.Height - y);
                brush.Quad(texture, new(r.X + x, r.Y + y, w, h), new(uv.X, uv.W + (uv.Y - uv.W) * h / size.Y, uv.X + (uv.Z - uv.X) * w / size.X, uv.W), color);
            }
    }

    void Shaded(in Brushwork brush, Texture texture, Rect r, Vector4 uv)
    {
        // The brush is passed in because a local function cannot capture an "in" parameter.
        uint Of(in Brushwork brush, float x, float y) => brush.Pack(Shade!(new(x, y), r) is var c ? new(c.R * Color.R, c.G * Color.G, c.B * Color.B, c.A * Color.A) : default);
        float right = r.X + r.Width, top = r.Y + r.Height;
        Vertex a = new(new(r.X, r.Y), new(uv.X, uv.W), Of(brush, r.X, r.Y)), b = new(new(right, r.Y), new(uv.Z, uv.W), Of(brush, right, r.Y)),
            c = new(new(right, top), new(uv.Z, uv.Y), Of(brush, right, top)), d = new(new(r.X, top), new(uv.X, uv.Y), Of(brush, r.X, top));
        brush.Triangle(texture, a, c, b);
        brush.Triangle(texture, a, d, c);
    }

    /// <summary>Nine parts: corners keep their size, or shrink together when the rect is too small for them.</summary>
    void Frame(in Brushwork brush, Texture texture, Rect r, Vector4 uv, Vector4 border, uint color)
    {
        // Borders of 20 and 20 in a width of 30 give k = .75: corners of 15 and an empty middle,
        // which Quad skips. The inner Max keeps a side without borders from dividing by zero.
        float k = Math.Min(1, Math.Min(r.Width / Math.Max(1, border.X + border.Z), r.Height / Math.Max(1, border.Y + border.W)));
        var size = Sprite!.Size;
        Span<float> x = [r.X, r.X + border.X * k, r.X + r.Width - border.Z * k, r.X + r.Width];
        Span<float> y = [r.Y, r.Y + border.W * k, r.Y + r.Height - border.Y * k, r.Y + r.Height];
        // k is left out here: a shrunken corner still shows its whole piece of the sprite.
        Span<float> u = [uv.X, uv.X + (uv.Z - uv.X) * border.X / size.X, uv.Z - (uv.Z - uv.X) * border.Z / size.X, uv.Z];
        Span<float> v = [uv.W, uv.W - (uv.W - uv.Y) * border.W / size.Y, uv.Y + (uv.W - uv.Y) * border.Y / size.Y, uv.Y];
        for (int j = 0; j < 3; j++)
            for (int i = 0; i < 3; i++)
                brush.Quad(texture, new(x[i], y[j], x[i + 1] - x[i], y[j + 1] - y[j]), new(u[i], v[j + 1], u[i + 1], v[j]), color);
    }

    /// <summary>A part of the whole turn, from the top.</summary>
    static void Pie(in Brushwork brush, Texture texture, Rect r, Vector4 uv, uint color, float amount)
    {
        Vertex At(Vector2 p) => new(new(r.X + r.Width * (p.X + 1) / 2, r.Y + r.Height * (p.Y + 1) / 2), new(uv.X + (uv.Z - uv.X) * (p.X + 1) / 2, uv.W + (uv.Y - uv.W) * (p.Y + 1) / 2), color);
        Vertex Rim(float turn)
        {
            var (x, y) = MathF.SinCos(turn * MathF.Tau);
            // Dividing by the larger part pushes the direction out to the edge of the square from
            // -1 to 1: a turn of .125 lands on (1, 1), the upper right corner.
            return At(new Vector2(x, y) / Math.Max(MathF.Abs(x), MathF.Abs(y)));
        }
        // The rim is straight only between corners, so each triangle ends at one. An amount of .5
        // gives three, ending at .125, .375 and .5.
        Span<float> corners = [0, .125f, .375f, .625f, .875f, 1];
        for (int i = 0; i < 5 && corners[i] < amount; i++)
            brush.Triangle(texture, At(default), Rim(Math.Min(corners[i + 1], amount)), Rim(corners[i]));
    }
}

public enum Fill { None, Right, Left, Up, Down, Clockwise }
