using System;
using System.IO;
using System.Linq;
using System.Text;
using Concentus;
using Concentus.Enums;

namespace Engine;

/// <summary>Where a variation lies in its file, how many samples each of its tracks has, and how many tracks.</summary>
public readonly record struct SoundWave(long At, int Length, int Tracks);

/// <summary>A sound as it is packaged: the volume that gives it its place in the mix, and its variations.</summary>
/// <param name="Climbs">In a quick series the variations come in order; else any but the last one.</param>
/// <param name="Hushes">While it sounds, the music steps back by 6 dB.</param>
/// <param name="Loose">Its pitch may differ a little each time.</param>
/// <param name="Length">Of the longest variation, in seconds.</param>
/// <param name="Again">Where a piece goes on when it repeats, in samples: what lies before is an introduction. Without one it ends in silence. A second variation of a piece holds the voices that join in a fight.</param>
public sealed record SoundFile(float Volume, bool Climbs, bool Hushes, bool Loose, float Length, int Again, SoundWave[] Waves)
{
    /// <summary>Samples a second.</summary>
    public const int Rate = 44100;

    /// <summary>What the codec takes for <see cref="Rate"/>; it hears everything a little higher, which does no harm.</summary>
    internal const int CodecRate = 48000;
    /// <summary>Samples of a block, and its bytes for each track. The first block only leads to the second, in which the sound begins.</summary>
    internal const int Block = 960, Size = 160;

    const uint Mark = 0x34445356;       // "VSD4"

    /// <summary>A library of the system's would not give the same bytes everywhere.</summary>
    static SoundFile() => OpusCodecFactory.AttemptToUseNativeLibrary = false;

    public static byte[] Bytes(float volume, bool climbs, bool hushes, bool loose, float length, int again, (short[] Samples, int Tracks)[] waves)
    {
        var to = new MemoryStream();
        using var w = new BinaryWriter(to);
        w.Write(Mark);
        w.Write(volume);
        w.Write(climbs);
        w.Write(hushes);
        w.Write(loose);
        w.Write(length);
        w.Write(again);
        w.Write(waves.Length);
        byte[][] all = [.. waves.AsParallel().AsOrdered().Select(wave => Pack(wave.Samples, wave.Tracks, again))];
        foreach (var ((samples, tracks), packed) in waves.Zip(all))
        {
            w.Write(samples.Length / tracks);
            w.Write(tracks);
            w.Write(packed.Length);
            w.Write(packed);
        }
        return to.ToArray();
    }

    /// <summary>Opus in blocks of one size that do not build on each other, so that one can begin anywhere.</summary>
    static byte[] Pack(short[] samples, int tracks, int again)
    {
        var codec = OpusCodecFactory.CreateEncoder(CodecRate, tracks, OpusApplication.OPUS_APPLICATION_RESTRICTED_LOWDELAY);
        (codec.Bitrate, codec.UseVBR, codec.PredictionDisabled, codec.Complexity) = (Size * tracks * 8 * CodecRate / Block, false, true, 10);
        int length = samples.Length / tracks, blocks = 1 + (length + Block - 1) / Block, size = Size * tracks;
        var packed = new byte[blocks * size];
        var block = new short[Block * tracks];
        for (int b = 0; b < blocks; b++)
        {
            for (int i = 0; i < Block; i++)
            {
                int at = (b - 1) * Block + codec.Lookahead + i;
                if (at >= length && again > 0) at = again + (at - length) % (length - again);       // no seam is heard where it repeats
                for (int t = 0; t < tracks; t++) block[i * tracks + t] = at >= 0 && at < length ? samples[at * tracks + t] : (short)0;
            }
            codec.Encode(block, Block, packed.AsSpan(b * size, size), size);
        }
        return packed;
    }

    /// <summary>All but the samples; the file stays open for these.</summary>
    public static SoundFile Read(Stream file)
    {
        using var r = new BinaryReader(file, Encoding.UTF8, leaveOpen: true);
        if (r.ReadUInt32() != Mark) throw new InvalidDataException("this is no sound");
        var (volume, climbs, hushes, loose, length, again) = (r.ReadSingle(), r.ReadBoolean(), r.ReadBoolean(), r.ReadBoolean(), r.ReadSingle(), r.ReadInt32());
        var waves = new SoundWave[r.ReadInt32()];
        for (int i = 0; i < waves.Length; i++)
        {
            var (samples, tracks, bytes) = (r.ReadInt32(), r.ReadInt32(), r.ReadInt32());
            waves[i] = new(file.Position, samples, tracks);
            file.Position += bytes;
        }
        return new(volume, climbs, hushes, loose, length, again, waves);
    }
}
