using System;

/// <summary>
/// Makes a controller a window: its class is named after the window's number, its template is UIPanel/NAMEUIPanel and has it on the node "offset".
/// A mediator with a template of its own form can carry it as well.
/// </summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true, Inherited = false)]
public sealed class WindowAttribute(WindowMediator.LayerType layer) : Attribute
{
    public WindowMediator.LayerType Layer => layer;
    /// <summary>It stands in a frame that darkens the rest, comes and goes.</summary>
    public bool Pop { get; init; }
    /// <summary>It opens in the menus and in a battle; else only where its layer is.</summary>
    public bool Anywhere { get; init; }
    /// <summary>It opens anywhere and does not count as open.</summary>
    public bool Aside { get; init; }
    /// <summary>Whether the bar with the player's currencies shows while it is the front-most one with a say.</summary>
    public Purse Purse { get; init; }

    // Where the names differ

    public WindowID Id { get; init; }
    /// <summary>The name under which others find it: that of its number with "Mediator".</summary>
    public string? Mediator { get; init; }
    /// <summary>Below UIPanel/.</summary>
    public string? Template { get; init; }
}

public enum Purse { AsItWas, Shown, Hidden }

/// <summary>What the windows of a controller hear besides texts, currencies, connection and ping.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class HearsAttribute(params string[] notifications) : Attribute
{
    public string[] Notifications => notifications;
}
