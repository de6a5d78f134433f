using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

public sealed class Body : EngineObject
{
    internal string[] Joints { get; init; } = [];
    internal int[] Parents { get; init; } = [];
    internal Vector3[] Offsets { get; init; } = [];
    internal (string Name, int Joint, Vector3 At)[] Points { get; init; } = [];
    internal Dictionary<string, AnimationClip> Clips { get; } = [];
    /// <summary>The width that a room's wall leaves open where this stands; 0: none.</summary>
    public float Gap { get; internal init; }
    /// <summary>Where this stands, the room has a pond.</summary>
    public bool Water { get; internal init; }

    /// <summary>A point this high above its feet lies at its upper end on the screen: the place for bars.</summary>
    public float Height { get; internal init; }
    public float Radius { get; internal init; }
    /// <summary>For the window program: see <see cref="BodyShapes"/>.</summary>
    public byte[] Shapes { get; internal init; } = [];
    public int JointCount => Joints.Length;

    readonly Dictionary<AnimationClip, (int Slot, float Sign, Track Track)[]> bound = [];

    /// <summary>Which values of a pose the lines of a clip set; the whole body comes after its joints. Lines for joints that this body lacks are left out.</summary>
    internal (int Slot, float Sign, Track Track)[] Bind(AnimationClip clip)
    {
        if (bound.TryGetValue(clip, out var lines)) return lines;
        var found = new List<(int, float, Track)>();
        void Add(string joint, float sign, Track t)
        {
            int j = joint == "all" ? Joints.Length : Array.IndexOf(Joints, joint);
            if (j >= 0 && t.Way <= Way.Alpha) found.Add((j * Pose.Ways + (int)t.Way, sign, t));
        }
        foreach (var t in clip.Tracks)
            if (t.Target[^1] == '*')
            {
                Add(t.Target[..^1] + "R", 1, t);
                Add(t.Target[..^1] + "L", t.Way is Way.Yaw or Way.Roll or Way.X ? -1 : 1, t);
            }
            else Add(t.Target, 1, t);
        return bound[clip] = [.. found];
    }
}
