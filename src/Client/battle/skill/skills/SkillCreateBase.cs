using System;
using System.Globalization;

/// <summary>Something that a skill leaves in the room for a time. Its maker ends it.</summary>
public abstract class SkillCreateBase : Component
{
    protected EntityBase m_Entity { get; private set; }
    protected float time;
    Action<SkillCreateBase>? mCallback;
    Tween? seq;

    protected virtual void OnAwake() { }
    protected virtual void OnInit(string[] args) { }
    protected virtual void OnDeinit() { }
    protected override void Awake() => OnAwake();

    public void Init(EntityBase entity, string[] args)
    {
        (m_Entity, time) = (entity, 0);
        OnInit(args);
        if (time == 0) SdkManager.Bugly_Report("SkillCreateBase", $"Init {GetType().Name} time is 0");
        seq = new Tween().Wait(time).Call(() => mCallback?.Invoke(this));
    }

    public void SetTimeCallback(Action<SkillCreateBase> callback) => mCallback = callback;

    public void Deinit()
    {
        seq?.Kill();
        seq = null;
        OnDeinit();
        GameLogic.EffectCache(GameObject);
    }

    protected static float Number(string[] args, int index) =>
        index < args.Length && float.TryParse(args[index], CultureInfo.InvariantCulture, out float value) ? value : 0;
}

/// <summary>A thunder cloud that strikes the enemy nearest to its owner.</summary>
public sealed class SkillCreate1003 : SkillCreateBase
{
    const int Spark = 10705;
    Transform mCloud;
    Tween? seqcloud;
    float hitratio, range;

    protected override void OnAwake() => mCloud = Transform.Find("child/cloud") ?? Transform;

    protected override void OnInit(string[] args)
    {
        (time, hitratio, range) = (Number(args, 0), Number(args, 2), Number(args, 3));
        seqcloud = new Tween().Wait(Number(args, 1)).Call(Strike).Loop();
    }

    void Strike()
    {
        if (!m_Entity || GameLogic.Release.Entity.GetNearEntity(m_Entity, range, false) is not { } enemy) return;
        var from = m_Entity.m_EntityData;
        GameLogic.SendHit_Damage(from.GetDamageType(5), enemy, m_Entity, -(long)(hitratio * from.GetAttackBase()), HitType.Normal, null, 0, 0);
        GameLogic.PlaceEffect(Spark, enemy.position)?.GetComponent<LightingLineCtrl>()!.Init(mCloud, enemy);
    }

    protected override void OnDeinit() => seqcloud?.Kill();
}

/// <summary>A beam that turns where it stands.</summary>
public sealed class SkillCreate1012 : SkillCreateBase
{
    Bullet1056? bullet;

    protected override void OnInit(string[] args)
    {
        time = Number(args, 0);
        GameLogic.Release.Bullet.CreateBullet(m_Entity, 1056, (Transform.Find("child") ?? Transform).Position, 0, made =>
        {
            bullet = made as Bullet1056;
            if (bullet) bullet.InitData(Number(args, 1), Number(args, 2));
        });
    }

    protected override void OnDeinit()
    {
        if (bullet && bullet.bInit) bullet.DeInit();
        bullet = null;
    }
}

/// <summary>A patch that slows who walks in.</summary>
public sealed class SkillCreate1022 : SkillCreateBase
{
    protected override void OnInit(string[] args) => time = Number(args, 0);

    protected override void OnTriggerEnter(Collider other)
    {
        if (other.GameObject.Layer != LayerManager.Player || other.GameObject.GetComponent<EntityBase>() is not { } entity) return;
        if (!GameLogic.IsSameTeam(m_Entity, entity)) GameLogic.SendBuff(entity, m_Entity, 1031, 1, 0);
    }
}
