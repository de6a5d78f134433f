using System;
using System.Collections.Generic;
using System.Globalization;

/// <summary>
/// Something in a room that hits what walks into it: an area, a strike, a turning ball. Whoever makes the effect binds it to
/// an owner; then the contacts of its trigger drive it.
/// </summary>
public partial class SkillAloneAttrGoodBase : PauseObject
{
    const int BareAttack = 20;

    object?[]? args;
    Tween? seq;
    SphereCollider? mCollider;

    public EntityBase? m_Entity { get; protected set; }
    public int mSkillLevel { get; private set; } = 1;
    public int mSkillType { get; private set; }
    public int ArgCount => args?.Length ?? 0;

    /// <summary>Only enemies of the owner are hit; else the next but one and the next say who is spared.</summary>
    public bool IsCheckTeam = true, IsCheckBullet, IsFilterPlayer, IsFilterSelf = true;
    /// <summary>Whose attack it deals; 0: its owner's weapon.</summary>
    public int mWeaponID;
    public int mInputDamage { get; private set; }

    public Action<EntityBase?>? OnEnter { get; set; }
    public Action<EntityBase?>? OnExit { get; set; }

    protected virtual void OnInit() { }
    protected virtual void OnDeInit() { }
    protected virtual void TriggerEnter(EntityBase entity) => AttackByArg(entity);
    protected virtual void TriggerExit(EntityBase entity) { }
    protected virtual void TriggerBulletEnter(BulletBase? bullet) { }
    protected virtual void TriggerBulletExit(BulletBase? bullet) { }
    public virtual void OnAutoDestroy() { }

    public void Init(EntityBase? entity, int skill_lv, int skill_type, params object?[] args)
    {
        m_Entity = entity;
        OnEnter = OnExit = null;
        SetDefaultWeapon();
        (mSkillLevel, mSkillType, this.args) = (skill_lv, skill_type, args);
        OnInit();
    }

    public void DeInit()
    {
        KillSequence();
        OnDeInit();
    }

    public void KillSequence()
    {
        seq?.Kill();
        seq = null;
    }

    protected override void OnDestroy() => OnAutoDestroy();

    // ---- bullets show their shapes only while somebody looks out for them

    static int watchers;
    bool watches;
    int ownWeapon;
    public static bool WatchesBullets => watchers > 0;

    void Watch(bool on)
    {
        if (on == watches) return;
        watches = on;
        watchers += on ? 1 : -1;
    }

    protected override void Awake() => ownWeapon = mWeaponID;
    protected override void OnEnable() => Watch(IsCheckBullet);
    protected override void OnDisable()
    {
        Watch(false);
        mWeaponID = ownWeapon;      // a pooled one deals the next owner's damage
    }

    // ---- settings

    public void SetWeapon(int weaponid) => mWeaponID = weaponid;
    public void SetInputDamage(int dmg) => mInputDamage = dmg;
    public void SetCheckTeam(bool check) => IsCheckTeam = check;
    public void SetCheckBullet(bool check)
    {
        IsCheckBullet = check;
        Watch(check && GameObject.ActiveInHierarchy);
    }
    public void SetFilterPlayer(bool filter) => IsFilterPlayer = filter;
    public void SetFilterSelf(bool filter) => IsFilterSelf = filter;
    public void SetSize(float scale) => Transform.LocalScale = new(scale);

    /// <summary>Makes its trigger reach that far.</summary>
    public void SetRadius(float range) => SetSize(GetCollider() is { Radius: > 0 } own ? range / own.Radius : 1);
    public SphereCollider? GetCollider() => mCollider ? mCollider : mCollider = GetComponent<SphereCollider>();

    public void SetDefaultWeapon()
    {
        if (mWeaponID != 0 || !m_Entity) return;
        mWeaponID = m_Entity.m_Weapon?.m_Data?.WeaponID ?? 0;
        if (mWeaponID == 0) mWeaponID = m_Entity.m_Data.WeaponID;
    }

    /// <summary>What its maker handed over; a number of another kind is converted.</summary>
    public T? GetArgs<T>(int idx) => idx >= ArgCount || args![idx] is not { } value ? default
        : value is T fits ? fits : (T)Convert.ChangeType(value, typeof(T), CultureInfo.InvariantCulture);

    // ---- contacts

    protected override void OnTriggerEnter(Collider other) => Touch(other, true);
    protected override void OnTriggerExit(Collider other) => Touch(other, false);

    void Touch(Collider other, bool enter)
    {
        if (!other) return;
        var o = other.GameObject;
        if (o.Layer == LayerManager.Player && GameLogic.Release.Entity.GetEntityByChild(o) is { } entity)
        {
            if (Spared(entity, enter)) return;
            if (IsCheckTeam && m_Entity && GameLogic.IsSameTeam(m_Entity, entity)) return;
            if (enter)
            {
                TriggerEnter(entity);
                OnEnter?.Invoke(entity);
            }
            else
            {
                TriggerExit(entity);
                OnExit?.Invoke(entity);
            }
        }
        if (!IsCheckBullet || o.Layer != LayerManager.Bullet) return;
        var (bullet, above) = (o.GetComponent<BulletBase>(), o.Transform.Parent);
        if (bullet == null && above) bullet = above.GetComponent<BulletBase>();
        if (IsCheckTeam && (bullet == null || bullet.m_Entity == m_Entity)) return;
        if (enter) TriggerBulletEnter(bullet); else TriggerBulletExit(bullet);
    }

    bool Spared(EntityBase entity, bool enter)
    {
        if (IsCheckTeam) return false;
        // leaving is told of everybody but the two themselves, so that what they took in is let go
        bool Is(EntityBase? whom) => whom && (enter ? entity.GetParent() == whom.GetParent() : entity == whom);
        return IsFilterPlayer && Is(GameLogic.Self) || IsFilterSelf && Is(m_Entity);
    }

    // ---- hits

    protected virtual void AttackByArg(EntityBase entity) => Attack(entity, ArgCount > 0 && args![0] != null ? GetArgs<float>(0) : 1);

    protected virtual void Attack(EntityBase entity, float hitratio)
    {
        SetDefaultWeapon();     // it may have been hidden for a moment
        if (!m_Entity)
        {
            AttackAlone(entity, hitratio);
            return;
        }
        EntityData from = m_Entity.m_EntityData;
        long attack = from.GetAttack(m_Entity.SprintWeaponID != 0 ? from.GetSprintAttack() : from.GetWeaponAttack(mWeaponID));
        Send(entity, m_Entity, from.GetDamageType(5), (long)(-attack * hitratio));
    }

    void AttackAlone(EntityBase entity, float hitratio)
    {
        if (mWeaponID == 0)
        {
            Send(entity, entity, 5, -(long)(hitratio * BareAttack));
            return;
        }
        if (TableTool.LocalModelManager.Instance.Weapon_weapon.GetBeanById(mWeaponID) is not { } row) return;
        if (row.Attack > 0) Send(entity, entity, row.DamageType == -1 ? 5 : row.DamageType, -(long)(row.Attack * hitratio));
        if (row.DebuffID > 0) GameLogic.SendBuff(entity, entity, row.DebuffID, mSkillLevel, 0);
    }

    void Send(EntityBase target, EntityBase source, int type, long change) =>
        GameLogic.SendHit_Damage(type, target, source, change, HitType.Normal, null, 0, mSkillType);

    // ---- all that are in the room, by the effect object that holds them

    sealed record EffectClass(SkillAloneAttrGoodBase[] list, bool bGotoRoomDeInit);
    static readonly Dictionary<GameObject, EffectClass> mList = new();

    /// <summary>Binds every hit object of an effect. Unless it ends with the room, it follows its owner to the next.</summary>
    public static SkillAloneAttrGoodBase[]? Add(EntityBase entity, GameObject? o, bool bGotoRoomDeInit, int skill_lv, int skill_type, params object?[] args)
    {
        if (!o) return null;
        bool known = mList.TryGetValue(o, out var held);
        held ??= mList[o] = new(o.GetComponentsInChildren<SkillAloneAttrGoodBase>(), bGotoRoomDeInit);
        foreach (var good in held.list) good.Init(entity, skill_lv, skill_type, args);
        return known ? null : held.list;
    }

    public static bool Remove(GameObject? o)
    {
        if (!o || !mList.TryGetValue(o, out var held)) return false;
        foreach (var good in held.list) if (good) good.DeInit();
        return true;
    }

    public static void InitData() => mList.Clear();

    public static void DeInitData()
    {
        foreach (var o in mList.Keys) GameLogic.EffectCache(o);
        mList.Clear();
    }

    public static void OnGotoNextRoom(RoomGenerateBase.Room room)
    {
        foreach (var (o, held) in mList)
        {
            if (!o) continue;
            if (held.bGotoRoomDeInit)
            {
                Remove(o);
                GameLogic.EffectCache(o);
            }
            else foreach (var good in held.list) if (good) good.OntoNextRoom();
        }
    }

    /// <summary>Hides for a moment, so that it hits anew and drags nothing along.</summary>
    void OntoNextRoom()
    {
        KillSequence();
        GameObject.Active = false;
        seq = new Tween().Wait(0.2f).Call(() => GameObject.Active = true);
        foreach (var shown in GetComponentsInChildren<Effect>()) shown.Clear();
    }
}
