using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using ClientLogic;
using TableTool;

/// <summary>Shots of real weapons among real bodies and walls.</summary>
public sealed class BulletTests : IDisposable
{
    readonly LogicClientConfig registry = LogicClientConfig.Instance;
    readonly LocalModelManager tables = LocalModelManager.Instance;
    readonly Errors errors = new();
    readonly Stage stage;

    public BulletTests()
    {
        LogicClientConfig.Instance = GameTables.Registry;
        LocalModelManager.Instance = new();
        stage = new();
        stage.Hero.ChangeWeapon(1000);
        stage.Hero.m_AttackCtrl.SetCanAttack(false);
    }
    public void Dispose()
    {
        GameLogic.Release.Bullet.CacheAll();
        GameLogic.Release.PlayerBullet.CacheAll();
        Host.Reset();
        (LogicClientConfig.Instance, LocalModelManager.Instance) = (registry, tables);
        errors.Dispose();
    }

    static BulletBase[] Flying => GameObject.FindComponents<BulletBase>().Where(b => b.bInit).ToArray();
    static long Lost(EntityBase monster) => monster.m_EntityData.MaxHP - monster.m_EntityData.CurrentHP;

    void Shoot(params string[] attributes)
    {
        foreach (string text in attributes) stage.Hero.m_EntityData.attribute.Excute(text);
        stage.Hero.m_AttackCtrl.SetRotate(0);
        stage.Run(0.05f);
        stage.Hero.m_Weapon!.Attack();
    }

    [Fact]
    public void AnArrowHitsStopsAndFliesAgain()
    {
        var monster = stage.Monster(0, 4, 10000);
        Shoot();
        BulletBase arrow = Assert.Single(Flying);
        stage.Run(0.5f);
        Assert.InRange(Lost(monster), 100, 120);
        Assert.Empty(Flying);
        Shoot();
        Assert.Same(arrow, Assert.Single(Flying));
    }
}
