using System;
using System.Collections.Generic;

namespace Jix;

/// <summary>Idle objects on a stack, made by a callback.</summary>
public class OrvexObjectPool<T>(Func<T>? actionCreate, Action<T>? actionOnGet = null, Action<T>? actionOnRelease = null) where T : class
{
    protected readonly Stack<T> m_Stack = new();
    protected Func<T>? m_actionCreate = actionCreate;
    protected Action<T>? m_ActionOnGet = actionOnGet, m_ActionOnRelease = actionOnRelease;

    public int countAll { get; private set; }
    public int countInactive => m_Stack.Count;
    public int countActive => countAll - countInactive;

    public T Get()
    {
        if (!m_Stack.TryPop(out var element))
        {
            element = m_actionCreate!();
            countAll++;
        }
        m_ActionOnGet?.Invoke(element);
        return element;
    }

    public void Release(T element)
    {
        if (m_Stack.TryPeek(out var top) && ReferenceEquals(top, element))
            Debug.LogError("Internal error. Trying to destroy object that is already released to pool.");
        m_ActionOnRelease?.Invoke(element);
        m_Stack.Push(element);
    }
}

public sealed class ObjectPool<T>(Action<T>? actionOnGet, Action<T>? actionOnRelease)
    : OrvexObjectPool<T>(static () => new T(), actionOnGet, actionOnRelease) where T : class, new();

/// <summary>Lists for the length of a call; they come empty.</summary>
public static class ListPool<T>
{
    static readonly ObjectPool<List<T>> m_ListPool = new(null, list => list.Clear());
    public static List<T> Get() => m_ListPool.Get();
    public static void Release(List<T> toRelease) => m_ListPool.Release(toRelease);
}

public static class HashSetPool<T>
{
    static readonly ObjectPool<HashSet<T>> m_DictPool = new(null, set => set.Clear());
    public static HashSet<T> Get() => m_DictPool.Get();
    public static void Release(HashSet<T> toRelease) => m_DictPool.Release(toRelease);
}

public static class DictionaryPool<K, V> where K : notnull
{
    static readonly ObjectPool<Dictionary<K, V>> m_DictPool = new(null, map => map.Clear());
    public static Dictionary<K, V> Get() => m_DictPool.Get();
    public static void Release(Dictionary<K, V> toRelease) => m_DictPool.Release(toRelease);
}
