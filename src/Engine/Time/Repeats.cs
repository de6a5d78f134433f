using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>The repeated calls of all components.</summary>
internal static class Repeats
{
    sealed class Call(Component owner, Action action, double next, float every)
    {
        public readonly Component Owner = owner;
        public readonly Action Action = action;
        public double Next = next;
        public readonly float Every = every;
        public bool Ended;
    }

    static readonly List<Call> all = new();

    public static void Add(Component owner, Action call, float first, float every) =>
        all.Add(new(owner, call, Time.Clock(false) + Math.Max(first, 0), every));

    /// <summary>Without a call: all of this component.</summary>
    public static void Stop(Component owner, Action? call)
    {
        foreach (var c in all)
            if (ReferenceEquals(c.Owner, owner) && (call is null || c.Action == call)) c.Ended = true;
    }

    public static void StepAll()
    {
        int count = all.Count;
        bool some = false;
        for (int i = 0; i < count; i++)
        {
            var c = all[i];
            if (!c.Owner) c.Ended = true;
            while (!c.Ended && Time.IsDue(c.Next, false))
            {
                c.Next += c.Every;
                try { c.Action(); } catch (Exception e) { Log.Write(e); }
                if (!c.Owner) c.Ended = true;
                if (c.Every <= 0) { c.Next = Time.Clock(false) + 1 / 60.0; break; }     // once a frame
            }
            some |= c.Ended;
        }
        if (some) all.RemoveAll(static c => c.Ended);
    }

    public static void Reset() => all.Clear();
}
