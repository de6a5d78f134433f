using System;

// Bosses that need more than their script. Everybody else is a plain monster.

public class EntityBossBase : EntityMonsterBase
{
    /// <summary>Looks along one of the diagonals.</summary>
    protected void FaceDiagonal() => m_AttackCtrl.SetRotate(45 + 90 * GameLogic.Random(0, 4));

    /// <summary>What it splits into counts for its bar too.</summary>
    protected long Pieces(int count, int id) => count * GameLogic.GetMaxHP(id);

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
    public override long GetBossHP() => base.GetBossHP() + Pieces(2, 3008);
}

public sealed class EntityBoss5008 : EntityBossBase
{
    protected override void StartInit() { base.StartInit(); InitWeapon(5016); }
}

public sealed class EntityBoss5014 : EntityBossBase
{
    protected override void OnInit() { base.OnInit(); FaceDiagonal(); }
    public override long GetBossHP() => base.GetBossHP() + Pieces(3, 3059) + Pieces(6, 3060);
}

public sealed class EntityBoss5018 : EntityBossBase
{
    public override long GetBossHP() => base.GetBossHP() + Pieces(2, 3061) + Pieces(6, 3062);
}

/// <summary>Shows no hit reaction and stands fast while one would play.</summary>
public sealed class EntityBoss5021 : EntityBossBase
{
    protected override void StartInit() { base.StartInit(); m_AniCtrl.ClearString("Hitted"); }
    protected override bool GetCanPositionBy() => mAniCtrlBase is not { } ani || !ani.GetPlayHittedCallback();
}

public sealed class EntityBoss5027 : EntityBossBase
{
    protected override void OnInit() { base.OnInit(); InitDivideID(); PlayEffect(ConstString.Effect.WillDivide, true); }
    public override long GetBossHP() => base.GetBossHP() + Pieces(6, 3073) + Pieces(12, 3074);
}
