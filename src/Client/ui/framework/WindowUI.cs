using System;

/// <summary>Opens and closes windows.</summary>
public static partial class WindowUI
{
    public static void ShowWindow(WindowID id) => Later();
    public static void CloseWindow(WindowID id) => Later();
    public static bool IsWindowOpened(WindowID id) => Later(false);

    /// <summary>Draws the curtain, does the work behind it, and opens it when the room is there.</summary>
    public static void ShowLoading(Action? loading, Action? end1 = null, Action? end2 = null,
        BattleLoadProxy.LoadingType type = BattleLoadProxy.LoadingType.eMiss) => Later();
}
