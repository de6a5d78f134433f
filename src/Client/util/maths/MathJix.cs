using System;

namespace Jix.Util;

/// <summary>Arithmetic in degrees and single precision.</summary>
public static class MathJix
{
    public static int CeilToInt(float value) => (int)MathF.Ceiling(value);
    public static int FloorToInt(float value) => (int)MathF.Floor(value);
    public static int RoundToInt(float value) => (int)MathF.Round(value);

    /// <summary>Rounds away from zero.</summary>
    public static int CeilBig(float value) => (value > 0 ? 1 : -1) * CeilToInt(Abs(value));

    public static int GetSymbol(float value) => value > 0 ? 1 : -1;
    public static int GetSymbol(int value) => value < 1 ? -1 : 1;
    public static int GetSymbol(long value) => value < 1 ? -1 : 1;
    public static string GetSymbolString(long value) => value < 0 ? "-" : "+";

    public static float Sin(float angle) => MathF.Sin(angle * 3.1415927f / 180);
    public static float Cos(float angle) => MathF.Cos(angle * 3.1415927f / 180);

    public static int Abs(int value) => value < 0 ? unchecked(-value) : value;
    public static float Abs(float value) => MathF.Abs(value);
    public static long Abs(long value) => value < 0 ? unchecked(-value) : value;

    /// <summary>Turns by at most maxDelta degrees, the short way round.</summary>
    public static float MoveTowardsAngle(float current, float target, float maxDelta)
    {
        float delta = target - current;
        delta = Math.Clamp(delta - MathF.Floor(delta / 360) * 360, 0, 360);
        if (delta > 180) delta -= 360;
        if (-maxDelta < delta && delta < maxDelta) return target;
        float goal = current + delta;
        return MathF.Abs(goal - current) <= maxDelta ? goal : current + (goal - current < 0 ? -maxDelta : maxDelta);
    }

    // Not Math.Clamp, which throws when the bounds are crossed.
    public static float Clamp(float value, float min, float max) => value < min ? min : value > max ? max : value;
    public static int Clamp(int value, int min, int max) => value < min ? min : value > max ? max : value;
    public static long Clamp(long value, long min, long max) => value < min ? min : value > max ? max : value;
    public static float Clamp01(float value) => value < 0 ? 0 : MathF.Min(value, 1);
    public static float Pow(float f, float p) => MathF.Pow(f, p);

    public static int RandomSymbol() => GameLogic.Random(0, 2) == 0 ? 1 : -1;
    public static bool RandomBool() => GameLogic.Random(0, 2) == 0;

    /// <summary>The numbers 1 to length in a fresh order that leaves the battle's generator alone.</summary>
    public static int[] GetNonRepeatedRandom(int length, int minValue = 0, int maxValue = 0)
    {
        var result = new int[length];
        for (int i = 0; i < length; i++) result[i] = i + 1;
        Random.Shared.Shuffle(result);
        return result;
    }
}
