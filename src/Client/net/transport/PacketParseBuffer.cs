using System;
using System.Buffers.Binary;
using ClientLogic.Common.Base;

namespace ClientNet.Network;

/// <summary>Cuts a received stream into packets, whatever pieces it arrives in. Bytes in front of a marker are dropped.
/// It knows nothing of sockets: write what came in, then take packets until there is none.</summary>
public sealed class PacketParseBuffer
{
    public const int MAX_BUFFER_SIZE =
        NetDefine.MAX_PACKET_SIZE + NetDefine.SPLIT_CHARS_LEN + NetDefine.PACKET_HEADER_LEN + NetDefine.SOCKET_BUF_SIZE;

    // all parsers work on one thread
    static readonly byte[] body = new byte[2 * NetDefine.MAX_PACKET_SIZE];
    static readonly PacketStream stream = new();

    readonly int limit;
    readonly byte[] m_Buffer;
    int ReadLen, TotalLen;
    int searched; // no marker starts before it
    bool hasHead;
    uint head;

    /// <summary>What ended the stream, if something did: an id or size that cannot be, or a body that does not read.</summary>
    public NET_EVENT_LIST Error { get; private set; }
    public ushort ErrorID { get; private set; }
    public uint ErrorSize { get; private set; }

    /// <summary>How many bytes the last packet took on its way.</summary>
    public int FrameSize { get; private set; }

    /// <summary>A server allows its clients less: no body reaches the limit, packed or not.</summary>
    public PacketParseBuffer(int limit = NetDefine.MAX_PACKET_SIZE)
    {
        this.limit = limit;
        m_Buffer = new byte[MAX_BUFFER_SIZE - NetDefine.MAX_PACKET_SIZE + limit];
    }

    public void CleanUp()
    {
        ReadLen = TotalLen = searched = 0;
        hasHead = false;
        Error = 0;
    }

    /// <summary>Takes as many bytes as there is room for. None, when the stream has gone on for a whole buffer without a packet.</summary>
    public int Write(ReadOnlySpan<byte> bytes)
    {
        if (ReadLen > 0 && bytes.Length > m_Buffer.Length - TotalLen)
        {
            m_Buffer.AsSpan(ReadLen, TotalLen - ReadLen).CopyTo(m_Buffer);
            searched = Math.Max(searched - ReadLen, 0);
            TotalLen -= ReadLen;
            ReadLen = 0;
        }
        var taken = Math.Min(bytes.Length, m_Buffer.Length - TotalLen);
        bytes[..taken].CopyTo(m_Buffer.AsSpan(TotalLen));
        TotalLen += taken;
        return taken;
    }

    /// <summary>The next whole packet; nothing when more bytes are needed or <see cref="Error"/> says that the stream is broken.</summary>
    public Packet? Next()
    {
        if (Error != 0 || !FindHead()) return null;
        var id = (ushort)(head >> NetDefine.MAX_PACKET_ID_OFFSET);
        var mode = (COMPRESS_MODE)((head & NetDefine.MAX_PACKET_ID_FLAG) / NetDefine.PACKET_SIZE_LIMIT);
        var size = (int)(head % NetDefine.PACKET_SIZE_LIMIT);
        if (size >= limit || !PacketPool.GetSingleton().IsRegister(id))
            return Fail(NET_EVENT_LIST.EV_PACKET_ID_ERROR, id, size);
        if (TotalLen - ReadLen < size) return null;

        var sent = m_Buffer.AsSpan(ReadLen, size);
        ReadLen += size;
        FrameSize = NetDefine.SPLIT_CHARS_LEN + NetDefine.PACKET_HEADER_LEN + size;
        hasHead = false;
        if (ReadLen == TotalLen) ReadLen = TotalLen = searched = 0;

        var length = size;
        if (mode == COMPRESS_MODE.CM_MERGE_SAME_CHAR) length = QCompress.Decompress(sent, body);
        else if (mode == COMPRESS_MODE.CM_SHORT) length = 0; // reserved
        else sent.CopyTo(body);

        if (length >= limit) return Fail(NET_EVENT_LIST.EV_RECV_ERROR_PACKET, id, length);

        var packet = PacketPool.GetSingleton().NewPacket(id)!;
        stream.Init(body, length);
        packet.Read(stream);
        if (stream.IsSuccess() && stream.GetReadSize() == length) return packet;
        packet.QuickDispose();
        return Fail(NET_EVENT_LIST.EV_RECV_ERROR_PACKET, id, length);
    }

    /// <summary>Moves behind the next marker and its head.</summary>
    bool FindHead()
    {
        if (hasHead) return true;
        var from = Math.Max(searched, ReadLen);
        var marker = m_Buffer.AsSpan(from, TotalLen - from).IndexOf(NetDefine.SplitChars);
        if (marker < 0)
        {
            searched = Math.Max(TotalLen - NetDefine.SPLIT_CHARS_LEN + 1, from);
            return false;
        }
        ReadLen = searched = from + marker;
        if (TotalLen - ReadLen < NetDefine.SPLIT_CHARS_LEN + NetDefine.PACKET_HEADER_LEN) return false;
        ReadLen += NetDefine.SPLIT_CHARS_LEN + NetDefine.PACKET_HEADER_LEN;
        head = BinaryPrimitives.ReadUInt32LittleEndian(m_Buffer.AsSpan(ReadLen - 4));
        return hasHead = true;
    }

    Packet? Fail(NET_EVENT_LIST error, ushort id, int size)
    {
        CleanUp();
        Error = error;
        ErrorID = id;
        ErrorSize = (uint)size;
        return null;
    }
}
