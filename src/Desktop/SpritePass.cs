using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;
using Engine;
using Raylib_cs;

/// <summary>All sprites and letters of a frame in one buffer; every pass draws a part of it.</summary>
sealed class SpritePass
{
    readonly GlProgram plain = new("sprite.vs", "sprite.fs"), grey = new("sprite.vs", "grey.fs");
    readonly GlQuads<Vertex> quads = new(16000, 2, 2, -4);
    readonly Dictionary<Texture, Page> pages = [];

    /// <summary>Seconds after which a texture that nobody sees leaves the graphics card.</summary>
    const float Kept = 60;

    sealed class Page
    {
        public uint Id;
        public int Version;
        public float Seen;
    }

    public void Upload(Picture picture)
    {
        foreach (var (texture, page) in pages)
        {
            if (Time.Real < page.Seen + Kept) continue;
            Rlgl.UnloadTexture(page.Id);
            pages.Remove(texture);
        }
        quads.Upload(picture.Vertices);
    }

    unsafe uint Of(Texture texture)
    {
        if (!pages.TryGetValue(texture, out var page)) pages[texture] = page = new();
        page.Seen = Time.Real;
        if (page.Version == texture.Version) return page.Id;
        // letters come one by one: only their rows are sent
        var (first, count) = page.Id == 0 ? (0, texture.Height) : texture.RowsSince(page.Version);
        var format = texture.Letters ? PixelFormat.UncompressedGrayscale : PixelFormat.UncompressedR8G8B8A8;
        int bytes = count * texture.Stride;
        var pixels = (byte*)NativeMemory.Alloc((nuint)bytes);
        texture.Read(first, new(pixels, bytes));
        if (page.Id == 0) page.Id = Gl.Texture(texture.Width, texture.Height, new(pixels, bytes), format);
        else Rlgl.UpdateTexture(page.Id, 0, first, texture.Width, count, format, pixels);
        NativeMemory.Free(pixels);
        page.Version = texture.Version;
        return page.Id;
    }

    public void Draw(in Pass pass, bool mirrored = false)
    {
        if (pass.Texture is not { } texture) return;
        Gl.Paint();
        var program = pass.Material is { Name: var name } && name.Contains("Gray", System.StringComparison.OrdinalIgnoreCase) ? grey : plain;
        program.Use();
        program.Set("size", new Vector2(Screen.Width, Screen.Height));
        program.Set("side", mirrored ? -1f : 1f);
        program.Set("letters", texture.Letters ? 1f : 0);
        program.Texture("atlas", 0, Of(texture));
        quads.Draw(pass.First, pass.Count);
    }
}
