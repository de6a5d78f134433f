using System;

namespace Engine;

/// <summary>General draws; the battle has its own source.</summary>
public static class Rng
{
    static Random random = new(1);

    /// <summary>From min to below max; min when they are the same.</summary>
    public static int Int(int min, int max) => max <= min ? min : random.Next(min, max);
    public static float Float(float min, float max) => min + (max - min) * random.NextSingle();
    public static void Seed(int seed) => random = new(seed);
}
