using System.Numerics;

namespace Engine;

public sealed class Camera : Component
{
    public float Size { get; set; }
    public int Layers { get; set; }
    public Rect Viewport { get; set; }
    public Vector2 WorldToViewport(Vector3 world) => throw null!;
    public Vector2 WorldToScreen(Vector3 world) => throw null!;
    public (Vector3 From, Vector3 Direction) ScreenToRay(Vector2 screenPoint) => throw null!;
}
