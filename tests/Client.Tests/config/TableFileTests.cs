using System;
using System.Formats.Nrbf;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using ClientLogic;
using ClientLogic.Common.ConfigBase;
using Compiler;
using CsCheck;

public sealed class TableFileTests : IDisposable
{
    readonly string root = Directory.CreateTempSubdirectory("tables").FullName;
    readonly Errors errors = new();

    public void Dispose()
    {
        errors.Dispose();
        Directory.Delete(root, true);
    }

    /// <summary>The game's content with one place changed: what the compiler says about it.</summary>
    string[] Mistakes(string file, string old, string changed)
    {
        foreach (string from in new[] { "tables", "texts", "rooms", "monsters", "bodies", "clips", "sounds", "music" }.SelectMany(f => Directory.GetFiles(Path.Combine(Project.Source, f), "*", SearchOption.AllDirectories)).Append(Path.Combine(Project.Source, "instruments.txt")))
        {
            string to = Path.Combine(root, Path.GetRelativePath(Project.Source, from));
            Directory.CreateDirectory(Path.GetDirectoryName(to)!);
            File.Copy(from, to, true);
        }
        string path = Path.Combine(root, file), text = File.ReadAllText(path);
        Assert.Contains(old, text);
        if (changed == "") File.Delete(path);
        else File.WriteAllText(path, text[..text.IndexOf(old)] + changed + text[(text.IndexOf(old) + old.Length)..]);
        var found = Build.Run([TableJobs.Jobs], root, Path.Combine(root, "built")).Mistakes;
        return [.. found.Select(m => m.Replace(root + Path.DirectorySeparatorChar, ""))];
    }

    [Theory]
    [InlineData("tables/Exp_exp.txt", "\t100", "\tmany", "Exp_exp.txt:4:3: Exp: \"many\" is no INT")]
    [InlineData("tables/Exp_exp.txt", "INT\tSTRING", "INT\tint", "Exp_exp.txt:1:2: int is no type of a column")]
    [InlineData("tables/Exp_exp.txt", "\tNotes", "\tExp", "there are two columns Exp")]
    [InlineData("tables/Exp_exp.txt", "INT\tSTRING\tINT", "INT\tSTRING\tFLOAT", "Exp_exp.txt:2:3: Exp is FLOAT, but the game reads INT")]
    [InlineData("tables/Exp_exp.txt", "\tExp\n", "\tExpp\n", "Exp_exp lacks the column Exp, INT")]
    [InlineData("tables/Exp_exp.txt", "\tNotes", "\tNote", "Exp_exp.txt:2:2: nothing reads the column Note")]
    [InlineData("tables/Exp_exp.txt", "\n2\t\t200", "\n1\t\t200", "Exp_exp.txt:5:1: key 1 is already in tables/Exp_exp.txt:4")]
    [InlineData("tables/Exp_exp.txt", "\n2\t\t200", "\n2\t200", "Exp_exp.txt:5:2: 2 cells, but 3 columns")]
    [InlineData("tables/Exp_exp.txt", "LevelID", "", "Exp_exp.txt:1: the table is missing")]
    [InlineData("tables/Skill_slotfirst.txt", "\n10102", "\n99", "Skill_slotfirst.txt:5:1: SkillID: Skill_slotin has no row 99")]
    [InlineData("tables/Room_eventdemontext2skill/bargain.txt", "[1,2,3,4,5,6]", "[1,7]", "Loses: Room_eventdemontext2lose has no row 7")]
    [InlineData("tables/Room_eventdemontext2skill/bargain.txt", "[1,2,3,4,5,6]", "[1,,1]", "Loses: \"\" is no Int32: [1,,1]")]
    [InlineData("tables/Goods_food.txt", "[\"HPRecover% + 8\"]", "[HPRecover% + 8]", "Values: texts of a list stand in quotes")]
    [InlineData("tables/Goods_food.txt", "HPRecover% + 8", "HPRecovr% + 8", "Goods_food.txt:4:5: Values: there is no attribute HPRecovr%")]
    [InlineData("tables/Sound_sound/music.txt", "music/camp", "music/kamp", "there is no sound music/kamp")]
    [InlineData("tables/RoomConfig/doors.txt", "2101(10,1)", "2101(ten,1)", " is no SET")]
    [InlineData("tables/Scene/chapter3.txt", "\t2021\t", "\t2921\t", "RoomConfig has no row 2921")]
    [InlineData("texts/rooms.txt", "\tBargain", " Bargain", "a text is: id, tab, English, tab, Chinese")]
    [InlineData("texts/rooms.txt", "Chapter_HeroMode", "God_1", "key God_1 is already in texts/rooms.txt:1")]
    [InlineData("rooms/chapter1.txt", "room 1001 Two", "room 1101 Two", "StartMapID: there is no 1001")]
    [InlineData("rooms/legend.txt", "s Sprout", "s 3999", "chapter1.txt:7: there is no monster 3999")]
    [InlineData("rooms/legend.txt", "s Sprout", "s Spruot", "there is no monster Spruot")]
    [InlineData("monsters/chapter1.txt", "  attack 30030\n", "  attack 30031\n", "chapter1.txt:7: WeaponID: Weapon_weapon has no row 30031")]
    [InlineData("monsters/chapter1.txt", "3014 thornhog ", "3014 thornhog ai=3017 ", "its AI3017 takes aim, which attack 0 cannot: ")]
    [InlineData("monsters/chapter11.txt", "extra 5113", "extra 5199", "its AI5208 needs row 5113 of Weapon_weapon")]
    [InlineData("tables/Skill_skill/marks.txt", "bulletid:8027", "bulletid:8073", "bulletid: Weapon_weapon has no row 8073")]
    [InlineData("tables/Skill_skill/marks.txt", "delaytime:3", "delaytime:2.5", "delaytime is 2.5, but SkillAlone9001002 reads a whole number")]
    [InlineData("tables/Skill_skill/road.txt", "debuffid:10513", "debuffid:10512", "debuffid: Buff_alone has no row 10512")]
    [InlineData("tables/Skill_skill/road.txt", "[\"10107\"]", "[\"10100\"]", "its setting 1: Buff_alone has no row 10100")]
    [InlineData("tables/Buff_alone/cards.txt", "buffid:10614", "buffid:10620", "buffid: Buff_alone has no row 10620")]
    [InlineData("tables/Weapon_weapon/bargain.txt", "[]\t-1", "[\"Attack% + 10\"]\t-1", "Attributes: no shot reads Attack%")]
    [InlineData("rooms/chapter1.txt", "..s..s..s..", "..s..s..%..", "chapter1.txt:7:9: % has no meaning")]
    [InlineData("rooms/chapter1.txt", "..s..s..s..", "..s..s..s.", "chapter1.txt:5: the room is 11 x 15")]
    public void AMistakeIsToldWithItsPlace(string file, string old, string changed, string expected) =>
        Assert.Contains(Mistakes(file, old, changed), m => m.Contains(expected));

    /// <summary>Texts that only code names: a missing one shows its id, and perhaps late in the game.</summary>
    [Fact]
    public void WhatCodeTellsIsThere()
    {
        var told = Directory.GetFiles(Path.Combine(Project.Source, "../src/Client"), "*.cs", SearchOption.AllDirectories)
            .SelectMany(file => Regex.Matches(File.ReadAllText(file), @"\bTell\(""([^""]+)""[,)]")).Select(m => Regex.Unescape(m.Groups[1].Value));
        Assert.Empty(told.Except(TableJobs.TextIds(Project.Source)));
    }

    /// <summary>Cells of every type with random texts, in a table of one row.</summary>
    [Fact]
    public void NoTextBreaksTheCompiler()
    {
        string[] types = ["INT", "FLOAT", "BYTE", "STRING", "SET", "ARRAYINT", "ARRAYBYTE", "ARRAYUINT16"];
        Gen.Char["()[]{}=;,|#\"\\n -.0123456789ae\t\n；，\u00A0"].Array[0, 24].Select(c => new string(c)).Array[8].Sample(cells =>
        {
            var lines = TableConverter.GetLines(System.Text.Encoding.UTF8.GetBytes(
                $"INT\t{string.Join('\t', types)}\r\nID\t{string.Join('\t', types)}\r\nnotes\r\n1\t{string.Join('\t', cells)}"));
            new LogicClientConfig().LoadTable("Random", [new("", lines)], null, new TextNotes());
        });
    }

    [Fact]
    public void NoDamageBreaksTheReader()
    {
        byte[] file = GameTables.Files["RoomConfig"];
        Gen.Select(Gen.Int[0, file.Length - 1], Gen.Byte, Gen.Int[0, file.Length]).Sample((at, value, length) =>
        {
            byte[] damaged = file[..length];
            if (at < length) damaged[at] = value;
            ConfigSerializer.Instance.DeserializeObject(damaged);
        });
    }

    [Fact]
    public void TheFilesAreCommonObjectStreams()
    {
        foreach (var (name, data) in GameTables.Files)
        {
            var root = (ClassRecord)NrbfDecoder.Decode(new MemoryStream(data));
            if (name == "StringData") Assert.Equal("System.Collections.Generic.Dictionary`2", root.TypeName.FullName.Split('[')[0]);
            else Assert.Equal(("ClientLogic.Common.ConfigBase.ConfigTable", name), (root.TypeName.FullName, root.GetString("name")));
        }
        var keys = ((ClassRecord)NrbfDecoder.Decode(new MemoryStream(GameTables.Files["Exp_exp"]))).GetClassRecord("dataKeyInt")!;
        Assert.Equal(Enumerable.Range(1, 11), ((SZArrayRecord<int>)keys.GetArrayRecord("_items")!).GetArray().Take(keys.GetInt32("_size")));
    }
}
