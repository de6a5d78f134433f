using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace Compiler.Synth;

/// <summary>A line that starts at the margin, with the indented lines below it. "# " starts a comment.</summary>
public sealed record Block(string[] Head, List<(string[] Words, string Place)> Lines, string Place)
{
    public static List<Block> Read(string file)
    {
        var blocks = new List<Block>();
        int number = 0;
        foreach (string line in File.ReadLines(file))
        {
            string text = line.StartsWith('#') ? "" : line.Split(" # ")[0], place = $"{file}:{++number}";
            var words = text.Split([' ', '\t'], StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0) continue;
            if (!char.IsWhiteSpace(text[0])) blocks.Add(new(words, [], place));
            else if (blocks.Count > 0) blocks[^1].Lines.Add((words, place));
            else throw new Mistake(place, "an indented line needs a line above it");
        }
        return blocks;
    }

    /// <summary>The text again, without comments: whatever is equal sounds equal.</summary>
    public override string ToString() => string.Join('\n', [string.Join(' ', Head), .. Lines.Select(l => string.Join(' ', l.Words))]);

    /// <summary>Runs what reads a line, so that every mistake names its file and line.</summary>
    public static T At<T>(string place, Func<T> read)
    {
        try { return read(); }
        catch (Exception e) when (e is FormatException or KeyNotFoundException && e is not Mistake) { throw new Mistake(place, e.Message); }
    }

    public string Name => Head.Length > 1 ? Head[1] : throw new Mistake(Place, $"'{Head[0]}' needs a name");
    /// <summary>The word after another in the head line: "room 900".</summary>
    public string? After(string word, int steps = 1)
    {
        int i = Array.IndexOf(Head, word, Math.Min(2, Head.Length));
        return i < 0 ? null : i + steps < Head.Length ? Head[i + steps] : throw new Mistake(Place, $"'{word}' has no value");
    }
    /// <summary>Any other word of the head line is a mistake: it would change nothing.</summary>
    /// <param name="options">Each has a value behind it.</param>
    public void Expect(string options, string flags)
    {
        for (int i = 2; i < Head.Length; i++)
            if (options.Split(' ').Contains(Head[i])) i++;
            else if (!flags.Split(' ').Contains(Head[i])) throw new Mistake(Place, $"'{Head[i]}' is none of {options} {flags}");
    }
    public double Option(string word, double usual) => After(word) is string text ? At(Place, () => Value.Parse(text).From.Low) : usual;
}
