using System;
using System.Collections.Generic;
using TableTool;

/// <summary>
/// The attribute set of one fighting object. Equipment, skills, buffs and goods change it by keys such as "Attack%",
/// and take a change back with the opposite sign.
/// <para>An attribute is one line: what kind of number it is, and the keys that change it. The hero takes its value into
/// a fight, and a bullet takes that of its shooter, unless the line says that it stays.</para>
/// </summary>
public sealed partial class EntityAttributeBase(EntityAttributeBase.Numbers all)
{
    readonly Numbers all = all;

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
    public readonly ValueBase Bullet_Forward = new(all, "BulletForward") { Start = 1, Stays = true };
    public readonly ValueBase Bullet_Backward = new(all, "BulletBackward") { Stays = true };
    public readonly ValueBase Bullet_ForwardLight = new(all, "BulletForwardLight") { Stays = true };
    public readonly ValueBase Bullet_Scatter = new(all, "BulletScatter") { Stays = true };
    public readonly ValueBase Bullet_Side = new(all, "BulletSide") { Stays = true };
    public readonly ValueBase Bullet_ForSide = new(all, "BulletForSide") { Stays = true };
    public readonly ValueBase Bullet_Continue = new(all, "BulletContinue") { Start = 1, Stays = true };

    public readonly ValueBaseEx HPValue = new(all, "HPMax", "HPMax%", "HPMaxAbs");
    public readonly ValueBase HPAdd = new(all, "HPAdd");
    public readonly ValueFloatBase HPAddPercent = new(all, "HPAdd%") { Stays = true };
    public readonly ValueBase BulletValue = new(all, "BulletMax", "BulletMax%");
    public readonly ValueBase AttackValue = new(all, "Attack", "Attack%");
    public readonly ValueBase DefenceValue = new(all, "Defence", "Defence%");
    public readonly ValueBase MoveSpeed = new(all, "MoveSpeed", "MoveSpeed%");

    public readonly ValueFloatBase Attack_Value = new(all, "AttackValue%");
    public readonly ValueFloatBase Damage_Resistance = new(all, "DamageResist%") { Scaled = true };
    public readonly ValueFloatBase HitRate = new(all, "HitRate%") { Start = 10000 };
    public readonly ValueReduce MissRate = new(all, "MissRate%");
    public readonly ValueFloatBase ByCritRate = new(all, "ByCritRate%");
    public readonly ValueFloatBase CritRate = new(all, "CritRate%");
    public readonly ValueFloatBase CritDefRate = new(all, "CritDefRate%");
    public readonly ValueFloatBase BlockRate = new(all, "BlockRate%");
    public readonly ValueFloatBase CritValue = new(all, "CritValue%") { Start = 15000 };

    // against weakened targets
    public readonly ValueFloatBase InfirmityCritPercent = new(all, "InfirmityCritPercent%");
    public readonly ValueFloatBase InfirmityPercent = new(all, "InfirmityPercent%") { Stays = true };
    public readonly ValueBase InfirmityBuffTime = new(all, "InfirmityBuffTime");
    public readonly ValueBase GodSpearBuffTime = new(all, "GodSpearBuffTime") { Stays = true };

    // damage this one takes more of, and what a run brings in
    public readonly ValueFloatBase DamageDeepPercent = new(all, "DamageDeepPercent%") { Counted = true };
    public readonly ValueFloatBase TrapDamageDeepPercent = new(all, "TrapDamageDeepPercent%") { Counted = true };
    public readonly ValueFloatBase EnemyNumPercent = new(all, "EnemyNumPercent%") { Counted = true };
    public readonly ValueFloatBase GainOblationPercent = new(all, "GainOblationPercent%") { Counted = true };
    public readonly ValueFloatBase GainStonePercent = new(all, "GainStonePercent%") { Counted = true };
    public readonly ValueFloatBase GainTalentPercent = new(all, "GainTalentPercent%") { Counted = true };
    public readonly ValueFloatBase GainAnimalPercent = new(all, "GainAnimalPercent%") { Counted = true };

    public readonly ValueFloatBase AttackSpeed = new(all, "AttackSpeed%");

    // hit points won with every hit, and with every kill
    public readonly ValueBase HitVampire = new(all, "HitVampire");
    public readonly ValueFloatBase HitVampirePercent = new(all, "HitVampire%") { Counted = true, Stays = true };
    public readonly ValueFloatBase HitVampireAddPercent = new(all, "HitVampireAdd%") { Counted = true, Stays = true };
    public long HitVampireResult;
    public readonly ValueBase KillVampire = new(all, "KillVampire");
    public readonly ValueFloatBase KillVampirePercent = new(all, "KillVampire%") { Counted = true, Stays = true };
    public readonly ValueFloatBase KillVampireAddPercent = new(all, "KillVampireAdd%") { Counted = true, Stays = true };
    public long KillVampireResult;

    // less damage from traps, bullets, flyers, bosses and contact; more to kinds of targets
    public readonly ValueBase TrapDefCount = new(all, "TrapHittedReduce");
    public readonly ValueFloatBase TrapDef = new(all, "TrapHittedReduce%") { Scaled = true };
    public readonly ValueBase BulletDefCount = new(all, "BulletReduce");
    public readonly ValueFloatBase BulletDef = new(all, "BulletReduce%") { Scaled = true };
    public readonly ValueFloatBase HitFromFly = new(all, "HitFromFly%") { Scaled = true };
    public readonly ValueFloatBase HitToFlyPercent = new(all, "HitToFly%");
    public readonly ValueBase HitToFly = new(all, "HitToFly");
    public readonly ValueBase HitToGround = new(all, "HitToGround");
    public readonly ValueFloatBase HitToGroundPercent = new(all, "HitToGround%");
    public readonly ValueBase HitToNear = new(all, "HitToNear");
    public readonly ValueFloatBase HitToNearPercent = new(all, "HitToNear%");
    public readonly ValueBase HitToFar = new(all, "HitToFar");
    public readonly ValueFloatBase HitToFarPercent = new(all, "HitToFar%");
    public readonly ValueFloatBase HitFromBoss = new(all, "HitFromBoss%") { Scaled = true };
    public readonly ValueFloatBase HitToBossPercent = new(all, "HitToBoss%");
    public readonly ValueBase HitToBoss = new(all, "HitToBoss");
    public readonly ValueBase BodyHittedCount = new(all, "BodyHittedReduce");
    public readonly ValueFloatBase BodyHitted = new(all, "BodyHittedReduce%") { Scaled = true };

    /// <summary>The chance to kill a soldier outright.</summary>
    public readonly ValueFloatBase HeadShot = new(all, "HeadShot%");
    /// <summary>Damage sent back to attackers: flat, and a share of the attacker's hit points.</summary>
    public readonly ValueBase ReboundHit = new(all, "ReboundHit", "ReboundHit%");
    public readonly ValueFloatBase ReboundTargetPercent = new(all, "ReboundTarget%");
    public readonly ValueMult AttackModify = new(all, "AttackModify%");
    public readonly ValueBase ExtraSkill = new(all, "ExtraSkill");
    public readonly ValueFloatBase ExpGet = new(all, "ExpGet%");
    public readonly ValueBase RebornCount = new(all, "RebornCount");
    public readonly ValueBase RebornHP = new(all, "RebornHP") { Stays = true };
    public readonly ValueFloatBase RebornHPPercent = new(all, "RebornHP%") { Stays = true };
    /// <summary>The damage of a touch.</summary>
    public readonly ValueBase BodyHit = new(all, "BodyHit", "BodyHit%");
    public readonly ValueFloatBase HitBack = new(all, "HitBack%");
    public readonly ValueFloatBase BodyScale = new(all, "BodyScale%") { Start = 10000 };
    public readonly ValueBase RotateSpeed = new(all, "RotateSpeed", "RotateSpeed%");

    /// <summary>Bullets that jump on to other targets.</summary>
    public readonly ValueRange ArrowEject = new(all, "ArrowEjectCount", "ArrowEjectMax", "ArrowEjectMin");
    /// <summary>Bullets that follow their target.</summary>
    public readonly ValueBase ArrowTrack = new(all, "ArrowTrack");
    public readonly ValueRange ReboundWall = new(all, "ReboundWall", "ReboundWallMin", "ReboundWallMax");

    public readonly ValueFloatBase CritAddHP = new(all, "CritAddHP%");
    public readonly ValueFloatBase CritSuperRate = new(all, "CritSuperRate%");
    public readonly ValueFloatBase CritSuperValue = new(all, "CritSuperValue%") { Start = 10000 };
    public readonly ValueFloatBase AngelR2Rate = new(all, "AngelRecover2Rate%");

    // bonuses that grow with lost hit points, with the number of pets, and while standing still
    public readonly ValueFloatBase HP2AttackSpeed = new(all, "HP2AttackSpeed%");
    public readonly ValueFloatBase HP2HPAddPercent = new(all, "HP2HPAdd%");
    public readonly ValueFloatBase HP2Miss = new(all, "HP2Miss%");
    public readonly ValueFloatBase BabyCountAttack = new(all, "BabyCountAttack%");
    public readonly ValueFloatBase BabyCountAttackSpeed = new(all, "BabyCountAttackSpeed%");
    public readonly ValueFloatBase StaticReducePercent = new(all, "StaticReduce%");

    public readonly ValueBase KillBossShield = new(all, "KillBossShield");
    public readonly ValueFloatBase KillBossShieldPercent = new(all, "KillBossShield%");
    /// <summary>Below this share of hit points a hit may kill outright, with the chance that follows.</summary>
    public readonly ValueFloatBase KillMonsterLessHP = new(all, "KillMonsterLessHP%") { Largest = true };
    public readonly ValueFloatBase KillMonsterLessHPRatio = new(all, "KillMonsterLessHPRatio%") { Largest = true };
    /// <summary>Below this one it always does.</summary>
    public readonly ValueFloatBase KillMonsterWeak = new(all, "KillMonsterWeak%");
    /// <summary>Targets nearer than this take more damage, the nearer the more.</summary>
    public readonly ValueBase DistanceAttackValueDis = new(all, "DistanceAttackValueDis") { Stays = true };
    public readonly ValueFloatBase DistanceAttackValuePercent = new(all, "DistanceAttackValue%") { Stays = true };
    public readonly ValueFloatBase WeaponRoundBackAttackPercent = new(all, "WeaponRoundBackAttack%") { Stays = true };

    public readonly ValueBase Shield = new(all, "AddShieldValue");
    public readonly ValueBase ShieldAbsorbValue = new(all, "AddShieldAbsorbValue") { Stays = true };
    public readonly ValueFloatBase ShieldAbsorbValuePercent = new(all, "AddShieldAbsorbValue%") { Stays = true };
    public readonly ValueFloatBase EquipDrop = new(all, "EquipDrop%");

    // fire and poison on this one: extra damage and resistance
    public readonly ValueBase Att_Fire_Add = new(all, "Att_Fire_Add");
    public readonly ValueFloatBase Att_Fire_AddPercent = new(all, "Att_Fire_Add%");
    public readonly ValueBase Att_Fire_Resist = new(all, "Att_Fire_Resist");
    public readonly ValueFloatBase Att_Fire_ResistPercent = new(all, "Att_Fire_Resist%");
    public readonly ValueBase Att_Poison_Add = new(all, "Att_Poison_Add");
    public readonly ValueFloatBase Att_Poison_AddPercent = new(all, "Att_Poison_Add%");
    public readonly ValueBase Att_Poison_Resist = new(all, "Att_Poison_Resist");
    public readonly ValueFloatBase Att_Poison_ResistPercent = new(all, "Att_Poison_Resist%");

    public readonly ValueFloatBase Monster_ExpPercent = new(all, "MonsterExp%");
    /// <summary>The least time between two stuns.</summary>
    public readonly ValueTime Monster_DizzyDelay = new(all, "DizzyDelay") { Start = 3000, Stays = true };
    public readonly ValueFloatBase Monster_HPDrop = new(all, "HPDrop%");
    public readonly ValueFloatBase Monster_GoldDrop = new(all, "GoldDrop%");
    public readonly ValueFloatBase FindTargetPercent = new(all, "FindTargetPercent%");
    public readonly ValueFloatBase GodSpearPercent = new(all, "GodSpearPercent%");
    /// <summary>How many sources hold each of the six abnormal states.</summary>
    public readonly ValueBase[] ExceptionCount = [new(all, "ExceptionCount"), new(all), new(all), new(all), new(all), new(all)];
    public readonly ValueBase WizardShowNum = new(all, "WizardShowNum");
    /// <summary>A fixed reach of attacks, in 1/10000 units.</summary>
    public readonly ValueBase FixAttackDistance = new(all, "FixAttackDistance");
    public readonly ValueFloatBase MainBulletDmgPercent = new(all, "MainBulletDmgPercent%");

    /// <summary>The place of the number that a key changes, as a first set tells it.</summary>
    public static readonly Dictionary<string, int> Keys = new EntityAttributeBase(new Numbers { Keys = new() }).all.Keys!;

    public EntityAttributeBase() : this(new Numbers()) { }

    /// <summary>The set that a character row starts with.</summary>
    public EntityAttributeBase(int CharID) : this()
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
        if (!Keys.TryGetValue(type, out int place)) return type == "TrapHit%";      // the map has that one
        long n = (long)(type == "FixAttackDistance" ? value_new * 10000f : value_new), life = HPValue.Value, bullets = BulletValue.Value;
        if (type != "ExceptionCount") all[place].Change(type, n);
        switch (type)
        {
            case "HPMax" or "HPMax%" or "HPMaxAbs":
                UpdateHitVampireResult();
                UpdateKillVampireResult();
                OnHPUpdate?.Invoke(life);
                break;
            case "HitVampire" or "HitVampire%" or "HitVampireAdd%": UpdateHitVampireResult(); break;
            case "KillVampire" or "KillVampire%" or "KillVampireAdd%": UpdateKillVampireResult(); break;
            case "BulletMax" or "BulletMax%": OnBulletNumUpdate?.Invoke(bullets); break;
            case "Attack%": OnAttackUpdate?.Invoke(AttackValue.Value); break;
            case "MoveSpeed" or "MoveSpeed%": OnMoveSpeedUpdate?.Invoke(); break;
            case "AddShieldValue": Shield_ValueAction?.Invoke(n); break;
            case "ExceptionCount" when n is >= -5 and <= 5:
                ExceptionCount[Math.Abs(n)].UpdateValueCount(n < 0 ? -1 : 1);
                OnExceptionUpdate?.Invoke();
                break;
        }
        return true;
    }
    public bool Excute(Goods_goods.GoodData data) => Excute(data.goodType, data.value);
    public bool Excute(string str) => Excute(Goods_goods.GetGoodData(str));

    /// <summary>The current value behind a key as the attribute window shows it; empty for keys it does not show.</summary>
    public string GetAttrValue(string attrStr) => attrStr switch
    {
        "Attack%" or "BulletMax%" or "Defence%" or "ExceptionCount" or "FixAttackDistance" or "HPMax%" or "HPMaxAbs" => "",
        "MoveSpeed%" => Show(MoveSpeed.ValuePercent / 100),
        "HPDrop%" => Show(Monster_HPDrop.Value),
        "GoldDrop%" => Show(Monster_GoldDrop.Value),
        _ => Keys.TryGetValue(attrStr, out int place) ? all[place].Show(attrStr) : "",
    };

    /// <summary>
    /// Flattens this set into another: the values of this moment become the other's base. A maxhp of 1 or more replaces
    /// the maximum hit points. Notifies nobody.
    /// </summary>
    public void AttributeTo(EntityAttributeBase attribute, long maxhp)
    {
        attribute.all.Take(all);
        if (maxhp >= 1) attribute.HPValue.InitValueCount(maxhp);
        // these take along what others make of them
        attribute.HPAdd.InitValueCount((long)((HPAddPercent.Value + 1f) * HPAdd.Value));
        attribute.CritAddHP.InitValue(CritAddHP.ValueLong, CritAddHP.ValuePercent);
        attribute.HitVampire.InitValueCount(HitVampireResult);
        attribute.UpdateHitVampireResult();
        attribute.KillVampire.InitValueCount(KillVampireResult);
        attribute.UpdateKillVampireResult();
    }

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
