using System;
using System.Numerics;
using Engine;
using Raylib_cs;

/// <summary>Moving shadows in a mask of a quarter of the screen's size, which the room's picture is darkened by. It never darkens twice.</summary>
sealed class ShadowPass
{
    const int Width = Screen.Width / 4, Height = Screen.Height / 4;
    readonly Models models;
    readonly GlProgram soft = new("sprite.vs", "soft.fs");
    readonly GlQuads<Vertex> quads = new(4000, 2, 2, -4);
    readonly Vertex[] corners = new Vertex[4000 * 4];
    readonly uint target, mask;
    readonly Rect[] places = new Rect[128];
    Vector2 low, high;
    int n, fallen;

    public ShadowPass(Models models)
    {
        this.models = models;
        target = Gl.Target(Width, Height, PixelFormat.UncompressedR8G8B8A8, out mask);
    }

    public uint Mask => mask;

    /// <summary>The parts of the screen that have any, which may overlap.</summary>
    public ReadOnlySpan<Rect> Places => places.AsSpan(0, fallen);

    public void Draw(Picture picture, Theme light)
    {
        n = fallen = 0;
        foreach (ref readonly var pass in picture.Passes)
            if (pass.Kind == PassKind.Bodies)
                foreach (ref readonly var f in picture.Figures.Slice(pass.First, pass.Count)) Add(picture, f, light.Sun);
        Rlgl.EnableFramebuffer(target);
        Rlgl.Viewport(0, 0, Width, Height);
        Rlgl.ClearColor(0, 0, 0, 0);
        Rlgl.ClearScreenBuffers();
        quads.Upload(corners.AsSpan(0, n * 4));
        Gl.Paint();
        soft.Use();
        soft.Set("size", new Vector2(Screen.Width, Screen.Height));
        soft.Set("across", new Vector2(2f / Screen.Width, -1));
        quads.Draw(0, n);
        Rlgl.DisableFramebuffer();
    }

    /// <summary>Every larger shape is an ellipsoid; pushed along the sun's rays onto the floor it is an ellipse.</summary>
    void Add(Picture picture, in Figure f, Vector3 sun)
    {
        float air = 9;
        foreach (ref readonly var part in picture.Parts.Slice(f.Part, f.Parts)) air = MathF.Min(air, models.Of(part).Shapes.Low);
        // who flies or leaps has his shadow right below, where he will land
        bool flies = air + f.Place.Y > .12f;
        float sx = flies ? 0 : sun.X / sun.Y, sz = flies ? 0 : sun.Z / sun.Y;
        (low, high) = (f.Foot, f.Foot);
        foreach (ref readonly var part in picture.Parts.Slice(f.Part, f.Parts))
        {
            var shapes = models.Of(part).Shapes;
            var rows = picture.Joints.Slice(part.Row, part.Body.JointCount * 3);
            foreach (var (joint, middle, half) in shapes.Lumps)
            {
                Vector4 y = rows[joint * 3 + 1], x = rows[joint * 3] - y * sx, z = rows[joint * 3 + 2] - y * sz, q = new(middle, 1);
                var at = f.Foot + new Vector2(Vector4.Dot(x, q) - f.Place.Y * sx, (Vector4.Dot(z, q) - f.Place.Y * sz) * Picture.Sin - f.Place.Y * Picture.Cos) * f.Unit;
                Vector3 u = new Vector3(x.X, x.Y, x.Z) * half * f.Unit, v = new Vector3(z.X, z.Y, z.Z) * half * (f.Unit * Picture.Sin);
                float length = MathF.Sqrt(u.LengthSquared() + 6), slant = Vector3.Dot(u, v) / length, rise = MathF.Sqrt(MathF.Max(v.LengthSquared() + 6 - slant * slant, 1));
                Quad(at, new Vector2(length, slant) * 1.18f, new Vector2(0, rise) * 1.18f, 255, 0);
            }
        }
        // a soft pool under the feet, fainter under those who fly
        float r = f.Radius * 1.5f * f.Unit;
        Quad(f.Foot - new Vector2(0, f.Place.Y * Picture.Cos * f.Unit), new(r, 0), new(0, r * Picture.Sin), flies ? (byte)90 : (byte)230, 255);
        // a pixel of the mask is wide, and soft
        var place = new Rect(low.X - 6, low.Y - 6, high.X - low.X + 12, high.Y - low.Y + 12);
        if (fallen < places.Length) places[fallen++] = place;
        else places[0] = new(0, 0, Screen.Width, Screen.Height);
    }

    void Quad(Vector2 at, Vector2 x, Vector2 y, byte strength, byte pool)
    {
        if (n * 4 == corners.Length) return;
        uint color = (uint)(strength | pool << 8);
        var reach = Vector2.Abs(x) + Vector2.Abs(y);
        (low, high) = (Vector2.Min(low, at - reach), Vector2.Max(high, at + reach));
        var v = corners.AsSpan(n++ * 4, 4);
        v[0] = new(at - x - y, new(-1, -1), color);
        v[1] = new(at + x - y, new(1, -1), color);
        v[2] = new(at + x + y, new(1, 1), color);
        v[3] = new(at - x + y, new(-1, 1), color);
    }
}
