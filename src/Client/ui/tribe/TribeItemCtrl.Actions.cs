using System;
using System.Linq;
using TableTool;

// What happens when the player touches a building.
public sealed partial class TribeItemCtrl
{
    const int StartSound = 1060002, FinishSound = 1060005, HarvestSound = 1060009, Quick = 10008022;
    const float QuickTime = 1.5f, TipTime = 3;

    public GameObject tipsParent;
    public Text tipsText;
    Tween? tip;

    void OnOpenTribe()
    {
        if (!unlock) ShowTips();
        else if (mBuildType == Building.Totem) WindowUI.ShowWindow(WindowID.WindowID_GodMusicPanel);
        else if (IsBuildFinish) FinshedBuild();
        else if (Save.GetBuildData(mBuildType).Level > 0) ShowLevelup(-1);
        else if (!Save.IsGuideNow && !IsAlmostDone) ShowBuild(0);
    }

    void BuildTribe()
    {
        if (!Save.BuildGoldEnough(mBuildData))
        {
            HouseUICtrl.TellShort(mBuildInfo!.LevelUpConsumeSet!.First(cost => Save.CurrencyData[cost.Key] < cost.Value).Key);
            return;
        }
        SoundManager.PlayUI(StartSound);
        Save.base_lg.Player_BuildListLevelUp(mBuildType);
        if (mBuildType == Building.SeasonFire) Save.SetHeroModeIdx(2);
        Guide.mTribe.CurrentOver(mBuildType);
    }

    /// <summary>What the work costs goes into it, or into its picture in the window that hides it.</summary>
    void Pay()
    {
        var at = Array.Find(GameObject.FindComponents<TribeBuildCtrl>(), page => page.GameObject.ActiveInHierarchy) is { } window ? window.Build_Icon.Transform : Transform;
        foreach (var (slot, amount) in mBuildInfo?.LevelUpConsumeSet ?? new()) CurrencyFlyCtrl.UseCurrency((CurrencyType)LocalSave.GetCurrencyID(slot), amount, at.Position);
    }

    /// <param name="how">0: build it; 1: finish it at once.</param>
    void ShowBuild(int how)
    {
        WindowUI.ShowWindow(WindowID.WindowID_TribeBuildInfo, new TribeBuildWindowProxy(new() { mBuildType = mBuildType, mShowType = how }));
    }

    void ShowLevelup(int index)
    {
        if (mBuildType == Building.Tree) Guide.mTribe.CurrentOver(mBuildType);
        WindowUI.ShowWindow(WindowID.WindowID_TribeInfo, new TribeWindowProxy(new() { mBuildType = mBuildType, mTabIndex = index, callback = () => Mvc.Send(Update_Guide_Tribe, mBuildType) }));
    }

    void FinshedBuild()
    {
        SoundManager.PlayUI(FinishSound);
        WindowUI.CloseWindow(WindowID.WindowID_TribeBuildInfo);
        Save.base_lg.Player_BuildListLevelUpComplate(mBuildType);
    }

    /// <summary>A window would close as soon as it has opened.</summary>
    bool IsAlmostDone => Save.GetBuildData(mBuildType).LevelUpTime > 0 && buildleftTime < 2;

    void QuickComplete()
    {
        if (TeachesHaste) Save.SetQuickComplete(mBuildType, true);
        Guide.mTribe.CurrentOver(mBuildType);
        if (!IsAlmostDone) ShowBuild(1);
    }

    /// <summary>It has been paid for: everybody watches, then it stands.</summary>
    void PlayQuick()
    {
        if (bPlayQuick || !buildingParent.Active) return;
        bPlayQuick = true;
        buildingParent.Active = false;      // nothing is left to pay or to wait for
        GameLogic.PlayUIEffect(Quick, Transform, null);
        WindowUI.ShowMask(true);
        new Tween().Wait(QuickTime).Call(() =>
        {
            WindowUI.ShowMask(false);
            bPlayQuick = false;
            if (!this) return;
            FinshedBuild();
            RefreshBuild();
        }).Real();
    }

    // ---- harvest

    /// <summary>The hunt brings a bag of things, every other building its currency.</summary>
    public static Sprite? GetRewardIcon(int building) => building == Building.HuntingGround ? SpriteManager.GetUICommon("Main_Back_01_11")
        : BuildListModel.GetCurrency(building) is > 0 and var slot ? SpriteManager.GetUICommonSlot(slot) : null;

    /// <summary>Takes what a building has made. It flies from here: the building's currency as soon as the server has given it, the hunt's other finds at once.</summary>
    public static void Harvest(int building, Vector3 from)
    {
        var made = Save.GetBuildData(building).ValueList;
        float more = Save.HaveTeQuanWelfare();
        if (BuildListModel.GetCurrency(building) is > 0 and var slot)
            Save.AddFlyCurrency(new() { flyCurrencyType = slot, flyCurrencyNum = (int)(more * made[building == Building.HuntingGround ? (byte)1 : (byte)0]), flystartpos = from, isTold = true });
        if (building == Building.HuntingGround)
        {
            CurrencyFlyCtrl.PlayGet(CurrencyType.Exp, (int)(more * made[0]), from);
            CurrencyFlyCtrl.PlayGet(CurrencyType.Scroll, Save.mEquip.GetProduceEquipList().Sum(one => one.Count), from);
            Save.OpenLevelUpPanel(.5f, null);
        }
        Save.base_lg.Player_BuildListGetReward(building);
        SoundManager.PlayUI(HarvestSound);
    }

    // ---- the music's daily step

    void UpdateSigenBtn()
    {
        if (mBuildType != Building.Totem) return;
        var music = Save.GetGameRunData().MusicData;
        Show(SignBtn, Save.CanSignMusic && LocalModelManager.Instance.God_Music.GetBeanById(music.CurMusicID) is { } row && !new SongState(row, music).IsComplete);
    }

    // ---- why not yet

    void ShowTips()
    {
        if (tipsParent.Active) return;
        if (IsToCome(mBuildType)) ShowUnOpenTips(Tell("建筑暂未开放，请耐心等待"));
        else if (mBuildType is >= Building.HuntingGround and <= Building.SeasonFire && !Save.IsGuideNow
            && LocalModelManager.Instance.NewFunction_Model.GetAllBeans().Find(row => row.BuildType == mBuildType) is { } soon) mainCtrl.OpenNewFunction(soon.ID, false);
        else if (GetBuildInfo(0) is { } row && Save.GetLevel() >= row.PlayerLevel) ShowUnOpenTips(GetMissing(mBuildType));
        else if (GetBuildInfo(0) is { } later) ShowUnOpenTips(Tell(later.BuildName) + Tell("将在角色等级达到") + later.PlayerLevel + Tell("级时解锁建造"));
    }

    /// <summary>A building may stand half beside the screen; what it says may not.</summary>
    static void KeepInSight(RectTransform tip)
    {
        const float margin = 10;
        tip.AnchoredPosition = tip.AnchoredPosition with { X = 0 };
        float half = tip.Rect.Width / 2 + margin, x = tip.Position.X;
        tip.AnchoredPosition = tip.AnchoredPosition with { X = Math.Clamp(x, half, Screen.Width - half) - x };
    }

    void ShowUnOpenTips(string text)
    {
        tipsText.Value = text;
        tipsParent.Active = true;
        KeepInSight(tipsParent.RectTransform);
        tipsParent.Transform.LocalScale = default;
        tip?.Kill();
        tip = tipsParent.Transform.ScaleTo(Vector3.One, .2f).Ease(Ease.InOutQuad).Wait(TipTime).Call(() => tipsParent.Active = false);
    }
}
