// Fighters outside a run, as in the hunting scene: they show what the camp can do and change nothing.

/// <summary>The hero, led by a script and without the skills of a run.</summary>
public sealed class EntityUIHero : EntityHero
{
    AIBase? m_AIBase;

    protected override void OnInitBefore()
    {
        base.OnInitBefore();
        HPSliderName = "3DHPSlider";
    }

    protected override void OnCreateModel()
    {
        base.OnCreateModel();
        m_AIBase = EntityCallBase.StartAI(this, "AIUIHeroAction");
    }

    protected override void StartInit()
    {
        base.StartInit();
        UnInstallAllSkills(true);
    }

    protected override void OnDeInitLogic()
    {
        m_AIBase?.DeInit();
        base.OnDeInitLogic();
    }
}

/// <summary>A monster that drops nothing, counts for nothing and is never pushed.</summary>
public sealed class EntityUIMonsterBase : EntityMonsterBase
{
    protected override void OnInitBefore()
    {
        base.OnInitBefore();
        if (!m_bElite) HPSliderName = "3DHPSlider_Monster";
    }

    protected override void OnCreateModel() => m_AIBase = StartAI(this, "AIUIAction");
    protected override void InitDrop() { }
    public override void StartHittedBack(float backRatio) { }
    protected override void OnChangeHP(EntityBase? entity, long HP) { if (GetIsDead()) RemoveMove(); }
}
