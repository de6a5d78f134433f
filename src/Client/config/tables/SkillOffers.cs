using System.Collections.Generic;

namespace TableTool;

#nullable disable

public class Skill_slotin : LocalBean
{
    [Column(Of = typeof(Skill_skill))] public int SkillID;
    public int Weight, UnlockStage;
    /// <summary>What it needs to be of use: 1 several enemies, or rooms to come, which the last boss has not; 2 somebody who is hurt.</summary>
    public int Wants;
}

public class Skill_slotfirst : LocalBean
{
    [Column(Of = typeof(Skill_slotin))] public int SkillID;
}

public class Skill_dropin : LocalBean
{
    public int ID, Weight;
}

public class Skill_greedyskill : LocalBean
{
    public int SkillID;
    [Column(Unread = true)] public string Notes;
    [Column(Filled = true)] public int Type;
    public int Weight;
    [Column(Unread = true)] public int Gold;
}

public class Skill_slotinModel : LocalModel<Skill_slotin, int>
{
    /// <summary>The skills that a stage unlocks, one of those that look alike.</summary>
    public List<int> GetSkillsByStage(int stage)
    {
        var list = new List<int>();
        foreach (var row in GetAllBeans())
            if (row.UnlockStage == stage && !is_have_same_skill(list, row.SkillID)) list.Add(row.SkillID);
        return list;
    }

    public bool is_have_same_skill(List<int> list, int skillid)
    {
        var skills = LocalModelManager.Instance.Skill_skill;
        var skill = skills.GetBeanById(skillid);
        return skill != null && list.Exists(id => skills.GetBeanById(id)?.SkillIcon == skill.SkillIcon);
    }

    public bool IsWeaponSkillID(int id) => id is >= 1000031 and <= 1000033 or 1000036;
}

public class Skill_slotfirstModel : LocalModel<Skill_slotfirst, int> { }
public class Skill_dropinModel : LocalModel<Skill_dropin, int> { }
public class Skill_greedyskillModel : LocalModel<Skill_greedyskill, int> { }
