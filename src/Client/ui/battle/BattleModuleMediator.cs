using System.Collections.Generic;

/// <summary>The screen of a running battle. Opening it starts the run.</summary>
[Window(Layer.eInGame, Mediator = NameConst.BattleModuleMediator, Purse = Purse.Hidden)]
public sealed class BattleModuleMediator() : ModeWindowMediator("BattleUI")
{
    public const string NAME = "BattleModuleMediator", Event_GetGoldPosition = "Event_GetGoldPosition";
    const int WizardEffect = 10008033;

    GameObject? m_effectObj;
    Tween? seq;

    protected override List<string> OnListNotificationInterests() => new()
    {
        BATTLE_GAMEOVER, BATTLE_UI_BOSSHP_UPDATE, BATTLE_LEVEL_UP, BATTLE_EXP_UP, BATTLE_CHOOSESKILL_TO_BATTLE_CLOSE, BATTLE_ROOM_TYPE,
        Currency_BattleKey, BATTLE_GET_GOLD, BATTLE_GET_DESTINY_KEY, MatchDefenceTime_me_dead, BattleUI_level_wave_update,
        BATTLE_CHOOSESKILL_SKILL_CHOOSE, BATTLE_LEARN_WIZARD_SKILL, Update_Wizard_Skill, BattleRefreshDoor_OnCall,
        OnPlay_OpenSkillPanel_Effect, BattlePauseBtn_Show_OnCall,
    };

    protected override string? PanelName(GameMode mode) => mode switch
    {
        GameMode.eLevel or GameMode.eGold1 or GameMode.eChest1 or GameMode.eChallenge101 or GameMode.eChallenge102 or GameMode.eChallenge103
            or GameMode.eChallenge104 or GameMode.eBombGrid or GameMode.eFlyDodge => "BattleLevelPanel",
        GameMode.eBombDodge => "BattleChallengePanel101",
        GameMode.eMatchDefenceTime => "BattleMatchDefenceTime",
        _ => null,
    };

    protected override void OnRegisterEvery()
    {
        GameTools.Drop(ref m_effectObj);
        if (!FindPanel()) return;
        var panel = mCurrentModeCtrl!;
        panel.Transform.SiblingIndex = -1;
        GameLogic.Release.Mode.Init();
        CameraControlM.Instance.ResetCameraSize();
        panel.Open();
        GameLogic.Hold.BattleData.Challenge_Start();
    }

    protected override void OnRemoveAfter()
    {
        GameLogic.Hold.BattleData.Close();
        seq?.Kill();
        GameTools.Drop(ref m_effectObj);
        ClosePanel();
    }

    protected override void OnHandleNotification(Notification notification)
    {
        base.OnHandleNotification(notification);
        if (notification.Name == OnPlay_OpenSkillPanel_Effect) OpenSkillEffect();
    }

    /// <summary>The ground trembles before a god speaks; the wizard takes a moment longer.</summary>
    void OpenSkillEffect()
    {
        WindowUI.Announce(WindowID.WindowID_GetSkillList);
        seq?.Kill();
        GameTools.Drop(ref m_effectObj);
        if (WindowUI.IsWindowOpened(WindowID.WindowID_GetSkill))
        {
            // a card that lay in the room comes first
            seq = new Tween().Wait(.2f).Call(OpenSkillEffect);
            return;
        }
        int source = GameLogic.Self ? GameLogic.Self!.NowSkillType : -1;
        if (source != CardSource.Wizard)
        {
            if (source != CardSource.LevelUps) Shake(8, 1, 100);
            WindowUI.ShowWindow(WindowID.WindowID_GetSkillList);
            return;
        }
        Shake(7, 1.8f, 80);
        m_effectObj = GameLogic.PlayUIEffect(WizardEffect, MonoView.Transform, null);
        seq = new Tween().Wait(1.5f).Call(() =>
        {
            WindowUI.ShowWindow(WindowID.WindowID_GetSkillList);
            GameTools.Drop(ref m_effectObj);
        });
    }

    static void Shake(float level, float seconds, float perSecond) => GameNode.m_Camera.GetComponent<CameraShake>()?.shake(level, seconds, perSecond);
}
