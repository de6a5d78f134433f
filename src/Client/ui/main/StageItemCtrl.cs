using System;
using Jix.Util;
using TableTool;

/// <summary>One chapter of the adventure page.</summary>
public sealed class StageItemCtrl : MediatorCtrlBase
{
    public GameObject commonparent, commingparent, CheckMark;
    public Text Text_CommingSoon, Text_Content, Text_Stage, Text_Name, Text_Info, Text_Level;
    public Image StageIcon, StageIconBg;
    public ButtonCtrl Button_Click, mRuleBtn;
    public ProgressCtrl mProgress;
    /// <summary>What is offered for a chapter that was won hangs on the next one's card, for a day.</summary>
    public ButtonCtrl Button_Offer;
    public Text Text_Offer;

    int curWeeks, stageId;
    bool bCommingSoon, unlock;
    /// <summary>It can be chosen.</summary>
    public bool IsOpen => unlock && !bCommingSoon;
    MainUIPageBattleCtrl? mainCtrl;

    /// <summary>Told the chapter when the player asks what it may give.</summary>
    public Action<int>? OnRuleCall { get; set; }

    static LocalSave Save => LocalSave.Instance;
    static Stage_Level_stagechapterModel Chapters => LocalModelManager.Instance.Stage_Level_stagechapter;

    public void Init(int weeks, int stage, MainUIPageBattleCtrl parentCtrl)
    {
        (curWeeks, stageId, mainCtrl) = (weeks, stage, parentCtrl);
        Text_Content.Value = "";
        bCommingSoon = stage > Chapters.GetMaxChapter_Hero();
        commonparent.Active = !bCommingSoon;
        commingparent.Active = bCommingSoon;
        mRuleBtn.GameObject.Active = stage != 0;
        UpdateStageItem();
        if (bCommingSoon) Text_CommingSoon.Color = Chapters.GetChapterColor(stage);
        else
        {
            Button_Click.onClick = OnSelected;
            mRuleBtn.onClick = () => OnRuleCall?.Invoke(stage);
            Button_Offer.onClick = () => WindowUI.ShowShopSingle(ShopSingleProxy.SingleType.eDiamond, null);
            if (SpriteManager.GetMain(Utils.FormatString("MainUI_Chapter{0:D2}", stage)) is { } picture) StageIcon.Sprite = picture;
            if (SpriteManager.GetMain(Utils.FormatString("MainUI_Chapter{0:D2}_Down", stage)) is { } ground) StageIconBg.Sprite = ground;
        }
        OnLanguageChange();
    }

    /// <summary>Whether it can be chosen, and whether it is.</summary>
    public void UpdateStageItem()
    {
        unlock = Save.Stage_GetStage() >= stageId;
        // the first chapter of all waits for the prologue
        if (stageId == 1 && curWeeks == 0)
            unlock = Save.GetGuideStageNum() == Chapters.GetCurrentMaxLevel(0) || Save.GetGameRunData().GetCurWeeksInfo(false).CurStage > 1;
        CheckMark.Active = stageId == GameLogic.Hold.BattleData.Level_CurrentStage;
        StageIcon.Material = unlock ? null : ButtonCtrl.GrayMaterial;
        StopRepeats();
        ShowOffer();
        if (Button_Offer.GameObject.Active) Repeat(ShowOffer);
    }

    void ShowOffer()
    {
        Button_Offer.GameObject.Active = stageId == Save.Stage_GetStage() && Save.StageDiscount_IsValid();
        if (Button_Offer.GameObject.Active) Text_Offer.Value = LocalSave.UpdateTimeText(Save.StageDiscount_GetLeft());
    }

    void OnSelected()
    {
        Debug.LogFormat("OnSelected stageID:{0}", stageId);
        if (mainCtrl == null) return;
        if (!unlock || CheckMark.Active)
        {
            WindowUI.ShowWindow(WindowID.WindowID_StageList, new StageListProxy(new() { Chapter = stageId }));       // all about the chapters
            return;
        }
        GameLogic.Hold.BattleData.Level_CurrentStage = stageId;
        mainCtrl.ShowSelectStage(this);
    }

    /// <summary>Rooms won, of the chapter's rooms.</summary>
    (int Cleared, int All) Rooms()
    {
        int all = Chapters.GetCurrentMaxLevel(stageId);
        var week = Save.GetGameRunData().GetCurWeeksInfo(false);
        if (stageId != 0 && stageId < week.CurStage) return (all, all);
        return (week.CurStage < stageId ? 0 : Math.Min(all, stageId == 0 ? Save.GetGuideStageNum() : week.StageNum), all);
    }

    /// <summary>What a chapter is about. How the one before has ended is told to those who were there.</summary>
    public static string Story(int stage)
    {
        string before = "ChapterBefore_" + stage, about = Tell("ChapterInfo_" + stage);
        return Save.IsChapterReached(stage) && LanguageManager.Instance.ContainsTID(before) ? Tell(before, about) : about;
    }

    protected override void OnLanguageChange()
    {
        var (cleared, all) = Rooms();
        Text_Level.Value = $"{Tell("stagelist_stagelength")}{Tell("：")}{cleared}/{all}";
        mProgress.Value = all == 0 ? 0 : (float)cleared / all;
        Text_Stage.Value = stageId == 0 ? Tell("序章") : Tell("ChapterIndex_x", stageId);
        Text_Name.Value = Tell("ChapterName_" + stageId);
        Text_Info.Value = Story(stageId);
        Text_CommingSoon.Value = Tell(Chapters.GetMaxChapter_Hero() == 6 ? "stagelist_hero" : "Main_CommingSoon");
    }
}
