using static HitSourceType;

/// <summary>The way of a hit from what it asks for to what is lost. Everybody has 1000 hit points.</summary>
public class DamageTests
{
    readonly Arena arena = new();

    [Theory]
    [InlineData(eBullet, -100, "", "", 100)]
    [InlineData(eBullet, -100, "HitToGround + 50", "", 150)]
    [InlineData(eBullet, -100, "HitToGround% + 20;AttackModify% + 100;HitToGround + 10", "", 144)]
    [InlineData(eBullet, -100, "", "BulletReduce + 500", 1)]                        // a hit that lands hurts
    [InlineData(eBullet, -100, "", "BulletReduce% + 50;DamageResist% + 50", 25)]
    [InlineData(eBullet, -100, "CritRate% + 100", "BlockRate% + 100", 75)]         // blocked, then a crit
    [InlineData(eBullet, -100, "CritRate% + 100", "CritDefRate% + 100", 100)]
    [InlineData(eBullet, -100, "CritSuperRate% + 100;CritSuperValue% + 100", "", 200)]
    [InlineData(eBullet, -100, "DistanceAttackValueDis + 10;DistanceAttackValue% + 100", "", 200)]
    [InlineData(eBody, -100, "", "BodyHittedReduce + 30;BodyHittedReduce% + 50", 35)]
    [InlineData(eTrap, -100, "", "TrapHittedReduce% + 25;DamageResist% + 50;BlockRate% + 100", 75)]
    [InlineData(eSkill, -100, "CritRate% + 100", "DamageResist% + 50;DamageDeepPercent% + 10", 110)]
    [InlineData(eRecover, -100, "", "", 0)]
    [InlineData(eBullet, -100, "", "Infirmity + 1", 100)]
    [InlineData(eBullet, -100, "InfirmityPercent% + 50", "Infirmity + 1", 150)]
    [InlineData(eBullet, -5000, "", "AddShieldValue + 1", 0)]                      // the shield's last point stops it all
    [InlineData(eBullet, -1, "KillMonsterLessHP% + 200;KillMonsterLessHPRatio% + 100", "", 1000)]
    [InlineData(eBullet, -1, "KillMonsterLessHP% + 200;KillMonsterWeak% + 12", "", 1)]   // each card has a mark of its own
    public void AHitCosts(HitSourceType kind, long amount, string source, string target, long expected)
    {
        arena.Hero();
        EntityBase from = arena.Monster(Texts("HitRate% + 1000;" + source)), to = arena.Monster(Texts(target));
        to.m_EntityData.InitAfter();
        Arena.Hit(to, from, kind, amount);
        Assert.Equal(1000 - expected, to.m_EntityData.CurrentHP);
    }

    static string[] Texts(string list) => list.Split(';', System.StringSplitOptions.RemoveEmptyEntries);

    [Fact]
    public void HealingStopsAtTheMaximum()
    {
        EntityBase monster = arena.Monster();
        monster.m_EntityData.CurrentHP = 990;
        Assert.Equal(50, monster.m_EntityData.ChangeHP(null, 50));
        Assert.Equal(1000, monster.m_EntityData.CurrentHP);
        Assert.Equal(-1000, monster.m_EntityData.ChangeHP(null, -3000));
        Assert.Equal(0, arena.Fighter(EntityType.Baby).m_EntityData.ChangeHP(null, -3000));
    }

    [Fact]
    public void AChargeStopsAHitAndLetsAHealThrough()
    {
        EntityBase monster = arena.Monster();
        monster.m_EntityData.AddShieldCount(2);
        Arena.Hit(monster, null, eTrap, -100);
        GameLogic.Send_Recover(monster, 10, 0);
        Arena.Hit(monster, null, eTrap, -100);
        Assert.Equal((1000, 0), (monster.m_EntityData.CurrentHP, monster.m_EntityData.Shield_CurrentCount));
    }

    [Fact]
    public void DamageComesBackOnce()
    {
        EntityBase from = arena.Monster("HitRate% + 1000", "ReboundHit + 70"), to = arena.Monster("ReboundHit + 30", "HitRate% + 1000");
        Arena.Hit(to, from, eBody, -100);
        Assert.Equal((900, 970), (to.m_EntityData.CurrentHP, from.m_EntityData.CurrentHP));
    }

    [Theory]
    [InlineData(EntityType.Soldier, 900)]
    [InlineData(EntityType.Boss, 1000)]
    public void ThornsThatTakeAShareSpareBosses(EntityType type, long left)
    {
        EntityBase from = arena.Fighter(type, "HitRate% + 1000"), to = arena.Monster("ReboundTarget% + 10");
        Arena.Hit(to, from, eBody, -100);
        Assert.Equal(left, from.m_EntityData.CurrentHP);
    }

    [Fact]
    public void TheHeroIsSavedOnceFromItsLastPoints()
    {
        EntityHero hero = arena.Hero();
        (hero.m_EntityData.mDeadRecover, hero.m_EntityData.CurrentHP) = (1, 10);
        Arena.Hit(hero, null, eTrap, -500);
        Assert.Equal(10, hero.m_EntityData.CurrentHP);
        Host.Step(125);
        Arena.Hit(hero, null, eTrap, -500);
        Assert.True(hero.GetIsDead());
    }

    [Fact]
    public void AReviveComesAtTheMomentOfDeath()
    {
        EntityBase monster = arena.Monster("RebornCount + 1", "RebornHP + 300");
        int deaths = 0;
        monster.OnWillDead += () => deaths++;
        monster.m_EntityData.ChangeHP(null, -2000);
        Assert.Equal((300, 1), (monster.m_EntityData.CurrentHP, deaths));
        monster.m_EntityData.ChangeHP(null, -2000);
        Assert.True(monster.GetIsDead());
    }

    /// <summary>A lasting number of hits lands whatever the target dodges, and a missed one costs nothing.</summary>
    [Fact]
    public void EveryTwentiethHitLands()
    {
        EntityBase from = arena.Monster(), to = arena.Monster("MissRate% + 100");
        int hits = 0;
        for (int i = 0; i < 2000; i++)
            if (!to.m_EntityData.GetMiss(from)) hits++;
        Assert.InRange(hits, 60, 140);
    }

    [Fact]
    public void SkillsLeaveNumbersForEachOther()
    {
        EntityData data = arena.Monster().m_EntityData;
        data.SetArgs("SkillAlone9000320", "hitratio", 0.2f, false);
        data.SetArgs("SkillAlone9000320", "hitratio", 0.2f, false);
        Assert.Equal(0.4f, data.GetArgs<float>("SkillAlone9000320", "hitratio"));
        data.SetArgs("SkillAlone9000320", "hitratio", 0.1f, true);
        Assert.Equal(0.1f, data.GetArgs<float>("SkillAlone9000320", "hitratio"));
        data.AddElement(EElementType.eFire);
        data.AddElement(EElementType.eThunder);
        Assert.Equal(EElementType.eThunderFire, data.ArrowHeadType);
    }
}
