using System.Collections.Generic;
using TableTool;

/// <summary>What cards and lists say about a skill.</summary>
public static class SkillTexts
{
    /// <summary>What it does at a level.</summary>
    public static string Describe(Skill_skill? row, int level) =>
        row == null ? "" : LanguageManager.GetSkillDesc(row.SkillID, row.ArgsDescText?.GetValueOrDefault(level) ?? []);

    /// <summary>How rare it is; the common ones say nothing.</summary>
    public static string Quality(int quality) => quality < 1 ? "" : Tell("SkillQuality" + quality);
}
