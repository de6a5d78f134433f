// The behaviours of the soldiers 3001 to 3040: what one round of each holds.

class AI3001 : AIBase
{
    protected override void OnInit() => Plan(Choose(() => TargetDistance is > 0.5f and < float.MaxValue,
        Seq(IsElite ? OneOf((10, BackAndDash()), (10, BackAndDashFiring())) : BackAndDash(), RunAtTarget(1800, 2500)),
        Seq(Wait(300, 600), Wander(800, 1000))));
}

class AI3002 : AIBase
{
    protected virtual float Seeks => .5f;
    protected override void OnInit() => Plan(Wait(500, 800), Choose(IsLast, Wait(900, 1200)), Dash(Seeks));
}

class AI3003 : AIBase { protected override void OnInit() => Plan(Wait(600, 1000), IsElite ? null : Wait(300, 700), Attack(W), IsElite ? Wait(200, 400) : Wait(400, 600)); }

class AI3004 : AIBase
{
    protected override void OnInit()
    {
        if (!GameLogic.Hold.Guide.GetFlowerAttack()) return;       // it only stands there for who is still learning
        if (IsElite) Plan(Wait(200, 400), Attack(W), Wait(100, 300));
        else Plan(Wait(300, 600), Wait(300, 600), Attack(W), Wait(100, 500));
    }
}

class AI3005 : AIMoveTo
{
    public AI3005() => (attackDis, moveDis) = (5, 10);
    protected override ActionBase? StartAttack() => Seq(TurnToHero(), Do(Warn), Attack(W), Wander(1500));
    protected override ActionBase RanMoveToTarget() => Seq(Attack(O(0, 1207)), Wait(100, 400));

    void Warn() => GameLogic.MarkLanding(m_Entity.position, .5f);
}

class AI3006 : AIBase
{
    protected virtual float Near => 4;
    protected override void OnInit() => Plan(OneOf(
        (15, IsElite ? Ram(400, ConstString.Effect.RushHit) : Seq(Approach(Near, 3), Wait(200))),
        (15, Seq(Attack(W), Wait(400, 600)).If(HasTarget))).If(IsAlive));
}

class AI3007 : AIBase { protected override void OnInit() => Plan(Wander(2000), Attack(W), Wait(500, 1000), Wait(400)); }

class AI3008 : AIBase
{
    const int Bee = 52171;
    protected override void OnInitOnce() => InitCallData(3002, 5, 1, 1, 2);
    protected override void OnInit() => PlanAnew(m_Entity.InBossBar ? Meanwhile(Wait(1600), () => AsBoss(() => SwarmFrom(m_Entity.position, Bee, 5, .9f)))
        : GameLogic.Random(0, 100) < 50 ? ThrowCall(3002, W, false) : null);
}

class AI3009 : AIBase
{
    protected override void OnInit() => Plan(Wait(800, 1600), LeapToHero(8), Wait(600, 1000), Wander(1000),
        TurnToHero(), Attack(W), TurnToHero(), Attack(O(0, 1239)), Wait(1000, 1600));
}

class AI3010 : AIBase { protected override void OnInit() => Plan(Bounce(seeks: 2)); }
class AI3011 : AIBase { protected override void OnInit() => Plan(ChaseHero()); }

class AI3012 : AIBase
{
    protected override void OnInit() => Plan(Wait(800, 1600), LeapToHero(4), Wait(600, 1000), Wander(1000, 3000), Faster(-.45f, 0, Attack(W)));
    protected override void OnDeadBefore() => LeaveArea(3500024);
}

/// <summary>Strengthens its friends nearby just before its shot.</summary>
class AI3013 : AIBase
{
    public AI3013() => IsCanRotate = true;
    protected override void OnInit() => Plan(Wait(600, 1000), Wander(800, 2000), Wait(500, 700), Do(() => new Tween().Wait(0.82f).Call(Strengthen)), Attack(W));

    void Strengthen()
    {
        if (!IsAlive()) return;
        foreach (var friend in GameLogic.Release.Entity.GetRoundSelfEntities(m_Entity, 6, true))
            if (friend != Hero) GameLogic.SendBuff(friend, m_Entity, 4004, 1, 0);
    }
}

class AI3014 : AIBase
{
    protected override void OnInit() => Plan(Seq(Wait(1100), ChaseHero(600, 1500), Times(IsElite ? 3 : 1, () => Seq(RushAtHero(400), Wait(400)))));
}

class AI3015 : AIBase
{
    protected override void OnInit() => Plan(OneOf(
        (10, Seq(HopToHero(), Wait(300, 600))),
        (IsElite ? 15 : 20, Seq(Attack(W), Wait(600, 1000))),
        (IsElite ? 5 : 0, Seq(Attack(O(0, 5062)), Wait(1350)))).If(IsAlive));
}

class AI3016 : AIBase;
class AI3017 : AIBase { protected override void OnInit() => Plan(Seq(Special(W), Wait(1000, 1500), EndAttack(), MarchToHero(500, 1500), Wait(200, 400)).If(IsAlive)); }

/// <summary>Spins all the time.</summary>
class AI3018 : AIBase
{
    protected override void OnInit() => Plan(Approach(5, 4), Attack(W), Wait(1000, 1500), Wait(1500, 2500));

    protected override void OnUpdate(float delta)
    {
        base.OnUpdate(delta);
        m_Entity.Transform.EulerAngles += Vector3.UnitY * 0.6f;
    }
}

class AI3019 : AIMoveTo
{
    protected override ActionBase? StartAttack() => Seq(TurnToHero(), Attack(O(0, 1225)), Wait(800, 1200), Wander(800));
}

[FallsInto(2, 3011)] class AI3020 : AI3011;
class AI3021 : AIBase { protected override void OnInit() => Plan(Wander(2000), Attack(W), Wait(600, 1000)); }
class AI3022 : AIBase { protected override void OnInit() => Plan(OneOf((10, Seq(Wait(500, 1000), FallOnHero(30, 6), Wait(400, 800))), (30, Wander(800))).If(IsAlive)); }

class AI3023 : AIBase
{
    protected override void OnInit() => Plan(Seq(Wait(1100), ChaseHero(600, 1000), Times(IsElite ? 3 : 1, () => Seq(TurnToHero(), DashAhead(600, 5), Wait(400)))));
}

class AI3024 : AIBase
{
    protected override void OnInit() => Plan(OneOf(
        (10, Seq(HopToHero(), Wait(800, 1300))),
        (IsElite ? 15 : 20, Seq(Attack(W), Wait(450, 850))),
        (IsElite ? 5 : 0, Seq(Attack(O(0, 5062)), Wait(1000)))).If(IsAlive));
}

class AI3025 : AIMoveTo
{
    public AI3025() => moveDis = 11;
    protected override ActionBase? StartAttack() => Seq(TurnToHero(), Attack(W), Attack(O(0, 1220)), Wait(600, 1000));
    protected override ActionBase RanMoveToTarget() => Seq(Attack(O(1, 1240)), Wait(100, 400));
    protected override void OnDeadBefore() => LeaveSoul(3123, 3125);
}

class AI3026 : AIRemote
{
    protected override void OnInitOnce() => m_Entity.PlayEffect(3500017);
    protected virtual ActionBase Rest() => Wait(500, 1000);
    protected override ActionBase? StartAttack() => Seq(Special(W), Rest(), EndAttack()).If(IsAlive);
    protected override void OnDeadBefore() => LeaveSoul(3124, 3126);
}

class AI3027 : AIBase { protected override void OnInit() => Plan(Wander(1000), Wait(600, 800), Approach(7), Attack(W), Attack(O(0, 1212)), Wait(600, 800)); }
class AI3028 : AIGroundBase { protected override void OnInit() => PlanAnew(Burrow(5), Wait(1000), Approach(10), Attack(W), Wait(2000)); }
class AI3029 : AIGroundBase { protected override void OnInit() => Plan(BurrowToHero(2), Attack(W), Wait(300, 600)); }
class AI3030 : AIBase { protected override void OnInit() => Plan(Approach(6), Attack(W), Wait(1000)); }

class AI3031 : AIBase
{
    protected override void OnInit() => Plan(Wander(2000), IsElite
        ? OneOf((10, Seq(Attack(W), Wait(1000))), (10, Seq(Attack(1100), Wait(1000))))
        : Seq(Attack(W), Wait(1500)));
}

class AI3032 : AIBase { protected override void OnInit() => Plan(Wander(2000), Wait(100), Attack(IsElite ? O(0, 1096) : W), Wait(400)); }
class AI3033 : AIBeeBase { protected override void OnInit() => Plan(Wait(1600, 2000), Wander(1000), TurnToHero(), Attack(W), Wait(2000, 2500)); }
class AI3034 : AIBase { protected override void OnInit() => Plan(Wander(2000), Attack(W)); }
class AI3035 : AIBase { protected override void OnInit() => Plan(MarchToHero(500, 1500), Attack(W), Wait(500)); }
class AI3036 : AI3034;
class AI3037 : AIBase { protected override void OnInit() => Plan(OneOf((30, Seq(Wander(600), Wait(400))), (10, Seq(Attack(W), Wait(400, 600)))).If(IsAlive)); }
class AI3038 : AIBase { protected override void OnInit() => Plan(Approach(4), Wait(400), Attack(W), Wait(100)); }

class AI3039 : AI3027
{
    protected override void OnInit()
    {
        base.OnInit();
        Plan(Do(() => GameLogic.SendBuff(m_Entity, 4002, 1, 0)));
    }

    protected override void OnDeadBefore() => LeaveSoul(3129, 3127);
}

class AI3040 : AI3034;
