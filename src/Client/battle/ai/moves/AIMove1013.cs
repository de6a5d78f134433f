using System;

// Moves 1013 to 1026.

public class AIMove1014(EntityBase entity, int time) : AIMovePath(entity)
{
    float until;

    protected override void OnInitBase()
    {
        until = Now + time / 1000f;
        if (HasHero(out var hero))
        {
            Find(hero.position);
            if (!Follow(0.2f, 5)) AimAt(hero.position, 5);
        }
        m_MoveData.action = "Skill";
        SoundManager.PlayAtPos(DashSound, At);
        Start();
    }

    protected override void OnUpdate(float delta) { if (Now > until) End(); else Steer(); }
}

/// <summary>High up, down near by, and at once an attack.</summary>
public sealed class AIMove1013(EntityBase entity) : AIMoveHop(entity, 0.3f, 1, 6)
{
    const int TakeOffSound = 5100002;

    protected override Vector3 Landing()
    {
        Map.RandomItem(At, 2, out float x, out float z);
        return new(x, 0, z);
    }

    protected override void OnTakeOff()
    {
        Stretch("Call", alltime);
        Send("Call", true);
        SoundManager.PlayAtPos(TakeOffSound, At);
    }

    protected override void OnLand()
    {
        Me.ChangeWeapon(Me.m_Data.WeaponID);
        Me.m_Weapon?.Attack();
        End();
    }
}

public sealed class AIMove1015(EntityBase entity) : AIMoveHop(entity, 0.15f, 0.6f, 3)
{
    protected override Vector3 Landing()
    {
        var cell = Map.GetRoomXY(At);
        if (Hero && GameLogic.Release.Path.FindingPath(At, Hero.position) is { Count: > 0 } path) return Map.GetWorldPosition(path[0].x, path[0].y);
        Vector2Int[] around = [new(cell.x - 1, cell.y), new(cell.x, cell.y - 1), new(cell.x, cell.y + 1), new(cell.x + 1, cell.y)];
        around = Array.FindAll(around, c => Map.IsEmpty(c));
        return around.Length == 0 ? At : Map.GetWorldPosition(around[GameLogic.Random(0, around.Length)]);
    }
}

public sealed class AIMove1018(EntityBase entity, int min, int max) : AIMovePath(entity)
{
    float until;

    protected override void OnInitBase()
    {
        until = min <= 0 ? Now : Now + GameLogic.Random(min / 1000f, (max == 0 ? min : max) / 1000f);
        Look();
        Start();
    }

    void Look()
    {
        if (!HasHero(out var hero)) return;
        Find(hero.position);
        if (!Follow(0.2f)) AimAt(hero.position);
    }

    protected override void OnUpdate(float delta)
    {
        if (Now >= until) { End(); return; }
        if (Now - findTime > 0.4f) Look();
        Steer();
    }
}

/// <summary>It strikes wherever the leap ends, and only there.</summary>
public sealed class AIMove1019(EntityBase entity) : AIMoveHop(entity, 0.3f, 1.3f, 20)
{
    protected override bool Hurts => true;
    protected override Vector3 Landing() => Hero ? Hero.position : At;

    protected override void OnTakeOff()
    {
        Stretch("Call", alltime);
        Send("Call", true);
    }

    protected override void OnEnd()
    {
        base.OnEnd();
        if (!Me.Acts) return;
        const int Impact = 10007033;
        Me.PlayAttrEffect(Impact, At, 1, 0, 1f);
        GameNode.CameraShake(CameraShakeType.EquipDrop);
    }
}

public sealed class AIMove1022(EntityBase entity, float near, float seconds) : AIMovePath(entity)
{
    const float Detour = 1.5f;
    float until, findDelay, rest;

    protected override void OnInitBase()
    {
        (until, rest) = (Now + seconds, 0.2f);
        if (!HasTarget(out var target)) { End(); return; }
        findDelay = GameLogic.Random(0.5f, 0.7f);
        Find(target.position);
        Advance(target);
        Start();
    }

    // keeps to the way even while it still turns
    void Advance(EntityBase target)
    {
        if (!Follow(0.5f)) AimAt(target.position);
        m_MoveData._moveDirection = m_MoveData.direction;
    }

    bool Near(EntityBase target)
    {
        var way = target.position - At;
        return way.Length() < near && !Physics.RayCast(At, way, way.Length(), 1 << LayerManager.Stone | 1 << LayerManager.Waters, hits);
    }

    protected override void OnUpdate(float delta)
    {
        if (!HasTarget(out var target) || Now >= until) { End(); return; }
        if (rest < 0.2f || Near(target))
        {
            Stop();
            if ((rest -= Delta) <= 0) End();
            return;
        }
        if (Stuck())
        {
            Find(Map.RandomPosition());
            findTime += Detour;
        }
        else if (Now - findTime > findDelay) Find(target.position);
        Advance(target);
        Steer();
    }
}

/// <summary>Into the quarter of the room that is farthest from the hero.</summary>
public sealed class AIMove1016(EntityBase entity) : AIMove1023(entity, 0)
{
    protected override Vector3 Goal()
    {
        if (!HasHero(out var hero)) return At;
        var cell = Map.GetRoomXY(hero.position);
        int area = (cell.x <= Map.width / 2 ? 1 : 0) + (cell.y <= Map.height / 2 ? 2 : 0);
        return Map.GetWorldPosition(Map.GetNearestEmpty(Map.GetRoomXY(Map.RandomPosition(area))));
    }
}

/// <summary>A short hop over whatever is in the way.</summary>
public sealed class AIMove1024(EntityBase entity, int range) : AIMoveGlide(entity, 0.15f, 0.35f, 0.5f, 0.8f)
{
    protected override Vector3 Landing()
    {
        Map.RandomItemSide(Me, range, out float x, out float z);
        return new(x, 0, z);
    }
}

/// <summary>To a free cell within that range; by the way, not straight, so that nothing holds it up.</summary>
public class AIMove1023(EntityBase entity, int range) : AIMovePath(entity)
{
    protected int range = range;

    protected virtual Vector3 Goal()
    {
        Map.RandomItem(Me, range, out float x, out float z);
        return new(x, 0, z);
    }

    protected override void OnInitBase()
    {
        Find(Goal());
        if (Follow(0.5f)) Start(); else End();
    }

    protected override void OnUpdate(float delta) { if (!Stuck() && Follow(0.5f)) Steer(); else End(); }
}

public sealed class AIMove1025(EntityBase entity, int range) : AIMove1039(entity, range)
{
    protected override void OnReached(Vector3 place) =>
        GameLogic.Release.Bullet.CreateBullet(Me, 5015, place + Vector3.UnitY * 0.4f, 0, bullet => bullet.SetTarget(Hero, 1));
}

/// <summary>Into the ground, and up again elsewhere. Under it, nobody sees or hits the entity.</summary>
public abstract class AIMoveBurrow(EntityBase entity) : AIMoveSteps(entity)
{
    /// <summary>So long one sees where it will come up.</summary>
    protected const float Sign = 1;
    bool under;
    AIGroundBase? Ground => (Me as EntityCallBase)?.GetAI() as AIGroundBase;

    void SetUnder(bool value)
    {
        if (under == value) return;
        under = value;
        Me.ShowEntity(!value);
    }

    void Dig(bool down)
    {
        Me.m_AniCtrl.SetString("Skill", "");
        Me.mAniCtrlBase?.SetAnimationRevert("Skill", down);
        Send("Skill");
    }

    protected void Sink(Action? down = null)
    {
        Dig(true);
        float t = Me.m_AniCtrl.GetAnimationTime("Skill");
        After(t - 0.2f, () =>
        {
            Ground?.GroundShow(false);
            down?.Invoke();
        });
        After(0.1f, () => SetUnder(true));
    }

    /// <summary>A mound where it will come up, and a mark around it.</summary>
    protected void Announce(Vector3 place)
    {
        Me.SetPosition(Me.GetRoomAt(place with { Y = 0 }));
        Me.PlayEffect(ConstString.Effect.Mound, At);
        Mark(At, Sign);
        Ground?.GroundShow(true);
    }

    protected void Rise()
    {
        Unmark();
        SetUnder(false);
        Dig(false);
        const int Sound = 5100006;
        SoundManager.PlayAtPos(Sound, At);
    }

    protected override void OnEnd()
    {
        base.OnEnd();
        SetUnder(false);
        Me.mAniCtrlBase?.SetAnimationRevert("Skill", false);
    }
}

public sealed class AIMove1026(EntityBase entity, int range) : AIMoveBurrow(entity)
{
    /// <summary>As it sinks, and when it is up again.</summary>
    public Action? onDown, onUp;

    protected override void Plan()
    {
        Map.RandomItemSide(Me, range, out float x, out float z);
        // where no arrow reaches it nobody could fight it
        if (Hero && Vector3.Distance(new(x, 0, z), Hero.position) > EntityManager.GetHeroReach() - 1) Map.RandomItem(Hero, range, out x, out z);
        Sink(onDown);
        After(0.5f, () => Announce(new(x, 0, z)));
        After(Sign, Rise);
        After(0.3f, () => onUp?.Invoke());
        After(0.3f, End);
    }
}
