/*
 * Lends out copies of effect templates and takes them back, so that a battle need not instantiate
 * one for each use. Get reuses a free copy or makes a new one, HandOut stamps the pool and
 * switches the copy on, and Cache returns it to the pool that its Name gives. Meanwhile a looping
 * tween runs Trim over the pools, until Release or KillSequence ends it.
 */
using System;
using System.Collections.Generic;

/// <summary>The battle's pool of effects, by the path of their template. What a path has not needed for long is thinned out.</summary>
public sealed class EffectManager
{
    const int stCount = 5, perCount = 999;
    const float RemoveTime = 190, RemoveMoreTime = 10, CheckInterval = 4.2f;
    static readonly Vector3 GetDefine_value = new(10000, 0, 0);
    static readonly Dictionary<string, int> mEffectCounts = new() { ["Game/Food/3001"] = 20 };

    sealed class Pool
    {
        public readonly Queue<GameObject> Free = new();
        public float Used;
    }

    readonly Dictionary<string, Pool> mEffectList = new();
    readonly Tween seq_update;

    public EffectManager() => seq_update = new Tween().Wait(CheckInterval).Call(Trim).Loop();

    /// <summary>Hands out a copy before it returns; nothing when there is no such template.</summary>
    public void Get(string key, Action<GameObject> onLoaded) => Get(key, GameNode.m_PoolParent, onLoaded);

    public void Get(string key, Transform parent, Action<GameObject> onLoaded)
    {
        if (Get(key, parent) is { } o) onLoaded(o);
    }

    /// <summary>The same without a callback, which would be made anew for every hit and shot.</summary>
    public GameObject? Get(string key) => Get(key, GameNode.m_PoolParent);

    /// <summary>
    /// The parent counts only for a new copy; a reused one stays where Cache put it. Free copies
    /// that were destroyed meanwhile are dropped on the way.
    /// </summary>
    GameObject? Get(string key, Transform parent)
    {
        var pool = PoolOf(key);
        while (pool.Free.TryDequeue(out var free))
            if (free)
            {
                GameLogic.EffectSetLocalNomal(free);
                return HandOut(pool, free);
            }
        if (Resources.Load<GameObject>(key) is not { } template) return null;
        var o = template.Instantiate(parent);
        // Cache finds the pool by this name, so a copy must not be renamed while it is out.
        o.Name = key;
        return HandOut(pool, o);
    }

    static GameObject HandOut(Pool pool, GameObject o)
    {
        pool.Used = Time.Now;
        // Far off until the caller places it, which has to happen after Get.
        o.Transform.Position = GetDefine_value;
        o.Active = true;
        return o;
    }

    Pool PoolOf(string key)
    {
        if (!mEffectList.TryGetValue(key, out var pool)) mEffectList[key] = pool = new();
        return pool;
    }

    public void Cache(GameObject? o) => Cache(o, GameNode.m_PoolParent);

    public void Cache(GameObject? o, Transform parent)
    {
        if (!o) return;
        o.Transform.SetParent(parent);
        o.Active = false;
        var pool = PoolOf(o.Name);
        // Queued twice, one copy would go to two callers at once.
        if (pool.Free.Contains(o)) return;
        if (pool.Free.Count >= perCount) o.Destroy();
        else pool.Free.Enqueue(o);
    }

    /// <summary>
    /// Idle time runs from the last hand-out, not the last return. With 5 to keep, nothing goes up
    /// to 190 seconds, five stay until 210, four remain at 210, and none from 250 on.
    /// </summary>
    void Trim() { foreach (var (key, pool) in mEffectList) Thin(pool.Free, Keep(mEffectCounts.GetValueOrDefault(key, stCount), Time.Now - pool.Used)); }

    /// <summary>How many copies stay after that many idle seconds.</summary>
    internal static int Keep(int keep, float idle) =>
        idle <= RemoveTime ? int.MaxValue : Math.Max(keep - Math.Max((int)((idle - RemoveTime - RemoveMoreTime) / RemoveMoreTime), 0), 0);

    static void Thin(Queue<GameObject> free, int keep)
    {
        while (free.Count > keep) if (free.Dequeue() is var o && o) o.Destroy();
    }

    public void Release()
    {
        // The tween is made only in the constructor, so trimming does not start again after this.
        KillSequence();
        foreach (var pool in mEffectList.Values) Thin(pool.Free, 0);
        mEffectList.Clear();
        GameTools.DestroyChildren(GameNode.m_PoolParent);
    }

    public void KillSequence() => seq_update.Kill();
}
