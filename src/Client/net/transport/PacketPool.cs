using System;
using System.Collections.Generic;

namespace ClientNet.Network;

/// <summary>How packets of one id are made and kept.</summary>
public sealed class PacketRegisterInfo
{
    public required Func<IPacket> CreateBuilder;
    public byte SenderType, ReceiverType;
    /// <summary>How many released packets are kept.</summary>
    public ushort PackPoolSize;
    public readonly Stack<Packet> PackPool = new();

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
    uint m_ClientPacketCRC;

    public static PacketPool GetSingleton() => m_Instance;

    /// <summary>The first registration of an id stays. Packets that the client receives keep at least ten spares.</summary>
    public void RegisterPacket(ushort packid, byte send_type, byte receiver_type, Func<IPacket> factory, ushort pack_pool_size)
    {
        if (receiver_type is 1 or 2) pack_pool_size = Math.Max(pack_pool_size, SC_PACKET_POOL_SIZE);
        m_RegPacket[packid] ??= new PacketRegisterInfo
        {
            CreateBuilder = factory, SenderType = send_type, ReceiverType = receiver_type, PackPoolSize = pack_pool_size,
        };
    }

    /// <summary>Computes the check value of all packet layouts, once everything is registered.</summary>
    public void Init()
    {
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
        if (!info.PackPool.TryPop(out var packet)) return new Packet(packid, info);
        packet.IsDisposed = false;
        return packet;
    }
}
