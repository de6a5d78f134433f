using System;
using System.Linq;
using Jix.Util;

// Moves 1001 to 1012. What each is for stands with its word in AIBase.Moves.cs.

/// <summary>Towards the hero, ever slower, until it hangs one unit left of its parent's middle.</summary>
public sealed class AIMove1001(EntityBase entity) : AIMoveBase(entity)
{
    float startx;
    float Left => MathF.Max(Me.Transform.LocalPosition.X + 1, 0);

    protected override void OnInitBase()
    {
        if (HasHero(out var hero)) AimAt(hero.position);
        startx = Left;
        Start();
    }

    protected override void OnUpdate(float delta)
    {
        Steer();
        m_MoveData.direction = Flat(m_MoveData.direction) * (startx == 0 ? 0 : Left / startx);
    }

    protected override void OnEnd() => Stop();
}

/// <summary>Straight towards a node of the way to a random cell; an attack only interrupts it.</summary>
public class AIMove1002(EntityBase entity, int min, int max) : AIMoveBase(entity)
{
    const int Most = 4;
    const float More = .8f;
    protected Vector3 nextpos;
    float until;
    int closer;
    bool hid;

    /// <summary>The hero's arrows don't carry that far.</summary>
    bool TooFar => Hero && Me.m_HatredTarget == Hero && Vector3.Distance(At, Hero!.position) > EntityManager.GetHeroReach();

    protected override void OnInitBase()
    {
        closer = Most;
        Choose(GameLogic.Random(min / 1000f, MathF.Max(min, max) / 1000f));
    }

    /// <summary>Away from the hero whom it hides, nearer to one who could not shoot back, else anywhere.</summary>
    void Choose(float seconds)
    {
        (until, hid) = (Now + seconds, Me.HidesHero);
        int range = (int)Rng.Float(3, 6);
        nextpos = hid ? Map.GetWorldPosition(Map.GetNearEmptyList(At, out _, range).MaxBy(cell => Vector3.Distance(Map.GetWorldPosition(cell), Hero!.position)))
            : TooFar && GameLogic.Release.Path.FindingPath(At, Hero!.position) is { Count: > 0 } way ? Node(way[Math.Min(range, way.Count) - 1])
            : RandomNextMove(range);
    }

    protected virtual Vector3 RandomNextMove(int range)
    {
        var path = GameLogic.Release.Path.FindingPath(At, Map.GetWorldPosition(Map.RandomItemSide(Me, range)));
        return path.Count == 0 ? At : Node(path[Rng.Int(0, path.Count)]);
    }

    protected static Vector3 Node(Grid.NodeItem node) => Map.GetWorldPosition(node.x, node.y);

    protected override void OnUpdate(float delta)
    {
        if (Me.m_AttackCtrl.GetAttacking()) return;
        // a boss does not walk over the hero
        if (Now >= until ? TooFar && closer-- > 0 : !hid && Me.HidesHero)
        {
            Stop();
            Choose(More);
        }
        if (Now >= until) End();
        else if (Moving) Steer();
        else { AimAt(nextpos); Start(); }
    }

    protected override void OnEnd() => Stop();
}

/// <summary>Keeps its place in the circle around its owner while there is nobody to fight.</summary>
public sealed class AIMove1003 : AIMoveBase
{
    public AIMove1003(EntityBase entity) : base(entity) => ConditionUpdate = () => HasTarget(out _);
    protected override void OnInitBase() => Start();

    protected override void OnUpdate(float delta)
    {
        AimAt(Me.GetParent().GetRotateFollowPosition(Me));
        Steer();
    }

    protected override void OnEnd() => Stop();
}

public sealed class AIMove1004(EntityBase entity, float seeks) : AIMoveBase(entity)
{
    Vector3 way;
    float movedis, alldis;

    protected override void OnInitBase()
    {
        movedis = 0;
        bool comes = HasHero(out var hero) && GameLogic.Random(0f, 1f) < seeks;
        for (int redraws = 5; ; redraws--)
        {
            way = comes && redraws == 5 ? WayTo(hero) : Utils.GetDirection(GameLogic.Random(0f, 360f));
            alldis = GameLogic.Random(5f, 7f);
            // a little thinner than the body: the wall that it touches must not hold it
            if (Physics.SphereCast(At - way * 0.1f, Me.GetCollidersSize() - 0.12f, way, alldis + 0.1f, LayerManager.MapAllInt, hits)) alldis = hits[0].Distance - 0.2f;
            if (alldis >= 2 || redraws == 0) break;
        }
        Me.m_AttackCtrl.RotateHero(Utils.getAngle(way));
        Stretch("Skill", alldis / Me.m_EntityData.GetSpeed());
        Send("Skill", true);        // that of a short dash still plays
    }

    protected override void OnUpdate(float delta)
    {
        float step = MathF.Min(Me.m_EntityData.GetSpeed() * Delta, alldis - movedis);
        movedis += step;
        Me.SetPositionBy(way * step);
        if (movedis >= alldis) End();
    }
}

/// <summary>Backs off slowly, then rushes at where the target was; only the rush can be touched.</summary>
public sealed class AIMove1005 : AIMove1009
{
    public AIMove1005(EntityBase entity) : base(entity) => (backtime, alltime, moveRatio, backRatio, jitter) = (1, 2, 2, 0.3f, 0);
    bool touches;

    protected override bool Follows => Me.IsSelf;
    protected override void OnBackEvent() => Me.SetCollider(touches = true);

    protected override void OnEnd()
    {
        base.OnEnd();
        if (touches) Me.SetCollider(touches = false);
    }
}

public class AIMove1006(EntityBase entity, int min, int max) : AIMoveBase(entity)
{
    const float Look = .3f;
    float until, looked;
    Vector3? corner;

    protected override void OnInitBase()
    {
        (until, looked) = (Now + GameLogic.Random(min / 1000f, max / 1000f), 0);
        if (Follow()) Start();
    }

    bool Follow()
    {
        if (!HasTarget(out var target)) { End(); return false; }
        if (Now >= looked + Look)
        {
            looked = Now;
            corner = RunningPlace(target) is var place && place != target.position ? place : null;
        }
        if (corner is { } around) AimAt(around); else Aim(WayTo(target));
        return true;
    }

    protected override void OnUpdate(float delta)
    {
        if (Now >= until) End();
        else if (Follow()) Steer();
    }

    protected override void OnEnd() => Stop();
}

/// <summary>A probe around the body finds the walls; it is a little wider, since the body itself never touches them.</summary>
public class AIMove1007(EntityBase entity) : AIMoveBase(entity)
{
    const float Caught = .3f, Step = .01f;
    GameObject? mCollision, lastwall;
    Vector3 place;
    float moved;
    int walls;
    bool touched;
    /// <summary>Off every so manieth wall it comes at the hero, and off him it turns away; 0: never.</summary>
    public int seeks;

    protected override void OnInitBase()
    {
        (lastwall, moved) = (null, Now);
        mCollision = GameObjectPool.Instantiate("Game/SkillPrefab/CollisionCtrl1007")!;
        GameTools.SetParentNormal(mCollision, Me.Transform);
        mCollision.GetComponent<CapsuleCollider>()!.Radius = Me.GetCollidersSize() + 0.05f;
        mCollision.GetComponent<EntityMove1007Ctrl>()!.CollisionEnterAction = CollisionEnter;
        Begin();
    }

    protected virtual void Begin()
    {
        Set(new(Diagonal(), 0, Diagonal()));
        Start();
    }

    static int Diagonal() => GameLogic.Random(0, 2) == 1 ? -1 : 1;
    protected virtual float Factor => 1;
    public Action? onRebound;
    protected virtual void OnRebound() => onRebound?.Invoke();

    protected void Set(Vector3 way)
    {
        (m_MoveData.angle, m_MoveData.direction) = (Utils.getAngle(way), way * Factor);
        Me.m_AttackCtrl.SetRotate(m_MoveData.angle);
    }

    protected override void OnUpdate(float delta)
    {
        if ((At - place).Length() > Step) (place, moved) = (At, Now);
        else if (Now > moved + Caught)
        {
            // the corner that it has turned from holds it
            (lastwall, moved) = (null, Now);
            Set(Flat(new(Diagonal(), 0, Diagonal())));
        }
        var hit = seeks > 0 ? (Me as EntityMonsterBase)?.Touched : null;
        if (hit && !touched)
        {
            lastwall = null;
            Set(-WayTo(hit));
        }
        touched = hit;
        Steer();
    }

    void CollisionEnter(Collision hit)
    {
        var other = hit.Collider.GameObject;
        if (!LayerManager.IsCollisionMap(other.Layer) || other == lastwall) return;
        if (Me.GetFlying() && other.Layer != LayerManager.MapOutWall) return;
        lastwall = other;
        OnRebound();
        Set(seeks > 0 && !touched && ++walls % seeks == 0 && HasHero(out var hero) ? WayTo(hero) : Utils.GetDirection(Utils.ExcuteReboundWallSkill(m_MoveData.angle, At, null, hit.Collider)));
    }

    protected override void OnEnd()
    {
        if (mCollision) mCollision.Destroy();
        Stop();
    }
}

/// <summary>A charge of that many milliseconds, at the target by that chance, else anywhere; it coasts for half a second more.</summary>
public class AIMove1008(EntityBase entity, float ratio, int time, int effectid) : AIMoveBase(entity)
{
    /// <summary>How fast it charges, and how long it coasts.</summary>
    const float Factor = 2.8f, Coast = 0.5f;
    readonly BulletRedLineCtrls lane = new();
    GameObject? effect;
    Vector3 way, from;
    float starttime;
    protected bool isStart;

    protected override void OnInitBase()
    {
        Me.SetSuperArmor(true);
        (isStart, starttime) = (false, 0);
        if (!HasTarget(out var target)) { End(); return; }
        way = GameLogic.Random(0f, 1f) > ratio ? Utils.GetDirection(GameLogic.Random(0f, 360f)) : Flat(DashingPlace(target.position) - At);
        if (way == Vector3.Zero) way = RandomWay();
        Me.m_AttackCtrl.RotateHero(Utils.getAngle(way));
    }

    protected virtual void OnMoving()
    {
        Me.SprintWeaponID = Me.m_Data.WeaponID;
        m_MoveData.action = "Continuous";
    }

    protected override void OnUpdate(float delta)
    {
        if (starttime == 0)
        {
            if (!Me.m_AttackCtrl.RotateOver()) return;
            starttime = Now + BulletRedLineCtrls.Sign;
            lane.Init(Me, Me.m_EntityData.GetSpeed() * Factor * (time / 1000f + Coast));
        }
        if (Now < starttime) return;
        float t = Now - starttime - time / 1000f;
        if (!isStart) Charge();
        if (HasSlid(from, way))
        {
            lane.Deinit();
            Stop();
        }
        else if (t < 0) Steer();
        if (t >= Coast) End();
        CheckMapArea(2);
    }

    void Charge()
    {
        (isStart, from) = (true, At);
        lane.Follow();
        Aim(way, Factor);
        OnMoving();
        Start();
        effect = Me.PlayEffect(effectid);
        Me.GetAttrGood(effect, 1, 0);
    }

    protected override void OnEnd()
    {
        lane.Deinit();
        GameLogic.EffectCache(effect);
        effect = null;
        Me.SetSuperArmor(false);
        Stop();
        Send("Idle", true);
        Me.SprintWeaponID = 0;
    }
}

public class AIMove1009(EntityBase entity) : AIMoveBase(entity)
{
    protected float backtime = 0.5f, alltime = 1.2f, moveRatio = 14, backRatio = 1, jitter = 2;
    protected string runString = "Run";
    readonly BulletRedLineCtrls lane = new();
    float starttime, far;
    Vector3 way, from;
    Vector3? corner;
    bool dashes, aims;

    protected virtual void OnBackEvent() { }
    /// <summary>Whether the dash goes after a target that steps aside.</summary>
    protected virtual bool Follows => false;
    float Far => MathF.Min(Me.m_EntityData.GetSpeed() * moveRatio * (alltime - backtime), corner is { } place ? Vector3.Distance(At, place) : float.MaxValue);

    protected override void OnInitBase()
    {
        (starttime, dashes, aims, corner) = (Now, false, false, null);
        if (!HasTarget(out var target)) { End(); return; }
        var near = target.position + new Vector3(GameLogic.Random(-jitter, jitter), 0, GameLogic.Random(-jitter, jitter));
        var goal = DashingPlace(near);
        if (!CanTouch(near)) corner = goal;
        way = Flat(goal - At);
        if (way == Vector3.Zero) way = RandomWay();
    }

    protected override void OnUpdate(float delta)
    {
        float t = Now - starttime;
        if (!HasTarget(out var target) || t >= alltime) { End(); return; }
        if (t >= backtime)
        {
            if (!dashes) Dash();
            else if (Follows) Aim(WayTo(target), moveRatio);
            else if (HasSlid(from, way) || Vector3.Distance(At, from) >= far)
            {
                lane.Deinit();
                Stop();
                return;
            }
        }
        else if (!Moving)
        {
            Pose("Run", "Skill", -0.5f);
            Aim(way);
            m_MoveData._moveDirection = -way * backRatio;
            Start();
        }
        else if (!aims && Me.m_AttackCtrl.RotateOver())
        {
            aims = true;
            lane.Init(Me, Far, backtime - t);
        }
        Steer();
    }

    void Dash()
    {
        (dashes, from, far) = (true, At, Far);
        lane.Follow();
        (m_MoveData.direction, m_MoveData._moveDirection) = (way * moveRatio, Vector3.Zero);
        Pose("Run", runString, 0.5f);
        Send("Run", true);
        OnBackEvent();
    }

    protected override void OnEnd()
    {
        lane.Deinit();
        Stop();
    }
}

/// <summary>Runs to its owner when that has gone too far.</summary>
public sealed class AIMove1010(EntityBase entity, EntityBase? parent, float fardis) : AIMoveBase(entity)
{
    float factor;
    float Far => Vector3.Distance(At, parent!.position);

    protected override void OnInitBase()
    {
        if (!parent || !parent.m_MoveCtrl.GetMoving() && Far < fardis + 2) { End(); return; }
        factor = parent.m_EntityData.GetSpeed() / Me.m_EntityData.GetSpeed() * 1.5f;
        Aim(WayTo(parent), factor);
        Start();
    }

    protected override void OnUpdate(float delta)
    {
        if (!parent || Far < fardis * 0.5f) { End(); return; }
        Aim(WayTo(parent), factor);
        Steer();
    }

    protected override void OnEnd()
    {
        Stop();
        Send("Idle", true);
    }
}

public class AIMove1011 : AIMovePath
{
    protected EntityBase? target;
    readonly float limit;
    float starttime, findDelay;

    /// <summary>The time is drawn once, so every pass of a plan is as long.</summary>
    public AIMove1011(EntityBase entity, int min, int max) : base(entity) => limit = min > 0 ? GameLogic.Random(min, max == 0 ? min : max) / 1000f : float.MaxValue;

    protected virtual void OnSetTarget() => target = Hero;

    protected override void OnInitBase()
    {
        OnSetTarget();
        findDelay = GameLogic.Random(0.5f, 0.7f);
        starttime = Now;
        if (target) Find(target.position);
        Advance();
        Start();
    }

    void Advance() { if (target && !Follow(0.2f)) AimAt(target.position); }

    protected override void OnUpdate(float delta)
    {
        if (Now - starttime >= limit) { End(); return; }
        if (target && Now - findTime > findDelay) Find(target.position);
        Advance();
        Steer();
    }
}

public sealed class AIMove10062(EntityBase entity, int min, int max) : AIMove1002(entity, min, max)
{
    protected override void OnInitBase() { if (HasTarget(out _)) End(); else base.OnInitBase(); }
    protected override Vector3 RandomNextMove(int range) => At + RandomWay() * 100;
    protected override void OnUpdate(float delta) { if (HasTarget(out _)) End(); else base.OnUpdate(delta); }
}
