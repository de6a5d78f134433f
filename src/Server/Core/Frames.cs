using System;
using ClientLogic.NetPacket;
using ClientNet.Network;

namespace Server;

/// <summary>Packets on their way to a client, as the bytes that will travel.</summary>
sealed class Frames
{
    // all packets are made on one thread
    static readonly byte[] frame = new byte[NetDefine.MAX_PACKET_SIZE];

    byte[] bytes = new byte[512];
    int length;

    public bool IsEmpty => length == 0;
    public ReadOnlySpan<byte> Written => bytes.AsSpan(0, length);

    public void Add<T>(PacketId id, Action<T>? fill = null) where T : IPacket
    {
        var packet = PacketPool.GetSingleton().NewPacket((ushort)id)!;
        fill?.Invoke((T)packet.Data);
        Add(packet);
    }

    /// <summary>One of the numbered answers, with its numbers by slot.</summary>
    public void Answer(Reply reply, ReadOnlySpan<long> slots, string text = "")
    {
        var packet = PacketPool.GetSingleton().NewPacket((ushort)PacketId.PE_WORLD_CLIENT_TO_CLIENT_SC)!;
        var body = (PDWorldClientToClientSC)packet.Data;
        body.Cmd = (int)reply;
        body.StrArg.SetString(text);
        for (int i = 0; i < slots.Length; i++) body.Args.Set((byte)i, slots[i]);
        Add(packet);
    }

    void Add(Packet packet)
    {
        Add(frame.AsSpan(0, PacketPacker.GetSingleton().Pack(frame, packet, compress: false)));
        packet.QuickDispose();
    }

    public void Add(ReadOnlySpan<byte> more)
    {
        if (length + more.Length > bytes.Length) Array.Resize(ref bytes, Math.Max(bytes.Length * 2, length + more.Length));
        more.CopyTo(bytes.AsSpan(length));
        length += more.Length;
    }

    public void Clear() => length = 0;
}
