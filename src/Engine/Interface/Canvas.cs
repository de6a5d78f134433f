using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Shows the images and texts below it. Canvases are drawn by Order, also one inside another.</summary>
public sealed class Canvas : Component
{
    static readonly List<Canvas> all = [];

    public int Order { get; set; }
    /// <summary>Stands in the world, facing the battle camera.</summary>
    public bool World { get; set; }

    private protected override void Switched(bool on)
    {
        if (on) all.Add(this);
        else all.Remove(this);
    }

    /// <summary>Writes all canvases down, back to front, over what the picture has of the world.</summary>
    internal static void DrawAll(Picture picture)
    {
        GlyphAtlas.Tidy();
        new Sight { Picture = picture }.Walk(all);
    }

    /// <summary>The canvases that stand in the world, inside the image that shows it.</summary>
    internal static void DrawWorld(Picture picture, Rect clip)
    {
        foreach (var canvas in all) if (canvas.World) new Sight { Picture = picture }.Walk(canvas, clip);
    }

    /// <summary>The graphics and renderers now in sight, back to front.</summary>
    internal static void See(List<Component> visible) => new Sight { Seen = visible }.Walk(all);

    /// <summary>The front-most touchable graphic at a point of the screen.</summary>
    internal static Graphic? Hit(Vector2 point)
    {
        var sight = new Sight { Finger = point, Touching = true };
        sight.Walk(all);
        return sight.Hit;
    }

    /// <summary>From the space of a node to pixels.</summary>
    internal static Matrix3x2 ToScreen(Transform node)
    {
        for (Transform? t = node; t is not null; t = t.Parent)
            if (t.GameObject.GetComponent<Canvas>() is { World: true } canvas) return canvas.Place(node.World, canvas.Base());
        return Flat(node.World);
    }

    internal static Matrix3x2 Flat(in Matrix4x4 m) => new(m.M11, m.M12, m.M21, m.M22, m.M41, m.M42);

    /// <summary>For a canvas in the world: from the world to the canvas's own upright plane on the screen.</summary>
    internal (Matrix4x4 Back, Matrix3x2 Screen) Base()
    {
        var size = Transform.WorldScale;
        if (Camera.Faced is not { } camera) return default;
        var lens = camera.Lens;
        var at = lens.ToScreen(Transform.Position);
        return Matrix4x4.Invert(Transform.World, out var back) ? (back, new(size.X * lens.Unit, 0, 0, size.Y * lens.Unit, at.X, at.Y)) : default;
    }

    internal Matrix3x2 Place(in Matrix4x4 node, in (Matrix4x4 Back, Matrix3x2 Screen) floor)
    {
        if (!World) return Flat(node);
        var own = node * floor.Back;
        // what stands further away is seen higher up
        return Flat(own) * Matrix3x2.CreateTranslation(0, own.M43 * Picture.Sin) * floor.Screen;
    }

    /// <summary>Canvases in the world lie behind the others; those of one order follow the tree.</summary>
    internal static int Compare(Canvas a, Canvas b)
    {
        if (a.World != b.World) return a.World ? -1 : 1;
        return a.Order != b.Order ? a.Order.CompareTo(b.Order) : CompareInTree(a.Transform, b.Transform);
    }

    static int CompareInTree(Transform a, Transform b)
    {
        int deepA = Depth(a), deepB = Depth(b);
        Transform x = a, y = b;
        for (int i = deepA; i > deepB; i--) x = x.Parent!;
        for (int i = deepB; i > deepA; i--) y = y.Parent!;
        if (ReferenceEquals(x, y)) return deepA.CompareTo(deepB);
        while (!ReferenceEquals(x.Parent, y.Parent)) (x, y) = (x.Parent!, y.Parent!);
        return x.SiblingIndex.CompareTo(y.SiblingIndex);
    }

    static int Depth(Transform t)
    {
        int depth = 0;
        for (var p = t.Parent; p is not null; p = p.Parent) depth++;
        return depth;
    }
}

/// <summary>For all below: fades them, or lets touches through.</summary>
public sealed class CanvasGroup : Component
{
    public float Alpha { get; set; } = 1;
    public bool Touchable { get; set; } = true;
}
