using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Reflection;
using System.Text.RegularExpressions;
using ClientLogic;
using ClientLogic.Common.ConfigBase;
using Jix.Util;
using TableTool;

namespace Compiler;

// Scripts name rows by number: attacks, monsters, effects, buffs.
static partial class TableCheck
{
    /// <summary>What a parameter's name says about its numbers.</summary>
    static readonly Dictionary<string, Type> named = new(StringComparer.OrdinalIgnoreCase)
    {
        ["weapon"] = typeof(Weapon_weapon), ["missing"] = typeof(Weapon_weapon), ["touch"] = typeof(Weapon_weapon),
        ["monster"] = typeof(Character_Char), ["callids"] = typeof(Character_Char), ["soul"] = typeof(Character_Char), ["tombstone"] = typeof(Character_Char),
        ["weapon_id"] = typeof(Weapon_weapon), ["WeaponID"] = typeof(Weapon_weapon), ["skillid"] = typeof(Skill_skill), ["debuffid"] = typeof(Buff_alone),
        ["fxId"] = typeof(Fx_fx), ["effect"] = typeof(Fx_fx), ["effectId"] = typeof(Fx_fx), ["buffId"] = typeof(Buff_alone),
    };

    /// <summary>The script of each row must be there, and whatever it names must have a row, too.</summary>
    public static void Scripts(LogicClientConfig texts, IReadOnlyDictionary<string, ConfigTable> tables, Func<string, string, bool> plays, TextNotes notes)
    {
        foreach (var (row, script, missing, own) in Scripted(texts, tables))
        {
            void Wrong(string text) => notes.Add(notes.Places[row].Path, notes.Places[row].Line, 0, text);
            if (script == null)
            {
                Wrong($"there is no script {missing}");
                continue;
            }
            if (script.IsSubclassOf(typeof(WeaponSprintBase)) && BitConverter.Int32BitsToSingle(row.ushortValues[tables["Weapon_weapon"].GetSlot("AttackSpeed")]) > .5f)
                Wrong($"a dash such as {script.Name} is cut short with a pace over .5");
            if (script.IsSubclassOf(typeof(AIBase)))
            {
                string body = texts.GetString(row.ushortValues[tables["Character_Char"].GetSlot("ModelID")]) ?? "";
                foreach (string clip in Read(script).Calls.SelectMany(c => c.To.Zip(c.Given)).Where(c => c.First is { Name: "clip", Member.Name: "Pose" }).SelectMany(c => c.Second.OfType<string>()).Distinct())
                    if (!plays(body, clip)) Wrong($"its {script.Name} plays {clip}, a clip that {body} lacks");
            }
            if (script.IsSubclassOf(typeof(AIBase)) && row.ushortValues[tables["Character_Char"].GetSlot("WeaponID")] is var weapon && Aims(script) && Jix.Util.Scripts.Find<EntityAttackBase>("EntityAttack" + weapon) == null)
                Wrong($"its {script.Name} takes aim, which attack {weapon} cannot: {string.Join(", ", Jix.Util.Scripts.Names<EntityAttackBase>().Where(n => char.IsDigit(n[^1])).Select(n => n["EntityAttack".Length..]).Order())}");
            foreach (string wrong in Settings(texts, tables, row, script)) Wrong(wrong);
            foreach (var (table, number) in Named(script, own).Distinct())
                if (!Keys(tables, table).Contains(number)) Wrong($"its {script.Name} needs row {number} of {Columns.Of(table).Table}{(table == typeof(Weapon_weapon) ? $": extra {number} …" : "")}");
        }
    }

    /// <summary>What no row names: scripts, kind by kind, and columns that the code reads and no row fills.</summary>
    public static IEnumerable<(string Kind, IEnumerable<string> Names)> Unused(string content)
    {
        var (texts, tables) = TableJobs.Read(content, new());
        var used = Scripted(texts, tables).Select(s => s.Script).OfType<Type>().ToHashSet();
        // those without a number are bases, or the code starts them itself
        IEnumerable<string> Of<T>() => Jix.Util.Scripts.Names<T>().Where(name => char.IsDigit(name[^1]) && Jix.Util.Scripts.Find<T>(name) is { } type && !IsEmpty(type) && !used.Any(type.IsAssignableFrom)).Order();
        yield return ("behaviours", Of<AIBase>());
        yield return ("patterns", Of<WeaponBase>());
        yield return ("flights", Of<BulletBase>());
        yield return ("effects", Of<SkillAloneBase>());
        yield return ("buffs", Of<BuffAloneBase>());
        var columns =
            from type in typeof(LocalBean).Assembly.GetTypes()
            where type.IsSubclassOf(typeof(LocalBean)) && !type.IsAbstract
            let row = Columns.Of(type)
            from column in row.List
            where !column.Info.Unread && column.Field != row.Key
            select (row.Table, column.Names, column.Field);
        // several tables may share a row class
        var empty = columns.GroupBy(c => c.Field).Where(same => !same.Any(c => c.Names.Any(name => Filled(texts, tables[c.Table], name))));
        yield return ("columns", empty.Select(same => $"{same.First().Table}.{same.First().Names[0]}").Distinct().Order());
    }

    /// <summary>A number that has to exist, and does nothing.</summary>
    static bool IsEmpty(Type script) => script.BaseType!.IsAbstract && script.GetMethods(BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic).Length == 0;

    static bool Filled(LogicClientConfig texts, ConfigTable table, string column) => table.ColHeader.Find(h => h.valueName == column) is { } header
        && table.data.SelectMany(r => r).Any(row => header.IsObject ? row.objectValues[header.valueIndex] != null
            : header.valueType == ConfigDataType.STRING ? Text(texts, row, header) is not ("" or "[]") : row.ushortValues[header.valueIndex] is not (0 or -1));

    /// <summary>Rows with their scripts, or the name of one that is missing. Own: how many attacks a monster has that replace those its script names.</summary>
    static IEnumerable<(RowData Row, Type? Script, string Missing, int Own)> Scripted(LogicClientConfig texts, IReadOnlyDictionary<string, ConfigTable> tables)
    {
        foreach (var (name, table) in tables)
        {
            int At(string column) => table.GetSlot(column);
            string Text(RowData row, string column) => texts.GetString(row.ushortValues[At(column)]) ?? "";
            foreach (var row in table.data.SelectMany(r => r))
                switch (name)
                {
                    case "Character_Char":
                        string behaviour = Text(row, "ActionAI") is { Length: > 0 } named ? named : "AI" + row.FirstInt;
                        if (Jix.Util.Scripts.Find<AIBase>(behaviour) is { } ai) yield return (row, ai, "", Utils.ParseStringToInt(Text(row, "OtherWeapon"))?.Length ?? 0);
                        foreach (string kind in new[] { "Soldier", "Boss", "Tower" })
                            if (Jix.Util.Scripts.Find<EntityBase>($"Entity{kind}{row.FirstInt}") is { } entity) yield return (row, entity, "", 0);
                        break;
                    case "Weapon_weapon":
                        int pattern = row.ushortValues[At("SpecialAttribute")];
                        if ((Jix.Util.Scripts.Find<WeaponBase>("Weapon" + row.FirstInt) ?? Jix.Util.Scripts.Find<WeaponBase>("Weapon" + (pattern > 0 ? pattern : row.ushortValues[At("BulletID")]))) is { } weapon)
                            yield return (row, weapon, "", 0);
                        break;
                    case "Bullet":
                        yield return (row, Jix.Util.Scripts.Find<BulletBase>(Text(row, "ScriptName")), Text(row, "ScriptName"), 0);
                        break;
                    case "Buff_alone" when row.ushortValues[At("ScriptBuffID")] is > 0 and var buff:
                        yield return (row, Jix.Util.Scripts.Find<BuffAloneBase>("BuffAlone" + buff), "BuffAlone" + buff, 0);
                        break;
                    case "Skill_skill":
                        foreach (int effect in Utils.ParseStringToInt(Text(row, "Effects")) ?? [])
                            yield return (row, Jix.Util.Scripts.Find<SkillAloneBase>("SkillAlone" + effect) ?? Jix.Util.Scripts.Find<SkillAloneBase>("SkillAlone" + effect / 10 * 10), "SkillAlone" + effect, 0);
                        break;
                }
        }
    }

    /// <summary>What a row's settings have that its script cannot read: a text for a number, or the number of a row that is not there.</summary>
    static IEnumerable<string> Settings(LogicClientConfig texts, IReadOnlyDictionary<string, ConfigTable> tables, RowData row, Type script)
    {
        bool skill = script.IsSubclassOf(typeof(SkillAloneBase));
        if (!skill && !script.IsSubclassOf(typeof(BuffAloneBase))) yield break;
        var table = tables[skill ? "Skill_skill" : "Buff_alone"];
        string Cells(string column) => Text(texts, row, table.ColHeader[table.ColHeader.FindIndex(h => h.valueName == column)]);
        string[] places = skill ? Utils.ParseStringToString(texts.GetString(row.ushortValues[table.GetSlot("Args")]) ?? "") ?? [] : [];
        var named = Written().Matches(skill ? Cells("Args") + Cells("UpArgs") : Cells("AllEffect")).Select(m => (Name: m.Groups[1].Value, Value: m.Groups[2].Value)).ToArray();
        IEnumerable<string> Values(Setting setting) => setting.Place < 0 ? named.Where(n => n.Name == setting.Name).Select(n => n.Value) : places.Skip(setting.Place).Take(1);
        string Called(Setting setting) => setting.Place < 0 ? setting.Name : $"its setting {setting.Place + 1}";

        var read = Read(script);
        foreach (var setting in read.Settings)
            foreach (string value in Values(setting))
                if (setting.Kind == typeof(int) ? !int.TryParse(value, CultureInfo.InvariantCulture, out _) : setting.Kind == typeof(float) && !float.TryParse(value, CultureInfo.InvariantCulture, out _))
                    yield return $"{Called(setting)} is {value}, but {script.Name} reads {(setting.Kind == typeof(int) ? "a whole number" : "a number")}";
        foreach (var (to, given) in read.Calls)
            for (int i = 0; i < to.Length; i++)
                if (TableCheck.named.TryGetValue(to[i].Name ?? "", out var target))
                    foreach (var setting in given[i].OfType<Setting>())
                        foreach (string value in Values(setting))
                            if (int.TryParse(value, out int id) && id > 0 && !Keys(tables, target).Contains(id)) yield return $"{Called(setting)}: {Columns.Of(target).Table} has no row {id}";
    }

    [GeneratedRegex(@"([A-Za-z_0-9]+):([^""|\]]+)")]
    private static partial Regex Written();

    static bool Aims(Type script) => Read(script).Calls.Any(c => c.To[0].Member.Name == "Special");

    static ScriptConstants Read(Type script) => numbers.TryGetValue(script, out var read) ? read : numbers[script] = new(script);

    static IEnumerable<(Type Table, int Number)> Named(Type script, int own)
    {
        if (FallsIntoAttribute.Of(script) is { } pieces) yield return (typeof(Character_Char), pieces.Monster);
        foreach (var (to, given) in Read(script).Calls)
            for (int i = 0; i < to.Length; i++)
                if (named.TryGetValue(to[i].Name ?? "", out var table) && !(to[i].Name == "missing" && to.Length == 2 && given[0].All(index => index is int at && at < own)))
                    foreach (int number in given[i].OfType<int>()) if (number > 0) yield return (table, number);
    }

    static readonly Dictionary<Type, ScriptConstants> numbers = [];
}
