using System;
using System.Collections.Generic;
using System.Linq;
using ClientLogic.Data;
using ClientNet.Common.Base;
using TableTool;

/// <summary>One building of the camp: as it stands now, what it has made, and what can be done with it.</summary>
public sealed partial class TribeItemCtrl : MediatorCtrlBase
{
    const int Grown = 10008049, Begins = 10008020, Improves = 10008021, Full = 10008026, Burns = 10008032;
    /// <summary>So much of a picture's height is not touched: its foot, and what is above a roof.</summary>
    const float Air = 42;
    const int Day = 86400;

    public GameObject LevelParent, unlockParent, buildingParent, maxParent;
    /// <summary>What the first press takes: up to three currencies, and the time.</summary>
    public GameObject priceParent;
    public Text priceTime;
    public GoldTextCtrl completePrice;
    public Text Text_Name, levelText, unlockText, buildingText1, buildingText2, buildingText3, buildingText4;
    /// <summary>Garden: flowers and lamps, more of them with its levels.</summary>
    public Image StageIcon, progress, RewardIcon, Garden;
    public ButtonCtrl Button_Click, completeBtn, canBuildBtn, levelupBtn, finshedBtn, getItemBtn, SignBtn, Plate;
    public RedNodeCtrl mRedNode;
    public TribeEffectCtrl tribeEffectCtrl;
    public GameObject SeasonParent;
    public Text SeasonText;
    /// <summary>The drawn fire of the season.</summary>
    public Transform Fire;

    MainUIPageTribeCtrl mainCtrl = null!;
    BuildListInfo mBuildData = new();
    BuildList? mBuildInfo;
    CostItemctrl[] prices = [];
    int mBuildLevel;
    int buildleftTime => Rows.GetTimeLeft(Save.GetBuildData(mBuildType));
    bool unlock, IsBuildFinish, bPlayQuick;
    GameObject? buildEffect, maxEffect, seasonEffect;

    public int mBuildType { get; private set; }
    /// <summary>It is being built or improved.</summary>
    public bool bBuilding { get; private set; }

    static LocalSave Save => LocalSave.Instance;
    static BuildListModel Rows => LocalModelManager.Instance.BuildList;
    BuildList? GetBuildInfo(int level) => Rows.GetBuildDictByType(mBuildType).GetValueOrDefault(level);
    static void Show(Component control, bool show) => control.GameObject.Active = show;

    /// <param name="parentName">The building's type.</param>
    public void Init(string parentName, MainUIPageTribeCtrl parentCtrl)
    {
        mBuildType = int.TryParse(parentName, out int type) ? type : 0;
        mainCtrl = parentCtrl;
        RewardIcon.Sprite = GetRewardIcon(mBuildType);
        tribeEffectCtrl.GameObject.Active = TribeEffectCtrl.HasLights(mBuildType);
        if (tribeEffectCtrl.GameObject.Active) tribeEffectCtrl.Init(mBuildType);
        prices = priceParent.GetComponentsInChildren<CostItemctrl>();
        canBuildBtn.onClick = BuildTribe;
        levelupBtn.onClick = () => ShowLevelup(1);
        finshedBtn.onClick = FinshedBuild;
        getItemBtn.onClick = () => Harvest(mBuildType, getItemBtn.Transform.Position);
        SignBtn.onClick = () => WindowUI.ShowWindow(WindowID.WindowID_GodMusicPanel);
        completeBtn.onClick = QuickComplete;
        Button_Click.onClick = Plate.onClick = OnOpenTribe;
        UpdateItem(null);
        OnLanguageChange();
    }

    protected override void OnApplicationFocus(bool focused)
    {
        if (focused && mainCtrl != null) UpdateItem(null);
    }

    public void onClose()
    {
        mRedNode.Value = 0;
        StopRepeats();
    }

    // ---- the whole slot

    /// <summary>The level that the player needs, and what the way there still lacks.</summary>
    bool GetUnlock(BuildList? row) => row != null && !IsToCome(mBuildType)
        && (mBuildData.Level > 0 || Save.GetLevel() >= row.PlayerLevel && (mBuildType != Building.SeasonFire || Save.IsUnlockStageOne()) && !WaitsForForge(mBuildType));

    /// <summary>Plots on which nothing is built yet.</summary>
    static bool IsToCome(int type) => type is >= Building.MysteryShop and < Building.Totem;

    /// <summary>The forge's lesson holds back what would be begun now, never what stands.</summary>
    static bool WaitsForForge(int type) => !Save.IsForgeTaught && Save.GetLevel() >= type switch { Building.SeasonFire => 5, Building.HuntingGround or Building.PetHouse => 10, _ => int.MaxValue };

    /// <summary>What a building waits for. The chapter comes first: who has won it has the level, too.</summary>
    public static string GetMissing(int type) =>
        IsToCome(type) ? Tell("未开放")
        : type == Building.SeasonFire && !Save.IsUnlockStageOne() ? Tell("将在角色通关第一周目一章节时解锁建造")
        : Rows.GetBuildDictByType(type).GetValueOrDefault(0) is { } row && Save.GetLevel() < row.PlayerLevel ? Tell("%s1级解锁", row.PlayerLevel)
        : WaitsForForge(type) ? Tell("先锻造一次")
        : Tell(Save.GetBuildData(type).LevelUpTime > 0 ? "正在建造中" : "还没有建造");

    public void UpdateItem(Notification? notification)
    {
        foreach (var part in new[] { LevelParent, unlockParent, buildingParent, maxParent, priceParent }) part.Active = false;
        foreach (var button in new[] { canBuildBtn, levelupBtn, finshedBtn, getItemBtn, SignBtn }) Show(button, false);
        mBuildData = Save.GetBuildData(mBuildType);
        unlock = GetUnlock(GetBuildInfo(0));
        if (unlock)
        {
            unlockText.Value = "";
            Show(canBuildBtn, mBuildData.Level == 0);
            RefreshReward();
            RefreshBuild();
        }
        else unlockText.Value = GetMissing(mBuildType);
        ShowPicture();
        if (notification?.Name == Build_QuickLevelUp_OnCall) PlayQuick();
        UpdateSigenBtn();
        RereshPanelRed();
        RefreshSeason();
        TryGuideFirstCharge();
    }

    /// <summary>The season's fire tells while a season lasts.</summary>
    void RefreshSeason()
    {
        StopRepeat(RefreshSeason);
        SeasonParent.Active = mBuildType == Building.SeasonFire && mBuildData.Level > 0 && Save.carnival_lg.FindCarnivalStatus(1) is { ActiveTime: > 0 } season && TimeAPI.GetTime() < season.CloseTime;
        if (SeasonParent.Active)
        {
            seasonEffect = GameLogic.PlayUIEffect(Burns, Fire, seasonEffect);
            long left = Save.carnival_lg.FindCarnivalStatus(1)!.CloseTime - (long)TimeAPI.GetTime();
            SeasonText.Value = Tell("赛季_还剩", left >= Day ? Tell("time_day", left / Day) : LocalSave.UpdateTimeText(left));
            Repeat(RefreshSeason);
        }
        if (seasonEffect) seasonEffect.Active = SeasonParent.Active;
    }

    void ShowPicture()
    {
        if (tribeEffectCtrl.GameObject.Active) tribeEffectCtrl.ShowEffect(false);
        int grown = TribeEffectCtrl.HasLights(mBuildType) ? mBuildData.Level switch { < 2 => 0, 2 => 1, < 5 => 2, _ => 3 } : 0;
        Show(Garden, grown > 0);
        if (grown > 0) Garden.Sprite = ResourceManager.GetSprite("camp", "grown-" + grown);
        if (SpriteManager.GetTribeIcon(mBuildType) is not { } picture || StageIcon.Sprite == picture) return;
        StageIcon.Sprite = picture;
        StageIcon.SetNativeSize();
        var touched = Button_Click.RectTransform;
        touched.SizeDelta = touched.SizeDelta with { Y = StageIcon.RectTransform.SizeDelta.Y - Air };
    }

    void Celebrate()
    {
        StageIcon.GetComponent<Animation>()!.Play("Stand", 0);
        GameLogic.PlayUIEffect(Grown, Transform, null);
        CInstance<TipsUIManager>.Instance.Show(Tell("建造完成", Tell("Tribe_" + mBuildType)));
        if (tribeEffectCtrl.GameObject.Active) tribeEffectCtrl.Celebrate(); else TribeEffectCtrl.Announce(mBuildType);
    }

    // ---- what it has made

    void RefreshReward()
    {
        StopRepeat(RefreshReward);
        mBuildData = Save.GetBuildData(mBuildType);
        if (mBuildType is Building.SeasonFire or Building.Totem || mBuildData.BuildType != mBuildType || !ReadLevel()) return;        // these store nothing
        int a = mBuildData.ValueList[0], b = mBuildData.ValueList[1];
        bool room = mBuildType == Building.HuntingGround && Save.mEquip.BuildProduce_box.GetIdleNum() != 0;
        bool full = !room && a >= mBuildInfo!.ValueNum && b >= mBuildInfo.ValueNum2 && mBuildData.Level >= 1, idle = mBuildData.LevelUpTime < 1;
        maxParent.Active = idle && full && (a > 0 || b > 0);
        if (maxParent.Active) maxEffect = GameLogic.PlayUIEffect(Full, maxParent.Transform, maxEffect);
        Show(getItemBtn, idle && (a > 0 || maxParent.Active));
        if (idle) Repeat(RefreshReward);
    }

    /// <summary>The level shown is never above the highest of the table.</summary>
    bool ReadLevel()
    {
        mBuildLevel = Math.Min(mBuildData.Level, Rows.GetBuildMaxLevel(mBuildType));
        mBuildInfo = GetBuildInfo(mBuildLevel);
        return mBuildInfo != null;
    }

    // ---- its way to the next level

    void RefreshBuild()
    {
        IsBuildFinish = false;
        StopRepeat(BuildCountDown);
        mBuildData = Save.GetBuildData(mBuildType);
        if (mBuildData.BuildType != mBuildType || !ReadLevel()) return;
        LevelParent.Active = mBuildType is not (Building.SeasonFire or Building.Totem) && mBuildLevel > 0;
        levelText.Value = mBuildLevel.ToString();
        int left = buildleftTime;
        bool most = mBuildData.Level >= Rows.GetBuildMaxLevel(mBuildType), idle = mBuildData.LevelUpTime < 1;
        bBuilding = !most && !idle && left > 0;
        IsBuildFinish = !most && !idle && left <= 0 && !bPlayQuick;
        buildingParent.Active = bBuilding && !bPlayQuick;
        if (bBuilding) buildEffect = GameLogic.PlayUIEffect(mBuildLevel == 0 ? Begins : Improves, Transform, buildEffect);
        else GameTools.Drop(ref buildEffect);
        Show(canBuildBtn, !most && idle && mBuildLevel == 0);
        ShowPrice(canBuildBtn.GameObject.Active);
        Show(levelupBtn, !most && idle && mBuildLevel > 0 && !bPlayQuick && Save.BuildCanLevelup(mBuildData) && Save.BuildGoldEnough(mBuildData));
        // the name stays between the level and the arrow
        float room = levelupBtn.GameObject.Active ? -54 : LevelParent.Active ? -40 : -24, aside = levelupBtn.GameObject.Active ? 1 : LevelParent.Active ? 8 : 0;
        (Text_Name.RectTransform.SizeDelta, Text_Name.RectTransform.AnchoredPosition) = (new(room, -4), new(aside, 0));
        Show(finshedBtn, IsBuildFinish);
        if (bBuilding)
        {
            UpdateTimeText(left);
            Repeat(BuildCountDown);
        }
        if (!IsBuildFinish) return;
        mRedNode.Warn(true);
        // the first buildings of all open by themselves
        if (mBuildLevel == 0 && mBuildType is Building.WoodHut or Building.Quarry or Building.Tree or Building.Forge or Building.SeasonFire) FinshedBuild();
    }

    void ShowPrice(bool show)
    {
        var cost = mBuildInfo!.LevelUpConsumeSet;
        canBuildBtn.SetGray(Save.BuildGoldEnough(mBuildData));
        priceTime.Value = LocalSave.UpdateTimeText(mBuildInfo.BuildLevelUpTime);
        priceParent.Active = show && cost is { Count: > 0 };
        if (!priceParent.Active) return;
        foreach (var price in prices) Show(price, false);
        foreach (var (price, (slot, amount)) in prices.Zip(cost!))
        {
            Show(price, true);
            price.Init(slot, amount, true);
        }
    }

    void BuildCountDown()
    {
        if (buildleftTime < 1) RefreshBuild();
        else UpdateTimeText(buildleftTime);
    }

    void UpdateTimeText(int time)
    {
        int whole = Math.Max(1, mBuildInfo?.BuildLevelUpTime ?? 1);
        var span = TimeSpan.FromSeconds(time);
        var (first, unit, second, rest) = span switch
        {
            { Days: > 0 } => (span.Days.ToString(), "天", span.Hours, "时"),
            { Hours: > 0 } => (span.Hours.ToString(), "时", span.Minutes, "分"),
            { Minutes: > 0 } => (span.Minutes.ToString(), "分", span.Seconds, "秒"),
            _ => ("", "", span.Seconds, "秒"),
        };
        (buildingText1.Value, buildingText2.Value) = (first, unit == "" ? "" : Tell(unit));
        (buildingText3.Value, buildingText4.Value) = (second.ToString(), Tell(rest));
        TribeBuildInfoUICtrl.ShowPrice(completePrice, time);
        progress.FillAmount = 1 - (float)time / whole;
    }

    // ---- badge, news, texts

    void RereshPanelRed()
    {
        bool gift = mBuildType == Building.Totem ? Save.HaveMusicRed(-1) && !SignBtn.GameObject.Active : TribeTabsCtrl.HasOwn(mBuildType) && Save.HasGift(mBuildType);
        mRedNode.Tell(unlock && (IsBuildFinish || gift), mBuildData.Level > 0 && TribeTabsCtrl.HasOwn(mBuildType) && Save.HasWork(mBuildType));
    }

    public override void OnHandleNotification(Notification notification)
    {
        bool mine = notification.Body is int type && type == mBuildType;
        switch (notification.Name)
        {
            case Build_LevelUp_OnCall:
                bool begins = mine && !buildingParent.Active && !bPlayQuick && MainModuleMediator.CurrentPage == PAGE_TYPE.TRIBE;
                UpdateItem(mine ? notification : null);
                if (begins) Pay();
                if (mine) UpdateBuildGuide();
                break;
            case Build_QuickLevelUp_OnCall: if (mine) UpdateItem(notification); break;
            case Build_Complete_OnCall or Build_GetReward_OnCall or MainUI_UpdatePage:
                UpdateItem(notification);
                if (mine && notification.Name == Build_Complete_OnCall) Celebrate();
                break;
            case MainUI_UpdateExp: UpdateItem(null); break;
            case Update_Guide_Tribe: UpdateItem(null); UpdateBuildGuide(); break;
            case PUB_LANGUAGE_UPDATE: OnLanguageChange(); UpdateItem(null); break;
            case Tribe_RedNode_Update_OnCall: RereshPanelRed(); break;
            case GodMusic_Update_OnCall: if (mBuildType == Building.Totem) { UpdateSigenBtn(); RereshPanelRed(); } break;
        }
    }

    protected override void OnLanguageChange() => Text_Name.Value = Tell("Tribe_" + mBuildType);
}
