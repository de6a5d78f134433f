using System.Collections.Generic;

/// <summary>Every run ends here.</summary>
[Window(Layer.eInGame, Mediator = NameConst.GameOverModuleMediator, Purse = Purse.Hidden)]
public sealed class GameOverModuleMediator() : ModeWindowMediator("GameOverUI")
{
    public const string Earned = "GameOver_Earned";

    protected override List<string> OnListNotificationInterests() => [LocalSave.GamePaid, AdventureTaskMgr.Paid, Earned, MainUI_UpdatePage];

    protected override string? PanelName(GameMode mode)
    {
        var run = GameLogic.Hold.BattleData;
        if (run.isEnterSourceMain()) return "GameOverLevel";
        if (run.isEnterSourceMatch()) return "GameOverMatchDefenceTime";
        if (run.Challenge_IsListed) return "GameOverChallenge";
        return mode switch
        {
            GameMode.eLevel or GameMode.eGold1 or GameMode.eChest1 or GameMode.eBombGrid or GameMode.eBombDodge or GameMode.eFlyDodge => "GameOverLevel",
            GameMode.eMatchDefenceTime => "GameOverMatchDefenceTime",
            _ => null,
        };
    }

    protected override void OnRegisterEvery()
    {
        if (!FindPanel()) return;
        mCurrentModeCtrl!.Open();
        LocalSave.Instance.SaveExtra.overopencount++;
        LocalSave.Instance.SaveExtra.Refresh();
    }

    protected override void OnRemoveAfter() => ClosePanel();
}
