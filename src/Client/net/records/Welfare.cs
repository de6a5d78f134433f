using ClientLogic.GameCommon;
using ClientNet.Common;
using ClientNet.Common.Collection;

namespace ClientLogic.Data;

/// <summary>One offer of the mall.</summary>
public sealed class MallItemData : Record<int>
{
    public int MallID, ShopType, SubType, DiscountPrice, Price, Mask;
    public uint ItemID, DiscountStartTime, DiscountEndTime, SellStartTime, SellEndTime;
    public byte ItemStackNum, BuyNum, MoneyType;
    protected override int RecordKey => MallID;

    static bool Within(uint time, uint start, uint end) => time >= start && time < end;
    public bool IsTimeout(uint now_time) => SellStartTime < SellEndTime && !Within(now_time, SellStartTime, SellEndTime);
    public int GetPrice(uint now_time) =>
        IsTimeout(now_time) ? int.MaxValue : Within(now_time, DiscountStartTime, DiscountEndTime) ? DiscountPrice : Price;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref MallID); f.Num(ref ShopType); f.Id(ref ItemID); f.Num(ref ItemStackNum); f.Num(ref BuyNum); f.Id(ref MoneyType);
        f.Num(ref DiscountPrice); f.Num(ref Price); f.Num(ref Mask); f.Num(ref DiscountStartTime); f.Num(ref DiscountEndTime);
        f.Num(ref SellStartTime); f.Num(ref SellEndTime);
        if (f.Cleaning) f.Id(ref SubType);
    }
}

public sealed class HangUpReward : Record
{
    public uint OfflineTime, MaxOfflineTime, SceneTime;
    public byte Rewarded;

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref OfflineTime); f.Num(ref Rewarded); f.Num(ref MaxOfflineTime); f.Num(ref SceneTime);
    }
}

public sealed class FundBox : Record
{
    public readonly CustomBitArray[] FundList = [new(30), new(30), new(30), new(30)];
    public readonly CustomBitArray FundTypeList = new(4);

    public CustomBitArray? GetFundList(byte fund_type) => fund_type < FundList.Length ? FundList[fund_type] : null;

    /// <summary>The highest fund taken, or 255.</summary>
    public byte GetCurFundType()
    {
        for (var i = FundList.Length - 1; i >= 0; i--)
            if (FundTypeList[i]) return (byte)i;
        return byte.MaxValue;
    }

    protected override void Fields(ref FieldList f)
    {
        foreach (var fund in FundList) f.Part(fund);
        f.Part(FundTypeList);
    }
}

/// <summary>Which signs of a list are done.</summary>
public abstract class SignRecord : Record
{
    public readonly CustomBitArray SignList = new(32);
    protected override void Fields(ref FieldList f) => f.Part(SignList);
}

public sealed class FightSign : SignRecord;
public sealed class LevelSign : SignRecord;
public sealed class OnlineSign : SignRecord;

public sealed class PlayerDBWelfare : Record
{
    public readonly LevelSign Level = new();
    public readonly FightSign Fight = new();
    public readonly OnlineSign Online = new();
    public uint OneDayTime;
    public readonly PlayerBagStartInfo BagInfo = new();
    public readonly HangUpReward HangUp = new();
    public readonly FundBox Fund = new();

    public void OnDaliyReset()
    {
        Online.CleanUp();
        OneDayTime = 0;
    }

    protected override void Fields(ref FieldList f)
    {
        f.Part(Level); f.Part(Fight); f.Part(Online); f.Num(ref OneDayTime); f.Part(BagInfo); f.Part(HangUp); f.Part(Fund);
    }
}

public sealed class GotoInfo : Record
{
    public ushort TypeID;
    public float Dir;
    public readonly POS Pos = new();

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref TypeID); f.Num(ref Dir); f.Part(Pos);
    }
}

/// <summary>The sign-in calendars.</summary>
public sealed class PlayerDBSignData : Record
{
    public readonly CustomBitArray ThirtySignList = new(30), ThirtyVipSignList = new(30), FullSignList = new(5), SevenSignList = new(7);
    public uint UnlockTime, ThirtyResetTime, SevenResetTime;

    /// <summary>The day behind the last one signed; -1 after the seventh.</summary>
    public int GetNextSevenThiry()
    {
        var day = 6;
        while (day >= 0 && !SevenSignList[day]) day--;
        return day == 6 ? -1 : day + 1;
    }

    protected override void Fields(ref FieldList f)
    {
        f.Part(ThirtySignList); f.Part(ThirtyVipSignList); f.Part(FullSignList); f.Part(SevenSignList);
        f.Id(ref UnlockTime); f.Num(ref ThirtyResetTime); f.Num(ref SevenResetTime);
    }
}

public enum ACHIEVE_STATE : byte { AS_INVALID, AS_ONGOING, AS_COMPLETE, AS_SUBMIT, AS_OVERDUE }

public sealed class AchieveInfo : Record<ushort>
{
    public ushort AchieveID;
    public byte State;
    public readonly CArray<int> AchieveFlag = new(2);
    protected override ushort RecordKey => AchieveID;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref AchieveID); f.Num(ref State); f.Part(AchieveFlag);
    }
}

public sealed class PlayerDBAchieveBox : Record
{
    public readonly CustomArray<AchieveInfo> AchieveList = new(1200, typeof(ushort));
    public AchieveInfo? GetAchieve(ushort achieve_id) =>
        ValueHelper.IS_VALID(achieve_id) ? AchieveList.FindItem(new AchieveInfo { AchieveID = achieve_id }) : null;
    protected override void Fields(ref FieldList f) => f.Part(AchieveList);
}

public sealed class SectionRewradFlag : Record
{
    public readonly CustomBitArray SectionRewardFlag = new(6);
    protected override void Fields(ref FieldList f) => f.Part(SectionRewardFlag);
}

public sealed class SectionTypeList : Record
{
    public readonly CArrayEx<SectionRewradFlag> SectionList = new(6);
    protected override void Fields(ref FieldList f) => f.Part(SectionList);
}

public sealed class TitleInfo : Record<int>
{
    public int TitleID;
    public uint EndTime;
    protected override int RecordKey => TitleID;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref TitleID); f.Id(ref EndTime);
    }
}

public sealed class DPlayerTitleBox : Record
{
    public int NowTitleID;
    public readonly CustomArray<TitleInfo> TitleList = new(128);

    public void InsertTitle(int title_id, uint end_time)
    {
        RemoveTitle(title_id);
        TitleList.Add(new TitleInfo { TitleID = title_id, EndTime = end_time });
    }

    public void RemoveTitle(int title_id) => TitleList.Remove(new TitleInfo { TitleID = title_id });
    public bool HasTitle(int title_id) => GetTitleInfo(title_id).IsValid();
    public TitleInfo GetTitleInfo(int title_id) => TitleList.FindItem(new TitleInfo { TitleID = title_id });

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref NowTitleID); f.Part(TitleList);
    }
}

public sealed class WishInfo : Record<ushort>
{
    public ushort WishID;
    public byte Quality, Star;
    public uint Bless;
    protected override ushort RecordKey => WishID;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref WishID); f.Num(ref Quality); f.Num(ref Star); f.Num(ref Bless);
    }
}

public sealed class WishSlotInfo : Record<ushort>
{
    public ushort WishID;
    public byte IsActive;
    protected override ushort RecordKey => WishID;
    public override bool IsValid() => true;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref WishID); f.Num(ref IsActive);
    }
}

public sealed class DWishBox : Record
{
    public readonly CustomArray<WishInfo> WishList = new(50);
    public readonly CustomArray<WishSlotInfo> WishSlotList = new(30);

    public WishInfo FindWish(ushort wish_id) => WishList.FindItem(new WishInfo { WishID = wish_id });
    public WishSlotInfo FindWishSlot(ushort wish_id) => WishSlotList.FindItem(new WishSlotInfo { WishID = wish_id });
    public int FindWishSlotIndex(ushort wish_id) => WishSlotList.Find(new WishSlotInfo { WishID = wish_id });

    protected override void Fields(ref FieldList f)
    {
        f.Part(WishList); f.Part(WishSlotList);
    }
}
