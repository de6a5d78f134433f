using Jix.Util;

// The behaviours of the soldiers 3088 to 4003.

/// <summary>Wears its four shots like a belt.</summary>
class AI3088 : AIBase
{
    protected override void OnInit() => PlanAnew(Times(GameLogic.Random(1, 3), () => Seq(Wander(800, 1500), MarchToHero(1000, 1800))), Do(Orbit));

    void Orbit()
    {
        for (int i = 0; i < 4; i++)
            GameLogic.Release.Bullet.CreateBullet(m_Entity, W, m_Entity.m_Body.EffectMask!.Transform.Position, 90 * i, bullet => bullet.Transform.SetParent(m_Entity.Transform));
    }
}

class AI3089 : AI3010
{
    protected override void OnInitOnce() { if (IsElite) m_Entity.m_EntityData.ExcuteAttributes("MoveSpeed%", 7000); }
    protected override void OnDeadBefore() => Divide(3103, IsElite ? 3 : 2);
}

class AI3090 : AIBase
{
    protected override void OnInit() => Plan(OneOf((10, Seq(Wander(600), Wait(400))), (20, IsElite
        ? Seq(Attack(O(0, 1092)), Wait(200, 400), Wander(400, 800), Wait(200))
        : Seq(Attack(W), Wait(200, 600), Wander(400, 800), Wait(400)))).If(IsAlive));
}

class AI3091 : AIBase
{
    protected int count = 1;
    protected override void OnInit() => Plan(Wait(200, 400), Wander(1000, 2000), Wait(100, 300), Attack(W), Times(count - 1, () => AttackAhead(W)), Wait(100, 300));
}

class AI3092 : AIBase
{
    protected override void OnInit() => Plan(OneOf((10, Seq(Approach(5, 2), Wait(600, 1200))), (10, IsElite
        ? Seq(Attack(W), Wait(400), Attack(W), Wait(400), Wander(2000), Wait(400))
        : Seq(Attack(W), Wait(1000), Wander(2000), Wait(400)))).If(IsAlive));
}

class AI3093 : AIBase { protected override void OnInit() => Plan(Seq(Wait(200, 600), Snipe(1, 0.4f), Wait(100), Wander(2000), Wait(300, 700)).If(HasTarget)); }

class AI3094 : AIBase
{
    readonly WeightRandomCount weight = new(2);
    protected override void OnInitOnce() { weight.Add(0, 15); weight.Add(1, 10); }
    protected override void OnInit() => PlanAnew(weight.GetRandom() == 0 ? Wander(2000) : Seq(Attack(W), Wait(400, 600)).If(HasTarget));
}

class AI3095 : AIBase { protected override void OnInit() => Plan(OneOf((15, Wander(2000)), (10, Seq(Attack(IsElite ? O(0, 1093) : W), Wait(400, 600)))).If(IsAlive)); }

class AI3096 : AIBase
{
    protected override void OnInit() => Plan(OneOf((15, Approach(5, 2)), (10, Seq(Attack(W), AttackAhead(W), Wait(400, 600))), (IsElite ? 10 : 0, Seq(Attack(O(0, 1099)), Wait(900)))).If(IsAlive));
}

class AI3097 : AIBase
{
    protected override void OnInit()
    {
        if (IsElite) Plan(Wait(400, 800), Special(W), Wait(200, 400), Wait(300, 600));
        else Plan(Wait(600, 1200), Special(W), Wait(400, 800), Wait(500, 1000));
    }
}

/// <summary>A turret stands on a disc whose colour tells what it does.</summary>
abstract class AITurret(int effect, string color) : AIBase
{
    protected override void OnInitOnce()
    {
        if (m_Entity.PlayEffect(effect) is { } glow) GameTools.SetParentNormal(glow, m_Entity.m_Body.Body.Transform);
        var disc = BattleResourceCreator.Instance.Get3097Base(m_Entity.m_Body.EffectMask!.Transform);
        if (disc) disc.SetTexture(color);
    }
}

/// <summary>One shot after the other, an eighth of a circle further on each time; every turn begins at the hero.</summary>
class AI3098() : AITurret(10007026, "3097_blue")
{
    float angle;
    int shots;

    protected override void OnInitOnce()
    {
        base.OnInitOnce();
        mSeqPool.Get().Wait(GameLogic.Random(1.5f, 2)).Call(() => mSeqPool.Get().Call(Shot).Wait(0.5f).Loop());
    }

    void Shot()
    {
        angle = shots++ % 8 == 0 ? AtHero(Muzzle) : angle + 45;
        m_Entity.Shoot(W, Muzzle + Utils.GetDirection(angle) * 0.5f, angle);
    }
}

class AI3099() : AITurret(10007027, "3097_red")
{
    protected override void OnInit() => Plan(Wait(2000), Do(() => m_Entity.Ring(IsElite ? O(0, 1094) : W, Muzzle, 9, AtHero(Muzzle))), Wait(1000));
}

class AI3100 : AIBase
{
    protected override void OnInitOnce() => InitCallData(3002, 3, 1, 1, 10);
    protected override void OnInit() => PlanAnew(Times(GameLogic.Random(1, 3), () => Wander(500, 1000)), GameLogic.Random(0, 100) < 50 ? ThrowCall(3002, 1081, false) : null);
}

class AI3101 : AIBase
{
    protected override void OnInitOnce() { if (IsElite) m_Entity.m_EntityData.ExcuteAttributes("MoveSpeed%", 7000); }
    protected override void OnInit() => Plan(Approach(IsElite ? 4.2f : 3.3f), Attack(W), Wait(IsElite ? 400 : 1000));
}

class AI3102() : AITurret(10007028, "3097_yellow")
{
    protected override void OnInit()
    {
        int t = GameLogic.Random(500, 1500);
        Plan(Wait(t), Do(() => Thunder(IsElite ? O(0, 1095) : W, 8, 0.15f, IsElite ? 1.5f : 1)), Wait(4000 - t));
    }
}

class AI3103 : AI3010;

class AI3104 : AIBase
{
    protected override void OnInitOnce() { if (IsElite) m_Entity.AddSkill(1100014, 1, -1); }
    protected override void OnInit() => Plan(Times(4, CellStep), Wait(1000));
}

class AI3105 : AI3064 { protected override void OnInit() => Plan(Approach(0.5f), Wander(1000)); }
class AI3106 : AIBase { protected override void OnInit() => Plan(DodgeBombs(3), Wait(600)); }
class AI3107 : AI3001;
class AI3108() : AITowerCallBase(6000, 3152);
class AI3109 : AI3005;
class AI3110() : AITowerCallBase(6000, 3153);
class AI3111 : AI3095;
class AI3112 : AI3007;
class AI3113 : AI3032;
class AI3114 : AI3091;
class AI3115 : AIHangBase;
class AI3116 : AIHangBase;
class AI3117 : AIHangBase;
class AI3118 : AI3018;
class AI3119 : AI3006;
class AI3120 : AI3007;
class AI3121 : AI3013;
class AI3122 : AI3022;

/// <summary>A soul looks for a free tombstone to raise somebody there.</summary>
abstract class AISeekingSoul(int tombstone, int relive) : AISoul { protected override void OnInit() => Plan(Raise(tombstone, relive), Wait(10000)); }

class AI3123() : AISeekingSoul(3125, 3025);
class AI3124() : AISeekingSoul(3126, 3026);
class AI3129() : AISeekingSoul(3127, 3039);
class AI3130() : AISeekingSoul(3128, 3055);

class AI3132 : AIBase
{
    protected int count = 2;
    protected override void OnInit() => Plan(Wander(800), Wait(600, 1000), Approach(6), TurnToHero(), Attack(W), Wait(600, 1000), Times(count, () => Attack(O(0, 1220))), Wait(600, 1000));
    protected override void OnDeadBefore() => LeaveSoul(3134, 3125);
}

class AI3133 : AI3132
{
    public AI3133() => count = 3;
    protected override void OnDeadBefore() => LeaveSoul(3135, 3125);
}

class AI3134() : AISeekingSoul(3125, 3132);
class AI3135() : AISeekingSoul(3125, 3133);

class AI3136 : AI3026
{
    protected override ActionBase Rest() => Wait(1200, 1500);
    protected override void OnDeadBefore() => LeaveSoul(3138, 3126);
}

class AI3137 : AI3026
{
    protected override ActionBase Rest() => Wait(1800, 2000);
    protected override void OnDeadBefore() => LeaveSoul(3139, 3126);
}

class AI3138() : AISeekingSoul(3126, 3136);
class AI3139() : AISeekingSoul(3126, 3137);
class AI3140 : AI3091 { public AI3140() => count = 3; }
class AI3141 : AI3091;

/// <summary>Sprints at the hero, leaves a bomb beside him and runs away again.</summary>
class AI3142 : AI3043
{
    const float Sprint = 3;
    ActionBase? run;
    protected override int RushLook => 3500032;
    public AI3142() => (waringDis, attackDis, left) = (15, 10, Sprint);

    protected override ActionBase? StartAttack() =>
        rushes ? null : Seq(Do(Rush), run = Approach(0.5f, Sprint), Wait(500), Times(Rng.Int(2, 5), MoveToFar));

    protected override void Redden() { }

    protected override void Check()
    {
        if (!rushes || HeroDistance >= 1.5f && left >= 0 || !IsAlive()) return;
        EndRush();
        run?.ForceEnd();
        left = Sprint;
        if (HeroDistance < 1.5f) LeaveArea(3500031);
    }

    protected override void OnDeadBefore() { }
}

class AI3146 : AI3052
{
    public AI3146() => callid = 3145;
    protected override void OnDeadBefore() => m_Entity.SetDeadEffect(3500063);
}

class AI3149 : AIBase { protected override void OnInit() => Plan(Wait(800, 1600), LeapToHero(8), Wait(600, 1000), Wander(1000), TurnToHero(), Attack(W), Wait(1000, 1600)); }

/// <summary>Lives for a few seconds only.</summary>
class AI3151 : AISoul
{
    float mLiveTime = 4.2f;

    protected override void OnInitOnce()
    {
        base.OnInitOnce();
        m_Entity.PlayEffect(3500043);
    }

    protected override void OnInit() => Plan(Wander(1000, 3000), Wait(100, 1000));

    protected override void OnUpdate(float delta)
    {
        base.OnUpdate(delta);
        if ((mLiveTime -= delta) < 0) Die();
    }

    protected override void OnDeadBefore() => m_Entity.SetDeadEffect(3500036);
}

class AI4001 : AI3001;
class AI4002 : AI3002;
class AI4003 : AIBase;
