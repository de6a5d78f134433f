using System.IO;

namespace Engine;

/// <summary>A sound; the window program plays its file. That stays open: whoever compiles content meanwhile changes neither places nor samples.</summary>
public sealed class AudioClip : EngineObject
{
    readonly Stream source;

    internal AudioClip(string name, Stream source) => (Name, File, this.source) = (name, SoundFile.Read(source), source);

    public float Length => File.Length;
    public SoundFile File { get; }

    /// <summary>A variation from its start: music is too large to be in memory as a whole.</summary>
    public SoundReader Open(int wave) => new(source, File.Waves[wave], File.Again);
}
