using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Numerics;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Raylib_cs;

/// <summary>Plays what the engine's voices want heard. Without a sound device it does nothing.</summary>
sealed unsafe class Speaker
{
    const int AtOnce = 3;
    const float Apart = .04f, MusicFade = .6f, Aside = .4f;
    /// <summary>The window library turns a sound in the middle down to this.</summary>
    public const float Middle = .6875f;
    /// <summary>By how much a loose sound may be higher or lower than written.</summary>
    const float Loose = .06f;
    /// <summary>Music under a great moment, and how fast it steps back.</summary>
    const float Hushed = .5f, HushSpeed = 4;
    /// <summary>Bytes of sounds that are ready to play. When there are more, the one goes that was heard the longest time ago.</summary>
    const long Most = 24 << 20;

    /// <summary>A clip's variations, with a few players each.</summary>
    sealed class Loaded(SoundFile file)
    {
        public readonly SoundFile File = file;
        public readonly List<(int Wave, Sound Sound)> Players = [];
        public readonly Task<Sound>?[] First = new Task<Sound>?[file.Waves.Length];
        public int Last = -1;
        public float Started = -9;
        public long Bytes;
    }

    sealed class Voice
    {
        public Sound Sound;
        /// <summary>The variation that starts as soon as it is read, or -1.</summary>
        public int Next;
        public float Played;
        public long Heard;
    }

    readonly bool ready;
    readonly Thread? reader;
    volatile bool closing;
    readonly Dictionary<AudioClip, Loaded> clips = [];
    readonly Dictionary<AudioSource, Voice> voices = [];
    readonly List<AudioSource> silent = [];
    readonly List<Tune> tunes = [];
    readonly ConcurrentQueue<Tune> begun = [];
    long frame, bytes;
    float hush = 1, hushEnds;

    public Speaker()
    {
        // asking for a device where none can be fills the console with complaints
        if (OperatingSystem.IsLinux() && !Directory.Exists("/dev/snd") && !Directory.Exists(Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") + "/pulse")) return;
        Raylib.InitAudioDevice();
        Raylib.SetAudioStreamBufferSizeDefault(Tune.Piece);
        ready = Raylib.IsAudioDeviceReady();
        if (!ready) return;
        Raylib.AttachAudioMixedProcessor(&Soften);
        reader = new(Read) { IsBackground = true };
        reader.Start();
    }

    /// <summary>Bends what would be cut off: below the knee nothing changes.</summary>
    [System.Runtime.InteropServices.UnmanagedCallersOnly(CallConvs = [typeof(System.Runtime.CompilerServices.CallConvCdecl)])]
    static void Soften(void* buffer, uint frames)
    {
        const float Knee = .6f;
        var samples = (float*)buffer;
        for (uint i = 0; i < frames * 2; i++)
            if (MathF.Abs(samples[i]) is > Knee and var a) samples[i] = MathF.CopySign(Knee + (1 - Knee) * MathF.Tanh((a - Knee) / (1 - Knee)), samples[i]);
    }

    public void Hear(ReadOnlySpan<AudioSource> playing, Vector3 ear, float wide)
    {
        if (!ready) return;
        frame++;
        float wanted = Time.Real < hushEnds ? Hushed : 1;
        hush += Math.Clamp(wanted - hush, -HushSpeed * Time.RealDelta, HushSpeed / 4 * Time.RealDelta);
        foreach (var source in playing)
        {
            if (!source.Clip) continue;
            if (source.Loop) Play(source.Clip, source.Volume, source.Drive);
            else Play(source, ear, wide);
        }
        Still();
    }

    void Play(AudioSource source, Vector3 ear, float wide)
    {
        if (!voices.TryGetValue(source, out var voice)) voices[source] = voice = new() { Played = float.MaxValue };
        if (!clips.TryGetValue(source.Clip!, out var c)) clips[source.Clip!] = c = new(source.Clip!.File);
        if (source.Played < voice.Played) voice.Next = Start(c);
        if (voice.Next >= 0 && Player(source.Clip!, c, voice.Next) is { } sound)
        {
            (voice.Sound, voice.Next) = (sound, -1);
            float side = source.Transform is RectTransform ? 0 : Math.Clamp((source.Transform.Position.X - ear.X) / wide, -1, 1);
            Raylib.SetSoundPan(sound, .5f - side * Aside / 2);
            Raylib.SetSoundVolume(sound, c.File.Volume * source.Volume / Middle);
            if (c.File.Loose) Raylib.SetSoundPitch(sound, 1 + Loose * (2 * Random.Shared.NextSingle() - 1));
            Raylib.PlaySound(sound);
        }
        (voice.Played, voice.Heard) = (source.Played, frame);
    }

    /// <summary>The variation for a new start of the clip; -1 when too many of it sound already.</summary>
    int Start(Loaded c)
    {
        int busy = 0;
        foreach (var (_, player) in c.Players) if (Raylib.IsSoundPlaying(player)) busy++;
        if (busy >= AtOnce || c.File.Waves.Length == 0 || Time.Real - c.Started < Apart) return -1;

        // a climbing sound goes up while it comes quickly, others never sound the same twice running
        int n = c.File.Waves.Length, wave = 0;
        if (c.File.Climbs) wave = Time.Real - c.Started < .6f ? c.Last + 1 < n ? c.Last + 1 : Math.Max(0, n - 3) : 0;
        else if (n > 1) wave = (c.Last + 1 + Random.Shared.Next(n - 1)) % n;
        (c.Last, c.Started) = (wave, Time.Real);
        if (c.File.Hushes) hushEnds = MathF.Max(hushEnds, Time.Real + c.File.Length * .6f);
        return wave;
    }

    /// <summary>A player that is free. The first time there is none until the sound is read, a frame or two later: no frame waits for it.</summary>
    Sound? Player(AudioClip clip, Loaded c, int wave)
    {
        bool known = false;
        foreach (var (of, player) in c.Players)
        {
            if (of != wave) continue;
            if (!Raylib.IsSoundPlaying(player)) return player;
            known = true;
        }
        if (c.First[wave] is not { } first)
        {
            c.First[wave] = Read(clip, wave);
            c.Bytes += c.File.Waves[wave].Length * 8;
            bytes += c.File.Waves[wave].Length * 8;
            while (bytes > Most && Forget()) { }
            return null;
        }
        if (!first.IsCompleted) return null;
        var sound = known ? Raylib.LoadSoundAlias(first.Result) : first.Result;
        c.Players.Add((wave, sound));
        return sound;
    }

    static Task<Sound> Read(AudioClip clip, int wave) => Task.Run(() =>
    {
        var (_, length, tracks) = clip.File.Waves[wave];
        var samples = new short[length * tracks];
        clip.Open(wave).Read(samples);
        fixed (short* data = samples)
            return Raylib.LoadSoundFromWave(new() { SampleCount = (uint)length, SampleRate = SoundFile.Rate, SampleSize = 16, Channels = (uint)tracks, Data = data });
    });

    /// <summary>Frees the sound that was heard the longest time ago; false when all may still sound.</summary>
    bool Forget()
    {
        AudioClip? oldest = null;
        foreach (var (clip, c) in clips)
            if (c.Started + 2 * c.File.Length + 1 < Time.Real && (oldest is null || c.Started < clips[oldest].Started)) oldest = clip;
        if (oldest is null) return false;
        clips.Remove(oldest, out var old);
        foreach (var (wave, player) in old!.Players)
            if (player.Stream.Buffer != old.First[wave]!.Result.Stream.Buffer) Raylib.UnloadSoundAlias(player);
        foreach (var first in old.First) if (first != null) Raylib.UnloadSound(first.Result);
        bytes -= old.Bytes;
        return true;
    }

    /// <summary>Music repeats without a gap, and one tune fades into the next.</summary>
    void Play(AudioClip clip, float volume, float drive)
    {
        Tune? tune = null;
        foreach (var t in tunes) if (t.Clip == clip) tune = t;
        if (tune == null)
        {
            if (clip.File.Waves.Length == 0) return;
            tunes.Add(tune = new(clip, drive) { Gain = tunes.Count == 0 ? 1 : 0 });
            begun.Enqueue(tune);
        }
        tune.Heard = frame;
        tune.Gain = MathF.Min(1, tune.Gain + Time.RealDelta / MusicFade);
        (tune.Volume, tune.Drive) = (volume, drive);
        tune.Mix(hush);
    }

    /// <summary>Music is read beside the game, so that no frame waits for it.</summary>
    void Read()
    {
        var reads = new List<Tune>();
        for (; !closing; Thread.Sleep(10))
        {
            while (begun.TryDequeue(out var tune)) reads.Add(tune);
            reads.RemoveAll(tune => !tune.Read());
        }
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
                t.Mix(hush);
                continue;
            }
            t.Over = true;
            tunes.RemoveAt(i);
        }
        silent.Clear();
        foreach (var (source, voice) in voices) if (voice.Heard != frame) silent.Add(source);
        foreach (var source in silent)
        {
            // a voice that has come to its end may ring out; one that was stopped early falls silent
            if (voices.Remove(source, out var voice) && source.Clip && voice.Played < source.Clip.Length - .1f) Raylib.StopSound(voice.Sound);
        }
    }

    public void Close()
    {
        if (!ready) return;
        closing = true;
        reader!.Join();
        Raylib.CloseAudioDevice();
    }
}
