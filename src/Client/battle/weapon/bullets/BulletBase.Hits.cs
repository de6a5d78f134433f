using System;
using System.Collections.Generic;
using System.Runtime.InteropServices;
using Jix.Util;

// What a bullet touches, and what that does.
public partial class BulletBase
{
    static readonly List<CastHit> hits = new(), one = new();

    /// <summary>What a wall does to it; usually it ends there.</summary>
    public Action<Collider>? HitWallAction { get; set; }
    Action<Collider> hitWall;

    protected readonly List<EntityBase> mHitList = new();
    readonly List<Collider> mColliders = new();
    readonly Dictionary<GameObject, TriggerData> mTriggerList = new();
    int TriggerTest_TriggerFrame, CurrentFrameCount, mInitFrameCount, mTests;
    protected Vector3 raycastPoint;
    GameObject? mHitWall;
    protected float currentHitRatio = 1;
    protected int mReboundWallCount, mReboundWallMaxCount, mArrowEjectCount, mArrowEjectMaxCount, mThroughCount;
    protected bool bLight45;
    protected int DamageType;

    /// <summary>One that a bullet rests on, or flies through slowly.</summary>
    struct TriggerData
    {
        public float lastintime;
        public int lasttest;
    }

    void TriggerTest(float m_fInterpolation)
    {
        float step = FrameDistance;
        int interval = step > 0 ? (int)(0.1f / step) : 0;
        bExcuteReboundWall = false;
        if (Time.Frame - TriggerTest_TriggerFrame > interval)
        {
            TriggerTest_TriggerFrame = Time.Frame;
            TriggerTest_Base();
        }
        if (!bbMoveEnable || bExcuteReboundWall) return;
        OnUpdate(m_fInterpolation);
        if (bInit) OnBulletTrack();
    }

    /// <summary>Looks for contacts from one step behind to one step ahead.</summary>
    protected void TriggerTest_Base()
    {
        if (CurrentFrameCount == Time.Frame) return;
        float back = mInitFrameCount == 0 ? 0 : FrameDistance;
        mInitFrameCount = 1;
        mTests++;
        Cast(ref back);
        if (hits.Count == 0) return;
        mColliders.Clear();
        Collider? nearest = null;
        float min = float.MaxValue;
        foreach (CastHit hit in hits)
        {
            if (m_Entity && hit.Collider.GameObject == m_Entity.GameObject) continue;
            mColliders.Add(hit.Collider);
            float e = MathF.Abs(hit.Distance - back);
            if (e <= min) (min, nearest, raycastPoint) = (e, hit.Collider, hit.Point);
        }
        CurrentFrameCount = Time.Frame;
        if (!m_Data.bMoreHit)
        {
            if (nearest) TriggerEnter1(nearest);
            return;
        }
        for (int i = 0; i < mColliders.Count && bInit; i++)
            if (mColliders[i] && GetCanHit(mColliders[i].GameObject)) TriggerEnter1(mColliders[i]);
    }

    /// <summary>Whom and what it meets. The wall beside its mark spares nobody.</summary>
    protected virtual int Layers => landing ? LayerManager.GetBullet(LayerManager.BulletLayer.eNone) : m_Data.GetLayer();

    void Cast(ref float back)
    {
        hits.Clear();
        Vector3 p = Transform.Position;
        int layers = Layers;
        if (BallisiicType == 1)
        {
            if (!bbMoveEnable || moveDirection == Vector3.Zero) return;
            back = Math.Clamp(FrameDistance, 0, 0.8f);
            Physics.RayCast(p - Vector3.Normalize(moveDirection) * back, moveDirection, FrameDistance + back, layers, hits);
            return;
        }
        if (!bBoxEnable) return;
        float length = FrameDistance + back, scale = Transform.LocalScale.X;
        if (boxList.Length > 0)
            foreach (BoxCollider box in boxList)
            {
                Physics.BoxCast(Transform.TransformPoint(box.Center - Vector3.UnitZ * back), box.Size * scale / 2, Transform.Rotation, moveDirection, length, layers, one);
                hits.AddRange(one);
            }
        else if (sphereList.Length > 0)
            Physics.SphereCast(p - moveDirection * back, scale * sphereList[0].Radius, moveDirection, length, layers, hits);
        else if (capsuleList.Length > 0)
        {
            Vector3 half = Vector3.UnitY * (capsuleList[0].Height - 1) / 2;
            p -= moveDirection * back;
            Physics.CapsuleCast(p + half, p - half, scale * capsuleList[0].Radius, moveDirection, length, layers, hits);
        }
    }

    /// <summary>A contact counts when it begins, and then once a second as long as no test misses it.</summary>
    bool GetCanHit(GameObject o)
    {
        ref TriggerData seen = ref CollectionsMarshal.GetValueRefOrAddDefault(mTriggerList, o, out bool known);
        if (known && seen.lasttest == mTests) return false;      // another of its boxes
        bool stays = known && seen.lasttest == mTests - 1;
        seen.lasttest = mTests;
        if (!stays) seen.lastintime = Updater.AliveTime;
        else if (Updater.AliveTime - seen.lastintime > 1) seen.lastintime++;
        else return false;
        return true;
    }

    protected void TriggerEnter1(Collider collider)
    {
        GameObject o = collider.GameObject;
        if (o.Layer == LayerManager.Bullet2Map || o.Layer == LayerManager.MapOutWall)
        {
            if (m_Data.bThroughWall) return;
            if (mBulletTransmit.attribute.ReboundWall.Enable) ExcuteReboundWall(collider);
            else MeetWall(collider);
            return;
        }
        if (o.Layer == LayerManager.BulletResist && !m_Data.bThroughEntity && o.GetComponent<EntityParentBase>() is { } shield
            && !(m_Entity && shield.IsSelf(m_Entity))) overDistance();
        if (bInit) TriggerExtra(collider);
    }

    void MeetWall(Collider collider)
    {
        PlayHitWallSound();
        HitWallAction?.Invoke(collider);
    }

    public void PlayHitWallSound() => PlaySound(m_Data.HitWallSoundID);

    public void HitWall(Collider collider)
    {
        if (!bbMoveEnable || m_Data.bCache || BallisiicType == 2) return;
        bbMoveEnable = false;
        ShowDeadEffect();
        OnHitWall();
        DeInitDelay(m_Data.DeadDelay);
    }

    /// <summary>The hit on an entity.</summary>
    protected virtual void TriggerExtra(Collider collider)
    {
        GameObject o = collider.GameObject;
        if (o.Layer != LayerManager.Player && o.Layer != LayerManager.Fly) return;
        EntityBase? entity = GameLogic.Release.Entity.GetEntityByChild(o);
        if (!entity) return;
        if (entity == m_Entity)
        {
            OnHitSelf?.Invoke();
            return;
        }
        if (GameLogic.IsSameTeam(m_Entity, entity) && !(m_Entity && m_Entity.m_EntityData.GetIsDisorder()) || mHitList.Contains(entity)) return;
        bool jumps = mBulletTransmit.attribute.ArrowEject.Enable, through = mBulletTransmit.GetThroughEnemy();
        if (jumps) mHitList.Clear();
        if (!m_Data.bMoreHit) mHitList.Add(entity);
        if (!entity.GetHittedData(this).GetCanHitted())
        {
            if (!m_Data.bThroughEntity && !through) HitHero(entity, null, false);
            return;
        }

        HitStruct hs = mBulletTransmit.GetAttackStruct();
        hs.before_hit = Math.Min((int)(currentHitRatio * hs.before_hit), -1);
        bool plain = m_BulletConf?.GetBool("OnlyDmg", false) ?? false;
        if (!plain) mBulletTransmit.AddDebuffsToTarget(entity);
        GameLogic.SendHit_Damage(plain ? 7 : DamageType, entity, m_Entity, hs.before_hit, hs.type, new HitBulletStruct { bullet = this, weapon = m_Data }, 0, 0);

        bool jumped = jumps && ExcuteArrowEject(entity);
        if (through) currentHitRatio *= mBulletTransmit.mThroughRatio;
        else if (!jumped && --mThroughCount < 0) HitHero(entity, null, false);
        OnHitEvent(entity, bulletAngle);
    }

    public void AddCantHit(EntityBase entity) => mHitList.Add(entity);

    /// <summary>On to another one nearby. False: the bullet has nowhere to go.</summary>
    protected bool ExcuteArrowEject(EntityBase entity)
    {
        if (mArrowEjectCount <= 0 || GameLogic.Release.Entity.FindArrowEject(entity) is not { } next) return false;
        OnArrowEject(next);
        float keeps = GameConfig.GetArrowEject();
        currentHitRatio *= keeps;
        if (mArrowEjectCount == mArrowEjectMaxCount) mSpeed *= keeps;
        mBulletTransmit.ArrowEjectAction(keeps);
        mArrowEjectCount--;
        Transform.Position = entity.position with { Y = Transform.Position.Y };
        SetHeading(AngleTo(next.position));
        return true;
    }

    /// <summary>Off a wall, but not twice in a row off the same one.</summary>
    protected void ExcuteReboundWall(Collider collider)
    {
        if (mHitWall == collider.GameObject) return;
        if (mReboundWallCount <= 0)
        {
            MeetWall(collider);
            return;
        }
        if (bHeroSide) currentHitRatio *= GameConfig.GetReboundHit();
        if (mReboundWallCount == mReboundWallMaxCount) mSpeed *= GameConfig.GetReboundSpeed();
        mReboundWallCount--;
        mHitList.Clear();
        mHitWall = collider.GameObject;
        bulletAngle = Utils.ExcuteReboundWallSkill(bulletAngle, Transform.Position, sphereList.Length > 0 ? sphereList[0] : null, collider);
        if (BallisiicType == 1) Transform.Position = raycastPoint;
        bExcuteReboundWall = true;
        UpdateMoveDirection();
    }

    protected virtual void OnHitEvent(EntityBase entity, float angle)
    {
        HitCreate2(entity, angle);
        HitSputter(entity, angle);
    }

    /// <summary>Two weaker ones to the sides.</summary>
    void HitCreate2(EntityBase entity, float angle)
    {
        const int Side = 3001;
        if (!mBulletTransmit.GetHitCreate2()) return;
        for (int i = 0; i < 2; i++)
        {
            BulletBase bullet = GameLogic.Release.Bullet.Take(Side);
            bullet.Place(entity.position with { Y = 1 }, angle - 90 + i * 180);
            bullet.Init(m_Entity, Side, Side);
            bullet.AddCantHit(entity);
            var transmit = new BulletTransmit(m_Entity, Side, true, 1, 0);
            bullet.SetBulletAttribute(transmit);
            transmit.AddAttackRatio(mBulletTransmit.mHitCreate2Percent);
        }
    }

    /// <summary>Once a flight, a share of the damage for those behind.</summary>
    void HitSputter(EntityBase entity, float angle)
    {
        const int Splash = 10007042;
        float ratio = mBulletTransmit.mHitSputter;
        if (ratio <= 0) return;
        if (GameLogic.PlayEffect(Splash, entity.position) is not { } effect) return;
        effect.Transform.LocalEulerAngles = new(0, angle, 0);
        long hit = MathJix.CeilToInt(ratio * mBulletTransmit.GetAttackStruct().before_hit);
        mBulletTransmit.mHitSputter = 0;
        // a hit may ask for a sector itself
        foreach (EntityBase near in GameLogic.Release.Entity.GetSectorEntities(entity, 5, angle, 90, true).ToArray())
            GameLogic.SendHit_Damage(5, near, m_Entity, hit, HitType.Normal, null, 0, mBulletTransmit.mSkillType);
    }

    /// <summary>Puts it into the room before its flight.</summary>
    internal void Place(Vector3 position, float angle)
    {
        Transform.SetParent(GameNode.m_PoolParent, false);
        Transform.Position = position;
        Transform.EulerAngles = new(0, angle, 0);
        Transform.LocalScale = Vector3.One;
    }
}
