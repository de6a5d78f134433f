/// <summary>Kills what has few hit points left.</summary>
public partial class SkillAlone1000209 : SkillAloneBase
{
    public int lesshp, effectid;
}
public partial class SkillAlone1000809 : SkillAlone1000209;

// bonuses that last for one shot
public partial class SkillAlone1000607 : SkillAloneBase;
public partial class SkillAlone1000910 : SkillAloneBase;
public partial class SkillAlone1000913 : SkillAloneBase;
