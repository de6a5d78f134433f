using System;
using System.Collections.Generic;
using System.Linq;
using Com.Base;

namespace Com.Res;

/// <summary>A thing that was loaded by its key.</summary>
public sealed class ResPackInfo(string key, int id)
{
    internal int Claim;
    internal Action<ResPackInfo>? Waiting;

    public string ResId => key;
    internal int Id => id;
    public EngineObject? Obj { get; internal set; }
    public bool IsLoaded { get; internal set; }
    public bool IsCompleted => IsLoaded;
    /// <summary>Who asked for it and has not let go.</summary>
    public int Count { get; internal set; }
    public Type? ResType { get; internal set; }

    public Sprite? GetSprite(string spriteName) => ResourceManager.Instance.GetLoadedInstance(id)?.GetSprite(spriteName);

    public GameObject? CreateInstantiateObj()
    {
        if (!Obj) Debug.LogWarning($"Obj is null:{key}");
        return Core.Facade.ResMgr.CreateInstantiateObj(Obj);
    }
}

/// <summary>Loads by key, a number or a path such as "uipanel/later.xml", and makes copies. It also drives everything else that loads and lets go.</summary>
public sealed class ResManager : BaseManager
{
    readonly Dictionary<string, ResPackInfo> ResList = new();
    readonly Dictionary<int, GameObject> InstantiateList = new();

    static int NumberOf(string key) => int.TryParse(key, out int id) ? id : int.Parse(AssetsPath.GetResId(key.ToLowerInvariant()));

    /// <summary>The lists are read when they are first asked for.</summary>
    public void Initialize(Action? onManifestInit) => onManifestInit?.Invoke();

    public void StartLoad(string resKey, Action<ResPackInfo, object?>? onLoaded, object? markPar = null, Type? resType = null)
    {
        bool known = ResList.TryGetValue(resKey, out var entry);
        if (!known) ResList[resKey] = entry = new(resKey, NumberOf(resKey)) { ResType = resType };
        entry!.Count++;
        if (entry.IsLoaded) onLoaded?.Invoke(entry, markPar);
        else entry.Waiting += one => onLoaded?.Invoke(one, markPar);
        if (!known) ResourceManager.Instance.StartLoad(entry.Id, loaded =>
        {
            if (GetResPackInfo(resKey) != entry)        // everybody has let go meanwhile
            {
                EngineObjectManager.Instance.StartDelay(entry.Id);
                return;
            }
            entry.Claim = EngineObjectManager.Instance.GetEngineObject<EngineObject>(entry.Id, out _);
            (entry.Obj, entry.IsLoaded) = (loaded, true);
            var waiting = entry.Waiting;
            entry.Waiting = null;
            waiting?.Invoke(entry);
        });
    }

    /// <summary>Lets go of it once; with the last one its time begins to run.</summary>
    public void DeleteObject(string assetId)
    {
        if (!ResList.TryGetValue(assetId, out var entry) || --entry.Count > 0) return;
        ResList.Remove(assetId);
        EngineObjectManager.Instance.ReturnEngineObject(ref entry.Claim);
    }

    public string GetResPathById(string assetsId) => ResPackPath.GetResUpdatePath(assetsId);
    public bool IsLoadCompleted(ResPackInfo ri) => ri.IsCompleted;
    public ResPackInfo? GetResPackInfo(string idx) => ResList.GetValueOrDefault(idx);
    public EngineObject? GetLoaded(string idx) => GetResPackInfo(idx)?.Obj;
    public void RemoveLoadedResPackInfo(string id) { if (GetResPackInfo(id) is { IsLoaded: true }) DeleteObject(id); }
    public void RemoveLoadingResPackInfo(ResPackInfo ri) { if (!ri.IsLoaded) DeleteObject(ri.ResId); }
    /// <summary>Rooms are tables here; no file holds a scene.</summary>
    public bool IsStreamedSceneAssetBundle(string id) => false;

    public GameObject? CreateInstantiateObj(EngineObject? obj)
    {
        if (!obj || obj is not GameObject template) return null;
        var copy = template.Instantiate();
        copy.Name = template.Name;
        return InstantiateList[copy.Id] = copy;
    }

    public GameObject? GetInstantiateObj(int id)
    {
        if (InstantiateList.TryGetValue(id, out var copy)) return copy;
        Debug.LogWarning("not find Instantiate obj:");
        return null;
    }

    public void DelInstantiateObj(int id)
    {
        if (GetInstantiateObj(id) is not { } copy) return;
        InstantiateList.Remove(id);
        DestroyInstantiate(copy);
    }

    public void DestroyInstantiate(GameObject? obj) { if (obj) obj.Destroy(); }

    /// <summary>Sounds and clips go between two scenes, but for those that the next one needs.</summary>
    public void ClearAllUnUsedAssets(ICollection<string>? nextList = null)
    {
        foreach (var entry in ResList.Values.Where(e => e.Obj is AudioClip && nextList?.Contains(e.ResId) != true).ToArray())
            for (int i = entry.Count; i > 0; i--) DeleteObject(entry.ResId);
    }

    public string PrintRecord(bool debug = false)
    {
        string text = string.Concat(ResList.Values.Select(e => $"ID：{e.ResId} Path : {ManifestConfig.GetPlace(e.Id)} Count ：{e.Count}\n"));
        if (debug) Debug.Log(text);
        return text;
    }

    protected override void Update()
    {
        ResourceManager.Instance.Tick(Time.RealDelta);
        EngineObjectManager.Instance.Tick(Time.RealDelta);
    }
}
