namespace Engine;

public sealed class AnimationClip : EngineObject
{
    public float Length { get => throw null!; }
    public bool Loop { get => throw null!; }
}
