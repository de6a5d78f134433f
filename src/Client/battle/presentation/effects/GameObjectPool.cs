/*
 * Keeps a stack of free copies for each key, beside the origin from which new ones are made. A key
 * needs CreatePool before Get or Release can serve it; Instantiate sees to that itself for a
 * resource path. The caller must name the key again on Release, since it is not noted on the copy.
 */
using System.Collections.Generic;

/// <summary>Copies by resource path or by a caller's key, kept for the whole run of the program.</summary>
public static class GameObjectPool
{
    sealed class PoolCache(GameObject origin)
    {
        public readonly Stack<GameObject> Free = new();
        public GameObject Origin => origin;
    }

    static readonly Dictionary<string, PoolCache> cacheDict = new();
    static GameObject? cacheParent;

    static Transform Parent
    {
        get
        {
            if (!cacheParent) cacheParent = new("GameObjectPool") { Persistent = true };
            return cacheParent.Transform;
        }
    }

    public static bool HasPool(string path) => cacheDict.ContainsKey(path);

    public static void CreatePool(string path)
    {
        if (HasPool(path) || Resources.Load<GameObject>(path) is not { } res) return;
        cacheDict[path] = new(res);
    }

    /// <summary>
    /// A key that is already taken keeps its first origin.
    /// </summary>
    public static void CreatePool(string poolKey, GameObject obj) => cacheDict.TryAdd(poolKey, new(obj));

    public static GameObject? Instantiate(string resPath)
    {
        CreatePool(resPath);
        return Get(resPath);
    }

    public static GameObject? Get(string poolKey)
    {
        if (!cacheDict.TryGetValue(poolKey, out var pool)) return null;
        GameObject? o = null;
        while (!o && pool.Free.TryPop(out var free)) o = free;
        if (!o) o = pool.Origin.Instantiate();
        o.Transform.SetParent(null);
        o.Active = true;
        return o;
    }

    /// <summary>
    /// False means that no pool has this key and the object was left untouched, so it is still the
    /// caller's. A destroyed or already free object counts as released.
    /// </summary>
    public static bool Release(string poolKey, GameObject obj)
    {
        if (!cacheDict.TryGetValue(poolKey, out var pool)) return false;
        if (!obj || pool.Free.Contains(obj)) return true;
        obj.Active = false;
        obj.Transform.SetParent(Parent, false);
        pool.Free.Push(obj);
        return true;
    }

    public static void DeletePool(string path)
    {
        // Only free copies are destroyed; the origin and copies still out remain, and releasing
        // those gives false until the key has a pool again.
        if (!cacheDict.Remove(path, out var pool)) return;
        foreach (var o in pool.Free) if (o) o.Destroy();
    }

    public static void Clear()
    {
        // DeletePool removes entries, so the loop walks a copy of the keys.
        foreach (string key in new List<string>(cacheDict.Keys)) DeletePool(key);
    }
}
