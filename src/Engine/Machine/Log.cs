using System;

namespace Engine;

/// <summary>The game's log. From any thread.</summary>
public static class Log
{
    /// <summary>Hears every line: its kind, text and stack trace, on the thread that wrote. Without it errors go to the console.</summary>
    public static Action<LogKind, string, string>? Written { get; set; }

    public static void Write(LogKind kind, string text) =>
        Tell(kind, text, kind is LogKind.Error or LogKind.Assert && Written is not null ? Environment.StackTrace : "");

    internal static void Write(Exception e) => Tell(LogKind.Exception, $"{e.GetType().Name}: {e.Message}", e.StackTrace ?? "");

    static void Tell(LogKind kind, string text, string trace)
    {
        if (Written is { } written) written(kind, text, trace);
        else if (kind is not LogKind.Log) Console.Error.WriteLine(trace == "" ? $"{kind}: {text}" : $"{kind}: {text}\n{trace}");
    }
}

public enum LogKind { Error, Assert, Warning, Log, Exception }
