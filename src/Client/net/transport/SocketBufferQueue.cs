using System;
using System.Collections.Generic;

namespace ClientNet.Network;

/// <summary>Bytes on their way, first in, first out, in buffers that are filled and emptied one after the other.</summary>
public sealed class SocketBufferQueue(NET_IO_TYPE io_type, int max_buf_num, int reserve_num)
{
    readonly List<SocketBuffer> m_BufList = new();
    int m_MaxBufNum = max_buf_num, m_ReserveNum = reserve_num;
    int m_TotalLen, m_TotalReadIndex, m_ListWriteIndex, m_ListReadIndex;
    BUFFER_TYPE m_BufferType;

    /// <summary>Changes the kind of the buffers to come and takes some at once; -1 keeps a number as it is.</summary>
    public void Init(int init_buf_num, BUFFER_TYPE buffer_type, int reserve_num = -1, int max_buf_num = -1)
    {
        if (max_buf_num != -1) m_MaxBufNum = max_buf_num;
        if (reserve_num != -1) m_ReserveNum = reserve_num;
        m_BufferType = buffer_type;
        for (int i = 0; i < init_buf_num; i++) Extend();
    }

    public int GetBufNum() => m_BufList.Count;
    public int GetMaxBufNum() => m_MaxBufNum;
    public int GetTotalLen() => m_TotalLen;
    public int GetReadedListIdx() => m_ListReadIndex;
    public int GetWrittenListIdx() => m_ListWriteIndex;
    public int GetUnReadSize() => m_TotalLen - m_TotalReadIndex;
    public bool HasData() => m_TotalLen != 0;
    public bool CanWriteBuffer(int buf_size) => m_MaxBufNum * SocketBuffer.SizeOf(m_BufferType) - m_TotalLen >= buf_size;

    /// <summary>Takes all of the bytes, or none once the most buffers are in use.</summary>
    public bool Write(ReadOnlySpan<byte> input)
    {
        if (m_ListWriteIndex >= m_MaxBufNum) Shrink();
        if (m_ListWriteIndex >= m_MaxBufNum) return false;
        m_TotalLen += input.Length;
        while (true)
        {
            if (m_ListWriteIndex >= m_BufList.Count) Extend();
            input = input[m_BufList[m_ListWriteIndex].Write(input)..];
            if (input.IsEmpty) return true;
            m_ListWriteIndex++;
        }
    }

    /// <summary>Gives what there is, up to the length asked for.</summary>
    public int Read(Span<byte> output)
    {
        int given = 0;
        while (given < output.Length && m_ListReadIndex < m_BufList.Count)
        {
            var buffer = m_BufList[m_ListReadIndex];
            given += buffer.Read(output[given..]);
            if (buffer.HasData() || m_ListReadIndex == m_ListWriteIndex) break;
            m_ListReadIndex++;
        }
        OnRead(given);
        if (GetUnReadSize() == 0) CleanUp(false);
        else if (m_ListReadIndex >= m_ReserveNum) Shrink();
        return given;
    }

    /// <summary>The next buffer with unread bytes. Who empties it tells the buffer and the queue.</summary>
    public SocketBuffer? ReadBuffer()
    {
        if (m_ListReadIndex > m_ReserveNum) Shrink();
        for (; m_ListReadIndex < m_BufList.Count; m_ListReadIndex++)
        {
            if (m_BufList[m_ListReadIndex].HasData()) return m_BufList[m_ListReadIndex];
            if (m_ListReadIndex == m_ListWriteIndex) break;
        }
        return null;
    }

    public void OnRead(int size) => m_TotalReadIndex += size;

    /// <summary>Forgets everything; the reserve is kept unless all is to go.</summary>
    public void CleanUp(bool release_all)
    {
        m_TotalLen = m_TotalReadIndex = m_ListWriteIndex = m_ListReadIndex = 0;
        foreach (var buffer in m_BufList) buffer.Reset();
        int kept = release_all ? 0 : Math.Min(m_ReserveNum, m_BufList.Count);
        Release(kept, m_BufList.Count - kept);
    }

    /// <summary>Gives back the buffers that are read.</summary>
    public void Shrink()
    {
        if (m_ListReadIndex == 0) return;
        Release(0, m_ListReadIndex);
        m_ListWriteIndex -= m_ListReadIndex;
        m_ListReadIndex = m_TotalLen = 0;
        foreach (var buffer in m_BufList) m_TotalLen += buffer.DataLen;
        m_TotalReadIndex = m_BufList.Count > 0 ? m_BufList[0].ReadIdx : 0;
    }

    void Extend() => m_BufList.Add(SocketBufferPool.GetSingleton().NewBuffer(io_type, m_BufferType));

    void Release(int from, int count)
    {
        for (int i = from; i < from + count; i++) SocketBufferPool.GetSingleton().DeleteBuffer(m_BufList[i]);
        m_BufList.RemoveRange(from, count);
    }
}
