using System;
using Jix.Util;

/// <summary>What makes an entity act: a list of steps that goes round. Scripts are found by their class name, "AI" and the character's number.</summary>
public abstract partial class AIBase : ActionBasic
{
    protected EntityBase m_Entity;

    /// <summary>Waits a moment before it begins.</summary>
    protected bool IsDelayTime = true;

    /// <summary>Goes on turning to its target while it attacks.</summary>
    protected bool IsCanRotate;

    /// <summary>Plans again after every round, so that its draws are made anew.</summary>
    protected bool bReRandom;

    /// <summary>Timed steps beside the plan; they end with the script.</summary>
    protected readonly SequencePool mSeqPool = new();
    ThunderContinueMgr.ThunderContinueReceive? thunder;
    EntityAttackBase? mEntityAttack;
    readonly ActionDelegate replan;
    float begin;

    protected AIBase() => replan = new() { action = ReRandomAI };

    public void SetEntity(EntityBase entity) => m_Entity = entity;
    public virtual void SetActionInfo(string info) { }

    // ---- what scripts fill in

    /// <summary>Once, before the first plan.</summary>
    protected virtual void OnInitOnce() { }

    /// <summary>Plans one round.</summary>
    protected virtual void OnInit() { }
    protected virtual void OnAIDeInit() { }

    /// <summary>Just before its entity dies.</summary>
    protected virtual void OnDeadBefore()
    {
        if (FallsIntoAttribute.Of(GetType()) is { } pieces) Divide(pieces.Monster, pieces.Count);
    }

    // ---- life

    protected sealed override void OnInit1()
    {
        float delay = GameLogic.Random(0.8f, 1);       // the curtain takes a third of it
        begin = Updater.AliveTime + (m_Entity.bDivide || m_Entity.bCall ? 0.3f : delay);
        OnInitOnce();
        PlanRound();
    }

    void PlanRound()
    {
        OnInit();
        if (bReRandom) AddAction(replan);
    }

    protected void ReRandomAI()
    {
        ActionClear();
        PlanRound();
    }

    protected override void OnUpdate(float delta)
    {
        if (!m_Entity || !m_Entity.GameObject.ActiveInHierarchy || m_Entity.GetIsDead()) return;
        // nobody begins behind the curtain; and where there is a boss, all let him be looked at
        if (GameLogic.Release.Game.RoomState == RoomState.Throughing) begin = MathF.Max(begin, Updater.AliveTime + (GameLogic.Hold.BattleData.GetBossHPPercent() > 0 ? 1.4f : .3f));
        m_Entity.Await(begin - Updater.AliveTime);
        if (IsDelayTime && Updater.AliveTime < begin || m_Entity.m_EntityData.IsDizzy() || actionList.Count == 0) return;
        if (actionList[actionIndex].IsEnd) Advance();       // from outside: a stun, a stop
        var action = actionList[actionIndex];
        action.Init();
        action.Update();
        if (!action.IsEnd) return;
        if (actionIndex < actionList.Count && actionList[actionIndex] == action) Advance();
        else action.Reset();        // it made a new plan, and stands in that one too
    }

    void Advance()
    {
        if (++actionIndex < actionList.Count) return;
        foreach (var action in actionList) action.Reset();
        actionIndex = 0;
    }

    public void DeadBefore() => OnDeadBefore();

    protected sealed override void OnDeInit()
    {
        RemoveAttack();
        if (actionList.Count > 0) actionList[actionIndex].ForceEnd();
        mSeqPool.Clear();
        thunder?.Deinit();
        OnAIDeInit();
    }

    /// <summary>Ends a movement at once; one inside a sequence goes on.</summary>
    public void RemoveMove()
    {
        if (actionList.Count > 0 && actionList[actionIndex] is AIMoveBase move) move.ForceEnd();
    }

    // ---- attacks

    void StartAttack(int id, bool turn, bool special)
    {
        RemoveMove();
        RemoveAttack();
        mEntityAttack = special ? Scripts.Create<EntityAttackBase>("EntityAttack" + id) : new EntityAttack();
        mEntityAttack?.Init(m_Entity, id, turn);
    }

    void RemoveAttack()
    {
        mEntityAttack?.UnInstall();
        mEntityAttack = null;
    }

    bool GetAttackEnd() => (mEntityAttack == null || mEntityAttack.GetIsEnd()) && !m_Entity.m_AttackCtrl.GetAttacking() && !m_Entity.m_AttackCtrl.GetWarning();
}
