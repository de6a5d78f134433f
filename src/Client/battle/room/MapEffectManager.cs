using System.Collections.Generic;

/// <summary>The pool of the effects that stand in a room. All of them come back when the hero moves on.</summary>
public sealed class MapEffectManager
{
    const int perCount = 15;

    readonly Dictionary<string, Queue<GameObject>> mEffectList = new();
    readonly Dictionary<string, List<GameObject>> mUseList = new();

    public GameObject? Get(string key) => Get(key, GameNode.m_PoolMapParent);

    /// <summary>One that was used before stays below the pool's own node.</summary>
    public GameObject? Get(string key, Transform parent)
    {
        GameObject? o = null;
        if (mEffectList.TryGetValue(key, out var free))
            while (!o && free.TryDequeue(out var idle)) o = idle;
        if (o)
        {
            GameLogic.EffectSetLocalNomal(o);
            o.Active = true;
        }
        else if (ResourceManager.Load<GameObject>(key) is { } template)
        {
            o = template.Instantiate(parent);
            o.Name = key;
        }
        else return null;
        UseSet(key, o);
        return o;
    }

    public void UseSet(string key, GameObject o)
    {
        if (!mUseList.TryGetValue(key, out var used)) mUseList[key] = used = new();
        used.Add(o);
    }
    public void UseRemove(GameObject o) { if (mUseList.TryGetValue(o.Name, out var used)) used.Remove(o); }
    /// <summary>Whoever showed it may give it back after its own timer has.</summary>
    public bool Rests(GameObject o) => mEffectList.TryGetValue(o.Name, out var free) && free.Contains(o);
    public bool check_is_map_effect(GameObject? o) => o && mUseList.TryGetValue(o.Name, out var used) && used.Contains(o);

    public void Cache(GameObject? o) => Cache(o, GameNode.m_PoolMapParent, true);
    public void Cache(GameObject? o, Transform parent, bool useremove)
    {
        if (!o) return;
        o.Transform.SetParent(parent);
        o.Active = false;
        if (useremove) UseRemove(o);
        if (!mEffectList.TryGetValue(o.Name, out var free)) mEffectList[o.Name] = free = new();
        if (free.Count >= perCount) o.Destroy();
        else free.Enqueue(o);
    }

    /// <summary>Takes everything back.</summary>
    public void MapCache()
    {
        foreach (var used in mUseList.Values)
        {
            foreach (GameObject o in used) Cache(o, GameNode.m_PoolMapParent, false);
            used.Clear();
        }
    }
    public void Clear() => MapCache();

    public void Release()
    {
        MapCache();
        GameTools.DestroyChildren(GameNode.m_PoolMapParent);
        mUseList.Clear();
        mEffectList.Clear();
    }
}
