/// <summary>Steps on the entity's own clock: they stand still while it is dizzy.</summary>
public class ActionBattle : ActionBasic
{
    protected EntityBase m_Entity;

    public void Init(EntityBase entity)
    {
        m_Entity = entity;
        Init(false);
    }

    public new void AddActionWait(float seconds) => AddAction(new EntityWait { waitTime = seconds, m_Entity = m_Entity });

    public new void AddActionWaitDelegate(float seconds, System.Action callback)
    {
        AddActionWait(seconds);
        AddActionDelegate(callback);
    }

    public sealed class EntityWait : ActionWait
    {
        protected override float Now => m_Entity!.AliveTime;
    }
}
