using System;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using LayoutKind = System.Runtime.InteropServices.LayoutKind;

namespace ClientNet.Common.Base;

/// <summary>A float and its bit pattern in the same four bytes.</summary>
[StructLayout(LayoutKind.Explicit)]
public struct FloatToInt
{
    public static FloatToInt FloatToIntHelper;
    [FieldOffset(0)] public float DoFloat;
    [FieldOffset(0)] public int DoInt;
}

/// <summary>Eight bytes that hold one value of any simple type.</summary>
[StructLayout(LayoutKind.Explicit)]
public struct AutoVar
{
    [FieldOffset(0)] public bool AVBool;
    [FieldOffset(0)] public char AVChar;
    [FieldOffset(0)] public byte AVByte;
    [FieldOffset(0)] public short AVShort;
    [FieldOffset(0)] public ushort AVUshort;
    [FieldOffset(0)] public int AVInt;
    [FieldOffset(0)] public uint AVUInt;
    [FieldOffset(0)] public long AVLong;
    [FieldOffset(0)] public ulong AVULong;
    [FieldOffset(0)] public float AVFloat;
    [FieldOffset(0)] public double AVDouble;

    public AutoVar(bool value) => AVBool = value;
    public AutoVar(char value) => AVChar = value;
    public AutoVar(byte value) => AVByte = value;
    public AutoVar(short value) => AVShort = value;
    public AutoVar(ushort value) => AVUshort = value;
    public AutoVar(int value) => AVInt = value;
    public AutoVar(uint value) => AVUInt = value;
    public AutoVar(long value) => AVLong = value;
    public AutoVar(ulong value) => AVULong = value;
    public AutoVar(float value) => AVFloat = value;
    public AutoVar(double value) => AVDouble = value;

    /// <summary>Converts the stored whole number of T's width to T.</summary>
    public readonly T Var<T>(T default_var) where T : unmanaged => Unsafe.SizeOf<T>() switch
    {
        _ when typeof(T) == typeof(bool) => ChangeType<T>(AVInt),
        8 => ChangeType<T>(AVLong),
        4 => ChangeType<T>(AVInt),
        2 => ChangeType<T>(AVShort),
        _ => default_var,
    };

    static T ChangeType<T>(object value) => (T)Convert.ChangeType(value, typeof(T));
}

/// <summary>A simple value and an object beside it.</summary>
public struct AutoVarEx(AutoVar value, object? obj)
{
    public AutoVar Var = value;
    public object? Ptr = obj;

    public AutoVarEx(bool value, object? obj) : this(new AutoVar(value), obj) { }
    public AutoVarEx(char value, object? obj) : this(new AutoVar(value), obj) { }
    public AutoVarEx(byte value, object? obj) : this(new AutoVar(value), obj) { }
    public AutoVarEx(short value, object? obj) : this(new AutoVar(value), obj) { }
    public AutoVarEx(ushort value, object? obj) : this(new AutoVar(value), obj) { }
    public AutoVarEx(int value, object? obj) : this(new AutoVar(value), obj) { }
    public AutoVarEx(uint value, object? obj) : this(new AutoVar(value), obj) { }
    public AutoVarEx(long value, object? obj) : this(new AutoVar(value), obj) { }
    public AutoVarEx(ulong value, object? obj) : this(new AutoVar(value), obj) { }
    public AutoVarEx(float value, object? obj) : this(new AutoVar(value), obj) { }
    public AutoVarEx(double value, object? obj) : this(new AutoVar(value), obj) { }
}
