using System;
using System.IO;
using System.Text.RegularExpressions;

namespace Server;

/// <summary>What the server answers to each family of commands: what the player has, what it asks for, what comes back. Drawn items are written #.</summary>
public sealed class RuleTests : IDisposable
{
    readonly Table table = new("testers=gm");

    public void Dispose() => table.Dispose();

    void Case(string given, string asked, string answers, string account = "ann")
    {
        var guest = table.Login(account);
        guest.Ask("2 1 60; 2 3 100; 2 2 100; 3 0 1 0"); // what every client asks for first
        guest.Given(given);
        Assert.Equal(answers, guest.Ask(asked));
    }

    [Theory]
    [InlineData("", "2 1 60; 2 2 100; 2 3 100", "R16 1 60; R16 2 100; R16 3 100")] // the start money comes once
    [InlineData("", "2 3 1000000; 2 3 -30; 2 3 -500", "R16 3 100; R16 3 70; R16 3 0")]
    [InlineData("", "2 40 5; 2 3 5000000000", "527 100; 527 100")]
    [InlineData("", "18 101; 18 102; 18 999; 18 -1", "R16 2 55; R16 3 580; 527 25 2; R16 3 580; 527 100; R16 3 580; 527 100; R16 3 580")]
    [InlineData("", "18 104 140; 18 105; 18 105; 18 104 50001; 18 104 0", "R16 2 86; R16 3 240; R31 104; R16 2 36; R16 3 740; R31 105; 527 25 2; R16 3 740; 527 100; R16 3 740; 527 100; R16 3 740")] // what is missing, and a purse
    [InlineData("stage 2 0; money 2 100", "18 105", "R16 2 50; R16 3 850; R31 105")] // who has come further gets more
    [InlineData("stage 7 0; money 2 100", "18 101; 18 104 160", "R16 2 55; R16 3 6400; R16 2 53; R16 3 6560; R31 104")] // and no pack is worth less than a purse
    [InlineData("stage 6 0", "50 3 1; 50 3 1", "535 2000001x8@2:0; R16 2 70; R16 3 8500; R63 3 1 1; 527 100; R16 3 8500")] // a pack's gold grows with the road
    [InlineData("", "10 Reed; 10 ANN; 10 superAdmin; 10", "R7  Reed; R7  ANN; 527 812; 527 812")]
    [InlineData("", "3 324 1 0; 3 500 1 0; 3 7 -1 1", "R17 324 1 0")]
    [InlineData("", "48 5; 6 0 9; 9 0 99; 11 50; 68 1; 70 1; -5", "527 100; 527 100; 527 100; 527 100; 527 100; 527 100")]
    public void Player(string given, string asked, string answers) => Case(given, asked, answers);

    [Theory]
    [InlineData("item 1020101 1", "22 2 0; 22 2 0; 22 2 9", "R35 2 0")]
    [InlineData("item 2000001 2; money 3 200", "31 0 2; 31 0 2; 31 0 2; 31 1 2; 31 99 2", // the buttons wait for R44
        "543 2000001x1@2:0; R16 3 170; R44 0 2; 545 @2:0; R16 3 130; R44 0 3; 527 17; R44 0 3; 527 100; R44 1 1; 527 100; R44 99 0")]
    [InlineData("item 1010101 1; item 1010102 1; item 1020101 1", "30 0 2 0 0; 30 0 2 1 1; 30 0 2 2 2; 30 0 2 7 3",
        "545 @2:0; R43 0 0 1; 545 @2:1; R43 0 0 2; 527 100; R43 0 0 2; 527 100; R43 0 0 2")]
    [InlineData("", "37 1 0 0 2 0; 38 1 0 0; 38 1 0 99; 36 5; 45 123 1 0", "527 100; 527 100; 527 100; 527 100; 527 100")]
    [InlineData("", "42 1; 42 2; 42 3; 42 9", "539; 537; 881; 527 100")]
    public void Items(string given, string asked, string answers) => Case(given, asked, answers);

    [Theory]
    [InlineData("", "27 1; 28 1; 39 1; 41 0 1; 41 0 -1; 41 5 -1", "527 100; 527 100; 527 100; 527 100; R52 0; 527 100")]
    [InlineData("money 9 60; build 7 1", "60 110; 60 110; 32 110 1; 32 110 1; 32 110 0; 26; 26",
        "R75 110 110; 527 100; R16 9 52; R45 _ 1 1 110 0; R16 9 16; R45 _ 2 2 110 0; R16 9 34; R45 _ 1 1 110 0; R16 2 0; R16 9 42; R38; 527 100; R16 9 42")] // a single step back is worth half
    [InlineData("pet 2001 0; item 3002001 6", "39 2001; 39 2001; 39 2001", "543 3002001x4@2:0; R50 2001 0 1; 545 @2:0; R50 2001 0 2; 527 17")] // each star costs more eggs
    [InlineData("level 3; build 5 1", "wait 600; 35 1 5", "881; R16 3 160; R16 2 110; R42 0 4 0; R53 5 1767607800 0 0; R46 1 5 _ _ _ _ 1 1")] // what was hunted teaches, and a new level brings its gift
    [InlineData("money 9 10", "32 109 1; 32 109 1", "R16 9 2; R45 _ 1 1 109 0; 527 25 9; R45 _ 1 1 109 0; R75 109 109")]
    [InlineData("", "35 20 8 0; 35 13 8 3 0; 35 14 8 0; 35 22 1", "527 100; 527 17; 527 100; 527 100")]
    [InlineData("item 5000101 5; money 8 29; build 8 1", "35 20 8 0; 35 20 8 0; 35 20 8 9; 36 5000102; 36 5000102", "R16 8 9; R46 20 8 0; 527 100; 527 100; 543 5000101x2@2:0; 535 5000102x1@2:1; R16 8 4; R47 5000102; 527 17")] // a furnace is bought once; three gems make one
    [InlineData("item 40002 4; money 6 100; money 7 100; money 8 50; build 8 2", // a jewel takes its time and what it is made of, and keeps its secret
        "35 27 8 3 20 20 5; 35 27 8 3 40 15 5; 35 27 8 3 1000 20 5; 35 27 8 1 40 20 5; 35 27 8 3 40 20 5; 35 27 8 3 40 20 5; 35 13 8 3 0; 35 14 8 3; 35 24 3; wait 600; 35 14 8 3; 35 14 8 3; 35 22 1",
        "527 100; 527 100; 527 100; 527 100; 543 40002x2@2:0; R16 6 60; R16 7 80; R16 8 45; R46 27 8 " + Now + " _ 1 600 1 _ _ 3; 527 100; 527 100; 527 100; 527 17; 535 1070101x1@2:1; R46 14 3 1070101 1 2 1 1; 882; 882; R46 14 3; 527 100")]
    [InlineData("build 8 2; money 8 50", "35 20 8 4 1; 35 20 8 4 1; 35 20 8 5 1; 35 20 8 6 1",
        "R16 8 10; R46 20 8 4; 527 100; 527 25 8; 527 100")]
    [InlineData("money 3 500; level 6; build 7 1", "76; 76; wait 86400; 76",
        "R16 3 300; R45 _ 1 1 109 0; R92 109 1 20458; R92 109 1 20458; R16 3 100; R45 _ 2 2 109 0; R92 109 2 20459")] // the tree speaks once a day
    [InlineData("item 1010101 3; item 1010102 1; item 1020101 1", "68 2 0 1 4; 68 2 0 1 0; 68 2 0 1 1; 68 2 0 1; 68 1 0 0 1; 68 1 0 0 1", // two whites make a white one green
        "527 100; 527 100; 527 100; 527 100; 545 @2:0; 545 @2:1; 539; R84 1 0 1010102; 527 100")]
    public void Growth(string given, string asked, string answers) => Case(given, asked, answers);

    [Fact]
    public void GemsOfAnEatenPieceComeBack()
    {
        const int Gem = 5000101;
        var guest = table.Login();
        guest.Given("item 1010101 3; item 1010102 1");
        guest.Given(player => player.Bag.Get(1)!.ItemSlots.ItemIDList[0] = Gem);
        guest.Ask("68 2 0 1 2");
        Assert.Equal((1010102u, 1), (guest.Player.Bag.Get(0)!.ItemID, guest.Player.Bag.GetItemCount(Gem)));
    }

    /// <summary>A server may have prices of its own, and tells them to whoever comes.</summary>
    [Fact]
    public void CellsOfTablesThatAServerWantsOtherwise()
    {
        table.Crash(folder => File.WriteAllText(Path.Combine(folder, "changes.txt"), "# cheap keys\nConfig_config 1043 Value 7\nConfig_config 1043 Price 7\nConfig_config 1043 Value much\n"));
        try
        {
            var guest = table.Login();
            guest.Ask("2 1 60; 2 2 100; 2 3 100; 3 0 1 0");
            Assert.Equal("883 Config_config 1043 Value 7; R16 2 93; R16 1 90", guest.Ask("48 0; 18 301"));
            Assert.Equal(2, table.Log.Split("there is no such cell").Length - 1);
        }
        finally
        {
            foreach (string changed in ClientLogic.LogicClientConfig.Instance.UndoTableData()) TableTool.LocalModelManager.Instance.ReloadConfig(changed);
        }
    }

    /// <summary>It fills by the minute for a day, pays once, and answers a repeated request as before; a new level pays what the old one has brought.</summary>
    [Theory]
    [InlineData("71 0; 71 1; 60 108; 32 108 1; 71 1; wait 3599; 71 1",
        "527 100; 527 100; R16 3 100; R75 108 108; R16 9 399; R16 3 100; R87 1767607200 0 0; R45 _ 1 1 108 0; 527 100; R16 3 100; 527 100; R16 3 100")]
    [InlineData("60 108; 32 108 1; wait 25260; 71 1; 71 1; 71 0; wait 200000; 32 108 1; 71 0; wait 3660; 26; 71 1",
        "R75 108 108; R16 9 399; R16 3 100; R87 1767607200 0 0; R45 _ 1 1 108 0; 535 2000001x1@2:0; R16 3 521; R87 1767632460 421 1; R16 3 521; R87 1767632460 421 1; R87 1767632460 421 1; "
        + "535 2000001x5@2:0; R16 9 248; R16 3 1961; R87 1767832460 1440 4; R45 _ 2 2 108 0; R87 1767832460 1440 4; R16 2 400; R16 3 2083; R16 9 400; R87 1767836120 122 0; R38; 527 100; R16 3 2083")]
    public void TheBasket(string asked, string answers) => Case("money 9 400; build 7 1; money 2 500", asked, answers);

    /// <summary>The camp gives one after a day, and a repeated request none; others cost diamonds. Up to ten are opened at once.</summary>
    [Fact]
    public void Chests()
    {
        var guest = table.Login();
        guest.Ask("2 2 100; 3 0 1 0");
        Assert.Equal("R88 0 0 1767607200", guest.Ask("72 0 0"));
        table.Wait(86400);
        Assert.EndsWith("535 7000001x1@2:0; R88 0 0 1767693600; R88 0 0 1767693600", guest.Ask("72 0 0; 72 0 0"));
        Assert.Equal("R88 1 0 1767607200", guest.Ask("72 1 0"));      // each has a clock of its own
        Assert.Equal("535 7000001x2@2:0; R16 2 60; R88 0 1 1767693600; 527 25 2; 527 100; 527 100", guest.Ask("72 0 1; 72 1 1; 72 2 0; 72 0 2"));
        string chests = "45 " + guest.Player.Bag.Get(0)!.ItemGUID;
        Assert.Equal("527 100; 527 100; 527 100", guest.Ask($"{chests} 3 0; {chests} 0 0; {chests} 11 0"));
        Assert.Matches(@"^545 @2:0; (535 \d+x\d+@2:\d; ){2,}556; 556; R57 0 2; 527 100$", guest.Ask($"{chests} 2 0; {chests} 1 0"));
    }

    /// <summary>What would cost money is given three times a day, the first of a kind twice as large, and only where the server offers it.</summary>
    [Fact]
    public void DiamondsAreGivenWhereTheyAreOffered()
    {
        Case("", "18 201", "527 100; R16 2 100");
        using var generous = new Table("paidOffers=1");
        var guest = generous.Login();
        guest.Ask("2 2 100; 3 0 1 0");
        Assert.EndsWith("527 100; R16 2 360", guest.Ask("18 201; 18 201; 18 201; 18 201"));     // 20 are the day's gift
    }

    const string Now = "1767607200", In10 = "1767607210", In60 = "1767607260";

    [Theory]
    [InlineData("level 2", "35 0 3; 35 0 3; 35 19 3; 35 25 3; 35 19 3; 35 19 3", // the first hut is a gift
        $"R46 0 3 _ _ _ _ {In10}; R46 0 3 _ _ _ _ {In10}; R46 25 3 _ _ _ _ {Now}; R46 19 3 _ _ _ _ 1 {Now}")]
    [InlineData("money 2 0; money 3 500; money 7 20", "35 0 0; 35 0 0; 35 25 0; 35 19 0", $"R16 3 350; R16 7 0; R46 0 0 _ _ _ _ {In60}; R46 0 0 _ _ _ _ {In60}; 527 25 2")] // paid once
    [InlineData("", "35 0 3; 35 0 0; 35 0 12; 35 0 99; 35 10 5 1; 35 2 3", "527 106; 527 25 3; 527 108; 527 100; 527 100; 527 307")]
    [InlineData("", "35 1 3; 35 1 0; 35 25 0", $"527 100; R16 7 0; R16 1 60; R53 0 {Now} 0 0; R46 1 0")]
    [InlineData("", "35 17 10 1 1; 35 17 10 1 0; 35 18 10 99 1 0; 35 18 10 1 1 -1", "809; R46 17; R16 2 80; 809; R46 17; 527 100; 527 100")] // too early for free goods
    [InlineData("money 3 1000", "35 18 10 41 1 0; 35 18 10 41 1 0; 35 18 10 42 1 0", "535 2000001x10@2:0; R16 3 700; 809; R46 18; R46 17; 527 100; 535 2000001x20@2:0; R16 3 100; 809; R46 18; R46 17")] // he always has threads, and the next cost more
    public void Buildings(string given, string asked, string answers) => Case(given, asked, answers);

    [Theory]
    [InlineData("stage 1 3", "17 1 0; 17 1 0; 17 2 0", "535 2000001x2@2:0; R16 3 200; R16 2 110; R30 1 0 103; 527 100; R16 3 200; R16 2 110; 527 100; R16 3 200; R16 2 110")]
    [InlineData("stage 1 10", "24 2 0; 24 2 0; 24 3 0; 44 0 0; 44 1 0; 43 0", "R37 2 0 0 0 0; R56 0 0; 527 100; 527 100; R16 3 100")]
    [InlineData("won everything", "24 13 0; 24 13 0; 17 1 0; 17 2 0; 17 3 0; 17 9 0", // the last chapter leaves its boxes open
        "762 1 2; R37 13 0 1 1 0; 535 2000001x2@2:0; R16 3 200; R16 2 110; R30 1 0 103; 535 2000001x4@2:0; R16 3 350; R16 2 120; R30 2 0 106; 535 2000001x8@2:0; R16 3 650; R16 2 150; R30 3 0 110; 527 100; R16 3 650; R16 2 150")]
    [InlineData("season 2", "43 0; 43 0; 43 1; 43 9", // a reward of the season for each won hero chapter, once
        "535 2000001x3@2:0; R16 3 400; R54 0; 527 100; R16 3 400; 527 100; R16 2 100; R16 3 400; 527 100")]
    public void Chapters(string given, string asked, string answers) => Case(given, asked, answers);

    [Theory]
    [InlineData("", "58; 53; 54 1; 57 -1; 47 0; 64 0; 50 9 1; 46 gold; 13 0", "R73 0; 527 100; 527 100; R70 1; 527 100; 527 100; 527 100; 527 3102; 527 100")]
    [InlineData("", "50 0 1; 50 0 1; 50 0 2; 50 2 1", // free once a day; the others cost diamonds
        "535 2000001x5@2:0; R16 1 63; R63 0 1 1; 527 100; R16 1 63; R16 2 85; R16 1 78; R63 0 2 1; 527 25 2; R16 3 100")]
    [InlineData("stage 1 4", "69 4101; 69 4101; 69 4201; 69 1", // a feat pays once, and not before its chapter
        "R16 2 110; R85 4101; R16 2 110; R85 4101; 527 100; R16 2 110; 527 100")]
    [InlineData("", "23 9000 9000", "556; 556; R16 3 100; R36 0")] // it believes neither levels nor gold
    public void Gifts(string given, string asked, string answers) => Case(given, asked, answers);

    /// <summary>Also where somebody has added codes of his own.</summary>
    [Fact]
    public void TheWelcomeLetterTellsACodeThatHolds()
    {
        File.WriteAllText(Path.Combine(table.World.Settings.Data, "codes.txt"), "SNOW 2000-01-01 2099-12-31 9 2:5");
        var guest = table.Login("letter");
        Assert.EndsWith("527 3100", guest.Ask("46 bell"));
        Assert.EndsWith("527 3100", guest.Ask("46 snow"));
    }

    [Theory]
    [InlineData("gm", "535 2000001x3@2:0; R16 2 150; R42 0 5 0; R42 10 5 0; R46 2 3 _ _ _ _ 3 " + Now)]
    [InlineData("ann", "527 307; 527 307; 527 307; 527 307; 527 307")]
    public void Testers(string account, string answers) => Case("", "21 2000001 3; 25 0 50 2; 33 5; 34 10; 35 2 3", answers, account);

    [Theory]
    [InlineData("", "19 0 0 0; 19 0 0 0; 19 1 0 0; 19 0 1 0; 19 0 2 0; 19 0 2 0; 19 2 0; 19 0 9", // free once, no ticket, the second costs more
        $"535 #; 556; 556; R32 0 0 # _ {Now} 0 0; 527 100; 527 100; 527 25 4; 535 #; 556; 556; R16 2 40; R32 0 2 # _ {Now} 0 0; 527 25 2; 527 100; 527 100")]
    [InlineData("money 2 5000; money 5 1", "19 1 1 0; 19 1 3 0", $"535 #; 535 2000001x1@2:1; 556; 556; R16 5 0; R32 1 1 # _ {Now} 0 1; 535 #; 535 #; 535 #; 535 #; 535 #; 535 2000001x6@2:1; 556; 556; R16 2 4100; R32 1 3 # _ {Now} 0 6")] // each with its gift
    public void Prayers(string given, string asked, string answers)
    {
        var guest = table.Login();
        guest.Ask("2 2 100; 3 0 1 0");
        guest.Given(given);
        Assert.Equal(answers, Regex.Replace(guest.Ask(asked), @"10\d{5}(x1@2:\d+)?", "#"));
    }

    const string Play = "16 7 1 -1; 16 0 1 1000 -1 -1 0 0 1; 16 1 1 0 1; ", Room1 = "16 0 0 1010 2001 1 0 0 1; wait 2; 16 1 1 1; ", Room2 = "16 0 0 1012 2001 1 0 0 1; wait 2; 16 1 1 2; ",
        Begun = "R29 7 1; R16 1 57; R16 11 0; 877; R29 0 _ _ _ _ 0 _ _ 1 1; R29 1 1 _ _ _ _ _ _ 0 0 0 1; ",
        Paid1 = "877 1,3,12 1,13,10 3,14,4; R29 0 _ _ _ _ 0 _ _ 1 1; R16 3 112; R16 11 10; R42 4 1 0; R29 1 1 _ _ _ _ _ _ 1 1 0 2; ";

    [Theory]
    [InlineData(Play + Room1 + "16 1 1 1; 16 1 1 5; 16 6 9; 16 6 9", Begun + Paid1 + "527 100; 527 100; R42 17 1 0; R29 6 12 17 1; 527 100")] // a room pays once, a run ends once
    [InlineData(Play + Room1 + Room2 + "3 332 0 0; 16 6 2", // rooms share pictures, and the first Cape is a gift; who leaves gets no final reward
        Begun + Paid1 + "877 1,3,12 1,13,11 3,14,4 0,1030101,1; R29 0 _ _ _ _ 0 _ _ 1 1; 535 1030101; R16 3 124; R16 11 21; R42 8 1 0; R29 1 1 _ _ _ _ _ _ 2 2 0 4; 527 100")]
    [InlineData(Play + Room1 + "16 0 0 1011 2001 1 0 0 1; 16 1 0 2; wait 3; " + Play, // the game ended before the result of a lost run: it pays all the same
        Begun + Paid1 + "877 1,3,12 1,13,11 3,14,4 0,1030101,1; R29 0 _ _ _ _ 0 _ _ 1 1; R29 1 0 _ _ _ _ _ _ _ 0 0 2; R29 7 1; R16 1 54; R16 11 0; R42 17 1 0; 877; R29 0 _ _ _ _ 0 _ _ 1 2; R29 1 1 _ _ _ _ _ _ 1 0 0 1")]
    [InlineData(Play + "16 0 0 1010 2001 1 0 0 1; 16 1 0 1; 16 8; 16 7 1 -1", Begun + "877 1,3,12 1,13,10 3,14,4; R29 0 _ _ _ _ 0 _ _ 1 1; R29 1 0 _ _ _ _ _ _ _ 0 0 1; R29 8")] // lost; a second click
    [InlineData(Play + "16 17 0; " + Room1 + "16 4 1 1; 16 4 1 1; 16 10 1 1", Begun + "877 1,3,12 1,13,10 3,14,4; R29 0 _ _ _ _ 0 _ _ 1 1; R16 3 112; R42 4 1 0; R29 1 1 _ _ _ _ _ _ 1 1 0 2; R16 2 50; R29 4; 527 25 2; 527 25 12")]
    [InlineData(Play + "16 0 0 1010 2021 -1 0 0 1; wait 2; 16 1 1 1", Begun + "877; R29 0 _ _ _ _ 0 _ _ 1 1; R29 1 1 _ _ _ _ _ _ 1 1 0 2")] // a safe room
    [InlineData(Play + "16 0 0 2010 2001 1 0 0 1; 16 0 0 1150 2001 1 0 0 1; 16 0 0 -5 2001 1 0 0 1", Begun + "527 100; 877; 527 100; 877; 527 100; 877")] // a picture of another chapter
    [InlineData(Play + "wait 2; 16 1 1 1; 16 0 0 1012 2001 1 0 0 1", // messages are lost without a connection
        Begun + "R16 3 112; R16 11 10; R42 4 1 0; R29 1 1 _ _ _ _ _ _ 1 1 0 2; 877 1,3,12 1,13,11 3,14,4 0,1030101,1; R29 0 _ _ _ _ 0 _ _ 1 1")]
    [InlineData("16 7 1 -1; 16 1 1 0 1; " + Room1 + "16 6 1", "R29 7 1; R16 1 57; R16 11 0; " + Paid1 + "R42 17 1 0; R29 6 12 17 1")] // also the first one
    [InlineData("16 0 1 1000 -1 -1 0 0 1; 16 1 1 0 1; " + Room1 + "16 6 1; 16 19 60; 24 2 0", // who has not paid gets what stays in the run
        "R16 11 0; 877; R29 0 _ _ _ _ 0 _ _ 1 1; R29 1 1 _ _ _ _ _ _ _ 0 0 1; 877 1,13,10; R29 0 _ _ _ _ 0 _ _ 1 1; R16 11 10; R29 1 1 _ _ _ _ _ _ _ 1 0 2; R29 6 0 0 0; 527 100")]
    [InlineData("16 7 1 -1; 16 0 1 1000 -1 -1 0 0 4101; 16 1 1 0 1; " + Room1 + "16 6 1; 16 0 1 1000 -1 -1 0 0 4501", // so does a feat, whatever was pressed before
        "R29 7 1; R16 11 0; 877; R29 0 _ _ _ _ 0 _ _ 1 1; R29 1 1 _ _ _ _ _ _ _ 0 0 1; 877 1,13,10; R29 0 _ _ _ _ 0 _ _ 1 1; R16 11 10; R29 1 1 _ _ _ _ _ _ _ 1 0 2; R29 6 0 0 0; 527 100; 877")]
    [InlineData(Play + "wait 14; 16 0 0 1080 2030 4 0 0 1; wait 2; 16 5 11 0; wait 9; 16 1 1 8; 16 6 8", // the cups' gold stands in the sum
        Begun + "877; R29 0 _ _ _ _ 0 _ _ 1 1; R16 3 115; R29 1 1 _ _ _ _ _ _ 8 8 0 25; R42 34 1 0; R29 6 15 34 0")]
    [InlineData("16 7 1 -1; 16 0 1 2000 -1 -1 0 0 2; 16 0 1 1000 -1 -1 1 0 1; 16 14 0 1 1 2 3; 16 15 1; 16 16 1 0; 16 18 5 0; 16 2; 16 22; 16 99", // closed chapter, no hero mode, no events
        "R29 7 1; 527 100; 877; 527 100; 877; 527 100; 527 100; 527 100; 527 100; R16 3 100; 527 100; 527 100; 527 100")]
    [InlineData("24 13 0; 44 1 0; " + Play + "16 0 0 1010 2001 1 0 0 1", // the second round pays more for the same room
        "762 1 2; R37 13 0 1 1 0; R56 1 0; " + Begun + "877 1,3,360 1,13,10 3,14,120 1,9,7 1,10,6 0,2000001,12; R29 0 _ _ _ _ 0 _ _ 1 1", "won everything")]
    [InlineData("16 7 1 -1; 16 0 1 1000 -1 -1 1 0 1; 16 1 1 0 1; 16 0 0 1010 2001 1 1 0 1", // the season pays nobody less than the chapter that he stands before
        "R29 7 1; R16 1 57; R16 11 0; 877; R29 0 _ _ _ _ 1 _ _ 1 1; R29 1 1 _ _ _ _ _ _ 0 0 1 1; 877 1,3,510 1,13,10 3,14,36 1,9,4 1,10,3 0,2000001,7; R29 0 _ _ _ _ 1 _ _ 1 1", "stage 6 0; build 9 1")]
    [InlineData("24 13 0; 44 1 0; " + Play + "44 0 0; wait 2; 16 7 0", "762 1 2; R37 13 0 1 1 0; R56 1 0; " + Begun + "R56 0 0; R56 1 0; R29 7 1", "won everything")] // a run goes on in its own round
    [InlineData("16 7 1 -1; 16 0 1 1000 -1 -1 0 0 1; 16 20 1; 16 20 1 -1 1; 16 20 1; 16 20 9; " + Room1 + "16 20 2", // potions before a run: paid once, at the table's price; older games hear it once
        "R29 7 1; R16 1 57; R16 11 0; 877; R29 0 _ _ _ _ 0 _ _ 1 1; R16 3 50; R29 20 1; R29 20 1; 527 100; 527 100; 877 1,3,12 1,13,10 3,14,4; R29 0 _ _ _ _ 0 _ _ 1 1; R16 3 62; R16 11 10; R42 4 1 0; R29 1 1 _ _ _ _ _ _ 1 1 0 2; 527 100")]
    public void Runs(string asked, string answers, string given = "")
    {
        var guest = table.Login();
        guest.Ask("2 1 60; 2 3 100; 2 2 100; 3 0 1 0");
        guest.Given(given);
        string got = guest.Ask(asked.TrimEnd(';', ' '));
        got = Regex.Replace(got, @"(R29 7 1)(?: 0)?[_ ]+\d+", "$1");                                       // the seed
        got = Regex.Replace(got, @" 0,(?!1030101)\d+,1\b|535 (?!1030101)\d+x\d+@2:\d+; |x\d@2:\d", ""); // what chance adds
        Assert.Equal(answers, got);
    }
}
