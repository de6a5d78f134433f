using System;
using System.Collections.Generic;
using TableTool;

/// <summary>The tribe page: the camp with its buildings, and the way to letters, settings and gifts.</summary>
public sealed class MainUIPageTribeCtrl : MediatorCtrlBase
{
    const float MenuTime = 6;
    const int SeasonFeature = 0;
    const int HearthFire = 10008017, Butterfly = 10008018, Humming = 10008019, GiftGlow = 10008092;

    public List<RectTransform> tribeParentList;
    public GameObject tribeItem, FunctionMenu, GiftsMenu;
    public RectTransform ItemParent, window;
    /// <summary>The hearth's fire, the flowers and the drum: what lives by itself.</summary>
    public Transform effect01Parent, effect05Parent;
    public ButtonCtrl GiftsBtn, WelfareBtn, DiscountBtn, FirstChargeBtn, FunctionBtn, Mail_Button, Setup_Button, Rank_Button, Achieve_Button, Bugle_Btn;
    public Text GiftsText;
    public RedNodeCtrl GiftsRed, WelfareRed, DiscountRed, FirstChargeRed, FunctionRed, MailRed, AchieveRed, RankRed;

    readonly List<TribeItemCtrl> tribeItemList = new();
    Tween? FunctionSeq;

    static LocalSave Save => LocalSave.Instance;

    protected override void OnInit()
    {
        Bugle_Btn.onClick = () => WindowUI.ShowWindow(WindowID.WindowID_Aggregation);
        window.GameObject.Active = false;
        Open(WelfareBtn, WindowID.WindowID_WelfareCard);
        Open(DiscountBtn, WindowID.WindowID_DiscountGift);
        Open(FirstChargeBtn, WindowID.WindowID_FirstChargeNew);
        Open(Mail_Button, WindowID.WindowID_Mail);
        Open(Setup_Button, WindowID.WindowID_Setting);
        Open(Rank_Button, WindowID.WindowID_WarriorRank);
        Open(Achieve_Button, WindowID.WindowID_Achieve);
        FunctionBtn.onClick = () => ShowMenu(FunctionMenu.Active ? null : FunctionMenu);
        GiftsBtn.onClick = OpenGifts;
        ShowMenu(null);
        InitTribeItem();
        GameLogic.PlayUIEffect(HearthFire, tribeItemList.Find(item => item.mBuildType == Building.Hearth)!.Fire, null);      // what one presses lies over it
        GameLogic.PlayUIEffect(Butterfly, effect01Parent, null);
        GameLogic.PlayUIEffect(Humming, effect05Parent, null);
        GameLogic.PlayUIEffect(GiftGlow, FirstChargeBtn.Transform, null);

        void Open(ButtonCtrl button, WindowID id) => button.onClick = () =>
        {
            ShowMenu(null);
            WindowUI.ShowWindow(id);
        };
    }

    void InitTribeItem()
    {
        tribeItem.Active = false;
        for (int i = 0; i < tribeParentList.Count; i++)
        {
            if (!tribeParentList[i])
            {
                Debug.LogWarningFormat("tribeParent is null:{0}", i);
                continue;
            }
            var slot = tribeItem.Instantiate(tribeParentList[i]);
            slot.Active = true;
            GameTools.SetParentNormal(slot, tribeParentList[i]);
            var item = slot.GetComponent<TribeItemCtrl>()!;
            item.Init(tribeParentList[i].Name, this);
            tribeItemList.Add(item);
        }
    }

    /// <summary>One of the two menus, or none. It closes by itself when it is left alone; until then its button is the cross that the back key presses.</summary>
    void ShowMenu(GameObject? menu)
    {
        foreach (var (button, one) in new[] { (FunctionBtn, FunctionMenu), (GiftsBtn, GiftsMenu) })
        {
            one.Active = menu == one;
            button.GameObject.Tag = one.Active ? "Close" : "";
        }
        FunctionSeq?.Kill();
        FunctionSeq = menu ? new Tween().Wait(MenuTime).Call(() => ShowMenu(null)) : null;
    }

    ButtonCtrl[] Gifts => Array.FindAll([WelfareBtn, DiscountBtn, FirstChargeBtn], gift => gift.GameObject.Active);

    /// <summary>A single gift needs no menu.</summary>
    void OpenGifts()
    {
        if (Gifts is [var only]) only.onClick!();
        else ShowMenu(GiftsMenu.Active ? null : GiftsMenu);
    }

    void UpdateGifts()
    {
        GiftsBtn.GameObject.Active = Gifts.Length > 0;
        GiftsText.Id = new(Gifts.Length == 1 && WelfareBtn.GameObject.Active ? "暗号" : "福利");       // whoever has nothing else is only asked for a word
        GiftsRed.Warn(Save.HaveWelfareReward() && WelfareBtn.GameObject.Active || Save.HaveFirstChargeRed() && FirstChargeBtn.GameObject.Active
            || Save.HaveDiscountRed(-1) && DiscountBtn.GameObject.Active);
    }

    // ---- opened and left

    protected override void OnOpen()
    {
        window.GameObject.Active = true;
        if (RankSeason.Now.IsRewardDay) Save.RequestRankReward();
        if (!WindowUI.IsWindowOpened(WindowID.WindowID_Guide)) ResetPos(0);
        CatchUp();
        UpdateTribeItem(null);
        TryOpenNewFunction();
        TellNews();
        OnLanguageChange();
        UpdateMail();
        ShowMenu(null);
        UpdateFirstCharge();
        UpdateWelfare();
    }

    protected override void OnClose()
    {
        window.GameObject.Active = false;
        foreach (var item in tribeItemList) if (item) item.onClose();
    }

    // ---- buildings

    void UpdateTribeItem(Notification? notification)
    {
        Mvc.Send(MainUI_TribeRedCountUpdate);
        Bugle_Btn.GameObject.Active = AggregationUICtrl.Hangs;
        foreach (var item in tribeItemList)
        {
            if (!item) continue;
            if (notification != null)
            {
                item.OnHandleNotification(notification);
                continue;
            }
            item.UpdateItem(null);
            item.UpdateBuildGuide();
        }
    }

    void ResetPos(float pos) => ItemParent.AnchoredPosition = new(pos, 0);

    /// <summary>Brings a building into sight.</summary>
    public void UpdateScroll(int type) => ResetPos(type switch
    {
        Building.WoodHut or Building.Tree or Building.SeasonFire => 0, Building.HuntingGround or Building.PetHouse => 195, _ => -195,
    });

    // ---- what opens next

    /// <summary>The lessons go on from the last building that stands, also when nobody saw it finished.</summary>
    static void CatchUp()
    {
        int[] order = [Building.WoodHut, Building.Quarry, Building.Tree, Building.Forge, Building.HuntingGround, Building.PetHouse];
        int last = Array.FindLastIndex(order, type => Save.GetBuildData(type).Level > 0);
        if (last > Array.IndexOf(order, Save.GetTribeGuideIdx())) Save.SetTribeGuideIdx(order[last]);
    }

    void TryOpenNewFunction()
    {
        if (WindowUI.IsGreeted || Save.IsGuideNow || !GameLogic.Hold.Guide.mTribe.HasTime || WindowUI.IsWindowOpened(WindowID.WindowID_BuildSuccess) || HouseUICtrl.IsAnyOpen || WindowUI.IsWindowOpened(WindowID.WindowID_GuideChat)) return;
        int hero = Save.GetHeroModeIdx();
        if (CanOpenSeason(hero)) OpenNewFunction(SeasonFeature, true);
        else if (Save.NewFunCanOpen() && CheckPrevGuideFinshed() && hero != 1) OpenNewFunction(Save.GetNewFunIdx() + 1, true);
        else WindowUI.CloseWindow(WindowID.WindowID_NewFunction);
    }

    /// <summary>When nothing is to be built or taught.</summary>
    void TellNews()
    {
        if (WindowUI.IsGreeted || WindowUI.IsWaiting(WindowID.WindowID_NewFunction) || Save.IsGuideNow || !HasBegun || !GameLogic.Hold.Guide.mTribe.HasTime || Save.GetNews() is not [var news, ..]) return;
        GameLogic.Hold.Guide.mTribe.Begin(news.BuildType);
        OpenNewFunction(news.ID, true);
    }

    static bool CanOpenSeason(int heroModeIdx) => Save.IsUnlockStageOne() && heroModeIdx < 1
        && Save.GetLevel() >= Save.GetNewFunItem(SeasonFeature)?.Level && (Save.GetLevel() <= 4 || Save.IsForgeTaught);

    /// <summary>One new thing at a time: the one before must stand.</summary>
    bool CheckPrevGuideFinshed()
    {
        int last = Save.GetNewFunIdx();
        if (last <= 0)
        {
            if (Save.GetTribeGuideIdx() != Building.Quarry) return false;
        }
        else
        {
            if (GameLogic.Hold.Guide.mCard.GetCanStartGuide() || last > 1 && !Save.IsForgeTaught || Save.GetBattleGuideAgain() != 2) return false;
            if (LocalModelManager.Instance.NewFunction_Model.GetBeanById(last) is { } row)
            {
                if (Save.GetTribeGuideIdx() != row.BuildType) return false;
                if (tribeItemList.Find(item => item && item.mBuildType == row.BuildType) is { bBuilding: true })
                {
                    Debug.LogFormat("Building:{0}", row.BuildType);
                    return false;
                }
            }
        }
        return HasBegun;
    }

    /// <summary>Hut and quarry come first.</summary>
    static bool HasBegun => Save.GetBuildData(Building.WoodHut).Level > 0 && Save.GetBuildData(Building.Quarry).Level > 0;

    /// <param name="showTips">An announcement, which waits for its turn. False: the player asks what will come.</param>
    public void OpenNewFunction(int id, bool showTips)
    {
        NewFunctionProxy News() => new(new() { unlockID = id, bShowTips = showTips });
        if (!showTips) WindowUI.ShowWindow(WindowID.WindowID_NewFunction, News());
        else if (!WindowUI.IsWaiting(WindowID.WindowID_NewFunction)) WindowUI.ShowInTurn(WindowID.WindowID_NewFunction, News);
    }

    // ---- gifts and letters

    void UpdateMail()
    {
        int news = Save.GetNewMailNum(), feats = Save.Achieve_get_finish_notgot_count();
        MailRed.Count(news);
        AchieveRed.Warn(feats > 0);
        RankRed.Warn(Save.HasRankReward);
        FunctionRed.Warn(news + feats > 0 || Save.HasRankReward);
    }

    void UpdateFirstCharge()
    {
        bool gift = Save.HaveDisCountGift();
        DiscountBtn.GameObject.Active = gift && GameConfig.CanShowDisCountGift();
        if (gift) UpdateDiscount();
        FirstChargeBtn.GameObject.Active = Save.ShowsFirstCharge();
        FirstChargeRed.Warn(Save.HaveFirstChargeRed());
        UpdateGifts();
    }

    void UpdateDiscount()
    {
        DiscountRed.Warn(Save.HaveDiscountRed(-1));
        UpdateGifts();
    }

    void UpdateWelfare()
    {
        WelfareBtn.GameObject.Active = WelfareCardUICtrl.HasAnything;
        WelfareRed.Warn(Save.HaveWelfareReward());
        UpdateGifts();
    }

    // ---- news and texts

    public override void OnHandleNotification(Notification notification)
    {
        switch (notification.Name)
        {
            case Build_LevelUp_OnCall or Build_Complete_OnCall or Build_QuickLevelUp_OnCall or Build_GetReward_OnCall or Update_Guide_Tribe:
                UpdateTribeItem(notification);
                TryOpenNewFunction();
                break;
            case MainUI_UpdateExp:
                UpdateTribeItem(notification);
                TryOpenNewFunction();
                UpdateFirstCharge();
                break;
            case MainUI_UpdatePage or PUB_LANGUAGE_UPDATE or Tribe_RedNode_Update_OnCall or GodMusic_Update_OnCall: UpdateTribeItem(notification); break;
            case MainUI_MailUpdate or Achieve_Update_OnCall or Update_IsGet_Rank_Reward: UpdateMail(); break;
            case Update_TribePage_OnCall when bOpened && notification.Body is bool show: window.GameObject.Active = show; break;
            case OnChange_BuildType_OnCall when notification.Body is int type: UpdateScroll(type); break;
            case Update_BuyDiscountGift_OnCall: UpdateDiscount(); break;
            case Reload_DiscountGift_OnCall or FirstCharge_Update_OnCall or OnReset_Daily_OnCall: UpdateFirstCharge(); break;
            case Update_MonthCardInfo_OnCall: UpdateWelfare(); break;
        }
    }
}
