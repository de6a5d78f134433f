using System;
using TableTool;

namespace Jix.Util;

public static class Formula
{
    /// <summary>The share of damage that a defence takes away.</summary>
    public static float GetDefence(long defence) =>
        defence / ((float)(defence + GameConfig.MapGood.GetStandardDefence()) + 100f);

    /// <summary>The gold that pets of so many levels together find in so many seconds alone, and the share that their skills add.</summary>
    public static long GetOfflineGold(int seconds, int levels, float more) => (long)Math.Floor(seconds * .06 * (levels / 50 + 1) * (1 + more));

    /// <summary>The diamonds that stand in for missing gold: along the prices of the three packs of gold, whose size grows with the harvest.</summary>
    public static long GetNeedDiamond(long gold) => GetNeedDiamond(gold, LocalSave.Instance.Card_GetHarvestLevel(), LocalSave.Instance.GetGameRunData());

    public static long GetNeedDiamond(long gold, int harvestLevel, ClientLogic.Data.DPlayerGameRunData run)
    {
        var tables = LocalModelManager.Instance;
        var price = tables.Shop_Shop.buy_gold_diamond;
        var packs = Array.ConvertAll([0, 1, 2], pack => (float)tables.Drop_harvest.GetGoldPack(harvestLevel, pack, run));
        if (gold <= packs[0]) return (long)MathF.Ceiling(gold / packs[0] * price[0]);
        if (gold <= packs[1]) return price[0] + (long)MathF.Ceiling((gold - packs[0]) / (packs[1] - packs[0]) * (price[1] - price[0]));
        return price[1] + (long)MathF.Ceiling((gold - packs[1]) / (packs[2] - packs[1]) * (price[2] - price[1]));
    }
}
