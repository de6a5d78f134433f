using System;
using System.Collections.Generic;
using System.Linq;
using ClientLogic;
using ClientLogic.Common.ConfigBase;
using TableTool;

/// <summary>How buffs stack, last and tick. Everybody has 1000 hit points and an attack of 100.</summary>
public sealed class BuffTests : IDisposable
{
    const int Id = 70001;
    readonly Arena arena = new();
    readonly LogicClientConfig registry = LogicClientConfig.Instance;
    readonly Dictionary<int, string> texts = new();

    public BuffTests() => (LogicClientConfig.Instance = new()).SetStringDataEx(texts);
    public void Dispose()
    {
        LogicClientConfig.Instance = registry;
        LocalModelManager.Instance.Buff_alone.GetBeanDic().Remove(Id);
    }

    DBCKeyValue Level(int level, string list)
    {
        texts[texts.Count + 1] = $"[\"{list.Replace(";", "\",\"")}\"]";
        return new() { KeyInt = level, StrValueIndex = texts.Count };
    }

    Buff_alone Row(string ticks = "", string attributes = "", int time = 0, int over = 0, int most = 0, string element = "", bool first = false, int interval = 0, int script = 0) =>
        LocalModelManager.Instance.Buff_alone.GetBeanDic()[Id] = new()
        {
            BuffID = Id, ScriptBuffID = script, Attribute = element, OverType = over, OverlapCount = most, Time = time, DoInterval = interval, IsFirstEffect = first,
            AllEffect = ticks.Length > 0 ? [Level(1, ticks)] : [], Attributes = attributes.Length > 0 ? [Level(1, attributes)] : [],
        };

    EntityBase Fighter(EntityType type = EntityType.Soldier, params string[] more)
    {
        var fighter = arena.Fighter(type, more.Append("Attack + 100").Append("HitRate% + 1000").ToArray());
        fighter.AddController<BuffCtrl>();
        return fighter;
    }

    static long Lost(EntityBase entity) => 1000 - entity.m_EntityData.CurrentHP;

    /// <summary>What one application costs in three seconds and a half.</summary>
    [Theory]
    [InlineData("FixedDamage - 1000/30", 0, "", 90)]
    [InlineData("FixedDamage - 30", 0, "", 0)]                           // no interval: only where it strikes at once
    [InlineData("FixedDamage - 500/30;HPRecover + 1000/10", 0, "", 180)]
    [InlineData("FixedDamage - 1000/30", 2000, "", 60)]
    [InlineData("TargetHPMax% - 1000/5", 0, "", 150)]
    [InlineData("SourceHP% - 1000/2", 0, "", 60)]
    [InlineData("Attack% - 1000/20", 0, "", 60)]
    [InlineData("Attack% - 1000/20", 0, "Att_Fire", 135)]                // the sender adds 10, and then half as much again
    [InlineData("Nonsense - 1000/20", 0, "", 0)]
    public void ABuffTicks(string ticks, int time, string element, long expected)
    {
        Row(ticks, time: time == 0 ? 60000 : time, element: element);
        var (from, to) = (Fighter(EntityType.Soldier, "Att_Fire_Add + 10", "Att_Fire_Add% + 50"), Fighter());
        GameLogic.SendBuff(to, from, Id, 1, 0);
        Host.Step(210);
        Assert.Equal(expected, Lost(to));
    }

    /// <summary>Sent every second: how many times it acts at once, and when it is over.</summary>
    [Theory]
    [InlineData(0, 0, 3, 2000, 1, 4)]       // one, which starts its time anew
    [InlineData(1, 0, 3, 2000, 2, 4)]       // each its own time
    [InlineData(1, 0, 3, 60000, 3, 60)]
    [InlineData(1, 2, 3, 60000, 2, 60)]     // full at two
    [InlineData(0, 0, 3, 0, 1, 0)]          // for good, until it is taken away
    public void BuffsStack(int over, int most, int sent, int time, int together, int seconds)
    {
        Row("", "Attack + 10", time, over, most);
        var to = Fighter();
        long Bonus() => to.m_EntityData.attribute.AttackValue.Value - 100;
        for (int i = 0; i < sent; i++)
        {
            if (i > 0) Host.Step(60);
            GameLogic.SendBuff(to, Id, 1, 0);
        }
        Assert.Equal(together * 10, Bonus());
        if (seconds == 0) GameLogic.SendRemoveBuff(to, Id);
        else
        {
            Host.Step((seconds - sent + 1) * 60 - 30);
            Assert.NotEqual(0, Bonus());
            Host.Step(time == 60000 ? 240 : 60);
        }
        Assert.Equal(0, Bonus());
    }

    /// <summary>Another level takes the place of the one before.</summary>
    [Fact]
    public void ANewLevelReplaces()
    {
        var row = Row("", "Attack + 10");
        row.Attributes = [row.Attributes[0], Level(2, "Attack + 25")];
        var to = Fighter();
        GameLogic.SendBuff(to, Id, 1, 0);
        GameLogic.SendBuff(to, Id, 2, 0);
        Assert.Equal(125, to.m_EntityData.attribute.AttackValue.Value);
        GameLogic.SendRemoveBuff(to, Id);
        Assert.Equal(100, to.m_EntityData.attribute.AttackValue.Value);
    }

    /// <summary>Whoever hears of a tick may strike too, and be quicker.</summary>
    [Fact]
    public void NobodyFallsTwice()
    {
        Row("FixedDamage - 1000/30", time: 60000);
        var (from, to) = (Fighter(), Fighter());
        int falls = 0;
        to.OnWillDead += () => falls++;
        from.OnHitTarget += (struck, _, _) => struck.ChangeHP(null, -1000);
        GameLogic.SendBuff(to, from, Id, 1, 0);
        Host.Step(120);
        Assert.Equal(1, falls);
    }

    /// <summary>Who is poisoned twice is so until the last poison ends.</summary>
    [Fact]
    public void PoisonLastsAsLongAsAnyOfIt()
    {
        Row("FixedDamage - 1000/1", time: 2000, over: 1, script: 1005);
        var to = Fighter();
        bool After(int frames) { Host.Step(frames); return to.m_EntityData.IsPoison; }
        GameLogic.SendBuff(to, Id, 1, 0);
        Assert.True(After(60));
        GameLogic.SendBuff(to, Id, 1, 0);
        Assert.True(After(90));
        Assert.False(After(60));
    }

    /// <summary>The cold leaves a boss twice as fast; who dies in the middle of a step leaves nothing behind.</summary>
    [Fact]
    public void BuffsEndWithTheirCarrier()
    {
        Row("FixedDamage - 500/400", "Attack + 10", 2000, element: "Att_Ice");
        var (boss, soldier) = (Fighter(EntityType.Boss), Fighter());
        GameLogic.SendBuff(boss, Id, 1, 0);
        GameLogic.SendBuff(soldier, Id, 1, 0);
        Host.Step(66);
        Assert.Equal((110, 100), (soldier.m_EntityData.attribute.AttackValue.Value, boss.m_EntityData.attribute.AttackValue.Value));
        Host.Step(60);
        Assert.True(soldier.GetIsDead());
        Assert.Equal(100, soldier.m_EntityData.attribute.AttackValue.Value);
    }
}
