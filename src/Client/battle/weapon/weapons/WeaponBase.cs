using System;
using Jix.Util;
using TableTool;

/// <summary>What an entity attacks with, and the base of the numbered weapons.</summary>
public partial class WeaponBase
{
    // the phases of an attack
    public Action? OnAttackStartStartAction, OnAttackStartEndAction, OnAttackEndStartAction, OnAttackEndEndAction, OnAttackInterruptAction;
    /// <summary>Given to bullets that come back.</summary>
    public Action? OnBulletCache;
    /// <summary>The attack is over, and what it threw is back.</summary>
    public Action? Event_EntityAttack_AttackEnd;

    public Weapon_weapon? m_Data { get; protected set; }
    public EntityBase m_Entity { get; private set; }
    public int BulletID { get; private set; }
    public int ParabolaSize = 1;
    protected EntityBase? Target { get; private set; }
    protected readonly ActionBasic action = new();
    protected readonly SequencePool mSeqPool = new();
    bool bInit, _attack_ani_end, _attackend_actionend = true;
    string warning, prevAttackPrev, prevAttackEnd;
    float slower = 1;

    /// <summary>The weapon of that row: its own script, or that of the pattern it names, or that of its bullet, else the plain one.</summary>
    public static WeaponBase Create(int weaponid)
    {
        string name = "Weapon" + weaponid;
        WeaponBase? weapon = Scripts.Create<WeaponBase>(name);
        if (weapon == null && LocalModelManager.Instance.Weapon_weapon.GetBeanById(weaponid) is { } row)
            weapon = Scripts.Create<WeaponBase>(name = "Weapon" + (row.SpecialAttribute > 0 ? row.SpecialAttribute : row.BulletID));
        Debug.LogFormat("WeaponID:{0},typeName:{1}", weaponid, name);
        return weapon ?? new();
    }

    // ---- what the numbered ones fill in

    protected virtual void OnInit() { }
    protected virtual void OnInstall() { }
    protected virtual void OnUnInstall() { }
    protected virtual void OnBulletCreate(BulletBase bullet) { }
    /// <summary>The shots of one attack.</summary>
    protected virtual void OnAttack() => Volley();
    public virtual void AttackJoyTouchDown() { }
    public virtual void AttackJoyTouchUp() { }

    // ---- in the hand of somebody

    public void Init(EntityBase entity, int weaponid)
    {
        m_Entity = entity;
        m_Data = LocalModelManager.Instance.Weapon_weapon.GetBeanById(weaponid);
        if (m_Data != null) BulletID = m_Data.BulletID;
        else if (weaponid != 0) Debug.LogError("weapon_id,not find :" + weaponid);
        OnInit();
        Install();
    }

    public void Install()
    {
        if (bInit) return;
        bInit = true;
        m_Entity.WeaponHandUpdate();
        AnimatorBase ani = m_Entity.m_AniCtrl;
        (warning, prevAttackPrev, prevAttackEnd) = (ani.GetString("yujing"), ani.GetString("AttackPrev"), ani.GetString("AttackEnd"));
        if (m_Data is { } row)
        {
            ani.SetString("yujing", row.WarningString);
            ani.SetString("AttackPrev", row.AttackPrevString);
            ani.SetString("AttackEnd", row.AttackEndString);
            ani.SetString("Idle", row.IdleString);
            if (!string.IsNullOrEmpty(row.IdleString)) ani.SendEvent("Idle", true, true);
            ani.SetString("Run", row.RunString);
            ani.SetString("Reload", row.ReloadString);
            ani.SetString("Reload2", row.ReloadString2);
            if (row.AttackSpeed > 0) ani.Ctrl?.InitWeaponSpeed(row.AttackSpeed);
        }
        OnAttackEndEndAction += OnAttackEnd;
        action.Init(false);
        OnInstall();
    }

    /// <summary>Shots still to come are dropped; those in the air fly on.</summary>
    public void UnInstall()
    {
        mSeqPool.Clear();
        if (!bInit) return;
        bInit = false;
        if (m_Entity)
        {
            AnimatorBase ani = m_Entity.m_AniCtrl;
            ani.SetString("yujing", warning);
            ani.SetString("AttackPrev", prevAttackPrev);
            ani.SetString("AttackEnd", prevAttackEnd);
            if (m_Data is { AttackSpeed: > 0 }) ani.Ctrl?.InitWeaponSpeed(1 / m_Data.AttackSpeed);
            ani.Ctrl?.UpdateWindUp(1 / slower);
            slower = 1;
        }
        action.DeInit();
        OnUnInstall();
    }

    /// <summary>For OnInstall: this wind-up takes at least so long.</summary>
    protected void WindUp(float seconds)
    {
        float share = m_Entity.m_AniCtrl.GetAnimationTime("AttackPrev") / seconds;
        if (share < 1) m_Entity.mAniCtrlBase?.UpdateWindUp(slower = share);
    }

    public void SetTarget(EntityBase? entity) => Target = entity;

    /// <summary>The weapon of a flyer is drawn over the stones.</summary>
    public void SetFlying(bool fly)
    {
        var model = m_Entity && m_Entity.m_WeaponHand ? m_Entity.m_WeaponHand.GetComponentInChildren<Renderer>() : null;
        if (model) model.SortingOrder = fly ? 999 : 0;
    }

    public static Transform? GetWeaponNode(BodyMask? body, int weaponnode)
    {
        if (!body) return null;
        GameObject? hand = weaponnode == 1 ? body.RightWeapon : body.LeftWeapon;
        return hand ? hand.Transform : null;
    }

    // ---- the end of an attack

    /// <summary>Who has no weapon row has only its body.</summary>
    public void Attack(params object[] args) { if (m_Data != null) OnAttack(); }

    void OnAttackEnd()
    {
        _attack_ani_end = true;
        if (_attackend_actionend) Event2EntityAttack();
    }

    /// <summary>False while something that was thrown is still to come back.</summary>
    public bool bAttackEndActionEnd
    {
        get => _attackend_actionend;
        set
        {
            bool ends = value && !_attackend_actionend;
            _attackend_actionend = value;
            if (ends) Event2EntityAttack();
        }
    }

    public void Event2EntityAttack() { if (_attack_ani_end) Event_EntityAttack_AttackEnd?.Invoke(); }
}
