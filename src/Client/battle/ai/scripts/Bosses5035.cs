using System;
using System.Collections.Generic;
using System.Linq;
using Jix.Util;

// The behaviours of the bosses 5035 to 5073 and of the towers.

/// <summary>Its shots rebound once more.</summary>
abstract class AIRebounder : AIBase
{
    readonly WeightRandomCount weight = new(1, 3);

    protected override void OnInitOnce() => Rebounds();
    protected void Strike(params int[] weapons) => PlanAnew(Seq(Attack(weapons[weight.GetRandom()]), Wait(300), MarchToHero(700)).If(HasTarget));
}

class AI5035 : AIRebounder { protected override void OnInit() => Strike(W, O(0, 5103), O(1, 5104)); }

class AI5036 : AIBase
{
    readonly WeightRandomCount near = new(1, 3), far = new(1, 3);

    protected override void OnInit() => PlanAnew(HeroDistance < 10
        ? Seq(near.GetRandom() switch
        {
            0 => Faster(-0.5f, -0.3f, Attack(O(0, 5097))),
            1 => Faster(-0.3f, 0, Attack(O(1, 5098))),
            _ => Attack(O(3, 5100))
        }, Wait(100, 200))
        : far.GetRandom() switch
        {
            0 => Seq(TurnToHero(), LeapOnHero(5095, 0.5f), Wait(600, 800)),
            1 => Seq(Attack(W), Wait(100, 200)),
            _ => Seq(Faster(-0.2f, 0, Attack(O(2, 5099))), Wait(100, 200))
        });
}

class AI5037 : AIRebounder { protected override void OnInit() => Strike(W, O(1, 5093), O(2, 5094)); }

/// <summary>Lightning falls, in columns or where it likes, and beside the hero while the cloud walks.</summary>
class AI5038 : AIBase
{
    readonly WeightRandomCount weight = new(2, 3);

    protected override void OnInit() => PlanAnew(Meanwhile(Wander(1600), Bolt), weight.GetRandom() switch
    {
        0 => Seq(Pose("Skill"), Wait(600), Columns()),
        1 => Attack(W),
        _ => Seq(Pose("Skill"), Wait(600), Do(() => Thunder(O(0, 5106), 4, 0.15f)))
    }, Meanwhile(Approach(7, 1.6f), Bolt), Attack(O(4, 8075)));

    void Bolt() => m_Entity.Shoot(O(2, 5107), AroundHero(), 0);

    protected ActionBase Columns()
    {
        var columns = Enumerable.Range(0, Map.width).ToList();
        GameTools.RandomSort(columns);
        return Together(columns.Take(7).Select(x => Seq(Enumerable.Range(0, Map.height)
            .Select(y => Seq(Do(() => m_Entity.Shoot(O(2, 5107), Map.GetWorldPosition(x, y), 0)), Wait(80))).ToArray())));
    }
}

/// <summary>Stones fall all over the room, and beside the hero while he walks.</summary>
class AI5039 : AIBase
{
    readonly WeightRandomCount weight = new(2, 3);

    protected override void OnInit() => PlanAnew(TurnToHero(), weight.GetRandom() switch
    {
        0 => Seq(Pose("Skill"), Do(Fall), Wait(1000)),
        1 => Seq(Pose("Skill"), Attack(W)),
        _ => Seq(Pose("Skill"), Hurl())
    }, Meanwhile(Approach(7, 1.4f), Pebble), Wait(400), Attack(O(3, 8076)));      // one is out of the pebbles before he runs

    protected virtual ActionBase Hurl() => Attack(O(1, 5110));

    /// <summary>How much of the hill falls at once.</summary>
    protected virtual int Stones => 30;

    protected void Pebble() { if (Hero) Drop(O(0, 5109), AroundHero()); }

    void Fall() { for (int i = 0; i < Stones; i++) Drop(O(0, 5109), Map.RandomPosition()); }
}

class AI5040 : AIBase
{
    readonly WeightRandomCount weight = new(2, 2);
    int round;
    protected override void OnInit() => PlanAnew(Attack(++round % 3 == 0 ? 5111 : 5112 + weight.GetRandom()), Wait(300, 600));
}

/// <summary>Three turrets in one: lightning all the time, and spirals or rings in turn.</summary>
class AI5041 : AIBase
{
    readonly WeightRandomCount weight = new(1, 2);

    protected override void OnInitOnce() => mSeqPool.Get().Wait(3).Call(() => Thunder(W, 8, 0.1f)).Loop();

    protected override void OnInit() => PlanAnew(Wait(100), weight.GetRandom() == 0
        ? Seq(Do(Spiral), Wait(1000), Do(Spiral), Wait(1000), Do(Spiral))
        : Times(4, () => Seq(Do(() => m_Entity.Ring(O(1, 1080), Muzzle, 11, GameLogic.Random(0f, 360f))), Wait(600))), Wait(500));

    void Spiral()
    {
        float angle = GameLogic.Random(0f, 360f);
        var spiral = mSeqPool.Get();
        for (int i = 0; i < 10; i++) spiral.Call(() => m_Entity.Shoot(O(0, 1079), Muzzle + Utils.GetDirection(angle += 36) * 0.5f, angle)).Wait(0.1f);
    }
}

/// <summary>Calls three at a time, while it fires crosses.</summary>
class AI5042() : AITowerCallBase(10000, 3107, 3109, 3111)
{
    readonly SequencePool mSeqPool2 = new();
    AimedCross cross;

    protected override void OnInitOnce()
    {
        base.OnInitOnce();
        cross = new(m_Entity);
        mSeqPool2.Get().Wait(2).Call(() => cross.Aim()).Wait(0.6f).Call(() => cross.Fire(1102)).Loop();
    }

    protected override void OnInit() => Plan(Do(Volley), Wait(10000));

    protected override void OnAIDeInit()
    {
        base.OnAIDeInit();
        EndCross();
    }

    protected void EndCross()
    {
        mSeqPool2.Clear();
        cross.DeInit();
    }
}

class AI5043 : AIBase
{
    const int Called = 3150, Most = 8;
    readonly WeightRandomCount weight = new(2);

    protected override void OnInitOnce()
    {
        weight.Add(1, 60);
        weight.Add(2, 10);
        weight.Add(3, 10);
        InitCallData(Called, Most, 3, 1, 2);
    }

    protected override void OnInit() => PlanAnew(weight.GetRandom() switch
    {
        1 when GetCanCall(Called) => Seq(Shout(), Wait(300), Do(CallToCorners), Attack(W)),
        3 => Spinning(Attack(O(0, 5116))),
        _ => Spinning(Attack(W))
    }, Weave(GameLogic.Random(.5f, .9f), 0.3f));

    ActionBase Spinning(ActionBase step) => Seq(Do(() => Spin(true)), step, Do(() => Spin(false)));
    bool spins;
    protected void Spin(bool on)
    {
        if (spins == on) return;
        spins = on;
        m_Entity.m_EntityData.ExcuteAttributes("RotateSpeed%", on ? 90000 : -90000);
    }

    void CallToCorners()
    {
        const int Top = 3;      // nobody comes under the purse and the pause
        var corners = new List<Vector2Int> { new(0, Top), new(0, Map.height - 1), new(Map.width - 1, Top), new(Map.width - 1, Map.height - 1) };
        corners.RemoveAll(corner => IsBesideHero(Map.GetWorldPosition(corner)));
        GameTools.RandomSort(corners);
        foreach (var corner in corners.Take(Most - GetAliveCount(Called)))
        {
            CallOne(Called, Map.GetWorldPosition(corner));
            AddCallCount(Called);
        }
    }
}

/// <summary>His back rolls through the sand when he dives. From half of his life on every way through it ends with a ring of shots, too, and leads into the next one.</summary>
class AI5044 : AIGroundBase
{
    readonly WeightRandomCount weight = new(1, 4);
    bool roared;
    int stays;
    bool Angry => m_Entity.m_EntityData.GetHPPercent() < .5f;
    void Ring() => m_Entity.Ring(W, m_Entity.position + Vector3.UnitY, 10, GameLogic.Random(0f, 360f));
    ActionBase Surge() => Burrow(4, Roll, Ring);

    /// <summary>Under the sand he is longer than the room: his back rolls through it, past the hero.</summary>
    void Roll()
    {
        const float Far = 18, Step = 1.2f, Bend = 1.3f, Winds = .7f, Pace = .07f;
        const int Back = 50444;
        if (!Hero) return;
        float way = Utils.getAngle(-Hero.position) + GameLogic.Random(-40f, 40f);      // through the middle of the room, more or less
        var (middle, along, aside) = (Hero.position, Utils.GetDirection(way), Utils.GetDirection(way + 90));
        var (roll, passed) = (mSeqPool.Get(), new BulletRidge.Way());
        for (float at = -Far; at <= Far; at += Step)
        {
            var place = middle + along * at + aside * (MathF.Sin(at * Winds) * Bend);
            float heading = Utils.getAngle(along + aside * (MathF.Cos(at * Winds) * Winds * Bend));
            if (Map.IsInside(place)) roll.Call(() => GameLogic.Release.Bullet.CreateBullet(m_Entity, Back, place, heading, shot => ((BulletRidge)shot).way = passed)).Wait(Pace);
        }
    }

    ActionBase Wake() => Seq(Do(() =>
    {
        roared = true;
        Outburst();
    }), Wait(700), Surge());
    ActionBase Strike(int weapon) => Seq(Attack(weapon), Wait(100));
    ActionBase Either(int k) => Strike(O(k, k == 0 ? 5117 : 5118));
    /// <summary>He never stays for long where he came up.</summary>
    int Next()
    {
        int next = weight.GetRandom();
        if (next != 1 && ++stays <= 2) return next;
        stays = 0;
        return 1;
    }
    protected override void OnInit() => PlanAnew(Angry && !roared ? Wake() : Next() switch
    {
        0 => Times(GameLogic.Random(2, 4), () => Either(GameLogic.Random(0, 2))),
        1 => Seq(Angry ? Seq(Surge(), Surge()) : Burrow(4, Roll), Breathe(350)),
        2 => Times(2, () => Strike(O(2, 5119))),
        _ => Strike(W)
    });
}

class AI5045 : AIGroundBase
{
    readonly WeightRandomCount weight = new(1, 2);
    void Ring() => m_Entity.Ring(O(0, 5122), m_Entity.position + Vector3.UnitY, 6, GameLogic.Random(0f, 360f));
    protected override void OnInit() => PlanAnew(weight.GetRandom() == 0 ? Seq(Attack(W), Wait(100)) : Burrow(4, Ring, Ring));
}

class AI5046 : AIBase
{
    readonly WeightRandomCount weight = new(1, 3);
    ActionBase Hops() => Seq(Times(3, () => Seq(SlamHero(O(0, 5123)), Wait(200))), Wait(300));
    protected override void OnInit() => PlanAnew(weight.GetRandom() switch
    {
        0 => Seq(Attack(O(1, 5124)), Wait(300), Attack(O(3, 8072)), Wait(500)),
        1 => Seq(Hops(), MathJix.RandomBool() ? Hops() : null),
        _ => Seq(Times(3, () => Seq(Attack(O(2, 5127)), Wait(100))), Wait(500))
    });
}

class AI5047 : AI3005 { public AI5047() => (attackDis, moveDis, maxRatio) = (4.5f, 6.1f, 70); }

class AI5068 : AI5019
{
    protected override void OnInit()
    {
        base.OnInit();
        Plan(Attack(O(2, 8071)), Wait(300));
    }
}

class AI5073 : AIBase
{
    public AI5073() => IsCanRotate = true;
    protected override void OnInit() => Plan(Attack(W), Wait(200, 400), Wander(500, 1000));
}

// ---- towers

/// <summary>The later the wave, the denser its rings.</summary>
class AI8001 : AIBase
{
    int waveid;

    protected override void OnInitOnce() => Mvc.Send(UpdateWave, (Action<int>)(wave =>
    {
        waveid = wave;
        ReRandomAI();
    }));

    protected override void OnInit()
    {
        if (waveid is >= 1 and <= 3) PlanAnew(Wait(500), Do(() => m_Entity.Ring(1038, Muzzle, 2 << waveid, GameLogic.Random(0f, 100f))));
    }
}

/// <summary>Fires when the button in the room is pressed.</summary>
class AI8002 : AIBase
{
    readonly ActionBasic action = new();
    protected float BulletAngle = 270;

    protected override void OnInitOnce()
    {
        action.Init(false);
        Map.Event_Button1101 += OnAttack;
    }

    void Shot() => m_Entity.Shoot(4003, Muzzle, BulletAngle);

    void OnAttack()
    {
        Shot();
        for (int i = 0; i < 2; i++) action.AddActionWaitDelegate(0.2f, Shot);
    }

    protected override void OnAIDeInit()
    {
        action.DeInit();
        Map.Event_Button1101 -= OnAttack;
    }
}

class AI8003 : AI8002 { public AI8003() => BulletAngle = 90; }
class AI8004 : AI8002 { public AI8004() => BulletAngle = 180; }
class AI8005 : AI8002 { public AI8005() => BulletAngle = 0; }
