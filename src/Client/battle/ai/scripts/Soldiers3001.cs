// The behaviours of the soldiers 3001 to 3040, each what one round of it holds.

class AI3001 : AIBase
{
    bool Far() => TargetDistance is > 0.5f and < float.MaxValue;
    protected override void OnInit() => Plan(Choose(Far,
        Seq(IsElite ? OneOf((10, BackAndDash()), (10, BackAndDashFiring())) : BackAndDash(), RunAtTarget(1800, 2500)),
        Seq(Wait(300, 600), Wander(800, 1000))));
}

class AI3002 : AIBase { protected override void OnInit() => Plan(Wait(500, 800), Dash()); }

class AI3003 : AIBase { protected override void OnInit() => Plan(Wait(600, 1000), IsElite ? null : Wait(300, 700), Attack(W), IsElite ? Wait(200, 400) : Wait(400, 600)); }
class AI3007 : AIBase { protected override void OnInit() => Plan(Wander(2000), Attack(W), Wait(500, 1000), Wait(400)); }

class AI3008 : AIBase
{
    protected override void OnInitOnce() => InitCallData(3002, 5, 1, 1, 2);
    protected override void OnInit() => PlanAnew(GameLogic.Random(0, 100) < 50 ? ThrowCall(3002, W, false) : null);
}

class AI3010 : AIBase { protected override void OnInit() => Plan(Bounce()); }
class AI3011 : AIBase { protected override void OnInit() => Plan(ChaseHero()); }

class AI3012 : AIBase
{
    protected override void OnInit() => Plan(Wait(800, 1600), LeapToHero(4, 0, 3500025), Wait(600, 1000), Wander(2000), Attack(W));
    protected override void OnDeadBefore() => LeaveArea(3500024);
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

class AI3020 : AI3011 { protected override void OnDeadBefore() => Divide(3011, 2); }
class AI3022 : AIBase { protected override void OnInit() => Plan(OneOf((10, Seq(Wait(500, 1000), FallOnHero(30, 6), Wait(400, 800))), (30, Wander(800))).If(IsAlive)); }

class AI3024 : AIBase
{
    protected override void OnInit() => Plan(OneOf(
        (10, Seq(HopToHero(), Wait(800, 1300))),
        (IsElite ? 15 : 20, Seq(Attack(W), Wait(450, 850))),
        (IsElite ? 5 : 0, Seq(Attack(O(0, 5062)), Wait(1000)))).If(IsAlive));
}

class AI3028 : AIGroundBase { protected override void OnInit() => PlanAnew(Burrow(5), Wait(1000), Approach(10), Attack(W), Wait(2000)); }
class AI3029 : AIGroundBase { protected override void OnInit() => Plan(BurrowToHero(2), Attack(W), Wait(300, 600)); }
class AI3030 : AIBase { protected override void OnInit() => Plan(Approach(6), Attack(W), Wait(1000)); }
class AI3032 : AIBase { protected override void OnInit() => Plan(Wander(2000), Wait(100), Attack(IsElite ? O(0, 1096) : W), Wait(400)); }
class AI3035 : AIBase { protected override void OnInit() => Plan(MarchToHero(500, 1500), Attack(W), Wait(500)); }
