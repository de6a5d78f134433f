using System.IO;

namespace Engine;

/// <summary>A sound as it is packaged: the volume that gives it its place in the mix, and its variations, each a whole WAV file.</summary>
/// <param name="Climbs">In a quick series the variations come in order; else any but the last one.</param>
/// <param name="Hushes">While it sounds, the music steps back by 6 dB.</param>
/// <param name="Length">Of the longest variation, in seconds.</param>
/// <param name="Waves">Where the variations lie in the file.</param>
public sealed record SoundFile(float Volume, bool Climbs, bool Hushes, float Length, (long At, int Length)[] Waves)
{
    /// <summary>Samples a second, and the bytes before the first one of a WAV file.</summary>
    public const int Rate = 44100, Head = 44;

    const uint Mark = 0x31445356;       // "VSD1"

    public static byte[] Bytes(float volume, bool climbs, bool hushes, float length, byte[][] waves)
    {
        var to = new MemoryStream();
        using var w = new BinaryWriter(to);
        w.Write(Mark);
        w.Write(volume);
        w.Write(climbs);
        w.Write(hushes);
        w.Write(length);
        w.Write(waves.Length);
        foreach (byte[] wave in waves)
        {
            w.Write(wave.Length);
            w.Write(wave);
        }
        return to.ToArray();
    }

    public static SoundFile Read(Stream file)
    {
        using var r = new BinaryReader(file);
        if (r.ReadUInt32() != Mark) throw new InvalidDataException("this is no sound");
        var (volume, climbs, hushes, length) = (r.ReadSingle(), r.ReadBoolean(), r.ReadBoolean(), r.ReadSingle());
        var waves = new (long At, int Length)[r.ReadInt32()];
        for (int i = 0; i < waves.Length; i++)
        {
            int bytes = r.ReadInt32();
            waves[i] = (file.Position, bytes);
            file.Position += bytes;
        }
        return new(volume, climbs, hushes, length, waves);
    }
}
