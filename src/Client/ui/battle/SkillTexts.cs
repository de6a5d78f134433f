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

    /// <summary>What "HPMax% + 12" makes of the hero's life: such percents count from where his run began, so a bare one promises more than he has of it. Null for changes of another kind.</summary>
    public static string? Foretell(string change)
    {
        if (!GameLogic.Self) return null;
        var (gain, his) = (Goods_goods.GetGoodData(change), GameLogic.Self!.m_EntityData.attribute);
        var number = gain.goodType switch { "HPMax%" => his.HPValue, "Attack%" => his.AttackValue, _ => null };
        return number == null ? null : Tell("Attr_" + gain.goodType) + ' ' + Tell("技能属性文字_1", number.Value, number.Value + number.With((long)gain.value) - number.With(0));
    }

    /// <summary>How rare it is; the common ones say nothing.</summary>
    public static string Quality(int quality) => quality < 1 ? "" : Tell("SkillQuality" + quality);
}
