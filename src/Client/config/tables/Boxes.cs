using System;
using System.Collections.Generic;
using System.Linq;
using ClientLogic.Common.ConfigBase;
using ClientLogic.Data;

namespace TableTool;

#nullable disable

public class Achieve_Achieve : LocalBean
{
    public int ID, Index, Stage, GlobalType;
    [Column(Unread = true)] public int UnlockType, ShowTypeArgs;
    public int CondType;
    public string[] CondTypeArgs, Rewards;

    readonly List<Drop_DropModel.DropData> rewardlist = new();

    public bool IsGlobal => GlobalType == 1;

    /// <summary>The rewards, written "currency:count".</summary>
    public List<Drop_DropModel.DropData> GetRewards()
    {
        if (rewardlist.Count > 0) return rewardlist;
        foreach (string text in Rewards ?? [])
        {
            var parts = text.Split(':');
            if (parts.Length != 2) Report("Rewards.Length != 2 !!!");
            if (!int.TryParse(parts[0], out int id)) Report("id is not a int type!!! ");
            int count = 0;
            if (parts.Length < 2 || !int.TryParse(parts[1], out count)) Report("count is not a int type!!! ");
            rewardlist.Add(new Drop_DropModel.DropData(PropType.eCurrency, id, count));
        }
        return rewardlist;
    }

    void Report(string what) => SdkManager.Bugly_Report("LocalSave_Achieve.Achieve_Achieve", $"achieveid:[{ID}] {what}");
}

/// <summary>The share of players that a number of layers beats.</summary>
public class Beat_beat : LocalBean
{
    public int ID, Score;
    public float Rate;
}

public class Box_Activity : LocalBean
{
    public int ID;
    public float PayId;
    public string[] ShowCond, CloseCond, Reward;
    public int Multiple;
}

/// <summary>A milestone box: opens at a stage × 100 + layer, with other rewards each week.</summary>
[Table("ChapterReward")]
public class Box_ChapterBox : LocalBean
{
    public int ID, Chapter;
    [Column("Reward", From = 0, To = 4)] Dictionary<int, DBCKeyValue[]> rewards;

    public Dictionary<int, List<ChapterRewatd>> RewardList { get; } = new();

    public class ChapterRewatd
    {
        /// <summary>1 a currency, 3 an item.</summary>
        public int type;
        public int ID, count;
    }

    public override void OnRead()
    {
        foreach (var (week, set) in rewards)
        {
            var list = RewardList[week] = new();
            foreach (var (type, id, count) in Sets.Tagged(set)) list.Add(new ChapterRewatd { type = type, ID = id, count = count });
        }
    }
}

/// <summary>A prayer box of the shop, by chapter; the row behind the last chapter is for later rounds. Prices come by round.</summary>
public abstract class PrayerBox : LocalBean
{
    public const int Normal = 0, Large = 1;

    public int ID, Type;
    [Column("Price1")] DBCKeyValue[] price1;
    [Column(Set = true)] public int[] Price5, Price10;
    public int Time;
    [Column(Of = typeof(Drop_Drop))] public int SingleDrop;
    [Column("DropRewardShow", From = 0, To = 4, Set = true)] public Dictionary<int, int[]> DropRewardShowDict;

    public Dictionary<int, int[]> Price1 { get; } = new();

    public override void OnRead()
    {
        for (int i = 0; i < price1?.Length; i++) Price1[i] = price1[i].IntArray;
    }

    /// <summary>The box as a player finds it. The shop and the server both ask here, so that what is shown is what is paid.</summary>
    public static PrayerBox Of(int box, DPlayerGameRunData run)
    {
        var tables = LocalModelManager.Instance;
        int last = tables.CarnivalWeeks.GetBeanById(run.CurWeeks)?.MaxStage ?? 1;
        int chapter = run.CurWeeks > 0 ? last + 1 : Math.Min(run.GetCurWeeksInfo(false).CurStage, last);
        return box == Normal ? Find(tables.Box_SilverNormalBox.GetAllBeans()) : Find(tables.Box_SilverBox.GetAllBeans());

        PrayerBox Find(IEnumerable<PrayerBox> rows) => rows.Where(row => row.ID <= chapter).MaxBy(row => row.ID);
    }

    /// <summary>In diamonds; each prayer of a day may cost more than the one before.</summary>
    /// <param name="later">Of the prayer after so many more.</param>
    public int GetPrice(DPlayerGameRunData run, int later = 0) =>
        At(At([.. Price1.OrderBy(price => price.Key).Select(price => price.Value)], run.MaxWeeks) ?? [], later + (this is Box_SilverBox ? run.WishingingLottery2 : run.WishingingLottery1));
    public int GetPriceFive(DPlayerGameRunData run) => At(Price5, run.MaxWeeks);
    public int GetPriceTen(DPlayerGameRunData run) => At(Price10, run.MaxWeeks);

    /// <summary>What may come out.</summary>
    public int[] GetShown(DPlayerGameRunData run) =>
        DropRewardShowDict.Where(shown => shown.Key <= run.MaxWeeks && shown.Value is { Length: > 0 }).MaxBy(shown => shown.Key).Value ?? [];

    /// <summary>The entry of a list, the last one beyond it.</summary>
    static T At<T>(T[] list, int index) => list.Length > 0 ? list[Math.Min(index, list.Length - 1)] : default;
}

[Table("LotterySilverBox")]
public class Box_SilverBox : PrayerBox
{
    [Column(Of = typeof(Drop_Drop))] public int GiftDrop, PurpleDrop;
    [Column("BigDrop", From = 0, To = 4)] Dictionary<int, DBCKeyValue[]> bigDrops;

    public int[] BigDropCount { get; } = [-1, -1, -1, -1, -1];

    public override void OnRead()
    {
        base.OnRead();
        foreach (var (week, set) in bigDrops)
            if (set is { Length: > 0 }) BigDropCount[week] = set[0].KeyInt;
    }

    /// <summary>So many items, and one of them is sure to be violet; below 1 none is.</summary>
    public int GetSure(DPlayerGameRunData run) => BigDropCount[Math.Min(run.MaxWeeks, BigDropCount.Length - 1)];
}

[Table("LotteryNormalBox")]
public class Box_SilverNormalBox : PrayerBox { }

public class Box_TimeBox : LocalBean
{
    public int ID, Time;
    [Column(Of = typeof(Drop_Drop))] public int DropId;
}

public class Box_ActivityModel : LocalModel<Box_Activity, int> { }
public class Box_SilverBoxModel : LocalModel<Box_SilverBox, int> { }
public class Box_SilverNormalBoxModel : LocalModel<Box_SilverNormalBox, int> { }
public class Box_TimeBoxModel : LocalModel<Box_TimeBox, int> { }

public class Achieve_AchieveModel : LocalModel<Achieve_Achieve, int>
{
    public void Init() { }

    public List<int> GetStageList(int stageid, bool haveglobal) =>
        GetAllBeans().FindAll(r => r.Stage == stageid && (haveglobal || !r.IsGlobal)).ConvertAll(r => r.ID);

    public int GetStage(int id) => GetBeanById(id)?.Stage ?? 0;
}

public class Beat_beatModel : LocalModel<Beat_beat, int>
{
    /// <summary>The lowest point in a range of ids whose score is at least that, else the last.</summary>
    public Beat_beat GetBeatOne(long score, int start, int end)
    {
        while (start < end && GetBeanById(start)?.Score < score) start++;
        return GetBeanById(start);
    }

    public string GetBeat(int layer)
    {
        var row = GetBeatOne(layer, 0, GetBeanKeyList().Count - 1);
        if (row == null) return System.Math.Clamp(layer, 0, 100) + "%";
        if (row.ID == 0 || GetBeanById(row.ID - 1) is not { } prev || prev.Score == row.Score) return "0.1%";
        float value = ((System.Math.Min(layer, row.Score) - prev.Score) / (float)(row.Score - prev.Score) * (row.Rate - prev.Rate) + prev.Rate) * 100;
        return Goods_goods.Number(System.MathF.Truncate(value * 100) / 100) + "%";
    }
}

public class Box_ChapterBoxModel : LocalModel<Box_ChapterBox, int>
{
    int mMaxID;
    readonly Dictionary<int, List<Box_ChapterBox>> WeekChapterBoxDict = new();

    protected override void Forget()
    {
        mMaxID = 0;
        WeekChapterBoxDict.Clear();
    }

    public void InitMaxID()
    {
        if (mMaxID == 0)
            while (GetBeanById(mMaxID + 1) != null) mMaxID++;
    }

    public List<Drop_DropModel.DropData> GetDrops(int id, int week_id)
    {
        var box = GetBeanById(id);
        if (box == null) SdkManager.Bugly_Report("Box_ChapterBoxModel_Extra", $"GetDrops id[{id}] is invalid.");
        return box != null && box.RewardList.TryGetValue(week_id, out var rewards) ? Drop_DropModel.GetDropDatas(rewards) : new();
    }

    /// <summary>Where a box opens; past the last box that of the last.</summary>
    public int GetNextLevel(int id)
    {
        InitMaxID();
        return (GetBeanById(id) ?? (id > 0 ? GetBeanById(mMaxID) : null))?.Chapter ?? int.MaxValue;
    }

    /// <summary>How many boxes the layer makes available beyond those already opened.</summary>
    public int GetOpenCount(int currentlayer, int openedcount)
    {
        InitMaxID();
        int reached = 0;
        while (reached < mMaxID && GetBeanById(reached + 1).Chapter <= currentlayer) reached++;
        return reached == 0 ? 0 : reached - openedcount;
    }

    /// <summary>The boxes of a week's chapters.</summary>
    public List<Box_ChapterBox> GetCurrentList(int week_id)
    {
        if (WeekChapterBoxDict.TryGetValue(week_id, out var list)) return list;
        var week = LocalModelManager.Instance.CarnivalWeeks.GetBeanById(week_id);
        if (week == null) return new();
        InitMaxID();
        list = new();
        for (int id = 0; id <= mMaxID; id++)
            if (GetBeanById(id) is { } box && box.Chapter >= week.BeginStageIndex * 100 && box.Chapter < week.MaxStage * 100 + 100) list.Add(box);
        return WeekChapterBoxDict[week_id] = list;
    }

    public Box_ChapterBox GetNext(int id) => GetBeanById(id + 1);
    public int GetChapterID(int stagenum) => GetAllBeans().FindLast(r => r.Chapter <= stagenum)?.ID ?? 0;
}
