using System.Collections.Generic;
using ClientNet.Common.Base;
using TableTool;

/// <summary>The calendar of the ranking seasons: three days to climb, one to be rewarded. The server goes by it too.</summary>
public readonly record struct RankSeason(int Number, int LeftTime, bool IsRewardDay)
{
    const int Day = 86400, Days = 4, SeasonsWithRewards = 8;

    /// <param name="seconds">Since the server opened.</param>
    public static RankSeason At(int seconds)
    {
        int past = seconds % (Days * Day), climb = (Days - 1) * Day;
        return new(seconds / (Days * Day) + 1, past < climb ? climb - past : Days * Day - past, past >= climb);
    }

    public static RankSeason Now => At((int)TimeAPI.GetTime() - LocalSave.Instance.GetServerOpenTime());

    /// <summary>What a place brings. Seasons take turns.</summary>
    public Rank_reword? Row(int place)
    {
        int season = (Number - 1) % SeasonsWithRewards + 1;
        return LocalModelManager.Instance.Rank_reword.GetAllBeans().FindLast(r => r.SensonID == season && r.MinRank <= place && place <= r.maxRank);
    }

    /// <summary>The same, each a kind, what, and how many.</summary>
    public List<BoxRewardModuleProxy.RewardData> Rewards(int place)
    {
        var list = new List<BoxRewardModuleProxy.RewardData>();
        foreach (string text in Row(place)?.Drop ?? [])
            if (Drop_DropModel.GetDropData(text) is { } drop) list.Add(new((int)drop.type, drop.id, drop.count));
        return list;
    }
}
