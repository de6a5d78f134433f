using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;

namespace Engine;

/// <summary>What the floor is paved with, in the order of room-surface.fs.</summary>
public enum Paving { Slabs, Sand, Cobbles, Planks, Ice, Scales, Diamonds, Comb, Hewn, Steps, Parquet, Knit }

/// <summary>Colours, light and matter of a chapter's rooms: a text file of content/themes, on top of "court". What stands below a line "from 6" changes in the sixth room.</summary>
public sealed class Theme
{
    static readonly Dictionary<(string Name, int Room, string Dress), Theme> known = [];
    readonly Dictionary<string, Vector3> values;

    Theme() => values = [];
    Theme(Theme below) => (values, Props, Air, Floor, Wall, Land, Bit, Block, Afloat) = (new(below.values), below.Props, below.Air, below.Floor, below.Wall, below.Land, below.Bit, below.Block, below.Afloat);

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

    /// <summary>What blows and falls in the room: a line "air" with words of Weather.</summary>
    public string[] Air { get; private set; } = [];

    public Vector3 this[string name] => values[name];
    public Vector3? Find(string color) => values.TryGetValue(color, out var c) ? c : null;

    /// <param name="dress">Another file on top: what an occasion brings along.</param>
    public static Theme Of(string name, int room = 0, string dress = "")
    {
        if (known.TryGetValue((name, room, dress), out var theme)) return theme;
        var below = dress != "" ? Of(name, room) : room > 0 ? Of(name, room - 1) : name != "court" ? Of("court") : new();
        theme = new(below);
        bool changes = dress != "" ? theme.Read(dress, 0) : theme.Read(name, room);
        return known[(name, room, dress)] = changes ? theme : below;        // one for all rooms that look the same
    }

    /// <summary>Takes the lines of a room. False: it has none.</summary>
    bool Read(string file, int room)
    {
        int at = 0;
        bool any = false;
        foreach (string line in Resources.ReadText("themes/" + file).Split('\n'))
        {
            string[] words = line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length < 2 || words[0][0] == '#') continue;
            if (words[0] == "from") at = int.Parse(words[1]);
            else if (at == room)
            {
                Read(words);
                any = true;
            }
        }
        return any;
    }

    void Read(string[] words)
    {
        if (words[0] == "props") Props = [.. words.Skip(1).Select(name => Resources.Load<Body>("prop-" + name)).OfType<Body>()];
        else if (words[0] == "air") Air = words[1..];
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
