using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using SkiaSharp;

namespace Engine;

/// <summary>The sprites of one folder in one texture.</summary>
public sealed class SpriteAtlas : EngineObject
{
    readonly Dictionary<string, Sprite> sprites = new(StringComparer.OrdinalIgnoreCase);

    internal SpriteAtlas(string name, Func<Stream> open)
    {
        Name = name;
        // it stays open: whoever compiles content meanwhile changes neither places nor pixels
        var source = open();
        var file = AtlasFile.Read(source, pixels: false);
        var texture = new Texture(file.Width, file.Height, source) { Name = name };
        foreach (var c in file.Cells)
            sprites[c.Name] = new(c.Name, texture, new(c.X, c.Y, c.Width, c.Height), new(c.Border.Left, c.Border.Top, c.Border.Right, c.Border.Bottom), file.Scale) { Atlas = this };
    }

    public Sprite? First => sprites.Values.FirstOrDefault();
    public Sprite? Get(string name) => sprites.GetValueOrDefault(name);

    /// <summary>It will be seen soon, so the window takes its pixels while nobody waits for a picture.</summary>
    public void Prepare() => First?.Texture.Prepare();

    /// <summary>A PNG or JPEG as a sprite of its own, for downloaded pictures.</summary>
    internal static Sprite ReadPicture(string name, byte[] file)
    {
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data) ?? throw new InvalidDataException("this is no picture");
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        var pixels = new byte[info.BytesSize];
        unsafe
        {
            fixed (byte* p = pixels)
                if (codec.GetPixels(info, (IntPtr)p) is not (SKCodecResult.Success or SKCodecResult.IncompleteInput)) throw new InvalidDataException("this picture is broken");
        }
        var texture = new Texture(info.Width, info.Height, pixels) { Name = name };
        return new(name, texture, new(0, 0, info.Width, info.Height));
    }
}
