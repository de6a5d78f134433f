using System.Numerics;

namespace Engine;

/// <summary>A place in the parent's rect. Anchors are shares of it, from its lower left; without a rect above it is the screen.</summary>
public sealed class RectTransform : Transform
{
    Vector2 anchorMin = new(.5f), anchorMax = new(.5f), pivot = new(.5f), position, size;
    float depth;
    Rect rect;
    Vector2 anchor;

    public Vector2 AnchorMin { get => anchorMin; set => Set(ref anchorMin, value); }
    public Vector2 AnchorMax { get => anchorMax; set => Set(ref anchorMax, value); }
    public Vector2 Pivot { get => pivot; set => Set(ref pivot, value); }
    /// <summary>Of the pivot, from the anchors.</summary>
    public Vector2 AnchoredPosition { get => position; set => Set(ref position, value); }
    /// <summary>Beyond the anchors: the size itself when they meet.</summary>
    public Vector2 SizeDelta { get => size; set => Set(ref size, value); }

    /// <summary>The lower left corner, from the lower left anchor.</summary>
    public Vector2 OffsetMin
    {
        get => position - size * pivot;
        set => (SizeDelta, AnchoredPosition) = (OffsetMax - value, value + (OffsetMax - value) * pivot);
    }

    /// <summary>The upper right corner, from the upper right anchor.</summary>
    public Vector2 OffsetMax
    {
        get => position + size * (Vector2.One - pivot);
        set => (SizeDelta, AnchoredPosition) = (value - OffsetMin, OffsetMin + (value - OffsetMin) * pivot);
    }

    /// <summary>In its own space, with the pivot at (0, 0).</summary>
    public Rect Rect
    {
        get
        {
            if ((stale & Stale.Rect) != 0) Work();
            return rect;
        }
    }

    void Set(ref Vector2 field, Vector2 value)
    {
        Alive();
        if (field == value) return;
        field = value;
        Changed();
    }

    void Work()
    {
        var above = Parent is RectTransform p ? p.Rect : Parent is null ? new Rect(0, 0, Screen.Width, Screen.Height) : default;
        var room = new Vector2(above.Width, above.Height);
        var full = room * (anchorMax - anchorMin) + size;
        var corner = -full * pivot;
        rect = new(corner.X, corner.Y, full.X, full.Y);
        anchor = new Vector2(above.X, above.Y) + room * (anchorMin + (anchorMax - anchorMin) * pivot);
        stale &= ~Stale.Rect;
    }

    private protected override Vector3 Local
    {
        get
        {
            if ((stale & Stale.Rect) != 0) Work();
            return new(anchor + position, depth);
        }
        set
        {
            if ((stale & Stale.Rect) != 0) Work();
            (position, depth) = (new Vector2(value.X, value.Y) - anchor, value.Z);
        }
    }

    internal override void CopyFrom(Transform other)
    {
        base.CopyFrom(other);
        if (other is not RectTransform r) return;
        (anchorMin, anchorMax, pivot, position, size, depth) = (r.anchorMin, r.anchorMax, r.pivot, r.position, r.size, r.depth);
        Changed();
    }

    /// <summary>The upright rect around this one in the space of another node.</summary>
    public Rect RectIn(Transform space)
    {
        Alive();
        var r = Rect;
        // along straight nodes the sum is exact, and lists count on that
        var shift = Vector3.Zero;
        for (Transform? t = this; t is not null; t = t.Parent)
        {
            if (ReferenceEquals(t, space)) return r with { X = r.X + shift.X, Y = r.Y + shift.Y };
            if (t.LocalScale != Vector3.One || !t.LocalRotation.IsIdentity) break;
            shift += t.LocalPosition;
        }
        var to = Matrix4x4.Invert(space.World, out var back) ? World * back : World;
        return Around(r, new(to.M11, to.M12, to.M21, to.M22, to.M41, to.M42));
    }

    /// <summary>The upright rect around one that was moved.</summary>
    internal static Rect Around(Rect r, in Matrix3x2 to)
    {
        Vector2 a = Vector2.Transform(new(r.X, r.Y), to), b = Vector2.Transform(new(r.X + r.Width, r.Y), to);
        Vector2 c = Vector2.Transform(new(r.X, r.Y + r.Height), to), d = Vector2.Transform(new(r.X + r.Width, r.Y + r.Height), to);
        Vector2 min = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), max = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
        return new(min.X, min.Y, max.X - min.X, max.Y - min.Y);
    }

    public bool Contains(Vector2 screenPoint) => Matrix3x2.Invert(Canvas.ToScreen(this), out var back) && Rect.Contains(Vector2.Transform(screenPoint, back));

    /// <summary>Lays out the groups here and below at once; else they wait for their phase. Rects follow their anchors by themselves.</summary>
    public void LayoutNow()
    {
        Alive();
        LayoutGroup.Step(this);
    }
}
