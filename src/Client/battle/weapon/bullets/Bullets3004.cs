using System;
using System.Collections.Generic;
using Jix.Util;

// The bullets from 3004 on that fly or strike in a way of their own.

/// <summary>Flies where it points, also downwards.</summary>
public class Bullet3004 : BulletBase
{
    protected override void OnUpdate(float m_fInterpolation)
    {
        float step = mSpeed * Updater.delta;
        CurrentDistance += step;
        Transform.Position += Transform.Forward * step;
        if (Transform.Position.Y < 0 || CurrentDistance > 100) overDistance();
    }
}

/// <summary>Turns ever faster until it points at its place.</summary>
public class Bullet3006 : BulletBase
{
    Vector3 endpos;
    float perangle, left, maxangle;

    public void SetEndPos(Vector3 endpos, float offsetangle)
    {
        this.endpos = endpos;
        left = maxangle = MathF.Abs(offsetangle) + 60;
    }
    protected override void OnInit() => (perangle, left) = (-1, maxangle);
    protected override void OnUpdate(float m_fInterpolation)
    {
        float heading = OnCells(AngleTo(endpos));
        perangle++;
        if (left > 0) left -= SteerTo(heading, perangle);
        if (MathF.Abs(bulletAngle - heading) < 0.01f) left = 0;
        Fly(FrameDistance);
    }
}

public class Bullet3007 : Bullet1031;
/// <summary>Its hits set off no further ones.</summary>
public class Bullet3013 : BulletBase
{
    public float enabletime = 0.03f;
    protected override void OnInit()
    {
        bLight45 = true;
        SetBoxEnableOnce(enabletime);
    }
}

/// <summary>Fades in for a second, then flies.</summary>
public class Bullet3014 : BulletBase
{
    Renderer? shown;
    float flytime;

    protected override void OnInit()
    {
        flytime = 1;
        shown = mBulletModel ? mBulletModel.GetComponentInChildren<Renderer>() : null;
    }
    protected override void OnUpdate(float m_fInterpolation)
    {
        if (flytime <= 0)
        {
            base.OnUpdate(m_fInterpolation);
            return;
        }
        flytime -= Updater.delta;
        if (shown) shown.Color = Color.White with { A = Math.Clamp(1 - flytime, 0, 1) };
    }
}
public class Bullet3018 : BulletFlySwordBase { protected override float[] OnGetBuffArg() => [1]; }

public class Bullet4001 : BulletBase;
public class Bullet4003 : Bullet1001;

public class Bullet5005 : BulletBase
{
    public override void SetTarget(EntityBase? entity, int size = 1)
    {
        base.SetTarget(entity, size);
        PosFromStart2Target = MathF.Max(PosFromStart2Target + Rng.Float(-5, 5), 0.01f);
    }
}
public class Bullet5006 : Bullet5005;
public class Bullet5007 : Bullet5005;
public class Bullet5016 : Bullet8001;
public class Bullet5017 : Bullet8001;
public class Bullet5025 : Bullet5005;
public class Bullet5026 : Bullet1006 { public override float RotateAngle => 0.75f; }
public class Bullet5027 : Bullet5005;
public class Bullet5034 : Bullet1031 { public Bullet5034() => (playtime, centerz) = (0.25f, 11.8f); }
public class Bullet5035 : Bullet1032;
public class Bullet5037 : BulletBase;

/// <summary>Drops straight down.</summary>
public class Bullet5039 : Bullet5040
{
    protected override void OnUpdate(float m_fInterpolation)
    {
        Transform.Position -= new Vector3(0, FrameDistance, 0);
        if (Transform.Position.Y <= 0) overDistance();
    }
}
public class Bullet5040 : Bullet1018 { protected override int Strike => Other(1, 5065); }
public class Bullet5043 : Bullet3006;

/// <summary>Weaves from side to side.</summary>
public class Bullet5046 : BulletBase
{
    float onetime = 1, movedis = 0.6f, starttime;
    Curve? curve;
    Vector3 straightpos;

    protected void Weave(float onetime, float movedis, int curveId) => (this.onetime, this.movedis, curve) = (onetime, movedis, CurveOf(curveId));

    protected override void OnInit()
    {
        curve ??= CurveOf(100011);
        starttime = Updater.AliveTime;
        SetHeading(OnCells(bulletAngle));
        straightpos = Transform.Position;
    }
    protected override void OnUpdate(float m_fInterpolation)
    {
        float percent = (Updater.AliveTime - starttime) / onetime % 1;
        Transform.Position = straightpos;
        Fly(FrameDistance);
        straightpos = Transform.Position;
        if (bInit) Transform.Position += new Vector3(-moveY, 0, moveX) * (movedis * curve!.Evaluate(percent));
    }
}
public class Bullet5047 : Bullet5046 { protected override void OnSetArgs() { if (mArgs is [var id, ..]) Weave(2.4f, 2.5f, (int)id); } }
public class Bullet5049 : Bullet5047;

public class Bullet5050 : BulletBase { protected override void OnOverDistance() => SpawnRing(5051, 4, 45, 1); }

/// <summary>A flame that grows; it hits whoever stands in it again and again.</summary>
public class Bullet5056 : BulletBase
{
    Curve curve;
    Effects.Beam? beam;
    float mBoxTime;

    protected override void AwakeInit()
    {
        HitsWithBoxes(1, Vector3.One);
        curve = CurveOf(100019);
    }
    protected override void OnInit()
    {
        beam = FindBeam();
        Grow(mBoxTime = 0);
    }
    protected override void UpdateProcess(float m_fInterpolation)
    {
        base.UpdateProcess(m_fInterpolation);
        if (bInit) Grow(mBoxTime = Math.Clamp(mBoxTime + Updater.delta, 0, 1));
    }
    void Grow(float time)
    {
        float length = curve.Evaluate(time) * 20;
        Reach(length);
        if (beam) beam.Length = length;
        mHitList.Clear();
    }
}
public class Bullet5057 : Bullet1003;

/// <summary>Sheds crosses on its way.</summary>
public class Bullet5062 : BulletBase
{
    const float perdis = 3.5f;
    float createdis;

    protected override void OnInit() => createdis = perdis;
    protected override void UpdateProcess(float m_fInterpolation)
    {
        base.UpdateProcess(m_fInterpolation);
        if (!bInit || CurrentDistance <= createdis) return;
        createdis += perdis;
        CreateBullets();
    }
    protected void CreateBullets() => SpawnRing(5063, 4, Rand(0, 360) + bulletAngle, Transform.Position.Y);
}
public class Bullet5063 : Bullet1006 { public override float RotateAngle => 1.1f; }

/// <summary>Rises, and sheds crosses from where it hangs.</summary>
public class Bullet5064 : BulletBase
{
    const float time = 1.25f, alltime = 3.9f;
    float starttime, updatetime;
    bool bStartCreate;

    protected override void OnInit()
    {
        bStartCreate = false;
        mSeqPool.Get().Then(Tween.To(Transform.Position.Y, 0.8f, 1, y => Transform.Position = Transform.Position with { Y = y })).Call(() =>
        {
            bStartCreate = true;
            starttime = updatetime = Updater.AliveTime - Rand(0, 0.5f);
        });
    }
    protected override void UpdateProcess(float m_fInterpolation)
    {
        if (!bStartCreate) return;
        base.UpdateProcess(m_fInterpolation);
        if (!bInit) return;
        if (Updater.AliveTime - updatetime > time)
        {
            updatetime += time;
            SpawnRing(5063, 4, Rand(0, 360) + bulletAngle, Transform.Position.Y);
        }
        if (Updater.AliveTime - starttime > alltime) overDistance();
    }
}

/// <summary>Sets off a little further on.</summary>
public class Bullet5071 : BulletBase { protected override void OnInit() => OnMove(0); }

/// <summary>Rebounds for ever.</summary>
public class Bullet5082 : Bullet1065
{
    protected override int More => 1_000_000;
    protected override void OnInit() => mDistance = float.MaxValue;
}

/// <summary>Carries four others; their lines show before each change.</summary>
public class Bullet5091 : BulletBase
{
    const float perdis = 7;
    public GameObject? lines;
    readonly List<BulletBase> bullets = new();
    float createdis;

    protected override void OnInit()
    {
        FliesUpright();
        createdis = perdis;
        DeInitBullets();
        TransformTool.SetActive(lines, false);
    }
    protected override void UpdateProcess(float m_fInterpolation)
    {
        base.UpdateProcess(m_fInterpolation);
        if (!bInit) return;
        TransformTool.SetActive(lines, CurrentDistance > createdis - 3.5f);
        if (CurrentDistance <= createdis) return;
        createdis += perdis;
        for (int k = 0; k < 4; k++)
        {
            BulletBase bullet = Spawn(Other(0, 5092), Vector3.Zero, 0);
            GameTools.SetParentNormal(bullet.Transform, Transform);
            bullet.Transform.EulerAngles = new(0, k * 90, 0);
            bullets.Add(bullet);
        }
    }
    void DeInitBullets()
    {
        // one that has gone before may carry on for somebody else by now
        foreach (BulletBase bullet in bullets) if (bullet && bullet.Transform.Parent == Transform) bullet.DeInit();
        bullets.Clear();
    }
    protected override void OnDeInit()
    {
        DeInitBullets();
        base.OnDeInit();
    }
}

public class Bullet5096 : Bullet1031 { public Bullet5096() => (playtime, centerz) = (0.34f, 25); }
public class Bullet5102 : BulletBase;

/// <summary>Strikes, and throws three others.</summary>
public class Bullet5106 : BulletHitOnceBase { protected override void OnStrike() => SpawnRing(Other(1, 5107), 3, Rand(0, 360), 0.5f); }

/// <summary>Looks after the hero for a part of its way.</summary>
public class Bullet5130 : Bullet3004
{
    protected override void OnUpdate(float m_fInterpolation)
    {
        if (!GameLogic.Self) return;
        if (CurrentDistance is > 5 and < 20) Transform.LookAt(GameLogic.Self.position);
        base.OnUpdate(m_fInterpolation);
        if (bInit && m_Entity && m_Entity.GetIsDead()) overDistance();
    }
}

/// <summary>Turns back at a wall and returns to who threw it.</summary>
public class Bullet8001 : BulletBase
{
    const int Turn = 1008001;
    bool returning;

    /// <summary>On its way back it may hurt who has felt it already.</summary>
    protected virtual bool HitsAgain => true;

    protected override void OnInit()
    {
        returning = false;
        HitWallAction = OnThroughWalls;
    }

    void OnThroughWalls(Collider collider)
    {
        if (returning) return;
        returning = true;
        if (HitsAgain) mHitList.Clear();
        Show(Turn);
        if (m_Entity) mBulletTransmit.AddAttackRatio(1 + m_Entity.m_EntityData.attribute.WeaponRoundBackAttackPercent.Value);
    }

    protected override void OnUpdate(float m_fInterpolation)
    {
        if (returning && !m_Entity)
        {
            overDistance();
            return;
        }
        if (returning) SetHeading(AngleTo(m_Entity!.position));
        OnDoMove(FrameDistance);
        if (returning && Vector3.Distance(Transform.Position, m_Entity!.position) < 2) overDistance();
    }
}

/// <summary>Hurts once a throw.</summary>
public class BulletHomeward : Bullet8001 { protected override bool HitsAgain => false; }

/// <summary>Its trail is longer while it pierces.</summary>
public class Bullet8002 : BulletBase { protected override void OnThroughTrailShow(bool show) => mTrailCtrl?.SetTrailTime(show ? 2 : 1); }

/// <summary>A blade that walls strike away.</summary>
public class Bullet8003 : Bullet8002
{
    const int Clash = 1408003;

    protected override void AwakeInit() => meshAlphaAction = alpha =>
    {
        if (!childMesh) return;
        foreach (Renderer shown in childMesh.GetComponentsInChildren<Renderer>()) shown.Color = shown.Color with { A = alpha };
    };
    protected override void OnInit()
    {
        meshAlphaAction!(1);
        HitWallAction = _ =>
        {
            Show(Clash);
            Catapult();
        };
    }
    protected override Transform GetTrailAttParent()
    {
        Transform? own = childMesh ? childMesh.Find("child/trailattparent") : null;
        return own ? own : Transform;
    }
}

public class Bullet8004 : Bullet1001;
public class Bullet8901 : Bullet1001;
public class Bullet1004600 : BulletBase;

/// <summary>Hangs still for a moment after it has left the bow.</summary>
public class Bullet1010501 : BulletBase
{
    float mDelayTime;
    protected override void OnInit()
    {
        mDelayTime = Updater.AliveTime + 0.4f;
        OnMove(0);
    }
    protected override void OnUpdate(float m_fInterpolation) { if (Updater.AliveTime > mDelayTime) base.OnUpdate(m_fInterpolation); }
}

/// <summary>Looks for a target on its way, once.</summary>
public class Bullet1010701 : BulletBase
{
    EntityBase? mTarget;
    float find;

    protected override void OnInit() => (find, mTarget) = (Updater.AliveTime + 0.6f, null);
    protected override void OnUpdate(float m_fInterpolation)
    {
        if (Updater.AliveTime >= find)
        {
            find = float.MaxValue;
            mTarget = GameLogic.Release.Entity.GetNearEntity(this, false);
        }
        if (mTarget && !mTarget.GetIsDead()) SteerTo(AngleTo(mTarget.position), 2);
        Fly(FrameDistance);
    }
    protected override void OnArrowEject(EntityBase next) => mTarget = next;
}

/// <summary>A pet's: it leaves aside of the owner and bends towards whom the pet has seen.</summary>
public class Bullet20010 : BulletBase
{
    protected override void OnMove(float m_fInterpolation)
    {
        if (Target && !Target.GetIsDead()) SteerTo(AngleTo(Target.position), 5);
        base.OnMove(m_fInterpolation);
    }
}
