/// <summary>The game's logging.</summary>
public static partial class Debug
{
    public static void Log(object? message) => Engine.Log.Write(LogKind.Log, message?.ToString() ?? "");
    public static void LogWarning(object? message) => Engine.Log.Write(LogKind.Warning, message?.ToString() ?? "");
    public static void LogError(object? message) => Engine.Log.Write(LogKind.Error, message?.ToString() ?? "");
}
