using System;
using Jix.Util;

// Moves 1027 to 1042.

public sealed class AIMove1027(EntityBase entity, int range) : AIMoveBurrow(entity)
{
    protected override void Plan()
    {
        Sink();
        After(0.6f, () =>
        {
            Map.RandomItem(Hero ? Hero : Me, Math.Max(range, 1), out float x, out float z);
            Announce(new(x, 0, z));
        });
        After(Sign, Rise);
        After(0.5f, End);
    }
}

public sealed class AIMove1028(EntityBase entity) : AIMove1007(entity)
{
    int reboundcount;
    float until;
    bool turned;
    protected override float Factor => 3 - 0.4f * reboundcount;

    protected override void Begin()
    {
        (reboundcount, until, turned) = (0, float.MaxValue, false);
        if (HasTarget(out var target)) Me.m_AttackCtrl.RotateHero(target); else End();
    }

    protected override void OnRebound()
    {
        if (++reboundcount == 3) until = Now + 1;
        if (reboundcount > 3) End();
    }

    protected override void OnUpdate(float delta)
    {
        if (!turned)
        {
            if (!Me.m_AttackCtrl.RotateOver()) return;
            turned = true;
            Set(Utils.GetDirection(Me.m_AttackCtrl.GetCurrentAngle()));
            Start();
            Pose("Skill", "Hitted");
            Send("Skill");
        }
        base.OnUpdate(delta);
        if (Now > until) End();
    }
}

public sealed class AIMove1031(EntityBase entity, float flytime, float peradd) : AIMoveBase(entity)
{
    const float maxadd = 50;
    float offsetangle, starttime;
    int side;

    protected override void OnInitBase()
    {
        side = GameLogic.Random(0, 2) == 0 ? 1 : -1;
        starttime = Now;
        Weave();
        if (Me.HidesHero) End(); else Start();
    }

    void Weave()
    {
        offsetangle += peradd * side;
        if (MathF.Abs(offsetangle) >= maxadd) side = -MathF.Sign(offsetangle);
        if (HasHero(out var hero)) Aim(Utils.GetDirection(Utils.getAngle(hero.position - At) + offsetangle));
    }

    protected override void OnUpdate(float delta)
    {
        Weave();
        Steer();
        if (flytime > 0 && Now - starttime > flytime || Me.HidesHero) End();
    }

    protected override void OnEnd() => Stop();
}

public sealed class AIMove1032(EntityBase entity, float ratio, int time) : AIMove1008(entity, ratio, time, Hit)
{
    const int Hit = 3100015;

    protected override void OnMoving()
    {
        base.OnMoving();
        m_MoveData.action = "Run";
        Pose("Run", "Skill");
    }
}

/// <summary>Gone, and there again that far from the hero or anywhere; nothing when it is near already.</summary>
public sealed class AIMove1033(EntityBase entity, float near, int range, bool toHero) : AIMoveSteps(entity)
{
    const float Sign = .7f;
    bool hidden;

    protected override void Plan()
    {
        if (!HasHero(out var hero) || Vector3.Distance(hero.position, At) < near) { End(); return; }
        Send("Skill");
        After(0.5f, () => Me.PlayEffect(ConstString.Effect.Mound, At));
        After(0.4f, () => Show(false));
        After(0.3f, () =>
        {
            Me.SetPosition(Me.GetRoomAt(toHero ? Map.GetWorldPosition(Map.RandomItemSidePos(Hero ? Hero.position : At, range)) : Map.RandomPosition()));
            Mark(At, Sign);
        });
        After(Sign, () =>
        {
            Unmark();
            Show(true);
            Send("Skill");
            Me.PlayEffect(ConstString.Effect.Mound, At);
        });
        After(0.6f, End);
    }

    void Show(bool value)
    {
        if (hidden == !value) return;
        hidden = !value;
        Me.ShowEntity(value);
    }

    protected override void OnEnd()
    {
        Show(true);
        base.OnEnd();
    }
}

/// <summary>One to three cells in one of eight directions, half of the times the hero's.</summary>
public sealed class AIMove1034(EntityBase entity) : AIMoveBase(entity)
{
    static readonly Vector2Int[] sectors = [new(0, -1), new(1, -1), new(1, 0), new(1, 1), new(0, 1), new(-1, 1), new(-1, 0), new(-1, -1)];
    float left;

    protected override void OnInitBase()
    {
        var own = Map.GetRoomXY(At);
        var cell = Map.RandomItemSide(Me, 1);
        bool leaves = Me.HidesHero;
        if ((leaves || GameLogic.Random(0, 100) < 50) && HasHero(out var hero))
        {
            var way = sectors[(int)(Utils.getAngle(leaves ? At - hero.position : hero.position - At) / 45 + 0.5f) % 8];
            var ahead = new Vector2Int(own.x + way.x, own.y + way.y);
            cell = Map.IsEmpty(ahead) ? ahead : Map.RandomItemSide(Me, 1);
        }
        var step = new Vector2Int(cell.x - own.x, cell.y - own.y);
        for (int i = 0; i < 2 && Map.IsEmpty(new Vector2Int(cell.x + step.x, cell.y + step.y)); i++) cell = new(cell.x + step.x, cell.y + step.y);
        var place = Map.GetWorldPosition(cell);
        left = Vector3.Distance(At, place);
        AimAt(place);
        Start();
    }

    protected override void OnUpdate(float delta)
    {
        Steer();
        if ((left -= Me.m_EntityData.GetSpeed() * Delta) <= 0) End();
    }

    protected override void OnEnd() => Stop();
}

public sealed class AIMove1035(EntityBase entity, int range, float playerrange, float ratio) : AIMoveHop(entity, 0, 0, 5, 100023)
{
    protected override Vector3 Landing()
    {
        const int Sound = 5100007;
        SoundManager.PlayAtPos(Sound, At);
        Map.RandomItemSide(Me, range, out float x, out float z);
        var place = new Vector3(x, 0, z);
        if (HasHero(out var hero) && Vector3.Distance(hero.position, At) < playerrange && GameLogic.Random(0f, 1f) < ratio) place = hero.position;
        alltime = Vector3.Distance(place, At) / 7;
        return place;
    }

    protected override void OnLand()
    {
        if (Me.IsElite) Me.Ring(5061, At + Vector3.UnitY * 0.5f, 6, GameLogic.Random(0f, 360f));
        End();
    }
}

public sealed class AIMove1036(EntityBase entity, float ratio, int time) : AIMove1008(entity, ratio, time, ConstString.Effect.RushHit)
{
    float next;

    protected override void OnMoving()
    {
        base.OnMoving();
        next = Now + 0.3f;
    }

    protected override void OnUpdate(float delta)
    {
        if (isStart && Now >= next)
        {
            next += 0.3f;
            Me.Shoot(Me.m_Data.GetWeaponID(0, 5030), At + Vector3.UnitY, GameLogic.Random(0f, 360f));
        }
        base.OnUpdate(delta);
    }
}

/// <summary>Throws three fires anywhere.</summary>
public sealed class AIMove1037(EntityBase entity) : AIMoveSteps(entity)
{
    protected override void Plan()
    {
        Send("Skill");
        After(0.6f, () =>
        {
            for (int i = 0; i < 3; i++) GameLogic.Release.Bullet.CreateBullet(Me, 5037, Map.RandomPosition(), GameLogic.Random(0, 2) * 90);
        });
        After(0.4f, End);
    }
}

public sealed class AIMove1038(EntityBase entity, int count, int weapon) : AIMoveSteps(entity)
{
    protected override void Plan()
    {
        Send("Skill");
        for (int i = 0; i < count; i++) After(0.3f, () => Me.Shoot(weapon, Map.RandomPosition() + Vector3.UnitY * 20, 0));
        After(0, End);
    }
}

public class AIMove1039(EntityBase entity, int range) : AIMove1023(entity, range)
{
    protected override Vector3 Goal()
    {
        Map.RandomItemSide(Me, range, out float x, out float z);
        return new(x, 0, z);
    }
}

/// <summary>Who lands to hurt stays until its pose has ended.</summary>
public sealed class AIMove1040(EntityBase entity, int range, bool hurts, int effect) : AIMoveHop(entity, 0, 0.65f, 6, 100010)
{
    bool landed;
    protected override bool Hurts => hurts || base.Hurts;

    protected override Vector3 Landing()
    {
        landed = false;
        Map.RandomItemSide(Hero ? Hero : Me, range, out float x, out float z);
        return new(x, 0, z);
    }

    protected override void OnUpdate(float delta) { if (!landed) base.OnUpdate(delta); }

    protected override void OnLand()
    {
        landed = true;
        if (!hurts || !Me.mAniCtrlBase!.IsCurrentState("Skill")) End(); else EndWithPose();
    }

    protected override void OnEnd()
    {
        base.OnEnd();
        if (effect != 0 && Me.Acts) Me.PlayEffect(effect, At);
    }
}

public sealed class AIMove1041(EntityBase entity) : AIMoveBase(entity)
{
    const int Count = 30;
    const float Every = 0.1f;
    int shots;
    float start;

    protected override void OnInitBase()
    {
        (shots, start) = (0, Now);
        Pose("Continuous", "Recharging");
        Send("Continuous");
    }

    void Shot()
    {
        if (!HasTarget(out var target)) { End(); return; }
        float angle = Utils.getAngle(target.position - At);
        Me.Shoot(Me.m_Data.GetWeaponID(0, 5046), At + Vector3.UnitY * 2, GameLogic.Random(angle - 90, angle + 90));
    }

    protected override void OnUpdate(float delta)
    {
        if (HasTarget(out var target)) Me.m_AttackCtrl.RotateHero(target);
        for (; !IsEnd && shots < Count && Now >= start + shots * Every; shots++) Shot();
        if (shots == Count && !IsEnd) End();
    }

    protected override void OnEnd() => Send("Idle", true);
}

public sealed class AIMove1042(EntityBase entity, int effectid) : AIMoveBase(entity)
{
    const float movetime = 0.5f, alldis = 15, perdis = 1.5f;
    readonly BulletRedLineCtrls lane = new();
    GameObject? effect;
    Vector3 way;
    float starttime, moved, shot;
    int side;
    bool claw;

    protected override void OnInitBase()
    {
        if (!HasTarget(out var target)) { End(); return; }
        side = GameLogic.Random(0, 2) == 0 ? 1 : -1;
        (starttime, moved, shot, claw) = (0, 0, 0, false);
        way = WayTo(target);
        Pose("Skill", "ClawAttack", -0.35f);
        Send("Skill");
        EndWithPose();
        Me.m_AttackCtrl.RotateHero(target);
    }

    protected override void OnUpdate(float delta)
    {
        if (starttime == 0)
        {
            if (!Me.m_AttackCtrl.RotateOver()) return;
            starttime = Now + BulletRedLineCtrls.Sign;
            lane.Init(Me, alldis);
            return;
        }
        float t = Now - starttime;
        if (moved >= alldis) lane.Deinit();
        if (t < 0 || moved >= alldis) return;
        if (moved == 0) lane.Follow();
        if (t >= 0.2f && !claw) Claw();
        float step = MathF.Min(t / movetime, 1) * alldis - moved;
        moved += step;
        Me.SetPositionBy(way * step);
        if ((shot += step) < perdis) return;
        shot -= perdis;
        side = -side;
        Me.Shoot(Me.m_Data.GetWeaponID(0, 5046), At + Vector3.UnitY, Me.eulerAngles.Y + GameLogic.Random(-45f, 45f) + 90 * side);
    }

    void Claw()
    {
        claw = true;
        if (effectid != 0) effect = Me.PlayEffect(effectid);
        int weapon = Me.m_Data.GetWeaponID(1, 5048);
        GameLogic.Release.Bullet.CreateBullet(Me, weapon, bullet =>
        {
            bullet.SetBulletAttribute(new(Me, weapon, true));
            if (Me.m_Body.LeftWeapon) GameTools.SetParentNormal(bullet.GameObject, Me.m_Body.LeftWeapon.Transform);
        });
    }

    protected override void OnEnd()
    {
        lane.Deinit();
        GameLogic.EffectCache(effect);
        effect = null;
    }
}
