using System;
using ClientLogic.Common.Base;
using ClientLogic.NetPacket;
using ClientNet.Common.Base;

namespace ClientNet.Network;

/// <summary>How packets of one id are made and kept.</summary>
public sealed class PacketRegisterInfo
{
    public required Func<IPacket> CreateBuilder;
    public byte SenderType, ReceiverType;
    public ClientObjectPool<Packet> PackPool = null!;

    /// <summary>Whether the client sends or receives the packet.</summary>
    public bool IsClient => SenderType == (byte)PACKET_SENDER_TYPE.PST_CLIENT
        || ReceiverType is (byte)PACKET_RECEIVER_TYPE.PRT_CLIENT_PLAYER or (byte)PACKET_RECEIVER_TYPE.PRT_CLIENT_GLOBAL;
}

/// <summary>Knows every packet that can travel, and keeps released ones for reuse.</summary>
public sealed class PacketPool
{
    public const ushort PACKET_POOL_SIZE = 2, SC_PACKET_POOL_SIZE = 10;
    static readonly PacketPool m_Instance = new();

    readonly PacketRegisterInfo?[] m_RegPacket = new PacketRegisterInfo?[NetDefine.MAX_PACKET_ID];
    readonly PacketCountInfo m_PacketCount = new();
    readonly TickTimer m_HeartBeatTick = new();
    uint m_ClientPacketCRC;
    bool m_EnableCount;

    public static PacketPool GetSingleton() => m_Instance;

    /// <summary>The first registration of an id stays. Packets that the client receives keep at least ten spares.</summary>
    public void RegisterPacket(ushort packid, byte send_type, byte receiver_type, Func<IPacket> factory, ushort pack_pool_size)
    {
        if (receiver_type is 1 or 2) pack_pool_size = Math.Max(pack_pool_size, SC_PACKET_POOL_SIZE);
        if (m_RegPacket[packid] != null) return;
        var info = m_RegPacket[packid] = new() { CreateBuilder = factory, SenderType = send_type, ReceiverType = receiver_type };
        info.PackPool = new(pack_pool_size, false, 1, () => new Packet(packid, info));
    }

    /// <summary>Computes the check value of all packet layouts, once everything is registered.</summary>
    public void Init(bool is_enable_count = true)
    {
        m_EnableCount = is_enable_count;
        // a hash over the sizes of fresh bodies by id: a client whose layouts differ is found out at its login
        var max_pack_size = new byte[NetDefine.MAX_PACKET_ID * 4];
        for (var id = 0; id < NetDefine.MAX_PACKET_ID; id++)
            if (m_RegPacket[id] is { IsClient: true } info)
                BitConverter.TryWriteBytes(max_pack_size.AsSpan(id * 4), info.CreateBuilder().GetSize());
        m_ClientPacketCRC = Common.EncryptAPI.CRC(max_pack_size, max_pack_size.Length);
    }

    public uint GetClientPacketCRC() => m_ClientPacketCRC;
    public PacketRegisterInfo? GetRegisterInfo(ushort pack_id) => pack_id < m_RegPacket.Length ? m_RegPacket[pack_id] : null;
    public bool IsRegister(ushort pack_id) => GetRegisterInfo(pack_id) != null;

    /// <summary>A packet with a clean body, or nothing for an id that is not registered.</summary>
    public Packet? NewPacket(ushort packid)
    {
        if (GetRegisterInfo(packid) is not { } info) return null;
        var packet = info.PackPool.New();
        packet.IsDisposed = false;
        return packet;
    }

    /// <summary>Objects that come and go are not worth packing.</summary>
    public static bool IsDisablePacketCompress(ushort pack_id) =>
        (GAME_PACKET_LIST)pack_id is GAME_PACKET_LIST.PE_DELETE_OBJ_SC or GAME_PACKET_LIST.PE_MOVE_TO_RESULT_SC or GAME_PACKET_LIST.PE_SET_DIR_RESULT_SC;

    public PacketCountInfo GetPacketCountInfo() => m_PacketCount;
    public void OnSendPacket(Packet pack, int send_size) { if (m_EnableCount) m_PacketCount.GetItem(pack.PacketID).OnSend(send_size); }
    public void OnRecvPacket(Packet pack, int recv_size) { if (m_EnableCount) m_PacketCount.GetItem(pack.PacketID).OnRecv(recv_size); }

    /// <summary>Lets spare packets go that nobody has needed for a while.</summary>
    public void HeartBeat(uint tick)
    {
        if (!m_HeartBeatTick.IsTimeout(tick, 5000, true)) return;
        foreach (var info in m_RegPacket) info?.PackPool.HeartBeat(tick);
    }
}
