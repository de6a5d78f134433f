using System;
using System.Collections.Generic;

namespace ClientNet.Common.Collection;

/// <summary>Orders numbers from high to low; the containers only ask it for equality.</summary>
public abstract class NumberComparer<TSelf, T> : Comparer<T> where TSelf : NumberComparer<TSelf, T>, new()
{
    static readonly TSelf _Ins = new();

    public static TSelf GetStaticIns() => _Ins;
    public override int Compare(T? x, T? y) => Default.Compare(y, x);
}

static class Slots
{
    /// <summary>The first slot that the comparer finds equal, -1 for none.</summary>
    public static int IndexOf<T>(this IComparer<T> comparer, ReadOnlySpan<T> slots, T var)
    {
        for (var i = 0; i < slots.Length; i++)
            if (comparer.Compare(slots[i], var) == 0) return i;
        return -1;
    }
}

public sealed class ComparerCustomArrayValueByte : NumberComparer<ComparerCustomArrayValueByte, byte>;
public sealed class ComparerCustomArrayValueShort : NumberComparer<ComparerCustomArrayValueShort, short>;
public sealed class ComparerCustomArrayValueUshort : NumberComparer<ComparerCustomArrayValueUshort, ushort>;
public sealed class ComparerCustomArrayValueInt : NumberComparer<ComparerCustomArrayValueInt, int>;
public sealed class ComparerCustomArrayValueUInt : NumberComparer<ComparerCustomArrayValueUInt, uint>;
public sealed class ComparerCustomArrayValueLong : NumberComparer<ComparerCustomArrayValueLong, long>;
public sealed class ComparerCustomArrayValueULong : NumberComparer<ComparerCustomArrayValueULong, ulong>;
