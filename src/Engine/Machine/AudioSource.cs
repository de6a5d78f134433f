using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>Plays sounds, also while the game is paused. Without a sound device its clock runs all the same.</summary>
public sealed class AudioSource : Component
{
    static readonly List<AudioSource> voices = new(), spare = new();
    static AudioSource[] playing = new AudioSource[64];

    bool runs, once;

    public AudioClip? Clip { get; set; }
    public float Volume { get; set; } = 1;
    public bool Loop { get; set; }
    /// <summary>How loud the voices are that a piece keeps for fights, from 0 to 1.</summary>
    public float Drive { get; set; }
    /// <summary>"Music" or "SFX".</summary>
    public string Group { get; set; } = "SFX";
    public bool IsPlaying => runs;

    /// <summary>Seconds into the clip. When it has gone back, the sound has started anew.</summary>
    public float Played { get; private set; }

    /// <summary>Goes on after Pause, else starts from the beginning.</summary>
    public void Play()
    {
        if (!Clip || !On) return;
        if (runs) Played = 0;
        else voices.Add(this);
        runs = true;
    }

    public void Pause() => Halt();
    public void Stop() { Halt(); Played = 0; }

    /// <summary>Beside what plays.</summary>
    public void PlayOnce(AudioClip clip, float volume = 1)
    {
        if (!clip || !On) return;
        var voice = spare.Count > 0 ? spare[^1] : new() { once = true };
        spare.Remove(voice);
        (voice.GameObject, voice.Clip, voice.Volume, voice.Group, voice.Played, voice.runs) = (GameObject, clip, volume * Volume, Group, 0, true);
        voices.Add(voice);
    }

    private protected override void Switched(bool on) { if (!on) Stop(); }

    void Halt()
    {
        if (runs) voices.Remove(this);
        runs = false;
    }

    /// <summary>What should be heard now.</summary>
    internal static ReadOnlySpan<AudioSource> Playing
    {
        get
        {
            if (voices.Count > playing.Length) playing = new AudioSource[voices.Count * 2];
            voices.CopyTo(playing);
            return playing.AsSpan(0, voices.Count);
        }
    }

    internal static void StepAll()
    {
        for (int i = voices.Count - 1; i >= 0; i--)
        {
            var v = voices[i];
            v.Played += Time.RealDelta;
            float length = v.Clip ? v.Clip.Length : 0;
            if (v.Played < length) continue;
            if (v.Loop && length > 0) { v.Played -= length; continue; }
            v.Stop();
            if (v.once) spare.Add(v);
        }
    }

    internal static void Reset()
    {
        foreach (var v in voices) v.runs = false;
        voices.Clear();
    }
}
