using System;
using System.Collections.Generic;
using Jix.Util;

/// <summary>One attack of a scripted entity, made as the player's joystick would. Special ones are found by name, "EntityAttack" and the weapon's number.</summary>
public abstract class EntityAttackBase
{
    static readonly Dictionary<int, Type?> patterns = new();

    protected EntityBase m_Entity;
    protected int AttackID;
    protected JoyData m_AttackData = new() { name = "AttackJoy" };
    protected bool bEnd = true;

    /// <summary>Aims at the target, else along its facing.</summary>
    protected bool bRotate;

    public static EntityAttackBase? Create(int weapon)
    {
        if (!patterns.TryGetValue(weapon, out var type)) patterns[weapon] = type = typeof(EntityAttackBase).Assembly.GetType("EntityAttack" + weapon);
        return type == null ? null : (EntityAttackBase)Activator.CreateInstance(type)!;
    }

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
        float angle = Utils.getAngle(target!.position - m_Entity.position);
        if (m_Entity.IsBaby) angle = angle < 22 ? 22 : angle > 338 ? 338 : angle;
        Aim(angle);
    }

    protected void Aim(float angle) => (m_AttackData.angle, m_AttackData.direction) = (angle, Utils.GetDirection(angle));

    protected void Press()
    {
        m_Entity.m_AttackCtrl.OnMoveStart(m_AttackData);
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
