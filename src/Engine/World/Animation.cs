using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>Plays clips by name: those of the body below it, or those of nodes in the interface.</summary>
public sealed class Animation : Component
{
    static readonly List<Animation> all = [];

    readonly Dictionary<string, AnimationState> states = [];
    AnimationState? playing;
    BodyRenderer? body;
    Body? known;
    NodePose? nodes;
    float fade, left;

    /// <summary>"" when nothing plays.</summary>
    public string Playing => playing?.Name ?? "";
    /// <summary>A clip that starts whenever this is enabled.</summary>
    public string Auto { get; set; } = "";
    /// <summary>Goes by real time: for everything in windows.</summary>
    public bool Real { get; set; }
    /// <summary>A file of content/clips whose clips this knows by their plain names: "Game/UI/Button".</summary>
    public string Clips { get; set; } = "";

    private protected override void Switched(bool on)
    {
        if (!on) { all.Remove(this); return; }
        all.Add(this);
        if (Auto != "") Play(Auto, 0);
    }

    /// <summary>Null: no such clip.</summary>
    public AnimationState? this[string clip]
    {
        get
        {
            FindBody();
            if (states.TryGetValue(clip, out var state)) return state;
            var found = known?.Clips.GetValueOrDefault(clip);
            if (found is null && (Clips != "" || clip.Contains('/'))) found = Resources.Load<AnimationClip>(Clips != "" ? Clips + "/" + clip : clip);
            if (found is null) return null;
            Add(clip, found);
            return states[clip];
        }
    }

    /// <summary>Adds or replaces.</summary>
    public void Add(string name, AnimationClip clip)
    {
        FindBody();
        var lines = known?.Bind(clip) ?? [];
        bool onBody = lines.Length > 0 || known is not null && known.Clips.ContainsValue(clip);
        if (!onBody) lines = (nodes ??= new(Transform)).Bind(clip);
        var state = new AnimationState(name, clip, lines, onBody);
        if (playing?.Name == name) playing = state;
        states[name] = state;
    }

    /// <summary>A body may come, go or change while the game runs; its clips change with it.</summary>
    void FindBody()
    {
        if (!body) body = GameObject.GetComponentInChildren<BodyRenderer>();
        var now = body ? body.Body : null;
        if (ReferenceEquals(now, known)) return;
        known = now;
        foreach (var (name, state) in states) if (state.OnBody) states.Remove(name);
        if (playing is { OnBody: true }) playing = this[playing.Name] is { } same ? same.At(playing) : null;
    }

    /// <summary>On from the state's Time; a clip that has ended starts over.</summary>
    public void Play(string clip)
    {
        if (this[clip] is { } state) Begin(state, 0);
    }

    /// <summary>From 0 (its start) to 1 (its end).</summary>
    public void Play(string clip, float from)
    {
        if (this[clip] is not { } state) return;
        state.Time = from * state.Length;
        Begin(state, 0);
    }

    public void CrossFade(string clip, float seconds = 0.2f)
    {
        if (this[clip] is not { } state || state == playing) return;
        if (state.OnBody) body!.Keep();
        else nodes!.Keep();
        Begin(state, seconds);
    }

    void Begin(AnimationState state, float seconds)
    {
        if (state.Ended) state.Time = state.Speed < 0 ? state.Length : 0;
        playing = state;
        fade = left = seconds;
    }

    /// <summary>The pose stays as it is.</summary>
    public void Stop() => playing = null;

    /// <summary>One frame of every clip that plays.</summary>
    internal static void StepAll()
    {
        for (int i = 0; i < all.Count; i++)
            if (all[i].playing is not null) all[i].Step();
    }

    void Step()
    {
        var state = playing!;
        float step = Real ? Engine.Time.RealDelta : Engine.Time.Delta;
        state.Time += step * state.Speed;
        if (state.Loop)
        {
            state.Time %= state.Length;
            if (state.Time < 0) state.Time += state.Length;
        }
        else state.Time = Math.Clamp(state.Time, 0, state.Length);
        left = MathF.Max(0, left - step);
        float share = state.Length > 0 ? state.Time / state.Length : 1, old = fade > 0 ? left / fade : 0;
        if (!state.OnBody) nodes!.Show(state.Lines, share, state.Loop, old);
        else if (body) body.Show(state.Lines, share, state.Loop, old);
        if (state.Ended && left == 0) playing = null;
    }
}

/// <summary>A clip of one Animation: where it is and how fast it runs.</summary>
public sealed class AnimationState
{
    internal AnimationState(string name, AnimationClip clip, (int, float, Track)[] lines, bool onBody) => (Name, Length, Loop, Lines, OnBody) = (name, clip.Length, clip.Loop, lines, onBody);

    internal string Name { get; }
    internal bool Loop { get; }
    internal bool OnBody { get; }
    internal (int, float, Track)[] Lines { get; }

    public float Time { get; set; }
    /// <summary>Below 0 it runs backwards.</summary>
    public float Speed { get; set; } = 1;
    /// <summary>In seconds, at speed 1.</summary>
    public float Length { get; }

    internal bool Ended => !Loop && (Speed < 0 ? Time <= 0 : Time >= Length);

    internal AnimationState At(AnimationState other)
    {
        (Time, Speed) = (Length > 0 && other.Length > 0 ? other.Time / other.Length * Length : 0, other.Speed);
        return this;
    }
}
