/// <summary>A mastery that a skill gives to its owner.</summary>
public abstract class SkillMasteryBase
{
    protected EntityBase m_Entity { get; private set; }
    protected string mData { get; private set; }

    public void Init(EntityBase entity, string data)
    {
        (m_Entity, mData) = (entity, data);
        OnInit();
    }

    protected abstract void OnInit();
}

public sealed class SkillMastery101 : SkillMasteryBase { protected override void OnInit() => Debugger.Log("武器精通"); }
