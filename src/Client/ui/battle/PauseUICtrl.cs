using System.Collections.Generic;
using System.Linq;
using TableTool;
using static ClientLogic.GameCommon.CUSTOM_DATA_LIST_DEFINE;

/// <summary>The battle rests: the skills of the run, sound, and the way home.</summary>
[Window(Layer.eInGame, Pop = true, Mediator = NameConst.PauseModuleMediator, Purse = Purse.Shown)]
public sealed class PauseUICtrl : MediatorCtrlBase
{
    const int Columns = 5, Cell = 120, Left = -240, Clamped = 10;
    const float Every = .1f;

    public ButtonCtrl Button_Sound, Button_Continue, Button_Home, Button_Achieve, mRuleClose;
    public Image SoundIcon;
    public ScrollRectBase mScrollRect;
    public RectTransform mScrollContent, mSkillItemTran;
    public Text mSkillNameText, mSkillDescText, mSkillGodText, qualityText;
    public UILineCtrl mLineCtrl;
    public GameObject mRuleParent;
    public Text Text_Note;

    /// <summary>Whose cards come first, when its icon was touched; 0 for none.</summary>
    public static int God { get; set; }

    LocalQuorvObjctPool mPool;
    PauseUISkillIconCtrl? SkillIconCtrl;
    Tween? seq;

    protected override void OnInit()
    {
        WindowUI.CloseWindow(WindowID.WindowID_GuideChat);
        mPool = LocalQuorvObjctPool.Create(Transform);
        mPool.CreateCache<PauseUISkillIconCtrl>(NewIcon());
        Button_Sound.onClick = () =>
        {
            GameLogic.Hold.Sound.ChangeSound();
            UpdateSound();
        };
        Button_Continue.onClick = Leave;
        Button_Home.onClick = () => WindowUI.ShowPopWindowUI(new() { title = Tell("popwindow_returnhome_title"), content = Tell(WhatIsLeft()), sureName = "离开战斗", IsLoss = true, callback = GoHome });
        Button_Achieve.onClick = () => WindowUI.ShowWindow(WindowID.WindowID_BattleAchieve);
        mRuleClose.onClick = () => mRuleParent.Active = false;
    }

    GameObject NewIcon() => ResourceManager.Load<GameObject>("UIPanel/PauseUI/SkillLearnOne")!;

    protected override void OnOpen()
    {
        GameLogic.SetPause(true);
        mRuleParent.Active = false;
        UpdateSound();
        InitSkills();
        var run = GameLogic.Hold.BattleData;
        // a short game has no second sitting
        Text_Note.Value = !run.CanGoOn && run.Kind is not RunKind.Practice ? Tell("pause_once")
            : (WhatElseWorks(run.Memory.gains) + (run.GetMode() == GameMode.eLevel && LocalSave.Instance.UserInfo_GetOblationGold() >= 1 ? Tell("暂停_水晶") : "")).TrimEnd();
        Button_Achieve.GameObject.Active = run.GetMode() == GameMode.eLevel && run.Level_CurrentStage > 0 && !run.IsHeroMode() && !GameLogic.Hold.Guide.GetNeedGuide();
    }

    protected override void OnClose()
    {
        if (SkillIconCtrl) SkillIconCtrl.GameObject.Destroy();
        SkillIconCtrl = null;
        seq?.Kill();
        GameLogic.SetPause(false);
        God = 0;
    }

    void UpdateSound() => SoundIcon.Sprite = SpriteManager.GetUICommon(GameLogic.Hold.Sound.GetSound() ? "Setting_On1" : "Setting_Off1");

    protected override void OnLanguageChange() => mLineCtrl.SetText(Tell("暂停_技能学习"));

    /// <summary>What potions, wells and trades have changed for this run.</summary>
    static string WhatElseWorks(Dictionary<string, long> gains)
    {
        var lines = gains.Where(one => one.Value != 0 && LanguageManager.Instance.ContainsTID("Attr_" + one.Key))
            .Select(one => Goods_goods.GetGoodShowData(new Goods_goods.GoodData { goodType = one.Key, value = one.Value, percent = one.Key.Contains('%') })).ToList();
        return lines.Count == 0 ? "" : Tell("暂停_还有", string.Join(" · ", lines.Select(one => $"{one.goodType} {one.symbol}{one.value}"))) + "\n";
    }

    // ---- skills

    static Skill_skill? Row(int skill) => LocalModelManager.Instance.Skill_skill.GetBeanById(skill);

    /// <summary>What talents do in a run is learned there as well, but has no words of its own.</summary>
    public static bool IsCard(int skill) => Row(skill) is { SkillIcon: > 0 and var icon } && LanguageManager.Instance.ContainsTID("技能名称" + icon);

    void InitSkills()
    {
        if (!GameLogic.Self) return;
        seq?.Kill();
        mPool.Collect<PauseUISkillIconCtrl>();
        var learned = GameLogic.Self!.GetSkillList();
        foreach (int skill in learned)
            if (Row(skill) is not { SkillIcon: > 0 }) SdkManager.Bugly_Report("PauseUICtrl", $"Player Skill Have a error SkillID:::{skill}");
        var skills = learned.Where(IsCard).OrderByDescending(skill => God > 0 && Row(skill)!.SkillType == God).ToList();
        mScrollRect.Movement = skills.Count > Clamped ? ScrollMovement.Elastic : ScrollMovement.Clamped;
        int height = (skills.Count + Columns - 1) / Columns * Cell + 10, top = height / 2 - 65;
        mScrollContent.SizeDelta = mScrollContent.SizeDelta with { Y = height };
        mScrollRect.NormalizedPosition = Vector2.One;
        seq = new Tween().Real();
        for (int i = 0; i < skills.Count; i++)
        {
            int at = i;
            seq.Call(() => Place(skills, at, top)).Wait(Every);
        }
    }

    void Place(List<int> skills, int i, int top)
    {
        if (i >= skills.Count) return;
        var icon = mPool.DeQueueWithName<PauseUISkillIconCtrl>(i.ToString());
        icon.Init(skills[i], i);
        icon.OpenRuleTip = OpenRuleTip;
        GameTools.SetParentNormal(icon.Transform, mScrollContent);
        icon.RectTransform.AnchoredPosition = new(Left + Cell * (i % Columns), top - Cell * (i / Columns));
        icon.Transform.LocalScale = Vector3.Zero;
        icon.Transform.ScaleTo(Vector3.One, .3f).Ease(Ease.OutBack).Real();
    }

    void OpenRuleTip(int skillID, int index)
    {
        mRuleParent.Active = true;
        Skill_skill? row = Row(skillID);
        int level = GameLogic.Self ? GameLogic.Self!.GetSkillLevel(skillID, 1) : 1;
        mSkillNameText.Value = LanguageManager.GetSkillName(skillID);
        mSkillDescText.Value = SkillTexts.Describe(row, level);
        mSkillGodText.Value = row is { SkillType: > 0 } ? Tell("技能类型" + row.SkillType) : "";
        qualityText.Value = SkillTexts.Quality(row?.Quality ?? 0);
        if (!SkillIconCtrl)
        {
            SkillIconCtrl = NewIcon().Instantiate(mSkillItemTran).GetComponent<PauseUISkillIconCtrl>();
            SkillIconCtrl!.mSkillBtn.Enabled = false;
        }
        SkillIconCtrl!.Init(skillID, index);
    }

    // ---- the way home

    static string WhatIsLeft() => GameLogic.Hold.BattleData.Kind switch
    {
        RunKind.Feat => "popwindow_returnhome_feat",
        RunKind.Challenge or RunKind.Game => "popwindow_returnhome_game",
        RunKind.Practice or RunKind.Lessons => "popwindow_returnhome_practice",
        RunKind.Match => "popwindow_returnhome_match",
        _ => "popwindow_returnhome_content",
    };

    static void GoHome()
    {
        var run = GameLogic.Hold.BattleData;
        bool hasRooms = run.Pays || run.Kind is RunKind.Feat;
        if (hasRooms) GameLogic.Release.Mode.RoomGenerate?.CountRoom();
        run.Leave();
        if (hasRooms && run.GetLayer() > 0)
        {
            // what it has brought; the battle goes on resting below
            WindowUI.ShowWindow(WindowID.WindowID_GameOver);
            return;
        }
        run.End(isPaid: false);
        WindowUI.ShowLoading(() => WindowUI.ShowWindow(WindowID.WindowID_Main), null, null, BattleLoadProxy.LoadingType.eMiss);
    }
}
