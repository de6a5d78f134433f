using System;
using Engine;
using Raylib_cs;

/// <summary>A piece of music that sounds, round and round without a gap.</summary>
sealed unsafe class Tune
{
    /// <summary>Samples that are read at once, a tenth of a second.</summary>
    public const int Piece = 4096;
    /// <summary>Seconds in which voices join when a fight begins, and leave when it is over.</summary>
    const float Joins = .8f, Leaves = 3;

    public readonly AudioClip Clip;
    /// <summary>How far it has been faded in, from 0 to 1.</summary>
    public float Gain;
    public float Volume;
    /// <summary>How loud the voices shall be that join in a fight, from 0 to 1.</summary>
    public volatile float Drive;
    /// <summary>The frame in which it was last wanted.</summary>
    public long Heard;
    public volatile bool Over;

    readonly AudioStream stream;
    readonly short[] piece, joining;
    SoundReader? file, fight;
    float joined;

    public Tune(AudioClip clip, float drive)
    {
        (Clip, Drive, joined) = (clip, drive, drive);
        int tracks = clip.File.Waves[0].Tracks;
        (piece, joining) = (new short[Piece * tracks], new short[Piece * tracks]);
        stream = Raylib.LoadAudioStream(SoundFile.Rate, 16, (uint)tracks);
        Raylib.PlayAudioStream(stream);
    }

    public void Mix(float hush) => Raylib.SetAudioStreamVolume(stream, Clip.File.Volume * Volume * Gain * hush / Speaker.Middle);

    /// <summary>Reads on when the last piece has been played; false when it is over. Not the game's thread calls it: unpacking takes its time and leaves garbage.</summary>
    public bool Read()
    {
        if (Over)
        {
            Raylib.UnloadAudioStream(stream);
            return false;
        }
        if (!Raylib.IsAudioStreamProcessed(stream)) return true;
        (file ??= Clip.Open(0)).Read(piece);
        if (Clip.File.Waves.Length > 1)
        {
            (fight ??= Clip.Open(1)).Read(joining);      // in step with the others
            Join();
        }
        fixed (short* p = piece) Raylib.UpdateAudioStream(stream, p, Piece);
        return true;
    }

    /// <summary>Adds the voices of the fight, louder or softer over the whole piece.</summary>
    void Join()
    {
        const float seconds = (float)Piece / SoundFile.Rate;
        float from = joined, to = joined = Math.Clamp(Drive, from - seconds / Leaves, from + seconds / Joins);
        if (from == 0 && to == 0) return;
        for (int i = 0; i < piece.Length; i++)
            piece[i] = (short)Math.Clamp(piece[i] + joining[i] * (from + (to - from) * i / piece.Length), short.MinValue, short.MaxValue);
    }
}
