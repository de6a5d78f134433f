using Jix.Util;
using TableTool;

/// <summary>Equipment that lies in a room as goods and is drawn to the hero.</summary>
public abstract class EquipBase : PauseObject
{
    public string ClassName { get; private set; } = "";
    public int ClassID { get; private set; }
    public Goods_food m_Data { get; private set; }
    protected GoodsDrop m_GoodsDrop { get; private set; }
    protected bool bAbsorbImme { get; set; }
    Vector3 EndPosition;
    Animation? Ani_Rotate;
    EntityHero? AbsorbEntity;
    bool bStartAbsorb;
    float mAbsorbTime;

    protected virtual void AwakeInit()
    {
        m_GoodsDrop = GameObject.AddComponent<GoodsDrop>();
        m_GoodsDrop.SetDropEnd(DropEnd);
    }
    protected virtual void StartInit() { }
    protected virtual void Init() { }
    protected virtual void OnDeInit() { }
    protected virtual void OnDropEnd() { }
    protected virtual void OnGetGoods() { }
    public virtual void SetEndPosition(Vector3 startpos, Vector3 endpos)
    {
        EndPosition = endpos;
        m_GoodsDrop.DropInitLast(startpos, endpos);
    }
    protected virtual void OnAbsorb() { }
    protected virtual void ChildTriggerEnter(GameObject o) { }
    protected virtual void ChildTriggetExit(GameObject o) { }
    public virtual void SetEquip(Equip_equip equip) { }

    protected override void Awake()
    {
        ClassName = GetType().Name;
        ClassID = int.TryParse(ClassName[^7..], out int id) ? id : 0;
        m_Data = LocalModelManager.Instance.Goods_food.GetBeanById(ClassID)!;
        Ani_Rotate = Transform.Find("child/rotate")?.GetComponent<Animation>();
        AwakeInit();
    }
    protected override void Start()
    {
        GameLogic.Release.Bullet.AddWidget(this);
        StartInit();
    }
    protected override void OnEnable()
    {
        if (Ani_Rotate) Ani_Rotate!.Enabled = true;
        Init();
    }
    protected override void OnDisable() { if (Ani_Rotate) Ani_Rotate!.Enabled = false; }
    protected override void OnDestroy() => OnDeInit();

    protected override void OnTriggerEnter(Collider other)
    {
        if (other.GameObject.Layer == (bAbsorbImme ? LayerManager.PlayerAbsorbImme : LayerManager.PlayerAbsorb))
        {
            OnAbsorb();
            BeAbsorb(GameLogic.Self);
        }
        ChildTriggerEnter(other.GameObject);
    }
    protected override void OnTriggerExit(Collider other) => ChildTriggetExit(other.GameObject);

    public void GetGoods(EntityBase entity)
    {
        m_Data?.GetGoods(entity);
        OnGetGoods();
    }
    public Vector3 GetEndPosition() => EndPosition;
    public bool GetAbsorbImme() => bAbsorbImme;
    public bool GetAbsorbing() => bStartAbsorb;
    public void DropEnd() => OnDropEnd();

    public void BeAbsorb(EntityHero? hero)
    {
        if (bStartAbsorb || !hero || hero!.GetIsDead()) return;
        (AbsorbEntity, bStartAbsorb, mAbsorbTime) = (hero, true, Updater.AliveTime);
    }

    protected override void UpdateProcess(float m_fInterpolation)
    {
        if (!bStartAbsorb) return;
        if (!AbsorbEntity || AbsorbEntity!.GetIsDead())
        {
            bStartAbsorb = false;
            return;
        }
        float t = Updater.AliveTime - mAbsorbTime;
        if (t < 0.17f) Transform.Position += new Vector3(0, 10 * Updater.delta, 0);
        if (t <= 0.3f) return;
        Vector3 way = AbsorbEntity.position - Transform.Position;
        float far = way.Length();
        if (far > 0) Transform.Position += way / far * System.Math.Min((t - 0.3f) * 2.5f, 2.5f);
        if (Vector3.Distance(AbsorbEntity.position, Transform.Position) > 1) return;
        Transform.Position = AbsorbEntity.position;
        AbsorbEntity.AbsorbEquips(this);
        AbsorbEnd();
    }

    public void AbsorbEnd()
    {
        bStartAbsorb = false;
        GameLogic.EffectCache(GameObject);
    }
}

/// <summary>It announces itself when it lands.</summary>
public sealed class Equip1000001 : EquipBase
{
    Animation? effect;

    protected override void AwakeInit()
    {
        effect = Transform.Find("Equip_EffectShow")?.GetComponent<Animation>();
        base.AwakeInit();
    }
    protected override void Init() { if (effect) effect!.GameObject.Active = false; }
    protected override void OnDropEnd()
    {
        if (effect)
        {
            effect!.GameObject.Active = true;
            effect.Play("Equip_Show");
        }
        GameNode.CameraShake(CameraShakeType.EquipDrop);
    }
}
