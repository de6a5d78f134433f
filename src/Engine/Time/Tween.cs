using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>A line of steps that change values or call back. It starts by itself in the next tween phase.</summary>
public sealed class Tween
{
    /// <summary>A value that moves, a call, a pause or a whole tween; at its place in the line.</summary>
    sealed class Step
    {
        public double Start, Length;
        public bool Together;
        public EngineObject? Target;
        public Func<Action<float>>? Begin;
        public Action<float>? Set;
        public Func<float, float> Ease = Eases.Of(Engine.Ease.OutQuad);
        public Action? Call;
        public Tween? Inner;

        public double End => Start + Length;
    }

    static readonly List<Tween> all = new();

    /// <summary>It runs this much ahead, so that frames add up to whole seconds.</summary>
    const double Early = 1e-6;

    readonly List<Step> steps = new(1);
    double length, at = -1;
    int times = 1;
    bool back, real, inside, ended, killed;

    public Tween() => all.Add(this);

    /// <summary>Begin comes when the step's turn has come, and gives what sets the share of the way, 0 to 1.</summary>
    internal Tween(EngineObject? target, float seconds, Func<Action<float>> begin) : this() =>
        steps.Add(new() { Target = target, Length = Math.Max(seconds, 0), Begin = begin });

    public static Tween To(float from, float to, float seconds, Action<float> set) =>
        new(null, seconds, () => share => set(from + (to - from) * share));

    /// <summary>After everything so far.</summary>
    public Tween Then(Tween step) => Add(step, together: false);
    /// <summary>Together with the step before.</summary>
    public Tween With(Tween step) => Add(step, together: true);

    Tween Add(Tween step, bool together)
    {
        if (step.inside || ReferenceEquals(step, this)) throw new InvalidOperationException("this tween is already a step");
        step.inside = true;
        steps.Add(new() { Inner = step, Together = together });
        return this;
    }

    public Tween Wait(float seconds) { steps.Add(new() { Length = Math.Max(seconds, 0) }); return this; }
    public Tween Call(Action call) { steps.Add(new() { Call = call }); return this; }

    /// <summary>Of the last step; OutQuad unless said.</summary>
    public Tween Ease(Ease ease) => Ease(Eases.Of(ease));

    Tween Ease(Func<float, float> ease)
    {
        if (steps.Count == 0) return this;
        if (steps[^1].Inner is { } inner) inner.Ease(ease);
        else steps[^1].Ease = ease;
        return this;
    }

    /// <summary>The whole line; back: to and fro; -1: for ever.</summary>
    public Tween Loop(bool back = false, int times = -1) { (this.back, this.times) = (back, times); return this; }
    /// <summary>Goes by real time, steps inside too.</summary>
    public Tween Real() { real = true; return this; }

    /// <summary>0 freezes it.</summary>
    public float Speed { get; set; } = 1;
    public bool Running => !ended;

    /// <summary>Ends it where it is, with no further callback.</summary>
    public void Kill() => ended = killed = true;

    /// <summary>To the end at once, with every callback. A line without end stops after its round.</summary>
    public void Complete()
    {
        if (ended) return;
        if (at < 0) Arrange();
        double end = times >= 0 ? times * length : length > 0 ? (Math.Floor(Math.Max(at, 0) / length) + 1) * length : 0;
        ended = true;
        Play(at, end);
    }

    // ---- the phase ----

    internal static void StepAll()
    {
        int count = all.Count;
        bool some = false;
        for (int i = 0; i < count; i++)
        {
            var t = all[i];
            if (!t.inside && !t.ended) t.Go();
            some |= t.inside || t.ended;
        }
        if (some) all.RemoveAll(static t => t.inside || t.ended);
    }

    internal static void Reset()
    {
        foreach (var tween in all) tween.ended = true;
        all.Clear();
    }

    void Go()
    {
        double from = at;
        if (at < 0) { Arrange(); at = Early; }
        else at += Time.Step(real) * Speed;
        if (from == at) return;
        if (!Lives()) { Kill(); return; }
        bool last = times >= 0 && at >= times * length;
        Play(from, last ? times * length : at);
        if (last) ended = true;
    }

    /// <summary>Gives every step its place in the line.</summary>
    void Arrange()
    {
        length = 0;
        Step? before = null;
        foreach (var s in steps)
        {
            if (s.Inner is { } inner)
            {
                inner.Arrange();
                s.Length = inner.times < 0 ? double.PositiveInfinity : inner.length * inner.times;
            }
            s.Start = s.Together && before is not null ? before.Start : length;
            length = Math.Max(length, s.End);
            before = s;
        }
    }

    /// <summary>False once everything it moves has died.</summary>
    bool Lives()
    {
        bool dead = false;
        return AnyAlive(ref dead) || !dead;
    }

    bool AnyAlive(ref bool dead)
    {
        for (int i = 0; i < steps.Count; i++)
        {
            var s = steps[i];
            if (s.Inner is { } inner) { if (inner.AnyAlive(ref dead)) return true; }
            else if (s.Target is null) continue;
            else if (s.Target) return true;
            else dead = true;
        }
        return false;
    }

    /// <summary>Plays from one time to another, over all rounds; also backwards, for steps of a line that goes to and fro.
    /// Below 0 is before the start.</summary>
    void Play(double from, double to)
    {
        if (length <= 0) Line(from < 0 ? -1 : 1, 0);
        else
        {
            bool forward = to >= from;
            while (!killed)
            {
                double round = forward ? Math.Floor(Math.Max(from, 0) / length) : Math.Ceiling(from / length) - 1;
                if (times >= 0) round = Math.Clamp(round, 0, times - 1);
                double start = round * length, edge = forward ? start + length : start;
                bool fits = forward ? to <= edge || times >= 0 && round >= times - 1 : to >= edge || round <= 0;
                double a = from - start, b = (fits ? to : edge) - start;
                if (!back || round % 2 == 0) Line(!back && forward && round > 0 && a == 0 ? -1 : a, b);
                else Line(length - a, length - b);
                if (fits) break;
                from = edge;
            }
        }
    }

    void Line(double from, double to)
    {
        if (to >= from)
            for (int i = 0; i < steps.Count && !killed; i++)
            {
                var s = steps[i];
                if (to >= s.Start && (from < s.Start || from < s.End)) Touch(s, from, to);
            }
        else
            for (int i = steps.Count - 1; i >= 0 && !killed; i--)
            {
                var s = steps[i];
                if (from > s.Start && to <= s.End) Touch(s, from, to);
            }
    }

    void Touch(Step s, double from, double to)
    {
        if (s.Target is not null && !s.Target) return;
        if (s.Call is not null) { Guard(s.Call); return; }
        if (s.Inner is { } inner)
        {
            inner.Play(from < s.Start ? -1 : from - s.Start, Math.Clamp(to - s.Start, 0, s.Length));
            return;
        }
        if (s.Begin is null) return;
        double share = s.Length > 0 ? Math.Clamp((to - s.Start) / s.Length, 0, 1) : to >= from ? 1 : 0;
        try
        {
            if (share < 1e-5) share = 0;
            s.Set ??= s.Begin();
            s.Set(share is 0 or 1 ? (float)share : s.Ease((float)share));
        }
        catch (Exception e) { Log.Write(e); }
    }

    static void Guard(Action call)
    {
        try { call(); } catch (Exception e) { Log.Write(e); }
    }

    /// <summary>Ends what moves the target; of an object, what moves any of its components.</summary>
    internal static void KillAll(EngineObject target)
    {
        foreach (var t in all) t.Lose(target);
    }

    /// <summary>True when nothing is left that it moves.</summary>
    bool Lose(EngineObject target)
    {
        bool lost = false, left = false;
        foreach (var s in steps)
            if (s.Inner is { } inner) { if (inner.Lose(target)) lost = true; else left |= inner.Moves; }
            else if (!s.Target) continue;
            else if (ReferenceEquals(s.Target, target) || target is GameObject o && s.Target is Component c && ReferenceEquals(c.GameObject, o)) lost = true;
            else left = true;
        if (lost && !left) Kill();
        return lost && !left;
    }

    bool Moves => steps.Exists(static s => s.Target || s.Inner is { Moves: true });
}
