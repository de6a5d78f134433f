using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Assets.Scripts.Utility;
using GameFormatters;
using Utility;

/// <summary>Texts that are cut, and objects that become texts and files.</summary>
public sealed class TextTests : IDisposable
{
    readonly Errors errors = new();
    readonly string folder = Directory.CreateTempSubdirectory("texts").FullName;

    public void Dispose()
    {
        errors.Dispose();
        Directory.Delete(folder, true);
    }

    [Fact]
    public void TextsAreCut()
    {
        Assert.Equal(["a#b", "d"], StringToolkit.Split("a#b,#c,d", StringToolkit.separator2));
        Assert.Equal(["a"], StringToolkit.Split("a,,b", StringToolkit.separator2));
        Assert.Equal(["x\r", "y"], StringToolkit.SplitByLine("x\r\ny"));
        Assert.Equal("k=w", string.Join(' ', StringToolkit.SplitDictionary(" k = v\nk=w\n#c=d")!.Select(one => one.Key + "=" + one.Value)));
        Assert.Equal(["a", ""], StringToolkit.SplitArray("a,//b,,#c", StringToolkit.separator2)!);
        Assert.Equal(["a b", "c"], StringToolkit.SplitConfigs("a\t\tb\n#x\nc")!.Select(row => string.Join(' ', row)));
        Assert.Equal([("B", "bold"), ("I", "so")], StringToolkit.ParseSymbol("x[B]bold[/]y[?][I]so[/]", ["B", "I"]));
        Assert.Equal([("", "plain [B]")], StringToolkit.ParseSymbol("plain [B]", ["B"]));
        (string Text, bool Letter, bool GB, bool GBK, bool Big5)[] cases = [("中", true, true, true, true), ("a", false, false, false, false), ("鎔", true, false, true, true), ("ß", false, false, false, false)];
        foreach (var one in cases) Assert.Equal(one, (one.Text, StringToolkit.IsChineseLetter(one.Text, 0), StringToolkit.IsGBCode(one.Text), StringToolkit.IsGBKCode(one.Text), StringToolkit.IsBig5Code(one.Text)));
        Assert.True(StringToolkit.IsOnlyContainsChinese("中文") && !StringToolkit.IsOnlyContainsChinese("中x") && StringToolkit.WordsIScn("x中") && !StringToolkit.IsChina("x"));

        string file = Path.Combine(folder, "table.txt");
        File.WriteAllText(file, "id\tname\r\n#note\r\n\r\n1\t中\r\n", System.Text.Encoding.Unicode);
        TxtBuilder.Load(file, true);
        TxtBuilder.Export();
        Assert.Equal("id\tname\t|1\t中\t|", File.ReadAllText(file).ReplaceLineEndings("|"));
        Assert.Equal(0xFF, File.ReadAllBytes(file)[0]);
    }

    public sealed class Hut : XmlDataItem { public string Name = ""; }

    [Fact]
    public void ObjectsGoIntoTextsAndFiles()
    {
        string file = Path.Combine(folder, "huts.xml");
        List<Hut> huts = [new() { ID = 1, Name = "wood" }, new() { ID = 2, Name = "stone" }], read = [new()];
        XmlSaveLoad.LoadXmlList(file, read);
        Assert.Empty(read);
        XmlSaveLoad.SaveXmlList(file, huts, hut => hut.ID != 2);
        Assert.False(File.Exists(file));
        XmlSaveLoad.SaveXmlList(file, huts);
        XmlSaveLoad.SaveXmlList(file, [new Hut { ID = 2, Name = "brick" }]);
        XmlSaveLoad.LoadXmlList(file, read);
        Assert.Equal("wood brick", string.Join(' ', read.Select(hut => hut.Name)));
        File.WriteAllText(file, "<cut");
        XmlSaveLoad.SaveXmlList(file, huts);
        Assert.Equal("<cut", File.ReadAllText(file + ".bad"));
        Assert.Equal("wood", XmlSaveLoad.ConvertTo([huts[0], huts[1], new() { ID = 1 }])[1].Name);

        Assert.Equal("stone", SDerializeToolkit.DeserializeStringToObject<Hut>(SDerializeToolkit.SerializeToString(huts[1]))!.Name);
        SDerializeToolkit.SerializeToFile(file, huts[0]);
        Assert.Equal("wood", SDerializeToolkit.DeserializeToObject<Hut>(file)!.Name);
        Assert.Equal("SerializeToFile error : none", Assert.Throws<ArgumentException>(() => SDerializeToolkit.DeserializeToObject<Hut>("none")).Message);

        var map = new SerializableDictionaryInt { { 1, 10 }, { 2, 20 } };
        map.Insert(0, 5, 50);
        map[7] = 70;
        Assert.Equal((1, 0, 0), (map.Remove(1), map[1], map[7]));
        Assert.Equal("5:50 2:20", string.Join(' ', map.Select(one => $"{one.Key}:{one.Value}")));
        Assert.Equal("5 is contains!", Assert.Throws<ArgumentException>(() => map.Add(5, 1)).Message);
    }
}
