using System;
using System.Numerics;
using System.Runtime.InteropServices;
using Engine;

/// <summary>What the window shows already: a picture that has not changed need not be drawn again.</summary>
sealed class Seen
{
    /// <summary>Pictures until all figures stand as they should: each shows from its second one on, half of them are drawn anew at a time, and half of the pictures may be left out.</summary>
    const int Settled = 7;

    sealed class Kept<T>
    {
        T[] items = [];
        int count;

        public bool Is(ReadOnlySpan<T> now) => now.SequenceEqual(items.AsSpan(0, count));

        public void Take(ReadOnlySpan<T> now)
        {
            if (now.Length > items.Length) items = new T[(int)BitOperations.RoundUpToPowerOf2((uint)now.Length)];
            now.CopyTo(items);
            count = now.Length;
        }
    }

    readonly Kept<byte> vertices = new();
    readonly Kept<Vector4> joints = new();
    readonly Kept<Pass> passes = new();
    readonly Kept<Figure> figures = new();
    readonly Kept<Part> parts = new();
    readonly Kept<Sign> signs = new();
    (Vector3 Eye, float Size, RoomPicture? Room, int Width, int Height, float Water) frame;
    int same;

    /// <summary>Whether this is what was drawn last, and nothing of it is left to draw.</summary>
    public bool Shows(Picture p, RoomPicture? room, int width, int height, float water)
    {
        var now = (p.Eye, p.Size, room, width, height, water);
        var bytes = MemoryMarshal.AsBytes(p.Vertices);
        if (now.Equals(frame) && vertices.Is(bytes) && joints.Is(p.Joints) && passes.Is(p.Passes) && figures.Is(p.Figures) && parts.Is(p.Parts) && signs.Is(p.Signs)) return ++same > Settled;
        (frame, same) = (now, 0);
        vertices.Take(bytes);
        joints.Take(p.Joints);
        passes.Take(p.Passes);
        figures.Take(p.Figures);
        parts.Take(p.Parts);
        signs.Take(p.Signs);
        return false;
    }
}
