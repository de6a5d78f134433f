using System;
using Jix.Util;

/// <summary>An entity's facing, its attack commands and its reloads.</summary>
public class AttackControl
{
    protected EntityBase m_EntityHero;
    protected EntityHero? m_EntitySelf;
    protected JoyData m_JoyData;
    protected Vector3 Direction = -Vector3.UnitZ;

    /// <summary>The wanted facing; the shown one turns after it.</summary>
    protected float RotateAngle = 270, updateangley;
    GameObject? child;
    AttackCtrl_BombGrid? mBombGrid;
    readonly JoyListener joysticks;
    bool bCanRotateP = true;

    /// <summary>A reload animation is running.</summary>
    public bool ReLoadBullet { get; set; }
    public float AliveTime { get; private set; }

    public AttackControl() => joysticks = new(OnMoveStart, OnMoving, OnMoveEnd);

    public void Init(EntityBase entity)
    {
        m_EntityHero = entity;
        m_EntitySelf = entity as EntityHero;
        m_JoyData.name = "AttackJoy";
        child = entity.child;
    }

    public void Start()
    {
        RegisterJoyEvent();
        if (GameLogic.Hold.BattleData.Challenge_BombGridEnable()) mBombGrid = new(m_EntityHero);
        OnStart();
    }

    public void DeInit()
    {
        joysticks.End();
        OnDestroys();
    }

    protected virtual void OnStart() { }
    protected virtual void OnDestroys() { mBombGrid?.DeInit(); mBombGrid = null; }
    public virtual void Reset() { }
    public virtual void MoveEndCallBack() { }

    public void RegisterJoyEvent() { if (m_EntityHero.IsSelf) joysticks.Listen(true); }
    public void RemoveJoyEvent() => joysticks.Listen(false);

    // ---- permissions

    public bool CanAttack => LocalSave.Instance.PlayerCanAttack;
    public void SetCanAttack(bool value) => LocalSave.Instance.PlayerCanAttack = value;
    public bool CanRotate => bCanRotateP;
    public void SetCanRotate(bool value) => bCanRotateP = value;

    // ---- attack commands

    public void OnMoveStart(JoyData data, bool is_server = false)
    {
        if (data.name != "AttackJoy") return;
        m_EntityHero.m_AniCtrl.SendEvent("AttackPrev", true, true);
        Press(data.angle);
    }

    void Press(float angle)
    {
        if (m_EntityHero.m_Weapon is { } weapon)
        {
            weapon.SetTarget(m_EntityHero.m_HatredTarget);
            weapon.AttackJoyTouchDown();
        }
        RotateHero(angle);
        m_EntityHero.m_MoveCtrl.SetMoving(false);
    }

    public void OnMoving(JoyData data, bool is_server = false) { }

    public void OnMoveEnd(JoyData data, bool is_server = false)
    {
        if (data.name == "AttackJoy") m_EntityHero.m_Weapon?.AttackJoyTouchUp();
    }

    public void OnMoveEnd() => OnMoveEnd(m_JoyData);

    public void OnWarningStart(JoyData data)
    {
        if (data.name != "WarningJoy" || GetWarning()) return;
        m_EntityHero.m_AniCtrl.SendEvent("yujing", false, true);
        Press(data.angle);
    }

    public bool GetWarning() => m_EntityHero.mAniCtrlBase?.IsCurrentState("yujing") ?? false;

    /// <summary>An attack plays, from the wind-up to the end of the release.</summary>
    public bool GetAttacking() => m_EntityHero.mAniCtrlBase is { } ani && (ani.IsCurrentState("AttackPrev") || ani.IsCurrentState("AttackEnd"));

    public void ChangeJoyData(string joy_name) => m_JoyData.name = joy_name;

    /// <summary>Starts a reload unless one runs or the magazine is full.</summary>
    public void ReLoadedButtet()
    {
        var data = m_EntityHero.m_EntityData;
        if (ReLoadBullet || data.MaxBulletNum >= 1 && data.CurrentBulletNum == data.MaxBulletNum) return;
        SoundManager.PlayUI(103002801);
        m_EntityHero.m_AniCtrl.SendEvent("Reload", true, true);
    }

    // ---- facing

    public void RotateHero(float angle)
    {
        Direction = new(MathJix.Sin(angle), 0, MathJix.Cos(angle));
        RotateAngle = angle % 360;
    }

    public void ServerRotateHero(float angle) => RotateHero(angle);
    public void RotateHero(EntityBase entity) => RotateHero(Utils.getAngle(entity.position - m_EntityHero.position));

    protected virtual Vector3 AimAt(EntityBase target) => target.Transform.Position;

    /// <summary>Wants to look at the target, while standing.</summary>
    public void RotateUpdate(EntityBase? target)
    {
        if (m_EntityHero.m_MoveCtrl.GetMoving() || !target || target.GetIsDead()) return;
        var d = (AimAt(target) - m_EntityHero.position) with { Y = 0 };
        float length = d.Length();
        m_JoyData.direction = length == 0 ? d : d / length;
        m_JoyData.angle = Utils.getAngle(m_JoyData.direction);
        RotateHero(m_JoyData.angle);
    }

    /// <summary>Looks where it wants to.</summary>
    public bool RotateOver()
    {
        if (MathF.Abs(updateangley - RotateAngle) >= 1) return false;
        updateangley = Utils.getAngle(Direction);
        Apply();
        return true;
    }

    public void SetRotate(float angle)
    {
        RotateHero(angle);
        RotateAngle = updateangley = angle;
        Apply();
    }

    void Apply() { if (child) child.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, updateangley * MathF.PI / 180); }

    public float GetCurrentAngle() => updateangley;
    public float GetHeroRotate() => RotateAngle;

    /// <summary>The facing step of a frame.</summary>
    public virtual void UpdateProgress()
    {
        if (!bCanRotateP || !m_EntityHero || m_EntityHero.GetIsDead() || m_EntityHero.m_EntityData.IsDizzy()) return;
        AliveTime = Updater.AliveTime;
        updateangley = MathJix.MoveTowardsAngle(updateangley, RotateAngle, Updater.delta * (int)m_EntityHero.m_EntityData.attribute.RotateSpeed.Value);
        if (child)
        {
            Apply();
            m_EntityHero.SetEulerAngles(child.Transform.EulerAngles);
            if (m_EntitySelf && m_EntitySelf.Coin_Absorb) m_EntitySelf.Coin_Absorb.LocalRotation = child.Transform.LocalRotation;
        }
        mBombGrid?.Update();
    }
}
