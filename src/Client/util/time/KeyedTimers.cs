using System;
using Jix.Collections;

namespace Jix.Util;

/// <summary>Timers by key or number. One that has fallen behind makes up all its calls in the same frame; times 0 never ends.</summary>
public abstract class TimerBase<T> : Component where T : TimerBase<T>, new()
{
    readonly record struct TimerData(string? key, float interval, Action<float>? onTimer1, Action? onTimer2, Action? onCanceled, int times);

    static T? s_instance;

    readonly KeyedPriorityQueue<long, TimerData, double> mQueue = new();
    long mIdGen;

    /// <summary>A timer has come, gone or fired.</summary>
    public event Action? onTimerChanged;

    /// <summary>Only while a battle runs, and no longer than its scene.</summary>
    protected virtual bool InGameUpdate => true;

    public static T GetInstance()
    {
        if (s_instance) return s_instance;
        s_instance = new GameObject(typeof(T).Name).AddComponent<T>();
        if (s_instance.InGameUpdate) s_instance.Transform.SetParent(GameNode.m_Battle.Transform);
        return s_instance;
    }

    public static int GetTimers() => GetInstance().mQueue.Count;
    public static float GetCurrentTime() => Updater.AliveTime;

    // a callback that takes a number learns how late it comes

    public static void Register(string key, float delay, float interval, Action onTimer, Action? onCanceled = null, int times = 1) => Keyed(key, delay, interval, null, onTimer, onCanceled, times);
    public static void Register(string key, float delay, float interval, Action<float> onTimer, Action? onCanceled = null, int times = 1) => Keyed(key, delay, interval, onTimer, null, onCanceled, times);
    public static void Register(string key, float timeout, Action onTimer, Action? onCanceled = null, int times = 1) => Keyed(key, timeout, timeout, null, onTimer, onCanceled, times);
    public static void Register(string key, float timeout, Action<float> onTimer, Action? onCanceled = null, int times = 1) => Keyed(key, timeout, timeout, onTimer, null, onCanceled, times);
    public static ulong Register(float delay, float interval, Action onTimer, Action? onCanceled = null, int times = 1) => GetInstance().RegisterInternal(null, delay, interval, null, onTimer, onCanceled, times);
    public static ulong Register(float delay, float interval, Action<float> onTimer, Action? onCanceled = null, int times = 1) => GetInstance().RegisterInternal(null, delay, interval, onTimer, null, onCanceled, times);
    public static ulong Register(float timeout, Action onTimer, Action? onCanceled = null, int times = 1) => Register(timeout, timeout, onTimer, onCanceled, times);
    public static ulong Register(float timeout, Action<float> onTimer, Action? onCanceled = null, int times = 1) => Register(timeout, timeout, onTimer, onCanceled, times);

    static void Keyed(string key, float delay, float interval, Action<float>? onTimer1, Action? onTimer2, Action? onCanceled, int times)
    {
        ArgumentNullException.ThrowIfNull(key);
        GetInstance().RegisterInternal(key, delay, interval, onTimer1, onTimer2, onCanceled, times);
    }

    /// <summary>False when there is none. Who is taken off is not told.</summary>
    public static bool Unregister(string key) => GetInstance().UnregisterInternal(IdOf(key ?? throw new ArgumentNullException(nameof(key))));
    public static bool Unregister(ulong id) => GetInstance().UnregisterInternal((long)id);

    /// <summary>Ends the service with everything that waits.</summary>
    public static void Unregister()
    {
        if (s_instance) s_instance.GameObject.Destroy();
        s_instance = null;
    }

    // never above 0, where the numbers of those without a key begin
    static long IdOf(string key) => (long)key.GetHashCode() - int.MaxValue;

    ulong RegisterInternal(string? key, float delay, float interval, Action<float>? onTimer1, Action? onTimer2, Action? onCanceled, int times)
    {
        if (times <= 0 && interval <= 0) throw new ArgumentOutOfRangeException(nameof(interval), "a timer without end needs an interval");
        long id = key == null ? ++mIdGen : IdOf(key);
        if (mQueue.TryGetItem(id, out var before))
        {
            mQueue.RemoveFromQueue(id);
            Guard(before.onCanceled);
        }
        mQueue.Enqueue(id, new(key, interval, onTimer1, onTimer2, onCanceled, times), GetCurrentTime() + delay);
        Changed();
        return (ulong)Math.Max(0, id);
    }

    bool UnregisterInternal(long id)
    {
        if (!mQueue.RemoveFromQueue(id)) return false;
        Changed();
        return true;
    }

    void Changed()
    {
        Enabled = mQueue.Count > 0;
        onTimerChanged?.Invoke();
    }

    protected override void Update()
    {
        if (InGameUpdate && !GameLogic.InGame) return;
        float now = GetCurrentTime();
        while (mQueue.Count > 0)
        {
            mQueue.Peek(out _, out double due);
            if (due > now) return;
            var timer = mQueue.Dequeue(out long id, out _);
            // the next call waits already, so that this one can take it off
            if (timer.times != 1) mQueue.Enqueue(id, timer with { times = Math.Max(0, timer.times - 1) }, due + timer.interval);
            if (timer.onTimer1 is { } late) Guard(() => late((float)(now - due)));
            Guard(timer.onTimer2);
            Changed();
        }
    }

    static void Guard(Action? call)
    {
        try { call?.Invoke(); } catch (Exception e) { Debug.LogException(e); }
    }
}

/// <summary>Timers of the battle: they wait while none runs, and end with it.</summary>
public sealed class Timer : TimerBase<Timer>;

/// <summary>Timers of the interface.</summary>
public sealed class TimerUI : TimerBase<TimerUI>
{
    protected override bool InGameUpdate => false;
}
