using System.Collections.Generic;
using System.Linq;
using ClientLogic.Common.ConfigBase;

namespace TableTool;

#nullable disable

/// <summary>A pack of the main shop: gold, diamonds or a welfare card.</summary>
public class Shop_Shop : LocalBean
{
    public int ID, ShopType;
    [Column(Unread = true)] public int[] ShowCond, CloseCond;
    public int Position, ProductType;
    [Column(Unread = true)] public int ProductId;
    public int ProductNum, PriceType;
    [Column(Unread = true)] public string SKU, SKUiOS;
    public float RealPrice, PriceAndroid, PriceiOS;
    public DBCKeyValue[] FirstReward, SignRewardSet;

    /// <summary>What the first of these packs brings besides.</summary>
    public int FirstDiamonds => Sets.Tagged(FirstReward).Sum(reward => reward.Count);

    public float GetShowPrice() => PlatformHelper.IsAndroid() ? PriceAndroid : PriceiOS;
}

/// <summary>A potion, or a bundle that gives one of several.</summary>
public class Shop_item : LocalBean
{
    public int ItemID, Type, Quality, EffectType;
    public string[] EffectArgs;
}

public class Shop_ReadyShop : LocalBean
{
    public int ID;
    [Column(Unread = true)] public int ProductType;
    [Column(Of = typeof(Shop_item))] public int ProductId;
    public int ProductNum, PriceType, Price;

    /// <summary>What it costs in a chapter; the column is the first one's.</summary>
    public int GetPrice(int cycle, int chapter) => Price * LocalModelManager.Instance.Stage_Level_stagechapter.GetPotionWorth(cycle, chapter);
}

/// <summary>The refresh rules of the random shop, all in row 1.</summary>
public class RandShop : LocalBean
{
    public int SystemID, ShopType, RandPoolID, RefreshTime, RefreshTimesMax, DeductValue;
    [Column(Unread = true)] public int LimitLevel, FreeTimes;
}

/// <summary>Gold for a diamond, from a progress on.</summary>
public class Shop_Gold : LocalBean
{
    public int ID, Level, Price;
}

public class Shop_ShopModel : LocalModel<Shop_Shop, int>
{
    /// <summary>The diamond prices of the three gold packs, read with an index.</summary>
    public GoldPrices buy_gold_diamond => new(this);

    public readonly struct GoldPrices(Shop_ShopModel shop)
    {
        public int this[int index] => index is >= 0 and <= 2 ? (int)(shop.GetBeanById(101 + index)?.RealPrice ?? 0) : 0;
    }
}

public class Shop_itemModel : LocalModel<Shop_item, int> { }
public class Shop_ReadyShopModel : LocalModel<Shop_ReadyShop, int> { }
public class RandShopModel : LocalModel<RandShop, int> { }

public class Shop_GoldModel : LocalModel<Shop_Gold, int>
{
    /// <summary>What the exchange sells besides the packs of the shop: exactly the gold that is missing, and a purse.</summary>
    public const int Missing = 104, Purse = 105, MostMissing = 50000, PurseDiamonds = 50;

    /// <summary>How much gold one diamond is worth to who has come so far.</summary>
    public int GetDiamond2Gold(ClientLogic.Data.DPlayerGameRunData run)
    {
        var (chapters, week) = (LocalModelManager.Instance.Stage_Level_stagechapter, run.GetWeeksInfo(false, 0));
        return GetGold(GetAllBeans(), chapters.GetAllMaxLevel(week.CurStage - 1) + week.StageNum, 0, GetAllBeans().Count - 1);
    }
    public int GetDiamond2Gold() => GetDiamond2Gold(LocalSave.Instance.GetGameRunData());

    /// <summary>The price of the last row that the level reaches, else of the first.</summary>
    public int GetGold(List<Shop_Gold> list, int level, int start, int end)
    {
        if (start < 0 || end >= list.Count || start > end) return 0;
        while (end > start && list[end].Level > level) end--;
        return list[end].Price;
    }
}
