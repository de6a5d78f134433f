using Jix.Util;
using TableTool;

// Switches by which skill effects change bullets, hits and rooms without knowing each other. An effect adds to one when
// it comes and takes the same off when it goes, so several may hold it at once.
public sealed partial class EntityData
{
    public int HitCreate2 { get; private set; }
    public float HitCreate2Percent { get; private set; }
    public void Modify_HitCreate2(int count, float percent)
    {
        HitCreate2 += count;
        HitCreate2Percent = HitCreate2 > 0 ? percent : 0;
    }

    int mFlyStoneCount, mFlyWaterCount;
    public bool IsFlyStone() => mFlyStoneCount > 0;
    public bool IsFlyWater() => mFlyWaterCount > 0;
    public void Modify_FlyStone(int count)
    {
        mFlyStoneCount += count;
        m_Entity.SetFlyStone(IsFlyStone());
    }
    public void Modify_FlyWater(int count)
    {
        mFlyWaterCount += count;
        m_Entity.SetFlyWater(IsFlyWater());
    }

    /// <summary>Enemies that a bullet passes without loss before one stops it.</summary>
    public int BulletThroughCount { get; private set; }
    public void Modify_BulletThroughCount(int count) => BulletThroughCount += count;

    /// <summary>Above 0 a bullet passes all enemies; what is left of its damage after each.</summary>
    public int ThroughEnemy { get; private set; }
    public float ThroughRatio { get; private set; } = 1;
    public void Modify_ThroughEnemy(int count, float ratio)
    {
        ThroughEnemy += count;
        if (count > 0 && ThroughEnemy == 1) ThroughRatio = ratio;
        if (count < 0 && ThroughEnemy == 0) ThroughRatio = 1;
    }

    public int BulletLineCount { get; private set; }
    public bool GetBulletLine() => BulletLineCount > 0;
    public void Modify_BulletLineCount(int count) => BulletLineCount += count;

    public float BulletSputter { get; private set; }
    public void Modify_ButtetSputter(float count) => BulletSputter += count;

    // bullets that slow down near the entity, or after it was hit
    int mBulletSpeedHittedCount;
    float mBulletSpeed = 1, mBulletSpeedHitted = 1, mBulletSpeedHittedTime, mBulletSpeed1Ratio = 1, mBulletSpeed1Range;
    public void Modify_BulletSpeedHitted(int value, float ratio, float time)
    {
        mBulletSpeedHittedCount += value;
        mBulletSpeedHitted += ratio;
        mBulletSpeedHittedTime += time;
    }
    public void Modify_BulletSpeedRatio(float value, float range) => (mBulletSpeed1Ratio, mBulletSpeed1Range) = (value, range);
    public float GetBulletSpeedRatio(BulletBase bullet)
    {
        mBulletSpeed = 1;
        if (mBulletSpeed1Range > 0 && Vector3.Distance(bullet.Transform.Position, m_Entity.position) < mBulletSpeed1Range)
            mBulletSpeed *= mBulletSpeed1Ratio;
        if (mBulletSpeedHittedCount > 0 && Updater.AliveTime - m_Entity.HittedLastTime < mBulletSpeedHittedTime)
            mBulletSpeed *= mBulletSpeedHitted;
        return mBulletSpeed;
    }

    /// <summary>Targets farther than the range take the ratio of a bullet's damage.</summary>
    public float mDistanceFarDamageHighRange, mDistanceFarDamageRatio;
    public float GetDistanceFarDamageHighRange() => mDistanceFarDamageHighRange;
    public float GetmDistanceFarDamageRatio() => mDistanceFarDamageRatio;
    public void Modify_DistanceFarDamageHigh(float value, float range) =>
        (mDistanceFarDamageHighRange, mDistanceFarDamageRatio) = (value, range);

    public float mShieldValueIncRatio;
    public float GetShieldValueIncRatio() => mShieldValueIncRatio;
    public void Modify_ShieldValueIncRatio(float value) => mShieldValueIncRatio += value;

    public float HP2AttackRatio { get; private set; }
    public void Modify_HP2Attack(float value) => HP2AttackRatio += value;

    /// <summary>The least time between two hits taken.</summary>
    public float HittedInterval { get; set; }
    public void Modify_HittedInterval(float value) => HittedInterval += value;

    public int TurnTableCount { get; private set; }
    public void Modify_TurnTableCount(int value) => TurnTableCount += value;

    int mBulletScaleCount, mOnlyDemonCount, mBabyResistBulletCount, mFrontShieldCount;
    public bool GetBulletScale() => mBulletScaleCount > 0;
    public void Modify_BulletScale(int count) => mBulletScaleCount += count;
    public bool GetOnlyDemon() => mOnlyDemonCount > 0;
    public void Modify_OnlyDemon(int count) => mOnlyDemonCount += count;
    public bool GetFrontShield() => mFrontShieldCount > 0;
    public void Modify_FrontShield(int count) => mFrontShieldCount += count;
    public bool GetBabyResistBullet() => mBabyResistBulletCount > 0;
    public void Modify_BabyResistBullet(int count)
    {
        bool before = GetBabyResistBullet();
        mBabyResistBulletCount += count;
        if (GetBabyResistBullet() != before) BabyResistBullet(!before);
    }

    // what a landed hit sets off
    int mLight45, mThunder, mThunderFire, mGodSpear, mMoreGodSpear, mSawtooth, mBoundary, mBrokenBullet;
    public bool GetLight45() => mLight45 > 0;
    public void Modify_Light45(int count) => mLight45 += count;
    public bool GetThunder() => mThunder > 0;
    public void Modify_Thunder(int count) => mThunder += count;
    public bool GetThunderFire() => mThunderFire > 0;
    public void Modify_ThunderFire(int count) => mThunderFire += count;
    public bool GetGodSpear() => mGodSpear > 0;
    public void Modify_GodSpear(int count) => mGodSpear += count;
    public bool GetMoreGodSpear() => mMoreGodSpear > 0;
    public void Modify_MoreGodSpear(int count) => mMoreGodSpear += count;
    public bool GetSawtooth() => mSawtooth > 0;
    public void Modify_Sawtooth(int count) => mSawtooth += count;
    public bool GetBoundary() => mBoundary > 0;
    public void Modify_Boundary(int count) => mBoundary += count;
    public bool GetBrokenBullet() => mBrokenBullet > 0;
    public void Modify_BrokenBullet(int count) => mBrokenBullet += count;

    float mDoubleThunder, mBigThunder, mWaterDrop, mBigSawtooth, mMoreSawtooth;
    int mThreeThunder, mBoundaryCount;
    public float GetDoubleThunder() => mDoubleThunder;
    public void Modify_DoubleThunder(float count) => mDoubleThunder += count;
    public int GetThreeThunder() => mThreeThunder;
    public void Modify_ThreeThunder(int count) => mThreeThunder += count;
    public float GetBigThunder() => mBigThunder;
    public void Modify_BigThunder(float count) => mBigThunder += count;
    public float GetWaterDrop() => mWaterDrop;
    public void Modify_WaterDrop(float count) => mWaterDrop += count;
    public float GetBigSawtooth() => mBigSawtooth;
    public void Modify_BigSawtooth(float count) => mBigSawtooth += count;
    public float GetMoreSawtooth() => mMoreSawtooth;
    public void Modify_MoreSawtooth(float count) => mMoreSawtooth += count;
    public int GetBoundaryCount() => mBoundaryCount;
    public void Modify_BoundaryCount(int count) => mBoundaryCount += count;

    // hits of the hero that a protecting buff swallows
    int mProtect, mProtectBuffId;
    public int GetProtectCount() => mProtect;
    public void Modify_Protect(int count) => mProtect += count;
    public int GetProtectBuff() => mProtectBuffId;
    public void SetProtectBuff(int id) => mProtectBuffId = id;

    bool mEquipBullet = true;
    public bool GetCanEquipBullet() => mEquipBullet;
    public void Modify_EquipBullet(bool bullet) => mEquipBullet = bullet;

    // left here by skills and buffs for each other
    public int mThunderCount;
    public BulletBase? mLastBullet;
    public int PoisonBuffID;
    public float PoisonRange;
    public bool IsSpread;
    public bool IsBoundary => BoundaryUndo != null;
    /// <summary>Takes back what the first of the areas it stands in changed.</summary>
    public Goods_goods.GoodData? BoundaryUndo;
    public int PoisonCount;
    public bool IsPoison => PoisonCount > 0;
    public float ExtraMoveSpeed, ExtraTrapHitted, ExtraUpdateTime, ExtraFireTime;
    /// <summary>The change that a one-shot skill holds until the next bullet lands.</summary>
    public Goods_goods.GoodData? BattleRage, ReBulletFire, LargeSpare;
}
