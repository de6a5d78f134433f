using System;
using Jix.Util;

/// <summary>Turns joystick-style commands into running, facing and velocity, and moves the entity in every fixed step.</summary>
public class MoveControl
{
    /// <summary>Set by the on-screen joystick: back to its resting place.</summary>
    public static Action? RestJoyPosition;

    protected EntityBase m_Entity;
    protected JoyData m_JoyData;
    protected Vector3 MoveDirection;
    protected bool bTouchMove;
    bool bMoveing;
    readonly JoyListener joysticks;

    public MoveControl() => joysticks = new(OnMoveStart, OnMoving, OnMoveEnd);

    public void Init(EntityBase entity)
    {
        m_Entity = entity;
        entity.m_EntityData.attribute.OnMoveSpeedUpdate += OnMoveSpeedUpdate;
        OnInit();
    }

    protected virtual void OnInit() { }
    protected virtual void MoveStartVirtual() { }
    protected virtual void MoveEndVirtual() { }
    protected virtual void MovingVirtual(JoyData data) { }

    public void Start() => RegisterJoyEvent();
    public void DeInit() => joysticks.End();

    public void RegisterJoyEvent() { if (m_Entity.Type == EntityType.Hero) joysticks.Listen(true); }
    public void RemoveJoyEvent() => joysticks.Listen(false);

    bool Ignores(in JoyData data) => !m_Entity || m_Entity.GetIsDead() || data.name != "MoveJoy";

    /// <summary>The hero's own moves go out through the relay, which brings them back within the call.</summary>
    bool Relayed(int kind, in JoyData data)
    {
        if (m_Entity != GameLogic.Self) return false;
        ClientLogic.Logic.BaseLogic.AI_AIMove(m_Entity.ObjID, kind, data);
        return true;
    }

    public void OnMoveStart(JoyData data, bool is_server = false) { if (!Ignores(data) && !Relayed(1, data)) OnServerMoveStart(data); }
    public void OnMoving(JoyData data, bool is_server = false) { if (!Ignores(data) && !Relayed(2, data)) OnServerMoving(data); }
    public void OnMoveEnd(JoyData data, bool is_server = false) { if (!Ignores(data) && !Relayed(3, data)) OnServerMoveEnd(data); }

    public void OnMoveEnd()
    {
        OnMoveEnd(m_JoyData);
        RestJoyPosition?.Invoke();
    }

    public void AIMoveStart(JoyData data) { if (!bMoveing) OnMoveStart(data); }
    public void AIMoving(JoyData data) { if (bMoveing) OnMoving(data); }
    public void AIMoveEnd(JoyData data) { if (bMoveing) OnMoveEnd(data); }

    public void OnServerMoveStart(JoyData data) => MoveStart(data.action);

    public void OnServerMoving(JoyData data)
    {
        bool attacking = m_Entity.m_AttackCtrl.GetAttacking();
        if (!bMoveing && !attacking) OnMoveStart(data);
        if (!bMoveing) return;
        if (m_Entity.m_AttackCtrl.GetAttacking()) MoveEnd();
        if (bMoveing) Moving(data);
    }

    public void OnServerMoveEnd(JoyData data)
    {
        bTouchMove = false;
        m_Entity.OnMoveEvent?.Invoke(false);
        MoveEnd();
        if (WalksAloud) SoundManager.StopWalk();
        m_Entity.m_AniCtrl.SetBool("TouchMoveJoy", false);
        MoveDirection = Vector3.Zero;
        MoveEndVirtual();
    }

    bool WalksAloud => m_Entity.IsSelf && !m_Entity.IsBaby;

    void MoveStart(string? action)
    {
        bMoveing = bTouchMove = true;
        m_Entity.OnMoveEvent?.Invoke(true);
        m_Entity.m_AniCtrl.SendEvent(action ?? "Run", false, true);
        if (WalksAloud)
        {
            GameLogic.Release.Game.SetRunning();
            SoundManager.PlayWalk();
        }
        m_Entity.m_AniCtrl.SetBool("TouchMoveJoy", true);
        MoveStartVirtual();
    }

    void Moving(JoyData data)
    {
        m_JoyData = data;
        m_Entity.m_AttackCtrl.RotateHero(data.angle);
        OnMoveSpeedUpdate();
        MovingVirtual(data);
    }

    /// <summary>Stops the run; a command still held can start it again.</summary>
    void MoveEnd()
    {
        if (!bMoveing) return;
        bMoveing = false;
        m_Entity.m_AniCtrl.SendEvent("Idle", false, true);
        m_Entity.m_AttackCtrl.MoveEndCallBack();
        MoveDirection = Vector3.Zero;
    }

    public void SetMoving(bool moving)
    {
        if (!bTouchMove || moving == bMoveing) return;
        if (moving) MoveStart("Run"); else MoveEnd();
    }

    public bool GetMoving() => bMoveing;
    /// <summary>It means to come on.</summary>
    public bool Presses => bMoveing && MoveDirection.LengthSquared() > .1f;
    public void SetMovingInternal(bool moving) => bMoveing = moving;
    public void ResetRigidBody() => MoveDirection = Vector3.Zero;

    protected virtual void OnMoveSpeedUpdate()
    {
        if (!bTouchMove || m_Entity.State != EntityState.Normal) return;
        float speed = m_Entity.m_EntityData.GetSpeed();
        var d = m_JoyData.MoveDirection;
        if (m_Entity.IsSelf || m_JoyData._moveDirection != Vector3.Zero) { MoveDirection = d * speed; return; }
        // without a direction of its own the command only says how fast: the entity runs where it looks
        float angle = m_Entity.m_AttackCtrl.GetCurrentAngle();
        MoveDirection = new Vector3(MathJix.Sin(angle), 0, MathJix.Cos(angle)) * (speed * d.Length());
    }

    /// <summary>One fixed step of motion.</summary>
    public void UpdateProgress(float delta)
    {
        if (!m_Entity || m_Entity.GetIsDead()) return;
        if (m_Entity.State == EntityState.Hitted) MoveDirection = m_Entity.HittedDirection * m_Entity.HittedV;
        if (MoveDirection == Vector3.Zero || !GameLogic.Release) return;
        m_Entity.SelfMoveBy(Steer(MoveDirection * Time.Delta));
    }

    protected virtual Vector3 Steer(Vector3 step) => step;

    // steps of the battle clock that need nothing: entities move in the fixed step only
    public void recordLastPos() { }
    public void ServerUpdateProcess() { }
    public void RenderUpdate(float m_fInterpolation) { }
}

/// <summary>Runs straight along its commands, whatever side it is on.</summary>
public class MoveControlHeroAI : MoveControl
{
    protected override void OnMoveSpeedUpdate()
    {
        if (bTouchMove && m_Entity.State == EntityState.Normal) MoveDirection = m_JoyData.MoveDirection * m_Entity.m_EntityData.GetSpeed();
    }
}
