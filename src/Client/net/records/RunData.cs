using System;
using System.Text;
using ClientNet.Common.Collection;
using TableTool;

namespace ClientLogic.Data;

/// <summary>The player's progress and belongings outside the item boxes.</summary>
public sealed class DPlayerGameRunData : Record
{
    public readonly CustomArray<DGameRunKeyValue> PreRewardData = new(32), GetRewardData = new(15);
    public uint UpdateAddVigorTime;
    public int TempStageNum;
    public readonly CustomArray<DWeeksInfo> WeeksList = new(5), EliteWeeksList = new(5);
    public int CurEliteStage, EliteStageNum, GetEliteStageNum;
    public readonly CustomBitArray CarnivalGameRewardFlag = new(8);
    public readonly CarnivalKey Caninval = new();
    public int CanivalRoundNum, EliteWeeks, MaxWeeks, CurWeeks, EliteMaxWeeks, EliteCurWeeks, RunStage, RunIsElite;
    public uint ChargeDailyTime;
    public byte WishingingLottery1, WishingingLottery2, WishingingLotteryBigCount1, WishingingLotteryBigCount2;
    public uint LotteryType1FreeTime, LotteryType2FreeTime;
    public readonly CustomArray<DPlayerBabyInfo> BabyList = new(32);
    public readonly CustomArrayValue<int> BabyCombatList = new(5);
    public readonly CustomArray<DPlayerTalentInfo> TalentData = new(64);
    public int UseTalentPoint, UseTalentPoint2, TotalTalentPoint;
    public readonly DPlayerBuildCookingBox CookingBox = new();
    public readonly SmithProcessBox ProcessBox = new();
    public readonly DWorldPayGiftData PayGiftData = new();
    public readonly DWorldPreciseGiftData PreciseGiftData = new();
    public readonly DGodMusic MusicData = new();
    public int FirstDurationTime;
    public readonly CustomArray<BuildListInfo> BuildList = new(16);

    protected override void Fields(ref FieldList f)
    {
        f.Part(PreRewardData); f.Part(GetRewardData); f.Num(ref UpdateAddVigorTime); f.Num(ref TempStageNum);
        f.Part(WeeksList); f.Part(EliteWeeksList); f.Num(ref CurEliteStage, 1); f.Num(ref EliteStageNum); f.Num(ref GetEliteStageNum);
        f.Part(CarnivalGameRewardFlag); f.Part(Caninval); f.Num(ref CanivalRoundNum); f.Num(ref EliteWeeks);
        f.Num(ref MaxWeeks); f.Num(ref CurWeeks); f.Num(ref EliteMaxWeeks); f.Num(ref EliteCurWeeks);
        f.Num(ref RunStage); f.Num(ref RunIsElite); f.Num(ref ChargeDailyTime);
        f.Num(ref WishingingLottery1); f.Num(ref WishingingLottery2);
        f.Num(ref WishingingLotteryBigCount1); f.Num(ref WishingingLotteryBigCount2);
        f.Num(ref LotteryType1FreeTime); f.Num(ref LotteryType2FreeTime);
        f.Part(BabyList); f.Part(BabyCombatList); f.Part(TalentData);
        f.Num(ref UseTalentPoint); f.Num(ref UseTalentPoint2); f.Num(ref TotalTalentPoint);
        f.Part(CookingBox); f.Part(ProcessBox); f.Part(PayGiftData); f.Part(PreciseGiftData); f.Part(MusicData);
        if (!f.Local) return;
        // packets send the buildings on their own
        f.Num(ref FirstDurationTime); f.Part(BuildList);
    }

    public CustomArray<DWeeksInfo> GetWeekList(bool is_elite) => is_elite ? EliteWeeksList : WeeksList;
    public int GetMaxWeeks(bool is_elite) => is_elite ? EliteMaxWeeks : MaxWeeks;
    public void SetMaxWeeks(bool is_elite, int v) { if (is_elite) EliteMaxWeeks = v; else MaxWeeks = v; }
    public int GetCurWeeks(bool is_elite) => is_elite ? EliteCurWeeks : CurWeeks;
    public void SetCurWeeks(bool is_elite, int v) { if (is_elite) EliteCurWeeks = v; else CurWeeks = v; }

    /// <summary>The week of a track; one not reached yet is shared scratch that the next such call overwrites.</summary>
    public DWeeksInfo GetWeeksInfo(bool is_elite, int cur_weeks)
    {
        var week = DWeeksInfo.GetDWeeksInfo();
        week.CleanUp();
        week.WeeksID = cur_weeks;
        var found = GetWeekList(is_elite).Find(week);
        return found < 0 ? week : GetWeekList(is_elite)[found];
    }

    public DWeeksInfo GetWeeksMaxInfo(bool is_elite) => GetWeeksInfo(is_elite, GetMaxWeeks(is_elite));
    public DWeeksInfo GetCurWeeksInfo(bool is_elite) => GetWeeksInfo(is_elite, GetCurWeeks(is_elite));

    /// <summary>Opens a week and answers its index; -1 when the track has it already or is full.</summary>
    public int AddWeeksInfo(bool is_elite, int new_weeks)
    {
        var week = GetWeeksInfo(is_elite, new_weeks);
        return ReferenceEquals(week, DWeeksInfo.GetDWeeksInfo()) ? GetWeekList(is_elite).Add(week) : -1;
    }

    public bool GetRunIsElite() => RunIsElite == 1;
    public void SetRunIsElite(int is_elite) => RunIsElite = is_elite;
}

/// <summary>One week of a chapter track.</summary>
public sealed class DWeeksInfo : Record<int>
{
    static readonly DWeeksInfo _Default = new();
    public int WeeksID, CurStage, StageNum, GetStageNum;
    public readonly CustomArrayValue<int> TimeList = new(16);
    protected override int RecordKey => WeeksID;

    /// <summary>Shared scratch for searches.</summary>
    public static DWeeksInfo GetDWeeksInfo() => _Default;

    /// <summary>Rewarded stages, at least as many as the boxes of the weeks before count.</summary>
    public int GetTrueStageNum()
    {
        var boxes = LocalModelManager.Instance.Box_ChapterBox;
        var first = boxes.GetCurrentList(WeeksID) is { Count: > 0 } list ? list[0].ID : 0;
        return first > 1 && boxes.GetBeanById(first - 1) is { } last ? Math.Max(GetStageNum, last.Chapter) : GetStageNum;
    }

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref WeeksID); f.Num(ref CurStage, 1); f.Num(ref StageNum); f.Num(ref GetStageNum); f.Part(TimeList);
    }
}

/// <summary>The amounts of the 29 currencies that a character holds.</summary>
public sealed class DPlayerCurrencyBox : Record
{
    public readonly CArray<int> Amount = new(CurrencyHelper.CUR_CHAR_END);

    public int GetAmount(int cur_type) => Amount[cur_type];
    public void SetAmount(int cur_type, int amount) => Amount[cur_type] = amount;

    /// <summary>Adds up to a maximum, to which it also lowers what lies above, and answers the change.</summary>
    public int AddAmount(int cur_type, int amount, int max_amount)
    {
        if (!CurrencyHelper.IS_CHAR_CURRENCY(cur_type) || amount < 0) return 0;
        var old = Amount[cur_type];
        Amount[cur_type] = (int)Math.Min((long)old + amount, max_amount);
        return Amount[cur_type] - old;
    }

    /// <summary>Takes away what there is, at most the amount, and answers how much.</summary>
    public int SubAmount(int cur_type, int amount)
    {
        if (!CurrencyHelper.IS_CHAR_CURRENCY(cur_type) || amount < 0) return 0;
        var old = Amount[cur_type];
        Amount[cur_type] = old < amount ? 0 : old - amount;
        return old - Amount[cur_type];
    }

    public bool Compare(DPlayerCurrencyBox src) => Amount.Compare(src.Amount);
    public void CleanUp(int define_val) => Amount.CleanUp(define_val);

    public override string ToString()
    {
        var text = new StringBuilder();
        for (var i = 0; i < Amount.GetSize(); i++) text.Append($"货币{i}={Amount[i]}\r\n");
        return text.ToString();
    }

    protected override void Fields(ref FieldList f) => f.Part(Amount);
}

public sealed class DPlayerBabyInfo : Record<int>
{
    public int BabyID, Level, Star;
    public readonly CustomBitArray SkillList = new(20);
    protected override int RecordKey => BabyID;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref BabyID); f.Num(ref Level); f.Num(ref Star); f.Part(SkillList);
    }
}

public sealed class DPlayerTalentInfo : Record<int>
{
    public int TalentID, GroupID, Point;
    protected override int RecordKey => TalentID;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref TalentID); f.Num(ref GroupID); f.Num(ref Point);
    }
}

/// <summary>The music event.</summary>
public sealed class DGodMusic : Record
{
    public readonly CustomBitArray MusicList = new(128), StoriesList = new(1024), BigRewardList = new(128), StoriesRewardList = new(1024);
    public uint LastDaily, OneDayTime;
    public int CurMusicID, ProcessID;

    public void OnDaliyReset() => OneDayTime = 0;
    public void OnLogout(uint game_time) => OneDayTime = game_time;

    protected override void Fields(ref FieldList f)
    {
        f.Part(MusicList); f.Part(StoriesList); f.Part(BigRewardList); f.Part(StoriesRewardList);
        f.Num(ref LastDaily); f.Id(ref CurMusicID); f.Id(ref ProcessID); f.Num(ref OneDayTime);
    }
}
