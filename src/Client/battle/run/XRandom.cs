using System;

/// <summary>The battle's random source: one seed always gives the same sequence.</summary>
public sealed class XRandom
{
    const long multiplier = 0x5DEECE66D, addend = 11, mask = (1L << 48) - 1;
    const double DOUBLE_UNIT = 1.1102230246251565e-16;
    const string BadBound = "bound must be positive";
    static long _seedUniquifier = 8682522807148012;

    long seed;
    double nextNextGaussian;
    bool haveNextNextGaussian;

    public XRandom() : this(seedUniquifier() ^ nanoTime()) { }
    public XRandom(long seed) => this.seed = initialScramble(seed);

    static long seedUniquifier() => _seedUniquifier = unchecked(_seedUniquifier * 181783497276652981);
    static long nanoTime() => unchecked(DateTime.Now.Ticks * 100);
    static long initialScramble(long seed) => (seed ^ multiplier) & mask;

    public void setSeed(long seed)
    {
        lock (this)
        {
            this.seed = initialScramble(seed);
            haveNextNextGaussian = false;
        }
    }

    int next(int bits)
    {
        seed = unchecked(seed * multiplier + addend) & mask;
        return unchecked((int)(seed >>> (48 - bits)));
    }

    public int nextInt() => next(32);

    /// <summary>A value from 0 up to the bound, all equally likely.</summary>
    public int nextInt(int bound)
    {
        if (bound <= 0) throw new ArgumentException(BadBound);
        int r = next(31);
        if ((bound & (bound - 1)) == 0) return (int)((long)bound * r >> 31);
        int result = r % bound;
        while (unchecked(r - result + (bound - 1)) < 0)
        {
            r = next(31);
            result = r % bound;
        }
        return result;
    }

    /// <summary>A value from min up to max with exactly one draw; min, without a draw, when nothing lies between.</summary>
    public int nextInt(int min, int max)
    {
        if (min >= max) return min;
        return (int)(Math.Abs((long)next(32)) % ((long)max - min) + min);
    }

    public long nextLong() => unchecked(((long)next(32) << 32) + next(32));
    public bool nextBoolean() => next(1) != 0;
    public float nextFloat() => next(24) / (float)(1 << 24);
    public double nextDouble() => (((long)next(26) << 27) + next(27)) * DOUBLE_UNIT;

    public double nextGaussian()
    {
        lock (this)
        {
            if (haveNextNextGaussian)
            {
                haveNextNextGaussian = false;
                return nextNextGaussian;
            }
            double x, y, s;
            do
            {
                x = 2 * nextDouble() - 1;
                y = 2 * nextDouble() - 1;
                s = x * x + y * y;
            }
            while (s >= 1 || s == 0);
            double m = Math.Sqrt(-2 * Math.Log(s) / s);
            nextNextGaussian = y * m;
            haveNextNextGaussian = true;
            return x * m;
        }
    }

    public void nextBytes(byte[] bytes)
    {
        for (int i = 0, word = 0; i < bytes.Length; i++, word >>= 8)
        {
            if (i % 4 == 0) word = nextInt();
            bytes[i] = unchecked((byte)word);
        }
    }

    /// <summary>The numbers below the given one in random order; takes nothing from the battle's sequence.</summary>
    public static int[] GetRandomArray(int Number)
    {
        int[] order = new int[Number];
        for (int i = 0; i < Number; i++)
        {
            int at = Rng.Int(0, i + 1);
            order[i] = order[at];
            order[at] = i;
        }
        return order;
    }
}
