using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>Windows and the game talk by name through this. Everything happens inside the call.</summary>
public static class Mvc
{
    static readonly Dictionary<string, Mediator> mediators = new();
    static readonly Dictionary<string, Proxy> proxies = new();
    // changed by replacing the array, so that a running Send keeps its own
    static readonly Dictionary<string, Mediator[]> interested = new();
    static int registrations;

    /// <summary>Notification names that run a new command instead.</summary>
    public static Dictionary<string, Type> Commands { get; } = new();

    /// <summary>Runs the command of that name, else tells the interested mediators in order of registration.</summary>
    public static void Send(string name, object? body = null, string type = "", int skillLevel = 0, int itemId = 0, int itemCount = 0)
    {
        var notification = new Notification(name, body, type, skillLevel, itemId, itemCount);
        if (Commands.TryGetValue(name, out var command))
        {
            try { ((Command)Activator.CreateInstance(command)!).Execute(notification); }
            catch (Exception e) { Log.Write(e); }
            return;
        }
        if (!interested.TryGetValue(name, out var listeners)) return;
        int now = registrations;
        foreach (var m in listeners)
        {
            // gone meanwhile, or gone and come again
            if (m.Since == 0 || m.Since > now) continue;
            try { m.HandleNotification(notification); }
            catch (Exception e) { Log.Write(e); }
        }
    }

    /// <summary>Subscribes it, then calls OnRegister. Under a taken name nothing happens.</summary>
    public static void Register(Mediator mediator)
    {
        if (!mediators.TryAdd(mediator.Name, mediator)) return;
        mediator.Since = ++registrations;
        foreach (string name in new HashSet<string>(mediator.ListNotificationInterests()))
            interested[name] = interested.TryGetValue(name, out var old) ? [.. old, mediator] : [mediator];
        mediator.OnRegister();
    }

    /// <summary>Takes the place of a proxy of the same name.</summary>
    public static void Register(Proxy proxy) => proxies[proxy.Name] = proxy;

    public static void RemoveMediator(string name)
    {
        if (!mediators.Remove(name, out var mediator)) return;
        mediator.Since = 0;
        foreach (var (topic, listeners) in interested)
            if (Array.IndexOf(listeners, mediator) >= 0) interested[topic] = Array.FindAll(listeners, m => m != mediator);
        mediator.OnRemove();
    }

    public static void RemoveProxy(string name) => proxies.Remove(name);
    public static Mediator? GetMediator(string name) => mediators.GetValueOrDefault(name);
    public static Proxy? GetProxy(string name) => proxies.GetValueOrDefault(name);
    /// <summary>What somebody has left in the proxy that declares its form: Told&lt;ShopProxy.Transfer&gt;(). Null when there is nothing.</summary>
    public static T? Told<T>() where T : class => GetProxy(typeof(T).DeclaringType!.Name)?.Data as T;

    internal static void Reset()
    {
        mediators.Clear();
        proxies.Clear();
        interested.Clear();
        Commands.Clear();
    }
}

public sealed record Notification(string Name, object? Body, string Type, int SkillLevel, int ItemId, int ItemCount);

public abstract class Command
{
    public abstract void Execute(Notification notification);
}

/// <summary>Data that windows find by name.</summary>
public class Proxy(string name, object? data = null)
{
    public string Name { get; } = name;
    public object? Data { get; set; } = data;
    public Action? Event_Para0 { get; set; }
}

/// <summary>Stands for a window and hears what it is interested in.</summary>
public abstract class Mediator
{
    /// <summary>The number of its registration; 0 while it is not registered.</summary>
    internal int Since;

    public virtual string Name => GetType().Name;
    public GameObject? View { get; set; }
    /// <summary>Asked when it is registered; doubles count once.</summary>
    public virtual List<string> ListNotificationInterests() => [];
    public virtual void HandleNotification(Notification notification) { }
    public virtual void OnRegister() { }
    public virtual void OnRemove() { }
    public virtual object? GetEvent(string eventName) => null;
}
