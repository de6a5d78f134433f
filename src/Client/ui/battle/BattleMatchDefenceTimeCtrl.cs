using Jix.Util;

/// <summary>The display of a two-player defence: a run's own, with both scores. Whoever falls rises again.</summary>
public sealed class BattleMatchDefenceTimeCtrl : BattleLevelUICtrl
{
    const int Rises = 10;
    const float Falls = .6f;

    public BattleMatchDefenceTime_DeadCtrl mDeadCtrl;

    GameObject parent;
    readonly SequencePool mPool = new();

    static BattleModuleData Run => GameLogic.Hold.BattleData;

    protected override void OnInit()
    {
        base.OnInit();
        parent = ResourceManager.Load<GameObject>("UIPanel/BattleUI/BattleMatchDefenceTime_Condition")!.Instantiate();
        GameTools.SetParentNormal(parent, GameNode.m_InGame2);
        parent.RectTransform.AnchoredPosition = new(0, PlatformHelper.GetFringeHeight());
        mDeadCtrl.Show(false);
    }

    protected override void OnOpen()
    {
        Stop();
        parent.Active = true;
        base.OnOpen();
        Run.Challenge_SetUIParent(parent.Transform);
    }

    protected override void OnClose()
    {
        Stop();
        MatchDefenceTimeSocketCtrl.Close();
        parent.Active = false;
        base.OnClose();
    }

    void Stop()
    {
        mPool.Clear();
        mDeadCtrl.KillSequence();
        mDeadCtrl.Show(false);
    }

    protected override void OnLanguageChange()
    {
        base.OnLanguageChange();
        mDeadCtrl.OnLanguageChange();
    }

    public override void OnHandleNotification(Notification notification)
    {
        base.OnHandleNotification(notification);
        if (notification.Name == BATTLE_GET_GOLD)
        {
            int score = (int)LocalSave.Instance.UserInfo_GetOblationGold();
            Run.Challenge_SendEvent(MatchDefenceTime_me_updatescore, score);
            MatchDefenceTimeSocketCtrl.Send(MatchMessageType.eScoreUpdate, score);
        }
        else if (notification.Name == MatchDefenceTime_me_dead)
            mPool.Get().Wait(Falls).Call(() =>
            {
                mDeadCtrl.Show(true);
                mDeadCtrl.SetTime(Rises, () => { if (GameLogic.Self) GameLogic.Self.DoRebornInternal(); });
            });
    }
}

/// <summary>Who has won the match.</summary>
public sealed class GameOverMatchDefenceTimeCtrl : GameOverModeCtrlBase
{
    public TapToCloseCtrl mCloseCtrl;
    public Text Text_Result;
    Tween? seq;

    protected override void OnInit() =>
        mCloseCtrl.OnClose = () => WindowUI.ShowLoading(() => WindowUI.ShowWindow(WindowID.WindowID_Main), null, null, BattleLoadProxy.LoadingType.eMiss);

    protected override void OnOpen()
    {
        GameLogic.Hold.BattleData.End(isPaid: true);
        mCloseCtrl.Show(false);
        seq = new Tween().Wait(1).Call(() => mCloseCtrl.Show(true)).Real();
    }
    protected override void OnClose() => seq?.Kill();
    protected override void OnLanguageChange()
    {
        var run = GameLogic.Hold.BattleData;
        Text_Result.Value = Tell(run.Challenge_GetEvent(MatchDefenceTime_get_result) as string ?? (run.Win ? "You win!" : "You loss."));
    }
}

/// <summary>Looks for somebody to play against, or stops looking.</summary>
public sealed class MatchDefenceTimeUICtrl : MediatorCtrlBase
{
    public ButtonCtrl Button_Match;
    public Text Text_Match;
    public GameObject match_obj;

    protected override void OnInit() => Button_Match.onClick = () =>
    {
        switch (MatchDefenceTimeSocketCtrl.State)
        {
            case MatchDefenceTimeSocketCtrl.ConnectState.eClose:
                MatchDefenceTimeSocketCtrl.Connect();
                Show(true);
                break;
            case MatchDefenceTimeSocketCtrl.ConnectState.eConnected:
                MatchDefenceTimeSocketCtrl.Close();
                Show(false);
                break;
        }
    };

    protected override void OnOpen()
    {
        GameObject.Active = MatchDefenceTimeSocketCtrl.CanMatch;
        Show(false);
    }
    protected override void OnClose() { if (!MatchDefenceTimeSocketCtrl.IsPlaying) MatchDefenceTimeSocketCtrl.Close(); }
    protected override void OnLanguageChange() => Show(match_obj.Active);
    /// <summary>The line has ended by itself.</summary>
    public override void OnHandleNotification(Notification notification) { if (notification.Name == MatchDefenceTime_closed) Show(false); }

    void Show(bool matching)
    {
        match_obj.Active = matching;
        Text_Match.Value = Tell(matching ? "取消匹配" : "匹配");
    }
}
