using System;
using System.Collections.Generic;

namespace NUtils;

/// <summary>Fires every interval. One that has fallen behind fires once a frame until it has caught up.</summary>
public sealed class IntervalTimer : Timer
{
    public IntervalTimer(float delay, OnTimer? onTimer, bool autoRun = true, object? obj = null, bool bRealTime = false)
        : base(delay, onTimer, obj, bRealTime)
    {
        if (autoRun) Active();
    }
}

/// <summary>Fires every frame.</summary>
public sealed class UpdateTimer : Timer
{
    public UpdateTimer(OnTimer? onTimer, bool autoRun = true, object? obj = null, bool bRealTime = false)
        : base(-1, onTimer, obj, bRealTime)
    {
        if (autoRun) Active();
    }

    public override float GetInterval() => Time.Delta;
    protected override void Step() => fTimer = 0;
}

/// <summary>Fires as often as the elapsed time asks for: a long frame makes up all missed calls at once. Its owner starts it.</summary>
public sealed class IntervalSafeTimer : Timer
{
    // what the clock loses by rounding, in seconds
    const float Rounding = .001f;

    float lifeTime;
    int callCount;
    bool immediatelyCall;

    /// <summary>Called when its life is over.</summary>
    public OnTimer? OnLifeEnd;

    /// <summary>A life of 0 never ends.</summary>
    public IntervalSafeTimer(float interval, float life, bool callImmediately, OnTimer? onTimer, bool bRealTime = false)
        : base(interval, onTimer, null, bRealTime) => (lifeTime, immediatelyCall) = (life, callImmediately);

    public void SetTime(float interval, float life) => (fInterval, lifeTime) = (interval, life);

    /// <summary>Fires that many times in all, the first at once.</summary>
    public void SetTimeByCount(float interval, int count)
    {
        SetTime(interval, (count - 1) * interval);
        immediatelyCall = true;
    }

    public void Call()
    {
        onTimer?.Invoke(this);
        callCount++;
    }

    public override void Active()
    {
        if (IsDead) callCount = 0;
        base.Active();
    }

    protected override void Step()
    {
        base.Step();
        if (!immediatelyCall || GetNowTime() != fStartTimer) return;
        Call();
        callCount = 0;      // it comes on top of those that the time asks for
    }

    protected override void Run()
    {
        if (fInterval <= 0)
        {
            Disactive();
            throw new InvalidOperationException("a timer needs an interval");
        }
        float elapsed = Elapse + Rounding;
        if (lifeTime > 0) elapsed = Math.Min(elapsed, lifeTime + Rounding);
        for (int missed = (int)MathF.Floor(elapsed / fInterval) - callCount; missed > 0; missed--) Call();
        if (lifeTime <= 0 || elapsed < lifeTime) return;
        Disactive();
        OnLifeEnd?.Invoke(this);
    }
}

/// <summary>An owner's timers, to be paused and stopped together.</summary>
public sealed class TimerCollection
{
    readonly List<Timer> createdTimer = new();

    public int TimerCount => createdTimer.Count;

    /// <summary>A timer of that class, not started; nothing for a class that has no interval.</summary>
    public static Timer? CreatTimer(Type type, float time, OnTimer? OnTimer) =>
        type == typeof(IntervalTimer) ? new IntervalTimer(time, OnTimer, false)
        : type == typeof(DelayTimer) ? new DelayTimer(time, OnTimer, false)
        : type == typeof(IntervalSafeTimer) ? new IntervalSafeTimer(time, 0, true, OnTimer)
        : null;

    public Timer? GetTimer(Type type, float time, OnTimer? OnTimer)
    {
        var timer = CreatTimer(type, time, OnTimer);
        if (timer != null) createdTimer.Add(timer);
        return timer;
    }

    public T? GetTimer<T>(float time, OnTimer? OnTimer) where T : Timer => (T?)GetTimer(typeof(T), time, OnTimer);

    public void CleanAllTimer()
    {
        foreach (var timer in createdTimer) timer.Disactive();
        createdTimer.Clear();
    }

    public void Pause(bool pause)
    {
        foreach (var timer in createdTimer)
            if (pause) timer.Pause(); else timer.Continue();
    }
}
