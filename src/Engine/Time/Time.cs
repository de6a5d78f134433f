namespace Engine;

/// <summary>All clocks count frames, so a run is the same on every machine.</summary>
public static class Time
{
    const double Exact = 1e-6;
    static double now, step, fixedNow;
    static int frames;
    static bool inFixedStep;

    public const float RealDelta = 1 / 60f, FixedDelta = 0.02f;

    /// <summary>Game time in seconds.</summary>
    public static float Now => (float)now;
    /// <summary>Game time of this frame; inside a fixed step FixedDelta.</summary>
    public static float Delta => inFixedStep ? FixedDelta : (float)step;
    /// <summary>Seconds since the start, whatever the Scale.</summary>
    public static float Real => (float)Clock(true);
    /// <summary>How fast game time runs; 0 stops it.</summary>
    public static float Scale { get; set; } = 1;
    public static int Frame => 1000 + frames;

    /// <summary>The length of this frame without rounding.</summary>
    internal static double Step(bool real) => real ? 1 / 60.0 : step;
    /// <summary>Game or real time without rounding.</summary>
    internal static double Clock(bool real) => real ? frames / 60.0 : now;
    internal static bool IsDue(double time, bool real) => time <= Clock(real) + Exact;

    internal static void Reset() => (now, fixedNow, frames, step, Scale, inFixedStep) = (0, 0, 0, 0, 1, false);

    internal static void Advance()
    {
        frames++;
        step = Scale / 60.0;
        now += step;
    }

    /// <summary>Begins the next fixed step if one is due; the last call ends them.</summary>
    internal static bool StepFixed()
    {
        inFixedStep = Scale > 0 && fixedNow + 0.02 <= now + Exact;
        if (inFixedStep) fixedNow += 0.02;
        return inFixedStep;
    }
}
