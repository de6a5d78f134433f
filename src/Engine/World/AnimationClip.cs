using System;

namespace Engine;

/// <summary>What a line of a clip moves: degrees and units away from rest, then factors; the last six only in the interface.</summary>
enum Way : byte { Pitch, Yaw, Roll, X, Y, Z, Size, Tall, Alpha, Width, Height, Red, Green, Blue, Frame }

/// <summary>One line of a clip: values at turning points, with smooth ways between.</summary>
sealed class Track(string target, Way way, float[] at, float[] value, int times)
{
    public readonly string Target = target;
    public readonly Way Way = way;
    public readonly float[] At = at, Value = value;
    public readonly int Times = times;

    public float Evaluate(float share, bool loop)
    {
        if (Value.Length == 1) return Value[0];
        if (Times > 1)
        {
            share *= Times;
            share -= MathF.Min(MathF.Floor(share), Times - 1);
            loop = true;
        }
        int n = Value.Length, next = 0;
        while (next < n && At[next] <= share) next++;
        int last = next - 1;
        if (!loop)
        {
            if (last < 0) return Value[0];
            if (next == n) return Value[^1];
        }
        // a loop goes from the last point on to the first
        float from = last < 0 ? At[last = n - 1] - 1 : At[last], to = next == n ? At[next = 0] + 1 : At[next];
        if (Way == Way.Frame) return Value[last];
        float k = (share - from) / MathF.Max(to - from, 1e-5f);
        return Value[last] + (Value[next] - Value[last]) * k * k * (3 - 2 * k);
    }
}

public sealed class AnimationClip : EngineObject
{
    internal AnimationClip(string name, float length, bool loop, Track[] tracks) => (Name, Length, Loop, Tracks) = (name, length, loop, tracks);

    public float Length { get; }
    public bool Loop { get; }
    internal Track[] Tracks { get; }
}
