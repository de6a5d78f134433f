using System;
using System.Collections.Generic;
using Jix.Util;

// Bullets that hurt along a line. The model holds a beam that is drawn as long as they reach.

/// <summary>A ray from its place to the next wall. Some warn first, turn, or stop at the hero.</summary>
public class Bullet1024 : BulletBase
{
    const float line_update_time = 0.2f;
    const int Burns = 3002;
    static readonly List<CastHit> seen = new();
    protected bool Live => Updater.AliveTime >= warnEnd;
    Effects.Beam? beam;
    float warnEnd, born;

    /// <summary>How far it reaches at most, and how long it only warns.</summary>
    protected virtual float lineDistance => 100;
    protected virtual float warnTime => 0;
    /// <summary>Bodies stop it, and it burns the hero all the time.</summary>
    protected virtual bool bCheckPlayer => false;
    /// <summary>The part of its shooter that it comes from; none: it stays where it is.</summary>
    protected virtual GameObject? Source => null;
    /// <summary>That part of its shooter, or who has none: himself.</summary>
    protected GameObject? From(GameObject? part) => part ? part : m_Entity ? m_Entity.GameObject : null;
    /// <summary>Degrees that it turns in a frame.</summary>
    protected virtual float Turns => 0;
    protected virtual bool Measures => Source;

    protected override void AwakeInit() => HitsWithBoxes(1, new(0.5f, 2, 0));

    protected override void OnInit()
    {
        beam = FindBeam();
        born = Updater.AliveTime;
        warnEnd = born + warnTime;
        CheckBulletLength();
        UpdateLineWidth();
    }

    protected override void OnUpdate(float m_fInterpolation)
    {
        if (!m_Entity || m_Entity.GetIsDead())
        {
            overDistance();
            return;
        }
        if (Turns != 0) SetHeading(bulletAngle + Turns);
        if (Source)
        {
            Transform.Position = m_Entity.position with { Y = (GameLogic.Self ? GameLogic.Self.position.Y : 0) + 0.5f };
            if (beam && m_Entity.m_Body.LeftBullet) beam.Rise = m_Entity.m_Body.LeftBullet.Transform.Position.Y - Transform.Position.Y;
        }
        if (Measures) CheckBulletLength();
        UpdateLineWidth();
    }

    /// <summary>A warning is thin; the beam itself swells, and thins out at its end.</summary>
    void UpdateLineWidth()
    {
        if (!beam) return;
        float now = Updater.AliveTime, end = born + m_Data.AliveTime / 1000f;
        float wide = MathF.Min((now - warnEnd) / line_update_time, m_Data.AliveTime > 0 ? (end - now) / line_update_time : 1);
        beam.Size = Live ? Math.Clamp(wide, 0, 1) : 0.3f;
    }

    void CheckBulletLength()
    {
        Vector3 from = Source ? Source.Transform.Position : Transform.Position;
        int layers = 1 << LayerManager.MapOutWall;
        if (!m_Data.bThroughInsideWall) layers |= 1 << LayerManager.Stone | 1 << LayerManager.Player | 1 << LayerManager.BulletResist;
        Physics.RayCast(from, Utils.GetDirection(bulletAngle), lineDistance, layers, seen);
        float length = lineDistance;
        foreach (CastHit hit in seen)
        {
            GameObject o = hit.Collider.GameObject;
            bool body = o.Layer == LayerManager.Player;
            if (o.Layer == LayerManager.Stone && m_Data.bThroughWall || body && (!bCheckPlayer || m_Entity && o == m_Entity.GameObject)) continue;
            length = hit.Distance;
            if (body && o.Tag == "Player")
                if (Live) ContinueHitBody();
                else length += 0.9f;
            break;
        }
        if (beam) beam.Length = length;
        Reach(Live ? length : 0);
    }

    void ContinueHitBody()
    {
        if (m_Entity!.GetIsDead() || Time.Frame % 6 != 0) return;
        EntityData data = m_Entity.m_EntityData;
        GameLogic.SendHit_Buff(m_Entity.m_HatredTarget, m_Entity, -data.GetAttack(data.GetWeaponAttack(m_Data.WeaponID)), EElementType.eNone, Burns, 0);
    }
}

public class Bullet1025 : Bullet1024
{
    protected override float lineDistance => 12;
    protected override float warnTime => 0.6f;
    protected override bool bCheckPlayer => true;
    protected override GameObject? Source => From(m_Entity ? m_Entity.m_Body.LeftWeapon : null);
    protected override float Turns => Live && GameLogic.Self ? Utils.getAngle(GameLogic.Self.position - m_Entity!.position) < bulletAngle ? -0.3f : 0.3f : 0;
}
public class Bullet1026 : Bullet1025
{
    /// <summary>To the left.</summary>
    public bool addAngle;
    protected override float lineDistance => 20;
    protected override float Turns => !Live ? 0 : addAngle ? -0.5f : 0.5f;
}
public class Bullet1027 : Bullet1024
{
    protected override float lineDistance => 10;
    protected override float Turns => 0.5f;
    protected override bool Measures => true;
}
public class Bullet1048 : Bullet1024;
public class Bullet5036 : Bullet1025;
public class Bullet5134 : Bullet1025
{
    protected override float lineDistance => 20;
    protected override GameObject? Source => From(m_Entity ? m_Entity.m_Body.LeftBullet : null);
    protected override float Turns => 0;
}
public class Bullet8071 : Bullet1026 { protected override float lineDistance => 30; }
public class Bullet8072 : Bullet8071;

/// <summary>A beam of fixed length that runs around its place.</summary>
public class Bullet1056 : BulletBase
{
    Effects.Beam? beam;
    float range;

    protected override void AwakeInit() => HitsWithBoxes(1, new(0.5f, 2, 0));
    protected override void OnInit() => beam = FindBeam();

    public void InitData(float range, float hitratio)
    {
        this.range = range;
        if (m_Entity) mBulletTransmit.SetAttack((long)(m_Entity.m_EntityData.GetAttackBase() * hitratio));
    }

    protected override void OnUpdate(float m_fInterpolation)
    {
        SetHeading(bulletAngle + 5);
        Reach(range);
        if (beam) beam.Length = range;
    }
}

/// <summary>Fire on the floor as far as the next wall.</summary>
public class Bullet3035 : BulletBase
{
    static readonly List<CastHit> seen = new();

    protected override void AwakeInit() => HitsWithBoxes(1, new(1, 2, 0));

    protected override void OnInit()
    {
        int layers = 1 << LayerManager.MapOutWall;
        if (!m_Data.bThroughInsideWall && !m_Data.bThroughWall) layers |= 1 << LayerManager.Stone;
        float length = Physics.RayCast(Transform.Position, Utils.GetDirection(bulletAngle), 100, layers, seen) ? seen[0].Distance : 100;
        Reach(length);
        if (FindBeam() is { } beam) beam.Length = length;
    }
}

/// <summary>Two sparks with lightning between them that drift apart.</summary>
public class Bullet1076 : BulletBase
{
    const float maxtime = 1, maxWidth = 2;
    Transform? left, right, line;
    float currenttime;

    protected override void AwakeInit() => HitsWithBoxes(1, new(0.4f, 1, 0.4f));

    protected override void OnInit()
    {
        (left, right, line) = (Part("left"), Part("right"), Part("line"));
        currenttime = Updater.AliveTime;
        SetBoxX(0);
    }

    Transform? Part(string name) => childMesh ? childMesh.Find(name) : null;

    protected override void OnUpdate(float m_fInterpolation)
    {
        base.OnUpdate(m_fInterpolation);
        SetBoxX((Updater.AliveTime - currenttime) / maxtime * maxWidth);
    }

    public void SetBoxX(float x)
    {
        x = MathF.Min(x, maxWidth);
        boxList[0].Size = boxList[0].Size with { X = x + 0.4f };
        if (line) line.LocalScale = line.LocalScale with { X = x };
        if (left) left.LocalPosition = new(-x / 2, 0, 0);
        if (right) right.LocalPosition = new(x / 2, 0, 0);
    }
}
/// <summary>The same, turning around its middle.</summary>
public class Bullet1093 : Bullet1076
{
    protected override void OnUpdate(float m_fInterpolation)
    {
        base.OnUpdate(m_fInterpolation);
        Transform.LocalEulerAngles += new Vector3(0, 5, 0);
    }
}

/// <summary>A line that flares up and fades.</summary>
public class Bullet1069 : BulletBase
{
    const float time = 1;
    Curve curve;
    Effects.Beam? beam;
    float updatetime;

    protected override void AwakeInit()
    {
        HitsWithBoxes(1, new(0.5f, 2, 7));
        curve = CurveOf(100024);
    }

    protected override void OnInit()
    {
        beam = FindBeam();
        if (beam) beam.Length = 7;
        updatetime = Updater.AliveTime;
        BoxEnable(false);
        mSeqPool.Get().Wait(time * 0.2f).Call(() => BoxEnable(true));
    }

    protected override void OnUpdate(float m_fInterpolation)
    {
        if (beam) beam.Size = curve.Evaluate((Updater.AliveTime - updatetime) / time);
    }
}
