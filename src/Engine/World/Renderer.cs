using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Something seen in the world or, under a rect, between images.</summary>
public abstract class Renderer : Component
{
    /// <summary>Those switched on.</summary>
    internal static readonly List<Renderer> All = [];

    /// <summary>Back to front; the first one is the floor.</summary>
    public static string[] SortingLayers { get; set; } = ["Default"];
    /// <summary>That layer and those behind it in the list are drawn over the canvases up to an order: a life bar hides no shot.</summary>
    public static (string? Layer, int Order) Front { get; set; }
    public string SortingLayer { get; set; } = "Default";
    public int SortingOrder { get; set; }
    public Color Color { get; set; } = Color.White;
    /// <summary>0 is paint, 1 is light only.</summary>
    public float Light { get; set; }

    private protected override void Switched(bool on)
    {
        if (on) All.Add(this);
        else All.Remove(this);
    }

    /// <summary>Writes its sprites; bodies and effects have ways of their own.</summary>
    internal virtual void Put(Brush brush, in Lens lens) { }

    /// <summary>Turn and size without a room's stretch: what stands in a stretched room keeps its shape.</summary>
    internal Matrix4x4 Upright()
    {
        var turn = Quaternion.Identity;
        var size = Vector3.One;
        for (var t = Transform; t is not null; t = t.Parent)
        {
            turn = t.LocalRotation * turn;
            size *= t.LocalScale;
        }
        return Matrix4x4.CreateScale(size.X, size.Y, size.X) * Matrix4x4.CreateFromQuaternion(turn);
    }
}
