using System.Collections.Generic;
using ClientLogic.Data;
using ClientLogic.NetPacket;
using ClientNet.Common.Base;
using ClientNet.Common.Collection;
using static ClientLogic.NetPacket.GAME_PACKET_LIST;

namespace ClientLogic.Logic;

/// <summary>Rankings. Each is asked for only as far as it is newer than the copy at hand; copies are dropped a while after the window closed.</summary>
public sealed class RankLogic(LogicClient client) : ClientLogicBase(client)
{
    const uint s_CloseUITime = 15000;
    const int s_MaxPlaces = 100;

    readonly uint[] m_UpdateTime = new uint[(int)RANK_TYPE.RANK_TYPE_MAX], m_UpdateRewardTime = new uint[(int)RANK_TYPE.RANK_TYPE_MAX];
    readonly Dictionary<byte, CustomArray<PlayerRankClientDataBase>> PlayerRankDataList = new();
    readonly Dictionary<byte, CustomArray<PDRankRewardInfo>> PlayerRankRewardDataList = new();
    readonly HashSet<byte> DontClearRankType = new();
    readonly TickTimer m_CloseUITimer = new();

    public static int GetLogicType() => 5;

    public override void RegisterPacketEventList()
    {
        On<PDPlayerRankResult>(PE_PLAYER_RANK_RESULT_SC, PlayerRank_OnResult);
        On<PDGetRankRewardResult>(PE_GET_RANK_REWARD_RESULT_SC, PlayerRankReward_OnResult);
    }

    public CustomArray<PlayerRankClientDataBase>? GetRank(byte rank_type) => PlayerRankDataList.GetValueOrDefault(rank_type);
    public CustomArray<PDRankRewardInfo>? GetRankReward(byte rank_type) => PlayerRankRewardDataList.GetValueOrDefault(rank_type);

    public PlayerRankClientDataBase? FindRankData(byte rank_type, long unique_id)
    {
        var list = GetRank(rank_type);
        for (var i = 0; i < list?.GetSize(); i++)
            if (list[i].IsValid() && list[i].RankData.UniqueID == unique_id) return list[i];
        return null;
    }

    public void Rank_Request(byte rank_type) => Ask<PDRank>(PE_RANK_CS, rank_type, m_UpdateTime);
    public void RankReward_Request(byte rank_type) => Ask<PDGetRankReward>(PE_GET_RANK_REWARD_CS, rank_type, m_UpdateRewardTime);

    void Ask<T>(GAME_PACKET_LIST id, byte rank_type, uint[] times) where T : PDRank
    {
        if (rank_type < times.Length)
            Send<T>(id, body =>
            {
                body.RankType = rank_type;
                body.LastUpdateTime = times[rank_type];
            });
    }

    public void UpdateRankData(InputRankValue rank_value) => Send<PDUpdateRankDataCS>(PE_PLAYER_UPDATE_RANK_CS, body =>
    {
        body.ServerGroupID = 0;
        body.RankValue.CopyFrom(rank_value);
    });

    public void RankUIClose() => m_CloseUITimer.Start();
    public void RankUICleanUp() => m_CloseUITimer.CleanUp();
    public void ClearDontCleanUpRankType() => DontClearRankType.Clear();
    public void AddDontCleanUpRankType(byte rankType, bool isClear)
    {
        if (isClear) DontClearRankType.Remove(rankType);
        else DontClearRankType.Add(rankType);
    }

    public void PlayerRank_OnResult(PDPlayerRankResult input)
    {
        m_CloseUITimer.CleanUp();
        if (input.RankType >= (byte)RANK_TYPE.RANK_PLAYER_END) return;
        m_UpdateTime[input.RankType] = input.LastUpdateTime;
        if (!PlayerRankDataList.TryGetValue(input.RankType, out var list))
            PlayerRankDataList[input.RankType] = list = new(s_MaxPlaces);
        list.CopyFrom(input.RankData);
        GetGraphicInterface().OnRankUpdate(input.RankType);
        Mvc.Send(Update_RankUI_Info);
    }

    void PlayerRankReward_OnResult(PDGetRankRewardResult input)
    {
        m_CloseUITimer.CleanUp();
        if (input.RankType < m_UpdateRewardTime.Length) m_UpdateRewardTime[input.RankType] = input.LastUpdateTime;
        if (!PlayerRankRewardDataList.TryGetValue(input.RankType, out var list))
            PlayerRankRewardDataList[input.RankType] = list = new(input.RankData.GetMaxNum());
        list.CopyFrom(input.RankData);
        GetGraphicInterface().OnRankRewardUpdate(input.RankType);
        Mvc.Send(Update_IsGet_Rank_Reward);
        if (GetRankReward((byte)RANK_TYPE.RANK_PLAYER_RACE) is { } race) LocalSave.Instance.InitRankRewardData(race);
    }

    public override void HeartBeat(uint tick)
    {
        if (!m_CloseUITimer.IsTimeout(tick, s_CloseUITime, false)) return;
        System.Array.Clear(m_UpdateTime);
        System.Array.Clear(m_UpdateRewardTime);
        foreach (var type in PlayerRankDataList.Keys)
            if (!DontClearRankType.Contains(type)) PlayerRankDataList.Remove(type);
        m_CloseUITimer.CleanUp();
    }

    public override void OnLeaveScene(int flag)
    {
        if (flag == 1) CleanUp();
    }

    public override void CleanUp()
    {
        System.Array.Clear(m_UpdateTime);
        System.Array.Clear(m_UpdateRewardTime);
        PlayerRankDataList.Clear();
        PlayerRankRewardDataList.Clear();
        DontClearRankType.Clear();
    }
}
