using System.Collections.Generic;
using static ClientLogic.GameCommon.CUSTOM_DATA_LIST_DEFINE;

/// <summary>The screen between battles: five pages side by side, and the bar of their tabs.</summary>
[Window(Layer.eRoot, Mediator = NameConst.MainModuleMediator, Purse = Purse.Shown)]
public sealed class MainModuleMediator() : WindowMediator("MainUIPanel")
{
    const int PageCount = 5, SlotNamed = (int)IsCreateName, NormalTab = 120;
    const float IconTime = .5f, IconUp = 30, SmallUp = 14, Small = .6f, SmallText = .72f;

    static readonly WindowID[] overTribe =
    [
        WindowID.WindowID_TribeInfo, WindowID.WindowID_TribeBuildInfo, WindowID.WindowID_WelfareCard, WindowID.WindowID_DiscountGift,
        WindowID.WindowID_Mail, WindowID.WindowID_MailInfo, WindowID.WindowID_WarriorRank, WindowID.WindowID_GodMusicPanel,
        WindowID.WindowID_MusicLegend, WindowID.WindowID_FirstChargeNew,
    ];

    /// <summary>A page and its tab.</summary>
    sealed class PageData
    {
        public required UIBase PageCtrl;
        public required RectTransform self, image;
        public required ButtonCtrl buttonctrl;
        public required RectTransform text;

        public void In(RectTransform front)
        {
            front.SetParent(self, false);
            front.SiblingIndex = 0;
            front.AnchoredPosition = new(0, -10);
            PageCtrl.Open();
            PageCtrl.LanguageChange();
            Icon(true);
        }

        public void Out()
        {
            PageCtrl.Close();
            Icon(false);
        }

        public void Icon(bool current)
        {
            self.SizeDelta = self.SizeDelta with { X = NormalTab };
            text.LocalScale = new(current ? 1 : SmallText);
            image.KillTweens();
            image.AnchoredMoveTo(new(0, current ? IconUp : SmallUp), IconTime).Ease(Ease.OutBack).With(image.ScaleTo(new(current ? 1 : Small), IconTime).Ease(Ease.OutBack)).Real();
        }
    }

    // the window is built once, while every opening has a mediator of its own
    static ScrollRectBase mScrollRect = null!;
    static RectTransform mButtonFront = null!;
    static MainDownCtrl? mDownCtrl;
    static readonly PageData?[] mPageDatas = new PageData?[PageCount];

    static int currentPage;

    /// <summary>The page that the player sees, or left last.</summary>
    public static PAGE_TYPE CurrentPage => (PAGE_TYPE)currentPage;

    static LocalSave Save => LocalSave.Instance;
    static GuideManager Guide => GameLogic.Hold.Guide;

    /// <summary>Where a tab stands on the screen; nowhere while there is no bar.</summary>
    public static Vector3 GetDownButtonPos(int index) => mDownCtrl ? mDownCtrl.GetButtonPos(index) : default;

    public override object? GetEvent(string eventName)
    {
        foreach (var page in mPageDatas)
            if (page?.PageCtrl.GetEvent(eventName) is { } answer) return answer;
        return null;
    }

    protected override List<string> OnListNotificationInterests() =>
    [
        LocalSave.GamePaid, MainUI_GetGold, MainUI_UpdateExp, MainUI_GotoShop, MainUI_MailUpdate, MainUI_LayerUpdate, MainUI_TimeBoxUpdate,
        MainUI_TribeRedCountUpdate, MainUI_ShopRedCountUpdate, MainUI_BabyRedCountUpdate, MainUI_EquipRedCountUpdate,
        MainUI_CardRedCountUpdate, MainUI_UpdatePage, MainUI_HarvestUpdate, MainUI_ShowDown_True, MainUI_ShowDown_False,
        ShopUI_Update, Update_Custom_Data, Get_Rank_Reward, Update_IsGet_Rank_Reward, Update_RankUI_Info, Get_First_Charge_Reward,
        Equip_StarUp_CallBack, MainUI_FullScreen, MainUI_InitStageItem, MainUI_StartGuideCard, MainUI_StartGuideBaby,
        MainUI_Update_Guide, Update_BabyInfo_List, Baby_UnLock_OnCall, Baby_Level_OnCall, Reset_Talent_OnCall, MainUI_TouchPage,
        Baby_Combat_OnCall, Build_LevelUp_OnCall, Build_GetReward_OnCall, Build_Complete_OnCall, Update_Equip_Level_Info,
        Update_Equip_Star_Info, Forge_UpdateSlot_OnCall, Forge_UpdatePlan_OnCall, Forge_Take_OnCall, Forge_Start_OnCall, OnLine_RanPlayGet, Update_Guide_Tribe,
        Build_QuickLevelUp_OnCall, Tribe_RedNode_Update_OnCall, Change_ZhouMu_OnCall, Use_ItemBox_OnCall, Update_TribePage_OnCall,
        Update_ChargedFlag_OnCall, Update_FirstCharge_OnCall, Update_MonthCardInfo_OnCall, Update_BuyDiscountGift_OnCall,
        Reload_DiscountGift_OnCall, FirstCharge_Update_OnCall, OnReset_Daily_OnCall, OnChange_BuildType_OnCall, GodMusic_Update_OnCall,
        MainUI_GotoTribe, Achieve_Update_OnCall,
    ];

    // ---- built once

    protected override void OnRegisterOnce()
    {
        var top = MonoView.Transform;
        var view = top.Find("ScrollView/ScrollView")!;
        mScrollRect = view.GetComponent<ScrollRectBase>()!;
        var parent = view.Find("Viewport/Content")!;
        mDownCtrl = top.Find("Down")?.GetComponent<MainDownCtrl>();
        if (mDownCtrl) mDownCtrl.SetScrollRect(mScrollRect);
        mButtonFront = (RectTransform)top.Find("Down/Front")!;
        mButtonFront.Parent!.LocalScale = new(GameLogic.WidthScaleAll);
        Create(PAGE_TYPE.TRIBE, new MainUIPageTribe(parent, mScrollRect));
        Create(PAGE_TYPE.EQUIP, new MainUIPageChar(parent, mScrollRect));
        Create(PAGE_TYPE.WORD, new MainUIPageBattle(parent, mScrollRect));
        Create(PAGE_TYPE.ONLINE, new MainUIPageOnLine(parent, mScrollRect));
        Create(PAGE_TYPE.SHOP, new MainUIPageShop(parent, mScrollRect));
        mScrollRect.SetWhole(parent.GetComponent<LayoutGroup>()!, PageCount);
    }

    void Create(PAGE_TYPE type, UIBase page)
    {
        page.InitBefore();
        var tab = MonoView.Transform.Find("Down/Scroll View/Viewport/Content/Button_" + (int)type)!;
        var button = tab.Find("child/child/Button")!;
        mPageDatas[(int)type] = new()
        {
            PageCtrl = page, self = (RectTransform)tab, buttonctrl = button.GetComponent<ButtonCtrl>()!,
            image = (RectTransform)button.Find("fg/Image")!, text = (RectTransform)button.Find("fg/Text")!,
        };
        page.Init();
    }

    // ---- shown and left

    protected override void OnRegisterEvery()
    {
        currentPage = 0;
        Guide.Visit();
        ApplicationEvent.OnOnlyMain += OnOnlyMain;
        GameLogic.ResetMaxResolution();
        new Tween().Wait(.3f).Call(() => { if (WindowUI.IsWindowOpened(WindowID.WindowID_Main)) SoundManager.PlayBackgroundMusic(SoundManager.BackgroundMusicType.eMain); });
        GameLogic.SetInGame(false);
        WindowUI.CloseCurrencyInternal();       // the bar of a battle only tells; this screen brings its own
        for (int i = 0; i < PageCount; i++)
        {
            int page = i;
            mPageDatas[i]!.buttonctrl.onClick = () => OnClickTab(page);
        }
        var world = mPageDatas[(int)PAGE_TYPE.WORD]!.buttonctrl;
        GuideToHero();
        Guide.mWord.AddNext(0, world.Transform, world.onClick, WindowID.WindowID_Main, WindowID.WindowID_Main);
        mScrollRect.BeginDrag = _ => { if (currentPage == 0) mScrollRect.Horizontal = false; };
        mScrollRect.EndDragItem = TouchPage;
        bool speaks = Guide.WelcomeHome() || TryStartGuideEquip();        // else the camp begins to teach, and is cut short
        mPageDatas[0]!.In(mButtonFront);
        mScrollRect.SetPage(0, false);
        for (int i = 1; i < PageCount; i++) mPageDatas[i]!.Icon(false);
        update_page();
        if (!speaks) StartGuides();
    }

    protected override void OnRemoveAfter()
    {
        ApplicationEvent.OnOnlyMain -= OnOnlyMain;
    }

    void GuideToHero()
    {
        var hero = mPageDatas[(int)PAGE_TYPE.EQUIP]!.buttonctrl;
        if (!Save.BattleIn_GetIn() && haveNowearEquip) Guide.mEquip.GoNext(0, hero.Transform, hero.onClick, WindowID.WindowID_Main, WindowID.WindowID_Main);
    }

    static bool haveNowearEquip => Save.GetHaveEquips(false).Exists(one => one.Position is not (8 or -1));

    public static void StartGuides()
    {
        bool named = Save.CustomData[SlotNamed] != 0;
        if (!named && Save.GetLevel() <= 1) Guide.ShowGuideChat(15, true, 1, 5);
        else if (named && Save.GetCombatBabyID(0) < 0 && Guide.GetNeedGuide())
        {
            Guide.mWord.SetGuiding();
            Guide.ShowGuideChat(17, true, 0, 5);
        }
        else if (!TryStartGuideEquip()) Guide.TryGuideWordAgain();
    }

    /// <summary>The first thing found is tried on.</summary>
    static bool TryStartGuideEquip()
    {
        if (!haveNowearEquip || Save.BattleIn_GetIn() || WindowUI.IsWindowOpened(WindowID.WindowID_Mask)) return false;      // somebody else is about to speak
        Guide.mEquip.StartGuide();
        if (!Guide.mEquip.CheckGuide()) return false;
        Guide.ShowGuideChat(20, true, 0, 5);
        return true;
    }

    /// <summary>The lesson about the diamond boxes begins when nothing lies over the main screen.</summary>
    void OnOnlyMain() => Save.mGuideData.CheckDiamondBox(mPageDatas[(int)PAGE_TYPE.WORD]!.buttonctrl.RectTransform, 0);

    // ---- pages

    void OnClickTab(int tab)
    {
        if (mDownCtrl && mDownCtrl.GetLock(tab))
        {
            MainDownCtrl.TellLock(tab);
            return;
        }
        if (tab == (int)PAGE_TYPE.WORD)
        {
            if (Save.GetBattleGuideAgain() == 1)
            {
                Save.SetBattleGuideAgain(2);
                Guide.mWord.CurrentOver(1);
            }
            else
            {
                Save.mGuideData.SetIndex(1);
                Guide.mWord.CurrentOver(0);
                Guide.mWord.TryGoNext(1);
            }
        }
        if (tab == (int)PAGE_TYPE.EQUIP) Guide.mEquip.CurrentOver(0);
        if (tab != currentPage) TouchPage(tab);
    }

    void TouchPage(int nextpage)
    {
        if (currentPage == (int)PAGE_TYPE.TRIBE) foreach (var id in overTribe) WindowUI.CloseWindow(id);
        if (currentPage == (int)PAGE_TYPE.WORD) WindowUI.CloseWindow(WindowID.WindowID_LayerBox);
        if (currentPage == (int)PAGE_TYPE.EQUIP && !mScrollRect.Horizontal) return;
        if (nextpage == 0) Guide.TryGuideWordAgain();
        mScrollRect.Horizontal = true;
        if (nextpage == currentPage) return;
        mPageDatas[currentPage]!.Out();
        currentPage = nextpage;
        mScrollRect.SetPage(nextpage, true);
        Save.ShowCurrencyUIBg?.Invoke(true);
        mPageDatas[nextpage]!.In(mButtonFront);
        update_page();
    }

    // ---- news

    protected override void OnHandleNotification(Notification notification)
    {
        switch (notification.Name)
        {
            case MainUI_GetGold when notification.Body is int and > 0: CurrencyFlyCtrl.PlayGet(CurrencyType.Gold, (int)notification.Body); break;
            case MainUI_GotoShop when currentPage != (int)PAGE_TYPE.SHOP && ((string?)notification.Body != "ShopOneDiamond" || Save.IsShowCharge()): TouchPage((int)PAGE_TYPE.SHOP); break;
            case MainUI_TouchPage when notification.Body is int page and >= 0 and < PageCount && page != currentPage:
                if (mDownCtrl && mDownCtrl.GetLock(page))
                {
                    Debug.LogFormat("pageIndex:{0},isLock:{1}", page, true);
                    return;
                }
                TouchPage(page);
                break;
            case MainUI_GotoTribe when currentPage != 0: TouchPage(0); break;
            case MainUI_TribeRedCountUpdate or MainUI_MailUpdate or Update_MonthCardInfo_OnCall or Update_IsGet_Rank_Reward: UpdateTribeCount(); break;
            case MainUI_LayerUpdate or Change_ZhouMu_OnCall: UpdateBattleCount(); break;
            case MainUI_EquipRedCountUpdate: UpdateEquipCount(); break;
            case MainUI_CardRedCountUpdate: PowerUpdateCtrl.Look(); break;
            case MainUI_Update_Guide:         // the interrupted run was given up
                GuideToHero();
                TryStartGuideEquip();
                break;
            case MainUI_ShopRedCountUpdate: UpdateShopCount(); break;
            case MainUI_UpdateExp or MainUI_UpdatePage: update_page(); break;
            case MainUI_ShowDown_True or MainUI_ShowDown_False: if (mDownCtrl) mDownCtrl.GameObject.Active = notification.Name.EndsWith("True"); break;
        }
        foreach (var page in mPageDatas) page?.PageCtrl.HandleNotification(notification);
    }

    protected override void OnLanguageChange()
    {
        foreach (var page in mPageDatas) page?.PageCtrl.LanguageChange();
        if (mDownCtrl) mDownCtrl.OnLanguageChange();
    }

    // ---- badges

    void update_page()
    {
        if (mDownCtrl) mDownCtrl.UpdateUI();
        UpdateBattleCount();
        UpdateTribeCount();
        UpdateShopCount();
        UpdateEquipCount();
        if (mDownCtrl) mDownCtrl.UpdateLock((int)PAGE_TYPE.ONLINE);
    }

    /// <summary>A page's tab sums up: something waits there, or nothing. Who is there sees it.</summary>
    static void Badge(PAGE_TYPE page, bool waits)
    {
        if (!mDownCtrl) return;
        mDownCtrl.SetRedNodeType((int)page, RedNodeType.eWarning);
        mDownCtrl.SetRedCount((int)page, waits && page != CurrentPage ? 1 : 0);
    }

    static void UpdateTribeCount() => Badge(PAGE_TYPE.TRIBE, Save.HaveTribeFinshed());
    static void UpdateBattleCount() => Badge(PAGE_TYPE.WORD, Save.CanGetLayerReward());
    static void UpdateShopCount() => Badge(PAGE_TYPE.SHOP,
        Save.GetDiamondBoxFreeCount(LocalSave.TimeBoxType.BoxChoose_DiamondLarge) + Save.GetDiamondBoxFreeCount(LocalSave.TimeBoxType.BoxChoose_DiamondNormal) > 0);

    void UpdateEquipCount()
    {
        PowerUpdateCtrl.Look();
        if (mDownCtrl) mDownCtrl.UpdateLock((int)PAGE_TYPE.EQUIP);
        Badge(PAGE_TYPE.EQUIP, Guide.mEquip.process != 0 && (Save.Equip_GetCanWearCount() > 0 || Save.Equip_GetNewCount() > 0 || Save.CanWearBetterEquip() || ChestKeeper.HasAny));
    }
}
