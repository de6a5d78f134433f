using System;
using System.Collections.Generic;

/// <summary>A value that grows through levels at once, and a bar that follows. It counts in hundredths of what the levels are given in.</summary>
public sealed class ProgressAniManager
{
    const float progresstime = 1;

    readonly ProgressTransfer mTransfer = new();
    Action<ProgressTransfer>? updatecallback;
    Tween? seq;

    public int currentlevel { get; private set; } = 1;
    public float currentvalue { get; private set; }

    /// <summary>Shows these at once, unless the bar is already on its way there.</summary>
    public void Init(int currentlevel, float currentvalue, Dictionary<int, float> levellist)
    {
        mTransfer.levellist = levellist;
        if (seq is { Running: true } && (currentlevel, currentvalue) == (this.currentlevel, this.currentvalue)) return;
        KillSequence();
        (this.currentlevel, this.currentvalue) = (currentlevel, currentvalue);
        (mTransfer.currentlevel, mTransfer.currentvalue, mTransfer.islevelup, mTransfer.isend) = (currentlevel, currentvalue, false, true);
    }

    /// <summary>Called with every step of the bar.</summary>
    public void SetUpdate(Action<ProgressTransfer>? updatecallback) => this.updatecallback = updatecallback;

    public Tween Play(float add)
    {
        currentvalue += add * 100;
        // a level without a maximum is the last
        for (float max; (max = mTransfer.MaxOf(currentlevel)) > 0 && currentvalue >= max; currentlevel++) currentvalue -= max;

        KillSequence();
        var line = seq = new Tween();
        float from = mTransfer.currentvalue;
        for (int level = mTransfer.currentlevel; level < currentlevel; level++, from = 0)
        {
            Grow(line, from, mTransfer.MaxOf(level), mTransfer.MaxOf(level));
            // however many levels it gains, it tells once
            bool last = level == currentlevel - 1;
            line.Call(() =>
            {
                mTransfer.currentlevel++;
                mTransfer.currentvalue = 0;
                if (last) SetLevelup(true, false);
            });
        }
        Grow(line, from, currentvalue, mTransfer.MaxOf(currentlevel));
        return line.Call(() => SetLevelup(false, true));
    }

    void Grow(Tween line, float from, float to, float max) => line.Then(Tween.To(from, to, max > 0 ? (to - from) / max * progresstime : 0, value =>
    {
        mTransfer.currentvalue = value;
        SetLevelup(false, false);
    }).Ease(Ease.Linear));

    void SetLevelup(bool isLevelup, bool isend)
    {
        (mTransfer.islevelup, mTransfer.isend) = (isLevelup, isend);
        updatecallback?.Invoke(mTransfer);
    }

    public void Deinit() => KillSequence();

    void KillSequence()
    {
        seq?.Kill();
        seq = null;
    }
}

/// <summary>What the bar of a growing value shows now.</summary>
public sealed class ProgressTransfer
{
    public int currentlevel = 1;
    public float currentvalue;
    public bool islevelup, isend = true;
    public Dictionary<int, float> levellist = new();

    public float percent => MaxOf(currentlevel) is > 0 and var max ? currentvalue / max : 1;
    public float MaxOf(int level) => levellist.TryGetValue(level, out float max) ? max * 100 : -1;
}
