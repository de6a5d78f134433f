using System;
using System.Collections.Generic;
using System.Linq;
using ClientLogic;
using TableTool;

public sealed class TableTests : IDisposable
{
    readonly Errors errors = new();
    readonly OtherTables tables = new(GameTables.Registry);
    readonly LocalModelManager all = LocalModelManager.Instance;

    public void Dispose()
    {
        tables.Dispose();
        errors.Dispose();
    }

    /// <summary>A registry that holds one small table, written as text: names with types, then rows.</summary>
    static void Put(string name, string header, params string[] rows)
    {
        var notes = new TextNotes();
        string[] columns = header.Split(' ');
        List<(int, string)> lines = [(1, string.Join('\t', columns.Select(c => c.Split(':')[1]))), (2, string.Join('\t', columns.Select(c => c.Split(':')[0]))), (3, "-"),
            .. rows.Select((r, i) => (i + 4, r.Replace('|', '\t')))];
        LogicClientConfig.Instance = new LogicClientConfig();
        LogicClientConfig.Instance.AddTable(LogicClientConfig.Instance.LoadTable(name, [new("", lines)], null, notes));
        Assert.Empty(notes.Mistakes);
    }

    /// <summary>Rows of one key stand together, by the first column or by another.</summary>
    [Theory]
    [InlineData("", "5|a 5|b 6|c", "5:ab 6:c")]
    [InlineData("", "5|a 6|b 5|c", "5:a 6:b key 5 is already in :4; 7 is free")]
    [InlineData("Name", "5|a 6|a 7|b", "a:56 b:7")]
    [InlineData("Nome", "5|a", "Nome cannot be the key: there is no such column")]
    public void RowsMayShareAKey(string lineKey, string rows, string expected)
    {
        var (notes, registry) = (new TextNotes(), LogicClientConfig.Instance = new());
        List<(int, string)> lines = [(1, "INT\tSTRING"), (2, "ID\tName"), (3, "-"), .. rows.Split(' ').Select((row, i) => (i + 4, row.Replace('|', '\t')))];
        var table = registry.LoadTable("T", [new("", lines)], null, notes, lineKey, repeatKey: true);
        var groups = table?.isIntKey == false ? table.dataKeyStr.Select(key => $"{key}:{string.Concat(table.GetRows(key).Select(row => row.GetInt("ID", 0)))}")
            : table?.dataKeyInt.Select(key => $"{key}:{string.Concat(table.GetRows(key).Select(row => row.GetString("Name")))}") ?? [];
        Assert.Equal(expected, string.Join(' ', groups.Concat(notes.Mistakes.Select(m => m.Text))));
    }

    [Theory]
    [InlineData("hp=100", "hp:100:::")]
    [InlineData("3=Name", "3:0:Name::3")]
    [InlineData("(1,5,7)", ":0::1 5 7:")]
    [InlineData("Gold(1,100);Item(30001,2)", ":0:Gold:1 100:; :0:Item:30001 2:")]
    [InlineData("1.9", ":1:::")]
    [InlineData("a,b", ":0:a,b::")]
    [InlineData("x=y=z", ":0:z::")]
    [InlineData("Add (note),5", ":0:Add (note),5::")]
    [InlineData("1=[\"Attack% + 5\",\"HPMax + 3\"]", "1:0:[\"Attack% + 5\",\"HPMax + 3\"]::1")]
    public void SetsHaveKeysValuesAndArguments(string cell, string expected)
    {
        Put("T", "ID:INT Set:SET", "1|" + cell);
        var set = LogicClientConfig.Instance.GetRow("T", 1).GetDBCList("Set");
        Assert.Equal(expected, string.Join("; ", set.Select(e =>
            $"{e.KeyStr}:{e.IntValue}:{e.StrValue}:{string.Join(' ', e.IntArray ?? [])}:{(e.KeyInt is > 0 and < 10 ? e.KeyInt : "")}")));
    }

    [Fact]
    public void TextsWithOneHashStayApart()
    {
        Assert.Equal(LogicClientConfig.LocalStringConvert("签到"), LogicClientConfig.LocalStringConvert("穿透"));
        Put("T", "ID:INT A:STRING B:STRING", "1|签到|穿透", "2|穿透|签到");
        Assert.Equal(["签到", "穿透", "穿透", "签到"], new[] { 1, 2 }.SelectMany(id => new[] { "A", "B" }.Select(c => LogicClientConfig.Instance.GetRow("T", id).GetString(c))));
    }

    [Fact]
    public void AServerValueThatDoesNotFitChangesNothing()
    {
        Put("T", "ID:INT Price:INT Name:STRING", "12|7|old");
        var registry = LogicClientConfig.Instance;
        foreach (var (column, value) in new[] { ("Price", "30"), ("Price", "much"), ("Name", "new"), ("Gone", "1") }) registry.UpdateTableData("T", 12, column, value);
        Assert.Equal((30, "new"), (registry.GetRow("T", 12).GetInt("Price", -1), registry.GetRow("T", 12).GetString("Name")));
        Assert.Equal(["T"], registry.UndoTableData());      // another server has others
        Assert.Equal((7, "old"), (registry.GetRow("T", 12).GetInt("Price", -1), registry.GetRow("T", 12).GetString("Name")));
    }

    [Theory]
    [InlineData("Attack% + 10", "Attack%", 1000)]
    [InlineData("Attack% - 12.5", "Attack%", -1250)]
    [InlineData("Speed - 5", "Speed", -5)]
    [InlineData("Attack * 10", "Attack", 0)]
    [InlineData("HPMax + 100 x", "HPMax", 100)]
    [InlineData("HPMax", "HPMax", 0)]
    [InlineData("", null, 0)]
    public void AttributeTextsBecomeChanges(string text, string? key, float value)
    {
        var data = Goods_goods.GetGoodData(text);
        Assert.Equal((key, value), (data.goodType, data.value));
    }

    /// <summary>Parameters of a level, and of the levels between.</summary>
    [Fact]
    public void SkillParametersRiseWithTheLevel()
    {
        var skill = all.Skill_skill.GetBeanById(10103);
        Assert.Equal([.55f, .55f, .8f, 1.05f, 1.05f], new[] { -1, 1, 2, 3, 9 }.Select(l => skill.GetInputParamFloat(l, "hitratio", 0)));
        Assert.Equal((3, 10103, 5), (skill.GetInputParamInt(2, "delaytime", 0), skill.GetInputParamInt(1, "effectid", 0), skill.GetInputParamInt(1, "gone", 5)));
    }

    [Fact]
    public void CardsGiveWhatTheirLevelSays()
    {
        var card = all.Skill_slotout.GetBeanById(112);
        Assert.Equal(["HPDrop% + 2", "HPDrop% + 6", "HPDrop% + 6"], new[] { 1, 3, 10 }.Select(l => string.Join(' ', card.GetAttributesByLevel(l) ?? [])));
        Assert.Equal(["Attack + 24"], all.Skill_slotout.GetBeanById(109).GetAttributesByLevel(2));
        Assert.All(all.Skill_slotout.GetAllBeans(), row => Assert.Equal(Enumerable.Range(0, row.LevelLimit).Sum(level => row.InitialValue + row.NoncombatanDuty * level), row.LevelNeed));
    }

    [Fact]
    public void APictureIsAMapWithMonsters()
    {
        all.Level_map.Init();
        all.Level_monster.Init();
        var line = all.Level_map.GetMapList(1001)[3];
        Assert.Equal((0, 1001, -1, 0, 0), (line.GetColumn(1), line.GetColumn(5), line.GetColumn(12), line.GetColumn(0), line.GetColumn(44)));
        Assert.Equal(3003, all.Level_monster.GetMapList(1001)[1].GetColumn(3));
    }

    /// <summary>A designer changes a room while the game runs.</summary>
    [Fact]
    public void ATableThatIsReadAgainForgetsTheOldRows()
    {
        foreach (int stone in new[] { 1001, 1006 })
        {
            Put("LevelMap", "ID:INT MapID:INT Row:INT Column1:INT", $"1|7|0|{stone}");
            all.ReloadConfig("LevelMap");
            Assert.Equal(stone, all.Level_map.GetMapList(7)[0].GetColumn(1));
        }
    }

    /// <summary>Whatever a server changes, or a designer; two models may read one table.</summary>
    [Fact]
    public void EveryTableCanBeReadAgain()
    {
        foreach (var model in typeof(LocalModelManager).GetProperties().Select(p => p.GetValue(all)).Where(m => m?.GetType().GetMethod("GetAllBeans") != null))
        {
            LocalBean[] Rows() => [.. (IEnumerable<LocalBean>)((dynamic)model!).GetAllBeans()];
            var before = Rows();
            all.ReloadConfig(((dynamic)model!).Filename);
            Assert.Equal(before.Length, Rows().Except(before).Count());
        }
    }

    [Fact]
    public void WavesBringTheirMonsters()
    {
        var waves = all.Level_monsterMain;
        waves.GetMonsterData(2101);
        Assert.Equal(3 * 4, waves.GetRanCount());
        var first = Enumerable.Range(0, 5).Select(_ => waves.GetRanID()).Order();
        Assert.Equal([0, 3010, 3010, 3032, 3035], first);
        waves.RemovePrevWave();
        Assert.NotEqual(0, waves.GetRanID());
        waves.ClearCurrentList();
    }

    [Theory]
    [InlineData(50, 0, 0)]
    [InlineData(104, 0, 1)]
    [InlineData(110, 1, 2)]
    [InlineData(313, 2, 7)]
    public void BoxesOpenOnTheWay(int layer, int opened, int more) =>
        Assert.Equal(more, all.Box_ChapterBox.GetOpenCount(layer, opened));

    [Theory]
    [InlineData(-1, 10)]
    [InlineData(11, 15)]
    [InlineData(999, 390)]
    public void GoldCostsMoreLater(int level, int price)
    {
        var gold = all.Shop_Gold;
        Assert.Equal(price, gold.GetGold(gold.GetAllBeans(), level, 0, gold.GetAllBeans().Count - 1));
    }

    [Fact]
    public void AChapterShowsWhatItsRoomsGive()
    {
        foreach (var pay in new Chapter_payModel().GetAllBeans())
        {
            var shown = all.DropRewardShow.GetBeanById(pay.ID % 100)!;
            int round = pay.ID / 100 + 1;
            foreach (var (rooms, finds, boss) in new[] { (shown.NormalRewardDict, shown.NormalRewardDict2, shown.NormalRewardDict3), (shown.EliteRewardDict, shown.EliteRewardDict2, shown.EliteRewardDict3) })
            {
                Assert.Equal(Kinds(pay.ItemList), Shown(rooms[round], pay.ItemList));
                Assert.Equal(Kinds(pay.BossList), Shown(boss[round], pay.BossList));
                Assert.Equal(all.Drop_Drop.GetThings(pay.EggList).Concat(all.Drop_Drop.GetThings(pay.ForgeList)).Select(Sign).Distinct(), finds[round]);
            }
        }

        // the gems of a level share a sign
        int Sign(int thing) => all.Equip_equip.GetBeanById(thing) is { PropType: (int)EquipType.eGem, StepLevel: var level } ? 6000000 + level : thing;
        // a piece shows once, at one of its qualities
        int[] Kinds(int list) => [.. all.Drop_Drop.GetThings(list).Select(thing => thing / 100).Distinct().Order()];
        int[] Shown(int[] shown, int list) => [.. shown.Where(all.Drop_Drop.GetThings(list).Contains).Select(thing => thing / 100).Order()];
    }

    /// <summary>Of every table, and the row that is copied stays as it is.</summary>
    [Fact]
    public void ACopyOfARowHoldsWhatTheRowHolds()
    {
        foreach (var model in typeof(LocalModelManager).GetProperties().Select(p => p.GetValue(all)).Where(m => m?.GetType().GetMethod("GetAllBeans") != null))
            foreach (LocalBean row in ((dynamic)model!).GetAllBeans())
            {
                string before = Text(row);
                Assert.Equal((before, before), (Text(row.Copy()), Text(row)));
            }

        static string Text(LocalBean row)
        {
            Rng.Seed(1);        // a sound draws one of its files
            return System.Text.Json.JsonSerializer.Serialize(row, row.GetType(), new System.Text.Json.JsonSerializerOptions { IncludeFields = true });
        }
    }

    [Fact]
    public void AMissingTableHasNoRows()
    {
        LogicClientConfig.Instance = new LogicClientConfig();
        Assert.Empty(new Beat_beatModel().GetAllBeans());
    }
}
