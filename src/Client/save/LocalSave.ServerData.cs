using System.Collections.Generic;
using ClientLogic;
using ClientLogic.Data;
using ClientNet.Common.Base;
using ClientNet.Common.Collection;
using TableTool;

// What the server keeps for the player. These are the session's own records, so changes there show here at once.
public sealed partial class LocalSave
{
    /// <summary>The player's numbered places on the server.</summary>
    public int[] CustomData = new int[512];
    public string CharName { get; private set; } = "";
    public long CharGUID { get; private set; } = -1;
    public uint VigorTime { get; private set; }
    uint LotteryType1FreeTime, LotteryType2FreeTime;
    CustomArray<DPlayerBabyInfo>? m_babylist;
    CustomArrayValue<int>? m_BabyCombatList;
    public readonly Dictionary<int, DPlayerTalentInfo> TalentDataList = new();
    public readonly Dictionary<int, BuildListInfo> BuildDataList = new();
    /// <summary>The furnaces by number.</summary>
    public readonly Dictionary<int, SmithProcessData> ForgeDataList = new();
    /// <summary>What a fire has made, until the player has seen it: furnace, item, count, box, place.</summary>
    public List<int>? Forged { get; set; }
    /// <summary>Plans for the forge, newest first.</summary>
    public readonly List<SmithInfo> mFormulaList = new(), allFormulaList = new();
    public readonly Dictionary<long, SmithInfo> mFormulaDict = new();
    bool IsFirstLogin = true;

    // what the server lets the run drop: things, amounts by currency slot, and what the player will have of each afterwards
    public readonly List<RewardData> PreRewardList = new();
    public readonly Dictionary<int, int> DropGoldDict = new(), NextGoldDict = new();
    public int DropExpNum, DropOblationGold, DropOblationGold2;

    public DPlayerGameRunData GetGameRunData() => LogicClient.GetSingleton().GetMainPlayer().GetGameRunData();
    public bool GetRunIsElite() => GetGameRunData().GetRunIsElite();
    public bool GetIsFirstLogin() => IsFirstLogin;
    public void SetIsFirstLogin(bool isFirst) => IsFirstLogin = isFirst;

    /// <summary>Stores a number in one of the player's places on the server.</summary>
    void SetCustom(int slot, int value) => base_lg.UpdateCustomData(slot, value, false);

    public void InitCustomData(CArray<int> Data)
    {
        const int SlotStarted = 0, StartMoney = 100;
        CustomData = Data.GetBuf();
        if (CustomData[SlotStarted] == 0)
        {
            // a new account asks for what every player starts with; the number stored comes back here
            base_lg.UpdateMoney(Slot.Keys, GameConfig.GetMaxKeyStartCount());
            base_lg.UpdateMoney(Slot.Gold, StartMoney);
            base_lg.UpdateMoney(Slot.Diamonds, StartMoney);
            SetCustom(SlotStarted, 1);
            return;
        }
        int reached = GetGameRunData().GetCurWeeksInfo(false).GetTrueStageNum();        // the season has no boxes
        Stage_InitNextID(LocalModelManager.Instance.Box_ChapterBox.GetChapterID(reached));
    }

    public void InitCharName(string Name) => CharName = Name;
    public void InitCharGUID(long GUID)
    {
        if (GUID != CharGUID) TryCloseWindow();
        CharGUID = GUID;
    }

    /// <summary>Closes the windows that show one character's belongings.</summary>
    public void TryCloseWindow()
    {
        foreach (var id in new[]
                 {
                     WindowID.WindowID_BuildSuccess, WindowID.WindowID_NewFunction, WindowID.WindowID_TribeInfo, WindowID.WindowID_TribeBuildInfo,
                     WindowID.WindowID_CurrencyLock, WindowID.WindowID_FirstChargeNew, WindowID.WindowID_GodMusicPanel, WindowID.WindowID_MusicLegend,
                     WindowID.WindowID_DiscountGift, WindowID.WindowID_WelfareCard, WindowID.WindowID_WarriorRank, WindowID.WindowID_WarriorRankInfo,
                     WindowID.WindowID_EquipInfo, WindowID.WindowID_BabyInfo, WindowID.WindowID_RoleInfo,
                 }) WindowUI.CloseWindow(id);
    }

    public void InitVigorTime(uint Time) => VigorTime = Time;

    /// <summary>Asks the server for the keys that have come back since then.</summary>
    public void Charge_AddVigor(int cur_vigor, int cur_time) => base_lg.Charge_AddVigor(cur_vigor, cur_time);

    // ---- the free draw of the diamond boxes

    public void InitLotteryTime1(uint Time) => LotteryType1FreeTime = Time;
    public void InitLotteryTime2(uint Time) => LotteryType2FreeTime = Time;

    /// <summary>When the box was last opened for nothing.</summary>
    public uint GetLotteryTimeByType(TimeBoxType type) => type switch
    {
        TimeBoxType.BoxChoose_DiamondLarge => LotteryType2FreeTime,
        TimeBoxType.BoxChoose_DiamondNormal => LotteryType1FreeTime,
        _ => 0,
    };

    public PrayerBox? GetPrayerBox(TimeBoxType type) => PrayerBox.Of(type == TimeBoxType.BoxChoose_DiamondLarge ? PrayerBox.Large : PrayerBox.Normal, GetGameRunData());

    /// <summary>When the box opens for nothing again.</summary>
    public long GetNextFreeTime(TimeBoxType type) => GetLotteryTimeByType(type) + 60L * (GetPrayerBox(type)?.Time ?? 0);
    public bool IshaveFreeCount(TimeBoxType type) => TimeAPI.GetTime() >= GetNextFreeTime(type);

    // ---- pets, talents, buildings, furnaces

    public void InitBabyList(CustomArray<DPlayerBabyInfo> list) => m_babylist = list;
    public void InitCombatBabyList(CustomArrayValue<int> list) => m_BabyCombatList = list;

    /// <summary>The player's pet, or that of the other player whose data was asked for; an empty record when there is none.</summary>
    public DPlayerBabyInfo GetBabyInfo(int babyID, bool IsOther = false)
    {
        var list = IsOther ? item_lg.OtherPlayer.RunData.BabyList : m_babylist;
        for (int i = 0; i < list?.GetSize(); i++)
            if (list[i].BabyID == babyID) return list[i];
        return new DPlayerBabyInfo();
    }

    public int GetCombatBabyID(int CombatIdx) => CombatIdx < m_BabyCombatList?.GetSize() ? m_BabyCombatList[CombatIdx] : -1;

    public void InitTalentData(DPlayerGameRunData run_data)
    {
        m_Talent_Num = Talent_Idx = 0;
        TalentDataList.Clear();
        for (int i = 0; i < run_data.TalentData.GetSize(); i++)
            if (run_data.TalentData[i] is { } talent && talent.IsValid()) TalentDataList.TryAdd(talent.GroupID, talent);
        if (!mCardData.IsEmpty()) mCardData.Init(true);
        foreach (var row in Tables.Skill_slotout.GetAllBeans())
            if (row.Cid is 201 or 206) SetCardSkill("cid_" + row.Cid, TalentDataList.GetValueOrDefault(row.GroupID)?.Point > 0 ? row.SkillID : 0);
        userInfo.Show_UsedKey = run_data.UseTalentPoint;
        Modify_ShowTalentKey(0, false);
    }

    public void InitBuildData(CustomArray<BuildListInfo> data)
    {
        BuildDataList.Clear();
        for (int i = 0; i < data.GetSize(); i++) RefreshBuildData(data[i]);
    }

    public void RefreshBuildData(BuildListInfo data)
    {
        if (data.BuildType >= 0) BuildDataList[data.BuildType] = data;
    }

    public BuildListInfo GetBuildData(int buildtype) => BuildDataList.GetValueOrDefault(buildtype) ?? new BuildListInfo();

    public void InitForgeInfo(CustomArray<SmithProcessData> data)
    {
        ForgeDataList.Clear();
        Forged = null;
        for (int i = 0; i < data.GetSize(); i++) RefreshForgeInfo(data[i], i);
    }

    public void RefreshForgeInfo(SmithProcessData data, int index) => ForgeDataList[index] = data;

    /// <summary>The plans that the player keeps.</summary>
    public void InitMyFormulaList(CustomArray<SmithInfo> data)
    {
        mFormulaDict.Clear();
        Plans(mFormulaList, data);
        foreach (var plan in mFormulaList) mFormulaDict[plan.UID] = plan;
    }

    /// <summary>All plans that the player has heard of, and the kept ones with them.</summary>
    public void InitAllFormulaList(CustomArray<SmithInfo> data) => Plans(allFormulaList, data, mFormulaList);

    static void Plans(List<SmithInfo> list, CustomArray<SmithInfo> data, List<SmithInfo>? more = null)
    {
        list.Clear();
        for (int i = 0; i < data.GetSize(); i++)
        {
            if (!data[i].IsValid()) continue;
            var plan = new SmithInfo();
            plan.CopyFrom(data[i]);     // the packet is used again
            list.Add(plan);
        }
        if (more != null) list.AddRange(more.FindAll(plan => !list.Exists(one => one.UID == plan.UID)));
        list.Sort((a, b) => (b.CreateTime, b.UID).CompareTo((a.CreateTime, a.UID)));
    }

    // ---- shops

    /// <summary>Has the special shop filled when it is empty.</summary>
    public void InitSpecialShopData()
    {
        if (item_lg.GetPlayerDBShopBox().RandShopList.IsEmpty()) RefreshRandShop(1, true);
    }

    public void RefreshRandShop(int shop_id, bool isfree) => base_lg.Shop_RandShopRefresh(shop_id, isfree);

    public RandShopInfo GetSpecialShopBox()
    {
        var shops = item_lg.GetPlayerDBShopBox().RandShopList;
        for (int i = 0; i < shops.GetSize(); i++)
            if (shops[i].ShopType == 1) return shops[i];
        return new RandShopInfo();
    }

    /// <summary>What was bought, by its place in the shop's list.</summary>
    public Dictionary<int, int> GetBuyShopIDList()
    {
        var bought = new Dictionary<int, int>();
        var items = item_lg.GetPlayerDBShopBox().ItemList;
        for (int i = 0; i < items.GetSize(); i++)
            if (items[i].IsValid() && items[i].ShopRandKey >= 0) bought.TryAdd(items[i].ShopRandKey, items[i].ShopID);
        return bought;
    }

    // ---- what the run brings

    /// <summary>One reward: type 1 a currency by the server's slot, 3 an item.</summary>
    public class RewardData
    {
        public int type, id, count;
    }

    public void InitPreRewardData(CustomArray<DGameRunKeyValue> datalist)
    {
        PreRewardList.Clear();
        DropGoldDict.Clear();
        GameLogic.Unpaid.Clear();
        DropExpNum = DropOblationGold = DropOblationGold2 = 0;
        for (int i = 0; i < datalist.GetSize(); i++)
        {
            var (type, key, value) = (datalist[i].DataType, datalist[i].Key, datalist[i].Value);
            if (type == 0) PreRewardList.Add(new RewardData { id = key, count = value });
            if (type == 3) DropExpNum += value;
            if (type != 1) continue;
            DropGoldDict[key] = value;
            if (key == Slot.Offerings) DropOblationGold = value;
            if (key == Slot.RoomOfferings) DropOblationGold2 = value;
            NextGoldDict[key] = key switch
            {
                Slot.Gold or Slot.Stone or Slot.Wood or Slot.ForgeKeys or Slot.TalentKeys or Slot.PetFood => (int)Real(userInfo, key) + value,
                Slot.DestinyKeys => userInfo.DestinyKey + value,
                _ => 0,
            };
        }
    }
}
