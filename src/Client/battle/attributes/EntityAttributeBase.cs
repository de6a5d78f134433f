using System;
using TableTool;

/// <summary>
/// The attribute set of one fighting object. Equipment, skills, buffs and goods change it by keys such as "Attack%",
/// and take a change back with the opposite sign.
/// </summary>
public sealed partial class EntityAttributeBase
{
    /// <summary>The maximum hit points have changed; with what they were.</summary>
    public Action<long>? OnHPUpdate;
    public Action? OnMoveSpeedUpdate;
    public Action<long>? Shield_ValueAction;
    /// <summary>The attack has changed by a percent; with what it is now.</summary>
    public Action<long>? OnAttackUpdate;
    /// <summary>The maximum of bullets has changed; with what it was.</summary>
    public Action<long>? OnBulletNumUpdate;
    public Action? OnExceptionUpdate;

    // bullets in each direction of a volley, and volleys of an attack
    public readonly ValueBase Bullet_Forward = new(1), Bullet_Backward = new(), Bullet_ForwardLight = new(), Bullet_Scatter = new(),
        Bullet_Side = new(), Bullet_ForSide = new(), Bullet_Continue = new(1);

    public readonly ValueBaseEx HPValue = new();
    public readonly ValueBase HPAdd = new();
    public readonly ValueFloatBase HPAddPercent = new();
    public readonly ValueBase BulletValue = new(), AttackValue = new(), DefenceValue = new(), MoveSpeed = new();

    public readonly ValueFloatBase Attack_Value = new(), Damage_Resistance = new();
    public readonly ValueFloatBase HitRate = new(0, 10000);
    public readonly ValueReduce MissRate = new();
    public readonly ValueFloatBase ByCritRate = new(), CritRate = new(), CritDefRate = new(), BlockRate = new();
    public readonly ValueFloatBase CritValue = new(0, 15000);

    // against weakened targets
    public readonly ValueFloatBase InfirmityCritPercent = new(), InfirmityPercent = new();
    public readonly ValueBase InfirmityBuffTime = new(), GodSpearBuffTime = new();

    // damage this one takes more of, and what a run brings in
    public readonly ValueFloatBase DamageDeepPercent = new(), TrapDamageDeepPercent = new(), EnemyNumPercent = new(),
        GainOblationPercent = new(), GainStonePercent = new(), GainTalentPercent = new(), GainAnimalPercent = new();

    public readonly ValueFloatBase AttackSpeed = new();

    // hit points won with every hit, and with every kill
    public readonly ValueBase HitVampire = new();
    public readonly ValueFloatBase HitVampirePercent = new(), HitVampireAddPercent = new();
    public long HitVampireResult;
    public readonly ValueBase KillVampire = new();
    public readonly ValueFloatBase KillVampirePercent = new(), KillVampireAddPercent = new();
    public long KillVampireResult;

    // less damage from traps, bullets, flyers, bosses and contact; more to kinds of targets
    public readonly ValueBase TrapDefCount = new();
    public readonly ValueFloatBase TrapDef = new();
    public readonly ValueBase BulletDefCount = new();
    public readonly ValueFloatBase BulletDef = new();
    public readonly ValueFloatBase HitFromFly = new(), HitToFlyPercent = new();
    public readonly ValueBase HitToFly = new(), HitToGround = new();
    public readonly ValueFloatBase HitToGroundPercent = new();
    public readonly ValueBase HitToNear = new();
    public readonly ValueFloatBase HitToNearPercent = new();
    public readonly ValueBase HitToFar = new();
    public readonly ValueFloatBase HitToFarPercent = new();
    public readonly ValueFloatBase HitFromBoss = new(), HitToBossPercent = new();
    public readonly ValueBase HitToBoss = new();
    public readonly ValueBase BodyHittedCount = new();
    public readonly ValueFloatBase BodyHitted = new();

    /// <summary>The chance to kill a soldier outright.</summary>
    public readonly ValueFloatBase HeadShot = new();
    /// <summary>Damage sent back to attackers: flat, and a share of the attacker's hit points.</summary>
    public readonly ValueBase ReboundHit = new();
    public readonly ValueFloatBase ReboundTargetPercent = new();
    public readonly ValueMult AttackModify = new();
    public readonly ValueBase ExtraSkill = new();
    public readonly ValueFloatBase ExpGet = new();
    public readonly ValueBase RebornCount = new(), RebornHP = new();
    public readonly ValueFloatBase RebornHPPercent = new();
    /// <summary>The damage of a touch.</summary>
    public readonly ValueBase BodyHit = new();
    public readonly ValueFloatBase HitBack = new();
    public readonly ValueFloatBase BodyScale = new(0, 10000);
    public readonly ValueBase RotateSpeed = new();

    /// <summary>Bullets that jump on to other targets.</summary>
    public readonly ValueRange ArrowEject = new();
    /// <summary>Bullets that follow their target.</summary>
    public readonly ValueBase ArrowTrack = new();
    public readonly ValueRange ReboundWall = new();

    public readonly ValueFloatBase CritAddHP = new(), CritSuperRate = new();
    public readonly ValueFloatBase CritSuperValue = new(0, 10000);
    public readonly ValueFloatBase AngelR2Rate = new();

    // bonuses that grow with lost hit points, with the number of pets, and while standing still
    public readonly ValueFloatBase HP2AttackSpeed = new(), HP2HPAddPercent = new(), HP2Miss = new(), BabyCountAttack = new(),
        BabyCountAttackSpeed = new(), StaticReducePercent = new();

    public readonly ValueBase KillBossShield = new();
    public readonly ValueFloatBase KillBossShieldPercent = new();
    /// <summary>Below this share of hit points a hit may kill outright, with the chance that follows.</summary>
    public readonly ValueFloatBase KillMonsterLessHP = new(), KillMonsterLessHPRatio = new();
    /// <summary>Below this one it always does.</summary>
    public readonly ValueFloatBase KillMonsterWeak = new();
    /// <summary>Targets nearer than this take more damage, the nearer the more.</summary>
    public readonly ValueBase DistanceAttackValueDis = new();
    public readonly ValueFloatBase DistanceAttackValuePercent = new(), WeaponRoundBackAttackPercent = new();

    public readonly ValueBase Shield = new(), ShieldAbsorbValue = new();
    public readonly ValueFloatBase ShieldAbsorbValuePercent = new();
    public readonly ValueFloatBase EquipDrop = new();

    // fire and poison on this one: extra damage and resistance
    public readonly ValueBase Att_Fire_Add = new();
    public readonly ValueFloatBase Att_Fire_AddPercent = new();
    public readonly ValueBase Att_Fire_Resist = new();
    public readonly ValueFloatBase Att_Fire_ResistPercent = new();
    public readonly ValueBase Att_Poison_Add = new();
    public readonly ValueFloatBase Att_Poison_AddPercent = new();
    public readonly ValueBase Att_Poison_Resist = new();
    public readonly ValueFloatBase Att_Poison_ResistPercent = new();

    public readonly ValueFloatBase Monster_ExpPercent = new();
    /// <summary>The least time between two stuns.</summary>
    public readonly ValueTime Monster_DizzyDelay = new(3000);
    public readonly ValueFloatBase Monster_HPDrop = new(), Monster_GoldDrop = new();
    public readonly ValueFloatBase FindTargetPercent = new(), GodSpearPercent = new();
    /// <summary>How many sources hold each of the six abnormal states.</summary>
    public readonly ValueBase[] ExceptionCount = [new(), new(), new(), new(), new(), new()];
    public readonly ValueBase WizardShowNum = new();
    /// <summary>A fixed reach of attacks, in 1/10000 units.</summary>
    public readonly ValueBase FixAttackDistance = new();
    public readonly ValueFloatBase MainBulletDmgPercent = new();

    public EntityAttributeBase() { }

    /// <summary>The set that a character row starts with.</summary>
    public EntityAttributeBase(int CharID)
    {
        Character_Char row = LocalModelManager.Instance.Character_Char.GetBeanById(CharID)
            ?? throw new ArgumentException($"no character {CharID}");
        Excute("MoveSpeed", row.Speed);
        Excute("HPMax", row.HP);
        Excute("RotateSpeed", row.RotateSpeed);
        Excute("BodyHit", row.BodyAttack);
    }

    /// <summary>Applies one key. False: the set does not know it.</summary>
    public bool Excute(string type, float value_new)
    {
        if (!Keys.TryGetValue(type, out Key key)) return false;
        key.Apply(this, type == "FixAttackDistance" ? (long)(value_new * 10000f) : (long)value_new);
        return true;
    }
    public bool Excute(Goods_goods.GoodData data) => Excute(data.goodType, data.value);
    public bool Excute(string str) => Excute(Goods_goods.GetGoodData(str));

    /// <summary>The maximum hit points before percents and absolute parts.</summary>
    public long GetHPBase() => HPValue.ValueCount;

    public void UpdateHitVampireResult() => HitVampireResult = Vampire(HitVampire, HitVampirePercent, HitVampireAddPercent);
    public void UpdateKillVampireResult() => KillVampireResult = Vampire(KillVampire, KillVampirePercent, KillVampireAddPercent);
    long Vampire(ValueBase flat, ValueFloatBase share, ValueFloatBase more) =>
        (long)MathF.Floor((share.Value * HPValue.ValueCount + flat.Value) * (more.Value + 1f));

    /// <summary>Uses up one revive, when one is left.</summary>
    public bool GetCanReborn()
    {
        if (RebornCount.Value < 1) return false;
        RebornCount.UpdateValueCount(-1);
        return true;
    }
    /// <summary>Takes off the revives that a resumed run has used.</summary>
    public void Reborn_Refresh_Count(int usecount) => RebornCount.UpdateValueCount(-usecount);

    /// <summary>How many abnormal states hold this one.</summary>
    public int ExceptionNum()
    {
        int active = 0;
        foreach (ValueBase state in ExceptionCount)
            if (state.Value > 0) active++;
        return active;
    }
}
