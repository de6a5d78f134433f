using System;
using Jix.Util;
using TableTool;

/// <summary>What the numbered buffs share.</summary>
public abstract class BuffScript : BuffAloneBase
{
    protected static EntityHero? Hero => GameLogic.Self;

    protected EntityBase[] Enemies(float range) => GameLogic.Release.Entity.GetRoundSelfEntities(m_Entity, range, false).ToArray();

    /// <summary>An attribute change grows by a share of itself.</summary>
    protected static void Grow(Goods_goods.GoodData change, float share) => change.value += (long)(share * change.value);

    /// <summary>A pet may make one kind of skill stronger.</summary>
    protected static float PetBonus(string name, float value) =>
        Hero && Hero.m_EntityData.GetArgs<float>(name, "hitratio") is > 0 and var more ? value * (1 + more) : value;

    /// <summary>A hit with the sender's weapon in place of the row's ticks.</summary>
    protected void WeaponHit(int bare, float ratio)
    {
        if (!m_Target) return;
        var (from, weapon) = (m_Target.m_EntityData, m_Target.m_Weapon?.m_Data);
        long attack = from.GetAttack(weapon == null ? bare : from.GetWeaponAttack(weapon.WeaponID));
        GameLogic.SendHit_Damage(weapon == null ? 5 : from.GetDamageType(5), m_Entity, m_Target, -(long)(attack * ratio), HitType.Normal, null, 0, mSkillType);
    }
}

public class BuffAlone1000300 : BuffScript { protected override void OnGoodData(Goods_goods.GoodData goodData) { if (Hero) Grow(goodData, Hero.m_EntityData.ExtraTrapHitted); } }
public class BuffAlone1000404 : BuffScript { protected override void OnGoodData(Goods_goods.GoodData goodData) { if (Hero) Grow(goodData, Hero.m_EntityData.ExtraMoveSpeed); } }
public class BuffAlone1000405 : BuffAlone1000404;

/// <summary>A weakened enemy may be charmed: it turns on itself.</summary>
public class BuffAlone1000500 : BuffScript
{
    int hitcout, EndTime;

    protected override void OnGoodData(Goods_goods.GoodData goodData) { if (Hero) Grow(goodData, Hero.m_EntityData.GetWaterDrop()); }

    protected override void ExcuteBuff(BuffData data)
    {
        if (!m_Entity.m_EntityData.GetIsInfirmity() || !m_Target || m_Entity.GetIsDead() || m_Entity.Type == EntityType.PartBody) return;
        foreach (var skill in new SkillAloneBase?[] { m_Target.TryGetEffect<SkillAlone1000509>(1000509), m_Target.TryGetEffect<SkillAlone1000611>(1000611) })
            if (skill != null) GameLogic.SendBuff(m_Entity, m_Target, skill.GetBuffID(0), mSkillLevel, skill.GetInt("skilltype", 4), ++hitcout >= 2 ? skill.GetHiratio(1) : 1);
        if (m_Target.GetSkillLevel(data.GetInputParamInt("checkskill", 0), 0) < 1) return;
        int now = (int)ClientNet.Common.Base.TimeAPI.GetTime();
        if (data.hittype != "Charm" || now < EndTime || data.value <= GameLogic.Random(0, 100)) return;
        EndTime = now + buff_data.GetInputParamInt("charmcd", 25);
        GameLogic.SendBuff(m_Entity, data.GetInputParamInt("buffid", 0), mSkillLevel, 0);
        m_Entity.m_HatredTarget = m_Entity;
    }
}

/// <summary>Passes a buff to the enemies near by, and one to its carrier.</summary>
public class BuffAlone1000505 : BuffScript
{
    protected override void ExcuteBuff(BuffData data)
    {
        foreach (var enemy in Enemies(data.GetInputParamFloat("range", 0))) GameLogic.SendBuff(enemy, m_Entity, data.GetInputParamInt("buffid", 0), mSkillLevel, mSkillType);
        if (data.GetInputParamInt("ownerbuffid", 0) is > 0 and var own) GameLogic.SendBuff(m_Entity, own, mSkillLevel, 0);
    }
}

public class BuffAlone1000507 : BuffScript { protected override void ExcuteBuff(BuffData data) { } }

/// <summary>A spear that falls again and again.</summary>
public class BuffAlone1000600 : BuffScript
{
    SkillAlone1000606? more;
    SkillAlone1000608? stronger;
    SkillAlone1004500? item;

    protected override void OnInitData()
    {
        if (!Hero) return;
        (more, stronger, item) = (Hero.TryGetEffect<SkillAlone1000606>(1000606), Hero.TryGetEffect<SkillAlone1000608>(1000608), Hero.TryGetEffect<SkillAlone1004500>());
    }

    protected override void OnStart()
    {
        m_Entity.m_EntityData.Modify_GodSpear(1);
        if (effect) effect.GetComponent<GodSpearHit>()?.PlayHitEffect(BuffUpdatetime);
    }

    protected override void OnRemove() => m_Entity.m_EntityData.Modify_GodSpear(-1);

    protected override float OnValue(float value)
    {
        if (args.Length > 0) value *= args[0];
        value *= 1 + (stronger?.GetHiratio(1) ?? 0);
        value *= 1 + (item?.GetHiratio(3) ?? 0);
        value *= 1 + (more?.GetHiratio(1) ?? 0) * mHitCount;
        return PetBonus("SkillAlone9000412", value);
    }
}

public class BuffAlone10006001 : BuffScript
{
    protected override void ExcuteBuff(BuffData data)
    {
        foreach (var enemy in Enemies(data.GetInputParamFloat("range", 0)))
            GameLogic.SendBuff(enemy, m_Entity, data.GetInputParamInt("buffid", 0), mSkillLevel, mSkillType, data.GetInputParamFloat("hitratio", 0));
    }
}

public class BuffAlone10007000 : BuffScript { protected override float OnValue(float value) => PetBonus("SkillAlone9000414", value); }
public class BuffAlone1002 : BuffScript { const int Flames = 5000012; protected override void OnResetBuffTime(bool force) => SoundManager.PlayAtPos(Flames, m_Entity.position, null); }

/// <summary>Poison, which may creep on to others.</summary>
public class BuffAlone1005 : BuffScript
{
    SkillAlone1004800? item;
    Tween? spread;

    protected override void OnStart()
    {
        m_Entity.m_EntityData.PoisonCount++;
        if (!Hero) return;
        item = Hero.TryGetEffect<SkillAlone1004800>();
        if (Hero.m_EntityData.PoisonBuffID > 0) GameLogic.SendBuff(m_Entity, Hero.m_EntityData.PoisonBuffID, mSkillLevel, 0);
        Spread(Hero.m_EntityData.PoisonRange);
    }

    void Spread(float range)
    {
        if (range <= 0 || m_Entity.m_EntityData.IsSpread) return;
        m_Entity.m_EntityData.IsSpread = true;
        float every = Hero!.TryGetEffect<SkillAlone1000802>(1000802)?.GetFloat("time", 0) ?? 4;
        spread = new Tween().Wait(every).Call(() =>
        {
            if (!m_Entity || m_Entity.GetIsDead() || !Hero) return;
            foreach (var near in GameLogic.Release.Entity.GetRoundSelfEntities(m_Entity, range, true).ToArray()) GameLogic.SendBuff(near, Hero, BuffID, mSkillLevel, 0);
        }).Loop();
    }

    protected override float OnValue(float value) => PetBonus("SkillAlone9000416", value * (1 + (item?.GetHiratio(1) ?? 0)));

    protected override void OnRemove()
    {
        m_Entity.m_EntityData.PoisonCount--;
        if (spread == null) return;
        spread.Kill();
        m_Entity.m_EntityData.IsSpread = false;
    }
}

public class BuffAlone1006 : BuffScript { protected override float OnValue(float value) => args.Length > 0 ? value * args[0] : value; }
public class BuffAlone1008 : BuffScript { const int Ice = 5000011; protected override void OnStart() => SoundManager.PlayAtPos(Ice, m_Entity.position, null); }

/// <summary>Passes one buff to the enemies near by.</summary>
public class BuffAlone1009 : BuffScript
{
    protected virtual int Passed => 1010;
    protected override void ExcuteBuff(BuffData data) { foreach (var enemy in Enemies(data.GetInputParamFloat("range", 0))) GameLogic.SendBuff(enemy, m_Entity, Passed, 1, 0); }
}
public class BuffAlone1011 : BuffAlone1009 { protected override int Passed => 1012; }
public class BuffAlone1013 : BuffAlone1009 { protected override int Passed => 1014; }

/// <summary>Shoots at the nearest enemy.</summary>
public class BuffAlone1015 : BuffScript
{
    protected override void ExcuteBuff(BuffData data)
    {
        if (GameLogic.Release.Entity.GetNearEntity(m_Entity, data.GetInputParamFloat("range", 0), false) is not { } enemy) return;
        GameLogic.Release.Bullet.CreateBullet(m_Entity, 3002, m_Entity.position + Vector3.UnitY, Utils.getAngle(enemy.position - m_Entity.position), bullet => bullet.SetTarget(enemy));
    }
}

/// <summary>Draws life from the nearest enemy; a pet draws it for its owner.</summary>
public class BuffAlone1016 : BuffScript
{
    LifeLineCtrl? line;

    protected override void ExcuteBuff(BuffData data)
    {
        if (GameLogic.Release.Entity.GetNearEntity(m_Entity, data.GetInputParamFloat("range", 0), false) is not { } enemy)
        {
            OnRemove();
            return;
        }
        if (!line)
        {
            line = GameLogic.EffectGet("Effect/Attributes/LifeLine")?.GetComponent<LifeLineCtrl>();
            if (line) line.mCacheEvent = () => line = null;
        }
        if (line) line.UpdateEntity(m_Entity, enemy);
        var healed = m_Entity is EntityBabyBase ? m_Entity.GetParent() : m_Entity;
        Pass(enemy, -MathF.Ceiling(data.GetInputParamInt("attackratio", 0) / 100f * m_Entity.m_EntityData.attribute.AttackValue.ValueCount));
        Pass(healed, MathF.Ceiling(data.GetInputParamInt("hprecoverratio", 0) / 100f * healed.m_EntityData.attribute.GetHPBase()));

        // a tick may only hurt, or only heal
        void Pass(EntityBase whom, float amount) { if (amount != 0) Deal(whom, amount, m_Entity); }
    }

    protected override void OnRemove()
    {
        if (line) line.Cache();
        line = null;
    }
}
public class BuffAlone10601 : BuffAlone1016;
public class BuffAlone10602 : BuffAlone1016;
public class BuffAlone10603 : BuffAlone1016;
public class BuffAlone10604 : BuffAlone1016;
public class BuffAlone10605 : BuffAlone1016;
public class BuffAlone10606 : BuffAlone1016;
public class BuffAlone10607 : BuffAlone1016;
public class BuffAlone10608 : BuffAlone1016;
public class BuffAlone10609 : BuffAlone1016;
public class BuffAlone10610 : BuffAlone1016;

public class BuffAlone1017 : BuffAlone1008;

/// <summary>Passes a buff on at the level of the carrier's poison.</summary>
public class BuffAlone1039 : BuffScript
{
    protected override void ExcuteBuff(BuffData data)
    {
        int level = m_Entity.TryGetEffect<SkillAlone9004>()?.mSkillLevel ?? 1;
        foreach (var enemy in Enemies(data.GetInputParamFloat("range", 0))) GameLogic.SendBuff(enemy, m_Entity, data.GetInputParamInt("buffid", 0), level, 0);
    }
}

public class BuffAlone1052 : BuffScript { protected override void ExcuteBuff(BuffData data) => WeaponHit(20, 1); }

/// <summary>Takes one hit of the hero for nothing.</summary>
public class BuffAlone1053 : BuffScript
{
    const int Shield = 3500039, Breaks = 3500041;
    GameObject? shield;

    protected override void OnStart()
    {
        shield = Attach(m_Entity, Shield);
        m_Entity.m_EntityData.Modify_Protect(1);
    }

    protected override void OnRemove()
    {
        // the hit that ends it has used it up
        if (m_Entity.m_EntityData.GetProtectCount() > 0) m_Entity.m_EntityData.Modify_Protect(-1);
        GameLogic.EffectCache(shield);
        m_Entity.PlayEffect(Breaks);
    }
}

public class BuffAlone1054 : BuffScript { protected override void ExcuteBuff(BuffData data) => WeaponHit(0, GetArgs(0)); }

/// <summary>Turns the hero to stone.</summary>
public class BuffAlone4001 : BuffScript
{
    protected override void OnStart()
    {
        if (!Hero) return;
        Hero.m_AttackCtrl.SetCanAttack(false);
        Hero.m_MoveCtrl.RemoveJoyEvent();
        Hero.m_MoveCtrl.OnMoveEnd();
        Hero.m_AttackCtrl.OnMoveEnd();
        Hero.m_Body.SetTexture("ShiHua_01");
    }

    protected override void OnRemove()
    {
        if (!Hero) return;
        Hero.m_MoveCtrl.RegisterJoyEvent();
        Hero.m_AttackCtrl.SetCanAttack(true);
        Hero.m_AniCtrl.SendEvent("Idle", true, true);
        Hero.m_MoveCtrl.AIMoveStart(default);
        Hero.m_Body.ReturnToDefaultTexture();
    }
}

/// <summary>Frozen; a tick text may say for how long.</summary>
public class BuffAlone5001 : BuffScript
{
    protected override void OnInitData() { foreach (string text in Ticks) if (GetArgsEvery(text).GetInputParamInt("time", 0) is > 0 and var time) BuffTotalTime = time; }
    protected override void OnStart() { if (m_Entity.m_Body) m_Entity.m_Body.SetIceMaterial(true); }
    protected override void OnRemove() { if (m_Entity.m_Body) m_Entity.m_Body.SetIceMaterial(false); }
}
