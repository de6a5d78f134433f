/*
 * Repeats callbacks by hanging them on Updater, and kills groups of tweens. TimeClock adds up the
 * frame times passed to its pooled entries, while TimeRepeat holds its own schedule against
 * Updater.AliveTime and TimeRegister hands out numbers for such repeats. Whoever registers keeps
 * the number, since only that number stops a single callback. SequencePool stands apart and needs
 * no Updater.
 */
using System;
using System.Collections.Generic;
using ClientLogic.Common.Base;

namespace Jix.Util;

/// <summary>Repeating callbacks counted in frame time; each fires at most once a frame and carries the rest over.</summary>
public static class TimeClock
{
    sealed class TimeClockOne
    {
        public float time, delaytime;
        public Action action = null!;
        public string name = "";
        /// <summary>
        /// Made once per pooled entry, so that AddUpdate and RemoveUpdate get the same delegate and
        /// reuse allocates none.
        /// </summary>
        public readonly Action<float> step;

        public TimeClockOne() => step = Step;

        void Step(float delta)
        {
            time += delta;
            if (delaytime > time) return;
            // Taken off before the call, since the action may unregister this entry and a new
            // Register may reuse it with time 0. With a delay of 1, a time of 0.9 and a frame of
            // 0.3 it fires and keeps 0.2.
            time -= delaytime;
            action();
        }
    }

    static readonly Dictionary<long, TimeClockOne> mList = new();
    static readonly ClientObjectPool<TimeClockOne> TimeClockOnePool = new(10, false, 1);
    static long mClockIndex;

    public static long Register(string name, float delta, Action action)
    {
        var one = TimeClockOnePool.New();
        (one.name, one.delaytime, one.action, one.time) = (name, delta, action, 0);
        Updater.AddUpdate(name, one.step);
        mList.Add(++mClockIndex, one);
        return mClockIndex;
    }

    public static void Unregister(long index)
    {
        if (!mList.Remove(index, out var one)) return;
        Drop(one);
    }

    public static void Clear()
    {
        foreach (var one in mList.Values) Drop(one);
        mList.Clear();
        // Numbers start at 1 again, so one kept from before must be forgotten: it may soon belong
        // to another callback.
        mClockIndex = 0;
    }

    static void Drop(TimeClockOne one)
    {
        Updater.RemoveUpdate(one.name, one.step);
        TimeClockOnePool.Delete(one);
    }
}

/// <summary>A repeating callback on the battle's clock that keeps its schedule: a late frame is followed by firings until it has caught up.</summary>
public sealed class TimeRepeat
{
    float updatetime, starttime, delaytime;
    Action? mCallback;
    readonly string name;

    public TimeRepeat(string name, float updatetime, Action? callback, bool firstdo = false, float delaytime = 0)
    {
        this.name = name;
        Init(updatetime, callback, firstdo, delaytime);
    }

    public void Init(float updatetime, Action? callback, bool firstdo, float delaytime)
    {
        (this.updatetime, mCallback, this.delaytime) = (updatetime, callback, delaytime);
        // Update fires one updatetime after starttime: at 10, with an updatetime of 2 and a delay
        // of 3, first at 15, or at 13 with firstdo.
        starttime = Updater.AliveTime + delaytime - (firstdo ? updatetime : 0);
        Register();
    }

    public void Register() => Updater.AddUpdate(name, Update);
    public void UnRegister() => Updater.RemoveUpdate(name, Update);

    void Update(float delta)
    {
        if (updatetime > Updater.AliveTime - starttime) return;
        // Due at 10 with an interval of 2, a frame at 14.5 leaves 12 and 14 to the next frames.
        starttime += updatetime;
        mCallback?.Invoke();
    }
}

/// <summary>Repeating callbacks by number.</summary>
public static class TimeRegister
{
    static readonly Dictionary<int, TimeRepeat> mList = new();
    static int mIndex;

    public static int Register(string name, float updatetime, Action callback, bool firstdo = false, float delaytime = 0)
    {
        mList.Add(++mIndex, new TimeRepeat(name, updatetime, callback, firstdo, delaytime));
        return mIndex;
    }

    public static void UnRegister(int index)
    {
        if (mList.Remove(index, out var repeat)) repeat.UnRegister();
    }
}

/// <summary>An owner's tweens, to be killed together.</summary>
public sealed class SequencePool
{
    readonly List<Tween?> mList = new();

    public Tween Get()
    {
        var tween = new Tween();
        mList.Add(tween);
        return tween;
    }

    /// <summary>
    /// A null may be added; Clear passes over it.
    /// </summary>
    public void Add(Tween? seq) => mList.Add(seq);

    public void Clear()
    {
        foreach (var tween in mList) tween?.Kill();
        mList.Clear();
    }
}
