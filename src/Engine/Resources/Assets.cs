using System.Numerics;

namespace Engine;

public sealed class Sprite : EngineObject
{
    public Vector2 Size { get => throw null!; }
}

public sealed class SpriteAtlas : EngineObject
{
    public Sprite? Get(string name) => throw null!;
}

public sealed class Texture : EngineObject
{
    public int Width { get => throw null!; }
    public int Height { get => throw null!; }
    public int Version { get => throw null!; }
    public byte[] Pixels { get => throw null!; }
}

public sealed class Material : EngineObject;

public sealed class Font : EngineObject;

public sealed class AudioClip : EngineObject
{
    public float Length { get => throw null!; }
}
