using System;
using System.Collections.Generic;
using System.Text.Json;
using GameProtocol;

namespace Jix.Net;

/// <summary>A request that waits, with its fields as they are stored.</summary>
public sealed class NetCacheOne
{
    static readonly JsonSerializerOptions options = new() { IncludeFields = true };

    public ushort sendcode;
    public int trycount;
    public JsonElement data;
    /// <summary>Who did it: another may play by the time it is sent.</summary>
    public string user = "";

    public NetCacheOne() { }
    public NetCacheOne(CProtocolBase request) => (sendcode, data, user) = (request.GetMsgType, JsonSerializer.SerializeToElement(request, request.GetType(), options), request.m_strUserID);

    /// <summary>Null when what was stored is no request.</summary>
    public CProtocolBase? Request()
    {
        try
        {
            if (!MessageType.Requests.TryGetValue(sendcode, out var make) || data.Deserialize(make().GetType(), options) is not CProtocolBase request) return null;
            request.m_strUserID = user;
            return request;
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException) { return null; }     // also without any data
    }
}

/// <summary>The requests of one account that could not be sent yet: they wait in a file, also while the game is off, and go out in their order, each once.</summary>
public sealed class NetCaches : LocalSaveBase
{
    const string NetCache = "netcache.txt";
    const int MostTries = 20;
    const float Delay = 0.2f, AfterFailure = 5;

    /// <summary>What the file holds.</summary>
    public sealed class Stored
    {
        public ulong serveruserid;
        public List<NetCacheOne> mList = new();
    }

    Stored stored;
    float next;
    bool sending;

    public static string GetFileName(ulong id) => $"{id}-{NetCache}";
    static ulong Now => LocalSave.Instance.GetServerUserID();

    public NetCaches() => stored = Read();
    static Stored Read()
    {
        var stored = new Stored { serveruserid = Now, mList = Kept(Now) };
        if (Now != 0 && Kept(0) is { Count: > 0 } early)        // from before a server was chosen
        {
            stored.mList.InsertRange(0, early);
            FileUtils.WriteXmlThread(GetFileName(Now), stored);
            FileUtils.WriteXmlThread(GetFileName(0), new Stored());
        }
        return stored;
    }
    static List<NetCacheOne> Kept(ulong id) => (FileUtils.GetXml<Stored>(GetFileName(id))?.mList ?? []).FindAll(one => one != null);

    public bool IsEmpty => stored.mList.Count == 0;
    public int Count => stored.mList.Count;

    protected override void OnRefresh() => LocalSave.Instance.DoThreadSave(LocalSave.EThreadWriteType.eNet);
    public void Write() => FileUtils.WriteXmlThread(GetFileName(stored.serveruserid), stored);

    /// <param name="reduce_count">One more try has failed; after twenty it is given up.</param>
    public void Add(NetCacheOne entry, bool reduce_count)
    {
        if (reduce_count) entry.trycount++;
        if (entry.trycount > MostTries) return;
        Rebind();
        stored.mList.Add(entry);
        Refresh();
    }

    public void Remove(NetCacheOne entry) { if (stored.mList.Remove(entry)) Refresh(); }

    // Another account has a queue of its own.
    void Rebind()
    {
        if (stored.serveruserid == Now) return;
        if (!IsEmpty) Write();
        FileUtils.Finish();
        stored = Read();
    }

    /// <summary>Sends the oldest one, but not in a battle. It leaves the file only when the server has it.</summary>
    public void OnUpdate()
    {
        if (sending || Time.Real < next || GameLogic.GameState == EGameState.Gaming) return;
        next = Time.Real + Delay;
        Rebind();
        NetManager.UpdateNetConnect();
        if (!IsEmpty && NetManager.IsNetConnect) Send(stored.mList[0]);
    }

    void Send(NetCacheOne first)
    {
        if (first.Request() is not { } request)
        {
            SdkManager.Bugly_Report("NetManager_Cache", $"{first.sendcode} DeserializeObject failed.");
            Remove(first);
            return;
        }
        sending = true;
        NetManager.SendInternal(request, SendType.eForceOnce, response =>
        {
            sending = false;
            if (!response.IsTimeOut)
            {
                Remove(first);
                return;
            }
            // the line is gone: it stays the first in the queue
            next = Time.Real + AfterFailure;
        });
    }
}
