using System.Collections.Generic;
using TableTool;

/// <summary>What cards and lists say about a skill.</summary>
public static class SkillTexts
{
    /// <summary>What it does at a level.</summary>
    public static string Describe(Skill_skill? row, int level) =>
        row == null ? "" : LanguageManager.GetSkillDesc(row.SkillID, row.ArgsDescText?.GetValueOrDefault(level) ?? []);

    /// <summary>The number that the next level changes.</summary>
    public static string Compare(Skill_skill? row, int known)
    {
        string now = Value(known), next = Value(known + 1);
        return now == "" || next == "" ? "" : Tell("技能属性文字_1", now, next);

        string Value(int level) => row?.ArgsComText?.GetValueOrDefault(level) is [var first, ..] ? first : "";
    }

    /// <summary>How rare it is; the common ones say nothing.</summary>
    public static string Quality(int quality) => quality < 1 ? "" : Tell("SkillQuality" + quality);
}
