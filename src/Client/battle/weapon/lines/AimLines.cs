using System;
using System.Collections.Generic;
using Jix.Util;

/// <summary>One red line on the floor: a warning, as long as it is told.</summary>
public sealed class BulletRedLineCtrl : Component
{
    /// <summary>The end of a way, and the parts before it.</summary>
    public Effects.AimLine? line1, line2;

    public void SetLine(bool islast, float length)
    {
        Show(line1, islast, length);
        Show(line2, !islast, length);
    }

    static void Show(Effects.AimLine? line, bool show, float length)
    {
        if (!line) return;
        TransformTool.SetActiveSelf(line.GameObject, show);
        line.Length = length;
    }

    /// <summary>"Here, in so many seconds": it turns no more.</summary>
    public void Fill(float seconds)
    {
        if (line1) line1.Fill(seconds);
        if (line2) line2.Fill(seconds);
    }

    /// <summary>As long as there is room for something that wide.</summary>
    public void UpdateLine(bool throughinsidewall, float width) =>
        SetLine(true, Room(Transform.Position, Transform.EulerAngles.Y, width / 2, throughinsidewall));

    /// <summary>How far one gets from there along a heading, with shoulders to both sides.</summary>
    internal static float Room(Vector3 from, float heading, float shoulder, bool throughinsidewall)
    {
        Vector3 side = Utils.GetDirection(heading + 90) * shoulder;
        RayCastManager.CastMinDistance(from + side, heading, throughinsidewall, out float right);
        RayCastManager.CastMinDistance(from - side, heading, throughinsidewall, out float left);
        return MathF.Min(right, left);
    }

    public void PlayLineWidth(float start = 0, float end = 1, float time = 0.3f)
    {
        foreach (Effects.AimLine? line in new[] { line1, line2 })
        {
            if (!line) continue;
            line.Wide = start;
            Tween.To(start, end, time, wide => { if (line) line.Wide = wide; }).Ease(Ease.Linear);
        }
    }
}

/// <summary>A red line from an entity to its target, which bounces off walls as the shot will.</summary>
public sealed class RedLineCtrl
{
    const int Segment = 10007043;
    const float Reach = 40;

    readonly List<GameObject> RedLineList = new();
    readonly List<BulletRedLineCtrl> lineCtrlList = new();
    EntityBase m_Entity;
    bool bThroughWall;
    int ReboundCount;
    float offsetangle, resultangle;
    Vector3 resultpos, nextpos;

    public void Init(EntityBase entity, bool throughwall, int ReboundCount, float offsetangle)
    {
        (m_Entity, bThroughWall, this.ReboundCount, this.offsetangle) = (entity, throughwall, ReboundCount, offsetangle);
        CreateRedLine();
    }

    void CreateRedLine()
    {
        for (int i = 0; i <= ReboundCount; i++)
        {
            if (GameLogic.PlaceEffect(Segment, m_Entity.m_Body.EffectMask!.Transform.Position) is not { } o) return;
            RedLineList.Add(o);
            lineCtrlList.Add(o.GetComponent<BulletRedLineCtrl>()!);
        }
        UpdateLinesLength();
    }

    /// <summary>Once a frame.</summary>
    public void Update() { if (m_Entity && m_Entity.m_HatredTarget) UpdateLinesLength(); }

    void UpdateLinesLength()
    {
        Transform muzzle = m_Entity.GetBulletCreateNode(0);
        EntityBase? target = m_Entity.m_HatredTarget;
        if (target)
        {
            resultangle = Utils.getAngle(target.position - m_Entity.position) + offsetangle;
            resultpos = muzzle.Position;
            nextpos = m_Entity.position + Utils.GetDirection(resultangle) * Reach;
        }
        for (int i = 0; i < lineCtrlList.Count; i++) Lay(lineCtrlList[i], i == lineCtrlList.Count - 1, muzzle.Position.Y);
    }

    void Lay(BulletRedLineCtrl line, bool last, float height)
    {
        Vector3 way = (nextpos - resultpos) with { Y = 0 };
        line.Transform.Position = resultpos with { Y = height };
        line.Transform.EulerAngles = new(0, resultangle, 0);
        RayCastManager.CastMinDistance(line.Transform.Position, Vector3.Normalize(way), bThroughWall, out float length, out resultpos, out Collider? wall);
        line.SetLine(last, length);
        if (wall) resultangle = Utils.ExcuteReboundWallRedLine(line.Transform, wall);
        nextpos = resultpos + Utils.GetDirection(resultangle) * Reach;
    }

    /// <summary>It follows nobody any more, and the shot comes in so many seconds.</summary>
    public void Fill(float seconds) { foreach (BulletRedLineCtrl line in lineCtrlList) line.Fill(seconds); }

    public void DeInit()
    {
        Fill(0);
        foreach (GameObject o in RedLineList) if (o) GameLogic.EffectCache(o);
        RedLineList.Clear();
        lineCtrlList.Clear();
    }
}

/// <summary>A fan of them.</summary>
public sealed class RedLinesCtrl
{
    readonly List<RedLineCtrl> list = new();

    public void Init(EntityBase entity, bool throughwall, int ReboundCount, int count, float perangle)
    {
        list.Clear();
        for (int i = 0; i < count; i++)
        {
            var line = new RedLineCtrl();
            line.Init(entity, throughwall, ReboundCount, (count - 1) * perangle / 2 - i * perangle);
            list.Add(line);
        }
    }

    public void Update() { foreach (RedLineCtrl line in list) line.Update(); }

    public void DeInit()
    {
        foreach (RedLineCtrl line in list) line.DeInit();
        list.Clear();
    }
}

/// <summary>Red lines that grow out of a body while it takes aim.</summary>
public sealed class BulletRedLineCtrls
{
    /// <summary>So long, at least, the floor shows the way of a body or a shot before.</summary>
    public const float Sign = .6f;
    const float Shots = 0.5f, Bodies = 0.15f;
    /// <summary>Longer than any room.</summary>
    const float Across = 24;
    readonly List<(BulletRedLineCtrl Line, float Angle)> list = new();
    EntityBase m_Entity;
    float time, alltime, most;
    bool through, runs, stays;

    /// <param name="most">No line is longer.</param>
    /// <param name="wide">As many shots beside each other.</param>
    /// <param name="through">Stones don't stop them.</param>
    public void Init(EntityBase entity, float[] angles, float most, float wide = 1, bool through = false)
    {
        Deinit();
        (m_Entity, this.most, this.through, runs, stays, alltime) = (entity, most, through, false, false, Shots);
        if (GameLogic.GetTeam(entity) == 1) return;      // his friends warn nobody
        time = 0;
        Transform body = entity.m_Body.Transform;
        foreach (float angle in angles)
        {
            GameObject o = Resources.Load<GameObject>("Game/Bullet/Bullet1066_RedLine")!.Instantiate(body);
            GameTools.SetParentNormal(o, body);
            o.Transform.LocalEulerAngles = new(0, angle, 0);
            BulletRedLineCtrl line = o.GetComponent<BulletRedLineCtrl>()!;
            line.SetLine(true, 0);
            line.line1!.Wide = wide;
            list.Add((line, angle));
        }
        Updater.AddUpdate("BulletRedLineCtrls", OnUpdate);
        m_Entity.OnDizzy += Stunned;
    }

    /// <summary>Nothing comes of it any more.</summary>
    void Stunned(bool begins) { if (begins) Deinit(); }

    /// <summary>The way that the body itself will take, in so many seconds, to the first stone if it doesn't leap over them: whoever stands far off sees it as early.</summary>
    public void Init(EntityBase entity, float most, float seconds = Sign, bool leaps = false)
    {
        Init(entity, [0], most, entity.TouchReach / Effects.AimLine.Shot, leaps);
        (runs, alltime) = (true, Bodies);
        Fill(seconds);
    }

    /// <summary>He has taken aim: they turn no more, nobody pushes him off them, and they are full when the blow comes.</summary>
    public void Fill(float seconds)
    {
        if (list.Count > 0) m_Entity.StandsFirm = true;
        foreach (var (line, _) in list) line.Fill(seconds);
    }

    float Room(float heading) => runs ? m_Entity.GetFreeWay(Utils.GetDirection(heading) * most, true, through)
        : MathF.Min(most, BulletRedLineCtrl.Room(m_Entity.m_Body.Transform.Position, heading, 0.5f, through));

    void OnUpdate(float delta)
    {
        time = MathJix.Clamp(time + delta, 0, alltime);
        if (!m_Entity || stays) return;
        // all grow alike, and he may still turn
        foreach (var (line, angle) in list)
            if (line) line.SetLine(true, MathF.Min(time / alltime * Across, Room(m_Entity.eulerAngles.Y + angle)));
    }

    /// <summary>The blow has begun: they stay on the floor as they are, wherever he turns.</summary>
    public void Stay()
    {
        Free();
        stays = true;
        foreach (var (line, _) in list) if (line) line.Transform.SetParent(GameNode.m_PoolParent);
    }

    void Free()
    {
        Updater.RemoveUpdate("BulletRedLineCtrls", OnUpdate);
        m_Entity.StandsFirm = false;
        m_Entity.OnDizzy -= Stunned;
    }

    /// <summary>The body sets out: what it has passed is free, and it goes as far as was shown.</summary>
    public void Follow()
    {
        if (list.Count == 0) return;
        Stay();
        Transform way = list[0].Line.Transform;
        m_Entity.DashEnd = way.Position + Utils.GetDirection(way.EulerAngles.Y) * (list[0].Line.line1!.Length * way.LocalScale.X);
        Updater.RemoveUpdate("BulletRedLineCtrls", Shorten);
        Updater.AddUpdate("BulletRedLineCtrls", Shorten);
    }

    void Shorten(float delta)
    {
        foreach (var (line, _) in list)
        {
            if (!line || !m_Entity) continue;
            Vector3 way = Utils.GetDirection(line.Transform.EulerAngles.Y);
            float gone = Vector3.Dot(m_Entity.position - line.Transform.Position, way);
            if (gone <= 0) continue;
            line.Transform.Position += way * gone;
            line.SetLine(true, line.line1!.Length - gone / line.Transform.LocalScale.X);
        }
    }

    public void Deinit()
    {
        if (list.Count == 0) return;
        Free();
        m_Entity.DashEnd = null;
        Updater.RemoveUpdate("BulletRedLineCtrls", Shorten);
        foreach (var (line, _) in list) if (line) line.GameObject.Destroy();
        list.Clear();
    }
}
