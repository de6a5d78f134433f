using System;
using System.Collections.Generic;
using ClientNet.Common.Base;
using Com.Config;
using GameProtocol;
using TableTool;

namespace Jix.Net;

/// <summary>How long a request is tried: once, until it arrives, or also over a restart.</summary>
public enum SendType { eUDP, eCache, eCacheForce, eLoop, eForceLoop, eForceOnce }

/// <summary>What became of a request: a reply, a refusal, or nothing when nobody answered.</summary>
public sealed class NetResponse(IProtocol? data, CCommonRespMsg? error)
{
    public IProtocol? data { get; private set; } = data;
    public CCommonRespMsg? error { get; private set; } = error;

    public bool IsSuccess
    {
        get
        {
            if (data is CRespItemPacket { m_commMsg: { } message })
            {
                error = message;
                if (message.m_nStatusCode > CCommonRespMsg.MSG_RESP_DATA_EXIST) data = null;
            }
            return data != null || error is { m_nStatusCode: <= (ushort)CCommonRespMsg.MSG_RESP_DATA_EXIST };
        }
    }

    public bool IsTimeOut => data == null && error == null;
}

/// <summary>The second way to the server: single questions and reports beside the game's connection. Also whether there is a server, and its time.</summary>
public static class NetManager
{
    const float TimeOut = 10, LoopEvery = 2, Lately = 30, AskEvery = 5;

    static NetCaches? _NetCache;
    static float answered = float.MinValue, asked = float.MinValue;
    static bool _netconnect = true;

    /// <summary>The server's time as of the login; 0 before it.</summary>
    public static long NetTime => TimeAPI.GetSysTime();

    /// <summary>Requests that wait for their server.</summary>
    public static NetCaches mNetCache => _NetCache ??= new NetCaches();

    /// <summary>A server on this machine is always there; another one when it has answered lately.</summary>
    public static bool IsNetConnect => Application.Network != Reachability.None && (IsOwn || answered == float.MinValue || Time.Real - answered < Lately);

    // asked in every frame
    static (string Address, bool IsOwn) main = ("", true);
    static bool IsOwn => (main.Address == ServerConfig.MAIN_URL ? main
        : main = (ServerConfig.MAIN_URL, !Uri.TryCreate(ServerConfig.MAIN_URL, UriKind.Absolute, out var address) || address.IsLoopback)).IsOwn;

    /// <summary>Asks a server elsewhere now and then whether it is there, and tells the windows when that changes.</summary>
    public static void UpdateNetConnect()
    {
        if (!IsOwn && Time.Real - asked > AskEvery)
        {
            asked = Time.Real;
            PingProbe.CreatePing(ServerConfig.MAIN_URL, ms => { if (ms >= 0) answered = Time.Real; else if (answered == float.MinValue) answered = Time.Real - Lately; });
        }
        if (IsNetConnect == _netconnect) return;
        _netconnect = IsNetConnect;
        if (_netconnect) SendInternal(new CUserLoginPacket(), SendType.eLoop, null);
        Mvc.Send(PUB_NETCONNECT_UPDATE);
    }

    public static void SendInternal(CProtocolBase request, SendType sendtype, Action<NetResponse>? callback)
    {
        if (sendtype is SendType.eCache or SendType.eCacheForce) mNetCache.Add(new(request), reduce_count: false);
        else Com.Core.Facade.GameMgr.StartRoutine(Send(request, sendtype is SendType.eLoop or SendType.eForceLoop, callback));
    }

    static IEnumerator<Wait> Send(CProtocolBase request, bool loop, Action<NetResponse>? callback)
    {
        byte[] frame = request.buildPacket();
        while (true)
        {
            var answer = WebRequest.Send("POST", ServerConfig.MAIN_URL + "requests", frame, "application/octet-stream", TimeOut);
            yield return answer;
            var reply = answer.Error == null ? ProtocolFrame.Read(answer.Bytes, MessageType.Replies) : null;
            var response = new NetResponse(reply is CCommonRespMsg ? null : reply, reply as CCommonRespMsg);
            if (response.IsTimeOut && loop)
            {
                yield return Wait.RealSeconds(LoopEvery);
                continue;
            }
            if (!response.IsTimeOut) answered = Time.Real;
            callback?.Invoke(response);
            yield break;
        }
    }

    /// <summary>What a run has brought, as a request.</summary>
    public static CReqItemPacket GetItemPacket(List<Drop_DropModel.DropData> list)
    {
        var drops = LocalModelManager.Instance.Drop_Drop;
        return new()
        {
            m_nTransID = LocalSave.Instance.SaveExtra.GetTransID(), m_nCoinAmount = (uint)drops.GetDropGold(list), m_nDiamondAmount = (uint)drops.GetDropDiamond(list),
            m_nLife = (ushort)drops.GetDropKey(list), m_nExperince = (ushort)drops.GetDropExp(list),
            m_nNormalDiamondItem = (ushort)drops.GetDropDiamondBoxNormal(list), m_nLargeDiamondItem = (ushort)drops.GetDropDiamondBoxLarge(list),
            arrayEquipItems = [.. drops.GetDropEquips(list).ConvertAll(drop => new CEquipmentItem { m_nUniqueID = Jix.Util.Utils.GenerateUUID(), m_nEquipID = (uint)drop.id, m_nLevel = 1, m_nFragment = (uint)drop.count })],
        };
    }
}
