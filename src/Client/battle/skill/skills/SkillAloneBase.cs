using System;
using System.Globalization;

/// <summary>
/// One effect of a skill, and the base of the numbered ones. A script says in its install hook what it changes and what it
/// waits for, in the words of this class; whatever these words start ends with the skill.
/// </summary>
public abstract partial class SkillAloneBase : AttributeCtrlBase
{
    // ---- what the skill's row says

    public string GetStr(string key, string define_val) => m_SkillData.GetInputParamStr(mSkillLevel, key, define_val);
    public float GetFloat(string key, float define_val) => m_SkillData.GetInputParamFloat(mSkillLevel, key, define_val);
    public int GetInt(string key, int define_val) => m_SkillData.GetInputParamInt(mSkillLevel, key, define_val);
    public virtual float GetHiratio(float define_val) => GetFloat("hitratio", define_val);
    public virtual int GetCount(int define_val) => GetInt("count", define_val);
    public int GetBuffID(int define_val) => GetInt("buffid", define_val);
    public float GetRange(float define_val) => GetFloat("range", define_val);

    protected string[] Args => m_SkillData.Args ?? [];
    protected string Arg(int index) => index < Args.Length ? Args[index] : "";
    protected float ArgFloat(int index) => float.TryParse(Arg(index), CultureInfo.InvariantCulture, out float value) ? value : 0;
    protected int ArgInt(int index) => (int)ArgFloat(index);

    /// <summary>The two settings of some scripts, a number and a text. What is wrong with them is reported.</summary>
    protected bool TimedText(out float number, out string text)
    {
        (number, text) = (0, Arg(1));
        string? wrong = Args.Length != 2 ? $"args.length:{Args.Length} != 2"
            : !float.TryParse(Args[0], CultureInfo.InvariantCulture, out number) ? "args[0] is not a float type."
            : text.Length == 0 ? "args[1] is null." : null;
        if (wrong != null) Report($"SkillID:{m_SkillData.SkillID} {wrong}");
        return wrong == null;
    }

    /// <summary>Numbers separated by semicolons.</summary>
    protected static int[] Ids(string text) =>
        Array.ConvertAll(text.Split(';', StringSplitOptions.RemoveEmptyEntries), part => int.TryParse(part, CultureInfo.InvariantCulture, out int id) ? id : 0);

    protected void Report(string text) => SdkManager.Bugly_Report(ClassName, text);

    /// <summary>The three settings that the item worn in a slot gives to its skill, if there is one. What the item leaves open stands in the skill's row.</summary>
    protected bool Worn(int slot, out int p0, out int p1, out int p2)
    {
        (p0, p1, p2) = (0, 0, 0);
        if (slot < 0 || LocalSave.Instance.mEquip.equip_Logic.GetItem(1, (uint)slot) is not { } item) return false;
        int Own(int i) => item.Skills.SkillParam[i] is > 0 and var own ? own : GetInt("p" + i, 0);
        (p0, p1, p2) = (Own(0), Own(1), Own(2));
        return true;
    }
}
