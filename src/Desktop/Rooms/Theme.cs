using System;
using System.Collections.Generic;
using System.Globalization;
using Engine;
using System.Linq;
using System.Numerics;

/// <summary>Colours and light of a chapter's rooms: a text file of content/themes, on top of "court".</summary>
sealed class Theme
{
    static readonly Dictionary<string, Theme> known = [];
    readonly Dictionary<string, Vector3> values = [];

    // lights are in squared space, where they add up
    public Vector3 Sun => Vector3.Normalize(this["sun"]);
    public Vector3 Key => this["sunlight"];
    public Vector3 Sky => this["skylight"];
    public Vector3 Bounce => this["bounce"];
    public Vector3 Rim => this["rim"];
    public Vector3 Lamp => this["lamplight"];
    /// <summary>What full shadow leaves of the floor's colour.</summary>
    public Vector3 Shade => this["shade"];

    /// <summary>The bodies that stand behind the walls: a line "props" with their names.</summary>
    public Body[] Props { get; private set; } = [];

    public Vector3 this[string name] => values[name];
    public Vector3? Find(string color) => values.TryGetValue(color, out var c) ? c : null;

    public static Theme Of(string name)
    {
        if (known.TryGetValue(name, out var theme)) return theme;
        theme = new();
        if (name != "court") foreach (var (key, value) in Of("court").values) theme.values[key] = value;
        foreach (string line in Resources.ReadText("themes/" + name).Split('\n')) theme.Read(line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries));
        return known[name] = theme;
    }

    void Read(string[] words)
    {
        if (words.Length < 2 || words[0][0] == '#') return;
        if (words[0] == "props") Props = [.. words.Skip(1).Select(name => Resources.Load<Body>("prop-" + name)!)];
        else if (words[1][0] == '#')
        {
            int n = int.Parse(words[1].AsSpan(1, 6), NumberStyles.HexNumber);
            values[words[0]] = new Vector3(n >> 16, n >> 8 & 255, n & 255) / 255;
        }
        else
        {
            float[] f = [.. words.Skip(1).Take(3).Select(w => float.Parse(w, CultureInfo.InvariantCulture))];
            values[words[0]] = new(f[0], f[1], f[2]);
        }
    }
}
