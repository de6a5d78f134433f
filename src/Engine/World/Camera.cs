using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Looks down on the floor, always by the same angle. The battle camera is the one with Layers that no Image shows.</summary>
public sealed class Camera : Component
{
    static readonly List<Camera> all = [];

    /// <summary>Half the height of what it sees.</summary>
    public float Size { get; set; } = 11;
    /// <summary>A mask of what it draws; 0: it only converts places.</summary>
    public int Layers { get; set; } = -1;
    public Rect Viewport { get; set; } = new(0, 0, 1, 1);
    /// <summary>The image that shows what it sees; so it leaves the screen.</summary>
    internal Image? Image { get; set; }

    internal static Camera? Battle
    {
        get
        {
            foreach (var c in all) if (c.Layers != 0 && !c.Image) return c;
            return null;
        }
    }

    /// <summary>The one that canvases in the world face: the battle camera, or without it one that an image shows.</summary>
    internal static Camera? Faced
    {
        get
        {
            if (Battle is { } battle) return battle;
            foreach (var c in all) if (c.Layers != 0) return c;
            return null;
        }
    }

    private protected override void Switched(bool on)
    {
        if (on) all.Add(this);
        else all.Remove(this);
    }

    internal Lens Lens
    {
        get
        {
            var on = Image ? Image.Place : new(Viewport.X * Screen.Width, Viewport.Y * Screen.Height, Viewport.Width * Screen.Width, Viewport.Height * Screen.Height);
            return new(Transform.Position, new(on.X + on.Width / 2, on.Y + on.Height / 2), on.Height / 2 / Size);
        }
    }

    /// <summary>0 to 1 across the picture, from the lower left.</summary>
    public Vector2 WorldToViewport(Vector3 world)
    {
        var p = WorldToScreen(world);
        return new((p.X / Screen.Width - Viewport.X) / Viewport.Width, (p.Y / Screen.Height - Viewport.Y) / Viewport.Height);
    }

    public Vector2 WorldToScreen(Vector3 world) => Lens.ToScreen(world);

    public (Vector3 From, Vector3 Direction) ScreenToRay(Vector2 screenPoint)
    {
        var lens = Lens;
        var p = (screenPoint - lens.Middle) / lens.Unit;
        return (lens.Eye + new Vector3(p.X, p.Y * Picture.Cos, p.Y * Picture.Sin), new(0, -Picture.Sin, Picture.Cos));
    }
}
