using System;
using System.Collections.Generic;

// Skills may listen to the hero's moves, some after a delay.
public partial class EntityHero
{
    public sealed class EventMoveStartData { public Action mEvent; public float delay; }
    public sealed class EventMovingData { public Action<JoyData> mEvent; public float delay; }
    public sealed class EventMoveEndData { public Action mEvent; public float delay; }

    readonly List<EventMoveStartData> mMoveStartList = new();
    readonly List<EventMovingData> mMovingList = new();
    readonly List<EventMoveEndData> mMoveEndList = new();
    readonly List<Tween> mSequenceList = new();

    static void AddOnce<T>(List<T> list, T data) { if (!list.Contains(data)) list.Add(data); }
    static void RemoveFirst<T>(List<T> list, Predicate<T> match) { if (list.FindIndex(match) is >= 0 and var i) list.RemoveAt(i); }

    public void AddMoveStart(EventMoveStartData data) => AddOnce(mMoveStartList, data);
    public void RemoveMoveStart(Action action) => RemoveFirst(mMoveStartList, d => d.mEvent == action);
    public void AddMoving(EventMovingData data) => AddOnce(mMovingList, data);
    public void RemoveMoving(Action<JoyData> action) => RemoveFirst(mMovingList, d => d.mEvent == action);
    public void AddMoveEnd(EventMoveEndData data) => AddOnce(mMoveEndList, data);
    public void RemoveMoveEnd(Action action) => RemoveFirst(mMoveEndList, d => d.mEvent == action);

    public void DoMoveStart()
    {
        for (int i = 0; i < mMoveStartList.Count; i++)
        {
            var d = mMoveStartList[i];
            if (d.delay <= 0) d.mEvent(); else After(d.delay, () => { if (mMoveStartList.Contains(d)) d.mEvent(); });
        }
    }

    public void DoMoving(JoyData data)
    {
        for (int i = 0; i < mMovingList.Count; i++) Tell(mMovingList[i], data);
    }

    void Tell(EventMovingData d, JoyData data)
    {
        if (d.delay <= 0) d.mEvent(data); else Delayed(d, data);
    }

    void Delayed(EventMovingData d, JoyData data) => After(d.delay, () => { if (mMovingList.Contains(d)) d.mEvent(data); });

    public void DoMoveEnd()
    {
        for (int i = 0; i < mMoveEndList.Count; i++)
        {
            var d = mMoveEndList[i];
            if (d.delay <= 0) d.mEvent(); else After(d.delay, () => { if (mMoveEndList.Contains(d)) d.mEvent(); });
        }
    }

    void After(float delay, Action call)
    {
        mSequenceList.RemoveAll(static t => !t.Running);
        mSequenceList.Add(new Tween().Wait(delay).Call(call));
    }

    /// <summary>Nothing delayed follows the hero into the next room.</summary>
    public void OnGotoNextRoom() => Action_OngotoNextRoom();

    public void Action_OngotoNextRoom()
    {
        foreach (var t in mSequenceList) t.Kill();
        mSequenceList.Clear();
    }
}
