using System;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A shape on the ground between two heights: a point, a line or a rectangle, rounded by a radius.
/// On the ground X is x and Y is z.</summary>
internal struct Footprint
{
    [InlineArray(4)] struct Four { Vector2 first; }

    Four corners;       // against the clock
    int count;

    public float Radius, Low, High;
    public Vector2 Min, Max;

    [UnscopedRef] public readonly ReadOnlySpan<Vector2> Corners => MemoryMarshal.CreateReadOnlySpan(in corners[0], count);

    static Vector2 Ground(Vector3 v) => new(v.X, v.Z);

    public static Footprint Round(Vector3 a, Vector3 b, float radius)
    {
        var s = new Footprint { Radius = radius, Low = Math.Min(a.Y, b.Y) - radius, High = Math.Max(a.Y, b.Y) + radius, count = 1 };
        s.corners[0] = Ground(a);
        if (Vector2.DistanceSquared(Ground(a), Ground(b)) > 1e-8f) s.corners[s.count++] = Ground(b);
        s.Bound();
        return s;
    }

    public static Footprint Box(Vector3 center, Vector3 half, Quaternion turn)
    {
        var s = new Footprint { Low = center.Y - half.Y, High = center.Y + half.Y, count = 4 };
        var forward = Ground(Vector3.Transform(Vector3.UnitZ, turn));
        forward = forward.LengthSquared() < 1e-8f ? Vector2.UnitY : Vector2.Normalize(forward);
        Vector2 at = Ground(center), z = forward * half.Z, x = new Vector2(forward.Y, -forward.X) * half.X;
        s.corners[0] = at - x - z;
        s.corners[1] = at + x - z;
        s.corners[2] = at + x + z;
        s.corners[3] = at - x + z;
        s.Bound();
        return s;
    }

    void Bound()
    {
        (Min, Max) = (corners[0], corners[0]);
        for (int i = 1; i < count; i++) (Min, Max) = (Vector2.Min(Min, corners[i]), Vector2.Max(Max, corners[i]));
        Min -= new Vector2(Radius);
        Max += new Vector2(Radius);
    }

    /// <summary>All the ways by which the mover could go to touch the target, as an outline against the clock.
    /// It is rounded by both radii.</summary>
    public static int Between(in Footprint target, in Footprint mover, Span<Vector2> outline)
    {
        ReadOnlySpan<Vector2> p = target.Corners, q = mover.Corners;
        int i = 0, j = 0;
        for (int k = 1; k < p.Length; k++) if (p[k].Y < p[i].Y || p[k].Y == p[i].Y && p[k].X < p[i].X) i = k;
        for (int k = 1; k < q.Length; k++) if (q[k].Y > q[j].Y || q[k].Y == q[j].Y && q[k].X > q[j].X) j = k;
        int a = 0, b = 0, ends = p.Length > 1 ? p.Length : 0, turns = q.Length > 1 ? q.Length : 0, count = 0;
        do
        {
            Vector2 from = p[(i + a) % p.Length], by = q[(j + b) % q.Length];
            outline[count++] = from - by;
            // the edges of both, in order of their direction
            float side = a == ends ? -1 : b == turns ? 1 : Cross(p[(i + a + 1) % p.Length] - from, by - q[(j + b + 1) % q.Length]);
            if (side >= 0 && a < ends) a++;
            if (side <= 0 && b < turns) b++;
        } while (a < ends || b < turns);
        return count;
    }

    static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    /// <summary>From the origin along a direction: where the way enters and leaves the rounded outline, also behind the origin.</summary>
    public static bool Ray(ReadOnlySpan<Vector2> outline, float radius, Vector2 direction, out float enter, out float leave, out Vector2 normal)
    {
        (enter, leave, normal) = (float.MaxValue, float.MinValue, default);
        float square = direction.LengthSquared();
        for (int i = 0; i < outline.Length; i++)
        {
            var a = outline[i];
            if (outline.Length > 1)
            {
                var edge = outline[(i + 1) % outline.Length] - a;
                float length = edge.Length();
                if (length > 1e-6f)
                {
                    edge /= length;
                    var n = new Vector2(edge.Y, -edge.X);
                    float speed = Vector2.Dot(n, direction);
                    if (MathF.Abs(speed) > 1e-7f)
                    {
                        float t = (radius + Vector2.Dot(n, a)) / speed, along = Vector2.Dot(direction * t - a, edge);
                        if (along >= -1e-5f && along <= length + 1e-5f)
                        {
                            if (t < enter) (enter, normal) = (t, n);
                            leave = Math.Max(leave, t);
                        }
                    }
                }
            }
            if (radius <= 0) continue;
            float half = Vector2.Dot(direction, a), root = half * half - square * (a.LengthSquared() - radius * radius);
            if (root < 0) continue;
            root = MathF.Sqrt(root);
            float first = (half - root) / square;
            if (first < enter) (enter, normal) = (first, (direction * first - a) / radius);
            leave = Math.Max(leave, (half + root) / square);
        }
        return leave >= enter;
    }

    /// <summary>How far the origin is from the rounded outline, below 0 inside it; and the shortest way out.</summary>
    public static float Distance(ReadOnlySpan<Vector2> outline, float radius, out Vector2 normal)
    {
        float best = float.MaxValue, inner = float.MinValue;
        Vector2 way = default, face = Vector2.UnitX;
        for (int i = 0; i < outline.Length; i++)
        {
            Vector2 a = outline[i], edge = outline[(i + 1) % outline.Length] - a;
            float length = edge.Length(), along = 0;
            if (length > 1e-6f)
            {
                edge /= length;
                along = Math.Clamp(-Vector2.Dot(a, edge), 0, length);
                float outside = -(edge.Y * a.X - edge.X * a.Y);
                if (outside > inner) (inner, face) = (outside, new(edge.Y, -edge.X));
            }
            var near = a + edge * along;
            float distance = near.LengthSquared();
            if (distance < best) (best, way) = (distance, -near);
        }
        best = MathF.Sqrt(best);
        bool inside = outline.Length > 2 && inner <= 0;
        normal = inside || best < 1e-6f ? face : way / best;
        return (inside ? inner : best) - radius;
    }

    /// <summary>Where two shapes touch, the mover moved on by a way; the normal points from the target to the mover.</summary>
    public static Vector2 Touch(in Footprint target, in Footprint mover, Vector2 way, Vector2 normal)
    {
        var side = new Vector2(-normal.Y, normal.X);
        var (near, far, face) = mover.Face(-normal, side);
        var (near2, far2, face2) = target.Face(normal, side);
        float shift = Vector2.Dot(way, side);
        float from = Math.Max(near + shift, near2), to = Math.Min(far + shift, far2);
        return side * ((from + to) / 2) + normal * (face2 + target.Radius);
    }

    /// <summary>The part of the outline that lies foremost in a direction: its ends along the side, and how far out it is.</summary>
    readonly (float From, float To, float Out) Face(Vector2 direction, Vector2 side)
    {
        float most = float.MinValue, from = float.MaxValue, to = float.MinValue;
        foreach (var c in Corners) most = Math.Max(most, Vector2.Dot(c, direction));
        foreach (var c in Corners)
            if (Vector2.Dot(c, direction) > most - 1e-3f) (from, to) = (Math.Min(from, Vector2.Dot(c, side)), Math.Max(to, Vector2.Dot(c, side)));
        return (from, to, most);
    }
}
