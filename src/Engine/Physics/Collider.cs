using System;
using System.Numerics;

namespace Engine;

/// <summary>A shape that touches others: upright, a circle or a turned rectangle with a height. It grows with its object.</summary>
public abstract class Collider : Component
{
    Footprint shape;
    Transform? seen;
    int moves;
    bool changed = true;

    public bool IsTrigger { get; set; }
    public Vector3 Center { get; set { field = value; Change(); } }

    /// <summary>Grows when it is switched off: contacts of before have ended.</summary>
    internal int Rests { get; private set; }
    /// <summary>What moves it, looked up at each fixed step.</summary>
    internal RigidBody? Body;

    private protected void Change() => changed = Physics.Moved = true;
    private protected abstract Footprint Work(Transform place, Vector3 scale);

    /// <summary>The shape where it stands now.</summary>
    internal ref readonly Footprint Footprint
    {
        get
        {
            var place = GameObject.Transform;
            _ = place.World;
            if (changed || moves != place.Moves || !ReferenceEquals(seen, place))
            {
                (changed, moves, seen) = (false, place.Moves, place);
                shape = Work(place, place.WorldScale);
            }
            return ref shape;
        }
    }

    private protected override void Switched(bool on)
    {
        GameObject.Transform.Solids += on ? 1 : -1;
        Physics.Moved = true;
        if (on) Physics.Colliders.Add(this);
        else
        {
            Rests++;
            Physics.Colliders.Remove(this);
        }
    }
}

public sealed class BoxCollider : Collider
{
    public Vector3 Size { get; set { field = value; Change(); } } = Vector3.One;

    private protected override Footprint Work(Transform place, Vector3 scale) =>
        Footprint.Box(place.TransformPoint(Center), Vector3.Abs(Size * scale) / 2, place.Rotation);
}

public sealed class SphereCollider : Collider
{
    public float Radius { get; set { field = value; Change(); } } = 0.5f;

    private protected override Footprint Work(Transform place, Vector3 scale)
    {
        var at = place.TransformPoint(Center);
        return Footprint.Round(at, at, Radius * scale.X);
    }
}

public sealed class CapsuleCollider : Collider
{
    public float Radius { get; set { field = value; Change(); } } = 0.5f;
    /// <summary>From the lowest to the highest point.</summary>
    public float Height { get; set { field = value; Change(); } } = 1;

    private protected override Footprint Work(Transform place, Vector3 scale)
    {
        var at = place.TransformPoint(Center);
        float radius = Radius * scale.X;
        var half = Vector3.UnitY * Math.Max(Height * scale.Y / 2 - radius, 0);
        return Footprint.Round(at - half, at + half, radius);
    }
}

/// <summary>On the root object of whatever moves: its colliders are one thing.</summary>
public sealed class RigidBody : Component
{
    /// <summary>Not moved out of walls.</summary>
    public bool Frozen { get; set; }
}

public readonly record struct Collision(Collider Collider, Vector3 Point);
