using System;
using System.Collections.Generic;
using System.Linq;

public class EntityTests : IDisposable
{
    readonly Stage stage = new();
    readonly Errors errors = new();
    public void Dispose() => errors.Dispose();

    EntityHero Hero => stage.Hero;

    /// <summary>A finger steers the hero, in the same frame, up to the wall and not through it.</summary>
    [Fact]
    public void TheJoystickMovesTheHero()
    {
        Host.Point(new(360, 300), true);
        stage.Run(0.1f);
        Host.Point(new(360, 400), true);
        stage.Run(0.5f);
        Assert.True(Hero.m_MoveCtrl.GetMoving());
        Assert.InRange(Hero.position.Z, 2.5f, 3.4f);        // up the screen 1.23 times as fast
        Assert.Equal(0, Hero.position.X, 3);
        stage.Run(2);
        Assert.InRange(Hero.position.Z, 7, 7.2f);
        Host.Point(new(360, 400), false);
        stage.Run(0.1f);
        Assert.False(Hero.m_MoveCtrl.GetMoving());
        Assert.True(Hero.mAniCtrlBase!.IsCurrentState("Idle") || Hero.m_AttackCtrl.GetAttacking());
    }

    /// <summary>Standing, it turns to the nearest enemy and draws its bow; running lowers it.</summary>
    [Fact]
    public void TheHeroAimsByItself()
    {
        var (near, far) = (stage.Monster(3, 0), stage.Monster(-5, 0));
        stage.Run(0.5f);
        Assert.Equal((near, 90f), (Hero.m_HatredTarget, Hero.m_AttackCtrl.GetCurrentAngle()));
        Assert.True(Hero.m_AttackCtrl.GetAttacking());
        Hero.m_MoveCtrl.OnMoveStart(new() { name = "MoveJoy", action = "Run" });
        Assert.False(Hero.m_AttackCtrl.GetAttacking());
        near.ChangeHP(null, -1000);
        Hero.m_MoveCtrl.OnMoveEnd(new() { name = "MoveJoy" });
        stage.Run(0.3f);
        Assert.Equal(far, Hero.m_HatredTarget);
    }

    /// <summary>He turns from a far target to who stands beside him, but not from a boss who has hardly any life left.</summary>
    [Theory]
    [InlineData(EntityType.Soldier, 10, false)]
    [InlineData(EntityType.Boss, 300, false)]
    [InlineData(EntityType.Boss, 10, true)]
    public void TheNearestIsShotFirst(EntityType type, int life, bool stays)
    {
        var far = stage.Monster(0, 6);
        stage.Run(0.5f);
        Assert.Equal(far, Hero.m_HatredTarget);
        far.SetEntityType(type);
        far.m_EntityData.CurrentHP = life;
        far.m_EntityData.Modify_Invincible(true);
        var near = stage.Monster(2, 0);
        stage.Run(1.5f);
        Assert.Equal(stays ? far : near, Hero.m_HatredTarget);
    }

    [Fact]
    public void AMonsterIsPushedDiesAndGoes()
    {
        var (monster, other) = (stage.Monster(0, 3), stage.Monster(3, -3));
        Stage.Stone(3, -1.7f);
        stage.Run(0.1f);
        Arena.Hit(monster, Hero, HitSourceType.eBullet, -100);
        monster.SetHitted(new());
        other.SetHitted(new());
        stage.Run(0.3f);
        Assert.Equal(200, monster.m_EntityData.CurrentHP);
        Assert.Equal((EntityState.Normal, 4.2f), (monster.State, MathF.Round(monster.position.Z, 2)));
        Assert.InRange(other.position.Z, -2.7f, -2.6f);      // a stone stands in the way
        int deaths = 0;
        Hero.OnMonsterDeadAction += _ => deaths++;
        monster.ChangeHP(Hero, -500);
        Assert.Equal((1, 1, true), (deaths, GameLogic.Release.Entity.GetActiveEntityCount(), monster.GetIsDead()));
        stage.Run(0.25f);
        Assert.True(monster);                       // its death clip plays
        stage.Run(0.25f);
        Assert.False(monster);

        other.ChangeHP(Hero, -500);
        Assert.Equal(0.1f, Time.Scale);             // the last one falls slowly
        stage.Run(2);
        Assert.Equal(1, Time.Scale);
        Assert.False(other);
        Assert.Empty(GameLogic.Release.Entity.GetEntities());
    }

    /// <summary>Each body hurts at once and then every 1.2 seconds, until the touch ends.</summary>
    [Fact]
    public void TouchingHurts()
    {
        EntityBase[] monsters = [stage.Monster(0.5f, 0), stage.Monster(-0.5f, 0)];
        var losses = new List<long>();
        Hero.OnChangeHPAction += (_, _, _, change) => losses.Add(change);
        stage.Run(1);
        Assert.Equal(2, losses.Count);
        stage.Run(1);
        Assert.Equal(4, losses.Count);
        Assert.All(losses, l => Assert.InRange(l, -100, -50));
        foreach (var monster in monsters) monster.SetPosition(new(4, 0, 0));
        stage.Run(2);
        Assert.Equal(4, losses.Count);
    }

    /// <summary>What adds to a speed adds that much, and is gone when it is taken back.</summary>
    /// <summary>Fire over the hero and fire over a monster look different; hits that follow each other closely are one number.</summary>
    [Fact]
    public void NumbersTellWhoIsHurt()
    {
        EntityBase monster = stage.Monster(3, 3);
        Hero.m_EntityData.UpdateDizzy(1);       // he would shoot
        stage.Run(.1f);
        foreach (EntityBase one in new[] { Hero, monster })
            for (int i = 0; i < 2; i++, stage.Run(.2f)) GameLogic.SendHit_Buff(one, null, -20, i == 0 ? EElementType.eFire : EElementType.eNone, 1, 0);
        var numbers = GameObject.FindComponents<HPChanger>().Select(n => n.Text).ToDictionary(t => t.Value, t => t.Color);
        Assert.Equal(["-40", "40"], numbers.Keys.Order(StringComparer.Ordinal));
        Assert.True(numbers["-40"].G < .5f && numbers["40"].G > .8f);
    }

    /// <summary>Whoever fights from above sees himself, not what he does.</summary>
    [Fact]
    public void NumbersStandBesideTheHero()
    {
        EntityBase monster = stage.Monster(0, -1.5f);
        GameLogic.SendHit_Buff(monster, null, -20, EElementType.eNone, 1, 0);
        var number = Assert.Single(GameObject.FindComponents<HPChanger>());
        float off = number.RectTransform.AnchoredPosition.X - Hero.m_Body.GetTopPoint(Hero.position).X;
        Assert.True(MathF.Abs(off) > 40 + number.Text.PreferredWidth / 2);
    }

    [Fact]
    public void NoWordIsLeftOverWhoFalls()
    {
        GameLogic.ShowTextChange("saved");
        stage.Run(.1f);
        Assert.Equal(1, Words());
        Hero.m_EntityData.mDeadRecover = 0;
        Hero.ChangeHP(null, -Hero.m_EntityData.MaxHP);
        stage.Run(.1f);
        Assert.Equal(0, Words());

        static int Words() => GameObject.FindComponents<HPChanger>().Count(n => n.GameObject.ActiveInHierarchy && n.Text.Value == "saved");
    }

    [Fact]
    public void SpeedsGrowByTheirShare()
    {
        var (data, poses) = (Hero.m_EntityData, Hero.mAniCtrlBase!);
        float attack = poses.GetAnimationSpeed("AttackPrev");
        data.ExcuteAttributes("AttackSpeed%_Buff", 10000);
        Assert.Equal(2 * attack, poses.GetAnimationSpeed("AttackPrev"), .001f);
        data.ExcuteAttributes("AttackSpeed%_Buff", -10000);
        Assert.Equal(attack, poses.GetAnimationSpeed("AttackPrev"), .001f);
        data.ExcuteAttributes("BulletSpeed% + 20");
        Assert.Equal(1.2f, data.BulletSpeed, .001f);
        data.ExcuteAttributes("BulletSpeed% - 20");
    }

    /// <summary>Hidden for two reasons, seen again when both are gone; a magazine fills also where no clip shows it.</summary>
    [Fact]
    public void ABarComesBackAndAMagazineFills()
    {
        stage.Run(.1f);
        var bar = Hero.m_HPSlider!;
        foreach (bool show in new[] { false, false, true }) Hero.ShowHP(show);
        Assert.False(bar.HPSlider.Active);
        Hero.ShowHP(true);
        Assert.True(bar.HPSlider.Active);

        int filled = 0;
        Hero.m_AniCtrl.SendEvent("Reload", true, false);
        Assert.True(Hero.m_AttackCtrl.ReLoadBullet);
        for (; Hero.m_AttackCtrl.ReLoadBullet && filled < 20; filled++) stage.Run(.1f);
        Assert.InRange(filled, 9, 12);
    }

    /// <summary>Events in order, "!" forced, and the pose that they end in.</summary>
    [Theory]
    [InlineData("Run Idle", "Idle")]
    [InlineData("AttackPrev! Idle!", "AttackPrev")]             // nothing but a run or worse stops a wind-up
    [InlineData("AttackPrev! Run", "Run")]
    [InlineData("AttackPrev! Hitted", "AttackPrev")]
    [InlineData("Hitted AttackPrev", "AttackPrev")]
    [InlineData("Dizzy Run", "Dizzy")]
    [InlineData("Dizzy Idle!", "Idle")]
    [InlineData("Dizzy Dead Idle!", "Dead")]
    [InlineData("Nothing! Call Run", "Call")]
    public void PosesFollowEachOther(string events, string pose)
    {
        var monster = stage.Monster(0, 5);
        foreach (string e in events.Split(' ')) monster.m_AniCtrl.SendEvent(e.TrimEnd('!'), e.EndsWith('!'), true);
        Assert.True(monster.mAniCtrlBase!.IsCurrentState(pose));
    }

    [Theory]
    [InlineData(13, 237, "3002 3002 3001 3001 3001 3001")]
    [InlineData(13, 5, "3001")]
    [InlineData(6, 15, "3019 3018 3018 3018 3018 3018")]
    public void LootIsMadeOfPickUps(int kind, int amount, string expected) =>
        Assert.Equal(expected, string.Join(' ', EntityMonsterBase.AddDropGrod(new(), kind, amount).Select(d => (int)d.childtype)));

    [Fact]
    public void ASteadyFrameAllocatesNothing()
    {
        for (int i = 0; i < 8; i++) stage.Monster(i - 4, 5);
        Host.Point(new(360, 300), true);
        stage.Run(0.1f);
        Host.Point(new(400, 300), true);
        stage.Run(3);
        Assert.InRange(Garbage.Of(() => stage.Run(1)), 0, 2000);
    }

    /// <summary>One that goes round ends with whom it belongs to, and the others by themselves; their objects wait for the next.</summary>
    [Fact]
    public void SoundsEnd()
    {
        new GameObject("sounds").AddComponent<SoundManager>();
        TableTool.LocalModelManager.Instance.Sound_sound.GetBeanDic()[1] = new() { ID = 1, IDS = "battle/door-open", Loop = true, Volumn = 1 };
        GameObject owner = new("owner"), round = SoundManager.PlayAtPos(1, default, owner)!, once = SoundManager.PlayAtPos(1, default)!;
        Host.Step(600);
        Assert.Equal((true, false), (round.Active, once.Active));
        owner.Active = false;
        Assert.False(round.Active);
        Assert.Equal(once, SoundManager.PlayAtPos(1, default));
        GameLogic.Hold.Sound.DeInit();
        var after = SoundManager.PlayAtPos(1, default)!;        // as the pause window's, on the way home
        Host.Step();
        Assert.True(after);
    }
}
