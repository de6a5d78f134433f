using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Shows a body at the place, turn and size of its node.</summary>
public sealed class BodyRenderer : Renderer
{
    Body? body;
    Pose pose = new(1);
    Matrix4x4[] joints = [];
    Transform?[] points = [];
    bool still;
    uint lost;

    /// <summary>Grows when the still bodies change, and with them the picture of their room.</summary>
    internal static int StillChanges { get; private set; }
    /// <summary>Bodies that hang on this one and are drawn as one with it.</summary>
    internal readonly List<BodyRenderer> Hung = [];

    /// <summary>A set of colours from the body's file; "" for its own.</summary>
    public string Skin { get; set; } = "";
    /// <summary>Never moves nor changes: part of the picture of its Ground.</summary>
    public bool Still { get => still; set { still = value; StillChanges++; } }
    /// <summary>Laid over it flat; the alpha is the strength.</summary>
    public Color Flash { get; set; }
    /// <summary>Laid over it keeping its shading: ice, gold, fire.</summary>
    public Color Coat { get; set; }
    public Color Outline { get; set; } = Color.Hex("#2A1E38");
    /// <summary>Its outline shows through whoever stands before it.</summary>
    public bool Found { get; set; }
    /// <summary>A mark on the floor around its feet.</summary>
    public Color Ring { get; set; }

    public Body? Body
    {
        get => body;
        set
        {
            if (ReferenceEquals(value, body)) return;
            (body, lost) = (value, 0);
            if (still) StillChanges++;
            if (value is null) { joints = []; points = []; return; }
            pose = new(value.JointCount + 1);
            joints = new Matrix4x4[value.JointCount + 1];
            points = new Transform?[value.Points.Length];
            for (int i = 0; i < points.Length; i++) points[i] = Point(value.Points[i].Name);
            Place();
        }
    }

    /// <summary>A joint comes off, with all that hangs on it: a hat, the wool in an ear.</summary>
    public void Lose(string joint)
    {
        if (body is null || Array.IndexOf(body.Joints, joint) is not (>= 0 and var j)) return;
        lost |= 1u << j;
        Place();
    }

    /// <summary>A node for a point of the body; those that a template has already stay as they are.</summary>
    Transform Point(string name)
    {
        if (Transform.Find(name) is { } there) return there;
        var made = new GameObject(name, rect: false);
        made.Transform.Attach(Transform, -1);
        made.Layer = GameObject.Layer;
        made.Enter();
        return made.Transform;
    }

    private protected override void Switched(bool on)
    {
        base.Switched(on);
        GameObject.Transform.Rehang();
        if (still) StillChanges++;
    }

    /// <summary>What clips make of the whole body: its opacity, and how wide it has grown.</summary>
    internal float Alpha => body is null ? 1 : pose[body.JointCount][(int)Way.Alpha];
    internal float Width => (body is null ? 1 : pose[body.JointCount][(int)Way.Size]) * Transform.WorldScale.X;

    internal void Keep() => pose.Keep();

    internal void Show((int, float, Track)[] lines, float share, bool loop, float old)
    {
        if (body is null) return;
        pose.Set(lines, share, loop, old);
        Place();
    }

    /// <summary>Puts the joints where the pose wants them, and takes along what hangs on them.</summary>
    void Place()
    {
        const float Degree = MathF.PI / 180;
        int all = body!.JointCount;
        for (int i = -1; i < all; i++)
        {
            int j = i < 0 ? all : i;
            var p = pose[j];
            float size = i >= 0 && (lost >> i & 1) != 0 ? 0 : p[(int)Way.Size], tall = p[(int)Way.Tall], wide = size / MathF.Sqrt(MathF.Max(tall, .01f));
            var m = Matrix4x4.CreateScale(wide, tall * size, wide)
                * Matrix4x4.CreateRotationZ(p[(int)Way.Roll] * Degree) * Matrix4x4.CreateRotationX(p[(int)Way.Pitch] * Degree) * Matrix4x4.CreateRotationY(p[(int)Way.Yaw] * Degree);
            m.Translation = new Vector3(p[(int)Way.X], p[(int)Way.Y], p[(int)Way.Z]) + (i < 0 ? default : body.Offsets[i]);
            joints[j] = i < 0 ? m : m * joints[body.Parents[i] < 0 ? all : body.Parents[i]];
        }
        for (int i = 0; i < points.Length; i++)
        {
            var (_, joint, at) = body.Points[i];
            if (points[i] is not { } t || !t) continue;
            if (joint < 0) { t.LocalPosition = at; continue; }
            t.LocalPosition = Vector3.Transform(at, joints[joint]);
            if (!Matrix4x4.Decompose(joints[joint], out var size, out var turn, out _)) continue;
            t.LocalRotation = turn;
            t.LocalScale = new(size.X);
        }
    }

    /// <summary>Three rows a joint, from its shapes to the world, counted from a place.</summary>
    internal void Write(Span<Vector4> rows, Vector3 from)
    {
        var node = Upright();
        node.Translation = Transform.Position - from;
        for (int j = 0; j < body!.JointCount; j++)
        {
            var m = joints[j] * node;
            rows[j * 3] = new(m.M11, m.M21, m.M31, m.M41);
            rows[j * 3 + 1] = new(m.M12, m.M22, m.M32, m.M42);
            rows[j * 3 + 2] = new(m.M13, m.M23, m.M33, m.M43);
        }
    }
}

/// <summary>What rings on the floor are painted with.</summary>
static class Marks
{
    static SpriteAtlas? atlas;
    static SpriteAtlas? Atlas => atlas ? atlas : atlas = Resources.Load<SpriteAtlas>("Atlas/battle");
    public static Sprite? Glow => Atlas?.Get("glow");
    public static Sprite? Circle => Atlas?.Get("ring");
}
