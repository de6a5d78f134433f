using System.Collections.Generic;
using System.Linq;
using ClientLogic.Data;
using ClientNet.Common;
using ClientNet.Common.Base;
using NUtils;
using TableTool;
using static ClientLogic.GameCommon.CUSTOM_DATA_LIST_DEFINE;

// Whether something waits for the player: the red dots of the main screen and the tribe.
public sealed partial class LocalSave
{
    const int MusicMinutes = 3004, SlotWeeksSeen = (int)OpenZhouMuIndex, SlotEliteWeeksSeen = (int)OpenEliteZhouMuIndex, SlotWeekOfDay = (int)WEEK_ID_DAY;

    public class DateTimeClass
    {
        public int year, month, day, hour, minute, second;
    }

    /// <summary>A time since the server's first day.</summary>
    public class OpenServerDateClass
    {
        public int day, hour, minute, second;
    }

    DelayTimer? MusicSignTimer;

    /// <summary>Has all red dots looked at again.</summary>
    public void RedChangeAction() => Mvc.Send(Tribe_RedNode_Update_OnCall);

    // ---- chapters and cycles

    static int Position(DWeeksInfo week) => week.StageNum + week.CurStage * 100;

    public bool CanGetLayerReward() => GetZhouMuRedValue(GetGameRunData().GetCurWeeks(false)) > 0;

    /// <summary>The won hero chapters that carry a reward this season.</summary>
    public List<int> mSeasonIndexList => Tables.CarnivalWeeks.GetBeanById(GetGameRunData().EliteWeeks)?.StageReward?.Values.ToList() ?? [];

    public bool CanGetSeasonReward() =>
        mSeasonIndexList.Where((chapter, i) => !GetGameRunData().CarnivalGameRewardFlag[i] && chapter < GetGameRunData().CurEliteStage).Any();

    public bool HaveNewEliteZhouMu() => CustomData[SlotEliteWeeksSeen] < GetGameRunData().GetMaxWeeks(true);

    public bool HaveZhouMuRed()
    {
        int highest = GetGameRunData().GetMaxWeeks(false), now = GetGameRunData().GetCurWeeks(false);
        return CustomData[SlotWeeksSeen] < highest || Enumerable.Range(0, highest + 1).Any(week => week != now && GetZhouMuRedValue(week) > 0);
    }

    /// <summary>The boxes of a cycle that can still be opened.</summary>
    public int GetZhouMuRedValue(int week_id)
    {
        var week = GetGameRunData().GetWeeksInfo(false, week_id);
        return Tables.Box_ChapterBox.GetOpenCount(Position(week), Tables.Box_ChapterBox.GetChapterID(week.GetTrueStageNum()));
    }

    // ---- gift packs

    /// <summary>Whether a free gift of a type, or with -1 of any, has not been taken.</summary>
    public bool HaveDiscountRed(int type) => GameConfig.CanShowDisCountGift() && Tables.PayGift.GetAllBeans().Exists(row =>
    {
        if (type != -1 && row.Type != type || row.IsOpen != 1) return false;
        return row.FullPrice <= 0 && GetTimeLimit(row.ID) && (!ValueHelper.IS_VALID(row.LimitCount) || row.LimitCount > GetPayGiftCount(row));
    });

    /// <summary>How often a gift pack was taken since its count began anew.</summary>
    public int GetPayGiftCount(PayGift gift)
    {
        var taken = GetGameRunData().PayGiftData.GiftTypeList;
        return gift.ResetType < taken.GetSize() && gift.GiftID < taken[gift.ResetType].FlagList.GetMaxNum() ? taken[gift.ResetType].FlagList[gift.GiftID] : 0;
    }

    public bool HaveDisCountGift() => Tables.PayGift.GetAllBeans().Exists(row => row.IsOpen == 1 && GetTimeLimit(row.ID));

    /// <summary>Whether a gift pack is on sale now: by week, by date, and by the server's age.</summary>
    public bool GetTimeLimit(int ID) => Tables.PayGift.GetBeanById(ID)?.IsOnSale(CustomData[SlotWeekOfDay], TimeAPI.GetTime(), GetServerOpenTime()) == true;
    public bool GetServerDayLimit(int ID) => Tables.PayGift.GetBeanById(ID)?.IsSoldAtAge(TimeAPI.GetTime(), GetServerOpenTime()) == true;

    // ---- the music event

    /// <summary>Whether a music other than the one given needs the player.</summary>
    public bool HaveMusicRed(int NowMusicID)
    {
        var music = GetGameRunData().MusicData;
        foreach (var (id, row) in Tables.God_Music.GetGodMusicDict())
            if (id != NowMusicID && new SongState(row, music).Waits(id == MusicInProgress && CanSignMusic)) return true;
        return false;
    }

    /// <summary>The song that is being learnt; the first one before any.</summary>
    public int MusicInProgress => GetGameRunData().MusicData.ProcessID is not -1 and var id ? id : 1;

    public bool IsMusicSignedToday => GetGameRunData().MusicData.LastDaily >= TimeAPI.GetDaily(0);
    public bool CanSignMusic => !IsMusicSignedToday && TimeToSign <= 0;

    /// <summary>Seconds that the player must still be online before today's sign.</summary>
    public long TimeToSign => GameConfig.GetValue<int>(MusicMinutes) * 60L - base_lg.GetAllLoginTime();

    /// <summary>Tells when today's sign is due.</summary>
    public void SetMusicSignTimer()
    {
        MusicSignTimer?.Cleanup();
        MusicSignTimer = null;
        if (IsMusicSignedToday) return;
        if (TimeToSign <= 0) Tell(null);
        else MusicSignTimer = new DelayTimer(TimeToSign, Tell);

        void Tell(Timer? timer)
        {
            RedChangeAction();
            Mvc.Send(GodMusic_Update_OnCall);
        }
    }

    // ---- buildings

    public bool GetBuildIsOpen(int BuildType) =>
        BuildType is not (10 or 11 or 12) && Tables.BuildList.GetBuildDictByType(BuildType).TryGetValue(0, out var row) && GetLevel() >= row.PlayerLevel
        && (BuildType != Building.SeasonFire || IsUnlockStageOne());

    static BuildList? Row(BuildListInfo building) => Tables.BuildList.GetBuildDictByType(building.BuildType).GetValueOrDefault(building.Level);
    public bool BuildGoldEnough(BuildListInfo BuildData) => Covers(Row(BuildData)?.LevelUpConsumeSet);
    public bool BuildCanLevelup(BuildListInfo BuildData) => Row(BuildData)?.BuildLevelUpCond is not { } needed
        || needed.All(need => BuildDataList.TryGetValue(need.Key, out var other) && other.Level >= need.Value);

    bool Waits(BuildListInfo building)
    {
        uint now = TimeAPI.GetTime();
        bool isBuilding = building.LevelUpTime > 0;
        if (isBuilding && now >= building.LevelUpTime && building.Level < Tables.BuildList.GetBuildMaxLevel(building.BuildType)) return true;
        return !isBuilding && (building.ValueList[0] >= 1 || building.ValueList[1] >= 1);
    }

    /// <summary>Whether there is something to do that only this building can do.</summary>
    public bool HasWork(int BuildType) => BuildType switch
    {
        Building.PetHouse => CanUnLockBabyList().Count > 0 || IsBabyCanLevelUp().Count > 0 || IsBabyCanStarUp().Count > 0,
        Building.Tree => IsTaneltCanUp(),
        Building.Forge => IsGemCanCombine(0) || IcCanForge(),
        Building.SeasonFire => HaveNewEliteZhouMu() || CanGetSeasonReward(),
        _ => false,
    };

    /// <summary>What is the player's already, or was never looked at: the rest of the work only costs something.</summary>
    public bool HasGift(int building) => building switch
    {
        Building.PetHouse => GetBuildData(building).Level > 0 && CanUnLockBabyList().Count > 0,
        Building.Forge => IsForgeCanGet() || IsAnvilNew,
        Building.SeasonFire => HasWork(Building.SeasonFire),
        _ => false,
    };

    /// <summary>Whether something in the camp waits to be taken.</summary>
    public bool HaveTribeFinshed() =>
        GetNewMailNum() > 0 || HasRankReward || Achieve_get_finish_notgot_count() > 0 || HaveDiscountRed(-1) || HaveMusicRed(-1)
        || BuildDataList.Values.Any(house => Waits(house) || GetBuildIsOpen(house.BuildType) && HasGift(house.BuildType));
}
