using System.Collections.Generic;

// Every change of hit points and every buff reaches an entity through these.
public static partial class GameLogic
{
    internal const int BodyHitSound = 4100001;

    // ---- records

    public static HitStruct GetHitStruct(EntityBase? source, long beforehit, HitType hittype, HitBulletStruct? bulletdata,
        HitSourceType sourcetype, EElementType element, int buffid, int soundid, int skilltype) => new()
    {
        source = source,
        before_hit = beforehit,
        type = beforehit >= 1 ? HitType.Add : hittype,
        bulletdata = bulletdata,
        sourcetype = sourcetype,
        element = element,
        buffid = buffid,
        soundid = soundid,
        skillType = skilltype,
    };

    public static HitStruct GetBulletHitStruct(EntityBase? source, long beforehit, HitType hittype, HitBulletStruct? bulletdata, int soundid, int skilltype) =>
        GetHitStruct(source, beforehit, hittype, bulletdata, HitSourceType.eBullet, 0, 0, soundid, skilltype);
    public static HitStruct GetBulletHitStruct(EntityBase? source, long beforehit, HitType hittype, HitBulletStruct? bulletdata, int skilltype) =>
        GetBulletHitStruct(source, beforehit, hittype, bulletdata, HitSound(source), skilltype);
    public static HitStruct GetBulletHitStruct2(EntityBase? source, long beforehit, HitType hittype, HitBulletStruct? bulletdata, int soundid, int skilltype) =>
        GetHitStruct(source, beforehit, hittype, bulletdata, HitSourceType.eBullet2, 0, 0, soundid, skilltype);
    public static HitStruct GetBulletHitStruct2(EntityBase? source, long beforehit, HitType hittype, HitBulletStruct? bulletdata, int skilltype) =>
        GetBulletHitStruct2(source, beforehit, hittype, bulletdata, HitSound(source), skilltype);
    public static HitStruct GetTrapHitStruct(long beforehit, int soundid, EElementType element, int skilltype) =>
        GetHitStruct(null, beforehit, HitType.Normal, null, HitSourceType.eTrap, element, 0, soundid, skilltype);
    public static HitStruct GetTrapHitStruct(EntityBase? entity, long beforehit, EElementType element, int skilltype) =>
        GetTrapHitStruct(beforehit, HitSound(entity), element, skilltype);
    public static HitStruct GetTrapHitStruct(EntityBase? entity, long beforehit, int soundid, EElementType element, int skilltype) =>
        GetTrapHitStruct(beforehit, soundid, element, skilltype);
    public static HitStruct GetBodyHitStruct(EntityBase? source, long beforehit, int soundid, int skilltype) =>
        GetHitStruct(source, beforehit, HitType.Normal, null, HitSourceType.eBody, 0, 0, soundid, skilltype);
    public static HitStruct GetBodyHitStruct(EntityBase? source, long beforehit, int skilltype) =>
        GetBodyHitStruct(source, beforehit, BodyHitSound, skilltype);
    public static HitStruct GetSkillHitStruct(EntityBase? source, long beforehit, int soundid, int skilltype) =>
        GetHitStruct(source, beforehit, HitType.Normal, null, HitSourceType.eSkill, 0, 0, soundid, skilltype);
    public static HitStruct GetSkillHitStruct(EntityBase? entity, EntityBase? source, long beforehit, int skilltype) =>
        GetSkillHitStruct(source, beforehit, HitSound(entity), skilltype);
    public static HitStruct GetBuffHitStruct(EntityBase? source, long beforehit, EElementType element, int buffid, int skilltype) =>
        GetHitStruct(source, beforehit, HitType.Normal, null, HitSourceType.eBuff, element, buffid, 0, skilltype);
    public static HitStruct GetReboundHitStruct(EntityBase? source, HitStruct hs, int skilltype) =>
        GetHitStruct(source, hs.before_hit, HitType.Rebound, null, hs.sourcetype, 0, 0, 0, skilltype);
    public static HitStruct GetRecoverStruct(long value, int skilltype) =>
        GetHitStruct(null, value, HitType.Add, null, HitSourceType.eRecover, 0, 0, 0, skilltype);

    static int HitSound(EntityBase? entity) => entity && entity.m_Data != null ? entity.m_Data.HittedEffectID : 0;

    // ---- hits

    static void Send(EntityBase? target, HitStruct hs)
    {
        if (target) target.ExcuteCommend(EBattleAction.EBattle_Action_Hitted_Once, hs);
    }

    public static void SendHit_Bullet(EntityBase? target, EntityBase? source, long beforehit, HitType hittype, HitBulletStruct? bulletdata) =>
        SendHit_Bullet(target, source, beforehit, hittype, bulletdata, HitSound(target));
    public static void SendHit_Bullet(EntityBase? target, EntityBase? source, long beforehit, HitType hittype, HitBulletStruct? bulletdata, int soundid) =>
        Send(target, GetBulletHitStruct(source, beforehit, hittype, bulletdata, soundid, 0));
    public static void SendHit_Bullet2(EntityBase? target, EntityBase? source, long beforehit, HitType hittype, HitBulletStruct? bulletdata, int skilltype) =>
        SendHit_Bullet2(target, source, beforehit, hittype, bulletdata, HitSound(target), skilltype);
    public static void SendHit_Bullet2(EntityBase? target, EntityBase? source, long beforehit, HitType hittype, HitBulletStruct? bulletdata, int soundid, int skilltype) =>
        Send(target, GetBulletHitStruct2(source, beforehit, hittype, bulletdata, soundid, skilltype));

    /// <summary>A touch never heals.</summary>
    public static void SendHit_Body(EntityBase? target, EntityBase? source, long beforehit, int soundid = BodyHitSound)
    {
        if (beforehit < 0) Send(target, GetBodyHitStruct(source, beforehit, soundid, 0));
    }

    public static void SendHit_Skill(EntityBase? target, EntityBase? source, long beforehit, int skilltype) =>
        SendHit_Skill(target, source, beforehit, HitSound(target), skilltype);
    public static void SendHit_Skill(EntityBase? target, EntityBase? source, long beforehit, int soundid, int skilltype) =>
        Send(target, GetSkillHitStruct(source, beforehit, soundid, skilltype));
    public static void SendHit_Trap(EntityBase? target, long beforehit, int skilltype) =>
        SendHit_Trap(target, beforehit, HitSound(target), EElementType.eNone, skilltype);
    public static void SendHit_Trap(EntityBase? target, long beforehit, int soundid, EElementType element, int skilltype) =>
        Send(target, GetTrapHitStruct(beforehit, soundid, element, skilltype));
    public static void SendHit_Buff(EntityBase? target, EntityBase? source, long beforehit, EElementType element, int buffid, int skilltype) =>
        Send(target, GetBuffHitStruct(source, beforehit, element, buffid, skilltype));

    /// <summary>Damage back to an attacker: the target is who dealt it, the source who sends it back.</summary>
    public static void SendHit_Rebound(EntityBase? target, EntityBase? source, HitStruct hs, int skilltype) =>
        Send(target, GetReboundHitStruct(source, hs, skilltype));
    public static void Send_Recover(EntityBase? target, long value, int skilltype) => Send(target, GetRecoverStruct(value, skilltype));

    /// <summary>Sends a hit of the damage type that the data gives; what it has no way for is not sent.</summary>
    public static void SendHit_Damage(int DamageType, EntityBase? target, EntityBase? source, long beforehit, HitType hittype,
        HitBulletStruct? bulletdata, int param0, int param1)
    {
        switch ((HitSourceType)DamageType)
        {
            case HitSourceType.eBullet: SendHit_Bullet(target, source, beforehit, hittype, bulletdata); break;
            case HitSourceType.eBody: SendHit_Body(target, source, beforehit, param0); break;
            case HitSourceType.eSkill: SendHit_Skill(target, source, beforehit, param0, param1); break;
            case HitSourceType.eBullet2: SendHit_Bullet2(target, source, beforehit, hittype, bulletdata, 0); break;
        }
    }

    // ---- buffs

    public static void SendBuff(EntityBase? target, EntityBase? source, int buffid, int skill_lv, int skill_type, params float[] args) =>
        SendBuffInternal(target, source, buffid, HitSourceType.eInvalid, skill_lv, skill_type, args);
    public static void SendBuff(EntityBase? target, EntityBase? source, int buffid, HitSourceType source_type, int skill_lv, int skill_type, params float[] args) =>
        SendBuffInternal(target, source, buffid, source_type, skill_lv, skill_type, args);
    public static void SendBuff(EntityBase? target, int buffid, int skill_lv, int skill_type, params float[] args) =>
        SendBuffInternal(target, null, buffid, HitSourceType.eInvalid, skill_lv, skill_type, args);
    public static void SendBuffInternal(EntityBase? target, EntityBase? source, int buffid, HitSourceType source_type, int skill_lv, int skill_type, float[] args) =>
        Send(target, EBattleAction.EBattle_Action_Add_Buff, new()
        {
            entity = source, buffId = buffid, args = args, mSkillLevel = skill_lv, mSkillType = skill_type, SourceType = source_type,
        });

    public static void SendRemoveBuff(EntityBase? target, EntityBase? source, int buffid, params float[] args) =>
        Send(target, EBattleAction.EBattle_Action_Remove_Buff, new() { entity = source, buffId = buffid, args = args });
    public static void SendRemoveBuff(EntityBase? target, int buffid, params float[] args) => SendRemoveBuff(target, null, buffid, args);

    static void Send(EntityBase? target, EBattleAction action, BattleStruct.BuffStruct buff)
    {
        if (target) target.ExcuteCommend(action, buff);
    }

    // ---- numbers that float up

    /// <summary>The size of a pixel of bars and numbers that stand in the world.</summary>
    public const float WorldText = .02f;

    /// <summary>Shows a hit over who took it.</summary>
    public static void CreateHPChanger(EntityBase? from, EntityBase? to, HitStruct hs)
    {
        if (!to) return;
        const int Least = 20;       // of a pet only what is worth a look: a part of the whole life
        bool online = to.IsOnLineEntity, peck = from is EntityBabyBase && hs.real_hit < 0 && -hs.real_hit < to.m_EntityData.MaxHP / Least;
        if (!(to.Number && to.Number.Join(to, hs)) && !peck && EffectGet(online ? "Game/UI/3DHPChanger" : "Game/UI/HPChanger") is { } o)
        {
            GameTools.SetParentNormal(o, online ? GameNode.m_3DRoot : GameNode.m_HP);
            if (!online) o.Transform.SiblingIndex = 0;      // behind all lives, and what is told beside them
            o.GetComponent<HPChanger>()!.Init(to, hs);
        }
        if (hs.type == HitType.Crit && from && from == Self && hs.sourcetype is HitSourceType.eBullet or HitSourceType.eBody)
            GameNode.CameraShake(CameraShakeType.Crit);
    }

    public static void ShowHPMaxChange(long change) => CreateHPChanger(null, Self, new() { type = HitType.HPMaxChange, real_hit = change });
    /// <summary>What the hero has picked up in this room, and the server has not paid yet.</summary>
    public static readonly Dictionary<int, int> Unpaid = new();

    public static void ShowGoldNumChange(int type, int change)
    {
        Unpaid[type] = Unpaid.GetValueOrDefault(type) + change;
        ShowGold(type, change);
    }
    /// <summary>The purse has grown during a run: what was not seen before rises over the hero now.</summary>
    public static void ShowPaid(int type, int change)
    {
        Unpaid.Remove(type, out int seen);
        if (change > seen) ShowGold(type, change - seen);
    }
    static void ShowGold(int type, int change) => CreateHPChanger(null, Self, new() { type = HitType.GoldNumChange, CurrencyType = type, AddNum = change });

    public static void ShowTextChange(string text) => CreateHPChanger(null, Self, new() { type = HitType.Text, Text = text });
}
