using System;

namespace Engine;

/// <summary>What clips have set: fifteen values a target, in the order of Way. Degrees and moves rest at 0, factors at 1.</summary>
sealed class Pose
{
    internal const int Ways = 15;
    readonly float[] now, kept;

    public Pose(int targets)
    {
        now = new float[targets * Ways];
        kept = new float[now.Length];
        Rest();
    }

    /// <summary>The same for more targets.</summary>
    public Pose For(int targets)
    {
        var larger = new Pose(targets);
        now.CopyTo(larger.now, 0);
        kept.CopyTo(larger.kept, 0);
        return larger;
    }

    public ReadOnlySpan<float> this[int target] => now.AsSpan(target * Ways, Ways);

    static float RestOf(int way) => (Way)way switch
    {
        Way.Size or Way.Tall or Way.Alpha or Way.Red or Way.Green or Way.Blue => 1,
        Way.Frame => -1,
        _ => 0,
    };

    void Rest()
    {
        for (int i = 0; i < now.Length; i++) now[i] = RestOf(i % Ways);
    }

    /// <summary>Remembers the pose that the next clip fades away from.</summary>
    public void Keep() => now.CopyTo(kept, 0);

    /// <param name="old">How much of the pose kept is still in it, from 1 to 0.</param>
    public void Set((int Slot, float Sign, Track Track)[] lines, float share, bool loop, float old)
    {
        Rest();
        foreach (var (slot, sign, track) in lines) now[slot] = track.Evaluate(share, loop) * sign;
        if (old <= 0) return;
        old = old * old * (3 - 2 * old);
        for (int i = 0; i < now.Length; i++)
            if (i % Ways != (int)Way.Frame) now[i] += (kept[i] - now[i]) * old;
    }
}
