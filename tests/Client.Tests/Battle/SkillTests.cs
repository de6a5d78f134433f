using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Jix.Util;
using TableTool;

/// <summary>The skills of the game's own tables, learned by a hero with a bow in a small fight.</summary>
public sealed class SkillTests : IDisposable
{
    readonly OtherTables tables = new(GameTables.Registry);
    readonly Errors errors = new();
    readonly Stage stage = new();

    public SkillTests() => stage.Hero.ChangeWeapon(1000);

    public void Dispose()
    {
        GameLogic.Release.Bullet.CacheAll();
        GameLogic.Release.PlayerBullet.CacheAll();
        SkillAloneAttrGoodBase.InitData();
        Host.Reset();
        tables.Dispose();
        errors.Dispose();
    }

    EntityHero Hero => stage.Hero;
    static long Lost(EntityBase entity) => entity.m_EntityData.MaxHP - entity.m_EntityData.CurrentHP;

    /// <summary>The display outlives the run in which somebody was called.</summary>
    [Fact]
    public void ACallIsReadyWhenARunBegins()
    {
        LocalSave.Instance.SetCardSkill("cid_201", 9201);
        var display = Resources.Load<GameObject>("UIPanel/BattleUI/Skills")!.Instantiate(GameNode.m_UIMain);
        var calls = display.GetComponent<SkillCircleCtrl>()!;
        calls.UseLeftSkill();
        SkillCircleCtrl.PauseSkillCD(true);
        stage.Run(1);
        Assert.Equal(1, calls.leftSkillCDIcon.FillAmount);
        display.Active = false;
        display.Active = true;
        Assert.Equal(0, calls.leftSkillCDIcon.FillAmount);
        calls.UseLeftSkill();
        stage.Run(1);
        Assert.InRange(calls.leftSkillCDIcon.FillAmount, .9f, .99f);
        LocalSave.Instance.SetCardSkill("cid_201", 0);
    }

    /// <summary>Some fall, some hit back, doors open.</summary>
    void Fight(int seconds)
    {
        for (int i = 0; i < seconds; i++)
        {
            if (i % 5 == 0) for (int x = -3; x <= 3; x += 2) stage.Monster(x, 3 + i % 3, 120);
            if (i % 20 == 10) GameLogic.Release.Mode.OnGotoNextRoom?.Invoke(null!);
            Arena.Hit(Hero, GameLogic.Release.Entity.GetEntities().FirstOrDefault(e => !e.GetIsDead()), HitSourceType.eBullet, -30);
            stage.Run(1);
            // between a quarter of its life and all of it
            Hero.m_EntityData.CurrentHP = Hero.m_EntityData.MaxHP / (i % 4 == 3 ? 4 : 1);
        }
        foreach (var monster in GameLogic.Release.Entity.GetEntities().ToArray()) monster.ChangeHP(null, -100000);
        stage.Run(3);
    }

    /// <summary>Attributes, counters, who listens, and what is in the room.</summary>
    Dictionary<string, string> State()
    {
        const BindingFlags Any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        var state = new Dictionary<string, string>();
        var data = Hero.m_EntityData;
        foreach (string key in EntityAttributeBase.Keys.Keys)
            if (!key.StartsWith("KillMonsterLessHP")) state[key] = data.attribute.GetAttrValue(key);     // of these the largest ever given holds
        string[] alive = ["HP", "Time", "time", "DeadRecover", "Exp", "mBulletSpeed"];
        foreach (var field in typeof(EntityData).GetFields(Any))
            if (field.FieldType.IsPrimitive && !alive.Any(field.Name.Contains)) state[field.Name] = field.GetValue(data)!.ToString()!;
        for (var type = (Type?)typeof(EntityHero); type != typeof(Component); type = type!.BaseType)
            foreach (var field in type!.GetFields(Any))
                if (field.FieldType.IsSubclassOf(typeof(Delegate))) state[field.Name] = $"{(field.GetValue(Hero) as Delegate)?.GetInvocationList().Length ?? 0} listen";
        state["frames"] = $"{((Delegate?)typeof(Updater).GetField("onUpdate", Any)!.GetValue(Updater.GetUpdater()))?.GetInvocationList().Length ?? 0} listen";
        state["rooms"] = $"{GameLogic.Release.Mode.OnGotoNextRoom?.GetInvocationList().Length ?? 0} listen";
        state["effects"] = string.Join(", ", GameObject.FindComponents<Effect>().Where(e => e.GameObject.ActiveInHierarchy).Select(e => e.Name).Order());
        return state;
    }

    /// <summary>A wrong number in a table would only be a warning in the middle of a fight.</summary>
    [Fact]
    public void EveryEffectOfTheTablesHasItsScript()
    {
        var names = Scripts.Names<SkillAloneBase>().Concat(Scripts.Names<BuffAloneBase>()).ToHashSet();
        var asked = LocalModelManager.Instance.Skill_skill.GetAllBeans().SelectMany(row => row.Effects).Select(id => "SkillAlone" + id)
            .Concat(LocalModelManager.Instance.Buff_alone.GetAllBeans().Where(row => row.ScriptBuffID > 0).Select(row => "BuffAlone" + row.ScriptBuffID));
        Assert.Equal("", string.Join(", ", asked.Except(names)));
    }

    /// <summary>What a skill gives, it takes along: after a fight at every level nothing of it is left.</summary>
    [Fact, Trait("Speed", "slow")]
    public void AForgottenSkillLeavesNothing()
    {
        Hero.m_EntityData.ExcuteAttributes("HPMax + 20000");
        Fight(3);
        Hero.m_AttackCtrl.SetCanAttack(true);
        _ = GameLogic.Release.Path;     // made when first asked for
        var before = State();
        var wrong = new List<string>();
        int[] stays = [1003000, 9000040];       // what rooms have added, and a drink; marks of elites, type 20, are no skills of the hero
        foreach (var row in LocalModelManager.Instance.Skill_skill.GetAllBeans())
        {
            if (row.SkillType == 20 || row.Effects.Intersect(stays).Any()) continue;
            for (int level = 1; level <= row.SkillLevel; level++)
            {
                Hero.AddSkillInternal(row.SkillID, level);
                Fight(Environment.GetEnvironmentVariable("VODRA_TEST") == "long" ? 60 : 12);
            }
            Hero.RemoveSkill(row.SkillID);
            stage.Run(6);
            foreach (var (key, value) in State()) if (before[key] != value) wrong.Add($"{row.SkillID} {row.SkillName}: {key} {before[key]} -> {value}");
        }
        Assert.True(wrong.Count == 0, string.Join("\n", wrong));
    }

    EntityBase Dummy(float x, float z)
    {
        var monster = stage.Monster(x, z);
        monster.m_EntityData.ExcuteAttributes("HPMax + 1000000");
        monster.m_EntityData.UpdateDizzy(1);        // stands still
        return monster;
    }

    /// <summary>
    /// Ten seconds of shooting at one who stands in front, and ten more with the skill. Somebody stands to the side and somebody
    /// behind; their loss, as that in front, is told in shares of what the first ten seconds cost.
    /// </summary>
    [Theory]
    [InlineData(10101, 3, 1.38, 0, 0, 1)]          // Quick Feathers
    [InlineData(10102, 1, 1, .25, 0, 1)]           // Spark Tip
    [InlineData(10103, 1, 1.17, .17, 0, 1)]        // Rolling Thunder
    [InlineData(10105, 1, 1.42, 0, 0, 1)]          // Tailwind
    [InlineData(10106, 1, 1.4, 0, 0, 1)]           // Double Call
    [InlineData(10201, 1, 1.15, 0, 0, 1)]          // Nettle Tip
    [InlineData(10302, 3, 1, 0, 0, .8)]            // Slick Fur
    [InlineData(10303, 1, 1, 0, 0, .9)]            // Shell Charm
    [InlineData(10305, 2, 1, 0, 0, .7)]            // Still Water
    [InlineData(10306, 1, 1.33, .33, 0, 1)]        // Ice Lanterns
    [InlineData(20707, 1, 1.33, .33, 0, 1)]        // House Bees
    [InlineData(10401, 3, 1.25, 0, 0, 1)]          // Fire Tip
    [InlineData(10402, 1, 1.18, 0, 0, 1)]          // Hot Blood
    [InlineData(10405, 1, 1.3, 0, 0, 1)]           // Fire Road
    [InlineData(10406, 2, 1.5, 0, 0, 1)]           // Comet Draw
    [InlineData(10501, 1, 1, 1, 0, 1)]             // Slant Arrows
    [InlineData(10502, 1, 1.1, 0, 1.1, 1)]         // Back Arrow
    [InlineData(10503, 1, 1, .7, 0, 1)]            // Skipping Stone
    [InlineData(10507, 1, 1.5, 0, 0, 1)]           // Twin String
    [InlineData(10603, 1, 1.3, 0, 0, 1)]           // Falling Star
    [InlineData(10605, 1, 1, 0, 0, .4)]            // Thin Air
    public void ACardIsFelt(int id, int level, double front, double side, double behind, double hero)
    {
        Hero.m_EntityData.ExcuteAttributes("HPMax + 100000");
        Hero.m_EntityData.ExcuteAttributes("CritDefRate% + 100");
        EntityBase[] all = [Dummy(0, 4), Dummy(3, 3), Dummy(0, -5.5f), Hero];
        long[] TenSeconds()
        {
            var before = all.Select(Lost).ToArray();
            GameLogic.Release.Mode.OnGotoNextRoom?.Invoke(null!);
            for (int i = 0; i < 10; i++)
            {
                Arena.Hit(Hero, all[0], HitSourceType.eBullet, -100);
                stage.Run(1);
            }
            return all.Select((entity, i) => Lost(entity) - before[i]).ToArray();
        }
        var without = TenSeconds();
        Hero.AddSkillInternal(id, level);
        var with = TenSeconds();
        double Share(int i) => Math.Round((double)with[i] / without[i == 3 ? 3 : 0], 2);
        bool Near(double expected, int i) => Math.Abs(expected - Share(i)) <= .1 + .05 * expected;
        Assert.True(Near(front, 0) && Near(side, 1) && Near(behind, 2) && Near(hero, 3), $"{id}: {Share(0)}, {Share(1)}, {Share(2)}, {Share(3)}");
    }

    /// <summary>What ten seconds beside a hero who does not shoot cost, in shares of his attack.</summary>
    [Theory]
    [InlineData(10414, 7.5)]         // Kitchen Drawer
    [InlineData(30020093, 1.1)]          // Wet Nose
    [InlineData(30020102, 0.9)]          // Bad Bath
    [InlineData(30020201, 0.8)]          // Loud Chord
    public void WhoStandsCloseIsStruck(int id, double expected)
    {
        var near = Dummy(0, 1.2f);
        Hero.m_AttackCtrl.SetCanAttack(false);
        Hero.AddSkillInternal(id, 1);
        stage.Run(10.9f);
        Assert.Equal(expected, Lost(near) / (double)Hero.m_EntityData.GetAttackBase(), .1);
    }

    /// <summary>A kill hurts who stands near, at once and then for a while; poison creeps on from there.</summary>
    [Theory]
    [InlineData(10202, 66, 60, .5)]     // Bog Burst: 60 % of an attack of 110, then poison, and he wades
    [InlineData(10403, 143, 36, 1)]     // Popping Seeds: 130 %, then fire
    public void TheSlainBurst(int id, long blast, long after, double pace)
    {
        var (victim, near, far) = (Dummy(0, 4), Dummy(1.8f, 4), Dummy(4.5f, 4));
        Hero.m_AttackCtrl.SetCanAttack(false);
        Hero.AddSkillInternal(id, 1);
        Hero.AddSkillInternal(1000802, 1);
        victim.ChangeHP(Hero, -victim.m_EntityData.MaxHP);
        stage.Run(0.3f);
        Assert.Equal((blast, 0), (Lost(near), Lost(far)));
        Assert.Equal(pace, 1 + near.m_EntityData.attribute.MoveSpeed.ValuePercent / 1e4, 2);
        stage.Run(3.5f);
        Assert.InRange(Lost(near), blast + after, blast + 2 * after);
        Assert.Equal(id == 10202, Lost(far) > 0);
    }

    /// <summary>An ant hill leaves something that bites whoever steps there, once and a moment later.</summary>
    [Fact]
    public void AntsBiteOnce()
    {
        Hero.m_EntityData.ExcuteAttributes("HPMax + 1000");
        GameLogic.PlayEffect(3500063, Hero.position with { X = 3 });
        stage.Run(2);
        Assert.Equal(0, Lost(Hero));
        var ants = GameLogic.PlayEffect(3500063, Hero.position);
        stage.Run(.5f);
        Assert.Equal(0, Lost(Hero));
        stage.Run(3);
        Assert.Equal(130, Lost(Hero));
        Assert.False(ants);
    }

    /// <summary>A needle goes through the first one, and stays in the next.</summary>
    [Fact]
    public void ANeedleGoesThroughOne()
    {
        EntityBase[] row = [Dummy(0, 3), Dummy(0, 4.5f), Dummy(0, 6)];
        Hero.AddSkillInternal(20717, 1);
        stage.Run(5);
        Assert.True(Lost(row[0]) > 0 && Lost(row[1]) > 0 && Lost(row[2]) == 0, string.Join(", ", row.Select(Lost)));
    }

    /// <summary>A run may end while its hero is stone; the next one's is not.</summary>
    [Fact]
    public void StoneEndsWithTheRun()
    {
        GameLogic.SendBuff(Hero, 4001, 1, 0);
        stage.Run(.1f);
        Assert.False(Hero.m_AttackCtrl.CanAttack);
        Assert.True(new Stage().Hero.m_AttackCtrl.CanAttack);
    }

    /// <summary>The cold slows, dust stuns, the cornered shoot faster, and the second dream comes after the first.</summary>
    [Fact]
    public void CardsChangeWhatTheyTouch()
    {
        var target = stage.Monster(0, 4);
        target.m_EntityData.ExcuteAttributes("HPMax + 1000000");
        target.m_EntityData.ExcuteAttributes("MoveSpeed + 300");
        Hero.m_EntityData.ExcuteAttributes("HPMax + 20000");
        Hero.m_EntityData.attribute.Reborn_Refresh_Count(-GameLogic.Hold.BattleData.Memory.SpentLives);      // of runs before this one
        var (speed, draw) = (target.m_EntityData.GetSpeed(), Hero.mAniCtrlBase!.GetAnimationSpeed("AttackPrev"));
        foreach (int id in new[] { 10301, 10404, 10601, 10606 }) Hero.AddSkillInternal(id, 1);
        int stuns = 0;
        target.OnDizzy += on => stuns += on ? 1 : 0;
        // a stun is a matter of luck
        for (int i = 0; i < 6 && stuns == 0; i++) stage.Run(20);
        Assert.Equal(speed * 0.7f, target.m_EntityData.GetSpeed(), 2);
        Assert.InRange(stuns, 1, 10);

        Hero.ChangeHP(null, -Hero.m_EntityData.MaxHP * 6 / 10);
        Assert.Equal(draw + 0.35f, Hero.mAniCtrlBase.GetAnimationSpeed("AttackPrev"), 2);
        Hero.m_EntityData.mDeadRecover = 0;
        Hero.ChangeHP(null, -Hero.m_EntityData.MaxHP);
        Assert.Equal(0.4f, Hero.m_EntityData.GetHPPercent(), 2);
        Hero.ChangeHP(null, -Hero.m_EntityData.MaxHP);
        Assert.True(Hero.GetIsDead());
    }

    /// <summary>Tar beside a lamp: whichever is left last, nothing of either stays.</summary>
    [Fact]
    public void WhoLeavesTwoSlowPlacesIsAsFastAsBefore()
    {
        var target = stage.Monster(0, 4);
        target.m_EntityData.ExcuteAttributes("MoveSpeed + 300");
        float speed = target.m_EntityData.GetSpeed();
        BoundaryArea Area(string change, int effect)
        {
            var area = Resources.Load<GameObject>("Effect/Tar")!.Instantiate(GameNode.m_Battle.Transform).GetComponent<BoundaryArea>()!;
            area.Transform.Position = target.position;
            area.Init(Hero, 1, 0, 1, 1, change, 1, float.PositiveInfinity, effect);
            stage.Run(.1f);
            return area;
        }
        BoundaryArea[] areas = [Area("MoveSpeed% - 30", 3500042), Area("MoveSpeed% - 60", 0)];
        Assert.Equal(speed * .7f, target.m_EntityData.GetSpeed(), 2);
        foreach (var area in areas)
        {
            area.Transform.Position = new(0, 0, 40);
            stage.Run(.1f);
        }
        Assert.Equal(speed, target.m_EntityData.GetSpeed(), 2);
        Assert.False(target.effectGo);
    }
}
