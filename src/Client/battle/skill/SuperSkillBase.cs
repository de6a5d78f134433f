/// <summary>What a double tap fires.</summary>
public abstract partial class SuperSkillBase
{
    public void Init(EntityHero hero) => Later();
    public void DeInit() => Later();
    /// <summary>The script "SuperSkill" + id, if there is one.</summary>
    public static SuperSkillBase? Create(int skillid) => Later<SuperSkillBase?>(null);

    public bool CanUseSkill => Later(false);
    public void UseSkill() => Later();
}
