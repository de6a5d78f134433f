using System;
using System.Collections.Generic;
using System.Linq;
using Jix.Util;
using TableTool;

// Achievements, challenges, and how often activities may still be played.
public sealed partial class LocalSave
{
    public class AchieveData : LocalSaveBase
    {
        public Dictionary<int, AchieveDataOne> list = new();

        public AchieveDataOne Get(int id)
        {
            if (list.TryGetValue(id, out var one)) return one;
            list[id] = one = new AchieveDataOne { achieveid = id };
            Refresh();
            return one;
        }

        public void AddProgress(int id, int count)
        {
            Get(id).currentcount += count;
            Refresh();
        }
    }

    public class AchieveDataOne
    {
        public int achieveid, currentcount;
        public bool isgot;
        AchieveConditionBase? condition;

        public Achieve_Achieve? mData => Tables.Achieve_Achieve.GetBeanById(achieveid);

        /// <summary>How much is asked for; -1 when the table does not say.</summary>
        public int maxcount
        {
            get
            {
                if (mData?.CondTypeArgs is [var first, ..]) return int.TryParse(first, out int count) ? count : 0;
                SdkManager.Bugly_Report("LocalSave_Achieve", $" id:{achieveid}  CondTypeArgs.Length == 0");
                return -1;
            }
        }

        public bool isfinish => maxcount is >= 0 and var goal && currentcount >= goal;

        /// <summary>Judges a run that was played for it.</summary>
        public AchieveConditionBase mCondition
        {
            get
            {
                if (condition != null) return condition;
                string name = "AchieveCondition" + mData?.CondType;
                condition = Scripts.Create<AchieveConditionBase>(name) ?? throw new InvalidOperationException($"achievement {achieveid} has no condition {name}");
                condition.Init(this);
                return condition;
            }
        }
    }

    public AchieveDataOne Achieve_Get(int id) => mAchieveData.Get(id);
    public void Achieve_AddProgress(int id, int count) => mAchieveData.AddProgress(id, count);
    public bool Achieve_IsFinish(int id) => Achieve_Get(id).isfinish;
    public bool Achieve_Isgot(int id) => Achieve_Get(id).isgot;
    /// <summary>The server has paid its reward.</summary>
    public void Achieve_SetGot(int id)
    {
        var feat = Achieve_Get(id);
        (feat.isgot, feat.currentcount) = (true, Math.Max(feat.currentcount, feat.maxcount));
        mAchieveData.Refresh();
        Mvc.Send(Achieve_Update_OnCall);
    }

    /// <summary>After a run: whether it has won its challenge, and what it adds to the feats that every run counts for.</summary>
    public void Achieve_ExcuteCurrentStage()
    {
        var run = GameLogic.Hold.BattleData;
        if (run.Challenge_ismainchallenge()) Achieve_Get(run.ActiveID).mCondition.Excute();
        if (run.GetMode() != GameMode.eLevel || run.Challenge_IsListed) return;
        foreach (int id in Tables.Achieve_Achieve.GetStageList(run.Level_CurrentStage, true))
        {
            if (Achieve_Get(id) is not { isfinish: false, mData: { } row } feat) continue;
            if (row.IsGlobal) feat.mCondition.Excute();
            else if (run.Win && feat.mCondition.RunCount > 0) GameLogic.Hold.Guide.MissedFeat();
        }
    }

    /// <summary>Whoever has won a chapter has beaten its boss, also where nobody counted.</summary>
    public void Achieve_CountWonChapters()
    {
        const int BeatOneBoss = 1005;
        foreach (var row in Tables.Achieve_Achieve.GetAllBeans())
            if (row is { IsGlobal: true, CondType: BeatOneBoss } && (GetGameRunData().MaxWeeks > 0 || row.Stage < Stage_GetStage()) && Achieve_Get(row.ID) is { isfinish: false } feat) feat.currentcount = feat.maxcount;
    }

    IEnumerable<AchieveDataOne> Finished(int stage) =>
        Tables.Achieve_Achieve.GetStageList(stage, true).Select(Achieve_Get).Where(one => one.isfinish);
    public int Achieve_get_finish_count(int stage) => Finished(stage).Count();
    public int Achieve_get_finish_notgot_count(int stage) => Finished(stage).Count(one => !one.isgot);
    /// <summary>Those whose rewards wait.</summary>
    public List<AchieveDataOne> Achieve_Waiting() =>
        [.. Enumerable.Range(1, Math.Max(0, Tables.Stage_Level_stagechapter.GetMaxChapter(false))).SelectMany(Finished).Where(one => !one.isgot)];
    public int Achieve_get_finish_notgot_count() => Achieve_Waiting().Count;

    // ---- activities

    /// <summary>Told when the server has counted a game.</summary>
    public const string GamePaid = "DailyGame_Paid";
    /// <summary>How often each may still be won today, by its type; the server counts.</summary>
    readonly Dictionary<int, int> plays = new();

    public int GetActiveCount(int index) =>
        Tables.Stage_Level_activity.GetDifficults() is var games && (uint)index < (uint)games.Count ? plays.GetValueOrDefault(games[index].type) : 0;

    public void SetActiveCount(int type, int left)
    {
        plays[type] = left;
        Mvc.Send(GamePaid);
    }

    /// <summary>The challenges, among the types of the games.</summary>
    public const int Challenges = 0;

    public void SeeGame(int type)
    {
        if (SaveExtra.SeenGames.Contains(type) || !OpenGames.Contains(type)) return;
        SaveExtra.SeenGames.Add(type);
        SaveExtra.Refresh();
    }

    /// <summary>One has opened that the player has not looked at yet.</summary>
    public bool HasNewGame() => OpenGames.Exists(IsNewGame) || HasNewChallenge();
    public bool HasNewChallenge() => IsNewGame(Challenges) || Challenge_IsFirstIn();
    public bool IsNewGame(int type) => OpenGames.Contains(type) && !SaveExtra.SeenGames.Contains(type);

    static List<int> OpenGames
    {
        get
        {
            var open = Tables.Stage_Level_activity.GetDifficults().FindAll(game => game.GetData(0).Unlock).ConvertAll(game => game.type);
            if (Tables.Stage_Level_activity.ChallengesOpen) open.Add(Challenges);
            return open;
        }
    }

    // ---- challenges

    public class ChallengeData : LocalSaveBase
    {
        public int ChallengeID = Stage_Level_activityModel.FirstChallenge;
        /// <summary>One was won, and the list has not shown it yet.</summary>
        public bool bFirstIn;
        public bool isinit;
    }

    public int Challenge_GetID() => mChallengeData.ChallengeID;
    public int Challenge_GetPassCount() => mChallengeData.ChallengeID - Stage_Level_activityModel.FirstChallenge;
    public bool Challenge_IsFirstIn() => mChallengeData.bFirstIn;
    public void Challenge_SetFirstIn()
    {
        mChallengeData.bFirstIn = false;
        mChallengeData.Refresh();
    }
    /// <summary>The server has paid for a challenge, or had done so before: the next one opens.</summary>
    public void Challenge_OnReward(int id) { if (id == Challenge_GetID()) ChallengeSucceed(); }
    public void ChallengeSucceed()
    {
        mChallengeData.ChallengeID++;
        mChallengeData.bFirstIn = true;
        mChallengeData.Refresh();
    }
}
