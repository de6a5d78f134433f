using Jix.Util;
using TableTool;

/// <summary>The feats of the chapter that is being played. A press on one leaves the run and sets out for it.</summary>
[Window(Layer.eInGame, Pop = true)]
public sealed class BattleAchieveUICtrl : MediatorCtrlBase
{
    public Text Text_None, Text_Rule;
    public ScrollRectBase mScrollRect;
    public LayoutGroup mGrid;
    public GameObject copyitems, copyachieve;
    public ButtonCtrl Button_Close;

    LocalQuorvObjctPool mPool;

    static LocalSave Save => LocalSave.Instance;

    protected override void OnInit()
    {
        mPool = LocalQuorvObjctPool.Create(Transform);
        mPool.CreateCache<BattleAchieveOneCtrl>(copyachieve);
        copyitems.Active = false;
        Button_Close.onClick = Leave;
    }

    protected override void OnOpen()
    {
        mPool.Collect<BattleAchieveOneCtrl>();
        var ids = LocalModelManager.Instance.Achieve_Achieve.GetStageList(GameLogic.Hold.BattleData.Level_CurrentStage, false);
        ids.Sort((a, b) => (Save.Achieve_IsFinish(a), a).CompareTo((Save.Achieve_IsFinish(b), b)));
        Text_None.GameObject.Active = ids.Count == 0;
        Text_Rule.GameObject.Active = ids.Exists(id => !Save.Achieve_IsFinish(id));
        var run = GameLogic.Hold.BattleData;
        Text_Rule.Value = run.Kind is RunKind.Feat ? Tell("成就_正在", Save.Achieve_Get(run.ActiveID).mCondition.GetConditionString()) : Tell("成就_启程");
        foreach (int id in ids)
        {
            var one = mPool.DeQueue<BattleAchieveOneCtrl>();
            GameTools.SetParentNormal(one.Transform, mGrid.Transform);
            GameTools.SetTop(one.Transform);
            one.Init(id);
            one.OnButtonClick = Go;
        }
        mScrollRect.NormalizedPosition = new(0, 1);
    }

    static void Go(int id) => WindowUI.ShowPopWindowUI(Tell("成就"), Tell("成就_出发"), () => GameLogic.BeginFeat(LocalModelManager.Instance.Achieve_Achieve.GetBeanById(id)!));

    protected override void OnLanguageChange()
    {
        foreach (var one in GetComponentsInChildren<BattleAchieveOneCtrl>()) one.ShowText();
    }
}

/// <summary>A feat, what it brings, and whether it is done.</summary>
public sealed class BattleAchieveOneCtrl : Component
{
    public ButtonCtrl mButton;
    public Text Text_Content;
    public Image Image_BG, Image_Finish;
    public GoldTextCtrl Reward;
    public System.Action<int>? OnButtonClick { get; set; }

    Achieve_Achieve? mData;

    protected override void Awake() => mButton.onClick = () =>
    {
        if (mData != null && !LocalSave.Instance.Achieve_IsFinish(mData.ID)) OnButtonClick?.Invoke(mData.ID);
    };

    public void Init(int achieveid)
    {
        mData = LocalModelManager.Instance.Achieve_Achieve.GetBeanById(achieveid);
        bool finished = LocalSave.Instance.Achieve_IsFinish(achieveid);
        Image_BG.Sprite = SpriteManager.GetUICommon(finished ? "ButtonSmall_Green" : "ButtonSmall_Yellow");
        Image_Finish.GameObject.Active = finished;
        Reward.GameObject.Active = !finished;
        if (mData?.GetRewards() is [var first, ..])
        {
            Reward.SetCurrencyType(first.id);
            Reward.SetValue(first.count);
        }
        ShowText();
    }

    public void ShowText()
    {
        if (mData == null) return;
        Text_Content.Value = Utils.FormatString(Tell("挑战{0}:{1}"), mData.Index, LocalSave.Instance.Achieve_Get(mData.ID).mCondition.GetConditionString());
    }
}
