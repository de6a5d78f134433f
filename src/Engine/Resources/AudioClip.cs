using System;

namespace Engine;

/// <summary>A sound; the window program plays its file.</summary>
public sealed class AudioClip : EngineObject
{
    readonly WeakReference<SoundFile> file;
    readonly Func<SoundFile> source;

    internal AudioClip(string name, SoundFile file, Func<SoundFile>? source = null) =>
        (Name, Length, this.file, this.source) = (name, file.Length, new(file), source ?? (() => file));

    public float Length { get; }
    /// <summary>Music is large: only who plays it keeps it in memory.</summary>
    public SoundFile File
    {
        get
        {
            if (!file.TryGetTarget(out var f)) file.SetTarget(f = source());
            return f;
        }
    }
}
