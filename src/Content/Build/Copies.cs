using System;
using System.Collections.Generic;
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
        select new Job($"copy {path}", "3", [file], () =>
        {
            if (place.Folder == "themes") FindBodies(content, file);
            return [(path, File.ReadAllBytes(file))];
        });

    static void FindBodies(string content, string file)
    {
        int number = 0;
        foreach (string line in File.ReadLines(file))
        {
            number++;
            string[] words = line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words is not ["props" or "made", ..]) continue;
            for (int i = words[0] == "props" ? 1 : 2; i < words.Length; i++)
                if ((words[0] == "props" ? "prop-" : made[Math.Min(i, made.Length - 1)]) + words[i] is var body && words[i] != "-" && !File.Exists(Path.Combine(content, "bodies", body + ".txt")))
                    throw new Mistake(file, number, $"there is no body {body}");
        }
    }
}
