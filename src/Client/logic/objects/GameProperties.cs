/*
 * Builds the catalogue of numbered properties that the value boxes and updaters look up. The
 * static constructor of GameProperyInfo walks each enum beside its list of labels and stores a
 * PropertyInfo by number, by key and by label; this happens once, before the first access to the
 * dictionaries. Fighting objects and players have separate catalogues whose numbers both begin at
 * 0, so a number means something only together with its catalogue. GamePropertyHelper is the way
 * in for readers: its single lookups answer null for the unknown, its combined ones a record of
 * -1.
 */
using System;
using System.Collections.Generic;

namespace ClientLogic.GameCommon;

/// <summary>The numbered values of every fighting object, as the server counts them.</summary>
public enum PropertyType
{
    /// <summary>
    /// The position is the number, so a value put in the middle shifts all that follow, their
    /// offsets and their labels. MAX_HP is 1, PROP_EXTEND8 is 66, HP is 69 and LOGIC_OBJ_DETAIL_END
    /// is 77. PropertyLogicBox and PropertyUpdaterBox have sizes written as plain numbers that must
    /// follow such a change.
    /// </summary>
    MAX_HP_PCT, MAX_HP, PHY_ATK_PCT, PHY_DEF_PCT, MAG_ATK_PCT, MAG_DEF_PCT, PHY_ATK, PHY_DEF, MAG_ATK, MAG_DEF, PHY_IGNDEF, MAG_IGNDEF, CRIT,
    CRIT_DMG, DEC_CRIT, DEC_CRIT_DMG, ELEM_ATK, ELEM_DEF, FIRE_ATK, FIRE_DEF, FROS_ATK, FROS_DEF, ELEC_ATK, ELEC_DEF, POSI_ATK, POSI_DEF,
    HOLY_ATK, HOLY_DEF, REDUCE_CD_PCT, ADD_EXP_PCT, CRIT_FIX_DEF, CRIT_DMG_FIX_DEF, LAST_DMG_FIX, LAST_DMG_FIXED, LAST_HEAL_FIXED, DIZZY,
    DIZZY_DEF, FROZEN, FROZEN_DEF, SLOW_DOWN, SLOW_DOWN_DEF, IMPRISON, IMPRISON_DEF, BEAT_BACK, BEAT_BACK_DEF, BEAT_FLY, BEAT_FLY_DEF, PULL,
    PULL_DEF, CRIT_FIX, CRIT_DMG_FIX, SKILL_DMG_FIX, SKILL_HEAL_FIX, POWER_ADD, POWER_ADD_PCT, MOVE_SPEED, RUN_SPEED, MODEL_ID, MAX_VIGOR,
    HP_STORE, MAX_HP_STORE, PROP_EXTEND3, PROP_EXTEND4, PROP_EXTEND5, PROP_EXTEND6, PROP_EXTEND7, PROP_EXTEND8, BASE_PROP_END,
    REAL_TIME_PROP_BEGIN, HP, VIGOR, REAL_TIME_PROP_END, FIGHTING, LEVEL_US, ROLE_B, BRANCH_B, CAMP_TID, LOGIC_OBJ_DETAIL_END,
}

/// <summary>Those that only players have.</summary>
public enum PlayerPropertyType
{
    EXP, RUNE_ENERGY, RUNE_MASTER_EXP, RUNE_MASTER_LEVEL, APPEARANCE_EXP, APPEARANCE_LEVEL, LOGOUT_TIME_T, ALTER_CAMP_TIME, TOTAL_HONOR,
    HONOR_LEVEL, WEEK_HONOR, VIP_LEVEL, PVP_STAR, PVP_LEVEL, PVP_EXP, PVP_DAILY_FRIST_WIN_TIME, ACHIEVE_EXP, ACHIEVE_LEVEL, GUILD_POS,
    VIP_ACC_MONEY, VIP_EXP, EXCHANGE_GOLD_COUNT, EXCHANGE_ACC_COUNT, SITUATION_LEVEL, PLAYER_DETAIL_PROP_END,
}

/// <summary>One property: its number, the one that bounds it (-1 for none), its bytes on the wire and where it stands among all.
/// Its name is the other of its two: the label for the key, the key for the label.</summary>
public sealed record PropertyInfo(int Type, int MaxType, int TypeSize, int PtrOffset, string Name);

/// <summary>All properties by key, by label and by number.</summary>
public static class GameProperyInfo
{
    /// <summary>
    /// One label for each enum value, in the same order, separated by spaces or line breaks. A
    /// label must not contain a space, or it would count as two and push the later ones to the
    /// wrong number.
    /// </summary>
    const string BaseLabels = """
        最大生命百分比 最大生命 物理攻击百分比 物理防御百分比 魔法攻击百分比 魔法防御百分比 物理攻击 物理防御 魔法攻击 魔法防御 破甲 穿透 暴击 暴击伤害 暴击抗性 暴伤减免
        元素伤害 元素抗性 火焰伤害 火焰抗性 冰霜伤害 冰霜抗性 雷电伤害 雷电抗性 毒素伤害 毒素抗性 神圣伤害 神圣抗性 减少CD百分比 增加经验百分比 暴击减免修正 暴击伤害减免修正
        伤害修正 受到伤害修正 受到治疗修正 眩晕 眩晕抗性 冰冻 冰冻抗性 减速 减速抗性 禁锢 禁锢抗性 击退 击退抗性 击飞 击飞抗性 拉拽 拉拽抗性 暴击修正 暴击伤害修正
        技能伤害修正 技能治疗修正 能量增加 能量增加百分比 行走速度 速度 模型id 最大体力 血库数 血库最大值 预留属性3 预留属性4 预留属性5 预留属性6 预留属性7 预留属性8
        LogicObj基础属性结束 及时类属性起始定义 生命 体力 及时类属性结束定义 战斗力 等级 职业 分支 阵营ID logicobj详细属性结束
        """;
    const string PlayerLabels = """
        经验值 符能 符文精通 符文精通等级 外观精通 外观精通等级 登出时间 改变阵营时间 总荣誉值 荣誉等级 每周荣誉值 VIP等级 竞技星级 竞技等级 竞技经验 竞技场每日首胜时间
        成就点 成就等级 公会职务 vip钻石累计 vip经验 金币兑换次数 金钻兑换次数 境界等级 Player详细属性结束
        """;

    /// <summary>
    /// Each property is in here twice, under its key and under its label, so Count is double the
    /// number of properties.
    /// </summary>
    public static readonly Dictionary<string, PropertyInfo> PropList = new(), PlayerPropList = new();
    public static readonly Dictionary<int, PropertyInfo> PropIntList = new(), PlayerPropIntList = new();

    static GameProperyInfo()
    {
        Fill(Enum.GetNames<PropertyType>(), BaseLabels, PropList, PropIntList);
        var keys = Enum.GetNames<PlayerPropertyType>();
        // Lookups are case-sensitive, so this property is found as "Exp" and not under its enum
        // name.
        keys[0] = "Exp";
        Fill(keys, PlayerLabels, PlayerPropList, PlayerPropIntList);
    }

    /// <summary>
    /// The two arrays run in step. Too few labels, or a text that occurs twice, throws here and
    /// makes the whole class unusable, because it runs in the static constructor.
    /// </summary>
    static void Fill(string[] keys, string labels, Dictionary<string, PropertyInfo> byText, Dictionary<int, PropertyInfo> byNumber)
    {
        var names = labels.Split([' ', '\n'], StringSplitOptions.RemoveEmptyEntries);
        // A running sum of the sizes before. The 67 values of four bytes put BASE_PROP_END at 268;
        // that mark takes one byte, REAL_TIME_PROP_BEGIN follows at 269 and HP at 270.
        int offset = 0;
        for (int i = 0; i < keys.Length; i++)
        {
            // the marks between the groups take a byte, as the keys that end in _B
            int size = keys[i].EndsWith("_B") || keys[i].EndsWith("_END") || keys[i].EndsWith("_BEGIN") ? 1 : keys[i] is "LEVEL_US" or "CAMP_TID" ? 2 : 4;
            // HP is the one property with a bound, MAX_HP.
            var info = new PropertyInfo(i, keys[i] == "HP" ? (int)PropertyType.MAX_HP : -1, size, offset, names[i]);
            byNumber.Add(i, info);
            byText.Add(keys[i], info);
            byText.Add(names[i], info with { Name = keys[i] });
            offset += size;
        }
    }
}

public static class GamePropertyHelper
{
    public static PropertyInfo? GetBasePropertyInfoByInt(int prop_name) => GameProperyInfo.PropIntList.GetValueOrDefault(prop_name);
    public static PropertyInfo? GetPlayerPropertyInfoByInt(int prop_name) => GameProperyInfo.PlayerPropIntList.GetValueOrDefault(prop_name);
    public static PropertyInfo? GetBasePropertyInfo(string prop_name) => GameProperyInfo.PropList.GetValueOrDefault(prop_name);
    public static PropertyInfo? GetPlayerPropertyInfo(string prop_name) => GameProperyInfo.PlayerPropList.GetValueOrDefault(prop_name);

    /// <summary>The objects' property, else the players', else an empty one.</summary>
    public static PropertyInfo GetAllPropertyInfo(string prop_name) => GetBasePropertyInfo(prop_name) ?? GetPlayerPropertyInfo(prop_name) ?? None;
    public static PropertyInfo GetAllPropertyInfoByInt(int prop_name) => GetBasePropertyInfoByInt(prop_name) ?? GetPlayerPropertyInfoByInt(prop_name) ?? None;
    /// <summary>
    /// Made anew on each access, so test Type for -1 and do not compare references.
    /// </summary>
    static PropertyInfo None => new(-1, -1, -1, -1, "");
}
