using System.Collections.Generic;
using ClientLogic.Common.ConfigBase;
using Jix.Util;

namespace TableTool;

#nullable disable

public class Buff_alone : LocalBean
{
    public int BuffID, ScriptBuffID;
    public string Notes;
    [Column(Of = typeof(Fx_fx))] public int FxId;
    [Column(Filled = true)] public int OverType;
    public int BuffType, DizzyChance;
    public string Attribute;
    [Column(Absent = 0)] public int OverlapCount;
    public bool IsFirstEffect;
    public int DoInterval;
    public DBCKeyValue[] AllEffect, Attributes;
    [Column(Filled = true)] public int Time;
    public int Delay_time;
    public string AttrName;

    readonly Params args = new();
    Dictionary<int, string[]> AllEffectHelper, AllAttributesHelper;

    public void SetArgs(string[] args) { foreach (string item in args ?? []) this.args.Add(item); }
    public int GetInputParamInt(string key, int define_val) => args.Int(key) ?? define_val;
    public float GetInputParamFloat(string key, float define_val) => args.Float(key) ?? define_val;
    public string GetInputParamStr(string key, string define_val) => args.Text(key) ?? define_val;

    public string[] GetEffectListByLevel(int skill_lv) => Sets.AtLevel(
        AllEffectHelper ??= Sets.Map(AllEffect, e => Utils.ParseStringToString(e.StrValue)), AllEffect, skill_lv, 0);

    public string[] GetAttributesByLevel(int skill_lv) => Sets.AtLevel(
        AllAttributesHelper ??= Sets.Map(Attributes, e => Utils.ParseStringToString(e.StrValue)), Attributes, skill_lv, 1);

    /// <summary>Skills change the stacking of a buff on the shared row, for everybody.</summary>
    public void ModifyOverlapCount(int count)
    {
        OverlapCount = count;
        OverType = count > 0 ? 1 : 0;
    }
}

public class Buff_aloneModel : LocalModel<Buff_alone, int> { }
