using System;
using System.Collections.Generic;
using System.Linq;
using System.Text;

namespace Com.Res;

/// <summary>One loadable thing: a template, an atlas, a sound or a body, with the others that it needs.</summary>
public sealed class ResourceInstance(int id, string place)
{
    public enum STATE { WAIT_LOADING, LOADED, UNLOADED }

    public int ResID => id;
    public string Place => place;
    public STATE CurrentState { get; internal set; }
    /// <summary>What it is; of an atlas its first sprite. Nothing when it could not be read.</summary>
    public EngineObject? ResObj { get; internal set; }
    public int[] Refrence { get; } = ManifestConfig.GetAllDependencies(id);
    /// <summary>Somebody has asked for it, not only for something that needs it.</summary>
    public bool IsMainAssets { get; internal set; }
    /// <summary>Claims of those who use it.</summary>
    public int UseCount { get; internal set; }
    public int Priority { get; internal set; }
    /// <summary>In megabytes, as it lies on the disk.</summary>
    public float MemorySize { get; internal set; }
    public bool IsStatic => Pins.Count > 0;

    /// <summary>The main ones that hold it, itself among them.</summary>
    internal readonly HashSet<int> Holders = new();
    internal readonly HashSet<object> Pins = new();
    internal readonly List<Action<EngineObject?>> Waiting = new();
    internal EngineObject? Asset;

    public Sprite? GetSprite(string name) => (Asset as SpriteAtlas)?.Get(name);
}

/// <summary>Loads things by number, what they need first, a few in each frame. What nobody holds any more goes, and takes along what only it needed.</summary>
public sealed class ResourceManager : CInstance<ResourceManager>
{
    const int AtOnce = 30;
    const float Interval = 0.03f;

    readonly Dictionary<int, ResourceInstance> m_Collection = new();
    readonly List<ResourceInstance> m_WaitLoadList = new();
    float m_LoadTimeCount;

    public IReadOnlyCollection<ResourceInstance> All => m_Collection.Values;
    public ResourceInstance? GetInstance(int resID) => m_Collection.GetValueOrDefault(resID);
    public ResourceInstance? GetLoadedInstance(int resID) => GetInstance(resID) is { CurrentState: ResourceInstance.STATE.LOADED } loaded ? loaded : null;

    /// <summary>Calls back when it is there, at once when it already is; with nothing when there is no such thing or it goes before.</summary>
    public void StartLoad(int resID, Action<EngineObject?>? handle = null, int priority = 0)
    {
        if (ManifestConfig.GetPlace(resID) == null)
        {
            Debug.LogWarning($"资源出错，资源id:{resID}");
            handle?.Invoke(null);
            return;
        }
        var main = Find(resID, priority);
        main.IsMainAssets = true;
        main.Holders.Add(resID);
        foreach (int need in main.Refrence) Find(need, priority).Holders.Add(resID);
        if (main.CurrentState == ResourceInstance.STATE.LOADED) handle?.Invoke(main.ResObj);
        else if (handle != null) main.Waiting.Add(handle);
    }

    public void RemoveLoadHandle(int resID, Action<EngineObject?> handle) => GetInstance(resID)?.Waiting.Remove(handle);

    ResourceInstance Find(int id, int priority)
    {
        if (m_Collection.TryGetValue(id, out var known)) return known;
        foreach (int need in ManifestConfig.GetAllDependencies(id)) Find(need, priority);
        var made = m_Collection[id] = new(id, ManifestConfig.GetPlace(id)!) { Priority = priority };
        int place = priority < 1 ? -1 : m_WaitLoadList.FindIndex(other => other.Priority < priority);
        m_WaitLoadList.Insert(place < 0 ? m_WaitLoadList.Count : place, made);
        return made;
    }

    public void Tick(float delta)
    {
        if (m_WaitLoadList.Count == 0 || (m_LoadTimeCount += delta) < Interval) return;
        m_LoadTimeCount = 0;
        for (int i = 0; i < AtOnce && m_WaitLoadList.Count > 0; i++)
        {
            var next = m_WaitLoadList[0];
            m_WaitLoadList.RemoveAt(0);
            Load(next);
        }
    }

    /// <summary>Now, for who cannot wait.</summary>
    public EngineObject? LoadNow(int resID)
    {
        StartLoad(resID);
        if (GetInstance(resID) is not { } main) return null;
        foreach (int id in main.Refrence.Append(resID))
            if (GetInstance(id) is { CurrentState: ResourceInstance.STATE.WAIT_LOADING } waiting && m_WaitLoadList.Remove(waiting)) Load(waiting);
        return main.ResObj;
    }

    static void Load(ResourceInstance one)
    {
        one.Asset = Resources.LoadPlace(one.Place);
        one.ResObj = one.Asset is SpriteAtlas atlas ? atlas.First : one.Asset;
        one.MemorySize = Resources.SizeOf(one.Place) / 1048576f;
        one.CurrentState = ResourceInstance.STATE.LOADED;
        Tell(one);
    }

    static void Tell(ResourceInstance one)
    {
        var waiting = one.Waiting.ToArray();
        one.Waiting.Clear();
        foreach (var handle in waiting) handle(one.ResObj);
    }

    /// <summary>Nobody asks for it any more. It stays while it is pinned, or while another needs it.</summary>
    public void Unload(int resID)
    {
        if (GetInstance(resID) is not { IsMainAssets: true, IsStatic: false } main) return;
        main.IsMainAssets = false;
        foreach (int id in main.Refrence.Append(resID))
            if (GetInstance(id) is { } held && held.Holders.Remove(resID) && held.Holders.Count == 0 && !held.IsStatic) Remove(held);
    }

    void Remove(ResourceInstance one)
    {
        m_WaitLoadList.Remove(one);
        m_Collection.Remove(one.ResID);
        Resources.Drop(one.Place);
        (one.ResObj, one.Asset, one.CurrentState) = (null, null, ResourceInstance.STATE.UNLOADED);
        Tell(one);
    }

    /// <summary>A pinned one stays, whoever unloads it.</summary>
    public void SetResStatic(int resID, object key, bool isStatic)
    {
        if (GetInstance(resID) is not { } one) return;
        if (isStatic) one.Pins.Add(key);
        else one.Pins.Remove(key);
    }

    /// <summary>Lets go of everything that nobody uses now.</summary>
    public void ClearAllUnUsedAssets(ICollection<int>? keep = null)
    {
        EngineObjectManager.Instance.ClearNoUse();
        foreach (var main in m_Collection.Values.Where(one => one is { IsMainAssets: true, UseCount: 0 } && keep?.Contains(one.ResID) != true).ToArray()) Unload(main.ResID);
    }

    // ---- what is held, and why

    public string GetMemoryOutput()
    {
        var text = new StringBuilder();
        text.Append($"Mono:{GC.GetTotalMemory(false) / 1048576f:0.##} M\nTotalReservedMemory:{Environment.WorkingSet / 1048576f:0.##} M\n");
        text.Append($"全部资源:{m_Collection.Values.Sum(one => one.MemorySize):0.##} M/{m_Collection.Count}\n");
        var pinned = m_Collection.Values.Where(one => one.IsStatic).ToList();
        text.Append($"静态资源:{pinned.Sum(one => one.MemorySize):0.##} M/{pinned.Count}\n");
        foreach (var kind in m_Collection.Values.Where(one => one.ResObj != null).GroupBy(one => one.ResObj!.GetType().Name))
            text.Append($"{kind.Key}:{kind.Sum(one => one.MemorySize):0.##} M/{kind.Count()}\n");
        return text.ToString();
    }

    /// <summary>The largest first, each with who holds it.</summary>
    public string GetMemoryOutputDetail() => string.Join('\n', m_Collection.Values.OrderByDescending(one => one.MemorySize).Select(one =>
        $"{one.MemorySize:0.00} M {one.Place} x{one.UseCount}" + (one.IsStatic ? " static" : "")
        + string.Concat(one.Holders.Where(h => h != one.ResID).Select(h => $" < {GetInstance(h)?.Place}"))));
}

/// <summary>Counts who uses a loaded thing. After the last one it waits a while, the longer the more often it was wanted, and goes.</summary>
public sealed class EngineObjectManager : CInstance<EngineObjectManager>
{
    const float MinDeleteDelay = 30, MaxDeleteDelay = 50, FrequencyRate = 0.8f, DeleteEvery = 0.5f;

    sealed class Entry
    {
        public double First;
        public int Claims;
        public float Delay = MinDeleteDelay, Waited;
    }

    readonly Dictionary<int, Entry> entries = new();
    float sinceDeletion;

    /// <summary>The claim's number is the thing's own; 0: it is not loaded.</summary>
    public int GetEngineObject<T>(int resID, out T? res) where T : EngineObject
    {
        res = null;
        if (ResourceManager.Instance.GetLoadedInstance(resID) is not { IsMainAssets: true, ResObj: T loaded } one) return 0;
        if (!entries.TryGetValue(resID, out var entry)) entries[resID] = entry = new() { First = Time.Real };
        entry.Claims++;
        one.UseCount++;
        res = loaded;
        return resID;
    }

    /// <param name="delay">Seconds until it may go; below 0 by how often it was wanted.</param>
    public void ReturnEngineObject(ref int useID, float delay = -1)
    {
        int id = useID;
        useID = 0;
        if (!entries.TryGetValue(id, out var entry) || ResourceManager.Instance.GetInstance(id) is not { UseCount: > 0 } one || --one.UseCount > 0) return;
        float often = entry.Claims < 2 ? 0 : (float)(entry.Claims / Math.Max(0.001, Time.Real - entry.First));
        entry.Delay = delay >= 0 ? delay : MinDeleteDelay + (MaxDeleteDelay - MinDeleteDelay) * Math.Min(1, often / FrequencyRate);
        entry.Waited = 0;
    }

    /// <summary>Something was loaded that nobody has claimed.</summary>
    public void StartDelay(int resID) { if (ResourceManager.Instance.GetInstance(resID) is { IsMainAssets: true }) entries.TryAdd(resID, new() { First = Time.Real }); }

    /// <summary>One goes at a time.</summary>
    public void Tick(float delta)
    {
        if (entries.Count == 0) return;
        sinceDeletion += delta;
        int over = 0;
        foreach (var (id, entry) in entries)
            if (ResourceManager.Instance.GetInstance(id) is not { } one) over = id;
            else if (one is { UseCount: 0, IsStatic: false } && (entry.Waited += delta) >= entry.Delay) over = id;
        if (over == 0 || sinceDeletion < DeleteEvery) return;
        sinceDeletion = 0;
        Delete(over);
    }

    void Delete(int id)
    {
        entries.Remove(id);
        ResourceManager.Instance.Unload(id);
    }

    public void ClearNoUse()
    {
        foreach (int id in entries.Keys.Where(id => ResourceManager.Instance.GetInstance(id) is not { UseCount: > 0 }).ToArray()) Delete(id);
    }
}
