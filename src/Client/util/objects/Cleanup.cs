using System;
using System.Collections;
using System.Collections.Generic;

public interface ICleanup
{
    void Cleanup();
    void Active();
}

/// <summary>Starts and cleans whatever may be missing.</summary>
public static class CleanupFunc
{
    public static void Active(ICleanup? obj) => obj?.Active();
    public static void Active(Action? callback) => callback?.Invoke();
    public static void Active<T>(List<T>? list) where T : class, ICleanup => list?.ForEach(one => Active(one));
    public static void Active(IDictionary? map) => Each(map, one => one.Active());

    public static void Cleanup(ICleanup? obj) => obj?.Cleanup();
    public static void Cleanup(ref Action? callback) => callback = null;

    public static void Cleanup<T>(ref T? obj) where T : class, ICleanup
    {
        obj?.Cleanup();
        obj = null;
    }

    public static void Cleanup<T>(List<T>? list) where T : class, ICleanup
    {
        list?.ForEach(one => Cleanup(one));
        list?.Clear();
    }

    public static void Cleanup(IDictionary? map)
    {
        Each(map, one => one.Cleanup());
        map?.Clear();
    }

    static void Each(IDictionary? map, Action<ICleanup> step)
    {
        if (map == null) return;
        foreach (DictionaryEntry entry in map)
        {
            if (entry.Key is ICleanup key) step(key);
            if (entry.Value is ICleanup value) step(value);
        }
    }
}

/// <summary>Copies of what can clone itself; anything else is shared.</summary>
public static class CopyArray
{
    public static void Copy<T>(T[]? source, ref T[]? dest) =>
        dest = source == null ? null : Array.ConvertAll(source, one => one is ICloneable cloneable ? (T)cloneable.Clone() : one);

    public static void Copy<T>(T? source, ref T? dest) where T : class, ICloneable => dest = (T?)source?.Clone();
}

/// <summary>An event with its description and what it carries.</summary>
public sealed class EventItem
{
    public int EventID, SendSceneID;
    public string EventDesc = "";
    public List<string> ParameterDescs = new();
    public object[]? Parameters;
    public float DelayTime, NowTime;
    public bool IsLeaveSceneInvalid = true;

    /// <summary>A fresh event of the same kind.</summary>
    public EventItem Copy() => new() { EventID = EventID, EventDesc = EventDesc, ParameterDescs = new(ParameterDescs) };

    public void OnReset()
    {
        IsLeaveSceneInvalid = true;
        Parameters = null;
        DelayTime = NowTime = 0;
    }
}
