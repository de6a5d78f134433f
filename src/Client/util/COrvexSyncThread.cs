using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;

/// <summary>Work on a thread of its own, once or again and again, with a table of values that the main thread hears of once a frame.</summary>
public sealed class COrvexSyncThread
{
    public enum State { Start, Running, Pause, Stop }

    /// <summary>A value, and whether it has changed since it was last told.</summary>
    public readonly record struct CSyncValue(object? Value, bool IsChange);

    // each run has its own, so that an old worker can never take a new run for its own
    sealed class Run(object? parameter, Action<object?>? update, Action<object?>? end)
    {
        public readonly object? Parameter = parameter;
        public readonly Action<object?>? Update = update, End = end;
        public readonly ManualResetEventSlim Gate = new(true);
        public volatile bool IsOver;
    }

    readonly SortedDictionary<string, CSyncValue> mSyncDatas = new(StringComparer.Ordinal);
    readonly List<(string Key, object? Value)> changes = new();
    Routine? sync;
    Run? run;

    /// <summary>Called on the main thread with the key and the value.</summary>
    public Action<string, object?>? onChangeValue;
    public State ThreadState { get; private set; } = State.Stop;

    public void Start(object? startupParameter, Action<object?>? processUpdate, Action<object?>? processEnd, bool bLoopUpdate)
    {
        Stop();
        lock (mSyncDatas) mSyncDatas.Clear();
        var begun = run = new(startupParameter, processUpdate, processEnd);
        ThreadState = State.Running;
        if (processUpdate == null)
        {
            Stop();
            return;
        }
        sync = Man.Coroutine.StartRoutine(OnSync());
        new Thread(() => Work(begun, bLoopUpdate)) { IsBackground = true }.Start();
    }

    static void Work(Run run, bool again)
    {
        do
        {
            run.Gate.Wait();
            if (run.IsOver) return;
            try { run.Update!(run.Parameter); }
            catch (Exception e)
            {
                Debug.LogException(e);
                return;
            }
        } while (again);
    }

    /// <summary>The pass that is on comes to its end; nothing of it is told any more.</summary>
    public void Stop()
    {
        if (run is not { } ended) return;
        run = null;
        ThreadState = State.Stop;
        sync?.Stop();
        ended.IsOver = true;
        ended.Gate.Set();
        ended.End?.Invoke(ended.Parameter);
    }

    public void Pause(bool bPause)
    {
        if (run == null) return;
        ThreadState = bPause ? State.Pause : State.Running;
        if (bPause) run.Gate.Reset(); else run.Gate.Set();
    }

    // these two from any thread

    public void SetValue(string key, object? value, bool markChange)
    {
        lock (mSyncDatas) mSyncDatas[key] = new(value, markChange || mSyncDatas.GetValueOrDefault(key).IsChange);
    }

    public object? GetValue(string key)
    {
        lock (mSyncDatas) return mSyncDatas.GetValueOrDefault(key).Value;
    }

    IEnumerator<Wait> OnSync()
    {
        while (true)
        {
            lock (mSyncDatas)
                foreach (var (key, value) in mSyncDatas.Where(one => one.Value.IsChange).Reverse().ToArray())
                {
                    changes.Add((key, value.Value));
                    mSyncDatas[key] = value with { IsChange = false };
                }
            foreach (var (key, value) in changes) onChangeValue?.Invoke(key, value);
            changes.Clear();
            yield return Wait.Frame;
        }
    }
}
