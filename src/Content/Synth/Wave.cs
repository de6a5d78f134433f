using System;
using System.IO;

namespace Compiler.Synth;

/// <summary>Writes a tape as a WAV file of 16 bits.</summary>
public static class Wave
{
    public static byte[] Bytes(Tape tape, bool mono)
    {
        int channels = mono ? 1 : 2, bytes = tape.Length * channels * 2;
        var file = new byte[Engine.SoundFile.Head + bytes];
        using var w = new BinaryWriter(new MemoryStream(file));
        w.Write("RIFF"u8);
        w.Write(36 + bytes);
        w.Write("WAVEfmt "u8);
        w.Write(16);
        w.Write((short)1);
        w.Write((short)channels);
        w.Write(Source.Rate);
        w.Write(Source.Rate * channels * 2);
        w.Write((short)(channels * 2));
        w.Write((short)16);
        w.Write("data"u8);
        w.Write(bytes);
        for (int i = 0; i < tape.Length; i++)
        {
            w.Write(Sample(mono ? (tape.Left[i] + tape.Right[i]) / 2 : tape.Left[i]));
            if (!mono) w.Write(Sample(tape.Right[i]));
        }
        return file;
    }

    /// <summary>A file that Bytes has written.</summary>
    public static Tape Read(System.IO.Stream from, int length)
    {
        var file = new byte[length];
        from.ReadExactly(file);
        int channels = file[22];
        var samples = System.Runtime.InteropServices.MemoryMarshal.Cast<byte, short>(file.AsSpan(Engine.SoundFile.Head));
        var tape = new Tape();
        tape.Grow(samples.Length / channels);
        for (int i = 0; i < tape.Length; i++) (tape.Left[i], tape.Right[i]) = (samples[i * channels] / 32767f, samples[(i + 1) * channels - 1] / 32767f);
        return tape;
    }

    static short Sample(float x) => (short)Math.Round(Math.Clamp(x, -1, 1) * 32767);
}
