using System;
using System.Collections.Generic;

namespace Engine;

public static class Mvc
{
    public static void Send(string name, object? body = null, string type = "", int skillLevel = 0, int itemId = 0, int itemCount = 0) => throw null!;
    public static void Register(Mediator mediator) => throw null!;
    public static void Register(Proxy proxy) => throw null!;
    public static void RemoveMediator(string name) => throw null!;
    public static void RemoveProxy(string name) => throw null!;
    public static Mediator? GetMediator(string name) => throw null!;
    public static Proxy? GetProxy(string name) => throw null!;
    public static Dictionary<string, Type> Commands { get => throw null!; }
}

public sealed record Notification(string Name, object? Body, string Type, int SkillLevel, int ItemId, int ItemCount);

public abstract class Command
{
    public abstract void Execute(Notification notification);
}

public class Proxy(string name, object? data = null)
{
    public string Name { get => throw null!; }
    public object? Data { get; set; }
    public Action? Event_Para0 { get; set; }
    public Action<object?>? Event_Para1 { get; set; }
}

public abstract class Mediator
{
    public virtual string Name { get => throw null!; }
    public GameObject? View { get; set; }
    public virtual List<string> ListNotificationInterests() => throw null!;
    public virtual void HandleNotification(Notification notification) { }
    public virtual void OnRegister() { }
    public virtual void OnRemove() { }
    public virtual object? GetEvent(string eventName) => throw null!;
}
