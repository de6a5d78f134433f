using System.Collections.Generic;
using Jix.Util;
using TableTool;

public sealed partial class BattleModuleData
{
    int activeid;
    ChallengeModeBase? mChallenge;

    /// <summary>The activity played, 0 for none.</summary>
    public int ActiveID { get => activeid; set => activeid = value; }

    public Stage_Level_activity? ActiveData => Reported(LocalModelManager.Instance.Stage_Level_activity.GetBeanById(activeid), "ActiveData", activeid);
    public Stage_Level_activitylevel? ActiveLevelData => ActiveLevel(GetActiveLayer());
    public Stage_Level_activitylevel? GetActiveLevelData(int layer) => ActiveLevel(GetActiveLayer(layer));
    static Stage_Level_activitylevel? ActiveLevel(string key) =>
        Reported(LocalModelManager.Instance.Stage_Level_activitylevel.GetBeanById(key), "ActiveLevelData", key);

    static T? Reported<T>(T? row, string what, object key) where T : class
    {
        if (row == null) SdkManager.Bugly_Report("BattleModuleData_Active", Utils.FormatString(what + " [{0}] is null", key));
        return row;
    }

    public string GetActiveLayer(string? stagelevel, int layerid) => Utils.FormatString("{0}{1:D3}", stagelevel ?? "", layerid);
    public string GetActiveLayer(int layerid) => GetActiveLayer(ActiveData?.StageLevel, layerid);
    public string GetActiveLayer() => GetActiveLayer(GameLogic.Release.Mode.GetCurrentRoomID());

    /// <summary>Takes the challenge of an activity; 0 only drops the old one.</summary>
    public void Challenge_Init(int id)
    {
        Challenge_DeInit();
        if (id == 0) return;
        activeid = id;
        if (ActiveData is not { } row) return;
        if (row.Args is not { Length: > 0 } args)
        {
            SdkManager.Bugly_Report("BattleModuleData", "InitChallengeData args length == 0.");
            return;
        }
        string mode = args[0].Split(':')[0];
        mChallenge = ChallengeModeBase.Create(mode);
        mChallenge?.Init(row);
    }
    public void Challenge_DeInit()
    {
        mChallenge?.DeInit();
        mChallenge = null;
    }

    public void Challenge_UpdateMode(int id) => Challenge_UpdateMode(id, BattleSource.eActivity);
    public void Challenge_MainUpdateMode(int id) => Challenge_UpdateMode(id, BattleSource.eWorld);
    public void Challenge_UpdateMode(int id, BattleSource source)
    {
        Challenge_Init(id);
        if (ActiveData is { } row) SetMode(row.GetMode(), source);
    }

    // What battles ask. Without a challenge everything is allowed and nothing is hidden.
    public bool Challenge_ismainchallenge() => mChallenge != null && mEnterSource == BattleSource.eWorld;
    /// <summary>The one that the run is for.</summary>
    Achieve_Achieve? Feat => Challenge_ismainchallenge() ? LocalModelManager.Instance.Achieve_Achieve.GetBeanById(activeid) : null;
    /// <summary>It can't bring the feat any more for which it began, and brings nothing else: nobody pays for more of it.</summary>
    public bool HasLostFeat => Kind is RunKind.Feat && !LocalSave.Instance.Achieve_Get(activeid).mCondition.IsFinish();
    /// <summary>The run was chosen from the list of challenges.</summary>
    public bool Challenge_IsListed => mChallenge != null && mEnterSource == BattleSource.eActivity;
    public int Challenge_ModeID => mChallenge?.ID ?? 0;
    /// <summary>The run is decided; the challenge's clock changes nothing any more.</summary>
    public void Challenge_Settle() => mChallenge?.Settle();
    public void Challenge_Start() => mChallenge?.Start();
    public void Challenge_SetUIParent(Transform parent) => mChallenge?.SetUIParent(parent);
    public void Challenge_SendEvent(string eventname, object? body = null) => mChallenge?.SendEvent(eventname, body);
    public object? Challenge_GetEvent(string eventname) => mChallenge?.GetEvent(eventname);
    public void Challenge_MonsterDead() => mChallenge?.MonsterDead();
    public void Challenge_GetRewards() => mChallenge?.GetRewards();
    public string Challenge_GetSuccessString() => mChallenge?.GetSuccessString() ?? "";
    public List<string> Challenge_GetConditions() => mChallenge?.GetConditions() ?? new();
    public bool Challenge_RecoverHP() => mChallenge?.RecoverHP ?? true;
    public bool Challenge_DropExp() => mChallenge?.DropExp ?? true;
    public bool Challenge_AttackEnable() => mChallenge?.AttackEnable ?? true;
    /// <summary>Who lays bombs does not shoot; his pets may.</summary>
    public bool Challenge_ShootEnable() => Challenge_AttackEnable() && !Challenge_BombGridEnable();
    public bool Challenge_BombGridEnable() => mChallenge?.BombGridEnable ?? false;
    public float Challenge_BombGridTime() => mChallenge?.BombGridTime ?? 0.5f;
    public bool Challenge_MonsterHide() => mChallenge?.MonsterHide ?? false;
    public float Challenge_MonsterHideRange() => mChallenge?.MonsterHideRange ?? float.MaxValue;
}
