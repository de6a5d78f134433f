using System;
using System.Collections.Generic;
using Jix.Util;

// Ways to fly that tables name, and that the numbered bullets begin from. Their numbers are set on templates.

/// <summary>Hangs still for a moment before it flies; until then it hurts nobody.</summary>
public class BulletWaitBase : BulletBase
{
    public float waitTime = 0.5f;
    protected bool bStart { get; private set; }

    protected override void OnInit()
    {
        bStart = false;
        BeforeStart(mSeqPool.Get()).Wait(waitTime).Call(Begin);
    }

    /// <summary>What happens before the wait.</summary>
    protected virtual Tween BeforeStart(Tween steps) => steps;
    protected virtual void Begin() => bStart = true;
    protected override void UpdateProcess(float m_fInterpolation) { if (bStart) base.UpdateProcess(m_fInterpolation); }
}

/// <summary>Rises, waits, flies.</summary>
public class BulletUpWaitBase : BulletWaitBase
{
    public float upTime = 1, upHeight = 1;

    protected override Tween BeforeStart(Tween steps) =>
        steps.Then(Tween.To(Transform.Position.Y, upHeight, upTime, y => Transform.Position = Transform.Position with { Y = y }));
}

/// <summary>Lies there and goes; it can hit for one moment.</summary>
public class BulletWaitOverBase : BulletBase
{
    public float waitTime = 0.5f;

    protected override void OnInit()
    {
        SetBoxEnableOnce(0.3f);
        mSeqPool.Get().Wait(waitTime).Call(overDistance);
    }
}

/// <summary>Waits, then flies off along one of the four sides of the room.</summary>
public class BulletWaitMove4 : BulletBase
{
    public float waitTime = 0.5f;
    bool bStart;

    protected override void OnInit()
    {
        bStart = false;
        BoxEnable(false);
        mSeqPool.Get().Wait(waitTime).Call(() =>
        {
            BoxEnable(true);
            SetHeading(GameLogic.Random(0, 4) * 90);
            bStart = true;
        });
    }

    protected override void OnUpdate(float m_fInterpolation) { if (bStart) base.OnUpdate(m_fInterpolation); }
}

/// <summary>Waits where it was thrown to, then flies back to who threw it.</summary>
public class BulletWaitFly2Self : BulletWaitBase
{
    const float ThrownFor = 0.35f;
    static readonly List<CastHit> walls = new();
    public float thrown = 5;

    protected override Tween BeforeStart(Tween steps)
    {
        Vector3 ahead = Utils.GetDirection(bulletAngle);
        float far = Physics.RayCast(Transform.Position, ahead, thrown + 1, 1 << LayerManager.MapOutWall, walls) ? MathF.Max(walls[0].Distance - 1, 0) : thrown;
        return steps.Then(Transform.MoveTo(Transform.Position + ahead * far, ThrownFor));
    }

    protected override void UpdateProcess(float m_fInterpolation)
    {
        if (!bStart || !bInit) return;
        base.UpdateProcess(m_fInterpolation);
        if (!bInit) return;
        if (!m_Entity)
        {
            overDistance();
            return;
        }
        SetHeading(AngleTo(m_Entity.position));
        if (((m_Entity.position - Transform.Position) with { Y = 0 }).Length() < 0.5f) overDistance();
    }
}

/// <summary>Unfolds in the air, waits, flies.</summary>
public class BulletFlySwordBase : BulletWaitBase
{
    public float scaleTime = 0.5f;
    public BulletFlySwordBase() => waitTime = 0.6f;

    protected override Tween BeforeStart(Tween steps)
    {
        Transform.LocalScale = new(0, 1, 1);
        return steps.Then(Transform.ScaleTo(Vector3.One, scaleTime));
    }
    protected override void Begin()
    {
        TrailShow(true);
        base.Begin();
    }
    protected override void OnSetBulletAttribute() => TrailShow(false);
}

/// <summary>Stays where it is and can hit for a tenth of a second, beside a wall as well.</summary>
public class BulletHitOnceBase : BulletBase
{
    public int DelayTimeEnable = 100;
    float on, off;
    protected override int Layers => LayerManager.GetBullet(LayerManager.BulletLayer.eNone);

    protected override void OnInit()
    {
        BoxEnable(false);
        on = Updater.AliveTime + DelayTimeEnable / 1000f;
        off = on + 0.1f;
    }

    protected override void OnUpdate(float m_fInterpolation)
    {
        if (Pass(ref on))
        {
            BoxEnable(true);
            OnStrike();
        }
        if (Pass(ref off)) BoxEnable(false);
    }

    protected virtual void OnStrike() { }

    static bool Pass(ref float time)
    {
        if (Updater.AliveTime < time) return false;
        time = float.MaxValue;
        return true;
    }
}

/// <summary>Shoots out and slows down.</summary>
public class BulletFastSlowBase : BulletBase
{
    public float alltime = 0.7f, speedratio = 4;
    protected Curve curve;
    protected float time;
    protected virtual void InitCurve() => curve = CurveOf(100006);

    protected override void OnInit()
    {
        InitCurve();
        time = 0;
        SetHeading(OnCells(bulletAngle));
    }

    protected override void OnUpdate(float m_fInterpolation)
    {
        time += Updater.delta;
        UpdateMoveDirection();
        float step = FrameDistance * (1 + speedratio * curve.Evaluate(time / alltime));
        Transform.Position += new Vector3(moveX, 0, moveY * GameLogic.RoomScaleZ) * step;
        CurrentDistance += step;
        if (CurrentDistance >= m_Data.Distance) overDistance();
    }
}

/// <summary>Strikes once, half a second after its mark.</summary>
public class BulletMarked : BulletHitOnceBase { public BulletMarked() => DelayTimeEnable = 500; }

/// <summary>One of many along a way: who has been struck by one is spared by the others.</summary>
public sealed class BulletRidge : BulletHitOnceBase
{
    public BulletRidge() => DelayTimeEnable = 650;
    public sealed class Way { public bool Struck; }
    public Way? way;

    protected override void TriggerExtra(Collider collider) { if (way is not { Struck: true }) base.TriggerExtra(collider); }
    protected override void OnHitEvent(EntityBase entity, float angle)
    {
        base.OnHitEvent(entity, angle);
        if (way != null) way.Struck = true;
    }
}

/// <summary>A crack in the floor, out of which a flame grows and dies down.</summary>
public class BulletFireLineBase : BulletBase
{
    public float warns = 0.5f, maxtime = 0.3f, endtime = 0.8f, MaxLength = 7;
    protected float time;

    protected override void OnInit()
    {
        time = -warns;
        UpdateBoxColloder(0);
    }

    protected override void OnUpdate(float m_fInterpolation)
    {
        if (time < endtime) time += Updater.delta;
        UpdateBoxColloder(time < endtime ? Out : 0);
    }

    protected virtual float Out => Math.Clamp(time / maxtime, 0, 1);

    protected void UpdateBoxColloder(float percent)
    {
        if (boxList.Length == 0) return;
        BoxCollider box = boxList[0];
        if (Transform.Find("flame") is { } flame)
        {
            flame.LocalScale = new(1, 1, time < endtime ? MaxLength : .01f);
            flame.GetComponent<Effects.Tongue>()!.Out = percent;
        }
        (box.Size, box.Center) = (box.Size with { Z = MaxLength * percent }, box.Center with { Z = MaxLength * percent / 2 });
    }
}

/// <summary>A tongue: out, and back into the mouth.</summary>
public class BulletLick : BulletFireLineBase
{
    public BulletLick() => (warns, maxtime, endtime) = (0.75f, 0.2f, 0.6f);
    protected override float Out => Math.Clamp(MathF.Min(time, endtime - time) / maxtime, 0, 1);
}

/// <summary>Drifts to the side as it flies.</summary>
public class BulletFlyOffsetBase : BulletBase
{
    public float offsetposx, speed;
    float symbol, offsetcurrent;

    protected override void OnInit()
    {
        offsetcurrent = 0;
        symbol = offsetposx >= 0 ? 1 : -1;
        (offsetposx, speed) = (MathF.Abs(offsetposx), MathF.Abs(speed));
    }

    public void SetOffset(float x, float speed)
    {
        (offsetposx, this.speed) = (x, speed);
        OnInit();
    }

    protected override void OnUpdate(float m_fInterpolation)
    {
        base.OnUpdate(m_fInterpolation);
        float step = MathF.Min(speed * Updater.delta, offsetposx - offsetcurrent);
        if (step <= 0) return;
        offsetcurrent += step;
        Transform.Position += new Vector3(-moveY, 0, moveX) * (step * symbol);
    }
}

/// <summary>Falls into other bullets.</summary>
public abstract class BulletSplitBase : BulletBase
{
    /// <summary>The weapon of the pieces, and how many there are.</summary>
    public int DivideID, DivideCount;
    public bool ClearAttribute = true;

    protected bool CanSplit(string tag)
    {
        if (DivideID == 0 || DivideCount == 0) SdkManager.Bugly_Report(tag, $"{Name} {(DivideID == 0 ? "DivideID" : "DivideCount")} == 0");
        return DivideID != 0 && DivideCount > 0;
    }

    protected void Piece(float angle, Vector3? at = null, bool clear = true) =>
        GameLogic.Release.Bullet.CreateBulletInternal(m_Entity, DivideID, at ?? Transform.Position with { Y = 1 }, angle, clear);
}

/// <summary>Sheds bullets all around as it flies.</summary>
public class BulletFlyDivideBase : BulletSplitBase
{
    public int AngelOffset;
    public bool DependBulletAngle;
    public float DivideTime;
    float updatetime;

    protected override void OnInit() => updatetime = Updater.AliveTime;

    protected override void OnUpdate(float m_fInterpolation)
    {
        base.OnUpdate(m_fInterpolation);
        if (DivideTime <= 0 || Updater.AliveTime - updatetime <= DivideTime) return;
        updatetime += DivideTime;
        if (!CanSplit("BulletFlyDivideBase")) return;
        for (int i = 0; i < DivideCount; i++) Piece((DependBulletAngle ? bulletAngle : 0) + 360f / DivideCount * i + AngelOffset, clear: ClearAttribute);
    }
}

/// <summary>Bursts into a ring where it ends.</summary>
public class BulletDivideBase : BulletSplitBase
{
    public int AngelOffset;

    protected override void OnOverDistance()
    {
        if (!CanSplit("BulletDivideBase")) return;
        for (int i = 0; i < DivideCount; i++) Piece(360f / DivideCount * i + AngelOffset, clear: ClearAttribute);
    }
    protected override void OnHitWall() => OnOverDistance();
}

/// <summary>Bursts into a fan where it ends.</summary>
public class BulletDivideRangeBase : BulletSplitBase
{
    public int angle_min, angle_max, angle_random;

    protected override void OnOverDistance()
    {
        if (!CanSplit("BulletDivideRandomBase")) return;
        float middle = GameLogic.Random(-angle_random / 2f, angle_random / 2f) + (angle_max + angle_min) / 2f;
        for (int i = 0; i < DivideCount; i++) Piece(middle + Utils.GetBulletAngle(i, DivideCount, angle_max - angle_min), clear: ClearAttribute);
    }
    protected override void OnHitWall() => OnOverDistance();
}

/// <summary>Flies straight to a place, also downwards.</summary>
public class BulletSlopeBase : BulletSplitBase
{
    protected Vector3 endpos;
    public void SetEndPos(Vector3 endpos) => this.endpos = endpos;

    protected override void OnUpdate(float m_fInterpolation)
    {
        Transform.Position = Towards(Transform.Position, endpos, FrameDistance);
        if (Vector3.Distance(Transform.Position, endpos) < 0.1f) overDistance();
    }

    internal static Vector3 Towards(Vector3 from, Vector3 to, float step)
    {
        float left = Vector3.Distance(from, to);
        return left <= step ? to : from + (to - from) * (step / left);
    }
}

/// <summary>Comes down on its target, wherever that runs.</summary>
public class BulletFallBase : BulletSlopeBase
{
    protected override void OnUpdate(float m_fInterpolation)
    {
        if (Target && !Target.GetIsDead()) endpos = Target.position;
        base.OnUpdate(m_fInterpolation);
    }
}

/// <summary>Comes down, its shadow growing, and bursts into a ring.</summary>
public class BulletSlopeCreateBase : BulletSlopeBase
{
    public int AngelOffset;
    public float Height = 0.3f, ForwardLength;
    Vector3? shadowScaleInit;
    float height;

    protected override void OnInit()
    {
        if (shadow) shadowScaleInit ??= shadow.LocalScale;
        height = Transform.Position.Y;
    }

    protected override void OnUpdate(float m_fInterpolation)
    {
        base.OnUpdate(m_fInterpolation);
        if (bInit && shadow && height != 0) shadow.LocalScale = shadowScaleInit!.Value * (0.7f * (1 - Transform.Position.Y / height) + 0.3f);
    }

    protected override void OnOverDistance()
    {
        if (!CanSplit("BulletDivideBase")) return;
        for (int i = 0; i < DivideCount; i++)
        {
            float a = 360f / DivideCount * i + AngelOffset;
            Piece(a, (Transform.Position + Utils.GetDirection(a) * ForwardLength) with { Y = Height });
        }
    }
}

/// <summary>Flies in an arc to a place.</summary>
public class BulletSlopeCurveBase : BulletBase
{
    public float height = 2;
    protected Vector3 endpos, startpos, straightpos;
    Curve curve;

    protected override void AwakeInit() => curve = CurveOf(100002);

    public void SetEndPos(Vector3 endpos)
    {
        this.endpos = endpos;
        startpos = straightpos = Transform.Position;
    }

    protected override void OnUpdate(float m_fInterpolation)
    {
        straightpos = BulletSlopeBase.Towards(straightpos, endpos, FrameDistance);
        float all = Vector3.Distance(startpos, endpos);
        float percent = all == 0 ? 1 : Vector3.Distance(startpos, straightpos) / all;
        Transform.Position = straightpos + Vector3.UnitY * (curve.Evaluate(percent) * height);
        if (Vector3.Distance(Transform.Position, endpos) < 0.1f) overDistance();
    }
}

/// <summary>Where it comes down, its owner's next helper stands.</summary>
public class BulletCallBase : BulletSlopeCurveBase
{
    public bool bShowCallEffect = true;
    public int callEffectID;

    protected override void OnOverDistance()
    {
        if (m_Entity is EntityMonsterBase monster && monster) monster.GetAI()?.CallOne(endpos, bShowCallEffect, callEffectID);
    }
}

/// <summary>An arc that comes down a little off the mark.</summary>
public class BulletParabolaBase : BulletBase
{
    public float PosOffsetMin, PosOffsetMax;

    public override void SetTarget(EntityBase? entity, int size = 1)
    {
        base.SetTarget(entity, size);
        PosFromStart2Target += GameLogic.Random(PosOffsetMin, MathF.Max(PosOffsetMin, PosOffsetMax));
    }
}

/// <summary>On a trap: hurts the hero once, a moment after the touch.</summary>
public sealed class BulletHitPlayer : Component
{
    public float alltime = 10, hitDelay = 1, hitDelayDestroy = 1;
    public int hitValue = -100;

    protected override void OnEnable() => GameObject.GetOrAdd<AutoDestroy>().SetDestroyTime(alltime);

    protected override void OnTriggerEnter(Collider other)
    {
        if (other.GameObject.Layer != LayerManager.Player || other.GameObject.Tag != "Player") return;
        GameObject.GetOrAdd<AutoDestroy>().SetDestroyTime(hitDelayDestroy);
        new Tween().Wait(hitDelay).Call(() => { if (this && GameObject.Active) GameLogic.SendHit_Trap(GameLogic.Self, hitValue, 0); });
    }
}
