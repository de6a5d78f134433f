using System;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Samples in little more than a quarter of their size: the two before it foretell each one, and what is kept is by how many steps that was wrong.</summary>
/// <remarks>A block stands for itself, so that one can begin anywhere. Each track of it has two samples from before, two weights, then parts with a step and half a byte a sample.</remarks>
static class SoundCode
{
    public const int Block = 256;
    /// <summary>Bytes of a track's block.</summary>
    public const int Size = Head + Block / Part * (1 + Part / 2);

    const int Part = 32, Head = 8, Fine = 4096, Steps = 8;

    /// <param name="samples">Of all tracks, moment by moment.</param>
    public static byte[] Pack(ReadOnlySpan<short> samples, int tracks)
    {
        int blocks = (samples.Length / tracks + Block - 1) / Block;
        var packed = new byte[blocks * tracks * Size];
        Span<short> track = stackalloc short[2 + Block];
        for (int b = 0; b < blocks; b++)
            for (int t = 0; t < tracks; t++)
            {
                for (int i = 0; i < track.Length; i++)
                {
                    int at = Math.Min(b * Block + i - 2, samples.Length / tracks - 1);      // a step to nothing would be heard before it
                    track[i] = at < 0 ? (short)0 : samples[at * tracks + t];
                }
                Pack(track, packed.AsSpan((b * tracks + t) * Size, Size));
            }
        return packed;
    }

    static void Pack(ReadOnlySpan<short> track, Span<byte> to)
    {
        var head = MemoryMarshal.Cast<byte, short>(to[..Head]);
        var (near, far) = Weights(track);
        (head[0], head[1], head[2], head[3]) = (track[0], track[1], near, far);
        Span<float> heard = stackalloc float[2 + Part], best = stackalloc float[2 + Part];
        Span<byte> half = stackalloc byte[Part];
        (best[^2], best[^1]) = (track[0], track[1]);
        for (int p = 0; p < Block / Part; p++)
        {
            var wanted = track.Slice(2 + p * Part, Part);
            var part = to.Slice(Head + p * (1 + Part / 2), 1 + Part / 2);
            var (before, last) = (best[^2], best[^1]);
            double least = double.MaxValue;
            int first = Coarse(track.Slice(p * Part, 2 + Part), near, far);
            for (int size = Math.Max(0, first - 3); size <= first + 1; size++)
            {
                double wrong = 0;
                (heard[0], heard[1]) = (before, last);
                for (int i = 0; i < Part; i++)
                {
                    float told = Foretell(heard[i], heard[i + 1], near, far);
                    int steps = Math.Clamp((int)MathF.Round((wanted[i] - told) / Step(size)), -Steps, Steps - 1);
                    half[i] = (byte)(steps + Steps);
                    heard[i + 2] = Correct(told, steps, size);
                    wrong += (heard[i + 2] - wanted[i]) * (heard[i + 2] - wanted[i]);
                }
                if (wrong >= least) continue;
                least = wrong;
                heard.CopyTo(best);
                part[0] = (byte)size;
                for (int i = 0; i < Part / 2; i++) part[1 + i] = (byte)(half[2 * i] | half[2 * i + 1] << 4);
            }
        }
    }

    /// <param name="to">The track's first sample; the others lie so many apart.</param>
    public static void Unpack(ReadOnlySpan<byte> from, Span<short> to, int apart)
    {
        var head = MemoryMarshal.Cast<byte, short>(from[..Head]);
        float before = head[0], last = head[1];
        for (int i = 0; i < Block; i++)
        {
            var part = from.Slice(Head + i / Part * (1 + Part / 2), 1 + Part / 2);
            int steps = (part[1 + i % Part / 2] >> (i % 2 * 4) & 15) - Steps;
            (before, last) = (last, Correct(Foretell(before, last, head[2], head[3]), steps, part[0]));
            to[i * apart] = (short)last;
        }
    }

    static float Foretell(float before, float last, short near, short far) => (near * last + far * before) / Fine;
    static float Correct(float told, int steps, int size) => Math.Clamp(MathF.Round(told + steps * Step(size)), short.MinValue, short.MaxValue);

    /// <summary>Eight sizes from each to its double.</summary>
    static int Step(int size) => Math.Max(1, (8 + (size & 7)) << (size >> 3) >> 3);

    /// <summary>The smallest size whose steps reach every sample.</summary>
    static int Coarse(ReadOnlySpan<short> track, short near, short far)
    {
        float most = 0;
        for (int i = 2; i < track.Length; i++) most = MathF.Max(most, MathF.Abs(track[i] - Foretell(track[i - 2], track[i - 1], near, far)));
        int size = 0;
        while (Step(size) * (Steps - .5f) < most) size++;
        return size;
    }

    /// <summary>With which the last two samples foretell best.</summary>
    static (short Near, short Far) Weights(ReadOnlySpan<short> track)
    {
        double nearNear = Block, nearFar = 0, farFar = Block, near = 0, far = 0;
        for (int i = 2; i < track.Length; i++)
        {
            double x = track[i], a = track[i - 1], b = track[i - 2];
            (nearNear, nearFar, farFar, near, far) = (nearNear + a * a, nearFar + a * b, farFar + b * b, near + a * x, far + b * x);
        }
        double all = nearNear * farFar - nearFar * nearFar;
        return (Weight((near * farFar - far * nearFar) / all), Weight((far * nearNear - near * nearFar) / all));

        static short Weight(double x) => (short)Math.Clamp(Math.Round(x * Fine), short.MinValue, short.MaxValue);
    }
}
