using System;
using TableTool;

public partial class EntityBase
{
    const int Dead_PlayCount = 20;
    int DeadEffectId = 2100006, Dead_CurrentCount;
    bool Dead_bPlay, logicEnded, meshGone;

    /// <summary>The removal that waits for the death clip.</summary>
    protected Tween? mDeadSeq;

    // ---- hit points and bullets

    /// <summary>The guarded change: nothing reaches the dead, and no damage the hero while damage is paused.</summary>
    public void ChangeHP(EntityBase? entity, long HP, HitBulletStruct? hit_bulletdata = null)
    {
        if (HP <= 0 && GameLogic.PausedDmg && this == GameLogic.Self || GetIsDead()) return;
        ChangeHPMust(entity, HP, hit_bulletdata);
        if (HP < 0) UpdateHittedTime();
    }

    public void ChangeHPMust(EntityBase? entity, long HP, HitBulletStruct? hit_bulletdata = null)
    {
        long applied = m_EntityData.ChangeHP(entity, m_EntityData.ChangeHPRecover(HP));
        if (InBossBar) GameLogic.Hold.BattleData.BossChangeHP(applied);
        OnChangeHP(entity, applied);
        if (GetIsDead()) DeadCallBack();
        if (entity) entity.OnHitAction?.Invoke(this, HittedDirection, hit_bulletdata);
        if (!GetIsDead()) return;
        PlaySound(m_Data.DeadSoundID);
        SetCollider(false);
        if (entity) entity.m_EntityData?.ExcuteKillAdd();
    }

    public void BulletNumFill() => m_EntityData.BulletNumFill();

    public long ChangeBulletNum(EntityBase? entity, long bullet, HitBulletStruct? hit_bulletdata = null)
    {
        if (GetIsDead()) return 0;
        long applied = m_EntityData.ChangeBulletNum(entity, bullet);
        OnChangeBullet(entity, applied);
        return applied;
    }

    public bool GetIsDead() => m_EntityData == null || m_EntityData.CurrentHP < 1;

    /// <summary>Alive, and not being taken out of its room.</summary>
    public bool Acts => !logicEnded && !GetIsDead();

    // ---- death

    public void DeadBefore() => OnDeadBefore();

    /// <summary>What happens in the frame in which the hit points reach 0: the logic ends at once, the body follows after most of its death clip.</summary>
    protected virtual void DeadCallBack()
    {
        if (m_HPSlider) m_HPSlider.DeInit();
        m_MoveCtrl?.ResetRigidBody();
        m_AniCtrl.SendEvent("Dead", false, true);
        GameLogic.Release.Mode.RoomGenerate?.MonsterDead(this);
        DeInitLogic();
        m_AniCtrl.DeadDown();
        float t = m_AniCtrl.GetAnimationTime("Dead");
        ShowLastMonsterDead(t);
        mDeadSeq = new Tween().Wait(t * 0.8f).Call(() => DeInitMesh(true));
    }

    public bool IsLastMonster() =>
        GameLogic.Release.Entity.GetActiveEntityCount() == 0 && LocalModelManager.Instance.Level_monsterMain.GetRanCount() == 0;

    /// <summary>The last kill of a room in slow motion; then its door action.</summary>
    public void ShowLastMonsterDead(float animationTime)
    {
        if (!IsLastMonster()) return;
        float time = MathF.Max(animationTime, 1);
        TimeController.Instance.ChangeTimeScale(time, 0.1f, 1);
        new Tween().Wait(time).Call(() => GameLogic.Release.Mode.RoomGenerate?.OnCreateEventOnCall?.Invoke()).Real();
    }

    public void SetDeadEffect(int effectid) => DeadEffectId = effectid;

    void PlayDeadEffect()
    {
        var good = GameLogic.PlayEffect(DeadEffectId, m_Body.DeadNode.Position, null, true)?.GetComponentInChildren<SkillAloneAttrGoodBase>();
        good?.Init(this, 1, 0, new object[] { 1 });
        good?.SetDefaultWeapon();
    }

    public void StartDeadOffSet() => Dead_bPlay = true;

    void UpdateDead()
    {
        if (!Dead_bPlay) return;
        Dead_bPlay = ++Dead_CurrentCount < Dead_PlayCount;
        SetPositionBy(HittedDirection * ((Dead_PlayCount - Dead_CurrentCount) * 0.02f));
    }

    // ---- removal

    /// <summary>Removes the entity alive: logic, model and object.</summary>
    public void DeInit()
    {
        DeInitLogic();
        DeInitMesh(false);
        OnDeInit();
    }

    /// <summary>Ends everything that acts, and leaves the model standing.</summary>
    public void DeInitLogic()
    {
        if (logicEnded) return;
        logicEnded = true;
        Event_DeInit?.Invoke();
        if (arrow) arrow.Destroy();
        GameLogic.Release.Entity.RemoveLogic(this);
        m_AttackCtrl?.DeInit();
        m_MoveCtrl?.DeInit();
        if (m_HitEdit) m_HitEdit.DeInit();
        mAction.DeInit();
        if (m_Body) m_Body.DeInit();
        if (m_HPSlider) m_HPSlider.DeInit();
        m_Weapon?.UnInstall();
        m_Weapon = null;
        m_EntityData?.DeInit();
        m_MoveCtrl?.ResetRigidBody();
        StopRotating();
        SetCollider(false);
        RemoveAllConnect();
        RemoveColliders();
        RemoveControllers();
        UnInstallAllSkills(false);
        RemoveDivideUpdate();
        OnDeInitLogic();
    }

    public void StopMove() => DeInitLogic();

    public void DeInitMesh(bool showeffect)
    {
        if (!this || meshGone) return;
        meshGone = true;
        if (showeffect && m_Body) PlayDeadEffect();
        if (IsOnLineEntity) RanPlayGet();
        m_AniCtrl?.DeInit();
        mDeadSeq?.Kill();
        mDeadSeq = null;
        if (m_Body) m_Body.CacheEffect();
        if (child && m_Data != null) GameLogic.EntityCache(child, m_Data.Cache);
        child = null;
        GameObject.Destroy();
    }

    void RanPlayGet() => Mvc.Send(OnLine_RanPlayGet, position);
}
