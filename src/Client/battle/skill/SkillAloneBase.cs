/// <summary>One effect of a skill, and the base of the numbered ones.</summary>
public abstract partial class SkillAloneBase
{
    public virtual void RemoveEffect() { }
}
