using System;
using System.Globalization;
using System.Linq;

namespace Compiler.Synth;

/// <summary>A number in a recipe: 300, D5 (a note in Hz), 280~320 (drawn anew each time), 900&gt;200 (from, to), D5/A5 (first, second variation).</summary>
public sealed record Value((double Low, double High) From, (double Low, double High)? To, Value[] Turns)
{
    public static Value Parse(string text)
    {
        if (text.Contains('/')) return new(default, null, [.. text.Split('/').Select(Parse)]);
        var ends = text.Split('>');
        return new(Range(ends[0]), ends.Length > 1 ? Range(ends[1]) : null, []);
    }

    public (double From, double To) Draw(Dice dice)
    {
        if (Turns.Length > 0) return Turns[dice.Turn % Turns.Length].Draw(dice);
        double from = dice.Between(From.Low, From.High);
        return (from, To is var (low, high) ? dice.Between(low, high) : from);
    }

    static (double, double) Range(string text)
    {
        var ends = text.Split('~');
        return (Number(ends[0]), Number(ends[^1]));
    }

    static double Number(string text)
    {
        if (double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out double number)) return number;
        int mark = text.Length < 3 ? 0 : text[1] == '#' ? 1 : text[1] == 'b' ? -1 : 0;
        int key = text.Length < 2 || text[0] == '.' ? -1 : "C.D.EF.G.A.B".IndexOf(text[0]);
        if (key >= 0 && int.TryParse(text.AsSpan(mark == 0 ? 1 : 2), out int octave)) return Hz(12 * octave + 12 + key + mark);
        throw new FormatException($"'{text}' is neither a number nor a note");
    }

    /// <summary>Keys as on a keyboard: 60 is C4, 69 is A4 = 440 Hz.</summary>
    public static double Hz(double key) => 440 * Math.Pow(2, (key - 69) / 12);
    public static double Key(double hz) => 69 + 12 * Math.Log2(hz / 440);
}
