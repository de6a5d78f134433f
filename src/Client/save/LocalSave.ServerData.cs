using System.Collections.Generic;
using ClientLogic;
using ClientLogic.Data;
using ClientLogic.Logic;
using ClientNet.Common.Collection;

#nullable disable

// What the server keeps for the player, as it arrives and changes.
public sealed partial class LocalSave
{
    public string CharName { get; private set; } = "";
    long CharGUID;
    int VigorTime, LotteryType1FreeTime, LotteryType2FreeTime;
    CustomArray<DPlayerBabyInfo> m_babylist;
    CustomArrayValue<int> m_BabyCombatList;
    readonly Dictionary<int, BuildListInfo> BuildDataList = new();
    readonly Dictionary<int, SmithProcessData> ForgeDataList = new();
    bool IsFirstLogin;

    /// <summary>Whether the player may see that the game waits for the server.</summary>
    public bool IsCanShowNetDoing;
    /// <summary>Set while an upgrade may be asked for.</summary>
    public bool EquipCanClickUp;
    /// <summary>The run's end was faster than ever.</summary>
    public bool ShowNewRecord;
    /// <summary>A window waits for what a box gives; the item that comes is noted here.</summary>
    public bool IsOpenRewardBox;
    public int OpenBoxGetRewardID = -1;
    /// <summary>Requests sent together, and answers so far: the last one shows the result.</summary>
    public int equipcostnum = -1, equipcostidx = -1, m_Talent_Num, Talent_Idx;
    int m_Rank_idx;
    CustomArray<PDRankRewardInfo> rankRewards;

    public DPlayerGameRunData GetGameRunData() => LogicClient.GetSingleton().GetMainPlayer().GetGameRunData();
    public bool GetRunIsElite() => GetGameRunData().GetRunIsElite();
    public bool GetIsFirstLogin() => IsFirstLogin;
    public void SetIsFirstLogin(bool isFirst) => IsFirstLogin = isFirst;

    public void InitCurrencyData(CArray<int> Data, int type) => Later();
    public void InitPreRewardData(CustomArray<DGameRunKeyValue> datalist) => Later();
    public void InitTalentData(DPlayerGameRunData run_data) => Later();
    public void InitSpecialShopData() => Later();
    public void InitCard() => Later();
    public void Init_equiplist() => Later();
    public void SetLevel(int level, bool request, bool showLevelUp) => Later();
    public void SetExp(long exp) => Later();
    public void SetMusicSignTimer() => Later();

    static T Logic<T>(int type) where T : ClientLogicBase => LogicClient.GetSingleton().GetLogicBox().GetLogic<T>(type);
    static RankLogic Ranks => Logic<RankLogic>(RankLogic.GetLogicType());

    public void Rank_Request()
    {
        Ranks.Rank_Request((byte)RANK_TYPE.RANK_PLAYER_TIME);
        Ranks.Rank_Request((byte)RANK_TYPE.RANK_PLAYER_ELITE_TIME);
    }

    public void RequestRankReward() => Ranks.RankReward_Request((byte)RANK_TYPE.RANK_PLAYER_RACE);
    public void Mail_Request() => Logic<MailLogic>(MailLogic.GetLogicType()).MailQuery_OnRequest();

    public void InitCustomData(CArray<int> Data)
    {
        CustomData = Data.GetBuf();
        Later();
    }

    /// <summary>Has all red dots looked at again.</summary>
    public void RedChangeAction() => Mvc.Send("Tribe_RedNode_Update_OnCall");

    public void SetMRankIdx(int idx) => m_Rank_idx = idx;
    public void InitRankRewardData(CustomArray<PDRankRewardInfo> data) => rankRewards = data;
    public void Stage_GetNextEnd() => Later();
    public void Stage_SetStage(int stageid) => Later();
    public void Init_equip(uint BoxIndex, int BoxType, bool isupdate) => Later();
    public void Equip_Remove(string uniqueid) => Later();
    public void UpdateEquipGem(DItem item) => Later();

    public void InitCharName(string Name) => CharName = Name;
    public void InitCharGUID(long GUID) => CharGUID = GUID;
    public void InitVigorTime(int Time) => VigorTime = Time;
    public void InitLotteryTime1(int Time) => LotteryType1FreeTime = Time;
    public void InitLotteryTime2(int Time) => LotteryType2FreeTime = Time;
    public void InitBabyList(CustomArray<DPlayerBabyInfo> list) => m_babylist = list;
    public void InitCombatBabyList(CustomArrayValue<int> list) => m_BabyCombatList = list;

    public void InitBuildData(CustomArray<BuildListInfo> data)
    {
        BuildDataList.Clear();
        for (var i = 0; i < data.GetSize(); i++) RefreshBuildData(data[i]);
    }

    public void RefreshBuildData(BuildListInfo data)
    {
        if (data.BuildType >= 0) BuildDataList[data.BuildType] = data;
    }

    public BuildListInfo GetBuildData(int buildtype) => BuildDataList.GetValueOrDefault(buildtype) ?? new BuildListInfo();

    public void InitForgeInfo(CustomArray<SmithProcessData> data)
    {
        ForgeDataList.Clear();
        for (var i = 0; i < data.GetSize(); i++) RefreshForgeInfo(data[i], i);
    }

    public void RefreshForgeInfo(SmithProcessData data, int index) => ForgeDataList[index] = data;

    public partial class EquipData
    {
        public void Init_equip2(DItem item, bool isupdate) => Later();
        public void EquipWearCallBack() => Later();
    }

    public partial class Stage
    {
        /// <summary>A new chapter waits to be shown.</summary>
        public bool FirstIn;

        public void InitMaxLevel(int max, int heroMax, bool isUpdate) => Later();
    }
}
