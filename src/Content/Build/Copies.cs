using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using Effects;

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
        let isTheme = place.Folder == "themes"
        select new Job($"copy {path}", "5", isTheme ? [file, Court(content)] : [file], () =>
        {
            if (isTheme) CheckTheme(content, file);
            return [(path, File.ReadAllBytes(file))];
        });

    /// <summary>The theme on which all others lie.</summary>
    static string Court(string content) => Path.Combine(content, "themes/court.txt");
    /// <summary>What themes may colour. Without a shore of its own a pond is edged like the walls.</summary>
    static HashSet<string> Colors(string content) => [.. File.ReadLines(Court(content)).SelectMany(line => Words(line).Take(1)), "shore", "shore-low"];

    static string[] Words(string line) => line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);

    static void CheckTheme(string content, string file)
    {
        var colors = Colors(content);
        int number = 0;
        foreach (string line in File.ReadLines(file))
        {
            number++;
            string[] words = Words(line);
            if (words.Length == 0 || words[0][0] == '#') continue;
            switch (words[0])
            {
                case "from": Expect(int.TryParse(words.ElementAtOrDefault(1), out _), "from needs the number of a room"); break;
                case "air":
                    foreach (string word in words[1..]) Expect(Weather.Words.Contains(word), $"no {word} is ever in the air, only {string.Join(' ', Weather.Words)}");
                    break;
                case "props":
                    foreach (string word in words[1..]) ExpectBody("prop-" + word);
                    break;
                case "made":
                    Expect(Enum.TryParse<Engine.Paving>(words.ElementAtOrDefault(1), true, out _), $"the floor is one of {string.Join(' ', Enum.GetNames<Engine.Paving>()).ToLowerInvariant()}");
                    for (int i = 2; i < words.Length; i++) if (words[i] != "-") ExpectBody(made[Math.Min(i, made.Length - 1)] + words[i]);
                    break;
                default:
                    Expect(colors.Contains(words[0]), $"there is no colour {words[0]} in court.txt, on which all themes lie; their other lines are from, made, air and props");
                    Expect(IsColor(words), $"{words[0]} needs a colour such as #A5B69E or three numbers");
                    break;
            }
        }

        void Expect(bool holds, string otherwise)
        {
            if (!holds) throw new Mistake(file, number, otherwise);
        }
        void ExpectBody(string name) => Expect(File.Exists(Path.Combine(content, "bodies", name + ".txt")), $"there is no body {name}");
    }

    static bool IsColor(string[] words)
    {
        bool IsNumber(string word) => float.TryParse(word, CultureInfo.InvariantCulture, out _);
        return words switch
        {
            [_, ['#', ..] hue, ..] => hue.Length == 7 && int.TryParse(hue.AsSpan(1), NumberStyles.HexNumber, null, out _),
            [_, var x, var y, var z, ..] => IsNumber(x) && IsNumber(y) && IsNumber(z),
            _ => false,
        };
    }
}
