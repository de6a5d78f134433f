using System.Numerics;

namespace Engine;

public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public bool Contains(Vector2 point) => throw null!;
}

public readonly record struct Padding(int Left, int Right, int Top, int Bottom);

public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static Color White { get => throw null!; }
    public static Color Black { get => throw null!; }
    public static Color Hex(string text) => throw null!;
    public static Color Lerp(Color from, Color to, float share) => throw null!;
}
