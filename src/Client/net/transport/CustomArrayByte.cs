using System;
using System.Text;
using System.Text.Unicode;
using ClientNet.Network;

namespace ClientNet.Common.Collection;

/// <summary>Bytes of a fixed count, or a UTF-8 text filled up with zeros, that always travel whole.</summary>
public sealed class CustomArrayByte : ICustomArray
{
    readonly byte[] m_List;

    public CustomArrayByte(int max_num) => m_List = new byte[max_num];

    public int GetMaxNum() => m_List.Length;
    public byte[] GetBuf() => m_List;

    /// <summary>Stores the text, or the characters that have room.</summary>
    public void SetString(string? value)
    {
        CleanUp();
        Utf8.FromUtf16(value ?? "", m_List, out _, out _);
    }

    public string GetString()
    {
        var length = m_List.AsSpan().LastIndexOfAnyExcept((byte)0) + 1;
        var text = Encoding.UTF8.GetString(m_List, 0, length);
        return length == m_List.Length ? text.Trim('\0') : text;
    }

    public void CleanUp() => Array.Clear(m_List);
    public void CopyFrom(ICustomArray Dest) => ((CustomArrayByte)Dest).m_List.AsSpan(0, m_List.Length).CopyTo(m_List);
    public void CopyFrom(byte[] src) => src.AsSpan(0, Math.Min(src.Length, m_List.Length)).CopyTo(m_List);
    public void CopyTo(CustomArrayByte Dest) => m_List.CopyTo(Dest.m_List, 0);
    public bool Compare(CustomArrayByte Dest) => ValueHelper.Memcmp_Byte(m_List, 0, Dest.m_List, 0, m_List.Length);
    public uint GetPacketSize() => (uint)m_List.Length;
    public void Read(PacketStream stream) => stream.Read(m_List);
    public void Write(PacketStream stream) => stream.Write(m_List);
}
