using System;

// A new player is led from building to building: a word about each, then the button that builds it, and what it is good for.
public sealed partial class TribeItemCtrl
{
    const int Patience = 30;

    static GuideManager Guide => GameLogic.Hold.Guide;

    /// <summary>Only one thing is taught at a time, and nothing while a run waits to be taken up.</summary>
    static bool IsTeaching => Save.IsGuideNow || Save.BattleIn_GetIn() || WindowUI.IsWindowOpened(WindowID.WindowID_GuideChat) || WindowUI.IsWindowOpened(WindowID.WindowID_Mask)
        || WindowUI.IsWindowOpened(WindowID.WindowID_BuildSuccess);

    bool IsNextToBuild
    {
        get
        {
            int last = Save.GetTribeGuideIdx(), feature = Save.GetNewFunIdx(), said = Guide.TipsIndex;
            bool later = Save.GetHeroModeIdx() != 1 && Save.GetBattleGuideAgain() == 2;
            return mBuildType switch
            {
                Building.WoodHut => said == 32,
                Building.Quarry => last == Building.WoodHut && said == 34,
                Building.Tree => last == Building.Quarry && feature == 1 && said == 36,
                Building.SeasonFire => Save.GetHeroModeIdx() == 1,
                Building.Forge => last == Building.Tree && feature == 2 && later,
                Building.HuntingGround => last == Building.Forge && feature == 3 && later,
                Building.PetHouse => last == Building.HuntingGround && feature == 4 && later,
                _ => false,
            };
        }
    }

    bool TeachesHaste => mBuildType is Building.WoodHut or Building.Quarry or Building.Tree or Building.Forge;

    /// <summary>It is being built for the first time, that takes a while, and the player has not yet tried to have it done at once.</summary>
    bool IsSlow => buildleftTime > Patience && buildingParent.Active && mBuildData.Level == 0 && TeachesHaste
        && Save.GetLevel() >= Save.GetNewFunOpenLevel() && !Save.GetQuickComplete(mBuildType);

    /// <summary>It has just been built, and what it can do has not been looked at.</summary>
    bool IsNew => mBuildData.Level == 1 && Save.GetTribeGuideIdx() == mBuildType && !Save.GetShowNewCurrency() && TribeTabsCtrl.HasOwn(mBuildType) && mBuildType switch
    {
        Building.Tree => Guide.mCard.GetCanStartGuide(),
        Building.Forge => Save.GetNewFunIdx() == 2 && Save.GetForgeGuide() < 1,
        _ => false,
    };

    public void UpdateBuildGuide()
    {
        if (Guide.mTribe.process == 3 || IsTeaching || !Guide.mTribe.HasTimeFor(mBuildType)) return;
        if (IsSlow) Lead(completeBtn, QuickComplete);
        else if (IsNew) Lead(Button_Click, OnOpenTribe);
        else if (canBuildBtn.GameObject.Active && Save.BuildGoldEnough(mBuildData) && Save.BuildCanLevelup(mBuildData))
        {
            ShowGuideTips();
            if (IsNextToBuild && !IsTeaching) Lead(canBuildBtn, mBuildInfo!.LevelUpConsumeSet is { Count: > 0 } ? null : BuildTribe);
        }
    }

    void Lead(ButtonCtrl button, Action? action)
    {
        Guide.mTribe.Begin(mBuildType);
        mainCtrl.UpdateScroll(mBuildType);
        Save.TryCloseWindow();
        Guide.mTribe.AddNext(mBuildType, button.Transform, action, WindowID.WindowID_Main, WindowID.WindowID_Main);
        Guide.mTribe.StartGuide();
        Guide.mTribe.CheckGuide();
        Guide.mTribe.TryGoNext(mBuildType);
    }

    /// <summary>The first purchase is offered when the forge has been used, or later beside the hunting ground.</summary>
    void TryGuideFirstCharge()
    {
        int level = Save.GetLevel();
        if (unlock && mBuildData.Level > 0 && (level <= 9 ? mBuildType == Building.Forge && Save.IsForgeTaught : mBuildType == Building.HuntingGround)) Save.TryGuideFirstCharge();
    }

    void ShowGuideTips()
    {
        int line = mBuildType switch
        {
            Building.WoodHut when Save.GetShowUpLevel() >= GetBuildInfo(0)?.PlayerLevel => 30,
            Building.Quarry when Save.GetBuildData(Building.WoodHut).Level > 0 && Save.GetTribeGuideIdx() == Building.WoodHut => 33,
            _ => 0,
        };
        if (line == 0 || Save.GetTribeShowTips(mBuildType)) return;
        Save.SetTribeShowTips(mBuildType, true);
        Guide.ShowGuideChat(line, true, 0, 5);
    }
}
