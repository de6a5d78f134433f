/// <summary>An entity that a script drives, and that another entity may have summoned.</summary>
public class EntityCallBase : EntityBase
{
    EntityBase? m_Parent;
    protected AIBase? m_AIBase;

    public void SetParent(EntityBase entity) => m_Parent = entity;
    public override EntityBase GetParent() => m_Parent ? m_Parent! : this;
    public AIBase? GetAI() => m_AIBase;

    /// <summary>Chooses the script: the one its row names, else the one with its number.</summary>
    protected override void OnCreateModel()
    {
        string name = m_Data.ActionAI ?? "";
        m_AIBase = AIBase.Create(name.Length == 0 ? "AI" + ClassID : name);
        if (m_AIBase == null && name.Length > 0)
        {
            m_AIBase = AIBase.Create("AIAction");
            m_AIBase?.SetActionInfo(name);
        }
        if (m_AIBase == null) return;
        m_AIBase.SetEntity(this);
        m_AIBase.Init(false);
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
