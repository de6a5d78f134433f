using System;

// How weapons shoot. The numbered ones are written in these words; angles are degrees from where the owner looks, to the right.
public partial class WeaponBase
{
    // ---- the standard attack

    /// <summary>As many bullets in each direction as the owner has learned, and as often.</summary>
    protected void Volley()
    {
        int needs = m_Data!.ConsumeBulletNum;
        if (needs < 1) CreateBullets();
        else if (m_Entity.m_EntityData.CurrentBulletNum >= needs)
        {
            m_Entity.ChangeBulletNum(m_Entity, -needs, null);
            CreateBullets();
        }
        for (long i = m_Entity.m_EntityData.attribute.Bullet_Continue.Value; i > 1; i--) action.AddActionWaitDelegate(0.1f, CreateBullets);
    }

    /// <summary>Each part draws its spread, also when it has no bullets.</summary>
    public void CreateBullets()
    {
        EntityAttributeBase has = m_Entity.m_EntityData.attribute;
        CreateBullets_(has.Bullet_Forward.Value, 0);
        CreateBullets_(has.Bullet_Backward.Value, 180);
        CreateBullets_Side(has.Bullet_ForSide.Value);
        CreateBullets_LeftRight(has.Bullet_Side.Value);
    }

    float Spread() => GameLogic.Random(-m_Data!.RandomAngle, m_Data.RandomAngle);

    static float Row(long i, long count) => 0.7f * i - 0.35f * (count - 1);

    void CreateBullets_(long count, float rotaoffset)
    {
        float r = Spread();
        for (long i = 0; i < count; i++) Own(new(Row(i, count), 0, 0), r + rotaoffset);
    }

    void CreateBullets_Side(long count)
    {
        float r = Spread(), s = 90f / (count + 1);
        for (long i = 1; i <= count; i++) Own(default, r - s * i);
        for (long i = 1; i <= count; i++) Own(default, s * i - r);
    }

    void CreateBullets_LeftRight(long count)
    {
        float r = Spread();
        for (int side = 90; side >= -90; side -= 180)
            for (long i = 0; i < count; i++) Own(new(0, 0, Row(i, count)), r + side);
    }

    void Own(Vector3 offsetpos, float rota)
    {
        BulletBase bullet = CreateBullet(offsetpos, rota);
        var transmit = new BulletTransmit(m_Entity, m_Data!.WeaponID);
        transmit.AddAttackRatio(1 + m_Entity.m_EntityData.attribute.MainBulletDmgPercent.Value);
        bullet.SetBulletAttribute(transmit);
        bullet.SetTarget(Target, ParabolaSize);
    }

    // ---- one bullet

    /// <summary>Puts a bullet at the muzzle; values and aim are the caller's.</summary>
    protected BulletBase CreateBullet(Vector3 offsetpos, float rota)
    {
        int at = m_Data!.CreateNode;
        Transform node = m_Entity.GetBulletCreateNode(at);
        bool hero = m_Entity.IsSelf;
        if (hero && m_Entity.m_Body)
        {
            node = m_Entity.m_Body.GetWeaponNode(at, node);
            offsetpos /= m_Entity.m_Body.GetBodyScale();
        }
        BulletBase bullet = (hero ? GameLogic.Release.PlayerBullet : GameLogic.Release.Bullet).Take(BulletID);
        bullet.Place(node.TransformPoint(offsetpos), m_Entity.eulerAngles.Y + rota);
        OnBulletCreate(bullet);
        bullet.Init(m_Entity, m_Data.WeaponID, BulletID);
        bullet.SetLastBullet(m_Entity.m_EntityData.mLastBullet);
        m_Entity.m_EntityData.mLastBullet = bullet;
        return bullet;
    }

    /// <summary>A bullet with the spread of the weapon, the owner's values and its target.</summary>
    public BulletBase CreateBulletOverride(Vector3 offsetpos, float rota, Action<BulletBase>? onLoaded = null)
    {
        BulletBase bullet = CreateBullet(offsetpos, rota + Spread());
        bullet.SetBulletAttribute(new(m_Entity, m_Data!.WeaponID));
        bullet.SetTarget(Target, 1);
        onLoaded?.Invoke(bullet);
        return bullet;
    }
}
