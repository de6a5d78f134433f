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

    static short Sample(float x) => (short)Math.Round(Math.Clamp(x, -1, 1) * 32767);
}
