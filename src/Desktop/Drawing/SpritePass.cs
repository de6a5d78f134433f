using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;
using Engine;
using Raylib_cs;
using Material = Engine.Material;

/// <summary>All sprites and letters of a frame in one buffer; every pass draws a part of it.</summary>
sealed class SpritePass
{
    readonly GlProgram plain = new("sprite.vs", "sprite.fs"), grey = new("sprite.vs", "grey.fs"), white = new("sprite.vs", "white.fs"), blur = new("sprite.vs", "blur.fs"), floor = new("sprite.vs", "sprite.fs", "FLOOR"), veil = new("sprite.vs", "sprite.fs", "VEIL");
    readonly GlQuads<Vertex> quads = new(16000, 2, 2, -4);
    readonly Dictionary<Texture, Page> pages = [];

    RoomPicture? room;
    SignPass? signs;
    Area area;

    /// <summary>Seconds after which a texture that nobody sees leaves the graphics card.</summary>
    const float Kept = 60;

    /// <summary>So many pixels at a time go up to it, by way of these: a whole atlas would be a large piece of memory each time.</summary>
    const int Piece = 1 << 16;
    uint[] rows = [];

    sealed class Page
    {
        public uint Id;
        public int Version;
        public float Seen;
    }

    public void Upload(Picture picture, RoomPicture? room, SignPass signs, Area area)
    {
        (this.room, this.signs, this.area) = (room, signs, area);
        if (Engine.Texture.NextPrepared is { } next) Of(next);
        foreach (var (texture, page) in pages)
        {
            // in a battle each may be needed again at once, but for letters that were drawn anew
            if (texture && (picture.Ground != null || Time.Real < page.Seen + Kept)) continue;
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
        if (page.Id == 0) page.Id = Gl.Texture(texture.Width, texture.Height, default);
        int most = Math.Max(1, Piece / texture.Width);
        if (rows.Length < most * texture.Width) rows = new uint[most * texture.Width];
        for (int end = first + count; first < end; first += most)
        {
            int some = Math.Min(most, end - first);
            texture.Read(first, MemoryMarshal.AsBytes(rows.AsSpan(0, some * texture.Width)));
            fixed (uint* pixels = rows) Rlgl.UpdateTexture(page.Id, 0, first, texture.Width, some, PixelFormat.UncompressedR8G8B8A8, pixels);
        }
        page.Version = texture.Version;
        return page.Id;
    }

    /// <summary>Whether a coloured image comes out as it should: the short way of some processors' drivers mixes places and colours up.</summary>
    public unsafe bool IsExact()
    {
        const int Size = 64;
        const uint Color = 0xff204080;
        uint target = Gl.Target(Size, Size, PixelFormat.UncompressedR8G8B8A8, out uint colors), atlas = Gl.Texture(1, 1, [255, 255, 255, 255]);
        Rlgl.EnableFramebuffer(target);
        Rlgl.Viewport(0, 0, Size, Size);
        Gl.Paint();
        plain.Use();
        plain.Set("size", Vector2.One);
        plain.Set("across", new Vector2(2, -1));
        plain.Texture("atlas", 0, atlas);
        quads.Upload([new(default, Vector2.UnitY, Color), new(Vector2.UnitX, Vector2.One, Color), new(Vector2.One, Vector2.UnitX, Color), new(Vector2.UnitY, default, Color)]);
        quads.Draw(0, 1);
        Rlgl.DisableFramebuffer();
        var pixels = (uint*)Rlgl.ReadTexturePixels(colors, Size, Size, PixelFormat.UncompressedR8G8B8A8);
        bool exact = new ReadOnlySpan<uint>(pixels, Size * Size).IndexOfAnyExcept(Color) < 0;
        Raylib.MemFree(pixels);
        Rlgl.UnloadFramebuffer(target);
        Rlgl.UnloadTexture(colors);
        Rlgl.UnloadTexture(atlas);
        return exact;
    }

    /// <param name="behind">What the screen shows already, for images that blur it.</param>
    /// <param name="across">From the game's pixels to the width of what is drawn on, -1 to 1; nothing: the game alone fills it.</param>
    public void Draw(in Pass pass, Picture picture, uint behind = 0, Vector2? across = null)
    {
        if (pass.Texture is not { } texture) return;
        // most images are not coloured, and cost less than half without it
        bool coloured = false;
        var corners = picture.Vertices.Slice(pass.First * 4, pass.Count * 4);
        foreach (ref readonly var v in corners) coloured |= v.Color != uint.MaxValue;

        Gl.Paint();
        var program = pass.Material?.Name switch { Material.Gray => grey, Material.Blur => blur, Material.Floor when room != null => floor, Material.Veil when room != null => veil, _ => coloured ? plain : white };
        program.Use();
        program.Set("size", new Vector2(Screen.Width, Screen.Height));
        program.Set("across", across ?? new Vector2(2f / Screen.Width, -1));
        if (program == floor) room!.Depth(program, 1, area);
        if (program == floor || program == veil) signs!.Mask(program, 2);
        program.Texture("atlas", 0, program == blur ? behind : Of(texture));
        quads.Draw(pass.First, pass.Count);
    }
}
