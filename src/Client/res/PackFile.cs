using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;

namespace Com.Res;

/// <summary>
/// Many files in one, behind an index: its number width (4) and count, then for each file the length of its name, the name, start and length.
/// An entry named "#FFEE#" ends the index.
/// </summary>
public static class PackFile
{
    const string End = "#FFEE#";
    const int Width = 4;

    public static byte[] Write(IReadOnlyList<(string Name, byte[] Data)> files)
    {
        var all = new MemoryStream();
        using var writer = new BinaryWriter(all);
        writer.Write(Width);
        writer.Write(files.Count + 1);
        int start = 2 * Width + files.Append((Name: End, Data: [])).Sum(f => 3 * Width + Encoding.UTF8.GetByteCount(f.Name));
        foreach (var (name, data) in files)
        {
            Entry(name, start, data.Length);
            start += data.Length;
        }
        Entry(End, 0, 0);
        foreach (var (_, data) in files) writer.Write(data);
        return all.ToArray();

        void Entry(string name, int from, int length)
        {
            byte[] text = Encoding.UTF8.GetBytes(name);
            writer.Write(text.Length);
            writer.Write(text);
            writer.Write(from);
            writer.Write(length);
        }
    }

    /// <summary>The files by name; of two with one name the first counts.</summary>
    /// <exception cref="InvalidDataException">The bytes are no such file.</exception>
    public static Dictionary<string, byte[]> Read(byte[] pack)
    {
        var files = new Dictionary<string, byte[]>();
        foreach (var (name, start, length) in ReadIndex(new MemoryStream(pack))) files.TryAdd(name, pack[start..(start + length)]);
        return files;
    }

    /// <summary>What lies where. Only the front of the file is read.</summary>
    /// <exception cref="InvalidDataException">The bytes are no such file.</exception>
    public static List<(string Name, int Start, int Length)> ReadIndex(Stream pack)
    {
        var files = new List<(string, int, int)>();
        int width = Number(Width), count = Number(Width);
        if (width < Width) throw new InvalidDataException("the pack's index is damaged");
        for (int i = 0; i < count; i++)
        {
            string name = Encoding.UTF8.GetString(Take(Number(width)));
            int start = Number(width), length = Number(width);
            if (name.Contains(End, StringComparison.Ordinal)) break;
            if (start < 0 || length < 0 || start > pack.Length - length) throw new InvalidDataException($"{name} lies outside its pack");
            files.Add((name, start, length));
        }
        return files;

        int Number(int bytes) => BitConverter.ToInt32(Take(bytes));

        byte[] Take(int length)
        {
            if (length < 0 || length > pack.Length - pack.Position) throw new InvalidDataException("the pack's index is damaged");
            var bytes = new byte[length];
            pack.ReadExactly(bytes);
            return bytes;
        }
    }
}
