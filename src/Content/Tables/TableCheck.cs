using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using ClientLogic;
using ClientLogic.Common.ConfigBase;
using TableTool;

namespace Compiler;

/// <summary>Compares the tables with the classes that read them: columns and their types, lists, and ids that one table names in another.</summary>
static partial class TableCheck
{
    public static void Run(string folder, LogicClientConfig texts, IReadOnlyDictionary<string, ConfigTable> tables, IReadOnlySet<string> templates, TextNotes notes)
    {
        foreach (var readers in typeof(LocalBean).Assembly.GetTypes().Where(t => t.IsSubclassOf(typeof(LocalBean)) && !t.IsAbstract).GroupBy(t => Columns.Of(t).Table))
        {
            if (!tables.TryGetValue(readers.Key, out var table))
            {
                notes.Add($"{folder}/{readers.Key}.txt", 1, 0, "the table is missing");
                continue;
            }
            var head = notes.Heads[table];
            var known = new HashSet<string>();
            foreach (var column in readers.SelectMany(r => Columns.Of(r).List))
                foreach (string name in column.Names)
                {
                    known.Add(name);
                    int at = table.ColHeader.FindIndex(h => h.valueName == name);
                    if (at < 0)
                    {
                        if (column.Info.Absent == null) notes.Add(head.Path, head.Line, 0, $"{readers.Key} lacks the column {name}, {column.Type}");
                    }
                    else if (table.ColHeader[at].valueType != column.Type)
                        notes.Add(head.Path, head.Line, head.Columns[at] + 1, $"{name} is {table.ColHeader[at].valueType}, but the game reads {column.Type}");
                    else
                    {
                        Cells(texts, tables, table, at, column, notes);
                        if (column.Info.Template is { } path && templates.Count > 0)
                            foreach (var row in table.data.SelectMany(r => r))
                                if (Text(texts, row, table.ColHeader[at]) is { Length: > 0 } cell && !templates.Contains(string.Format(path, cell)))
                                    notes.Add(row, at, $"{name}: there is no template {string.Format(path, cell)}");
                    }
                }
            for (int i = 0; i < table.ColHeader.Count; i++)
                if (!known.Contains(table.ColHeader[i].valueName))
                    notes.Add(head.Path, head.Line, head.Columns[i] + 1, $"nothing reads the column {table.ColHeader[i].valueName}");
        }
    }

    /// <summary>What a chapter needs besides its own row, or players do not reach or see it.</summary>
    public static void Chapters(string content, IReadOnlyDictionary<string, ConfigTable> tables, IReadOnlySet<string> templates, TextNotes notes)
    {
        if (!tables.TryGetValue("Stage_Level_stagechapter", out var chapters) || !tables.TryGetValue("CarnivalWeeks", out var rounds)) return;
        int last = rounds.GetRow(0)?.GetInt("MaxStage", 0) ?? 0;
        string also = Path.Combine(content, "sprites/mainui/also.txt"), pictures = File.Exists(also) ? File.ReadAllText(also) : "";
        foreach (var row in chapters.data.SelectMany(r => r))
        {
            int chapter = row.FirstInt - 100;
            if (chapter > last) notes.Add(row, 0, $"no round leads to chapter {chapter}: raise MaxStage in CarnivalWeeks");
            if (!tables.TryGetValue($"Stage_Level_chapter{chapter}", out var rooms) || rooms.Count == 0) notes.Add(row, 0, $"Stage_Level_chapter{chapter} has no rooms");
            if (templates.Count > 0 && !templates.Contains($"UIPanel/MainUI/Stage/Stage{chapter:D2}")) notes.Add(row, 0, $"there is no template UIPanel/MainUI/Stage/Stage{chapter:D2}");
            if (pictures != "" && !pictures.Contains($"MainUI_Chapter{chapter:D2}", StringComparison.Ordinal)) notes.Add(row, 0, $"content/sprites/mainui/also.txt has no MainUI_Chapter{chapter:D2}");
        }
    }

    /// <summary>What one wears shows: weapons in the hand, capes on the back.</summary>
    public static void Wardrobe(IReadOnlyDictionary<string, ConfigTable> tables, IReadOnlySet<string> templates, TextNotes notes)
    {
        if (templates.Count == 0 || !tables.TryGetValue("Equip_equip", out var things)) return;
        int place = things.GetSlot("Position"), model = things.GetSlot("EquiModelID");
        foreach (var row in things.data.SelectMany(r => r))
        {
            string path = row.ushortValues[place] switch { 0 => "Game/WeaponHand/WeaponHand", 2 => "Game/Models/", _ => "" }, look = path + row.ushortValues[model];
            if (path != "" && !templates.Contains(look)) notes.Add(row, 0, $"there is no template {look}");
        }
    }

    /// <summary>Of what a weapon changes, its shots read how they jump on, come back and follow; how strong they are stands elsewhere.</summary>
    public static void Weapons(LogicClientConfig texts, IReadOnlyDictionary<string, ConfigTable> tables, TextNotes notes)
    {
        if (!tables.TryGetValue("Weapon_weapon", out var weapons)) return;
        int at = weapons.ColHeader.FindIndex(h => h.valueName == "Attributes");
        foreach (var row in weapons.data.SelectMany(r => r))
            foreach (Match change in Change().Matches(Text(texts, row, weapons.ColHeader[at])))
                if (change.Groups[1].Value is var key && !key.StartsWith("ArrowEject") && !key.StartsWith("ReboundWall") && key != "ArrowTrack")
                    notes.Add(row, at, $"Attributes: no shot reads {key}; its weapon's skill can give it to the hero");
    }

    /// <summary>Every map, layout and wave that a room may draw must be there, and everybody who stands in a layout.</summary>
    public static void Rooms(IReadOnlyDictionary<string, ConfigTable> tables, TextNotes notes)
    {
        if (!tables.TryGetValue("Scene", out var scene) || !tables.TryGetValue("LevelMap", out var maps) || !tables.TryGetValue("LevelMonster", out var layouts)) return;
        foreach (var (first, last, numbers) in new[]
        {
            ("StartMapID", "EndMapID", Numbers(maps, "MapID")),
            ("StartMonsterID", "EndMonsterID", Numbers(layouts, "MonsterID")),
            ("RanStartID", "RanEndID", Keys(tables, typeof(Level_monsterMain))),
        })
        {
            int from = scene.ColHeader.FindIndex(h => h.valueName == first), to = scene.ColHeader.FindIndex(h => h.valueName == last);
            if (from < 0 || to < 0) continue;
            foreach (var row in scene.data.SelectMany(r => r))
                for (int id = row.ushortValues[scene.ColHeader[from].valueIndex]; id > 0 && id <= row.ushortValues[scene.ColHeader[to].valueIndex]; id++)
                    if (!numbers.Contains(id)) notes.Add(row, from, $"{first}: there is no {id}");
        }
        var fighters = Keys(tables, typeof(Character_Char));
        foreach (var row in layouts.data.SelectMany(r => r))
            foreach (int cell in row.ushortValues.Skip(3).Where(c => Compiler.Rooms.IsMonster(c) && !fighters.Contains(c % Compiler.Rooms.ShieldedMonster)).Distinct())
                notes.Add(notes.Places[row].Path, notes.Places[row].Line, 0, $"there is no monster {cell}");
    }

    static HashSet<int> Numbers(ConfigTable table, string column)
    {
        int slot = table.GetSlot(column);
        return [.. table.data.SelectMany(r => r).Select(r => r.ushortValues[slot])];
    }

    static void Cells(LogicClientConfig texts, IReadOnlyDictionary<string, ConfigTable> tables, ConfigTable table, int at, Column column, TextNotes notes)
    {
        var header = table.ColHeader[at];
        var target = column.Info.Of == null ? null : Keys(tables, column.Info.Of);
        var named = column.Info.Shown ? Shown(texts, tables) : attributes;
        foreach (var row in table.data.SelectMany(r => r))
        {
            // "Tick" texts of buffs have keys of their own.
            if (header.valueType is ConfigDataType.STRING or ConfigDataType.SET && header.valueName != "AllEffect")
                foreach (Match change in Change().Matches(Text(texts, row, header)))
                {
                    string attribute = change.Groups[1].Value;
                    // a helper's card also says who comes, how long and how often
                    if (named.Contains(attribute) || attribute is "CallID" or "Time" or "Weight" or "SkillID") continue;
                    notes.Add(row, at, $"{header.valueName}: there is no attribute {attribute}{(column.Info.Shown ? " with a text Attr_… and a row of EquipAttr_Fight" : "")}");
                }
            int[] ids = [];
            if (header.valueType == ConfigDataType.SET)
                ids = [.. ((DBCKeyValue[]?)row.objectValues[header.valueIndex] ?? []).Select(e => e.IntValue)];
            else if (header.valueType == ConfigDataType.INT) ids = [row.ushortValues[header.valueIndex]];
            else if (column.Field.FieldType.IsArray && texts.GetString(row.ushortValues[header.valueIndex]) is { } list)
            {
                if (Wrong(list, column.Field.FieldType.GetElementType()!) is { } wrong) notes.Add(row, at, $"{header.valueName}: {wrong}: {list}");
                else if (column.Field.FieldType == typeof(int[])) ids = Jix.Util.Utils.ParseStringToInt(list)!;
            }
            if (column.Info.Filled && ids is [-1]) notes.Add(row, at, $"{header.valueName} needs a number");
            if (target != null)
                foreach (int id in ids)
                    if (id > 0 && !target.Contains(id)) notes.Add(row, at, $"{header.valueName}: {Columns.Of(column.Info.Of!).Table} has no row {id}");
        }
    }

    /// <summary>The attributes that players can read: with a name, a picture and a worth.</summary>
    static HashSet<string> Shown(LogicClientConfig texts, IReadOnlyDictionary<string, ConfigTable> tables)
    {
        if (!tables.TryGetValue("EquipAttr_Fight", out var worth) || !tables.TryGetValue("Language_lauguage", out var language)) return attributes;
        int name = worth.GetSlot("Attribute");
        return [.. worth.data.SelectMany(r => r).Select(row => texts.GetString(row.ushortValues[name]) ?? "").Where(one => language.dataKeyStr.Contains("Attr_" + one))];
    }

    /// <summary>Every attribute that texts such as "Attack% + 10" can change.</summary>
    static readonly HashSet<string> attributes = [.. EntityAttributeBase.Keys.Keys, .. SelfAttributeData.Keys.Keys,
        .. typeof(ConstString.GoodsType).GetFields().Select(f => (string)f.GetRawConstantValue()!)];

    /// <summary>A change that stands alone in a list or a cell; those for pets and for levels say so before a colon.</summary>
    [GeneratedRegex(@"(?<=^|[""\[])(?:Baby:|EquipBaby:|LevelUp:)?([A-Za-z_]+%?) [+-] [\d.]+(?=$|[""\]])")]
    private static partial Regex Change();

    static string Text(LogicClientConfig texts, RowData row, ValueInfo header) => header.valueType == ConfigDataType.STRING
        ? texts.GetString(row.ushortValues[header.valueIndex]) ?? ""
        : string.Concat(((DBCKeyValue[]?)row.objectValues[header.valueIndex] ?? []).Select(e => texts.GetString(e.StrValueIndex)));

    static HashSet<int> Keys(IReadOnlyDictionary<string, ConfigTable> tables, Type row) =>
        tables.TryGetValue(Columns.Of(row).Table, out var table) ? [.. table.dataKeyInt] : [];

    /// <summary>What is wrong with a list text, null when nothing is.</summary>
    static string? Wrong(string list, Type element)
    {
        if (list == "[]") return null;
        if (list.Length < 3 || list[0] != '[' || list[^1] != ']') return "a list stands in square brackets";
        if (element == typeof(string)) return list.StartsWith("[\"") && list.EndsWith("\"]") && list.Length > 4 ? null : "texts of a list stand in quotes";
        foreach (string item in list[1..^1].Split(','))
            if (element == typeof(bool) ? item is not ("true" or "false")
                : element == typeof(float) || element == typeof(double) ? !float.TryParse(item, CultureInfo.InvariantCulture, out _)
                : !int.TryParse(item, CultureInfo.InvariantCulture, out _))
                return $"\"{item}\" is no {element.Name}";
        return null;
    }
}
