using System.Collections.Generic;
using Jix.Util;
using TableTool;

/// <summary>What a bullet takes along from its shooter, as it was when the shot fell.</summary>
public sealed class BulletTransmit
{
    public EntityAttributeBase attribute;
    public EntityBase? m_Entity;
    public Weapon_weapon? weapondata;
    public EElementType trailType, headType;
    public long attack;
    public float attackratio = 1, CritRate, CritSuperRate;
    public int mThroughEnemy, mThroughCount, mHitCreate2;
    public float mThroughRatio, mHitCreate2Percent;
    /// <summary>The first hit splashes this share of the attack around.</summary>
    public float mHitSputter;
    /// <summary>What the debuffs of the bullet are given; weaker after each bounce.</summary>
    public float mThunderRatio = 1;
    public Dictionary<int, BattleStruct.DeBuffStruct> mDebuffList = new();
    public int mSkillLevel, mSkillType;
    public float mHitratio = 1;

    // An attribute set is some hundred objects, so those of ended flights serve again. Whatever a shot reads is written anew.
    static readonly Stack<EntityAttributeBase> spares = new();
    static readonly Dictionary<int, EntityAttributeBase> bare = new();
    int users;

    /// <summary>A copy of the shooter's values of this moment, or of those its character begins with.</summary>
    static EntityAttributeBase Copy(EntityBase? entity, bool clear)
    {
        if (!spares.TryPop(out EntityAttributeBase? copy)) copy = new();
        int id = entity ? entity.m_Data.CharID : 0;
        if (!clear) entity!.m_EntityData.attribute.AttributeTo(copy, 0);
        else
        {
            if (!bare.TryGetValue(id, out EntityAttributeBase? first)) bare[id] = first = id == 0 ? new() : new(id);
            first.AttributeTo(copy, 0);
        }
        return copy;
    }

    internal BulletTransmit Use()
    {
        users++;
        return this;
    }

    /// <summary>The bullet begins another flight.</summary>
    internal void Release()
    {
        if (--users == 0 && weapondata is not { Attributes.Length: > 0 }) spares.Push(attribute);
    }

    /// <summary>With clear the bullet has its shooter's bare character values, and none of its effects.</summary>
    public BulletTransmit(EntityBase? entity, int bulletid, bool clear = false, int skill_id = 1, int skill_type = 0)
    {
        m_Entity = entity;
        weapondata = LocalModelManager.Instance.Weapon_weapon.GetBeanById(bulletid);
        (mSkillLevel, mSkillType) = (skill_id, skill_type);
        attribute = Copy(entity, clear || !entity);
        if (!entity) return;
        EntityData shooter = entity.m_EntityData;
        if (!clear)
        {
            (CritRate, CritSuperRate) = (attribute.CritRate.Value, attribute.CritSuperRate.Value);
            (mThroughEnemy, mThroughCount, mThroughRatio) = (shooter.ThroughEnemy, shooter.BulletThroughCount, shooter.ThroughRatio);
            (mHitCreate2, mHitCreate2Percent) = (shooter.HitCreate2, shooter.HitCreate2Percent);
            mHitSputter = shooter.BulletSputter;
            (trailType, headType) = (shooter.ArrowTrailType, shooter.ArrowHeadType);
            mDebuffList = entity.GetDebuffList();
        }
        OnBulletTransmit();
        attack = shooter.GetAttack(weapondata == null ? 0 : entity.IsBoos ? weapondata.GetBossAttack() : weapondata.Attack);
        if (!clear) RemoveOnceHit();
    }

    public void Clear()
    {
        attribute = Copy(m_Entity, true);
        mThroughEnemy = mThroughCount = mHitCreate2 = 0;
        mDebuffList = new();
        trailType = headType = EElementType.eNone;
    }

    bool ByHero => m_Entity && m_Entity.IsSelf && m_Entity.Type != EntityType.PartBody;

    public void OnBulletTransmit()
    {
        if (ByHero && weapondata != null) m_Entity!.OnBullet?.Invoke(weapondata.BulletID);
    }

    /// <summary>Bonuses that last for one shot ride on this one, when the hero has sent it himself.</summary>
    public void RemoveOnceHit()
    {
        if (m_Entity != GameLogic.Self) return;
        RemoveBattleRageAttributes();
        RemoveReBulletFireAttributes();
        RemoveLargeSpareAttributes();
    }
    public void RemoveBattleRageAttributes()
    {
        if (GameLogic.Self!.m_EntityData.BattleRage != null) GameLogic.Self.TryGetEffect<SkillAlone1000607>(1000607)?.RemoveEffect();
    }
    public void RemoveReBulletFireAttributes()
    {
        if (GameLogic.Self!.m_EntityData.ReBulletFire != null) GameLogic.Self.TryGetEffect<SkillAlone1000910>(1000910)?.RemoveEffect();
    }
    public void RemoveLargeSpareAttributes()
    {
        if (GameLogic.Self!.m_EntityData.LargeSpare != null) GameLogic.Self.TryGetEffect<SkillAlone1000913>(1000913)?.RemoveEffect();
    }

    public void SetAttack(long attack) => this.attack = attack;
    public long GetAttack() => attack;
    public EntityBase? GetEntity() => m_Entity;
    public void AddAttackRatio(float value) => attackratio *= value;
    public void ArrowEjectAction(float value) => mThunderRatio *= value;
    public bool GetThroughEnemy() => mThroughEnemy > 0;
    public bool GetHitCreate2() => mHitCreate2 > 0;
    public bool GetHitSputter() => mHitSputter > 0;
    public HitStruct GetAttackStruct() => new() { before_hit = -MathJix.CeilToInt(attackratio * attack), type = HitType.Normal };

    public void AddDebuffs(int level, int type, IEnumerable<int> buffs)
    {
        foreach (int id in buffs) mDebuffList[id] = new() { mSkillLevel = level, mSkillType = type };
    }
    public void AddDebuffsToTarget(EntityBase target)
    {
        foreach (var (id, debuff) in mDebuffList)
            GameLogic.SendBuff(target, m_Entity, id, debuff.mSkillLevel, debuff.mSkillType, mThunderRatio);
    }
}
