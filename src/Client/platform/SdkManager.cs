using System;
using System.Collections.Generic;

/// <summary>Where the game reports to outside services. None is connected: events are lines of the log, when it is switched on.</summary>
public static partial class SdkManager
{
    public const string app_start = "app_start", app_end = "app_end";
    public static bool bLogEnable;

    public static void Log(string value) { if (bLogEnable) Debug.Log("ShuShu TGAnalysis : " + value); }

    public static void send_event(string eventId) => Log($"shushu send_event: eventId:{eventId}");
    public static void send_app_end() { }

    // What looks wrong to its caller but does not stop it is a line of the log, once.
    static readonly HashSet<string> reported = new();
    public static void Bugly_Report(string name, string message)
    {
        lock (reported)
            if (!reported.Add(message)) return;
        Debug.Log($"{name}: {message}");
    }
    public static void Bugly_Report(string name, string message, string stackTrace) => Bugly_Report(name, message);
    public static void Bugly_Report(Exception e, string message) => Bugly_Report(message, e.Message);

    public static void set_first_setup_time()
    {
        if (!PlayerPrefsEncrypt.HasKey("set_first_setup_time")) PlayerPrefsEncrypt.SetLong("set_first_setup_time", DateTime.UtcNow.Ticks);
    }

    public static long get_first_setup_time() => PlayerPrefsEncrypt.GetLong("set_first_setup_time");
}
