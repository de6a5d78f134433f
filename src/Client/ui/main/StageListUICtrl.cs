using System;
using Jix.Util;
using TableTool;

public sealed class StageListProxy(StageListProxy.Transfer data) : Proxy(nameof(StageListProxy), data)
{
    /// <summary>The chapter whose page comes first.</summary>
    public sealed class Transfer { public int Chapter; }
}

/// <summary>The chapters to flick through, also those still to come. The adventure page then begins the chosen one.</summary>
[Window(Layer.eFront2, Pop = true, Purse = Purse.Shown)]
public sealed class StageListUICtrl : MediatorCtrlBase
{
    public RectTransform window;
    public Animation titleani;
    public Text Text_Title, Text_Lock;
    public GameObject title_normal, title_hero, lockparent;
    public ButtonCtrl Button_Close, Button_Change;
    public ScrollIntStageListCtrl mScrollInt;

    int mCurrentStage, mCurrentMaxStage, MaxStage;

    static BattleModuleData Run => GameLogic.Hold.BattleData;
    static Stage_Level_stagechapterModel Chapters => LocalModelManager.Instance.Stage_Level_stagechapter;
    protected override void OnInit()
    {
        window.AnchoredPosition = new(0, PlatformHelper.GetFringeHeight());
        Button_Close.onClick = Leave;
        mScrollInt.OnUpdateOne = (index, page) => page.Init(index + 1);
        mScrollInt.OnBeginDragEvent = () => titleani.Play("Info_Hide");
        mScrollInt.OnScrollEnd = (index, _) => OnScrollEnd(index);
        Button_Change.onClick = () =>
        {
            Run.Level_CurrentStage = mCurrentStage;
            Button_Close.onClick();
        };
    }

    protected override void OnOpen()
    {
        mCurrentMaxStage = LocalSave.Instance.Stage_GetStage();
        MaxStage = Chapters.GetMaxChapter(false);      // what no table tells yet is announced on one page
        mCurrentStage = Math.Max(Mvc.Told<StageListProxy.Transfer>()?.Chapter ?? Run.Level_CurrentStage, 1);
    }

    /// <summary>Another page has come into view.</summary>
    void OnScrollEnd(int index)
    {
        titleani.Play("Info_Show");
        mCurrentStage = index + 1;
        title_hero.Active = Run.IsHeroMode();
        title_normal.Active = !title_hero.Active;
        bool offered = mCurrentStage <= MaxStage, reached = mCurrentStage <= mCurrentMaxStage;
        Button_Change.GameObject.Active = offered && reached;
        lockparent.Active = offered && !reached;
        Text_Lock.Value = Tell("Chapter_UnlockGoal", mCurrentStage - 1);
        Text_Title.Value = offered ? Chapters.GetChapterFullName(mCurrentStage) : Tell("stagelist_hero_title");
    }

    protected override void OnClose()
    {
        Mvc.RemoveProxy(nameof(StageListProxy));
        mScrollInt.DeInit();
    }

    protected override void OnLanguageChange()
    {
        int stage = mCurrentStage;
        mScrollInt.Init(MaxStage + 1);
        mScrollInt.GotoInt(stage - 1, false);
    }
}

public sealed class ScrollIntStageListCtrl : ScrollIntCtrl<StageListOneCtrl>;

/// <summary>A chapter's page: its picture and its story, or that more is to come.</summary>
public sealed class StageListOneCtrl : Component
{
    public GameObject commonparent, commingparent;
    public Text Text_CommingSoon, Text_Stage, Text_Info, Text_Level;
    public Transform stageparent;
    public StageListSkillsCtrl mSkillsCtrl;

    GameObject? stageitem;

    static Stage_Level_stagechapterModel Chapters => LocalModelManager.Instance.Stage_Level_stagechapter;
    public void Init(int stage)
    {
        bool coming = stage > Chapters.GetMaxChapter_Hero();
        commonparent.Active = !coming;
        commingparent.Active = coming;
        if (coming)
        {
            Text_CommingSoon.Color = Chapters.GetChapterColor(stage);
            Text_CommingSoon.Value = Tell(Chapters.GetMaxChapter_Hero() == 6 ? "stagelist_hero" : "Main_CommingSoon");
            return;
        }
        Text_Stage.Value = Tell("ChapterIndex_x", stage);
        Text_Info.Value = StageItemCtrl.Story(stage);
        Text_Level.Value = Tell("stagelist_stagelength") + Tell("：") + Chapters.GetCurrentMaxLevel(stage);
        int skills = UnlockStageSkillCtrl.GetUnlockSkillCount(stage);
        mSkillsCtrl.GameObject.Active = skills > 0 && stage > 1;       // the first ones are there from the start
        if (mSkillsCtrl.GameObject.Active) mSkillsCtrl.Refresh(Tell("stagelist_skills", skills));
        GameTools.Drop(ref stageitem);
        stageitem = ResourceManager.Load<GameObject>(Utils.FormatString("UIPanel/MainUI/Stage/Stage{0:D2}", stage))?.Instantiate(stageparent);
    }
}

/// <summary>How many cards the gods have more from this chapter on, beside their sign.</summary>
public sealed class StageListSkillsCtrl : Component
{
    const float Gap = 5;

    public RectTransform imageRect;
    public Text Text_Value;

    public void Refresh(string value)
    {
        Text_Value.Value = value;
        float icon = imageRect.Rect.Width, width = icon + Text_Value.PreferredWidth + Gap;
        imageRect.AnchoredPosition = imageRect.AnchoredPosition with { X = -width / 2 };
        Text_Value.RectTransform.AnchoredPosition = Text_Value.RectTransform.AnchoredPosition with { X = -width / 2 + icon + Gap };
        RectTransform.SizeDelta = new(width, imageRect.Rect.Height);
    }
}
