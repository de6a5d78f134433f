using System.Collections.Generic;

/// <summary>Keeps the models of removed entities out of sight until the battle ends.</summary>
public sealed class EntityCacheManager
{
    readonly Dictionary<string, Queue<GameObject>> mEffectList = new();

    public void Cache(GameObject? o, int maxcount)
    {
        if (!o) return;
        o.Transform.SetParent(GameNode.m_PoolParent);
        o.Active = false;
        if (!mEffectList.TryGetValue(o.Name, out var parked)) mEffectList[o.Name] = parked = new();
        if (parked.Count >= maxcount) o.Destroy();
        else parked.Enqueue(o);
    }

    public void Release()
    {
        foreach (var parked in mEffectList.Values)
            foreach (var o in parked) if (o) o.Destroy();
        mEffectList.Clear();
    }
}
