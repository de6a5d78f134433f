using System;
using System.Collections.Generic;
using TableTool;
using ActivityTypeData = TableTool.Stage_Level_activityModel.ActivityTypeData;

/// <summary>The games beside the chapters: the way to the challenges, and the daily games to flick through; below lie the levels of the one in the middle.</summary>
public sealed class ActiveUICtrl : MediatorCtrlBase
{
    const string Ani_Info_Show = "Info_Show", Ani_Info_Hide = "Info_Hide";

    public ScrollIntActiveCtrl mScrollInt;
    public ActiveInfoCtrl mInfoCtrl;
    public Animation mInfoAni;
    public ButtonCtrl Button_Challenge;
    public Text Text_Challenge;
    public RedNodeCtrl mChallengeRed;

    List<ActivityTypeData> mDataList = new();

    protected override void OnInit()
    {
        Button_Challenge.onClick = () =>
        {
            LocalSave.Instance.SeeGame(LocalSave.Challenges);
            mChallengeRed.Warn(false);
            WindowUI.ShowWindow(WindowID.WindowID_Challenge);
        };
        mScrollInt.OnUpdateOne = (index, one) =>
        {
            one.Init(mDataList[index]);
            one.GetComponent<ButtonCtrl>()!.onClick = () => mScrollInt.GotoInt(index, true);        // the one beside it comes to the middle
        };
        mScrollInt.OnBeginDragEvent = () => mInfoAni.Play(Ani_Info_Hide);
        mScrollInt.OnScrollEnd = (_, one) =>
        {
            mInfoCtrl.Init(one.activedata);
            mInfoAni.Play(Ani_Info_Show);
            See();
        };
    }

    protected override void OnOpen()
    {
        mDataList = LocalModelManager.Instance.Stage_Level_activity.GetDifficults();
        mScrollInt.Init(mDataList.Count);
        int won = LocalSave.Instance.Challenge_GetPassCount(), all = LocalModelManager.Instance.Stage_Level_activity.GetChallengeList().Count;
        Text_Challenge.Value = Tell("玩法_挑战", Math.Min(won, all), all);
    }

    /// <summary>For who follows the star: a game that is new to him comes to the middle.</summary>
    public void ChooseNew() => mScrollInt.GotoInt(mDataList.FindIndex(game => LocalSave.Instance.IsNewGame(game.type)), false);

    /// <summary>The one in the middle is new no longer, once the player can look at it. The challenges stay so until he goes there.</summary>
    public void See()
    {
        if (!GameObject.ActiveInHierarchy) return;
        mChallengeRed.Warn(LocalSave.Instance.HasNewChallenge());
        if (mScrollInt.mCurrentIndex < mDataList.Count) LocalSave.Instance.SeeGame(mDataList[mScrollInt.mCurrentIndex].type);
    }

    protected override void OnClose() => mScrollInt.DeInit();
    protected override void OnLanguageChange() { if (bOpened) OnOpen(); }

    public override void OnHandleNotification(Notification notification)
    {
        if (notification.Name == LocalSave.GamePaid && bOpened) OnOpen();
    }
}

public sealed class ScrollIntActiveCtrl : ScrollIntCtrl<ActiveOneCtrl>;

/// <summary>A game, and how often it may still be won today.</summary>
public sealed class ActiveOneCtrl : Component
{
    public Text Text_Name, Text_Desc, Text_Count;
    public Image Image_Icon;
    public ActivityTypeData activedata { get; private set; }

    public void Init(ActivityTypeData one)
    {
        activedata = one;
        Text_Name.Value = Tell(one.GetData(0).Notes);
        Text_Desc.Value = Tell(one.GetData(0).Notes + "_说明");
        Image_Icon.Sprite = SpriteManager.GetMain("game_" + one.type);
        int left = LocalSave.Instance.GetActiveCount(one.index);
        Text_Count.Value = left > 0 ? Tell("活动_剩余次数", left) : Tell("明天再来");
    }
}

/// <summary>The levels of a game, side by side: one is chosen, and "Play" begins it.</summary>
public sealed class ActiveInfoCtrl : Component
{
    const float Pitch = 170;

    public Transform diffparent;
    public GameObject copyDiff;
    public ButtonCtrl Button_Play;

    readonly List<ActiveDiffCtrl> levels = new();
    LocalQuorvObjctPool mObjPool;
    Stage_Level_activity? chosen;

    protected override void Awake()
    {
        mObjPool = LocalQuorvObjctPool.Create(Transform);
        mObjPool.CreateCache<ActiveDiffCtrl>(copyDiff);
        copyDiff.Active = false;
        Button_Play.onClick = () =>
        {
            if (chosen != null) GameLogic.BeginRun(chosen.ID, BattleSource.eActivity, null, () => WindowUI.InTurn(MainUIPageBattleCtrl.OpenGames));
        };
    }

    /// <summary>The highest level that is open is chosen.</summary>
    public void Init(ActivityTypeData one)
    {
        mObjPool.Collect<ActiveDiffCtrl>();
        levels.Clear();
        for (int i = 0; i < one.mIds.Count; i++)
        {
            var level = mObjPool.DeQueue<ActiveDiffCtrl>();
            GameTools.SetParentNormal(level.Transform, diffparent);
            level.RectTransform.AnchoredPosition = new((i - (one.mIds.Count - 1) / 2f) * Pitch, 0);
            level.Init(one.GetData(i), Choose);
            levels.Add(level);
        }
        Choose(levels.FindLast(level => level.mData.Unlock)?.mData);
        Button_Play.SetEnable(chosen != null && LocalSave.Instance.GetActiveCount(one.index) > 0, chosen == null ? Tell("开启等级", one.GetData(0).LevelCondition) : Tell("error_1107"));
    }

    void Choose(Stage_Level_activity? data)
    {
        chosen = data;
        foreach (var level in levels) level.chosen.Active = level.mData == data;
    }
}

/// <summary>A level with its prize.</summary>
public sealed class ActiveDiffCtrl : Component
{
    public Text Text_Diff, Text_Unlock;
    public GameObject lockobj, chosen;
    public PropOneEquip mPrize;
    public ButtonCtrl mButton;

    public Stage_Level_activity mData { get; private set; }

    protected override void Awake() => mPrize.SetButtonEnable(false);

    public void Init(Stage_Level_activity data, Action<Stage_Level_activity> choose)
    {
        mData = data;
        lockobj.Active = !data.Unlock;
        mButton.SetEnable(data.Unlock, Tell("开启等级", data.LevelCondition));
        mButton.onClick = () => choose(data);
        mPrize.InitProp(data.GetReward(LocalSave.Instance.GetGameRunData()));
        Text_Diff.Value = Tell("难度", data.Difficult);
        Text_Unlock.Value = Tell("开启等级", data.LevelCondition);
    }
}
