using System;
using System.Collections.Generic;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace ClientNet.Common;

/// <summary>The value that marks an empty field of each type, and small conversions around it.</summary>
public static class ValueHelper
{
    static readonly Dictionary<Type, object> INVALID_ID_LIST = new()
    {
        [typeof(bool)] = false, [typeof(char)] = char.MaxValue, [typeof(byte)] = byte.MaxValue,
        [typeof(short)] = (short)-1, [typeof(ushort)] = ushort.MaxValue, [typeof(int)] = -1,
        [typeof(uint)] = uint.MaxValue, [typeof(long)] = -1L, [typeof(ulong)] = ulong.MaxValue, [typeof(float)] = 0f,
    };

    static class Invalid<T>
    {
        public static readonly T? Value = typeof(T).IsValueType ? (T)INVALID_ID_LIST[typeof(T)] : default;
    }

    /// <summary>The marker of an empty field: all bits set for whole numbers, false, 0.0, or nothing.</summary>
    public static T INVALID_ID<T>()
    {
        if (typeof(T).IsValueType && !INVALID_ID_LIST.ContainsKey(typeof(T)))
            throw new KeyNotFoundException($"{typeof(T)} has no invalid value");
        return Invalid<T>.Value!;
    }

    public static bool IS_VALID<T>(T x) where T : unmanaged, IEquatable<T> => !x.Equals(Invalid<T>.Value);
    public static bool IS_INVALID_ID<T>(T x) where T : unmanaged, IEquatable<T> => x.Equals(Invalid<T>.Value);

    /// <summary>The bytes that one value takes on the wire.</summary>
    public static uint SizeOf<T>(T src) =>
        src is null ? 0 : typeof(T).IsPrimitive ? (uint)Unsafe.SizeOf<T>() : (uint)Marshal.SizeOf(src);

    /// <summary>Whether lo ≤ x &lt; hi.</summary>
    public static bool Between<T>(T x, T lo, T hi) where T : INumber<T> => x >= lo && x < hi;
    public static T FIX_VALUE<T>(T x, T min, T max) where T : INumber<T> => x <= min ? min : x > max ? max : x;
    public static int MAX(int x1, int x2) => x1 > x2 ? x1 : x2;
    public static int MIN(int x1, int x2) => x1 < x2 ? x1 : x2;
    public static bool FLOAT_IS_ZERO(float ft) => ft > -0.001f && ft < 0.001f;
    /// <summary>Rounds halves away from zero.</summary>
    public static int UpperBound(float x) => (int)(x < 0 ? x - 0.5f : x + 0.5f);
    public static float fabs(float src) => src < 0 ? -src : src;

    public static ulong INT64_TO_UINT64(long x) => unchecked((ulong)x);
    public static long UINT64_TO_INT64(ulong x) => unchecked((long)x);
    public static int UINT_TO_INT(uint x) => unchecked((int)x);
    public static uint INT_TO_UINT(int x) => unchecked((uint)x);
    public static short USHORT_TO_SHORT(ushort x) => unchecked((short)x);
    public static ushort SHORT_TO_USHORT(short x) => unchecked((ushort)x);
    public static int INT64_TO_INT(long x) => unchecked((int)x);
    public static uint INT64_TO_UINT(long x) => unchecked((uint)x);
    public static int UINT64_TO_INT(ulong x) => unchecked((int)x);
    public static uint UINT64_TO_UINT(ulong x) => unchecked((uint)x);
    public static byte INT64_TO_BYTE(long x) => unchecked((byte)x);
    public static byte SHORT_TO_BYTE(short x) => unchecked((byte)x);
    public static byte USHORT_TO_BYTE(ushort x) => unchecked((byte)x);
    public static ushort INT64_TO_USHORT(long x) => unchecked((ushort)x);
    public static short INT64_TO_SHORT(long x) => unchecked((short)x);
    public static byte INT_TO_BYTE(int x) => unchecked((byte)x);
    public static short INT_TO_SHORT(int x) => unchecked((short)x);
    public static ushort INT_TO_USHORT(int x) => unchecked((ushort)x);
    /// <summary>Joins a low and a high half.</summary>
    public static uint ToMaskUint(ushort low, ushort high) => low | (uint)high << 16;

    public static ushort ToUShort(byte[]? b) => b?.Length == 2 ? MemoryMarshal.Read<ushort>(b) : (ushort)0;
    public static uint ToUInt(byte[]? b) => b?.Length == 4 ? MemoryMarshal.Read<uint>(b) : 0;
    public static ulong ToULong(byte[]? b) => b?.Length == 8 ? MemoryMarshal.Read<ulong>(b) : 0;
    public static void UShortToByte(byte[] b, ushort u) => MemoryMarshal.Write(b, in u);
    public static void UIntToByte(byte[] b, uint u) => MemoryMarshal.Write(b, in u);
    public static void ULongToByte(byte[] b, ulong u) => MemoryMarshal.Write(b, in u);
    public static uint[]? BytesToUints(byte[] bytes) => BytesTo<uint>(bytes);
    public static int[]? BytesToInts(byte[] bytes) => BytesTo<int>(bytes);
    public static byte[] UintsToBytes(uint[] uints) => ToBytes(uints);
    public static byte[] IntsToBytes(int[] ints) => ToBytes(ints);
    public static byte[] ToBytes<T>(T[] values) where T : unmanaged => MemoryMarshal.AsBytes(values.AsSpan()).ToArray();

    /// <summary>The numbers that the bytes hold; nothing when they hold none or leave a rest.</summary>
    public static T[]? BytesTo<T>(byte[] bytes) where T : unmanaged =>
        bytes.Length == 0 || bytes.Length % Unsafe.SizeOf<T>() != 0 ? null : MemoryMarshal.Cast<byte, T>(bytes).ToArray();

    public static void Memset<T>(T[] buf, T val, int size, int offset_buf = 0)
    {
        if (offset_buf < size) buf.AsSpan(offset_buf, size - offset_buf).Fill(val);
    }

    public static bool Memcmp_Byte(byte[] src1, int src_offset1, byte[] src2, int src_offset2, int count) =>
        count <= 0 || (src_offset1 + count <= src1.Length && src_offset2 + count <= src2.Length
            && src1.AsSpan(src_offset1, count).SequenceEqual(src2.AsSpan(src_offset2, count)));

    public static byte[] GetObjectToByte<T>(T obj) where T : unmanaged
    {
        var bytes = new byte[Unsafe.SizeOf<T>()];
        MemoryMarshal.Write(bytes, in obj);
        return bytes;
    }

    public static T GetByteToObject<T>(byte[] data, int size) where T : unmanaged => MemoryMarshal.Read<T>(data.AsSpan(0, size));

    /// <summary>Converts a boxed number; one outside the range of T is an error.</summary>
    public static T GetValue<T>(object? value, T defaultvalue) =>
        value is null or DBNull ? defaultvalue : (T)Convert.ChangeType(value, typeof(T));
}
