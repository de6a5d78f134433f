using System.Collections.Generic;
using System.Linq;
using ClientLogic.Common.ConfigBase;
using ClientLogic.Data;

namespace TableTool;

#nullable disable

/// <summary>Everything a player can own: gear, materials, gems, pets, boxes.</summary>
public class Equip_equip : LocalBean
{
    public int Id;
    public string Name;
    [Column("Level")] public int StepLevel;
    /// <summary>The kind of item, an EquipType.</summary>
    [Column(Filled = true)] public int PropType;
    [Column(Filled = true)] public int Overlying;
    public int Position, Type, EquipIcon, EquipTips, EquiModelID, Quality;
    [Column(Shown = true)] public string[] Attributes;
    public int[] AttributesUp;
    [Column(Shown = true)] public string[] Attributes2;
    [Column(Of = typeof(Skill_skill), Unread = true)] public int[] Skills;
    [Column(Unread = true)] public string[] SkillsUp;
    [Column(Shown = true)] public string[] AdditionSkills;
    [Column(Unread = true)] public int[] UnlockCondition;
    [Column(Unread = true)] public string InitialPower, AddPower, Powerratio;
    /// <summary>What a double tap fires while it is worn.</summary>
    [Column(Of = typeof(Skill_super))] public int[] SuperID;
    public int BreakNeed, MaxLevel;
    [Column(Of = typeof(Equip_equip))] public int UpgradeNeed;
    public int Score;
    [Column(Unread = true)] public int SellPrice;
    [Column(Unread = true)] public string[] CritSellProb;
    [Column(Unread = true)] public float[] SellDiamond;
    [Column(Unread = true)] public int[] CardCost, CoinCost;
    [Column(Unread = true)] public bool Install;
    public int ExpNum, BreakNeedExp;
    [Column(Unread = true)] public string primaryKey;
    public DBCKeyValue[] RandSlotPool, BoxDropID;
    [Column(Of = typeof(Fx_fx))] public int DropEffectID;
    [Column("RandomAttribute")] DBCKeyValue[] randomAttribute;

    /// <summary>The ranges of the random attributes, by "Attr_" and the attribute's key.</summary>
    public Dictionary<string, int[]> RandomAttribute { get; } = new();

    public override void OnRead()
    {
        foreach (var e in randomAttribute ?? [])
            if (LocalModelManager.Instance.EquipAttr_Fight.GetBeanById(e.KeyInt) is { } fight)
                RandomAttribute.TryAdd("Attr_" + fight.Attribute, e.IntArray);
    }
}

/// <summary>An attribute that items carry at random, and what it is worth in a fight.</summary>
public class EquipAttr_Fight : LocalBean
{
    public int ID;
    public string Attribute, Name;
    public int Fight, TypeNum;
    public string AttrColor;
}

/// <summary>What the level of a wear slot gives, and how fast it grows.</summary>
public class Equip_LevelUp : LocalBean
{
    public int Index;
    [Column(Shown = true)] public string[] Attributes;
    public int[] AttributesUp;
    public int MaxLevel;
}

/// <summary>What the stars of a wear slot give; the key is the slot + 1.</summary>
public class Equip_suit : LocalBean
{
    public int Index;
    [Column(Shown = true)] public string[] Attributes;
    public int[] AttributesUp;
    public int MaxLevel;
}

/// <summary>What one step costs at a level: a slot's, a star's, a pet's.</summary>
public class Equip_Upgrade : LocalBean
{
    public int LevelId, UpMaterials, UpCoins, StarUpExp, BabyUpLevelItemNum, BabyUpLevelCoins, BabyStarCondNum;
}

public class Equip2_equip2 : LocalBean
{
    public int Id;
    [Column(Unread = true)] public string Name;
    [Column(Unread = true)] public int Position, Type, Icon, DropIcon;
    [Column(Unread = true)] public string BaseAttributes;
    [Column(Unread = true)] public int LevelBaseAttributes;
    [Column(Unread = true)] public string[] AdditionSkills;
    [Column(Unread = true)] public int[] UnlockCondition, SuperID, CoinCost;
}

public class Equip_UpgradeModel : LocalModel<Equip_Upgrade, int> { }
public class Equip2_equip2Model : LocalModel<Equip2_equip2, int> { }

public class Equip_equipModel : LocalModel<Equip_equip, int>
{
    readonly Dictionary<int, List<int>> mQualities = new();
    readonly List<int> mEquipExps = new();

    protected override void Forget() => Init();

    public void Init()
    {
        mQualities.Clear();
        mEquipExps.Clear();
        foreach (var row in GetAllBeans())
            if (row.Overlying != 0) mEquipExps.Add(row.Id);
            else add_quality(row.Id, row.Quality);
    }

    public void add_quality(int id, int quality)
    {
        if (!mQualities.TryGetValue(quality, out var ids)) mQualities[quality] = ids = new();
        ids.Add(id);
    }

    public List<int> GetQuality(int quality) => mQualities.GetValueOrDefault(quality);
    public int RandomByQuality(int quality) => GetQuality(quality) is { } ids ? ids[GameLogic.Random(0, ids.Count)] : 0;
    public int RandomEquipExp() => mEquipExps.Count == 0 ? 0 : mEquipExps[GameLogic.Random(0, mEquipExps.Count)];

    public List<Goods_goods.GoodData> GetEquipAttributes(LocalSave.EquipOne one, bool next) => Parse(GetBeanById(one.EquipID)?.Attributes);
    public List<Goods_goods.GoodData> GetEquipAttributes2(LocalSave.EquipOne one, bool next) => Parse(GetBeanById(one.EquipID)?.Attributes2);

    /// <summary>What a piece gives, and how much quicker or slower than a bow a weapon is.</summary>
    public List<Goods_goods.GoodShowData> GetEquipShowAttrs(LocalSave.EquipOne one, int level)
    {
        var scale = new ShowScale(one.Position);
        var lines = GetEquipAttributes(one, false).ConvertAll(d => ForPet(one, d.goodType, Goods_goods.GetGoodShowData(scale.Apply(d))));
        if (one.IsWeapon() && LocalModelManager.Instance.Weapon_weapon.GetBeanById(one.data!.EquiModelID)?.AttackSpeed is > 0 and not 1 and var pace)
            lines.Add(Goods_goods.GetGoodShowData(new Goods_goods.GoodData { goodType = "AttackSpeed%", value = System.MathF.Round((pace - 1) * 100) * 100, percent = true }));
        return lines;
    }

    /// <summary>What the next level adds to each attribute.</summary>
    public List<string> GetEquipAttributesNext(LocalSave.EquipOne one)
    {
        var row = GetBeanById(one.EquipID);
        return GrowthTexts(GetEquipAttributes(one, false), GetEquipAttributes(one, true), row?.AttributesUp, one.Position);
    }

    /// <summary>An item's extra effects as lines of text.</summary>
    public List<string> GetEquipShowAddAttributes(LocalSave.EquipOne one)
    {
        var lines = new List<string>();
        foreach (string entry in GetBeanById(one.EquipID)?.AdditionSkills ?? [])
            lines.Add(int.TryParse(entry, out int skill) ? Tell("技能描述" + skill, Numbers(skill, null)) : ForPet(one, entry, Goods_goods.GetGoodShowData(entry)).ToString());
        return lines;
    }

    /// <summary>An item's extra skills as lines of text, with the numbers that this piece rolled. What a double click fires has a picture of the atlas "supericon".</summary>
    public List<string> GetEquipShowSkillAttributes(DItem ditem, LocalSave.EquipOne one)
    {
        return GetSkills(one).Select(skill => Tell("技能描述" + skill, Numbers(skill, ditem)))
            .Concat((GetBeanById(one.EquipID)?.SuperID ?? []).Select(skill => $"<quad name={skill} size=30 width=1 /> {Tell("超级技能" + skill)}"))
            .Where(text => !string.IsNullOrEmpty(text)).ToList();
    }

    /// <summary>What a skill's text tells: the piece's own numbers, else those of the skill.</summary>
    static object[] Numbers(int skill, DItem item) => [.. Enumerable.Range(0, 3).Select(i =>
        (object)(item?.Skills.SkillParam[i] is > 0 and var own ? own : LocalModelManager.Instance.Skill_skill.GetBeanById(skill)?.GetInputParamInt(1, "p" + i, 0) ?? 0))];

    public List<int> GetSkills(LocalSave.EquipOne one)
    {
        var skills = new List<int>();
        foreach (string entry in GetBeanById(one.EquipID)?.AdditionSkills ?? [])
            if (int.TryParse(entry, out int skill)) skills.Add(skill);
        return skills;
    }

    public List<int> GetAdditionSkills_ui(LocalSave.EquipOne one) => GetSkills(one);
    public List<int> GetListByPosition(int position) => GetAllBeans().FindAll(r => r.Position == position).ConvertAll(r => r.Id);
    public int GetAttributeAllCount(int id) => GetBeanById(id) is { } row ? (row.Attributes?.Length ?? 0) + (row.Skills?.Length ?? 0) : 0;

    internal static List<Goods_goods.GoodData> Parse(string[] texts) => (texts ?? []).Select(Goods_goods.GetGoodData).ToList();

    /// <summary>Attribute texts grown by a number of steps.</summary>
    internal static List<Goods_goods.GoodData> Grown(string[] texts, int[] growth, int steps)
    {
        var list = Parse(texts);
        for (int i = 0; i < list.Count && i < growth?.Length; i++) Goods_goods.Grow(list[i], steps * growth[i]);
        return list;
    }

    internal static List<string> GrowthTexts(List<Goods_goods.GoodData> now, List<Goods_goods.GoodData> next, int[] growth, int position)
    {
        var scale = new ShowScale(position);
        var texts = new List<string>();
        for (int i = 0; i < now.Count; i++)
            texts.Add(now[i].percent
                ? $"+ {(i < growth?.Length ? growth[i] : 0)}%"
                : "+ " + Goods_goods.Number(scale.Apply(next[i]).value - scale.Apply(now[i]).value));
        return texts;
    }

    static Goods_goods.GoodShowData ForPet(LocalSave.EquipOne one, string key, Goods_goods.GoodShowData show)
    {
        if (one.IsBaby && !key.Contains("EquipBaby:")) show.goodType = Tell("Attr_BabyParentContent") + show.goodType;
        return show;
    }
}

/// <summary>Raises shown values by what the hero adds to a wear position.</summary>
readonly struct ShowScale(int position)
{
    readonly float factor = 1 + GameLogic.SelfAttributeShow(false).GetUpPercent(position);

    public Goods_goods.GoodData Apply(Goods_goods.GoodData data)
    {
        data.value = (long)(data.value * factor);
        return data;
    }
}

public class EquipAttr_FightModel : LocalModel<EquipAttr_Fight, int>
{
    readonly Dictionary<string, EquipAttr_Fight> mAttributeDict = new();

    protected override void Forget() => mAttributeDict.Clear();

    EquipAttr_Fight ByText(string text)
    {
        if (mAttributeDict.Count == 0)
            foreach (var row in GetAllBeans()) mAttributeDict.TryAdd(row.Attribute ?? "", row);
        return mAttributeDict.GetValueOrDefault(text);
    }

    static string Key(string text) => text.Contains("Attr_") && text.Split('_') is { Length: 2 } parts ? parts[1] : text;

    public int GetAttrTypeNum(string text) => ByText(Key(text))?.TypeNum ?? -1;
    public string GetAttrColor(string text) => ByText(Key(text))?.AttrColor ?? "FFFFFF";
    public int GetAttrFight(string key) => ByText(key)?.Fight ?? 0;

    /// <summary>Appends an item's random attributes. An item without base attributes grows its first one with the slot's level.</summary>
    public void GetEquipAttributes(DItem ditem, LocalSave.EquipOne one, List<Goods_goods.GoodData> list, int level)
    {
        if (ditem == null) return;
        var slot = one == null ? null : LocalModelManager.Instance.Equip_LevelUp.GetBeanById(one.Position);
        if (one != null && level < 0) level = LocalSave.Instance.GetEquipSlotLevel(one.WearIndex);
        for (int j = 0; j < 5 && ditem.CommonProp.IDList[j] != 255; j++)
        {
            var row = GetBeanById(ditem.CommonProp.IDList[j]);
            if (row == null) continue;
            int value = ditem.CommonProp.ValList[j];
            float number = row.Attribute.Contains('$') ? value / 100 / 100f : row.Attribute.Contains('%') ? value / 100f : value;
            var data = Goods_goods.GetGoodData($"{row.Attribute} + {Goods_goods.Number(number)}");
            if (j == 0 && list.Count == 0 && slot?.AttributesUp is { Length: > 0 } growth)
                Goods_goods.Grow(data, (System.Math.Clamp(level, 0, System.Math.Max(0, slot.MaxLevel)) - 1) * growth[0]);
            list.Add(data);
        }
    }

    public void GetEquipShowAttr(DItem ditem, LocalSave.EquipOne one, List<Goods_goods.GoodShowData> show, int level)
    {
        var list = new List<Goods_goods.GoodData>();
        GetEquipAttributes(ditem, one, list, level);
        foreach (var data in list) show.Add(Goods_goods.GetGoodShowData(data));
    }
}

public class Equip_LevelUpModel : LocalModel<Equip_LevelUp, int>
{
    /// <summary>What a slot's level gives; a level below 1 stands for the player's own.</summary>
    public List<Goods_goods.GoodData> GetEquipAttributes(int slot, bool next, int level)
    {
        if (level < 1) level = LocalSave.Instance.GetEquipSlotLevel(slot);
        var row = GetBeanById(slot);
        return Equip_equipModel.Grown(row?.Attributes, row?.AttributesUp, next ? level + 1 : level);
    }

    public List<Goods_goods.GoodShowData> GetEquipShowAttrs(int slot)
    {
        var row = GetBeanById(slot);
        var scale = new ShowScale(slot);
        int level = System.Math.Clamp(LocalSave.Instance.GetEquipSlotLevel(slot), 0, System.Math.Max(0, row?.MaxLevel ?? 0));
        return Equip_equipModel.Grown(row?.Attributes, row?.AttributesUp, level).ConvertAll(d => Goods_goods.GetGoodShowData(scale.Apply(d)));
    }
}

public class Equip_suitModel : LocalModel<Equip_suit, int>
{
    public void Init() { }

    /// <summary>What a slot's stars give; fewer than 1 stand for the player's own.</summary>
    public List<Goods_goods.GoodData> GetEquipAttributes(int slot, bool next, int star)
    {
        if (star < 1) star = LocalSave.Instance.GetEquipStarLevel(slot);
        var row = GetBeanById(slot + 1);
        return Equip_equipModel.Grown(row?.Attributes, row?.AttributesUp, next ? star + 1 : star);
    }

    public List<Goods_goods.GoodShowData> GetEquipShowAttrs(int slot)
    {
        var row = GetBeanById(slot + 1);
        var scale = new ShowScale(slot);
        int star = System.Math.Clamp(LocalSave.Instance.GetEquipStarLevel(slot), 0, System.Math.Max(0, row?.MaxLevel ?? 0));
        return Equip_equipModel.Grown(row?.Attributes, row?.AttributesUp, star).ConvertAll(d => Goods_goods.GetGoodShowData(scale.Apply(d)));
    }

    public List<string> GetEquipAttributesNext(int slot) => Equip_equipModel.GrowthTexts(
        GetEquipAttributes(slot, false, -1), GetEquipAttributes(slot, true, -1), GetBeanById(slot + 1)?.AttributesUp, slot);

    public int GetAttributeAllCount(int key) => GetBeanById(key)?.Attributes?.Length ?? 0;
}
