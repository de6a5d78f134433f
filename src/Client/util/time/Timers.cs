/*
 * Holds the base of the polled timers, the one that fires once, and the component that drives
 * them. Active sets the due time through Step and enters the timer with TimerManager, whose Update
 * then calls __HeartBeat on those that run. When the due time is reached, Step sets the next one
 * and Run calls back. Stopping only changes State; the manager drops dead timers from its list in
 * a later pass.
 */
using System;
using System.Collections.Generic;

namespace NUtils;

public enum TimerState { None, Running, Pausing }

public delegate void OnTimer(Timer sender);

/// <summary>A timer apart from the battle's pause rules, on the scaled clock or on real time.</summary>
public abstract class Timer : IComparable<Timer>
{
    protected TimerState State;
    /// <summary>
    /// Points on the clock of GetNowTime: fTimer is when it is next due, fStartTimer when it was
    /// activated, fPauseTime when the present pause began. fUsedPauseTime sums the pauses that are
    /// over.
    /// </summary>
    protected float fInterval, fTimer, fStartTimer, fPauseTime, fUsedPauseTime;
    protected OnTimer? onTimer;
    protected bool mRealTime;

    /// <summary>Free for the callback's use.</summary>
    public object? obj;

    protected Timer(float interval, OnTimer? onTimer, object? obj, bool bRealTime) =>
        (fInterval, this.onTimer, this.obj, mRealTime) = (interval, onTimer, obj, bRealTime);

    public bool IsDead => State == TimerState.None;
    public bool IsRunning => State == TimerState.Running;
    public bool IsPause => State == TimerState.Pausing;
    public float Elapse => GetNowTime() - fStartTimer - fUsedPauseTime;

    public virtual void Active()
    {
        if (State != TimerState.None) return;
        State = TimerState.Running;
        fTimer = fStartTimer = GetNowTime();
        fPauseTime = fUsedPauseTime = 0;
        Step();
        TimerManager.Instance.__SetTimer(this);
    }

    public virtual void Cleanup() => State = TimerState.None;
    public void Disactive() => State = TimerState.None;

    public void Pause()
    {
        if (State != TimerState.Running) return;
        fPauseTime = GetNowTime();
        State = TimerState.Pausing;
    }

    public void Continue()
    {
        if (State != TimerState.Pausing) return;
        float paused = GetNowTime() - fPauseTime;
        fUsedPauseTime += paused;
        // The due time moves with the pause, so the remaining wait is kept: due at 15, paused at
        // 12 and continued at 20, it fires at 23.
        fTimer += paused;
        fPauseTime = 0;
        State = TimerState.Running;
    }

    public virtual float GetInterval() => fInterval;
    public float GetCurTime() => fTimer;
    public float GetStartTime() => fStartTimer;
    public float GetNowTime() => mRealTime ? Time.Real : Time.Now;
    public void SetOnTimer(OnTimer? pOnTimer) => onTimer = pOnTimer;
    public void SetInterval(float time) => fInterval = time;
    /// <summary>
    /// To be set while the timer is dead, because the points taken by Active belong to the clock
    /// used then.
    /// </summary>
    public void SetIsRealTime(bool bo) => mRealTime = bo;

    public void __HeartBeat()
    {
        if (GetNowTime() < fTimer) return;
        // Before Run, since a callback may call Active, which sets a fresh due time; a Step after
        // it would add the interval twice.
        Step();
        Run();
    }

    public int CompareTo(Timer? other) => other == null ? 1 : fTimer.CompareTo(other.fTimer);
    public override string ToString() => $"{fStartTimer:#.##}/{fTimer:#.##}";

    /// <summary>Called when activated and when due.</summary>
    protected virtual void Step() => fTimer += fInterval;

    /// <summary>Called when due, after Step.</summary>
    protected virtual void Run() => onTimer?.Invoke(this);
}

/// <summary>Fires once.</summary>
public sealed class DelayTimer : Timer
{
    public DelayTimer(float delay, OnTimer? onTimer, bool autoRun = true, object? obj = null, bool bRealTime = false)
        : base(delay, onTimer, obj, bRealTime)
    {
        if (autoRun) Active();
    }

    protected override void Run()
    {
        State = TimerState.None;        // before the callback, which may start it again
        base.Run();
    }
}

/// <summary>Polls every active timer once a frame.</summary>
public sealed class TimerManager : Component
{
    static TimerManager? instance;
    readonly List<Timer> btimers = new(), removeTimers = new();

    public static TimerManager Instance =>
        instance ? instance! : instance = new GameObject("_Timer_") { Persistent = true }.AddComponent<TimerManager>();

    /// <summary>
    /// A timer stopped and restarted between two passes is still listed, and a second entry would
    /// beat it twice a frame.
    /// </summary>
    public void __SetTimer(Timer tr) { if (!btimers.Contains(tr)) btimers.Add(tr); }

    protected override void Update()
    {
        removeTimers.Clear();
        // By index, because a callback may activate timers and so lengthen the list, which would
        // break a foreach. Those added are still visited in this pass.
        for (int i = 0; i < btimers.Count; i++)
        {
            if (btimers[i].IsDead) removeTimers.Add(btimers[i]);
            else if (btimers[i].IsRunning) btimers[i].__HeartBeat();
        }
        foreach (var timer in removeTimers)
            if (timer.IsDead) btimers.Remove(timer);        // else somebody has started it again
    }
}
