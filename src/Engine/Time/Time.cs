namespace Engine;

public static class Time
{
    public static float Now { get => throw null!; }
    public static float Delta { get => throw null!; }
    public static float Real { get => throw null!; }
    public const float RealDelta = 1 / 60f, FixedDelta = 0.02f;
    public static float Scale { get; set; }
    public static int Frame { get => throw null!; }
}
