using System;
using System.Collections.Generic;
using Jix.Util;
using TableTool;

/// <summary>Something in an effect that hits what enters it.</summary>
public partial class SkillAloneAttrGoodBase : Component
{
    // set on the template
    public bool IsCheckTeam = true, IsCheckBullet, IsFilterPlayer, IsFilterSelf = true;
    public int mWeaponID;

    public EntityBase? m_Entity { get; protected set; }
    /// <summary>0 is the share of the owner's attack; the rest is each one's own.</summary>
    protected object[] args { get; private set; } = [];
    protected int mSkillLevel = 1, mSkillType;
    public Action<EntityBase?>? OnEnter, OnExit;
    Tween? seq;
    SphereCollider? mCollider;
    Renderer[]? looks;

    // ---- what the kinds fill in

    protected virtual void OnInit() { }
    protected virtual void OnDeInit() { }
    protected virtual void TriggerEnter(EntityBase entity) => AttackByArg(entity);
    protected virtual void TriggerExit(EntityBase entity) { }
    protected virtual void TriggerBulletEnter(BulletBase? bullet) { }
    protected virtual void TriggerBulletExit(BulletBase? bullet) { }
    protected virtual void OnAutoDestroy() { }

    // ---- owner and settings

    public void Init(EntityBase? entity, int skill_lv, int skill_type, params object[] args)
    {
        m_Entity = entity;
        SetDefaultWeapon();
        (mSkillLevel, mSkillType, this.args) = (skill_lv, skill_type, args);
        foreach (Renderer look in looks ??= GameObject.GetComponentsInChildren<Renderer>())
            if (look.SortingLayer != "Default") look.SortingLayer = "Hit";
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

    /// <summary>Hits are as strong as the owner's weapon unless told otherwise.</summary>
    public void SetDefaultWeapon()
    {
        if (mWeaponID != 0 || !m_Entity) return;
        mWeaponID = m_Entity!.m_Weapon?.m_Data?.WeaponID ?? 0;
        if (mWeaponID == 0) mWeaponID = m_Entity.m_Data.WeaponID;
    }

    public void SetWeapon(int weaponid) => mWeaponID = weaponid;
    public void SetCheckTeam(bool check) => IsCheckTeam = check;
    public void SetFilterPlayer(bool filter) => IsFilterPlayer = filter;
    public void SetFilterSelf(bool filter) => IsFilterSelf = filter;
    public SphereCollider? GetCollider() => mCollider ? mCollider : mCollider = GetComponent<SphereCollider>();
    public void SetSize(float scale) => Transform.LocalScale = new(scale);
    /// <summary>In the room's units.</summary>
    public void SetRadius(float range) => SetSize(GetCollider() is { } sphere ? range / sphere.Radius : 1);
    public void OnEnterAction(EntityBase? entity) => OnEnter?.Invoke(entity);
    public void OnExitAction(EntityBase? entity) => OnExit?.Invoke(entity);

    /// <summary>The argument as that type; what is missing reads as nothing.</summary>
    public T GetArgs<T>(int idx) => idx < args.Length && args[idx] != null
        ? args[idx] is T value ? value : (T)Convert.ChangeType(args[idx], typeof(T), System.Globalization.CultureInfo.InvariantCulture) : default!;

    // ---- bullets are seen only while somebody looks out for them

    static int watchers;
    bool watches;
    public static bool WatchesBullets => watchers > 0;
    public void SetCheckBullet(bool check)
    {
        IsCheckBullet = check;
        Watch(check && GameObject.ActiveInHierarchy);
    }

    void Watch(bool on)
    {
        if (on == watches) return;
        watches = on;
        watchers += on ? 1 : -1;
    }

    protected override void OnEnable() => Watch(IsCheckBullet);
    protected override void OnDisable() => Watch(false);
    protected override void OnDestroy() => OnAutoDestroy();

    // ---- what comes and goes

    protected override void OnTriggerEnter(Collider other)
    {
        GameObject o = other.GameObject;
        if (o.Layer == LayerManager.Player && GameLogic.Release.Entity.GetEntityByChild(o) is { } entity)
        {
            if (!IsCheckTeam && (IsFilterPlayer && Same(entity, GameLogic.Self) || IsFilterSelf && Same(entity, m_Entity))) return;
            if (!IsCheckTeam || !GameLogic.IsSameTeam(entity, m_Entity))
            {
                TriggerEnter(entity);
                OnEnterAction(entity);
            }
        }
        if (BulletOf(o, out BulletBase? bullet)) TriggerBulletEnter(bullet);
    }

    /// <summary>Pets pass the filters here, unlike when they come.</summary>
    protected override void OnTriggerExit(Collider other)
    {
        GameObject o = other.GameObject;
        if (o.Layer == LayerManager.Player && GameLogic.Release.Entity.GetEntityByChild(o) is { } entity)
        {
            if (!IsCheckTeam && (IsFilterPlayer && entity == GameLogic.Self || IsFilterSelf && entity == m_Entity)) return;
            if (!IsCheckTeam || !GameLogic.IsSameTeam(entity, m_Entity))
            {
                TriggerExit(entity);
                OnExitAction(entity);
            }
        }
        if (BulletOf(o, out BulletBase? bullet)) TriggerBulletExit(bullet);
    }

    static bool Same(EntityBase entity, EntityBase? other) => other && entity.GetParent() == other!.GetParent();

    bool BulletOf(GameObject o, out BulletBase? bullet)
    {
        bullet = null;
        if (!IsCheckBullet || o.Layer != LayerManager.Bullet) return false;
        Transform? above = o.Transform.Parent;
        bullet = o.GetComponent<BulletBase>() ?? (above ? above!.GetComponent<BulletBase>() : null);
        return !IsCheckTeam || bullet && bullet!.m_Entity != m_Entity;
    }

    // ---- hits

    protected virtual void AttackByArg(EntityBase entity) => Attack(entity, args is [{ }, ..] ? GetArgs<float>(0) : 1);

    protected virtual void Attack(EntityBase entity, float hitratio)
    {
        const int Skill = 5, Bare = 20;
        SetDefaultWeapon();
        if (m_Entity)
        {
            EntityData data = m_Entity!.m_EntityData;
            int attack = mWeaponID == 0 ? Bare : data.GetWeaponAttack(mWeaponID), type = mWeaponID == 0 ? Skill : data.GetDamageType(Skill);
            if (m_Entity.SprintWeaponID != 0) (attack, type) = (data.GetSprintAttack(), data.GetDamageType(type));
            GameLogic.SendHit_Damage(type, entity, m_Entity, (long)(-data.GetAttack(attack) * hitratio), HitType.Normal, null, 0, mSkillType);
            return;
        }
        // nobody's: the one that is struck counts as the source
        if (mWeaponID == 0)
        {
            GameLogic.SendHit_Damage(Skill, entity, entity, -(long)(Bare * hitratio), HitType.Normal, null, 0, mSkillType);
            return;
        }
        if (LocalModelManager.Instance.Weapon_weapon.GetBeanById(mWeaponID) is not { } row) return;
        if (row.Attack > 0)
            GameLogic.SendHit_Damage(row.DamageType == -1 ? Skill : row.DamageType, entity, entity, -(long)(row.Attack * hitratio), HitType.Normal, null, 0, mSkillType);
        if (row.DebuffID != 0) GameLogic.SendBuff(entity, entity, row.DebuffID, mSkillLevel, 0);
    }

    // ---- those that a skill has placed

    sealed record EffectClass(SkillAloneAttrGoodBase[] list, bool bGotoRoomDeInit);
    static readonly Dictionary<GameObject, EffectClass> mList = new();

    /// <summary>Binds every hit object of an effect. With the flag a change of rooms ends it; else it only blinks.</summary>
    public static SkillAloneAttrGoodBase[]? Add(EntityBase? entity, GameObject? o, bool bGotoRoomDeInit, int skill_lv, int skill_type, params object[] args)
    {
        if (!o) return null;
        bool known = mList.TryGetValue(o!, out EffectClass? found);
        if (!known) mList[o!] = found = new(o!.GetComponentsInChildren<SkillAloneAttrGoodBase>(), bGotoRoomDeInit);
        foreach (SkillAloneAttrGoodBase good in found!.list) good.Init(entity, skill_lv, skill_type, args);
        return known ? null : found.list;
    }

    public static bool Remove(GameObject? o)
    {
        if (o is null || !mList.TryGetValue(o, out EffectClass? found)) return false;
        foreach (SkillAloneAttrGoodBase good in found.list) if (good) good.DeInit();
        return true;
    }

    public static void OnGotoNextRoom(RoomGenerateBase.Room room)
    {
        foreach (var (o, found) in mList)
        {
            if (!o) mList.Remove(o);
            else if (!found.bGotoRoomDeInit)
                foreach (SkillAloneAttrGoodBase good in found.list) good.OntoNextRoom(room);
            else
            {
                Remove(o);
                GameLogic.EffectCache(o);
            }
        }
    }

    /// <summary>Gone for a moment, so that it enters everybody anew.</summary>
    public void OntoNextRoom(RoomGenerateBase.Room room)
    {
        KillSequence();
        GameObject.Active = false;
        seq = new Tween().Wait(0.2f).Call(() => { if (this) GameObject.Active = true; });
    }

    public static void InitData() => mList.Clear();

    public static void DeInitData()
    {
        foreach (GameObject o in mList.Keys) if (o) GameLogic.EffectCache(o);
        mList.Clear();
    }
}
