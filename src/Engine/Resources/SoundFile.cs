using System.IO;

namespace Engine;

/// <summary>A sound as it is packaged: its variations, each a whole WAV file, and the volume that gives it its place in the mix.</summary>
/// <param name="Climbs">In a quick series the variations come in order; else any but the last one.</param>
/// <param name="Hushes">While it sounds, the music steps back by 6 dB.</param>
/// <param name="Length">Of the longest variation, in seconds.</param>
public sealed record SoundFile(float Volume, bool Climbs, bool Hushes, float Length, byte[][] Waves)
{
    const uint Mark = 0x31445356;       // "VSD1"

    public void Write(Stream to)
    {
        using var w = new BinaryWriter(to);
        w.Write(Mark);
        w.Write(Volume);
        w.Write(Climbs);
        w.Write(Hushes);
        w.Write(Length);
        w.Write(Waves.Length);
        foreach (byte[] wave in Waves)
        {
            w.Write(wave.Length);
            w.Write(wave);
        }
    }

    public static SoundFile Read(byte[] file)
    {
        using var r = new BinaryReader(new MemoryStream(file));
        if (r.ReadUInt32() != Mark) throw new InvalidDataException("this is no sound");
        var (volume, climbs, hushes, length) = (r.ReadSingle(), r.ReadBoolean(), r.ReadBoolean(), r.ReadSingle());
        var waves = new byte[r.ReadInt32()][];
        for (int i = 0; i < waves.Length; i++) waves[i] = r.ReadBytes(r.ReadInt32());
        return new(volume, climbs, hushes, length, waves);
    }
}
