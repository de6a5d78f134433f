using System;
using System.IO;
using Concentus;

namespace Engine;

/// <summary>Reads the samples of a variation; after the end it goes on where the introduction was over.</summary>
public sealed class SoundReader
{
    /// <summary>After so many blocks the codec no longer knows where it began.</summary>
    const int Before = 4;

    readonly Stream file;
    readonly SoundWave wave;
    readonly int again;
    readonly IOpusDecoder codec;
    readonly byte[] packed;
    readonly short[] block;
    int next, ready = int.MinValue;
    bool broken;

    internal SoundReader(Stream file, SoundWave wave, int again)
    {
        (this.file, this.wave, this.again) = (file, wave, again < wave.Length ? again : 0);
        codec = OpusCodecFactory.CreateDecoder(SoundFile.CodecRate, wave.Tracks);
        packed = new byte[SoundFile.Size * wave.Tracks];
        block = new short[SoundFile.Block * wave.Tracks];
    }

    /// <summary>Fills it with samples of all tracks, moment by moment.</summary>
    public void Read(Span<short> to)
    {
        while (to.Length > 0 && wave.Length > 0)
        {
            if (next == wave.Length) next = again;
            int from = next % SoundFile.Block, number = 1 + next / SoundFile.Block;
            if (number != ready) Unpack(number);
            int count = Math.Min(Math.Min(SoundFile.Block - from, wave.Length - next), to.Length / wave.Tracks);
            block.AsSpan(from * wave.Tracks, count * wave.Tracks).CopyTo(to);
            to = to[(count * wave.Tracks)..];
            next += count;
        }
    }

    void Unpack(int number)
    {
        int first = number;
        if (number != ready + 1)
        {
            codec.ResetState();
            first = Math.Max(0, number - Before);
        }
        ready = number;
        if (broken) return;
        try
        {
            for (int b = first; b <= number; b++)
            {
                lock (file)
                {
                    file.Position = wave.At + (long)b * packed.Length;      // others read the same file
                    file.ReadExactly(packed);
                }
                codec.Decode(packed, block, SoundFile.Block);
            }
        }
        catch (Exception e) when (e is IOException or OpusException)
        {
            // the rest of it is silence
            broken = true;
            Array.Clear(block);
            Log.Write(LogKind.Error, $"a sound cannot be read: {e.Message}");
        }
    }
}
