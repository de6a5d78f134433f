using System.Numerics;

namespace Engine;

public sealed class Ground : Component
{
    public Vector2 Cells { get; set; }
    public string Theme { get; set; }
    public float View { get; set; }
}
