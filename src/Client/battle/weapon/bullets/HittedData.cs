using TableTool;

/// <summary>How a target takes a bullet.</summary>
public sealed class HittedData
{
    public EHittedType type = EHittedType.eNormal;
    /// <summary>Factors on the damage and on the push back.</summary>
    public float hitratio = 1, backtatio = 1;
    public BulletBase? bullet;
    public HitType hittype;

    /// <summary>Where the bullet came from.</summary>
    public float angle => bullet ? bullet.Transform.EulerAngles.Y : 0;
    public void SetBullet(BulletBase? bullet) => this.bullet = bullet;
    public void AddBackRatio(float back) => backtatio *= back;
    public bool GetCanHitted() => type != EHittedType.eInvincible;
    public bool GetPlayHitted() => type != EHittedType.eDefence;
}

public enum EHittedType { eInvincible, eNormal, eDefence }

/// <summary>The bullet's part of a hit.</summary>
public sealed class HitBulletStruct
{
    public Weapon_weapon? weapon;
    public BulletBase? bullet;
}
