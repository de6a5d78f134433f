using System;
using TableTool;

/// <summary>Every bullet, and the base of the numbered ones.</summary>
public partial class BulletBase : PauseObject
{
    public Weapon_weapon m_Data { get; protected set; }
    public EntityBase? m_Entity { get; protected set; }
    public BulletTransmit mBulletTransmit { get; protected set; }
    public float[] GetBuffArgs() => OnGetBuffArg();
    protected virtual float[] OnGetBuffArg() => [];
    public bool GetLight45() => Later(false);
    public void SetTarget(EntityBase? entity, int size = 1) => Later();
}
