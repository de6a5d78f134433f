using System.Collections.Generic;

namespace TableTool;

#nullable disable

/// <summary>A difficulty of an activity, or from 2101 on a challenge.</summary>
public class Stage_Level_activity : LocalBean
{
    public int ID, Type;
    public string Notes;
    public int Difficult;
    public string StageLevel;
    public int MaxLayer;
    public string[] StyleSequence;
    public int LevelCondition;
    [Column(Unread = true)] public int[] TimeCondition;
    public int Number;
    [Column(Unread = true)] public int[] Power, Price;
    [Column(Unread = true)] public float GoldRate;
    [Column(Unread = true)] public int EquipDropID, EquipProb;
    [Column(Unread = true)] public float IntegralRate;
    public int[] Reward;
    public string[] Args;
    [Column(Unread = true)] public string StandardRoom;
    [Column(Unread = true)] public float Integral_Ratio;
    [Column(Unread = true)] public int ExpBase, ExpAdd;

    public bool Unlock => LocalSave.Instance.GetLevel() >= LevelCondition;
    /// <summary>What it is called; null for a run that is played for a feat.</summary>
    public string Title => ID < Stage_Level_activityModel.FirstChallenge ? Tell(Notes) + (Difficult > 0 ? " " + Difficult : "")
        : LocalModelManager.Instance.Stage_Level_activity.GetChallengeList().Exists(row => row.ID == ID) ? Tell("Challenge_Title", ID - Stage_Level_activityModel.FirstChallenge + 1) : null;
    public GameMode GetMode() => (GameMode)Type;
    /// <summary>What a victory brings; currencies by the client's numbers. The gold is written for the first chapter.</summary>
    public Drop_DropModel.DropData GetReward(ClientLogic.Data.DPlayerGameRunData run) => Reward is not [var kind, var id, var count, ..] ? null
        : new((PropType)kind, id, kind == (int)PropType.eCurrency && id == (int)CurrencyType.Gold ? count * LocalModelManager.Instance.Stage_Level_stagechapter.GetWorth(run) : count);
}

/// <summary>A layer of an activity, found by the activity's prefix and three digits.</summary>
public class Stage_Level_activitylevel : LocalBean
{
    public string RoomID;
    [Column(Unread = true)] public string Notes;
    public string[] Attributes, MapAttributes;
    public long StandardDefence;
    [Column(Unread = true)] public string[] RoomIDs, RoomIDs1, RoomIDs2;
    public string[] Args;
}

public class Stage_Level_activityModel : LocalModel<Stage_Level_activity, int>
{
    /// <summary>The number of the first challenge; the others follow.</summary>
    public const int FirstChallenge = 2101;
    /// <summary>The daily games have numbers below this one.</summary>
    public const int Games = 2000;

    List<ActivityTypeData> mList2;
    List<Stage_Level_activity> mChallengeList;

    protected override void Forget() => (mList2, mChallengeList) = (null, null);

    /// <summary>The difficulties of one activity, lowest id first.</summary>
    public class ActivityTypeData
    {
        public int index, type;
        public List<int> mIds = new();

        public void Add(Stage_Level_activity value)
        {
            mIds.Add(value.ID);
            mIds.Sort();
        }

        public int GetCount(int index) => GetData(index).Number;
        public Stage_Level_activity GetData(int index) => LocalModelManager.Instance.Stage_Level_activity.GetBeanById(mIds[index]);
    }

    public void Init()
    {
        List<ActivityTypeData> activities = new();
        List<Stage_Level_activity> challenges = new();
        foreach (var row in GetAllBeans())
        {
            if (row.ID >= Games) continue;
            var activity = activities.Find(a => a.type == row.Type);
            if (activity == null) activities.Add(activity = new ActivityTypeData { type = row.Type });
            activity.Add(row);
        }
        activities.Sort((a, b) => a.type.CompareTo(b.type));
        for (int i = 0; i < activities.Count; i++) activities[i].index = i;
        for (int id = FirstChallenge; GetBeanById(id) is { } row; id++) challenges.Add(row);
        (mList2, mChallengeList) = (activities, challenges);
    }

    public List<ActivityTypeData> GetDifficults()
    {
        if (mList2 == null) Init();
        return mList2;
    }
    public List<Stage_Level_activity> GetChallengeList()
    {
        if (mChallengeList == null) Init();
        return mChallengeList;
    }
    /// <summary>Challenges open with the first one's level.</summary>
    public bool ChallengesOpen => GetChallengeList() is [var first, ..] && first.Unlock;
}

public class Stage_Level_activitylevelModel : LocalModel<Stage_Level_activitylevel, string>
{
    readonly Dictionary<int, ActivityData> mList = new();

    protected override void Forget() => mList.Clear();

    /// <summary>An activity's layers.</summary>
    public class ActivityData
    {
        public int activityid, maxLayer;
        public string stagelevel;
        public string GetID(int id) => $"{stagelevel}{id:D3}";
    }

    public void Init() { }

    public void InitActivityData(int activityid)
    {
        if (mList.ContainsKey(activityid)) return;
        var data = new ActivityData
        {
            activityid = activityid,
            stagelevel = LocalModelManager.Instance.Stage_Level_activity.GetBeanById(activityid)?.StageLevel,
        };
        while (data.maxLayer < 999 && GetBeanById(data.GetID(data.maxLayer + 1)) != null) data.maxLayer++;
        mList.Add(activityid, data);
    }

    public int GetMaxLayer(int activityid)
    {
        InitActivityData(activityid);
        return mList[activityid].maxLayer;
    }

    public int GetMaxLayer() => GetMaxLayer(GameLogic.Hold.BattleData.ActiveID);
}
