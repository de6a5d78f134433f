using System;
using Jix.Util;

/// <summary>One attack of a scripted entity, made as the player's joystick would. Special ones are found by name, "EntityAttack" and the weapon's number.</summary>
public abstract class EntityAttackBase
{
    protected EntityBase m_Entity;
    protected int AttackID;
    protected JoyData m_AttackData = new() { name = "AttackJoy" };
    protected bool bEnd = true;

    /// <summary>Aims at the target, else along its facing.</summary>
    protected bool bRotate;

    public void Init(EntityBase entity, int weapon, bool rotate)
    {
        (m_Entity, AttackID, bRotate) = (entity, weapon, rotate);
        OnInit();
    }

    protected abstract void OnInit();

    /// <summary>Ends it, whether it has fired or not.</summary>
    public virtual void UnInstall() { }
    public bool GetIsEnd() => bEnd;

    /// <summary>Aims at the target; without one the last aim stays. A pet never shoots straight up the screen, over its owner.</summary>
    protected void UpdateAttackAngle()
    {
        var target = m_Entity.m_HatredTarget;
        if (!target) return;
        float angle = Utils.getAngle(target.position - m_Entity.position);
        if (m_Entity.IsBaby) angle = angle < 22 ? 22 : angle > 338 ? 338 : angle;
        Aim(angle);
    }

    protected void Aim(float angle) => (m_AttackData.angle, m_AttackData.direction) = (angle, Utils.GetDirection(angle));

    protected void Press()
    {
        if (string.IsNullOrEmpty(m_Entity.m_Weapon?.m_Data?.WarningString)) m_Entity.m_AttackCtrl.OnMoveStart(m_AttackData);
        else m_Entity.m_AttackCtrl.OnWarningStart(m_AttackData with { name = ConstString.WarningJoy });
        m_Entity.m_Weapon?.SetTarget(m_Entity.m_HatredTarget);
    }

    protected void Release() => m_Entity.m_AttackCtrl.OnMoveEnd(m_AttackData);
}

/// <summary>The plain one: presses and releases at once; the animation then fires the weapon.</summary>
public class EntityAttack : EntityAttackBase
{
    protected override void OnInit()
    {
        if (!m_Entity || !m_Entity.m_HatredTarget) return;
        m_Entity.ChangeWeapon(AttackID);
        if (bRotate) UpdateAttackAngle(); else Aim(m_Entity.eulerAngles.Y);
        Press();
        Release();
    }
}

public sealed class EntityAttack1023 : EntityAttack;
public class EntityAttack1040 : EntityAttack;
public sealed class EntityAttack5038 : EntityAttack1040;

/// <summary>The aimed one: it winds up behind red lines, and fires when its time is over.</summary>
public class EntityAttack1007 : EntityAttackBase
{
    protected float linetimemin = 1, linetimemax = 1, perangle, delaytime = 0.65f;
    protected int count = 1, ReboundCount, targetEffectID;
    readonly ActionBattle action = new();
    readonly RedLinesCtrl mRedLinesCtrl = new();
    GameObject? targetEffectObj;
    string skill = "";
    bool bInstall;

    protected override void OnInit()
    {
        (bEnd, bInstall) = (false, true);
        m_Entity.ChangeWeapon(AttackID);
        int rebounds = Math.Min(ReboundCount, m_Entity.m_EntityData.attribute.ReboundWall.Max);     // no line where no shot comes
        mRedLinesCtrl.Init(m_Entity, false, rebounds, count, perangle);
        skill = m_Entity.m_AniCtrl.GetAnimationValue("Skill");
        m_Entity.m_AniCtrl.SetString("Skill", "AttackPrevReady");
        m_Entity.m_AniCtrl.SendEvent("Skill", true, false);
        m_Entity.m_AniCtrl.SendEventSound("AttackPrevReady");
        var target = m_Entity.m_HatredTarget;
        if (targetEffectID != 0 && target) targetEffectObj = target.PlayEffect(targetEffectID);
        action.Init(m_Entity);
        action.AddActionWaitDelegate(targetEffectObj ? linetimemax : GameLogic.Random(linetimemin, linetimemax), Fire);
        Updater.AddUpdate("EntityAttack1007", UpdateProcess);
    }

    void UpdateProcess(float delta)
    {
        if ((delaytime -= delta) <= 0) { mRedLinesCtrl.DeInit(); return; }
        UpdateAttackAngle();
        FaceHero();
        mRedLinesCtrl.Update();
    }

    void FaceHero() { if (GameLogic.Self) m_Entity.m_AttackCtrl.RotateHero(GameLogic.Self); }

    void Fire()
    {
        bEnd = true;
        FaceHero();
        Press();
        UnInstall();
    }

    public override void UnInstall()
    {
        if (!bInstall) return;
        bInstall = false;
        Updater.RemoveUpdate("EntityAttack1007", UpdateProcess);
        action.DeInit();
        m_Entity.m_AniCtrl.SetString("Skill", skill);
        Release();
        m_Entity.m_AniCtrl.SendEvent("Idle", false, true);
        mRedLinesCtrl.DeInit();
        if (targetEffectObj) GameLogic.EffectAutoDestroy(targetEffectObj, 0.43f);
    }
}

/// <summary>A mark on the target instead of lines.</summary>
public class EntityAttack1013 : EntityAttack1007 { public EntityAttack1013() => (count, targetEffectID, linetimemax, delaytime) = (0, 3500019, 2, 2.5f); }
public sealed class EntityAttack1078 : EntityAttack1007 { public EntityAttack1078() => (count, perangle, linetimemin, linetimemax) = (3, 60, 0.8f, 0.8f); }
public sealed class EntityAttack1226 : EntityAttack1013;
public sealed class EntityAttack1227 : EntityAttack1013;
public class EntityAttack5012 : EntityAttack1007 { public EntityAttack5012() => (ReboundCount, linetimemin, linetimemax) = (2, 0.2f, 0.5f); }
public sealed class EntityAttack5013 : EntityAttack5012 { public EntityAttack5013() => (ReboundCount, count, perangle) = (1, 3, 45); }
public sealed class EntityAttack5014 : EntityAttack5012;
public sealed class EntityAttack8005 : EntityAttack1013;
