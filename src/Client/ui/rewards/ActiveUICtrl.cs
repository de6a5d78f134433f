using System;
using System.Collections.Generic;
using TableTool;
using ActivityTypeData = TableTool.Stage_Level_activityModel.ActivityTypeData;

/// <summary>The activities beside the chapters, to flick through; below lie the difficulties of the one in the middle.</summary>
public sealed class ActiveUICtrl : MediatorCtrlBase
{
    const string Ani_Info_Show = "Info_Show", Ani_Info_Hide = "Info_Hide";

    public ScrollIntActiveCtrl mScrollInt;
    public ActiveInfoCtrl mInfoCtrl;
    public Animation mInfoAni;

    List<ActivityTypeData> mDataList = new();

    protected override void OnInit()
    {
        mScrollInt.OnUpdateOne = (index, one) => one.Init(mDataList[index]);
        mScrollInt.OnBeginDragEvent = () => mInfoAni.Play(Ani_Info_Hide);
        mScrollInt.OnScrollEnd = (_, one) =>
        {
            mInfoCtrl.Init(one.activedata);
            mInfoAni.Play(Ani_Info_Show);
        };
    }

    protected override void OnOpen()
    {
        mDataList = LocalModelManager.Instance.Stage_Level_activity.GetDifficults();
        mScrollInt.Init(mDataList.Count);
    }

    protected override void OnClose() => mScrollInt.DeInit();
    protected override void OnLanguageChange() { if (bOpened) OnOpen(); }
}

public sealed class ScrollIntActiveCtrl : ScrollIntCtrl<ActiveOneCtrl>;

/// <summary>An activity, and how often it may still be played.</summary>
public sealed class ActiveOneCtrl : Component
{
    public Text Text_Name, Text_Count;
    public ActivityTypeData activedata { get; private set; }

    public void Init(ActivityTypeData one)
    {
        activedata = one;
        Text_Name.Value = LanguageManager.Instance.GetLanguageText(one.GetData(0).Notes);
        Text_Count.Value = Tell("活动_剩余次数", LocalSave.Instance.GetActiveCount(one.index));
    }
}

/// <summary>The difficulties of an activity, side by side.</summary>
public sealed class ActiveInfoCtrl : Component
{
    const float Pitch = 170, First = -240;

    public Transform diffparent;
    public GameObject copyDiff;

    LocalQuorvObjctPool mObjPool;

    protected override void Awake()
    {
        mObjPool = LocalQuorvObjctPool.Create(Transform);
        mObjPool.CreateCache<ActiveDiffCtrl>(copyDiff);
        copyDiff.Active = false;
    }

    public void Init(ActivityTypeData one)
    {
        mObjPool.Collect<ActiveDiffCtrl>();
        for (int i = 0; i < one.mIds.Count; i++)
        {
            var diff = mObjPool.DeQueue<ActiveDiffCtrl>();
            GameTools.SetParentNormal(diff.Transform, diffparent);
            diff.RectTransform.AnchoredPosition = new(i * Pitch + First, 0);
            diff.Init(one.index, one.GetData(i));
        }
    }
}

/// <summary>One difficulty: a press begins the run, if the player is far enough and may still play.</summary>
public sealed class ActiveDiffCtrl : Component
{

    public Text Text_Diff, Text_Unlock;
    public GameObject unlockobj, lockobj;
    public ButtonCtrl mButton;

    int activity;
    Stage_Level_activity mData;

    protected override void Awake() => mButton.onClick = OnClickButton;

    public void Init(int activity, Stage_Level_activity data)
    {
        (this.activity, mData) = (activity, data);
        unlockobj.Active = data.Unlock;
        lockobj.Active = !data.Unlock;
        mButton.SetEnable(data.Unlock && LocalSave.Instance.GetActiveCount(activity) > 0);
        Text_Diff.Value = Tell("难度", data.Difficult);
        Text_Unlock.Value = Tell("开启等级", data.LevelCondition);
    }

    void OnClickButton()
    {
        GameLogic.BeginRun(mData.ID, BattleSource.eActivity);
    }
}
