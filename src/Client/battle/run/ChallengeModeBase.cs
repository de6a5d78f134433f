using System.Collections.Generic;
using System.Globalization;
using Jix.Util;
using TableTool;

/// <summary>Rules laid over a run: a goal, and conditions that change the battle or fail it.</summary>
public abstract class ChallengeModeBase
{
    public int ID { get; private set; }
    protected Stage_Level_activity mActivity;
    protected string? mData;
    protected Transform? mParent;
    readonly List<ChallengeConditionBase> mConditions = new();
    bool ended;

    // what the conditions switch
    public bool RecoverHP = true, DropExp = true, AttackEnable = true, BombGridEnable;
    public float BombGridTime = 0.5f;
    public bool MonsterHide { get; private set; }
    public float MonsterHideRange { get; private set; } = float.MaxValue;
    public void SetMonsterHide(float range) => (MonsterHide, MonsterHideRange) = (true, range);

    protected abstract void OnInit();
    protected abstract void OnStart();
    protected abstract void OnDeInit();
    protected abstract string OnGetSuccessString();
    protected static string Say(string text, params object[] args) => Utils.FormatString(Tell(text), args);
    protected virtual void OnSendEvent(string eventname, object? body) { }
    protected virtual object? OnGetEvent(string eventname) => null;
    protected virtual void OnMonsterDead() { }

    /// <summary>The mode of that number, or null.</summary>
    public static ChallengeModeBase? Create(string id) => Make<ChallengeModeBase>("ChallengeMode", id);
    static T? Make<T>(string family, string id) where T : class
    {
        if (Scripts.Create<T>(family + id) is { } made) return made;
        SdkManager.Bugly_Report("BattleModuleData", family + id + " is not found.");
        return null;
    }

    public void Init(Stage_Level_activity activity)
    {
        mActivity = activity;
        string[] args = activity.Args ?? [];
        if (args.Length == 0) SdkManager.Bugly_Report(GetType().Name, Utils.FormatString("Stage_Level_activity[{0}] args.length == 0", activity.ID));
        for (int i = 0; i < args.Length; i++)
        {
            string[] parts = args[i].Split(':');
            bool number = int.TryParse(parts[0], CultureInfo.InvariantCulture, out int id);
            if (i == 0)
            {
                ID = id;
                if (parts.Length == 2) mData = parts[1];
            }
            else if (number && Make<ChallengeConditionBase>("ChallengeCondition", parts[0]) is { } condition)
            {
                condition.Init(id, parts.Length > 1 ? parts[1] : "", this);
                mConditions.Add(condition);
            }
        }
        OnInit();
    }

    public void Start()
    {
        ended = false;
        OnStart();
        foreach (ChallengeConditionBase condition in mConditions) condition.Start();
    }
    public void DeInit()
    {
        foreach (ChallengeConditionBase condition in mConditions) condition.DeInit();
        mConditions.Clear();
        OnDeInit();
    }

    public void SetUIParent(Transform parent) => mParent = parent;
    public void SendEvent(string eventname, object? body) => OnSendEvent(eventname, body);
    public object? GetEvent(string eventname) => OnGetEvent(eventname);
    public void MonsterDead() => OnMonsterDead();
    public string GetSuccessString() => OnGetSuccessString();
    public List<string> GetConditions() => mConditions.ConvertAll(condition => condition.GetConditionString());

    public void CheckCondition()
    {
        if (mConditions.Count == 0) return;
        if (mConditions.Exists(condition => condition.Result != 1)) OnFailure();
        else OnSuccess();
    }
    public void Settle() => ended = true;
    protected void OnSuccess() => End(true);
    protected void OnFailure() => End(false);

    /// <summary>The first result stands.</summary>
    void End(bool win)
    {
        if (ended) return;
        ended = true;
        GameLogic.Hold.BattleData.SetWin(win);
        WindowUI.ShowWindow(WindowID.WindowID_GameOver);
    }

    /// <summary>Gold flies to its bar; other rewards show nothing.</summary>
    public void GetRewards()
    {
        if (mActivity.GetReward(LocalSave.Instance.GetGameRunData()) is { type: PropType.eCurrency, id: (int)CurrencyType.Gold } gold) CurrencyFlyCtrl.PlayGet(CurrencyType.Gold, gold.count);
    }
}

/// <summary>One rule of a challenge.</summary>
public abstract class ChallengeConditionBase
{
    public int ID { get; private set; }
    /// <summary>1 while it holds, 2 when it has failed.</summary>
    public int Result { get; private set; } = 1;
    protected string mArg = "";
    protected ChallengeModeBase mChallenge;

    protected abstract void OnInit();
    protected virtual void OnStart() { }
    protected abstract void OnDeInit();

    public void Init(int id, string arg, ChallengeModeBase challengedata)
    {
        (ID, mArg, mChallenge) = (id, arg, challengedata);
        OnInit();
    }
    public void Start() => OnStart();
    public void DeInit() => OnDeInit();

    protected void OnFailure() => End(2);
    protected void OnSuccess() => End(1);
    void End(int result)
    {
        Result = result;
        mChallenge.CheckCondition();
    }
    public string GetConditionString() => Tell(Utils.FormatString("Challenge_Condition{0}", ID));
}
