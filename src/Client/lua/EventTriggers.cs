using System;
using System.Collections.Generic;

namespace LuaInterfaces;

/// <summary>What a pointer does to an object, as scripts number it.</summary>
public enum PointerKind { Enter, Exit, Down, Up, Click, Drag, BeginDrag = 13, EndDrag }

/// <summary>Hears the pointer for scripts, the newest first.</summary>
public abstract class Trigger : Component
{
    public List<(PointerKind Kind, Action<PointerEvent> Call)> triggers { get; } = new();

    protected void Execute(PointerKind kind, PointerEvent e)
    {
        try
        {
            for (int i = triggers.Count - 1; i >= 0; i--)
                if (i < triggers.Count && triggers[i].Kind == kind) triggers[i].Call(e);
        }
        catch (Exception failure) { Debug.LogException(failure); }
    }

    public override void OnPointerEnter(PointerEvent e) => Execute(PointerKind.Enter, e);
    public override void OnPointerExit(PointerEvent e) => Execute(PointerKind.Exit, e);
    public override void OnPointerDown(PointerEvent e) => Execute(PointerKind.Down, e);
    public override void OnPointerUp(PointerEvent e) => Execute(PointerKind.Up, e);
    public override void OnPointerClick(PointerEvent e) => Execute(PointerKind.Click, e);
}

/// <summary>Takes only touches: a drag that begins here still moves the list around it.</summary>
public sealed class ClickEventTrigger : Trigger;

/// <summary>Takes drags, too.</summary>
public sealed class EventTrigger : Trigger
{
    public override void OnBeginDrag(PointerEvent e) => Execute(PointerKind.BeginDrag, e);
    public override void OnDrag(PointerEvent e) => Execute(PointerKind.Drag, e);
    public override void OnEndDrag(PointerEvent e) => Execute(PointerKind.EndDrag, e);
}

public static class EventTriggerListener
{
    public static Trigger GetTrigger(GameObject go, PointerKind kind) => kind <= PointerKind.Click ? go.GetOrAdd<ClickEventTrigger>() : go.GetOrAdd<EventTrigger>();

    /// <summary>One handler of a kind: a new one takes its place.</summary>
    public static void AddEventHandle(GameObject go, PointerKind kind, Action<PointerEvent> handle)
    {
        RemoveHandle(go, kind);
        GetTrigger(go, kind).triggers.Add((kind, handle));
    }

    public static void RemoveHandle(GameObject go, PointerKind kind) => GetTrigger(go, kind).triggers.RemoveAll(t => t.Kind == kind);
}
