/*
 * Reuses sound objects through one queue of free copies per key. Get takes the first live copy or
 * instantiates the template, and Cache switches a copy off and queues it under its Name. The
 * queues have no upper limit and shrink only through Get and Release.
 */
using System.Collections.Generic;

/// <summary>The pool of sound objects; it outlives battles.</summary>
public sealed class HoldPoolManager
{
    readonly Dictionary<string, Queue<GameObject>> mEffectList = new();

    public GameObject? Get(string key, bool stereo) => Get(key, stereo ? GameNode.SoundNode : GameNode.SoundUINode);

    public GameObject? Get(string key, Transform parent)
    {
        if (mEffectList.TryGetValue(key, out var free))
            while (free.TryDequeue(out var o))
                if (o) { o.Active = true; return o; }
        if (Resources.Load<GameObject>(key) is not { } template) return null;
        var made = template.Instantiate(parent);
        // Cache reads the key back from here.
        made.Name = key;
        return made;
    }

    public void Cache(GameObject? o) => Cache(o, GameNode.SoundNode);

    public void Cache(GameObject? o, Transform parent)
    {
        if (!o) return;
        o.Transform.SetParent(parent);
        o.Active = false;
        if (!mEffectList.TryGetValue(o.Name, out var free)) mEffectList[o.Name] = free = new();
        if (!free.Contains(o)) free.Enqueue(o);
    }

    public void Release()
    {
        // Copies still playing are not in a queue and survive this; caching one later starts a new
        // queue.
        foreach (var free in mEffectList.Values) foreach (var o in free) if (o) o.Destroy();
        mEffectList.Clear();
    }
}
