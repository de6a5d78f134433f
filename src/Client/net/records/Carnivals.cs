using ClientNet.Common;
using ClientNet.Common.Collection;

namespace ClientLogic.Data;

/// <summary>The key of one carnival: its index in the low half, its time in the high half.</summary>
public sealed class CarnivalKey : Record
{
    ulong m_CarnivalID;

    public CarnivalKey() { }
    public CarnivalKey(ulong u_id) : base(false) => m_CarnivalID = u_id;

    public ulong CarnivalID { get => m_CarnivalID; set => m_CarnivalID = value; }
    public uint GetCarnivalIndex() => (uint)m_CarnivalID;
    public uint GetCarnivalTime() => (uint)(m_CarnivalID >> 32);
    public override bool IsValid() => ValueHelper.IS_VALID(m_CarnivalID);
    protected override void Fields(ref FieldList f) => f.Id(ref m_CarnivalID);
}

/// <summary>What the server says about one carnival.</summary>
public sealed class CarnivalStatus : Record
{
    public enum STATUS_FLAG_LIST { IS_ACTIVE, STATUS_NUM }

    public readonly CarnivalKey CarnivalID = new();
    public uint ActiveTime, CloseTime;
    public readonly CustomBitArray StatusFlag = new((int)STATUS_FLAG_LIST.STATUS_NUM);
    public byte ClientStatus;
    public override bool IsValid() => CarnivalID.IsValid();

    protected override void Fields(ref FieldList f)
    {
        f.Part(CarnivalID); f.Num(ref ActiveTime); f.Num(ref CloseTime); f.Part(StatusFlag); f.Id(ref ClientStatus);
    }
}

/// <summary>The player's part in one carnival.</summary>
public sealed class CarnivalInfo : Record
{
    public ulong CarnivalID;
    public byte FinishCount, CompleteState;
    public readonly CArray<byte> CarnivalFlag = new(10);

    public uint GetCarnivalIndex() => (uint)CarnivalID;
    public uint GetCarnivalTime() => (uint)(CarnivalID >> 32);
    public override bool IsValid() => ValueHelper.IS_VALID(CarnivalID);
    // a left carnival equals nothing, so that its slot is never taken again
    public override bool Equals(object? obj) => IsValid() && obj is CarnivalInfo other && other.CarnivalID == CarnivalID;
    public override int GetHashCode() => (int)CarnivalID;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref CarnivalID); f.Id(ref FinishCount); f.Num(ref CompleteState); f.Part(CarnivalFlag);
    }
}

public sealed class CarnivalThing : Record
{
    public uint FirstActiveTime, FinishCount;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref FirstActiveTime); f.Num(ref FinishCount);
    }
}

public sealed class Carnival1v1RecordInfo : Record
{
    public uint CreateTime;
    public byte IsWin;
    public ulong SrcGUID, TarGUID;
    public ushort SrcRank, OldSrcRank, TarRank;
    public override bool IsValid() => ValueHelper.IS_VALID(SrcGUID) && ValueHelper.IS_VALID(TarGUID);

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref CreateTime); f.Num(ref IsWin); f.Id(ref SrcGUID); f.Id(ref TarGUID); f.Id(ref SrcRank); f.Id(ref OldSrcRank); f.Id(ref TarRank);
    }
}

/// <summary>What can be made up for of a missed activity.</summary>
public sealed class RetrieveInfo : Record<ushort>
{
    const int MAX_DAY_NUM = 7;
    public ushort RetrieveID, LastFreeCount, LastAccCount, TotalLastFreeCount, TotalLastAccCount;
    public byte FreeCount, AccCount;
    public uint LastResetTime;
    public readonly CustomBitArray FlagList = new(2);
    public readonly CustomArrayValue<byte> DayFreeCountList = new(MAX_DAY_NUM, (byte)0), DayAccCountList = new(MAX_DAY_NUM, (byte)0);
    protected override ushort RecordKey => RetrieveID;

    /// <summary>All seven days count, also when nothing happened on them.</summary>
    public override void CleanUp()
    {
        base.CleanUp();
        DayFreeCountList.SetSize(MAX_DAY_NUM);
        DayAccCountList.SetSize(MAX_DAY_NUM);
    }

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref RetrieveID); f.Id(ref LastFreeCount); f.Id(ref LastAccCount); f.Num(ref FreeCount); f.Num(ref AccCount);
        f.Id(ref LastResetTime); f.Part(FlagList); f.Part(DayFreeCountList); f.Part(DayAccCountList);
        f.Num(ref TotalLastFreeCount); f.Num(ref TotalLastAccCount);
    }
}

public sealed class DCarnivalBox : Record
{
    public int CarnivalLiveness;
    public readonly CustomBitArray LivenessReward = new(10);
    public readonly CustomArray<CarnivalInfo> CarnivalList = new(128, typeof(ushort));
    public readonly CustomArray<CarnivalThing> CarnivalThingList = new(128, typeof(ushort));
    public readonly CustomArray<RetrieveInfo> RetrieveList = new(256, typeof(ushort));
    public uint LastRetrieveTime, LastRetrieveWeekTime;
    public byte RetrieveDays, RetrieveWeeks;

    /// <summary>Answers the new slot; -1 when the player takes part already or the list is full.</summary>
    public int JoinCarnival(ulong carnival_id) =>
        GetCarnival(carnival_id) == null ? CarnivalList.Add(new CarnivalInfo { CarnivalID = carnival_id }) : -1;
    public void QuitCarnival(ulong carnival_id) => GetCarnival(carnival_id)?.CleanUp();
    public CarnivalInfo? GetCarnival(ulong carnival_id)
    {
        for (var i = 0; i < CarnivalList.GetSize(); i++)
            if (CarnivalList[i].IsValid() && CarnivalList[i].CarnivalID == carnival_id) return CarnivalList[i];
        return null;
    }

    public CarnivalInfo? FindCarnival(ushort carnival_id) => carnival_id < CarnivalList.GetMaxNum() ? CarnivalList[carnival_id] : null;
    public RetrieveInfo FindRetrieve(ushort retrieve_id) => RetrieveList.FindItem(new RetrieveInfo { RetrieveID = retrieve_id });

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref CarnivalLiveness); f.Part(LivenessReward); f.Part(CarnivalList); f.Part(CarnivalThingList); f.Part(RetrieveList);
        f.Id(ref LastRetrieveTime); f.Id(ref LastRetrieveWeekTime); f.Num(ref RetrieveDays); f.Num(ref RetrieveWeeks);
    }
}
