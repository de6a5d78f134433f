using Jix.Util;

/// <summary>An entity that a script drives, and that another entity may have summoned.</summary>
public class EntityCallBase : EntityBase
{
    EntityBase? m_Parent;
    protected AIBase? m_AIBase;

    public void SetParent(EntityBase entity) => m_Parent = entity;
    public override EntityBase GetParent() => m_Parent ? m_Parent : this;
    public AIBase? GetAI() => m_AIBase;

    protected override void OnCreateModel() => m_AIBase = StartAI(this, m_Data.Behaviour);

    /// <summary>The script of that name, else the general one.</summary>
    public static AIBase StartAI(EntityBase entity, string name)
    {
        var script = Scripts.Create<AIBase>(name) ?? new AIAction();
        script.SetActionInfo(name);
        script.SetEntity(entity);
        script.Init(false);
        return script;
    }

    protected override void OnDeadBefore()
    {
        base.OnDeadBefore();
        SetCollider(false);
        m_AIBase?.DeadBefore();
    }

    public override void RemoveMove() => m_AIBase?.RemoveMove();

    protected override void OnDeInitLogic()
    {
        if (m_Parent is EntityMonsterBase { m_AIBase: { } summoner }) summoner.RemoveCall(new() { entityId = ClassID, deadpos = position });
        m_AIBase?.DeInit();
        m_AIBase = null;
    }
}
