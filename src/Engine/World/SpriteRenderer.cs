using System.Collections.Generic;
using System.Numerics;

namespace Engine;

public sealed class SpriteRenderer : Renderer
{
    public Sprite? Sprite { get; set; }
    public Vector2 Size { get; set; }
    public bool Turned { get; set; }
}

public sealed class LineRenderer : Renderer
{
    public Sprite? Sprite { get; set; }
    public List<Vector3> Points { get => throw null!; }
    public float Width { get; set; }
    public float Tiles { get; set; }
    public float Offset { get; set; }
}

public sealed class TrailRenderer : Renderer
{
    public Sprite? Sprite { get; set; }
    public float Time { get; set; }
    public float StartWidth { get; set; }
    public float EndWidth { get; set; }
    public void Clear() => throw null!;
}
