using System;
using System.Linq;
using Jix.Util;
using TableTool;

/// <summary>A pick-up: it jumps from where it was dropped, lies there, and flies to the hero once he comes near.</summary>
public class FoodBase : PickUp
{
    const float HopHeight = 1.7f, Near = 0.7f;
    const int UnderFeet = -100;
    static Curve? curve;

    /// <summary>Its row. A numbered class knows it by itself.</summary>
    public int FoodID { get; set; }
    protected object? data { get; private set; }

    protected float flyTime { get; set; } = 0.17f;
    protected float flyDelayTime { get; set; } = 0.3f;
    protected float flySpeed { get; set; } = 1;
    protected float flyStartDelayTime { get; set; }
    protected bool bFlyRotate { get; set; } = true;

    /// <summary>What one sees of it, and how opaque that is.</summary>
    (Renderer Part, float Alpha)[] look = [];
    GameObject? trail;
    EntityHero? AbsorbEntity;
    bool bTrailShow;
    float mAbsorbTime, startscalez;

    // ---- what the kinds change

    protected virtual void OnAwakeInit()
    {
        Type kind = GetType();
        ClassName = kind.Name;
        if (kind != typeof(FoodBase)) FoodID = int.Parse(ClassName[^4..]);
        ClassID = FoodID;
        m_Data = LocalModelManager.Instance.Goods_food.GetBeanById(ClassID);
        Ani_Rotate = Transform.Find("child/rotate")?.GetComponent<Animation>();
        if (Ani_Rotate && Transform.Find("child/rotate/mesh")?.Parent is { } model) model.LocalEulerAngles = new(0, GameLogic.Random(0f, 360f), 0);
    }
    protected virtual void OnInit() { }
    protected virtual void OnEnables() { }
    protected virtual void OnGetGoods(EntityBase entity) => m_Data?.GetGoods(entity);
    protected virtual void OnGetGoodsEnd() => GameLogic.Release.Bullet.RemoveWidget(this);
    protected virtual void OnAbsorbStart() { }

    // ---- life

    protected override void Awake()
    {
        CanBeThrown();
        if (Transform.Find("child/trail") is { } found)
        {
            trail = found.GameObject;
            bTrailShow = true;
            TrailShow(false);
        }
        OnAwakeInit();
        look = [.. GetComponentsInChildren<Renderer>().Select(part => (part, part.Color.A))];
    }
    protected override void Start() => StartInit();
    protected override void OnEnable()
    {
        RotateEnable(true);
        OnEnables();
    }

    /// <summary>Out of the pool, with what it gives.</summary>
    public void Init(object? payload)
    {
        data = payload;
        flyStartDelayTime = 0;
        bStartAbsorb = false;
        Lie(false);
        GameLogic.Release.Bullet.AddWidget(this);
        OnInit();
    }

    /// <summary>Whoever walks over it hides it. What can wait lies there faintly until it flies to the hero: in a fight he must see the shots among it.</summary>
    public override void DropEnd()
    {
        base.DropEnd();
        if (!bStartAbsorb) Lie(true);
    }
    void Lie(bool lies)
    {
        float share = lies && !bAbsorbImme && this is not FoodItemBase ? .45f : 1;
        foreach (var (part, alpha) in look)
        {
            part.Color = part.Color with { A = alpha * share };
            (part.SortingLayer, part.SortingOrder) = lies ? ("Default", UnderFeet) : ("Hit", ClassID);
        }
    }

    public object? GetData() => data;
    public void GetGoods(EntityBase entity) => OnGetGoods(entity);

    public void TrailShow(bool show)
    {
        if (bTrailShow == show) return;
        bTrailShow = show;
        if (trail) trail.Active = show;
    }
    public void SetTrailScaleZ(float scalez) { if (trail) trail.Transform.LocalScale = new(1, 1, Math.Clamp(scalez, 0, 1)); }

    // ---- to the hero

    public override void BeAbsorb(EntityHero? hero)
    {
        if (bStartAbsorb || !hero) return;
        AbsorbEntity = hero;
        bStartAbsorb = true;
        Lie(false);
        startscalez = mAbsorbTime = 0;
        SetTrailScaleZ(0);
        OnAbsorbStart();
    }

    /// <summary>First a hop, then straight on, faster and faster; so far in each step, not each second.</summary>
    protected override void UpdateProcess(float m_fInterpolation)
    {
        if (!bStartAbsorb || !AbsorbEntity || AbsorbEntity.GetIsDead()) return;
        mAbsorbTime += Updater.delta;
        float t = mAbsorbTime - flyStartDelayTime;
        if (t < 0) return;
        if (t < flyTime)
        {
            curve ??= LocalModelManager.Instance.Curve_curve.GetCurve(100021);
            Transform.Position = Transform.Position with { Y = curve.Evaluate(t / flyTime) * HopHeight };
        }
        else if (t > flyDelayTime) Fly(AbsorbEntity, t - flyDelayTime);
    }

    void Fly(EntityHero hero, float t)
    {
        TrailShow(true);
        Vector3 way = hero.position - Transform.Position;
        float far = way.Length(), step = Math.Min(t * 2.5f * flySpeed, 1);
        if (bFlyRotate) Transform.LocalEulerAngles = new(0, Utils.getAngle(way), 0);
        startscalez += step * 0.5f;
        SetTrailScaleZ(startscalez);
        if (far > 0) Transform.Position += way / far * step;
        if (Vector3.Distance(hero.position, Transform.Position) > Near) return;
        Transform.Position = hero.position;
        TrailShow(false);
        hero.AbsorbFoods(this);
        AbsorbEnd();
    }

    public void AbsorbEnd()
    {
        OnGetGoodsEnd();
        bStartAbsorb = false;
        GameLogic.EffectCache(GameObject);
    }
}
