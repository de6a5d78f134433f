using System;
using System.Collections.Generic;
using Jix.Net;
using TableTool;
using static ClientLogic.GameCommon.CUSTOM_DATA_LIST_DEFINE;

/// <summary>The adventure page: the chapters of this round, and the button that begins a run.</summary>
public sealed partial class MainUIPageBattleCtrl : MediatorCtrlBase
{
    /// <summary>From one chapter's card to the next.</summary>
    const float CardPitch = 373;
    /// <summary>Seconds of its speed that the list still glides, a card at most.</summary>
    const float Glides = .5f;
    const int SlotWeeksSeen = (int)OpenZhouMuIndex, SlotRun = (int)GameIsWin;
    enum BattleState { eBattle, eActive }

    public ButtonCtrl Button_Start, Button_Harvest, Button_Active, ZhouMuBtn, mZhouMuMask;
    public DropRuleCtrl mDropRulePart;
    public Text ZhouMuNumText, ZhouMuDescText, GamesText, Text_Chapter;
    public Image GamesIcon;
    public GoldTextCtrl mKeyCtrl;
    public RectTransform ButtonParent;
    public RedNodeCtrl mGamesRed, mZhouMuRed;
    public MainUIBattleLayerCtrl mLayerCtrl;
    public ActiveUICtrl mActiveCtrl;
    public GameObject battleui, activeui, ZhouMuBtnParent, mZhouMuMenu, zhoumucopyitem, More;
    public MainUIScrollRectInsideCtrl mInsideCtrl;
    public RectTransform Content;
    public Transform mZhouMuItemTran;

    readonly List<StageItemCtrl> mStageItemList = new();
    readonly Dictionary<int, GameObject> mZhouMuItemDict = new();
    bool ZhouMuMenuOpen;
    static bool toGames;

    static LocalSave Save => LocalSave.Instance;
    static LocalModelManager Tables => LocalModelManager.Instance;
    static BattleModuleData Run => GameLogic.Hold.BattleData;

    protected override void OnSetArgs(object[] o)
    {
        if (o is [ScrollRectBase pager, ..]) mInsideCtrl.anotherScrollRect = pager;
    }

    protected override void OnInit()
    {
        mLayerCtrl.OnLayerClick = () => WindowUI.ShowWindow(WindowID.WindowID_LayerBox);
        Button_Harvest.onClick = () =>
        {
            if (NetManager.NetTime > 0) WindowUI.ShowWindow(WindowID.WindowID_AdHarvest);
            else CInstance<TipsUIManager>.Instance.Show(ETips.Tips_NetError);
        };
        Button_Active.onClick = () =>
        {
            if (!activeui.Active) mActiveCtrl.ChooseNew();
            ShowState(activeui.Active ? BattleState.eBattle : BattleState.eActive);
        };
        Button_Start.onClick = OnClickPlay;
        ZhouMuBtn.onClick = () => ShowZhouMuMenu(!ZhouMuMenuOpen);
        mZhouMuMask.onClick = () => ShowZhouMuMenu(false);
        mInsideCtrl.EndDrag = _ => ChooseTop();
        mDropRulePart.Closed = () => SetAnotherScrollRect(true);
        zhoumucopyitem.Active = mDropRulePart.GameObject.Active = false;
        mActiveCtrl.Init();
        GameLogic.Hold.Guide.mWord.AddNext(1, Button_Start.Transform, OnClickPlay, WindowID.WindowID_Main, WindowID.WindowID_Main);
        PlaceButtons();
    }

    void PlaceButtons() => ButtonParent.AnchoredPosition = new(0, WindowUI.HasNotchInScreen ? 140 : 100);

    protected override void OnOpen()
    {
        RectTransform.AnchoredPosition = new(0, (WindowUI.HasNotchInScreen ? -10 : 30) * GameLogic.HeightScale);
        mDropRulePart.GameObject.Active = false;
        Tables.Stage_Level_chapter1.Init(false);
        Button_Active.GameObject.Active = Tables.Stage_Level_activity.ChallengesOpen;
        ShowAsked();
        UpdateLayer();
        InitStageItem();
        CheckUnlockStage();
        StopRepeat(UpdateHarvest);
        Repeat(UpdateHarvest, 0);       // its hour may be up while he looks on
        mActiveCtrl.Open();
        Save.StageDiscount_Send();
        ShowZhouMuMenu(false);
        ShowZhouMuBtn();
    }

    /// <summary>To the games; by itself the page begins with the chapters.</summary>
    public static void OpenGames()
    {
        toGames = true;
        Mvc.Send(MainUI_TouchPage, (int)PAGE_TYPE.WORD);
    }

    void ShowAsked()
    {
        ShowState(toGames && Button_Active.GameObject.Active ? BattleState.eActive : BattleState.eBattle);
        toGames = false;
    }

    /// <summary>The chapters, or the games beside them.</summary>
    void ShowState(BattleState state)
    {
        battleui.Active = state == BattleState.eBattle;
        activeui.Active = state == BattleState.eActive;
        if (activeui.Active) mActiveCtrl.See();
        Button_Active.GameObject.Tag = activeui.Active ? "Close" : "";      // the back key leads to the chapters, too
        GamesText.Id = new(activeui.Active ? "玩法_回章节" : "玩法");
        GamesIcon.Sprite = ResourceManager.GetSprite("icons", activeui.Active ? "adventure" : "gamepad");
        mGamesRed.Warn(!activeui.Active && Save.HasNewGame());
    }

    protected override void OnClose()
    {
        StopRepeats();
        mActiveCtrl.Close();
        SetAnotherScrollRect(true);
        foreach (var item in mZhouMuItemDict.Values) item.Destroy();
        mZhouMuItemDict.Clear();
    }

    void SetAnotherScrollRect(bool value)
    {
        if (!mInsideCtrl.anotherScrollRect) return;
        mInsideCtrl.anotherScrollRect.Horizontal = mInsideCtrl.anotherScrollRect.UseDrag = value;
    }

    // ---- chapters

    void UpdateLayer()
    {
        mLayerCtrl.SetLayerBtn(true);
        mLayerCtrl.SetLayer(Save.mStage.StageLayerNum + Save.mStage.CurrentStage * 100, Tables.Box_ChapterBox.GetNextLevel(Save.Stage_GetNextID(true)));
    }

    void InitStageItem()
    {
        foreach (var card in mStageItemList) card.GameObject.DestroyNow();
        mStageItemList.Clear();
        int week = Save.GetGameRunData().GetCurWeeks(false), last = Tables.Stage_Level_stagechapter.GetMaxChapter(false);
        int first = FirstStage;
        for (int stage = first; stage <= last; stage++)
        {
            var card = CInstance<UIResourceCreator>.Instance.Get<StageItemCtrl>("UIPanel/MainUI/Battle/stageitem", Content);
            card.RectTransform.AnchoredPosition = new(0, -CardPitch * (stage - first));
            card.OnRuleCall = chapter =>
            {
                mDropRulePart.Show(chapter, false);
                SetAnotherScrollRect(false);
            };
            card.Init(week, stage, this);
            mStageItemList.Add(card);
        }
        // room below the last card, so that it too can come to the top
        Content.SizeDelta = Content.SizeDelta with { Y = CardPitch * (last - first) + mInsideCtrl.RectTransform.Rect.Height };
        ShowSelectStage(null);
        ShowChosen(false);
        ZhouMuDescText.Value = Tell("第%s1周目说明", week + 1);
    }

    /// <summary>Another chapter is chosen: every card looks again, and that one comes to the top.</summary>
    public void ShowSelectStage(StageItemCtrl? selectItem)
    {
        OnLanguageChange();
        foreach (var card in mStageItemList) card.UpdateStageItem();
        if (bOpened && !mInsideCtrl.bDragging) ShowChosen(true);
    }

    static int FirstStage => Tables.CarnivalWeeks.GetBeanById(Save.GetGameRunData().GetCurWeeks(false))?.BeginStageIndex ?? 1;

    void ShowChosen(bool glides)
    {
        int card = Run.Level_CurrentStage - FirstStage;
        More.Active = card < mStageItemList.Count - 1;
        mInsideCtrl.Goto(CardPitch * card, glides);
    }

    /// <summary>"Play" begins the chapter on top: where the list comes to rest is the chosen one, and it turns back before those that are closed.</summary>
    void ChooseTop()
    {
        float glides = Math.Clamp(mInsideCtrl.Velocity.Y * Glides, -CardPitch, CardPitch);
        int top = (int)MathF.Round((Content.AnchoredPosition.Y + glides) / CardPitch), last = mStageItemList.FindLastIndex(card => card.IsOpen);
        if (last >= 0 && FirstStage + Math.Clamp(top, 0, last) is var stage && stage != Run.Level_CurrentStage) Run.Level_CurrentStage = stage;
        else ShowChosen(true);
    }

    void CheckUnlockStage()
    {
        if (!Save.Stage_GetFirstIn())
        {
            Mvc.Send(MainUI_StartGuideCard);
            return;
        }
        UpdateLayer();
        Run.Level_CurrentStage = Save.Stage_GetStage();
        Save.Stage_SetFirstIn();
        int stage = Run.Level_CurrentStage;
        WindowUI.ShowInTurn(WindowID.WindowID_UnlockStage, () => new UnlockStageProxy(new() { StageID = stage }));
    }

    // ---- the run

    void OnClickPlay()
    {
        Save.BattleIn_DeInit();
        if (Save.IsGuideNow)
        {
            GameLogic.Hold.Guide.mWord.SetGuiding();
            GameLogic.Hold.Guide.mWord.CurrentOver(1);
        }
        int cost = GameConfig.GetModeLevelKey();
        if (!NetManager.IsNetConnect && !Save.TrustCount_Use((short)cost))
        {
            CInstance<TipsUIManager>.Instance.Show(ETips.Tips_NeedNet);
            return;
        }
        if (Save.GetKey() < cost)
        {
            if (Save.GetBuildData(Building.Hearth) is { Level: > 0, LevelUpTime: < 1 } hearth && hearth.ValueList[0] > 0)
            {
                HouseUICtrl.Open(0);        // the hearth has some
                return;
            }
            KeyBuyUICtrl.SetSource(KeyBuySource.EMAIN_BATTLE);
            WindowUI.ShowWindow(WindowID.WindowID_KeyBuy);
            return;
        }
        if (!ClientLogic.LogicClient.GetSingleton().GetMainPlayer().GetIsConnected())
        {
            CInstance<TipsUIManager>.Instance.Show(ETips.Tips_NetError);
            return;
        }
        if (!GameLogic.Hold.Guide.GetNeedGuide()) Mvc.Send(UseCurrencyKey);      // the lessons are free
        Jix.Net.NetManager.SendInternal(new GameProtocol.CLifeTransPacket
        {
            m_nTransID = Save.SaveExtra.GetTransID(), m_nType = (byte)GameProtocol.CLifeTransPacket.eLifeTransType.ETransSpendLife, m_nMaterial = (ushort)cost,
        }, Jix.Net.SendType.eCache, null);
        WindowUI.ShowMask(true);
        new Tween().Wait(.4f).Call(() =>
        {
            WindowUI.ShowMask(false);
            PlayInternal();
        });
    }

    /// <summary>The server's answer begins the battle.</summary>
    static void PlayInternal()
    {
        Save.base_lg.UpdateCustomData(SlotRun, 0, false);
        GameLogic.AskForRun(elite: false);
    }

    // ---- news and texts

    void UpdateHarvest() => Button_Harvest.GameObject.Active = Save.mHarvest.get_can_reward();

    public override void OnHandleNotification(Notification notification)
    {
        mActiveCtrl.OnHandleNotification(notification);
        switch (notification.Name)
        {
            case MainUI_TouchPage when toGames && bOpened: ShowAsked(); break;        // it was open already
            case MainUI_FullScreen: PlaceButtons(); break;
            case MainUI_InitStageItem: InitStageItem(); ShowZhouMuBtn(); break;
            case MainUI_HarvestUpdate: UpdateHarvest(); break;
            case ShopUI_Update: foreach (var card in mStageItemList) card.UpdateStageItem(); break;
            case MainUI_LayerUpdate: UpdateLayer(); ShowSelectStage(null); break;
        }
    }

    public override object? OnGetEvent(string eventName) => mActiveCtrl.OnGetEvent(eventName);

    protected override void OnLanguageChange()
    {
        // the lessons are free
        if (GameLogic.Hold.Guide.GetNeedGuide()) mKeyCtrl.SetValue(Tell("商店_免费抽取"));
        else mKeyCtrl.SetValue(GameConfig.GetModeLevelKey());
        Text_Chapter.Value = Tell("ChapterName_" + Run.Level_CurrentStage);
        mLayerCtrl.OnLanguageChange();
        mActiveCtrl.LanguageChange();
        foreach (var card in mStageItemList) card.LanguageChange();
    }
}
