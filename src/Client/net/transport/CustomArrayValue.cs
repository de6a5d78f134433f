using System;
using System.Collections.Generic;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using ClientNet.Network;

namespace ClientNet.Common.Collection;

/// <summary>Up to a fixed count of numbers, of which only the counted ones travel.
/// The indexer never raises the count; <see cref="Set"/>, <see cref="Add"/> and <see cref="SetSize"/> do.</summary>
public sealed class CustomArrayValue<T> : ICustomArray where T : unmanaged, IEquatable<T>
{
    readonly T[] m_List;
    readonly T clean, m_InvalidValue = ValueHelper.INVALID_ID<T>();
    readonly IComparer<T> m_Comparer = Comparer<T>.Default;
    int m_Num, m_NumWidth = 1;

    /// <summary>Slots start, and are cleaned, as empty.</summary>
    public CustomArrayValue(int max_num) : this(max_num, ValueHelper.INVALID_ID<T>()) { }

    public CustomArrayValue(int max_num, T clean)
    {
        m_List = new T[max_num];
        this.clean = clean;
        CleanUp();
    }

    /// <summary>The comparer tells which numbers are equal.</summary>
    public CustomArrayValue(int max_num, IComparer<T> comparer) : this(max_num) => m_Comparer = comparer;

    /// <summary>Slots start at 0; the type of the count gives its width.</summary>
    public CustomArrayValue(int max_num, Type type, IComparer<T>? comparer = null) : this(max_num)
    {
        CleanUp(default);
        m_NumWidth = Count.Width(type);
        m_Comparer = comparer ?? m_Comparer;
    }

    public int GetMaxNum() => m_List.Length;
    public int GetSize() => m_Num;
    public void SetSize(int val) => m_Num = Math.Clamp(val, 0, m_List.Length);
    public T[] ToArray() => m_List;

    public T this[int index]
    {
        get => (uint)index < (uint)m_List.Length ? m_List[index] : default;
        set { if ((uint)index < (uint)m_List.Length) m_List[index] = value; }
    }

    /// <summary>Stores at a fixed position and counts up to it.</summary>
    public void Set(byte vIdx, T var)
    {
        if (vIdx >= m_List.Length) return;
        m_List[vIdx] = var;
        if (vIdx >= m_Num) m_Num = vIdx + 1;
    }

    /// <summary>Stores in the first empty slot, else behind the last; -1 when full.</summary>
    public int Add(T var)
    {
        var i = m_Comparer.IndexOf(m_List.AsSpan(0, m_Num), m_InvalidValue);
        if (i < 0)
        {
            if (m_Num >= m_List.Length) return -1;
            i = m_Num++;
        }
        m_List[i] = var;
        return i;
    }

    /// <summary>Searches the whole capacity, not only the counted slots.</summary>
    public int Find(T var) => m_Comparer.Compare(var, m_InvalidValue) == 0 ? -1 : m_Comparer.IndexOf(m_List, var);

    public void Remove(T var, T invalid_val)
    {
        var i = m_Comparer.IndexOf(m_List.AsSpan(0, m_Num), var);
        if (i >= 0) m_List[i] = invalid_val;
    }

    public bool Compare(CustomArrayValue<T> Dest)
    {
        for (var i = 0; i < m_List.Length; i++)
            if (m_Comparer.Compare(m_List[i], Dest[i]) != 0) return false;
        return true;
    }

    public void CleanUp() => CleanUp(clean);

    public void CleanUp(T memset_val)
    {
        Array.Fill(m_List, memset_val);
        m_Num = 0;
    }

    public void CopyFrom(ICustomArray src)
    {
        var from = (CustomArrayValue<T>)src;
        m_Num = Math.Min(from.m_Num, m_List.Length);
        m_NumWidth = from.m_NumWidth;
        from.m_List.AsSpan(0, m_List.Length).CopyTo(m_List);
    }

    public uint GetPacketSize() => (uint)(m_NumWidth + m_Num * Unsafe.SizeOf<T>());

    public void Read(PacketStream stream)
    {
        var count = Count.Read(stream, m_NumWidth, m_List.Length);
        // a shorter list must not leave the old one behind it for Find
        if (count < m_Num) m_List.AsSpan(count, m_Num - count).Fill(clean);
        m_Num = count;
        stream.Read(MemoryMarshal.AsBytes(m_List.AsSpan(0, count)));
    }

    public void Write(PacketStream stream)
    {
        Count.Write(stream, m_NumWidth, m_Num);
        stream.Write(MemoryMarshal.AsBytes(m_List.AsSpan(0, m_Num)));
    }
}
