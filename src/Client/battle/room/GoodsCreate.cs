using System.Collections.Generic;
using Jix.Util;

/// <summary>A good that comes by itself and goes when it has met something.</summary>
public abstract class GoodsCreateBase : Component
{
    protected virtual void OnAwake() { }
    protected virtual void OnStart() { }
    protected virtual void OnInit() { }
    protected virtual void OnUpdate() { }
    protected virtual void TriggerEnter(Collider other) { }

    protected override void Awake() => OnAwake();
    protected override void Start() => OnStart();
    protected override void Update() => OnUpdate();
    protected override void OnTriggerEnter(Collider other) { if (!GameLogic.PausedDmg) TriggerEnter(other); }

    /// <summary>Sets it going.</summary>
    public void Init() => OnInit();
    public void Cache() => GameLogic.Release.GoodsCreate.Cache(GameObject);
}

/// <summary>Flies straight on until it meets a wall, a stone or the hero, and bursts.</summary>
public sealed class GoodsCreate1102 : GoodsCreateBase
{
    const float speed = 15, maxdis = 100;
    float currentdis;
    Vector3 move;

    protected override void OnInit()
    {
        move = Utils.GetDirection(Transform.EulerAngles.Y);
        currentdis = 0;
    }

    protected override void OnUpdate()
    {
        float step = speed * Updater.delta;
        currentdis += step;
        Transform.Position += move * step;
        if (currentdis >= maxdis) Caches();
    }

    protected override void TriggerEnter(Collider other)
    {
        int layer = other.GameObject.Layer;
        if (layer == LayerManager.MapOutWall || layer == LayerManager.Stone
            || layer == LayerManager.Player && GameLogic.Self && GameLogic.Self.GameObject == other.GameObject) Caches();
    }

    void Caches()
    {
        if (GameLogic.Self) GameLogic.Self.PlayEffect(1001004, Transform.Position);
        Cache();
    }
}

/// <summary>Parks the goods that have come and gone in this battle.</summary>
public sealed class GoodsCreateManager
{
    readonly Dictionary<int, Queue<GameObject>> mList = new();
    readonly List<GameObject> mUseList = new();

    public void UseAdd(GameObject o) => mUseList.Add(o);
    public void UseRemove(GameObject o) => mUseList.Remove(o);

    /// <summary>Sends one on its way.</summary>
    public void Send(int id, Vector3 place, float yaw)
    {
        GameObject o = mList.TryGetValue(id, out var parked) && parked.TryDequeue(out var free) && free ? free : Resources.Load<GameObject>("Game/Goods/" + id)!.Instantiate();
        (o.Name, o.Transform.Position, o.Transform.EulerAngles, o.Active) = (id.ToString(), place, new(0, yaw, 0), true);
        mUseList.Add(o);
        o.GetComponent<GoodsCreateBase>()!.Init();
    }

    /// <summary>The object's name is its number.</summary>
    public void Cache(GameObject o)
    {
        o.Active = false;
        int key = int.TryParse(o.Name, out int id) ? id : 0;
        o.Transform.SetParent(GameNode.m_BulletParent);
        mUseList.Remove(o);
        if (!mList.TryGetValue(key, out var parked)) mList[key] = parked = new();
        parked.Enqueue(o);
    }

    public void Release()
    {
        foreach (GameObject o in mUseList) if (o) o.Destroy();
        mUseList.Clear();
        mList.Clear();
    }
}
