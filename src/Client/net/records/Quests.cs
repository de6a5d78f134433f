using System.Linq;
using System.Text;
using ClientNet.Common.Collection;

namespace ClientLogic.Data;

public enum QUEST_STATUS { QS_NONE, QS_CANNOT_ACCEPT, QS_ACCEPTED = 3, QS_CAN_ACCEPT, QS_COMPLETE, QS_SUBMITTED, QS_FAILED, QS_NUM }
public enum DAILY_QUEST_STATE { DQS_ONGOING, DQS_COMPLETE, DQS_SUBMIT }
public enum GOAL_DEFINE { GD_INVALID, GD_ONGOING, GD_COMPLETE, GD_SUBMIT }

/// <summary>A quest on its way: a counter for each of its conditions.</summary>
public sealed class DBQuest : Record<ushort>
{
    public byte Status;
    public ushort QuestID;
    public readonly CArray<short> Flag = new(7);
    public uint AcceptTime;
    protected override ushort RecordKey => QuestID;

    public void ResetQuestStatus()
    {
        Flag.CleanUp();
        Status = (byte)QUEST_STATUS.QS_ACCEPTED;
    }

    /// <summary>Sets or raises a counter, unless it is not what the caller takes it for; -1 takes it for anything.</summary>
    public bool UpdateFlag(byte flag_idx, short new_val, short cur_val, bool replace_or_inc)
    {
        if (flag_idx >= Flag.GetSize() || cur_val != -1 && cur_val != Flag[flag_idx]) return false;
        Flag[flag_idx] = replace_or_inc ? new_val : (short)(Flag[flag_idx] + new_val);
        return true;
    }

    public override string ToString() =>
        $"{QuestID} {Status}\r\n{string.Concat(Flag.GetBuf().Select((value, i) => $"idx:{i}  flag:{value}\r\n"))}AcceptTime:{AcceptTime}\r\n";

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref Status); f.Id(ref QuestID); f.Part(Flag); f.Id(ref AcceptTime);
    }
}

/// <summary>How often a quest was done.</summary>
public class DBQuestRepeat : Record<ushort>
{
    public ushort QuestID, DayTimes, WeekTimes;
    protected override ushort RecordKey => QuestID;

    public override string ToString() => $"{QuestID} {DayTimes} {WeekTimes}";

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref QuestID); f.Num(ref DayTimes); f.Num(ref WeekTimes);
    }
}

public sealed class DBQuestTimes : DBQuestRepeat;

public sealed class QuestUpdateInfo : Record<ushort>
{
    public ushort QuestID;
    /// <summary>1: it is done.</summary>
    public byte DoneFlag;
    public readonly DBQuest Doing = new();
    protected override ushort RecordKey => QuestID;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref QuestID); f.Num(ref DoneFlag, (byte)1); f.Part(Doing);
    }
}

/// <summary>Everything that a player has to do, and has done.</summary>
public sealed class DPlayerQuestBox : Record
{
    public readonly CustomArray<DBQuest> DoingQuest = new(50);
    public readonly CustomBitArray DoneQuest = new(6144);
    /// <summary>By the kind of repetition.</summary>
    public readonly CustomArray<DBQuestRepeat> RepeatQuest = new(20);
    public readonly CustomArray<DBQuestTimes> TimesQuest = new(60);

    protected override void Fields(ref FieldList f)
    {
        f.Part(DoingQuest); f.Part(DoneQuest); f.Part(RepeatQuest); f.Part(TimesQuest);
    }

    public bool IsDone(ushort quest_id) => DoneQuest.Get(quest_id, false);
    public void SetDoneFlag(ushort quest_id, bool is_done) => DoneQuest.Set(quest_id, is_done);
    public void SubmitQuest(ushort quest_id) => SetDoneFlag(quest_id, true);
    public void RemoveQuestDoneFlag(ushort quest_id) => SetDoneFlag(quest_id, false);

    public DBQuest? GetDoingQuest(ushort quest_id) => DoingQuest.Find(new DBQuest { QuestID = quest_id }) is >= 0 and var at ? DoingQuest[at] : null;
    public bool CanAccept(ushort quest_id) => GetDoingQuest(quest_id) == null && (!DoingQuest.IsFull() || DoingQuest.FindEmpty() >= 0);
    public int AcceptQuest(DBQuest db) => DoingQuest.Add(db);
    public void Remove(DBQuest db, bool is_submit) => DoingQuest.Remove(db);

    public void AbandonQuest(DBQuest db, bool is_submit, bool inc_day_times)
    {
        IncDayTimes(db.QuestID, inc_day_times);
        Remove(db, is_submit);
    }

    public void QuestUpdate(DBQuest input) => GetDoingQuest(input.QuestID)?.CopyFrom(input);

    public void QuestUpdateInfo_Update(QuestUpdateInfo input)
    {
        if (!input.IsValid()) return;
        SetDoneFlag(input.QuestID, input.DoneFlag == 1);
        if (GetDoingQuest(input.QuestID) is { } doing) doing.CopyFrom(input.Doing);
        else if (input.Doing.IsValid()) DoingQuest.Add(input.Doing);
    }

    // ---- how often

    public DBQuestTimes? GetDaysQuestTimes(ushort quest_id) => TimesQuest.Find(new DBQuestTimes { QuestID = quest_id }) is >= 0 and var at ? TimesQuest[at] : null;
    public int GetDaysQuestDayTimes(ushort quest_id) => GetDaysQuestTimes(quest_id)?.DayTimes ?? 0;
    public void ResetDaysTimes() => TimesQuest.CleanUp();

    public void IncDayTimes(ushort quest_id, bool inc_day_times)
    {
        if (!inc_day_times) return;
        if (GetDaysQuestTimes(quest_id) is { } times) times.DayTimes++;
        else TimesQuest.Add(new() { QuestID = quest_id, DayTimes = 1 });
    }

    public DBQuestRepeat GetRepeatQuest(int repeat_type) => RepeatQuest[repeat_type];

    public void AddRepeatTimes(ushort quest_id, int repeat_type, ushort inc)
    {
        var repeat = GetRepeatQuest(repeat_type);
        (repeat.DayTimes, repeat.WeekTimes) = ((ushort)(repeat.DayTimes + inc), (ushort)(repeat.WeekTimes + inc));
    }

    public void UpdateRepeatTimes(int repeat_type, ushort quest_id, ushort day_times, ushort week_times)
    {
        var repeat = GetRepeatQuest(repeat_type);
        (repeat.QuestID, repeat.DayTimes, repeat.WeekTimes) = (quest_id, day_times, week_times);
    }

    /// <summary>A quest that is held counts as the first of the new day.</summary>
    public void ResetRepeatTimes(byte repeat_type) => GetRepeatQuest(repeat_type).DayTimes = (ushort)(GetRepeatQuest(repeat_type).IsValid() ? 1 : 0);

    public void ResetWeekRepeatTimes(byte repeat_type)
    {
        ResetRepeatTimes(repeat_type);
        GetRepeatQuest(repeat_type).WeekTimes = GetRepeatQuest(repeat_type).DayTimes;
    }

    public override string ToString()
    {
        var text = new StringBuilder("任务列表\r\n");
        for (int i = 0; i < DoingQuest.GetSize(); i++) text.Append($"{DoingQuest[i].QuestID}status:{DoingQuest[i].Status}\r\n");
        text.Append("完成任务\r\n");
        for (ushort id = 0; id < DoneQuest.GetMaxNum(); id++)
            if (IsDone(id)) text.Append(id).Append(',');
        return text.Append("循环任务信息\r\n").AppendJoin("", RepeatQuest.ToArray().Select(repeat => repeat + ",")).ToString();
    }
}

public sealed class DailyQuest : Record<ushort>
{
    public ushort QuestID;
    public byte State;
    public readonly CArray<int> FlagList = new(2);
    protected override ushort RecordKey => QuestID;

    public bool IsComplete() => State is (byte)DAILY_QUEST_STATE.DQS_COMPLETE or (byte)DAILY_QUEST_STATE.DQS_SUBMIT;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref QuestID); f.Id(ref State); f.Part(FlagList);
    }
}

/// <summary>The quests of a day.</summary>
public sealed class EachDailyQuest : Record
{
    public enum FLAG { FLAG_REWARD, FLAG_NUM = 2 }

    public readonly CustomArray<DailyQuest> QuestList = new(20);
    public readonly CustomBitArray FlagList = new((int)FLAG.FLAG_NUM);
    public ushort BuyCount, BuyCount2;

    public DailyQuest FindQuest(ushort quest_id) => QuestList.FindItem(new DailyQuest { QuestID = quest_id });

    protected override void Fields(ref FieldList f)
    {
        f.Part(QuestList); f.Part(FlagList); f.Num(ref BuyCount); f.Num(ref BuyCount2);
    }
}

/// <summary>The quests of a week.</summary>
public sealed class PlayerDBDailyQuestBox : Record
{
    public readonly CArrayEx<EachDailyQuest> DayList = new(7);
    public byte CurDay;

    protected override void Fields(ref FieldList f)
    {
        f.Part(DayList); f.Id(ref CurDay);
    }
}

public sealed class CommonGoal : Record<ushort>
{
    public ushort GoalID;
    public byte State;
    public readonly CArray<int> FlagList = new(8);
    protected override ushort RecordKey => GoalID;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref GoalID); f.Num(ref State); f.Part(FlagList);
    }
}

public sealed class CommonGoalBox : Record
{
    public readonly CustomArray<CommonGoal> GoalList = new(8);
    public CommonGoal FindGoal(ushort piece_id) => GoalList.FindItem(new CommonGoal { GoalID = piece_id });
    protected override void Fields(ref FieldList f) => f.Part(GoalList);
}

/// <summary>The goals of the day.</summary>
public sealed class DDailyGoalBox : Record
{
    public byte CurDay, IsAllReward;
    public readonly CommonGoalBox GoalBox = new();
    public ushort RandRewardID;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref CurDay); f.Num(ref IsAllReward); f.Part(GoalBox); f.Id(ref RandRewardID);
    }
}
