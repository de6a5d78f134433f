using System;
using Jix.Util;

// Moves 1043 to 2000.

/// <summary>Roams from cell to cell; as soon as the hero shares the row or column, runs along it for a second at three times its speed.</summary>
public sealed class AIMove1044(EntityBase entity) : AIMovePath(entity)
{
    Vector2Int line;
    float until;
    bool runs;

    protected override void OnInitBase()
    {
        runs = false;
        Roam();
        Start();
    }

    void Roam() { if (!Follow(0.2f)) Find(Map.RandomPosition()); }

    protected override void OnUpdate(float delta)
    {
        var cell = Map.GetRoomXY(At);
        if (runs)
        {
            Steer();
            var ahead = new Vector2Int(cell.x + line.x, cell.y - line.y);       // rows grow towards the viewer
            if (Now >= until || !(Me.GetFlying() ? Map.IsValid(ahead) : Map.IsEmpty(ahead))) End();
        }
        else if (Hero && Map.ExcuteRelativeDirection(cell, Map.GetRoomXY(Hero!.position), out line, Me.GetFlying()))
        {
            (runs, until) = (true, Now + 1);
            Send("Continuous", true);
            Aim(new(line.x, 0, line.y), 3);
        }
        else
        {
            Roam();
            Steer();
        }
    }

    protected override void OnEnd()
    {
        Stop();
        Send("Idle", true);
    }
}

/// <summary>Up, after the hero in the air, and down after a warning. Its shadow tells where.</summary>
public sealed class AIMove1046(EntityBase entity, float height, float alltime) : AIMoveBase(entity)
{
    const float flytime = 0.4f, warningtime = 0.6f;
    Vector3 from, to;
    GroundShadowCtrl? shadow;
    float time;
    int phase;

    protected override void OnInitBase()
    {
        (time, phase) = (0, 0);
        Me.SprintWeaponID = Me.m_Data.WeaponID;
        Me.PlayEffect(10007025, At);
        shadow = Me.PlayEffect(10007023, At)?.GetComponent<GroundShadowCtrl>();
        if (!shadow) return;
        shadow!.Init(alltime);
        shadow.FlyUp(flytime);
    }

    void Begin(int next)
    {
        if (phase == next) return;
        phase = next;
        if (next == 1) Me.m_AniCtrl.SendEventSound("Attack01Prev");
        if (next == 3 && shadow) shadow!.FlyDown(flytime);
        if (next < 3) Aim2Hero();
    }

    void Aim2Hero() => (from, to) = (At with { Y = 0 }, Hero!.position with { Y = 0 });

    protected override void OnUpdate(float delta)
    {
        if (!Hero) return;
        time += Delta;
        if (shadow) shadow!.Transform.Position = At with { Y = 0 };
        float follow = alltime - 2 * flytime - warningtime, warn = flytime + follow, fall = warn + warningtime;
        if (time <= flytime)
        {
            Begin(1);
            Me.SetPosition(Vector3.Lerp(from, to, time / flytime) with { Y = height * time / flytime });
        }
        else if (time <= warn)
        {
            Begin(2);
            float far = Vector3.Distance(At with { Y = 0 }, Hero!.position);
            if (far >= 2) Aim2Hero();
            if (far < 1.5f && time > 1) time = warn;
            var goal = Vector3.Lerp(from, to, 1 - (warn - time) / follow) with { Y = height };
            var way = goal - At;
            Me.SetPosition(way.Length() <= 0.1f ? goal : At + Vector3.Normalize(way) * 0.1f);
        }
        else if (time <= fall)
        {
            if (shadow) shadow!.FlyDownWarning(warningtime);
        }
        else if (time <= alltime)
        {
            Begin(3);
            Me.SetPosition(At with { Y = height * (alltime - time) / flytime });
        }
        else End();
    }

    protected override void OnEnd()
    {
        Me.SprintWeaponID = 0;
        Me.SetPosition(At with { Y = 0 });
        if (shadow) shadow!.OnEnd();
        if (Me.Acts) Me.PlayAttrEffect(10007024, At, 1, 0, 1f);
    }
}

/// <summary>Sprays shots in a spiral while it dashes.</summary>
public class AIMove1057 : AIMove1009
{
    readonly float every, step;
    int timer;
    float angle;

    public AIMove1057(EntityBase entity) : this(entity, 0.2f, 44) { }

    protected AIMove1057(EntityBase entity, float every, float step) : base(entity)
    {
        (this.every, this.step) = (every, step);
        (backtime, alltime, moveRatio, runString) = (0.8f, 1.6f, 24, "CastSpell");
    }

    protected override void OnBackEvent()
    {
        angle = Me.eulerAngles.Y;
        timer = TimeRegister.Register(nameof(AIMove1057), every, () => Me.Shoot(5061, Me.m_Body.LeftBullet!.Transform.Position, angle += step));
    }

    protected override void OnEnd()
    {
        base.OnEnd();
        TimeRegister.UnRegister(timer);
    }
}

/// <summary>To the free cell nearby that is farther from the middle between it and the hero than it stands itself.</summary>
public sealed class AIMove2000(EntityBase entity, int min, int max) : AIMove1002(entity, min, max)
{
    protected override Vector3 RandomNextMove(int range)
    {
        var end = At;
        var middle = Hero ? (At + Hero!.position) / 2 : At;
        float far = Vector3.Distance(At, middle);
        foreach (var cell in Map.GetNearEmptyList(At, out _, range))
            if (Map.GetWorldPosition(cell) is var place && Vector3.Distance(place, middle) > far) end = place;
        return GameLogic.Release.Path.FindingPath(At, end) is { Count: > 0 } path ? Node(path[0]) : At;
    }
}
