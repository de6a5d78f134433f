// The behaviours of pets, of part bodies and of a hero who plays by himself.

/// <summary>Follows its owner, attacks whom it finds, and comes back.</summary>
public class AIBabyBase : AIBase
{
    protected const float fardis = 5;
    protected EntityBase mParent => m_Entity.GetParent();
    /// <summary>Its place in the arc around its owner.</summary>
    int place;

    public AIBabyBase() => IsDelayTime = false;

    protected override void OnInitOnce()
    {
        m_Entity.ChangeWeapon(W);
        place = mParent.GetBabyGroundIndex();
        GameLogic.Release.Mode.OnGotoNextRoom += OnGotoNextRoom;
    }

    protected override void OnInit() => Plan(GetAILogic());
    protected virtual ActionBase GetAILogic() => Seq(new AIMove1010(m_Entity, mParent, fardis).If(DoorsOpen), Choose(FindTarget,
        Fights ? Seq(Times(3, () => Attack(W).If(FindTarget)), Wait(100), new AIMoveBabyMoveParent(m_Entity, mParent, 4)) : Stray(), Stray()));

    ActionBase Stray() => new AIMoveBabyNormal(m_Entity, place, 1000, 2000, fardis);
    protected bool Fights => W > 0 && GameLogic.Hold.BattleData.Challenge_AttackEnable();
    static bool DoorsOpen() => GameLogic.Release.Mode.RoomGenerate?.IsDoorOpen() ?? false;
    protected bool FindTarget() => m_Entity.m_HatredTarget = GameLogic.FindTarget(m_Entity, m_Entity.m_Data.FindTargetDis, false);

    void OnGotoNextRoom(RoomGenerateBase.Room room) => m_Entity.SetPosition(mParent.position + Vector3.UnitX * (place % 2 == 0 ? 1.2f : -1.2f));
    protected override void OnAIDeInit() => GameLogic.Release.Mode.OnGotoNextRoom -= OnGotoNextRoom;
}

/// <summary>One that walks, and has a place of its own beside its owner.</summary>
public abstract class AIBabyGroundBase(int groundIndex) : AIBabyBase
{
    protected override ActionBase GetAILogic() => Seq(new AIMoveBabyGround(m_Entity, groundIndex, 1.1f, 2), Wait(500).If(() => !FindTarget()), Wait(100),
        Fights ? Attack(W).If(FindTarget) : null);
}

class AI1040101 : AIBabyBase;
class AI1040102 : AIBabyBase;
class AI1040103 : AIBabyBase;
class AI1040104 : AIBabyBase;
class AI1040105 : AIBabyBase;
class AI1040106 : AIBabyBase;
class AI1040107 : AIBabyBase;
class AI1040108 : AIBabyBase;
class AI1040201 : AIBabyBase;
class AI1040202 : AIBabyBase;
class AI2001 : AIBabyBase;
class AI2002 : AIBabyBase;
class AI2003 : AIBabyBase;
class AI2004() : AIBabyGroundBase(0);

class AI2005 : AIBabyBase
{
    protected override void OnInit()
    {
        m_Entity.AddSkill(1100012, 1, -1);
        base.OnInit();
    }
}

class AI2006 : AIBabyBase;
class AI2007() : AIBabyGroundBase(2);

class AI2008 : AIBabyBase
{
    protected override void OnInit()
    {
        m_Entity.m_EntityData.Modify_ThroughEnemy(1, 1);
        m_Entity.ChangeWeapon(W);
        base.OnInit();
    }
}

class AI2009 : AIBabyBase;
class AI2010 : AIBabyBase;
class AI2011 : AIBabyBase;
class AI2012 : AIBabyBase;

// ---- part bodies

class AI1000310 : AIBase { protected override void OnInit() => Plan(Roam(800, 1000), Approach(3), AttackAhead(W)); }
class AI1801 : AIBase { protected override void OnInit() => Plan(Attack(W).If(HasTarget), Wait(500)); }
class AI1802 : AIBase { protected override void OnInit() => Plan(new AIMove1003(m_Entity), new AIMove1005(m_Entity)); }

class AI1803 : AIBase
{
    bool begun;

    protected override void OnInit()
    {
        PlanAnew(begun ? null : Seq(Wait(1000), Do(() => m_Entity.SetCollider(true))), RunAtTarget(600, 1000), BackAndDash());
        begun = true;
    }
}

class AI1804 : AIBase { protected override void OnInit() => Plan(Attack(W).If(HasTarget), Wait(500)); }
class AI1805 : AIBase { protected override void OnInit() => Plan(Attack(W).If(HasTarget), Wait(400, 600)); }
class AI1806 : AI1805;
class AI1807 : AIBase { protected override void OnInit() => Plan(Attack(W).If(HasTarget), Wait(1800, 2200)); }   // its notes strike twice
class AI1808 : AIBase { protected override void OnInit() => Plan(Roam(300, 500), Approach(6), Attack(W)); }
class AI1809 : AIBase { protected override void OnInit() => Plan(Roam(300, 500), Approach(1.5f), Attack(W)); }

// ---- the hero who plays by himself

class AIHero : AIBase { protected override void OnInit() => Plan(OneOf((20, Wander(GameLogic.Random(50, 150))), (10, Attack(W))).If(IsAlive)); }
class AI4301 : AIHero;

/// <summary>Presses the attack once, as soon as he stands and has a target; from then on it keeps him turned.</summary>
class AIHeroAttackControl : AttackControl
{
    enum Attack { Waits, Pressed, Released }
    Attack attackState;

    protected override void OnDestroys() { }

    public override void UpdateProgress()
    {
        base.UpdateProgress();
        var hero = m_EntityHero;
        if (GameLogic.Release.Game.RoomState != RoomState.Runing || hero.GetIsDead() || hero.m_MoveCtrl.GetMoving()) return;
        if (attackState == Attack.Waits && hero.m_HatredTarget)
        {
            OnMoveStart(m_JoyData);
            attackState = Attack.Pressed;
        }
        else if (attackState == Attack.Pressed && RotateOver())
        {
            OnMoveEnd(m_JoyData);
            attackState = Attack.Released;
        }
        RotateUpdate(hero.m_HatredTarget);
    }
}
