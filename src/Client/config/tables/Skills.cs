using System.Collections.Generic;
using System.Globalization;
using ClientLogic.Common.ConfigBase;
using Jix.Util;

namespace TableTool;

#nullable disable

/// <summary>Parameters written "name:value", read as whole numbers, as decimals or as they stand; the first value of a name counts.</summary>
public class Params
{
    readonly Dictionary<string, int> ints = new();
    readonly Dictionary<string, float> floats = new();
    readonly Dictionary<string, string> texts = new();

    public void Add(string item, string suffix = "")
    {
        var parts = item.Split(':');
        if (parts.Length < 2) return;
        string key = parts[0] + suffix;
        if (int.TryParse(parts[1], CultureInfo.InvariantCulture, out int number)) ints.TryAdd(key, number);
        else if (!ints.ContainsKey(key) && float.TryParse(parts[1], CultureInfo.InvariantCulture, out float value)) floats.TryAdd(key, value);
        texts.TryAdd(key, parts[1]);
    }

    public int? Int(string key) => ints.TryGetValue(key, out int value) ? value : null;
    public float? Float(string key) => floats.TryGetValue(key, out float value) ? value : Int(key);
    public string Text(string key) => texts.GetValueOrDefault(key);
}

/// <summary>A skill that the hero can carry in a battle.</summary>
public class Skill_skill : LocalBean
{
    public int SkillID;
    public string SkillName;
    public int TrueID, SkillIcon;
    [Column(Unread = true)] public string Desc1, Desc2;
    public int NeedBuildType, SkillType, SkillGroup, SkillLevel;
    [Column(Of = typeof(Skill_skill))] public List<int> PrevSkills, PrevSkills2, PrevSkills3;
    [Column(Of = typeof(Skill_skill), Unread = true)] public List<int> NextSkill;
    public int[] Effects;
    [Column(Of = typeof(Buff_alone))] public DBCKeyValue[] SelfBuffIDs;
    [Column(Of = typeof(Buff_alone))] public int[] Buffs, Debuffs;
    [Column(Of = typeof(Fx_fx))] public int LearnEffectID;
    public string[] Args;
    public DBCKeyValue[] UpArgs;
    public List<int> EquipLimit;
    public Dictionary<int, string[]> ArgsDescText, ArgsComText, ArgsTipsText;
    public int Quality;
    [Column(Absent = 0)] public int CondRoomNum;

    readonly Params args = new();

    public override void OnRead()
    {
        Quality = System.Math.Max(0, Quality);
        Effects ??= [];
        Buffs ??= [];
        Debuffs ??= [];
        foreach (string item in Args ?? []) args.Add(item, "1");
        foreach (var level in UpArgs ?? [])
            foreach (string item in Utils.ParseStringToString(level.StrValue) ?? []) args.Add(item, level.KeyInt.ToString());
    }

    /// <summary>A parameter at a level: that of the nearest level below that sets it, else that of level 1.</summary>
    public int GetInputParamInt(int level, string key1, int define_val)
    {
        for (; level >= 0; level--)
            if (args.Int(key1 + level) is { } value) return value;
        return args.Int(key1 + 1) ?? define_val;
    }

    public float GetInputParamFloat(int level, string key1, float define_val)
    {
        for (; level >= 0; level--)
            if (args.Float(key1 + level) is { } value) return value;
        return args.Float(key1 + 1) ?? define_val;
    }

    public string GetInputParamStr(int level, string key1, string define_val)
    {
        for (; level >= 0; level--)
            if (args.Text(key1 + level) is { } value) return value;
        return args.Text(key1 + 1) ?? define_val;
    }
}

/// <summary>The settings of an effect script.</summary>
public class Skill_alone : LocalBean
{
    public int SkillID;
    public string Notes;
    [Column(Unread = true)] public string[] Attributes;
    [Column(Of = typeof(Buff_alone), Unread = true)] public int[] DeBuffs;
    [Column(Of = typeof(Fx_fx), Unread = true)] public int CreateEffectID;
    [Column(Unread = true)] public string[] Args;
    [Column(Unread = true)] public string ArgsNote;

    readonly Params args = new();

    public override void OnRead() { foreach (string item in Args ?? []) args.Add(item); }
    public int GetInputParamInt(string key, int define_val) => args.Int(key) ?? define_val;
    public float GetInputParamFloat(string key, float define_val) => args.Float(key) ?? define_val;
    public string GetInputParamStr(string key, string define_val) => args.Text(key) ?? define_val;
}

public class Skill_super : LocalBean
{
    public int SkillID;
    public float CD;
    public float[] Args;
}

public class Skill_skillModel : LocalModel<Skill_skill, int>
{
    readonly Dictionary<int, List<int>> m_SkillDictByTrueID = new();

    protected override void Forget() => m_SkillDictByTrueID.Clear();

    /// <summary>The skills of a category that suit the worn weapon and the player's buildings.</summary>
    public List<int> GetSkillListByType(int type)
    {
        int weapon = LocalSave.Instance.GetWeaponType();
        var list = new List<int>();
        foreach (var row in GetAllBeans())
            if ((row.EquipLimit.Count == 0 || row.EquipLimit.Contains(weapon)) && row.SkillType == type
                && (row.NeedBuildType < 1 || LocalSave.Instance.GetBuildIsOpen(row.NeedBuildType))) list.Add(row.SkillID);
        return list;
    }

    /// <summary>Whether the learned skills, the map's keys, allow this one.</summary>
    public bool CanLearned(int skillID, Dictionary<int, bool> SkillIDDict)
    {
        var row = GetBeanById(skillID);
        return row != null && row.PrevSkills.TrueForAll(SkillIDDict.ContainsKey)
            && (row.PrevSkills2.Count == 0 || row.PrevSkills2.Exists(SkillIDDict.ContainsKey))
            && (row.PrevSkills3.Count == 0 || row.PrevSkills3.Exists(SkillIDDict.ContainsKey));
    }

    /// <summary>The learned skills that can still rise a level.</summary>
    public List<int> GetAllNextSkill(Dictionary<int, int> LearnSkills)
    {
        var list = new List<int>();
        foreach (var (id, level) in LearnSkills)
            if (level < GetBeanById(id)?.SkillLevel) list.Add(id);
        return list;
    }

    public bool CanSkillLevelUp() => GameLogic.Self && GetAllNextSkill(GameLogic.Self.mLearnSkillList).Count > 0;
    public int GetSkillType(int skillID) => GetBeanById(skillID)?.SkillType ?? -1;

    /// <summary>The variants of one skill.</summary>
    public List<int> GetEqualSkill(int trueID)
    {
        if (trueID <= 0) return new();
        if (!m_SkillDictByTrueID.TryGetValue(trueID, out var list))
            m_SkillDictByTrueID[trueID] = list = GetAllBeans().FindAll(r => r.TrueID == trueID).ConvertAll(r => r.SkillID);
        return list;
    }
}

public class Skill_aloneModel : LocalModel<Skill_alone, int> { }
public class Skill_superModel : LocalModel<Skill_super, int> { }
