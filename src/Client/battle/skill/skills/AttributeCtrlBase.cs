using System;
using System.Collections.Generic;
using System.Globalization;
using TableTool;

/// <summary>What an effect script is bound to, and how it comes and goes.</summary>
public abstract class AttributeCtrlBase
{
    readonly List<Action> undo = new();

    public EntityBase m_Entity { get; private set; }
    public Skill_skill m_SkillData { get; set; }
    public int mSkillLevel { get; private set; } = 1;
    public int mSkillType { get; private set; }
    public bool bInit { get; private set; }
    public string ClassName { get; }

    /// <summary>The number that ends the class name, at most four digits.</summary>
    public int ClassID { get; }

    /// <summary>What the script shows; goes back to its pool with it.</summary>
    protected GameObject? effect;

    protected AttributeCtrlBase()
    {
        ClassName = GetType().Name;
        ClassID = int.TryParse(ClassName[^4..], CultureInfo.InvariantCulture, out int id) ? id : 0;
    }

    /// <summary>Whom the script works for: whoever learned the skill.</summary>
    protected virtual EntityBase Bind(EntityBase entity) => entity;
    protected virtual void OnInitData() { }
    protected virtual void OnInstall() { }
    protected virtual void OnInstall(object[] args) => OnInstall();
    protected virtual void OnUninstall() { }

    public void Install(EntityBase entity, Skill_skill skilldata, int skill_lv, int skill_type, object[] args)
    {
        (bInit, m_Entity, m_SkillData, mSkillLevel, mSkillType) = (true, Bind(entity), skilldata, skill_lv, skill_type);
        OnInitData();
        if (args.Length > 0) OnInstall(args); else OnInstall();
    }

    public void Uninstall()
    {
        if (!bInit) return;
        bInit = false;
        RemoveEffect();
        OnUninstall();
        for (int i = undo.Count - 1; i >= 0; i--) undo[i]();
        undo.Clear();
    }

    /// <summary>Runs when the script is uninstalled, the last one first. What shall outlast the skill registers none.</summary>
    protected void Undo(Action action) => undo.Add(action);

    public virtual void RemoveEffect()
    {
        GameLogic.EffectCache(effect);
        effect = null;
    }
}
