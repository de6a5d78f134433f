using ClientNet.Common.Collection;

namespace ClientLogic.Data;

/// <summary>Everything of the running festival.</summary>
public sealed class DFestivalBox : Record
{
    public readonly FestivalSign SignInfo = new();
    public readonly FestivalAccMoney AccMoney = new(), AccMoney2 = new();
    public readonly FestivalHotSpotBox HotSpotBox = new();
    public readonly FestivalGambBox GambBox = new();
    public readonly FestivalGuildSubject GuildSubjectInfo = new();
    public readonly FestivalFirstAccMoney FirstAccMoney = new();
    public readonly FestivalRaffle Raffle = new();

    protected override void Fields(ref FieldList f)
    {
        f.Part(SignInfo); f.Part(AccMoney); f.Part(HotSpotBox); f.Part(GambBox);
        f.Part(AccMoney2); f.Part(GuildSubjectInfo); f.Part(FirstAccMoney); f.Part(Raffle);
    }
}

public sealed class FestivalSign : Record
{
    public readonly CustomBitArray FlagList = new(32);
    public void SetFlag(int idx, bool is_bo) => FlagList[idx] = is_bo;
    public bool GetFlag(int idx) => FlagList[idx];
    public void OnReset() => CleanUp();
    protected override void Fields(ref FieldList f) => f.Part(FlagList);
}

public sealed class FestivalHotSpot : Record<ushort>
{
    public ushort HotSpotID;
    public byte State;
    public readonly CArray<int> FlagList = new(2);
    protected override ushort RecordKey => HotSpotID;
    public bool IsComplete() => State is 1 or 2;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref HotSpotID); f.Id(ref State); f.Part(FlagList);
    }
}

public sealed class FestivalHotSpotBox : Record
{
    public readonly CustomArray<FestivalHotSpot> HotSpotList = new(30);
    public readonly CustomBitArray RewardFlagList = new(10);
    public FestivalHotSpot FindQuest(ushort quest_id) => HotSpotList.FindItem(new FestivalHotSpot { HotSpotID = quest_id });
    public void OnReset() => CleanUp();

    protected override void Fields(ref FieldList f)
    {
        f.Part(HotSpotList); f.Part(RewardFlagList);
    }
}

public sealed class FestivalGambBox : Record
{
    public ushort RollCount;
    public byte PoolIndex;
    public void OnReset() => CleanUp();

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref RollCount); f.Num(ref PoolIndex);
    }
}

public sealed class FestivalGuildSubject : Record
{
    public readonly CustomBitArray FlagList = new(1);
    public void OnReset() => CleanUp();
    protected override void Fields(ref FieldList f) => f.Part(FlagList);
}

public sealed class FestivalFirstAccMoneyDayData : Record
{
    public uint AccMoneyCount;
    public readonly CustomBitArray RewardList = new(20);

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref AccMoneyCount); f.Part(RewardList);
    }
}

public sealed class FestivalFirstAccMoneyWeekData : Record
{
    public readonly CArrayEx<FestivalFirstAccMoneyDayData> DayDataList = new(7);
    public uint WeekAccMoneyCount;
    public readonly CustomBitArray WeekRewardList = new(20);
    public void OnResetWeek() => CleanUp();

    protected override void Fields(ref FieldList f)
    {
        f.Part(DayDataList); f.Num(ref WeekAccMoneyCount); f.Part(WeekRewardList);
    }
}

public sealed class FestivalFirstAccMoney : Record
{
    public readonly FestivalFirstAccMoneyWeekData FirstWeekData = new(), WeekData = new();
    public void OnReset() => CleanUp();

    protected override void Fields(ref FieldList f)
    {
        f.Part(FirstWeekData); f.Part(WeekData);
    }
}

public sealed class FestivalRaffle : Record
{
    public uint RaffleCount, AccMoneyCount;
    public readonly CustomBitArray RaffleFlag = new(24), RaffleAccRewardFlag = new(24);
    public readonly CustomArrayValue<byte> RaffleList = new(24);
    public void OnReset() => CleanUp();

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref RaffleCount); f.Part(RaffleFlag); f.Part(RaffleList); f.Part(RaffleAccRewardFlag); f.Num(ref AccMoneyCount);
    }
}

public sealed class DBLotteryInfo : Record
{
    public byte Count, TotalCount, VipCount;
    public uint Timeout;

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref Count); f.Num(ref TotalCount); f.Num(ref VipCount); f.Num(ref Timeout);
    }
}

public sealed class DPlayerLotteryBox : Record
{
    public readonly CArrayEx<DBLotteryInfo> InfoList = new(3);

    /// <summary>The second slot is not a daily one.</summary>
    public void DailyReset()
    {
        InfoList[0].CleanUp();
        InfoList[2].CleanUp();
    }

    protected override void Fields(ref FieldList f) => f.Part(InfoList);
}
