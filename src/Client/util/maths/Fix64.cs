/// <summary>A number in 1/4096, as the battle's clock counts.</summary>
public readonly struct Fix64
{
    public const int FRACTIONAL_PLACES = 12;
    public const long ONE = 1L << FRACTIONAL_PLACES;
    public const long Pi = 12868, PiTimes2 = 25736;

    readonly long m_rawValue;
    Fix64(long raw) => m_rawValue = raw;

    public static Fix64 FromRaw(long rawValue) => new(rawValue);
    public static explicit operator float(Fix64 value) => value.m_rawValue * (1f / ONE);
}

public struct FixVector3(Fix64 x, Fix64 y, Fix64 z)
{
    public Fix64 x = x, y = y, z = z;
}
