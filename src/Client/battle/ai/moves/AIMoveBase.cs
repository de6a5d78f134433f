using System;
using System.Collections.Generic;
using Jix.Util;

/// <summary>A step that moves its entity, by the commands that a joystick would give or by placing it. A stun ends it. Times are seconds of game time.</summary>
public abstract class AIMoveBase : ActionBasic.ActionUIBase
{
    protected const int DashSound = 5100001;
    protected static readonly List<CastHit> hits = new();
    protected JoyData m_MoveData = new() { name = "MoveJoy", action = "Run" };
    (string State, string Clip, float Speed) pose;

    protected AIMoveBase(EntityBase entity) => m_Entity = entity;

    protected EntityBase Me => m_Entity!;
    protected Vector3 At => Me.position;
    protected static EntityBase? Hero => GameLogic.Self;
    protected static MapCreator Map => GameLogic.Release.MapCreatorCtrl;
    protected bool HasTarget(out EntityBase target) => target = Me.m_HatredTarget!;
    protected static bool HasHero(out EntityBase hero) => hero = GameLogic.Self!;
    protected static float Now => Updater.AliveTime;
    protected static float Delta => Updater.delta;

    protected abstract void OnInitBase();

    protected override void OnInit()
    {
        if (!m_Entity) { End(); return; }
        Me.OnDizzy += OnDizzy;
        OnInitBase();
    }

    void OnDizzy(bool value) { if (value && !IsEnd) End(); }

    /// <summary>Ends the move with the pose that has just been asked for.</summary>
    protected void EndWithPose() => Me.OnSkillActionEnd += End;

    protected override void OnEnd1()
    {
        Unmark();
        Unpose();
        Me.OnSkillActionEnd -= End;
        Me.OnDizzy -= OnDizzy;
    }

    GameObject? mark;

    /// <summary>Shows where it will be in so many seconds to hurt: as wide as its touch, or as what else reaches the hero there.</summary>
    protected void Mark(Vector3 place, float seconds, float reach = 0)
    {
        const float Usual = 1.2f;       // whoever stands at its rim is safe
        mark = GameLogic.MarkLanding(place, seconds, MathF.Max(reach, Me.TouchReach) / Usual);
    }

    protected void Unmark()
    {
        GameLogic.EffectCache(mark);
        mark = null;
    }

    // ---- commands

    /// <summary>Aims that way; the entity turns. The factor is one of its speed.</summary>
    protected void Aim(Vector3 way, float factor = 1)
    {
        m_MoveData.angle = Utils.getAngle(way);
        m_MoveData.direction = Flat(way) * factor;
        Me.m_AttackCtrl.RotateHero(m_MoveData.angle);
    }

    protected void AimAt(Vector3 place, float factor = 1) => Aim(place - At, factor);
    protected void Start() => Me.m_MoveCtrl.AIMoveStart(m_MoveData);
    protected void Steer() => Me.m_MoveCtrl.AIMoving(m_MoveData);
    protected void Stop() => Me.m_MoveCtrl.AIMoveEnd(m_MoveData);
    protected bool Moving => Me.m_MoveCtrl.GetMoving();

    protected static Vector3 Flat(Vector3 way)
    {
        way.Y = 0;
        return way == Vector3.Zero ? way : Vector3.Normalize(way);
    }

    protected static Vector3 RandomWay() => Flat(new(GameLogic.Random(-1f, 1f), 0, GameLogic.Random(-1f, 1f)));

    /// <summary>The way to the target; any way when it stands in the same place.</summary>
    protected Vector3 WayTo(EntityBase target) => Flat(target.position - At) is var way && way != Vector3.Zero ? way : RandomWay();

    /// <summary>Where to run straight for the target: to itself, or around what is in the way to the farthest cell that is free to run to.</summary>
    protected Vector3 RunningPlace(EntityBase target) => CanTouch(target.position) ? target.position : OnTheWay(target.position, 0) ?? target.position;

    Vector3? OnTheWay(Vector3 goal, float least)
    {
        var path = GameLogic.Release.Path.FindingPath(At, goal);
        for (int i = path.Count - 1; i >= 0; i--)
            if (Map.GetWorldPosition(path[i].x, path[i].y) is var place && Vector3.Distance(At, place) >= least && IsFree(place, .1f)) return place;
        return null;
    }

    /// <summary>The same for a dash, which is more than a step: a wide one leaves the way where it is too narrow.</summary>
    protected Vector3 DashingPlace(Vector3 goal)
    {
        const float Least = 2.5f;
        goal = Me.GetRoomAt(goal);
        if (CanTouch(goal)) return goal;
        if (OnTheWay(goal, Least) is { } place) return place;
        var (best, near) = (goal, float.MaxValue);
        for (int turn = 0; turn < 360; turn += 15)
        {
            var way = Utils.GetDirection(turn);
            float free = Me.GetFreeWay(way * MathF.Max(Least, Vector3.Distance(At, goal)), true);
            if (free < Least) continue;
            var end = At + way * Math.Clamp(Vector3.Dot(goal - At, way), Least, free);
            if (Vector3.Distance(end, goal) is var left && left < near) (best, near) = (end, left);
        }
        return best;
    }

    /// <summary>No stone and no water holds it up before it touches whoever stands there.</summary>
    protected bool CanTouch(Vector3 place) => IsFree(place, Me.TouchReach);
    bool IsFree(Vector3 place, float near) => (place - At) with { Y = 0 } is var way && Me.GetFreeWay(way, false) >= way.Length() - near;

    /// <summary>A stone or a wall has turned it off the way that the floor has shown.</summary>
    protected bool HasSlid(Vector3 from, Vector3 way) => (At - from) with { Y = 0 } is var gone && (gone - way * Vector3.Dot(gone, way)).Length() > .3f;

    // ---- poses

    protected void Send(string name, bool force = false) => Me.m_AniCtrl.SendEvent(name, force, true);

    /// <summary>Another clip and speed for a state, until the next of these or the end of the move.</summary>
    protected void Pose(string state, string clip, float speed = 0)
    {
        Unpose();
        if (Me.mAniCtrlBase is not { } ani) return;
        pose = (state, ani.GetAnimationValue(state), speed);
        ani.SetAnimationValue(state, clip);
        ani.UpdateAnimationSpeed(state, speed);
    }

    /// <summary>A pose that is shorter than that plays slower.</summary>
    protected void Stretch(string state, float seconds)
    {
        float share = Me.m_AniCtrl.GetAnimationTime(state) / seconds;
        if (share < 1) Pose(state, Me.m_AniCtrl.GetAnimationValue(state), share - 1);
    }

    void Unpose()
    {
        if (pose.State == null) return;
        Me.mAniCtrlBase?.SetAnimationValue(pose.State, pose.Clip);
        Me.mAniCtrlBase?.UpdateAnimationSpeed(pose.State, -pose.Speed);
        pose = default;
    }

    /// <summary>Back into the room when it has left it by more than that.</summary>
    protected void CheckMapArea(float offset)
    {
        if (!m_Entity || Me.GetIsDead()) return;
        var p = At;
        float w = Map.width / 2, h = Map.height / 2 * GameLogic.RoomScaleZ;
        var inside = new Vector3(Inside(p.X, w, offset), 0, Inside(p.Z, h, offset));
        if (inside.X != p.X || inside.Z != p.Z) Me.SetPosition(inside);
    }

    static float Inside(float x, float half, float offset) => x < -half - offset ? offset - half : x > half + offset ? half - offset : x;
}

/// <summary>Walks from cell to cell around what is in the way.</summary>
public abstract class AIMovePath(EntityBase entity) : AIMoveBase(entity)
{
    readonly List<Grid.NodeItem> findpath = new();
    int next;
    protected float findTime;
    Vector3 stood;
    float stoodSince;

    protected bool Arrived => next >= findpath.Count;
    Vector3 Next => Map.GetWorldPosition(findpath[next].x, findpath[next].y);

    protected bool First => next == 0;
    protected Grid.NodeItem NextCell => findpath[next];

    protected void Find(Vector3 goal) => Take(GameLogic.Release.Path.FindingPath(At, goal));
    protected void Take(List<Grid.NodeItem> path)
    {
        findpath.Clear();
        findpath.AddRange(path);
        (next, findTime) = (0, Now);
    }

    protected override void OnInit()
    {
        stoodSince = Now;
        base.OnInit();
    }

    /// <summary>A way of cells may be too narrow for a wide one: it has not come on for a while. Another way gets as long.</summary>
    protected bool Stuck()
    {
        if (Vector3.Distance(At, stood) > .1f) (stood, stoodSince) = (At, Now);
        if (Now - stoodSince <= .7f) return false;
        stoodSince = Now;
        return true;
    }

    /// <summary>Aims at the next cell; false when the path is used up.</summary>
    protected bool Follow(float near, float factor = 1)
    {
        if (Arrived) return false;
        var place = Next;
        if (Vector3.Distance(At, place) < near)
        {
            OnReached(place);
            if (++next < findpath.Count) place = Next;
        }
        AimAt(place, factor);
        return true;
    }

    protected virtual void OnReached(Vector3 place) { }

    protected override void OnEnd() => Stop();
}

/// <summary>Flies to a place in an arc, after a moment to crouch. A flight that is cut short comes down where it is.</summary>
public abstract class AIMoveHop(EntityBase entity, float delay, float time, float height, int curve = 0) : AIMoveBase(entity)
{
    protected float alltime = time;
    protected Vector3 startpos, endpos;
    float takeoff;
    protected bool Flying { get; private set; }

    /// <summary>Whoever lands to hurt shows where, from the start and as wide as it is; and so does whoever comes from further than a step.</summary>
    protected virtual bool Hurts => Vector3.Distance(startpos, endpos) > 1.5f;

    /// <summary>Where it comes down.</summary>
    protected abstract Vector3 Landing();
    protected virtual void OnTakeOff() { }
    float Rise(float t) => curve == 0 ? 4 * t * (1 - t) : TableTool.LocalModelManager.Instance.Curve_curve.GetCurve(curve).Evaluate(t);
    protected virtual void OnLand() => End();

    protected override void OnInitBase()
    {
        (startpos, takeoff, Flying) = (At, Now + delay, false);
        endpos = Landing() with { Y = 0 };
        if (!Me.GetFlying()) endpos = Map.OnFloor(endpos);
        endpos = Me.GetRoomAt(endpos);
        if (Hurts) Mark(endpos, delay + alltime);
        Me.m_AttackCtrl.RotateHero(Utils.getAngle(endpos - startpos));
        Send("Skill");
    }

    protected override void OnUpdate(float delta)
    {
        if (Now < takeoff) return;
        if (!Flying) { Flying = true; OnTakeOff(); }
        float t = alltime > 0 ? MathF.Min((Now - takeoff) / alltime, 1) : 1;
        Me.SetPosition(Vector3.Lerp(startpos, endpos, t) with { Y = t < 1 ? height * Rise(t) : 0 });
        if (t == 1) OnLand();
    }

    protected override void OnEnd()
    {
        if (m_Entity && At.Y != 0) Me.SetPosition(At with { Y = 0 });
    }
}

/// <summary>Goes over stones and water, does something where it arrives, and rests there.</summary>
public abstract class AIMoveGlide(EntityBase entity, float delay, float time, float height, float rest) : AIMoveHop(entity, delay, time, height)
{
    float until;
    protected virtual bool CanGo() => true;
    protected virtual void OnArrived() { }

    protected override void OnInitBase()
    {
        until = 0;
        Me.SetObstacleCollider(false);
        if (CanGo()) base.OnInitBase(); else End();
    }

    protected override void OnLand()
    {
        until = Now + rest;
        OnArrived();
    }

    protected override void OnUpdate(float delta)
    {
        if (until == 0) base.OnUpdate(delta);
        else if (Now >= until) End();
    }

    protected override void OnEnd()
    {
        base.OnEnd();
        Me.SetObstacleCollider(true);
    }
}

/// <summary>Steps on the entity's own clock: each waits, then acts.</summary>
public abstract class AIMoveSteps(EntityBase entity) : AIMoveBase(entity)
{
    readonly ActionBattle action = new();
    protected void After(float seconds, Action call) => action.AddActionWaitDelegate(seconds, call);
    protected abstract void Plan();

    protected override void OnInitBase()
    {
        action.Init(Me);
        Plan();
    }

    protected override void OnEnd() => action.DeInit();
}
