using System.Collections.Generic;

/// <summary>Receives an entity's battle commands and, when it asks for it, a step every frame.</summary>
public abstract class EntityCtrlBase
{
    public readonly List<EBattleAction> mActionsList = new();
    public EntityBase m_Entity { get; private set; }
    public bool UseUpdate { get; private set; }
    public void SetUseUpdate() => UseUpdate = true;
    public void SetEntity(EntityBase entity) => m_Entity = entity;

    /// <summary>Names the commands it handles; the owner is not set yet.</summary>
    public virtual void OnStart(List<EBattleAction> actIds) { }
    public virtual void OnRemove() { }
    public abstract void ExcuteCommend(EBattleAction id, object action);
    public virtual void OnUpdate(float delta) { }
}
