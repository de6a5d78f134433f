using System;
using System.Numerics;
using System.Runtime.InteropServices;
using Engine;
using Raylib_cs;

/// <summary>
/// Floor that hurts the hero is red and has a rim, floor that helps him is blue. They are drawn as distances into a mask of a quarter of the screen's size,
/// of which the largest counts: so signs that overlap become one shape with one rim, and none is darker where another lies.
/// </summary>
sealed class SignPass
{
    [StructLayout(System.Runtime.InteropServices.LayoutKind.Sequential)]
    record struct Corner(Vector2 At, Vector4 Ends, Vector3 Reach);

    const int Width = Screen.Width / 4, Height = Screen.Height / 4, Most = 512;
    /// <summary>Pixels beyond its edge that a sign still writes; and those in which it ends that lies over a figure.</summary>
    const float Edge = 12, Fades = 40;
    readonly GlProgram measure = new("sign.vs", "sign.fs"), paint = new("quad.vs", "signs.fs");
    readonly GlQuads<Corner> quads = new(Most, 2, 4, 3);
    readonly GlMesh square = GlMesh.Square();
    readonly Corner[] corners = new Corner[Most * 4];
    readonly Rect[] places = new Rect[Most];
    readonly uint target, mask;
    int count;

    public SignPass() => target = Gl.Target(Width, Height, PixelFormat.UncompressedR8G8B8A8, out mask);

    /// <summary>Measures the signs of a new picture.</summary>
    public void Begin(Picture picture)
    {
        count = 0;
        if (picture.Signs.Length == 0 || picture.Ground is not { } ground) return;
        // inside the walls
        float unit = Screen.Height / 2f / picture.Size;
        var middle = new Vector2(Screen.Width / 2f + (ground.Middle.X - picture.Eye.X) * unit, Screen.Height / 2f + View.Up(ground.Middle - picture.Eye) * unit);
        var half = new Vector2(ground.Cells.X / 2, ground.Cells.Y / 2 * Room.CellZ * Picture.Sin) * unit;
        float front = Room.Front * Picture.Sin * unit;
        var room = new Rect(middle.X - half.X, middle.Y - half.Y - front, half.X * 2, half.Y * 2 + front);

        int n = Math.Min(picture.Signs.Length, Most);
        for (int i = 0; i < n; i++)
        {
            var (from, to, radius, full, helps) = picture.Signs[i];
            float wide = radius + Edge, high = wide * Picture.Sin;
            var (low, top) = (Vector2.Min(from, to) - new Vector2(wide, high), Vector2.Max(from, to) + new Vector2(wide, high));
            var ends = new Vector4(from.X, from.Y / Picture.Sin, to.X, to.Y / Picture.Sin);
            for (int k = 0; k < 4; k++) corners[i * 4 + k] = new(new(k is 1 or 2 ? top.X : low.X, k > 1 ? top.Y : low.Y), ends, new(radius, full, helps ? 1 : 0));
            Join(new Rect(low.X, low.Y, top.X - low.X, top.Y - low.Y).Cut(room));
        }
        quads.Upload(corners.AsSpan(0, n * 4));
        Rlgl.EnableFramebuffer(target);
        Rlgl.Viewport(0, 0, Width, Height);
        Rlgl.ClearColor(0, 0, 0, 0);
        Rlgl.ClearScreenBuffers();
        Gl.Paint();
        const int One = 1, Largest = 0x8008;
        Rlgl.SetBlendFactors(One, One, Largest);
        Rlgl.SetBlendMode(BlendMode.Custom);
        measure.Use();
        measure.Set("size", new Vector2(Screen.Width, Screen.Height));
        measure.Set("tilt", Picture.Sin);
        quads.Draw(0, n);
        Rlgl.DisableFramebuffer();
    }

    /// <summary>Places that overlap become one: no pixel is painted twice.</summary>
    void Join(Rect place)
    {
        if (place.Width <= 0 || place.Height <= 0) return;
        for (int i = 0; i < count; i++)
        {
            var other = places[i];
            if (place.Cut(other) is not { Width: > 0, Height: > 0 }) continue;
            float x = Math.Min(place.X, other.X), y = Math.Min(place.Y, other.Y);
            place = new(x, y, Math.Max(place.X + place.Width, other.X + other.Width) - x, Math.Max(place.Y + place.Height, other.Y + other.Height) - y);
            places[i] = places[--count];
            i = -1;
        }
        places[count++] = place;
    }

    /// <summary>For what is thin where the floor hurts.</summary>
    public void Mask(GlProgram program, int slot)
    {
        program.Set("hurts", count > 0 ? 1f : 0f);
        program.Texture("mask", slot, mask);
    }

    /// <summary>A narrow one lies under whoever stands in it: around him it is drawn again, over him and over what hides him.</summary>
    public void Over(Picture picture, int figure, RoomPicture room, Area area)
    {
        const float Narrow = 1.2f, Body = .3f;
        var (foot, unit) = (picture.Figures[figure].Foot, picture.Figures[figure].Unit);
        Vector2 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var (from, to, radius, _, helps) in picture.Signs)
        {
            var way = to - from;
            var at = from + way * Math.Clamp(Vector2.Dot(foot - from, way) / Math.Max(way.LengthSquared(), 1), 0, 1);      // of a lane only what is at his feet
            if (helps || radius > Narrow * unit || Vector2.Distance(foot, at) > radius + Body * unit) continue;
            var reach = new Vector2(1, Picture.Sin) * (radius + Edge);
            (low, high) = (Vector2.Min(low, at - reach), Vector2.Max(high, at + reach));
        }
        // once: he is still seen where many overlap
        if (low.X < high.X) Draw(room, area, new(low.X - Fades, low.Y - Fades, high.X - low.X + 2 * Fades, high.Y - low.Y + 2 * Fades), new(low, high.X, high.Y));
    }

    /// <param name="over">The corners of a place where it lies over the figures; around that it fades.</param>
    public void Draw(RoomPicture room, Area area, Rect clip, Vector4 over = default)
    {
        if (count == 0) return;
        Gl.Paint();
        paint.Use();
        paint.Set("place", over);
        paint.Set("fades", Fades);
        paint.Set("uvMap", new Vector4(1, 1, 0, 0));
        paint.Texture("mask", 0, mask);
        room.Depth(paint, 1, area);
        Rlgl.EnableScissorTest();
        foreach (var place in places.AsSpan(0, count))
        {
            var seen = clip.Width > 0 ? place.Cut(clip) : place;
            if (seen.Width <= 0 || seen.Height <= 0) continue;
            area.Scissor(seen);
            square.Draw();
        }
        if (clip.Width > 0) area.Scissor(clip);
        else Rlgl.DisableScissorTest();
    }
}
