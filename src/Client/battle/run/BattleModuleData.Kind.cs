using System;
using static ClientLogic.GameCommon.CUSTOM_DATA_LIST_DEFINE;
using TableTool;

/// <summary>What a run is for. It decides what the run costs and brings, and what is said about it.</summary>
public enum RunKind { Chapter, Season, Feat, Lessons, Challenge, Game, Practice, Match }

// What a run is, and its end.
public sealed partial class BattleModuleData
{
    public RunKind Kind => mEnterSource switch
    {
        BattleSource.eMatch => RunKind.Match,
        BattleSource.eWorld when LocalSave.Instance.IsGuideGame => RunKind.Lessons,
        BattleSource.eWorld => mChallenge != null ? RunKind.Feat : isHeroMode ? RunKind.Season : RunKind.Chapter,
        _ when activeid < Stage_Level_activityModel.Games => RunKind.Game,
        _ => LocalModelManager.Instance.Stage_Level_activity.GetBeanById(activeid)?.Reward is { Length: > 0 } ? RunKind.Challenge : RunKind.Practice,
    };

    /// <summary>It has cost keys: rooms, events and the boss pay, and the next chapter opens.</summary>
    public bool Pays => Kind is RunKind.Chapter or RunKind.Season;

    bool isOver;

    /// <summary>Every run that does not go on passes here once, by victory, defeat, the way home, or because its battle was closed: feats, prizes and records are counted.</summary>
    /// <param name="isPaid">The server pays for how far it came; else it only hears that the player has left.</param>
    public void End(bool isPaid)
    {
        if (isOver) return;
        isOver = true;
        var save = LocalSave.Instance;
        save.Achieve_ExcuteCurrentStage();
        ClaimPrizes();
        save.mStage.bNewBestLevel = false;      // of a run that was given up, no result has told it
        if (Kind is RunKind.Chapter or RunKind.Season or RunKind.Lessons) KeepRecord();
        save.BattleIn_DeInit();
        if (isPaid) save.Game_GetReward(layer);
        else save.base_lg.UpdateCustomData((int)GameIsWin, 0, false);
    }

    /// <summary>The battle closes. A run that was interrupted is taken up later.</summary>
    public void Close()
    {
        bool goesOn = CanGoOn && (LocalSave.Instance.mBattleIn is not { } kept || kept == Memory);
        if (isOver || goesOn) return;
        Leave();
        End(isPaid: layer > 0);
    }

    /// <summary>The run that waits is not taken up: it ends as it was when it was interrupted.</summary>
    public void GiveUp(LocalSave.BattleInBase kept)
    {
        if (kept.activity == 0) SetMode(GameMode.eLevel, BattleSource.eWorld);
        else Challenge_MainUpdateMode(kept.activity);
        SetHeroMode(LocalSave.Instance.SaveExtra.isHeroMode);
        if (kept.stage > 0 && !isHeroMode) Level_CurrentStage = kept.stage;
        (Memory, Kills, layer) = (kept, (kept.killmonsters, kept.killboss), Math.Max(kept.room.won ? kept.RoomID : kept.RoomID - 1, 0));
        SetGameTime(kept.seconds);
        Leave();
        End(isPaid: false);
        GameLogic.Hold.NewRun();
    }

    /// <summary>Who goes before the end has not won, unless the last room lies behind him.</summary>
    public void Leave() => SetWin(CanGoOn && layer >= mModeData.GetMaxLayer());

    void KeepRecord()
    {
        var save = LocalSave.Instance;
        int chapter = save.IsGuideGame ? 0 : Level_CurrentStage, all = Chapters.GetAllMaxLevel(chapter - 1) + layer;
        save.Stage_CheckUnlockNext(layer, isHeroMode);
        if (isHeroMode) save.mStage.UpdateMaxLevel(save.mStage.MaxLevel, all);
        else save.mStage.UpdateMaxLevel(all, save.mStage.HeroMaxLevel);
        save.UpdateRankData(chapter * 1000 + layer);
    }

    /// <summary>Asked again whenever the player comes back to the server: it pays once.</summary>
    public void ClaimPrizes()
    {
        var save = LocalSave.Instance;
        var season = CInstance<AdventureTaskMgr>.Instance;
        if (Kind is RunKind.Challenge && Win && activeid == save.Challenge_GetID()) save.base_lg.Challenge_GetReward(activeid);
        if (Kind is RunKind.Game && Win) save.base_lg.Game_GetPrize(activeid);
        if (Kind is RunKind.Season && layer >= Chapters.GetCurrentMaxLevel(Level_CurrentStage) && season.mAdventureTask?.IsTaskFinish() == true) save.base_lg.Season_GetTaskReward(season.mTaskID);
    }
}
