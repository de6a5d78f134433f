using Jix.Util;

/// <summary>The crystals of the run, and what has just been added to them.</summary>
public sealed class BattleGoldCtrl : Component
{
    const float Gap = 10;

    public Text Text_Gold, Add_Gold;
    long mgoldnum;

    public void SetGold(long gold)
    {
        Text_Gold.Value = gold.ToString();
        mgoldnum = gold;
    }

    /// <summary>Stands where the sum will not reach it.</summary>
    public void SetAddGold(long gold)
    {
        Add_Gold.Value = gold < 1 ? "" : "+" + gold;
        if (gold < 1) return;
        Text_Gold.Value = (gold + mgoldnum).ToString();
        float width = Text_Gold.PreferredWidth;
        Text_Gold.Value = mgoldnum.ToString();
        Add_Gold.RectTransform.AnchoredPosition = Add_Gold.RectTransform.AnchoredPosition with { X = Text_Gold.RectTransform.AnchoredPosition.X - width - Gap };
    }
}

/// <summary>The hero's level within a run, and how far the next one is.</summary>
public sealed class BattleExpCtrl : Component
{
    const string ExpAnimationName = "HeroExpShow";
    const float Shake = 2;

    public Text Text_Level;
    public Animation Ani_Exp;
    public Image Exp_FG;
    readonly SequencePool mSequencePool = new();
    float ExpWidth;

    float progress { set => Exp_FG.RectTransform.SizeDelta = Exp_FG.RectTransform.SizeDelta with { X = ExpWidth * value }; }

    protected override void Awake() => ExpWidth = Exp_FG.RectTransform.SizeDelta.X;

    public void Init()
    {
        progress = 0;
        Text_Level.Value = "";
        mSequencePool.Get().Wait(.5f).Call(() =>
        {
            if (!GameLogic.Self) return;
            SetLevel(GameLogic.Self.m_EntityData.GetLevel());
            Ani_Exp.Play(ExpAnimationName);
        });
    }

    public void DeInit() => mSequencePool.Clear();

    /// <summary>Follows a bar that fills.</summary>
    public void ExpUP(ProgressAniManager bar) => bar.SetUpdate(update_ui);

    void update_ui(ProgressTransfer now)
    {
        SetLevel(now.currentlevel);
        progress = now.percent;
        RectTransform.AnchoredPosition = now.isend ? default : new(Shake * (2 * Rng.Int(0, 2) - 1), Shake * (2 * Rng.Int(0, 2) - 1));
        if (now.islevelup) Mvc.Send(BATTLE_LEVEL_UP);
    }

    public void SetLevel(int level) =>
        Text_Level.Value = GameLogic.Self && level == GameLogic.Self.m_EntityData.MaxLevel ? Tell("MAX") : level.ToString();

    public void Show(bool show)
    {
        if (Ani_Exp.GameObject.Active = show) Init();
    }
}

/// <summary>Holds the condition of a run that is played for an achievement.</summary>
public sealed class BattleLevelAchieveCtrl : Component
{
    public GameObject child;
    BattleConditionUIBase? mCondition;
    bool bShow = true;

    public void Show(bool value)
    {
        child.Active = bShow = value;
        if (!value) return;
        if (mCondition) mCondition.GameObject.Destroy();
        mCondition = null;
        int id = GameLogic.Hold.BattleData.ActiveID;
        if (LocalSave.Instance.Achieve_Get(id) is not { mData: { } row } one)
        {
            SdkManager.Bugly_Report("BattleLevelAchieveCtrl", $"Achieveid[{id}]  dont in achievelist!!!");
            return;
        }
        // only some kinds of condition have something to show
        string panel = Utils.FormatString("UIPanel/BattleUI/condition/condition{0}", row.CondType);
        if (!Resources.HasTemplate(panel)) return;
        var made = ResourceManager.Load<GameObject>(panel)!.Instantiate();
        GameTools.SetParentNormal(made, child.Transform);
        mCondition = made.GetComponent<BattleConditionUIBase>();
        if (mCondition) mCondition.Init(one);
    }

    protected override void Update() { if (bShow && mCondition) mCondition.Refresh(); }
}
