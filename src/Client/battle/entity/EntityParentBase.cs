using System;

/// <summary>Marks an object as belonging to an entity: its own bullets pass a shield that others' do not.</summary>
public class EntityParentBase : Component
{
    EntityBase? m_Entity;
    public void SetEntityParent(EntityBase entity) => m_Entity = entity;
    public EntityBase? GetEntityParent() => m_Entity ? m_Entity : null;
    public bool IsSelf(EntityBase entity) => m_Entity && m_Entity == entity;
}

/// <summary>Tells a movement that bounces what it has run into.</summary>
public sealed class EntityMove1007Ctrl : Component
{
    public Action<Collision>? CollisionEnterAction;
    protected override void OnCollisionEnter(Collision hit) => CollisionEnterAction?.Invoke(hit);
}

/// <summary>Sits on a body and knows its entity.</summary>
public sealed class HeroTalvexControl : Component
{
    public EntityBase? m_Entity { get; private set; }
    public void Init(EntityBase entity) => m_Entity = entity;
}
