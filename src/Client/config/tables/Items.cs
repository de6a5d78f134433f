using System.Collections.Generic;
using System.Linq;

namespace TableTool;

#nullable disable

/// <summary>Experience that a hero's level needs in a battle.</summary>
public class Exp_exp : LocalBean
{
    public int LevelID;
    [Column(Unread = true)] public string Notes;
    public int Exp;
}

/// <summary>A gem's effects by the kind of slot: attribute texts, or numbers of skills.</summary>
public class Gem_gem : LocalBean
{
    public int GemID, Type;
    [Column(Shown = true)] public string[] AttackPos, DefencePos, OtherPos;
}

public class ItemCompound : LocalBean
{
    public int MainItemID, MainItemNum;
    /// <summary>0, a gem, in all rows.</summary>
    [Column(Filled = true)] public int Type;
    public int SubType;
    public ClientLogic.Common.ConfigBase.DBCKeyValue[] MaterialSet;
    public int LockBuildLv;

    public int MaterialID { get; private set; } = -1;
    public int MaterialNum { get; private set; } = -1;
    public Dictionary<int, int> CostGoldDict { get; private set; } = new();

    public override void OnRead()
    {
        CostGoldDict = Sets.Amounts(MaterialSet, Sets.CostMoney);
        var item = MaterialSet?.FirstOrDefault(e => e.StrValue == Sets.CostItem && e.IntArray?.Length >= 2);
        if (item != null) (MaterialID, MaterialNum) = (item.IntArray[0], item.IntArray[1]);
    }
}

public class Exp_expModel : LocalModel<Exp_exp, int> { }

public class Gem_gemModel : LocalModel<Gem_gem, int>
{
    /// <summary>1 weapon, 2 armour, 3 accessory, -1 for no slot.</summary>
    public int GetGemPos(int equipPos) => equipPos switch { 0 => 1, >= 1 and <= 5 => 2, 6 or 7 => 3, _ => -1 };

    public List<string> GetGemAttributes(int GemID, int GemPos, bool showtitle)
    {
        string title = GemPos switch { 1 => "武器：", 2 => "防具：", 3 => "饰品：", _ => "" };
        return Lines(Effects(GetBeanById(GemID), GemPos), showtitle && title != "" ? Tell(title) : "");
    }

    public List<string> GetGemAttributes2(int GemID)
    {
        var gem = GetBeanById(GemID);
        if (gem == null) return new();
        return [.. Lines(gem.AttackPos, Tell("（武器）")), .. Lines(gem.DefencePos, Tell("（防具）")), .. Lines(gem.OtherPos, Tell("（饰品）"))];
    }

    /// <summary>The attribute changes of a gem in an equipment slot; its skills are not among them.</summary>
    public List<Goods_goods.GoodData> GetAttributes(int GemID, int ParentPos)
    {
        var list = new List<Goods_goods.GoodData>();
        foreach (string effect in Effects(GetBeanById(GemID), GetGemPos(ParentPos)) ?? [])
            if (!int.TryParse(effect, out _)) list.Add(Goods_goods.GetGoodData(effect));
        return list;
    }

    static string[] Effects(Gem_gem gem, int kind) =>
        kind switch { 1 => gem?.AttackPos, 2 => gem?.DefencePos, 3 => gem?.OtherPos, _ => null };

    static List<string> Lines(string[] effects, string title)
    {
        var lines = new List<string>();
        foreach (string effect in effects ?? [])
            lines.Add(title + (int.TryParse(effect, out int skill) ? Tell("技能描述" + skill) : Goods_goods.GetGoodShowData(effect).ToString()));
        return lines;
    }
}

public class ItemCompoundModel : LocalModel<ItemCompound, int>
{
    readonly Dictionary<int, List<ItemCompound>> m_GemItem_List = new();

    protected override void Forget() => m_GemItem_List.Clear();

    /// <summary>The first recipe that uses a material.</summary>
    public ItemCompound GetValueByMatID(int MaterialID) => GetAllBeans().Find(r => r.MaterialID == MaterialID);

    public List<ItemCompound> GetGemListByType(int gemtype)
    {
        if (!m_GemItem_List.TryGetValue(gemtype, out var list))
            m_GemItem_List[gemtype] = list = GetAllBeans().FindAll(r => r.Type == 0 && r.SubType == gemtype && r.MaterialID != -1);
        return list;
    }

    public List<ItemCompound> GetAllGemList() => GetAllBeans();
}
