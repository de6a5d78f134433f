using System;
using System.Collections.Generic;
using Jix.Util;
using TableTool;

/// <summary>The challenges in their order, and all about the one that comes next. A new one is shown on its way in.</summary>
[Window(Layer.eFrontEvent, Pop = true)]
[Hears(MatchDefenceTime_closed)]
public sealed class ChallengeUICtrl : MediatorCtrlBase
{
    public const int First = Stage_Level_activityModel.FirstChallenge;
    const float LookBack = .5f, PanelTime = .25f;

    public ButtonCtrl Button_Close, Button_Shadow;
    public ChallengeInfoCtrl mInfoCtrl;
    public MatchDefenceTimeUICtrl mMatchCtrl;
    public ScrollRectBase mScrollRect;
    public LayoutGroup scrollGroup;
    public GameObject copyitems, copyitem;

    LocalQuorvObjctPool mPool;
    int mCurrentID;
    Tween? seq;

    static LocalSave Save => LocalSave.Instance;
    static List<Stage_Level_activity> mList => LocalModelManager.Instance.Stage_Level_activity.GetChallengeList();

    protected override void OnInit()
    {
        Button_Close.onClick = Button_Shadow.onClick = Leave;
        copyitems.Active = false;
        mPool = LocalQuorvObjctPool.Create(Transform);
        mPool.CreateCache<ChallengeOneCtrl>(copyitem);
        mInfoCtrl.Button_Challenge.onClick = Begin;
        mMatchCtrl.Init();
    }

    protected override void OnOpen()
    {
        mMatchCtrl.Open();
        int count = mList.Count;
        mCurrentID = Math.Min(Save.Challenge_GetID(), First + count - 1);
        mPool.Collect<ChallengeOneCtrl>();
        for (int i = 0; i < count; i++)
        {
            var one = mPool.DeQueue<ChallengeOneCtrl>();
            GameTools.SetParentNormal(one.Transform, scrollGroup.Transform);
            GameTools.SetTop(one.Transform);
            one.Init(i, mList[i], count);
        }
        mScrollRect.SetWhole(scrollGroup, count);
        mScrollRect.UseDrag = false;
        if (!Save.Challenge_IsFirstIn())
        {
            ShowChallenge(mCurrentID);
            return;
        }
        bool another = mCurrentID == Save.Challenge_GetID();
        ShowChallenge(another ? mCurrentID - 1 : mCurrentID);
        if (!another) Save.Challenge_SetFirstIn();      // that was the last one
        else
        {
            WindowUI.ShowMask(true);
            seq = new Tween().Wait(LookBack).Call(GoOn).Real();
        }
    }

    void ShowChallenge(int id)
    {
        mScrollRect.SetPage(id - First, false);
        mInfoCtrl.Init(id);
        PlayInfo(true);
    }

    void GoOn()
    {
        seq = null;
        Save.Challenge_SetFirstIn();
        PlayInfo(false);
        mScrollRect.SetPage(mCurrentID - First, true, MoveToNext);
        WindowUI.ShowMask(false);
    }

    void MoveToNext()
    {
        if (!bOpened) return;
        mInfoCtrl.Init(mCurrentID);
        PlayInfo(true);
    }

    void PlayInfo(bool show)
    {
        var panel = mInfoCtrl.Transform;
        panel.KillTweens();
        panel.LocalScale = show ? Vector3.Zero : Vector3.One;
        panel.ScaleTo(show ? Vector3.One : Vector3.Zero, PanelTime).Ease(show ? Ease.OutBack : Ease.InBack).Real();
    }

    void Begin()
    {
        int id = mInfoCtrl.m_ID;
        Leave();
        GameLogic.BeginRun(id, BattleSource.eActivity, null, () => WindowUI.InTurn(() =>       // when he is back
        {
            MainUIPageBattleCtrl.OpenGames();
            WindowUI.ShowWindow(WindowID.WindowID_Challenge);
        }));
    }

    protected override void OnClose()
    {
        mMatchCtrl.Close();
        if (seq != null) WindowUI.ShowMask(false);
        seq?.Kill();
        seq = null;
    }

    protected override void OnLanguageChange()
    {
        mInfoCtrl.OnLanguageChange();
        mMatchCtrl.LanguageChange();
    }

    public override void OnHandleNotification(Notification notification) => mMatchCtrl.OnHandleNotification(notification);
}

/// <summary>A challenge on the way: its number, won or still to come.</summary>
public sealed class ChallengeOneCtrl : Component
{
    public Text Text_ID;
    public GameObject dots, won, current;
    public int mIndex { get; private set; }
    public Stage_Level_activity mData { get; private set; }

    public void Init(int index, Stage_Level_activity data, int allcount)
    {
        (mIndex, mData) = (index, data);
        Text_ID.Value = (data.ID - ChallengeUICtrl.First + 1).ToString();
        dots.Active = index < allcount - 1;
        int next = LocalSave.Instance.Challenge_GetID();
        won.Active = data.ID < next;
        current.Active = data.ID == next;
    }
}

/// <summary>What a challenge asks, what it brings, and its beginning.</summary>
public sealed class ChallengeInfoCtrl : Component
{
    public Text Text_Title, Text_Success, Text_RewardCount;
    public Image Image_RewardIcon;
    public GameObject won;
    public ButtonCtrl Button_Challenge;
    public ChallengeConditionUICtrl mConditionUICtrl;
    public int m_ID { get; private set; }

    public void Init(int id)
    {
        m_ID = id;
        var run = GameLogic.Hold.BattleData;
        run.Challenge_Init(id);     // it tells its rules
        won.Active = id < LocalSave.Instance.Challenge_GetID();
        ShowReward(run.ActiveData);
        OnLanguageChange();
    }

    void ShowReward(Stage_Level_activity? row)
    {
        var reward = row?.GetReward(LocalSave.Instance.GetGameRunData());
        if (reward == null) SdkManager.Bugly_Report("ChallengeUICtrl", Utils.FormatString("ActiveData[{0}] reward.length < 3", m_ID));
        Image_RewardIcon.GameObject.Active = reward != null;
        Text_RewardCount.Value = reward switch
        {
            null => "",
            { type: PropType.eCurrency } => reward.count.ToString(),
            _ => Utils.FormatString(Tell("{0}个"), reward.count),
        };
        if (reward != null) Image_RewardIcon.Sprite = reward.type switch
        {
            PropType.eCurrency => SpriteManager.GetUICommonCurrency(reward.id),
            PropType.eEquip => SpriteManager.GetEquip(LocalModelManager.Instance.Equip_equip.GetBeanById(reward.id)?.EquipIcon ?? 0),
            _ => SpriteManager.GetCard(LocalModelManager.Instance.Skill_slotout.GetBeanById(reward.id)?.GroupID ?? 0),
        };
    }

    public void OnLanguageChange()
    {
        Text_Title.Value = Tell("Challenge_Title", m_ID - ChallengeUICtrl.First + 1);
        Text_Success.Value = GameLogic.Hold.BattleData.Challenge_GetSuccessString();
        mConditionUICtrl.Init();
    }
}

/// <summary>The rules of a challenge, one below the other.</summary>
public sealed class ChallengeConditionUICtrl : Component
{
    const float Line = -40;

    public GameObject child, copyitem;
    LocalQuorvObjctPool mPool;

    protected override void Awake()
    {
        mPool = LocalQuorvObjctPool.Create(Transform);
        mPool.CreateCache<ChallengeConditionOneCtrl>(copyitem);
        copyitem.Active = false;
    }

    public void Init()
    {
        mPool.Collect<ChallengeConditionOneCtrl>();
        var rules = GameLogic.Hold.BattleData.Challenge_GetConditions();
        child.Active = rules.Count > 0;
        for (int i = 0; i < rules.Count; i++)
        {
            var one = mPool.DeQueue<ChallengeConditionOneCtrl>();
            GameTools.SetParentNormal(one.Transform, child.Transform);
            one.Transform.LocalPosition = new(0, Line * i, 0);
            one.Init(rules[i]);
        }
    }
}

public sealed class ChallengeConditionOneCtrl : Component
{
    public Text Text_Condition;
    public void Init(string str) => Text_Condition.Value = str;
}
