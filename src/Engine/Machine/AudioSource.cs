namespace Engine;

public sealed class AudioSource : Component
{
    public AudioClip? Clip { get; set; }
    public float Volume { get; set; }
    public bool Loop { get; set; }
    public string Group { get; set; }
    public bool IsPlaying { get => throw null!; }
    public void Play() => throw null!;
    public void Pause() => throw null!;
    public void Stop() => throw null!;
    public void PlayOnce(AudioClip clip, float volume = 1) => throw null!;
}
