using System;
using System.Collections.Generic;
using System.IO;
using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>Paints the sprites and letters of the present picture without a graphics card: to look at windows, and for tests. Bodies are plain discs.</summary>
public static class Painter
{
    /// <summary>A PNG of what the player sees now; scale 2 is twice as sharp.</summary>
    public static void Save(string file, float scale = 1)
    {
        float before = Screen.Scale;
        Screen.Scale = scale;
        using var pixels = new SKBitmap(new SKImageInfo((int)(Screen.Width * scale), (int)(Screen.Height * scale), SKColorType.Rgba8888, SKAlphaType.Premul));
        Paint(Picture.Make(), pixels, scale);
        Screen.Scale = before;
        using var png = pixels.Encode(SKEncodedImageFormat.Png, 90);
        File.WriteAllBytes(file, png.ToArray());
    }

    static void Paint(Picture picture, SKBitmap pixels, float scale)
    {
        var textures = new Dictionary<Texture, SKShader>();
        using var canvas = new SKCanvas(pixels);
        canvas.Clear(new SKColor(0x3A, 0x93, 0x90));
        // from the lower left upwards
        canvas.Scale(scale, -scale);
        canvas.Translate(0, -Screen.Height);
        using var paint = new SKPaint();
        using var gray = SKColorFilter.CreateColorMatrix([.3f, .59f, .11f, 0, 0, .3f, .59f, .11f, 0, 0, .3f, .59f, .11f, 0, 0, 0, 0, 0, 1, 0]);
        foreach (var pass in picture.Passes)
        {
            canvas.Save();
            if (pass.Clip.Width > 0) canvas.ClipRect(new(pass.Clip.X, pass.Clip.Y, pass.Clip.X + pass.Clip.Width, pass.Clip.Y + pass.Clip.Height));
            if (pass is { Kind: PassKind.Sprites, Texture: { } texture })
            {
                if (!textures.TryGetValue(texture, out var shader)) textures[texture] = shader = Shader(texture);
                paint.Shader = shader;
                paint.ColorFilter = pass.Material is null ? null : gray;
                Quads(canvas, paint, picture.Vertices.Slice(pass.First * 4, pass.Count * 4), texture);
            }
            else if (pass.Kind is PassKind.Bodies or PassKind.Portraits)
                foreach (var f in picture.Figures.Slice(pass.First, pass.Count))
                {
                    (paint.Shader, paint.ColorFilter, paint.Color) = (null, null, new SKColor(255, 255, 255, 120));
                    canvas.DrawCircle(f.Foot.X, f.Foot.Y + f.Radius * f.Unit, Math.Max(4, f.Radius * f.Unit), paint);
                }
            canvas.Restore();
        }
        foreach (var shader in textures.Values) shader.Dispose();
    }

    static SKShader Shader(Texture texture)
    {
        byte[] pixels = new byte[texture.Height * texture.Width * 4];
        texture.Read(0, pixels);
        using var image = SKImage.FromPixelCopy(new SKImageInfo(texture.Width, texture.Height, SKColorType.Rgba8888, SKAlphaType.Premul), pixels);
        return image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear));
    }

    static void Quads(SKCanvas canvas, SKPaint paint, ReadOnlySpan<Vertex> vertices, Texture texture)
    {
        var (at, uv, colors) = (new SKPoint[vertices.Length], new SKPoint[vertices.Length], new SKColor[vertices.Length]);
        for (int i = 0; i < vertices.Length; i++)
        {
            var v = vertices[i];
            at[i] = new(v.Position.X, v.Position.Y);
            uv[i] = new(v.Texture.X * texture.Width, v.Texture.Y * texture.Height);
            uint a = Math.Max(1, v.Color >> 24);
            byte Channel(int shift) => (byte)Math.Min(255, (v.Color >> shift & 255) * 255 / a);
            colors[i] = new(Channel(0), Channel(8), Channel(16), (byte)(v.Color >> 24));
        }
        var order = new ushort[vertices.Length / 4 * 6];
        for (int i = 0, n = 0; i < vertices.Length; i += 4)
            foreach (int k in (ReadOnlySpan<int>)[0, 1, 2, 0, 2, 3]) order[n++] = (ushort)(i + k);
        using var mesh = SKVertices.CreateCopy(SKVertexMode.Triangles, at, uv, colors, order);
        canvas.DrawVertices(mesh, SKBlendMode.Modulate, paint);
    }
}
