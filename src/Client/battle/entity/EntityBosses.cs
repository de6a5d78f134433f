using System;
using Jix.Util;
using TableTool;

// Bosses that need more than their script. Everybody else is a plain monster.

public class EntityBossBase : EntityMonsterBase
{
    /// <summary>Looks along one of the diagonals.</summary>
    protected void FaceDiagonal() => m_AttackCtrl.SetRotate(45 + 90 * GameLogic.Random(0, 4));

    /// <summary>All whom it falls into count for its bar, too.</summary>
    public override long GetBossHP() => base.GetBossHP() + LifeOfPieces(m_Data);

    static long LifeOfPieces(Character_Char row) => FallsIntoAttribute.Of(Scripts.Find<AIBase>(row.Behaviour)) is { } pieces
        ? pieces.Count * (GameLogic.GetMaxHP(pieces.Monster) + LifeOfPieces(LocalModelManager.Instance.Character_Char.GetBeanById(pieces.Monster)!)) : 0;

    protected override void StartInit()
    {
        base.StartInit();
        if (bCall || bDivide) return;
        IsComing = true;
        SetCollider(false);
    }

    /// <summary>Comes down into the room as the curtain opens, and stands a moment before the fight begins.</summary>
    public override void Await(float left)
    {
        const float Stands = .5f, Falls = .45f, High = 22;
        const int Impact = 10007033;
        if (!IsComing) return;
        float above = Math.Clamp((left - Stands) / Falls, 0, 1);
        m_Body.RotateMask.Transform.LocalPosition = new(0, High * above * (2 - above), 0);
        if (above > 0) return;
        IsComing = false;
        SetCollider(true);
        GameLogic.PlayEffect(Impact, position);
        GameNode.CameraShake(CameraShakeType.BridgeDown);
        Speech.Say(this, "BossComes_");
    }
}

public sealed class EntityBoss5004 : EntityBossBase
{
    protected override void OnInit() { base.OnInit(); FaceDiagonal(); InitDivideID(); }
}

public sealed class EntityBoss5008 : EntityBossBase
{
    protected override void StartInit() { base.StartInit(); InitWeapon(5016); }
}

public sealed class EntityBoss5014 : EntityBossBase
{
    protected override void OnInit() { base.OnInit(); FaceDiagonal(); }
}

public sealed class EntityBoss5018 : EntityBossBase;

/// <summary>Shows no hit reaction and stands fast while one would play.</summary>
public sealed class EntityBoss5021 : EntityBossBase
{
    protected override void StartInit() { base.StartInit(); m_AniCtrl.ClearString("Hitted"); }
    protected override bool GetCanPositionBy() => mAniCtrlBase is not { } ani || !ani.GetPlayHittedCallback();
}

public sealed class EntityBoss5027 : EntityBossBase
{
    protected override void OnInit() { base.OnInit(); InitDivideID(); PlayEffect(ConstString.Effect.WillDivide, true); }
}
