using System.Collections.Generic;
using System.Globalization;

namespace TableTool;

#nullable disable

/// <summary>What can stand in a room's cells, and the parser of attribute texts such as "Attack% + 10".</summary>
public class Goods_goods : LocalBean
{
    public int GoodID;
    [Column(Template = "Game/Goods/{0}")] public string ResName;
    public string Notes;
    public int GoodsType, MainType, ChildType, MustExist;
    [Column(Filled = true)] public int Ground;
    [Column(Unread = true)] public string DropSound;
    [Column(Unread = true)] public int GetSound;
    public int SizeX, SizeY;
    [Column(Unread = true)] public float OffsetX, OffsetY;
    [Column(Unread = true)] public string[] Args;
    public int Param0, Param1, Param2;
    public string[] DynamicScripts;

    public List<DynamicScriptData> ScriptDataList { get; } = new();
    readonly List<GoodData> list = new();

    /// <summary>A component that the goods' object gets, written "child path|class|arguments…".</summary>
    public class DynamicScriptData
    {
        /// <summary>The child that gets it, empty for the object itself.</summary>
        public string ScriptPath;
        public string ScriptName;
        public string[] Args;
    }

    /// <summary>One attribute change. Percent changes hold hundredths of a percent.</summary>
    public class GoodData
    {
        public string goodType;
        public float value;
        public bool percent;
        public string GetSymbolString() => value < 0 ? "-" : "+";
        public override string ToString() => $"GoodData:{goodType} {Number(value)}";
    }

    /// <summary>A change as the player reads it.</summary>
    public class GoodShowData
    {
        public string goodDataType, goodType, iconname, symbol, value;
        public override string ToString() => $"{goodType} {symbol} {value}";
    }

    public override void OnRead()
    {
        foreach (string script in DynamicScripts ?? [])
        {
            var parts = script.Split('|', System.StringSplitOptions.RemoveEmptyEntries);
            if (parts.Length < 2) continue;
            ScriptDataList.Add(new DynamicScriptData
            {
                ScriptPath = parts[0] == "/" ? "" : parts[0],
                ScriptName = parts[1],
                Args = parts.Length > 2 ? parts[2..] : null,
            });
        }
    }

    public static GoodData GetGoodData(string str)
    {
        var data = new GoodData();
        if (string.IsNullOrEmpty(str)) return data;
        var parts = str.Split(' ');
        if (parts.Length != 3)
            SdkManager.Bugly_Report("Goods_goods_Extra", $"GetGoodData(string str)[{str}] is invalid, not three parts");
        data.goodType = parts[0];
        data.percent = parts[0].Contains('%');
        if (parts.Length < 3 || !float.TryParse(parts[2], CultureInfo.InvariantCulture, out float number)) return data;
        data.value = (data.percent ? number * 100 : number) * GetSymbol(parts[1]);
        return data;
    }

    public static int GetSymbol(string s) => s switch { "+" => 1, "-" => -1, _ => 0 };

    public static GoodShowData GetGoodShowData(string value) => GetGoodShowData(GetGoodData(value));

    public static GoodShowData GetGoodShowData(GoodData data) => new()
    {
        iconname = "Attr_" + data.goodType,
        goodType = Tell("Attr_" + data.goodType),
        goodDataType = data.goodType,
        symbol = data.value > 0 ? "+" : "-",
        value = data.percent ? Number(System.Math.Abs(data.value) / 100) + "%" : Number(data.value),
    };

    public static GoodData CopyGoodData(GoodData data, bool inverse) =>
        new() { goodType = data.goodType, percent = data.percent, value = inverse ? -data.value : data.value };

    public static string GoodDataToString(GoodData data) =>
        $"{data.goodType} {(data.value <= 0 ? "-" : "+")} {Number(System.Math.Abs(data.value))}";

    public static void GetAttribute(EntityBase entity, string str) => GetAttribute(entity, GetGoodData(str));
    public static void GetAttribute(EntityBase entity, GoodData data) =>
        entity.m_EntityData.ExcuteAttributes(data.goodType, (long)data.value);

    /// <summary>Adds integer growth to a change, in its own unit.</summary>
    public static GoodData Grow(GoodData data, int amount)
    {
        data.value += data.percent ? amount * 100 : amount;
        return data;
    }

    /// <summary>A number as texts show it.</summary>
    public static string Number(float value) => value.ToString("G7", CultureInfo.InvariantCulture);

    /// <summary>Gives the entity every change of the goods; each call gives them again.</summary>
    public void GetGoods(EntityBase entity) { DealGoodsData(); DeadGoods(entity); }
    public void DealGoodsData() => Parse(list, Args);
    public void DeadGoods(EntityBase entity) { foreach (var data in list) GetAttribute(entity, data); }

    internal static void Parse(List<GoodData> list, string[] texts)
    {
        if (list.Count == 0)
            foreach (string text in texts ?? []) list.Add(GetGoodData(text));
    }
}

/// <summary>Pickups: what they change on whoever takes them.</summary>
public class Goods_food : LocalBean
{
    public int GoodID;
    public string Notes;
    [Column(Unread = true)] public string DropSound;
    public int GetSound;
    public string[] Values;

    readonly List<Goods_goods.GoodData> list = new();

    public void GetGoods(EntityBase entity) { DealGoodsData(); DeadGoods(entity); }
    public void DealGoodsData() => Goods_goods.Parse(list, Values);
    public void DeadGoods(EntityBase entity) { foreach (var data in list) Goods_goods.GetAttribute(entity, data); }
}

/// <summary>Which water tile fits which neighbours: nine cells, 1 water, 0 none, _ either.</summary>
public class Goods_water : LocalBean
{
    public string CheckID;
    public int[] WaterID;
}

public class Goods_goodsModel : LocalModel<Goods_goods, int> { }
public class Goods_foodModel : LocalModel<Goods_food, int> { }
public class Goods_waterModel : LocalModel<Goods_water, string> { }
