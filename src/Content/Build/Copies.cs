using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;

namespace Compiler;

/// <summary>Versions, settings and the themes of rooms go into the package as they are.</summary>
public static class Copies
{
    /// <summary>What the words of a theme's line "made" begin with as bodies; the first is the floor.</summary>
    static readonly string[] made = ["", "", "wall-", "land-", "bit-", "block-", "afloat-"];

    public static IEnumerable<Job> Jobs(string content) =>
        from place in new[] { (Folder: "config", To: AssetsPath.PlatformPath), (Folder: "themes", To: "themes/") }
        where Directory.Exists(Path.Combine(content, place.Folder))
        from file in Directory.GetFiles(Path.Combine(content, place.Folder))
        let path = place.To + (Path.GetFileName(file) == Path.GetFileName(AssetsPath.NEWS) ? AssetsPath.NEWS : Path.GetFileName(file))       // news are of the signed list
        select new Job($"copy {path}", "4", [file], () =>
        {
            if (place.Folder == "themes") CheckTheme(content, file);
            return [(path, File.ReadAllBytes(file))];
        });

    /// <summary>Whether the game can read the line. Which colours there are it does not know.</summary>
    static bool IsWellFormed(string[] words)
    {
        bool IsNumber(string word) => float.TryParse(word, CultureInfo.InvariantCulture, out _);
        return words switch
        {
            ["air", ..] => true,
            ["from", var room, ..] => int.TryParse(room, out _),
            [_, ['#', ..] hue, ..] => hue.Length == 7 && int.TryParse(hue.AsSpan(1), NumberStyles.HexNumber, null, out _),
            [_, var x, var y, var z, ..] => IsNumber(x) && IsNumber(y) && IsNumber(z),
            _ => false,
        };
    }

    static void CheckTheme(string content, string file)
    {
        int number = 0;
        foreach (string line in File.ReadLines(file))
        {
            number++;
            string[] words = line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0][0] == '#') continue;
            if (words[0] is not ("props" or "made"))
            {
                if (!IsWellFormed(words)) throw new Mistake(file, number, $"{words[0]} needs a colour such as #A5B69E or three numbers; other words have only the lines from, made, air and props");
                continue;
            }
            if (words[0] == "made" && !Enum.TryParse<Engine.Paving>(words.ElementAtOrDefault(1), true, out _))
                throw new Mistake(file, number, $"the floor is one of {string.Join(' ', Enum.GetNames<Engine.Paving>()).ToLowerInvariant()}");
            for (int i = words[0] == "props" ? 1 : 2; i < words.Length; i++)
                if ((words[0] == "props" ? "prop-" : made[Math.Min(i, made.Length - 1)]) + words[i] is var body && words[i] != "-" && !File.Exists(Path.Combine(content, "bodies", body + ".txt")))
                    throw new Mistake(file, number, $"there is no body {body}");
        }
    }
}
