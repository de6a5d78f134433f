using System;
using System.Buffers.Binary;
using ClientLogic.Common.Base;

namespace ClientNet.Network;

/// <summary>Builds frames: the marker, a mask byte, the head with id, compression and size, and the body.</summary>
public sealed class PacketPacker
{
    const int HeadLength = NetDefine.SPLIT_CHARS_LEN + NetDefine.PACKET_HEADER_LEN, LongestCompressed = 2047;
    static readonly PacketPacker m_Instance = new();
    readonly PacketStream stream = new();
    readonly byte[] compressed = new byte[2 * LongestCompressed];

    public static PacketPacker GetSingleton() => m_Instance;

    /// <summary>Writes the frame of a packet to the start of the buffer and answers its length; 0 when it does not fit.</summary>
    public int Pack(byte[] buffer, Packet packet, bool compress = true) => Pack(buffer, packet, out _, compress);

    /// <summary>Also tells how many bytes shortening saved; below 0 when the frame has grown.</summary>
    public int Pack(byte[] buffer, Packet packet, out int saved, bool compress)
    {
        saved = 0;
        stream.Init(buffer, NetDefine.MAX_PACKET_SIZE);
        stream.Write(NetDefine.SplitChars);
        stream.Write((byte)0);
        stream.Write(0u);
        packet.Write(stream);
        if (stream.IsCut)
        {
            Debug.LogError($"packet {packet.PacketID} is too large to send");
            return 0;
        }

        var length = stream.GetWriteSize();
        var body = buffer.AsSpan(HeadLength, length - HeadLength);
        var mode = COMPRESS_MODE.CM_DISABLE;
        if (compress && NetDefine.AllowCompress && !PacketPool.IsDisablePacketCompress(packet.PacketID) && length <= LongestCompressed && body.Length > 4)
        {
            mode = COMPRESS_MODE.CM_MERGE_SAME_CHAR;
            var size = QCompress.Compress(body, compressed);
            compressed.AsSpan(0, size).CopyTo(buffer.AsSpan(HeadLength));
            saved = body.Length - size;
            length = HeadLength + size;
        }
        BinaryPrimitives.WriteUInt32LittleEndian(buffer.AsSpan(HeadLength - 4),
            ((uint)packet.PacketID << NetDefine.MAX_PACKET_ID_OFFSET) + (uint)mode * NetDefine.PACKET_SIZE_LIMIT + (uint)(length - HeadLength));
        return length;
    }
}
