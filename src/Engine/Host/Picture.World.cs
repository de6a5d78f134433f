using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

// The world's part of the picture: what the battle camera sees, sorted and projected.
public sealed partial class Picture
{
    /// <summary>How far the camera looks down, and how far figures lean back so that their faces meet it.</summary>
    public const float Pitch = 54.4f, Lean = 20;
    public static readonly float Sin = MathF.Sin(Pitch * MathF.PI / 180), Cos = MathF.Cos(Pitch * MathF.PI / 180);

    static readonly Picture shown = new();
    static readonly List<Component> visible = [];

    /// <summary>Something that is drawn, in its place in the order. Effects come as ready quads, one item for the floor and one for the air.</summary>
    readonly record struct Item(Renderer Renderer, Quads? Quads, int First, int Count);

    readonly Brush floor = new(), air = new();
    Item[] items = new Item[1024];
    long[] order = new long[1024];
    int itemCount, waiting;
    Lens battle;

    /// <summary>What is in sight now, written into the one picture.</summary>
    internal static Picture Make()
    {
        shown.Clear();
        shown.Ground = Engine.Ground.Plan();
        if (Camera.Battle is { } camera)
        {
            (shown.Eye, shown.Size) = (camera.Transform.Position, camera.Size);
            if (shown.Ground is not null) shown.Add(PassKind.Ground, 0, 1);
            shown.Sort(camera, camera.Lens, paint: true);
            shown.battle = camera.Lens;
            int front = Array.IndexOf(Renderer.SortingLayers, Renderer.Front.Layer) + 1;
            while (front > 0 && shown.waiting > 0 && shown.order[shown.waiting - 1] >> 56 >= front) shown.waiting--;
            shown.Draw(shown.battle, PassKind.Bodies, Screen.Open, 0, shown.waiting);
        }
        Canvas.DrawAll(shown);
        shown.DrawFront();
        return shown;
    }

    /// <summary>What flies over the canvases that have been drawn so far.</summary>
    internal void DrawFront()
    {
        if (waiting < itemCount) Draw(battle, PassKind.Bodies, Screen.Open, waiting, itemCount);
        waiting = itemCount;
    }

    /// <summary>What is in sight, back to front; nothing is painted for it.</summary>
    internal static IReadOnlyList<Component> Visible
    {
        get
        {
            visible.Clear();
            if (Camera.Battle is { } camera)
            {
                shown.Sort(camera, camera.Lens, paint: false);
                for (int i = 0; i < shown.itemCount; i++) visible.Add(shown.items[shown.order[i] & 0xffff].Renderer);
            }
            Canvas.See(visible);
            return visible;
        }
    }

    /// <summary>A body, effect or sprite below a rect: drawn lit, between the images, at its place on the screen.</summary>
    internal void Add(Renderer renderer, Rect clip = default, float alpha = 1)
    {
        if (renderer is BodyRenderer { Body: null }) return;
        var main = renderer.Transform.Carrier(out _);
        if (main is not null && renderer is BodyRenderer) return;
        var at = (main ?? renderer).Transform.Position;
        var lens = new Lens(at, new(at.X, at.Y), 1);
        if (renderer is BodyRenderer b) b.Hung.Clear();
        if (renderer is BodyRenderer) foreach (var other in Renderer.All) if (other is BodyRenderer o && o != renderer && o.Transform.Carrier(out _) == renderer) ((BodyRenderer)renderer).Hung.Add(o);
        var (items, below, above) = (itemCount, floor.Quads.Count, air.Quads.Count);        // others may still wait
        Add(renderer, lens, paint: true, main);
        Array.Sort(order, items, itemCount - items);
        Draw(lens, PassKind.Portraits, clip, items, itemCount, alpha);
        (itemCount, floor.Quads.Count, air.Quads.Count) = (items, below, above);
    }

    /// <summary>What a camera sees, inside a part of the screen: also the room, unless the battle camera shows it.</summary>
    internal void Add(Camera camera, Rect on)
    {
        var lens = camera.Lens;
        bool room = Ground is not null && Camera.Battle is null;
        if (room)
        {
            // it is drawn as for the whole screen, and only this part is let through
            var off = (new Vector2(Screen.Width, Screen.Height) / 2 - lens.Middle) / lens.Unit;
            (Eye, Size) = (lens.Eye + new Vector3(off.X, 0, off.Y / Sin), Screen.Height / 2f / lens.Unit);
            Add(PassKind.Ground, 0, 1, clip: on);
        }
        Sort(camera, lens, paint: true);
        Draw(lens, room ? PassKind.Bodies : PassKind.Portraits, on, 0, itemCount);
        if (room) Canvas.DrawWorld(this, on);
    }

    void Sort(Camera camera, in Lens lens, bool paint)
    {
        itemCount = floor.Quads.Count = air.Quads.Count = 0;
        var all = Renderer.All;
        foreach (var r in all) if (r is BodyRenderer b) b.Hung.Clear();
        foreach (var r in all)
        {
            if ((1 << r.GameObject.Layer & camera.Layers) == 0 || r is BodyRenderer { Still: true } or BodyRenderer { Body: null }) continue;
            var main = r.Transform.Carrier(out bool inCanvas);
            if (inCanvas) continue;
            if (main is not null && r is BodyRenderer hung) main.Hung.Add(hung);
            else Add(r, lens, paint, main);
        }
        Array.Sort(order, 0, itemCount);
        waiting = itemCount;
    }

    void Add(Renderer r, in Lens lens, bool paint, BodyRenderer? main)
    {
        var at = r.Transform.Position;
        int layer = Math.Max(0, Array.IndexOf(Renderer.SortingLayers, r.SortingLayer)) + 1;
        float depth = (at - lens.Eye).Z * Cos - (at - lens.Eye).Y * Sin;
        if (r is BodyRenderer b)
        {
            if (!lens.Sees(at, (b.Body!.Height + b.Body.Radius) * r.Transform.WorldScale.Y + 1)) return;
            Push(new(r, null, 0, 0), layer, depth);
            if (!paint || b.Ring.A <= 0 || Marks.Glow is not { } glow || Marks.Circle is not { } circle) return;
            int first = floor.Quads.Count;
            floor.Begin(lens, r, null);
            // what one sees of a figure leans back, so does the middle of its ring
            var middle = new Vector3(0, 0, b.Body.Radius * .24f);
            floor.Upright(r);
            floor.Flat(glow, middle, b.Body.Radius * 2, b.Ring with { A = b.Ring.A * .55f }, .5f);
            floor.Flat(circle, middle, b.Body.Radius * 1.32f, b.Ring with { A = b.Ring.A * .9f }, .2f);
            Push(new(r, floor.Quads, first, floor.Quads.Count - first), 0, depth);
        }
        else if (r is Effect e && paint)
        {
            int below = floor.Quads.Count, above = air.Quads.Count;
            floor.Begin(lens, r, main);
            air.Begin(floor);
            e.Paint(floor, air);
            if (floor.Quads.Count > below) Push(new(r, floor.Quads, below, floor.Quads.Count - below), 0, depth);
            if (air.Quads.Count > above) Push(new(r, air.Quads, above, air.Quads.Count - above), layer, depth);
        }
        else if (r is not SpriteRenderer || lens.Sees(at, r.Transform.WorldScale.X * 2 + 1)) Push(new(r, null, 0, 0), layer, depth);
    }

    /// <summary>One number holds layer, order, distance and place in the list, so that equal ones never change places.</summary>
    void Push(in Item item, int layer, float depth)
    {
        if (itemCount == 0xffff) return;
        if (itemCount == items.Length)
        {
            Array.Resize(ref items, itemCount * 2);
            Array.Resize(ref order, itemCount * 2);
        }
        long rank = Math.Clamp(item.Renderer.SortingOrder, short.MinValue, short.MaxValue) + 32768;
        long near = (long)(Math.Clamp(2048 - depth, 0, 4095) * 4096);
        order[itemCount] = (long)layer << 56 | rank << 40 | near << 16 | (uint)itemCount;
        items[itemCount++] = item;
    }

    void Draw(in Lens lens, PassKind bodies, Rect clip, int first, int end, float alpha = 1)
    {
        int found = -1;
        for (int i = first; i < end; i++)
        {
            ref readonly var item = ref items[order[i] & 0xffff];
            if (item.Quads is { } quads)
            {
                var material = bodies != PassKind.Bodies ? null : quads == floor.Quads ? Material.OnFloor : floor.SignCount > 0 && item.Renderer is Effect { Yields: true } ? Material.OverFloor : null;
                Copy(quads, item.First, item.Count, clip, material);
            }
            else if (item.Renderer is BodyRenderer b)
            {
                if (b.Found && bodies == PassKind.Bodies) found = figureCount;
                Draw(b, lens, bodies, clip, alpha);
            }
            else
            {
                int own = air.Quads.Count;        // behind those of effects that are still to be drawn
                air.Begin(lens, item.Renderer, item.Renderer.Transform.Carrier(out _));
                item.Renderer.Put(air, lens);
                Copy(air.Quads, own, air.Quads.Count - own, clip);
                air.Quads.Count = own;
            }
        }
        if (found >= 0) Add(PassKind.Found, found, 1, null, null, clip);
    }

    void Copy(Quads from, int first, int count, Rect clip, Material? material = null)
    {
        if (count == 0) return;
        while (vertexCount + count * 4 > vertices.Length) Array.Resize(ref vertices, vertices.Length * 2);
        from.Vertices.AsSpan(first * 4, count * 4).CopyTo(vertices.AsSpan(vertexCount));
        // sprites of one effect nearly always share a texture
        for (int i = first, last = first + count; i < last;)
        {
            var page = from.Pages[i];
            int start = i;
            while (i < last && ReferenceEquals(from.Pages[i], page)) i++;
            Add(PassKind.Sprites, vertexCount / 4 + start - first, i - start, page, material, clip);
        }
        vertexCount += count * 4;
    }

    void Draw(BodyRenderer b, in Lens lens, PassKind kind, Rect clip, float alpha)
    {
        if (figureCount == figures.Length) Array.Resize(ref figures, figureCount * 2);
        var at = b.Transform.Position;
        int part = partCount;
        Put(b, at);
        foreach (var hung in b.Hung) Put(hung, at);
        // one that an image shows as well is drawn twice, in two sizes
        int id = kind == PassKind.Portraits && lens.Unit != 1 ? -b.Id : b.Id;
        figures[figureCount] = new(id, at, lens.ToScreen(at), lens.Unit, b.Body!.Radius * b.Width, b.SortingOrder >= 100, part, partCount - part,
            b.Flash, b.Coat, b.Outline with { A = b.Color.A * b.Alpha * alpha });
        Add(kind, figureCount++, 1, null, null, clip);
    }

    void Put(BodyRenderer b, Vector3 from)
    {
        int rows = b.Body!.JointCount * 3;
        if (jointCount + rows > joints.Length) Array.Resize(ref joints, joints.Length * 2);
        if (partCount == parts.Length) Array.Resize(ref parts, partCount * 2);
        parts[partCount++] = new(b.Body, b.Skin, jointCount);
        b.Write(joints.AsSpan(jointCount, rows), from);
        jointCount += rows;
    }
}

/// <summary>From the world to pixels: the eye lies in the middle.</summary>
readonly record struct Lens(Vector3 Eye, Vector2 Middle, float Unit)
{
    public Vector2 ToScreen(Vector3 p)
    {
        p -= Eye;
        return Middle + new Vector2(p.X, p.Y * Picture.Cos + p.Z * Picture.Sin) * Unit;
    }

    public Vector2 Turn(Vector3 way) => new Vector2(way.X, way.Y * Picture.Cos + way.Z * Picture.Sin) * Unit;

    public bool Sees(Vector3 at, float reach)
    {
        var p = ToScreen(at);
        reach *= Unit;
        return p.X > -reach - Screen.Beside && p.X < Screen.Width + reach + Screen.Beside && p.Y > -reach && p.Y < Screen.Height + reach;
    }
}

/// <summary>Sprites on their way into a picture.</summary>
sealed class Quads
{
    public Vertex[] Vertices = new Vertex[4 * 1024];
    public Texture[] Pages = new Texture[1024];
    public int Count;

    /// <summary>Corners from the lower left against the clock.</summary>
    public void Add(Sprite sprite, Vector2 a, Vector2 b, Vector2 c, Vector2 d, uint color, float left = 0, float right = 1)
    {
        if (color == 0) return;
        if (Count == Pages.Length)
        {
            Array.Resize(ref Pages, Count * 2);
            Array.Resize(ref Vertices, Count * 8);
        }
        var uv = sprite.Uv;
        float l = uv.X + (uv.Z - uv.X) * left, r = uv.X + (uv.Z - uv.X) * right;
        var v = Vertices.AsSpan(Count * 4, 4);
        v[0] = new(a, new(l, uv.W), color);
        v[1] = new(b, new(r, uv.W), color);
        v[2] = new(c, new(r, uv.Y), color);
        v[3] = new(d, new(l, uv.Y), color);
        Pages[Count++] = sprite.Texture;
    }

    /// <summary>By its middle and its half axes.</summary>
    public void Add(Sprite sprite, Vector2 middle, Vector2 x, Vector2 y, uint color) => Add(sprite, middle - x - y, middle + x - y, middle + x + y, middle - x + y, color);
}
