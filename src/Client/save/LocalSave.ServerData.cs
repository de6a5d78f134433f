using System.Collections.Generic;
using ClientLogic;
using ClientLogic.Data;
using ClientNet.Common.Collection;

#nullable disable

// What the server keeps for the player, as it arrives and changes.
public sealed partial class LocalSave
{
    string CharName = "";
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
    public void Rank_Request() => Later();
    public void RequestRankReward() => Later();
    public void Mail_Request() => Later();

    public void InitCustomData(CArray<int> Data)
    {
        CustomData = Data.GetBuf();
        Later();
    }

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

    public partial class Stage
    {
        public void InitMaxLevel(int max, int heroMax, bool isUpdate) => Later();
    }
}
