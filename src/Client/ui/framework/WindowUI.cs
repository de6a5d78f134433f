using System;

/// <summary>Opens and closes windows by number.</summary>
public static partial class WindowUI
{
    public static void ShowWindow(WindowID id) => Later();
    public static void CloseWindow(WindowID id) => Later();
    public static bool IsWindowOpened(WindowID id) => Later(false);
    public static void ShowMask(bool show) => Later();

    /// <summary>Covers the screen, does the work, and uncovers it.</summary>
    public static void ShowLoading(Action? loading, Action? end1, Action? end2, BattleLoadProxy.LoadingType type)
    {
        Later();
        loading?.Invoke();
        end1?.Invoke();
        end2?.Invoke();
    }
}
