using System;
using ClientNet.Common.Base;
using Jix.Util;
using TableTool;
using static ClientLogic.GameCommon.CUSTOM_DATA_LIST_DEFINE;

/// <summary>The hero mode: its round and chapter, what the season brings for them, and the way in.</summary>
public sealed partial class AdventureSeasonUICtrl : TribeBaseCtrl
{
    const int SlotEnteredSeason = (int)PlayerEnterSeasonNum, SlotChapter = (int)Cur_elite_StageNum, SlotRoundsSeen = (int)OpenEliteZhouMuIndex, SlotRun = (int)GameIsWin, Season = 1;
    const int PlaySound = 1001, Effect = 10008113;
    const float ButtonTextUp = 23, KeyFlight = .4f;
    /// <summary>The last row that is seen is cut when more lie below.</summary>
    const float MenuRow = 80, MenuEdges = 20, MostMenuRows = 4.6f;

    public Text BuildDesc, ProgressDesc, CostText, ChallengeText, SeasonTime, TipTitle, TipsDesc, ZhouMuText, ZhangJieText, Progress, ChapterName, TaskText;
    public ButtonCtrl TipsBtn, TipClose, ChallengeBtn, ZhouMuBtn, ZhangJieBtn, MenuCloseBtn, mDropTipsBtn;
    public GameObject RuleParent, MenuPanel, CopyItem, Cost, TaskDone;
    public Image ZhouMuImage, ZhangJieImage, StageIcon;
    public RedNodeCtrl ZhouMuRed;
    public RectTransform Menu, MenuView;
    public Transform CopyItemParent, mEffectTran;
    public DropRuleCtrl mDropRulePart;

    LocalQuorvObjctPool mPool;
    GameObject? mEffectObj;

    static LocalModelManager Tables => LocalModelManager.Instance;
    static ClientLogic.Data.DPlayerGameRunData mGameRunData => Save.GetGameRunData();

    static int LastChapter => Tables.Stage_Level_stagechapter.GetMaxChapter(true);
    /// <summary>The first chapter of the hero's round.</summary>
    static int FirstChapter => Math.Max(1, Tables.CarnivalWeeks.GetBeanById(mGameRunData.GetCurWeeks(true))?.BeginStageIndex ?? 1);
    /// <summary>The furthest that is open in it.</summary>
    static int OpenChapter => Math.Min(mGameRunData.GetCurWeeksInfo(true).CurStage, LastChapter);
    static int Chapter => Math.Clamp(Save.CustomData[SlotChapter] + 1, FirstChapter, Math.Max(FirstChapter, OpenChapter));

    protected override void OnInit()
    {
        RuleParent.Active = MenuPanel.Active = CopyItem.Active = mDropRulePart.GameObject.Active = false;
        TipsBtn.onClick = () =>
        {
            TipTitle.Value = Tell("规则说明");
            TipsDesc.Value = Tell($"部落{mBuildType}_说明");
            RuleParent.Active = true;
        };
        TipClose.onClick = () => RuleParent.Active = false;
        ChallengeBtn.onClick = OnClickPlay;
        ZhouMuBtn.onClick = () => OpenMenuPanel(0);
        ZhangJieBtn.onClick = () => OpenMenuPanel(1);
        MenuCloseBtn.onClick = CloseMenu;
        mDropTipsBtn.onClick = () => mDropRulePart.Show(Chapter, true);
        mPool = LocalQuorvObjctPool.Create(Transform);
        mPool.CreateCache<SeasonMenuItem>(CopyItem);
        InitRewards();
    }

    protected override void OnOpen()
    {
        Tables.Stage_Level_chapter1.Init(true);
        mDropRulePart.GameObject.Active = false;
        Refresh();
        mEffectObj = GameLogic.PlayUIEffect(Effect, mEffectTran, mEffectObj);
        StopRepeats();
        Repeat(TimeCountDown, 0);
    }

    /// <summary>Everything that the server may have changed.</summary>
    void Refresh()
    {
        CloseMenu();
        InitUI();
        ShowRewards();
        UpdateZhouMuInfo();
        UpdateZhangJieInfo();
        ProgressDesc.Value = GameOverLevelCtrl.OfTheRoad("赛季击败", Save.GetRoomsKnown(true));
        TaskText.Value = Tell("赛季任务" + AdventureTaskMgr.Today);
        TaskDone.Active = AdventureTaskMgr.IsDone;
    }

    void InitUI()
    {
        ChallengeText.Value = Tell("开始挑战");
        ChallengeText.RectTransform.AnchoredPosition = new(0, ButtonTextUp);
        CostText.Value = "x" + GameConfig.GetModeLevelKey();
    }

    void TimeCountDown()
    {
        long left = (Save.carnival_lg.FindCarnivalStatus(Season)?.CloseTime ?? 0) - (long)TimeAPI.GetTime();
        SeasonTime.Value = left >= 86400 ? Tell("赛季剩余", mGameRunData.CanivalRoundNum, left / 86400) : left > 0 ? Tell("赛季结束时间：") + LocalSave.UpdateTimeText(left) : "";
    }

    // ---- round and chapter

    void UpdateZhouMuInfo()
    {
        ZhouMuText.Value = Tell(Utils.FormatString("周目_{0}", mGameRunData.GetCurWeeks(true) + 1));
        ZhouMuRed.SetType(RedNodeType.eWarning);
        ZhouMuRed.Value = Save.HaveNewEliteZhouMu() ? 1 : 0;
    }

    void UpdateZhangJieInfo()
    {
        ZhangJieText.Value = Tell("第几章", Chapter + 1 - FirstChapter);
        Progress.Value = Tell("当前章节：") + ZhangJieText.Value;
        ChapterName.Value = Tell("ChapterName_" + Chapter);
        if (SpriteManager.GetMain(Utils.FormatString("MainUI_Chapter{0:D2}", Chapter)) is { } picture) StageIcon.Sprite = picture;
    }

    void CloseMenu()
    {
        MenuPanel.Active = false;
        ZhouMuImage.Transform.LocalEulerAngles = ZhangJieImage.Transform.LocalEulerAngles = default;
    }

    /// <param name="Type">0: rounds; 1: chapters.</param>
    void OpenMenuPanel(int Type)
    {
        MenuPanel.Active = true;
        mPool.Collect<SeasonMenuItem>();
        var (button, arrow) = Type == 0 ? (ZhouMuBtn, ZhouMuImage) : (ZhangJieBtn, ZhangJieImage);
        arrow.Transform.LocalEulerAngles = new(0, 0, 180);
        Menu.Position = button.Transform.Position;
        int first = Type == 0 ? 1 : FirstChapter, last = Type == 0 ? mGameRunData.GetMaxWeeks(true) + 1 : OpenChapter;
        for (int Num = first; Num <= last; Num++)
        {
            var item = mPool.DeQueue<SeasonMenuItem>();
            GameTools.SetParentNormal(item.Transform, CopyItemParent);
            item.OnClickCall = ClickMenuBtn;
            bool now = Type == 0 ? Num == mGameRunData.GetCurWeeks(true) + 1 : Num == Chapter;
            item.OnOpen(Type, Num, Num - first + 1, now, Type == 0 && Save.CustomData[SlotRoundsSeen] < Num - 1);
        }
        MenuView.SizeDelta = MenuView.SizeDelta with { Y = MenuEdges + MenuRow * Math.Min(last - first + 1, MostMenuRows) };
        ((RectTransform)CopyItemParent).AnchoredPosition = default;
    }

    void ClickMenuBtn(int type, int Num)
    {
        int n = Num - 1;
        CloseMenu();
        if (type == 1)
        {
            if (n != Save.CustomData[SlotChapter]) Save.base_lg.UpdateCustomData(SlotChapter, n, false);
            UpdateZhangJieInfo();
        }
        else if (n != mGameRunData.GetCurWeeks(true))
        {
            if (Save.CustomData[SlotRoundsSeen] < n)
            {
                Save.base_lg.UpdateCustomData(SlotRoundsSeen, n, false);
                Save.RedChangeAction();
            }
            Save.base_lg.Canrival_CarnivalWeeksSwitch(n, true);
        }
    }

    // ---- the run

    void OnClickPlay()
    {
        Save.BattleIn_DeInit();
        SoundManager.PlayUI(PlaySound);
        if (Save.GetKey() < GameConfig.GetModeLevelKey())
        {
            KeyBuyUICtrl.SetSource(KeyBuySource.EMAIN_BATTLE);
            WindowUI.ShowWindow(WindowID.WindowID_KeyBuy);
            return;
        }
        Mvc.Send(UseCurrencyKey);
        WindowUI.ShowMask(true);
        new Tween().Wait(KeyFlight).Call(() =>
        {
            WindowUI.ShowMask(false);
            if (Chapter != Save.CustomData[SlotChapter] + 1) Save.base_lg.UpdateCustomData(SlotChapter, Chapter - 1, false);
            Save.base_lg.UpdateCustomData(SlotEnteredSeason, mGameRunData.CanivalRoundNum, false);
            Save.base_lg.UpdateCustomData(SlotRun, 0, false);
            GameLogic.AskForRun(elite: true);
        });
    }

    // ---- news and texts

    /// <summary>What lies over the page: its help, a menu, a list of rewards.</summary>
    public override bool Back()
    {
        var over = new[] { RuleParent, MenuPanel, mRewardTran, mDropRulePart.GameObject };
        bool any = Array.Exists(over, one => one.Active);
        foreach (var one in over) one.Active = false;
        return any;
    }

    public override void OnHandleNotification(Notification notification)
    {
        switch (notification.Name)
        {
            case Get_SeasonReward_OnCall: Refresh(); break;
            case Get_SeasonRefresh_OnCall when notification.Body is ushort and Season: Refresh(); break;
            case Change_ZhouMu_OnCall:
                Save.base_lg.UpdateCustomData(SlotChapter, OpenChapter - 1, false);
                Refresh();
                break;
        }
    }

    protected override void OnClose()
    {
        StopRepeats();
        CloseReward();
        GameTools.Drop(ref mEffectObj);
    }

    protected override void OnLanguageChange()
    {
        BuildDesc.Value = Tell($"部落{mBuildType}_总览");
        RewardTexts();
        Refresh();
    }
}

/// <summary>A round or a chapter to choose.</summary>
public sealed class SeasonMenuItem : Component
{
    public ButtonCtrl mMenuBtn;
    public Text NumText, NameText;
    public GameObject NowObj;
    public RedNodeCtrl mRedNode;

    int mtype, mNum;

    public Action<int, int>? OnClickCall { get; set; }

    protected override void Awake() => mMenuBtn.onClick = () => OnClickCall?.Invoke(mtype, mNum);

    /// <param name="type">0: a round; 1: a chapter.</param>
    /// <param name="show_num">Its place in the menu.</param>
    public void OnOpen(int type, int Num, int show_num, bool now, bool isNew)
    {
        (mtype, mNum) = (type, Num);
        NumText.Value = Num.ToString();
        NameText.Value = type == 1 ? Tell("第几章", show_num) : Tell(Utils.FormatString("周目_{0}", Num));
        NowObj.Active = now;
        mRedNode.SetType(RedNodeType.eWarning);
        mRedNode.Value = isNew ? 1 : 0;
    }
}
