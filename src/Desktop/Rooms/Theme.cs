using System;
using System.Collections.Generic;
using System.Globalization;
using Engine;
using System.Linq;
using System.Numerics;

/// <summary>What the floor is paved with, in the order of room-surface.fs.</summary>
enum Paving { Slabs, Sand, Cobbles, Planks, Ice, Scales, Diamonds, Comb, Hewn, Steps, Parquet, Knit }

/// <summary>Colours, light and matter of a chapter's rooms: a text file of content/themes, on top of "court"; a second name, behind a space, is a file on top of that.</summary>
sealed class Theme
{
    static readonly Dictionary<string, Theme> known = [];
    readonly Dictionary<string, Vector3> values;

    Theme() => values = [];
    Theme(Theme below) => (values, Props, Floor, Wall, Land, Bit, Block, Afloat) = (new(below.values), below.Props, below.Floor, below.Wall, below.Land, below.Bit, below.Block, below.Afloat);

    // lights are in squared space, where they add up
    public Vector3 Sun => Vector3.Normalize(this["sun"]);
    public Vector3 Key => this["sunlight"];
    public Vector3 Sky => this["skylight"];
    public Vector3 Bounce => this["bounce"];
    public Vector3 Rim => this["rim"];
    public Vector3 Lamp => this["lamplight"];
    /// <summary>What full shadow leaves of the floor's colour.</summary>
    public Vector3 Shade => this["shade"];

    /// <summary>A line "made": the floor, a part of the wall, what the land beyond is full of, what lies about at the wall's foot, what stones are here, and what floats in ponds. Nothing stands where a body is missing.</summary>
    public Paving Floor { get; private set; }
    public Body? Wall { get; private set; }
    public Body? Land { get; private set; }
    public Body? Bit { get; private set; }
    public Body? Block { get; private set; }
    public Body? Afloat { get; private set; }

    /// <summary>The bodies that stand behind the walls: a line "props" with their names.</summary>
    public Body[] Props { get; private set; } = [];

    public Vector3 this[string name] => values[name];
    public Vector3? Find(string color) => values.TryGetValue(color, out var c) ? c : null;

    public static Theme Of(string name)
    {
        if (known.TryGetValue(name, out var theme)) return theme;
        int space = name.LastIndexOf(' ');
        theme = name == "court" ? new() : new(Of(space > 0 ? name[..space] : "court"));
        foreach (string line in Resources.ReadText("themes/" + name[(space + 1)..]).Split('\n')) theme.Read(line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries));
        return known[name] = theme;
    }

    void Read(string[] words)
    {
        if (words.Length < 2 || words[0][0] == '#') return;
        if (words[0] == "props") Props = [.. words.Skip(1).Select(name => Resources.Load<Body>("prop-" + name)).OfType<Body>()];
        else if (words[0] == "made")
        {
            Floor = Enum.Parse<Paving>(words[1], ignoreCase: true);
            Body? Made(string kind, int word) => words.Length > word && words[word] != "-" ? Resources.Load<Body>(kind + words[word]) : null;
            (Wall, Land, Bit, Block, Afloat) = (Made("wall-", 2), Made("land-", 3), Made("bit-", 4), Made("block-", 5), Made("afloat-", 6));
        }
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
