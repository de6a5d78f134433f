namespace Engine;

public sealed class Body : EngineObject
{
    public float Height { get => throw null!; }
    public float Radius { get => throw null!; }
    public byte[] Shapes { get => throw null!; }
}

public sealed class Material : EngineObject;

public sealed class AudioClip : EngineObject
{
    public float Length { get => throw null!; }
}

public sealed class AnimationClip : EngineObject
{
    public float Length { get => throw null!; }
    public bool Loop { get => throw null!; }
}
