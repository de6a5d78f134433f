using System;
using System.Collections.Generic;
using System.Linq;
using TableTool;

public sealed class AchieveProxy(AchieveProxy.Transfer data) : Proxy(nameof(AchieveProxy), data)
{
    /// <summary>The chapter whose page lies open.</summary>
    public sealed class Transfer { public int Chapter; }
}

/// <summary>The achievements, a page for each chapter. From here one sets out for them, and takes what they bring.</summary>
[Window(Layer.eFrontEvent, Pop = true, Purse = Purse.Shown)]
[Hears(Achieve_Update_OnCall)]
public sealed class AchieveUICtrl : MediatorCtrlBase
{
    public ButtonCtrl Button_Close, LeftBtn, RightBtn;
    public ScrollIntAchieveCtrl mScrollInt;

    int page;

    static int Chapters => LocalModelManager.Instance.Stage_Level_stagechapter.GetMaxChapter_Hero();

    protected override void OnInit()
    {
        Button_Close.onClick = Leave;
        mScrollInt.OnUpdateOne = (index, page) => page.Init(index + 1);
        mScrollInt.DragDisableForce = true;
        LeftBtn.onClick = () => Turn(-1);
        RightBtn.onClick = () => Turn(1);
    }

    protected override void OnOpen()
    {
        mScrollInt.Init(Chapters);
        int chapter = Mvc.Told<AchieveProxy.Transfer>()?.Chapter ?? LocalSave.Instance.Achieve_Waiting().FirstOrDefault()?.mData?.Stage ?? LocalSave.Instance.Stage_GetStage();
        mScrollInt.GotoInt(page = Math.Clamp(chapter, 1, Chapters) - 1, false);
        ShowArrows();
    }

    void Turn(int by)
    {
        mScrollInt.GotoInt(page = Math.Clamp(page + by, 0, Chapters - 1), true);
        ShowArrows();
    }

    void ShowArrows()
    {
        LeftBtn.GameObject.Active = page > 0;
        RightBtn.GameObject.Active = page < Chapters - 1;
    }

    /// <summary>A reward has come.</summary>
    public override void OnHandleNotification(Notification notification)
    {
        if (notification.Name == Achieve_Update_OnCall) UpdatePages();
    }

    void UpdatePages()
    {
        foreach (var page in mScrollInt.GetComponentsInChildren<AchieveItemCtrl>()) if (page.GameObject.ActiveInHierarchy) page.ShowState();
    }

    protected override void OnClose()
    {
        mScrollInt.DeInit();
        LocalSave.Instance.ClearFly();
        Mvc.RemoveProxy(nameof(AchieveProxy));
    }

    protected override void OnLanguageChange() => UpdatePages();
}

public sealed class ScrollIntAchieveCtrl : ScrollIntCtrl<AchieveItemCtrl>;
public sealed class AchieveInfinity : InfinityBase<AchieveOneCtrl>;

/// <summary>The achievements of a chapter: what can be taken first, what was taken last. They keep their places while one looks at them.</summary>
public sealed class AchieveItemCtrl : Component
{
    public Text Text_Chapter, Text_Count;
    public AchieveInfinity mInfinity;

    int mStageID;
    List<int> mList = new();

    static LocalSave Save => LocalSave.Instance;

    public void Init(int stage)
    {
        mStageID = stage;
        mList = LocalModelManager.Instance.Achieve_Achieve.GetStageList(stage, true);
        mInfinity.updatecallback = (index, one) => one.Init(mList[index]);
        mList.Sort((a, b) => (Order(a), a).CompareTo((Order(b), b)));
        mInfinity.Init(mList.Count);
        ShowState();
    }

    public void ShowState()
    {
        Text_Chapter.Value = Tell("ChapterIndex_x", mStageID);
        Text_Count.Value = $"{Save.Achieve_get_finish_count(mStageID)}/{mList.Count}";
        mInfinity.Refresh();
    }

    static int Order(int id) => Save.Achieve_Isgot(id) ? 2 : Save.Achieve_IsFinish(id) ? 0 : 1;
}

/// <summary>One achievement: how far it is, what it brings, and the way there.</summary>
public sealed class AchieveOneCtrl : Component
{
    const float Gone = .6f;

    public Text Text_Name, Text_Info;
    public Image Image_Icon;
    public ButtonCtrl Button_Get, Button_Go;
    public ProgressTextCtrl mProgressCtrl;
    public GameObject rewardparent, gotparent, ready;
    public List<GoldTextCtrl> mRewards;

    /// <summary>Whoever is to be beaten stands here: few know the names.</summary>
    public Transform Creature;

    LocalSave.AchieveDataOne mData;
    GameObject? creature;

    static LocalSave Save => LocalSave.Instance;

    protected override void Awake()
    {
        Button_Get.onClick = GetReward;
        Button_Go.onClick = Go;
    }

    public void Init(int achieveid)
    {
        int before = mData?.mCondition.Whom ?? 0;
        mData = Save.Achieve_Get(achieveid);
        if (mData.mData is not { } row) return;
        if (mData.mCondition.Whom != before) ShowCreature(mData.mCondition.Whom);
        bool finished = mData.isfinish, got = mData.isgot;
        GameObject.GetOrAdd<CanvasGroup>().Alpha = got ? Gone : 1;
        ready.Active = finished && !got;
        gotparent.Active = got;
        rewardparent.Active = !got;
        Button_Get.GameObject.Active = finished && !got;
        Button_Go.GameObject.Active = !finished && !row.IsGlobal;
        bool isWon = row.Stage <= LocalModelManager.Instance.Stage_Level_stagechapter.GetReached(Save.GetGameRunData());     // on the first journey
        Button_Go.SetEnable(row.Stage <= Save.Stage_GetStage(), isWon ? Tell("切换周目") : Tell("通关第几章", row.Stage - 1));
        Text_Name.Value = Tell("成就_序号", row.Index) + (finished ? "" : " · " + Tell(row.IsGlobal ? "成就_每次" : "成就_专程才算"));
        Text_Info.Value = mData.mCondition.GetConditionString();
        Image_Icon.Sprite = SpriteManager.GetUICommon("Feat_" + row.CondType);
        mProgressCtrl.GameObject.Active = !finished && !got;
        mProgressCtrl.max = mData.maxcount;
        mProgressCtrl.current = Math.Min(mData.currentcount, mData.maxcount);
        var rewards = row.GetRewards();
        for (int i = 0; i < mRewards.Count; i++)
        {
            mRewards[i].GameObject.Active = i < rewards.Count;
            if (i >= rewards.Count) continue;
            mRewards[i].SetCurrencyType(rewards[i].id);
            mRewards[i].SetValue(rewards[i].count);
        }
    }

    void ShowCreature(int whom)
    {
        GameTools.Drop(ref creature);
        if (whom > 0) creature = CharUIHeroCtrl.Place(whom, Creature);
        Image_Icon.GameObject.Active = creature == null;
        // large and small ones fill the frame alike
        if (creature && creature.GetComponentInChildren<BodyRenderer>()?.Body is { } body) creature.Transform.LocalScale = new(1 / Math.Max(body.Height, body.Radius * 2));
    }

    /// <summary>All that waits, also on other pages.</summary>
    void GetReward()
    {
        Save.ClearFly();
        var waiting = Save.Achieve_Waiting();
        foreach (var sum in waiting.SelectMany(one => one.mData!.GetRewards()).GroupBy(reward => reward.id, reward => reward.count))
            Save.AddFlyCurrency(new() { flyCurrencyType = LocalSave.GetCurrencySlot(sum.Key), flyCurrencyNum = sum.Sum(), flystartpos = Button_Get.Transform.Position });
        foreach (var one in waiting) Save.base_lg.Achieve_GetReward(one.achieveid);
    }

    /// <summary>A run through its chapter that costs nothing and brings nothing else.</summary>
    void Go()
    {
        var feat = mData.mData!;
        WindowUI.ShowPopWindowUI(Tell("成就"), Tell("成就_专程"), () =>
            GameLogic.BeginFeat(feat, () => WindowUI.ShowInTurn(WindowID.WindowID_Achieve, () => new AchieveProxy(new() { Chapter = feat.Stage }))));     // when he is back
    }
}
