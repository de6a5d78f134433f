using System.Collections.Generic;
using Jix.Util;

// Half-bosses with a trick of their own. It comes after their other attacks, it is announced, and a rest follows it.

/// <summary>Twin Stones: after each answer they grind. Seven beats to one side, a clack, seven to the other.</summary>
class AI5210 : AI5002
{
    const int Grain = 52101, Beats = 7, Arms = 4;
    float turn;
    ActionBase Mill(int side) => Times(Beats, () => Seq(Do(() => m_Entity.Ring(Grain, m_Entity.position + Vector3.UnitY * .5f, Arms, turn += 22 * side)), Wait(200)));
    protected override void OnInit()
    {
        base.OnInit();
        Plan(Pose("Call"), Wait(700), Pose("Continuous"), Mill(1), Wait(500), Mill(-1), Pose("Idle"), Wait(1200));
    }
}

/// <summary>Snow Ram: he stamps, the mountain answers, and he comes through the snow.</summary>
class AI5211 : AI5003
{
    const int Snow = 52111;
    protected override void OnInit()
    {
        base.OnInit();
        Plan(Pose("Call"), Wait(500), Do(Avalanche), Wait(600), Ram(1000), Wait(1000));
    }

    void Avalanche()
    {
        GameNode.CameraShake(CameraShakeType.EquipDrop);
        if (Hero) Drop(Snow, Hero.position);
        for (int i = 0; i < 9; i++) Drop(Snow, Map.RandomPosition());
    }
}

/// <summary>Grandmother Bubble: every wall knocks bubbles out of her, and now and then she blows some. They come back.</summary>
class AI5212 : AI5014
{
    const int Blown = 52121;
    protected override void OnInitOnce() => Rebounds(2);
    protected override void OnDeadBefore() => Divide(3059, 3);
    protected override void OnInit() => Plan(For(4000, Bounce(Spill)), Pose("Call"), Wait(700), Do(() => Blow(9)), Wait(400), Do(() => Blow(9)), Wait(600));
    void Spill()
    {
        if (!Hero) return;
        float to = Utils.getAngle(Hero.position - m_Entity.position);
        for (int a = -30; a <= 30; a += 30) m_Entity.Shoot(Blown, m_Entity.position + Vector3.UnitY * .5f, to + a);
    }
    void Blow(int count) => m_Entity.Ring(Blown, m_Entity.position + Vector3.UnitY * .5f, count, GameLogic.Random(0f, 360f));
}

/// <summary>Tom Two-Sides: is gone, and there beside the hero. What he has left behind goes off while one looks at him.</summary>
class AI5213 : AI5032
{
    const int Ball = 5080;
    Vector3 left;
    protected override void OnInit()
    {
        base.OnInit();
        Plan(Do(() => left = m_Entity.position), VanishToHero(0, 3), Do(() => m_Entity.Ring(O(1, Ball), left + Vector3.UnitY * .5f, 10)), Attack(W), Wait(800));
    }
}

/// <summary>Pepper Hen: what she has laid around the hero hatches when she crows, one after the other, each into a cross that looks at him.</summary>
class AI5214 : AI5007
{
    const int Seed = 52141, Most = 8;
    readonly List<Vector3> nest = new();
    ActionBase Lay() => Seq(Sow(2, aroundHero: true, nest.Add), Wait(300));
    protected override void OnInit()
    {
        base.OnInit();
        Plan(Do(nest.Clear), Lay(), Lay(), Pose("Call"), Do(() => nest.ForEach(Warn)), Wait(900), Times(Most, () => Seq(Do(Hatch), Wait(150))), Wait(900));
    }
    void Hatch()
    {
        if (nest.Count == 0 || !Hero) return;
        m_Entity.Ring(Seed, nest[0] + Vector3.UnitY * .5f, 4, Utils.getAngle(Hero.position - nest[0]));
        nest.RemoveAt(0);
    }
}

/// <summary>Stone Choirmaster: a canon. What he sings comes again from behind the hero, in notes that turn to where he stands.</summary>
class AI5215 : AI5012
{
    const int Echo = 52151;
    Vector3 voice;
    ActionBase Bar() => Seq(Do(Listen), Attack(W + GameLogic.Random(0, 4)), Wait(300), Do(Answer), Wait(900));
    protected override void OnInit() => PlanAnew(Bar(), Bar(), Bar(), MarchToHero(1000), RamAndRebound(), Wait(1000));

    void Listen()
    {
        if (!Hero) return;
        var behind = Hero.position * 2 - m_Entity.position;
        voice = Map.GetWorldPosition(Map.GetNearestEmpty(Map.GetRoomXY(behind)));
        Warn(voice);
    }

    void Answer()
    {
        if (!Hero) return;
        float to = Utils.getAngle(Hero.position - voice);
        for (int i = -2; i <= 2; i++)
        {
            var (apart, end) = (35 * i, Hero.position + Utils.GetDirection(to + 90) * 1.4f * i);
            GameLogic.Release.Bullet.CreateBullet(m_Entity, Echo, voice + Vector3.UnitY * .5f, to + apart, note => (note as Bullet5043)?.SetEndPos(end, apart));
        }
    }
}
