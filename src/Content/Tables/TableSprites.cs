using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace Compiler;

/// <summary>Tables name sprites by text; here is checked that they are drawn.</summary>
public static class TableSprites
{
    /// <summary>Table, column, and the atlas that the game takes the sprite from.</summary>
    static readonly (string Table, string Column, string Atlas)[] columns =
    [
        ("Skill_skill", "SkillIcon", "skillicon"), ("Equip_equip", "EquipIcon", "equips"), ("RoomConfig", "Icon", "uicommon"),
        ("God_Wish", "Icon", "uicommon"), ("God_Spring", "Icon", "uicommon"),
    ];

    public static IEnumerable<Job> Jobs(string content)
    {
        foreach (var (table, column, atlas) in columns)
        {
            string place = Path.Combine(content, "tables", table);
            string[] files = Directory.Exists(place) ? Directory.GetFiles(place, "*.txt") : File.Exists(place + ".txt") ? [place + ".txt"] : [];
            var names = Atlases.Sprites(Path.Combine(content, "sprites", atlas)).Select(s => s.Name).ToHashSet(StringComparer.OrdinalIgnoreCase);
            yield return new($"sprites of {table}", string.Join(' ', names.Order(StringComparer.Ordinal)), files, () =>
            {
                var mistakes = files.SelectMany(file => Cells(file, column).Where(c => c.Text is not ("" or "0" or "-1") && !names.Contains(c.Text))
                    .Select(c => new Mistake(file, c.Line, $"{column}: there is no {c.Text} in content/sprites/{atlas}"))).ToList();
                return mistakes.Count > 0 ? throw new AggregateException(mistakes) : [];
            });
        }
    }

    /// <summary>The cells of a column; types, names and a remark stand above them.</summary>
    static IEnumerable<(int Line, string Text)> Cells(string file, string column)
    {
        string[] lines = File.ReadAllLines(file);
        int at = lines.Length > 1 ? Array.IndexOf(lines[1].Split('\t'), column) : -1;
        for (int i = 3; at >= 0 && i < lines.Length; i++)
            if (lines[i].Split('\t') is var cells && cells.Length > at) yield return (i + 1, cells[at]);
    }
}
