using System;
using System.Numerics;

namespace Engine;

public class ScrollRect : Component
{
    public RectTransform Content { get; set; }
    public ScrollMovement Movement { get; set; }
    public bool Horizontal { get; set; }
    public bool Vertical { get; set; }
    public bool Inertia { get; set; }
    public Vector2 Velocity { get; set; }
    public Vector2 NormalizedPosition { get; set; }
    public Action<Vector2>? Changed { get; set; }
}

public enum ScrollMovement {Free, Elastic, Clamped}
