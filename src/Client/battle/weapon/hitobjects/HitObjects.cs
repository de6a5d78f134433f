using System;

/// <summary>A cloud: the first to walk in is hurt, the others get its buff.</summary>
public class PoisonHit : SkillAloneAttrGoodBase
{
    int buffid, hitCount;

    protected override void OnInit()
    {
        (hitCount, buffid) = (0, GetArgs<int>(3));
        GameObject.GetOrAdd<SphereCollider>().IsTrigger = true;
        if (ArgCount >= 2) SetRadius(GetArgs<float>(1));
        if (ArgCount >= 3) GameObject.GetOrAdd<AutoDestroy>().SetDestroyTime(GetArgs<float>(2));
    }

    protected override void AttackByArg(EntityBase entity)
    {
        if (++hitCount < 2) base.AttackByArg(entity);
        else GameLogic.SendBuff(entity, m_Entity, buffid, mSkillLevel, 0);
    }
}

/// <summary>A saw blade on its way: hits harder each time, and may draw in whom it cuts.</summary>
public class SawtoothHit : SkillAloneAttrGoodBase
{
    public Transform? ranTrans;
    /// <summary>A frame.</summary>
    public float moveSpeed = 0.06f;
    /// <summary>Degrees a frame: it rolls in a circle, and comes by again.</summary>
    public float turn;
    int hitCount;

    protected override void OnInit()
    {
        hitCount = 0;
        if (ArgCount >= 2) SetSize(GetArgs<float>(1));
        if (ArgCount >= 3) GameObject.GetOrAdd<AutoDespawn>().SetDespawnTime(GetArgs<float>(2));
    }

    protected override void Update()
    {
        if (GameLogic.Paused) return;
        if (ranTrans) Transform.LocalRotation = ranTrans.LocalRotation;
        else Transform.EulerAngles += turn * Vector3.UnitY;
        Transform.Position += Transform.Forward * moveSpeed;
    }

    protected override void TriggerEnter(EntityBase entity)
    {
        AttackByArg(entity);
        InhalationVortex(entity);
    }

    protected override void AttackByArg(EntityBase entity)
    {
        float ratio = ArgCount > 0 ? GetArgs<float>(0) : 1;
        if (++hitCount > 1) ratio += Math.Max(GetArgs<float>(3), 0) * hitCount;
        Attack(entity, ratio);
    }

    public void InhalationVortex(EntityBase entity)
    {
        if (Time.Frame % 2 != 0 || !m_Entity || m_Entity.m_EntityData.GetMoreSawtooth() <= 0 || entity.m_EntityData.GetShield_CurrentHitValue() >= 1) return;
        var way = Transform.Position - entity.Transform.Position;
        float left = way.Length();
        if (left > 0) entity.Transform.Position += way * (MathF.Min(0.4f, left) / left);
    }
}

/// <summary>The blast of a dying monster.</summary>
public class BombHit3013 : SkillAloneAttrGoodBase
{
    protected override void TriggerEnter(EntityBase entity) =>
        GameLogic.SendHit_Damage(3, entity, m_Entity, -(int)(GetArgs<float>(0) * m_Entity!.m_EntityData.GetAttack(20)), HitType.Normal, null, GameLogic.BodyHitSound, 0);
}

/// <summary>A boss lands. One that has died meanwhile hurts nobody.</summary>
public class BossJumpHit5005 : SkillAloneAttrGoodBase
{
    protected override void Attack(EntityBase entity, float hitratio) { if (m_Entity && !m_Entity.GetIsDead()) base.Attack(entity, hitratio); }
}

/// <summary>Splinters that change whom they touch.</summary>
public class BrokenBullet : SkillAloneAttrGoodBase
{
    protected override void OnInit() { if (ArgCount >= 2) Transform.LocalScale *= GetArgs<int>(1); }
    protected override void TriggerEnter(EntityBase entity)
    {
        if (entity != GameLogic.Self) GameLogic.SendBuff(entity, m_Entity, GetArgs<int>(2), mSkillLevel, mSkillType);
    }
}

/// <summary>A spear that falls: its mark first, then the strike, just before the buff that shows it acts.</summary>
public class GodSpearHit : Component
{
    public Transform? tagTrans, hitTrans;
    Tween? falls;

    protected override void OnEnable() => Show(false);
    protected override void OnDisable() => falls?.Kill();

    public void PlayHitEffect(float time)
    {
        Show(false);
        falls?.Kill();
        falls = new Tween().Wait(time - 0.5f).Call(() => Show(true));
    }

    void Show(bool strike)
    {
        TransformTool.SetActive(tagTrans, !strike);
        TransformTool.SetActive(hitTrans, strike);
    }
}
