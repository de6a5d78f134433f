using System;
using System.Numerics;

namespace Engine;

/// <summary>Pixels for the graphics card: RGBA, premultiplied, the upper row first.</summary>
public sealed class Texture : EngineObject
{
    internal Texture(int width, int height, byte[] pixels)
    {
        (Width, Height, Pixels) = (width, height, pixels);
        Plain = pixels.Length >= 16 && pixels.AsSpan(0, 16).IndexOfAnyExcept((byte)255) < 0;
    }

    public int Width { get; }
    public int Height { get; }
    /// <summary>Grows whenever Pixels have changed.</summary>
    public int Version { get; internal set; } = 1;
    public byte[] Pixels { get; }

    /// <summary>Its upper left corner is white, so plain colours can be drawn from it too.</summary>
    internal bool Plain { get; }
    internal Vector4 PlainUv => new(1f / Width, .5f / Height, 2f / Width, .5f / Height);
}

/// <summary>A part of a texture.</summary>
public sealed class Sprite : EngineObject
{
    internal Sprite(string name, Texture texture, Rect pixels, Vector4 border = default, float scale = 1)
    {
        Name = name;
        Texture = texture;
        Border = border / scale;
        Size = new Vector2(pixels.Width, pixels.Height) / scale;
        Uv = new(pixels.X / texture.Width, pixels.Y / texture.Height, (pixels.X + pixels.Width) / texture.Width, (pixels.Y + pixels.Height) / texture.Height);
    }

    public Vector2 Size { get; }

    internal Texture Texture { get; }
    /// <summary>Null for a picture of its own.</summary>
    internal SpriteAtlas? Atlas { get; init; }
    /// <summary>Left, top, right and bottom as shares of the texture.</summary>
    internal Vector4 Uv { get; }
    /// <summary>Left, top, right and bottom parts that are not stretched, in units.</summary>
    internal Vector4 Border { get; }
}
