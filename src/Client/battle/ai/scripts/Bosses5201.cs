using System;
using System.Linq;
using Jix.Util;

// The bosses of the chapters from 4 on. Each has wool in its ears, and changes its manner when a plug flies off.

/// <summary>Big Rattle: calls and aims as the mill, while its four sails go round; then the mill walks, and takes them along. At last it has six.</summary>
class AI5201 : AI5042
{
    const int Sail = 52011;
    float turn;
    int Arms => m_Entity.m_EntityData.GetHPPercent() < .25f ? 6 : 4;
    ActionBase Sails() => Times(13, () => Seq(Do(() => RingFrom(m_Entity.position, Sail, Arms, turn += 17)), Wait(210)));
    protected override void OnUpdate(float delta) { ChangeAt(.5f); base.OnUpdate(delta); }
    protected override void OnInit()
    {
        if (Manner == 0)
        {
            Plan(Do(Volley), Times(4, () => Seq(Sails(), Wait(1000))));
            return;
        }
        EndCross();
        IsCanRotate = true;
        PlanAnew(Listen(), Wait(200, 400), Attack(W), Wait(300, 600), Together([Wander(800, 1500), Sails()]));
    }
}

/// <summary>Aunt Bluster: whirls at the hero, blows and throws; then charges between her whirls, losing snowballs. At last her own storm takes her up, and she comes down in it.</summary>
class AI5202 : AI5015
{
    const int Gust = 52021;
    protected override void OnUpdate(float delta) { ChangeAt(.5f, .25f); base.OnUpdate(delta); }
    ActionBase Burst(float turn) => Seq(Do(() => BurstFrom(m_Entity.position, Gust, 8, AtHero(m_Entity.position) + turn)), Wait(900));
    protected override void OnInit()
    {
        if (Manner == 0) { PlanAnew(Whirl(), Attack(5028), RunAtTarget(800, 1200), Times(2, () => Attack(5029)), Wait(300)); return; }
        Plan(Listen("scarf"), Manner == 1 ? Whirl() : Seq(FallOnHero(20, 3), Wait(300), Burst(0), Burst(22.5f)));
        base.OnInit();
    }
}

/// <summary>Old Pinch: two shots at whoever stands, then woven ones, sprays or the claw; later whatever he finds, and all of it rebounds. At last the shells that lie about snap as well.</summary>
class AI5203 : AI5021
{
    const int Shell = 5104;
    protected override void OnUpdate(float delta) { ChangeAt(.5f, .25f); base.OnUpdate(delta); }
    ActionBase Snap() => Seq(Do(() => { if (Hero) foreach (var place in Map.GetRoundNotSame(Hero.position, 4, 1)) BurstFrom(place, Shell, 3, ToHero(place)); }), Wait(350));
    protected override void OnInit()
    {
        if (Manner == 0) { Plan(Attack(O(4, 5103))); base.OnInit(); return; }
        PlanAnew(Listen("bell", ConstString.Effect.BellRolls), OneOf((1, Attack(O(3, 5108))), (1, Attack(O(4, 5103))), (1, Attack(O(5, 5104)))), MarchToHero(400), Manner > 1 ? Seq(Shout(), Times(3, Snap), Wait(500)) : null);
    }
}

/// <summary>King Die: has rolled a number, tells it, and shoots as often, at the hero and all around in turns. He has no second manner, he splits.</summary>
class AI5204 : AI5018
{
    protected override void OnInit()
    {
        base.OnInit();
        int shot = 0, more = GameLogic.Random(2, 7);
        PlanAnew(Do(() => Say($"{more}!")), Faster(1, 1, Times(more, () => shot++ % 2 == 0 ? Attack(O(0, 5018)) : Special(W, false))));
    }
}

/// <summary>Queen Humbelina: calls her guards, and sends bees in files and in rings; then dances herself, and sends two files on an errand before each dance. At last a comb of bees opens around the hero, every other cell at once.</summary>
class AI5205 : AI5033
{
    protected override void OnInitOnce() => InitCallData(3005, 2, 1, 2, 8);
    protected override void OnUpdate(float delta) { ChangeAt(.5f, .25f); base.OnUpdate(delta); }

    ActionBase Comb()
    {
        const float Wide = 4.5f;
        Vector3 middle = default;
        ActionBase Cells(int from) => Seq(Do(() =>
        {
            for (int cell = from; cell < 6; cell += 2)
                if (middle + Utils.GetDirection(60 * cell) * Wide is var place && Map.IsInside(place)) BurstFrom(place, 52052, 3, 60 * cell);
        }), Wait(1000));
        return Seq(Shout(), Do(() => middle = Hero ? Hero.position : m_Entity.position), Cells(0), Cells(1));
    }

    protected override void OnInit()
    {
        if (Manner > 0)
        {
            Plan(Listen(), Manner > 1 ? Comb() : null, Times(2, () => Attack(O(4, 52051))), Wait(500));
            base.OnInit();
            return;
        }
        PlanAnew(GetCanCall(3005) ? ThrowCall(3005, O(2, 4502), false) : Attack(O(3, 5060)),
            Wander(300, 600), OneOf((1, Attack(O(4, 52051))), (1, Attack(O(0, 5085)))), Wait(300));
    }
}

/// <summary>Uncle Boom: pebbles, dashes and quakes; then the hill joins in, and at last it breaks open under him to all sides.</summary>
class AI5206 : AI5039
{
    /// <summary>Those of a dash have burst before the next mark is to be read.</summary>
    const int Bombs = 900;
    readonly WeightRandomCount first = new(1, 3);
    protected override int Stones => 22;        // one still sees where to stand
    protected override void OnUpdate(float delta) { ChangeAt(.8f, .4f); base.OnUpdate(delta); }
    protected override void OnInit()
    {
        if (Manner > 0) Plan(Listen());
        if (Manner > 1) Plan(Shout(), Wait(300), Times(2, () => Attack(O(6, 52061))), Wait(400));
        if (Manner > 0) base.OnInit();
        else PlanAnew(first.GetRandom() switch
        {
            0 => Attack(O(4, 5088)),
            1 => Seq(Attack(O(5, 5090)), Wait(Bombs)),
            _ => Attack(W)
        });
        Plan(Meanwhile(StepAway(700, 900), Pebble), Breathe(300));
    }

    /// <summary>The hill comes down in three lanes, from him to the hero and on.</summary>
    protected override ActionBase Hurl()
    {
        const float Stride = 1.7f;
        var (from, way, stones) = (Vector3.Zero, 0f, 0);
        return Seq(Do(() => (from, way, stones) = (m_Entity.position, AtHero(m_Entity.position), 0)), Times(9, () => Seq(Do(() =>
        {
            stones++;
            for (int side = -30; side <= 30; side += 30)
                if (from + Utils.GetDirection(way + side) * Stride * stones is var place && Map.OnFloor(place) == place) Drop(O(0, 5109), place);
        }), Wait(130))), Wait(700));
    }
}

/// <summary>Grandfather Rumble: columns and strikes; then he complains, the sky joins in, and he sits down and scolds between his columns, in rings and spirals, at last in denser ones.</summary>
class AI5207 : AI5038
{
    int rounds;
    protected override void OnUpdate(float delta) { ChangeAt(.65f); base.OnUpdate(delta); }
    protected override void OnInit()
    {
        if (Manner == 0) { base.OnInit(); return; }
        float turn = AtHero(m_Entity.position);
        int rings = 0, more = m_Entity.m_EntityData.GetHPPercent() < .25f ? 1 : 0;
        ActionBase Ring() => Seq(Do(() => m_Entity.Ring(O(6, 1080), Muzzle, 11 + 3 * more, rings++ % 3 == 0 ? AtHero(m_Entity.position) : GameLogic.Random(0f, 360f))), Wait(450));
        ActionBase Spiral() => Seq(Do(() => m_Entity.Ring(O(5, 1079), Muzzle, 2 + more, turn += 35)), Wait(100));
        if (rounds == 0) Plan(Listen(), Do(() => Thunder(O(0, 5106), 8, .12f)), Shout(), Wait(1500));
        PlanAnew(Back(), (rounds++ % 3) switch
        {
            0 => Times(6, Ring),
            1 => Times(30, Spiral),
            _ => Seq(Pose("Skill"), Wait(600), Columns())
        }, Wait(500));
    }

    /// <summary>Who has butted the hero does not stay on him.</summary>
    ActionBase Back() => Wander(700).If(() => m_Entity.HidesHero);
}

/// <summary>Maestro Three-Four: a waltz, with a beat of rest after each stroke. Then a march that ends with a sweep; at last the hall plays with him, corner by corner.</summary>
class AI5208 : AIBase
{
    const int Beat = 550, Note = 52081;
    ActionBase Bar(int weapon) => Seq(Attack(weapon), Wait(Beat));
    protected override void OnUpdate(float delta) { ChangeAt(.5f, .25f); base.OnUpdate(delta); }
    ActionBase Tutti() => Seq(Shout(), Seq(new[] { (-1, 1), (1, 1), (1, -1), (-1, -1) }.Select(corner => Seq(Do(() => Play(corner.Item1, corner.Item2)), Wait(Beat))).ToArray()));

    /// <summary>Its fan stands open towards the hall.</summary>
    void Play(int right, int up)
    {
        var corner = Map.GetWorldPosition(right > 0 ? Map.width - 1 : 0, up > 0 ? 0 : Map.height - 1);
        BurstFrom(corner, Note, 8, AtHero(corner));
    }
    protected override void OnInit()
    {
        if (Manner == 0) PlanAnew(Bar(5112), Bar(5113), Bar(5111));
        else PlanAnew(Listen("desk"), Manner > 1 ? Tutti() : null, Times(GameLogic.Random(2, 4), () => Bar(O(0, 5058))), Bar(5112));
    }
}

/// <summary>The Quiet: hides, is cross, is afraid, is overtired. Each yawn is longer than the last, and wool flies out of it.</summary>
class AI5209 : AI5043
{
    int yawns;
    ActionBase Yawn() => Seq(Pose("Dizzy"), Times(2 + Math.Min(yawns++, 3), () => Seq(Do(WoolBalls), Wait(1000))), Pose("Idle"));
    protected override void OnUpdate(float delta) { ChangeAt(.75f, .5f, .25f); base.OnUpdate(delta); }
    protected override void OnInit()
    {
        Spin(false);        // the change may have come in the middle of it
        switch (Manner)
        {
            case 0: base.OnInit(); break;
            case 1: PlanAnew(Listen(), Faster(.3f, .3f, OneOf((10, Attack(O(1, 5128))), (15, Attack(O(2, 5078))), (10, Seq(Shout(), Wait(750), Do(WoolBalls), Wait(700)))))); break;
            case 2: PlanAnew(Listen(), HeroDistance < 10
                ? OneOf((1, Attack(O(3, 5097))), (1, Attack(O(4, 5098))))
                : OneOf((1, Seq(TurnToHero(), LeapOnHero(5095, 0.5f))), (1, Attack(52091)), (1, Attack(O(6, 5099)))), Wait(100)); break;
            default: PlanAnew(Listen(), OneOf((1, Attack(O(7, 5011))), (1, Attack(O(8, 5044))), (1, Seq(LeapToHero(2, 5043, 0), Wait(200)))), Yawn()); break;
        }
    }
    protected override void OnDeadBefore() => SoundManager.PlayBackgroundMusic(SoundManager.BackgroundMusicType.eLullaby);
    void WoolBalls()
    {
        foreach (var place in Map.GetRoundNotSame(m_Entity.position, 4, 2))
        {
            Warn(place, .7f);
            m_Entity.Shoot(O(9, 5064), place - Vector3.UnitY, 0);
        }
    }
}
