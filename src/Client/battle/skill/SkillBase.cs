using TableTool;

/// <summary>A learned skill with its effects.</summary>
public sealed partial class SkillBase
{
    public int mSkillLevel, mSkillType;

    public void Install(EntityBase entity, Skill_skill data, int skill_lv, params object[] args) => Later();
    public void UpdateSkillLevel(int new_level) => Later();
    public void Uninstall() => Later();
    public T? TryGetEffect<T>() where T : SkillAloneBase => Later<T?>(null);
}
