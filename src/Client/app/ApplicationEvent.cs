using System;

/// <summary>What the application as a whole tells the game.</summary>
public sealed class ApplicationEvent : Component
{
    /// <summary>The main screen is the only window left.</summary>
    public static Action? OnOnlyMain;

    /// <summary>Chooses the window that a player sees first after the login; false when there is none.</summary>
    public static bool check_app_start() => Later(false);
}
