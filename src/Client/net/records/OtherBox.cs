using ClientNet.Common.Collection;

namespace ClientLogic.Data;

/// <summary>Counters that the server begins anew by day or week.</summary>
public sealed class DPlayerOtherBox : Record
{
    public readonly CArray<int> FightList = new(7);
    public readonly CustomBitArray DailyFightRewarded = new(7);
    public readonly GambData Gamb = new();
    public readonly GambDataEx GambEx = new();
    public readonly AccMoneyData AccMoney = new();
    public readonly AccCostData AccCost = new();
    public readonly ResetFuncData ResetFunc = new();
    public readonly HonorKillData HonorKill = new();
    public readonly FortuneData Fortune = new();
    public readonly TimeGiftData TimeGiftInfo = new();
    public byte RefundFlag;

    public void OnDailyReset()
    {
        foreach (var unit in Gamb.GambUnitList.GetBuf()) unit.OnDailyReset();
        AccMoney.OnDailyReset();
        HonorKill.OnDailyReset();
        Fortune.DayAccCount = Fortune.DayAccMoney = 0;
    }

    public void OnWeekReset()
    {
        Fortune.OnWeekReset();
        Gamb.GambCount = 0;
        Gamb.RewardList.CleanUp();
        foreach (var unit in GambEx.GambNormalList.GetBuf()) unit.OnWeekReset();
    }

    protected override void Fields(ref FieldList f)
    {
        f.Part(FightList); f.Part(DailyFightRewarded); f.Part(Gamb); f.Part(GambEx); f.Part(AccMoney); f.Part(AccCost);
        f.Part(ResetFunc); f.Part(HonorKill); f.Part(Fortune); f.Part(TimeGiftInfo); f.Num(ref RefundFlag);
    }
}

public sealed class GambData : Record
{
    public readonly CArrayEx<GambUnit> GambUnitList = new(8);
    public uint GambCount, LuckNum;
    public readonly CustomBitArray RewardList = new(24);

    protected override void Fields(ref FieldList f)
    {
        f.Part(GambUnitList); f.Num(ref GambCount); f.Num(ref LuckNum); f.Part(RewardList);
    }
}

public sealed class GambDataEx : Record
{
    public readonly CArrayEx<GambUnitNormal> GambNormalList = new(4);
    protected override void Fields(ref FieldList f) => f.Part(GambNormalList);
}

public sealed class GambUnit : Record
{
    public uint BuyCount;
    public void OnDailyReset() => BuyCount = 0;
    public void OnFestivalReset() => BuyCount = 0;
    protected override void Fields(ref FieldList f) => f.Num(ref BuyCount);
}

public sealed class GambUnitNormal : Record
{
    public uint GambCount, LuckNum;
    public readonly CustomBitArray RewardList = new(24);

    /// <summary>The luck stays.</summary>
    public void OnWeekReset()
    {
        GambCount = 0;
        RewardList.CleanUp();
    }

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref GambCount); f.Num(ref LuckNum); f.Part(RewardList);
    }
}

public sealed class HonorKillData : Record
{
    public readonly CustomBitArray FlagList = new(1);
    public int LastKillCount, KillCount;

    public void OnDailyReset()
    {
        FlagList.CleanUp();
        LastKillCount = KillCount;
        KillCount = 0;
    }

    protected override void Fields(ref FieldList f)
    {
        f.Part(FlagList); f.Num(ref LastKillCount); f.Num(ref KillCount);
    }
}

public sealed class FortuneData : Record
{
    public uint Score, DayAccCount, DayAccMoney, WeekTotalCostMoney, WeekTotalScore, LotteryCount;
    public readonly CArray<uint> WeekAccCount = new(2), WeekAccMoney = new(2);
    public readonly CustomBitArray LotteryList = new(128);

    public void OnReset() => CleanUp();
    public void OnWeekReset()
    {
        WeekAccCount.CleanUp();
        WeekAccMoney.CleanUp();
        LotteryCount = WeekTotalCostMoney = WeekTotalScore = 0;
        LotteryList.CleanUp();
    }

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref Score); f.Num(ref DayAccCount); f.Num(ref DayAccMoney); f.Part(WeekAccCount); f.Part(WeekAccMoney);
        f.Num(ref WeekTotalCostMoney); f.Num(ref WeekTotalScore); f.Num(ref LotteryCount); f.Part(LotteryList);
    }
}

public sealed class AccMoneyData : Record
{
    public int AccCount, DailyAccCount, ContDailyAccMoney;
    public readonly CustomBitArray AccFlag = new(32), DailyAccFlag = new(3), ContDailyAccFlag = new(4);
    public uint AccTimeout, LastContDailyAccTime;
    public byte ContDailyAccCount;

    public void OnDailyReset()
    {
        DailyAccCount = ContDailyAccMoney = 0;
        DailyAccFlag.CleanUp();
    }

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref AccCount); f.Part(AccFlag); f.Id(ref AccTimeout); f.Num(ref DailyAccCount); f.Part(DailyAccFlag);
        f.Num(ref LastContDailyAccTime); f.Num(ref ContDailyAccCount); f.Part(ContDailyAccFlag); f.Num(ref ContDailyAccMoney);
    }
}

public sealed class AccCostData : Record
{
    public uint UpdateTime, LastContDailyAccTime;
    public int DailyAccCount, ContDailyAccMoney;
    public readonly CustomBitArray DailyAccFlag = new(3), ContDailyAccFlag = new(4);
    public byte ContDailyAccCount;

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref UpdateTime); f.Num(ref DailyAccCount); f.Part(DailyAccFlag); f.Num(ref LastContDailyAccTime);
        f.Num(ref ContDailyAccCount); f.Part(ContDailyAccFlag); f.Num(ref ContDailyAccMoney);
    }
}

public sealed class ResetFuncData : Record
{
    public readonly CArray<uint> LastResetFuncTime = new(15, uint.MaxValue);
    protected override void Fields(ref FieldList f) => f.Part(LastResetFuncTime);
}

public sealed class TimeGift : Record<ushort>
{
    public enum FLAG { F_OFFER_REWARDED }

    public ushort ID;
    public uint Timeout, OpenTime, BuyCount, OfferRewardTimeout;
    public readonly CustomBitArray FlagList = new(1);
    protected override ushort RecordKey => ID;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref ID); f.Id(ref Timeout); f.Id(ref OpenTime); f.Num(ref BuyCount); f.Id(ref OfferRewardTimeout); f.Part(FlagList);
    }
}

public sealed class TimeGiftData : Record
{
    public readonly CustomArray<TimeGift> GiftList = new(100);
    public TimeGift FindGift(ushort wish_id) => GiftList.FindItem(new TimeGift { ID = wish_id });
    protected override void Fields(ref FieldList f) => f.Part(GiftList);
}

public sealed class DMapStarLevel : Record<ushort>
{
    public ushort MapID;
    public byte Level;
    protected override ushort RecordKey => MapID;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref MapID); f.Num(ref Level);
    }
}

public sealed class DRebornBox : Record
{
    public readonly CustomBitArray GoalUnlockList = new(8);
    public byte CurPhase;

    protected override void Fields(ref FieldList f)
    {
        f.Part(GoalUnlockList); f.Num(ref CurPhase);
    }
}

public sealed class DPlayerDieInfo : Record
{
    public uint ReliveTime, LastDieTime, ReliveCDTime, LocalTimeout;
    public byte LocalReliveCount, VipLocalReliveCount, RoleType, Param;
    public long Attacker;

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref ReliveTime); f.Num(ref LastDieTime); f.Num(ref ReliveCDTime); f.Num(ref LocalReliveCount); f.Num(ref LocalTimeout);
        f.Num(ref VipLocalReliveCount); f.Id(ref Attacker); f.Id(ref RoleType); f.Id(ref Param);
    }
}
