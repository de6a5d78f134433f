using System;
using Jix.Util;

// The bullets 1001 to 1250 that fly or strike in a way of their own.

/// <summary>Plays a clip where it strikes. The nodes show its wave while it can hit, and the crack that it leaves.</summary>
public class Bullet1001 : BulletBase
{
    public string ClassName = "";
    public GameObject? wave, dilie;
    Animation? ani;

    protected override void AwakeInit() => ani = GameObject.GetComponentInChildren<Animation>();
    protected override void OnInit() => TransformTool.SetActive(dilie, false);
    public override void BoxEnable(bool enable)
    {
        base.BoxEnable(enable);
        TransformTool.SetActive(wave, enable);
    }
    protected override void OnHitWall() => Play("_Wall");
    protected override void OnHitHero(EntityBase? entity) { if (entity) Play("_Wall"); }
    protected override void OnOverDistance()
    {
        Play("");
        TransformTool.SetActive(dilie, true);
    }
    void Play(string which) { if (ani) ani.Play(ClassName + which); }
}

public class Bullet1002 : BulletBase
{
    protected override float LandingSize => 0;      // it flies on, and hits on its way
    protected override void AwakeInit() => Parabola_MaxHeight = 3;
    public override void SetTarget(EntityBase? entity, int size = 1)
    {
        base.SetTarget(entity, size);
        PosFromStart2Target = MathF.Max(PosFromStart2Target, 8);
    }
}

/// <summary>Rolls through the air and hurts only where it comes down.</summary>
public class Bullet1003 : BulletBase
{
    protected override bool bFlyCantHit => true;
    protected override void AwakeInit() => Parabola_MaxHeight = 4;
    public override void SetTarget(EntityBase? entity, int size = 1)
    {
        base.SetTarget(entity, size);
        PosFromStart2Target = MathF.Max(PosFromStart2Target, 3);
    }
    protected override void OnUpdate(float m_fInterpolation)
    {
        base.OnUpdate(m_fInterpolation);
        FasterBy(0.1f);
        Spin(new(0, 0, 20));
    }
    protected override void OnOverDistance() => Transform.Position = Transform.Position with { Y = 0 };
}

/// <summary>Flies in a circle, so many degrees a frame.</summary>
public class Bullet1006 : BulletBase
{
    public virtual float RotateAngle { get; set; }
    protected override void AwakeInit() => RotateAngle = GetInputParamFloat("rotateangle", -1.1f);
    protected override void OnUpdate(float m_fInterpolation)
    {
        Fly(FrameDistance);
        SetHeading(bulletAngle + RotateAngle);
    }
}

public class Bullet1008 : BulletBase
{
    protected override float LandingSize => 0;
    public override void SetTarget(EntityBase? entity, int size = 1)
    {
        base.SetTarget(entity, size);
        PosFromStart2Target = MathF.Max(PosFromStart2Target + Rng.Float(-3, 3), 8);
    }
}
public class Bullet1009 : Bullet1003;
public class Bullet1012 : Bullet1006;

/// <summary>Marks where it has come down; two seconds later something strikes there.</summary>
public class Bullet1018 : BulletBase
{
    const int Mark = 3500028;

    public override void SetTarget(EntityBase? entity, int size = 1)
    {
        base.SetTarget(entity, size);
        PosFromStart2Target += Rng.Float(-1.5f, 1.5f);
    }
    protected override void OnFlown() => CreateWaring();
    void CreateWaring()
    {
        Vector3 place = Transform.Position with { Y = 0 };
        if (!GameLogic.Release.MapCreatorCtrl.IsInside(place)) return;      // behind the wall it would only be looked at
        EntityBase? owner = m_Entity;
        int weapon = Strike;
        GameLogic.PlayEffect(Mark, place);
        new Tween().Wait(2).Call(() => { if (owner && !owner.GetIsDead()) GameLogic.Release.Bullet.CreateBullet(owner, weapon, place, 0); });
    }
    protected virtual int Strike => Other(0, 1019);
}

public class Bullet1020 : Bullet8001;
/// <summary>Stands there and hits for a moment when its picture comes down.</summary>
public class Bullet1021 : BulletHitOnceBase { public Bullet1021() => DelayTimeEnable = 1300; }
public class Bullet1022 : BulletBase;
public class Bullet1028 : BulletFastSlowBase;

/// <summary>Ends in a ring.</summary>
public class Bullet1029 : BulletBase
{
    protected override void OnFlown() => SpawnRing(3036, 10, bulletAngle, Transform.Position.Y, 2);
}

public class Bullet1030 : Bullet1006 { public override float RotateAngle => 0.5f; }

/// <summary>A blow that runs forward from its place.</summary>
public class Bullet1031 : BulletBase
{
    protected float playtime = 1, centerz = 10;
    float starttime;

    protected override void AwakeInit() => HitsWithBoxes(1, Vector3.One);
    protected override void OnInit()
    {
        starttime = 0;
        boxList[0].Center = Vector3.Zero;
        if (childMesh) childMesh.LocalPosition = Vector3.Zero;
    }
    protected override void OnUpdate(float m_fInterpolation)
    {
        starttime = MathF.Min(starttime + Updater.delta, playtime);
        boxList[0].Center = new(0, 0, starttime / playtime * centerz);
        if (childMesh) childMesh.LocalPosition = boxList[0].Center;
        if (starttime >= playtime) overDistance();
    }
}

/// <summary>Flies, hangs still, then turns after its target, but not for ever.</summary>
public class Bullet1032 : BulletBase
{
    const float maxangle = 70;
    protected virtual float move1time => 0.5f;
    protected virtual float waittime => 1.3f;
    float currenttime, currentrotateangle;

    protected override void OnInit() => (currenttime, currentrotateangle) = (Updater.AliveTime, 0);
    protected override void OnUpdate(float m_fInterpolation)
    {
        float age = Updater.AliveTime - currenttime;
        if (age >= move1time)
        {
            if (age < waittime) return;
            EntityBase? target = m_Entity ? m_Entity.m_HatredTarget : null;
            if (target && currentrotateangle < maxangle) currentrotateangle += SteerTo(AngleTo(target.position), 1);
        }
        Fly(FrameDistance);
    }
}

public class Bullet1034 : BulletBase;
public class Bullet1036 : Bullet1032;
public class Bullet1039 : Bullet1022;

/// <summary>The same blow, which then runs on to both sides.</summary>
public class Bullet1042 : Bullet1031
{
    protected override void OnFlown()
    {
        Vector3 end = Transform.Position + new Vector3(moveX, 0, moveY) * centerz;
        Spawn(Other(0, 3007), end, bulletAngle + 90);
        Spawn(Other(0, 3007), end, bulletAngle - 90);
    }
}
public class Bullet1043 : Bullet8001;

/// <summary>Debris: each piece of another size, height and way.</summary>
public class Bullet1046 : BulletBase
{
    protected override void OnInit()
    {
        mSpeed *= Rand(0.5f, 1.2f);
        Parabola_MaxHeight = Rand(3, 8);
        PosFromStart2Target = Rand(3, 7);
        float scale = Rand(0.6f, 1);
        Transform.LocalScale = new(scale);
        mTrailCtrl?.UpdateTrailWidthScale(scale);
    }
}
public class Bullet1047 : BulletBase
{
    protected override void OnInit()
    {
        mSpeed *= Rand(1, 1.5f);
        Parabola_MaxHeight = Rand(2, 5);
        PosFromStart2Target = Rand(-3, 3);
        if (m_Entity && GameLogic.FindTarget(m_Entity, false, null) is { } enemy) PosFromStart2Target += Vector3.Distance(m_Entity.position, enemy.position);
        PosFromStart2Target = MathF.Max(PosFromStart2Target, 0.01f);
    }
}

public class Bullet1053 : Bullet1006 { public override float RotateAngle => -4.5f; }
public class Bullet1057 : Bullet1003;

public class Bullet1063 : Bullet5046
{
    protected override void OnInit()
    {
        Weave(2, 2, 100011);
        base.OnInit();
    }
}
/// <summary>Rebounds as its shooter's arrows do.</summary>
public class Bullet1064 : BulletBase;
/// <summary>Rebounds twenty times.</summary>
public class Bullet1065 : BulletBase
{
    protected virtual int More => 20;
    protected override void OnSetBulletAttribute()
    {
        EntityAttributeBase.ValueRange range = mBulletTransmit.attribute.ReboundWall;
        range.UpdateCount(1);
        range.UpdateMin(More);
        range.UpdateMax(More);
        mReboundWallCount = mReboundWallMaxCount = range.Value;
    }
}
public class Bullet1067 : Bullet1063;
public class Bullet1083 : BulletHitOnceBase;

/// <summary>Hurts only by what it leaves where it lands.</summary>
public class Bullet1203 : Bullet1003
{
    protected override void TriggerExtra(Collider collider) { }
    protected override void OnHitEvent(EntityBase entity, float angle) { }
    protected override void OnDeadEffect(GameObject? effect) => Arm(effect, m_Entity);
}
public class Bullet1203_01Ctrl : BulletTriggerCtrl;

public class Bullet1205 : Bullet1032 { protected override float waittime => 0.3f; }
public class Bullet1206 : Bullet1205;
public class Bullet1208 : BulletBase
{
    protected override void OnUpdate(float m_fInterpolation)
    {
        base.OnUpdate(m_fInterpolation);
        FasterBy(0.3f);
    }
}

/// <summary>Thrown at a place, not over it.</summary>
public class Bullet1224 : BulletBase
{
    protected override void AwakeInit() => bFlyRotate = false;
    public override void SetTarget(EntityBase? entity, int size = 1) => base.SetTarget(entity, 0);
}

/// <summary>Comes down where it is fired.</summary>
public class Bullet1236 : BulletBase
{
    protected override float LandingSize => 1.2f;
    protected override void OnInit() => PosFromStart2Target = 0.01f;
    public override void SetTarget(EntityBase? entity, int size = 1)
    {
        base.SetTarget(entity, 0);
        PosFromStart2Target = 0.01f;
    }
    protected override void OnDeadEffect(GameObject? effect) => Arm(effect, m_Entity);
}

/// <summary>Hurts only by what it leaves; that may belong to nobody.</summary>
public class Bullet1237 : BulletBase
{
    protected override void TriggerExtra(Collider collider) { }
    protected override void OnHitEvent(EntityBase entity, float angle) { }
    protected override void OnDeadEffect(GameObject? effect)
    {
        if (!effect) return;
        var good = effect.GetOrAdd<SkillAloneAttrGoodBase>();
        good.SetWeapon(m_Data.WeaponID);
        good.SetInputDamage((int)mBulletTransmit.GetAttackStruct().before_hit);
        Arm(effect, GetInputParamInt("not_entity", 0) == 1 ? null : m_Entity);
    }
}
public class Bullet1250 : Bullet1063;

/// <summary>On the picture of one that drops from above after a while.</summary>
public sealed class Bullet1021_01Ctrl : Component
{
    const float height = 15;
    public Transform? child;
    public float alltime = 1.4f, downtime = 1.2f;
    float time;

    protected override void OnEnable() => time = 0;
    protected override void Update()
    {
        if (!child) return;
        time = MathF.Min(time + Time.Delta, alltime);
        child.LocalScale = new(Math.Clamp(time, 0.1f, 0.3f) / 0.3f);
        child.LocalPosition = child.LocalPosition with { Z = height * Math.Clamp((alltime - time) / (alltime - downtime), 0, 1) };
        child.GameObject.Active = time < alltime;
    }
}

/// <summary>On the picture of a bolt that strikes and thins out.</summary>
public sealed class Bullet1083Ctrl : Component
{
    public Transform? lightning;
    public GameObject? hit;
    Tween? seq;

    protected override void OnEnable()
    {
        seq?.Kill();
        TransformTool.SetActive(hit, false);
        if (!lightning) return;
        lightning.LocalScale = new(1, 0, 1);
        seq = new Tween().Then(lightning.ScaleTo(Vector3.One, 0.1f)).Call(() => TransformTool.SetActive(hit, true)).Wait(0.2f).Then(lightning.ScaleTo(new(0, 1, 1), 0.2f));
    }
}
