using System;
using ClientLogic.Common.ConfigBase;
using TableTool;

/// <summary>What is on sale, and when.</summary>
public sealed class OfferTests : IDisposable
{
    const int SlotRound = 340;

    readonly SaveFixture world = new();
    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(true, -1)]
    [InlineData(true, 0, 2)]
    [InlineData(false, 0, 1)]
    public void APackMayBelongToRounds(bool sold, params int[] rounds)
    {
        LocalModelManager.Instance.PayGift.GetBeanById(1)!.WeekID = Array.ConvertAll(rounds, round => new DBCKeyValue { IntValue = round });
        SaveFixture.Save.CustomData[SlotRound] = 2;
        Assert.Equal(sold, SaveFixture.Save.GetTimeLimit(1));
        SaveFixture.Save.CustomData[SlotRound] = 0;
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(6, true)]
    [InlineData(7, false)]
    public void TheFirstWeeksPackGoesWithTheWeek(int days, bool sold)
    {
        const long opening = 1_767_571_200;
        Assert.Equal(sold, LocalModelManager.Instance.PayGift.GetBeanById(10)!.IsOnSale(0, opening + days * 86400 + 60, opening));
    }

    /// <summary>A chapter, the rooms won in it, and where the last opened box stood.</summary>
    [Theory]
    [InlineData(1, 5, 103, false)]
    [InlineData(1, 6, 103, true)]
    [InlineData(13, 0, 1209, true)]
    [InlineData(13, 0, 1214, false)]
    public void TheWayHasAStarWhileABoxWaits(int chapter, int rooms, int opened, bool waits)
    {
        var run = SaveFixture.Save.GetGameRunData();
        run.AddWeeksInfo(false, 0);
        var week = run.GetWeeksInfo(false, 0);
        (week.CurStage, week.StageNum, week.GetStageNum) = (chapter, rooms, opened);
        Assert.Equal(waits, SaveFixture.Save.CanGetLayerReward());
    }
}
