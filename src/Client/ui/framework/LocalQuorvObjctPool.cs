using System.Collections.Generic;

/// <summary>The pool of a window's list items, one cache for each kind.</summary>
public sealed class LocalQuorvObjctPool : Component
{
    sealed class Cache(GameObject copyItem, Transform rootParent)
    {
        readonly Queue<GameObject> cache = new();
        readonly List<GameObject> collection = new();

        public GameObject Dequeue(string name)
        {
            GameObject? o = null;
            while (!o && cache.TryDequeue(out var free)) o = free;
            if (!o) o = copyItem.Instantiate();
            collection.Add(o);
            if (name.Length > 0) o.Name = name;
            o.Active = true;
            return o;
        }

        public void EnQueue(GameObject item)
        {
            if (!item || cache.Contains(item)) return;
            item.Active = false;
            item.Transform.SetParent(rootParent, false);
            cache.Enqueue(item);
            collection.Remove(item);
        }

        public void Collect()
        {
            for (int i = collection.Count - 1; i >= 0; i--) if (i < collection.Count) EnQueue(collection[i]);
            collection.Clear();
        }

        public void Clear()
        {
            Collect();
            foreach (var o in cache) if (o) o.DestroyNow();
            cache.Clear();
        }
    }

    readonly Dictionary<string, Cache> m_Cache = new();

    public static LocalQuorvObjctPool Create(Transform parent)
    {
        var o = new GameObject("LocalPool", parent);
        o.Transform.SetParent(parent, false);
        var pool = o.AddComponent<LocalQuorvObjctPool>();
        o.Active = false;
        return pool;
    }

    public void CreateCache(string cacheName, GameObject copyItem) => CreateCache(cacheName, Transform, copyItem);
    public void CreateCache(string cacheName, Transform parent, GameObject copyItem) => m_Cache[cacheName] = new(copyItem, parent);
    public void CreateCache<T>(GameObject copyItem) => CreateCache(typeof(T).Name, copyItem);
    public void CreateCache<T>(Transform parent, GameObject copyItem) => CreateCache(typeof(T).Name, parent, copyItem);

    public T DeQueue<T>() where T : Component => DeQueue<T>(typeof(T).Name);
    public T DeQueue<T>(string cacheName) where T : Component => DeQueueWithName<T>(cacheName, "");
    public T DeQueueWithName<T>(string name) where T : Component => DeQueueWithName<T>(typeof(T).Name, name);
    public T DeQueueWithName<T>(string cacheName, string name) where T : Component => m_Cache[cacheName].Dequeue(name).GetComponent<T>()!;

    public void EnQueue<T>(GameObject item) => EnQueue(typeof(T).Name, item);

    public void EnQueue(string cacheName, GameObject item)
    {
        if (m_Cache.TryGetValue(cacheName, out var cache)) cache.EnQueue(item);
        else Debug.Log($"enqueue {cacheName} dont have");
    }

    /// <summary>Takes back every item in use.</summary>
    public void Collect(string cacheName) { if (m_Cache.TryGetValue(cacheName, out var cache)) cache.Collect(); }
    public void Collect<T>() => Collect(typeof(T).Name);
    public void ClearCache(string cacheName) { if (m_Cache.TryGetValue(cacheName, out var cache)) cache.Clear(); }
    public void ClearCache<T>() => ClearCache(typeof(T).Name);

    public void ClearAllCache()
    {
        foreach (var cache in m_Cache.Values) cache.Clear();
        m_Cache.Clear();
    }
}
