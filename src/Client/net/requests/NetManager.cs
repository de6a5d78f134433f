using ClientNet.Common.Base;

namespace Jix.Net;

/// <summary>Whether there is a server, and its time.</summary>
public static class NetManager
{
    /// <summary>The server's time as of the login; 0 before it.</summary>
    public static long NetTime => TimeAPI.GetSysTime();

    /// <summary>Whether this machine has any connection.</summary>
    public static bool IsNetConnect => Application.Network != Reachability.None;
}
