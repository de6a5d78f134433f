using System.Runtime.CompilerServices;

namespace ClientNet.Common.Base;

/// <summary>An id of type T2 taken apart into a low and a high half of type T1.</summary>
public sealed class SafeID<T1, T2>
    where T1 : unmanaged, IBinaryInteger<T1>
    where T2 : unmanaged, IBinaryInteger<T2>
{
    static readonly SafeID<T1, T2> s_Ins = new();
    T1 first, second;

    public SafeID() => CleanUp();
    public SafeID(T1 val) => first = val;
    public SafeID(T1 val, T1 validid) => Init(val, validid);
    public SafeID(SafeID<T1, T2> src) => Init(src.first, src.second);
    public SafeID(T2 val) => Init(val);

    public static SafeID<T1, T2> GetStaticIns() => s_Ins;

    public void Init(T2 val)
    {
        first = T1.CreateTruncating(val);
        second = T1.CreateTruncating(val >> Unsafe.SizeOf<T1>() * 8);
    }

    public void Init(T1 val, T1 validid)
    {
        first = val;
        second = validid;
    }

    public void CleanUp() => first = second = ValueHelper.INVALID_ID<T1>();
    public bool IsValid() => first != ValueHelper.INVALID_ID<T1>();

    public T1 GetFirst() => first;
    public T1 GetID() => first;
    public void SetFirst(T1 val) => first = val;
    public void SetID(T1 val) => first = val;
    public T1 GetSecond() => second;
    public T1 GetValidID() => second;
    public void SetSecond(T1 val) => second = val;
    public void SetValidID(T1 val) => second = val;
    public T2 GetFinalValue() => T2.CreateTruncating(first) | T2.CreateTruncating(second) << Unsafe.SizeOf<T1>() * 8;

    public static bool operator ==(SafeID<T1, T2> a, SafeID<T1, T2> b) => a.first == b.first && a.second == b.second;
    public static bool operator !=(SafeID<T1, T2> a, SafeID<T1, T2> b) => !(a == b);
    public override bool Equals(object? obj) => ReferenceEquals(this, obj);
    public override int GetHashCode() => RuntimeHelpers.GetHashCode(this);
}
