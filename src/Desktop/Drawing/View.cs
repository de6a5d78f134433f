using System;
using System.Numerics;
using Engine;
using Raylib_cs;

/// <summary>What shaders know of the battle camera: x right, y up, z away. Depth counts from the room's middle, so a baked room keeps its own.</summary>
sealed class View
{
    public const float Range = 40;
    public static readonly Vector3 ToEye = new(0, Picture.Sin, -Picture.Cos);

    public Vector3 Target;
    /// <summary>Half the height and half the width of what it sees, in units.</summary>
    public float High = 11, Wide = 11f * Screen.Width / Screen.Height;
    /// <summary>In clip units, for pictures made of many.</summary>
    public Vector2 Jitter;
    readonly Vector4[] rows = new Vector4[3];

    /// <summary>From the world to clip space.</summary>
    public Vector4[] Rows()
    {
        rows[0] = new(1 / Wide, 0, 0, Jitter.X - Target.X / Wide);
        rows[1] = new(0, Picture.Cos / High, Picture.Sin / High, Jitter.Y - Up(Target) / High);
        rows[2] = new(0, -Picture.Sin / Range, Picture.Cos / Range, 0);
        return rows;
    }

    /// <summary>And back.</summary>
    public Vector4[] Back()
    {
        float up = Up(Target) - Jitter.Y * High;
        return
        [
            new(Wide, 0, 0, Target.X - Jitter.X * Wide),
            new(0, Picture.Cos * High, -Picture.Sin * Range, up * Picture.Cos),
            new(0, Picture.Sin * High, Picture.Cos * Range, up * Picture.Sin),
        ];
    }

    /// <summary>How high on the screen a place lies.</summary>
    public static float Up(Vector3 p) => p.Y * Picture.Cos + p.Z * Picture.Sin;
}

/// <summary>Where the game's 720 × 1280 pixels lie in the window, counted from its lower left.</summary>
readonly record struct Area(int X, int Y, int Width, int Height)
{
    public float Scale => Height / (float)Screen.Height;

    /// <summary>Lets only this part of the game's picture through, while the scissors are on.</summary>
    public void Scissor(Rect part) => Rlgl.Scissor(X + (int)MathF.Round(part.X * Scale), Y + (int)MathF.Round(part.Y * Scale),
        Math.Max(0, (int)MathF.Round(part.Width * Scale)), Math.Max(0, (int)MathF.Round(part.Height * Scale)));

    /// <summary>As large as fits, in the middle.</summary>
    public static Area In(int width, int height)
    {
        int w = Math.Min(width, (int)MathF.Round(height * (float)Screen.Width / Screen.Height)), h = Math.Min(height, (int)MathF.Round(width * (float)Screen.Height / Screen.Width));
        return new((width - w) / 2, (height - h) / 2, Math.Max(1, w), Math.Max(1, h));
    }

    /// <summary>Where a pixel of a window that large, counted from its upper left corner, lies for the game.</summary>
    public static Vector2 Place(Vector2 pixel, int width, int height)
    {
        var area = In(width, height);
        return new Vector2(pixel.X - area.X, height - area.Y - pixel.Y) / area.Scale;
    }
}
