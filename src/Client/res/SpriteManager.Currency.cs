using System.Collections.Generic;

public static partial class SpriteManager
{
    static readonly Dictionary<CurrencyType, string> PropPath = new()
    {
        [CurrencyType.Gold] = "Currency_Gold", [CurrencyType.Diamond] = "Currency_Diamond", [CurrencyType.Key] = "Currency_Key",
        [CurrencyType.Exp] = "1100002", [CurrencyType.ForgeKey] = "MainPanel2_17", [CurrencyType.TalentKey] = "MainPanel2_09",
        [CurrencyType.PetFood] = "MainPanel2_33", [CurrencyType.WoodKey] = "202001", [CurrencyType.StoneKey] = "202002",
        [CurrencyType.EquipJingHua] = "202002",
        [CurrencyType.Scroll] = "MainPanel2_36", [CurrencyType.HuoZhong] = "MainPanel2_40", [CurrencyType.LevelExp] = "1100002",
        [CurrencyType.DiamondBoxNormal] = "Currency_DiamondBoxNormal", [CurrencyType.DiamondBoxLarge] = "Currency_DiamondBoxLarge",
        // what a box may hold, unknown until it opens
        [(CurrencyType)103] = "Currency_Equip_Random_Quality_3", [(CurrencyType)104] = "Currency_Equip_Random_Quality_4",
        [(CurrencyType)105] = "Currency_Equip_Random_Quality_5", [(CurrencyType)106] = "Currency_Equip_Random_Quality_6",
        [(CurrencyType)107] = "Currency_Equip_Random_Quality_7", [(CurrencyType)201] = "Currency_EquipExp_Random", [(CurrencyType)301] = "Currency_AdRemove",
    };

    public static Sprite? GetUICommonCurrency(int type) => GetUICommonCurrency((CurrencyType)type);
    /// <summary>By the server's slot.</summary>
    public static Sprite? GetUICommonSlot(int slot) =>
        TableTool.LocalModelManager.Instance.Currency_Info.GetBeanById(slot) is { } row ? GetUICommon(row.Icon) : GetUICommonCurrency(LocalSave.GetCurrencyID(slot));
    public static Sprite? GetUICommonCurrency(CurrencyType type)
    {
        if (PropPath.TryGetValue(type, out var name)) return GetUICommon(name);
        SdkManager.Bugly_Report("SpriteManager", $"GetUICommonCurrency[{type}] is not in ConstString.PropPath");
        return GetUICommon("Currency_Gold");
    }
}
