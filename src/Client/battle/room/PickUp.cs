using TableTool;

/// <summary>What lies in a room until the hero comes near: it is thrown there, and flies to him.</summary>
public abstract class PickUp : PauseObject
{
    public string ClassName { get; protected set; } = "";
    public int ClassID { get; protected set; }
    public Goods_food m_Data { get; protected set; }
    protected GoodsDrop m_GoodsDrop { get; private set; }
    /// <summary>Taken in a fight, too, when the hero is close.</summary>
    protected bool bAbsorbImme { get; set; }
    protected bool bStartAbsorb;
    protected Animation? Ani_Rotate;
    Vector3 EndPosition;

    // ---- what the kinds change

    protected virtual void StartInit() { }
    protected virtual void OnDeInit() { }
    protected virtual void OnDropEnd() { }
    protected virtual void OnAbsorb() { }
    protected virtual void ChildTriggerEnter(GameObject o) { }
    protected virtual void ChildTriggetExit(GameObject o) { }
    public virtual void SetEquip(Equip_equip equip) { }
    /// <summary>Begins the flight to the hero.</summary>
    public abstract void BeAbsorb(EntityHero? hero);

    protected void CanBeThrown()
    {
        m_GoodsDrop = GameObject.AddComponent<GoodsDrop>();
        m_GoodsDrop.SetDropEnd(DropEnd);
    }
    public virtual void SetEndPosition(Vector3 startpos, Vector3 endpos)
    {
        EndPosition = endpos;
        m_GoodsDrop.DropInitLast(startpos, endpos);
    }
    public virtual void DropEnd() => OnDropEnd();
    public void RotateEnable(bool value) { if (Ani_Rotate) Ani_Rotate.Enabled = value; }

    public Vector3 GetEndPosition() => EndPosition;
    public bool GetAbsorbImme() => bAbsorbImme;
    public bool GetAbsorbing() => bStartAbsorb;

    protected override void OnDisable() => RotateEnable(false);
    protected override void OnDestroy() => OnDeInit();
    protected override void OnTriggerEnter(Collider other)
    {
        // the wide circle around him is there only once the room is won
        if (other.GameObject.Layer == LayerManager.PlayerAbsorb || bAbsorbImme && other.GameObject.Layer == LayerManager.PlayerAbsorbImme)
        {
            OnAbsorb();
            BeAbsorb(GameLogic.Self);
        }
        ChildTriggerEnter(other.GameObject);
    }
    protected override void OnTriggerExit(Collider other) => ChildTriggetExit(other.GameObject);
}
