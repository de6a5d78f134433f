/// <summary>A beam between two monsters: it hurts the owner's target, when he touches it himself.</summary>
public sealed class LineRendererCtrl : SkillAloneAttrGoodBase
{
    const float maxDis = 20;
    public Effects.Beam? child;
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
        if (!from || !to || !child || !from.m_Body || !to.m_Body) return;
        Vector3 a = from.m_Body.DeadNode.Position, b = to.m_Body.DeadNode.Position;
        float length = Vector3.Distance(a, b);
        if (from.GetIsDead() || to.GetIsDead() || length > maxDis)
        {
            UpdateAutoDestroy(0);
            return;
        }
        child.Length = length;
        Transform.Position = a;
        if (length > 0.01f) Transform.LookAt(b);
        (boxCollider.Center, boxCollider.Size) = (new(0, 0, length / 2), new(0.2f, 0.2f, length));
    }

    protected override void TriggerEnter(EntityBase entity)
    {
        SetDefaultWeapon();
        if (!m_Entity || entity != m_Entity.m_HatredTarget) return;
        EntityData data = m_Entity.m_EntityData;
        long attack = data.GetAttack(data.GetWeaponAttack(mWeaponID));
        GameLogic.SendHit_Buff(entity, m_Entity, (long)(GetArgs<float>(0) * -attack), EElementType.eNone, buffid, 0);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        // one of them may be gone before
        if (from) from.RemoveConnect(to!.ObjID);
        if (to) to.RemoveConnect(from!.ObjID);
    }
}
