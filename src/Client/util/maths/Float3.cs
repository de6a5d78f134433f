using System;

/// <summary>The three-float cell of config tables.</summary>
public struct Float3(float x, float y, float z)
{
    public float _x = x, _y = y, _z = z;

    public static Float3 zero => new(0, 0, 0);
    public static Float3 one => new(1, 1, 1);

    public float this[int index]
    {
        readonly get => index switch { 0 => _x, 1 => _y, 2 => _z, _ => 0 };
        set { if (index == 0) _x = value; else if (index == 1) _y = value; else if (index == 2) _z = value; }
    }

    public static explicit operator Vector3(Float3 f) => new(f._x, f._y, f._z);
    public static explicit operator Float3(Vector3 v) => new(v.X, v.Y, v.Z);
    public static Float3 operator *(Float3 f, float s) => new(f._x * s, f._y * s, f._z * s);
    public static Float3 operator +(Float3 a, Float3 b) => new(a._x + b._x, a._y + b._y, a._z + b._z);
    public static Float3 operator -(Float3 a, Float3 b) => new(a._x - b._x, a._y - b._y, a._z - b._z);

    public void Normalized()
    {
        float length = MathF.Sqrt(_x * _x + _y * _y + _z * _z);
        if (length != 0) this = new(_x / length, _y / length, _z / length);
    }

    public static Float3 Lerp(Float3 source, Float3 target, float pregress) =>
        source + (target - source) * Jix.Util.MathJix.Clamp01(pregress);

    public override readonly string ToString() => $"({_x},{_y},{_z})";
}
