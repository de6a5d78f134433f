using System;
using TableTool;

namespace Jix.Util;

public static class Formula
{
    /// <summary>The share of damage that a defence takes away.</summary>
    public static float GetDefence(long defence) =>
        defence / ((float)(defence + GameConfig.MapGood.GetStandardDefence()) + 100f);

    /// <summary>The gold that pets of so many levels together find in so many seconds alone.</summary>
    public static long GetOfflineGold(int seconds, int levels) => (long)Math.Floor(seconds * .06 * (levels / 50 + 1));

    /// <summary>The diamonds that stand in for missing gold: along the prices of the three packs of gold, whose size grows with the harvest.</summary>
    public static long GetNeedDiamond(long gold)
    {
        long hour = LocalSave.Instance.Card_GetHarvestGold() * 60L;
        if (hour <= 0) hour = 60;
        var price = LocalModelManager.Instance.Shop_Shop.buy_gold_diamond;
        float small = hour * 8, middle = hour * 24, large = hour * 72;
        if (gold <= small) return (long)MathF.Ceiling(gold / small * price[0]);
        if (gold <= middle) return price[0] + (long)MathF.Ceiling((gold - small) / (middle - small) * (price[1] - price[0]));
        return price[1] + (long)MathF.Ceiling((gold - middle) / (large - middle) * (price[2] - price[1]));
    }
}
