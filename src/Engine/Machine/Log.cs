using System;

namespace Engine;

public static class Log
{
    public static Action<LogKind, string, string>? Written { get; set; }
    public static void Write(LogKind kind, string text) => throw null!;
}

public enum LogKind {Error, Assert, Warning, Log, Exception}
