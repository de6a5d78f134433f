using System;
using System.Collections.Generic;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using ClientNet.Network;

namespace ClientNet.Common.Collection;

/// <summary>Numbers of a fixed count that always travel whole.</summary>
public sealed class CArray<T> : ICustomArray where T : unmanaged, IEquatable<T>
{
    readonly T[] m_List;
    readonly T clean, m_InvalidValue = ValueHelper.INVALID_ID<T>();
    readonly IComparer<T> m_Comparer = Comparer<T>.Default;

    /// <summary>All elements hold the value that a clean-up gives them.</summary>
    public CArray(int max_num, T clean = default)
    {
        m_List = new T[max_num];
        this.clean = clean;
        CleanUp();
    }

    /// <summary>The comparer tells which numbers are equal.</summary>
    public CArray(int max_num, IComparer<T> comparer, T default_val) : this(max_num, default_val) => m_Comparer = comparer;

    public T[] GetBuf() => m_List;
    public int GetSize() => m_List.Length;
    public int GetMaxSize() => m_List.Length;

    public T this[int index]
    {
        get => (uint)index < (uint)m_List.Length ? m_List[index] : default;
        set => Set(index, value);
    }

    /// <summary>Stores the value and answers the index, or -1 outside the array.</summary>
    public int Set(int idx, T var)
    {
        if ((uint)idx >= (uint)m_List.Length) return -1;
        m_List[idx] = var;
        return idx;
    }

    /// <summary>Stores the value in the first empty slot.</summary>
    public int Add(T var)
    {
        var i = m_Comparer.IndexOf(m_List, m_InvalidValue);
        return i < 0 ? -1 : Set(i, var);
    }

    public int Find(T var) => m_Comparer.Compare(var, m_InvalidValue) == 0 ? -1 : m_Comparer.IndexOf(m_List, var);
    public void Remove(T var, T invalid_val) => Set(m_Comparer.IndexOf(m_List, var), invalid_val);
    public bool IsEmpty() => Array.TrueForAll(m_List, one => m_Comparer.Compare(one, m_InvalidValue) == 0);
    public bool IsFull() => m_Comparer.IndexOf(m_List, m_InvalidValue) < 0;

    public bool Compare(CArray<T> src)
    {
        for (var i = 0; i < m_List.Length; i++)
            if (m_Comparer.Compare(m_List[i], src.m_List[i]) != 0) return false;
        return true;
    }

    public void CleanUp() => CleanUp(clean);
    public void CleanUp(T memset_val) => Array.Fill(m_List, memset_val);
    public void CopyFrom(ICustomArray src) => ((CArray<T>)src).m_List.AsSpan(0, m_List.Length).CopyTo(m_List);
    public uint GetPacketSize() => (uint)(m_List.Length * Unsafe.SizeOf<T>());
    public void Read(PacketStream stream) => stream.Read(MemoryMarshal.AsBytes(m_List.AsSpan()));
    public void Write(PacketStream stream) => stream.Write(MemoryMarshal.AsBytes(m_List.AsSpan()));
}
