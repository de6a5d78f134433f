using System;
using Jix.Util;

// The behaviours of the bosses 5001 to 5016.

class AI5001 : AIBase
{
    ActionBase Strike(int weapon) => Seq(Attack(weapon), Wait(300), MarchToHero(600));
    protected override void OnInit() => Plan(OneOf((20, Strike(W)), (20, Strike(O(0, 5002))), (20, Strike(O(1, 5003))), (20, Strike(O(2, 5004)))).If(HasTarget));
}

class AI5002 : AIBase
{
    ActionBase Strike(int weapon) => Seq(Attack(weapon), Wait(400));
    protected override void OnInit() => Plan(Wait(200, 500), OneOf((20, Strike(W)), (20, Strike(O(0, 5006))), (20, Strike(O(1, 5007)))).If(HasTarget));
}

/// <summary>Charges once, or twice.</summary>
abstract class AICharger : AIBase
{
    protected ActionBase Charge(Func<ActionBase> move) =>
        Seq(move(), Wait(300), Choose(() => Rng.Int(0, 100) < 50, Seq(move(), Wait(300)).If(IsAlive))).If(IsAlive);
}

class AI5003 : AICharger
{
    protected override void OnInitOnce() => InitCallData(3021, 2, 1, 2, 3);
    protected override void OnInit() => Plan(OneOf((7, Charge(() => Ram(1000))),
        (10, Seq(Attack(O(0, 5009)), Wait(300))), (6, Seq(Attack(O(1, 8067)), Wait(300))), (30, Seq(Attack(O(0, 5009)), CallSome(3021)))).If(IsAlive));
}

[FallsInto(2, 3008)] class AI5004 : AI3010;

/// <summary>Roars before each part of the fight: alone at first, then with froglets and a rain of what he has swallowed, at last alone again, with leap after leap.</summary>
class AI5005 : AIBase
{
    const int Swallowed = 50055, Bell = 5000057;
    static readonly float[] parts = [1, 0.7f, 0.5f];
    /// <summary>Nothing twice in a row.</summary>
    readonly WeightRandomCount next = new(1, 5);
    int part, leaps;
    int Spit => O(0, 5011);

    bool Changes() => part < parts.Length && m_Entity.m_EntityData.GetHPPercent() <= parts[part];
    /// <summary>Where he lands his tongue comes out, or what he spits: all around at first, later at the hero.</summary>
    ActionBase Leap() => Seq(WithTouch(Spit, Seq(new AIMove1019(m_Entity),
        leaps++ % 2 == 0 ? Seq(Attack(O(3, Spit)), Wait(950)) : part <= 1 ? AttackAhead(W) : Attack(O(1, 8071)))), Wait(100, 250));
    /// <summary>The bell in him: ring after ring, each through the gaps of the last.</summary>
    ActionBase Toll(int strikes) => Seq(Shout(), Times(strikes, () => Seq(Turn(22.5f), AttackAhead(O(2, W)), Do(() =>
    {
        m_Entity.PlaySound(Bell);
        GameLogic.PlayEffect(ConstString.Effect.Roar, m_Entity.position);
    }))), Breathe(700));
    /// <summary>In the last part he never stays where he is.</summary>
    ActionBase? AtLast() => part < parts.Length ? null : Leap();
    ActionBase Rain() => Seq(Shout(), Wait(400), Times(7, () => Seq(Do(() => { if (Hero) Drop(Swallowed, Hero.position); }), Wait(300))), Wait(500));

    void Roar()
    {
        while (Changes()) part++;
        if (part > 1) { Outburst(); return; }
        GameLogic.PlayEffect(ConstString.Effect.Roar, m_Entity.position, null, false);       // the first roar is heard when the bar comes
        GameNode.CameraShake(CameraShakeType.BridgeDown);
    }

    protected override void OnInitOnce() => InitCallData(3024, 4, 1, 2, 3);

    /// <summary>Its froglets fall with their king: his end is the end of the fight.</summary>
    protected override void OnDeadBefore()
    {
        foreach (var called in GameLogic.Release.Entity.GetEntities().ToArray())
            if (called && called != m_Entity && called.GetParent() == m_Entity) called.ChangeHP(m_Entity, -called.m_EntityData.CurrentHP);
    }

    protected override void OnInit() => PlanAnew(Seq(Shout(), Do(Roar), Wait(400), Toll(part + 1).If(() => part > 1)).If(Changes), next.GetRandom() switch
    {
        0 => part < parts.Length ? Leap() : Seq(Times(3, Leap), Rain(), Breathe(900)),
        1 => Seq(AtLast(), Attack(Spit), Wait(50, 150)),
        2 => Seq(AtLast(), Attack(O(1, 8071)), Wait(50, 150)),
        3 => part <= 1 ? Leap() : part < parts.Length ? Seq(CallSome(3024), Leap()) : Seq(Leap(), Toll(3)),
        _ => part > 1 ? Seq(Leap(), Rain()) : Leap()
    });
}

/// <summary>Plucks a string at the hero as he walks.</summary>
class AI5006 : AIBase
{
    protected const int Note = 52191;
    protected override void OnInit() => PlanAnew(Times(GameLogic.Random(1, 4), () => Seq(Special(m_Entity.m_Data.GetRanWeaponID()), Wait(100))),
        Meanwhile(OneOf((10, Walk(3)), (10, MarchToHero(1000, 1500))), () => ShootAtHero(Note)));
}

class AI5007 : AIBase
{
    ActionBase Mine() => Seq(Sow(3), Wait(400));
    protected override void OnInit() => Plan(OneOf((10, Mine()), (10, Seq(Times(5, () => Seq(Attack(W), Wait(500))), Mine()))).If(IsAlive));
}

class AI5008 : AIBase
{
    protected override void OnInit() => PlanAnew(
        Times(GameLogic.Random(1, 3), () => Seq(Wander(300, 600), RamPosing(1000))),
        Times(GameLogic.Random(1, 3), () => GameLogic.Random(0, 2) is var k ? Attack(O(k, 5016 + k)) : null!));
}

class AI5009 : AIBase
{
    readonly WeightRandomCount mWeight = new(1, 3);
    protected override void OnInit() => PlanAnew(mWeight.GetRandom() switch
    {
        0 => Seq(WithTouch(O(0, 5070), Faster(-0.25f, 1, Attack(O(0, 5070)))), Faster(1, 1, Attack(O(1, 5071)))),
        1 => Faster(-0.3f, 0, Attack(O(2, 5072))),
        _ => BurrowAnywhere(() => m_Entity.Ring(O(1, 5071), m_Entity.position + Vector3.UnitY, 8))
    }, Wait(600));      // who has stepped off one mark sees where the next one lies
}

class AI5010 : AIGroundBase
{
    readonly WeightRandomCount weight = new(1, 3);
    ActionBase Strike() => Seq(Attack(W), Wait(200));

    protected override void OnInitOnce()
    {
        base.OnInitOnce();
        InitCallData(3044, 3, 2, 2, 3, true);
    }

    protected override void OnInit() => PlanAnew(weight.GetRandom() switch
    {
        0 => Strike(),
        1 => Seq(Strike(), CallSome(3044)),
        _ => Seq(Burrow(4), Strike())
    });
}

class AI5011 : AIBase;

class AI5012 : AIBase
{
    protected override void OnInit() => PlanAnew(Wait(200, 500),
        Times(GameLogic.Random(2, 5), () => Seq(Attack(W + GameLogic.Random(0, 4)), Wait(2000), MarchToHero(1000), Wait(1000))), RamAndRebound());
}

class AI5013 : AIBase
{
    protected override void OnInitOnce() => InitCallData(3004, 2, 1, 3, 4);
    protected override void OnInit() => PlanAnew(Wait(200, 500), GameLogic.Random(0, 100) < 50 && GetCanCall(3004) && Map.GetCanCall(m_Entity, 3, 4)
        ? Seq(Attack(W), CallSome(3004))
        : Times(GameLogic.Random(2, 4), () => Seq(Attack(W + GameLogic.Random(0, 3)), Wait(50))));
}

[FallsInto(2, 3058)] class AI5014 : AI3010;

class AI5015 : AICharger
{
    protected override void OnInit() => PlanAnew(OneOf((7, Charge(() => RamFiring(1000))),
        (5, Seq(Attack(O(0, 5028)), Wait(300))), (5, Seq(Attack(O(0, 5029)), Wait(300)))).If(IsAlive));
}

/// <summary>Calls and shoots; every other round it jumps three times into a shower of shots.</summary>
class AI5016 : AIBase
{
    readonly WeightRandomCount weight = new(1, 2);
    public AI5016() => IsDelayTime = false;

    protected override void OnInitOnce()
    {
        m_Entity.mAniCtrlBase?.SetDontPlayHittedAction();
        m_Entity.mAniCtrlBase?.UpdateAnimationSpeed("Skill", 0.4f);        // three jumps follow each other closely
        InitCallData(3025, 1, 1, 2, 3);
        InitCallData(3027, 1, 1, 2, 3);
    }

    protected override void OnInit()
    {
        int called = GameLogic.Random(0, 2) == 0 ? 3025 : 3027;
        PlanAnew(OneOf((60, CallSome(called, Do(Shower))), (20, Seq(Approach(15), Attack(W), Wait(200))), (20, Seq(Approach(15), Attack(O(0, 5033)), Wait(200)))).If(HasTarget));
        if (weight.GetRandom() == 0) Plan(Times(3, () => Seq(Wait(200), Pose("Skill"), Wait(400), Do(Shower))), Wait(500));
    }

    void Shower()
    {
        for (int i = 0; i < 12; i++)
        {
            float angle = 90 * (i / 3) + GameLogic.Random(0f, 90f);
            m_Entity.Shoot(O(1, 5034), m_Entity.position + Utils.GetDirection(angle) + Vector3.UnitY * 0.5f, angle);
        }
    }
}
