using System;
using System.Collections.Generic;

namespace Engine;

// How components live: their way into the scene, their steps in every frame, their end.
public abstract partial class Component
{
    static readonly List<Component> starting = new(), fixedUpdates = new(), updates = new(), lateUpdates = new(), listeners = new();
    static int made, ended;

    int order;
    bool woken, greeted;

    /// <summary>Takes its place in the order of steps, before any hook runs.</summary>
    internal void Join()
    {
        order = ++made;
        if ((Overrides & Hook.Start) != 0) starting.Add(this);
        if ((Overrides & Hook.FixedUpdate) != 0) fixedUpdates.Add(this);
        if ((Overrides & Hook.Update) != 0) updates.Add(this);
        if ((Overrides & Hook.LateUpdate) != 0) lateUpdates.Add(this);
        if ((Overrides & (Hook.OnApplicationPause | Hook.OnApplicationFocus | Hook.OnApplicationQuit)) != 0) listeners.Add(this);
    }

    internal void Wake()
    {
        if (Dead || woken) return;
        woken = true;
        Call(Hook.Awake);
    }

    /// <summary>From here on its switches count.</summary>
    internal void Ready()
    {
        if (Dead || !woken) return;
        ready = true;
        Switch();
    }

    /// <summary>Brings On in line with the switches.</summary>
    internal void Switch()
    {
        if (!ready) return;
        bool on = enabled && gameObject.ActiveInHierarchy;
        if (on == On) return;
        On = on;
        Switched(on);
        Call(on ? Hook.OnEnable : Hook.OnDisable);
    }

    internal void End()
    {
        ready = false;
        if (!On) return;
        On = false;
        Switched(false);
        Call(Hook.OnDisable);
    }

    internal void Perish()
    {
        ended++;
        if (woken) Call(Hook.OnDestroy);
        woken = false;
    }

    internal void Gone() { ready = On = false; Die(); }

    /// <summary>Runs Start if it has not run yet: it comes before anything else that a component is told.</summary>
    internal void Begin()
    {
        if (started) return;
        started = true;
        Call(Hook.Start);
    }

    void Call(Hook hook)
    {
        if ((Overrides & hook) == 0) return;
        try
        {
            switch (hook)
            {
                case Hook.Awake: Awake(); break;
                case Hook.OnEnable: OnEnable(); break;
                case Hook.Start: Start(); break;
                case Hook.FixedUpdate: FixedUpdate(); break;
                case Hook.Update: Update(); break;
                case Hook.LateUpdate: LateUpdate(); break;
                case Hook.OnDisable: OnDisable(); break;
                case Hook.OnDestroy: OnDestroy(); break;
                case Hook.OnApplicationQuit: OnApplicationQuit(); break;
            }
        }
        catch (Exception e) { Log.Write(e); }
    }

    /// <summary>One phase for every component, in the order they were made; what joins meanwhile waits for the next phase.</summary>
    internal static void StepAll(Hook hook)
    {
        var steps = hook == Hook.FixedUpdate ? fixedUpdates : hook == Hook.Update ? updates : lateUpdates;
        int count = steps.Count, starts = starting.Count;
        bool begun = false;
        for (int i = 0, s = 0; i < count || s < starts;)
        {
            // both lists are in order of making: take whoever comes first
            var c = i < count ? steps[i] : null;
            if (s < starts && (c is null || starting[s].order <= c.order)) { c = starting[s++]; if (i < count && ReferenceEquals(steps[i], c)) i++; }
            else i++;
            if (!c!.On) continue;
            if (!c.started) { begun = true; c.Begin(); }
            if (c.On) c.Call(hook);
        }
        if (begun) starting.RemoveAll(static c => c.started);
    }

    internal void Touch(Collider other, Hook hook, System.Numerics.Vector3 point)
    {
        if ((Overrides & hook) == 0) return;
        try
        {
            if (!started && On) Begin();
            switch (hook)
            {
                case Hook.OnTriggerEnter: OnTriggerEnter(other); break;
                case Hook.OnTriggerExit: OnTriggerExit(other); break;
                case Hook.OnCollisionEnter: OnCollisionEnter(new(other, point)); break;
                case Hook.OnCollisionExit: OnCollisionExit(new(other, point)); break;
            }
        }
        catch (Exception e) { Log.Write(e); }
    }

    /// <summary>A finger's hook, when this overrides it and is switched on.</summary>
    internal void Point(Hook hook, PointerEvent e)
    {
        if (!On || (Overrides & hook) == 0) return;
        try
        {
            if (!started) Begin();
            switch (hook)
            {
                case Hook.OnPointerEnter: OnPointerEnter(e); break;
                case Hook.OnPointerExit: OnPointerExit(e); break;
                case Hook.OnPointerDown: OnPointerDown(e); break;
                case Hook.OnPointerUp: OnPointerUp(e); break;
                case Hook.OnPointerClick: OnPointerClick(e); break;
                case Hook.OnBeginDrag: OnBeginDrag(e); break;
                case Hook.OnDrag: OnDrag(e); break;
                case Hook.OnEndDrag: OnEndDrag(e); break;
            }
        }
        catch (Exception x) { Log.Write(x); }
    }

    /// <summary>Tells every newcomer once that the game is not paused.</summary>
    internal static void Greet()
    {
        int count = listeners.Count;
        for (int i = 0; i < count; i++)
            if (listeners[i] is { greeted: false, On: true } c) { c.greeted = true; c.Hear(Hook.OnApplicationPause, false); }
    }

    internal static void TellAll(Hook hook, bool value)
    {
        int count = listeners.Count;
        for (int i = 0; i < count; i++)
            if (listeners[i].On) listeners[i].Hear(hook, value);
    }

    void Hear(Hook hook, bool value)
    {
        if ((Overrides & hook) == 0) return;
        try
        {
            if (hook == Hook.OnApplicationPause) OnApplicationPause(value);
            else if (hook == Hook.OnApplicationFocus) OnApplicationFocus(value);
            else OnApplicationQuit();
        }
        catch (Exception e) { Log.Write(e); }
    }

    /// <summary>Drops the dead from the lists; only between phases.</summary>
    internal static void Tidy()
    {
        if (ended == 0) return;
        ended = 0;
        foreach (var list in new[] { starting, fixedUpdates, updates, lateUpdates, listeners }) list.RemoveAll(static c => c.Dead);
    }
}
