/*
 * Plain immutable values of the interface: rects held as lower corner and size, insets, and
 * colours with float channels. They compare by value, and each operation returns a new one.
 */
using System;
using System.Globalization;
using System.Numerics;

namespace Engine;

public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    /// <summary>
    /// The lower edges count as inside, the upper ones do not: a point on the border of two
    /// adjoining rects lies in one of them, and an empty rect contains nothing.
    /// </summary>
    public bool Contains(Vector2 point) => point.X >= X && point.Y >= Y && point.X < X + Width && point.Y < Y + Height;

    /// <summary>Whether they meet, or nearly so.</summary>
    internal bool Near(Rect other, float gap) =>
        X < other.X + other.Width + gap && other.X < X + Width + gap && Y < other.Y + other.Height + gap && other.Y < Y + Height + gap;

    public Rect Cut(Rect other)
    {
        // Rects that do not meet give size 0, never a negative one: 0 to 10 cut with 20 to 30
        // starts at 20 with width max(0, 10 - 20) = 0.
        float x = MathF.Max(X, other.X), y = MathF.Max(Y, other.Y);
        return new(x, y, MathF.Max(0, MathF.Min(X + Width, other.X + other.Width) - x), MathF.Max(0, MathF.Min(Y + Height, other.Y + other.Height) - y));
    }
}

public readonly record struct Padding(int Left, int Right, int Top, int Bottom);

public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static Color White => new(1, 1, 1);
    public static Color Black => new(0, 0, 0);

    /// <summary>Six or eight digits, with or without "#". White when the text is no colour.</summary>
    public static Color Hex(string text) => TryHex(text, out var color) ? color : White;

    internal static bool TryHex(ReadOnlySpan<char> text, out Color color)
    {
        color = White;
        text = text.Trim().TrimStart('#');
        if (text.Length is not (6 or 8) || !uint.TryParse(text, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out uint n)) return false;
        // Six digits get full alpha, so both lengths are read as RGBA: FF8000 becomes FF8000FF.
        if (text.Length == 6) n = n << 8 | 255;
        color = new((n >> 24) / 255f, (n >> 16 & 255) / 255f, (n >> 8 & 255) / 255f, (n & 255) / 255f);
        return true;
    }

    public static Color Lerp(Color from, Color to, float share)
    {
        share = Math.Clamp(share, 0, 1);
        return new(from.R + (to.R - from.R) * share, from.G + (to.G - from.G) * share, from.B + (to.B - from.B) * share, from.A + (to.A - from.A) * share);
    }

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);
}
