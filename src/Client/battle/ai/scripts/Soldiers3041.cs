using System.Collections.Generic;
using Jix.Util;

// The behaviours of the soldiers 3041 to 3087.

/// <summary>Four red lines, across the room or the way that it is told, and four shots along them.</summary>
sealed class AimedCross(EntityBase entity)
{
    const int Line = 10007031;
    static readonly float[] across = [40, 140, 220, 320], along = [0, 90, 180, 270];
    readonly List<BulletRedLineCtrl> mLines = new();
    float[] angles = along;
    float turn;

    public void Aim(float at = 0)
    {
        (angles, turn) = MathJix.RandomBool() ? (along, at) : (across, 0);
        Vector3 muzzle = entity.m_Body.LeftBullet!.Transform.Position;
        while (mLines.Count < 4 && GameLogic.PlayEffect(Line, muzzle) is { } o) mLines.Add(o.GetComponent<BulletRedLineCtrl>()!);
        for (int i = 0; i < mLines.Count; i++)
        {
            mLines[i].GameObject.Active = true;
            mLines[i].Transform.Position = muzzle;
            mLines[i].Transform.EulerAngles = new(0, angles[i] + turn, 0);
            mLines[i].UpdateLine(false, 0.5f);
            mLines[i].PlayLineWidth();
        }
    }

    public void Fire(int weapon)
    {
        foreach (var line in mLines) line.GameObject.Active = false;
        foreach (float angle in angles) entity.Shoot(weapon, entity.m_Body.LeftBullet!.Transform.Position, angle + turn);
    }

    public void DeInit() { foreach (var line in mLines) if (line) line.GameObject.Destroy(); }
}

class AI3041 : AIBase
{
    AimedCross cross;

    protected override void OnInit()
    {
        cross = new(m_Entity);
        Plan(Wait(2000), Do(() => cross.Aim(AtHero(Muzzle))), Wait(1000), Do(() => cross.Fire(W)), Wait(2000));
    }

    protected override void OnAIDeInit() => cross.DeInit();
}

/// <summary>Wakes when the hero comes near, runs at him ever redder, and bursts.</summary>
class AI3043 : AIRemote
{
    GameObject? waringEffect, rushEffect;
    protected float left = 4;
    protected bool rushes;

    protected virtual int RushLook => ConstString.Effect.Rage;
    public AI3043() => (waringDis, attackDis) = (12, 8);

    protected override void OnInit()
    {
        if (HeroDistance > waringDis)
        {
            if (waringEffect) waringEffect.Destroy();
            PlanAnew(MoveToRan());
            return;
        }
        if (!waringEffect)
        {
            waringEffect = m_Entity.PlayEffect(10007046);
            GameLogic.Hold.Guide.Steams();
        }
        PlanAnew(HeroDistance <= attackDis ? StartAttack() : MoveToPlayer());
    }

    protected override ActionBase? StartAttack() => rushes ? null : Seq(Wait(500), Do(Rush), Approach(0.5f));

    protected void Rush()
    {
        m_Entity.SprintWeaponID = W;
        Redden();
        if (!rushEffect) rushEffect = m_Entity.PlayEffect(RushLook);
        Hurry(true);
    }

    protected void EndRush()
    {
        m_Entity.SprintWeaponID = 0;
        if (rushEffect) rushEffect.Destroy();
        Hurry(false);
    }

    void Hurry(bool on)
    {
        rushes = on;
        m_Entity.m_EntityData.ExcuteAttributes("MoveSpeed%", on ? 15000 : -15000);
        m_Entity.mAniCtrlBase?.UpdateAnimationSpeed("Run", on ? 0.8f : -0.8f);
    }

    protected virtual void Redden() => m_Entity.m_Body.SetRedFade(left);
    protected virtual void Check() { if (HeroDistance < 1 || left < 0) Die(); }

    protected override void OnUpdate(float delta)
    {
        base.OnUpdate(delta);
        if (rushes) left -= delta;
        Check();
    }

    protected override void OnDeadBefore() => LeaveArea(3500011);

    protected override void OnAIDeInit()
    {
        if (waringEffect) waringEffect.Destroy();
        if (rushEffect) rushEffect.Destroy();
    }
}

/// <summary>Strikes the hero from below.</summary>
class AI3044 : AIGroundBase
{
    protected override void OnInit() => PlanAnew(Burrow(5), TurnToHero(), WithTouch(W, LeapOnHero(O(0, 1222), 1, ConstString.Effect.Landing)),
        Wait(100, 500), Attack(W), Wait(3000, 3500));
}

class AI3042 : AI3034;
class AI3045 : AIGroundBase { protected override void OnInit() => Plan(BurrowToHero(2), Attack(W), Wait(500)); }
class AI3046 : AIRemote;
class AI3047 : AIBase { protected override void OnInit() => Plan(Wander(2000), Attack(W), Wait(1500)); }
class AI3048 : AIBase { protected override void OnInit() => Plan(Wait(500, 1000), Wander(2000), Attack(W), Wait(1500, 2000)); }
class AI3049 : AIBase { protected override void OnInit() => Plan(Wait(2000, 3000), Glow(), Do(() => m_Entity.Ring(W, Muzzle, 10, AtHero(Muzzle)))); }

class AI3050 : AIBase { protected override void OnInit() => Plan(Approach(6), Attack(W), Wait(500)); }

class AI3051 : AIBase
{
    protected override void OnInitOnce() { if (IsElite) m_Entity.AddSkill(1100014, 1, -1); }
    protected override void OnInit() => Plan(Times(4, CellStep), Wait(500), Special(W, false));
}

class AI3052 : AIBase
{
    protected int callid = 3002;
    protected override void OnInitOnce() => InitCallData(callid, 3, 1, 0, 5);
    protected override void OnInit() => PlanAnew(GameLogic.Random(0, 100) < 30 ? ThrowCall(callid, W, true) : null);
}

class AI3053 : AI3034;
class AI3054 : AIBase { protected override void OnInit() => Plan(Wander(2000), Attack(IsElite ? O(0, 1096) : W)); }

class AI3055 : AIBase
{
    protected override void OnInit() => Plan(Wander(1000), TurnToHero(), Approach(8, 5), Attack(O(0, 1214)), Wait(400), Wait(800, 1500),
        Approach(8, 3), TurnToHero(), Attack(O(1, 1234)), TurnToHero(), WithTouch(W, Attack(W)), WithTouch(O(2, 1241), Attack(O(2, 1241))), Wait(500, 1000));
    protected override void OnDeadBefore() => LeaveSoul(3130, 3128);
}

class AI3056 : AIBeeBase { protected override void OnInit() => Plan(Wander(600), Wait(1500, 2000), Attack(W), Wait(1500, 2000)); }
class AI3057() : AITowerCallBase(6000, 3107);
[FallsInto(2, 3059)] class AI3058 : AI3010;
[FallsInto(2, 3060)] class AI3059 : AI3060;

class AI3060 : AIBase
{
    const int Blown = 52121;
    protected override void OnInit() => Plan(Meanwhile(Bounce(seeks: 2), () => AsBoss(() => ShootAtHero(Blown))));
}

[FallsInto(3, 3062)] class AI3061 : AI3062;

class AI3062 : AIBase
{
    const int Pip = 50181;
    bool begun;

    protected override void OnInit()
    {
        if (m_Entity.InBossBar)
        {
            // what is left of their king leaves slow shots, as he did
            Plan(Meanwhile(Seq(CellStep(), Wait(300)), () => AsBoss(() => ShootAtHero(Pip))), Special(W, false));
            return;
        }
        PlanAnew(begun ? null : Wait(1000), Times(3, CellStep), Wait(500), Special(W, false));
        begun = true;
    }
}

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
        float a = Utils.getAngle(target.position - m_Entity.position);
        m_Entity.Shoot(W, Middle, a - 15 + GameLogic.Random(-7f, 7f));
        m_Entity.Shoot(W, Middle, a + 15 + GameLogic.Random(-7f, 7f));
    }
}

class AI3064 : AIVolley
{
    protected override void OnInit() => Plan(Wander(1000));
    /// <summary>They leave from all around it: born in one place, all would hit whoever stands there.</summary>
    protected override void Volley()
    {
        for (int i = 0; i < 15; i++)
        {
            float way = i == 0 ? AtHero(Muzzle) : GameLogic.Random(0f, 360f);
            m_Entity.Shoot(W, Muzzle + Utils.GetDirection(way), way);
        }
    }
}

class AI3065 : AIBase { protected override void OnInit() => Plan(Wander(1000), IsElite ? OneOf((10, Attack(W)), (10, Attack(1101))) : Attack(W)); }

class AI3066 : AIBase
{
    protected override void OnInit()
    {
        if (!GameLogic.Hold.Guide.GetNeedGuide()) Plan(Wait(300, 600), Seq(Wait(300, 600), Attack(W), Wait(100, 500)).If(HasTarget));
    }
}

class AI3067 : AIVolley
{
    protected override void OnInit() => Plan(Wander(GameLogic.Random(400, 800)));
    int volleys;
    /// <summary>A plus, and a cross with one arm at the hero, in turn: no place is safe for ever.</summary>
    protected override void Volley() => m_Entity.Ring(W, Middle, 4, ++volleys % 2 == 0 ? 0 : AtHero(Middle));
}

class AI3068 : AIBase { protected override void OnInit() => Plan(Wait(800, 1600), LeapToHero(8), Wait(600, 1000), Wander(2000), Attack(W)); }
class AI3069 : AIBase { protected override void OnInit() => Plan(RoamAndCharge(), Attack(W)); }
class AI3070 : AI3069;

class AI3071 : AIBase
{
    protected override void OnInit() => Plan(OneOf((20, Seq(HopOnHero(8), Wait(300, 600))), (10, Seq(Attack(W), Wait(300, 600)))).If(IsAlive));
}

/// <summary>An elite does not aim: it fires all around, thirty degrees further on each time.</summary>
class AI3072 : AIBase
{
    float angle;

    protected override void OnInit() => Plan((IsElite
        ? Seq(Wait(200, 400), Wait(100, 300), Do(Step), AttackAhead(W), Wait(100, 200))
        : Seq(Wait(300, 600), Wait(300, 600), Attack(W), Wait(100, 500))).If(HasTarget));

    void Step()
    {
        m_Entity.m_AttackCtrl.SetRotate(angle);
        angle = (angle + 30) % 360;
    }
}

[FallsInto(2, 3074)]
class AI3073 : AI3019
{
    internal const int Feather = 52221;
    protected override void OnInit()
    {
        base.OnInit();
        Plan(Do(() => AsBoss(() => SwarmFrom(m_Entity.position, Feather, 1, 0))));
    }
}

class AI3074 : AI3002
{
    protected override void OnInit()
    {
        base.OnInit();
        Plan(Do(() => AsBoss(() => SwarmFrom(m_Entity.position, AI3073.Feather, 1, 0))));
    }
}

/// <summary>Catches its breath now and then: who is chased by five of them would never come to shooting.</summary>
class AI3075 : AIBase { protected override void OnInit() => Plan(RunAtTarget(2000, 2800), Wait(600, 900)); }

class AI3076 : AIBase
{
    protected override void OnInit() => Plan(RamSowing(1000, 0.86f, seeks: .5f), Wait(800));
    protected override void OnDeadBefore() { if (IsElite) Divide(3006, 2); }
}

class AI3077 : AI3006 { protected override float Near => 2.5f; }
class AI3078 : AI3077;
class AI3079 : AI3001 { protected override void OnInitOnce() => m_Entity.AddSkill(1100014, 1, -1); }
class AI3080 : AI3002 { protected override float Seeks => .8f; }
class AI3081 : AIBase { protected override void OnInit() => Plan(Seq(Attack(W), Wait(1000, 1500), MarchToHero(500, 1500), Wait(200, 400)).If(IsAlive)); }
class AI3082 : AIBase { protected override void OnInit() => Plan(Wander(1500), Wait(600, 800), Attack(W), Wait(500), Wait(300)); }
class AI3083 : AI3081;
class AI3084 : AIBase { protected override void OnInit() => Plan(Wait(800, 1600), Jump(4, 9, 0.5f), Wait(600, 1000)); }

class AI3085 : AIBase
{
    protected override void OnInitOnce()
    {
        if (!IsElite) return;
        m_Entity.m_EntityData.ExcuteAttributes("MoveSpeed%", 10000);
        m_Entity.mAniCtrlBase?.UpdateAnimationSpeed("Run", 0.5f);
    }

    protected override void OnInit() => Plan((IsElite
        ? Seq(OneOf((10, Faster(-0.5f, -0.2f, Attack(O(0, 1091)))), (10, Attack(W))), Wait(200, 400), MarchToHero(250, 750), Wait(200, 400))
        : Seq(Attack(W), Wait(1000, 1500), MarchToHero(500, 1500), Wait(200, 400))).If(IsAlive));
}

class AI3086 : AI3082;
class AI3087 : AIBase { protected override void OnInit() => Plan(RunAtTarget(1800, 2500), Attack(W)); }
