using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using ClientLogic;
using Compiler;

public sealed class BuildTests : IDisposable
{
    const string Square = "<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"8\" height=\"8\"><rect width=\"8\" height=\"8\" fill=\"red\"/></svg>";

    readonly string root = Directory.CreateTempSubdirectory("content").FullName;
    string Content => Path.Combine(root, "content");
    string Target => Path.Combine(root, "build");

    public BuildTests()
    {
        foreach (string folder in new[] { "sprites/signs", "sounds", "music", "clips", "bodies", "templates", "tables", "themes" }) Directory.CreateDirectory(Path.Combine(Content, folder));
        Put("sprites/signs/square.svg", Square);
        Put("instruments.txt", "instrument block\n  bar modes 1,2 ring 60\n");
        Put("palette.txt", "");
        Put("clips/base.txt", "");
        Put("styles.txt", "body size=24\n");
        Put("themes/court.txt", "wall #D0B48C\n");
        Put("sounds/ui.txt", "family touch loud -28\nsound press\n  block 400 ring 50\n");
    }

    public void Dispose() => Directory.Delete(root, true);

    void Put(string file, string text) => File.WriteAllText(Path.Combine(Content, file), text);
    (int Ran, List<string> Mistakes) Run(string? content = null) => Build.Run([Atlases.Jobs, Sounds.Jobs, WorldJobs.Bodies, TemplateJobs.Jobs, TableSprites.Jobs, Copies.Jobs], content ?? Content, Target);

    [Theory]
    [InlineData("sprites/signs/bad.svg", "<svg width=\"8\" height=\"8\">\n<rect>\n</svg>", 3, "rect")]
    [InlineData("sprites/signs/bad.svg", "<svg width=\"8\" height=\"8\">\n<rect fill=\"url(#gone)\"/></svg>", 2, "gone")]
    [InlineData("sprites/signs/bad.svg", "<svg width=\"8\" height=\"8\" data-slice=\"5 0 5 0\"/>", 1, "data-slice")]
    [InlineData("sprites/signs/also.txt", "\nstar icons/star", 2, "icons/star.svg for 'star'")]
    [InlineData("sprites/signs/also.txt", "SQUARE signs/square", 1, "already has a sprite 'SQUARE'")]
    [InlineData("sounds/bad.txt", "family touch\nsound press\n  blok 400", 3, "blok")]
    [InlineData("sounds/bad.txt", "family touch\nsound press\n  block 400 loudness 3", 3, "loudness")]
    [InlineData("sounds/bad.txt", "sound press\n  block 400", 1, "no family above")]
    [InlineData("music/bad.txt", "", 1, "begins with its head")]
    [InlineData("music/bad.txt", "piece x key D major\nvoice a block 4\npart A\n  b 1234\nsong A", 4, "no voice called 'b'")]
    [InlineData("music/bad.txt", "piece x key D major\nvoice a block 4\npart A\n  a 12z4\nsong A", 4, "unknown sign 'z'")]
    [InlineData("bodies/bad.txt", "radius .3", 1, "1 to 32 joints, not 0")]
    [InlineData("templates/Bad.xml", "<Node>\n<Node size=\"9,9\"><Image sprite=\"signs/gone\"/></Node></Node>", 2, "no Sprite signs/gone")]
    [InlineData("templates/Bad.xml", "<Node>\n<Imag/></Node>", 2, "no component Imag")]
    [InlineData("templates/Bad.xml", "<Node size=\"9,9\">\n<WindowFrame/><Node name=\"Text_Title\"><Text/></Node></Node>", 2, "needs a RectTransform named \"Hide\"")]
    [InlineData("themes/bad.txt", "wall #D0B48D\n\nwlal #D0B48D", 3, "no colour wlal")]
    [InlineData("themes/bad.txt", "from 6\nair gusts polen", 2, "no polen")]
    [InlineData("tables/RoomConfig.txt", "INT\tSTRING\nID\tIcon\nDoors\n1\t\n2\tgone", 5, "no gone in content/sprites/uicommon")]
    public void AMistakeIsToldWithFileAndLine(string file, string text, int line, string reason)
    {
        Put(file, text);
        string found = Assert.Single(Run().Mistakes);
        Assert.StartsWith($"{Path.Combine(Content, file)}:{line}: ", found);
        Assert.Contains(reason, found);
    }

    [Theory]
    [InlineData("3003 toad life=9 tuoch=1 Sprout 芽", "tuoch is none of life, touch")]
    [InlineData("3003 toad life=9 smal Sprout 芽", "smal is no word")]
    [InlineData("3003 toad life=many Sprout 芽", "life: many is no number")]
    [InlineData("3003 toad touch=9 Sprout 芽", "life= is missing")]
    [InlineData("3003 toad life=9", "toad has no name")]
    [InlineData("3003 toad life=9 Sprout", "Sprout has no name in Chinese")]
    [InlineData("3003 frog life=9 Sprout 芽", "no body frog")]
    [InlineData("3003 toad life=9 skin=red Sprout 芽", "no skin red")]
    [InlineData("3999 toad life=9 Sprout 芽", "no behaviour AI3999")]
    [InlineData("attack hot hit=9", "whose attack")]
    [InlineData("extra 77 hit=9", "how does it look")]
    [InlineData("extra 77 hot pattern=9999", "no pattern Weapon9999")]
    [InlineData("extra 77 hot flight=Bullet9", "no flight Bullet9")]
    [InlineData("extra 77 hot flight=Bullet1020\nextra 78 hot pattern=1020\nextra 1020 hot flight=BulletCallBase", "give this one another number", 3)]
    public void AMonsterIsCheckedAsItIsTyped(string typed, string reason, int line = 1)
    {
        Directory.CreateDirectory(Path.Combine(Content, "bodies"));
        Directory.CreateDirectory(Path.Combine(Content, "monsters"));
        Put("bodies/toad.txt", "skin blue red=blue\n");
        Put("monsters/words.txt", "monster BodyScale=1\nattack ModelScale=1\nhot ModelID=hot\n");
        Put("monsters/chapter1.txt", typed);
        var notes = new TextNotes();
        _ = new Monsters(Content, notes).Tables(table => new("", [(1, "INT\tINT\tINT"), (2, table == "Character_Char" ? "CharID\tHP\tSpeed" : "ID\tSpeed\tAttack"), (3, "")])).Count();
        var found = Assert.Single(notes.Mistakes);
        Assert.Equal((Path.Combine(Content, "monsters/chapter1.txt"), line), (found.Path, found.Line));
        Assert.Contains(reason, found.Text);
    }

    [Fact]
    public void OnlyWhatChangedIsMadeAgain()
    {
        Run();
        Assert.Equal(0, Run().Ran);
        Assert.Equal(0, Run(Path.GetRelativePath(Directory.GetCurrentDirectory(), Content)).Ran);

        Put("sprites/signs/square.svg", Square.Replace("red", "blue"));
        Assert.Equal((1, 0), (Run().Ran, Run().Ran));

        File.Delete(Path.Combine(Target, "sound/ui/press.sound"));
        Assert.Equal(1, Run().Ran);

        Put("sounds/ui.txt", "");
        Run();
        Assert.False(File.Exists(Path.Combine(Target, "sound/ui/press.sound")));
        Assert.True(File.Exists(Path.Combine(Target, "atlas/signs.atlas")));
    }

    [Fact]
    public void WhatAnInterruptedBuildHasMadeIsMadeAgain()
    {
        (int, List<string>) Make(string version, bool stops) => Build.Run([_ => [new("a", version, [], () => [("a", [(byte)version[0]])]), new("b", version, [], () => stops ? throw new InvalidOperationException() : [])]], Content, Target);
        Make("1", stops: false);
        Assert.Throws<AggregateException>(() => Make("2", stops: true));
        Make("1", stops: false);        // the change was taken back
        Assert.Equal("1"u8.ToArray(), File.ReadAllBytes(Path.Combine(Target, "a")));
    }

    [Fact]
    public void TheSameRecipeGivesTheSameBytes()
    {
        Run();
        byte[] first = File.ReadAllBytes(Path.Combine(Target, "sound/ui/press.sound"));
        Directory.Delete(Target, true);
        File.Delete(Target + ".built");
        Run();
        Assert.Equal(first, File.ReadAllBytes(Path.Combine(Target, "sound/ui/press.sound")));

        var sound = SoundFile.Read(new MemoryStream(first));
        Assert.Equal(2, sound.Waves.Length);
        Assert.InRange(sound.Volume, .01f, 1f);
    }

    [Fact]
    public void ASpriteKeepsItsPixelsAndBorders()
    {
        Put("sprites/signs/frame.svg", Square.Replace("<svg", "<svg data-slice=\"1 2 3 4\""));
        Put("sprites/signs/also.txt", "Twin signs/square");
        Assert.Empty(Run().Mistakes);
        var atlas = AtlasFile.Read(File.OpenRead(Path.Combine(Target, "atlas/signs.atlas")));
        Assert.Equal(["frame", "square", "Twin"], atlas.Cells.Select(c => c.Name));
        Assert.Equal(new Padding(1, 3, 2, 4), atlas.Cells[0].Border);
        foreach (var cell in atlas.Cells)
            foreach (var (x, y, red) in new[] { (-1, 0, 0), (0, 0, 255), (7, 7, 255), (8, 7, 255), (9, 7, 0) })      // its edge goes on for a pixel
                Assert.Equal(red, atlas.Pixels[((cell.Y + y) * atlas.Width + cell.X + x) * 4]);
    }
}
