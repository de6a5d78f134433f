using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Numerics;

namespace Engine;

/// <summary>Reads the small text formats of bodies, clips and palettes: words between blanks; a lone "#" begins a comment.</summary>
static class TextLines
{
    /// <summary>Hands every line that holds something to the reader; its faults are told with file and line.</summary>
    public static void Read(string file, Action<string[]> line)
    {
        int number = 0;
        foreach (string raw in File.ReadLines(file))
        {
            number++;
            string[] words = Words(raw);
            if (words.Length == 0) continue;
            try
            {
                line(words);
            }
            catch (Exception e) when (e is FormatException or IndexOutOfRangeException or KeyNotFoundException or ArgumentException or IOException)
            {
                // a fault in a file that this one names already tells its own place
                if (e.Data.Contains("place")) throw;
                throw new FormatException($"{file}:{number}: {e.Message}", e) { Data = { ["place"] = $"{file}:{number}" } };
            }
        }
    }

    static string[] Words(string line)
    {
        string[] words = line.Split([' ', '\t'], StringSplitOptions.RemoveEmptyEntries);
        if (words.Length > 0 && words[0][0] == '#') return [];
        int comment = Array.IndexOf(words, "#");
        return comment < 0 ? words : words[..comment];
    }

    public static float Number(string s) =>
        float.TryParse(s, NumberStyles.Float, CultureInfo.InvariantCulture, out float f) ? f : throw new FormatException($"\"{s}\" is no number");

    /// <summary>"1,2,3", or one number for all three.</summary>
    public static Vector3 Vector(string s)
    {
        string[] a = s.Split(',');
        return a.Length == 1 ? new(Number(a[0])) : new(Number(a[0]), Number(a[1]), Number(a[2]));
    }

    public static List<Vector2> Points(string s)
    {
        var points = new List<Vector2>();
        foreach (string p in s.Split(';'))
        {
            string[] a = p.Split(',');
            points.Add(new(Number(a[0]), Number(a[1])));
        }
        return points;
    }
}
