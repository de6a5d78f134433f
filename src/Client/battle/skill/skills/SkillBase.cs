using System.Collections.Generic;
using Jix.Util;
using TableTool;

/// <summary>A skill that an entity has: its effects, buffs and debuffs.</summary>
public sealed class SkillBase
{
    readonly List<SkillAloneBase> effects = new();
    EntityBase m_Entity;
    object[] mArgs;

    public Skill_skill m_Data { get; private set; }
    public int mSkillLevel { get; private set; } = 1;
    public int mSkillType { get; private set; }

    public void Install(EntityBase entity, Skill_skill data, int skill_lv, object[] args)
    {
        (m_Entity, m_Data, mSkillLevel, mSkillType, mArgs) = (entity, data, skill_lv, data.SkillType, args);
        InstallEffects();
    }

    public void UpdateSkillLevel(int new_level)
    {
        mSkillLevel = new_level;
        Uninstall();
        InstallEffects();
    }

    void InstallEffects()
    {
        foreach (var own in m_Data.SelfBuffIDs ?? []) GameLogic.SendBuff(m_Entity, own.IntValue, mSkillLevel, 0);
        foreach (int id in m_Data.Effects)
        {
            if (Create(id) is not { } effect) continue;
            effect.Install(m_Entity, m_Data, mSkillLevel, mSkillType, mArgs);
            effects.Add(effect);
        }
        foreach (int id in m_Data.Buffs) GameLogic.SendBuff(m_Entity, m_Entity, id, mSkillLevel, 0);
        foreach (int id in m_Data.Debuffs) m_Entity.AddDebuff(id, mSkillLevel, mSkillType);
        if (m_Data.LearnEffectID > 0) m_Entity.PlayEffect(m_Data.LearnEffectID);
    }

    /// <summary>The script of an effect. Those above 9000000 come in tens and may share the first one's.</summary>
    static SkillAloneBase? Create(int id)
    {
        string name = "SkillAlone" + id;
        var effect = Scripts.Create<SkillAloneBase>(name);
        if (effect == null && id > 9000000) effect = Scripts.Create<SkillAloneBase>(name = "SkillAlone" + id / 10 * 10);
        if (effect == null) Debug.LogWarning("InstallEffects type is null:" + name);
        return effect;
    }

    public void Uninstall()
    {
        foreach (var own in m_Data.SelfBuffIDs ?? []) GameLogic.SendRemoveBuff(m_Entity, own.IntValue);
        for (int i = effects.Count - 1; i >= 0; i--) effects[i].Uninstall();
        foreach (int id in m_Data.Debuffs) m_Entity.RemoveDebuff(id);
        foreach (int id in m_Data.Buffs) GameLogic.SendRemoveBuff(m_Entity, m_Entity, id);
        effects.Clear();
    }

    /// <summary>The effect of exactly that class.</summary>
    public T? TryGetEffect<T>() where T : SkillAloneBase
    {
        foreach (var effect in effects) if (effect.GetType() == typeof(T)) return (T)effect;
        return null;
    }
}
