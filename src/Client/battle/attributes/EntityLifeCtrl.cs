using System;
using System.Collections.Generic;
using Jix.Util;

/// <summary>Turns the hits that reach an entity into changes of its hit points, and runs its death.</summary>
public sealed class EntityLifeCtrl : EntityCtrlBase
{
    const int CriticalSound = 103000903, MissSound = 5000030, Thunderless = 3037;
    static readonly float[] NoArgs = [];

    public override void OnStart(List<EBattleAction> actIds)
    {
        actIds.Add(EBattleAction.EBattle_Action_Hitted_Once);
        actIds.Add(EBattleAction.EBattle_Action_Dead_Before);
        actIds.Add(EBattleAction.EBattle_Action_Dead);
    }

    public override void ExcuteCommend(EBattleAction id, object action)
    {
        if (id == EBattleAction.EBattle_Action_Hitted_Once) OnEntityHittedOnce((HitStruct)action);
        else if (id == EBattleAction.EBattle_Action_Dead_Before && action is BattleStruct.DeadStruct before) OnEntityDeadBefore(before);
        else if (id == EBattleAction.EBattle_Action_Dead && action is BattleStruct.DeadStruct dead) OnEntityDead(dead);
    }

    void OnEntityDeadBefore(BattleStruct.DeadStruct data) => m_Entity.DeadBefore();
    void OnEntityDead(BattleStruct.DeadStruct data) { }

    /// <summary>The whole way of a hit. The order of its steps is part of the balance.</summary>
    void OnEntityHittedOnce(HitStruct data)
    {
        EntityBase target = m_Entity;
        if (!target || target.GetIsDead()) return;
        if (target.Type == EntityType.Baby)
        {
            if (data.bulletdata?.weapon is { bThroughEntity: false }) GameLogic.CreateHPChanger(null, target, new() { type = HitType.Block, Text = Tell("挡住") });
            return;
        }
        EntityData state = target.m_EntityData;

        if (GameLogic.PausedDmg && data.before_hit < 0 && target == GameLogic.Self) return;
        if (data.before_hit < 0 && state.GetCanShieldCount()) return;       // what heals, or hurts nobody, uses no charge
        if (SpendProtection(data)) return;

        BulletBase? bullet = data.bulletdata?.bullet;
        HittedData hitted = target.GetHittedData(data.bulletdata?.weapon is { bThroughEntity: true }, bullet ? bullet.Transform.EulerAngles.Y : 0);
        if (!Resolve(ref data, hitted)) return;
        if (data.real_hit == 0)
        {
            if (data.type != HitType.Miss) return;
            GameLogic.CreateHPChanger(data.source, target, data);
            target.PlaySound(MissSound);
            return;
        }

        long shield = state.Shield_CurrentHitValue, toShield = 0, absorbed = 0;
        if (data.real_hit < 0) Take(ref data, hitted, ref toShield, ref absorbed);
        if (target == GameLogic.Self && data.real_hit < 0 && state.mDeadRecover >= 1 && state.CurrentHP <= 10)
        {
            state.UseDeadRecover();
            GameLogic.ShowTextChange(Tell("Fight_Rescued"));
            return;
        }

        if (data.source) Announce(data, data.source);
        if (Strikes(data.sourcetype)) PlayHit(data);
        data.real_hit = CheckModifyAttack(data);
        data.real_hit = CheckDisAttack(data);
        ShowNumber(data, toShield >= 1 && shield >= 1 ? absorbed - toShield : null);

        if (target.GetIsDead()) return;     // whoever heard of the hit has been quicker
        if (target == GameLogic.Self && data.real_hit < 0) GameLogic.Hold.BattleData.FelledHow = data.sourcetype;
        if (data.buffid >= 1) target.ChangeHPMust(data.source, data.real_hit, null);
        else target.ChangeHP(data.source, data.real_hit, data.bulletdata);
    }

    /// <summary>What the hit comes to. False: the target cannot be hit now.</summary>
    bool Resolve(ref HitStruct data, HittedData hitted)
    {
        if (data.type == HitType.Rebound || data.before_hit >= 0)
        {
            data.real_hit = data.before_hit;
            return true;
        }
        if (!hitted.GetCanHitted()) return false;
        EntityData state = m_Entity.m_EntityData;
        switch (data.sourcetype)
        {
            case HitSourceType.eBullet or HitSourceType.eBullet2:
                if (data.bulletdata?.weapon == null) return false;
                data.before_hit = ScaleByDistance(data, hitted.hitratio);
                data = state.GetHurt(data);
                CheckKill(ref data);
                if (data.source) data.source.m_EntityData.ExcuteHitAdd();
                break;
            case HitSourceType.eTrap or HitSourceType.eBody or HitSourceType.eBuff or HitSourceType.eSkill:
                data = state.GetHurt(data);
                break;
        }
        return true;
    }

    /// <summary>The push, the bonuses, and what the shield keeps of it.</summary>
    void Take(ref HitStruct data, HittedData hitted, ref long toShield, ref long absorbed)
    {
        EntityBase target = m_Entity;
        if (data.sourcetype == HitSourceType.eBullet && data.bulletdata is { weapon: { } weapon, bullet: var bullet } && bullet)
        {
            hitted.AddBackRatio(weapon.BackRatio);
            hitted.AddBackRatio(target.m_Data.BackRatio);
            hitted.SetBullet(bullet);
            hitted.hittype = data.type;
            target.SetHitted(hitted);
        }
        if (data.sourcetype is HitSourceType.eBullet or HitSourceType.eTrap or HitSourceType.eBody && target == GameLogic.Self)
            GameLogic.Hold.BattleData.AddHittedCount(GameLogic.Release.Mode.GetCurrentRoomID());
        StateBonuses(ref data);

        toShield = -data.real_hit;
        if (data.type == HitType.Crit && data.source && data.source.m_EntityData.mShieldValueIncRatio > 0)
            toShield = (long)(toShield * (1 + data.source.m_EntityData.mShieldValueIncRatio));
        // a crit may cost the shield more than the hit itself, but it never heals
        data.real_hit = Math.Min(data.real_hit + target.m_EntityData.GetShieldHitValue(toShield, ref absorbed), 0);

        target.OnHitted?.Invoke(data.source, data.real_hit, data);
        Rebound(data);
    }

    /// <summary>Those who wait for a hit of its source hear of it.</summary>
    void Announce(HitStruct data, EntityBase source)
    {
        EntityBase target = m_Entity;
        EntityData from = source.m_EntityData;
        if (target.m_EntityData.GetThunderFire()) source.OnThunderFire?.Invoke(target);
        if (Strikes(data.sourcetype) && data.before_hit < 0 && data.bulletdata is { bullet: var bullet } && bullet)
        {
            if (from.GetThunder() && data.bulletdata.weapon is not { WeaponID: Thunderless }) source.OnThunder?.Invoke(target);
            if (from.GetSawtooth()) source.OnSawtooth?.Invoke(target);
            if (from.GetBoundary()) source.OnBoundary?.Invoke(target);
            if (from.GetBrokenBullet()) source.OnBrokenBullet?.Invoke(target);
        }
        if (source.GetIsDead()) return;
        if (data.type == HitType.Crit) source.OnCrit?.Invoke(Math.Abs(data.real_hit), target);
        source.OnHitTarget?.Invoke(target, data.real_hit, data);
        from.Modify_EquipBullet(true);
    }

    /// <summary>The number that rises: of what a shield has taken, when it has.</summary>
    void ShowNumber(HitStruct data, long? shielded)
    {
        if (shielded is { } value)
        {
            if (m_Entity == GameLogic.Self && data.real_hit == 0)
            {
                if (m_Entity.m_EntityData.Shield_CurrentHitValue == 0) return;      // a word says already that it broke
                (data.type, data.Text) = (HitType.Block, Tell("挡住"));
            }
            data.real_hit = value;
        }
        if (data.real_hit < 0 || data.real_hit > 0 && GameLogic.Hold.BattleData.Challenge_RecoverHP())
            GameLogic.CreateHPChanger(data.source, m_Entity, data);
    }

    static bool Strikes(HitSourceType type) =>
        type is HitSourceType.eBullet or HitSourceType.eTrap or HitSourceType.eBody or HitSourceType.eSkill;

    /// <summary>A protecting buff swallows a hit of the hero.</summary>
    bool SpendProtection(HitStruct data)
    {
        EntityData state = m_Entity.m_EntityData;
        EntityBase? hero = GameLogic.Self;
        if (state.GetProtectCount() <= 0 || !hero || data.source != hero || m_Entity == hero) return false;
        Debug.LogFormat(new Color(1, 1, 0), "name:{0},count:{1},isProtect:{2}", m_Entity.Name, state.GetProtectCount(), true);
        state.Modify_Protect(-1);
        GameLogic.SendRemoveBuff(m_Entity, state.GetProtectBuff() == 0 ? 1053 : state.GetProtectBuff(), NoArgs);
        return true;
    }

    long ScaleByDistance(HitStruct data, float hitratio)
    {
        float hit = hitratio * data.before_hit;
        if (!data.source) return (long)hit;
        EntityData from = data.source.m_EntityData;
        float distance = Vector3.Distance(m_Entity.position, data.source.position);
        long near = from.attribute.DistanceAttackValueDis.Value;
        if (near >= 1 && distance / near < 1) hit *= (1 - distance / near) * from.attribute.DistanceAttackValuePercent.Value + 1;
        if (from.mDistanceFarDamageHighRange > 0 && distance > from.mDistanceFarDamageHighRange && from.mDistanceFarDamageRatio > 0)
            hit = (long)(hit * from.mDistanceFarDamageRatio);
        return (long)hit;
    }

    /// <summary>Head shots, and kills of what has few hit points left.</summary>
    void CheckKill(ref HitStruct data)
    {
        EntityData state = m_Entity.m_EntityData;
        bool kill = state.GetHeadShot();
        if (!kill && data.source)
        {
            EntityAttributeBase from = data.source.m_EntityData.attribute;
            float left = state.GetHPPercent();
            kill = left < from.KillMonsterWeak.Value || left < from.KillMonsterLessHP.Value && GameLogic.Random(0f, 1f) < from.KillMonsterLessHPRatio.Value;
        }
        if (!kill) return;
        data.real_hit = -state.MaxHP;
        data.type = PlaySickleEffect(data) ? HitType.Empty : HitType.HeadShot;
    }

    bool PlaySickleEffect(HitStruct data)
    {
        if (!data.source) return false;
        SkillAlone1000209? effect = data.source.TryGetEffect<SkillAlone1000209>(1000209) ?? data.source.TryGetEffect<SkillAlone1000809>(1000809);
        if (effect == null || m_Entity.m_EntityData.GetHPPercent() >= effect.lesshp) return false;
        GameLogic.PlayEffect(effect.effectid, m_Entity.position);
        return true;
    }

    /// <summary>Weakened targets take more, and the hero hits harder with its gods.</summary>
    void StateBonuses(ref HitStruct data)
    {
        EntityData state = m_Entity.m_EntityData;
        EntityAttributeBase? from = data.source ? data.source.m_EntityData.attribute : null;
        if (state.InfirmityCount >= 1 && from != null)
        {
            if (from.InfirmityPercent.Value > 0) Scale(ref data, 1 + from.InfirmityPercent.Value);
            if (data.type == HitType.Crit && from.InfirmityCritPercent.Value > 0) Scale(ref data, 1 + from.InfirmityCritPercent.Value);
        }
        if (state.GetIsGodSpear())
        {
            if (state.attribute.InfirmityPercent.Value > 0) Scale(ref data, state.attribute.InfirmityPercent.Value);
            if (from != null && from.GodSpearPercent.Value > 0) Scale(ref data, from.GodSpearPercent.Value);
        }
        if (GameLogic.Self && data.source == GameLogic.Self)
        {
            EntityHero hero = GameLogic.Self;
            SelfAttributeData sheet = GameLogic.SelfAttribute;
            if (sheet.ExceptionDmgPercent.Value > 0 && state.attribute.ExceptionNum() >= 2)
                Scale(ref data, 1 + sheet.ExceptionDmgPercent.Value);
            int gods = hero.GetGodListNum();
            if (sheet.GodNumDmgPercent.Value > 0 && gods >= 1) Scale(ref data, 1 + sheet.GodNumDmgPercent.Value * gods);
        }
    }

    static void Scale(ref HitStruct data, float factor) => data.real_hit = (long)(data.real_hit * factor);

    /// <summary>Sends damage back to who dealt it.</summary>
    void Rebound(HitStruct data)
    {
        if (data.sourcetype is not (HitSourceType.eBullet or HitSourceType.eBody) || !data.source || data.real_hit >= 0
            || data.type == HitType.Rebound) return;
        EntityAttributeBase mine = m_Entity.m_EntityData.attribute;
        long back = Math.Max(mine.ReboundHit.Value, 0);
        if (mine.ReboundTargetPercent.Value > 0 && !data.source.IsBoos)
            back += (int)(mine.ReboundTargetPercent.Value * data.source.m_EntityData.MaxHP);
        if (back < 1) return;
        data.before_hit = -back;
        GameLogic.SendHit_Rebound(data.source, m_Entity, data, data.skillType);
    }

    void PlayHit(HitStruct data)
    {
        if (data.real_hit < 0)
        {
            if (m_Entity.m_Data.HittedEffectID > 0) m_Entity.PlayEffect(m_Entity.m_Data.HittedEffectID, m_Entity.position);
            if (data.bulletdata != null)
            {
                BulletBase? bullet = data.bulletdata.bullet;
                if (data.source && data.source.m_EntityData.GetLight45() && bullet && !bullet.GetLight45())
                    data.source.OnLight45?.Invoke(m_Entity);
                else if (data.bulletdata.weapon is { HittedEffectID: > 0 } weapon)
                {
                    float turn = (90 - Utils.getAngle(m_Entity.HittedDirection)) * MathF.PI / 180;
                    m_Entity.PlayEffect(weapon.HittedEffectID, m_Entity.m_Body.EffectMask!.Transform.Position, Quaternion.CreateFromYawPitchRoll(turn, 0, 0), true);
                }
            }
        }
        if (!m_Entity.GetIsDead() && m_Entity.m_EntityData.CurrentHP + data.real_hit > 0) m_Entity.PlaySound(data.soundid);     // else its last cry says it
        if (data.type is HitType.Crit or HitType.HeadShot) m_Entity.PlaySound(CriticalSound);
    }

    /// <summary>The hero's bonus against targets at full health.</summary>
    long CheckModifyAttack(HitStruct data)
    {
        EntityData state = m_Entity.m_EntityData;
        if (!ByHero(data) || data.real_hit >= 0 || state.CurrentHP != state.MaxHP) return data.real_hit;
        return data.real_hit + (long)(data.source!.m_EntityData.GetArgs<float>("SkillAlone9000320", "hitratio") * data.real_hit);
    }

    /// <summary>The hero's bonus against far targets.</summary>
    public long CheckDisAttack(HitStruct data)
    {
        if (!ByHero(data) || data.real_hit >= 0) return data.real_hit;
        EntityData from = data.source!.m_EntityData;
        float range = from.GetArgs<float>("SkillAlone9000370", "range");
        if (range == 0 || Vector3.Distance(data.source.position, m_Entity.position) < range) return data.real_hit;
        return data.real_hit + (long)(from.GetArgs<float>("SkillAlone9000370", "hitratio") * data.real_hit);
    }

    bool ByHero(HitStruct data) => GameLogic.Self && data.source == GameLogic.Self && m_Entity != GameLogic.Self;
}
