using System;
using System.Collections.Generic;
using System.IO;
using System.Numerics;
using System.Runtime.InteropServices;
using Engine;
using Raylib_cs;

/// <summary>Plays what the engine's voices want heard. Without a sound device it does nothing.</summary>
sealed unsafe class Speaker
{
    const int AtOnce = 3;
    const float Apart = .04f, MusicFade = .6f, Aside = .4f;

    /// <summary>A clip's variations, with a few players each.</summary>
    sealed class Loaded(SoundFile file)
    {
        public readonly SoundFile File = file;
        public readonly List<(int Wave, Sound Sound)> Players = [];
        public readonly Sound?[] First = new Sound?[file.Waves.Length];
        public int Last = -1;
        public float Started = -9;
    }

    sealed class Voice
    {
        public Sound Sound;
        public float Played;
        public long Heard;
    }

    sealed class Tune
    {
        public Music Music;
        public AudioClip Clip = null!;
        public SoundFile Sound = null!;
        /// <summary>The stream reads the file as it plays, so that must stay where it is.</summary>
        public GCHandle File;
        public float Gain;
        public long Heard;
    }

    readonly bool ready;
    readonly Dictionary<AudioClip, Loaded> clips = [];
    readonly Dictionary<AudioSource, Voice> voices = [];
    readonly List<AudioSource> silent = [];
    readonly List<Tune> tunes = [];
    long frame;

    public Speaker()
    {
        // asking for a device where none can be fills the console with complaints
        if (OperatingSystem.IsLinux() && !Directory.Exists("/dev/snd") && !Directory.Exists(Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") + "/pulse")) return;
        Raylib.InitAudioDevice();
        ready = Raylib.IsAudioDeviceReady();
    }

    public void Hear(ReadOnlySpan<AudioSource> playing, Vector3 ear, float wide)
    {
        if (!ready) return;
        frame++;
        foreach (var source in playing)
        {
            if (!source.Clip) continue;
            if (source.Loop) Play(source.Clip!, source.Volume);
            else Play(source, ear, wide);
        }
        Still();
    }

    void Play(AudioSource source, Vector3 ear, float wide)
    {
        if (!voices.TryGetValue(source, out var voice)) voices[source] = voice = new() { Played = float.MaxValue };
        if (source.Played < voice.Played && Start(source.Clip!) is { } sound)
        {
            voice.Sound = sound;
            float side = source.Transform is RectTransform ? 0 : Math.Clamp((source.Transform.Position.X - ear.X) / wide, -1, 1);
            Raylib.SetSoundPan(sound, .5f - side * Aside / 2);
            Raylib.SetSoundVolume(sound, clips[source.Clip!].File.Volume * source.Volume);
            Raylib.PlaySound(sound);
        }
        (voice.Played, voice.Heard) = (source.Played, frame);
    }

    /// <summary>A player for a new start of the clip, unless too many of it sound already.</summary>
    Sound? Start(AudioClip clip)
    {
        if (!clips.TryGetValue(clip, out var c)) clips[clip] = c = new(clip.File);
        int busy = 0;
        foreach (var (_, player) in c.Players) if (Raylib.IsSoundPlaying(player)) busy++;
        if (busy >= AtOnce || c.File.Waves.Length == 0 || Time.Real - c.Started is > 0 and < Apart) return null;

        // a climbing sound goes up while it comes quickly, others never sound the same twice running
        int n = c.File.Waves.Length, wave = 0;
        if (c.File.Climbs) wave = Time.Real - c.Started < .6f ? Math.Min(c.Last + 1, n - 1) : 0;
        else if (n > 1) wave = (c.Last + 1 + Random.Shared.Next(n - 1)) % n;
        (c.Last, c.Started) = (wave, Time.Real);

        foreach (var (of, player) in c.Players) if (of == wave && !Raylib.IsSoundPlaying(player)) return player;
        Sound sound;
        if (c.First[wave] is { } first) sound = Raylib.LoadSoundAlias(first);
        else
        {
            var data = Raylib.LoadWaveFromMemory(".wav", c.File.Waves[wave]);
            c.First[wave] = sound = Raylib.LoadSoundFromWave(data);
            Raylib.UnloadWave(data);
        }
        c.Players.Add((wave, sound));
        return sound;
    }

    /// <summary>Music repeats without a gap, and one tune fades into the next.</summary>
    void Play(AudioClip clip, float volume)
    {
        Tune? tune = null;
        foreach (var t in tunes) if (t.Clip == clip) tune = t;
        if (tune == null)
        {
            if (clip.File.Waves.Length == 0) return;
            var file = clip.File;
            byte[] wave = file.Waves[0];
            tune = new() { Clip = clip, Sound = file, File = GCHandle.Alloc(wave, GCHandleType.Pinned), Gain = tunes.Count == 0 ? 1 : 0 };
            fixed (byte* kind = ".wav\0"u8) tune.Music = Raylib.LoadMusicStreamFromMemory((sbyte*)kind, (byte*)tune.File.AddrOfPinnedObject(), wave.Length);
            tune.Music.Looping = true;
            Raylib.PlayMusicStream(tune.Music);
            tunes.Add(tune);
        }
        tune.Heard = frame;
        tune.Gain = MathF.Min(1, tune.Gain + Time.RealDelta / MusicFade);
        Raylib.SetMusicVolume(tune.Music, tune.Sound.Volume * volume * tune.Gain);
        Raylib.UpdateMusicStream(tune.Music);
    }

    /// <summary>Ends what is no longer wanted.</summary>
    void Still()
    {
        for (int i = tunes.Count - 1; i >= 0; i--)
        {
            var t = tunes[i];
            if (t.Heard == frame) continue;
            t.Gain -= Time.RealDelta / MusicFade;
            if (t.Gain > 0)
            {
                Raylib.SetMusicVolume(t.Music, t.Sound.Volume * t.Gain);
                Raylib.UpdateMusicStream(t.Music);
                continue;
            }
            Raylib.UnloadMusicStream(t.Music);
            t.File.Free();
            tunes.RemoveAt(i);
        }
        silent.Clear();
        foreach (var (source, voice) in voices) if (voice.Heard != frame) silent.Add(source);
        foreach (var source in silent)
        {
            // a voice that has come to its end may ring out; one that was stopped early falls silent
            if (voices.Remove(source, out var voice) && source.Clip && voice.Played < source.Clip!.Length - .1f) Raylib.StopSound(voice.Sound);
        }
    }

    public void Close()
    {
        if (ready) Raylib.CloseAudioDevice();
    }
}
