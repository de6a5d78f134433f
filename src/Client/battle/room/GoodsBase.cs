using TableTool;

/// <summary>What stands in a room and acts on the hero. Its class name ends with the id of its row.</summary>
public abstract class GoodsBase : PauseObject
{
    public string ClassName { get; private set; } = "";
    public int ClassID { get; private set; }
    public Goods_goods? m_Data { get; private set; }
    public TMXGoodsData GoodData { get; } = new();
    protected BoxCollider? m_Box { get; private set; }
    protected Animation? Ani_Rotate { get; private set; }

    public virtual void AwakeInit() { }
    protected virtual void StartInit() => GameLogic.Release.Bullet.AddWidget(this);
    /// <summary>Whenever it is switched on, the first time before it has its arguments.</summary>
    protected virtual void Init() { }
    protected virtual void OnDeInit()
    {
        if (GameLogic.Release) GameLogic.Release.Bullet.RemoveWidget(this);
    }
    public virtual void OnAbsorb() { }
    public virtual void ChildTriggerEnter(GameObject o) { }
    public virtual void ChildTriggetExit(GameObject o) { }

    protected override void Awake()
    {
        string name = GetType().Name;
        ClassName = name[^4..];
        ClassID = int.TryParse(ClassName, out int id) ? id : 0;
        m_Data = LocalModelManager.Instance.Goods_goods.GetBeanById(ClassID);
        m_Box = GetComponent<BoxCollider>();
        GoodData.SetGoodsId(ClassID);
        if (m_Data != null) GoodData.Init(m_Data.GoodsType);
        Ani_Rotate = Transform.Find("child/rotate")?.GetComponent<Animation>();
        AwakeInit();
    }
    protected override void OnEnable() => Init();
    protected override void Start() => StartInit();
    protected override void OnDisable() => OnDeInit();

    protected override void OnTriggerEnter(Collider other) { if (!GameLogic.PausedDmg) ChildTriggerEnter(other.GameObject); }
    protected override void OnTriggerExit(Collider other) => ChildTriggetExit(other.GameObject);

    // ---- what the kinds share

    /// <summary>The hero, when it is what touched.</summary>
    protected static EntityHero? HeroOf(GameObject o) => GameLogic.Self && GameLogic.Self.GameObject == o ? GameLogic.Self : null;

    protected static void Hurt(EntityBase hero, long more = 0) => GameLogic.SendHit_Trap(hero, -(GameConfig.MapGood.GetTrapHit() + more), 0);
}

/// <summary>Tests its box for the hero in every frame, so that standing still counts, too.</summary>
public sealed class GoodsColliderBase : Component
{
    readonly System.Collections.Generic.List<CastHit> hits = new();
    GoodsBase? m_Goods;
    BoxCollider? box;
    float lasttime = -1;

    public void SetGoods(GoodsBase goods) => m_Goods = goods;

    protected override void Awake() => box = GetComponent<BoxCollider>();

    protected override void Update()
    {
        if (lasttime == Time.Now || GameLogic.PausedDmg || !box || !m_Goods) return;
        lasttime = Time.Now;
        Physics.BoxCast(Transform.Position, box.Size / 2, Transform.Rotation, Vector3.UnitY, 0, 1 << LayerManager.Player, hits);
        foreach (CastHit hit in hits) m_Goods.ChildTriggerEnter(hit.Collider.GameObject);
    }
}

/// <summary>On the moving part of a trap: tells when the hero touches it.</summary>
public class GoodsEffectCtrl : Component
{
    public System.Action<EntityBase>? Event_TriggerEnter, Event_TriggerLeave;

    static EntityHero? Hero(Collider other) =>
        GameLogic.Self && other.GameObject.Layer == LayerManager.Player && other.GameObject == GameLogic.Self.GameObject ? GameLogic.Self : null;

    protected override void OnTriggerEnter(Collider other) { if (!GameLogic.PausedDmg && Hero(other) is { } hero) Event_TriggerEnter?.Invoke(hero); }
    protected override void OnTriggerExit(Collider other) { if (Hero(other) is { } hero) Event_TriggerLeave?.Invoke(hero); }
}
public sealed class Goods1005EffectCtrl : GoodsEffectCtrl;
public sealed class Goods1013EffectCtrl : GoodsEffectCtrl;
