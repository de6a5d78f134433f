using ClientNet.Common;
using ClientNet.Common.Base;
using ClientNet.Common.Collection;

namespace ClientLogic.Data;

public enum CHARGE_FLAG { CHARGE_FLAG_FIRST_CHARGE, CHARGE_FLAG_FIRST_CHARGE_REWARD, CHARGE_FLAG_NUM }

/// <summary>One month card. A new one holds zeros and so counts as bought until it is cleaned or read.</summary>
public sealed class MonthCardInfo : Record
{
    public readonly CustomBitArray DayFlag = new(7);
    public uint ActiveTime, LastRewardTime;

    public MonthCardInfo() : base(false) { }
    public override bool IsValid() => ValueHelper.IS_VALID(ActiveTime);
    public bool IsTimeValid(int time_duration) => IsValid() && TimeAPI.GetTime() < (long)ActiveTime + time_duration;

    protected override void Fields(ref FieldList f)
    {
        f.Part(DayFlag); f.Id(ref ActiveTime); f.Id(ref LastRewardTime);
    }
}

public sealed class FirstChargeInfo : Record
{
    public uint FirstChargeTime, LastFirstChargeRewardTime, LastFirstChargeRewardIndex;
    public byte FirstDaySelectIndex;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref FirstChargeTime); f.Id(ref LastFirstChargeRewardTime); f.Id(ref LastFirstChargeRewardIndex); f.Id(ref FirstDaySelectIndex);
    }
}

public sealed class VipMemberInfo : Record
{
    public uint Timeout, LastAddExpTime;
    public readonly CustomBitArray FlagList = new(1);

    public bool IsVipMemberTimeout(uint cur_time) => cur_time >= Timeout;
    public bool IsVipMember() => TimeAPI.GetTime() < Timeout;
    public uint GetLeftTime()
    {
        var now = TimeAPI.GetTime();
        return Timeout <= now ? 0 : ValueHelper.IS_VALID(Timeout) ? Timeout - now : Timeout;
    }

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref Timeout); f.Num(ref LastAddExpTime); f.Part(FlagList);
    }
}

public sealed class PlayerDBVipBox : Record
{
    public readonly CustomBitArray GiftFlag = new(21);
    public readonly CArrayEx<MonthCardInfo> MonthCardList = new(3);
    public readonly CustomBitArray ChargeFlag = new((int)CHARGE_FLAG.CHARGE_FLAG_NUM);
    public readonly FirstChargeInfo FirstCharge = new();
    public readonly CustomBitArray ChargedFlag = new(128);
    public readonly VipMemberInfo VipMember = new();
    public readonly FestivalAccMoney AccMoney = new();

    protected override void Fields(ref FieldList f)
    {
        f.Part(GiftFlag); f.Part(MonthCardList); f.Part(ChargeFlag); f.Part(FirstCharge);
        f.Part(ChargedFlag); f.Part(VipMember); f.Part(AccMoney);
    }
}

/// <summary>What was paid during a festival, and the rewards taken for it.</summary>
public sealed class FestivalAccMoney : Record
{
    public readonly CustomBitArray FlagList = new(30);
    public int AccMoneyCount;

    public void OnReset() => CleanUp();

    protected override void Fields(ref FieldList f)
    {
        f.Part(FlagList); f.Num(ref AccMoneyCount);
    }
}
