using System;
using System.Collections.Generic;
using Jix.Util;

/// <summary>Dashes forward while it winds up; meanwhile the owner's touch is as strong as another weapon.</summary>
public class WeaponSprintBase(int touch = 0, float far = 2, float delay = 0.4f, float time = 0.1f) : WeaponBase
{
    /// <summary>How far; when, from the start of the wind-up; and how long it takes.</summary>
    protected float distance = far, delaytime = delay, updatetime = time;
    protected int SprintWeaponID = touch;
    /// <summary>From so far on the floor shows the way before.</summary>
    const float Long = 4;
    readonly BulletRedLineCtrls lane = new();
    readonly List<BulletBase> thrown = new();
    float starttime, percentbefore;
    Vector3 way;
    bool bStart, off;

    /// <summary>Stones don't stop it.</summary>
    protected virtual bool Leaps => false;
    protected virtual void OnUpdateMove(float currentdis) { }
    /// <summary>Each step, with its share of the whole from 0 to 1.</summary>
    protected virtual void OnProgress(float percent) { }

    protected override void OnInstall()
    {
        Updater.AddUpdate("WeaponSprintBase", OnUpdate);
        OnAttackStartStartAction = OnAttackStartStart;
        OnAttackStartEndAction = End;
        if (distance < Long || GameLogic.GetTeam(m_Entity) == 1) return;
        float crouch = string.IsNullOrEmpty(m_Data?.WarningString) ? 0 : m_Entity.m_AniCtrl.GetAnimationTime("yujing");
        delaytime = MathF.Max(delaytime, BulletRedLineCtrls.Sign - crouch);
        WindUp(delaytime + updatetime);
        lane.Init(m_Entity, distance, crouch + delaytime, Leaps);
    }

    /// <summary>Also ends a dash that was cut short.</summary>
    protected override void OnUnInstall()
    {
        Updater.RemoveUpdate("WeaponSprintBase", OnUpdate);
        OnAttackStartStartAction = OnAttackStartEndAction = null;
        lane.Deinit();
        if (m_Entity) End();
    }

    void OnAttackStartStart()
    {
        (bStart, off) = (true, false);
        percentbefore = 0;
        starttime = Updater.AliveTime + delaytime;
        way = Utils.GetDirection(Facing);
        way *= Reach(way);
        if (SprintWeaponID != 0) m_Entity.SprintWeaponID = SprintWeaponID;
    }

    /// <summary>A boss passes the hero by, or comes down at his side: where it would hide him it stops before.</summary>
    float Reach(Vector3 ahead)
    {
        if (!m_Entity.InBossBar || !GameLogic.Self) return distance;
        var from = m_Entity.position;
        if (!m_Entity.HidesFrom(GameLogic.Release.MapCreatorCtrl.KeepInside(from + ahead * distance))) return distance;
        return MathJix.Clamp(Vector3.Dot(GameLogic.Self!.position - from, ahead) - m_Entity.GetCollidersSize() * m_Entity.Transform.LocalScale.X, 0, distance);
    }

    void OnUpdate(float delta)
    {
        if (bStart && m_Entity && m_Entity.m_EntityData.IsDizzy()) End();
        if (!bStart || !m_Entity || Updater.AliveTime < starttime) return;
        if (!off)
        {
            off = true;
            lane.Follow();
            if (m_Entity.DashEnd is { } end) way *= MathJix.Clamp(Vector3.Dot(end - m_Entity.position, way) / MathF.Max(way.LengthSquared(), .01f), 0, 1);
            if (Leaps) m_Entity.SetObstacleCollider(false);
        }
        float percent = MathJix.Clamp01((Updater.AliveTime - starttime) / updatetime);
        Vector3 step = way * (percent - percentbefore);
        m_Entity.SetPositionBy(step);
        OnUpdateMove(step.Length());
        OnProgress(percent);
        percentbefore = percent;
        if (percent == 1) Land();
    }

    /// <summary>A leap may have carried it over a stone or into water.</summary>
    void Land()
    {
        bStart = false;
        lane.Deinit();
        if (Leaps) m_Entity.SetObstacleCollider(true);
        if (!m_Entity.GetFlying()) m_Entity.SetPosition(GameLogic.Release.MapCreatorCtrl.OnFloor(m_Entity.position));
    }

    protected override void OnBulletCreate(BulletBase bullet) => thrown.Add(bullet);

    /// <summary>What it throws as it lands passes whom it has just run into: one dash is one blow. So it does when a boss has stopped right before the hero, who could not step aside.</summary>
    protected override void OnAttack()
    {
        const float Before = 3.5f;
        thrown.Clear();
        base.OnAttack();
        var spared = (m_Entity as EntityMonsterBase)?.Touched;
        if (!spared && m_Entity.InBossBar && GameLogic.Self && Vector3.Distance(GameLogic.Self.position, m_Entity.position) < Before) spared = GameLogic.Self;
        if (spared) foreach (BulletBase bullet in thrown) bullet.AddCantHit(spared);
    }

    protected virtual void End()
    {
        if (bStart) Land();
        if (SprintWeaponID != 0) m_Entity.SprintWeaponID = 0;
    }
}

/// <summary>Throws one bullet; where that lands, a helper stands.</summary>
public class WeaponCallBase : WeaponBase
{
    protected override void OnAttack()
    {
        BulletBase bullet = Shot(0);
        bullet.SetTarget(null);
        if (bullet is BulletCallBase call) call.SetEndPos(m_Entity.CallEndPos);
    }
}
