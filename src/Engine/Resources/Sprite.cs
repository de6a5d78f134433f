using System;
using System.Collections.Generic;
using System.IO;
using System.IO.Compression;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Pixels for the graphics card, the upper row first: RGBA, premultiplied.</summary>
public sealed class Texture : EngineObject
{
    readonly Stream? source;
    readonly long start;
    // what comes out of the source, and its next row
    ZLibStream? rows;
    int next;

    internal Texture(int width, int height, byte[] pixels) => (Width, Height, Pixels) = (width, height, pixels);

    /// <param name="source">A file that goes on with its packed pixels: they are only in memory while somebody reads them.</param>
    internal Texture(int width, int height, Stream source) => (Width, Height, this.source, start) = (width, height, source, source.Position);

    public int Width { get; }
    public int Height { get; }
    /// <summary>Grows whenever Pixels have changed.</summary>
    public int Version { get; private set; } = 1;
    internal byte[] Pixels { get; } = [];
    /// <summary>Keeps one byte a pixel: how much of it is white.</summary>
    internal bool Letters { get; init; }

    static readonly Queue<Texture> soon = new();

    internal void Prepare() { if (Host.Window != null) soon.Enqueue(this); }
    public static Texture? NextPrepared => soon.TryDequeue(out var texture) ? texture : null;

    /// <summary>Copies the pixels from a row on. Those of a file are best read from the top down: an earlier row begins anew.</summary>
    public void Read(int row, Span<byte> to)
    {
        if (Letters)
        {
            var colors = MemoryMarshal.Cast<byte, uint>(to);
            for (int i = 0; i < colors.Length; i++) colors[i] = Pixels[row * Width + i] * 0x01010101u;
            return;
        }
        if (source == null)
        {
            Pixels.AsSpan(row * Width * 4, to.Length).CopyTo(to);
            return;
        }
        try
        {
            if (rows == null || row < next)
            {
                rows?.Dispose();
                source.Position = start;
                (rows, next) = (new(source, CompressionMode.Decompress, leaveOpen: true), 0);
            }
            for (; next < row; next++) rows.ReadExactly(to[..(Width * 4)]);
            rows.ReadExactly(to);
            next += to.Length / 4 / Width;
            if (next < Height) return;
            rows.Dispose();
            rows = null;
        }
        catch (Exception e) when (e is IOException or InvalidDataException)
        {
            to.Clear();
            Log.Write(LogKind.Error, $"the pixels of {Name} cannot be read: {e.Message}");
        }
    }

    // the rows of the last changes, a place each
    readonly (int First, int End)[] changes = new (int, int)[64];

    /// <summary>Rows that have changed after a version: only these need to be sent again.</summary>
    public (int First, int Count) RowsSince(int version)
    {
        if (Version - version >= changes.Length) return (0, Height);
        int first = Height, end = 0;
        while (version < Version)
        {
            var change = changes[++version % changes.Length];
            (first, end) = (Math.Min(first, change.First), Math.Max(end, change.End));
        }
        return (first, Math.Max(0, end - first));
    }

    internal void Change(int first, int count) => changes[++Version % changes.Length] = (first, first + count);

    /// <summary>Of pages of letters: their upper left corner is white, so plain colours can be drawn from them too.</summary>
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
