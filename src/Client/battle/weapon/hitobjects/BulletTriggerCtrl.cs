/// <summary>A trap that a bullet leaves: a step on it sets it off, and whoever is still there a moment later is hit.</summary>
public class BulletTriggerCtrl : SkillAloneAttrGoodBase
{
    public GameObject? child, effect, warning;
    /// <summary>Only the hero sets it off; and it goes afterwards.</summary>
    public bool checkPlayer = true, enterDestroy = true;
    public float delayTime = 1.6f, bombTime = 1, alltime = 10;
    /// <summary>What it gives instead of damage.</summary>
    public int buffid;
    public int bombEffectID;
    EntityBase? enterEntity;
    GameObject? bomEffect;

    protected override void OnEnable()
    {
        base.OnEnable();
        GameObject.GetOrAdd<AutoDespawn>().SetDespawnTime(alltime);
        TransformTool.SetActive(child, true);
        TransformTool.SetActive(warning, true);
        TransformTool.SetActive(effect, false);
    }

    protected override void TriggerEnter(EntityBase entity)
    {
        if (checkPlayer && entity.GameObject.Tag != "Player" || entity.GameObject.Layer != LayerManager.Player) return;
        PlayBombEffect();
        if (enterDestroy) GameObject.GetOrAdd<AutoDespawn>().SetDespawnTime(delayTime + bombTime);
        if (delayTime <= 0) OnAttack(entity);
        else new Tween().Wait(delayTime).Call(() => OnDelayAttack(entity));
    }

    void OnDelayAttack(EntityBase entity)
    {
        if (!this || !GameObject.ActiveInHierarchy) return;
        HideBombEffect();
        if (entity && GameLogic.Self && GetCollider() is { } reach && Vector3.Distance(GameLogic.Self.position, Transform.Position) <= reach.Radius) OnAttack(entity);
    }

    void OnAttack(EntityBase entity)
    {
        enterEntity = entity;
        HideBombEffect();
        if (buffid == 0)
        {
            AttackByArg(entity);
            return;
        }
        float value = GetArgs<float>(0);
        GameLogic.SendBuff(entity, m_Entity, buffid, mSkillLevel, mSkillType, value == 0 ? 1 : value);
    }

    void PlayBombEffect()
    {
        if (!effect) return;
        effect.Active = true;
        if (bombEffectID == 0) return;
        bomEffect = GameLogic.PlayEffect(bombEffectID, Vector3.Zero, bomEffect);
        if (bomEffect) GameTools.SetParentNormal(bomEffect, effect.Transform);
    }

    void HideBombEffect()
    {
        TransformTool.SetActive(warning, false);
        TransformTool.SetActive(child, false);
    }

    protected override void TriggerExit(EntityBase entity) => RmoveAttack(entity);
    void RmoveAttack(EntityBase? entity) { if (buffid != 0 && entity) GameLogic.SendRemoveBuff(entity, buffid, mSkillLevel, mSkillType); }

    protected override void OnDestroy()
    {
        RmoveAttack(enterEntity);
        base.OnDestroy();
    }
}
