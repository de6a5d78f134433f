using System.Collections.Generic;
using Common;

namespace Com.Event;

public delegate void EventHandle(object? sender, EventParam args);

/// <summary>Handlers by the number of their event, called in the order of their registration.</summary>
public sealed class EventCenter
{
    List<EventHandle>?[] m_HandleCollection = [];

    public string Name { get; }

    public EventCenter(string name, int num)
    {
        Name = name;
        SetMessageNum(num);
    }

    /// <summary>How many events there are. Forgets every handler.</summary>
    public void SetMessageNum(int num) => m_HandleCollection = new List<EventHandle>?[num];

    bool Knows(int type) => type >= 0 && type < m_HandleCollection.Length;

    public void Register(int type, EventHandle? handle, object? register = null)
    {
        if (handle != null && Knows(type)) (m_HandleCollection[type] ??= new()).Add(handle);
    }

    public void Deregister(int type, EventHandle handle, object? register = null)
    {
        if (Knows(type)) m_HandleCollection[type]?.Remove(handle);
    }

    public EventParam CreatParam(int eventType) => EventParam.Creat(eventType);

    /// <summary>What a handler registers or removes counts from the next event on. The parameter goes back to its pool.</summary>
    public void SendEvent(object? sender, EventParam args)
    {
        if (!Knows(args.EventType)) return;
        foreach (var handle in m_HandleCollection[args.EventType]?.ToArray() ?? []) handle(sender, args);
        RecycleParam(args);
    }

    public void RecycleParam(EventParam args) => EventParam.Recycle(ref args!);

    public void Clear()
    {
        foreach (var handles in m_HandleCollection) handles?.Clear();
    }
}

/// <summary>What an event carries.</summary>
public sealed class EventParam : IPoolObject
{
    static readonly GeneralPool<EventParam> Event_Pool = new(10);

    public int IntParam, IntParam2;
    public float FloatParam, FloatParam2;
    public Vector3 Vector3Param, Vector3Param2;
    public bool BoolParam, BoolParam2;
    public object? ObjectParam;
    int m_EventType;

    public int EventType => m_EventType;
    public void SetEventType(int eventType) => m_EventType = eventType;

    public static EventParam Creat(int type)
    {
        var param = Event_Pool.Create();
        param.m_EventType = type;
        return param;
    }

    public static EventParam Creat(int type, object par)
    {
        var param = Creat(type);
        param.ObjectParam = par;
        return param;
    }

    public static EventParam Creat(int type, int par)
    {
        var param = Creat(type);
        param.IntParam = par;
        return param;
    }

    public static EventParam Creat(int type, float par)
    {
        var param = Creat(type);
        param.FloatParam = par;
        return param;
    }

    public static void Recycle(ref EventParam? param) => Event_Pool.Release(ref param);

    public void Spwan()
    {
        IntParam = IntParam2 = m_EventType = 0;
        FloatParam = FloatParam2 = 0;
        Vector3Param = Vector3Param2 = default;
        BoolParam = BoolParam2 = false;
    }

    public void Recycle() => ObjectParam = null;
    public void Release() => ObjectParam = null;
    public void SetActive(bool isactive) { }
}
