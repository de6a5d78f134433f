using System;
using System.Collections.Generic;
using ClientLogic;
using ClientLogic.Common.ConfigBase;
using Jix.Util;
using TableTool;

/// <summary>Every bullet, and the base of the numbered ones. An object flies many times; Init begins a flight.</summary>
public partial class BulletBase : PauseObject
{
    public const float g = 9.8f;
    const float Low = .62f;
    static readonly Weapon_weapon Nothing = new();

    /// <summary>The bullet has left the air.</summary>
    public Action? OnBulletCache;
    /// <summary>It has touched who shot it.</summary>
    public Action? OnHitSelf;

    public int BulletID { get; private set; }
    public int WeaponID { get; private set; }
    public Weapon_weapon m_Data { get; private set; } = Nothing;
    protected RowData? m_BulletConf { get; private set; }
    public EntityBase? m_Entity { get; set; }
    public BulletTransmit mBulletTransmit { get; private set; }
    public bool bInit { get; private set; }
    public int bulletids { get; set; }

    protected BoxCollider[] boxList = [];
    protected SphereCollider[] sphereList = [];
    protected CapsuleCollider[] capsuleList = [];
    protected bool bBoxEnable = true;
    bool shapesOn;

    protected readonly SequencePool mSeqPool = new();
    protected float[]? mArgs;
    protected EntityBase? Target { get; private set; }
    ActionBasic? steps;
    float endTime, deadTime;
    public bool bHeroSide { get; private set; }

    /// <summary>The pool it came from, and under which number.</summary>
    internal BulletManager? Home;
    internal int HomeID;

    // ---- what the numbered ones fill in

    /// <summary>It can only hit where it comes down.</summary>
    protected virtual bool bFlyCantHit => false;
    /// <summary>It flies faster up and down the room, as the cells are longer there.</summary>
    protected virtual bool bZScale => false;
    protected virtual void AwakeInit() { }
    protected virtual void OnInit() { }
    protected virtual void OnSetBulletAttribute() { }
    protected virtual void OnSetArgs() { }
    protected virtual void OnOverDistance() { }
    protected virtual void OnHitHero(EntityBase? entity) { }
    protected virtual void OnHitWall() { }
    protected virtual void OnArrowEject(EntityBase next) { }
    protected virtual void OnThroughTrailShow(bool show) { }
    protected virtual float[] OnGetBuffArg() => [];

    public float[] GetBuffArgs() => OnGetBuffArg();
    public bool GetLight45() => bLight45;
    public bool GetInit() => bInit;
    public EntityBase? GetEntity() => m_Entity;

    // ---- a flight begins

    protected override void OnAwake()
    {
        boxList = GameObject.GetComponents<BoxCollider>();
        sphereList = GameObject.GetComponents<SphereCollider>();
        capsuleList = GameObject.GetComponents<CapsuleCollider>();
        HitWallAction = hitWall = HitWall;
        ShowShapes(false);
        AwakeInit();
    }

    /// <summary>Place and turn the object before: its yaw becomes the heading.</summary>
    public void Init(EntityBase? entity, int weapon_id, int BulletID)
    {
        (this.BulletID, WeaponID) = (BulletID, weapon_id);
        Weapon_weapon? row = LocalModelManager.Instance.Weapon_weapon.GetBeanById(weapon_id);
        if (row == null) Debug.LogWarning("there is no weapon " + weapon_id);
        m_Data = row ?? Nothing;
        m_BulletConf = LogicClientConfig.Instance.GetRow("Bullet", BulletID);
        BallisiicType = m_Data.Ballistic;
        DamageType = m_Data.DamageType == -1 ? 1 : m_Data.DamageType;
        if (m_BulletConf?.GetInt("Ballistic", -1) is { } kind and not -1) BallisiicType = kind;
        Init_Model();
        GameLogic.Release.Bullet.AddWidget(this);
        bulletids = GameLogic.GetBulletID();

        HitWallAction = hitWall;
        TriggerTest_TriggerFrame = mInitFrameCount = mTests = 0;
        mTriggerList.Clear();
        mHitList.Clear();
        endTime = m_Data.AliveTime > 0 && m_Data.bCache ? Updater.AliveTime + m_Data.AliveTime / 1000f : float.MaxValue;
        deadTime = float.MaxValue;
        bInit = true;
        bShowDeadEffect = bGetTrackTarget = false;
        (currentHitRatio, bulletscale, BoundarySpeedRatio, mSpeedRatio) = (1, 1, 1, 1);
        m_Entity = entity;
        bHeroSide = GameLogic.IsSameTeam(entity, GameLogic.Self);
        Target = mTrackTarget = null;
        mTargetTargetStage = mTrackTargetCurveSpeed = 0;
        Parabola_position = PosEndPostion = Vector3.Zero;
        CurrentDistance = 0;
        PosFromStart2Target = 5;
        bbMoveEnable = true;
        BoxEnable(!bFlyCantHit && !IsMarked);
        mSpeed = m_Data.Speed * (entity ? entity.m_EntityData.BulletSpeed : 1);
        ShadowShow(true);
        mDistance = m_Data.Distance;
        mEulerAngles = Transform.EulerAngles;
        bulletAngle = mEulerAngles.Y;
        UpdateMoveDirection();
        // all that hurts the hero flies at one height, low enough to be seen where it hits
        if (!bHeroSide && BallisiicType == 0 && m_Data.Speed > 1 && Transform.Position is { Y: > Low and <= 1 } high) Transform.Position = high with { Y = Low };
        OrgStartPosition = Transform.Position;
        StartPosition = OrgStartPosition with { Y = 0 };
        StartPositionY = OrgStartPosition.Y;
        if (m_Data.CreateSoundID > 0) SoundManager.PlayAtPos(m_Data.CreateSoundID, OrgStartPosition);
        if (BallisiicType is 2 or 4)
            Parabola_Curve = CurveOf(m_BulletConf?.GetInt("CurveID", -1) is { } id and not -1 ? id : 100002);
        if (BallisiicType == 3) Horizontal_Curve = CurveOf(100003);
        CreateBulletEffect();
        OnInit();
    }

    protected static Curve CurveOf(int id) => LocalModelManager.Instance.Curve_curve.GetCurve(id);

    /// <summary>Takes over what the shooter gave along.</summary>
    public virtual void SetBulletAttribute(BulletTransmit transmit)
    {
        if (mBulletTransmit != transmit)
        {
            mBulletTransmit?.Release();
            mBulletTransmit = transmit.Use();
        }
        foreach (string text in m_Data.Attributes ?? []) transmit.attribute.Excute(text);
        TrailShow(true);
        ShowStrength();
        UpdateBulletAttribute();
        OnSetBulletAttribute();
    }

    /// <summary>Draws how often the bullet rebounds and jumps on.</summary>
    public void UpdateBulletAttribute()
    {
        mReboundWallCount = mReboundWallMaxCount = mBulletTransmit.attribute.ReboundWall.Value;
        mArrowEjectCount = mArrowEjectMaxCount = mBulletTransmit.attribute.ArrowEject.Value;
        mThroughCount = mBulletTransmit.mThroughCount;
    }

    public void SetArgs(params float[] args)
    {
        mArgs = args;
        OnSetArgs();
    }

    /// <summary>Aims at a free place at most size cells from the entity.</summary>
    public virtual void SetTarget(EntityBase? entity, int size = 1)
    {
        if (entity)
        {
            Target = entity;
            MapCreator map = GameLogic.Release.MapCreatorCtrl;
            List<Vector2Int> free = map.GetRoundEmpty(entity.position, size);
            TargetPosition = free.Count > 0 ? map.GetWorldPosition(free[GameLogic.Random(0, free.Count)]) : entity.position;
            PosFromStart2Target = MathF.Max(Vector3.Distance(StartPosition, TargetPosition), 0.01f);
        }
    }

    // ---- shapes

    /// <summary>Whether it can hit. Its colliders only tell the shape; others see them while somebody looks out for bullets.</summary>
    public virtual void BoxEnable(bool enable)
    {
        bBoxEnable = enable;
        ShowShapes(enable && SkillAloneAttrGoodBase.WatchesBullets);
    }

    void ShowShapes(bool on)
    {
        shapesOn = on;
        foreach (BoxCollider shape in boxList) shape.Enabled = on;
        foreach (SphereCollider shape in sphereList) shape.Enabled = on;
        foreach (CapsuleCollider shape in capsuleList) shape.Enabled = on;
    }

    public void SetRadius(float radius)
    {
        foreach (SphereCollider shape in sphereList) shape.Radius = radius;
        foreach (CapsuleCollider shape in capsuleList) shape.Radius = radius;
    }

    /// <summary>Hits for one moment, that many seconds from now.</summary>
    public void SetBoxEnableOnce(float starttime)
    {
        BoxEnable(false);
        mSeqPool.Get().Wait(starttime).Call(() => BoxEnable(true)).Wait(0.03f).Call(() => BoxEnable(false));
    }

    // ---- steps

    protected override void UpdateProcess(float m_fInterpolation)
    {
        if (!bInit) return;
        float now = Updater.AliveTime;
        if (now >= deadTime)
        {
            DeInit();
            return;
        }
        if (catapult_alpha > 0)
        {
            OnCatapult(Updater.delta);
            return;
        }
        ShowNear();
        if (!bHeroSide) mSpeedRatio = BoundarySpeedRatio != 1 || !GameLogic.Self ? BoundarySpeedRatio : GameLogic.Self.m_EntityData.GetBulletSpeedRatio(this);
        UpdateScale();
        if (bBoxEnable && SkillAloneAttrGoodBase.WatchesBullets != shapesOn) ShowShapes(!shapesOn);
        TriggerTest(m_fInterpolation);
        ShadowDeal();
        RotateDeal();
        if (!bInit) return;
        Vector3 at = Transform.Position;
        if ((MathF.Abs(at.X) > 30 || MathF.Abs(at.Z) > 30) && GameLogic.Release.Game.RoomState == RoomState.Runing) overDistance();
        else if (now >= endTime)
        {
            endTime = float.MaxValue;
            overDistance();
        }
    }

    /// <summary>In rooms that hide monsters their bullets show near the hero only.</summary>
    void ShowNear()
    {
        BattleModuleData run = GameLogic.Hold.BattleData;
        if (!run.Challenge_MonsterHide() || bHeroSide || !GameLogic.Self) return;
        bool near = Vector3.Distance(Transform.Position with { Y = 0 }, GameLogic.Self.position) <= run.Challenge_MonsterHideRange();
        if (near == bShowBullet) return;
        bShowBullet = near;
        for (int i = 0; i < Transform.ChildCount; i++)
            GameUtility.ChangeChildLayer(Transform.GetChild(i), near ? LayerManager.Bullet : LayerManager.Hide);
    }

    /// <summary>With that skill a bullet is large at the muzzle, and strikes as much harder.</summary>
    void UpdateScale()
    {
        if (CurrentDistance > 7 || !m_Entity || !m_Entity.m_EntityData.GetBulletScale()) return;
        float scale = CurrentDistance <= 5 ? 1 + 0.5f * (5 - CurrentDistance) / 5 : 1;
        mBulletTransmit.attackratio *= scale / bulletscale;
        bulletscale = scale;
        Transform.LocalScale = new(scale);
    }

    // ---- a flight ends

    /// <summary>The end of the way, or of the time.</summary>
    public virtual void overDistance()
    {
        PlaySound(m_Data.DeadSoundID);
        OnOverDistance();
        ShowDeadEffect();
        HitHero(null, null, true);
    }

    protected void PlaySound(int id) { if (id != 0) SoundManager.PlayAtPos(id, Transform.Position); }

    public void ShowDeadEffect()
    {
        if (bShowDeadEffect) return;
        bShowDeadEffect = true;
        OnDeadEffect(m_Data.DeadEffectID <= 0 ? null : Show(m_Data.DeadEffectID));
    }

    /// <summary>What lies on the ground afterwards may hurt too.</summary>
    protected virtual void OnDeadEffect(GameObject? effect)
    {
        var good = effect ? effect.GetComponentInChildren<SkillAloneAttrGoodBase>() : null;
        if (good) good.Init(m_Entity, mBulletTransmit.mSkillLevel, mBulletTransmit.mSkillType, mBulletTransmit.mHitratio);
    }

    /// <summary>Stops the bullet, unless it goes through whom it has hit.</summary>
    public void HitHero(EntityBase? entity, Collider? collider, bool is_overdist)
    {
        OnHitHero(entity);
        if (entity)
        {
            if (m_Entity) entity.AddHatredTarget(m_Entity);
            if (entity.GetKetNode(m_Data.DeadNode) is { } node)
            {
                Transform.SetParent(node, false);
                Transform.LocalPosition = Vector3.Zero;
            }
            if (m_Data.bThroughEntity) return;
        }
        Stop();
        DeInitDelay(is_overdist ? 0 : m_Data.DeadDelay);
    }

    void Stop()
    {
        BoxEnable(false);
        bbMoveEnable = false;
        TrailShow(false);
        ShadowShow(false);
    }

    /// <summary>Goes after that many milliseconds.</summary>
    public void DeInitDelay(int deaddelay)
    {
        TrailShow(false);
        if (deaddelay > 0) deadTime = Updater.AliveTime + deaddelay / 1000f;
        else DeInit();
    }

    public void DeInit()
    {
        if (!bInit) return;
        OnFlown();
        GameLogic.Release.Bullet.RemoveWidget(this);
        bInit = false;
        Cache();
    }

    /// <summary>Back to its pool, also in the middle of a flight.</summary>
    public virtual void Cache()
    {
        if (!this) return;
        bInit = false;
        DeInitData();
        CacheTrail();
        if (Home != null) Home.Cache(HomeID, GameObject);
        else GameObject.Destroy();
    }

    public void DeInitData()
    {
        mLastBullet = null;
        GameLogic.EffectCache(landing);
        landing = null;
        mBulletLine?.DeInit();
        mBulletLine = null;
        mHitWall = null;
        catapult_alpha = 0;
        OnDeInit();
        steps?.DeInit();
        steps = null;
        Stop();
    }

    /// <summary>The flight is over, by whatever: nothing when the room is left meanwhile.</summary>
    protected virtual void OnFlown() { }

    protected virtual void OnDeInit()
    {
        KillSequence();
        OnBulletCache?.Invoke();
        OnBulletCache = null;       // the next flight may be another weapon's
    }

    public void KillSequence() => mSeqPool.Clear();

    /// <summary>Timed steps that end with the flight.</summary>
    protected ActionBasic action
    {
        get
        {
            if (steps == null) (steps = new()).Init(false);
            return steps;
        }
    }
}
