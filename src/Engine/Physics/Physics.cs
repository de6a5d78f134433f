using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.Intrinsics;

namespace Engine;

/// <summary>What touches what, on flat ground. Layers are given as a mask, 1 &lt;&lt; layer.</summary>
public static class Physics
{
    /// <summary>Casts are this much smaller, so that what only touches does not count as a hit on the way along it.</summary>
    const float Skin = 1e-4f;

    static readonly List<string> names = ["Default"];
    // both by layer
    static readonly int[] partners = new int[32], pushes = new int[32];
    static int ruled;

    /// <summary>All that are switched on, in the order of that: what is where, with their Footprint.</summary>
    internal static List<Collider> Colliders { get; } = new();

    /// <summary>The bounds of each of them, least corner and most corner with its signs turned: thousands of shots ask every frame, and meet nearly nobody.</summary>
    static Vector128<float>[] bounds = new Vector128<float>[64];
    /// <summary>One of them has moved or changed, come or gone since.</summary>
    internal static bool Moved = true;

    static void Measure()
    {
        if (bounds.Length < Colliders.Count) bounds = new Vector128<float>[Colliders.Count * 2];
        for (int i = 0; i < Colliders.Count; i++)
        {
            ref readonly var shape = ref Colliders[i].Footprint;
            bounds[i] = Vector128.Create(shape.Min.X, shape.Min.Y, -shape.Max.X, -shape.Max.Y);
        }
        Moved = false;
    }

    /// <summary>-1 when nobody has named such a layer.</summary>
    public static int FindLayer(string name) => names.IndexOf(name);

    /// <summary>The number of a layer, 0 to 31. A name keeps it, also after Reset.</summary>
    public static int Layer(string name)
    {
        int layer = FindLayer(name);
        if (layer >= 0) return layer;
        if (names.Count == 32) throw new InvalidOperationException($"there is no layer left for {name}");
        names.Add(name);
        return names.Count - 1;
    }

    /// <summary>Adds partners to a layer, which then meets nobody else. With push its solid colliders are moved out of them.</summary>
    public static void Contacts(string layer, string[] others, bool push = false)
    {
        int own = Layer(layer), mask = 0;
        foreach (string other in others) mask |= 1 << Layer(other);
        ruled |= 1 << own;
        partners[own] |= mask;
        if (push) pushes[own] |= mask;
    }

    /// <summary>Two layers meet when one names the other, or neither names any.</summary>
    internal static bool Meet(int a, int b) => ((partners[a] >> b | partners[b] >> a) & 1) != 0 || ((ruled >> a | ruled >> b) & 1) == 0;

    internal static int Pushes(int layer) => pushes[layer];

    /// <summary>Does not report what it starts in.</summary>
    public static bool RayCast(Vector3 from, Vector3 direction, float length, int layers, List<CastHit> hits) =>
        Cast(Footprint.Round(from, from, 0), from.Y, direction, length, layers, hits, ray: true);

    public static bool SphereCast(Vector3 from, float radius, Vector3 direction, float length, int layers, List<CastHit> hits) =>
        Cast(Footprint.Round(from, from, Math.Max(radius - Skin, 0)), from.Y, direction, length, layers, hits);

    /// <param name="a">The middle of one end.</param>
    /// <param name="b">The middle of the other.</param>
    public static bool CapsuleCast(Vector3 a, Vector3 b, float radius, Vector3 direction, float length, int layers, List<CastHit> hits) =>
        Cast(Footprint.Round(a, b, Math.Max(radius - Skin, 0)), (a.Y + b.Y) / 2, direction, length, layers, hits);

    public static bool BoxCast(Vector3 center, Vector3 half, Quaternion turn, Vector3 direction, float length, int layers, List<CastHit> hits) =>
        Cast(Footprint.Box(center, Vector3.Max(half - new Vector3(Skin), Vector3.Zero), turn), center.Y, direction, length, layers, hits);

    static bool Cast(in Footprint mover, float height, Vector3 direction, float length, int layers, List<CastHit> hits, bool ray = false)
    {
        hits.Clear();
        direction = direction == Vector3.Zero ? Vector3.Zero : Vector3.Normalize(direction);
        var flat = new Vector2(direction.X, direction.Z);
        Vector2 way = flat * length, min = mover.Min + Vector2.Min(way, Vector2.Zero), max = mover.Max + Vector2.Max(way, Vector2.Zero);
        Span<Vector2> corners = stackalloc Vector2[8];
        if (Moved) Measure();
        var reach = Vector128.Create(max.X, max.Y, -min.X, -min.Y);
        for (int i = 0; i < Colliders.Count; i++)
        {
            if (Vector128.GreaterThanAny(bounds[i], reach)) continue;
            var c = Colliders[i];
            if ((layers >> c.GameObject.Layer & 1) == 0) continue;
            ref readonly var target = ref c.Footprint;

            // the part of the way on which the heights meet
            float from = float.MinValue, to = float.MaxValue;
            if (MathF.Abs(direction.Y) > 1e-6f)
            {
                (from, to) = ((target.Low - mover.High) / direction.Y, (target.High - mover.Low) / direction.Y);
                if (from > to) (from, to) = (to, from);
            }
            else if (target.Low > mover.High || target.High < mover.Low) continue;

            var outline = corners[..Footprint.Between(target, mover, corners)];
            float radius = target.Radius + mover.Radius;
            float start, end;
            Vector2 normal;
            if (flat.LengthSquared() > 1e-9f)
            {
                if (!Footprint.Ray(outline, radius, flat, out start, out end, out normal)) continue;
            }
            else
            {
                if (Footprint.Distance(outline, radius, out normal) > 0) continue;
                (start, end) = (float.MinValue, float.MaxValue);
            }
            bool falls = from > start;
            (start, end) = (Math.Max(start, from), Math.Min(end, to));
            if (start > end || end < 0 || start > length) continue;
            if (start < 0)
            {
                if (ray) continue;
                Footprint.Distance(outline, radius, out normal);
                falls = false;
            }
            float distance = ray ? start : Math.Max(start - Skin, 0);
            var point = Footprint.Touch(target, mover, flat * Math.Max(start, 0), normal);
            float y = Math.Clamp(height + direction.Y * Math.Max(start, 0), target.Low, target.High);
            var hit = new CastHit(c, distance, new(point.X, y, point.Y), falls ? new(0, -MathF.Sign(direction.Y), 0) : new(normal.X, 0, normal.Y));
            int index = hits.Count;
            while (index > 0 && hits[index - 1].Distance > distance) index--;
            hits.Insert(index, hit);
        }
        return hits.Count > 0;
    }

    /// <summary>The end of a fixed step: push-out, then contact hooks.</summary>
    internal static void Step()
    {
        foreach (var c in Colliders) c.Body = BodyOf(c.GameObject.Transform);
        PushOut.Step();
        Engine.Contacts.Step();
    }

    static RigidBody? BodyOf(Transform? place)
    {
        for (; place is not null; place = place.Parent)
            if (place.GameObject.GetComponent<RigidBody>() is { } body) return body;
        return null;
    }
}

public readonly record struct CastHit(Collider Collider, float Distance, Vector3 Point, Vector3 Normal);
