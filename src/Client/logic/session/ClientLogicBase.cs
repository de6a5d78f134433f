using System;
using ClientLogic.NetPacket;
using ClientLogic.ObjClient;
using ClientNet.Common.Base;
using ClientNet.Network;

namespace ClientLogic.Logic;

/// <summary>One field of the session: it sends its requests and handles its packets.</summary>
public abstract class ClientLogicBase(LogicClient client) : IPacketEventContainer(NetDefine.MAX_PACKET_ID)
{
    protected readonly LogicClient m_CurLogicClient = client;

    public virtual void Init() { }
    public virtual void CleanUp() { }
    public virtual void HeartBeat(uint tick) { }
    public virtual void OnLeaveScene(int flag) { }

    public LogicClient GetLogicClient() => m_CurLogicClient;
    public ClientMainPlayer GetMainPlayer() => m_CurLogicClient.GetMainPlayer();
    public LogicObjBox GetObjBox() => m_CurLogicClient.GetObjBox();
    public GraphicInterface GetGraphicInterface() => m_CurLogicClient.GetGraphicInterface();

    /// <summary>Names the handler of a packet. The body goes back to its pool afterwards: copy what is to be kept.</summary>
    protected void On<T>(GAME_PACKET_LIST id, Action<T> handler) where T : IPacket =>
        RegisterPacketEvent((uint)id, (_, pack, _) =>
        {
            handler((T)pack!.Data);
            return 0;
        });

    /// <summary>Sends a packet without content.</summary>
    protected void Send(GAME_PACKET_LIST id) => Send<IPacket>(id, static _ => { });

    /// <summary>Sends a packet after filling its clean body. One that is not registered cannot travel.</summary>
    protected void Send<T>(GAME_PACKET_LIST id, Action<T> fill) where T : IPacket
    {
        if (PacketPool.GetSingleton().NewPacket((ushort)id) is not { } packet) return;
        fill((T)packet.Data);
        m_CurLogicClient.SendPacket(packet);
    }
}
