using System.Collections.Generic;

/// <summary>The pets learn a skill too.</summary>
public class SkillAlone1001 : SkillAloneBase { protected override void OnInstall() { if (ArgInt(0) > 0) Data.AddBabyLearnSkillId(ArgInt(0)); } }
public class SkillAlone1002 : SkillAloneBase { protected override void OnInstall() => WhenDodging(() => Buff(m_Entity, ArgInt(0))); }

/// <summary>Leaves something where a monster dies, until its time or the room ends.</summary>
public class SkillAlone1003 : SkillAloneBase
{
    readonly List<SkillCreateBase> mClouds = new();

    protected override void OnInstall()
    {
        WhenKilling(Leave);
        WhenNextRoom(Clear);
        Undo(Clear);
    }

    void Leave(EntityBase dead)
    {
        if (GameLogic.EffectGet("Game/SkillPrefab/" + ClassName) is not { } o) return;
        var left = o.GetComponent<SkillCreateBase>()!;
        o.Transform.Position = dead.position;
        left.Init(m_Entity, Args);
        left.SetTimeCallback(End);
        mClouds.Add(left);
    }

    void End(SkillCreateBase left)
    {
        left.Deinit();
        mClouds.Remove(left);
    }

    void Clear()
    {
        foreach (var left in mClouds) left.Deinit();
        mClouds.Clear();
    }
}

/// <summary>A dodge shoots in four directions.</summary>
public class SkillAlone1004 : SkillAloneBase
{
    protected override void OnInstall() => WhenDodging(() => { for (int yaw = 0; yaw < 360; yaw += 90) Fire(3010, Chest(m_Entity), yaw); });
}

public class SkillAlone1005 : SkillAloneShieldCountBase;

/// <summary>Hits harder while few hit points are left.</summary>
public class SkillAlone1006 : SkillAloneBase
{
    protected override void OnInstall()
    {
        var (below, ratio) = (GetFloat("hppct", 0), GetFloat("ratio", 0));
        var rage = While(() => Data.Modify_HP2Attack(ratio), () => Data.Modify_HP2Attack(-ratio));
        WhenLifeChanges(left => rage.Set(left < below));
    }
}

public class SkillAlone1007 : SkillAloneBase { protected override void OnInstall() => Count(Data.Modify_FlyStone); }
public class SkillAlone1008 : SkillAloneBase { protected override void OnInstall() => Count(Data.Modify_FlyWater); }
public class SkillAlone1009 : SkillAloneBase { protected override void OnInstall() => Count(Data.Modify_BulletThroughCount); }
public class SkillAlone1010 : SkillAloneBase { protected override void OnInstall() => Count(by => Data.ExcuteAttributes("KillVampire%", by), GetInt("ratio", 0)); }
public class SkillAlone1011 : SkillAloneBase { protected override void OnInstall() => Count(by => Data.ExcuteAttributes("HitVampire%", by), GetInt("ratio", 0)); }
public class SkillAlone1012 : SkillAlone1003;

/// <summary>A shield turns around the entity.</summary>
public class SkillAlone1015 : SkillAloneBase
{
    protected override void OnInstall()
    {
        if (GameLogic.EffectGet(GetStr("respath", "Game/SkillPrefab/SkillAlone1015")) is not { } o) return;
        foreach (var part in o.GetComponentsInChildren<EntityParentBase>()) part.SetEntityParent(m_Entity);
        m_Entity.AddNewRotateShield(o);
        Undo(() => m_Entity.RemoveRotateShield(o));
    }
}

/// <summary>Two balls circle the entity and hurt what they touch.</summary>
public class SkillAlone1016 : SkillAloneBase
{
    protected string res;
    protected float ratio;
    protected int buffid;

    protected override void OnInitData() => (res, ratio, buffid) = (Arg(0), ArgFloat(1), ArgInt(2));

    protected override void OnInstall() => Turning(res, ratio, buffid, m_Entity.AddNewRotateAttribute, m_Entity.RemoveRotateAttribute);
}

public class SkillAlone1016GoodCtrl01 : SkillAloneAttrGoodBase
{
    protected virtual int BuffLevel => mSkillLevel;

    protected override void TriggerEnter(EntityBase entity)
    {
        if (!m_Entity || m_Entity.m_EntityData == null) return;
        SkillHit(entity, (long)(GetArgs<float>(0) * m_Entity.m_EntityData.GetAttack(0)));
        if (GetArgs<int>(1) is > 0 and var buff) GameLogic.SendBuff(entity, m_Entity, buff, BuffLevel, 0);
        entity.PlayHittedSound();
    }

    protected void SkillHit(EntityBase entity, long damage) => GameLogic.SendHit_Damage(5, entity, m_Entity, -damage, HitType.Normal, null, 0, mSkillType);
}

public class SkillAlone1016GoodCtrl02 : SkillAlone1016GoodCtrl01;

/// <summary>Poisons at the level of the owner's poison.</summary>
public class SkillAlone1016GoodCtrl03 : SkillAlone1016GoodCtrl01
{
    protected override int BuffLevel => m_Entity!.TryGetEffect<SkillAlone9004>()?.mSkillLevel ?? 1;
}

public class SkillAlone1016GoodCtrl04 : SkillAlone1016GoodCtrl01
{
    protected override void TriggerEnter(EntityBase entity)
    {
        GameLogic.SendBuff(entity, m_Entity, GetArgs<int>(1), mSkillLevel, mSkillLevel, GetArgs<float>(0));
        SkillHit(entity, (long)(GetArgs<float>(0) * m_Entity!.m_EntityData.GetAttackBase()));
    }
}

public class SkillAlone1017 : SkillAloneBase;
public class SkillAlone1018 : SkillAloneBase;
public class SkillAlone1019 : SkillAloneBase;
public class SkillAlone1020 : SkillAloneBase { protected override void OnInstall() => m_Entity.ChangeWeapon(8004); }

/// <summary>Shots pass through enemies.</summary>
public class SkillAlone1021 : SkillAloneBase
{
    protected override void OnInstall()
    {
        Add(Data.Modify_ShieldValueIncRatio, GetFloat("shielddmgratio", 0));
        Pierce(GetFloat("ratio", 1));
    }

    protected override void OnInstall(object[] args) => Pierce(args.Length == 1 ? System.Convert.ToSingle(args[0], System.Globalization.CultureInfo.InvariantCulture) : 0);

    void Pierce(float ratio) => Count(by => Data.Modify_ThroughEnemy(by, by * ratio));
}

public class SkillAlone1022 : SkillAlone1003;

/// <summary>The slain burst.</summary>
public class SkillAlone1023 : SkillAloneBase
{
    protected override void OnInstall()
    {
        var queue = Queue();
        WhenKilling(dead =>
        {
            var at = dead.position;
            queue.AddActionWaitDelegate(0.1f, () => Leave(at, ArgFloat(0)));
        });
    }
}

public class SkillAlone1023GoodCtrl : SkillAloneAttrGoodBase
{
    protected override void TriggerEnter(EntityBase entity) =>
        GameLogic.SendHit_Damage(5, entity, m_Entity, -(long)System.MathF.Ceiling(GetArgs<float>(0) * m_Entity!.m_EntityData.attribute.AttackValue.Value), HitType.Normal, null, 0, mSkillType);
}

public class SkillAlone1024 : SkillAloneBase { protected override void OnInstall() => m_Entity.ChangeWeapon(8001); }
public class SkillAlone1025 : SkillAloneBase { protected override void OnInstall() => m_Entity.ChangeWeapon(8002); }
public class SkillAlone1026 : SkillAloneBase { protected override void OnInstall() => m_Entity.ChangeWeapon(8003); }

/// <summary>A pet from a piece of equipment.</summary>
public class SkillAlone1027 : SkillAloneBabyBase
{
    string attackparentatt = "";

    protected override void OnInstall() => OnInstall([]);
    protected override void OnInstall(object[] args)
    {
        mBabyID = ArgInt(0);
        base.OnInstall();
        if (!baby) return;
        var owner = baby.GetParent().m_EntityData;
        owner.attribute.OnAttackUpdate += OnAttackUpdate;
        Undo(() => owner.attribute.OnAttackUpdate -= OnAttackUpdate);
        Share(owner, "Attack%", owner.attribute.BabyCountAttack);
        Share(owner, "AttackSpeed%", owner.attribute.BabyCountAttackSpeed);
        for (int i = 1; i < Args.Length; i++)
        {
            if (Args[i].StartsWith("AttackParentAttack%", System.StringComparison.Ordinal)) attackparentatt = Args[i];
            baby.m_EntityData.ExcuteAttributes(Args[i]);
        }
        if (args is not [LocalSave.EquipOne item]) return;
        foreach (var change in item.GetBabyAttributes()) baby.m_EntityData.ExcuteAttributes(change);
        foreach (int id in item.GetBabySkills()) baby.AddSkillBaby(id, mSkillLevel);
    }

    static void Share(EntityData owner, string key, EntityAttributeBase.ValueFloatBase value) { if (value.Value > 0) owner.ExcuteAttributes(key, value.ValueLong); }
    void OnAttackUpdate(long value) { if (attackparentatt.Length > 0) baby!.m_EntityData.ExcuteAttributes(attackparentatt); }
}

public class SkillAlone1028 : SkillAloneBase { protected override void OnInstall() => Count(by => Data.Modify_HitCreate2(by, ArgFloat(0))); }

/// <summary>The slain shoot in eight directions, the first along the blow.</summary>
public class SkillAlone1029 : SkillAloneBase
{
    protected override void OnInstall()
    {
        void OnKill(EntityBase dead, Vector3 direction)
        {
            for (int i = 0; i < 8; i++) Fire(3001, dead.position with { Y = 1 }, Jix.Util.Utils.getAngle(direction) + 45 * i, bullet =>
            {
                bullet.AddCantHit(dead);
                Plain(bullet).AddAttackRatio(ArgFloat(0));
            });
        }
        m_Entity.OnKillAction += OnKill;
        Undo(() => m_Entity.OnKillAction -= OnKill);
    }
}
