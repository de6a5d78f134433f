/*
 * Scales a byte count by the first entry of units that it exceeds, so the table must stay ordered
 * from largest to smallest.
 */
using System;

public static class Util
{
    static readonly (long Size, string Name)[] units = { (1L << 30, "GB"), (1 << 20, "MB"), (1 << 10, "KB"), (1, "B") };

    /// <summary>A count of bytes for people: "1.5 KB".</summary>
    public static string FormatBytes(long bytes)
    {
        foreach (var (size, name) in units)
            if (bytes > size) return $"{Math.Round((decimal)bytes / size, 2, MidpointRounding.AwayFromZero):##.##} {name}";
        return "0 B";
    }
}
