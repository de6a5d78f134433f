using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Where an object stands, and its place in the tree.</summary>
public class Transform : Component
{
    /// <summary>What has to be worked out anew. Whatever is stale here is stale in all below.</summary>
    [Flags] internal enum Stale : byte { None = 0, World = 1, Rect = 2, All = 3 }

    Transform? parent;
    List<Transform>? children;
    Vector3 local, scale = Vector3.One;
    Quaternion turn = Quaternion.Identity, worldTurn;
    Matrix4x4 world;
    internal Stale stale = Stale.All;

    /// <summary>The place in the parent's space; a rect works it out from its anchors.</summary>
    private protected virtual Vector3 Local { get => local; set => local = value; }

    /// <summary>Grows with every change of place, turn or size, its own or from above, once that has been asked for.</summary>
    internal int Moves { get; private set; }
    /// <summary>How many colliders go with it.</summary>
    internal int Solids;

    // what it hangs on: asked for every effect in every frame, and seldom new
    BodyRenderer? carrier;
    bool hung, below;

    /// <summary>The uppermost body above it, if any, and whether it is or hangs below a rect.</summary>
    internal BodyRenderer? Carrier(out bool inCanvas)
    {
        if (!hung)
        {
            (hung, below, carrier) = (true, this is RectTransform, null);
            if (parent is not null)
            {
                carrier = parent.Carrier(out bool rect);
                below |= rect;
                if (carrier is null) foreach (var c in parent.GameObject.Components) if (c is BodyRenderer { On: true } body) carrier = body;
            }
        }
        inCanvas = below;
        return carrier;
    }

    /// <summary>Call when it hangs elsewhere, or a body on it was switched. Whatever has to ask again here has to in all below.</summary>
    internal void Rehang()
    {
        if (!hung) return;
        hung = false;
        if (children is not null) foreach (var c in children) c.Rehang();
    }

    /// <summary>From here to the world.</summary>
    internal ref readonly Matrix4x4 World
    {
        get
        {
            if ((stale & Stale.World) != 0) Work();
            return ref world;
        }
    }

    void Work()
    {
        world = Matrix4x4.CreateFromQuaternion(turn);
        (world.M11, world.M12, world.M13) = (world.M11 * scale.X, world.M12 * scale.X, world.M13 * scale.X);
        (world.M21, world.M22, world.M23) = (world.M21 * scale.Y, world.M22 * scale.Y, world.M23 * scale.Y);
        (world.M31, world.M32, world.M33) = (world.M31 * scale.Z, world.M32 * scale.Z, world.M33 * scale.Z);
        world.Translation = Local;
        worldTurn = turn;
        if (parent is not null)
        {
            world *= parent.World;
            worldTurn = parent.worldTurn * turn;
        }
        Moves++;
        stale &= ~Stale.World;
    }

    /// <summary>Call after every change of place, turn, size or rect.</summary>
    internal void Changed()
    {
        if (stale == Stale.All) return;
        stale = Stale.All;
        if (Solids > 0) Physics.Moved = true;
        if (children is null) return;
        for (int i = 0; i < children.Count; i++) children[i].Changed();
    }

    public Vector3 LocalPosition
    {
        get { Alive(); return Local; }
        set { Alive(); Local = value; Changed(); }
    }

    public Vector3 Position
    {
        get { Alive(); return World.Translation; }
        set => LocalPosition = parent is null ? value : parent.InverseTransformPoint(value);
    }

    public Vector3 LocalScale
    {
        get => scale;
        set { Alive(); if (scale == value) return; scale = value; Changed(); }
    }

    public Quaternion LocalRotation
    {
        get => turn;
        set { Alive(); if (turn == value) return; turn = value; Changed(); }
    }

    public Quaternion Rotation
    {
        get { Alive(); _ = World; return worldTurn; }
        set => LocalRotation = parent is null ? value : Quaternion.Normalize(Quaternion.Conjugate(parent.Rotation) * value);
    }

    /// <summary>In degrees, turned about z, then x, then y; read as 0 to 360.</summary>
    public Vector3 LocalEulerAngles { get => Angles(LocalRotation); set => LocalRotation = Turn(value); }
    public Vector3 EulerAngles { get => Angles(Rotation); set => Rotation = Turn(value); }
    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    static Quaternion Turn(Vector3 degrees)
    {
        var a = degrees * (MathF.PI / 180);
        return Quaternion.CreateFromYawPitchRoll(a.Y, a.X, a.Z);
    }

    static Vector3 Angles(Quaternion q)
    {
        var m = Matrix4x4.CreateFromQuaternion(q);
        float pitch = MathF.Atan2(-m.M32, MathF.Sqrt(m.M31 * m.M31 + m.M33 * m.M33));
        // looking straight up or down, heading and roll are one
        var (yaw, roll) = MathF.Abs(m.M32) > .99999f ? (MathF.Atan2(-m.M13, m.M11), 0f) : (MathF.Atan2(m.M31, m.M33), MathF.Atan2(m.M12, m.M22));
        return new(Degrees(pitch), Degrees(yaw), Degrees(roll));

        static float Degrees(float radians)
        {
            float d = radians * (180 / MathF.PI);
            if (d < 0) d += 360;
            return d >= 359.9999f ? 0 : d;
        }
    }

    /// <summary>Turns the z axis towards a place.</summary>
    public void LookAt(Vector3 point)
    {
        var d = point - Position;
        if (d == Vector3.Zero) return;
        Rotation = Quaternion.CreateFromYawPitchRoll(MathF.Atan2(d.X, d.Z), -MathF.Atan2(d.Y, MathF.Sqrt(d.X * d.X + d.Z * d.Z)), 0);
    }

    public Vector3 TransformPoint(Vector3 local) { Alive(); return Vector3.Transform(local, World); }

    public Vector3 InverseTransformPoint(Vector3 world)
    {
        Alive();
        // below a node of size 0 every place is the same
        return Matrix4x4.Invert(World, out var back) ? Vector3.Transform(world, back) : world - World.Translation;
    }

    /// <summary>The size in the world, one factor an axis.</summary>
    internal Vector3 WorldScale
    {
        get
        {
            ref readonly var m = ref World;
            return new(new Vector3(m.M11, m.M12, m.M13).Length(), new Vector3(m.M21, m.M22, m.M23).Length(), new Vector3(m.M31, m.M32, m.M33).Length());
        }
    }

    public Transform? Parent => parent;
    public int ChildCount => children?.Count ?? 0;
    public Transform GetChild(int index) => children is null ? throw new ArgumentOutOfRangeException(nameof(index)) : children[index];

    public void SetParent(Transform? parent, bool keepWorld = true)
    {
        Alive();
        if (parent is not null) parent.Alive();
        for (var t = parent; t is not null; t = t.parent)
            if (ReferenceEquals(t, this)) throw new ArgumentException($"{Name} cannot hang below itself");
        var (place, rotation, size) = keepWorld ? (Position, Rotation, WorldScale) : default;
        Detach();
        Attach(parent, -1);
        if (keepWorld)
        {
            var above = parent is null ? Vector3.One : parent.WorldScale;
            (Rotation, Position) = (rotation, place);
            LocalScale = new(Share(size.X, above.X, scale.X), Share(size.Y, above.Y, scale.Y), Share(size.Z, above.Z, scale.Z));
        }
        if (GameObject.InScene) GameObject.Switch();
        else GameObject.Enter();

        // what is mirrored stays so
        static float Share(float size, float above, float before) => MathF.CopySign(above == 0 ? size : size / above, before);
    }

    /// <summary>Hangs it here without any hook. Objects in the scene without a parent are roots.</summary>
    internal void Attach(Transform? parent, int index)
    {
        this.parent = parent;
        var list = parent is null ? Scene.Roots : parent.children ??= new(4);
        if (index < 0 || index >= list.Count) list.Add(this);
        else list.Insert(index, this);
        stale = Stale.None;
        Changed();
        Rehang();
    }

    internal void Detach()
    {
        (parent is null ? Scene.Roots : parent.children!).Remove(this);
        parent = null;
    }

    /// <summary>Hands over place and children to another transform of the same object.</summary>
    internal void Replace(Transform by)
    {
        (by.scale, by.turn, by.children, by.Solids) = (scale, turn, children, Solids);
        Rehang();
        if (children is not null) foreach (var c in children) c.parent = by;
        children = null;
        var list = parent is null ? Scene.Roots : parent.children!;
        int index = list.IndexOf(this);
        if (index >= 0) list[index] = by;
        by.parent = parent;
        // a root that was never moved stays where its anchors put it
        if (local != Vector3.Zero) by.LocalPosition = local;
        by.stale = Stale.None;
        by.Changed();
        Gone();
    }

    /// <summary>Takes over what a template sets, but neither parent nor children.</summary>
    internal virtual void CopyFrom(Transform other)
    {
        (local, scale, turn) = (other.local, other.scale, other.turn);
        Changed();
    }

    /// <summary>"child/good", from the direct children down.</summary>
    public Transform? Find(string path)
    {
        Alive();
        return Find(path.AsSpan());
    }

    internal Transform? Find(ReadOnlySpan<char> path)
    {
        int cut = path.IndexOf('/');
        var first = cut < 0 ? path : path[..cut];
        for (int i = 0; i < ChildCount; i++)
        {
            var child = children![i];
            if (!first.SequenceEqual(child.GameObject.Name)) continue;
            if (cut < 0) return child;
            if (child.Find(path[(cut + 1)..]) is { } found) return found;
        }
        return null;
    }

    /// <summary>The place among its siblings; -1 makes it the last, in front of the others.</summary>
    public int SiblingIndex
    {
        get => (parent is null ? Scene.Roots : parent.children!).IndexOf(this);
        set
        {
            Alive();
            var list = parent is null ? Scene.Roots : parent.children!;
            if (!list.Remove(this)) return;
            if (value < 0 || value > list.Count) list.Add(this);
            else list.Insert(value, this);
        }
    }
}
