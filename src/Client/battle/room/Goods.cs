using System.Linq;
using Jix.Util;
using TableTool;

/// <summary>Ground that gives whoever stands on it a buff.</summary>
public sealed class Goods1002 : GoodsBase
{
    const float Interval = 0.1f;
    bool on;
    float last;

    public override void ChildTriggerEnter(GameObject o) { if (HeroOf(o) != null) (on, last) = (true, -1); }
    public override void ChildTriggetExit(GameObject o) { if (!GameLogic.Self || HeroOf(o) != null) on = false; }

    protected override void UpdateProcess(float m_fInterpolation)
    {
        if (!on || !GameLogic.Self || GameLogic.Self.GetIsDead() || Updater.AliveTime - last <= Interval) return;
        last = Updater.AliveTime;
        GameLogic.SendBuff(GameLogic.Self, 1020, 1, 0);
    }
}

/// <summary>A lamp. In its light monsters and what they shoot are slow, until somebody puts it out.</summary>
public sealed class Goods1014 : GoodsBase
{
    BoundaryArea? light;
    bool Burns => light && light.GameObject.Active;

    public override void AwakeInit() => light = Transform.Find("light")?.GetComponent<BoundaryArea>();

    protected override void StartInit()
    {
        base.StartInit();
        Light(true);
    }

    void Light(bool on)
    {
        if (!light || !GameLogic.Self) return;
        if (!on) light.OnAutoDestroy();
        light.GameObject.Active = on;
        if (on) light.Init(GameLogic.Self, 1, 0, 1, 1, "MoveSpeed% - 30", .35f, float.PositiveInfinity, 0);
        else GameLogic.PlayEffect(3500043, Transform.Position + Vector3.UnitY);
    }

    /// <summary>The one nearest to a place goes out. When none is left, all burn again.</summary>
    public static void PutOut(Vector3 place)
    {
        var lamps = GameObject.FindComponents<Goods1014>();
        if (lamps.Where(lamp => lamp.Burns).MinBy(lamp => Vector3.Distance(lamp.Transform.Position, place)) is { } nearest) nearest.Light(false);
        else foreach (var lamp in lamps) lamp.Light(true);
    }
}

/// <summary>A vent that spits fire: four seconds of rest, two of fire.</summary>
public sealed class Goods1003 : GoodsBase
{
    const float Delay = 4, FireTime = 2, Away = 10000;
    float time, fire;
    bool burning;
    int damage;

    protected override void StartInit()
    {
        base.StartInit();
        damage = GetInputParamInt("damagevalue", 0);
    }

    protected override void Init() => Reach(false);
    void Reach(bool value) { if (m_Box) m_Box.Center = new(m_Box.Center.X, m_Box.Center.Y, value ? 0 : Away); }

    protected override void UpdateProcess(float m_fInterpolation)
    {
        if (!GameLogic.PausedDmg && (time += Updater.delta) >= Delay)       // in a won room nothing burns
        {
            time -= Delay;
            burning = true;
            Reach(true);
            ShowFire();
        }
        if (!burning || (fire += Updater.delta) < FireTime) return;
        fire = 0;
        burning = false;
        Reach(false);
    }

    void ShowFire()
    {
        if (LocalModelManager.Instance.Fx_fx.GetBeanById(10007016) is not { } row || GameLogic.Release.MapEffect.Get(row.Path) is not { } o) return;
        o.Transform.Position = Transform.Position;
        if (Transform.Parent && Transform.Parent.Find("good")?.GetComponent<SpriteRenderer>() is { } picture && o.GetComponent<EffectLayerHelper>() is { } layers)
            layers.SetEffectOrder(layers.sortingLayer, picture.SortingOrder);
        GameLogic.PlayEffectSound(row.SoundID, o.Transform.Position, o);
    }

    public override void ChildTriggerEnter(GameObject o) { if (HeroOf(o) is { } hero) Hurt(hero, damage); }
}

/// <summary>Spikes in the floor: a hit at once, and one for every further second on them.</summary>
public sealed class Goods1004 : GoodsBase
{
    const float Interval = 1;
    const int Pricks = 5000023;
    float last = -Interval;
    int frame;

    protected override void Init() => GetComponentInChildren<GoodsColliderBase>()?.SetGoods(this);
    protected override void UpdateProcess(float m_fInterpolation) => frame = Time.Frame;

    public override void ChildTriggerEnter(GameObject o)
    {
        if (HeroOf(o) is not { } hero || hero.GetFlying() || hero.GetIsDead()) return;
        // asked last: whoever asks has used it up
        if (Updater.AliveTime - last <= Interval && Time.Frame - frame < 2 || !hero.m_EntityData.GetCanTrapHit()) return;
        last = Updater.AliveTime;
        SoundManager.PlayAtPos(Pricks, Transform.Position);
        Hurt(hero);
    }
}

/// <summary>Arms that turn around a post.</summary>
public sealed class Goods1005 : GoodsBase
{
    Transform? arms;
    float speed;
    int damage;

    protected override void StartInit()
    {
        base.StartInit();
        speed = GetInputParamFloat("eulerAnglesy", 1);
        damage = GetInputParamInt("damagevalue", 0);
        arms = Transform.Find("Goods1005");
        if (arms && arms.GetComponent<Goods1005EffectCtrl>() is { } touch) touch.Event_TriggerEnter = hero => Hurt(hero, damage);
    }

    // degrees in each step, not each second
    protected override void UpdateProcess(float m_fInterpolation)
    {
        if (arms) arms.EulerAngles = new(0, arms.EulerAngles.Y + speed, 0);
    }
}

/// <summary>A tongue of flame that reaches out and draws back.</summary>
public sealed class Goods1013 : GoodsBase
{
    enum FLAME_STATE { FLAME_PREPARE, FLAME_START, FLAME_CONTINUE, FLAME_BACK }

    Goods1013EffectCtrl? effect;
    Vector3 OrgVecLocalScale;
    FLAME_STATE State;
    float IncTime, SendDistance;
    int FlameIntervalTime, FlameStartTime, FlameConsumeTime, FlameDirection, BuffID;

    protected override void OnAwake()
    {
        IncTime = 0;
        State = FLAME_STATE.FLAME_PREPARE;
        FlameIntervalTime = GetInputParamInt("intervaltime", 0);
        FlameStartTime = GetInputParamInt("starttime", 0);
        FlameConsumeTime = GetInputParamInt("consumetime", 0);
        SendDistance = GetInputParamFloat("distance", 0);
        FlameDirection = GetInputParamInt("angle", 0);
        BuffID = GetInputParamInt("buff", 0);
        effect = Transform.Find("Goods1013")?.GetComponent<Goods1013EffectCtrl>();
        if (!effect) return;
        OrgVecLocalScale = effect.Transform.LocalScale;
        effect.Transform.EulerAngles = new(0, effect.Transform.EulerAngles.Y + FlameDirection, 0);
        effect.Event_TriggerEnter = hero =>
        {
            if (hero.m_EntityData.GetCanTrapHit()) GameLogic.SendBuff(hero, null, BuffID, HitSourceType.eTrap, 1, 0);
        };
        effect.Event_TriggerLeave = hero => GameLogic.SendRemoveBuff(hero, BuffID);
    }

    protected override void OnDeInit()
    {
        if (effect)
        {
            effect.Event_TriggerEnter = null;
            effect.Transform.LocalScale = OrgVecLocalScale;
        }
        base.OnDeInit();
    }

    protected override void UpdateProcess(float m_fInterpolation)
    {
        if (GameLogic.PausedDmg && State == FLAME_STATE.FLAME_PREPARE) return;      // in a won room nothing burns
        IncTime += Updater.delta;
        switch (State)
        {
            case FLAME_STATE.FLAME_PREPARE: if (IncTime > FlameIntervalTime) Go(FLAME_STATE.FLAME_START); break;
            case FLAME_STATE.FLAME_START: Reach(FLAME_STATE.FLAME_CONTINUE, IncTime / FlameStartTime); break;
            case FLAME_STATE.FLAME_CONTINUE: if (IncTime > FlameConsumeTime) Go(FLAME_STATE.FLAME_BACK); break;
            case FLAME_STATE.FLAME_BACK: Reach(FLAME_STATE.FLAME_PREPARE, 1 - IncTime / FlameStartTime); break;
        }
    }
    void Go(FLAME_STATE next) => (IncTime, State) = (0, next);
    /// <summary>Upwards it ends at the wall.</summary>
    float Room() => FlameDirection == 0 ? System.MathF.Min(SendDistance, GameLogic.Release.MapCreatorCtrl.GetRoomXY(Transform.Position).y) : SendDistance;
    void Reach(FLAME_STATE next, float share)
    {
        if (IncTime >= FlameStartTime) Go(next);
        else if (effect) effect.Transform.LocalScale = OrgVecLocalScale + new Vector3(0, 0, Room() * share);
    }
}

/// <summary>A button in the floor.</summary>
public sealed class Goods1101 : GoodsBase
{
    const float Pressed = 0.07f, Free = 0.128f;
    Transform? button;

    protected override void Init() => button = Transform.Find("button");

    public override void ChildTriggerEnter(GameObject o)
    {
        if (HeroOf(o) == null) return;
        Height(Pressed);
        GameLogic.Release.MapCreatorCtrl.Event_Button1101?.Invoke();
        GameLogic.Release.GoodsCreate.Send(1102, Transform.Position, 0);
    }
    public override void ChildTriggetExit(GameObject o) { if (HeroOf(o) != null) Height(Free); }
    void Height(float y) { if (button) button.LocalPosition = new(button.LocalPosition.X, y, button.LocalPosition.Z); }
}

/// <summary>A trap that runs to and fro along its track.</summary>
public sealed class Goods2001 : GoodsBase
{
    const float Speed = 3;
    Vector3 startpos, endpos, dir;
    float dis;
    bool back;
    Transform? child, track;

    protected override void Init() => (child, track) = (Transform.Find("trapEntity"), Transform.Find("track"));

    protected override void StartInit()
    {
        base.StartInit();
        if (GetComponent<EffectLayerHelper>() is { } layers) layers.SetEffectOrder(layers.sortingLayer, -(int)Transform.Position.Z);
    }

    public void SetEndPosition(Vector3 end)
    {
        (startpos, endpos) = (Transform.LocalPosition, end);
        dis = Vector3.Distance(startpos, end);
        dir = dis > 0 ? (end - startpos) / dis : Vector3.Zero;
        if (!track) return;
        GameObject piece = track.GetChild(0).GameObject;
        for (int i = 1; i <= dis; i++) piece.Instantiate(track).Transform.LocalPosition = dir * i;
        LayTrack();
    }

    void LayTrack() { if (track) track.LocalPosition = startpos - Transform.LocalPosition; }

    protected override void UpdateProcess(float m_fInterpolation)
    {
        if (!(Vector3.Distance(Transform.LocalPosition, back ? endpos : startpos) < dis))
        {
            back = !back;
            if (child) child.EulerAngles = new(0, back ? 180 : 0, 0);
        }
        else Transform.LocalPosition += dir * ((back ? -Speed : Speed) * Updater.delta);
        LayTrack();
    }

    public override void ChildTriggerEnter(GameObject o) { if (HeroOf(o) is { } hero && !hero.GetFlying()) Hurt(hero); }
}
