using System;
using System.Linq;

namespace Compiler.Synth;

/// <summary>What makes the raw sound of one note: struck things, a plucked string, a blown pipe, steady tones and noise.
/// Everything starts and ends at zero, so nothing clicks.</summary>
public sealed class Source
{
    public const int Rate = Engine.SoundFile.Rate;
    const int Step = 16;                  // pitch and filters move every 16 samples
    const double Minus60 = 6.9078;        // "ring" is the time to fall by 60 dB

    readonly Layer layer;
    readonly Dice dice;
    readonly double from, to, force, bend, settle, vib;
    readonly double? held;
    double life;

    /// <summary>force: dB above or below a normal stroke; it changes the colour, not the level. held: seconds, where the music says so.</summary>
    Source(Layer layer, (double From, double To) pitch, double force, double? held, Dice dice)
    {
        (this.layer, this.force, this.held, this.dice) = (layer, force, held, dice);
        (from, to) = pitch;
        if (from <= 0 && layer.Source != "noise") throw new FormatException($"'{layer.Source}' needs a pitch");
        (bend, settle, vib) = (Get("bend", 0), Ms("settle", 40), Get("vib", 0) / 100);
    }

    public static float[] Play(Layer layer, (double From, double To) pitch, double force, double? held, Dice dice)
    {
        var note = new Source(layer, pitch, force, held, dice);
        float[] sound = layer.Source switch
        {
            "bar" => note.Struck([1, 2.76, 5.40, 8.93], [0, -8, -16, -24]),
            "skin" => note.Struck([1, 1.59, 2.14, 2.30, 2.65, 2.92, 3.50], [0, -5, -8, -9, -12, -14, -18]),
            "string" => note.Plucked(),
            "pipe" => note.Blown(),
            "sine" or "saw" or "noise" => note.Steady(),
            _ => throw new FormatException($"no source or instrument called '{layer.Source}'"),
        };
        note.Filter(sound);
        return note.Close(sound);
    }

    double Get(string word, double usual) => layer.Get(word, usual, dice);
    double[] All(string word, double[] usual) => layer.Has(word) ? [.. layer.All(word, dice).Select(v => v.From)] : usual;
    double Ms(string word, double usual) => Get(word, usual) / 1000;
    static double Gain(double db) => Math.Pow(10, db / 20);
    float[] Tape(double seconds) { life = seconds; return new float[(int)(seconds * Rate) + 1]; }

    /// <summary>Sweep over the whole life, bend that settles soon after the start, vibrato that comes in late.</summary>
    double PitchAt(double t)
    {
        double semitones = bend * Math.Exp(-t / settle) + vib * Math.Min(1, t / .35) * Math.Sin(2 * Math.PI * 5.2 * t);
        return from * Math.Pow(to / from, Math.Min(1, t / life)) * Math.Pow(2, semitones / 12);
    }

    /// <summary>Modal synthesis: each way a body can swing is one dying sine. A soft mallet stays longer and wakes fewer of them.</summary>
    float[] Struck(double[] ratios, double[] usualLevels)
    {
        ratios = All("modes", ratios);
        double[] levels = All("levels", usualLevels);
        double ring = Ms("ring", 500) * (1 + .1 * dice.Bell()), damp = Get("damp", 1), shimmer = Get("shimmer", 0);
        double mallet = Ms("mallet", 1) * Gain(-force / 2);
        var sound = Tape(ring * 1.05);
        for (int i = 0; i < ratios.Length; i++)
        {
            double hz = from * ratios[i] * (i == 0 ? 1 : 1 + .004 * dice.Bell());
            double level = Gain(levels[Math.Min(i, levels.Length - 1)]) * Touch(hz * mallet) / Touch(from * mallet) * (i == 0 ? 1 : 1 + .3 * dice.Bell());
            if (hz > 19000 || level < 1e-4) continue;
            double fall = ring / Math.Pow(ratios[i], damp);
            Swing(sound, hz / from, level, fall, mallet);
            if (shimmer > 0) Swing(sound, (hz + shimmer) / from, level * .7, fall * .9, mallet);
        }
        return sound;
    }

    static double Touch(double periods) => 1 / (1 + 4 * periods * periods);

    /// <summary>One dying sine, turned as a complex number; it fades in while the mallet touches.</summary>
    void Swing(float[] sound, double ratio, double level, double fall, double mallet)
    {
        int end = Math.Min(sound.Length, (int)(fall * 1.05 * Rate)), touch = (int)(mallet * Rate) + 1;
        double re = level, im = 0, loss = Math.Exp(-Minus60 / (fall * Rate)), c = 0, s = 0;
        bool still = bend == 0 && vib == 0 && from == to;
        for (int i = 0; i < end; i++)
        {
            if (i % Step == 0 && (i == 0 || !still))
                (s, c) = Math.SinCos(2 * Math.PI * ratio * PitchAt((double)i / Rate) / Rate);
            (re, im) = ((re * c - im * s) * loss, (re * s + im * c) * loss);
            sound[i] += (float)(i < touch ? im * (.5 - .5 * Math.Cos(Math.PI * i / touch)) : im);
        }
    }

    /// <summary>A plucked string: the shape it is pulled to runs round a loop as long as one period, and loses its edges on the way.</summary>
    float[] Plucked()
    {
        double ring = Ms("ring", 1500), bright = Ms("bright", 400), pull = Get("pluck", .25), finger = Ms("mallet", .5) * Gain(-force / 2) * Rate;
        var sound = Tape(ring * 1.05);
        double hz = PitchAt(1), period = Rate / hz, turn = 2 * Math.PI / period;
        // a one-pole filter that lets 2 kHz ring for "bright"
        double loss = 2 * Minus60 / (bright * hz * Math.Pow(2 * Math.PI * 2000 / Rate, 2));
        double soft = (2 * loss + 1 - Math.Sqrt(4 * loss + 1)) / (2 * loss);
        double loop = period - Math.Atan2(soft * Math.Sin(turn), 1 - soft * Math.Cos(turn)) / turn;
        int whole = (int)(loop - .3);
        double part = loop - whole, pass = (1 - part) / (1 + part), keep = Math.Exp(-Minus60 * period / (ring * Rate));
        double dull = 0, last = 0, tuned = 0;
        double Edge(double i) => i <= 0 ? 0 : i >= finger ? 1 : .5 - .5 * Math.Cos(Math.PI * i / finger);
        for (int i = 0; i < sound.Length; i++)
        {
            dull += (1 - soft) * ((i >= whole ? sound[i - whole] * keep : 0) - dull);
            tuned = pass * (dull - tuned) + last;             // all-pass: the part of a sample that tunes the string
            last = dull;
            sound[i] = (float)(Edge(i) - Edge(i - pull * period) - pull * (Edge(i) - Edge(i - period)) + tuned);
        }
        return sound;
    }

    /// <summary>A pipe: a few pure harmonics, and breath through resonators at the same places. The first puff is mostly air.</summary>
    float[] Blown()
    {
        double attack = Ms("attack", 40), hold = held ?? Ms("hold", 250), ring = Ms("ring", 120), breath = Get("breath", .15);
        double[] levels = All("levels", [0, -24, -30]);
        var sound = Tape(Math.Max(attack, hold) + ring);
        var air = new Resonator[levels.Length];
        double phase = 0, wave = 0, speed = 0;
        for (int i = 0; i < sound.Length; i++)
        {
            double t = (double)i / Rate;
            if (i % Step == 0)
            {
                double hz = PitchAt(t);
                speed = hz / Rate;
                for (int k = 0; k < air.Length; k++) air[k].Tune(Math.Min(hz * (k + 1), 15000), 12);
                wave += .02 * (dice.Bell() - wave);           // lungs are never quite steady
            }
            phase += speed;
            double noise = dice.Bell(), tone = 0, hiss = 0;
            for (int k = 0; k < levels.Length; k++)
            {
                tone += Gain(levels[k]) * Math.Sin(2 * Math.PI * phase * (k + 1));
                hiss += air[k].Band(noise) * (k == 0 ? 1 : .5);
            }
            tone *= (1 + wave) * (1 - .6 * Math.Exp(-t / .02));
            hiss = breath * (1 + 2.5 * Math.Exp(-t / .03)) * (hiss * 4 + noise * .06);
            sound[i] = (float)(Shape(t, attack, Math.Max(0, hold - attack), ring) * (tone + hiss));
        }
        return sound;
    }

    /// <summary>Sine, saw (with "rough" it becomes a throat) or noise; the pitch of noise is the middle of its band.</summary>
    float[] Steady()
    {
        double attack = Ms("attack", 2), hold = Ms("hold", 0), ring = Ms("ring", 200);
        double rough = Get("rough", 0), q = Get("q", 1), breath = Get("breath", 0);
        var sound = Tape(attack + hold + ring);
        var band = new Resonator();
        double phase = 0, speed = 0, pace = 1, weight = 1;
        for (int i = 0; i < sound.Length; i++)
        {
            double t = (double)i / Rate, x;
            if (i % Step == 0 && from > 0)
            {
                double hz = Math.Min(PitchAt(t), 18000);
                speed = hz / Rate;
                if (layer.Source == "noise") band.Tune(hz, q);
            }
            if (layer.Source == "noise") x = from > 0 ? band.Band(dice.Bell() * 2) * Math.Sqrt(q) : dice.Bell();
            else
            {
                phase += speed * pace;
                if (phase >= 1)                               // each breath of a throat differs a little from the last
                {
                    phase -= 1;
                    (pace, weight) = (1 + .12 * rough * dice.Bell(), 1 - .7 * rough * dice.Next());
                }
                x = layer.Source == "sine" ? Math.Sin(2 * Math.PI * phase) : weight * (1 - 2 * phase + Corner(phase, speed));
                x += breath * dice.Bell();
            }
            sound[i] = (float)(x * Shape(t, attack, hold, ring));
        }
        return sound;
    }
    /// <summary>Rounds the jump of a saw, so that it does not alias.</summary>
    static double Corner(double p, double d) => p < d ? -Math.Pow(1 - p / d, 2) : p > 1 - d ? Math.Pow(1 - (1 - p) / d, 2) : 0;

    static double Shape(double t, double attack, double hold, double ring) =>
        (t < attack ? .5 - .5 * Math.Cos(Math.PI * t / attack) : 1) * (t <= attack + hold ? 1 : Math.Exp(-Minus60 * (t - attack - hold) / ring));

    /// <summary>high and low cut; mouth speaks only through its resonances, body adds them; drive bites.</summary>
    void Filter(float[] sound)
    {
        var high = layer.Sweep("high", 0, dice);
        var low = layer.Sweep("low", 0, dice);
        if (high.From > 0) Sweep(sound, high, (ref Resonator r, double x) => r.High(x));
        if (low.From > 0) Sweep(sound, low, (ref Resonator r, double x) => r.Low(x));
        foreach (var (word, dry, q) in new[] { ("mouth", 0f, 5.0), ("body", 1f, 4.0) })
        {
            if (!layer.Has(word)) continue;
            var raw = (float[])sound.Clone();
            for (int i = 0; i < sound.Length; i++) sound[i] *= dry;
            float level = 1;
            foreach (var place in layer.All(word, dice))
            {
                var part = (float[])raw.Clone();
                Sweep(part, place, (ref Resonator r, double x) => r.Band(x), q);
                for (int i = 0; i < sound.Length; i++) sound[i] += part[i] * level;
                level *= .7f;
            }
        }
        double shake = Get("shake", 0);
        if (shake > 0) for (int i = 0; i < sound.Length; i++) sound[i] *= (float)(.6 + .4 * Math.Cos(2 * Math.PI * shake * i / Rate));
        double drive = Get("drive", 0);
        if (drive > 0)
        {
            double peak = Math.Max(1e-9, sound.Max(Math.Abs)), push = Gain(drive) / peak;
            for (int i = 0; i < sound.Length; i++) sound[i] = (float)(Math.Tanh(sound[i] * push) * peak);
        }
    }

    delegate double Tap(ref Resonator r, double x);
    static void Sweep(float[] sound, (double From, double To) hz, Tap tap, double q = .7)
    {
        var filter = new Resonator();
        for (int i = 0; i < sound.Length; i++)
        {
            if (i % Step == 0 && (i == 0 || hz.From != hz.To)) filter.Tune(hz.From * Math.Pow(hz.To / hz.From, (double)i / sound.Length), q);
            sound[i] = (float)tap(ref filter, sound[i]);
        }
    }

    /// <summary>A hand on the string or tine when the written note ends ("mute"), and a last few milliseconds to zero.</summary>
    float[] Close(float[] sound)
    {
        double mute = Ms("mute", 0);
        if (mute > 0 && held is double end)
        {
            int start = (int)(end * Rate);
            if (start + (int)(mute * Rate) < sound.Length) Array.Resize(ref sound, start + (int)(mute * Rate));
            for (int i = start; i < sound.Length; i++) sound[i] *= (float)Math.Exp(-Minus60 * (i - start) / (mute * Rate));
        }
        int last = Math.Min(sound.Length, Rate / 100);
        for (int i = 1; i <= last; i++) sound[^i] *= (i - 1f) / last;
        return sound;
    }
}
