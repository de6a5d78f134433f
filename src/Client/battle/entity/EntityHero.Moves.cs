using System;
using System.Collections.Generic;

// Skills may listen to the hero's moves, some after a delay.
public partial class EntityHero
{
    public abstract class Listener<T> { public T mEvent; public float delay; }
    public sealed class EventMoveStartData : Listener<Action>;
    public sealed class EventMovingData : Listener<Action<JoyData>>;
    public sealed class EventMoveEndData : Listener<Action>;

    readonly List<Listener<Action>> mMoveStartList = new();
    readonly List<Listener<Action<JoyData>>> mMovingList = new();
    readonly List<Listener<Action>> mMoveEndList = new();
    readonly List<Tween> mSequenceList = new();

    static void AddOnce<T>(List<T> list, T data) { if (!list.Contains(data)) list.Add(data); }
    static void RemoveFirst<T>(List<T> list, Predicate<T> match) { if (list.FindIndex(match) is >= 0 and var i) list.RemoveAt(i); }

    public void AddMoveStart(EventMoveStartData data) => AddOnce(mMoveStartList, data);
    public void RemoveMoveStart(Action action) => RemoveFirst(mMoveStartList, d => d.mEvent == action);
    public void AddMoving(EventMovingData data) => AddOnce(mMovingList, data);
    public void RemoveMoving(Action<JoyData> action) => RemoveFirst(mMovingList, d => d.mEvent == action);
    public void AddMoveEnd(EventMoveEndData data) => AddOnce(mMoveEndList, data);
    public void RemoveMoveEnd(Action action) => RemoveFirst(mMoveEndList, d => d.mEvent == action);

    public void DoMoveStart() => Tell(mMoveStartList, default, static (then, _) => then());
    public void DoMoving(JoyData data) => Tell(mMovingList, data, static (then, data) => then(data));
    public void DoMoveEnd() => Tell(mMoveEndList, default, static (then, _) => then());

    void Tell<T>(List<Listener<T>> listeners, JoyData data, Action<T, JoyData> call)
    {
        for (int i = 0; i < listeners.Count; i++)
            if (listeners[i].delay <= 0) call(listeners[i].mEvent, data);
            else Later(listeners, listeners[i], data, call);
    }

    /// <summary>Unless it has stopped listening meanwhile.</summary>
    void Later<T>(List<Listener<T>> listeners, Listener<T> one, JoyData data, Action<T, JoyData> call)
    {
        mSequenceList.RemoveAll(static t => !t.Running);
        mSequenceList.Add(new Tween().Wait(one.delay).Call(() => { if (listeners.Contains(one)) call(one.mEvent, data); }));
    }

    /// <summary>Nothing delayed follows the hero into the next room.</summary>
    public void OnGotoNextRoom() => Action_OngotoNextRoom();

    public void Action_OngotoNextRoom()
    {
        foreach (var t in mSequenceList) t.Kill();
        mSequenceList.Clear();
    }
}
