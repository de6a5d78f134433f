using System.Numerics;
using System.Runtime.CompilerServices;
using Engine;
using Raylib_cs;

/// <summary>All sprites and letters of a frame in one buffer; every pass draws a part of it.</summary>
sealed class SpritePass
{
    readonly GlProgram plain = new("sprite.vs", "sprite.fs"), grey = new("sprite.vs", "grey.fs");
    readonly GlQuads<Vertex> quads = new(16000, 2, 2, -4);
    readonly ConditionalWeakTable<Texture, Page> pages = [];

    sealed class Page
    {
        public uint Id;
        public int Version;
        // the card's memory goes with the texture, but only the main thread may free it
        ~Page() { lock (lost) lost.Add(Id); }
    }
    static readonly System.Collections.Generic.List<uint> lost = [];
    bool litter;

    public void Upload(Picture picture)
    {
        lock (lost)
        {
            foreach (uint id in lost) Rlgl.UnloadTexture(id);
            lost.Clear();
        }
        if (litter) Gl.Tidy();
        litter = false;
        quads.Upload(picture.Vertices);
    }

    unsafe uint Of(Texture texture)
    {
        if (!pages.TryGetValue(texture, out var page)) pages.Add(texture, page = new());
        if (page.Version == texture.Version) return page.Id;
        var format = texture.Letters ? PixelFormat.UncompressedGrayscale : PixelFormat.UncompressedR8G8B8A8;
        if (page.Id == 0)
        {
            page.Id = Gl.Texture(texture.Width, texture.Height, texture.Pixels, format);
            texture.Release();
            litter = true;
        }
        else
        {
            // letters come one by one: only their rows are sent
            var (first, count) = texture.RowsSince(page.Version);
            fixed (byte* p = texture.Pixels) Rlgl.UpdateTexture(page.Id, 0, first, texture.Width, count, format, p + first * texture.Width * (texture.Letters ? 1 : 4));
        }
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
