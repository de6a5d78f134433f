using System;
using ClientNet.Common.Base;
using TableTool;

// What happens when the player touches a building.
public sealed partial class TribeItemCtrl
{
    const int StartSound = 1060002, FinishSound = 1060005, HarvestSound = 1060009, SignInMinutes = 3004, Quick = 10008022;
    const float QuickTime = 1.5f, TipTime = 3;

    public GameObject tipsParent;
    public Text tipsText;
    Tween? tip;

    void OnOpenTribe()
    {
        if (!unlock) ShowTips();
        else if (mBuildType == Music) WindowUI.ShowWindow(WindowID.WindowID_GodMusicPanel);
        else if (mBuildType == Season && Save.GetBuildData(Season).Level > 0) WindowUI.ShowWindow(WindowID.WindowID_AdventureSeason);
        else if (Save.GetBuildData(mBuildType).Level > 0) ShowLevelup(-1);
        else if (!Save.IsGuideNow) ShowBuild(0);
    }

    void BuildTribe()
    {
        SoundManager.PlayUI(StartSound);
        Save.base_lg.Player_BuildListLevelUp(mBuildType);
        if (mBuildType == Season) Save.SetHeroModeIdx(2);
        Guide.mTribe.CurrentOver(mBuildType);
    }

    /// <param name="how">0: build it; 1: finish it at once.</param>
    void ShowBuild(int how)
    {
        Mvc.Register(new TribeBuildWindowProxy(new() { mBuildType = mBuildType, mShowType = how }));
        WindowUI.ShowWindow(WindowID.WindowID_TribeBuildInfo);
    }

    void ShowLevelup(int index)
    {
        // some buildings have a window of their own, which serves until the tribe's is there
        var own = mBuildType switch { 0 => WindowID.WindowID_MainHouse, 3 => WindowID.WindowID_WoodHouse, 4 => WindowID.WindowID_StoneHouse, _ => WindowID.WindowID_TribeInfo };
        Mvc.Register(new TribeWindowProxy(new() { mBuildType = mBuildType, mTabIndex = index, callback = () => Mvc.Send("Update_Guide_Tribe", mBuildType) }));
        WindowUI.ShowWindow(WindowUI.Exists(WindowID.WindowID_TribeInfo) ? WindowID.WindowID_TribeInfo : own);
    }

    void FinshedBuild()
    {
        SoundManager.PlayUI(FinishSound);
        WindowUI.CloseWindow(WindowID.WindowID_TribeBuildInfo);
        Save.base_lg.Player_BuildListLevelUpComplate(mBuildType);
        CInstance<TipsUIManager>.Instance.ShowByTID("建造完成");
        if (mBuildType != Season || !WindowUI.Exists(WindowID.WindowID_BuildSuccess)) return;
        Mvc.Register(new BuildSuccessProxy(new() { mBuildType = mBuildType }));
        WindowUI.ShowWindow(WindowID.WindowID_BuildSuccess);
    }

    void QuickComplete()
    {
        if (mBuildType is 3 or 4 or Talents or Forge) Save.SetQuickComplete(mBuildType, true);
        ShowBuild(1);
    }

    /// <summary>It has been paid for: everybody watches, then it stands.</summary>
    void PlayQuick()
    {
        if (bPlayQuick || !buildingParent.Active) return;
        bPlayQuick = true;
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

    void GetReward()
    {
        var start = getItemBtn.Transform.Position;
        Announce(mBuildType, start);
        if (mBuildType == HuntingGround)
        {
            CurrencyFlyCtrl.PlayGet(CurrencyType.Exp, (int)(Save.HaveTeQuanWelfare() * mBuildData.ValueList[0]), start);
            int things = 0;
            foreach (var one in Save.mEquip.GetProduceEquipList()) things += one.Count;
            CurrencyFlyCtrl.PlayGet(CurrencyType.Scroll, things, start);
            Save.OpenLevelUpPanel(.5f, null);
        }
        Save.base_lg.Player_BuildListGetReward(mBuildType);
        SoundManager.PlayUI(HarvestSound);
    }

    /// <summary>What a building has made flies from here as soon as the server has given it.</summary>
    public static void Announce(int building, Vector3 from)
    {
        int slot = building switch { 0 => 1, 3 => 7, 4 => 6, HuntingGround => 3, Pets => 10, Talents => 9, Forge => 8, _ => -1 };
        if (slot < 0) return;
        int amount = Save.GetBuildData(building).ValueList[building == HuntingGround ? (byte)1 : (byte)0];
        Save.AddFlyCurrency(new() { flyCurrencyType = slot, flyCurrencyNum = (int)(Save.HaveTeQuanWelfare() * amount), flystartpos = from });
    }

    // ---- the music's daily step

    void UpdateSigenBtn()
    {
        if (mBuildType != Music) return;
        var music = Save.GetGameRunData().MusicData;
        bool waits = LocalModelManager.Instance.God_Music.GetBeanById(music.CurMusicID)?.SignRewardList.Exists(sign =>
            LocalModelManager.Instance.God_MusicStories.GetBeanById(sign.StoryID) is { Flag: not -1 } story && !music.StoriesList[story.Flag]) ?? false;
        Show(SignBtn, waits && music.LastDaily < TimeAPI.GetDaily(0) && Save.base_lg.GetAllLoginTime() >= 60 * GameConfig.GetValue<int>(SignInMinutes));
    }

    // ---- why not yet

    void ShowTips()
    {
        if (tipsParent.Active) return;
        if (mBuildType is 10 or 11 or 12) ShowUnOpenTips(Tell("建筑暂未开放，请耐心等待"));
        else if (mBuildType is >= HuntingGround and <= Season && !Save.IsGuideNow && WindowUI.Exists(WindowID.WindowID_NewFunction)
            && LocalModelManager.Instance.NewFunction_Model.GetAllBeans().Find(row => row.BuildType == mBuildType) is { } soon) mainCtrl.OpenNewFunction(soon.ID, false);
        else if (GetBuildInfo(0) is { } row && Save.GetLevel() >= row.PlayerLevel) ShowUnOpenTips(GetMissing());
        else if (GetBuildInfo(0) is { } later) ShowUnOpenTips(Tell(later.BuildName) + Tell("将在角色等级达到") + later.PlayerLevel + Tell("级时解锁建造"));
    }

    void ShowUnOpenTips(string text)
    {
        tipsText.Value = text;
        tipsParent.Active = true;
        tipsParent.Transform.LocalScale = default;
        tip?.Kill();
        tip = tipsParent.Transform.ScaleTo(Vector3.One, .2f).Ease(Ease.InOutQuad).Wait(TipTime).Call(() => tipsParent.Active = false);
    }
}
