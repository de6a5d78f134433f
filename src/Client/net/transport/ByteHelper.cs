using System;

namespace ClientNet.Common;

public static class ByteHelper
{
    /// <summary>The first place of a pattern from the offset on, or -1.</summary>
    public static int GetIndexOf(byte[]? byte1, int byte1_offset, byte[]? byte2)
    {
        if (byte1 is null || byte2 is not { Length: > 0 } || byte1_offset > byte1.Length) return -1;
        var at = byte1.AsSpan(byte1_offset).IndexOf(byte2);
        return at < 0 ? -1 : at + byte1_offset;
    }
}
