using Jix.Util;
using TableTool;

/// <summary>Equipment that lies in a room as goods and is drawn to the hero.</summary>
public abstract class EquipBase : PickUp
{
    EntityHero? AbsorbEntity;
    float mAbsorbTime;

    protected virtual void AwakeInit() => CanBeThrown();
    protected virtual void Init() { }
    protected virtual void OnGetGoods() { }

    protected override void Awake()
    {
        ClassName = GetType().Name;
        ClassID = int.TryParse(ClassName[^7..], out int id) ? id : 0;
        m_Data = LocalModelManager.Instance.Goods_food.GetBeanById(ClassID);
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
        RotateEnable(true);
        Init();
    }

    public void GetGoods(EntityBase entity)
    {
        m_Data?.GetGoods(entity);
        OnGetGoods();
    }

    public override void BeAbsorb(EntityHero? hero)
    {
        if (bStartAbsorb || !hero || hero.GetIsDead()) return;
        (AbsorbEntity, bStartAbsorb, mAbsorbTime) = (hero, true, Updater.AliveTime);
    }

    protected override void UpdateProcess(float m_fInterpolation)
    {
        if (!bStartAbsorb) return;
        if (!AbsorbEntity || AbsorbEntity.GetIsDead())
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
    protected override void Init() { if (effect) effect.GameObject.Active = false; }
    protected override void OnDropEnd()
    {
        if (effect)
        {
            effect.GameObject.Active = true;
            effect.Play("Equip_Show");
        }
        GameNode.CameraShake(CameraShakeType.EquipDrop);
    }
}
