using System;
using System.Runtime.CompilerServices;
using System.Text;
using System.Text.Unicode;
using ClientNet.Network;

namespace ClientNet.Common.Collection;

/// <summary>A text of a limited number of UTF-8 bytes, sent after its length; T gives the width of that length.
/// It keeps the text, the bytes, or both, and converts only when asked, so passing one on allocates nothing.</summary>
public sealed class FixedString<T> : ICustomArray where T : unmanaged
{
    readonly int m_MaxNum;
    string? m_Char = "";
    byte[] bytes = [];
    int m_CurNum; // counted bytes; -1 while only the text is known

    public FixedString(int max_num) => m_MaxNum = max_num;

    /// <summary>The whole text also when it is longer than what will be sent.</summary>
    public string GetString() => m_Char ??= Encoding.UTF8.GetString(bytes, 0, m_CurNum);

    public void SetString(string? value)
    {
        m_Char = value ?? "";
        m_CurNum = m_Char.Length == 0 ? 0 : -1;
    }

    public void CleanUp() => SetString("");

    public void CopyFrom(ICustomArray src)
    {
        var from = (FixedString<T>)src;
        if (from.m_Char != null) SetString(from.m_Char);
        else from.bytes.AsSpan(0, Room(Math.Min(from.m_CurNum, m_MaxNum))).CopyTo(bytes);
    }

    /// <summary>Makes the bytes the valid form.</summary>
    int Room(int length)
    {
        if (bytes.Length < length) bytes = new byte[m_MaxNum];
        m_Char = length == 0 ? "" : null;
        return m_CurNum = length;
    }

    ReadOnlySpan<byte> Encoded()
    {
        if (m_CurNum < 0)
        {
            var text = m_Char!;
            var length = Room(Math.Min(Encoding.UTF8.GetByteCount(text), m_MaxNum));
            Utf8.FromUtf16(text, bytes.AsSpan(0, length), out _, out m_CurNum);     // whole characters only
            m_Char = text;
        }
        return bytes.AsSpan(0, m_CurNum);
    }

    public uint GetPacketSize() => (uint)(Unsafe.SizeOf<T>() + Encoded().Length);

    public void Read(PacketStream stream)
    {
        var length = Count.Read(stream, Unsafe.SizeOf<T>(), m_MaxNum);
        Room(length);
        if (!stream.Read(bytes.AsSpan(0, length))) CleanUp();
    }

    public void Write(PacketStream stream)
    {
        var text = Encoded();
        Count.Write(stream, Unsafe.SizeOf<T>(), text.Length);
        stream.Write(text);
    }
}
