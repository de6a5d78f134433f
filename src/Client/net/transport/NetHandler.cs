using System.Net;
using ClientNet.Common;
using ClientNet.Common.Base;
using ClientNet.Network;

namespace ClientLogic;

/// <summary>Owns the connection for the logic client: its address, its identity and its events.</summary>
public sealed class NetHandler
{
    readonly ClientSocket m_Socket = new();
    IPEndPoint? m_Addr;
    ushort m_SocketVersion;

    public PacketEventHandler? Event_ConnectFail, Event_ConnectSuccess, Event_Disconnect, Event_RecvPacket;

    public void Init()
    {
        m_Socket.Event_ConnectResult = OnConnectResult;
        m_Socket.Event_RecvPacket = (id, pack, args) => Event_RecvPacket?.Invoke(id, pack, args) ?? 0;
        m_Socket.Event_SocketError = (id, pack, args) => Event_ConnectFail?.Invoke(id, pack, args) ?? 0;
        m_Socket.Event_Disconnect = (id, pack, args) => Event_Disconnect?.Invoke(id, pack, args) ?? 0;
    }

    int OnConnectResult(uint event_id, Packet? pack, Args? args)
    {
        if (args is not NetEventArgs result) return (int)COMMON_RET_CODE.RET_FAIL;
        result.ConnectResultEvent_SetArgs(out var success);
        if (success) Event_ConnectSuccess?.Invoke(event_id, pack, args);
        else
        {
            Event_ConnectFail?.Invoke(event_id, pack, args);
            DoDisconnect((int)SOCKET_CLOSE_REASON.SCR_CLIENT_CONNECT_FAIL);
        }
        return 0;
    }

    /// <summary>Remembers where to connect to; only numeric addresses are understood, no names.</summary>
    public void Start(string addr, int port) => m_Addr = new IPEndPoint(IPAddress.Parse(addr), port);

    /// <summary>Connects to the stored address, after closing what was open.</summary>
    public void DoConnect()
    {
        m_Socket.Disconnect((int)SOCKET_CLOSE_REASON.SCR_CLIENT_CONNECT_RESET);
        if (m_Addr == null) return;
        m_Socket.SetSocketID(ValueHelper.ToMaskUint(NetDefine.MAX_SERVER_SOCKET_ID, m_SocketVersion++));
        m_Socket.Connect(m_Addr);
    }

    public void DoDisconnect(int reason) => m_Socket.Disconnect(reason);
    public bool SocketConnected() => m_Socket.IsConnected();
    public bool IsConnecting() => m_Socket.CStatus == CONNECT_STATUS.CS_CONNECTING;

    /// <summary>The frame's input: the outcome of a connect, then every packet that has arrived.
    /// Waits for either up to the given microseconds.</summary>
    public void DoHeartBeat(int wait = 0)
    {
        if (IsConnecting())
        {
            m_Socket.CheckConnectResult(wait);
            wait = 0;
        }
        m_Socket.ProcInput(wait);
    }

    /// <summary>The frame's output.</summary>
    public void Flush() => m_Socket.ProcOutput();

    /// <summary>Queues the packet, or drops it while there is no connection. The caller still owns it.</summary>
    public void SendPacket(Packet pack)
    {
        if (m_Socket.IsConnected()) m_Socket.SendPacket(pack);
    }
}
