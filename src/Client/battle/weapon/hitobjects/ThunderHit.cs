/// <summary>A bolt of lightning. While its owner carries the mark of thunder fire, it marks whom it strikes.</summary>
public class ThunderHit : SkillAloneAttrGoodBase
{
    /// <summary>Tilts anew with every strike.</summary>
    public Transform? ranTrans;
    bool thunderFire;

    protected override void OnInit()
    {
        if (!m_Entity) m_Entity = GameLogic.Self;
        if (ArgCount >= 2) SetSize(GetArgs<float>(1));
    }

    protected override void OnEnable() { if (ranTrans) ranTrans.LocalEulerAngles = new(0, 0, Rng.Int(-20, 20)); }

    protected override void TriggerEnter(EntityBase entity)
    {
        if (entity == GameLogic.Self) return;
        if (!m_Entity) m_Entity = GameLogic.Self;
        if (m_Entity) thunderFire = m_Entity.m_EntityData.GetThunderFire();
        if (thunderFire) entity.m_EntityData.Modify_ThunderFire(1);
        AttackByArg(entity);
    }
}

/// <summary>A ball of fire that leaves a struck monster and seeks another of its side.</summary>
public class ThunderFireHit : SkillAloneAttrGoodBase
{
    public float time = 5, speed = 0.05f;
    AutoDespawn timer;
    EntityBase? target;
    Vector3 endPos;
    bool isEnd;

    protected override void OnInit()
    {
        (isEnd, target, speed) = (false, null, GetArgs<float>(1));
        timer = GameObject.GetOrAdd<AutoDespawn>();
        timer.SetDespawnTime(time, OnAutoDestroy);
        int x = Rng.Int(-5, 5), z = Rng.Int(-5, 5);
        endPos = Transform.Position + new Vector3(2 * x, 2, 2 * z);
        IsCheckTeam = false;
        if (!m_Entity) return;
        var near = GameLogic.Release.Entity.GetRoundSelfEntities(m_Entity, 50, true);
        if (near.Count > 0) target = near[Rng.Int(0, near.Count)];
    }

    protected override void Update()
    {
        if (isEnd || GameLogic.Paused) return;
        if (target) endPos = target.position with { Y = 1 };
        var way = endPos - Transform.Position;
        float left = way.Length();
        if (left > 0) Transform.Position += way * (System.MathF.Min(speed, left) / left);
        if (left - speed < 0.2f) AutoDestory();
    }

    void AutoDestory()
    {
        isEnd = true;
        timer.SetDespawnTime(0, OnAutoDestroy);
    }

    protected override void TriggerEnter(EntityBase entity)
    {
        if (isEnd || entity == m_Entity || entity == GameLogic.Self) return;
        AttackByArg(entity);
        AutoDestory();
    }

    protected override void Attack(EntityBase entity, float ratio)
    {
        if (!GameLogic.Self) return;
        EntityData hero = GameLogic.Self.m_EntityData;
        GameLogic.SendHit_Damage(5, entity, entity, (long)(-hero.GetAttack(hero.GetWeaponAttack()) * ratio), HitType.Normal, null, 1, mSkillType);
    }

    public override void OnAutoDestroy() => OnEnter?.Invoke(null);
}
