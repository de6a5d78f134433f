using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Text;
using ClientLogic;
using Engine;
using Jix.Util;

namespace Compiler;

// What the game reads: rows, names and templates.
public sealed partial class Monsters
{
    /// <summary>The rows, in the columns that the tables' own files have.</summary>
    public IEnumerable<(string Table, TextTable Rows)> Tables(Func<string, TextTable> head)
    {
        foreach (var m in all)
        {
            if (m.Attacks.Count > 0) m.Cells.TryAdd("WeaponID", m.Attacks[0].Id.ToString());
            if (m.Attacks.Count > 1) m.Cells["OtherWeapon"] = $"[{string.Join(',', m.Attacks.Skip(1).Select(a => a.Id))}]";
            m.Cells.TryAdd("Attackrangetype", m.Attacks.Count > 0 ? "2" : "1");
            m.Cells["Notes"] = m.English;
        }
        // a flight belongs to the number of a bullet: whoever takes it as a pattern flies so, too
        foreach (var own in attacks.Where(a => a.Cells.ContainsKey("ScriptName")))
            foreach (var other in attacks.Where(a => a.Cell("BulletID") == own.Cell("BulletID") && a.Cell("ScriptName") != own.Cell("ScriptName")))
                notes.Add(own.File, own.Line, 0, $"the shots of attack {other.Id}, {other.File}:{other.Line}, have pattern {own.Id} and would fly like these: give this one another number");

        foreach (var (table, rows) in new (string, IEnumerable<Entry>)[]
        {
            ("Character_Char", all),
            ("Soldier_soldier", all.Where(m => Kind(m.Id).Word != "pet")),
            ("Weapon_weapon", attacks),
            ("Bullet", attacks.Where(a => a.Cells.ContainsKey("ScriptName")).Select(Flight)),
        })
            foreach (var file in rows.GroupBy(r => r.File)) yield return (table, Rows(head(table), file.Key, file));
    }

    static Entry Flight(Entry attack)
    {
        var flight = new Entry(attack.File, attack.Line, attack.Id);
        foreach (var (column, cell) in new[] { ("ID", attack.Cell("BulletID")), ("Ballistic", attack.Cells.GetValueOrDefault("Ballistic", "-1")), ("CurveID", "-1"), ("ScriptName", attack.Cell("ScriptName")), ("ResName", attack.Cell("ResName")) })
            flight.Cells[column] = cell;
        return flight;
    }

    TextTable Rows(TextTable head, string file, IEnumerable<Entry> entries)
    {
        string[] types = head.Lines[0].Text.Split('\t'), names = head.Lines[1].Text.Split('\t');
        return new(file, [.. head.Lines.Take(3), .. entries.Select(e => (e.Line, string.Join('\t', names.Select((name, i) => Cell(e, name, types[i])))))]);
    }

    string Cell(Entry entry, string column, string type)
    {
        if (!entry.Cells.TryGetValue(column, out string? cell)) return type == "STRING" ? "" : "0";
        if (type == "STRING" || double.TryParse(cell, CultureInfo.InvariantCulture, out _)) return cell;
        notes.Add(entry.File, entry.Line, 0, $"{(entry.Cells.ContainsKey("CharID") ? fighter : attack).Key(column)}: {cell} is no number");
        return "0";
    }

    /// <summary>The names of a file's monsters, as lines of a file of texts.</summary>
    public IEnumerable<(int Line, string Text)> Names(string file) =>
        all.Where(m => m.File == file).Select(m => (m.Line, $"{(Kind(m.Id).Word == "pet" ? "宠物名称" : "怪物名称")}{m.Id}\t{m.English}\t{m.Chinese}"));

    /// <summary>The templates that are all alike. One that somebody has written himself wins.</summary>
    public static IEnumerable<Job> Templates(string content)
    {
        string[] files = Files(content);
        if (files.Length == 0) yield break;
        var written = TemplateJobs.Names(content);
        yield return new("templates of monsters", $"{TableJobs.Version} {string.Join(' ', written)}", files, () => new Monsters(content, new()).MadeTemplates()
            .Where(t => !written.Contains(t.Key))
            .Select(t => (Package.File(t.Key, Package.Template), Encoding.UTF8.GetBytes(t.Value.Insert("<Node".Length, $" name=\"{Path.GetFileName(t.Key)}\"") + "\n"))));
    }

    public SortedDictionary<string, string> MadeTemplates()
    {
        var made = new SortedDictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        foreach (var m in all)
        {
            string kind = Kind(m.Id).Template, script = $"Entity{kind}{m.Id}", body = m.Cell("ModelID");
            if (Scripts.Find<EntityBase>(script) == null) script = kind switch { "Baby" => "", "Boss" => "EntityBossBase", _ => "EntityMonsterBase" };
            string parts = (script == "" ? "" : $"<{script}/>") + (m.Cells.TryGetValue(Wide, out string? wide) ? $"<CapsuleCollider radius=\"{wide}\"/>" : "");
            made[$"Game/{kind}/{kind}Node{m.Id}"] = $"<Node base=\"Game/{(kind == "Tower" ? "Soldier/Soldier" : $"{kind}/{kind}")}\"{(parts == "" ? "/>" : $">{parts}</Node>")}";
            made["Game/Models/" + body] = $"<Node base=\"Game/Models/Body\"><Node name=\"Body\"><BodyRenderer body=\"{body}\"/></Node></Node>";
        }
        return made;
    }

    /// <summary>For whoever balances: monsters side by side, those of a file, or with a word, a body or a part of their name.</summary>
    public static void Print(string content, string word)
    {
        var monsters = new Monsters(content, new());
        string Of(Entry e, string column) => e.Cells.GetValueOrDefault(column, "0");
        string Pattern(Entry a) => a.Cells.GetValueOrDefault("SpecialAttribute") ?? (a.Cell("BulletID") == a.Id.ToString() ? "" : a.Cell("BulletID"));
        Console.WriteLine($"{"",-23} {"life",5} {"touch",5} {"speed",5} {"hearts",6}   {"look",-6}{"hit",4}{"speed",6}{"reach",6}{"pace",5}  pattern flight");
        foreach (var m in monsters.all.Where(m => Path.GetFileNameWithoutExtension(m.File) == word || m.English.Contains(word) || m.Words.Split(' ').Contains(word) || m.Cell("ModelID") == word))
        {
            var attacks = m.Attacks.Select(a => a.Cells.Count > 0 ? a : monsters.attacks.Find(x => x.Id == a.Id) ?? a)
                .Select(a => $"{Of(a, "ModelID"),-6}{Of(a, "Attack"),4}{Of(a, "Speed"),6}{Of(a, "Distance"),6}{Of(a, "AttackSpeed"),5}  {Pattern(a),-7} {a.Cell("ScriptName")}".TrimEnd());
            Console.WriteLine($"{m.Id,-4} {m.English,-18} {Of(m, "HP"),5} {Of(m, "BodyAttack"),5} {Of(m, "Speed"),5} {Of(m, "HPDrop1"),6}   "
                + string.Join("\n" + new string(' ', 51), attacks.DefaultIfEmpty(m.Words)).TrimEnd());
        }
        int Free(int from) => Enumerable.Range(from, 1000).First(id => !monsters.all.Exists(m => m.Id >= id && m.Id < from + 1000));
        Console.WriteLine($"free from: monsters {Free(3000)}, bosses {Free(5000)}, towers {Free(8000)}, pets {Free(2000)}");
    }
}
