using System;
using System.Collections.Generic;
using Jix.Util;

// Half-bosses with a trick of their own. It comes after their other attacks, it is announced, and a rest follows it.

/// <summary>Twin Stones: after each answer they grind. Six beats to one side, a clack, six to the other.</summary>
class AI5210 : AI5002
{
    const int Grain = 52101, Beats = 6, Arms = 3;
    float turn;
    ActionBase Mill(int side) => Times(Beats, () => Seq(Do(() => m_Entity.Ring(Grain, m_Entity.position + Vector3.UnitY * .5f, Arms, turn += 24 * side)), Wait(200)));
    protected override void OnInit()
    {
        base.OnInit();
        Plan(Pose("Call"), Wait(700), Pose("Continuous"), Mill(1), Wait(500), Mill(-1), Pose("Idle"), Wait(1200));
    }
}

/// <summary>Snow Ram: he stamps, and the mountain answers.</summary>
class AI5211 : AI5003
{
    const int Snow = 52111;
    protected override void OnInit()
    {
        base.OnInit();
        Plan(Pose("Call"), Wait(500), Do(Avalanche), Wait(1200));
    }

    void Avalanche()
    {
        GameNode.CameraShake(CameraShakeType.EquipDrop);
        if (Hero) Drop(Snow, Hero!.position);
        for (int i = 0; i < 9; i++) Drop(Snow, Map.RandomPosition());
    }
}

/// <summary>Grandmother Bubble: she stops bouncing to blow bubbles, and these come back from the walls.</summary>
class AI5212 : AI5014
{
    const int Blown = 52121;
    protected override void OnInitOnce() => Rebounds(2);
    protected override void OnInit() => Plan(For(2500, Bounce()), Pose("Call"), Wait(700), Do(Blow), Wait(400), Do(Blow), Wait(600));
    void Blow() => m_Entity.Ring(Blown, m_Entity.position + Vector3.UnitY * .5f, 7, GameLogic.Random(0f, 360f));
}

/// <summary>Tom Two-Sides: is gone, and there beside the hero. What he has left behind goes off while one looks at him.</summary>
class AI5213 : AI5032
{
    const int Ball = 5080, Fuse = 3500031;
    Vector3 left;
    protected override void OnInit()
    {
        base.OnInit();
        Plan(Do(() => left = m_Entity.position), VanishToHero(0, 3), Do(() => m_Entity.Ring(O(1, Ball), left + Vector3.UnitY * .5f, 10)), Attack(W), Wait(800));
    }
}

/// <summary>Pepper Hen: what she has laid hatches when she crows, each egg into a cross.</summary>
class AI5214 : AI5007
{
    const int Seed = 52141;
    readonly List<Vector3> nest = new();
    ActionBase Lay() => Seq(new AIMove1025(m_Entity, 3) { onLaid = nest.Add }, Wait(300));
    protected override void OnInit()
    {
        base.OnInit();
        Plan(Do(nest.Clear), Lay(), Lay(), Pose("Call"), Do(() => nest.ForEach(Warn)), Wait(900), Do(Hatch), Wait(1200));
    }
    void Hatch() { foreach (var egg in nest) m_Entity.Ring(Seed, egg + Vector3.UnitY * .5f, 4, GameLogic.Random(0, 2) * 45); }
}

/// <summary>Stone Choirmaster: a canon. What he sings comes again from behind the hero, where a note hangs in the air.</summary>
class AI5215 : AI5012
{
    const int Echo = 52151;
    Vector3 voice;
    ActionBase Bar() => Seq(Do(Listen), Attack(W + GameLogic.Random(0, 4)), Wait(300), Do(Answer), Wait(900));
    protected override void OnInit() => PlanAnew(Bar(), Bar(), Bar(), MarchToHero(1000), new AIMove1028(m_Entity), Wait(1000));

    void Listen()
    {
        if (!Hero) return;
        var behind = Hero!.position * 2 - m_Entity.position;
        voice = Map.GetWorldPosition(Map.GetNearestEmpty(Map.GetRoomXY(behind)));
        Warn(voice);
    }

    void Answer()
    {
        if (!Hero) return;
        float to = Utils.getAngle(Hero!.position - voice);
        for (int a = -30; a <= 30; a += 15) m_Entity.Shoot(Echo, voice + Vector3.UnitY * .5f, to + a);
    }
}
