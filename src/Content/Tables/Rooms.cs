using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using ClientLogic;

namespace Compiler;

/// <summary>
/// Rooms drawn as text, one character a cell. A file first says what its characters mean, "s Sprout" or "# 1001 stone"; then come the
/// pictures, each under a line "room 1001 Two Posts". A room's ground and its monsters become a map and a layout of its number;
/// a "map" has no monsters, and in a "layout" everything stands on a map of another number.
/// </summary>
static class Rooms
{
    public const int ShieldedMonster = 90000;
    const int Columns = 43, FirstMonster = 3000, LastMonster = 8999;

    /// <summary>The sizes of rooms that the game knows, by width.</summary>
    static readonly Dictionary<int, int> heights = new() { [11] = 15, [13] = 21, [15] = 25, [21] = 39, [23] = 17, [29] = 21, [35] = 21 };

    sealed record Picture(string Kind, int Id, int Line, List<(int Number, string Text)> Rows);

    public static IEnumerable<(string Table, TextTable)> Read(string[] files, IReadOnlyDictionary<string, int> monsters, TextNotes notes)
    {
        var common = new Dictionary<char, int>();
        foreach (string file in files.OrderBy(f => Path.GetFileName(f) != "legend.txt"))
        {
            var legend = new Dictionary<char, int>(common);
            var pictures = Pictures(file, legend, monsters, notes);
            foreach (char hidden in common.Keys.Where(c => IsMonster(legend[c]) && !IsMonster(common[c]))) notes.Add(file, 0, 0, $"{hidden} stands for ground in legend.txt");
            if (pictures.Count == 0) common = legend;
            var maps = new List<(int, string)>(Header("MapID"));
            var layouts = new List<(int, string)>(Header("MonsterID"));
            foreach (var picture in pictures)
            {
                if (!heights.TryGetValue(picture.Rows.FirstOrDefault().Text?.Length ?? 0, out int height) || picture.Rows.Count != height
                    || picture.Rows.Exists(r => r.Text.Length != picture.Rows[0].Text.Length))
                {
                    notes.Add(file, picture.Line, 0, $"the room is {picture.Rows.FirstOrDefault().Text?.Length} x {picture.Rows.Count}; rooms are {string.Join(", ", heights.Select(h => $"{h.Key} x {h.Value}"))}");
                    continue;
                }
                int[][] cells = [.. picture.Rows.Select(r => r.Text.Select((c, x) => Cell(file, r.Number, x, c, legend, notes)).ToArray())];
                bool layout = picture.Kind == "layout";
                if (!layout) maps.AddRange(Lines(picture, cells, c => IsMonster(c) ? 0 : c));
                if (layout || cells.Any(r => r.Any(IsMonster))) layouts.AddRange(Lines(picture, cells, c => layout || IsMonster(c) ? c : 0));
            }
            if (maps.Count > 3) yield return ("LevelMap", new(file, maps));
            if (layouts.Count > 3) yield return ("LevelMonster", new(file, layouts));
        }
    }

    public static bool IsMonster(int cell) => cell % ShieldedMonster is >= FirstMonster and <= LastMonster;

    static List<Picture> Pictures(string file, Dictionary<char, int> legend, IReadOnlyDictionary<string, int> monsters, TextNotes notes)
    {
        var pictures = new List<Picture>();
        int number = 0;
        foreach (string line in File.ReadLines(file))
        {
            number++;
            string[] words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || line.StartsWith("//")) continue;
            if (words.Length == 1 && pictures.Count > 0) pictures[^1].Rows.Add((number, words[0]));
            else if (words.Length > 1 && words[0].Length == 1 && !char.IsDigit(words[1][0]))
            {
                if (!monsters.TryGetValue(string.Join(' ', words[1..]), out int monster)) notes.Add(file, number, 3, $"there is no monster {string.Join(' ', words[1..])}");
                legend[words[0][0]] = monster;
            }
            else if (words.Length < 2 || !int.TryParse(words[1], out int id)) notes.Add(file, number, 0, "this is no line of a room, no \"room 1001 Name\", no \"s Name\"");
            else if (words[0] is "room" or "map" or "layout") pictures.Add(new(words[0], id, number, []));
            else if (words[0].Length == 1) legend[words[0][0]] = id;
            else notes.Add(file, number, 1, $"{words[0]} is neither a room, a map, a layout nor one character");
        }
        return pictures;
    }

    /// <summary>A capital without a meaning of its own is the small letter's monster with a shield.</summary>
    static int Cell(string file, int line, int column, char c, Dictionary<char, int> legend, TextNotes notes)
    {
        if (legend.TryGetValue(c, out int id)) return id;
        if (char.IsUpper(c) && legend.TryGetValue(char.ToLowerInvariant(c), out id)) return id + ShieldedMonster;
        notes.Add(file, line, column + 1, $"{c} has no meaning");
        return 0;
    }

    static IEnumerable<(int, string)> Header(string id) =>
    [
        (1, string.Join('\t', Enumerable.Repeat("INT", Columns + 3))),
        (1, $"ID\t{id}\tRow\t" + string.Join('\t', Enumerable.Range(1, Columns).Select(i => "Column" + i))),
        (1, "-"),
    ];

    /// <summary>One row a line; the cells beside the picture stay empty.</summary>
    static IEnumerable<(int, string)> Lines(Picture picture, int[][] cells, Func<int, int> keep) => cells.Select((row, y) =>
        (picture.Rows[y].Number, $"{picture.Id * 100 + y}\t{picture.Id}\t{y}\t{string.Join('\t', row.Select(keep))}{new string('\t', Columns - row.Length)}"));
}
