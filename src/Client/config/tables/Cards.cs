using System.Collections.Generic;
using ClientLogic.Common.ConfigBase;
using Jix.Util;

namespace TableTool;

#nullable disable

/// <summary>A talent card: what it gives at each level and what raising it costs.</summary>
public class Skill_slotout : LocalBean
{
    public int GroupID, Cid, SortID;
    [Column(Of = typeof(Skill_skill))] public int SkillID;
    public int Type, Quality;
    public DBCKeyValue[] BaseAttributes, ContDesc;
    public int LevelLimit, LevelNeed;
    [Column(Unread = true)] public string InitialPower, AddPower;
    public int InitialValue, NoncombatanDuty, LockBuildLv;
    [Column(Tag = Sets.CostMoney)] public Dictionary<int, int> LockConsumeSet;

    Dictionary<int, string[]> AllAttributesHelper, ContDescHelper;

    public string[] GetAttributesByLevel(int talent_lv) => Sets.AtLevel(
        AllAttributesHelper ??= Sets.Map(BaseAttributes, e => Utils.ParseStringToString(e.StrValue)), BaseAttributes, talent_lv, 1);

    public string[] GetContDestByLevel(int level) => Sets.AtLevel(
        ContDescHelper ??= Sets.Map(ContDesc, e => Utils.ParseStringToString(e.StrValue)), ContDesc, level, 0);
}

/// <summary>A step of the price ladder for new cards.</summary>
public class Skill_slotoutcost : LocalBean
{
    public int Id, UpperLimit, LowerLimit;
    public int[] LevelUpCost;
    public int CoinCost;
    [Column(Unread = true)] public int TimeCost;
    public int NeedLevel;
}

public class Skill_slotoutModel : LocalModel<Skill_slotout, int>
{
    public List<string> GetAttributes(LocalSave.CardOne one) => new(GetBeanById(one.CardID)?.GetAttributesByLevel(one.level) ?? []);
}

public class Skill_slotoutcostModel : LocalModel<Skill_slotoutcost, int> { }
