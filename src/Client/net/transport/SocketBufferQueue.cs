using System;

namespace ClientNet.Network;

/// <summary>Bytes on their way out, first in, first out, up to a limit.</summary>
public sealed class SocketBufferQueue
{
    readonly int m_MaxBufSize;
    byte[] buffer = new byte[4 * NetDefine.SOCKET_BUF_SIZE];
    int m_TotalLen;

    public SocketBufferQueue(int max_size) => m_MaxBufSize = max_size;

    public ReadOnlySpan<byte> Unread => buffer.AsSpan(0, m_TotalLen);

    /// <summary>Takes all of the bytes, or none when they would pass the limit.</summary>
    public bool Write(ReadOnlySpan<byte> input)
    {
        if (input.Length > m_MaxBufSize - m_TotalLen) return false;
        if (input.Length > buffer.Length - m_TotalLen) Array.Resize(ref buffer, Math.Max(buffer.Length * 2, m_TotalLen + input.Length));
        input.CopyTo(buffer.AsSpan(m_TotalLen));
        m_TotalLen += input.Length;
        return true;
    }

    public void CleanUp() => m_TotalLen = 0;
}
