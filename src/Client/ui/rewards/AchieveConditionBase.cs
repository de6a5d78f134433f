using Jix.Util;

/// <summary>Judges a run that was played for an achievement. Its classes are named after their number in the table.</summary>
public abstract class AchieveConditionBase
{
    protected LocalSave.AchieveDataOne mData = null!;
    protected string[] mArgs = [];
    bool m_isfinish;

    protected static BattleModuleData Run => GameLogic.Hold.BattleData;

    public int ID => mData.achieveid;
    public int GetMax() => mData.maxcount;
    public int GetCurrent() => mData.currentcount;

    public void Init(LocalSave.AchieveDataOne data)
    {
        mData = data;
        mArgs = data.mData?.CondTypeArgs ?? [];
        OnInit();
    }

    /// <summary>Once after each such run.</summary>
    public void Excute() => LocalSave.Instance.Achieve_AddProgress(ID, RunCount);
    /// <summary>How much the run adds, if it ends now.</summary>
    public int RunCount => OnExcute();

    /// <summary>Whether the run still holds to it.</summary>
    public bool IsFinish() => m_isfinish || OnIsFinish();
    public void SetFinish() => m_isfinish = true;
    public string GetConditionString() => OnGetConditionString();
    /// <summary>The creature that it is about; 0: none.</summary>
    public virtual int Whom => 0;
    /// <summary>The limit that shows beside the run's own number; empty where there is none.</summary>
    public string GetBattleMaxString() => OnGetBattleMaxString();

    protected virtual void OnInit() { }
    protected abstract int OnExcute();
    protected virtual bool OnIsFinish() => false;
    protected abstract string OnGetConditionString();
    protected virtual string OnGetBattleMaxString() => "";

    /// <summary>An argument behind the target; 0, and reported, when the table does not say.</summary>
    protected int Argument(int index)
    {
        if (index < mArgs.Length && int.TryParse(mArgs[index], out int value)) return value;
        SdkManager.Bugly_Report(GetType().Name, $"Args[{index}] of achievement {ID} is not a int type");
        return 0;
    }

    protected string Say(params object?[] args) => Tell("成就_条件" + mData.mData?.CondType, args);
    protected static string Monster(int id) => Tell("怪物名称" + id);
}

/// <summary>Reach a room with few hits.</summary>
public sealed class AchieveCondition1001 : AchieveConditionBase
{
    int maxlevel, hittedcount;

    protected override void OnInit() => (maxlevel, hittedcount) = (Argument(1), Argument(2));
    protected override int OnExcute() => Run.Memory.RoomID >= maxlevel && Hits <= hittedcount ? 1 : 0;
    /// <summary>Those on the way to the room.</summary>
    public int Hits => Run.GetHittedCount(maxlevel - 1);
    protected override bool OnIsFinish() => Hits <= hittedcount;
    protected override string OnGetConditionString() => Say(maxlevel, hittedcount);
    protected override string OnGetBattleMaxString() => hittedcount.ToString();
}

/// <summary>Win in time.</summary>
public sealed class AchieveCondition1002 : AchieveConditionBase
{
    int alltime;

    protected override void OnInit() => alltime = Argument(1);
    protected override int OnExcute() => Run.Win && Run.GetGameTime() <= alltime ? 1 : 0;
    protected override bool OnIsFinish() => Run.GetGameTime() <= alltime;
    protected override string OnGetConditionString() => Say(alltime % 60 != 0
        ? Tell("成就_时间分秒", alltime / 60, alltime % 60)
        : Tell("成就_时间分", alltime / 60));
    protected override string OnGetBattleMaxString() => Utils.GetSecond2String(alltime);
}

/// <summary>Beat monsters.</summary>
public sealed class AchieveCondition1003 : AchieveConditionBase
{
    protected override int OnExcute() => Run.GetKillMonsters();
    protected override string OnGetConditionString() => Say(GetMax());
}

/// <summary>Beat bosses.</summary>
public sealed class AchieveCondition1004 : AchieveConditionBase
{
    protected override int OnExcute() => Run.GetKillBoss();
    protected override string OnGetConditionString() => Say(GetMax());
}

/// <summary>Beat one boss.</summary>
public sealed class AchieveCondition1005 : AchieveConditionBase
{
    public override int Whom => Argument(1);
    protected override int OnExcute() => Run.GetKillBoss(Whom);
    protected override string OnGetConditionString() => Say(Monster(Whom));
}

/// <summary>Beat monsters of one kind.</summary>
public sealed class AchieveCondition1006 : AchieveConditionBase
{
    public override int Whom => Argument(1);
    protected override int OnExcute() => Run.GetKillMonsters(Whom);
    protected override string OnGetConditionString() => Say(Monster(Whom), GetMax());
}
