using System;
using System.Collections.Generic;
using System.Linq;

namespace Compiler.Synth;

/// <summary>One line of a recipe: a source or instrument, its pitches, and its settings.</summary>
public sealed record Layer(string Source, Value[] Pitches, Dictionary<string, Value[]> Settings)
{
    /// <summary>Every setting there is; the guide explains them in this order.</summary>
    static readonly HashSet<string> Words = [.. ("at gain pan wet times every attack hold ring mute tune bend settle vib " +
        "modes levels damp mallet shimmer pluck bright breath rough shake low high q mouth body drive").Split(' ')];

    /// <summary>"kalimba D5,A5 every 80 gain -3": the word, then pitches if the next word is no setting, then pairs.</summary>
    public static Layer Parse(string[] words)
    {
        int i = 1;
        Value[] pitches = i < words.Length && !Words.Contains(words[i]) ? List(words[i++]) : [];
        var settings = new Dictionary<string, Value[]>();
        for (; i < words.Length; i += 2)
        {
            if (!Words.Contains(words[i])) throw new FormatException($"no setting called '{words[i]}'");
            settings[words[i]] = i + 1 < words.Length ? List(words[i + 1]) : throw new FormatException($"'{words[i]}' has no value");
        }
        return new(words[0], pitches, settings);
    }
    static Value[] List(string text) => [.. text.Split(',').Select(Value.Parse)];

    public bool Has(string word) => Settings.ContainsKey(word);
    public (double From, double To)[] All(string word, Dice dice) => Has(word) ? [.. Settings[word].Select(v => v.Draw(dice))] : [];
    public (double From, double To) Sweep(string word, double usual, Dice dice) => Has(word) ? Settings[word][0].Draw(dice) : (usual, usual);
    public double Get(string word, double usual, Dice dice) => Sweep(word, usual, dice).From;

    /// <summary>This line with some settings of another written over it.</summary>
    public Layer With(Layer other, Func<string, bool> which)
    {
        var merged = new Dictionary<string, Value[]>(Settings);
        foreach (var (word, value) in other.Settings) if (which(word)) merged[word] = value;
        return this with { Settings = merged };
    }
}
