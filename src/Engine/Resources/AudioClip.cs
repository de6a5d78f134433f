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

    /// <summary>A variation from its start: music is too large to be in memory as a whole.</summary>
    public SoundReader Open(int wave) => new(open(), File.Waves[wave], File.Again);
}
