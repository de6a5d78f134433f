using System;
using System.Collections.Generic;
using System.IO;
using System.Numerics;
using Engine;
using Raylib_cs;

/// <summary>Plays what the engine's voices want heard. Without a sound device it does nothing.</summary>
sealed unsafe class Speaker
{
    const int AtOnce = 3;
    const float Apart = .04f, MusicFade = .6f, Aside = .4f;
    /// <summary>The window library turns a sound in the middle down to this.</summary>
    const float Middle = .6875f;
    /// <summary>By how much a loose sound may be higher or lower than written.</summary>
    const float Loose = .06f;
    /// <summary>Seconds in which voices join when a fight begins, and leave when it is over.</summary>
    const float Joins = .8f, Leaves = 3;
    /// <summary>Music under a great moment, and how fast it steps back.</summary>
    const float Hushed = .5f, HushSpeed = 4;
    /// <summary>Bytes of sounds that are ready to play. When there are more, the one goes that was heard the longest time ago.</summary>
    const long Most = 24 << 20;
    /// <summary>Samples of music that are read at once, a tenth of a second.</summary>
    const int Piece = 4096;

    /// <summary>A clip's variations, with a few players each.</summary>
    sealed class Loaded(SoundFile file)
    {
        public readonly SoundFile File = file;
        public readonly List<(int Wave, Sound Sound)> Players = [];
        public readonly Sound?[] First = new Sound?[file.Waves.Length];
        public int Last = -1;
        public float Started = -9;
        public long Bytes;
    }

    sealed class Voice
    {
        public Sound Sound;
        public float Played;
        public long Heard;
    }

    sealed class Tune
    {
        public required AudioClip Clip;
        public required SoundReader File;
        public SoundReader? Fight;       // the voices that join in one, read in step with the others
        public float Drive, Wanted;
        public AudioStream Stream;
        public float Gain, Volume;
        public long Heard;
    }

    readonly bool ready;
    readonly Dictionary<AudioClip, Loaded> clips = [];
    readonly Dictionary<AudioSource, Voice> voices = [];
    readonly List<AudioSource> silent = [];
    readonly List<Tune> tunes = [];
    readonly short[] piece = new short[Piece * 2], joining = new short[Piece * 2];
    long frame, bytes;
    float hush = 1, hushEnds;

    public Speaker()
    {
        // asking for a device where none can be fills the console with complaints
        if (OperatingSystem.IsLinux() && !Directory.Exists("/dev/snd") && !Directory.Exists(Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") + "/pulse")) return;
        Raylib.InitAudioDevice();
        Raylib.SetAudioStreamBufferSizeDefault(Piece);
        ready = Raylib.IsAudioDeviceReady();
        if (ready) Raylib.AttachAudioMixedProcessor(&Soften);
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
        if (source.Played < voice.Played && Start(source.Clip!) is { } sound)
        {
            voice.Sound = sound;
            float side = source.Transform is RectTransform ? 0 : Math.Clamp((source.Transform.Position.X - ear.X) / wide, -1, 1);
            Raylib.SetSoundPan(sound, .5f - side * Aside / 2);
            Raylib.SetSoundVolume(sound, clips[source.Clip!].File.Volume * source.Volume / Middle);
            if (clips[source.Clip!].File.Loose) Raylib.SetSoundPitch(sound, 1 + Loose * (2 * Random.Shared.NextSingle() - 1));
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
        if (busy >= AtOnce || c.File.Waves.Length == 0 || Time.Real - c.Started < Apart) return null;

        // a climbing sound goes up while it comes quickly, others never sound the same twice running
        int n = c.File.Waves.Length, wave = 0;
        if (c.File.Climbs) wave = Time.Real - c.Started < .6f ? c.Last + 1 < n ? c.Last + 1 : Math.Max(0, n - 3) : 0;
        else if (n > 1) wave = (c.Last + 1 + Random.Shared.Next(n - 1)) % n;
        (c.Last, c.Started) = (wave, Time.Real);
        if (c.File.Hushes) hushEnds = MathF.Max(hushEnds, Time.Real + c.File.Length * .6f);

        foreach (var (of, player) in c.Players) if (of == wave && !Raylib.IsSoundPlaying(player)) return player;
        Sound sound;
        if (c.First[wave] is { } first) sound = Raylib.LoadSoundAlias(first);
        else
        {
            var (_, length, tracks) = c.File.Waves[wave];
            var samples = new short[length * tracks];
            clip.Open(wave).Read(samples);
            fixed (short* data = samples)
                c.First[wave] = sound = Raylib.LoadSoundFromWave(new() { SampleCount = (uint)length, SampleRate = SoundFile.Rate, SampleSize = 16, Channels = (uint)tracks, Data = data });
            c.Bytes += sound.FrameCount * 8;
            bytes += sound.FrameCount * 8;
            while (bytes > Most && Forget()) { }
        }
        c.Players.Add((wave, sound));
        return sound;
    }

    /// <summary>Frees the sound that was heard the longest time ago; false when all may still sound.</summary>
    bool Forget()
    {
        AudioClip? oldest = null;
        foreach (var (clip, c) in clips)
            if (c.Started + 2 * c.File.Length + 1 < Time.Real && (oldest is null || c.Started < clips[oldest].Started)) oldest = clip;
        if (oldest is null) return false;
        clips.Remove(oldest, out var old);
        foreach (var (wave, player) in old!.Players)
            if (player.Stream.Buffer != old.First[wave]!.Value.Stream.Buffer) Raylib.UnloadSoundAlias(player);
        foreach (var first in old.First) if (first is { } sound) Raylib.UnloadSound(sound);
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
            tune = new() { Clip = clip, File = clip.Open(0), Gain = tunes.Count == 0 ? 1 : 0, Drive = drive };
            if (clip.File.Waves.Length > 1) tune.Fight = clip.Open(1);
            tune.Stream = Raylib.LoadAudioStream(SoundFile.Rate, 16, (uint)clip.File.Waves[0].Tracks);
            Raylib.PlayAudioStream(tune.Stream);
            tunes.Add(tune);
        }
        tune.Heard = frame;
        tune.Gain = MathF.Min(1, tune.Gain + Time.RealDelta / MusicFade);
        (tune.Volume, tune.Wanted) = (volume, drive);
        Go(tune);
    }

    /// <summary>Reads on where the last piece has been played.</summary>
    void Go(Tune tune)
    {
        Raylib.SetAudioStreamVolume(tune.Stream, tune.Clip.File.Volume * tune.Volume * tune.Gain * hush / Middle);
        // a device that swallows faster than one can read must not hold up the game
        for (int i = 0; i < AtOnce && Raylib.IsAudioStreamProcessed(tune.Stream); i++)
        {
            int samples = Piece * tune.Clip.File.Waves[0].Tracks;
            tune.File.Read(piece.AsSpan(0, samples));
            if (tune.Fight != null)
            {
                tune.Fight.Read(joining.AsSpan(0, samples));
                Join(tune, samples);
            }
            fixed (short* p = piece) Raylib.UpdateAudioStream(tune.Stream, p, Piece);
        }
    }

    /// <summary>Adds the voices of the fight, louder or softer over the whole piece.</summary>
    void Join(Tune tune, int samples)
    {
        const float seconds = (float)Piece / SoundFile.Rate;
        float from = tune.Drive, to = tune.Drive = Math.Clamp(tune.Wanted, from - seconds / Leaves, from + seconds / Joins);
        if (from == 0 && to == 0) return;
        for (int i = 0; i < samples; i++)
            piece[i] = (short)Math.Clamp(piece[i] + joining[i] * (from + (to - from) * i / samples), short.MinValue, short.MaxValue);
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
                Go(t);
                continue;
            }
            Raylib.UnloadAudioStream(t.Stream);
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
        if (ready) Raylib.CloseAudioDevice();
    }
}
