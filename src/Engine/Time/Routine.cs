using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>Steps spread over frames. It ends with its component, or when its object becomes inactive.</summary>
public sealed class Routine
{
    static readonly List<Routine> all = new();
    static int pass;

    readonly Component owner;
    readonly IEnumerator<Wait> steps;
    readonly int rests;
    Wait wait;
    double due;
    int since, frame;
    bool ended, stepping;

    internal Routine(Component owner, IEnumerator<Wait> steps)
    {
        (this.owner, this.steps, rests) = (owner, steps, owner.GameObject.Rests);
        if (!Running) { Log.Write(LogKind.Warning, $"a routine cannot start on {owner.GameObject.Name}, which is inactive"); return; }
        Go();
        if (!ended) all.Add(this);
    }

    public bool Running => !ended && owner && owner.GameObject.ActiveInHierarchy && owner.GameObject.Rests == rests;

    public void Stop()
    {
        if (ended) return;
        ended = true;
        if (!stepping) Leave();
    }

    /// <summary>Its finally blocks run.</summary>
    void Leave()
    {
        try { steps.Dispose(); } catch (Exception e) { Log.Write(e); }
    }

    void Go()
    {
        stepping = true;
        try
        {
            while (steps.MoveNext() && !ended)
            {
                wait = steps.Current;
                if (wait.Over) continue;
                due = Time.Clock(wait.Kind == WaitKind.RealSeconds) + wait.Time;
                (since, frame) = (pass, Time.Frame);
                return;
            }
        }
        catch (Exception e) { Log.Write(e); }
        finally { stepping = false; }
        ended = true;
        Leave();
    }

    bool IsDue(bool endOfFrame) => endOfFrame
        ? wait.Kind == WaitKind.EndOfFrame && since < pass
        : frame < Time.Frame && wait.Kind switch
        {
            WaitKind.Frame => true,
            WaitKind.EndOfFrame => false,
            WaitKind.Seconds => Time.IsDue(due, false),
            WaitKind.RealSeconds => Time.IsDue(due, true),
            _ => wait.Over,
        };

    internal static void StepAll(bool endOfFrame)
    {
        pass++;
        int count = all.Count;
        bool some = false;
        for (int i = 0; i < count; i++)
        {
            var r = all[i];
            if (!r.Running) r.Stop();
            else if (r.IsDue(endOfFrame)) r.Go();
            some |= r.ended;
        }
        if (some) all.RemoveAll(static r => r.ended);
    }

    internal static void Reset()
    {
        foreach (var r in all.ToArray()) r.Stop();
        all.Clear();
    }
}

internal enum WaitKind : byte { Frame, EndOfFrame, Seconds, RealSeconds, Routine, Request, Scene }

/// <summary>What a routine waits for. A Routine or WebRequest converts to one: wait for its end.</summary>
public readonly struct Wait
{
    readonly object? end;
    internal readonly float Time;
    internal readonly WaitKind Kind;

    Wait(WaitKind kind, float time = 0, object? end = null) => (Kind, Time, this.end) = (kind, time, end);

    /// <summary>To the next frame.</summary>
    public static Wait Frame => default;
    public static Wait EndOfFrame => new(WaitKind.EndOfFrame);
    public static Wait Seconds(float gameTime) => new(WaitKind.Seconds, gameTime);
    public static Wait RealSeconds(float seconds) => new(WaitKind.RealSeconds, seconds);
    public static implicit operator Wait(Routine r) => new(WaitKind.Routine, end: r);
    public static implicit operator Wait(WebRequest r) => new(WaitKind.Request, end: r);
    internal static Wait ForScene(int count) => new(WaitKind.Scene, count);

    /// <summary>What it waits for has ended.</summary>
    internal bool Over => Kind switch
    {
        WaitKind.Routine => !((Routine)end!).Running,
        WaitKind.Request => ((WebRequest)end!).IsDone,
        WaitKind.Scene => Scene.Loads >= Time,
        _ => false,
    };
}
