using System.Collections.Generic;
using Jix.Util;
using TableTool;

public sealed class UnlockStageProxy(UnlockStageProxy.Transfer data) : Proxy(nameof(UnlockStageProxy), data)
{
    public sealed class Transfer { public int StageID; }
}

/// <summary>Announces a chapter that the player has just reached.</summary>
[Window(Layer.eFront2)]
public sealed class UnlockStageUICtrl : MediatorCtrlBase
{
    const float Step = .3f;
    const int Sound = 1060041;

    public ButtonCtrl Button_Close, CloseBtn;
    public Text Text_Close, Text_Info, ChapterNum, Text_Stage;
    public CanvasGroup titlecanvas, levelcanvas, infocanvas;
    public UnlockStageLevelCtrl mLevelCtrl;
    public UnlockStageSkillCtrl mSkillCtrl;

    Tween? sequence;

    protected override void OnInit() => Button_Close.onClick = CloseBtn.onClick = GoOn;

    void GoOn()
    {
        Leave();
        Mvc.Send(MainUI_StartGuideCard);
    }

    protected override void OnOpen()
    {
        if (Argument<UnlockStageProxy.Transfer>() is not { } told)
        {
            GoOn();
            return;
        }
        mLevelCtrl.Init(told.StageID);
        mSkillCtrl.GameObject.Active = false;
        Text_Info.Value = StageItemCtrl.Story(told.StageID);
        ChapterNum.Value = told.StageID.ToString();
        Text_Stage.Value = Tell("ChapterName_" + told.StageID);
        Play(told.StageID);
        SoundManager.PlayUI(Sound);
    }

    /// <summary>Title, picture and story come one after the other; then it can be closed.</summary>
    void Play(int stage)
    {
        ShowClose(false);
        titlecanvas.Alpha = levelcanvas.Alpha = infocanvas.Alpha = 0;
        var (title, level, info) = (titlecanvas.RectTransform, levelcanvas.RectTransform, infocanvas.RectTransform);
        (title.AnchoredPosition, level.LocalPosition, info.LocalPosition) = (new(0, -700), default, default);
        sequence?.Kill();
        sequence = titlecanvas.FadeTo(1, Step).With(title.AnchoredMoveTo(new(0, -600), Step))
            .Then(levelcanvas.FadeTo(1, Step)).With(level.LocalMoveTo(new(0, 100, 0), Step))
            .Then(infocanvas.FadeTo(1, Step)).With(info.LocalMoveTo(new(0, 100, 0), Step))
            .Call(() =>
            {
                mSkillCtrl.Init(stage);
                ShowClose(true);
            });
    }

    void ShowClose(bool show) => Button_Close.GameObject.Active = CloseBtn.GameObject.Active = Text_Close.GameObject.Active = show;

    protected override void OnClose()
    {
        sequence?.Kill();
        mSkillCtrl.DeInit();
    }
}

/// <summary>The picture of a chapter, with a light behind it.</summary>
public sealed class UnlockStageLevelCtrl : Component
{
    const int Effect = 10008067;

    public Image stageparent;

    GameObject? mEffectObj;

    public void Init(int stage)
    {
        stageparent.Sprite = SpriteManager.GetMain(Utils.FormatString("MainUI_Chapter{0:D2}", stage));
        mEffectObj = GameLogic.PlayUIEffect(Effect, stageparent.Transform, mEffectObj);
    }
}

/// <summary>The cards that the gods have from this chapter on, one after the other.</summary>
public sealed class UnlockStageSkillCtrl : Component
{
    const int Columns = 8;
    const float FadeTime = .2f, Every = .05f;

    public Transform child;
    public UnlockStageSkillOneCtrl copyitem;

    readonly List<GameObject> icons = new();

    public static int GetUnlockSkillCount(int stage) => LocalModelManager.Instance.Skill_slotin.GetSkillsByStage(stage).Count;

    public void Init(int stage)
    {
        DeInit();
        var skills = LocalModelManager.Instance.Skill_slotin.GetSkillsByStage(stage);
        GameObject.Active = skills.Count > 0;
        // all rows about as long, and few in the middle
        int rows = (skills.Count + Columns - 1) / Columns;
        if (rows > 0) child.GetComponent<LayoutGroup>()!.Columns = (skills.Count + rows - 1) / rows;
        copyitem.GameObject.Active = true;
        foreach (int skill in skills)
        {
            var icon = copyitem.GameObject.Instantiate(child).GetComponent<UnlockStageSkillOneCtrl>()!;
            icon.Init(skill);
            icon.mCanvasGroup.Alpha = 0;
            new Tween().Wait(icons.Count * Every).Then(icon.mCanvasGroup.FadeTo(1, FadeTime));
            icons.Add(icon.GameObject);
        }
        copyitem.GameObject.Active = false;
    }

    public void DeInit()
    {
        foreach (var icon in icons) icon.Destroy();
        icons.Clear();
    }
}

public sealed class UnlockStageSkillOneCtrl : Component
{
    public Image Image_Icon, Image_Card;
    public CanvasGroup mCanvasGroup;

    public void Init(int skill)
    {
        Image_Icon.Sprite = SpriteManager.GetSkillIconByID(skill);
        Image_Card.Sprite = SpriteManager.GetUICommon("learnskillbg00" + ((LocalModelManager.Instance.Skill_skill.GetBeanById(skill)?.Quality ?? 0) + 1));
    }
}
