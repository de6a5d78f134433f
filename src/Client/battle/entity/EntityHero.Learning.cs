using System.Collections.Generic;
using System.Linq;
using TableTool;

// The skills of a run: what is offered, and what has been learned.
public partial class EntityHero
{
    /// <summary>Set for every new offer: the candidates are gathered anew.</summary>
    public bool NeedLoadSkillList = true;
    public int lasttype;
    public readonly List<int> skillGrouplist = new();

    readonly List<Skill_slotin> mSkillList = new();
    public readonly Dictionary<int, int> mLearnSkillList = new();
    readonly HashSet<int> mExtraLearnSkillList = new();
    readonly List<int> mRanSkillList = new();

    /// <summary>The skill that a weapon type never offers.</summary>
    static int Excluded(int weaponType) => weaponType switch { 101 => 1000036, 102 => 1000033, 103 => 1000032, 104 => 1000031, _ => 0 };

    void InitSkillList()
    {
        int excluded = Excluded(LocalModelManager.Instance.Equip_equip.GetBeanById(LocalSave.Instance.Equip_GetWeapon())?.Type ?? 0);
        int stage = GameLogic.Hold.BattleData.Level_CurrentStage;
        foreach (var row in LocalModelManager.Instance.Skill_slotin.GetAllBeans())
        {
            if (row.SkillID == excluded || row.Weight < 1 || stage < row.UnlockStage || equipskills.Contains(row.SkillID) || IsCardSkill(row.SkillID)) continue;
            mSkillList.Add(row);
        }
    }

    public bool IsCardSkill(int skillId)
    {
        foreach (var card in LocalSave.Instance.GetWearCards())
            if (LocalModelManager.Instance.Skill_slotout.GetBeanById(card.CardID)?.SkillID == skillId) return true;
        return false;
    }

    // ---- offers

    /// <summary>Up to nine skills by weight. What was drawn moves to the end of the pool.</summary>
    public List<int> GetSkill9()
    {
        var drawn = Draw9(mSkillList);
        mSkillList.AddRange(drawn);
        return drawn.ConvertAll(static row => row.SkillID);
    }

    public List<int> GetFirstSkill9()
    {
        var pool = new List<Skill_slotin>();
        foreach (var first in LocalModelManager.Instance.Skill_slotfirst.GetAllBeans())
            if (LocalModelManager.Instance.Skill_slotin.GetBeanById(first.SkillID) is { } row) pool.Add(row);
        var drawn = Draw9(pool);
        if (drawn.Count != 9) SdkManager.Bugly_Report("EntityHero", "GetFirstSkill9 count = " + drawn.Count);
        return drawn.ConvertAll(static row => row.SkillID);
    }

    static List<Skill_slotin> Draw9(List<Skill_slotin> pool)
    {
        var drawn = new List<Skill_slotin>();
        int all = pool.Sum(static row => row.Weight);
        for (int n = 0; n < 9; n++)
        {
            int r = GameLogic.Random(0, all);
            int i = pool.FindIndex(row => (r -= row.Weight) < 0);
            if (i < 0) continue;
            drawn.Add(pool[i]);
            all -= pool[i].Weight;
            pool.RemoveAt(i);
        }
        return drawn;
    }

    public static List<int>? Get9Skill() => !GameLogic.Self ? null : GameLogic.Hold.BattleData.Memory.leveluptype switch
    {
        1 => GameLogic.Self.GetFirstSkill9(),
        0 => GameLogic.Self.GetSkill9(),
        _ => null
    };

    public int GetRandomSkill() => mSkillList.Count == 0 ? 0 : mSkillList[Rng.Int(0, mSkillList.Count)].SkillID;

    /// <summary>What is drawn next may be anything again.</summary>
    public void ShuffleSkills()
    {
        skillGrouplist.Clear();
        (NeedLoadSkillList, lasttype) = (true, -1);
    }

    public int DrawSkill(int type)
    {
        ShuffleSkills();
        return GetRandom9Skill(type, -1);
    }

    /// <summary>One skill for an event or a pick-up, 0 when none is left. Within an offer neither a skill nor a group comes twice.</summary>
    public int GetRandom9Skill(int type, int quality)
    {
        var table = LocalModelManager.Instance.Skill_skill;
        var learned = GetSkillDict();
        if (NeedLoadSkillList)
        {
            NeedLoadSkillList = false;
            mRanSkillList.Clear();
            mRanSkillList.AddRange(type == 8 ? table.GetAllNextSkill(mLearnSkillList) : table.GetSkillListByType(type));
            mRanSkillList.RemoveAll(static id => LocalModelManager.Instance.Skill_slotin.GetBeanById(id) is { } card && !LocalSave.Instance.IsChapterReached(card.UnlockStage));
            if (type != 8) RemoveLearnedSkill();
        }
        mRanSkillList.RemoveAll(id => table.GetBeanById(id) is { SkillGroup: >= 0 and var group } && skillGrouplist.Contains(group) || !table.CanLearned(id, learned));
        var choice = quality < 0 ? mRanSkillList : mRanSkillList.FindAll(id => table.GetBeanById(id)?.Quality == quality);
        if (choice.Count == 0) return 0;
        int picked = choice[Rng.Int(0, choice.Count)];
        mRanSkillList.Remove(picked);
        if (table.GetBeanById(picked) is { SkillGroup: >= 0 and var own }) skillGrouplist.Add(own);
        lasttype = type;
        return picked;
    }

    void RemoveLearnedSkill()
    {
        var table = LocalModelManager.Instance.Skill_skill;
        foreach (int id in GetSkillList())
            if (table.GetBeanById(id) is { TrueID: > 0 and var same })
                foreach (int equal in table.GetEqualSkill(same)) mRanSkillList.Remove(equal);
            else mRanSkillList.Remove(id);
    }

    // ---- learning

    public void DoLearnSkill(int skillid, int skillid2)
    {
        if (!GameLogic.Self) return;
        var hero = GameLogic.Self;
        int level = hero.mLearnSkillList.GetValueOrDefault(skillid) + 1;
        hero.LearnSkill(skillid, level, true);
        LocalSave.Instance.BattleIn_UpdateLearnSkill(skillid, level);
        if (skillid2 >= 1)
        {
            hero.LearnSkill(skillid2, level, false);
            Mvc.Send(BATTLE_LEARN_WIZARD_SKILL, skillid, skillLevel: skillid2);
        }
        else Mvc.Send(BATTLE_CHOOSESKILL_SKILL_CHOOSE, skillid, skillLevel: level);
    }

    public void LearnSkill(int skillid, int skill_level, bool isadd)
    {
        AddLearnSkill(skillid, skill_level);
        if (GameLogic.Hold.BattleData.GetMode() == GameMode.eLevel && mExtraLearnSkillList.Count < m_EntityData.attribute.ExtraSkill.Value)
            LearnExtraSkill(skillid, skill_level);
        else if (isadd) OnLearnSkill(skillid, skill_level);
    }

    public void AddLearnSkill(int skillid, int skill_level)
    {
        bool known = mLearnSkillList.ContainsKey(skillid);
        mLearnSkillList[skillid] = skill_level;
        if (known || LocalModelManager.Instance.Skill_skill.GetBeanById(skillid) is not { } row) return;
        if (row.SkillType > 0) GameLogic.Release.Mode.RoomGenerate?.AddSkillGodList(row.SkillType);
        if (row.SkillType is >= 1 and <= 6 or 12) GodList.Add(row.SkillType);
    }

    public void LearnExtraSkill(int skillid, int skill_level)
    {
        if (mExtraLearnSkillList.Add(skillid)) OnLearnSkill(skillid, skill_level);
    }

    void OnLearnSkill(int skillid, int skill_lv)
    {
        MatchDefenceTimeSocketCtrl.Send(MatchMessageType.eLearnSkill, skillid);
        AddSkillInternal(skillid, skill_lv);
        RemoveFirst(mSkillList, row => row.SkillID == skillid);
    }

    public void RemoveLearnSkill(int skillid)
    {
        RemoveSkill(skillid);
        RemoveExtraSkill(skillid);
        mLearnSkillList.Remove(skillid);
    }

    public void RemoveExtraSkill(int skillid) => mExtraLearnSkillList.Remove(skillid);
    public bool IsLearnSkill(int skillid) => mLearnSkillList.ContainsKey(skillid);
    public Dictionary<int, int> GetLearnSkill() => mLearnSkillList;
    public int GetLearnSkillCount() => mLearnSkillList.Count;
}
