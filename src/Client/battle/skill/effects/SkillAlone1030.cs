using Jix.Util;

/// <summary>Attributes for every pet.</summary>
public class SkillAlone1030 : SkillAloneBase
{
    protected override void OnInstall()
    {
        foreach (string text in Args)
        {
            Data.AddBabyAttribute(text);
            Undo(() => Data.RemoveBabyAttribute(text));
        }
    }
}

/// <summary>Bullets slow down near the entity; a ring shows how near.</summary>
public class SkillAlone1031 : SkillAloneBase
{
    protected override void OnInstall()
    {
        float range = GetFloat("range", 0);
        Data.Modify_BulletSpeedRatio(GetFloat("speedratio", 0), range);
        Undo(() => Data.Modify_BulletSpeedRatio(1, 0));
        effect = Wear(10207);
        if (effect && effect.GetComponent<Effects.Reins>() is { } ring) ring.Radius = range;
    }
}

public class SkillAlone1032 : SkillAloneBase
{
    protected override void OnInstall() => WhenKilling(dead => Leave(dead.position));
}

public class SkillAlone1032GoodCtrl : SkillAloneAttrGoodBase
{
    protected override void TriggerEnter(EntityBase entity) => GameLogic.SendBuff(entity, m_Entity, 1017, mSkillLevel, 0);
}

public class SkillAlone1033 : SkillAlonePartBase;

/// <summary>The part body circles its owner.</summary>
public class SkillAlone1034 : SkillAlonePartBase
{
    protected override void OnDeadAction(EntityBase deadentity, EntityPartBodyBase partbody)
    {
        float x = GameLogic.Random(-2f, 2f), z = GameLogic.Random(-2f, 2f);
        partbody.SetPosition(m_Entity.position + new Vector3(x, 0, z));
        m_Entity.AddRotateFollow(partbody);
    }
}

public class SkillAlone1035 : SkillAlonePartBase
{
    protected override void OnDeadAction(EntityBase deadentity, EntityPartBodyBase partbody) => partbody.SetPosition(deadentity.position);
}

/// <summary>Shoots ahead while it runs.</summary>
public class SkillAlone1036 : SkillAloneBase
{
    protected override void OnInstall() => WhileMoving(ArgFloat(0), () =>
    {
        if (m_Entity.m_AttackCtrl == null || !m_Entity.m_Body) return;
        Fire(3003, Vector3.Zero, m_Entity.m_AttackCtrl.GetCurrentAngle(), bullet =>
        {
            bullet.Transform.SetParent(m_Entity.m_Body.Transform);
            bullet.Transform.LocalPosition = new(0, 1, 1);
        });
    });
}

public class SkillAlone1037 : SkillAloneBase
{
    protected override void OnInstall() => WhileMoving(ArgFloat(0), () =>
    {
        float ahead = m_Entity.m_AttackCtrl.GetCurrentAngle();
        for (int turn = -45; turn <= 45; turn += 45) Fire(1001, Chest(m_Entity), ahead + turn);
    });
}

public class SkillAlone1038 : SkillAloneShieldCountBase { protected override void OnInstall() { base.OnInstall(); WhenNextRoom(ResetShieldCount); } }
public class SkillAlone1039 : SkillAloneShieldValueBase { protected override void OnInstall() { base.OnInstall(); WhenNextRoom(ResetShieldHitValue); } }
public class SkillAlone1040 : SkillAloneBase { protected override void OnInstall() => Count(Data.Modify_BulletLineCount); }
public class SkillAlone1041 : SkillAloneBase { protected override void OnInstall() => Add(Data.Modify_ButtetSputter, GetHiratio(1)); }

/// <summary>Strikes the nearest enemy at an interval.</summary>
public class SkillAlone1042 : SkillAloneBase
{
    const int FallingStar = 10007015;
    protected float delaytime, hitratio, range;

    protected override void OnInitData() => (delaytime, hitratio, range) = (ArgFloat(0), ArgFloat(1), ArgFloat(2));
    protected override void OnInstall() => Every(delaytime, OnAttack);

    protected virtual void OnAttack()
    {
        if (Nearest(range) is not { } enemy) return;
        GameLogic.PlayEffect(FallingStar, Middle(enemy));
        Hit(enemy, RoundUp(hitratio * Data.GetAttackBase()));
    }
}

/// <summary>A line of fire to the nearest enemy.</summary>
public class SkillAlone1043 : SkillAloneBase
{
    const float Range = 10, find_delaytime = 0.5f;

    FireLineCtrl? linectrl;
    EntityBase? target;
    float find_time = 10, attack_time, attack_delaytime, hitratio;
    bool bLineShow = true;

    protected override void OnInstall()
    {
        (attack_delaytime, hitratio) = (ArgFloat(0), ArgFloat(1));
        effect = GameLogic.PlaceEffect(10007039, m_Entity.position);
        linectrl = effect ? effect.GetComponent<FireLineCtrl>() : null;
        EveryFrame(OnUpdate);
    }

    void OnUpdate(float delta)
    {
        find_time += delta;
        if (find_time >= find_delaytime)
        {
            find_time -= find_delaytime;
            target = Nearest(Range);
        }
        attack_time += delta;
        if (attack_time >= attack_delaytime)
        {
            attack_time -= attack_delaytime;
            if (target) Hit(target, (int)(hitratio * Data.GetAttack(0)));
        }
        LineShow(Alive(target));
        if (bLineShow && linectrl) linectrl.UpdateLine(Middle(m_Entity), Middle(target!));
    }

    void LineShow(bool show)
    {
        if (show == bLineShow) return;
        bLineShow = show;
        if (effect) effect.Active = show;
        if (show) Buff(target, 1023);
    }
}

/// <summary>A turret over the entity shoots at the nearest enemy.</summary>
public class SkillAlone1044 : SkillAloneBase
{
    protected override void OnInstall()
    {
        var head = m_Entity.m_Body.Body.Transform.Find("Hat") ?? m_Entity.m_Body.HeadTopEffect!.Transform;
        effect = GameLogic.EffectGet("Game/SkillPrefab/SkillAlone1044");
        if (!effect) return;
        GameTools.SetParentNormal(effect, head);
        var muzzle = effect.Transform.Find("child");
        Every(GetFloat("time", 0), () =>
        {
            if (muzzle && Nearest(100) is { } enemy) Fire(3004, muzzle.Position, Utils.getAngle(enemy.position - muzzle.Position), bullet => Plain(bullet));
        });
    }
}

/// <summary>An arrow to each side of every shot.</summary>
public class SkillAlone1046 : SkillAloneBase
{
    protected override void OnInstall() => WhenAttacking(() =>
    {
        float yaw = m_Entity.eulerAngles.Y;
        for (int side = -1; side <= 1; side += 2) Fire(3014, m_Entity.position + Utils.GetDirection(yaw + 90) * side, yaw, bullet => Plain(bullet));
    });
}

public class SkillAlone1049 : SkillAloneBase;
/// <summary>As much as that share of the owner's life, in hundredths.</summary>
public class SkillAlone1050 : SkillAloneShieldValueBase
{
    protected override long Amount => Data.MaxHP * ArgInt(0) / 100;

    protected override void OnInstall()
    {
        base.OnInstall();
        m_Entity.OnMissAngel += ResetShieldHitValue;
        Undo(() => m_Entity.OnMissAngel -= ResetShieldHitValue);
    }
}

public class SkillAlone1051 : SkillAloneShieldCountBase
{
    protected override void OnInstall()
    {
        base.OnInstall();
        m_Entity.OnInBossRoom += ResetShieldCount;
        Undo(() => m_Entity.OnInBossRoom -= ResetShieldCount);
    }
}

/// <summary>Answers a hit with shots all around.</summary>
public class SkillAlone1052 : SkillAloneBase
{
    protected override void OnInstall() => WhenHit((_, _) =>
    {
        for (int i = 0; i < 8; i++)
        {
            int yaw = 45 * i;
            Soon(GameLogic.Random(0f, 0.5f), () => Fire(3009, Chest(m_Entity), GameLogic.Random(-30f, 30f) + yaw));
        }
    });
}

/// <summary>After a hit nothing hurts for a while.</summary>
public class SkillAlone1053 : SkillAloneBase
{
    protected override void OnInstall()
    {
        Add(Data.Modify_HittedInterval, ArgFloat(0));
        WhenHit((_, hp) => { if (hp < 0 && Wear(10007038) is { } o) GameLogic.EffectAutoDespawn(o, Data.HittedInterval); });
    }
}

public class SkillAlone1054 : SkillAloneBase { protected override void OnInstall() => Count(Data.Modify_TurnTableCount); }
