using System;
using System.Collections.Generic;
using Jix.Util;

// Behaviours that a character's row may name, or that numbered ones build on.

/// <summary>For a character whose script nobody wrote: it walks at the hero, so that no room stays locked behind it.</summary>
public class AIAction : AIBase
{
    static readonly HashSet<string> told = new();
    string info = "";
    public override void SetActionInfo(string info) => this.info = info;

    protected override void OnInit()
    {
        if (told.Add(info)) Debug.LogWarning($"there is no behaviour {info}");
        Plan(ChaseHero());
    }
}

public class AIBeeBase : AIBase;
public class AIHangBase : AIBase
{
    public AIHangBase() => IsDelayTime = false;
    protected override void OnInit() => Plan(new AIMove1001(m_Entity));
}

public class AIBludgeoned : AIBase
{
    protected override void OnInitOnce() { if (IsElite) m_Entity.m_EntityData.ExcuteAttributes("MoveSpeed%", 3500); }
    protected override void OnInit() => Plan(Approach(6), Attack(W), Wait(1000));
}

public class AIRush : AIBase
{
    protected override void OnInit() => Plan(Wander(2000), Wait(800, 1200), Approach(4.3f), TurnToHero(), Attack(W), Wait(800, 1200));
}

public class AISuperRush : AIBase
{
    protected override void OnInitOnce() { if (IsElite) m_Entity.m_EntityData.ExcuteAttributes("MoveSpeed%", 7000); }
    protected override void OnInit() => Plan(Approach(IsElite ? 6.2f : 5.3f), Attack(W), Wait(IsElite ? 400 : 1000));
}

public class AISpellBall : AIBase { protected override void OnInit() => Plan(Wander(2000), Attack(W), Wait(1500)); }
public class AISpellBall3 : AISpellBall;

public class AIBronRush : AIBase
{
    protected override void OnInitOnce() => InitCallData(3002, 10, 2, 2, 3);
    protected override void OnInit() => PlanAnew(Seq(Wait(500, 800), Dash().If(IsAlive), CallSome(3002, Wait(500))));
}

public class AISoul : AIBase { protected override void OnInitOnce() => m_Entity.SetFlyWater(true); }

/// <summary>Stands there untouchable, for whoever comes to wake it.</summary>
public class AITombstone : AISoul
{
    protected override void OnInitOnce()
    {
        base.OnInitOnce();
        m_Entity.SetFlying(true);
        m_Entity.SetFlyWall(true);
        m_Entity.SetCollider(false);
        m_Entity.ShowHP(false);
        GameLogic.SendBuff(m_Entity, m_Entity, 4003, 1, 0);
    }

    protected override void OnUpdate(float delta)
    {
        base.OnUpdate(delta);
        if (m_Entity.GetColliderEnable()) m_Entity.SetCollider(false);
    }
}

// ---- by the distance to the hero, measured for every round

/// <summary>Comes near, attacks, and often steps away again.</summary>
public class AINear : AIBase
{
    protected bool needNear;
    protected float waringDis = 10, attackDis = 6;
    readonly WeightRandomCount mWeightRandom = new(2, 2);

    protected ActionBase MoveToFar() => StepAway(1000, 2000);
    protected ActionBase MoveToRan() => Wander(800, 1200);
    protected ActionBase MoveToPlayer() => Approach(attackDis);
    protected virtual ActionBase StartAttack() => Attack(W);

    ActionBase Perhaps(Func<ActionBase> step) => mWeightRandom.GetRandom() == 1 ? step() : MoveToRan();

    protected override void OnInit()
    {
        float d = HeroDistance;
        if (d > waringDis) PlanAnew(Perhaps(MoveToPlayer));
        else if (d < attackDis) PlanAnew(StartAttack(), Perhaps(MoveToFar));
        else if (d > attackDis) PlanAnew(Perhaps(MoveToPlayer), needNear ? MoveToPlayer() : null);
        else PlanAnew();
    }
}

/// <summary>Keeps away and shoots.</summary>
public class AIRemote : AIBase
{
    protected bool needNear;
    protected float waringDis = 8, attackDis = 16;

    protected ActionBase MoveToFar() => StepAway(1000, 2000);
    protected ActionBase MoveToRan() => Wander(800, 1200);
    protected virtual ActionBase MoveToPlayer() => Approach(attackDis);
    protected virtual ActionBase? StartAttack() => Attack(W);

    protected override void OnInit()
    {
        float d = HeroDistance;
        if (!Hero) PlanAnew();
        else if (d < waringDis) PlanAnew(MoveToFar(), StartAttack());
        else if (d < attackDis) PlanAnew(MoveToRan(), StartAttack());
        else PlanAnew(MoveToRan(), needNear && d > attackDis ? MoveToPlayer() : null);
    }
}

public class AITimeBomb : AIRemote;

/// <summary>Its reach is shorter from the second round on.</summary>
public class AILaser : AIRemote
{
    protected override ActionBase? StartAttack() => Seq(Attack(W), Wait(3000));

    protected override void OnInit()
    {
        base.OnInit();
        attackDis = 12;
    }
}

/// <summary>Walks to the hero, and attacks on the way now and then.</summary>
public class AIMoveTo : AIBase
{
    protected float attackDis = 6, moveDis = 10;
    protected int maxRatio = 55, minRatio = 30;

    /// <summary>In reach.</summary>
    protected virtual ActionBase? StartAttack() => null;

    /// <summary>On the way.</summary>
    protected virtual ActionBase RanMoveToTarget() => Seq(Attack(W), Wait(100, 400));

    protected override void OnInit()
    {
        float d = HeroDistance;
        if (d <= attackDis) PlanAnew(StartAttack());
        else PlanAnew(Rng.Int(0, 100) < (d >= moveDis ? maxRatio : minRatio) ? RanMoveToTarget() : Approach(attackDis, 2));
    }
}

/// <summary>Digs; the mound that shows where hangs below the entity.</summary>
public class AIGroundBase : AIBase
{
    Animation? mAni_Ground;

    protected override void OnInitOnce()
    {
        var mound = Resources.Load<GameObject>("Game/Models/3028_GroundBreak")?.Instantiate(m_Entity.Transform);
        if (mound == null) return;
        GameTools.SetParentNormal(mound, m_Entity.Transform);
        mound.Transform.LocalScale = new(MathF.Max(m_Entity.GetCollidersSize() * 1.7f, 1));
        mAni_Ground = mound.Transform.Find("scale/sprite")?.GetComponent<Animation>();
        if (mAni_Ground) mAni_Ground.GameObject.Active = false;
    }

    public void GroundShow(bool value)
    {
        if (!mAni_Ground) return;
        mAni_Ground.GameObject.Active = true;
        mAni_Ground.Play(value ? "3028_GroundBreak_Show" : "3028_GroundBreak_Miss");
    }
}

/// <summary>Calls its monsters one after the other to places that it marks a second before.</summary>
public abstract class AITowerCallBase(int calldelay, params int[] callids) : AIBase
{
    const int Mark = 10007030;
    const float delay = 0.25f;
    readonly List<GameObject> prevs = new();
    /// <summary>Then it is empty: who only shoots what comes out wins in the end, too.</summary>
    int volleys = 12;

    protected override void OnInitOnce() { foreach (int id in callids) InitCallData(id, 4, 1, 1, 2); }

    protected override void OnInit()
    {
        int r = GameLogic.Random(500, 1500);
        Plan(Wait(r), Do(Volley), Wait(calldelay - r));
    }

    protected void Volley()
    {
        Clear();
        if (volleys-- <= 0) return;
        for (int i = 0; i < callids.Length; i++)
        {
            var (area, id, place) = (i % 4, callids[i], default(Vector3));
            GameObject? mark = null;
            mSeqPool.Get().Wait(delay * i).Call(() => mark = Show(place = Place(area))).Wait(1).Call(() =>
            {
                if (mark) prevs.Remove(mark);      // it goes by itself, and may be somebody else's by the next volley
                if (GetCanCall(id)) Bring(id, place);
            });
        }
    }

    /// <summary>In that quarter of the room, not right beside it or the hero.</summary>
    Vector3 Place(int area)
    {
        var place = Map.RandomPosition(area);
        for (int i = 0; i < 20 && (Vector3.Distance(place, m_Entity.position) < 2 || IsBesideHero(place) || !Map.IsEmpty(Map.GetRoomXY(place))); i++) place = Map.RandomPosition(area);
        return place;
    }

    GameObject? Show(Vector3 place)
    {
        if (m_Entity.PlayEffect(Mark, m_Entity.position) is not { } mark) return null;
        prevs.Add(mark);
        mark.Transform.MoveTo(place, delay);
        return mark;
    }

    void Clear()
    {
        mSeqPool.Clear();
        foreach (var mark in prevs)
        {
            if (!mark) continue;
            mark.Transform.KillTweens();
            GameLogic.EffectCache(mark);
        }
        prevs.Clear();
    }

    protected override void OnAIDeInit() => Clear();
}

// ---- in interface scenes

/// <summary>Runs down the screen.</summary>
public class AIUIAction : AIBase
{
    protected override void OnInitOnce() { if (!m_Entity.IsOnLineEntityGoods) m_Entity.m_AniCtrl.SendEvent("Run", true, true); }
    protected override void OnUpdate(float delta) { if (!m_Entity.IsOnLineEntityGoods) m_Entity.SetPosition(m_Entity.position - Vector3.UnitZ * 0.05f); }
}

public class AIUIHeroAction : AIBase
{
    protected override void OnInit() => Plan(Wait(500, 1000), Approach(2, 2), Wait(500, 1000), Wander(100, 500));
}
