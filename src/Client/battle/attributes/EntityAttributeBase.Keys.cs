using System;
using System.Collections.Generic;
using System.Globalization;

public sealed partial class EntityAttributeBase
{
    /// <summary>What a key does with its number, and how its value reads in the attribute window.</summary>
    readonly record struct Key(Action<EntityAttributeBase, long> Apply, Func<EntityAttributeBase, string>? Show = null);

    static readonly Dictionary<string, Key> Keys = new()
    {
        ["BulletForward"] = Count(a => a.Bullet_Forward),
        ["BulletBackward"] = Count(a => a.Bullet_Backward),
        ["BulletForwardLight"] = Count(a => a.Bullet_ForwardLight),
        ["BulletScatter"] = Count(a => a.Bullet_Scatter),
        ["BulletSide"] = Count(a => a.Bullet_Side),
        ["BulletForSide"] = Count(a => a.Bullet_ForSide),
        ["BulletContinue"] = Count(a => a.Bullet_Continue),
        ["HPMax"] = new((a, n) => a.ChangeHPValue(n, 0, 0), a => Show(a.HPValue.Value)),
        ["HPMax%"] = new((a, n) => a.ChangeHPValue(0, n, 0)),
        ["HPMaxAbs"] = new((a, n) => a.ChangeHPValue(0, 0, n)),
        ["HPAdd"] = Count(a => a.HPAdd),
        ["HPAdd%"] = Percent(a => a.HPAddPercent),
        ["BulletMax"] = new((a, n) => a.ChangeBulletValue(n, 0), a => Show(a.BulletValue.Value)),
        ["BulletMax%"] = new((a, n) => a.ChangeBulletValue(0, n)),
        ["Attack"] = Count(a => a.AttackValue),
        ["Attack%"] = new((a, n) =>
        {
            a.AttackValue.UpdateValuePercent(n);
            a.OnAttackUpdate?.Invoke(a.AttackValue.Value);
        }),
        ["Defence"] = Count(a => a.DefenceValue),
        ["Defence%"] = new((a, n) => a.DefenceValue.UpdateValuePercent(n)),
        ["MoveSpeed"] = new((a, n) =>
        {
            a.MoveSpeed.UpdateValueCount(n);
            a.OnMoveSpeedUpdate?.Invoke();
        }, a => Show(a.MoveSpeed.Value)),
        ["MoveSpeed%"] = new((a, n) =>
        {
            a.MoveSpeed.UpdateValuePercent(n);
            a.OnMoveSpeedUpdate?.Invoke();
        }, a => Show(a.MoveSpeed.ValuePercent / 100)),
        ["AttackValue%"] = Percent(a => a.Attack_Value),
        ["DamageResist%"] = Percent(a => a.Damage_Resistance),
        ["HitRate%"] = Percent(a => a.HitRate),
        ["MissRate%"] = new((a, n) => a.MissRate.UpdateValue(n), a => Hundredths(a.MissRate.Value)),
        ["ByCritRate%"] = Percent(a => a.ByCritRate),
        ["CritRate%"] = Percent(a => a.CritRate),
        ["CritDefRate%"] = Percent(a => a.CritDefRate),
        ["BlockRate%"] = Percent(a => a.BlockRate),
        ["CritValue%"] = Percent(a => a.CritValue),
        ["InfirmityCritPercent%"] = Percent(a => a.InfirmityCritPercent),
        ["InfirmityPercent%"] = Percent(a => a.InfirmityPercent),
        ["InfirmityBuffTime"] = Count(a => a.InfirmityBuffTime),
        ["GodSpearBuffTime"] = Count(a => a.GodSpearBuffTime),
        ["DamageDeepPercent%"] = Count(a => a.DamageDeepPercent),
        ["TrapDamageDeepPercent%"] = Count(a => a.TrapDamageDeepPercent),
        ["EnemyNumPercent%"] = Count(a => a.EnemyNumPercent),
        ["GainOblationPercent%"] = Count(a => a.GainOblationPercent),
        ["GainStonePercent%"] = Count(a => a.GainStonePercent),
        ["GainTalentPercent%"] = Count(a => a.GainTalentPercent),
        ["GainAnimalPercent%"] = Count(a => a.GainAnimalPercent),
        ["AttackSpeed%"] = Percent(a => a.AttackSpeed),
        ["HitVampire"] = Count(a => a.HitVampire, a => a.UpdateHitVampireResult()),
        ["HitVampire%"] = Count(a => a.HitVampirePercent, a => a.UpdateHitVampireResult()),
        ["HitVampireAdd%"] = Count(a => a.HitVampireAddPercent, a => a.UpdateHitVampireResult()),
        ["KillVampire"] = Count(a => a.KillVampire, a => a.UpdateKillVampireResult()),
        ["KillVampire%"] = Count(a => a.KillVampirePercent, a => a.UpdateKillVampireResult()),
        ["KillVampireAdd%"] = Count(a => a.KillVampireAddPercent, a => a.UpdateKillVampireResult()),
        ["TrapHittedReduce"] = Count(a => a.TrapDefCount),
        ["TrapHittedReduce%"] = Percent(a => a.TrapDef),
        ["TrapHit%"] = new((_, _) => { }),
        ["BulletReduce"] = Count(a => a.BulletDefCount),
        ["BulletReduce%"] = Percent(a => a.BulletDef),
        ["HitFromFly%"] = Percent(a => a.HitFromFly),
        ["HitToFly%"] = Percent(a => a.HitToFlyPercent),
        ["HitToFly"] = Count(a => a.HitToFly),
        ["HitToGround"] = Count(a => a.HitToGround),
        ["HitToGround%"] = Percent(a => a.HitToGroundPercent),
        ["HitToNear"] = Count(a => a.HitToNear),
        ["HitToNear%"] = Percent(a => a.HitToNearPercent),
        ["HitToFar"] = Count(a => a.HitToFar),
        ["HitToFar%"] = Percent(a => a.HitToFarPercent),
        ["HitFromBoss%"] = Percent(a => a.HitFromBoss),
        ["HitToBoss%"] = Percent(a => a.HitToBossPercent),
        ["HitToBoss"] = Count(a => a.HitToBoss),
        ["BodyHittedReduce"] = Count(a => a.BodyHittedCount),
        ["BodyHittedReduce%"] = Percent(a => a.BodyHitted),
        ["HeadShot%"] = Percent(a => a.HeadShot),
        ["ReboundHit"] = Count(a => a.ReboundHit),
        ["ReboundHit%"] = Percent(a => a.ReboundHit),
        ["ReboundTarget%"] = Percent(a => a.ReboundTargetPercent),
        ["AttackModify%"] = new((a, n) => a.AttackModify.UpdateValue(n), a => Hundredths(a.AttackModify.Value)),
        ["ExtraSkill"] = Count(a => a.ExtraSkill),
        ["ExpGet%"] = Percent(a => a.ExpGet),
        ["RebornCount"] = Count(a => a.RebornCount),
        ["RebornHP"] = Count(a => a.RebornHP),
        ["RebornHP%"] = Percent(a => a.RebornHPPercent),
        ["BodyHit%"] = Percent(a => a.BodyHit),
        ["BodyHit"] = Count(a => a.BodyHit),
        ["HitBack%"] = Percent(a => a.HitBack),
        ["BodyScale%"] = Percent(a => a.BodyScale),
        ["RotateSpeed"] = Count(a => a.RotateSpeed),
        ["RotateSpeed%"] = Percent(a => a.RotateSpeed),
        ["ArrowEjectMin"] = Range(a => a.ArrowEject, (range, n) => range.UpdateMin(n)),
        ["ArrowEjectCount"] = Range(a => a.ArrowEject, (range, n) => range.UpdateCount(n)),
        ["ArrowEjectMax"] = Range(a => a.ArrowEject, (range, n) => range.UpdateMax(n)),
        ["ArrowTrack"] = Count(a => a.ArrowTrack),
        ["ReboundWall"] = Range(a => a.ReboundWall, (range, n) => range.UpdateCount(n)),
        ["ReboundWallMin"] = Range(a => a.ReboundWall, (range, n) => range.UpdateMin(n)),
        ["ReboundWallMax"] = Range(a => a.ReboundWall, (range, n) => range.UpdateMax(n)),
        ["CritAddHP%"] = Percent(a => a.CritAddHP),
        ["CritSuperRate%"] = Percent(a => a.CritSuperRate),
        ["CritSuperValue%"] = Percent(a => a.CritSuperValue),
        ["AngelRecover2Rate%"] = Percent(a => a.AngelR2Rate),
        ["HP2AttackSpeed%"] = Percent(a => a.HP2AttackSpeed),
        ["HP2HPAdd%"] = Percent(a => a.HP2HPAddPercent),
        ["HP2Miss%"] = Percent(a => a.HP2Miss),
        ["BabyCountAttack%"] = Percent(a => a.BabyCountAttack),
        ["BabyCountAttackSpeed%"] = Percent(a => a.BabyCountAttackSpeed),
        ["StaticReduce%"] = Percent(a => a.StaticReducePercent),
        ["KillBossShield"] = Count(a => a.KillBossShield),
        ["KillBossShield%"] = Percent(a => a.KillBossShieldPercent),
        ["KillMonsterLessHP%"] = Largest(a => a.KillMonsterLessHP),
        ["KillMonsterLessHPRatio%"] = Largest(a => a.KillMonsterLessHPRatio),
        ["KillMonsterWeak%"] = Percent(a => a.KillMonsterWeak),
        ["DistanceAttackValueDis"] = Count(a => a.DistanceAttackValueDis),
        ["DistanceAttackValue%"] = Percent(a => a.DistanceAttackValuePercent),
        ["WeaponRoundBackAttack%"] = Percent(a => a.WeaponRoundBackAttackPercent),
        ["AddShieldValue"] = new((a, n) =>
        {
            a.Shield.UpdateValueCount(n);
            a.Shield_ValueAction?.Invoke(n);
        }, a => Show(a.Shield.Value)),
        ["AddShieldAbsorbValue"] = Count(a => a.ShieldAbsorbValue),
        ["AddShieldAbsorbValue%"] = Percent(a => a.ShieldAbsorbValuePercent),
        ["EquipDrop%"] = Percent(a => a.EquipDrop),
        ["Att_Fire_Add"] = Count(a => a.Att_Fire_Add),
        ["Att_Fire_Add%"] = Percent(a => a.Att_Fire_AddPercent),
        ["Att_Fire_Resist"] = Count(a => a.Att_Fire_Resist),
        ["Att_Fire_Resist%"] = Percent(a => a.Att_Fire_ResistPercent),
        ["Att_Poison_Add"] = Count(a => a.Att_Poison_Add),
        ["Att_Poison_Add%"] = Percent(a => a.Att_Poison_AddPercent),
        ["Att_Poison_Resist"] = Count(a => a.Att_Poison_Resist),
        ["Att_Poison_Resist%"] = Percent(a => a.Att_Poison_ResistPercent),
        ["MonsterExp%"] = Percent(a => a.Monster_ExpPercent),
        ["DizzyDelay"] = new((a, n) => a.Monster_DizzyDelay.UpdateValueCount(n), a => Show(a.Monster_DizzyDelay.Value)),
        ["HPDrop%"] = new((a, n) => a.Monster_HPDrop.UpdateValuePercent(n), a => Show(a.Monster_HPDrop.Value)),
        ["GoldDrop%"] = new((a, n) => a.Monster_GoldDrop.UpdateValuePercent(n), a => Show(a.Monster_GoldDrop.Value)),
        ["FindTargetPercent%"] = Percent(a => a.FindTargetPercent),
        ["GodSpearPercent%"] = Percent(a => a.GodSpearPercent),
        ["ExceptionCount"] = new((a, n) => a.ChangeException(n)),
        ["WizardShowNum"] = Count(a => a.WizardShowNum),
        ["FixAttackDistance"] = new((a, n) => a.FixAttackDistance.UpdateValueCount(n)),
        ["MainBulletDmgPercent%"] = Percent(a => a.MainBulletDmgPercent),
    };

    static Key Count(Func<EntityAttributeBase, ValueBase> value, Action<EntityAttributeBase>? then = null) => new((a, n) =>
    {
        value(a).UpdateValueCount(n);
        then?.Invoke(a);
    }, a => Show(value(a).Value));
    static Key Count(Func<EntityAttributeBase, ValueFloatBase> value, Action<EntityAttributeBase>? then = null) => new((a, n) =>
    {
        value(a).UpdateValueCount(n);
        then?.Invoke(a);
    }, a => Hundredths(value(a).Value));
    static Key Percent(Func<EntityAttributeBase, ValueBase> value) =>
        new((a, n) => value(a).UpdateValuePercent(n), a => Show(value(a).Value * 100));
    static Key Percent(Func<EntityAttributeBase, ValueFloatBase> value) =>
        new((a, n) => value(a).UpdateValuePercent(n), a => Hundredths(value(a).Value));
    static Key Range(Func<EntityAttributeBase, ValueRange> value, Action<ValueRange, long> change) =>
        new((a, n) => change(value(a), n), a => Show(value(a).Value));
    /// <summary>Of several sources only the strongest counts, and it stays.</summary>
    static Key Largest(Func<EntityAttributeBase, ValueFloatBase> value) => new((a, n) =>
    {
        if (n > value(a).ValuePercent) value(a).InitValuePercent(n);
    }, a => Hundredths(value(a).Value));

    static string Show(long value) => value.ToString(CultureInfo.InvariantCulture);
    static string Show(float value) => value.ToString("G7", CultureInfo.InvariantCulture);
    static string Hundredths(float value) => Show((long)(int)(value * 100f));

    void ChangeHPValue(long count, long percent, long absolute)
    {
        long before = HPValue.Value;
        if (count != 0) HPValue.UpdateValueCount(count);
        if (percent != 0) HPValue.UpdateValuePercent(percent);
        if (absolute != 0) HPValue.UpdateValueCountAbs(absolute);
        UpdateHitVampireResult();
        UpdateKillVampireResult();
        OnHPUpdate?.Invoke(before);
    }

    void ChangeBulletValue(long count, long percent)
    {
        long before = BulletValue.Value;
        if (count != 0) BulletValue.UpdateValueCount(count);
        if (percent != 0) BulletValue.UpdateValuePercent(percent);
        OnBulletNumUpdate?.Invoke(before);
    }

    void ChangeException(long n)
    {
        if (n is < -5 or > 5) return;
        ExceptionCount[Math.Abs(n)].UpdateValueCount(n < 0 ? -1 : 1);
        OnExceptionUpdate?.Invoke();
    }

    /// <summary>The current value behind a key as the attribute window shows it; empty for keys it does not show.</summary>
    public string GetAttrValue(string attrStr) =>
        Keys.TryGetValue(attrStr, out Key key) && key.Show != null ? key.Show(this) : "";
}
