using System;
using System.Numerics;

namespace Engine;

/// <summary>Many sprites by one formula of the time since it was switched on: derive your own, templates set its fields.</summary>
public abstract class Effect : Renderer
{
    float since;

    public float Age => Time.Now - since;
    public float Amount { get; set; } = 1;
    public float Size { get; set; } = 1;
    /// <summary>Whether one sees through it where the floor hurts: what the hero does must not hide that.</summary>
    protected internal virtual bool Yields => false;
    /// <summary>How far above the floor it is, in the space of its node, which stands upright.</summary>
    protected float AboveFloor { get { ref readonly var m = ref Transform.World; return m.M42 / m.M22; } }
    public void Clear() => since = Time.Now;

    private protected override void Switched(bool on)
    {
        base.Switched(on);
        if (on) Clear();
    }

    internal void Paint(Brush floor, Brush air)
    {
        try { Draw(floor, air); }
        catch (Exception e) { Log.Write(LogKind.Exception, e.ToString()); }
    }

    protected abstract void Draw(Brush floor, Brush air);
}

/// <summary>Puts sprites into a picture. Places and radii are in the space of the effect's node; light 0 is paint, 1 only light.</summary>
public sealed class Brush
{
    internal readonly Quads Quads = new();
    internal Sign[] Signs = new Sign[64];
    internal int SignCount;
    Lens lens;
    Matrix4x4 space;
    float unit, alpha;

    /// <param name="body">What it hangs on: it leans back with that.</param>
    internal void Begin(in Lens lens, Renderer r, BodyRenderer? body)
    {
        this.lens = lens;
        space = r.Transform.World;
        if (body is not null) space *= Matrix4x4.CreateRotationX(Picture.Lean * MathF.PI / 180, body.Transform.Position);
        alpha = r.Color.A;
        unit = lens.Unit * new Vector3(space.M11, space.M12, space.M13).Length();
    }

    /// <summary>In the same place as the other.</summary>
    internal void Begin(Brush other) => (lens, space, unit, alpha) = (other.lens, other.space, other.unit, other.alpha);

    internal void Upright(Renderer r)
    {
        var at = r.Transform.Position;
        space = Matrix4x4.CreateScale(r.Transform.WorldScale.X) * Matrix4x4.CreateTranslation(at);
    }

    internal Vector2 At(Vector3 place) => lens.ToScreen(Vector3.Transform(place, space));

    uint Pack(Color color, float light) => Picture.Pack(color with { A = color.A * alpha }, light);

    /// <summary>Turned towards the camera.</summary>
    public void Sprite(Sprite sprite, Vector3 at, float radius, Color color, float light = 0, float turn = 0, float wide = 1)
    {
        var (s, c) = MathF.SinCos(turn);
        float r = radius * unit;
        Quads.Add(sprite, At(at), new Vector2(c, s) * r * wide, new Vector2(-s, c) * r, Pack(color, light));
    }

    /// <summary>Lying on the floor.</summary>
    public void Flat(Sprite sprite, Vector3 at, float radius, Color color, float light = 0, float turn = 0)
    {
        var (s, c) = MathF.SinCos(turn);
        float r = radius * unit;
        Quads.Add(sprite, At(at), new Vector2(c, s * Picture.Sin) * r, new Vector2(-s, c * Picture.Sin) * r, Pack(color, light));
    }

    /// <summary>Floor that helps the hero, or hurts him; full tells how soon, from 0 to 1. What meets becomes one shape, and lies on the free floor only.</summary>
    public void Sign(Vector3 from, Vector3 to, float radius, float full, bool helps)
    {
        if (SignCount == Signs.Length) Array.Resize(ref Signs, SignCount * 2);
        float r = radius * unit;
        Signs[SignCount++] = new(At(from), At(to), r, r * Math.Clamp(full, 0, 1), helps);
    }

    /// <summary>The sprite's right end lies at the second place; width is half of what one sees.</summary>
    public void Line(Sprite sprite, Vector3 from, Vector3 to, float width, Color color, float light = 0)
    {
        Vector2 a = At(from), b = At(to), x = (b - a) / 2;
        float length = x.Length();
        if (length > .01f) Quads.Add(sprite, (a + b) / 2, x, new Vector2(-x.Y, x.X) / length * width * unit, Pack(color, light));
    }
}
