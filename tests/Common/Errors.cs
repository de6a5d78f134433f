using System;
using System.Collections.Generic;

/// <summary>Listens to the log for the length of a test, which fails on any error line it did not take with Take().</summary>
public sealed class Errors : IDisposable
{
    readonly Action<LogKind, string, string>? before = Log.Written;
    readonly List<string> lines = new();

    public Errors() => Log.Written = (kind, text, trace) =>
    {
        if (kind is not (LogKind.Log or LogKind.Warning)) lock (lines) lines.Add($"{kind}: {text}\n{trace}");
        before?.Invoke(kind, text, trace);
    };

    /// <summary>The errors so far; they were expected.</summary>
    public string[] Take()
    {
        lock (lines)
        {
            var taken = lines.ToArray();
            lines.Clear();
            return taken;
        }
    }

    public void Dispose()
    {
        Log.Written = before;
        string[] left = Take();
        Assert.True(left.Length == 0, string.Join('\n', left));      // in full
    }
}
