using System;
using System.Collections.Generic;

namespace ClientNet.Network;

public enum BUFFER_TYPE : byte { BT_COMMON, BT_SYS_SOCKET_RECV }
public enum NET_IO_TYPE : byte { IO_SEND, IO_RECV, IO_CLOSE }

/// <summary>A stretch of bytes that is filled once and emptied once.</summary>
public class SocketBuffer(NET_IO_TYPE io_type, BUFFER_TYPE buffer_type)
{
    readonly byte[] m_Buffer = new byte[SizeOf(buffer_type)];
    int m_DataLen, m_ReadIdx;

    public NET_IO_TYPE IOType => io_type;
    public ReadOnlySpan<byte> Unread => m_Buffer.AsSpan(m_ReadIdx, GetUnReadSize());
    public int DataLen => m_DataLen;
    public int ReadIdx => m_ReadIdx;

    public static int SizeOf(BUFFER_TYPE type) => type == BUFFER_TYPE.BT_COMMON ? NetDefine.SOCKET_BUF_SIZE : NetDefine.SYSTEM_SOCKET_RECV_BUF_SIZE;

    public bool HasData() => m_ReadIdx < m_DataLen;
    public bool IsFull() => m_DataLen >= m_Buffer.Length;
    public int GetUnReadSize() => m_DataLen - m_ReadIdx;
    public void OnRead(int readlen) => m_ReadIdx += readlen;

    /// <summary>Takes what fits and answers how much that was.</summary>
    public int Write(ReadOnlySpan<byte> input)
    {
        int taken = Math.Min(input.Length, m_Buffer.Length - m_DataLen);
        input[..taken].CopyTo(m_Buffer.AsSpan(m_DataLen));
        m_DataLen += taken;
        return taken;
    }

    /// <summary>Gives what there is and answers how much that was.</summary>
    public int Read(Span<byte> output)
    {
        int given = Math.Min(output.Length, GetUnReadSize());
        Unread[..given].CopyTo(output);
        m_ReadIdx += given;
        return given;
    }

    public void Reset() => m_DataLen = m_ReadIdx = 0;

    public void CleanUp()
    {
        Reset();
        Array.Clear(m_Buffer);
    }
}

public sealed class SocketBufferCommon(NET_IO_TYPE io_type) : SocketBuffer(io_type, BUFFER_TYPE.BT_COMMON);
public sealed class SocketBufferSysSocketRecv(NET_IO_TYPE io_type) : SocketBuffer(io_type, BUFFER_TYPE.BT_SYS_SOCKET_RECV);

/// <summary>Spare buffers, the last given back first out; each way of the traffic has its own.</summary>
public sealed class SocketBufferPool
{
    const int BUFFER_POOL_SIZE = 10;
    static readonly SocketBufferPool m_Instance = new();
    readonly Dictionary<NET_IO_TYPE, Stack<SocketBuffer>> m_SocketBufferPool = new();

    public static SocketBufferPool GetSingleton() => m_Instance;

    /// <summary>A spare one keeps the kind it was made with.</summary>
    public SocketBuffer NewBuffer(NET_IO_TYPE io_type, BUFFER_TYPE buffer_type) =>
        Of(io_type).TryPop(out var buffer) ? buffer
        : buffer_type == BUFFER_TYPE.BT_COMMON ? new SocketBufferCommon(io_type) : new SocketBufferSysSocketRecv(io_type);

    public void DeleteBuffer(SocketBuffer puf)
    {
        if (Of(puf.IOType).Count >= BUFFER_POOL_SIZE) return;
        puf.CleanUp();
        Of(puf.IOType).Push(puf);
    }

    Stack<SocketBuffer> Of(NET_IO_TYPE io_type)
    {
        if (!m_SocketBufferPool.TryGetValue(io_type, out var spares)) m_SocketBufferPool[io_type] = spares = new();
        return spares;
    }
}
