namespace Engine;

public sealed class Routine
{
    public bool Running { get => throw null!; }
    public void Stop() => throw null!;
}

public readonly struct Wait
{
    public static Wait Frame { get => throw null!; }
    public static Wait EndOfFrame { get => throw null!; }
    public static Wait Seconds(float gameTime) => throw null!;
    public static Wait RealSeconds(float seconds) => throw null!;
    public static implicit operator Wait(Routine r) => throw null!;
    public static implicit operator Wait(WebRequest r) => throw null!;
}
