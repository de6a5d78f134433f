using System;
using Jix.Util;

// How pets keep to their owner, and how one walks among bombs.

/// <summary>Wanders slowly, and back to its own place when its owner is too far or it would hide him.</summary>
public sealed class AIMoveBabyNormal(EntityBase entity, int place, int min, int max, float fardis) : AIMoveBase(entity)
{
    const float Slow = .1f, Brisk = .5f, Covers = 1.5f;
    Vector3 way;
    float until, factor;

    protected override void OnInitBase()
    {
        var parent = Me.GetParent();
        float far = parent == Me ? Covers : Vector3.Distance(parent.position, At);
        until = Now + GameLogic.Random(min / 1000f, MathF.Max(min, max) / 1000f);
        bool back = far > fardis || far < Covers;
        (way, factor) = back ? (Flat(Map.GetWorldPosition(Map.GetRoomXY(parent.position + parent.GetBabyGroundPos(place))) - At), Brisk) : (RandomWay(), Slow);
    }

    protected override void OnUpdate(float delta)
    {
        if (Me.m_AttackCtrl.GetAttacking()) return;
        if (Now >= until) End();
        else if (Moving) Steer();
        else { Aim(way, factor); Start(); }
    }

    protected override void OnEnd() => Stop();
}

/// <summary>Back beside its owner.</summary>
public sealed class AIMoveBabyMoveParent(EntityBase entity, EntityBase? parent, int range) : AIMoveBase(entity)
{
    Vector3 endpos;

    protected override void OnInitBase()
    {
        if (!parent) { End(); return; }
        Map.RandomFly(parent, range, out float x, out float z);
        endpos = new(x, 0, z);
        AimAt(endpos);
        Start();
    }

    protected override void OnUpdate(float delta)
    {
        if (Vector3.Distance(At, endpos) <= 0.2f) { End(); return; }
        AimAt(endpos);
        Steer();
    }

    protected override void OnEnd() => Stop();
}

/// <summary>On foot to its own place beside its owner.</summary>
public sealed class AIMoveBabyGround(EntityBase entity, int groundindex, float movespeed, float range) : AIMovePath(entity)
{
    float near;
    EntityBase Parent => Me.GetParent();
    bool Beside => Vector3.Distance(At, Parent.position) < near;

    protected override void OnInitBase()
    {
        near = GameLogic.Random(0.8f * range, range);
        if (Parent == Me || Beside) { End(); return; }
        Find(Parent.position + Parent.GetBabyGroundPos(groundindex));
        if (Follow(0.2f, movespeed)) Start(); else End();
    }

    protected override void OnUpdate(float delta) { if (!Beside && Follow(0.2f, movespeed)) Steer(); else End(); }
}

public sealed class AIMoveBombGrid(EntityBase entity, int range) : AIMovePath(entity)
{
    protected override void OnInitBase()
    {
        Look();
        if (Follow(0.1f)) Start(); else End();
    }

    void Look()
    {
        Find(Map.GetWorldPosition(Map.BombGrid_get_safe_near(At)));
        if (!Arrived) return;
        Map.RandomItemSide(Me, range, out float x, out float z);
        Take(Map.BombGrid_find_path(At, new(x, 0, z)));
    }

    protected override void OnUpdate(float delta)
    {
        // the first cell of a way is walked to whatever happens
        if (!Arrived && !First && Map.BombGrid_is_danger(NextCell)) Look();
        if (Follow(0.1f)) Steer(); else End();
    }
}
