using System;
using System.Collections.Generic;
using Jix.Util;

// Half-bosses with a trick of their own. It comes after their other attacks, it is announced, and a rest follows it.

/// <summary>Twin Stones: after each answer they grind. Seven beats to one side, a clack, seven to the other.</summary>
class AI5210 : AI5002
{
    const int Grain = 52101, Beats = 7, Arms = 4;
    float turn;
    ActionBase Mill(int side) => Times(Beats, () => Seq(Do(() => RingFrom(m_Entity.position, Grain, Arms, turn += 22 * side)), Wait(200)));
    protected override void OnInit()
    {
        base.OnInit();
        Plan(Shout(), Wait(700), Do(() => turn = AtHero(m_Entity.position)), Pose("Continuous"), Mill(1), Wait(500), Mill(-1), Pose("Idle"), Wait(400));
    }
}

/// <summary>Snow Ram: he stamps, and the mountain answers. What has fallen bursts into splinters as he comes through it.</summary>
class AI5211 : AI5003
{
    const int Snow = 52111, Splinter = 52112, Fall = 1450;
    readonly List<Vector3> heaps = new();
    protected override void OnInit()
    {
        base.OnInit();
        Plan(Shout(), Wait(500), Do(Avalanche), Wait(Fall), Do(Burst), Ram(1000), Wait(300));
    }

    void Avalanche()
    {
        GameNode.CameraShake(CameraShakeType.EquipDrop);
        heaps.Clear();
        if (Hero) heaps.Add(Hero.position);
        while (heaps.Count < 7) heaps.Add(Map.RandomPosition());
        foreach (var heap in heaps) Drop(Snow, heap);
    }

    void Burst() { foreach (var heap in heaps) BurstFrom(heap, Splinter, 4, GameLogic.Random(0f, 90f)); }
}

/// <summary>Grandmother Bubble: every wall knocks bubbles out of her, and now and then she blows them at the hero. They come back.</summary>
[FallsInto(3, 3059)]
class AI5212 : AI5014
{
    const int Blown = 52121;
    protected override void OnInitOnce() => Rebounds(2);
    protected override void OnInit() => Plan(For(2500, Bounce(() => Spill(0))), Shout(), Wait(600), Times(3, () => Seq(Blow(0), Blow(8))), Wait(300));
    ActionBase Blow(int aside) => Seq(Do(() => Spill(aside)), Wait(280));
    void Spill(int aside)
    {
        if (!Hero) return;
        float to = ToHero(m_Entity.position);
        for (int a = -32; a <= 32; a += 16) ShootFrom(m_Entity.position, Blown, to + a + aside);
    }
}

/// <summary>Tom Two-Sides: is gone, and there beside the hero. What he has left behind goes off while one looks at him.</summary>
class AI5213 : AI5032
{
    const int Ball = 5080;
    Vector3 left;
    protected override void OnInit()
    {
        base.OnInit();
        Plan(Do(() => left = m_Entity.position), Together([VanishToHero(0, 3), Seq(Wait(600), Do(() => BurstFrom(left, O(1, Ball), 10)))]), Attack(W), Wait(300));
    }
}

/// <summary>Pepper Hen: crows, and throws a nest around the hero. It hatches one egg after the other, each into a cross that looks at him.</summary>
class AI5214 : AI5007
{
    protected override void OnInit()
    {
        Plan(Shout(), Wait(300), Nest(52142, 52141, 5, 350), Wander(500, 900));
        base.OnInit();
    }
}

/// <summary>Stone Choirmaster: a canon. What he sings comes again from behind the hero, in notes that turn to where he stands.</summary>
class AI5215 : AI5012
{
    const int Echo = 52151;
    Vector3 voice;
    ActionBase Bar() => Seq(Do(Listen), Attack(W + GameLogic.Random(0, 4)), Wait(300), Do(Answer), Wait(900));
    protected override void OnInit() => PlanAnew(Bar(), Bar(), Bar(), MarchToHero(700), Meanwhile(RamAndRebound(), () => SwarmFrom(m_Entity.position, Echo, 3, 1.4f)), Wait(300));

    void Listen()
    {
        if (!Hero) return;
        var behind = Hero.position * 2 - m_Entity.position;
        voice = Map.GetWorldPosition(Map.GetNearestEmpty(Map.GetRoomXY(behind)));
        Warn(voice);
    }

    void Answer()
    {
        if (Hero) SwarmFrom(voice, Echo, 5, 1.4f);
    }
}

/// <summary>Echo Clam: what it calls comes back from both walls beside the hero. One that he leans on keeps silent: there the whole fan would hit him at once.</summary>
class AI5216 : AI5023
{
    const int Echo = 52161;
    const float Near = 3.5f;
    readonly Vector3[] walls = new Vector3[2];
    protected override void OnInit()
    {
        base.OnInit();
        Plan(Shout(), Do(Listen), Wait(1000), Times(2, () => Seq(Answer(0), Answer(-14, 14))), Wait(800));
    }

    void Listen()
    {
        if (!Hero) return;
        float side = Map.width / 2f - .5f;
        for (int i = 0; i < walls.Length; i++)
        {
            walls[i] = Hero.position with { X = i == 0 ? -side : side };
            // light, and no mark: nobody is hurt there
            if (GameLogic.PlayEffect(ConstString.Effect.Charge, walls[i]) is { } light) GameLogic.EffectAutoDespawn(light, 1.2f);
        }
    }

    ActionBase Answer(params int[] aside) => Seq(Do(() =>
    {
        if (!Hero) return;
        foreach (var wall in walls)
            if (Vector3.Distance(wall, Hero.position) > Near)
                foreach (int a in aside) ShootFrom(wall, Echo, ToHero(wall) + a);
    }), Wait(350));
}

/// <summary>Rolling Hive: every wall shakes bees out of it, and they find the hero.</summary>
class AI5217 : AI5004
{
    const int Bee = 52171, Honey = 50131;
    protected override void OnInit() => Plan(For(3500, Meanwhile(Bounce(Swarm), () => SwarmFrom(m_Entity.position, Bee, 1, 0))), Shout(), Wait(300), Do(Swarm), Wait(500), Do(() => RingFrom(m_Entity.position, Honey, 10)), Wait(300));
    void Swarm() { if (Hero) SwarmFrom(m_Entity.position, Bee, 6, .9f); }
}

/// <summary>Cloud Whale: a shower goes after the hero, and every drop splashes at him. Then a wave of drops rolls at him, with room to stand between its rows.</summary>
class AI5218 : AI5019
{
    const int Splash = 52182, Fall = 4;
    readonly Queue<Vector3> puddles = new();
    Vector3 crest;
    float way;
    protected override void OnInit()
    {
        base.OnInit();
        Plan(Shout(), Wait(500), Do(puddles.Clear), Times(10, () => Beat(true)), Times(Fall, () => Beat(false)), Wait(400),
            Shout(), Wait(400), Do(Aim), Times(12, () => Seq(Do(Roll), Wait(110))), Wait(700));
    }

    void Aim() { if (Hero) (crest, way) = (m_Entity.position, ToHero(m_Entity.position)); }

    void Roll()
    {
        crest += Utils.GetDirection(way) * 1.2f;
        for (int row = -2; row <= 2; row++)
            if (crest + Utils.GetDirection(way + 90) * 2.4f * row is var place && Map.IsInside(place)) Drop(Drip, place);
    }

    ActionBase Beat(bool rains) => Seq(Do(() =>
    {
        if (!Hero) return;
        if (rains)
        {
            puddles.Enqueue(Hero.position);
            Drop(Drip, Hero.position);
        }
        if (puddles.Count > Fall || !rains && puddles.Count > 0) BurstFrom(puddles.Peek(), Splash, 3, ToHero(puddles.Dequeue()));
    }), Wait(250));
}

/// <summary>Double-Bass Bear: draws his bow across the whole room, there and back, twice. One gap is left to stand in.</summary>
class AI5219 : AI5006
{
    ActionBase Stroke(bool back) => Seq(Do(() => Bow(back)), Wait(800));
    protected override void OnInit()
    {
        base.OnInit();
        Plan(Shout(), Wait(700), Times(2, () => Seq(Stroke(false), Stroke(true))), Wait(500));
    }

    void Bow(bool back)
    {
        if (!Hero) return;
        int gap = Map.GetRoomXY(Hero.position).y + (GameLogic.Random(0, 2) == 0 ? 3 : -3);
        if (gap < 1 || gap > Map.height - 2) gap = Map.height / 2;
        for (int y = 0; y < Map.height; y++)
            if (Math.Abs(y - gap) > 1) ShootFrom(Map.GetWorldPosition(back ? Map.width - 1 : 0, y), Note, back ? 270 : 90);
    }
}

/// <summary>Drift Lynx: has jumped into the snow, and shakes it out of its fur.</summary>
class AI5220 : AI5028
{
    const int Snow = 52201;
    protected override void OnInit() => PlanAnew(HeroDistance > attackDis ? Meanwhile(Approach(attackDis - 1, 1.2f), () => ShootAtHero(Snow)) : StartAttack());
    ActionBase Shake(float turn) => Seq(Do(() => RingFrom(m_Entity.position, Snow, 12, turn)), Wait(250));
    protected override ActionBase StartAttack() => Seq(base.StartAttack(), Shout(), Wait(300), Shake(0), Shake(15), Shake(0));
}

/// <summary>Lamp Snuffer: light sweeps past the hero from his pole, to one side and back, and each time the lamps of the room throw sparks.</summary>
class AI5221 : AI5031
{
    const int Light = 52211, Steps = 18, Width = 150;
    float aim;
    ActionBase Sweep(int side) => Seq(Times(Steps, () => Swing(side)), Wait(250), Do(Sparks), Wait(350));
    protected override void OnInit()
    {
        base.OnInit();
        Plan(Shout(), Wait(600), Do(Aim), Sweep(1), Sweep(-1), Do(Sparks), Wait(300));
    }

    void Aim() { if (Hero) aim = ToHero(m_Entity.position) - Width / 2f; }
    ActionBase Swing(int side) => Seq(Do(() => ShootFrom(m_Entity.position, Light, aim += side * Width / (float)Steps)), Wait(45));
    void Sparks() { if (Hero) foreach (var lamp in GameObject.FindComponents<Goods1014>()) ShootFrom(lamp.Transform.Position, Light, ToHero(lamp.Transform.Position)); }
}

/// <summary>Big Flock: shakes feathers out wherever it comes to a stop, and they find the hero.</summary>
class AI5222 : AI5027
{
    const int Feather = 52221;
    protected override void OnInit()
    {
        base.OnInit();
        Plan(Do(() => { if (Hero) SwarmFrom(m_Entity.position, Feather, 7, .9f); }), Wait(300));
    }
}

/// <summary>Mother Sprout: stands in her bed and shoots; then she sows around the hero, and what she has sown opens one after the other.</summary>
class AI5223 : AIBase
{
    protected override void OnInit() => Plan(Wait(500), Attack(W), Wait(700), Attack(W), Wait(600), Shout(), Nest(52231, 52232, 3, 500), Wait(600));
}
