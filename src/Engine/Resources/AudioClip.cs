namespace Engine;

/// <summary>A sound; the window program plays its file.</summary>
public sealed class AudioClip : EngineObject
{
    internal AudioClip(string name, SoundFile file) => (Name, File) = (name, file);

    public float Length => File.Length;
    public SoundFile File { get; }
}
