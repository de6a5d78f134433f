using System;
using System.Runtime.CompilerServices;
using ClientNet.Network;

namespace ClientNet.Common.Collection;

/// <summary>Flags of a fixed count, eight to a byte, lowest first. They always travel whole.</summary>
public sealed class CustomBitArray : ICustomArray
{
    readonly byte[] m_Data;
    readonly int m_MaxNum;

    public CustomBitArray(int max_num)
    {
        m_MaxNum = max_num;
        m_Data = new byte[(max_num + 7) / 8];
    }

    public int GetMaxNum() => m_MaxNum;
    public byte[] GetData() => m_Data;
    public bool Get(int idx, bool defaultval) => (uint)idx < (uint)m_MaxNum ? (m_Data[idx >> 3] >> (idx & 7) & 1) != 0 : defaultval;

    public void Set(int idx, bool val)
    {
        if ((uint)idx >= (uint)m_MaxNum) return;
        var mask = (byte)(1 << (idx & 7));
        if (val) m_Data[idx >> 3] |= mask;
        else m_Data[idx >> 3] &= (byte)~mask;
    }

    public bool this[int index]
    {
        get => Get(index, false);
        set => Set(index, value);
    }

    public void CleanUp() => Array.Clear(m_Data);
    /// <summary>Fills every byte with the value.</summary>
    public void CleanUp(int init_val) => Array.Fill(m_Data, (byte)init_val);

    /// <summary>Clears the whole bytes that hold the flags from idx1 to idx2.</summary>
    public void CleanUp(int idx1, int idx2)
    {
        int from = idx1 / 8, to = Math.Min(idx2 / 8, m_Data.Length - 1);
        if (from <= to) Array.Clear(m_Data, from, to - from + 1);
    }

    public int GetValidNum()
    {
        var count = 0;
        for (var i = 0; i < m_MaxNum; i += 8)
            count += BitOperations.PopCount((uint)(m_Data[i / 8] & (m_MaxNum - i < 8 ? (1 << m_MaxNum - i) - 1 : 255)));
        return count;
    }

    public bool Compare(CustomBitArray src) => m_Data.AsSpan().SequenceEqual(src.m_Data);
    public static bool operator ==(CustomBitArray? a, CustomBitArray? b) => a is null || b is null ? a is null && b is null : a.Compare(b);
    public static bool operator !=(CustomBitArray? a, CustomBitArray? b) => !(a == b);
    public override bool Equals(object? obj) => ReferenceEquals(this, obj);
    public override int GetHashCode() => RuntimeHelpers.GetHashCode(this);

    public void CopyFrom(ICustomArray src) => ((CustomBitArray)src).m_Data.AsSpan(0, m_Data.Length).CopyTo(m_Data);
    public uint GetPacketSize() => (uint)m_Data.Length;
    public void Read(PacketStream stream) => stream.Read(m_Data);
    public void Write(PacketStream stream) => stream.Write(m_Data);
}
