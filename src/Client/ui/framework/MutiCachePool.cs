using System;
using System.Collections.Generic;

/// <summary>Interface items that are shown again and again in changing numbers: clear, get each, then hold what is left.</summary>
public sealed class MutiCachePool<T> where T : Component
{
    readonly List<T> mUsed = new(), mCached = new();
    LocalQuorvObjctPool mPool;

    public void Init(GameObject obj, GameObject copyitem)
    {
        mPool = LocalQuorvObjctPool.Create(obj.Transform);
        mPool.CreateCache<T>(copyitem);
        copyitem.Active = false;
    }

    /// <summary>What is in use, in order.</summary>
    public IReadOnlyList<T> Shown => mUsed;

    /// <summary>One item for each of these, and no others.</summary>
    public void Show<D>(IEnumerable<D> list, Transform parent, Action<T, D> fill)
    {
        clear();
        foreach (var one in list)
        {
            var item = get();
            GameTools.SetParentNormal(item.Transform, parent);
            fill(item, one);
        }
        hold(0);
    }

    public T get()
    {
        T item;
        if (mCached.Count == 0) item = mPool.DeQueue<T>();
        else
        {
            item = mCached[0];
            mCached.RemoveAt(0);
            item.GameObject.Active = true;
        }
        mUsed.Add(item);
        return item;
    }

    public void cache(T one)
    {
        mUsed.Remove(one);
        mCached.Add(one);
        one.GameObject.Active = false;
    }

    /// <summary>Moves every item out of sight, ready for the next list.</summary>
    public void clear()
    {
        foreach (var item in mUsed) item.Transform.LocalPosition = new(-10000, 0, 0);
        mCached.AddRange(mUsed);
        mUsed.Clear();
    }

    /// <summary>Switches off the kept items from that place on.</summary>
    public void hold(int count) { for (int i = count; i < mCached.Count; i++) mCached[i].GameObject.Active = false; }
}
