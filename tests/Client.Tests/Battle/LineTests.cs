using System;
using System.Collections.Generic;
using System.Linq;
using TableTool;

/// <summary>What the lines of worn things say comes true in a fight. Everybody has 1000 hit points and hits for 100.</summary>
public sealed class LineTests
{
    readonly Arena arena = new();
    EntityHero hero;

    /// <summary>A line on something that the hero wears, and what comes of it.</summary>
    public static readonly TheoryData<string, string, float> Lines = new()
    {
        { "Attack + 50", "attack", 150 },
        { "Attack% + 10", "attack", 110 },
        { "HPMax + 50", "life", 1050 },
        { "HPMax% + 10", "life", 1100 },
        { "AttackSpeed% + 10", "faster", .1f },
        { "HP2AttackSpeed% + 10", "faster", .05f },         // he has half his life
        { "MoveSpeed% + 10", "runs", 110 },
        { "CritRate% + 100", "deals", 150 },
        { "CritValue% + 50", "deals crits", 200 },
        { "HitToBoss% + 10", "deals to a boss", 110 },
        { "HitToFly% + 10", "deals to a flyer", 110 },
        { "HitToGround% + 10", "deals", 110 },
        { "HitToNear% + 10", "deals to a brawler", 110 },
        { "HitToFar% + 10", "deals to a shooter", 110 },
        { "MissRate% + 10", "dodges", .1f },
        { "HP2Miss% + 10", "dodges", .05f },
        { "BlockRate% + 100", "loses", 50 },
        { "StaticReduce% + 10", "loses", 90 },
        { "BulletReduce + 12", "loses", 88 },
        { "BodyHittedReduce + 12", "loses by a touch", 88 },
        { "HitFromFly% + 10", "loses to a flyer", 90 },
        { "TrapHittedReduce% + 10", "loses in a trap", 90 },
        { "ReboundHit + 30", "gives back", 30 },
        { "ReboundTarget% + 3", "gives back", 30 },
        { "KillVampire + 10", "gains by a kill", 10 },
        { "HPAdd + 20", "gains by a heart", 120 },
        { "HP2HPAdd% + 50", "gains by a heart", 125 },
        // what rooms, events and the server ask for
        { "FindTargetPercent% + 10", "FindTargetPercent%", 10 },
        { "HPDrop% + 10", "HPDrop%", .1f },
        { "ExtraSkill + 1", "ExtraSkill", 1 },
        { "KillBossShield% + 10", "KillBossShield%", 10 },
        { "AngelRecover2Rate% + 10", "AngelRecover2Rate%", 10 },
        { "GainStonePercent% + 10", "GainStonePercent%", 10 },
        { "GainOblationPercent% + 10", "GainOblationPercent%", 10 },
        { "GainTalentPercent% + 10", "GainTalentPercent%", 10 },
        { "GainAnimalPercent% + 10", "GainAnimalPercent%", 10 },
    };

    [Theory, MemberData(nameof(Lines))]
    public void ALineIsTrue(string line, string what, float expected)
    {
        var worn = new EntityAttributeBase();
        foreach (string text in new[] { "HPMax + 1000", "Attack + 100", "MoveSpeed + 100", line }) worn.Excute(text);
        hero = arena.Hero();
        var data = hero.m_EntityData;
        worn.AttributeTo(data.attribute, 0);
        data.ExcuteAttributes("StaticReduce%", 0);          // he stands
        data.ChangeHP(null, -500);
        Assert.Equal(expected, Outcome(what), .001f);
    }

    float Outcome(string what)
    {
        var (data, own) = (hero.m_EntityData, hero.m_EntityData.attribute);
        var other = arena.Fighter(what.EndsWith("boss") ? EntityType.Boss : EntityType.Soldier, "HPMax + 0");
        if (what.EndsWith("flyer")) other.SetFlyStone(true);
        other.m_Data.Attackrangetype = what.EndsWith("brawler") ? 1 : what.EndsWith("shooter") ? 2 : 0;
        long before = data.CurrentHP;
        switch (what.Split(' ')[0])
        {
            case "attack": return data.GetAttackBase();
            case "life": return own.HPValue.Value;
            case "faster": return own.AttackSpeed.Value;
            case "runs": return own.MoveSpeed.Value;
            case "dodges": return own.MissRate.Value;
            case "deals":
                if (what.EndsWith("crits")) data.ExcuteAttributes("CritRate% + 100");
                Arena.Hit(other, hero, HitSourceType.eBullet, -100);
                return 1000 - other.m_EntityData.CurrentHP;
            case "loses":
                Arena.Hit(hero, other, what.EndsWith("trap") ? HitSourceType.eTrap : what.EndsWith("touch") ? HitSourceType.eBody : HitSourceType.eBullet, -100);
                return before - data.CurrentHP;
            case "gives":
                Arena.Hit(hero, other, HitSourceType.eBullet, -100);
                return 1000 - other.m_EntityData.CurrentHP;
            case "gains":
                if (what.EndsWith("kill")) data.ExcuteKillAdd();
                else data.ExcuteAttributes("HPRecover% + 10");
                return data.CurrentHP - before;
            default: return float.Parse(own.GetAttrValue(what), System.Globalization.CultureInfo.InvariantCulture);
        }
    }

    [Fact]
    public void EveryLineOfAThingIsTried()
    {
        using var tables = new OtherTables(GameTables.Registry);
        var things = LocalModelManager.Instance.Equip_equip.GetAllBeans();
        var drawn = things.SelectMany(row => row.RandomAttribute.Keys).Select(key => key["Attr_".Length..]);
        var own = things.SelectMany(row => row.Attributes).Select(text => text.Split(' ')[0]);
        Assert.Empty(drawn.Concat(own).Except(Lines.Select(row => ((string)row[0]).Split(' ')[0])));
    }
}
