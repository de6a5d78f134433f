using System.Diagnostics;
using ClientLogic.GameCommon;
using ClientLogic.ObjClient;
using ClientNet.Common.Base;
using ClientNet.Network;

namespace ClientLogic;

/// <summary>How a lost session is taken up again; there is one way.</summary>
public enum RELOGIN_MODE : byte { RELOGIN_MODE_TYPE2 = 2 }

/// <summary>The client's side of the game server's session: connection, modules and the player's records.</summary>
public sealed class LogicClient
{
    const int LongestWait = 5_000_000; // microseconds
    static LogicClient? m_Instance;
    bool isInit;

    readonly NetHandler m_NetHandler = new();
    readonly ClientMainPlayer m_Player = new();
    readonly LogicObjBox m_ClientObjBox = new();
    readonly LogicBox m_LogicBox;
    GraphicInterface m_GraphicInterface = new();
    bool hasSent;

    /// <summary>For runs without a window: a frame that sent something ends only when the server has dealt with it,
    /// so that the same seed gives the same run.</summary>
    public bool WaitForServer;

    public static LogicClient GetSingleton() => m_Instance ??= new();

    LogicClient()
    {
        TimeAPI.Init();
        PacketRegister.Register();
        m_LogicBox = new LogicBox(this);
    }

    public ClientMainPlayer GetMainPlayer() => m_Player;
    public LogicBox GetLogicBox() => m_LogicBox;
    public LogicObjBox GetObjBox() => m_ClientObjBox;
    public GraphicInterface GetGraphicInterface() => m_GraphicInterface;
    public LogicClientConfig GetClientConfig() => LogicClientConfig.Instance;
    public NetHandler GetNetHandler() => m_NetHandler;

    /// <summary>Connects the parts; the surface hears of results through the graphic interface.</summary>
    public void Init(GraphicInterface gi, string resource_path = "")
    {
        m_GraphicInterface = gi;
        m_NetHandler.Init();
        m_NetHandler.Event_ConnectFail = OnConnectFail;
        m_NetHandler.Event_ConnectSuccess = OnConnectSuccess;
        m_NetHandler.Event_Disconnect = OnDisconnect;
        m_NetHandler.Event_RecvPacket = OnRecvPacket;
        if (!isInit) m_LogicBox.Init();
        isInit = true;
    }

    /// <summary>Connects and logs in; the rest runs by itself. The address must be numeric.</summary>
    public void Start(string ip, int port, string user, string password, ushort platfromid, ushort device_type, int server_id)
    {
        m_NetHandler.Start(ip, port);
        m_NetHandler.DoConnect();
        m_LogicBox.GetLogic<Logic.BaseLogic>(0).Start(user, password, platfromid, device_type, server_id);
    }

    /// <summary>Connects again with the same account. Nothing does so unasked.</summary>
    public void Reconect(RELOGIN_MODE rec = RELOGIN_MODE.RELOGIN_MODE_TYPE2) => m_NetHandler.DoConnect();

    public void Stop(int err)
    {
        if (m_Player.GetIsEnterScene()) OnLeaveScene(1);
        m_NetHandler.DoDisconnect(err);
    }

    /// <summary>One frame: what came in, what the modules do, what goes out.</summary>
    public void HeartBeat()
    {
        m_NetHandler.DoHeartBeat(WaitForServer && m_NetHandler.IsConnecting() ? LongestWait : 0);
        m_LogicBox.HeartBeat(TimeAPI.GetTick());
        m_ClientObjBox.HeartBeat(TimeAPI.GetTick());
        m_NetHandler.Flush();
        if (WaitForServer && hasSent && m_NetHandler.SocketConnected()) FinishFrame();
    }

    // Answers come in order: the one to a last ping is behind all others.
    void FinishFrame()
    {
        var logic = m_LogicBox.GetLogic<Logic.BaseLogic>(0);
        logic.Ping(TimeAPI.GetTick());
        m_NetHandler.Flush();
        hasSent = false;
        var watch = Stopwatch.StartNew();
        while (logic.IsPinging && m_NetHandler.SocketConnected() && watch.ElapsedMilliseconds < LongestWait / 1000) m_NetHandler.DoHeartBeat(1000);
    }

    /// <summary>Queues the packet, or drops it while there is no connection, and gives it back to its pool.</summary>
    public void SendPacket(Packet pack)
    {
        m_NetHandler.SendPacket(pack);
        pack.QuickDispose();
        hasSent = true;
    }

    /// <summary>The flag is 1 for a fresh start and 0 for a change of scene.</summary>
    public void OnEnterScene(uint scn_id, SCENE_POS pos, SCENE_KEY scn_key, int flag)
    {
        m_ClientObjBox.CleanUp();
        m_Player.OnEnterScene(scn_id, pos, scn_key);
    }

    /// <summary>With the flag 1 the player's records are cleaned too.</summary>
    public void OnLeaveScene(int flag)
    {
        m_Player.OnLeaveScene();
        m_LogicBox.OnLeaveScene(flag);
        m_ClientObjBox.CleanUp();
        if (flag != 0) m_Player.CleanUp();
    }

    public void CleanUp()
    {
        m_ClientObjBox.CleanUp();
        m_LogicBox.CleanUp();
        LogicClientConfig.CleanUp();
    }

    int OnConnectSuccess(uint event_id, Packet? pack, Args? args)
    {
        m_Player.SetIsConnected(true);
        m_LogicBox.GetLogic<Logic.BaseLogic>(0).RegisterToServer_Request();
        m_GraphicInterface.OnConnect((int)COMMON_RET_CODE.RET_SUCCESS);
        return 0;
    }

    // also a received frame that cannot be read ends here
    int OnConnectFail(uint event_id, Packet? pack, Args? args)
    {
        Stop((int)SOCKET_CLOSE_REASON.SCR_CLIENT_LOGIC_STOP);
        m_Player.SetAccountIsLogin(false);
        m_Player.SetIsConnected(false);
        m_GraphicInterface.OnConnect((int)COMMON_RET_CODE.RET_FAIL);
        return 0;
    }

    int OnDisconnect(uint event_id, Packet? pack, Args? args)
    {
        var reason = 0;
        (args as NetEventArgs)?.DisconnectPakcetEvent_GetArgs(out reason, out _);
        m_Player.OnDisconnect();
        m_ClientObjBox.CleanUp();
        m_GraphicInterface.OnDisconnect(reason);
        return 0;
    }

    int OnRecvPacket(uint event_id, Packet? pack, Args? args)
    {
        try
        {
            m_LogicBox.DoEvent(pack!.PacketID, pack, null);
        }
        catch (System.Exception e)
        {
            // the packets behind it must not be lost with it
            Debug.LogError(e);
        }
        finally
        {
            pack!.QuickDispose();
        }
        return 0;
    }
}
