namespace Engine;

public sealed class Material : EngineObject;

public sealed class AudioClip : EngineObject
{
    public float Length { get => throw null!; }
}
