namespace Engine;

public sealed class Animation : Component
{
    public AnimationState? this[string clip] => throw null!;
    public string Playing { get => throw null!; }
    public string Auto { get; set; }
    public bool Real { get; set; }
    public void Add(string name, AnimationClip clip) => throw null!;
    public void Play(string clip) => throw null!;
    public void Play(string clip, float from) => throw null!;
    public void CrossFade(string clip, float seconds = 0.2f) => throw null!;
    public void Stop() => throw null!;

    /// <summary>One frame of every clip that plays.</summary>
    internal static void StepAll() { }
}

public sealed class AnimationState
{
    public float Time { get; set; }
    public float Speed { get; set; }
    public float Length { get => throw null!; }
}
