namespace Compiler.Synth;

/// <summary>Random numbers that depend on nothing but the seed text, so every build gives the same files.</summary>
public sealed class Dice
{
    ulong state = 14695981039346656037;
    public readonly int Turn;      // which variation is being made, from 0
    public Dice(string seed, int turn = 0) { Turn = turn; foreach (char c in $"{seed} {turn}") state = (state ^ c) * 1099511628211; }

    public double Next()
    {
        ulong z = state += 0x9E3779B97F4A7C15;
        z = (z ^ z >> 30) * 0xBF58476D1CE4E5B9;
        z = (z ^ z >> 27) * 0x94D049BB133111EB;
        return ((z ^ z >> 31) >> 11) / (double)(1ul << 53);
    }
    public double Between(double a, double b) => a == b ? a : a + (b - a) * Next();
    /// <summary>Around 0, mostly within ±0.5, never beyond ±1.5.</summary>
    public double Bell() => Next() + Next() + Next() - 1.5;
}
