using System.IO;
using System.IO.Compression;
using System.Text;

namespace Engine;

/// <summary>An atlas as it is packaged: one sheet of pixels with its sprites, in the order of their names.</summary>
/// <param name="Scale">Pixels of the sheet for one unit of the interface.</param>
/// <param name="Pixels">Red, green, blue, alpha; the colours are multiplied by alpha.</param>
public sealed record AtlasFile(float Scale, int Width, int Height, byte[] Pixels, AtlasFile.Cell[] Cells)
{
    /// <summary>A sprite's place on the sheet. Border: what a stretched sprite keeps. All in pixels from the upper left.</summary>
    public readonly record struct Cell(string Name, int X, int Y, int Width, int Height, Padding Border);

    const uint Mark = 0x32544156;       // "VAT2"

    public void Write(Stream to)
    {
        using var w = new BinaryWriter(to);
        w.Write(Mark);
        w.Write(Scale);
        w.Write(Width);
        w.Write(Height);
        w.Write(Cells.Length);
        foreach (var c in Cells)
        {
            w.Write(c.Name);
            foreach (int n in (int[])[c.X, c.Y, c.Width, c.Height, c.Border.Left, c.Border.Right, c.Border.Top, c.Border.Bottom]) w.Write(n);
        }
        var packed = new MemoryStream();
        using (var rows = new ZLibStream(packed, CompressionLevel.Optimal, leaveOpen: true)) rows.Write(Pixels);
        w.Write((int)packed.Length);
        packed.WriteTo(to);
    }

    /// <param name="pixels">Whether they are wanted; else the sheet has none, and the file goes on with them, packed.</param>
    public static AtlasFile Read(Stream file, bool pixels = true)
    {
        using var r = new BinaryReader(file, Encoding.UTF8, leaveOpen: !pixels);
        if (r.ReadUInt32() != Mark) throw new InvalidDataException("this is no atlas");
        float scale = r.ReadSingle();
        int width = r.ReadInt32(), height = r.ReadInt32();
        var cells = new Cell[r.ReadInt32()];
        for (int i = 0; i < cells.Length; i++)
            cells[i] = new(r.ReadString(), r.ReadInt32(), r.ReadInt32(), r.ReadInt32(), r.ReadInt32(),
                new(r.ReadInt32(), r.ReadInt32(), r.ReadInt32(), r.ReadInt32()));
        int packed = r.ReadInt32();
        if (file.Length - file.Position != packed) throw new InvalidDataException("the atlas is cut short");
        byte[] sheet = new byte[pixels ? width * height * 4 : 0];
        if (pixels) new ZLibStream(file, CompressionMode.Decompress).ReadExactly(sheet);
        return new(scale, width, height, sheet, cells);
    }
}
