using System;
using System.Collections.Generic;

/// <summary>Delayed and per-frame callbacks on a clock that the owner hands in.</summary>
public sealed class TimeClass
{
    readonly record struct Delayed(float StartTime, float DelayTime, Action callback)
    {
        public bool IsDelayOver(float CurrentTime) => DelayTime <= CurrentTime - StartTime;
    }

    readonly List<Delayed> m_TimeList = new();
    readonly List<Action> m_TimePerFrameList = new();

    public int TimeCount => m_TimeList.Count;
    public int TimePerFrameCount => m_TimePerFrameList.Count;

    public void StartCallBack(float AliveTime, Action callback) => StartCallBack(AliveTime, 0, callback);
    public void StartCallBack(float AliveTime, float DelayTime, Action callback) => m_TimeList.Add(new(AliveTime, DelayTime, callback));

    public void RemoveCallBack(Action callback)
    {
        int at = m_TimeList.FindIndex(one => one.callback == callback);
        if (at >= 0) m_TimeList.RemoveAt(at);
    }

    public bool IsCallBackOver(Action callback) => !m_TimeList.Exists(one => one.callback == callback);

    /// <summary>Calls it every frame; it stands in the list once.</summary>
    public void StartPerFrame(Action callback)
    {
        m_TimePerFrameList.Remove(callback);
        m_TimePerFrameList.Add(callback);
    }

    public void StopPerFrame(Action callback) => m_TimePerFrameList.Remove(callback);

    /// <summary>The owner's frame: what is due, the newest first, then the per-frame callbacks.</summary>
    public void UpdateTimeClass(float AliveTime)
    {
        for (int i = m_TimeList.Count - 1; i >= 0; i--)
        {
            // a callback may have removed others
            if (i >= m_TimeList.Count || !m_TimeList[i].IsDelayOver(AliveTime)) continue;
            var one = m_TimeList[i];
            one.callback();
            m_TimeList.Remove(one);
        }
        for (int i = 0; i < m_TimePerFrameList.Count; i++) m_TimePerFrameList[i]();
    }

    public void Reset()
    {
        m_TimeList.Clear();
        m_TimePerFrameList.Clear();
    }
}
