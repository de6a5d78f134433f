using System;
using System.Numerics;

namespace Engine;

public interface IWindow
{
    bool Poll();
    void Draw(Picture picture);
    void Wait(float seconds);
    void Hear(ReadOnlySpan<AudioSource> playing);
    void OpenUrl(string address);
    bool Full { get => false; set { } }
    /// <summary>While it holds, no time passes, and none is made up for later.</summary>
    bool Still => false;
}

/// <summary>What one frame shows. The engine fills it anew in the same arrays; nothing is allocated once they are large enough.</summary>
public sealed partial class Picture
{
    Pass[] passes = new Pass[256];
    Vertex[] vertices = new Vertex[4 * 4096];
    Figure[] figures = new Figure[128];
    Part[] parts = new Part[256];
    Vector4[] joints = new Vector4[3 * 2048];
    int passCount, vertexCount, figureCount, partCount, jointCount;

    /// <summary>Back to front. First and Count are quads for sprites, figures for bodies.</summary>
    public ReadOnlySpan<Pass> Passes => passes.AsSpan(0, passCount);
    public ReadOnlySpan<Vertex> Vertices => vertices.AsSpan(0, vertexCount);
    public ReadOnlySpan<Figure> Figures => figures.AsSpan(0, figureCount);
    public ReadOnlySpan<Part> Parts => parts.AsSpan(0, partCount);
    public ReadOnlySpan<Vector4> Joints => joints.AsSpan(0, jointCount);
    /// <summary>Floor of the room that hurts the hero, or helps him.</summary>
    public ReadOnlySpan<Sign> Signs => floor.Signs.AsSpan(0, floor.SignCount);
    public GroundPlan? Ground { get; internal set; }
    public Vector3 Eye { get; internal set; }
    public float Size { get; internal set; } = 11;

    internal void Clear() => passCount = vertexCount = figureCount = partCount = jointCount = floor.SignCount = itemCount = waiting = 0;

    /// <summary>Appends a pass, or lengthens the last one when only its end moves.</summary>
    internal void Add(PassKind kind, int first, int count, Texture? texture = null, Material? material = null, Rect clip = default)
    {
        if (count == 0) return;
        if (passCount > 0)
        {
            ref var last = ref passes[passCount - 1];
            if (last.Kind == kind && last.First + last.Count == first && ReferenceEquals(last.Texture, texture) && ReferenceEquals(last.Material, material) && last.Clip == clip)
            {
                last = last with { Count = last.Count + count };
                return;
            }
        }
        if (passCount == passes.Length) Array.Resize(ref passes, passCount * 2);
        passes[passCount++] = new(kind, first, count, texture, material, clip);
    }

    /// <summary>A sprite: corners from the lower left against the clock, in pixels; uv holds left, top, right and bottom. Its colour runs from the lower to the upper edge.</summary>
    internal void Quad(Texture texture, Vector2 a, Vector2 b, Vector2 c, Vector2 d, Vector4 uv, uint lower, uint upper, Material? material, Rect clip)
    {
        if ((lower | upper) == 0) return;
        if (vertexCount + 4 > vertices.Length) Array.Resize(ref vertices, vertices.Length * 2);
        var v = vertices.AsSpan(vertexCount, 4);
        v[0] = new(a, new(uv.X, uv.W), lower);
        v[1] = new(b, new(uv.Z, uv.W), lower);
        v[2] = new(c, new(uv.Z, uv.Y), upper);
        v[3] = new(d, new(uv.X, uv.Y), upper);
        Add(PassKind.Sprites, vertexCount / 4, 1, texture, material, clip);
        vertexCount += 4;
    }

    internal void Draw(Graphic graphic, in Matrix3x2 place, float alpha, Rect clip) => graphic.Draw(new(this, graphic, place, alpha, clip));

    /// <summary>A triangle, as a quad whose last two corners meet.</summary>
    internal void Triangle(Texture texture, Vertex a, Vertex b, Vertex c, Material? material, Rect clip)
    {
        if (vertexCount + 4 > vertices.Length) Array.Resize(ref vertices, vertices.Length * 2);
        (vertices[vertexCount], vertices[vertexCount + 1], vertices[vertexCount + 2], vertices[vertexCount + 3]) = (a, b, c, c);
        Add(PassKind.Sprites, vertexCount / 4, 1, texture, material, clip);
        vertexCount += 4;
    }

    /// <summary>Red in the lowest byte, premultiplied; light 1 leaves no alpha, so that the colour is only added.</summary>
    internal static uint Pack(Color c, float light = 0)
    {
        var f = Vector4.Clamp(new Vector4(c.R * c.A, c.G * c.A, c.B * c.A, c.A * (1 - light)), Vector4.Zero, Vector4.One) * 255 + new Vector4(.5f);
        return (uint)f.X | (uint)f.Y << 8 | (uint)f.Z << 16 | (uint)f.W << 24;
    }
}

/// <summary>One draw call. A clip without width clips nothing; it counts from the lower left like everything on the screen.</summary>
public readonly record struct Pass(PassKind Kind, int First, int Count, Texture? Texture, Material? Material, Rect Clip);

/// <summary>Found: the outlines of those who must be seen also behind others.</summary>
public enum PassKind {Ground, Bodies, Portraits, Sprites, Found}

public readonly record struct Vertex(Vector2 Position, Vector2 Texture, uint Color);

public readonly record struct Figure(int Id, Vector3 Place, Vector2 Foot, float Unit, float Radius, bool Above, int Part, int Parts, Color Flash, Color Coat, Color Outline);

public readonly record struct Part(Body Body, string Skin, int Row);

/// <summary>Everything on the floor that is nearer to the line than the radius, in pixels.</summary>
public readonly record struct Sign(Vector2 From, Vector2 To, float Radius, float Full, bool Helps);

/// <summary>A room, for the window program to build; a new plan after every change. Places count from Middle.</summary>
/// <param name="Gaps">Where gates stand, and how wide the wall stays open there.</param>
public sealed record GroundPlan(Theme Theme, Vector2 Cells, float View, Vector3 Middle, (Body Body, Matrix4x4 Place)[] Still, (Vector3 At, float Width)[] Gaps)
{
    /// <summary>Whether it looks the same: to light a room anew is dear.</summary>
    public bool Equals(GroundPlan? other) => other is not null && (Theme, Cells, View, Middle) == (other.Theme, other.Cells, other.View, other.Middle)
        && Still.AsSpan().SequenceEqual(other.Still) && Gaps.AsSpan().SequenceEqual(other.Gaps);

    public override int GetHashCode() => HashCode.Combine(Theme, Cells, View, Middle, Still.Length);
}
