using System;
using Jix.Util;

// Moves 1043 to 2000.

public sealed class AIMove1043(EntityBase entity, int time) : AIMoveBase(entity)
{
    float until, next;

    protected override void OnInitBase()
    {
        if (!HasTarget(out var target)) { End(); return; }
        (until, next) = (Now + time / 1000f, Now + 0.3f);
        Aim(WayTo(target));
        Start();
    }

    protected override void OnUpdate(float delta)
    {
        if (Now >= until) { End(); return; }
        if (Now >= next)
        {
            next += 0.3f;
            Me.Shoot(5046, At + Vector3.UnitY * 2, GameLogic.Random(0f, 360f));
        }
        Steer();
    }

    protected override void OnEnd()
    {
        Stop();
        Send("Idle", true);
    }
}

/// <summary>Roams from cell to cell; as soon as the hero shares the row or column, runs along it for a second at three times its speed.</summary>
public sealed class AIMove1044(EntityBase entity) : AIMovePath(entity)
{
    Vector2Int line;
    float until;
    bool runs;

    protected override void OnInitBase()
    {
        runs = false;
        Search();
        Start();
    }

    void Search()
    {
        Find(Map.RandomPosition());
        Follow(0.2f);
    }

    protected override void OnUpdate(float delta)
    {
        var cell = Map.GetRoomXY(At);
        if (runs)
        {
            Steer();
            var ahead = new Vector2Int(cell.x + line.x, cell.y - line.y);       // rows grow towards the viewer
            if (Now >= until || !(Me.GetFlying() ? Map.IsValid(ahead) : Map.IsEmpty(ahead))) End();
        }
        else if (Hero && Map.ExcuteRelativeDirection(cell, Map.GetRoomXY(Hero.position), out line, Me.GetFlying()))
        {
            (runs, until) = (true, Now + 1);
            Send("Continuous", true);
            Aim(new(line.x, 0, line.y), 3);
        }
        else
        {
            if (Stuck() || !Follow(0.2f)) Search();
            Steer();
        }
    }

    protected override void OnEnd()
    {
        Stop();
        Send("Idle", true);
    }
}

public sealed class AIMove1045(EntityBase entity, float findrange) : AIMoveHop(entity, 0.15f, 0.6f, 3)
{
    protected override Vector3 Landing()
    {
        if (HasHero(out var hero) && Vector3.Distance(hero.position, At) < findrange) return hero.position;
        Map.RandomItem(Me, 3, out float x, out float z);
        return new(x, 0, z);
    }
}

/// <summary>Up, after the hero in the air, and down after a warning. Its shadow tells where.</summary>
public sealed class AIMove1046(EntityBase entity, float height, float alltime) : AIMoveBase(entity)
{
    const int TakesOff = 10007025, Shadow = 10007023, Impact = 10007024;
    const float flytime = 0.4f, warningtime = 0.6f, ImpactReach = 1.55f;
    Vector3 from, to;
    GroundShadowCtrl? shadow;
    float time;
    int phase;

    protected override void OnInitBase()
    {
        (time, phase) = (0, 0);
        Me.SprintWeaponID = Me.m_Data.WeaponID;
        Me.PlayEffect(TakesOff, At);
        shadow = Me.PlayEffect(Shadow, At)?.GetComponent<GroundShadowCtrl>();
        if (!shadow) return;
        shadow.Init(alltime);
        shadow.FlyUp(flytime);
    }

    void Begin(int next)
    {
        if (phase == next) return;
        phase = next;
        if (next == 1) Me.m_AniCtrl.SendEventSound("Attack01Prev");
        if (next == 3)
        {
            Me.SetPosition(Me.GetRoomAt(At));
            Mark(At, warningtime + flytime, ImpactReach);
        }
        if (next == 4 && shadow) shadow.FlyDown(flytime);
        if (next < 3) Aim2Hero();
    }

    void Aim2Hero() => (from, to) = (At with { Y = 0 }, Hero!.position with { Y = 0 });

    protected override void OnUpdate(float delta)
    {
        if (!Hero) return;
        time += Delta;
        if (shadow) shadow.Transform.Position = At with { Y = 0 };
        float follow = alltime - 2 * flytime - warningtime, warn = flytime + follow, fall = warn + warningtime;
        if (time <= flytime)
        {
            Begin(1);
            Me.SetPosition(Vector3.Lerp(from, to, time / flytime) with { Y = height * time / flytime });
        }
        else if (time <= warn)
        {
            Begin(2);
            float far = Vector3.Distance(At with { Y = 0 }, Hero.position);
            if (far >= 2) Aim2Hero();
            if (far < 1.5f && time > 1) time = warn;
            var goal = Vector3.Lerp(from, to, 1 - (warn - time) / follow) with { Y = height };
            var way = goal - At;
            Me.SetPosition(way.Length() <= 0.1f ? goal : At + Vector3.Normalize(way) * 0.1f);
        }
        else if (time <= fall)
        {
            Begin(3);
            if (shadow) shadow.FlyDownWarning(warningtime);
        }
        else if (time <= alltime)
        {
            Begin(4);
            Me.SetPosition(At with { Y = height * (alltime - time) / flytime });
        }
        else End();
    }

    protected override void OnEnd()
    {
        Me.SprintWeaponID = 0;
        Me.SetPosition(At with { Y = 0 });
        if (shadow) shadow.OnEnd();
        if (Me.Acts) Me.PlayAttrEffect(Impact, At, 1, 0, 1f);
    }
}

/// <summary>The same spiral as 1057, but twice as dense, and nothing stops it.</summary>
public sealed class AIMove1047(EntityBase entity) : AIMove1057(entity, 0.05f, 22, 52021)
{
    protected override void OnInitBase()
    {
        Me.SetSuperArmor(true);
        base.OnInitBase();
    }

    protected override void OnEnd()
    {
        base.OnEnd();
        Me.SetSuperArmor(false);
    }
}

public sealed class AIMove1048(EntityBase entity, int time, float factor) : AIMoveBase(entity)
{
    readonly BulletRedLineCtrls lane = new();
    float from;
    bool dashes;

    protected override void OnInitBase()
    {
        (from, dashes) = (Now + BulletRedLineCtrls.Sign, false);
        Me.SetSuperArmor(true);
        lane.Init(Me, Me.m_EntityData.GetSpeed() * factor * time / 1000);
    }

    protected override void OnUpdate(float delta)
    {
        if (Now < from) return;
        if (!dashes) Dash();
        if (Now > from + time / 1000f) End(); else Steer();
    }

    void Dash()
    {
        dashes = true;
        lane.Follow();
        SoundManager.PlayAtPos(DashSound, At);
        m_MoveData.action = "Skill";
        Aim(Utils.GetDirection(Me.eulerAngles.Y), factor);
        Start();
    }

    protected override void OnEnd()
    {
        lane.Deinit();
        Me.SetSuperArmor(false);
        Stop();
    }
}

public sealed class AIMove1049(EntityBase entity) : AIMoveHop(entity, 0.125f, 0.6875f, 5, 100020)
{
    const int Impact = 10007034;
    GameObject? obj;
    float until;
    protected override bool Hurts => true;

    protected override Vector3 Landing()
    {
        until = 0;
        Pose("Skill", "Skill", -0.2f);
        Me.SetTrigger(true);
        return Hero ? Hero.position : At;
    }

    protected override void OnLand()
    {
        until = Now + 0.5625f;
        obj = Me.PlayEffect(Impact, At);
        SkillAloneAttrGoodBase.Add(Me, obj, true, 1, 0, 1f);
    }

    protected override void OnUpdate(float delta)
    {
        if (until == 0) base.OnUpdate(delta);
        else if (Now >= until) End();
    }

    protected override void OnEnd()
    {
        base.OnEnd();
        SkillAloneAttrGoodBase.Remove(obj);
        obj = null;
        Me.SetTrigger(false);
    }
}

public sealed class AIMove1050(EntityBase entity, Action? down) : AIMoveBurrow(entity)
{
    protected override void Plan()
    {
        Sink(down);
        After(0.1f, () => Announce(Map.RandomPosition()));
        After(Sign, Rise);
        After(Me.m_AniCtrl.GetAnimationTime("Skill"), () => Me.Ring(Me.m_Data.GetWeaponID(1, 5071), At + Vector3.UnitY, 16));
        After(0.5f, End);
    }
}

public sealed class AIMove1051(EntityBase entity, float redshowtime, float delaytime) : AIMoveBase(entity)
{
    readonly RedLineCtrl line = new();
    GameObject? hand;
    EntityBase? target;
    float starttime;
    bool aims, fired;

    protected override void OnInitBase()
    {
        target = GameLogic.FindTarget(Me, false, null);
        if (!target) { End(); return; }
        (starttime, aims, fired) = (Now, false, false);
        GameLogic.EffectGet("Game/WeaponHand/WeaponHand" + Me.m_Data.WeaponID + "Effect", o =>
        {
            hand = o;
            GameTools.SetParentNormal(o, (Me.m_Body.LeftWeapon ? Me.m_Body.LeftWeapon! : Me.m_Body.LeftBullet!).Transform);
        });
    }

    protected override void OnUpdate(float delta)
    {
        float t = Now - starttime;
        if (t < redshowtime)
        {
            if (target) Me.m_AttackCtrl.RotateHero(target);
            if (t <= 0.2f) return;
            if (!aims) line.Init(Me, true, 0, 0);
            aims = true;
            line.Update();
            if (t + Delta >= redshowtime) line.Fill(delaytime);
        }
        else if (t > redshowtime + delaytime && !fired)
        {
            fired = true;
            Lower();
            Me.Shoot(1074, Me.m_Body.LeftBullet!.Transform.Position, Me.eulerAngles.Y);
        }
        else if (t > redshowtime + delaytime + 0.4f) End();
    }

    void Lower()
    {
        GameLogic.EffectCache(hand);
        hand = null;
        line.DeInit();
    }

    protected override void OnEnd() => Lower();
}

/// <summary>Straight to a place that only flyers reach.</summary>
public sealed class AIMove1052(EntityBase entity, int range) : AIMoveBase(entity)
{
    const float Patience = 4;
    Vector3 goal;
    float until;

    protected override void OnInitBase()
    {
        Map.RandomFly(Me, range, out float x, out float z);
        (goal, until) = (new(x, 0, z), Now + Patience);
        AimAt(goal);
        Start();
    }

    protected override void OnUpdate(float delta)
    {
        if (Now >= until || Vector3.Distance(At with { Y = 0 }, goal) < 0.4f) { End(); return; }
        AimAt(goal);
        Steer();
    }

    protected override void OnEnd() => Stop();
}

/// <summary>Glides along its row or column, and fires a cross.</summary>
public sealed class AIMove1053(EntityBase entity, int rangemin, int rangemax) : AIMoveGlide(entity, 0.15f, 0.3f, 0, 0.7f)
{
    Vector3 goal;

    protected override bool CanGo()
    {
        bool row = MathJix.RandomBool();
        if (!Map.RandomItemLine(Me, row, rangemin, rangemax, out float x, out float z) && !Map.RandomItemLine(Me, !row, rangemin, rangemax, out x, out z)) return false;
        goal = new(x, 0, z);
        return true;
    }

    protected override Vector3 Landing() => goal;
    protected override void OnArrived() => Me.Ring(5077, At + Vector3.UnitY, 4, 45);
}

public sealed class AIMove1054(EntityBase entity) : AIMoveGlide(entity, 0.4f, 0.6f, 0, 1.1f)
{
    protected override bool CanGo() => HasTarget(out _);

    protected override Vector3 Landing()
    {
        Pose("Skill", "Skill", -0.5f);
        return HasTarget(out var target) ? target.position : At;
    }

    protected override void OnArrived() => Me.Ring(5077, At + Vector3.UnitY, 4, 45);
}

public sealed class AIMove1055(EntityBase entity, float seconds, int effect) : AIMoveHop(entity, crouch, seconds, 8)
{
    const float crouch = 0.2f;
    protected override bool Hurts => true;
    protected override Vector3 Landing()
    {
        Stretch("Skill", crouch + alltime);
        return Hero ? Hero.position : At;
    }

    protected override void OnEnd()
    {
        base.OnEnd();
        if (Me.Acts && effect != 0) Me.PlayEffect(effect, At);
    }
}

public sealed class AIMove1056(EntityBase entity, int time, float ratio, float createdis) : AIMove1008(entity, ratio, time, ConstString.Effect.RushHit)
{
    float moved, angle;

    protected override void OnInitBase()
    {
        (moved, angle) = (0, GameLogic.Random(0f, 360f));
        Me.Event_PositionBy += OnMoveBy;
        base.OnInitBase();
    }

    void OnMoveBy(Vector3 step)
    {
        if ((moved += step.Length()) < createdis) return;
        moved -= createdis;
        Me.Shoot(Me.m_Data.GetWeaponID(0, 1058), Me.m_Body.EffectMask!.Transform.Position, angle);
        angle += GameLogic.Random(70f, 110f);
    }

    protected override void OnEnd()
    {
        base.OnEnd();
        Me.Event_PositionBy -= OnMoveBy;
    }
}

/// <summary>Sprays shots in a spiral while it dashes.</summary>
public class AIMove1057 : AIMove1009
{
    readonly float every, step;
    readonly int weapon;
    int timer;
    float angle;

    public AIMove1057(EntityBase entity) : this(entity, 0.2f, 44, 5061) { }

    protected AIMove1057(EntityBase entity, float every, float step, int weapon) : base(entity)
    {
        (this.every, this.step, this.weapon) = (every, step, weapon);
        (backtime, alltime, moveRatio, runString) = (0.8f, 1.6f, 24, "CastSpell");
    }

    protected override void OnBackEvent()
    {
        angle = Me.eulerAngles.Y;
        timer = TimeRegister.Register(nameof(AIMove1057), every, () => Me.Shoot(weapon, Me.m_Body.LeftBullet!.Transform.Position, angle += step));
    }

    protected override void OnEnd()
    {
        base.OnEnd();
        TimeRegister.UnRegister(timer);
    }
}

public sealed class AIMove1058(EntityBase entity, int tombstone, int relive) : AIMove1011(entity, 0, 0)
{
    const int Begins = 3500015, Revived = 3500016;
    bool arrived;

    protected override void OnSetTarget() => (target, arrived) = (GameLogic.Release.Entity.GetTombstoneByID(tombstone), false);

    protected override void OnInitBase()
    {
        base.OnInitBase();
        if (!target) End();
    }

    protected override void OnUpdate(float delta)
    {
        base.OnUpdate(delta);
        if (IsEnd || target && Vector3.Distance(At, target.position) >= 1) return;
        arrived = target;
        End();
        if (!target) return;
        Me.PlayEffect(Begins, At);
        var stone = target;
        new Tween().Wait(3).Call(() => Relive(stone));
    }

    /// <summary>A stone that it does not reach is free for the next one.</summary>
    protected override void OnEnd()
    {
        base.OnEnd();
        if (!arrived) Free(target);
    }

    static void Free(EntityBase? stone) { if (stone) stone.IsTombstoneTarget = false; }

    void Relive(EntityBase stone)
    {
        if (!m_Entity || !Me.Acts || !stone || !stone.Acts)
        {
            Free(stone);
            return;
        }
        Me.PlayEffect(Revived, At);
        Map.CreateEntityOneWorld(new() { entityid = relive, x = At.X, y = At.Z }, _ =>
        {
            Me.ChangeHP(Me, -Me.m_EntityData.CurrentHP);
            stone.ChangeHP(stone, -stone.m_EntityData.CurrentHP);
        });
    }
}

/// <summary>To the free cell nearby that is farther from the middle between it and the hero than it stands itself.</summary>
public sealed class AIMove2000(EntityBase entity, int min, int max) : AIMove1002(entity, min, max)
{
    protected override Vector3 RandomNextMove(int range)
    {
        var end = At;
        var middle = Hero ? (At + Hero.position) / 2 : At;
        float far = Vector3.Distance(At, middle);
        foreach (var cell in Map.GetNearEmptyList(At, out _, range))
            if (Map.GetWorldPosition(cell) is var place && Vector3.Distance(place, middle) > far) end = place;
        return GameLogic.Release.Path.FindingPath(At, end) is { Count: > 0 } path ? Node(path[0]) : At;
    }
}
