using System;
using System.Collections.Generic;
using Jix.Util;
using TableTool;

/// <summary>The component of every fighting object: hero, monsters, pets, part bodies, towers, and the models of interface scenes.</summary>
public partial class EntityBase : Component
{
    public const string Entity2MapOutWall = "Entity2MapOutWall", Entity2Stone = "Entity2Stone", Entity2Water = "Entity2Water";

    // set on the entity's template
    public string ClassName = "";
    public GameObject? CantHitTarget, HitTarget;

    public int ClassID { get; protected set; }
    public int mSkillLevel { get; protected set; }
    public uint ObjID { get; set; }
    public string HPSliderName { get; set; } = "HPSlider";
    public Character_Char m_Data { get; protected set; }
    public EntityData m_EntityData { get; protected set; }
    public GameObject? child { get; set; }
    public GameObject? arrow { get; set; }
    public AnimatorBase m_AniCtrl { get; protected set; }
    public MoveControl m_MoveCtrl { get; set; }
    public AttackControl m_AttackCtrl { get; set; }
    public WeaponBase? m_Weapon { get; set; }
    public AnimationCtrlBase? mAniCtrlBase => m_AniCtrl?.Ctrl;
    public BodyMask m_Body { get; set; }
    public HitEdit? m_HitEdit { get; protected set; }
    public HpSlider? m_HPSlider { get; set; }
    /// <summary>When the last number rose over it, and at which place.</summary>
    public (float Time, int Place) LastNumber { get; set; }
    public HPChanger? Number { get; set; }
    public EntityHitCtrl mHitCtrl { get; protected set; }
    public ActionBasic mAction { get; } = new();

    /// <summary>The entity's own clock in seconds; stands still while it is dizzy.</summary>
    public float AliveTime { get; set; }

    public bool m_bElite { get; set; }
    public bool m_bShield { get; set; }
    public bool bCall { get; set; }
    public bool bDivide { get; set; }
    public bool IsBaby { get; set; }
    public bool IsSoul { get; set; }
    public bool IsOnLineEntity { get; set; }
    public bool IsOnLineEntityGoods { get; set; }
    public bool IsTombstoneTarget { get; set; }

    /// <summary>The weapon whose attack a sprint deals; 0: none.</summary>
    public int SprintWeaponID { get; set; }
    public GameObject? effectGo { get; set; }
    public Action<int> ShowRefreshBtn { get; set; } = Ignore;
    static void Ignore(int _) { }

    public Action? Event_DeInit, Event_OnAttack;
    public Action<bool>? OnPlayHittedAction, OnMoveEvent, OnDizzy;
    public Action<EntityBase, Vector3>? OnKillAction;
    public Action<EntityBase, Vector3, HitBulletStruct?>? OnHitAction;
    public Action? OnSkillActionEnd, OnWillDead, OnBulletNone, OnFullHP, OnMiss;
    public Action? OnMissAngel, OnMissDemon, OnMissShop, OnInBossRoom, OnCurrentyUpdate;
    public Action<long, long, float, long>? OnChangeHPAction;
    public Action<long, long, long>? OnChangeBulletNumAction;
    public Action<long, long>? OnMaxHpUpdate, OnMaxBulletUpdate;
    public Action<EntityBase>? OnMonsterDeadAction;
    public Action<int>? OnLevelUp, OnBullet;
    public Action<long>? Shield_CountAction, Shield_ValueAction;
    public Action<EntityBase?, long, HitStruct>? OnHitted;
    public Action<long, EntityBase>? OnCrit;
    public Action<EntityBase, long, HitStruct>? OnHitTarget;
    public Action<EntityBase>? OnLight45, OnThunder, OnThunderFire, OnSawtooth, OnBoundary, OnBrokenBullet, OnGodSpear;
    public Action<long>? OnTalentAdd, OnPetFoodAdd, OnSmithStoneAdd, OnStoneMoneyAdd;

    EntityType m_Type;
    RigidBody? _rigid;
    bool showchallenge = true;

    // ---- what the kinds of entities fill in

    public virtual string ModelPath => "Game/Player/player";
    /// <summary>Who this entity belongs to: its summoner, else itself.</summary>
    public virtual EntityBase GetParent() => this;
    protected virtual void StartInit() { }
    protected virtual void OnInitBefore() { }
    /// <summary>On its way into the room: nobody looks for it yet.</summary>
    public bool IsComing { get; protected set; }
    /// <summary>So many seconds are left until it acts.</summary>
    public virtual void Await(float left) { }
    protected virtual void OnInit() { }
    protected virtual void OnDeInit() { }
    protected virtual void OnDeInitLogic() { }
    public virtual void RemoveMove() { }
    protected virtual void OnDeadBefore() { RemoveController<BuffCtrl>(); RemoveMove(); }
    protected virtual void OnCreateModel() { }
    protected virtual void InitCharacter() => m_EntityData.Init(this, ClassID);
    protected virtual void UpdateProcess(float delta) => UpdateBase();
    protected virtual void UpdateFixed(float delta) { }
    protected virtual void OnSetFlying(bool fly) { }
    protected virtual void OnTriggerEnterExtra(Collider other) { }
    protected virtual void OnTriggerExitExtra(Collider other) { }
    protected virtual void CollisionEnterExtra(Collision hit) { }
    protected virtual void CollisionExitExtra(Collision hit) { }
    protected virtual void OnChangeHP(EntityBase? entity, long HP) { }
    protected virtual void OnChangeBullet(EntityBase? entity, long bullet) { }
    protected virtual List<BattleDropData> OnGetGoodList() => new();
    protected virtual bool GetCanPositionBy() => true;
    protected virtual void OnSetPositionBy(Vector3 pos) { }

    public virtual Transform? GetHittedMask()
    {
        SdkManager.Bugly_Report("EntityBase.cs", $"EntityBase {m_Type} don't achieve GetHittedTransform");
        return null;
    }

    /// <summary>The hit points that the boss bar counts for this entity.</summary>
    public virtual long GetBossHP()
    {
        Debug.LogError($"Entity {m_Data.CharID} not achieve [GetBossHP]");
        return 0;
    }

    // ---- identity

    public EntityType Type
    {
        get
        {
            if (m_Type == EntityType.Invalid) SdkManager.Bugly_Report("EntityBase.cs", "EntityType Invalid " + ClassID);
            return m_Type;
        }
    }

    public void SetEntityType(EntityType type) { m_Type = type; UpdateName(); }
    public bool IsBoos => m_Type == EntityType.Boss;
    public bool IsTombstone => m_Data != null && m_Data.ActionAI == "AITombstone";
    public bool IsElite => m_bElite;
    public bool IsShield => m_bShield;
    public void SetElite(bool elite) => m_bElite = elite;
    public void SetShield(bool shield) => m_bShield = shield;
    public EntityState State => m_State;
    protected EntityState m_State;
    public GameObject? Child => child;
    public RigidBody? rigid => _rigid ? _rigid : _rigid = GetComponent<RigidBody>();
    public string _name => Name;

    /// <summary>On the player's side: the hero and everything that belongs to it.</summary>
    public bool IsSelf
    {
        get
        {
            var hero = GameLogic.Release ? GameLogic.Self : null;
            return hero && GetParent() == hero.GetParent();
        }
    }

    public int CallID { get; private set; }
    public Vector3 CallEndPos { get; private set; }
    public void SetCallID(int callid, Vector3 endpos) => (CallID, CallEndPos) = (callid, endpos);

    /// <summary>Every call takes one draw of the battle generator.</summary>
    public void UpdateName()
    {
        string id = m_Data == null ? Name : m_Data.CharID.ToString();
        GameObject.Name = $"Entity_{m_Type}_{id}_{GameLogic.Random(1000, 9999)}";
    }

    public void SetRoomType(RoomGenerateBase.RoomType type) { }
    public void SetEntityDivide(RoomGenerateBase.RoomType type) { }
    public void CurrentHPUpdate() { }

    // ---- creation

    /// <summary>Makes this object the character of that row. Place it and set its flags and owner before, register it afterwards.</summary>
    public void Init(int id, int skill_lv)
    {
        (ClassID, mSkillLevel) = (id, skill_lv);
        var row = LocalModelManager.Instance.Character_Char.GetBeanById(id);
        if (row == null) { Debug.LogWarning($"Character_Char data is null:{id}"); return; }
        m_Data = row;
        UpdateName();
        if (m_Data.Speed == 0 && rigid) rigid.Frozen = true;
        m_Type = (EntityType)m_Data.TypeID;
        UpdateName();
        OnInitBefore();
        m_HitEdit = GetComponent<HitEdit>();
        if (!m_HitEdit) SdkManager.Bugly_Report("EntityBase.cs", ClassName + " dont have HitEdit!!!");
        m_EntityData = new();
        m_AniCtrl = new();
        mHitCtrl = new();
        mHitCtrl.Init(this);
        AddController<EntityLifeCtrl>();
        AddController<BuffCtrl>();
        mAction.Init(false);
        SetPosition(Transform.Position);
        InitCharacter();
        CreateModel();
        OnInit();
        OnInitAfter();
        MissBossHP();
    }

    void CreateModel()
    {
        string model = m_Data.ModelID;
        GameObject? template = null;
        if (GameLogic.Release && this == GameLogic.Self && LocalSave.Instance.Equip_GetCloth() is var cloth && cloth != 0)
        {
            template = Resources.Load<GameObject>("Game/Models/" + cloth);
            if (template) model = cloth.ToString();
        }
        OnResLoaded(template ? template : Resources.Load<GameObject>("Game/Models/" + model), model);
    }

    void OnResLoaded(GameObject? t, string modelID)
    {
        if (!t)
        {
            Debug.LogWarning($"CreateModel Error modelID:{modelID}");
            t = Resources.Load<GameObject>("Game/Models/3001_01");
        }
        child = t!.Instantiate(Transform);
        GameTools.SetParentNormal(child, Transform);
        m_Body = child.GetComponent<BodyMask>()!;
        CreateHP();
        m_AniCtrl.Init(this);
        OnCreateModel();
    }

    void CreateHP()
    {
        if (IsOnLineEntityGoods || GameLogic.EffectGet("Game/UI/" + HPSliderName) is not { } o) return;
        GameTools.SetParentNormal(o, IsOnLineEntity ? GameNode.m_3DRoot : GameNode.m_HP);
        if (IsOnLineEntity) o.Transform.LocalScale = new(GameLogic.WorldText);
        m_HPSlider = o.GetComponent<HpSlider>();
        if (GameLogic.Self && GameLogic.Self.m_HPSlider) GameLogic.Self.m_HPSlider.Transform.SiblingIndex = -1;     // his life lies over all others
    }

    void OnInitAfter()
    {
        m_MoveCtrl?.Start();
        m_AttackCtrl?.Start();
        if (m_HitEdit) m_HitEdit.Init(this);
        if (m_HPSlider) m_HPSlider.Init(this);
        if (m_bShield) SetShieldType();
        if (m_bElite) AddEliteSkills();
        AddInitSkills();
        AliveTime = Updater.AliveTime;
        InitBossHP();
        m_Body.SetEntity(this);
        m_EntityData.InitAfter();
        StartInit();
    }

    void SetShieldType() => m_EntityData.ExcuteAttributes("AddShieldValue", m_EntityData.MaxHP);

    // ---- steps

    /// <summary>First pass of each battle logic frame.</summary>
    public void RecordLastPos() => m_MoveCtrl?.recordLastPos();

    /// <summary>Second pass of each battle logic frame.</summary>
    public void ServerUpdate() { if (!GameLogic.Paused) m_MoveCtrl?.ServerUpdateProcess(); }

    public void RenderUpdate(float m_fInterpolation)
    {
        if (GameLogic.Paused) return;
        UpdateProcess(m_fInterpolation);
        m_MoveCtrl?.RenderUpdate(m_fInterpolation);
    }

    protected override void FixedUpdate() { if (!GameLogic.Paused) UpdateFixed(0.1f); }

    protected override void OnTriggerEnter(Collider other) => OnTriggerEnterExtra(other);
    protected override void OnTriggerExit(Collider other) => OnTriggerExitExtra(other);
    protected override void OnCollisionEnter(Collision hit) => CollisionEnterExtra(hit);
    protected override void OnCollisionExit(Collision hit) => CollisionExitExtra(hit);

    void UpdateBase()
    {
        if (m_EntityData == null) return;
        if (!m_EntityData.IsDizzy()) AliveTime += Updater.delta;
        var run = GameLogic.Hold.BattleData;
        if (run.Challenge_MonsterHide() && GameLogic.Self && !IsSelf)
            ShowChallengeEntity(Vector3.Distance(position, GameLogic.Self.position) <= run.Challenge_MonsterHideRange());
        UpdateDead();
    }

    // ---- boss bar

    /// <summary>A boss of the room, or a piece of one that has split.</summary>
    public bool InBossBar { get; set; }

    /// <summary>A boss right beside the hero: one sees neither him nor the shots that are born there.</summary>
    public bool HidesHero => InBossBar && GameLogic.Self && HidesFrom(position);
    public bool HidesFrom(Vector3 place) => Vector3.Distance(GameLogic.Self!.position, place) < 1.3f + m_Body.Girth;

    public void InitBossHP()
    {
        if (!IsBoos || bDivide || bCall) return;
        InBossBar = true;
        GameLogic.Hold.BattleData.AddBossMaxHP(GetBossHP());
    }

    /// <summary>A boss that never splits has the large bar of the battle window alone.</summary>
    public void MissBossHP()
    {
        if (IsBoos && m_Data.Divide == 0 && mDivideID.Length == 0 && !bDivide) ShowHP(false);
    }

    /// <summary>The count of abnormal states has changed.</summary>
    public void UpdateException()
    {
        if (IsBoos && !bDivide && !bCall) GameLogic.Hold.BattleData.UpdateExceptionNum(m_EntityData.attribute.ExceptionNum());
        else if (m_HPSlider) m_HPSlider.UpdateException();
    }
}
