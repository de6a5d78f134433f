using System;
using System.Collections.Generic;
using System.Linq;
using NUtils;

/// <summary>Timers on the engine's clock, 60 frames a second.</summary>
public sealed class TimerTests : IDisposable
{
    readonly Errors errors = new();

    public TimerTests() => Host.Reset();

    public void Dispose()
    {
        Time.Scale = 1;
        Host.Reset();
        errors.Dispose();
    }

    /// <summary>A frame in which the clock jumps is a frame with a large time scale.</summary>
    static void Jump(float seconds)
    {
        Time.Scale = seconds * 60;
        Host.Step();
        Time.Scale = 1;
    }

    [Fact]
    public void EachKindFiresInItsOwnWay()
    {
        var fired = new List<string>();
        OnTimer Note(string name) => _ => fired.Add(name);
        string Frames(int count)
        {
            fired.Clear();
            Host.Step(count);
            return string.Join(' ', fired.GroupBy(name => name).Select(g => $"{g.Key}{g.Count()}"));
        }

        var each = new IntervalTimer(0.5f, Note("interval"));
        Assert.Equal("interval4", Frames(121));
        Jump(1.5f);
        Assert.Equal("interval2", Frames(2));       // it catches up, once a frame
        each.Cleanup();

        var frame = new UpdateTimer(Note("frame"));
        Assert.Equal("frame10", Frames(10));
        frame.Pause();
        Assert.Equal("", Frames(10));
        frame.Cleanup();

        var safe = new IntervalSafeTimer(0, 0, false, Note("safe")) { OnLifeEnd = Note("end") };
        safe.SetTimeByCount(1, 3);
        fired.Clear();
        safe.Active();
        Jump(0.2f);
        Assert.Equal(["safe"], fired);
        Jump(2.3f);
        Assert.Equal(["safe", "safe", "safe", "end"], fired);   // both missing calls at once
        safe.Active();
        Assert.Equal("safe2 end1", Frames(125));                // and as often the next time
    }

    [Fact]
    public void ACollectionStopsItsTimers()
    {
        int fired = 0;
        var timers = new TimerCollection();
        Assert.Null(timers.GetTimer(typeof(UpdateTimer), 1, null));
        timers.GetTimer<IntervalTimer>(0.1f, _ => fired++)!.Active();
        timers.GetTimer<DelayTimer>(0.1f, _ => fired++)!.Active();
        Assert.Equal(2, timers.TimerCount);
        timers.Pause(true);
        Host.Step(30);
        Assert.Equal(0, fired);
        timers.Pause(false);
        Host.Step(7);
        Assert.Equal(2, fired);
        timers.CleanAllTimer();
        Host.Step(30);
        Assert.Equal((2, 0), (fired, timers.TimerCount));
    }

    [Fact]
    public void DelayedCallbacksOnTheOwnersClock()
    {
        var heard = "";
        var time = new TimeClass();
        void A() => heard += "a";
        void B() => heard += "b";
        void Frame() => heard += ".";
        time.StartCallBack(0, 1, A);
        time.StartCallBack(0, B);
        time.StartCallBack(0, 1, () => time.RemoveCallBack(A));
        time.StartPerFrame(Frame);
        time.StartPerFrame(Frame);
        time.UpdateTimeClass(0.5f);
        Assert.Equal("b.", heard);
        Assert.Equal((true, false), (time.IsCallBackOver(B), time.IsCallBackOver(A)));
        time.UpdateTimeClass(1);
        Assert.Equal(("b..", 0, 1), (heard, time.TimeCount, time.TimePerFrameCount));
    }

    [Fact]
    public void AWebPageTellsTheTime()
    {
        var clock = Assets.Scripts.Utility.Clock.netTime;
        string lines = string.Concat(Enumerable.Range(1, 7).Select(i => $"n{i}={i * 3};\r\n"));
        Assets.Scripts.Utility.Clock.Parse(lines);
        Assert.Equal(0, clock[6]);
        Assets.Scripts.Utility.Clock.Parse("t\r\n" + lines);
        Assert.Equal([3, 6, 9, 12, 15, 18, 21], clock);
    }
}
