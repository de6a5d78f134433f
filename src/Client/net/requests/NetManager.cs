using ClientNet.Common.Base;

namespace Jix.Net;

/// <summary>The server's time as of the login.</summary>
public static class NetManager
{
    static long localTime = -1;

    public static long NetTime { get; private set; }

    /// <summary>The engine's real time when NetTime was set.</summary>
    public static float orvextime { get; private set; }

    /// <summary>The clock's first reading, for the time before a login.</summary>
    public static long LocalTime => localTime < 0 ? localTime = TimeAPI.GetTime() : localTime;

    /// <summary>Whether this machine has any connection.</summary>
    public static bool IsNetConnect => Application.Network != Reachability.None;

    public static void SetNetTime(long seconds) => (NetTime, orvextime) = (seconds, Time.Real);
}
