using System;
using TableTool;

/// <summary>What an entity attacks with, and the base of the numbered weapons.</summary>
public partial class WeaponBase
{
    public Weapon_weapon? m_Data { get; protected set; }
    public Action? OnAttackStartEndAction;

    public void Init(EntityBase entity, int weaponid) => Later();
    public void UnInstall() => Later();
    public void Attack(params object[] args) => Later();
    public void SetTarget(EntityBase? entity) => Later();
    public void SetFlying(bool fly) => Later();
    public virtual void AttackJoyTouchDown() { }
    public virtual void AttackJoyTouchUp() { }
    public static Transform? GetWeaponNode(BodyMask? body, int weaponnode) => Later<Transform?>(null);
}
