using System;

namespace ClientLogic.Common.Base;

/// <summary>The run-length code of small frames: a byte T from 0x80 to 0x9F with the byte V behind it stands for T - 0x80 times V,
/// every other byte for itself.</summary>
public static class QCompress
{
    const byte Run = 0x80, LongestRun = 31;

    /// <summary>Answers the length written; twice the input always has room.</summary>
    public static int Compress(ReadOnlySpan<byte> input, Span<byte> output)
    {
        int at = 0, to = 0;
        while (at < input.Length && to + 2 <= output.Length)
        {
            var value = input[at];
            var end = at + 1;
            while (end < input.Length && end - at < LongestRun && input[end] == value) end++;
            var run = end - at;
            at = end;
            // peers write a last 0xA0 as a run too
            if (run > 1 || value is >= Run and <= Run + LongestRun || (value == 0xA0 && at == input.Length))
                output[to++] = (byte)(Run + run);
            output[to++] = value;
        }
        return to;
    }

    /// <summary>Answers the length written, which never passes the output.</summary>
    public static int Decompress(ReadOnlySpan<byte> input, Span<byte> output)
    {
        var to = 0;
        for (var at = 0; at < input.Length && to < output.Length; at++)
        {
            var value = input[at];
            if (value is < Run or > Run + LongestRun || at + 1 == input.Length)
            {
                output[to++] = value;
                continue;
            }
            var run = Math.Min(value - Run, output.Length - to);
            output.Slice(to, run).Fill(input[++at]);
            to += run;
        }
        return to;
    }
}
