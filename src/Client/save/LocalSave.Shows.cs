using Com.Core;
using Com.Manager;

/// <summary>What a show is watched for; the server counts each by itself.</summary>
public enum ShowPlace { Keys, Wheel }

// The travelling players: how many shows are left today.
public sealed partial class LocalSave
{
    /// <summary>In a run they play for a wheel, in the camp for keys.</summary>
    public static ShowPlace Shows_Place => GameLogic.Self && Facade.GameMgr.gameState == GameManager.GameState.eGaming ? ShowPlace.Wheel : ShowPlace.Keys;
    public int Shows_GetLeft(ShowPlace place) => place == ShowPlace.Keys ? UserInfo_GetAdKeyCount() : BattleAd_CanShow() ? BattleAd_Get() : 0;

    public int UserInfo_GetAdKeyCount() => userInfo.AdKeyCount;
    public void UserInfo_SetAdKeyCount(int count)
    {
        userInfo.AdKeyCount = count;
        userInfo.Refresh();
    }

    public int BattleAd_Get() => userInfo.BattleAdCount;
    public void BattleAd_Set(int count) => userInfo.BattleAdCount = count;
    /// <summary>Only in runs that pay: neither in the lessons nor in a challenge.</summary>
    public bool BattleAd_CanShow() => BattleAd_Get() >= 1 && Card_GetRandomCount() >= GameConfig.BattleAdUnlockTalentLevel
        && GameLogic.Hold.BattleData.Pays;
}
