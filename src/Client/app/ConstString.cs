/// <summary>Texts that content and code share.</summary>
public static class ConstString
{
    public const string MoveJoy = "MoveJoy", WarningJoy = "WarningJoy", AttackJoy = "AttackJoy";

    /// <summary>How the class names of script families begin.</summary>
    public const string WeaponClass = "Weapon", BulletClass = "Bullet";

    /// <summary>How attribute texts begin that are not the hero's own.</summary>
    public const string BabyAttribute = "Baby:", EquipBabyAttribute = "EquipBaby:", LevelUpAttribute = "LevelUp:";

    public static class Tags
    {
        public const string Map_Door = "Map_Door";
    }

    /// <summary>Effects that many show.</summary>
    public static class Effect
    {
        public const int CallID = 3500023, HelperID = 6000001, BellRolls = 3500099, Healed = 9000203, DivideID = 3100009, DefenceWave = 3100023, LandingMark = 3500014, Landing = 3500025, Mound = 3100018, Charge = 10007018,
            Rush = 3097200, RushHit = 3100014,
            Roar = 3500045, Rage = 3500030, Ready = 40013, WillDivide = 3100021;
    }

    /// <summary>The keys of attribute texts.</summary>
    public static class GoodsType
    {
        public const string BulletForward = "BulletForward", BulletForwardLight = "BulletForwardLight", BulletBackward = "BulletBackward",
            BulletSide = "BulletSide", BulletForSide = "BulletForSide", BulletContinue = "BulletContinue", BulletScatter = "BulletScatter",
            HPMax = "HPMax", HPMaxPercent = "HPMax%", HPMaxAbs = "HPMaxAbs", BulletMax = "BulletMax", BulletMaxPercent = "BulletMax%",
            HPAdd = "HPAdd", HPAddPercent = "HPAdd%", Attack = "Attack", AttackPercent = "Attack%", Defence = "Defence", DefencePercent = "Defence%",
            MoveSpeed = "MoveSpeed", MoveSpeedPercent = "MoveSpeed%", AttackValuePercent = "AttackValue%", DamageResistPercent = "DamageResist%",
            HitRatePercent = "HitRate%", MissRatePercent = "MissRate%", ByCritRatePercent = "ByCritRate%", CritRatePercent = "CritRate%",
            CritDefRatePercent = "CritDefRate%", BlockRatePercent = "BlockRate%", CritValuePercent = "CritValue%", Infirmity = "Infirmity",
            NotGainOblation = "NotGainOblation", GainOblationPercent = "GainOblationPercent%", GainStonePercent = "GainStonePercent%",
            GainTalentPercent = "GainTalentPercent%", GainAnimalPercent = "GainAnimalPercent%", HideGodDoor = "HideGodDoor", Disorder = "Disorder",
            InfirmityCritPercent = "InfirmityCritPercent%", InfirmityPercent = "InfirmityPercent%", InfirmityBuffTime = "InfirmityBuffTime",
            GodSpearBuffTime = "GodSpearBuffTime", DamageDeepPercent = "DamageDeepPercent%", TrapDamageDeepPercent = "TrapDamageDeepPercent%",
            EnemyNumPercent = "EnemyNumPercent%", AttackSpeedPercent = "AttackSpeed%", HitVampire = "HitVampire", HitVampirePercent = "HitVampire%",
            HitVampireAddPercent = "HitVampireAdd%", KillVampire = "KillVampire", KillVampirePercent = "KillVampire%",
            KillVampireAddPercent = "KillVampireAdd%", TrapHittedReduce = "TrapHittedReduce", TrapHittedPercent = "TrapHittedReduce%",
            BulletReduce = "BulletReduce", BulletReducePercent = "BulletReduce%", HitFromFlyPercent = "HitFromFly%", HitToFlyPercent = "HitToFly%",
            HitToFly = "HitToFly", HitToGround = "HitToGround", HitToGroundPercent = "HitToGround%", HitToNear = "HitToNear",
            HitToNearPercent = "HitToNear%", HitToFar = "HitToFar", HitToFarPercent = "HitToFar%", HitFromBossPercent = "HitFromBoss%",
            HitToBossPercent = "HitToBoss%", HitToBoss = "HitToBoss", BodyHittedReduce = "BodyHittedReduce", BodyHittedPercent = "BodyHittedReduce%",
            HeadShotPercent = "HeadShot%", ReboundHit = "ReboundHit", ReboundHitPercent = "ReboundHit%", ReboundTargetPercent = "ReboundTarget%",
            AttackModifyPercent = "AttackModify%", ExtraSkill = "ExtraSkill", ExpGetPercent = "ExpGet%", RebornCount = "RebornCount",
            RebornHP = "RebornHP", RebornHPPercent = "RebornHP%", BodyHit = "BodyHit", BodyHitPercent = "BodyHit%", HitBackPercent = "HitBack%",
            BodyScalePercent = "BodyScale%", RotateSpeed = "RotateSpeed", RotateSpeedPercent = "RotateSpeed%", Invincible = "Invincible",
            ThunderFire = "ThunderFire", BabyArgs = "BabyArgs", ArrowEjectCount = "ArrowEjectCount", ArrowEjectMin = "ArrowEjectMin",
            ArrowEjectMax = "ArrowEjectMax", ArrowTrack = "ArrowTrack", ReboundWall = "ReboundWall", ReboundWallMin = "ReboundWallMin",
            ReboundWallMax = "ReboundWallMax", CritAddHPPercent = "CritAddHP%", CritSuperRatePercent = "CritSuperRate%",
            CritSuperValuePercent = "CritSuperValue%", AngelRecover2RatePercent = "AngelRecover2Rate%", HPRecoverFixed = "HPRecoverFixed",
            HPRecoverFixedPercent = "HPRecoverFixed%", AttackParentAttackPercent = "AttackParentAttack%",
            BodyHitParentAttackPercent = "BodyHitParentAttack%", HP2AttackSpeedPercent = "HP2AttackSpeed%", HP2HPAddPercent = "HP2HPAdd%",
            HP2MissPercent = "HP2Miss%", BabyCountAttackPercent = "BabyCountAttack%", BabyCountAttackSpeedPercent = "BabyCountAttackSpeed%",
            StaticReducePercent = "StaticReduce%", KillBossShield = "KillBossShield", KillBossShieldPercent = "KillBossShield%",
            KillMonsterLessHPPercent = "KillMonsterLessHP%", KillMonsterLessHPRatioPercent = "KillMonsterLessHPRatio%",
            DistanceAttackValueDis = "DistanceAttackValueDis", DistanceAttackValuePercent = "DistanceAttackValue%",
            WeaponRoundBackAttackPercent = "WeaponRoundBackAttack%", Map_TrapHitPercent = "TrapHit%", Monster_ExpPercent = "MonsterExp%",
            FindTargetPercent = "FindTargetPercent%", Monster_DizzyDelay = "DizzyDelay", Monster_HPDrop = "HPDrop%", Monster_GoldDrop = "GoldDrop%",
            Att_Thunder = "Att_Thunder", Att_Fire = "Att_Fire", Att_Ice = "Att_Ice", Att_Poison = "Att_Poison", Att_Fire_Add = "Att_Fire_Add",
            Att_Fire_AddPercent = "Att_Fire_Add%", Att_Fire_Resist = "Att_Fire_Resist", Att_Fire_ResistPercent = "Att_Fire_Resist%",
            Att_Poison_Add = "Att_Poison_Add", Att_Poison_AddPercent = "Att_Poison_Add%", Att_Poison_Resist = "Att_Poison_Resist",
            Att_Poison_ResistPercent = "Att_Poison_Resist%", Att_Protect = "Att_Protect", Exp = "Exp", Gold = "Gold", WoodKey = "WoodKey",
            StoneKey = "StoneKey", TalentKey = "TalentKey", ForgeKey = "ForgeKey", PetFood = "PetFood", HPRecover = "HPRecover",
            HPRecoverPercent = "HPRecover%", AllSpeedPercent = "AllSpeed%", BulletSpeedPercent = "BulletSpeed%", MaxLevel = "MaxLevel",
            HPRecoverBasePercent = "HPRecoverBase%", AddShieldValue = "AddShieldValue", AddShieldAbsorbValue = "AddShieldAbsorbValue",
            AddShieldAbsorbValuePercent = "AddShieldAbsorbValue%", EquipDropPercent = "EquipDrop%", AttackSpeed_Buff = "AttackSpeed%_Buff",
            GodSpear = "GodSpear", GodSpearPercent = "GodSpearPercent%", MainBulletDmgPercent = "MainBulletDmgPercent%",
            Global_HarvestLevel = "Global_HarvestLevel", Global_InGameGoldPercent = "Global_InGameGold%",
            Global_InGameExpPercent = "Global_InGameExp%", Global_UP_WeaponPercent = "Global_UP_Weapon%", Global_UP_HeroPercent = "Global_UP_Hero%",
            Global_UP_ArmorPercent = "Global_UP_Armor%", Global_UP_PetPercent = "Global_UP_Pet%", Global_UP_OrnamentPercent = "Global_UP_Ornament%",
            Global_UP_EquipAllPercent = "Global_UP_EquipAll%", Up_HP = "Global_HP", Up_ObationGoldAppend = "Global_ObationGoldAppend",
            Global_UP_MAX_HP = "Global_UpMaxHP", Global_Oblation = "Global_Oblation", ExceptionDmgPercent = "ExceptionDmgPercent%",
            Global_DestinyKey = "Global_DestinyKey", ExceptionCount = "ExceptionCount", GodNumDmgPercent = "GodNumDmgPercent%",
            WizardShowNum = "WizardShowNum", FixAttackDistance = "FixAttackDistance";
    }
}
