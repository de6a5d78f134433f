using System;
using TableTool;

/// <summary>What an entity attacks with, and the base of the numbered weapons.</summary>
public partial class WeaponBase
{
    public Weapon_weapon? m_Data { get; protected set; }
    // the phases of an attack
    public Action? OnAttackStartStartAction, OnAttackStartEndAction, OnAttackEndStartAction, OnAttackEndEndAction, OnAttackInterruptAction;

    /// <summary>The weapon of that row: its own script, or that of its bullet, else the plain one.</summary>
    public static WeaponBase Create(int weaponid) => Later(new WeaponBase());


    public void Init(EntityBase entity, int weaponid) => Later();
    public void UnInstall() => Later();
    public void Attack(params object[] args) => Later();
    public void SetTarget(EntityBase? entity) => Later();
    public void SetFlying(bool fly) => Later();
    public virtual void AttackJoyTouchDown() { }
    public virtual void AttackJoyTouchUp() { }
    public static Transform? GetWeaponNode(BodyMask? body, int weaponnode) => Later<Transform?>(null);
}
