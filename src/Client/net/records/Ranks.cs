using ClientNet.Common;
using ClientNet.Common.Collection;

namespace ClientLogic.Data;

public enum RANK_TYPE : byte { RANK_PLAYER_RACE, RANK_PLAYER_TIME, RANK_PLAYER_ELITE_TIME, RANK_PLAYER_END = 10, RANK_TYPE_MAX }

/// <summary>One value of a ranking.</summary>
public sealed class InputRankValue : Record
{
    public long UniqueID, SortData, SubSortData, ExtendData;
    public byte RankType;
    public ushort Ranking;
    public uint UpdateTime;
    public int RankMask;

    public InputRankValue() { }
    public InputRankValue(long unique_id, byte rank_type, ushort ranking, long sort_data, long sub_sort_data, long extend_data, uint update_time)
        : base(false) =>
        (UniqueID, RankType, Ranking, SortData, SubSortData, ExtendData, UpdateTime) =
        (unique_id, rank_type, ranking, sort_data, sub_sort_data, extend_data, update_time);

    public override bool IsValid() => ValueHelper.IS_VALID(UniqueID);

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref UniqueID); f.Id(ref RankType); f.Id(ref Ranking); f.Id(ref SortData); f.Id(ref SubSortData);
        f.Id(ref ExtendData); f.Num(ref UpdateTime); f.Num(ref RankMask);
    }
}

/// <summary>One season's reward of a ranking.</summary>
public sealed class PDRankRewardInfo : Record<uint>
{
    public uint RewardTime;
    public ushort Ranking;
    public byte Rewarded;
    protected override uint RecordKey => RewardTime;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref RewardTime); f.Id(ref Ranking); f.Num(ref Rewarded);
    }
}
