public partial class EntityHero
{
    protected override void OnDeadBefore() { }

    protected override void OnDeInit() => Reborn_DeadEndInternal();

    protected override void OnDeInitLogic()
    {
        Action_OngotoNextRoom();
        DeInitSuperSkill();
        base.OnDeInitLogic();
    }

    protected override void OnChangeHP(EntityBase? entity, long HP)
    {
        if (GetIsDead())
        {
            // who fired it may be gone by now; what comes after the last blow takes nothing
            if (HP < 0) GameLogic.Hold.BattleData.FelledBy = entity is not null && entity != this ? entity.ClassID : 0;
            Reborn_Dead();
        }
        GameLogic.Release.Mode.RoomGenerate?.PlayerHitted(HP);
    }

    /// <summary>Falls down, and the controls go.</summary>
    public void Reborn_Dead()
    {
        MatchDefenceTimeSocketCtrl.Send(MatchMessageType.eDead, 0);
        SetAbsorb(false);
        ShowHP(false);
        m_AniCtrl.SendEvent("Dead", false, true);
        mAction.ActionClear();
        mAction.AddActionWaitDelegate(0.5f, FellGround);
        m_AniCtrl.DeadDown();
        GameLogic.Release.Game.JoyEnable(false);
        SoundManager.StopWalk();
        ShowFoot(false);
        GameLogic.Release.Mode.PlayerDead();
        m_MoveCtrl.ResetRigidBody();
    }

    void ShowFoot(bool on) { if (FootDirection) FootDirection.Active = on; }
    void FellGround() => PlaySound(5000004);

    /// <summary>After a moment: the revive window, or the end of the run.</summary>
    protected override void DeadCallBack()
    {
        m_AniCtrl.SendEvent("Dead", false, true);
        mDeadSeq?.Kill();
        mDeadSeq = new Tween().Wait(1.5f).Call(() =>
        {
            var run = GameLogic.Hold.BattleData;
            if (run.GetMode() == GameMode.eMatchDefenceTime) Mvc.Send(MatchDefenceTime_me_dead);
            else if (run.GetCanReborn() && !run.HasLostFeat) WindowUI.ShowWindow(WindowID.WindowID_BattleReborn);
            else
            {
                Reborn_Dead();
                Reborn_DeadEnd();
            }
        });
    }

    public void DoReborn() { if (GameLogic.Hold.BattleData.GetCanReborn()) DoRebornInternal(); else Reborn_DeadEnd(); }

    /// <summary>Who has just fallen when his last arrow fells the boss has won all the same.</summary>
    public void RiseToWin() { if (GetIsDead() && mDeadSeq is { Running: true }) DoRebornInternal(); }

    public void DoRebornInternal()
    {
        mDeadSeq?.Kill();
        MatchDefenceTimeSocketCtrl.Send(MatchMessageType.eReborn, 0);
        GameLogic.Hold.BattleData.UseReborn();
        ShowFoot(true);
        GameLogic.Release.Game.JoyEnable(true);
        SoundManager.PlayWalk();
        m_EntityData.ChangeHP(null, m_EntityData.MaxHP);
        m_AniCtrl.Reborn();
        m_MoveCtrl.OnMoveEnd();
        m_AttackCtrl.Reset();
        ShowHP(true);
        SetCollider(true);
        GameLogic.SendBuff(this, this, 10003020, 1, 0, System.Array.Empty<float>());
        MakeRoom();
        m_AttackCtrl.ReLoadBullet = false;
        SetAbsorb(true);
    }

    /// <summary>He lay there when the game ended, and is asked again whether he rises.</summary>
    public void LieDown()
    {
        m_EntityData.CurrentHP = 0;
        m_EntityData.TellLife();
        Reborn_Dead();
        DeadCallBack();
        SetCollider(false);
    }

    /// <summary>Whoever stood over him steps back.</summary>
    void MakeRoom()
    {
        const float Room = 3;
        var map = GameLogic.Release.MapCreatorCtrl;
        foreach (var other in GameLogic.Release.Entity.GetEntities().ToArray())
        {
            Vector3 way = (other.position - position) with { Y = 0 };
            if (other.GetIsDead() || way.Length() >= Room) continue;
            way = way.Length() > .01f ? Vector3.Normalize(way) : Vector3.UnitZ;
            other.SetPosition(map.GetWorldPosition(map.GetNearestEmpty(map.GetRoomXY(position + way * (Room + .5f)))));
        }
    }

    /// <summary>The run ends as a loss.</summary>
    public void Reborn_DeadEnd()
    {
        var map = GameLogic.Release.MapCreatorCtrl;
        LocalSave.Instance.BattleIn_SetHaveBattle(false);
        LocalSave.Instance.Game_EndGame(false, GameLogic.Hold.BattleData.Memory.RoomID, map.mTransfer is { isInitMap: true });
        Reborn_DeadEndInternal();
        Debug.Log("Reborn_DeadEnd Reborn_DeadEnd");
        Mvc.Send(BATTLE_GAMEOVER);
        SetHeroFirstDead();
    }

    void Reborn_DeadEndInternal()
    {
        base.OnDeadBefore();
        GameLogic.Release.Game.RemoveJoy();
        GameLogic.Hold.BattleData.SetWin(false);
        if (m_HPSlider) m_HPSlider.DeInit();
        DeInitLogic();
        DeInitMesh(true);
    }

    static void SetHeroFirstDead() { if (LocalSave.Instance.GetLevel() > 3 && !LocalSave.Instance.GetHeroFirstDead()) LocalSave.Instance.SetHeroFirstDead(1); }
}
