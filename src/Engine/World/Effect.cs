using System.Numerics;

namespace Engine;

public abstract class Effect : Renderer
{
    public float Age { get => throw null!; }
    public float Amount { get; set; }
    public float Size { get; set; }
    public void Clear() => throw null!;
    protected abstract void Draw(Brush floor, Brush air);
}

public sealed class Brush
{
    public void Sprite(Sprite sprite, Vector3 at, float radius, Color color, float light = 0, float turn = 0, float wide = 1) => throw null!;
    public void Flat(Sprite sprite, Vector3 at, float radius, Color color, float light = 0, float turn = 0) => throw null!;
    public void Line(Sprite sprite, Vector3 from, Vector3 to, float width, Color color, float light = 0) => throw null!;
}
