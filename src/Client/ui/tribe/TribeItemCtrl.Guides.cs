// A new player is led from building to building: a word about each, then the button that builds it.
public sealed partial class TribeItemCtrl
{
    static GuideManager Guide => GameLogic.Hold.Guide;

    /// <summary>Only one thing is taught at a time.</summary>
    static bool IsTeaching => Save.IsGuideNow || WindowUI.IsWindowOpened(WindowID.WindowID_GuideChat) || WindowUI.IsWindowOpened(WindowID.WindowID_Mask)
        || WindowUI.IsWindowOpened(WindowID.WindowID_BuildSuccess);

    bool IsNextToBuild
    {
        get
        {
            int last = Save.GetTribeGuideIdx(), feature = Save.GetNewFunIdx(), said = Guide.TipsIndex;
            bool later = Save.GetHeroModeIdx() != 1 && Save.GetBattleGuideAgain() == 2;
            return mBuildType switch
            {
                3 => said == 32,
                4 => last == 3 && said == 34,
                Talents => last == 4 && feature == 1 && said == 36,
                Season => Save.GetHeroModeIdx() == 1,
                Forge => last == Talents && feature == 2 && later,
                HuntingGround => last == Forge && feature == 3 && later,
                Pets => last == HuntingGround && feature == 4 && later,
                _ => false,
            };
        }
    }

    public void UpdateBuildGuide()
    {
        if (!canBuildBtn.GameObject.Active || Guide.mTribe.process == 3 || IsTeaching) return;
        ShowGuideTips();
        if (!IsNextToBuild || IsTeaching) return;
        mainCtrl.UpdateScroll(mBuildType);
        Save.TryCloseWindow();
        Guide.mTribe.AddNext(mBuildType, canBuildBtn.Transform, BuildTribe, WindowID.WindowID_Main, WindowID.WindowID_Main);
        Guide.mTribe.StartGuide();
        Guide.mTribe.CheckGuide();
        Guide.mTribe.TryGoNext(mBuildType);
    }

    void ShowGuideTips()
    {
        int line = mBuildType switch
        {
            3 when Save.GetShowUpLevel() >= GetBuildInfo(0)?.PlayerLevel => 30,
            4 when Save.GetBuildData(3).Level > 0 && Save.GetTribeGuideIdx() == 3 => 33,
            _ => 0,
        };
        if (line == 0 || Save.GetTribeShowTips(mBuildType)) return;
        Save.SetTribeShowTips(mBuildType, true);
        Guide.ShowGuideChat(line, true, 0, 5);
    }
}
