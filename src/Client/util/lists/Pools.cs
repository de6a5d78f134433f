using System;
using System.Collections.Generic;
using ClientNet.Common.Base;

namespace Common;

/// <summary>A record that waits in a pool between its uses.</summary>
public interface IPoolObject
{
    /// <summary>Taken out for reuse; not called on a new object.</summary>
    void Spwan();
    void Recycle();
    /// <summary>Dropped for good.</summary>
    void Release();
    void SetActive(bool isactive);
}

/// <summary>Records of one type, the last given back first out; idle ones can be dropped after 30 s.</summary>
public class GeneralPool<T> where T : class, IPoolObject
{
    const uint m_TimerInterval = 30000;
    readonly List<T> poolLst = new();
    readonly List<uint> m_PoolTimer = new();
    readonly Func<T> make;
    int maxCount;

    public GeneralPool(int max, Func<T>? make = null)
    {
        maxCount = Math.Max(0, max);
        this.make = make ?? Activator.CreateInstance<T>;
    }

    public int Count => poolLst.Count;

    public void SetMaxCount(int count)
    {
        maxCount = Math.Max(0, count);
        DropOldest(maxCount);
    }

    public T Create()
    {
        if (poolLst.Count == 0) return make();
        var obj = poolLst[^1];
        RemoveAt(poolLst.Count - 1);
        obj.Spwan();
        return obj;
    }

    /// <summary>Gives an object back and clears the caller's reference.</summary>
    public void Release(ref T? obj)
    {
        if (obj != null) Put(obj);
        obj = null;
    }

    public void Release(List<T>? lst)
    {
        if (lst == null) return;
        foreach (var obj in lst) Put(obj);
        lst.Clear();
    }

    public void PreWarm(int count)
    {
        int target = Math.Min(count, maxCount);
        DropOldest(target);
        while (poolLst.Count < target) Add(make());
    }

    public void HeartBeat(uint tick)
    {
        for (int i = poolLst.Count - 1; i >= 0; i--)
        {
            if (m_PoolTimer[i] >= tick) continue;
            var obj = poolLst[i];
            RemoveAt(i);
            obj.Release();
        }
    }

    public void Clear() => DropOldest(0);

    internal void Put(T obj)
    {
        if (poolLst.Count >= maxCount) { obj.Release(); return; }
        obj.Recycle();
        Add(obj);
    }

    void Add(T obj)
    {
        poolLst.Add(obj);
        m_PoolTimer.Add(unchecked(TimeAPI.GetTick() + m_TimerInterval));
    }

    void RemoveAt(int index)
    {
        poolLst.RemoveAt(index);
        m_PoolTimer.RemoveAt(index);
    }

    void DropOldest(int left)
    {
        while (poolLst.Count > left)
        {
            var obj = poolLst[0];
            RemoveAt(0);
            obj.Release();
        }
    }
}

/// <summary>One pool for each type of record.</summary>
public sealed class AbstractPool
{
    readonly Dictionary<Type, GeneralPool<IPoolObject>> pool = new();
    int defaultSingleMax = 10;

    public void SetDefaultSingleMax(int max) => defaultSingleMax = max;
    public void SetSingleCount<T>(int count) where T : class, IPoolObject => Of(typeof(T)).SetMaxCount(count);
    public T Create<T>() where T : class, IPoolObject => (T)Of(typeof(T)).Create();

    /// <summary>Nothing, and an error, for a type whose objects cannot be pooled.</summary>
    public object? Create(Type type)
    {
        if (typeof(IPoolObject).IsAssignableFrom(type)) return Of(type).Create();
        Debug.LogErrorFormat("该类型需要继承IPoolObject,类型:{0}", type);
        return null;
    }

    public void ReleaseT<T>(ref T? obj) where T : class, IPoolObject
    {
        if (obj != null) Of(obj.GetType()).Put(obj);
        obj = null;
    }

    public void PreWarm<T>(int count) where T : class, IPoolObject => Of(typeof(T)).PreWarm(count);
    public void HeartBeat(uint tick) { foreach (var one in pool.Values) one.HeartBeat(tick); }

    public void Clear()
    {
        foreach (var one in pool.Values) one.Clear();
        pool.Clear();
    }

    GeneralPool<IPoolObject> Of(Type type)
    {
        if (!pool.TryGetValue(type, out var one))
            pool.Add(type, one = new(defaultSingleMax, () => (IPoolObject)Activator.CreateInstance(type)!));
        return one;
    }
}

/// <summary>Parked scene objects, the first given back first out, destroyed one a tick when their time is over.</summary>
public sealed class SimpleTimerGOPool<T> where T : Component, new()
{
    readonly List<T> poolLst = new();
    readonly List<float> lifeTime = new();
    readonly string defaultName = typeof(T).Name;
    readonly Transform poolTop;
    float maxLife = 60;
    int maxCount;

    public SimpleTimerGOPool(int max)
    {
        maxCount = Math.Max(0, max);
        poolTop = new GameObject(defaultName + "_Pool").Transform;
    }

    public Transform Top => poolTop;
    public List<T> PoolLst => poolLst;
    public void SetMaxLife(float life) => maxLife = life;

    public void SetMaxCount(int count)
    {
        maxCount = Math.Max(0, count);
        DestroyOldest(maxCount);
    }

    public T Creat()
    {
        if (poolLst.Count > 0)
        {
            var parked = poolLst[0];
            RemoveAt(0);
            if (parked)
            {
                TransformTool.SetActiveSelf(parked.GameObject, true);
                return parked;
            }
            Debug.LogWarning("SimpleGOPool pool list have null item,the item was destroyed by others,check logic");
        }
        return new GameObject(defaultName, poolTop).GetOrAdd<T>();
    }

    /// <summary>Parks an object and clears the caller's reference.</summary>
    public void Release(ref T? obj)
    {
        if (obj)
        {
            if (poolLst.Count < maxCount) Park(obj);
            else obj.GameObject.Destroy();
        }
        obj = null;
    }

    public void Tick(float delta)
    {
        for (int i = 0; i < poolLst.Count; i++)
        {
            if (lifeTime[i] < 0) continue;      // stays for ever
            lifeTime[i] = Math.Max(0, lifeTime[i] - delta);
            if (lifeTime[i] > 0) continue;
            DestroyAt(i);
            return;
        }
    }

    public void PreWarm(int count)
    {
        int target = Math.Min(count, maxCount);
        DestroyOldest(target);
        while (poolLst.Count < target) Park(new GameObject(defaultName, poolTop).GetOrAdd<T>());
    }

    public void Clear() => DestroyOldest(0);

    void Park(T obj)
    {
        TransformTool.SetActiveSelf(obj.GameObject, false);
        obj.Transform.SetParent(poolTop);
        poolLst.Add(obj);
        lifeTime.Add(maxLife);
    }

    void DestroyOldest(int left) { while (poolLst.Count > left) DestroyAt(0); }

    void DestroyAt(int index)
    {
        if (poolLst[index]) poolLst[index].GameObject.Destroy();
        RemoveAt(index);
    }

    void RemoveAt(int index)
    {
        poolLst.RemoveAt(index);
        lifeTime.RemoveAt(index);
    }
}
