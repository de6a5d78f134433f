using System;
using System.Collections.Generic;
using Jix.Util;

// Moves 1001 to 1012. What each is for stands with its word in AIBase.

/// <summary>Straight towards a node of the way to a random cell; an attack only interrupts it.</summary>
public class AIMove1002(EntityBase entity, int min, int max) : AIMoveBase(entity)
{
    protected Vector3 nextpos;
    float until;

    protected override void OnInitBase()
    {
        until = Now + GameLogic.Random(min / 1000f, MathF.Max(min, max) / 1000f);
        nextpos = RandomNextMove((int)Rng.Float(3, 6));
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
        if (Now >= until) End();
        else if (Moving) Steer();
        else { AimAt(nextpos); Start(); }
    }

    protected override void OnEnd() => Stop();
}

public sealed class AIMove1004(EntityBase entity) : AIMoveBase(entity)
{
    Vector3 way;
    float movedis, alldis;

    protected override void OnInitBase()
    {
        movedis = 0;
        Send("Skill");
        for (int redraws = 5; ; redraws--)
        {
            way = Utils.GetDirection(GameLogic.Random(0f, 360f));
            alldis = GameLogic.Random(5f, 7f);
            // a little thinner than the body: the wall that it touches must not hold it
            if (Physics.SphereCast(At - way * 0.1f, Me.GetCollidersSize() - 0.12f, way, alldis + 0.1f, LayerManager.MapAllInt, hits)) alldis = hits[0].Distance - 0.2f;
            if (alldis >= 2 || redraws == 0) break;
        }
        Me.m_AttackCtrl.RotateHero(Utils.getAngle(way));
    }

    protected override void OnUpdate(float delta)
    {
        float step = MathF.Min(Me.m_EntityData.GetSpeed() * Delta, alldis - movedis);
        movedis += step;
        Me.SetPositionBy(way * step);
        if (movedis >= alldis) End();
    }
}

public class AIMove1006(EntityBase entity, int min, int max) : AIMoveBase(entity)
{
    float until;

    protected override void OnInitBase()
    {
        until = Now + GameLogic.Random(min / 1000f, max / 1000f);
        if (Follow()) Start();
    }

    bool Follow()
    {
        if (HasTarget(out var target)) Aim(WayTo(target)); else End();
        return !IsEnd;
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
    GameObject? mCollision, lastwall;
    protected Vector3 way;

    protected override void OnInitBase()
    {
        lastwall = null;
        mCollision = GameObjectPool.Instantiate("Game/SkillPrefab/CollisionCtrl1007")!;
        GameTools.SetParentNormal(mCollision, Me.Transform);
        mCollision.GetComponent<CapsuleCollider>()!.Radius = Me.GetCollidersSize() + 0.05f;
        mCollision.GetComponent<EntityMove1007Ctrl>()!.CollisionEnterAction = CollisionEnter;
        Set(new(Diagonal(), 0, Diagonal()));
        Begin();
    }

    static int Diagonal() => GameLogic.Random(0, 2) == 1 ? -1 : 1;
    protected virtual void Begin() => Start();

    protected void Set(Vector3 way)
    {
        this.way = way;
        (m_MoveData.angle, m_MoveData.direction) = (Utils.getAngle(way), way);
        Me.m_AttackCtrl.SetRotate(m_MoveData.angle);
    }

    protected override void OnUpdate(float delta) => Steer();

    void CollisionEnter(Collision hit)
    {
        var other = hit.Collider.GameObject;
        if (!LayerManager.IsCollisionMap(other.Layer) || other == lastwall) return;
        if (Me.GetFlying() && other.Layer != LayerManager.MapOutWall) return;
        lastwall = other;
        Set(Utils.GetDirection(Utils.ExcuteReboundWallSkill(m_MoveData.angle, At, null, hit.Collider)));
    }

    protected override void OnEnd()
    {
        if (mCollision) mCollision!.Destroy();
        Stop();
    }
}

public class AIMove1009(EntityBase entity) : AIMoveBase(entity)
{
    protected float backtime = 0.5f, alltime = 1.2f, moveRatio = 14;
    protected string runString = "Run";
    float starttime;
    Vector3 way;
    bool dashes;

    protected virtual void OnBackEvent() { }

    protected override void OnInitBase()
    {
        (starttime, dashes) = (Now, false);
        if (!HasTarget(out var target)) { End(); return; }
        way = Flat(target.position - At + new Vector3(GameLogic.Random(-2f, 2f), 0, GameLogic.Random(-2f, 2f)));
        if (way == Vector3.Zero) way = RandomWay();
    }

    protected override void OnUpdate(float delta)
    {
        float t = Now - starttime;
        if (!HasTarget(out _) || t >= alltime) { End(); return; }
        if (t >= backtime)
        {
            if (!dashes) Dash();
        }
        else if (!Moving)
        {
            Pose("Run", "Skill", -0.5f);
            Aim(way);
            m_MoveData._moveDirection = -way;
            Start();
        }
        Steer();
    }

    void Dash()
    {
        dashes = true;
        (m_MoveData.direction, m_MoveData._moveDirection) = (way * moveRatio, Vector3.Zero);
        Pose("Run", runString, 0.5f);
        Send("Run", true);
        OnBackEvent();
    }

    protected override void OnEnd() => Stop();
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
        if (target) Find(target!.position);
        Advance();
        Start();
    }

    void Advance() { if (target && !Follow(0.2f)) AimAt(target!.position); }

    protected override void OnUpdate(float delta)
    {
        if (Now - starttime >= limit) { End(); return; }
        if (target && Now - findTime > findDelay) Find(target!.position);
        Advance();
        Steer();
    }
}
