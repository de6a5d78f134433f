using System;
using System.Collections.Generic;
using System.Linq;
using TableTool;

public partial class EntityBase
{
    // learned skills, one of each id, in the order of learning; a character's own; and two kinds that may be held several times
    readonly OrderedDictionary<int, SkillBase> skillsList = new(), skillsAutoList = new();
    readonly List<SkillBase> skillsAttributeList = new(), skillsOverlyingList = new();
    /// <summary>The skills that have brought it pets.</summary>
    readonly List<int> petSkills = new();
    readonly List<long> mBabyArgs = new();
    readonly Dictionary<int, BattleStruct.DeBuffStruct> DebuffList = new();
    static readonly object[] NoArgs = Array.Empty<object>();

    /// <summary>The one way windows, events and pets give a skill. For the player's side it travels the relay and lands on the hero.</summary>
    public void AddSkill(int skillId, int level, int new_skill_id, params object[] args)
    {
        if (IsSelf) ClientLogic.Logic.BaseLogic.AI_AILearningSkill(ObjID, skillId, level, new_skill_id);
        else AddSkillInternal(skillId, level, args);
    }

    public void AddServerSkill(int skillId, int skill_level, int new_skill_id, params object[] args)
    {
        AddSkillInternal(skillId, skill_level, args);
        if (IsSelf) LocalSave.Instance.BattleIn_UpdateSkill(skillId, skill_level, new_skill_id);
    }

    public void AddSkillInternal(int skillId, int skill_level, params object[] args)
    {
        if (skillsList.TryGetValue(skillId, out var known))
        {
            // the window of a card tells again what was just learned
            if (known.mSkillLevel != skill_level) known.UpdateSkillLevel(skill_level);
            return;
        }
        if (Install(skillId, skill_level, args) is { } skill) skillsList.Add(skillId, skill);
    }

    SkillBase? Install(int id, int level, object[] args)
    {
        var row = LocalModelManager.Instance.Skill_skill.GetBeanById(id);
        if (row == null) return null;
        var skill = new SkillBase();
        skill.Install(this, row, level, args);
        return skill;
    }

    public void BattleInInitSkill(int skillId, int skill_lv) => AddSkillInternal(skillId, skill_lv, NoArgs);

    public void AddSkillAuto(int skillId, int skill_level, params object[] args)
    {
        if (!skillsAutoList.ContainsKey(skillId) && Install(skillId, skill_level, args) is { } skill) skillsAutoList.Add(skillId, skill);
    }

    public void AddSkillAttribute(int skillId, int skill_level, params object[] args)
    {
        if (Install(skillId, skill_level, args) is { } skill) skillsAttributeList.Add(skill);
    }

    public void AddSkillOverLying(int skillId, int skill_level, params object[] args)
    {
        if (Install(skillId, skill_level, args) is { } skill) skillsOverlyingList.Add(skill);
    }

    public void AddSkillBaby(int skillId, int skill_level, params object[] args) => AddSkillOverLying(skillId, skill_level, args);

    public void RemoveSkill(int skillId)
    {
        LocalSave.Instance.BattleIn_RemoveSkill(skillId);
        if (skillsList.Remove(skillId, out var skill)) skill.Uninstall();
    }

    /// <summary>Takes every skill away; the battle save forgets them only when asked to.</summary>
    public void UnInstallAllSkills(bool RemoveBattle)
    {
        foreach (var held in new[] { skillsList, skillsAutoList })
            while (held.Count > 0)      // one that goes may take another along
            {
                var (id, skill) = held.GetAt(0);
                held.RemoveAt(0);
                if (RemoveBattle) LocalSave.Instance.BattleIn_RemoveSkill(id);
                skill.Uninstall();
            }
        foreach (var skill in skillsOverlyingList) skill.Uninstall();
        foreach (var skill in skillsAttributeList) skill.Uninstall();
        skillsAttributeList.Clear();
        skillsOverlyingList.Clear();
    }

    public int GetSkillLevel(int skill_id, int define_level) => GetSkill(skill_id)?.mSkillLevel ?? define_level;
    public int GetSkillType(int skill_id, int define_type) => GetSkill(skill_id)?.mSkillType ?? define_type;
    public SkillBase? GetSkill(int skill_id) => skillsList.GetValueOrDefault(skill_id);
    public T? TryGetEffect<T>(int skill_id) where T : SkillAloneBase => GetSkill(skill_id)?.TryGetEffect<T>();

    /// <summary>The first effect of that kind, learned or worn.</summary>
    public T? TryGetEffect<T>() where T : SkillAloneBase
    {
        foreach (var skill in skillsList.Values) if (skill.TryGetEffect<T>() is { } effect) return effect;
        foreach (var skill in skillsOverlyingList) if (skill.TryGetEffect<T>() is { } effect) return effect;
        return null;
    }

    public List<int> GetSkillList() => [.. skillsList.Keys];
    public Dictionary<int, bool> GetSkillDict() => skillsList.Keys.ToDictionary(static id => id, static _ => true);

    void AddInitSkills() { foreach (int id in m_Data.Skills) AddSkillAuto(id, mSkillLevel, NoArgs); }

    void AddEliteSkills()
    {
        if (!m_bElite || IsBoos || IsSelf) return;
        var map = GameLogic.Release.MapCreatorCtrl;
        if (!map.GetCanEliteSkill() || map.GeEliteId() != ClassID) return;
        var ids = GameLogic.Hold.BattleData.GetMapEliteSkills();
        for (int i = 0; i < ids.Count; i++)
        {
            if (m_HPSlider) m_HPSlider.UpdateSkillIcon(ids[i], i);
            AddSkillAuto(ids[i], mSkillLevel, NoArgs);
            Debug.Log($"name:{Name} add skill:{ids[i]}");
        }
    }

    // ---- what an owner keeps for its pets

    static readonly Vector3[] mBabyGroundPos = { new(-2, 0, 0), new(-1.5f, 0, -1.5f), new(0, 0, -1.5f), new(1.5f, 0, -1.5f), new(2, 0, 0) };
    int mBabyGroundIndex;

    public void AddBabySkillID(int id) => petSkills.Add(id);
    public void RemoveBabySkillID(int id) => petSkills.Remove(id);
    /// <summary>Every pet once more, until what this gives is called.</summary>
    public Action BabiesClone()
    {
        int had = skillsOverlyingList.Count;
        foreach (int id in petSkills.ToArray()) AddSkillOverLying(id, mSkillLevel, NoArgs);
        var copies = skillsOverlyingList.Skip(had).ToArray();
        return () => { foreach (var copy in copies) if (skillsOverlyingList.Remove(copy)) copy.Uninstall(); };
    }
    public void SetBabyArgs(long value) => mBabyArgs.Add(value);

    public long GetBabyArgs(int index)
    {
        if (index >= 0 && index < mBabyArgs.Count) return mBabyArgs[index];
        SdkManager.Bugly_Report("EntityBase_Baby", $"GetBabyArgs[{index}] is out of range.");
        return 0;
    }

    public int GetBabyGroundIndex() => mBabyGroundIndex++;
    public Vector3 GetBabyGroundPos(int index) => mBabyGroundPos[Math.Max(index, 0) % mBabyGroundPos.Length];

    // ---- debuffs that this entity's hits pass on

    public void AddDebuff(int debuffid, int level, int type) => DebuffList[debuffid] = new() { mSkillLevel = level, mSkillType = type };
    public void RemoveDebuff(int debuffid) => DebuffList.Remove(debuffid);
    public Dictionary<int, BattleStruct.DeBuffStruct> GetDebuffList() => DebuffList;

    // ---- goods

    public void GetGoods(int goodid)
    {
        GetGoodsInternal(goodid);
        LocalSave.Instance.BattleIn_UpdateGood(goodid);
    }

    /// <summary>For a restored run, which has recorded them before.</summary>
    public void BattleInGetGoods(int goodid) => GetGoodsInternal(goodid);
    void GetGoodsInternal(int goodid) => LocalModelManager.Instance.Goods_food.GetBeanById(goodid)?.GetGoods(this);
}
