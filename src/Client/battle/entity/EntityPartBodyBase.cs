using System;

/// <summary>A small companion that an entity summons for a while.</summary>
public class EntityPartBodyBase : EntityCallBase
{
    ConditionTime? mCondition;

    /// <summary>Told once when it goes, with its character.</summary>
    public Action<int>? OnRemoveEvent;

    /// <summary>The effect with which it comes and goes; -1: the usual one.</summary>
    public int FxID { get; set; } = -1;
    public bool bGotoRoomRemove { get; set; }

    public override string ModelPath => "Game/PartBody/PartBody";
    int Effect => FxID == -1 ? ConstString.Effect.HelperID : FxID;

    public void SetAliveTime(float time) => mCondition = new() { time = time };

    protected override void OnInit()
    {
        base.OnInit();
        SetControls(new(), new());
        GameLogic.Release.Entity.SetPartBody(this);
        m_EntityData.Modify_Invincible(true);
        SetCollider(false);
        GameLogic.Release.Mode.OnGotoNextRoom += OnGotoNextRoom;
    }

    protected override void StartInit()
    {
        base.StartInit();
        ShowHP(false);
        GameLogic.PlayEffect(Effect, (GetKetNode(2) ?? Transform).Position, null, true);
    }

    protected override void UpdateProcess(float delta)
    {
        base.UpdateProcess(delta);
        if (GetIsDead()) return;
        m_AttackCtrl?.UpdateProgress();
        if (mCondition == null || !mCondition.IsEnd()) return;
        mCondition = null;
        Gone();
        Remove();
    }

    protected override void UpdateFixed(float delta) { if (!GetIsDead()) m_MoveCtrl?.UpdateProgress(delta); }

    void Gone()
    {
        OnRemoveEvent?.Invoke(m_Data.CharID);
        OnRemoveEvent = null;
    }

    protected void Remove(bool gotonextroom = false) => GameLogic.Release.Entity.RemovePartBody(this, gotonextroom);

    public void OnGotoNextRoom(RoomGenerateBase.Room room) => OnGotoNextRooms(room);
    protected virtual void OnGotoNextRooms(RoomGenerateBase.Room room) => Remove(true);

    protected override void OnDeInitLogic()
    {
        GameLogic.Release.Mode.OnGotoNextRoom -= OnGotoNextRoom;
        Gone();
        if (!bGotoRoomRemove) GameLogic.PlayEffect(Effect, position, null, true);
        base.OnDeInitLogic();
    }

    // ---- what some of them share

    /// <summary>Comes along into the next room.</summary>
    protected void FollowParent()
    {
        var p = GetParent().position;
        SetPosition(new(p.X + GameLogic.Random(-2f, 2f), 0, p.Z + GameLogic.Random(0f, 2f)));
    }

    /// <summary>Hurts the first enemy that it touches, and is gone.</summary>
    protected void HitByTouch(GameObject o)
    {
        if (o.Layer != LayerManager.Player && o.Layer != LayerManager.Fly) return;
        if (GameLogic.Release.Entity.GetEntityByChild(o) is not { } e || GameLogic.IsSameTeam(this, e)) return;
        GameLogic.SendHit_Damage(m_EntityData.GetDamageType(3), e, this, -m_EntityData.GetBodyHit(), HitType.Normal, null, GameLogic.BodyHitSound, 0);
        Remove();
    }
}

/// <summary>A ball that circles its owner.</summary>
public sealed class EntityPartBody1000310 : EntityPartBodyBase
{
    protected override void OnInit() { base.OnInit(); SetCollider(true); }
    protected override void OnGotoNextRooms(RoomGenerateBase.Room room) => FollowParent();
    protected override void OnDeInitLogic() { GetParent().RemoveRotateFollow(this); base.OnDeInitLogic(); }
}

public sealed class EntityPartBody1801 : EntityPartBodyBase;

/// <summary>Circles its owner and bursts at the first enemy.</summary>
public sealed class EntityPartBody1802 : EntityPartBodyBase
{
    protected override void OnTriggerEnterExtra(Collider other) => HitByTouch(other.GameObject);
    protected override void OnGotoNextRooms(RoomGenerateBase.Room room) => FollowParent();
    protected override void OnDeInitLogic() { GetParent().RemoveRotateFollow(this); base.OnDeInitLogic(); }
}

/// <summary>Bursts at the first enemy.</summary>
public sealed class EntityPartBody1803 : EntityPartBodyBase
{
    protected override void OnTriggerEnterExtra(Collider other) => HitByTouch(other.GameObject);
}

/// <summary>Shoots.</summary>
public sealed class EntityPartBody1804 : EntityPartBodyBase
{
    protected override void StartInit() { base.StartInit(); InitWeapon(m_Data.WeaponID); }
}
