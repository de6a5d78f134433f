using System;
using System.Collections.Generic;

namespace Com.Res;

public delegate void OnGetResource(int resID, EngineObject? res, object? par);

/// <summary>Hands out things by request: each gets a number, is answered once, and is given back. While one is out the thing stays.</summary>
public abstract class RequestManager<T> : CInstance<T> where T : class, new()
{
    static readonly Common.IDGenerator ids = new();

    sealed class Request
    {
        public int Res, Claim;
        public bool Returned;
    }

    readonly Dictionary<int, Request> requests = new();

    /// <summary>How long the last one's thing waits for the next.</summary>
    protected abstract float DeleteTime { get; }

    protected int Get(int res, Action<EngineObject?> answer)
    {
        int id = ids.GeneratIntID();
        var request = requests[id] = new() { Res = res };
        ResourceManager.Instance.StartLoad(res, loaded =>
        {
            if (request.Returned) return;
            request.Claim = EngineObjectManager.Instance.GetEngineObject<EngineObject>(res, out _);
            answer(loaded);
        });
        return id;
    }

    /// <summary>A number that is no longer out is no mistake.</summary>
    public void ReturnRequest(int id)
    {
        if (!requests.Remove(id, out var request)) return;
        request.Returned = true;
        if (request.Claim == 0) EngineObjectManager.Instance.StartDelay(request.Res);
        else EngineObjectManager.Instance.ReturnEngineObject(ref request.Claim, DeleteTime);
    }

    public void ReturnRequest(ref int id)
    {
        ReturnRequest(id);
        id = 0;
    }

    public void ClearAllRequest() { foreach (int id in (int[])[.. requests.Keys]) ReturnRequest(id); }
}

public sealed class ResourceRequestManager : RequestManager<ResourceRequestManager>
{
    protected override float DeleteTime => 20;

    public int GetRequest(int res, OnGetResource handle, object? par = null) => Get(res, loaded => handle(res, loaded, par));
}

/// <summary>Sprites by number. Those of one atlas share it.</summary>
public sealed class SpritRequestManager : RequestManager<SpritRequestManager>
{
    protected override float DeleteTime => 5;

    public int GetRequest(int res, OnGetResource handle, object? par = null)
    {
        if (ManifestConfig.GetSpriteInfo($"{res}") is not { packID: { } pack, spriteName: { } name }) return Get(res, loaded => handle(res, loaded as Sprite, par));
        int atlas = int.Parse(AssetsPath.GetResId($"atlas/{pack.ToLowerInvariant()}{Package.Atlas}"));
        return Get(atlas, _ => handle(res, ResourceManager.Instance.GetLoadedInstance(atlas)?.GetSprite(name), par));
    }
}
