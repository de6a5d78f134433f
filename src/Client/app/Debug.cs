using System;
using System.Collections.Generic;

/// <summary>The game's log. Records of chosen kinds are also posted to the main web server, with data about the machine.</summary>
public static partial class Debug
{
    public static string logName = "", RunVersion = "", logURL = "";
    public static bool postLog, postWarning, postExeption = true, postError = true, postAssert;
    public static bool openStacktrace = true, useDebug = true;
    public static string? logMsg;
    public static bool isDebugBuild => false;

    static readonly object hookLock = new();
    static (LogKind, string, string) last;

    public static void Init(bool openDebug, bool openTrace, bool post_server, string postLogUrl)
    {
        (logURL, useDebug, openStacktrace) = (postLogUrl, openDebug, openTrace);
        Engine.Log.Written -= OnLogMessageReceived;
        if (post_server) Engine.Log.Written += OnLogMessageReceived;
    }

    /// <summary>Bit 0 posts the log, bit 1 warnings, bit 2 asserts; with none of them the game itself is silent.</summary>
    public static void SetLogTypeEx(int debug_val) => SetLogType((debug_val & 1) != 0, (debug_val & 2) != 0, (debug_val & 4) != 0);

    public static void SetLogType(bool uLog, bool pWarning, bool assert_log)
    {
        useDebug = uLog || pWarning || assert_log;
        (postLog, postAssert, postWarning) = (uLog, assert_log, pWarning);
    }

    public static void Log(object? message) => Write(LogKind.Log, message);
    public static void LogWarning(object? message) => Write(LogKind.Warning, message);
    public static void LogError(object? message) => Write(LogKind.Error, message);
    /// <summary>Several are written as one text.</summary>
    public static void Log(params object?[] args) => Log((object)string.Concat(args));
    public static void LogWarning(params object?[] args) => LogWarning((object)string.Concat(args));
    public static void LogError(params object?[] args) => LogError((object)string.Concat(args));
    /// <summary>About an object the same thing is said only once in a row.</summary>
    public static void Log(object? message, EngineObject? about) => Log(message);
    public static void LogWarning(string message, EngineObject? about) { if (IsNew(message)) LogWarning(message); }
    public static void LogError(string message, EngineObject? about) { if (IsNew(message)) LogError(message); }
    static bool IsNew(string message)
    {
        if (!useDebug || message == logMsg) return false;
        logMsg = message;
        return true;
    }

    public static void LogException(Exception exception) => Write(LogKind.Exception, exception);
    public static void LogException(string message) => Write(LogKind.Exception, message);
    public static void LogFormat(string format, params object?[] args) { if (useDebug) Log(Jix.Util.Utils.FormatString(format, args)); }
    public static void LogFormat(Color color, string format, params object?[] args) =>
        LogFormat($"<color=#{(byte)(color.R * 255):X2}{(byte)(color.G * 255):X2}{(byte)(color.B * 255):X2}{(byte)(color.A * 255):X2}>{format}</color>", args);
    public static void LogWarningFormat(string format, params object?[] args) { if (useDebug) LogWarning(Jix.Util.Utils.FormatString(format, args)); }
    public static void LogErrorFormat(string format, params object?[] args) { if (useDebug) LogError(Jix.Util.Utils.FormatString(format, args)); }

    /// <summary>Draws into the battle's world, for a frame or some seconds. Figures hide the line, if depthTest says so.</summary>
    public static void DrawLine(Vector3 start, Vector3 end, Color color = default, float duration = 0, bool depthTest = true)
    {
        if (useDebug) Effects.DebugLines.Add(start, end, color, duration, depthTest);
    }
    public static void DrawRay(Vector3 start, Vector3 dir, Color color = default, float duration = 0, bool depthTest = true) => DrawLine(start, start + dir, color, duration, depthTest);

    static void Write(LogKind kind, object? message)
    {
        if (useDebug) Engine.Log.Write(kind, message?.ToString() ?? "");
    }

    // Runs on the thread that wrote.
    static void OnLogMessageReceived(LogKind kind, string message, string stacktrace)
    {
        lock (hookLock)
        {
            if (last == (kind, message, stacktrace)) return;
            last = (kind, message, stacktrace);
        }
        bool post = kind switch
        {
            LogKind.Error => postError,
            LogKind.Assert => postAssert,
            LogKind.Warning => postWarning,
            LogKind.Log => postLog,
            _ => postExeption,
        };
        if (post && logURL != "") PostLogToServer($"{kind}: {message} stacktrace: {(openStacktrace ? stacktrace : "")}", kind);
    }

    public static void PostLogToServer(string msg, LogKind kind)
    {
        var form = new List<KeyValuePair<string, string>>();
        void Add(string key, string value) => form.Add(new(key, value + "\n"));
        Add("fn", logName);
        Add("deviceName", Device.Name);
        Add("ver", RunVersion);
        if (kind is LogKind.Error or LogKind.Exception)
        {
            Add("deviceModel", Device.Model);
            Add("operatingSystem", Device.System);
            Add("graphicsDeviceName", Device.Graphics);
        }
        Add("logMsg", msg);
        try { WebRequest.Post(logURL, form, Com.Config.ServerConfig.HttpRequestTimeout); }
        catch (Exception) { /* a lost report must not make another one */ }
    }
}

/// <summary>A log for single topics, with a switch of its own.</summary>
public static class Debugger
{
    public enum Tag { eHTTP, ePurchase, eTest }

    public static bool enable = true;

    public static void Log(string value) { if (enable) Debug.Log(":" + value); }
    public static void Log(string tag, string value) => Debug.Log($" {tag} : {value}");
    public static void Log(Tag tag, string value) => Debug.Log($":{tag} : {value}");
}
