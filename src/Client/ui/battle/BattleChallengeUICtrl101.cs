using Jix.Util;

/// <summary>The display of a challenge that may hide the monsters: then it is dark but around the hero.</summary>
public sealed class BattleChallengeUICtrl101 : BattleLevelUICtrl
{
    ChallengeHideCtrl? mHideCtrl;

    protected override void OnOpen()
    {
        base.OnOpen();
        if (!GameLogic.Hold.BattleData.Challenge_MonsterHide()) return;
        if (!mHideCtrl)
        {
            var made = ResourceManager.Load<GameObject>("UIPanel/BattleUI/ChallengeHide")!.Instantiate();
            GameTools.SetParentNormal(made, GameNode.m_Joy);     // under bars and buttons
            made.Transform.SiblingIndex = 0;
            mHideCtrl = made.GetComponent<ChallengeHideCtrl>();
        }
        mHideCtrl!.GameObject.Active = true;
    }

    protected override void OnClose()
    {
        base.OnClose();
        if (mHideCtrl) mHideCtrl.GameObject.Active = false;
    }
}

/// <summary>Follows the hero over the screen.</summary>
public sealed class ChallengeHideCtrl : Component
{
    protected override void LateUpdate() { if (GameLogic.Self) Transform.Position = Utils.World2Screen(GameLogic.Self.position) with { Z = 0 }; }
}
