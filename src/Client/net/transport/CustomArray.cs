using System;
using ClientNet.Network;

namespace ClientNet.Common.Collection;

/// <summary>Up to a fixed count of records, of which only the counted ones travel. A slot is empty while it equals a clean record;
/// records without a key equal only themselves and so never leave an empty slot.</summary>
public sealed class CustomArray<T> : ICustomArray where T : class, ICustomArray, new()
{
    readonly T[] m_List;
    readonly T tmp_empty = new();
    int m_Num, m_NumWidth;

    public CustomArray(int max_num) : this(max_num, typeof(byte)) { }

    /// <summary>The type of the count gives its width.</summary>
    public CustomArray(int max_num, Type type)
    {
        m_NumWidth = Count.Width(type);
        m_List = new T[max_num];
        for (var i = 0; i < max_num; i++) m_List[i] = new T();
    }

    public int GetSize() => m_Num;
    public int GetMaxNum() => m_List.Length;
    public bool IsEmpty() => m_Num == 0;
    public bool IsFull() => m_Num >= m_List.Length;
    public T[] ToArray() => m_List;
    bool Empty(int i) => m_List[i].Equals(tmp_empty);

    /// <summary>The record in the slot, also behind the count; outside the capacity a fresh one that belongs to no slot.</summary>
    public T this[int index]
    {
        get => (uint)index < (uint)m_List.Length ? m_List[index] : new T();
        set { if ((uint)index < (uint)m_List.Length) m_List[index] = value; }
    }

    /// <summary>Drops the empty slots at the end.</summary>
    public void TrimEnd()
    {
        while (m_Num > 0 && Empty(m_Num - 1)) m_Num--;
    }

    /// <summary>The first taken slot that equals the record, over the whole capacity; -1 when none.</summary>
    public int Find(T var) => var.Equals(tmp_empty) ? -1 : Array.IndexOf(m_List, var);

    /// <summary>The stored record itself, or the empty one, which must not be changed.</summary>
    public T FindItem(T var)
    {
        var i = Find(var);
        return i < 0 ? tmp_empty : m_List[i];
    }

    public int FindEmpty() => Array.IndexOf(m_List, tmp_empty, 0, m_Num);

    /// <summary>Copies the record into the first empty slot, else behind the last; -1 when full.</summary>
    public int Add(T var)
    {
        var i = FindEmpty();
        if (i < 0)
        {
            if (IsFull()) return -1;
            i = m_Num++;
        }
        m_List[i].CopyFrom(var);
        return i;
    }

    public void Remove(T var, T? invalid_val = null)
    {
        var i = Find(var);
        if (i < m_Num) Remove(i, invalid_val);
    }

    /// <summary>Empties a slot; the count stays.</summary>
    public void Remove(int idx, T? invalid_val = null)
    {
        if ((uint)idx < (uint)m_List.Length) m_List[idx].CopyFrom(invalid_val ?? tmp_empty);
    }

    /// <summary>Copies the record into the slot and counts up to it.</summary>
    public void Update(int index, T var)
    {
        if ((uint)index >= (uint)m_List.Length) return;
        if (index >= m_Num) m_Num = index + 1;
        m_List[index].CopyFrom(var);
    }

    public int FixNum() => m_Num = Math.Clamp(m_Num, 0, m_List.Length);

    /// <summary>Closes the gaps that removed records left.</summary>
    public void Shrink()
    {
        var kept = 0;
        for (var i = 0; i < m_Num; i++)
        {
            if (Empty(i)) continue;
            if (kept != i)
            {
                m_List[kept].CopyFrom(m_List[i]);
                m_List[i].CleanUp();
            }
            kept++;
        }
        m_Num = kept;
    }

    public void CleanUp()
    {
        foreach (var record in m_List) record.CleanUp();
        m_Num = 0;
    }

    public void CopyFrom(ICustomArray src)
    {
        var from = (CustomArray<T>)src;
        m_Num = Math.Min(from.m_Num, m_List.Length);
        m_NumWidth = from.m_NumWidth;
        for (var i = 0; i < m_List.Length; i++) m_List[i].CopyFrom(from.m_List[i]);
    }

    public uint GetPacketSize()
    {
        var size = (uint)m_NumWidth;
        for (var i = 0; i < m_Num; i++) size += m_List[i].GetPacketSize();
        return size;
    }

    public void Read(PacketStream stream)
    {
        var count = Count.Read(stream, m_NumWidth, m_List.Length);
        // a shorter list must not leave the old one behind it for Find
        for (var i = count; i < m_Num; i++) m_List[i].CleanUp();
        m_Num = count;
        for (var i = 0; i < count && stream.IsSuccess(); i++) m_List[i].Read(stream);
    }

    public void Write(PacketStream stream)
    {
        Count.Write(stream, m_NumWidth, m_Num);
        for (var i = 0; i < m_Num; i++) m_List[i].Write(stream);
    }
}
