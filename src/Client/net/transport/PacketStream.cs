using System;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace ClientNet.Network;

/// <summary>A cursor over a byte buffer that writes and reads little-endian values one after another.
/// A failed read makes it refuse everything until the next <see cref="Init"/>; a write that does not fit is skipped.</summary>
public sealed partial class PacketStream
{
    byte[] m_Buffer = [];
    int m_MaxBufSize, m_ReadSize, m_WriteSize;
    bool m_IsFail;

    /// <summary>Binds the stream to the first bytes of a buffer and starts anew.</summary>
    public void Init(byte[] buffer, int max_size)
    {
        m_Buffer = buffer;
        m_MaxBufSize = Math.Clamp(max_size, 0, buffer.Length);
        m_ReadSize = m_WriteSize = 0;
        m_IsFail = IsCut = false;
    }

    public int GetReadSize() => m_ReadSize;
    public int GetWriteSize() => m_WriteSize;
    public bool IsSuccess() => !m_IsFail;
    /// <summary>Whether something was left out for want of room.</summary>
    public bool IsCut { get; private set; }

    bool Cut()
    {
        IsCut = true;
        return false;
    }

    bool Fail()
    {
        m_IsFail = true;
        return false;
    }

    /// <summary>Appends raw bytes.</summary>
    public bool Write(ReadOnlySpan<byte> bytes)
    {
        if (m_IsFail) return false;
        if (bytes.Length > m_MaxBufSize - m_WriteSize) return Cut();
        bytes.CopyTo(m_Buffer.AsSpan(m_WriteSize));
        m_WriteSize += bytes.Length;
        return true;
    }

    /// <summary>Fills the span, or fails and leaves it.</summary>
    public bool Read(Span<byte> bytes)
    {
        if (m_IsFail) return false;
        if (bytes.Length > m_MaxBufSize - m_ReadSize) return Fail();
        m_Buffer.AsSpan(m_ReadSize, bytes.Length).CopyTo(bytes);
        m_ReadSize += bytes.Length;
        return true;
    }

    public bool Write(byte[] Buf, int WriteSize) => Write(Buf.AsSpan(0, WriteSize));
    public bool Read(byte[] buf, int read_size) => Read(buf.AsSpan(0, read_size));
    public bool Write(byte[] values) => Write(values.AsSpan());
    public bool Read(byte[] values) => Read(values.AsSpan());
    public bool Write<T>(T[] values) where T : unmanaged => Write(MemoryMarshal.AsBytes(values.AsSpan()));

    /// <summary>A failed read leaves zeros.</summary>
    public bool Read<T>(T[] values) where T : unmanaged
    {
        if (Read(MemoryMarshal.AsBytes(values.AsSpan()))) return true;
        Array.Clear(values);
        return false;
    }

    /// <summary>Appends one number or flag at its own width.</summary>
    public bool Write<T>(T value) where T : unmanaged
    {
        if (m_IsFail) return false;
        if (Unsafe.SizeOf<T>() > m_MaxBufSize - m_WriteSize) return Cut();
        Unsafe.WriteUnaligned(ref m_Buffer[m_WriteSize], value);
        m_WriteSize += Unsafe.SizeOf<T>();
        return true;
    }

    /// <summary>Reads one number or flag; a failed read leaves the value, but of an unsigned short nothing.</summary>
    public bool Read<T>(ref T value) where T : unmanaged
    {
        if (typeof(T) == typeof(ushort) && (m_IsFail || Unsafe.SizeOf<T>() > m_MaxBufSize - m_ReadSize)) value = default;
        if (m_IsFail) return false;
        if (Unsafe.SizeOf<T>() > m_MaxBufSize - m_ReadSize) return Fail();
        // only the byte 1 means true
        if (typeof(T) == typeof(bool)) Unsafe.As<T, bool>(ref value) = m_Buffer[m_ReadSize] == 1;
        else value = Unsafe.ReadUnaligned<T>(ref m_Buffer[m_ReadSize]);
        m_ReadSize += Unsafe.SizeOf<T>();
        return true;
    }

    T Take<T>(T otherwise) where T : unmanaged
    {
        Read(ref otherwise);
        return otherwise;
    }

    public bool ReadBool() => Take(false);
    public byte ReadByte() => Take(byte.MaxValue);
    public short ReadShort() => Take(short.MaxValue);
    public ushort ReadUShort() => Take((ushort)0);
    public int ReadInt() => Take(int.MaxValue);
    public uint ReadUInt() => Take(uint.MaxValue);
    public long ReadLong() => Take(long.MaxValue);
    public ulong ReadULong() => Take(ulong.MaxValue);
    public float ReadFloat() => Take(float.MaxValue);

    /// <summary>Writes a text in UTF-8 after its length; the prefix has the width of TPrefix and cuts what it cannot count.</summary>
    void WriteText<TPrefix>(string value) where TPrefix : unmanaged
    {
        var bytes = Encoding.UTF8.GetBytes(value);
        long length = Unsafe.SizeOf<TPrefix>() switch { 1 => (byte)bytes.Length, 2 => (ushort)bytes.Length, _ => bytes.Length };
        Write(Unsafe.As<long, TPrefix>(ref length));
        Write(bytes.AsSpan(0, (int)length));
    }

    bool ReadText(bool hasPrefix, int length, ref string value)
    {
        if (!hasPrefix || length <= 0) return false;
        if (length > m_MaxBufSize - m_ReadSize) return Fail();
        value = Encoding.UTF8.GetString(m_Buffer, m_ReadSize, length);
        m_ReadSize += length;
        return true;
    }

    public void WriteString(string value) => WriteText<int>(value);
    public void WriteByteString(string value) => WriteText<byte>(value);
    public void WriteUShortString(string value) => WriteText<ushort>(value);
    public bool ReadString(ref string value) { var n = 0; return ReadText(Read(ref n), n, ref value); }
    public bool ReadByteString(ref string value) { byte n = 0; return ReadText(Read(ref n), n, ref value); }
    public bool ReadUShortString(ref string value) { ushort n = 0; return ReadText(Read(ref n), n, ref value); }
}
