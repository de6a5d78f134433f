using System;

/// <summary>Where the game reports to outside services. None is connected: events are lines of the log, when it is switched on.</summary>
public static partial class SdkManager
{
    public const string app_start = "app_start", app_end = "app_end";
    public static bool bLogEnable;
    /// <summary>Whether the player may log in at the game's server.</summary>
    public static bool IsLoginSuccess { get; private set; }
    public static void SetIsLoginSuccess(bool value) => IsLoginSuccess = value;

    public static void Log(string value) { if (bLogEnable) Debug.Log("ShuShu TGAnalysis : " + value); }

    public static void send_event(string eventId) => Log($"shushu send_event: eventId:{eventId}");
    public static void send_app_end() { }

    // What looks wrong to its caller but does not stop it.
    public static void Bugly_Report(string name, string message) { }
    public static void Bugly_Report(string name, string message, string stackTrace) { }
    public static void Bugly_Report(Exception e, string message) { }

    public static void set_first_setup_time()
    {
        if (!PlayerPrefsEncrypt.HasKey("set_first_setup_time")) PlayerPrefsEncrypt.SetLong("set_first_setup_time", DateTime.UtcNow.Ticks);
    }

    public static long get_first_setup_time() => PlayerPrefsEncrypt.GetLong("set_first_setup_time");
}
