using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using ClientLogic.Data;
using TableTool;

/// <summary>One thing that a piece or a place gives, as wide as a list of fixed width, and whether the worn piece gives less or more of it.</summary>
public sealed class EquipInfoAttributeOne : Component
{
    public Text Text_Attr;
    public Image Icon, Better, Worse;

    public void Init(EquipLine line, int compared = 0)
    {
        if (Transform.Parent is RectTransform list && list.GetComponent<LayoutGroup>() is not { Fit: true }) RectTransform.SizeDelta = RectTransform.SizeDelta with { X = list.Rect.Width };
        Text_Attr.Value = line.Text;
        Icon.Sprite = SpriteManager.GetCharUI("Attr_" + LocalModelManager.Instance.EquipAttr_Fight.GetAttrTypeNum(line.Key));
        Icon.Enabled = Icon.Sprite != null;
        Better.GameObject.Active = compared > 0;
        Worse.GameObject.Active = compared < 0;
    }
}

/// <summary>An attribute as it is written: the name in its colour, then the amount, and the range that it was drawn from.</summary>
public sealed record EquipLine(string Key, string Text, float Amount)
{
    /// <summary>On paper.</summary>
    public const string Rises = "37801F", Falls = "B0332B";
    const string RangeColor = "C2C2C2";

    static EquipAttr_FightModel Fights => LocalModelManager.Instance.EquipAttr_Fight;
    public static string Colored(string text, string color) => $"<color=#{color}>{text}</color>";

    public static EquipLine Of(Goods_goods.GoodShowData data, string more = "") => new(data.goodDataType,
        Colored(data.goodType + Tell("："), Fights.GetAttrColor(data.goodDataType)) + Colored((data.value is "0" or "0%" ? "+" : data.symbol) + data.value, "FFFFFF") + more,
        (data.symbol == "-" ? -1 : 1) * (float.TryParse(data.value.Replace("%", ""), CultureInfo.InvariantCulture, out float amount) ? System.Math.Abs(amount) : 0));

    /// <summary>What a piece gives. One that is only offered has not been drawn yet, and shows what may come.</summary>
    public static List<EquipLine> Of(LocalSave.EquipOne piece, DItem? item, bool isOffer)
    {
        var ranges = piece.data?.RandomAttribute ?? [];
        var shown = LocalModelManager.Instance.Equip_equip.GetEquipShowAttrs(piece, 1);
        int certain = shown.Count;
        if (item != null) Fights.GetEquipShowAttr(item, piece, shown, 1);
        if (shown.Count > 0 || !isOffer)
            return shown.Select((data, i) => Of(data, i < certain ? "" : Range(data.iconname, ranges.GetValueOrDefault(data.iconname)))).Where(line => line.Amount != 0).ToList();
        return ranges.Where(r => r.Value.Length >= 2).Select(r =>
            new EquipLine(r.Key, Colored(Tell(r.Key) + Tell("："), Fights.GetAttrColor(r.Key)) + Range(r.Key, r.Value), 0)).ToList();
    }

    /// <summary>What the level of a wear place gives, and in green what it gives at the next one.</summary>
    public static List<EquipLine> OfLevel(int place, bool grows) =>
        Grown(LocalModelManager.Instance.Equip_LevelUp.GetEquipShowAttrs(place), grows ? LocalModelManager.Instance.Equip_LevelUp.GetBeanById(place)?.AttributesUp : null);
    /// <summary>The same of its stars.</summary>
    public static List<EquipLine> OfStars(int place, bool grows) =>
        Grown(LocalModelManager.Instance.Equip_suit.GetEquipShowAttrs(place), grows ? LocalModelManager.Instance.Equip_suit.GetBeanById(place + 1)?.AttributesUp : null);
    static List<EquipLine> Grown(List<Goods_goods.GoodShowData> now, int[]? next) => now.Select((data, i) => Of(data, Next(data.value, next?.ElementAtOrDefault(i) ?? 0))).ToList();

    static string Next(string value, int more)
    {
        if (more <= 0) return "";
        string percent = value.EndsWith('%') ? "%" : "";
        float now = float.Parse(value.TrimEnd('%'), CultureInfo.InvariantCulture);
        return Colored($"  → +{Goods_goods.Number(now + more)}{percent}", "93DA4E");
    }

    static string Range(string key, int[]? range)
    {
        if (range is not [var least, var most, ..]) return "";
        string Number(int value) => key.Contains('%') ? Goods_goods.Number(value / 100f) + "%" : key.Contains('$') ? Goods_goods.Number(value / 100 / 100f) : value.ToString();
        return Colored(Tell("属性区间", Number(least), Number(most)), RangeColor);
    }

    /// <summary>Above 0 where a piece gives more of it than another, both its own line and the drawn one counted; 0 where that has none.</summary>
    public int Compare(List<EquipLine> piece, List<EquipLine> other) => other.Exists(line => line.Key == Key) ? Sum(piece).CompareTo(Sum(other)) : 0;
    float Sum(List<EquipLine> lines) => lines.Sum(line => line.Key == Key ? line.Amount : 0);
}
