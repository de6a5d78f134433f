using System;

namespace Compiler.Synth;

/// <summary>A finished sound, and where it goes: seconds, dB, place from left to right, share for the room.</summary>
public sealed record Placed(float[] Sound, double At, double Gain, (double From, double To) Pan, double Wet);

/// <summary>Two tracks, and two more that only the room hears. It grows as sounds are laid on it.</summary>
public sealed class Tape
{
    public float[] Left = new float[Source.Rate], Right = new float[Source.Rate];
    float[] roomLeft = [], roomRight = [];
    public int Length { get; private set; }

    public Tape() { }

    /// <summary>A packaged sound again.</summary>
    public Tape(ReadOnlySpan<short> samples, int tracks)
    {
        Grow(samples.Length / tracks);
        for (int i = 0; i < Length; i++) (Left[i], Right[i]) = (samples[i * tracks] / 32767f, samples[(i + 1) * tracks - 1] / 32767f);
    }

    /// <summary>As it is packaged.</summary>
    public (short[] Samples, int Tracks) Samples(bool mono = false)
    {
        int tracks = mono ? 1 : 2;
        var samples = new short[Length * tracks];
        for (int i = 0; i < Length; i++)
        {
            samples[i * tracks] = Sample(mono ? (Left[i] + Right[i]) / 2 : Left[i]);
            if (!mono) samples[i * tracks + 1] = Sample(Right[i]);
        }
        return (samples, tracks);

        static short Sample(float x) => (short)Math.Round(Math.Clamp(x, -1, 1) * 32767);
    }

    /// <summary>pan -1 is left, 1 is right; it may move while the sound lasts. The far ear hears a little later.</summary>
    public void Lay(Placed placed)
    {
        var (sound, at, gain, pan, wet) = placed;
        int start = (int)Math.Round(at * Source.Rate);
        Grow(start + sound.Length + 20);
        Open();
        double volume = Math.Pow(10, gain / 20);
        double middle = (pan.From + pan.To) / 2;
        int lateLeft = middle > 0 ? (int)(12 * middle) : 0, lateRight = middle < 0 ? (int)(-12 * middle) : 0;
        for (int i = 0; i < sound.Length; i++)
        {
            double angle = (1 + pan.From + (pan.To - pan.From) * i / sound.Length) * Math.PI / 4;
            var (right, left) = (Math.Sin(angle) * Math.Sqrt(2), Math.Cos(angle) * Math.Sqrt(2));
            float x = (float)(sound[i] * volume);
            Left[start + i + lateLeft] += (float)(x * left);
            Right[start + i + lateRight] += (float)(x * right);
            roomLeft[start + i] += (float)(x * wet * (.6 + .4 * left));
            roomRight[start + i] += (float)(x * wet * (.6 + .4 * right));
        }
    }

    /// <summary>Another tape over this one.</summary>
    public void Add(Tape other)
    {
        Grow(other.Length);
        for (int i = 0; i < other.Length; i++) (Left[i], Right[i]) = (Left[i] + other.Left[i], Right[i] + other.Right[i]);
    }

    public void Grow(int length)
    {
        Length = Math.Max(Length, length);
        if (length <= Left.Length) return;
        int size = Math.Max(length, Left.Length * 2);
        Array.Resize(ref Left, size);
        Array.Resize(ref Right, size);
    }

    /// <summary>Before something is laid on the room's tracks: what is only listened to has none.</summary>
    void Open()
    {
        if (roomLeft.Length == Left.Length) return;
        Array.Resize(ref roomLeft, Left.Length);
        Array.Resize(ref roomRight, Left.Length);
    }

    /// <summary>A short natural reverb: eight delays feed each other through soft walls; high tones die first.</summary>
    public void Room(double seconds)
    {
        Grow(Length + (int)(seconds * Source.Rate));
        Open();
        int[] lengths = [761, 907, 1087, 1289, 1499, 1733, 2003, 2311];
        var lines = Array.ConvertAll(lengths, n => new float[n]);
        var wall = new double[8];
        var keep = Array.ConvertAll(lengths, n => Math.Pow(10, -3 * n / (seconds * Source.Rate)));
        var cut = new Resonator[4];                           // the room gives back no bass, and nothing keeps what is too low to hear
        for (int k = 0; k < 4; k++) cut[k].Tune(k < 2 ? 180 : 28, .7);
        Blur[] blurs = [new(142), new(379), new(151), new(367)];
        for (int i = 0; i < Length; i++)
        {
            double left = blurs[1].Run(blurs[0].Run(cut[0].High(roomLeft[i]))), right = blurs[3].Run(blurs[2].Run(cut[1].High(roomRight[i])));
            double sum = 0, outLeft = 0, outRight = 0;
            for (int k = 0; k < 8; k++)
            {
                double x = lines[k][i % lengths[k]];
                wall[k] += .55 * (x - wall[k]);
                sum += wall[k] * keep[k];
                if (k % 2 == 0) outLeft += k % 4 == 0 ? x : -x; else outRight += k % 4 == 1 ? x : -x;
            }
            for (int k = 0; k < 8; k++) lines[k][i % lengths[k]] = (float)(wall[k] * keep[k] - sum / 4 + (k % 2 == 0 ? left : right));
            Left[i] = (float)cut[2].High(Left[i] + outLeft * .35);
            Right[i] = (float)cut[3].High(Right[i] + outRight * .35);
        }
    }

    /// <summary>An all-pass that smears a click into a short rustle.</summary>
    sealed class Blur(int length)
    {
        readonly double[] line = new double[length];
        int at;
        public double Run(double x)
        {
            double old = line[at], now = x - .6 * old;
            line[at] = now;
            at = (at + 1) % length;
            return old + .6 * now;
        }
    }

    /// <summary>What follows the introduction is begun once more behind the end, with what still rings: played round and round there is no seam.
    /// Answers where to go on after that.</summary>
    public int Fold(int intro, int end)
    {
        const int ring = 4 * Source.Rate;
        Grow(end + ring);
        Length = end + ring;
        for (int i = 0; i < ring; i++)
        {
            Left[end + i] += Left[intro + i];
            Right[end + i] += Right[intro + i];
        }
        return intro + ring;
    }

    public void Level(double db)
    {
        float gain = (float)Math.Pow(10, db / 20);
        for (int i = 0; i < Length; i++) (Left[i], Right[i]) = (Left[i] * gain, Right[i] * gain);
    }

    /// <summary>Rounds off what would pass the ceiling; everything below the knee stays untouched.</summary>
    public void Ceiling(double db)
    {
        double top = Math.Pow(10, db / 20), knee = top * .6;
        foreach (var track in new[] { Left, Right })
            for (int i = 0; i < Length; i++)
            {
                double over = Math.Abs(track[i]) - knee;
                if (over > 0) track[i] = (float)(Math.Sign(track[i]) * (knee + (top - knee) * Math.Tanh(over / (top - knee))));
            }
    }

    /// <summary>Cuts the silence after the last sound above -62 dB of the peak, with a short fade.</summary>
    public void Trim()
    {
        double peak = Math.Pow(10, Meter.Peak(this) / 20);
        while (Length > 1 && Math.Max(Math.Abs(Left[Length - 1]), Math.Abs(Right[Length - 1])) < peak * .0008) Length--;
        int fade = Math.Min(Length, Source.Rate / 50);
        for (int i = 0; i < fade; i++) { Left[Length - 1 - i] *= (float)i / fade; Right[Length - 1 - i] *= (float)i / fade; }
    }
}
