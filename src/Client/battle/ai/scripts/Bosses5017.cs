using Jix.Util;

// The behaviours of the bosses 5017 to 5034.

/// <summary>Pecks beside the hero as he struts.</summary>
class AI5017 : AIBase
{
    static readonly int[] attackids = [5035, 5125, 5126];
    protected override void OnInit() => PlanAnew(Meanwhile(Walk(3), () => m_Entity.Shoot(5126, BesideHero(), 0)), GameLogic.Random(0, 3) is var k ? Attack(O(k, attackids[k])) : null);
}

[FallsInto(2, 3061)]
class AI5018 : AIBase
{
    const int Pip = 50181;
    /// <summary>Wherever he comes to lie he leaves three slow shots. From a hero right beside him they fly away.</summary>
    ActionBase Roll() => Seq(CellStep(), Do(() =>
    {
        if (!Hero) return;
        float way = ToHero(m_Entity.position) + (HeroDistance < 2 ? 180 : 0);
        for (int side = -30; side <= 30; side += 30) ShootFrom(m_Entity.position, Pip, way + side);
    }));
    protected override void OnInit() => Plan(Times(3, Roll), Special(W, false));
}

/// <summary>It drips beside the hero on its long ways.</summary>
class AI5019 : AIBase
{
    protected const int Drip = 52181;
    protected override void OnInit() => PlanAnew(Meanwhile(WalkFar(8), () => Drop(Drip, AroundHero())),
        GameLogic.Random(0, 100) >= 50 ? Seq(Attack(W), Wait(300)) : RainShots(GameLogic.Random(2, 5), O(0, 5039)));
}

class AI5020 : AIBase
{
    readonly WeightRandomCount weight = new(2, 4);
    ActionBase Turns(bool may) => Do(() => m_Entity.m_AttackCtrl.SetCanRotate(may));
    protected override void OnInit() => PlanAnew(weight.GetRandom() switch
    {
        0 => Faster(0, -0.86f, Attack(O(1, 5044))),
        1 => Seq(Attack(W), Turns(false), AttackAhead(O(0, 5042)), AttackAhead(W), Turns(true), Wait(500)),
        2 => Seq(LeapToHero(2, 5043, 0), Wait(200)),
        _ => Seq(Faster(-0.55f, -0.5f, Attack(O(2, 5045))), Wait(200))
    });
}

class AI5021 : AIBase
{
    readonly WeightRandomCount weight = new(1, 4);
    int randomcount;

    protected override void OnInit()
    {
        int pick = weight.GetRandom();
        if (++randomcount <= 2 && pick == 3) pick = weight.GetRandom();     // not at once
        PlanAnew(randomcount == 1 ? Wait(400) : null, pick switch
        {
            0 => Attack(O(2, 5049)),
            1 => Attack(W),
            2 => Fusillade(),
            _ => Claw(3500029)
        }, RunFiring(GameLogic.Random(1500, 2500)));
    }
}

class AI5022 : AIBase
{
    protected override void OnInit() => PlanAnew(Meanwhile(Times(GameLogic.Random(0, 3), () => Wander(GameLogic.Random(500, 1000))), () => ShootAtHero(O(0, 5052))),
        GameLogic.Random(0, 2) == 0 ? Faster(0, -0.6f, Attack(O(0, 5052))) : Attack(W));
}

class AI5023 : AIBase
{
    readonly WeightRandomCount mWeightRandom = new(2, 3);
    protected override void OnInit() => PlanAnew(mWeightRandom.GetRandom() switch
    {
        0 => Faster(0, -0.6f, AttackAhead(W)),
        1 => AttackAhead(O(0, 5055)),
        _ => Faster(0, -0.4f, AttackAhead(O(1, 5056)))
    }, Wait(1000, 2000));
}

class AI5024 : AIBase { protected override void OnInit() => PlanAnew(Times(GameLogic.Random(2, 4), () => Seq(Attack(O(0, 5058)), Wait(400)))); }

class AI5025 : AIBase
{
    protected override void OnInitOnce() => InitCallData(3005, 2, 1, 2, 8, true);
    protected override void OnInit() => PlanAnew(GameLogic.Random(0, 100) < 90 && GetCanCall(3005)
        ? Seq(ThrowCall(3005, W, false), Attack(O(0, 5060)))
        : Seq(Attack(O(0, 5060)), Wait(300, 500)), Wander(300, 600));
}

class AI5026 : AIBase
{
    protected override void OnInit() => Plan(Choose(() => TargetDistance is > 0.5f and < float.MaxValue,
        Seq(Whirl(), Meanwhile(RunAtTarget(1200, 1800), () => ShootAtHero(52021))), Seq(Wait(300, 600), Wander(800, 1000))));
}

[FallsInto(6, 3073)] class AI5027 : AIBase { protected override void OnInit() => Plan(Wait(200, 400), Dash()); }

/// <summary>In reach it dashes past the hero, or pounces on him.</summary>
class AI5028 : AINear
{
    readonly WeightRandomCount picks = new(2, 2);
    public AI5028() => attackDis = 8;
    protected override ActionBase StartAttack() => picks.GetRandom() == 0
        ? Seq(WithTouch(W, Seq(ChaseHero(600, 800), TurnToHero(), DashAhead(600, 4))), Wait(500))
        : Seq(WithTouch(W, Pounce()), Wait(1000));
}

class AI5029 : AIBase
{
    readonly WeightRandomCount mWeight = new(1);
    protected override void OnInitOnce() { mWeight.Add(1, 10); mWeight.Add(2, 15); mWeight.Add(3, 10); }
    protected override void OnInit() => PlanAnew(mWeight.GetRandom() switch
    {
        1 => Seq(Attack(W), Wait(300, 600)),
        2 => Seq(Attack(O(1, 5078)), Wait(300, 600)),
        _ => Seq(Shout(), Wait(500), Do(FromBelow), Wait(1000))
    });

    void FromBelow() { foreach (var place in Map.GetRoundNotSame(m_Entity.position, 4, 2)) m_Entity.Shoot(O(0, 5064), place - Vector3.UnitY, 0); }
}

/// <summary>From half of his life on he calls the moon down: it falls on the hero as a crescent, and between its horns nobody is hit.</summary>
class AI5030 : AIBase
{
    const int Moonlight = 50305;
    bool called;
    bool Calls() => m_Entity.m_EntityData.GetHPPercent() < .5f;
    ActionBase Strike(int weapon) => Seq(Attack(weapon), Wait(300, 600), MarchToHero(400));
    ActionBase Crescents(int count) => Seq(Shout(), Wait(400), Times(count, () => Seq(Do(Crescent), Wait(1500))), Wait(300));

    protected override void OnInit() => Plan(
        Seq(Do(() => { called = true; Outburst(); }), Crescents(3)).If(() => !called && Calls()),
        OneOf((20, Strike(W)), (10, Strike(O(0, 5067))), (10, Strike(O(1, 5068))), (30, Strike(O(2, 5069))), (20, Strike(O(3, 8068))),
            (25, Choose(Calls, Crescents(2), Strike(W)))).If(HasTarget));

    /// <summary>Its belly lies on the hero, its horns point to the middle of the room, more or less.</summary>
    void Crescent()
    {
        const float Bend = 2.3f;
        if (!Hero) return;
        float horns = Utils.getAngle(-Hero.position) + GameLogic.Random(-50f, 50f);
        var hollow = Hero.position + Utils.GetDirection(horns) * Bend;
        for (int aside = -112; aside <= 112; aside += 28)
            if (hollow - Utils.GetDirection(horns + aside) * Bend is var place && Map.IsInside(place)) Drop(Moonlight, place);
    }
}

class AI5031 : AIBase
{
    readonly WeightRandomCount mWeightRandom = new(1, 4);

    ActionBase Flurry()
    {
        int i = GameLogic.Random(0, 2);
        return Faster(2, 2, Times(GameLogic.Random(4, 9), () => Attack(i++ % 2 == 0 ? O(1, 5075) : O(2, 5076))));
    }

    protected override void OnInit() => PlanAnew(Seq(Do(PutOutLamp), mWeightRandom.GetRandom() switch
    {
        0 => Seq(Attack(MathJix.RandomBool() ? W : O(0, 5074)), Wait(200, 500)),
        1 => Seq(Flurry(), Wait(200, 500)),
        2 => Meanwhile(MarchToHero(500, 1000), () => ShootAtHero(O(1, 5075))),
        _ => Times(2, () => Seq(GlideToTarget(), Wait(200, 400)))
    }));

    static void PutOutLamp() { if (GameLogic.Self) Goods1014.PutOut(GameLogic.Self.position); }
}

class AI5032 : AIBase
{
    readonly WeightRandomCount weight = new(1, 4);
    ActionBase Both(int first, int second) => Seq(Faster(0.3f, 0.3f, Seq(Attack(first), Attack(second))), Wait(300, 600));
    protected override void OnInitOnce() => m_Entity.Ring(W, m_Entity.position + Vector3.UnitY, 2, MathJix.RandomBool() ? 45 : -45);
    protected override void OnInit() => PlanAnew(weight.GetRandom() switch
    {
        0 => Seq(Attack(O(0, 5079)), Wait(300, 600)),
        1 => Both(O(1, 5080), O(2, 5081)),
        2 => Both(O(2, 5081), O(1, 5080)),
        _ => Wander(500, 1000)
    });
}

/// <summary>Now and then it sprays thirty shots all around.</summary>
abstract class AIStream : AIBase
{
    protected readonly WeightRandomCount weight = new(2, 4);

    protected ActionBase Stream(string pose, int weapon) => Seq(Pose(pose), Do(() =>
    {
        mSeqPool.Clear();
        var stream = mSeqPool.Get();
        for (int i = 0; i < 30; i++) stream.Call(() => Spray(weapon)).Wait(0.06f);
        stream.Call(() => m_Entity.m_AniCtrl.SendEvent("Idle", true, true));
    }), Wait(2500, 3000));

    void Spray(int weapon)
    {
        var target = m_Entity.m_HatredTarget;
        float angle = (target ? Utils.getAngle(target.position - m_Entity.position) : 0) + GameLogic.Random(-180, 180);
        m_Entity.Shoot(weapon, m_Entity.position + Utils.GetDirection(angle) * 1.5f, angle);
    }
}

class AI5033 : AIStream
{
    protected override void OnInit() => PlanAnew(weight.GetRandom() switch
    {
        0 => Seq(Attack(W), Wait(500, 1000)),
        1 => Seq(Attack(O(0, 5085)), Wait(600, 1000)),
        2 => Stream("Continuous", O(1, 5086)),
        _ => Wander(500, 1000)
    });
}

class AI5034 : AIStream
{
    protected override void OnInit() => PlanAnew(weight.GetRandom() switch
    {
        0 => Seq(Attack(W), Wait(200, 500)),
        1 => Seq(Attack(O(0, 5088)), Wait(200, 500)),
        2 => Seq(Times(2, () => Faster(-0.3f, 0, Attack(O(1, 5090)))), Wait(200, 500)),
        _ => Seq(Wander(300, 600), Stream("AttackPrev", O(2, 5086)))
    });
}
