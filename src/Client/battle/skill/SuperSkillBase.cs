/// <summary>The skill that a double tap sets off.</summary>
public partial class SuperSkillBase
{
    public bool CanUseSkill => Later(false);
    public void Init(EntityHero hero) => Later();
    public void DeInit() => Later();
    public void UseSkill() => Later();
}
