/// <summary>Kills what has few hit points left.</summary>
public class SkillAlone1000209 : SkillAloneBase
{
    public int lesshp => GetInt("lesshp", 0);
    public int effectid => GetInt("effectid", 0);
}
