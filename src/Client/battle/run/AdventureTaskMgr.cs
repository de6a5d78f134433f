using System;
using System.Collections.Generic;
using ClientNet.Common.Base;
using Jix.Util;
using TableTool;

/// <summary>What the Season Fire asks for today. It is watched during a hero run, and paid once a day.</summary>
public sealed class AdventureTaskMgr
{
    public const string Paid = "SeasonTask_Paid";
    const int Day = 86400, Coal = 40003, Acorns = 15;
    static long paidDay;

    public int mTaskID { get; private set; } = -1;
    public AdventureTaskBase? mAdventureTask { get; private set; }

    public static int TaskOf(long day) => day % 2 == 0 ? 1001 : 1002;
    public static int Today => TaskOf(TimeAPI.GetTime() / Day);
    public static bool IsDone => paidDay == TimeAPI.GetTime() / Day;
    public static List<Drop_DropModel.DropData> Reward => [new(PropType.eEquip, Coal, 1), new(PropType.eCurrency, (int)CurrencyType.TalentKey, Acorns)];

    /// <param name="task">0 at the login.</param>
    public static void Told(int task, long day)
    {
        paidDay = day;
        if (task > 0) Mvc.Send(Paid);
    }

    public void InitAdventureTask()
    {
        DeInit();
        mTaskID = Today;
        mAdventureTask = mTaskID == 1001 ? new AdventureTask1001() : new AdventureTask1002();
        mAdventureTask.Watch(GameLogic.Self!);
    }

    public void DeInit()
    {
        mAdventureTask?.Leave();
        (mTaskID, mAdventureTask) = (-1, null);
    }
}

/// <summary>Counts something that happens to the hero.</summary>
public abstract class AdventureTaskBase
{
    /// <summary>How far it is; the run remembers.</summary>
    protected static int count => GameLogic.Hold.BattleData.Memory.taskcount;
    protected EntityHero? hero { get; private set; }

    public Action<string>? UIEvent_Update { get; set; }
    public abstract bool IsTaskFinish();
    /// <summary>It cannot be done any more.</summary>
    public virtual bool HasFailed => false;
    public abstract string GetShowTaskString();
    protected abstract void OnWatch();
    protected abstract void OnLeave();

    public void Watch(EntityHero hero)
    {
        this.hero = hero;
        OnWatch();
    }
    public void Leave() { if (hero) OnLeave(); }
    protected void Count()
    {
        GameLogic.Hold.BattleData.Memory.taskcount++;
        GameLogic.Hold.BattleData.Memory.Refresh();
        UIEvent_Update?.Invoke(GetShowTaskString());
    }
}

/// <summary>Few hits taken.</summary>
public sealed class AdventureTask1001 : AdventureTaskBase
{
    const int HittedMaxCount = 3;
    public override bool IsTaskFinish() => count < HittedMaxCount;
    public override bool HasFailed => !IsTaskFinish();
    public override string GetShowTaskString() => Utils.FormatString(Tell("受击次数 : {0}/{1}"), count, HittedMaxCount);
    protected override void OnWatch() => hero!.OnHitted += Hit;
    protected override void OnLeave() => hero!.OnHitted -= Hit;
    void Hit(EntityBase? source, long change, HitStruct hit) { if (change < 0) Count(); }
}

/// <summary>Many critical hits.</summary>
public sealed class AdventureTask1002 : AdventureTaskBase
{
    const int CritMaxCount = 20;
    public override bool IsTaskFinish() => count >= CritMaxCount;
    public override string GetShowTaskString() => Utils.FormatString(Tell("暴击次数 : {0}/{1}"), Math.Min(count, CritMaxCount), CritMaxCount);
    protected override void OnWatch() => hero!.OnCrit += Crit;
    protected override void OnLeave() => hero!.OnCrit -= Crit;
    void Crit(long value, EntityBase target) => Count();
}
