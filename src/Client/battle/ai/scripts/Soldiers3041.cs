using System;
using System.Collections.Generic;
using Jix.Util;

// The behaviours of the soldiers 3041 to 3087.

/// <summary>Four red lines, along the walls or across; a second later four shots along them.</summary>
class AI3041 : AIBase
{
    static readonly float[] across = [40, 140, 220, 320], along = [0, 90, 180, 270];
    readonly List<BulletRedLineCtrl> mLines = new();
    float[] angles = along;

    protected override void OnInit() => Plan(Wait(2000), Do(Aim), Wait(1000), Do(Fire), Wait(2000));

    void Aim()
    {
        angles = MathJix.RandomBool() ? along : across;
        while (mLines.Count < 4 && m_Entity.PlayEffect(10007031) is { } o)
        {
            GameTools.SetParentNormal(o, m_Entity.m_Body.LeftBullet!.Transform);
            mLines.Add(o.GetComponent<BulletRedLineCtrl>()!);
        }
        for (int i = 0; i < mLines.Count; i++)
        {
            mLines[i].GameObject.Active = true;
            mLines[i].Transform.EulerAngles = new(0, angles[i], 0);
            mLines[i].UpdateLine(false, 0.5f);
            mLines[i].PlayLineWidth();
        }
    }

    void Fire()
    {
        foreach (var line in mLines) line.GameObject.Active = false;
        foreach (float angle in angles) m_Entity.Shoot(W, Muzzle, angle);
    }

    protected override void OnAIDeInit() { foreach (var line in mLines) if (line) line.GameObject.Destroy(); }
}

/// <summary>Wakes when the hero comes near, runs at him ever redder, and bursts.</summary>
class AI3043 : AIRemote
{
    GameObject? waringEffect, rushEffect;
    float left = 4;
    bool rushes;

    public AI3043() => (waringDis, attackDis) = (12, 8);

    protected override void OnInit()
    {
        if (HeroDistance > waringDis)
        {
            if (waringEffect) waringEffect!.Destroy();
            PlanAnew(MoveToRan());
            return;
        }
        if (!waringEffect) waringEffect = m_Entity.PlayEffect(10007046);
        PlanAnew(HeroDistance <= attackDis ? StartAttack() : MoveToPlayer());
    }

    protected override ActionBase? StartAttack() => rushes ? null : Seq(Wait(500), Do(Rush), Approach(0.5f));

    void Rush()
    {
        rushes = true;
        m_Entity.SprintWeaponID = W;
        m_Entity.m_Body.SetRedFade(left);
        if (!rushEffect) rushEffect = m_Entity.PlayEffect(3500030);
        m_Entity.m_EntityData.ExcuteAttributes("MoveSpeed%", 15000);
        m_Entity.mAniCtrlBase?.UpdateAnimationSpeed("Run", 0.8f);
    }

    protected override void OnUpdate(float delta)
    {
        base.OnUpdate(delta);
        if (rushes) left -= delta;
        if ((HeroDistance < 1 || left < 0) && IsAlive()) m_Entity.ChangeHP(m_Entity, -m_Entity.m_EntityData.CurrentHP);
    }

    protected override void OnDeadBefore() => LeaveArea(3500011);

    protected override void OnAIDeInit()
    {
        if (waringEffect) waringEffect!.Destroy();
        if (rushEffect) rushEffect!.Destroy();
    }
}

class AI3046 : AIRemote;
class AI3049 : AIBase { protected override void OnInit() => Plan(Wait(3000), Do(() => m_Entity.Ring(W, Muzzle, 10))); }

/// <summary>Fires every two seconds whatever else it does, even while it is stunned.</summary>
abstract class AIVolley : AIBase
{
    readonly ActionBasic action = new();
    protected abstract void Volley();
    protected Vector3 Middle => m_Entity.position + Vector3.UnitY;

    protected override void OnInitOnce()
    {
        action.Init(false);
        Next();
    }

    void Next() => action.AddActionWaitDelegate(2, () => { Volley(); Next(); });
    protected override void OnAIDeInit() => action.DeInit();
}

class AI3063 : AIVolley
{
    protected override void OnInit() => Plan(Wander(2000));

    protected override void Volley()
    {
        var target = GameLogic.FindTarget(m_Entity, false, null);
        if (!target) return;
        float a = Utils.getAngle(target!.position - m_Entity.position);
        m_Entity.Shoot(W, Middle, a - 15 + GameLogic.Random(-7f, 7f));
        m_Entity.Shoot(W, Middle, a + 15 + GameLogic.Random(-7f, 7f));
    }
}

class AI3064 : AIVolley
{
    protected override void OnInit() => Plan(Wander(1000));
    protected override void Volley() { for (int i = 0; i < 15; i++) m_Entity.Shoot(W, Muzzle, GameLogic.Random(0f, 360f)); }
}

class AI3067 : AIVolley
{
    protected override void OnInit() => Plan(Wander(GameLogic.Random(400, 800)));
    protected override void Volley() => m_Entity.Ring(W, Middle, 4, 45);
}

class AI3069 : AIBase { protected override void OnInit() => Plan(RoamAndCharge(), Attack(W)); }
class AI3070 : AI3069;
