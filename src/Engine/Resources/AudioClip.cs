using System;
using System.IO;

namespace Engine;

/// <summary>A sound; the window program plays its file.</summary>
public sealed class AudioClip : EngineObject
{
    readonly Func<Stream> open;

    internal AudioClip(string name, SoundFile file, Func<Stream> open) => (Name, File, this.open) = (name, file, open);

    public float Length => File.Length;
    public SoundFile File { get; }

    /// <summary>Its file, at the start of a variation: music is too large to be in memory as a whole.</summary>
    public Stream Open(int wave)
    {
        var file = open();
        file.Position = File.Waves[wave].At;
        return file;
    }
}
