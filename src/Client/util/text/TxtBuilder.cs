using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;

namespace Utility;

/// <summary>A table of texts between tabs, read from a file in whatever encoding it has, and written back in the same.</summary>
public static class TxtBuilder
{
    static string m_FilePath = "";

    public static Encoding fileEncoding { get; private set; } = Encoding.Unicode;
    public static List<string[]?> Strs { get; } = new();

    /// <summary>A file that is missing leaves the table empty. Lines end as Windows ends them.</summary>
    public static void Load(string path, bool isFilter)
    {
        m_FilePath = path;
        Strs.Clear();
        var lines = GetLineString(path, out var en, isFilter);
        fileEncoding = en;
        Strs.AddRange((lines ?? []).Select(GetSingleString));
    }

    /// <summary>Without comments, if wanted: lines that begin with "#", perhaps behind a quote.</summary>
    public static string[]? GetLineString(string path, out Encoding en, bool isFilter)
    {
        en = Encoding.Default;
        if (!File.Exists(path)) return null;
        en = FileEncoder.GetEncoding(path, Encoding.Default);
        return Array.FindAll(File.ReadAllText(path, en).Split("\r\n", StringSplitOptions.RemoveEmptyEntries), line => line[0] != '\n' && !(isFilter && (line[0] == '#' || line.StartsWith("\"#", StringComparison.Ordinal))));
    }

    public static string[] GetSingleString(string line) => line.Split('\t');

    public static void Export() => Export(m_FilePath);

    public static void Export(string path)
    {
        using var writer = new StreamWriter(path, false, fileEncoding);
        foreach (var row in Strs)
            if (row != null) writer.WriteLine(string.Concat(row.Select(cell => cell + "\t")));
    }
}
