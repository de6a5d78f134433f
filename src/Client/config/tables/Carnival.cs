using System.Collections.Generic;
using ClientLogic.Common.ConfigBase;

namespace TableTool;

#nullable disable

/// <summary>A season of the adventure.</summary>
[Table("Carnival")]
public class Carnival_Carnival : LocalBean
{
    public int ID;
    [Column(Unread = true)] public int RetrieveID;
    public string Name;
    /// <summary>Its third number would be the length as well.</summary>
    [Column("OpenTime", Unread = true)] DBCKeyValue[] openTime;
    [Column("Duration")] public int ActivityTime;

    public int Duration { get; private set; }
    public string Remark { get; set; }
    public int OpenDay { get; set; }
    public int OpenHour { get; set; }
    public int OpenMinute { get; set; }

    public override void OnRead()
    {
        Duration = openTime is [{ IntArray: { Length: > 2 } time }, ..] ? time[2] : ActivityTime;
    }
}

public class CarnivalGameReward : LocalBean
{
    public int ID, DateID, WeekID;
    public List<LocalSave.RewardData> Reward0, Reward1, Reward2, Reward3;
}

/// <summary>A week of the adventure: the chapters that it opens.</summary>
public class CarnivalWeeks : LocalBean
{
    public int ID, BeginStageIndex, MaxStage;
    public Dictionary<int, int> StageReward;
}

/// <summary>The gift for the first purchase, by day.</summary>
public class Charge_First : LocalBean
{
    public int ID;
    public string[] Drop;
}

[Table("Charge_First")]
public class Charge_FirstNew : LocalBean
{
    public int ID;
    public string[] Drop;
    [Column(Unread = true)] public int RewardSet;
    [Column("FirstCharge", From = 0, To = 2)] public Dictionary<int, List<LocalSave.RewardData>> FirstCharge;
}

public class CarnivalModel : LocalModel<Carnival_Carnival, int> { }

public class CarnivalGameRewardModel : LocalModel<CarnivalGameReward, int>
{
    public CarnivalGameReward GetRewardConf(int date_id, int week_id) =>
        GetAllBeans().FindLast(r => r.DateID == date_id && r.WeekID == week_id);
}

public class CarnivalWeeksModel : LocalModel<CarnivalWeeks, int>
{
    public int GetMaxWeeksNum() => GetAllBeans().Count;
}

public class Charge_FirstModel : LocalModel<Charge_First, int>
{
    public string[] GetDrop(int index) => GetBeanById(index)?.Drop;
}

public class Charge_FirstNewModel : LocalModel<Charge_FirstNew, int> { }
