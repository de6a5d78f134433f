using System;

namespace Compiler.Synth;

/// <summary>A state variable filter: one state, three outputs, safe to retune while it runs.</summary>
public struct Resonator
{
    double g, k, a, one, two;

    public void Tune(double hz, double q)
    {
        g = Math.Tan(Math.PI * Math.Min(hz, 20000) / Source.Rate);
        k = 1 / q;
        a = 1 / (1 + g * (g + k));
    }
    (double Low, double Band) Run(double x)
    {
        double band = a * (one + g * (x - two)), low = two + g * band;
        one = 2 * band - one;
        two = 2 * low - two;
        return (low, band);
    }
    public double Low(double x) => Run(x).Low;
    public double Band(double x) => Run(x).Band * k;
    public double High(double x) { var (low, band) = Run(x); return x - k * band - low; }
}
