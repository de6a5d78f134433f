using System;
using ClientNet.Network;

namespace ClientNet.Common.Collection;

/// <summary>Records of a fixed count that always travel whole.</summary>
public sealed class CArrayEx<T> : ICustomArray where T : class, ICustomArray, new()
{
    readonly T[] m_List;
    readonly T HelperEmpty = new();

    public CArrayEx(int max_num)
    {
        m_List = new T[max_num];
        for (var i = 0; i < max_num; i++) m_List[i] = new T();
    }

    public T[] GetBuf() => m_List;
    public int GetSize() => m_List.Length;
    public int GetMaxSize() => m_List.Length;

    /// <summary>The record in the slot; outside the array a fresh one that belongs to no slot.</summary>
    public T this[int index]
    {
        get => (uint)index < (uint)m_List.Length ? m_List[index] : new T();
        set { if ((uint)index < (uint)m_List.Length) m_List[index] = value; }
    }

    /// <summary>Copies the record into the slot and answers the index, or -1 outside the array.</summary>
    public int Set(int idx, T var)
    {
        if ((uint)idx >= (uint)m_List.Length) return -1;
        m_List[idx].CopyFrom(var);
        return idx;
    }

    public int Add(T var)
    {
        var i = Array.IndexOf(m_List, HelperEmpty);
        if (i >= 0) m_List[i] = var;
        return i;
    }

    public int Find(T var) => var.Equals(HelperEmpty) ? -1 : Array.IndexOf(m_List, var);
    public void Remove(T var) => Set(Array.IndexOf(m_List, var), HelperEmpty);
    public bool Compare(CArrayEx<T> src) => m_List.AsSpan().SequenceEqual(src.m_List.AsSpan(0, m_List.Length));

    public void CleanUp()
    {
        foreach (var record in m_List) record.CleanUp();
    }

    public void CopyFrom(ICustomArray src)
    {
        for (var i = 0; i < m_List.Length; i++) m_List[i].CopyFrom(((CArrayEx<T>)src).m_List[i]);
    }

    public uint GetPacketSize()
    {
        uint size = 0;
        foreach (var record in m_List) size += record.GetPacketSize();
        return size;
    }

    public void Read(PacketStream stream)
    {
        foreach (var record in m_List) record.Read(stream);
    }

    public void Write(PacketStream stream)
    {
        foreach (var record in m_List) record.Write(stream);
    }
}
