using System;
using TableTool;

/// <summary>What an entity attacks with, and the base of the numbered weapons.</summary>
public partial class WeaponBase
{
    public Weapon_weapon? m_Data { get; protected set; }
    // the wind-up's start and end, the release's start and end, and a run that cuts them short
    public Action? OnAttackStartStartAction, OnAttackStartEndAction, OnAttackEndStartAction, OnAttackEndEndAction, OnAttackInterruptAction;

    /// <summary>The script "Weapon" + id, else the one of its bullet, else the plain weapon.</summary>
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
