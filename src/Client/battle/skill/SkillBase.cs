using TableTool;

/// <summary>A skill that an entity has: its effects, buffs and debuffs.</summary>
public partial class SkillBase
{
    public int mSkillLevel { get; private set; }
    public int mSkillType { get; private set; }

    public void Install(EntityBase entity, Skill_skill data, int skill_lv, object[] args)
    {
        (mSkillLevel, mSkillType) = (skill_lv, data.SkillType);
        Later();
    }

    public void UpdateSkillLevel(int new_level)
    {
        mSkillLevel = new_level;
        Later();
    }

    public void Uninstall() => Later();
    public T? TryGetEffect<T>() where T : SkillAloneBase => Later<T?>(null);
}
