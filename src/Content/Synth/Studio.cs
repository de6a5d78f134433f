using System;
using System.Collections.Generic;
using System.Linq;

namespace Compiler.Synth;

/// <summary>Knows the instruments and plays lines of recipes on them.</summary>
public sealed class Studio(IEnumerable<Block> blocks)
{
    readonly Dictionary<string, (double Gain, Layer[] Layers)> instruments = blocks.ToDictionary(b => b.Name,
        b => (b.Option("gain", 0), b.Lines.Select(l => Block.At(l.Place, () => Layer.Parse(l.Words))).ToArray()));

    /// <summary>One effect: all its lines, struck a little harder or softer in each variation.</summary>
    public Tape Sound(Block recipe, int variation)
    {
        var tape = new Tape();
        var dice = new Dice(recipe.Name, variation - 1);
        foreach (var (words, place) in recipe.Lines)
            foreach (var placed in Block.At(place, () => Play(Layer.Parse(words), dice, force: 2.5 * dice.Bell()).ToArray())) tape.Lay(placed);
        tape.Room(recipe.Option("room", 600) / 1000);
        tape.Trim();
        return tape;
    }

    /// <summary>Plays a line as often as it says: "a&gt;b" goes from a to b over the strokes, "a~b" is drawn anew for each.</summary>
    public IEnumerable<Placed> Play(Layer line, Dice dice, double at = 0, (double, double) pitch = default, double force = 0, double? held = null)
    {
        int times = Math.Max((int)line.Get("times", 1, dice), Math.Max(1, line.Pitches.Length));
        at += line.Get("at", 0, dice) / 1000;
        for (int n = 0; n < times; n++)
        {
            double Now(string word) { var (from, to) = line.Sweep(word, 0, dice); return times == 1 ? from : from + (to - from) * n / (times - 1); }
            var (low, high) = line.Pitches.Length > 0 ? line.Pitches[n % line.Pitches.Length].Draw(dice) : pitch;
            double tune = Math.Pow(2, Now("tune") / 12), gain = Now("gain");
            foreach (var placed in Once(line, dice, (low * tune, high * tune), force, held))
                yield return placed with { At = at + placed.At, Gain = gain + placed.Gain };
            at += Now("every") / 1000;
        }
    }

    IEnumerable<Placed> Once(Layer line, Dice dice, (double, double) pitch, double force, double? held)
    {
        if (!instruments.TryGetValue(line.Source, out var instrument))
            return [new(Source.Play(line, pitch, force, held, dice), 0, 0, line.Sweep("pan", 0, dice), line.Get("wet", .08, dice))];
        // the first line is the instrument's body and takes every setting; the others only follow its place
        return instrument.Layers.SelectMany((layer, i) => Play(
            layer.With(line, word => i == 0 ? word is not ("at" or "gain" or "tune" or "times" or "every") : word is "pan" or "wet"),
            dice, 0, pitch, force, held)).Select(p => p with { Gain = p.Gain + instrument.Gain });
    }
}
