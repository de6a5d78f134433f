using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using ClientLogic;
using ClientLogic.Common.ConfigBase;
using TableTool;

namespace Compiler;

/// <summary>
/// Tables, texts and rooms become the table files that the game loads. They are read together, since they name one another.
/// A table is a file of content/tables, or a folder of files with one feature each.
/// </summary>
public static class TableJobs
{
    const string Target = "Android/ConfigRes/";

    public static IEnumerable<Job> Jobs(string content)
    {
        string[] sources = [.. new[] { "tables", "texts", "rooms", "monsters", "bodies", "clips" }.SelectMany(folder => Files(content, folder))];
        if (sources.Length == 0) return [];
        return [new("tables", $"{Version} {string.Join(' ', TemplateJobs.Names(content))}", sources, () => Compile(content))];
    }

    /// <summary>Changes with the classes that read rows, and with the compiler.</summary>
    public static readonly string Version = $"{typeof(LocalBean).Module.ModuleVersionId} {typeof(TableJobs).Module.ModuleVersionId}";

    // the rows of a folder stand in the order of its files, and chapter 10 comes after chapter 9
    public static string[] Files(string content, string folder) => Directory.Exists(Path.Combine(content, folder))
        ? [.. Directory.GetFiles(Path.Combine(content, folder), "*.txt", SearchOption.AllDirectories).OrderBy(f => Regex.Replace(f, @"\d+", m => m.Value.PadLeft(9, '0')), StringComparer.Ordinal)] : [];

    /// <summary>Every file of the game's tables; a mistake for each place that is wrong.</summary>
    public static IEnumerable<(string Path, byte[] Data)> Compile(string content)
    {
        var notes = new TextNotes();
        var (registry, tables) = Read(content, notes);
        if (notes.Mistakes.Count > 0)
            throw new AggregateException(notes.Mistakes.Select(m => new Mistake(m.Column > 0 && !m.Path.StartsWith(Path.Combine(content, "monsters")) ? $"{m.Path}:{m.Line}:{m.Column}" : $"{m.Path}:{m.Line}", m.Text)));

        var made = tables.ToDictionary(t => t.Key, t => (object)t.Value);
        made.Add(GameTable.Table_Config_Name, List(registry, tables.Keys));
        made.Add(GameTable.STRING_CONFIG_NAME, registry.StringDataEx);
        return made.Select(f => ($"{Target}{f.Key}.dat", ConfigSerializer.Serialize(f.Value)));
    }

    /// <summary>All tables by name, and the registry with their texts.</summary>
    public static (LogicClientConfig, SortedDictionary<string, ConfigTable>) Read(string content, TextNotes notes)
    {
        var registry = new LogicClientConfig();
        var tables = new SortedDictionary<string, ConfigTable>(StringComparer.Ordinal);
        var texts = new SortedDictionary<string, List<TextTable>>(StringComparer.Ordinal);
        foreach (string file in Files(content, "tables"))
        {
            string name = Path.GetRelativePath(Path.Combine(content, "tables"), file).Split(Path.DirectorySeparatorChar)[0];
            Add(texts, Path.GetFileNameWithoutExtension(name), new(file, TableConverter.GetLines(File.ReadAllBytes(file))));
        }
        var monsters = new Monsters(content, notes);
        foreach (var (name, table) in monsters.Tables(name => texts[name][0]).ToArray()) Add(texts, name, table);
        foreach (var (name, table) in Rooms.Read(Files(content, "rooms"), monsters.Numbers, notes)) Add(texts, name, table);
        foreach (string file in Files(content, "texts")) Add(texts, "Language_lauguage", Texts(file, TableConverter.GetLines(File.ReadAllBytes(file)), notes));
        foreach (string file in Monsters.Files(content)) Add(texts, "Language_lauguage", Texts(file, monsters.Names(file), notes));

        var constants = Rows(texts, "Const", notes).Select(cells => (Of: cells("TableName"), Name: cells("Key"), Value: new KeyNameValues(null, int.TryParse(cells("Const"), out int number) ? number : 0))).ToList();
        var rules = Rows(texts, GameTable.Table_Config_Name, notes).ToDictionary(cells => cells("Type"));
        foreach (var (name, files) in texts)
        {
            var names = new Dictionary<string, KeyNameValues>();
            foreach (var one in constants) if (one.Of == "" || one.Of.Split(' ').Contains(name)) names.TryAdd(one.Name, one.Value);
            foreach (var (monster, id) in monsters.Numbers) names.TryAdd(monster, new(null, id));
            var rule = rules.GetValueOrDefault(name, _ => "");
            if (registry.LoadTable(name, files, names, notes, rule("LineKey"), rule("RepeatKey") == "1") is { } table) tables.Add(name, table);
        }
        var templates = TemplateJobs.Names(content);
        if (templates.Count > 0) templates.UnionWith(monsters.MadeTemplates().Keys);
        TableCheck.Run(Path.Combine(content, "tables"), registry, tables, templates, notes);
        TableCheck.Chapters(content, tables, templates, notes);
        TableCheck.Wardrobe(tables, templates, notes);
        TableCheck.Rooms(tables, notes);
        TableCheck.Weapons(registry, tables, notes);
        TableCheck.Scripts(registry, tables, monsters.Plays, notes);
        Sounds(content, registry, tables, notes);
        foreach (var twice in tables.Keys.GroupBy(LogicClientConfig.LocalStringConvert).Where(g => g.Count() > 1))
            notes.Add(Path.Combine(content, "tables"), 1, 0, $"{string.Join(" and ", twice)} have the same hash: rename one");
        return (registry, tables);
    }

    /// <summary>Every sound of the table needs a recipe.</summary>
    static void Sounds(string content, LogicClientConfig registry, IReadOnlyDictionary<string, ConfigTable> tables, TextNotes notes)
    {
        if (!Directory.Exists(Path.Combine(content, "sounds")) || !tables.TryGetValue("Sound_sound", out var table)) return;
        var recipes = Compiler.Sounds.Jobs(content).Select(j => j.Name).ToHashSet();
        int path = table.ColHeader.FindIndex(h => h.valueName == "Path");
        foreach (var row in table.data.SelectMany(r => r))
            if (registry.GetString(row.ushortValues[path]) is var name && !recipes.Contains("sound " + name)) notes.Add(row, path, $"there is no sound {name}");
    }

    static void Add(IDictionary<string, List<TextTable>> texts, string name, TextTable table)
    {
        if (!texts.TryGetValue(name, out var files)) texts[name] = files = [];
        files.Add(table);
    }

    /// <summary>A table that only the compiler reads: the cells of each row by column, "" where there is none.</summary>
    static IEnumerable<Func<string, string>> Rows(SortedDictionary<string, List<TextTable>> texts, string name, TextNotes notes)
    {
        if (!texts.Remove(name, out var files)) yield break;
        new LogicClientConfig().LoadTable(name, files, null, notes);        // finds the mistakes
        foreach (var file in files)
            foreach (var (_, line) in file.Lines.Skip(3))
            {
                string[] names = file.Lines[1].Text.Split('\t'), cells = line.Split('\t');
                yield return column => cells.ElementAtOrDefault(Array.IndexOf(names, column)) ?? "";
            }
    }

    /// <summary>The list that tells the game which tables to load.</summary>
    static ConfigTable List(LogicClientConfig registry, IEnumerable<string> tables)
    {
        List<(int, string)> lines = [(1, "STRING\tBOOL\tINT"), (2, "Type\tReadPack\tStartLoad"), (3, "-"), .. tables.Select((t, i) => (i + 4, t + "\t1\t1"))];
        return registry.LoadTable(GameTable.Table_Config_Name, [new("", lines)], null, new TextNotes())!;
    }

    /// <summary>The ids of all texts, which templates name.</summary>
    public static IEnumerable<string> TextIds(string content) => Files(content, "texts").SelectMany(File.ReadLines).Select(line => line.Split('\t')[0].Replace("\\n", "\n"));

    /// <summary>A file of texts has three columns: the id, English, Chinese. "\n" begins a new line.</summary>
    static TextTable Texts(string file, IEnumerable<(int, string)> rows, TextNotes notes)
    {
        // The id comes first: by it the texts are told apart.
        var columns = Columns.Of(typeof(Language_lauguage)).List.OrderBy(c => c.Names[0] != "TID").ToArray();
        var lines = new List<(int, string)>
        {
            (1, string.Join('\t', columns.Select(c => c.Type))),
            (1, string.Join('\t', columns.Select(c => c.Names[0]))),
            (1, "-"),
        };
        foreach (var (number, text) in rows)
        {
            string[] cells = text.Replace("\\n", "\n").Split('\t');
            if (cells.Length != 3) notes.Add(file, number, 0, "a text is: id, tab, English, tab, Chinese");
            else lines.Add((number, string.Join('\t', columns.Select(c => c.Names[0] switch { "TID" => cells[0], "EN" => cells[1], "CN_s" => cells[2], _ => "" }))));
        }
        return new(file, lines);
    }
}
