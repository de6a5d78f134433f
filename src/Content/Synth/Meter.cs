using System;
using System.Collections.Generic;
using System.Linq;

namespace Compiler.Synth;

/// <summary>Loudness as the ear hears it (the K curve of broadcasting).</summary>
public static class Meter
{
    /// <summary>Weighted power of both channels, sample by sample.</summary>
    static IEnumerable<double> Power(Tape tape)
    {
        var (left, right) = (new Ear(), new Ear());
        for (int i = 0; i < tape.Length; i++)
        {
            double l = left.Hear(tape.Left[i]), r = right.Hear(tape.Right[i]);
            yield return l * l + r * r;
        }
    }
    static double Db(double power) => -.691 + 10 * Math.Log10(power + 1e-12);

    public static double Peak(Tape tape)
    {
        float peak = 0;
        for (int i = 0; i < tape.Length; i++) peak = Math.Max(peak, Math.Max(Math.Abs(tape.Left[i]), Math.Abs(tape.Right[i])));
        return 20 * Math.Log10(peak + 1e-9);
    }

    /// <summary>Milliseconds until a sound has half its height.</summary>
    public static double Attack(Tape tape)
    {
        double half = .45 * Math.Pow(10, Peak(tape) / 20);
        return 1000.0 * Array.FindIndex(tape.Left, x => Math.Abs(x) >= half) / Source.Rate;
    }

    /// <summary>For effects: the highest reading of a needle that takes 125 ms to rise.</summary>
    public static double Fast(Tape tape)
    {
        double needle = 0, top = 0, speed = 1 / (.125 * Source.Rate);
        foreach (double p in Power(tape)) top = Math.Max(top, needle += (p - needle) * speed);
        return Db(top);
    }

    /// <summary>For music: the average in LUFS, without the pauses.</summary>
    public static double Long(Tape tape)
    {
        int part = Source.Rate / 10;
        var tenths = Power(tape).Chunk(part).Select(c => c.Average()).ToArray();
        var blocks = Enumerable.Range(0, Math.Max(1, tenths.Length - 3)).Select(i => tenths.Skip(i).Take(4).Average())
            .Where(p => Db(p) > -70).ToArray();
        if (blocks.Length == 0) return -99;
        double gate = Db(blocks.Average()) - 10;
        return Db(blocks.Where(p => Db(p) > gate).Average());
    }

    /// <summary>The loudness of so many seconds, every tenth of one.</summary>
    public static double[] Course(Tape tape, double seconds)
    {
        var tenths = Power(tape).Chunk(Source.Rate / 10).Select(c => c.Average()).ToArray();
        int many = (int)(seconds * 10);
        return [.. Enumerable.Range(0, Math.Max(1, tenths.Length - many)).Select(i => Db(tenths.AsSpan(i, Math.Min(many, tenths.Length - i)).ToArray().Average()))];
    }

    sealed class Ear
    {
        readonly Biquad head = new(1681.97, .70718, 3.99984), rumble = new(38.1355, .50033, null);
        public double Hear(double x) => rumble.Run(head.Run(x));
    }

    sealed class Biquad
    {
        readonly double b0, b1, b2, a1, a2;
        double x1, x2, y1, y2;
        /// <summary>A high shelf of so many dB, or without them a high-pass.</summary>
        public Biquad(double hz, double q, double? shelf)
        {
            double k = Math.Tan(Math.PI * hz / Source.Rate), a0 = 1 + k / q + k * k;
            (a1, a2) = (2 * (k * k - 1) / a0, (1 - k / q + k * k) / a0);
            if (shelf is not double db) { (b0, b1, b2) = (1, -2, 1); return; }
            double high = Math.Pow(10, db / 20), band = Math.Pow(high, .49967);
            (b0, b1, b2) = ((high + band * k / q + k * k) / a0, 2 * (k * k - high) / a0, (high - band * k / q + k * k) / a0);
        }
        public double Run(double x)
        {
            double y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
            (x2, x1, y2, y1) = (x1, x, y1, y);
            return y;
        }
    }
}
