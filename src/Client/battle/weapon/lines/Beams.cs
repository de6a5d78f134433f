using System;
using Jix.Util;

/// <summary>A line between two places, with its pattern running along it.</summary>
public abstract class BeamCtrl : Component
{
    protected virtual float Tile => 3;
    protected virtual float Run => 8;

    protected void Draw(LineRenderer? line, Vector3 from, Vector3 to)
    {
        if (!line) return;
        if (line!.Points.Count != 2)
        {
            line.Points.Clear();
            line.Points.Add(from);
            line.Points.Add(to);
        }
        else (line.Points[0], line.Points[1]) = (from, to);
        line.Tiles = Vector3.Distance(from, to) / Tile;
        line.Offset -= Run * Time.Delta;
    }

    protected static void Move(GameObject? o, Vector3 to) { if (o) o!.Transform.Position = to; }
    protected static Vector3 Middle(EntityBase entity) => entity.m_Body.EffectMask ? entity.m_Body.EffectMask!.Transform.Position : entity.m_Body.DeadNode.Position;
}

/// <summary>Its owner moves it every frame.</summary>
public sealed class FireLineCtrl : BeamCtrl
{
    public LineRenderer? child;
    public GameObject? FrostBeamImpact;

    public void UpdateLine(Vector3 startpos, Vector3 endpos)
    {
        Draw(child, startpos, endpos);
        Move(FrostBeamImpact, endpos);
    }
}

/// <summary>From a ball to an entity, until its owner takes it back.</summary>
public sealed class LightingLineCtrl : BeamCtrl
{
    public LineRenderer? child;
    public GameObject? @break;
    public Transform? ball_child { get; set; }
    public EntityBase? target { get; set; }

    public void Init(Transform child, EntityBase target)
    {
        (ball_child, this.target) = (child, target);
        Update();
    }

    protected override void Update() { if (target && ball_child) UpdateLine(ball_child!.Position, Middle(target!)); }

    public void UpdateLine(Vector3 startpos, Vector3 endpos)
    {
        Draw(child, startpos, endpos);
        Move(@break, endpos);
    }
}

/// <summary>Life that flows from one to another, while both live.</summary>
public sealed class LifeLineCtrl : BeamCtrl
{
    public GameObject? LifeBeamStart, LifeBeamEnd;
    public LineRenderer? LifeBeam;
    public Action? mCacheEvent;
    EntityBase? m_Entity, entity;
    bool bStart;

    public void UpdateEntity(EntityBase m_Entity, EntityBase entity)
    {
        (this.m_Entity, this.entity, bStart) = (m_Entity, entity, true);
        Update();
    }

    protected override void Update()
    {
        if (!bStart) return;
        if (!m_Entity || !entity || m_Entity!.GetIsDead() || entity!.GetIsDead())
        {
            mCacheEvent?.Invoke();
            Cache();
            return;
        }
        Vector3 from = Middle(m_Entity), to = Middle(entity);
        Move(LifeBeamStart, from);
        Move(LifeBeamEnd, to);
        Draw(LifeBeam, from, to);
    }

    public void Cache()
    {
        if (!bStart) return;
        bStart = false;
        GameLogic.EffectCache(GameObject);
    }
}

/// <summary>Ties a bullet to the one before it.</summary>
public sealed class BulletLineCtrl : BeamCtrl
{
    public GameObject? BulletLineStart, BulletLineEnd;
    public LineRenderer? BulletLining;
    /// <summary>The line is gone.</summary>
    public Action? mOverDistanceEvent;
    BulletBase? mBullet, mLastBullet;
    bool bStart;

    public void Init(BulletBase bullet, BulletBase lastbullet) => (mBullet, mLastBullet, bStart) = (bullet, lastbullet, true);

    protected override void Update()
    {
        if (!bStart) return;
        if (!mBullet || !mLastBullet || !mBullet!.bInit || !mLastBullet!.bInit || IsOverDistance())
        {
            Cache();
            return;
        }
        Vector3 from = mBullet.Transform.Position, to = mLastBullet.Transform.Position;
        Move(BulletLineStart, from);
        Move(BulletLineEnd, to);
        Draw(BulletLining, from, to);
    }

    public bool IsOverDistance() => Vector3.Distance(mBullet!.Transform.Position, mLastBullet!.Transform.Position) > 1000;

    public void Cache()
    {
        if (!bStart) return;
        bStart = false;
        mOverDistanceEvent?.Invoke();
        if (BulletLining) BulletLining!.Points.Clear();
        GameLogic.EffectCache(GameObject);
    }
}

/// <summary>A beam between two monsters: who touches it hurts the owner's target.</summary>
public sealed class LineRendererCtrl : SkillAloneAttrGoodBase
{
    const float maxDis = 20;
    public LineRenderer? child;
    EntityBase? from, to;
    BoxCollider boxCollider;
    int buffid;

    protected override void Awake()
    {
        boxCollider = GameObject.GetOrAdd<BoxCollider>();
        boxCollider.IsTrigger = true;
    }

    protected override void OnInit() => buffid = GetArgs<int>(1);

    public void UpdateEntity(EntityBase from, EntityBase to, float time)
    {
        (this.from, this.to) = (from, to);
        from.AddConnect(to.ObjID);
        to.AddConnect(from.ObjID);
        UpdateAutoDestroy(time);
        Update();
    }

    void UpdateAutoDestroy(float time) => GameObject.GetOrAdd<AutoDestroy>().SetDestroyTime(time);

    protected override void Update()
    {
        if (!from || !to || !child || !from!.m_Body || !to!.m_Body) return;
        Vector3 a = from.m_Body.DeadNode.Position, b = to.m_Body.DeadNode.Position;
        float length = Vector3.Distance(a, b);
        if (from.GetIsDead() || to.GetIsDead() || length > maxDis)
        {
            UpdateAutoDestroy(0);
            return;
        }
        child!.Points.Clear();
        child.Points.Add(a);
        child.Points.Add(b);
        child.Tiles = length / 12;
        child.Offset -= 4 * Time.Delta;
        Transform.Position = a;
        if (length > 0.01f) Transform.LookAt(b);
        (boxCollider.Center, boxCollider.Size) = (new(0, 0, length / 2), new(0.2f, 0.2f, length));
    }

    protected override void TriggerEnter(EntityBase entity)
    {
        SetDefaultWeapon();
        if (!m_Entity) return;
        EntityData data = m_Entity!.m_EntityData;
        long attack = data.GetAttack(data.GetWeaponAttack(mWeaponID));
        GameLogic.SendHit_Buff(m_Entity.m_HatredTarget, m_Entity, (long)(GetArgs<float>(0) * -attack), EElementType.eNone, buffid, 0);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (!from || !to) return;
        from!.RemoveConnect(to!.ObjID);
        to.RemoveConnect(from.ObjID);
    }
}
