using System;

/// <summary>Ties a bullet to the one before it.</summary>
public sealed class BulletLineCtrl : BeamCtrl
{
    public GameObject? BulletLineStart;
    /// <summary>The line is gone.</summary>
    public Action? mOverDistanceEvent;
    BulletBase? mBullet, mLastBullet;
    /// <summary>Their flights: who has come down may be on the next one already.</summary>
    (int, int) flights;
    bool bStart;

    public void Init(BulletBase bullet, BulletBase lastbullet)
    {
        (mBullet, mLastBullet, flights, bStart) = (bullet, lastbullet, (bullet.bulletids, lastbullet.bulletids), true);
        Update();
    }

    protected override void Update()
    {
        if (!bStart) return;
        if (!mBullet || !mLastBullet || !mBullet.bInit || !mLastBullet.bInit || flights != (mBullet.bulletids, mLastBullet.bulletids) || IsOverDistance())
        {
            Cache();
            return;
        }
        UpdateLine(mBullet.Transform.Position, mLastBullet.Transform.Position);
        if (BulletLineStart) BulletLineStart.Transform.Position = mBullet.Transform.Position;
    }

    public bool IsOverDistance() => Vector3.Distance(mBullet!.Transform.Position, mLastBullet!.Transform.Position) > 1000;

    public void Cache()
    {
        if (!bStart) return;
        bStart = false;
        mOverDistanceEvent?.Invoke();
        GameLogic.EffectCache(GameObject);
    }
}
