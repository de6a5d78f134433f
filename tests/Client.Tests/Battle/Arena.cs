using TableTool;

/// <summary>A battle without rooms and pictures: the scene's named places, the holders, and fighters made of attributes.</summary>
sealed class Arena
{
    public Arena(string? content = null)
    {
        if (content == null) Host.Reset();
        else Host.Start(typeof(GameLogic).Assembly, content, content);
        foreach (string name in new[] { "Canvas", "3DCanvas", "light" }) new GameObject(name);
        foreach (string name in new[] { "HPParent", "Joy", "GameUI" }) new GameObject(name, GameNode.m_Root);
        var rig = new GameObject("CameraControlM");
        new GameObject("Camera", rig.Transform).AddComponent<Camera>();
        rig.AddComponent<CameraControlM>();
        var holder = new GameObject("Main");
        holder.AddComponent<HoldManager>();
        holder.AddComponent<ReleaseManager>();
        LocalSave.Instance.CustomData[(int)ClientLogic.GameCommon.CUSTOM_DATA_LIST_DEFINE.NewPlayerGuideBattle] = 1;     // nobody to be taught
        GameLogic.ResetPause();
        GameLogic.SetPauseDmg(false);
        GameLogic.Hold.BattleData.Challenge_DeInit();
        GameLogic.SelfAttribute.ClearBattle();
        GameLogic.nRandom.setSeed(1);
    }

    public EntityHero Hero(params string[] attributes)
    {
        var hero = new GameObject("hero").AddComponent<Champion>();
        GameLogic.Release.Entity.Self = hero;
        (hero.m_MoveCtrl, hero.m_AttackCtrl) = (new MoveControl(), new AttackControl());
        hero.Dress(EntityType.Hero, 1000, attributes);
        hero.m_MoveCtrl.Init(hero);
        hero.m_AttackCtrl.Init(hero);
        return hero;
    }

    public EntityBase Monster(params string[] attributes) => Fighter(EntityType.Soldier, attributes);
    public EntityBase Fighter(EntityType type, params string[] attributes)
    {
        var fighter = new GameObject("fighter").AddComponent<Monsterling>();
        fighter.Dress(type, 1000, attributes);
        return fighter;
    }

    sealed class Champion : EntityHero
    {
        public void Dress(EntityType type, long hp, string[] attributes)
        {
            (m_Data, m_EntityData, m_AniCtrl) = (new Character_Char { CharID = 1001, BackRatio = 1 }, new EntityData(), new AnimatorBase());
            Arena.Dress(this, type, hp, attributes);
        }
        protected override void DeadCallBack() { }
    }

    sealed class Monsterling : EntityBase
    {
        public void Dress(EntityType type, long hp, string[] attributes)
        {
            (m_Data, m_EntityData, m_AniCtrl) = (new Character_Char { CharID = 3001, BackRatio = 1 }, new EntityData(), new AnimatorBase());
            Arena.Dress(this, type, hp, attributes);
        }
        protected override void DeadCallBack() { }
    }

    static void Dress(EntityBase entity, EntityType type, long hp, string[] attributes)
    {
        EntityData data = entity.m_EntityData;
        entity.SetEntityType(type);
        (data.m_Entity, data.attribute, data.CurrentHP, data.MaxHP) = (entity, new EntityAttributeBase(), hp, hp);
        data.attribute.Excute("HPMax", hp);
        foreach (string text in attributes) data.ExcuteAttributes(text);
        entity.AddController<EntityLifeCtrl>();
    }

    /// <summary>A hit of that kind with a weapon and a bullet that needs no look.</summary>
    public static void Hit(EntityBase target, EntityBase? source, HitSourceType kind, long amount) =>
        target.ExcuteCommend(EBattleAction.EBattle_Action_Hitted_Once, GameLogic.GetHitStruct(source, amount, HitType.Normal,
            kind is HitSourceType.eBullet or HitSourceType.eBullet2 ? new HitBulletStruct { weapon = new Weapon_weapon { BackRatio = 1 } } : null,
            kind, EElementType.eNone, kind == HitSourceType.eBuff ? 1 : 0, 0, 0));
}
