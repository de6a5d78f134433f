using System;
using Jix.Util;
using TableTool;

// Weapons that others are variants of.

/// <summary>A bow whose string moves.</summary>
public class Weapon1001 : WeaponBase
{
    Animation? weaponAni;

    protected override void OnInstall()
    {
        Transform? bow = m_Entity.m_WeaponHand ? m_Entity.m_WeaponHand.Transform.Find("child/gong") : null;
        if (!bow) return;
        weaponAni = bow.GetComponent<Animation>();
        OnAttackStartStartAction = Clip("weapon1001_prev");
        OnAttackEndStartAction = Clip("weapon1001_end");
        OnAttackInterruptAction = Clip("weapon1001_reset");
    }

    Action Clip(string name) => () => { if (weaponAni) weaponAni.Play(name); };
    protected override void OnUnInstall() => OnAttackStartStartAction = OnAttackEndStartAction = OnAttackInterruptAction = null;
}

/// <summary>The weapon itself is thrown, and back in the hand after a moment.</summary>
public class Weapon1003 : WeaponBase
{
    protected float backtime = 1;

    protected override void OnInstall()
    {
        ParabolaSize = 2;
        OnAttackStartEndAction = () =>
        {
            m_Entity.WeaponHandShow(false);
            After(backtime, () => m_Entity.WeaponHandShow(true));
        };
    }
    protected override void OnUnInstall() => OnAttackStartEndAction = null;
}

/// <summary>Eight shots, turning to the left.</summary>
public class Weapon1012 : WeaponBase { protected override void OnAttack() => Times(8, 0.037f, i => Shot(-45 * i)); }

/// <summary>Shoots, then turns to the hero and shows its skill.</summary>
public class Weapon1013 : WeaponBase
{
    protected override void OnAttack()
    {
        Volley();
        FaceHero();
        Pose("Skill");
    }
}

/// <summary>Comes back to the hand; until then the attack is not over.</summary>
public class Weapon1020 : WeaponBase
{
    protected override void OnInstall()
    {
        OnAttackStartEndAction = () => m_Entity.WeaponHandShow(false);
        OnBulletCache = Back;
        bAttackEndActionEnd = false;
    }

    void Back()
    {
        if (m_Entity) m_Entity.WeaponHandShow(true);
        bAttackEndActionEnd = true;
    }

    protected override void OnUnInstall() => OnBulletCache = OnAttackStartEndAction = null;
    protected override void OnAttack() => CreateBullet1020(0);

    protected void CreateBullet1020(float angle)
    {
        BulletBase bullet = Shot(angle);
        (bullet.mBulletTransmit.mThroughEnemy, bullet.mBulletTransmit.mThroughRatio) = (1, 1);
        Returns(bullet);
    }

    protected void Returns(BulletBase bullet)
    {
        bullet.SetTarget(Target, ParabolaSize);
        bullet.OnBulletCache = OnBulletCache;
    }
}

/// <summary>Light gathers at the weapon until it shoots.</summary>
public class Weapon1024 : WeaponBase
{
    protected int AttackEffect = 10007017, LineCount = 1;
    protected GameObject? effectparent;
    GameObject? effect;

    protected override void OnInstall()
    {
        if (!effectparent) effectparent = m_Entity.m_Body.LeftWeapon;
        if (!m_Entity.IsBaby) effect = GameLogic.HangEffect(AttackEffect, (effectparent ? effectparent : m_Entity.m_Body.GameObject).Transform);
        OnAttackStartEndAction += RemoveEffect;
        OnAttackEndEndAction += RemoveEffect;       // a stun may have ended it before it came to shoot
    }

    void RemoveEffect()
    {
        GameLogic.EffectCache(effect);
        effect = null;
    }

    protected override void OnUnInstall()
    {
        RemoveEffect();
        OnAttackStartEndAction -= RemoveEffect;
        OnAttackEndEndAction -= RemoveEffect;
    }

    /// <summary>For bodies with several muzzles.</summary>
    protected void ChargeAtFirstMuzzle() { if (m_Entity.m_Body.BulletList is { Count: > 0 } muzzles) effectparent = muzzles[0].GameObject; }
}

/// <summary>The same, with red lines that grow to where the shots will go.</summary>
public class Weapon1066 : Weapon1024
{
    readonly BulletRedLineCtrls ctrl = new();
    protected virtual float[] Aims => [0];
    /// <summary>As many shots beside each other.</summary>
    protected virtual float Wide => 1;

    public Weapon1066() => AttackEffect = 10007022;

    protected override void OnInstall()
    {
        ctrl.Init(m_Entity, Aims, m_Data?.Distance ?? 0, Wide);
        if (GameLogic.GetTeam(m_Entity) != 1) WindUp(BulletRedLineCtrls.Sign);
        ctrl.Fill(m_Entity.m_AniCtrl.GetAnimationTime("AttackPrev"));
        base.OnInstall();
    }
    protected override void OnUnInstall()
    {
        ctrl.Deinit();
        base.OnUnInstall();
    }
    protected override void OnAttack()
    {
        aimed = Facing;
        if (Lasts) ctrl.Stay(); else HideLines();
        Fire();
    }
    protected virtual void Fire() { if (Aims.Length > 1) Shots(Aims); else Volley(); }
    /// <summary>Shots follow each other along the line: it stays until the last has left.</summary>
    protected virtual bool Lasts => false;
    float aimed;
    /// <summary>Along a line that was shown, wherever the owner has turned since.</summary>
    protected void Along(float line, float by = 0) => Shot(line + aimed - Facing, Out(line + aimed - Facing, by));
    protected void HideLines() => ctrl.Deinit();
}

/// <summary>A dash that leaves the ground.</summary>
public class Weapon1082 : WeaponSprintBase
{
    protected float elite = 5;
    Curve curve;

    public Weapon1082() => (distance, updatetime) = (4, 0.2f);
    protected override bool Leaps => true;

    protected override void OnInstall()
    {
        if (Elite) distance = elite;
        curve = LocalModelManager.Instance.Curve_curve.GetCurve(100025);
        base.OnInstall();
    }

    protected override void OnProgress(float percent) => m_Entity.SetPosition(m_Entity.position with { Y = 3 * curve.Evaluate(percent) });

    protected override void End()
    {
        base.End();
        m_Entity.SetPosition(m_Entity.position with { Y = 0 });
    }
}

/// <summary>The same from the end of its warning on, and its touch hurts more.</summary>
public class Weapon1204 : Weapon1082
{
    const int JumpSound = 5100004;
    public Weapon1204() : this(7, 1204) { }
    protected Weapon1204(float distance, int touch) => (this.distance, SprintWeaponID, elite) = (distance, touch, 8);

    protected override void OnInstall()
    {
        if (m_Data is { } row) delaytime = row.WarningTime / (m_Entity.mAniCtrlBase?.GetAnimationSpeed("AttackPrev") ?? 1);
        base.OnInstall();
    }

    bool up;
    protected override void OnProgress(float percent)
    {
        base.OnProgress(percent);
        if (!up) Sound(JumpSound);
        up = percent < 1;
    }
}

/// <summary>Keeps turning to its target until its first attack is through.</summary>
public abstract class WeaponTurning : WeaponBase
{
    protected override void OnInstall() => Updater.AddUpdate("WeaponTurning", Turn);
    protected override void OnUnInstall() => StopTurning();
    protected void StopTurning() => Updater.RemoveUpdate("WeaponTurning", Turn);
    void Turn(float delta) { if (m_Entity && !m_Entity.GetIsDead()) Face(m_Entity.m_HatredTarget); }

    /// <summary>Shots to all sides in front, at odd times.</summary>
    protected void Spray(int count)
    {
        for (int i = 0; i < count; i++)
        {
            action.AddActionDelegate(() => Shot(Rand(-45, 45)));
            action.AddActionWait(Rand(0, 0.1f));
        }
        action.AddActionDelegate(StopTurning);
    }
}
