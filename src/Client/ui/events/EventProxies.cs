using System;

/// <summary>Through it a room's event says that it is over.</summary>
public sealed class TryCreateEventsProxy(object data) : Proxy(nameof(TryCreateEventsProxy), data)
{
    public sealed class Transfer { public Action? Callback; }
}

/// <summary>Opens the wizard's door when the room's event is over.</summary>
public sealed class EventsWizardProxy(object data) : Proxy(nameof(EventsWizardProxy), data)
{
    public sealed class Transfer { public Action? Openback; }
}

/// <summary>Opens the spring when the room's event is over.</summary>
public sealed class EventSpringProxy(object data) : Proxy(nameof(EventSpringProxy), data)
{
    public sealed class Transfer { public Action? Openback; }
}

/// <summary>What the chest event draws from.</summary>
public sealed class EventChest1Proxy(object? data) : Proxy(nameof(EventChest1Proxy), data);
