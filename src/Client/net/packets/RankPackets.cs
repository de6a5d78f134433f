using ClientLogic.Data;
using ClientNet.Common.Collection;

namespace ClientLogic.NetPacket;

/// <summary>Asks for a ranking newer than the copy at hand.</summary>
public class PDRank : PacketBody
{
    public byte RankType;
    public uint LastUpdateTime;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref RankType); f.Id(ref LastUpdateTime);
    }
}

public sealed class PDGetRankReward : PDRank;

/// <summary>One entry of a ranking.</summary>
public class PlayerRankClientDataBase : Record
{
    static readonly PlayerRankClientDataBase m_Ins = new();
    public readonly CustomArrayByte CharName = new(101);
    public ushort Level;
    public readonly InputRankValue RankData = new();

    public static PlayerRankClientDataBase GetIns() => m_Ins;
    public override bool IsValid() => RankData.IsValid();
    public ushort GetRanking() => RankData.Ranking;
    public void SetRanking(ushort ranking) => RankData.Ranking = ranking;

    protected override void Fields(ref FieldList f)
    {
        f.Part(CharName); f.Num(ref Level); f.Part(RankData);
    }
}

/// <summary>An entry with the player's looks.</summary>
public sealed class PlayerRankClientData : PlayerRankClientDataBase
{
    static readonly PlayerRankClientData m_Ins = new();
    public readonly EquipModelList EquipList = new();
    public readonly ClientFashionInfoList FashionInfoList = new();
    public static new PlayerRankClientData GetIns() => m_Ins;

    protected override void Fields(ref FieldList f)
    {
        base.Fields(ref f);
        f.Part(EquipList); f.Part(FashionInfoList);
    }
}

public sealed class PDPlayerRankResult : PDRank
{
    public readonly CustomArray<PlayerRankClientDataBase> RankData = new(101);

    protected override void Fields(ref FieldList f)
    {
        base.Fields(ref f);
        f.Part(RankData);
    }
}

public sealed class PDGetRankRewardResult : PDRank
{
    public readonly CustomArray<PDRankRewardInfo> RankData = new(10);

    protected override void Fields(ref FieldList f)
    {
        base.Fields(ref f);
        f.Part(RankData);
    }
}

public sealed class PDUpdateRankDataCS : PacketBody
{
    public int ServerGroupID;
    public readonly InputRankValue RankValue = new();

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref ServerGroupID); f.Part(RankValue);
    }
}
