using System.Numerics;

namespace Engine;

public abstract class Collider : Component
{
    public bool IsTrigger { get; set; }
    public Vector3 Center { get; set; }
}

public sealed class BoxCollider : Collider
{
    public Vector3 Size { get; set; }
}

public sealed class SphereCollider : Collider
{
    public float Radius { get; set; }
}

public sealed class CapsuleCollider : Collider
{
    public float Radius { get; set; }
    public float Height { get; set; }
}

public sealed class RigidBody : Component
{
    public bool Frozen { get; set; }
}

public readonly record struct Collision(Collider Collider, Vector3 Point);
