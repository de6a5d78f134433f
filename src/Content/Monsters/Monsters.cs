using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using ClientLogic;
using Jix.Util;
using TableTool;

namespace Compiler;

/// <summary>
/// Monsters and pets as designers write them, "3015 cinder life=400 touch=80 Cinder 炭火灵", and below each its attacks.
/// They become rows of four tables, names in both languages, and templates. words.txt says what their words stand for.
/// </summary>
public sealed partial class Monsters
{
    /// <summary>A monster or an attack: what was typed, and what it gives for the columns of its tables.</summary>
    sealed class Entry(string file, int line, int id)
    {
        public readonly string File = file;
        public readonly int Line = line, Id = id;
        public readonly Dictionary<string, string> Cells = [];
        public readonly List<Entry> Attacks = [];
        public string English = "", Chinese = "", Words = "";

        public string Cell(string column) => Cells.GetValueOrDefault(column, "");
    }

    /// <summary>What may be typed before "=": short names of some columns, and every column under its own.</summary>
    sealed class Keys(string names, params Type[] tables)
    {
        readonly Dictionary<string, string> columns = names.Split(' ').Select(n => n.Split('=')).ToDictionary(n => n[0], n => n[1]);
        readonly HashSet<string> all = [Wide, .. tables.SelectMany(t => Columns.Of(t).List).SelectMany(c => c.Names)];

        public string? Column(string key) => columns.GetValueOrDefault(key) ?? (all.Contains(key) ? key : null);
        public string Key(string column) => columns.FirstOrDefault(c => c.Value == column).Key ?? column;
        public override string ToString() => string.Join(", ", columns.Keys);
    }

    /// <summary>No column: how wide its template is.</summary>
    const string Wide = "wide";

    static readonly Keys fighter = new("life=HP touch=BodyAttack speed=Speed hearts=HPDrop1 skin=TextureID scale=BodyScale ai=ActionAI wide=wide", typeof(Character_Char), typeof(Soldier_soldier));
    static readonly Keys attack = new("hit=Attack speed=Speed reach=Distance pace=AttackSpeed pattern=SpecialAttribute flight=ScriptName shape=ResName scale=ModelScale buff=DebuffID", typeof(Weapon_weapon));

    readonly Dictionary<string, string[]> words = [];
    readonly Dictionary<string, string[]> read = [];
    readonly List<Entry> all = [], attacks = [];
    readonly TextNotes notes;
    readonly string content;

    public Monsters(string content, TextNotes notes)
    {
        (this.content, this.notes) = (content, notes);
        foreach (string file in Files(content).OrderBy(f => Path.GetFileName(f) != "words.txt")) Read(file);
    }

    public static string[] Files(string content) => TableJobs.Files(content, "monsters");

    /// <summary>The number of a monster by its English name, for rooms and tables.</summary>
    public Dictionary<string, int> Numbers { get; } = [];

    /// <summary>The word that all of a kind share, and the name of their templates.</summary>
    static (string Word, string Template) Kind(int id) => (id / 1000) switch
    {
        2 or 1040 => ("pet", "Baby"),
        5 => ("boss", "Boss"),
        8 => ("tower", "Tower"),
        _ => ("monster", "Soldier"),
    };

    void Read(string file)
    {
        int number = 0;
        Entry? owner = null;
        foreach (string line in File.ReadLines(file))
        {
            number++;
            string[] typed = [.. line.Split(' ', StringSplitOptions.RemoveEmptyEntries).TakeWhile(w => w[0] != '#')];
            if (typed.Length == 0) continue;
            if (Path.GetFileName(file) == "words.txt") words[typed[0]] = typed[1..];
            else if (typed[0] is "attack" or "extra") ReadAttack(file, number, typed, owner);
            else if (typed.Length > 1 && int.TryParse(typed[0], out int id)) all.Add(owner = ReadFighter(file, number, id, typed));
            else notes.Add(file, number, 0, $"{typed[0]} is no monster (\"3015 cinder …\"), no attack and no extra");
        }
    }

    Entry ReadFighter(string file, int line, int id, string[] typed)
    {
        var entry = new Entry(file, line, id);
        void Wrong(string text) => notes.Add(file, line, 0, text);
        // the name begins with the first capital
        int name = Array.FindIndex(typed, 2, w => char.IsUpper(w[0]) && !w.Contains('='));
        if (name < 0) name = typed.Length;
        string kind = Kind(id).Word;
        Apply(entry, fighter, [kind, "CharID=" + id, "ModelID=" + typed[1], .. typed[2..name].OrderBy(w => w.Contains('='))]);
        entry.Words = string.Join(' ', typed[2..name].Where(w => !w.Contains('=')));
        if (char.IsDigit(entry.Cell("ActionAI").FirstOrDefault())) entry.Cells["ActionAI"] = "AI" + entry.Cells["ActionAI"];

        string text = string.Join(' ', typed[name..]);
        int chinese = text.AsSpan().IndexOfAnyInRange('\u2e80', '\uffef');
        if (chinese > 0) (entry.English, entry.Chinese) = (text[..chinese].Trim(), text[chinese..]);
        else Wrong($"{(text == "" ? typed[1] : text)} has no name in Chinese: English first, then Chinese");
        if (entry.English != "" && !Numbers.TryAdd(entry.English, id)) Wrong($"{entry.English} is also the name of {Numbers[entry.English]}");

        if (!entry.Cells.ContainsKey("HP")) Wrong("life= is missing");
        string behaviour = entry.Cell("ActionAI") is { Length: > 0 } own ? own : "AI" + id;
        if (kind != "pet" && Scripts.Find<AIBase>(behaviour) == null) Wrong($"there is no behaviour {behaviour}: write the class, or take another's with ai=");
        if (Body(typed[1]) is not { } body) Wrong($"there is no body {typed[1]}");
        else if (entry.Cell("TextureID") is { Length: > 0 } skin && !body.Any(l => l.StartsWith($"skin {skin} ") || skin == "dream" && (l.StartsWith("eyes ") || l.Contains("=lid ")))) Wrong($"the body {typed[1]} has no skin {skin}");
        return entry;
    }

    /// <summary>Whether a body has a clip, of its own or of its kind.</summary>
    public bool Plays(string body, string clip)
    {
        for (var lines = Body(body) ?? []; ;)
        {
            if (lines.Any(l => l.StartsWith($"clip {clip} ") || l == $"clip {clip}")) return true;
            string kind = lines.FirstOrDefault(l => l.StartsWith("kind "))?.Split(' ', StringSplitOptions.RemoveEmptyEntries)[1] ?? "base";
            if (lines == Lines("clips", "base") || Lines("clips", kind) is not { } next) return false;
            lines = next;
        }
    }

    string[]? Body(string name) => Lines("bodies", name);

    /// <summary>The lines of a body or of a kind's clips, null when there is no such file.</summary>
    string[]? Lines(string folder, string name)
    {
        string file = Path.Combine(content, folder, name + ".txt");
        return read.TryGetValue(file, out var lines) ? lines : File.Exists(file) ? read[file] = File.ReadAllLines(file) : null;
    }

    /// <summary>"attack hot hit=70" is the monster's own; its number is the monster's with a digit, or is typed first. A number alone is an attack that stands elsewhere.</summary>
    void ReadAttack(string file, int line, string[] typed, Entry? owner)
    {
        void Wrong(string text) => notes.Add(file, line, 0, text);
        int first = 1, id = 0;
        if (typed.Length > 1 && int.TryParse(typed[1], out id)) first = 2;
        else if (owner != null && typed[0] == "attack") id = owner.Id * 10 + owner.Attacks.Count;
        if (typed[0] == "extra" && first == 1) Wrong("an extra attack needs a number: the one that its class names");
        else if (typed[0] == "attack" && owner == null) Wrong("whose attack is it? No monster stands above");
        else
        {
            var entry = new Entry(file, line, id);
            if (typed[0] == "attack") owner!.Attacks.Add(entry);
            if (typed.Length == first) return;
            Apply(entry, attack, ["attack", "WeaponID=" + id, "BulletID=" + id]);
            if (owner != null && Kind(owner.Id).Word == "boss") Apply(entry, attack, ["ends"]);
            // what does not fly lasts for a time, not for a way
            if (typed.Any(w => w is "speed=0" or "speed=1")) Apply(entry, attack, [typed.Any(w => w.StartsWith("flight=") && Scripts.Find<Bullet1024>(w[7..]) != null) ? "beam" : "strike"]);
            Apply(entry, attack, [.. typed[first..].OrderBy(w => w.Contains('='))]);
            if (!entry.Cells.ContainsKey("ModelID")) Wrong("how does it look? hot, venom, frost or gold");
            if (entry.Cells.Remove("SpecialAttribute", out string? pattern))
            {
                if (Scripts.Find<WeaponBase>("Weapon" + pattern) == null) Wrong($"there is no pattern Weapon{pattern}");
                if (Scripts.Find<WeaponBase>("Weapon" + id) != null) Wrong($"attack {id} has a pattern of its own, Weapon{id}: give it another number");
                // the number of its bullet names a flight, too: who has one of its own names the pattern apart
                entry.Cells[entry.Cells.ContainsKey("ScriptName") ? "SpecialAttribute" : "BulletID"] = pattern;
            }
            if (entry.Cell("ScriptName") is { Length: > 0 } flight && Scripts.Find<BulletBase>(flight) == null) Wrong($"there is no flight {flight}");
            attacks.Add(entry);
        }
    }

    void Apply(Entry entry, Keys keys, string[] typed)
    {
        foreach (string word in typed)
            if (word.Split('=', 2) is [var key, var value])
            {
                if (keys.Column(key) is { } column) entry.Cells[column] = value;
                else notes.Add(entry.File, entry.Line, 0, $"{key} is none of {keys}");
            }
            else if (words.TryGetValue(word, out string[]? meaning)) Apply(entry, keys, meaning);
            else notes.Add(entry.File, entry.Line, 0, $"{word} is no word of words.txt; a name begins with a capital");
    }
}
