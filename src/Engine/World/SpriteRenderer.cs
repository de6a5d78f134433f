/*
 * Turns a single sprite, a line of places and a moving node's trail into quads on the screen. Each
 * class overrides Put, which leaves without drawing if there is no usable sprite and otherwise
 * adds to the brush's Quads. The sprite is placed through the space that the brush was begun with,
 * while line and trail take world places straight through the lens. The trail also records its
 * places in Put, so it grows only when it is drawn.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

public sealed class SpriteRenderer : Renderer
{
    public Sprite? Sprite { get; set; }
    /// <summary>
    /// Full width and height before the scales of the node and its parents; Put halves them, as the
    /// quad is given by its half axes.
    /// </summary>
    public Vector2 Size { get; set; } = Vector2.One;
    /// <summary>Turned as its node is; else to the camera.</summary>
    public bool Turned { get; set; }

    internal override void Put(Brush brush, in Lens lens)
    {
        if (Sprite is not { } sprite || !sprite) return;
        var m = Upright();
        Vector3 x = new(m.M11, m.M12, m.M13), y = new(m.M21, m.M22, m.M23);
        // Turned projects the node's axes, so the sprite tilts with them; otherwise only their
        // lengths count and it stands square to the screen.
        var (right, up) = Turned ? (lens.Turn(x), lens.Turn(y)) : (new Vector2(x.Length(), 0) * lens.Unit, new Vector2(0, y.Length()) * lens.Unit);
        brush.Quads.Add(sprite, brush.At(default), right * Size.X / 2, up * Size.Y / 2, Picture.Pack(Color, Light));
    }
}

/// <summary>A line through places in the world.</summary>
public sealed class LineRenderer : Renderer
{
    public Sprite? Sprite { get; set; }
    /// <summary>
    /// Places in the world: the node's own position and turn have no part in it.
    /// </summary>
    public List<Vector3> Points { get; } = [];
    public float Width { get; set; } = .1f;
    /// <summary>How often the sprite comes along the line, and how far it has moved on.</summary>
    public float Tiles { get; set; } = 1;
    /// <summary>
    /// Counted in tiles and subtracted, so a growing value moves the pattern towards the last
    /// point.
    /// </summary>
    public float Offset { get; set; }

    internal override void Put(Brush brush, in Lens lens)
    {
        if (Sprite is not { } sprite || !sprite || Points.Count < 2) return;
        float length = 0, done = 0;
        // The whole length comes first, because each piece takes its share of the tiles by it.
        for (int i = 1; i < Points.Count; i++) length += Vector3.Distance(Points[i - 1], Points[i]);
        if (length <= 0) return;
        uint color = Picture.Pack(Color, Light);
        for (int i = 1; i < Points.Count; i++)
        {
            float part = Vector3.Distance(Points[i - 1], Points[i]);
            if (part <= 0) continue;
            Vector2 a = lens.ToScreen(Points[i - 1]), way = lens.ToScreen(Points[i]) - a;
            // Too short on the screen to have a direction, but its length still counts, or the
            // pattern would jump.
            if (way.LengthSquared() < .0001f) { done += part; continue; }
            var side = Vector2.Normalize(new(-way.Y, way.X)) * (Width / 2 * lens.Unit);
            // cut where the sprite begins anew
            float u = done / length * Tiles - Offset, end = (done + part) / length * Tiles - Offset, first = u;
            while (u < end - 1e-4f)
            {
                // From u 1.5 to end 2.25 there are two quads: the sprite's .5 to 1, then its 0 to
                // .25. The small addition lets a u just under a whole number count as the next
                // tile, not as a hair-thin rest.
                float tile = MathF.Floor(u + 1e-4f), next = MathF.Min(tile + 1, end);
                Vector2 from = a + way * ((u - first) / (end - first)), to = a + way * ((next - first) / (end - first));
                brush.Quads.Add(sprite, from - side, to - side, to + side, from + side, color, MathF.Max(0, u - tile), next - tile);
                u = next;
            }
            done += part;
        }
    }
}

/// <summary>A ribbon behind its node.</summary>
public sealed class TrailRenderer : Renderer
{
    const int Most = 64;
    /// <summary>
    /// A ring: last is the newest place, and the count - 1 before it are older. When it is full,
    /// the oldest is overwritten.
    /// </summary>
    readonly (Vector3 At, float When)[] points = new (Vector3, float)[Most];
    int last, count;

    public Sprite? Sprite { get; set; }
    /// <summary>How long a place stays, in seconds.</summary>
    public float Time { get; set; } = .3f;
    public float StartWidth { get; set; } = .2f;
    public float EndWidth { get; set; }
    public void Clear() => count = 0;

    private protected override void Switched(bool on)
    {
        // Emptied on every switch, so that no ribbon stretches from where the node was before.
        base.Switched(on);
        Clear();
    }

    internal override void Put(Brush brush, in Lens lens)
    {
        float now = Engine.Time.Now;
        var at = Transform.Position;
        // A new place only after more than .05 units, so a node at rest lets its ribbon run out.
        if (count == 0 || Vector3.DistanceSquared(points[last].At, at) > .0025f)
        {
            last = (last + 1) % Most;
            points[last] = (at, now);
            count = Math.Min(count + 1, Most);
        }
        while (count > 0 && now - points[(last + Most - count + 1) % Most].When > Time) count--;
        // Comes after recording and expiry, so the places are kept up even without a sprite.
        if (Sprite is not { } sprite || !sprite || count == 0) return;
        uint color = Picture.Pack(Color, Light);
        // Starts at the node itself, which may have moved on a little from the newest place.
        var (a, sideA, shareA) = (lens.ToScreen(at), Vector2.Zero, 0f);
        for (int i = 0; i < count; i++)
        {
            var (place, when) = points[(last + Most - i) % Most];
            var b = lens.ToScreen(place);
            var way = a - b;
            // Too close on the screen for a direction: a stays, and the next place joins straight
            // to it.
            if (way.LengthSquared() < .01f) continue;
            float share = Math.Clamp((now - when) / Time, 0, 1);
            var across = Vector2.Normalize(new(-way.Y, way.X)) * lens.Unit / 2;
            if (sideA == Vector2.Zero) sideA = across * StartWidth;
            // Width goes by age: from .2 to 0 it is .1 at half the Time. This side is the next
            // quad's start, so the pieces meet without gaps.
            var sideB = across * (StartWidth + (EndWidth - StartWidth) * share);
            // the sprite's right end lies at the node
            brush.Quads.Add(sprite, b - sideB, a - sideA, a + sideA, b + sideB, color, 1 - share, 1 - shareA);
            (a, sideA, shareA) = (b, sideB, share);
        }
    }
}
