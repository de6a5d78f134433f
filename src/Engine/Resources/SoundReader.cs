using System;
using System.IO;

namespace Engine;

/// <summary>Reads the samples of a variation; after the end it goes on where the introduction was over.</summary>
public sealed class SoundReader
{
    readonly Stream file;
    readonly SoundWave wave;
    readonly int again;
    readonly byte[] packed;
    readonly short[] block;
    int next, ready = -1;
    bool broken;

    internal SoundReader(Stream file, SoundWave wave, int again)
    {
        (this.file, this.wave, this.again) = (file, wave, again < wave.Length ? again : 0);
        packed = new byte[SoundCode.Size * wave.Tracks];
        block = new short[SoundCode.Block * wave.Tracks];
    }

    /// <summary>Fills it with samples of all tracks, moment by moment.</summary>
    public void Read(Span<short> to)
    {
        while (to.Length > 0 && wave.Length > 0)
        {
            if (next == wave.Length) next = again;
            int from = next % SoundCode.Block;
            if (next / SoundCode.Block != ready) Unpack(next / SoundCode.Block);
            int count = Math.Min(Math.Min(SoundCode.Block - from, wave.Length - next), to.Length / wave.Tracks);
            block.AsSpan(from * wave.Tracks, count * wave.Tracks).CopyTo(to);
            to = to[(count * wave.Tracks)..];
            next += count;
        }
    }

    void Unpack(int number)
    {
        ready = number;
        if (broken) return;
        try
        {
            file.Position = wave.At + (long)number * packed.Length;     // others read the same file
            file.ReadExactly(packed);
            for (int t = 0; t < wave.Tracks; t++) SoundCode.Unpack(packed.AsSpan(t * SoundCode.Size, SoundCode.Size), block.AsSpan(t), wave.Tracks);
        }
        catch (IOException e)
        {
            // the rest of it is silence
            broken = true;
            Array.Clear(block);
            Log.Write(LogKind.Error, $"a sound cannot be read: {e.Message}");
        }
    }
}
