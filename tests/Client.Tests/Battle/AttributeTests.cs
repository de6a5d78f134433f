using static EntityAttributeBase;

public class AttributeTests
{
    [Fact]
    public void ValuesFollowTheirParts()
    {
        Assert.Equal(0, new ValueBase(100, -10000).Value);
        Assert.Equal(3, new ValueBase(7, -5000).Value);
        Assert.Equal(750, new ValueBase(600, 2500).Value);
        Assert.Equal((1 << 24) + 2, new ValueBase((1 << 24) + 1).Value);    // single precision is part of the balance
        Assert.Equal(3f, new ValueTime(3000).Value);

        var life = new ValueBaseEx(1000, 5000);
        life.UpdateValueCountAbs(200);
        Assert.Equal(1700, life.Value);

        var percent = new ValueFloatBase();
        percent.UpdateValuePercent(1500);
        Assert.Equal(0.15f, percent.Value);
        var count = new ValueFloatBase(2000);
        count.UpdateValuePercent(1000);
        Assert.Equal(0.22f, count.Value);
        count.UpdateValueCount(-2000);
        Assert.Equal(0, count.Value);

        var reduce = new ValueReduce(2000);
        reduce.UpdateValue(-500);
        reduce.UpdateValue(3000);
        Assert.Equal(0.44f, reduce.Value, 5);

        _ = new Arena();        // it draws from the run
        var range = new ValueRange(1, 0, 3);
        range.UpdateMin(5);
        Assert.Equal(5, range.Value);
    }

    public static readonly TheoryData<string> KeyNames = [.. Keys.Keys];

    /// <summary>Whatever a skill gives it takes back with the opposite sign.</summary>
    [Theory, MemberData(nameof(KeyNames))]
    public void AChangeCanBeTakenBack(string key)
    {
        if (key is "KillMonsterLessHP%" or "KillMonsterLessHPRatio%") return;   // only the strongest counts, for good
        var set = new EntityAttributeBase();
        set.Excute("HPMax", 1000);
        string before = set.GetAttrValue(key);
        set.Excute(key, key == "ExceptionCount" ? 3 : 2000);
        set.Excute(key, key == "ExceptionCount" ? -3 : -2000);
        Assert.Equal(before, set.GetAttrValue(key));
        Assert.False(set.Excute(key + "?", 1));
    }

    [Fact]
    public void ACopyTakesTheValuesOfItsMoment()
    {
        var (sheet, hero) = (new EntityAttributeBase(), new EntityAttributeBase());
        foreach (var (key, value) in new[] { ("HPMax", 1000f), ("HPMax%", 5000), ("HPAdd", 100), ("HPAdd%", 5000), ("DamageResist%", 1000), ("AttackValue%", 1000), ("CritAddHP%", 2000) })
            Assert.True(sheet.Excute(key, value));
        sheet.AttributeTo(hero, 0);
        Assert.Equal((1500, 150, 0.24f), (hero.HPValue.Value, hero.HPAdd.Value, hero.CritAddHP.Value));
        hero.Excute("DamageResist%", 1000);
        hero.Excute("AttackValue%", 1000);
        Assert.Equal((0.11f, 0.2f), (hero.Damage_Resistance.Value, hero.Attack_Value.Value));
        sheet.AttributeTo(hero, 77);
        Assert.Equal(77, hero.HPValue.Value);
    }
}
