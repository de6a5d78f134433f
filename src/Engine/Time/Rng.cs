namespace Engine;

public static class Rng
{
    public static int Int(int min, int max) => throw null!;
    public static float Float(float min, float max) => throw null!;
    public static void Seed(int seed) => throw null!;
}
