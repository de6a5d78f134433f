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
}

public sealed partial class Picture
{
    public ReadOnlySpan<Pass> Passes { get => throw null!; }
    public ReadOnlySpan<Vertex> Vertices { get => throw null!; }
    public ReadOnlySpan<Figure> Figures { get => throw null!; }
    public ReadOnlySpan<Part> Parts { get => throw null!; }
    public ReadOnlySpan<Vector4> Joints { get => throw null!; }
    public GroundPlan? Ground { get => throw null!; }
    public Vector3 Eye { get => throw null!; }
    public float Size { get => throw null!; }
}

public readonly record struct Pass(PassKind Kind, int First, int Count, Texture? Texture, Material? Material, Rect Clip);

public enum PassKind {Ground, Bodies, Portraits, Sprites}

public readonly record struct Vertex(Vector2 Position, Vector2 Texture, uint Color);

public readonly record struct Figure(int Id, Vector3 Place, Vector2 Foot, float Unit, float Radius, bool Above, int Part, int Parts, Color Flash, Color Coat, Color Outline);

public readonly record struct Part(Body Body, string Skin, int Row);

public sealed record GroundPlan(string Theme, Vector2 Cells, float View, (Body Body, Matrix4x4 Place)[] Still);
