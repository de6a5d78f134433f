public enum NetDoingType { netdoing_http = 1 }

// The overlay that keeps the player waiting for the server.
public static partial class WindowUI
{
    /// <summary>Whether it is showing.</summary>
    public static bool mNetDoingState { get; private set; }

    public static void ShowNetDoing(bool show, NetDoingType type) => Later();
}
