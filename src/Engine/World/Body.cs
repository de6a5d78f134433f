namespace Engine;

public sealed class Body : EngineObject
{
    public float Height { get => throw null!; }
    public float Radius { get => throw null!; }
    public byte[] Shapes { get => throw null!; }
}
