namespace Engine;

public sealed class Curve(params CurveKey[] keys)
{
    public CurveKey[] Keys { get => throw null!; }
    public float Evaluate(float time) => throw null!;
}

public record struct CurveKey(float Time, float Value, float In = 0, float Out = 0);
