using System.Numerics;

namespace Engine;

/// <summary>What can be seen and touched on a canvas.</summary>
public abstract class Graphic : Component
{
    Color? color;

    /// <summary>What it has until somebody gives it another one.</summary>
    private protected virtual Color OwnColor => Color.White;

    /// <summary>At alpha 0 unseen, but still touched.</summary>
    public Color Color
    {
        get => color ?? OwnColor;
        set => color = value == OwnColor ? null : value;
    }

    /// <summary>Null: the usual one.</summary>
    public Material? Material { get; set; }
    public bool Touchable { get; set; } = true;
    /// <summary>This rect stays undrawn and lets touches through.</summary>
    public RectTransform? Hole { get; set; }

    /// <summary>Writes it down; without a window it never runs.</summary>
    internal abstract void Draw(in Brushwork brush);
}

/// <summary>Puts the quads of one graphic into a picture: place, clipping, hole and fading are applied here.</summary>
readonly struct Brushwork(Picture picture, Graphic graphic, in Matrix3x2 place, float alpha, Rect clip)
{
    readonly Matrix3x2 place = place;
    readonly bool straight = place.M11 == 1 && place.M22 == 1 && place.M12 == 0 && place.M21 == 0;
    readonly Rect hole = graphic.Hole ? graphic.Hole.RectIn(graphic.Transform) : default;

    public Picture Picture => picture;
    /// <summary>What the groups above leave of it.</summary>
    public float Alpha => alpha;

    public uint Pack(Color color) => Picture.Pack(color with { A = color.A * alpha });

    /// <summary>A rect in the graphic's space, on whole pixels when it stands straight.</summary>
    public void Quad(Texture texture, Rect r, Vector4 uv, uint lower, uint upper)
    {
        if (r.Width <= 0 || r.Height <= 0) return;
        if (hole.Width <= 0 || r.Cut(hole) is not { Width: > 0, Height: > 0 } gone)
        {
            Put(texture, r, uv, lower, upper);
            return;
        }
        float left = gone.X, right = gone.X + gone.Width, low = gone.Y, high = gone.Y + gone.Height;
        Part(texture, r, uv, lower, r.X, r.Y, r.X + r.Width, low);
        Part(texture, r, uv, lower, r.X, high, r.X + r.Width, r.Y + r.Height);
        Part(texture, r, uv, lower, r.X, low, left, high);
        Part(texture, r, uv, lower, right, low, r.X + r.Width, high);
    }

    public void Quad(Texture texture, Rect r, Vector4 uv, uint color) => Quad(texture, r, uv, color, color);

    void Part(Texture texture, Rect r, Vector4 uv, uint color, float x, float y, float x2, float y2)
    {
        if (x2 <= x || y2 <= y) return;
        float U(float at) => uv.X + (uv.Z - uv.X) * (at - r.X) / r.Width;
        float V(float at) => uv.W + (uv.Y - uv.W) * (at - r.Y) / r.Height;
        Put(texture, new(x, y, x2 - x, y2 - y), new(U(x), V(y2), U(x2), V(y)), color, color);
    }

    void Put(Texture texture, Rect r, Vector4 uv, uint lower, uint upper)
    {
        if (straight)
        {
            float x = Whole(r.X + place.M31), y = Whole(r.Y + place.M32), x2 = Whole(r.X + r.Width + place.M31), y2 = Whole(r.Y + r.Height + place.M32);
            if (!Seen(x, y, x2, y2)) return;
            if (lower == upper) Cut(ref x, ref y, ref x2, ref y2, ref uv);
            picture.Quad(texture, new(x, y), new(x2, y), new(x2, y2), new(x, y2), uv, lower, upper, graphic.Material, clip);
        }
        else picture.Quad(texture, At(r.X, r.Y), At(r.X + r.Width, r.Y), At(r.X + r.Width, r.Y + r.Height), At(r.X, r.Y + r.Height), uv, lower, upper, graphic.Material, clip);
    }

    /// <summary>A letter: it keeps its size, and its distance from the others of the text while that moves.</summary>
    public void Letter(Texture texture, Vector2 at, Vector2 size, Vector4 uv, uint lower, uint upper)
    {
        if (hole.Width > 0 || !straight)
        {
            Quad(texture, new(at.X, at.Y, size.X, size.Y), uv, lower, upper);
            return;
        }
        float x = Whole(at.X) + Whole(place.M31), y = Whole(at.Y) + Whole(place.M32);
        if (!Seen(x, y, x + size.X, y + size.Y)) return;
        picture.Quad(texture, new(x, y), new(x + size.X, y), new(x + size.X, y + size.Y), new(x, y + size.Y), uv, lower, upper, graphic.Material, clip);
    }

    /// <summary>A triangle from three points in the graphic's space with their places on the texture.</summary>
    public void Triangle(Texture texture, Vertex a, Vertex b, Vertex c) =>
        picture.Triangle(texture, a with { Position = At(a.Position.X, a.Position.Y) }, b with { Position = At(b.Position.X, b.Position.Y) }, c with { Position = At(c.Position.X, c.Position.Y) }, graphic.Material, clip);

    /// <summary>How far beside the game this may be seen.</summary>
    float Beside => clip.Width > Screen.Width ? Screen.Beside : 0;

    /// <summary>Pages beside the present one are not.</summary>
    bool Seen(float x, float y, float x2, float y2) => x < Screen.Width + Beside && x2 > -Beside && y < Screen.Height && y2 > 0;

    /// <summary>Only what lies on the screen: landscapes are much wider, and far corners cost the drawing more than near ones.</summary>
    void Cut(ref float x, ref float y, ref float x2, ref float y2, ref Vector4 uv)
    {
        float wide = (uv.Z - uv.X) / (x2 - x), high = (uv.W - uv.Y) / (y2 - y);
        float left = -Beside, right = Screen.Width + Beside;
        if (x < left) (uv.X, x) = (uv.X + (left - x) * wide, left);
        if (y < 0) (uv.W, y) = (uv.W + y * high, 0);
        if (x2 > right) (uv.Z, x2) = (uv.Z - (x2 - right) * wide, right);
        if (y2 > Screen.Height) (uv.Y, y2) = (uv.Y + (y2 - Screen.Height) * high, Screen.Height);
    }

    Vector2 At(float x, float y) => Vector2.Transform(new(x, y), place);

    static float Whole(float at) => System.MathF.Floor(at * Screen.Scale + .5f) / Screen.Scale;
}
