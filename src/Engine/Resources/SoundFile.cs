using System.IO;
using System.Text;

namespace Engine;

/// <summary>Where a variation lies in its file, how many samples each of its tracks has, and how many tracks.</summary>
public readonly record struct SoundWave(long At, int Length, int Tracks);

/// <summary>A sound as it is packaged: the volume that gives it its place in the mix, and its variations.</summary>
/// <param name="Climbs">In a quick series the variations come in order; else any but the last one.</param>
/// <param name="Hushes">While it sounds, the music steps back by 6 dB.</param>
/// <param name="Loose">Its pitch may differ a little each time.</param>
/// <param name="Length">Of the longest variation, in seconds.</param>
/// <param name="Again">Where a piece goes on when it repeats, in samples: what lies before is an introduction. A second variation of a piece holds the voices that join in a fight.</param>
public sealed record SoundFile(float Volume, bool Climbs, bool Hushes, bool Loose, float Length, int Again, SoundWave[] Waves)
{
    /// <summary>Samples a second.</summary>
    public const int Rate = 44100;

    const uint Mark = 0x33445356;       // "VSD3"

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
        foreach (var (samples, tracks) in waves)
        {
            w.Write(samples.Length / tracks);
            w.Write(tracks);
            byte[] packed = SoundCode.Pack(samples, tracks);
            w.Write(packed.Length);
            w.Write(packed);
        }
        return to.ToArray();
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
