using System;
using Jix.Util;
using TableTool;

public sealed partial class EntityData
{
    static float Draw() => GameLogic.Random(0f, 1f);

    public long GetAttackBase() => GetAttackBase(0);

    /// <summary>The attack with that of a weapon, which joins it before the percents.</summary>
    public long GetAttackBase(long attack)
    {
        attribute.AttackValue.UpdateValueCount(attack);
        long value = attribute.AttackValue.Value;
        attribute.AttackValue.UpdateValueCount(-attack);
        return (long)(value * (1 + attribute.Attack_Value.Value));
    }

    /// <summary>The same with the bonus for lost hit points and the attack's factor.</summary>
    public long GetAttack(long attack) => (long)((1 + HP2AttackRatio) * attribute.AttackModify.Value * GetAttackBase(attack));

    const int BareAttack = 20;

    public int GetWeaponAttack() => m_Entity.m_Weapon == null ? BareAttack : AttackOf(m_Entity.m_Weapon.m_Data);
    public int GetWeaponAttack(int weaponid) => weaponid == 0 ? BareAttack : AttackOf(Weapon(weaponid));
    public int GetSprintAttack() => GetWeaponAttack(m_Entity.SprintWeaponID);
    int AttackOf(Weapon_weapon? row) => row == null ? BareAttack : m_Entity.IsBoos ? row.GetBossAttack() : row.Attack;
    static Weapon_weapon? Weapon(int id) => LocalModelManager.Instance.Weapon_weapon.GetBeanById(id);

    /// <summary>The damage type of the sprint weapon, when there is one that has a type.</summary>
    public int GetDamageType(int damage_type)
    {
        if (m_Entity.SprintWeaponID == 0) return damage_type;
        return Weapon(m_Entity.SprintWeaponID) is { DamageType: not -1 } row ? row.DamageType : damage_type;
    }

    public int GetBodyHit() => (int)attribute.BodyHit.Value;
    public float GetSpeed() => attribute.MoveSpeed.Value < 0 ? 1 : attribute.MoveSpeed.Value / 100f;

    /// <summary>Whether a hit goes by. Every hit lands at least one time in twenty.</summary>
    public bool GetMiss(EntityBase? source) =>
        source && Draw() >= Math.Clamp(source.m_EntityData.attribute.HitRate.Value - attribute.MissRate.Value, 0.05f, 1);

    /// <summary>
    /// Turns what a hit asks for into what this entity loses. The order of the steps and of the draws (miss, block, super
    /// crit, crit) is part of the balance.
    /// </summary>
    public HitStruct GetHurt(HitStruct hs)
    {
        EntityBase? source = hs.source;
        EntityBase? living = source && !source.GetIsDead() ? source : null;
        EntityAttributeBase? from = source ? source.m_EntityData.attribute : null;
        float hurt = hs.before_hit;
        bool bullet = hs.sourcetype is HitSourceType.eBullet or HitSourceType.eBullet2;

        if (bullet && from != null) hurt = AttackerBonus(hurt, from);
        if (bullet && living && hs.bulletdata?.bullet)
        {
            hurt = GetBuffBulletValue(source, hs.bulletdata.bullet, hurt);
            if (hs.bulletdata.weapon is { DebuffID: > 0 } weapon)
                GameLogic.SendBuff(m_Entity, source, weapon.DebuffID, GetBuffLevel(hs), 0, hs.bulletdata.bullet.GetBuffArgs());
        }

        switch (hs.sourcetype)
        {
            case HitSourceType.eTrap:
                hurt *= 1 + attribute.TrapDamageDeepPercent.Value;
                const float Least = .1f;        // whatever he wears, he feels them
                hurt = Math.Min(hurt + attribute.TrapDefCount.Value, -1) * Math.Max(1 - attribute.TrapDef.Value, Least);
                break;
            case HitSourceType.eBullet or HitSourceType.eBody or HitSourceType.eBuff or HitSourceType.eSkill or HitSourceType.eBullet2:
                if (GetMiss(source))
                {
                    hs.real_hit = 0;
                    hs.type = HitType.Miss;
                    m_Entity.OnMiss?.Invoke();
                    return hs;
                }
                hurt *= 1 + attribute.DamageDeepPercent.Value;
                if (hs.sourcetype == HitSourceType.eBullet)
                    hurt = Math.Min(hurt + attribute.BulletDefCount.Value, -1) * (1 - attribute.BulletDef.Value);
                else if (hs.sourcetype == HitSourceType.eBody)
                    hurt = Math.Min(hurt + attribute.BodyHittedCount.Value, -1) * (1 - attribute.BodyHitted.Value);
                if (Draw() < attribute.BlockRate.Value)
                {
                    hs.type = HitType.Block;
                    hurt *= 0.5f;
                }
                break;
        }

        if (bullet || hs.sourcetype == HitSourceType.eBody) hurt = Defend(Crit(hurt, ref hs, living), living);
        hs.real_hit = Math.Min(MathJix.CeilBig(hurt), -1);
        return hs;
    }

    /// <summary>A super crit or a crit; the dead have none.</summary>
    float Crit(float hurt, ref HitStruct hs, EntityBase? source)
    {
        if (source is null) return hurt;
        EntityAttributeBase from = source.m_EntityData.attribute;
        if (Draw() < from.CritSuperRate.Value) hurt *= from.CritSuperValue.Value;
        else if (Draw() < attribute.ByCritRate.Value + (from.CritRate.Value - attribute.CritDefRate.Value)) hurt *= from.CritValue.Value;
        else return hurt;
        hs.type = HitType.Crit;
        return hurt;
    }

    /// <summary>What this entity's own values leave of a bullet or a touch.</summary>
    float Defend(float hurt, EntityBase? source)
    {
        if (source is { IsBoos: true }) hurt *= 1 - attribute.HitFromBoss.Value;
        if (m_Entity.IsBoos) hurt *= 1 + attribute.HitToBoss.Value;
        if (source is not null && source.GetFlying()) hurt *= 1 - attribute.HitFromFly.Value;
        if (m_Entity.IsSelf) hurt *= 1 - Formula.GetDefence(attribute.DefenceValue.Value);
        return hurt * (1 - attribute.Damage_Resistance.Value);
    }

    /// <summary>What the attacker adds against targets like this one.</summary>
    float AttackerBonus(float hurt, EntityAttributeBase from)
    {
        float modify = from.AttackModify.Value, factor = 1;
        void Add(EntityAttributeBase.ValueBase flat, EntityAttributeBase.ValueFloatBase percent)
        {
            hurt -= modify * flat.Value;
            factor *= 1 + percent.Value;
        }

        if (m_Entity.GetFlying()) Add(from.HitToFly, from.HitToFlyPercent);
        else Add(from.HitToGround, from.HitToGroundPercent);
        if (m_Entity.m_Data.Attackrangetype == 1) Add(from.HitToNear, from.HitToNearPercent);
        else if (m_Entity.m_Data.Attackrangetype == 2) Add(from.HitToFar, from.HitToFarPercent);
        if (m_Entity.IsBoos) Add(from.HitToBoss, from.HitToBossPercent);
        return factor * hurt;
    }

    /// <summary>Debuffs of monsters grow with the chapter.</summary>
    public int GetBuffLevel(HitStruct hitStruct)
    {
        if (!hitStruct.source || hitStruct.source.Type is not (EntityType.Soldier or EntityType.Boss)) return 1;
        int stage = GameLogic.Release.MapCreatorCtrl.StagetID;
        return stage < 0 ? 1 : stage;
    }

    /// <summary>A buff's damage after this entity's resistance to its element. A small tick may turn into a heal.</summary>
    public float GetBuffValueInternal(EntityBase? source, string? name, float value) => name switch
    {
        "Att_Fire" => (attribute.Att_Fire_Resist.Value + value) * (1 - attribute.Att_Fire_ResistPercent.Value),
        "Att_Poison" => (attribute.Att_Poison_Resist.Value + value) * (1 - attribute.Att_Poison_ResistPercent.Value),
        _ => value,
    };

    public float GetBuffBulletValue(EntityBase? source, BulletBase bullet, float value)
    {
        if (bullet.m_Data is not { DebuffID: > 0 } weapon) return value;
        return GetBuffValueInternal(source, LocalModelManager.Instance.Buff_alone.GetBeanById(weapon.DebuffID)?.Attribute, value);
    }

    /// <summary>One tick of a buff on this entity.</summary>
    public void ExcuteBuffs(EntityBase? source, int buffid, string name, float value, int skill_type) =>
        GameLogic.SendHit_Buff(m_Entity, source, Tick(name, value), GameLogic.GetElement(name), buffid, skill_type);

    /// <summary>The same as a trap's hit.</summary>
    public void ExcuteBuffsTrap(EntityBase? source, int buffid, string name, float value, int skill_type) =>
        GameLogic.SendHit_Trap(m_Entity, Tick(name, value), 0, GameLogic.GetElement(name), skill_type);

    int Tick(string name, float value) => (int)GetBuffValueInternal(null, name, MathJix.CeilBig(value));
}
