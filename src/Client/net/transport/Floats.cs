/*
 * Plain value structs of two, three and four floats with public mutable fields; Float3 can also be
 * reached by index, and each prints itself as a bracketed list.
 */
namespace ClientLogic.Common.Base;

public struct Float2(float x, float y)
{
    public float _x = x, _y = y;
    public override readonly string ToString() => $"({_x},{_y})";
}

public struct Float3(float x, float y, float z)
{
    public float _x = x, _y = y, _z = z;

    /// <summary>0 outside the three, where nothing is stored either.</summary>
    public float this[int index]
    {
        readonly get => index switch { 0 => _x, 1 => _y, 2 => _z, _ => 0 };
        set { if (index == 0) _x = value; else if (index == 1) _y = value; else if (index == 2) _z = value; }
    }

    /// <summary>
    /// A single zero component is enough for false: (1,0,2) fails just as (0,0,0) does.
    /// </summary>
    public readonly bool IsValid() => _x != 0 && _y != 0 && _z != 0;
    public override readonly string ToString() => $"({_x},{_y},{_z})";
}

public struct Float4(float x, float y, float z, float w)
{
    public float _x = x, _y = y, _z = z, _w = w;
    public override readonly string ToString() => $"({_x},{_y},{_z},{_w})";
}
