namespace TableTool;

#nullable disable

/// <summary>An attack: its bullet, how it flies, what it hits, sounds and effects.</summary>
public class Weapon_weapon : LocalBean
{
    public int WeaponID, BulletID, SpecialAttribute;
    [Column(Template = "Game/BulletModels/{0}")] public string ModelID;
    public float ModelScale;
    public string[] Attributes;
    public int DamageType;
    [Column(Of = typeof(Buff_alone))] public int DebuffID;
    public int LookCamera, Attack, AttackOffset;
    public float Distance, Speed, AttackSpeed, RandomAngle;
    public int WeaponNode, CreateNode;
    public float RotateSpeed, WarningTime;
    public string WarningString, AttackPrevString, AttackEndString, IdleString, RunString, ReloadString, ReloadString2;
    public int Ballistic;
    public float BackRatio;
    [Column(Template = "Game/BulletCreate/BulletCreate_{0}")] public string CreatePath;
    [Column(Of = typeof(Sound_sound))] public int CreateSoundID, DeadSoundID, HitWallSoundID;
    [Column(Of = typeof(Fx_fx))] public int AttackPrevEffectID, AttackEndEffectID, HittedEffectID;
    public int AliveTime, DeadDelay;
    [Column(Of = typeof(Fx_fx))] public int DeadEffectID;
    public int DeadNode;
    [Column(Unread = true)] public string[] Args;
    public bool bCache, bThroughWall, bThroughEntity, bThroughInsideWall, bMoreHit, bDeadDestroy;
    public int ConsumeBulletNum;

    /// <summary>The attack of a boss that holds the weapon.</summary>
    public int GetBossAttack() => AttackOffset < 1 ? Attack : AttackOffset * Attack / 100;

    public LayerManager.BulletLayer mLayer { get; private set; }

    /// <summary>The layers on which the bullets meet walls.</summary>
    public int GetLayer()
    {
        mLayer = bThroughWall ? LayerManager.BulletLayer.eNone : bThroughInsideWall ? LayerManager.BulletLayer.eOnlyOut : LayerManager.BulletLayer.eAll;
        return LayerManager.GetBullet(mLayer);
    }
}

public class Weapon_weaponModel : LocalModel<Weapon_weapon, int> { }
