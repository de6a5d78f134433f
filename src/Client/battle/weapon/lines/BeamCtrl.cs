/// <summary>A beam between two places, with its end effect and a picture that runs along it.</summary>
public abstract class BeamCtrl : Component
{
    const float TileLength = 3, Speed = 8;

    public LineRenderer Line;
    /// <summary>Stands where the beam ends.</summary>
    public GameObject? End;

    protected override void Awake() { while (Line.Points.Count < 2) Line.Points.Add(Vector3.Zero); }

    public void UpdateLine(Vector3 startpos, Vector3 endpos)
    {
        (Line.Points[0], Line.Points[1]) = (startpos, endpos);
        Line.Tiles = Vector3.Distance(startpos, endpos) / TileLength;
        Line.Offset -= Speed * Time.Delta;
        if (End) End.Transform.Position = endpos;
    }

    protected static Vector3 Middle(EntityBase entity) => entity.m_Body && entity.m_Body.EffectMask ? entity.m_Body.EffectMask.Transform.Position : entity.position;
}

/// <summary>A beam whose owner moves it every frame.</summary>
public sealed class FireLineCtrl : BeamCtrl;

/// <summary>A beam from a node to an entity.</summary>
public sealed class LightingLineCtrl : BeamCtrl
{
    Transform? ball_child;
    EntityBase? target;

    public void Init(Transform child, EntityBase target)
    {
        (ball_child, this.target) = (child, target);
        Update();
    }

    protected override void Update() { if (ball_child && target) UpdateLine(ball_child.Position, Middle(target)); }
}

/// <summary>A spark between two entities.</summary>
public sealed class ThunderLineCtrl : BeamCtrl
{
    EntityBase? from, to;

    public void UpdateEntity(EntityBase from, EntityBase to)
    {
        (this.from, this.to) = (from, to);
        Update();
    }

    protected override void Update() { if (from && to) UpdateLine(Middle(from), Middle(to)); }
}

/// <summary>Draws life from one entity to another, until one of them dies.</summary>
public sealed class LifeLineCtrl : BeamCtrl
{
    EntityBase? m_Entity, entity;
    bool bStart;
    /// <summary>The beam has ended by itself.</summary>
    public System.Action? mCacheEvent { get; set; }

    public void UpdateEntity(EntityBase m_Entity, EntityBase entity) => (this.m_Entity, this.entity, bStart) = (m_Entity, entity, true);

    protected override void Update()
    {
        if (!bStart) return;
        if (m_Entity && entity && !m_Entity.GetIsDead() && !entity.GetIsDead()) UpdateLine(Middle(m_Entity), Middle(entity));
        else
        {
            mCacheEvent?.Invoke();
            Cache();
        }
    }

    public void Cache()
    {
        bStart = false;
        GameLogic.EffectCache(GameObject);
    }
}
