using System;
using Jix.Util;

// Bullets that hurt when they burst, not when they touch.

/// <summary>Bursts into a cross that grows over the room. As far as it will reach the floor is marked before.</summary>
public abstract class CrossBomb : BulletBase
{
    const float MaxColliderSize = 11;
    const int Cross = 1005014;
    protected float mBombTime;
    protected bool bColliderUpdate;
    GameObject? cross;
    Effects.Beam[] flames = [];

    protected override float LandingSize => 0;
    protected override int Layers => LayerManager.GetBullet(LayerManager.BulletLayer.eNone);        // beside a wall it hurts as well

    protected override void AwakeInit()
    {
        Parabola_MaxHeight = 4;
        HitsWithBoxes(2, Vector3.One);
    }

    public override void SetTarget(EntityBase? entity, int size = 1)
    {
        base.SetTarget(entity, size);
        PosFromStart2Target = MathF.Max(PosFromStart2Target, 3);
        mBombTime = 0;
        bColliderUpdate = false;
        BoxEnable(false);
        if (childMesh) childMesh.GameObject.Active = true;
        GameLogic.EffectCache(cross);
        cross = GameLogic.PlaceEffect(Cross, StartPosition + (mSpeed > 0 ? PosFromStart2Target : 0) * new Vector3(moveX, 0, moveY));
        flames = cross ? cross.GetComponentsInChildren<Effects.Beam>() : [];
        Arms(1);
        foreach (Effects.Beam flame in flames) flame.Length = 0;
    }

    void Arms(float length)
    {
        (boxList[0].Size, boxList[1].Size) = (new(length, 1, 1), new(1, 1, length));
        foreach (Effects.Beam flame in flames) flame.Length = length / 2;
    }

    protected void Burst(int effect)
    {
        bColliderUpdate = true;
        bbMoveEnable = false;
        Transform.Rotation = Quaternion.Identity;
        Show(effect);
        if (cross) cross.Transform.Position = Transform.Position with { Y = 0 };       // a wall may have stopped it before
        if (childMesh) childMesh.GameObject.Active = false;
        ShadowShow(false);
        BoxEnable(true);
    }

    /// <summary>True when the arms are full grown.</summary>
    protected bool Grow(float seconds)
    {
        mBombTime += Updater.delta;
        Arms(MathF.Min(mBombTime / seconds, 1) * MaxColliderSize);
        return mBombTime >= seconds;
    }

    protected override void OnDeInit()
    {
        GameLogic.EffectCache(cross);
        cross = null;
        base.OnDeInit();
    }
}

/// <summary>A bomb with a fuse.</summary>
public class BulletBombBase : CrossBomb
{
    public float DelayTime = 1, BombTime = 0.5f;
    float mDelaytime;

    public override void SetTarget(EntityBase? entity, int size = 1)
    {
        base.SetTarget(entity, size);
        mDelaytime = DelayTime;
    }

    protected override void UpdateProcess(float m_fInterpolation)
    {
        base.UpdateProcess(m_fInterpolation);
        if (!bInit || (mDelaytime -= Updater.delta) > 0) return;
        if (!bColliderUpdate) Burst(1005015);
        if (Grow(BombTime)) overDistance();
    }
}

/// <summary>One that takes its cell of the room.</summary>
public class BulletBombGrid : BulletBombBase
{
    protected override void OnInit() => GameLogic.Release.MapCreatorCtrl.BombGrid_Use(Transform.Position, 5);
    protected override void OnDeInit()
    {
        GameLogic.Release.MapCreatorCtrl.BombGrid_Cache(Transform.Position);
        base.OnDeInit();
    }
}

/// <summary>Bursts where its arc ends.</summary>
public class Bullet5060 : CrossBomb
{
    protected virtual int Blast => 1005025;

    public override void overDistance() { if (!bColliderUpdate) Burst(Blast); }
    protected override void UpdateProcess(float m_fInterpolation)
    {
        base.UpdateProcess(m_fInterpolation);
        if (bInit && bColliderUpdate && Grow(0.3f)) base.overDistance();
    }
}
public class Bullet8069 : Bullet5060 { protected override int Blast => 1005026; }

/// <summary>Falls to a place that is marked before, and bursts a moment later.</summary>
public class BulletBombDodge : BulletBase
{
    /// <summary>Longer than any of them falls: a mark ends with its bomb, never before.</summary>
    const float MarkTime = 10;
    public float DelayTime = 1;
    /// <summary>Hidden while it falls.</summary>
    public Transform? effect;
    protected Vector3 endpos, offset;
    protected bool bStartBomb;
    float mDelaytime, addspeed, height;
    Vector3? shadowScaleInit;
    GameObject? effectObject;

    public void SetEndPos(Vector3 endpos)
    {
        this.endpos = endpos;
        OnSetEndPos();
    }
    public Vector3 GetEndPos() => endpos;
    protected virtual void OnSetEndPos() { }

    protected override void OnInit()
    {
        if (shadow) shadowScaleInit ??= shadow.LocalScale;
        height = Transform.Position.Y;
        mDelaytime = DelayTime;
        offset = Vector3.Zero;
        bStartBomb = false;
        addspeed = 1;
        BoxEnable(false);
        SetEffectScale(0);
        SetEffectShow(false);
    }

    public void SetEffectScale(float value) { if (effect) effect.LocalScale = new(value, 1, value); }
    public void SetEffectShow(bool value) { if (effect) effect.GameObject.Active = value; }

    public void AddWarnEffect(float scale, bool playSound)
    {
        const float Falls = 1.6f;
        effectObject = GameLogic.MarkLanding(endpos, Falls, scale, playSound);
        if (effectObject) GameLogic.EffectAutoDespawn(effectObject, MarkTime);
    }
    public void DelWarnEffect()
    {
        if (effectObject) GameLogic.EffectAutoDespawn(effectObject, 0.1f);
        effectObject = null;
    }

    protected override void OnUpdate(float m_fInterpolation)
    {
        if (bStartBomb) return;
        addspeed *= 1.04f;
        Fall(FrameDistance * addspeed);
        if (shadow && height != 0) shadow.LocalScale = shadowScaleInit!.Value * (0.7f * (1 - Transform.Position.Y / height) + 0.3f);
    }

    /// <summary>Towards a point above its mark that sinks as it comes.</summary>
    protected void Fall(float step)
    {
        offset.Y = MathF.Max(offset.Y - step, 0);
        Transform.Position = BulletSlopeBase.Towards(Transform.Position, endpos + offset, step);
        bStartBomb = Vector3.Distance(Transform.Position, endpos) < 0.1f;
    }

    protected override void UpdateProcess(float m_fInterpolation)
    {
        base.UpdateProcess(m_fInterpolation);
        if (bInit && bStartBomb && (mDelaytime -= Updater.delta) <= 0) overDistance();
    }

    protected override void OnDeInit()
    {
        base.OnDeInit();
        DelWarnEffect();
    }
}

/// <summary>Out of the sky. It hurts whoever still stands on its mark.</summary>
public class Bullet3034 : BulletBombDodge
{
    const float Blast = 1.3f;

    public override void overDistance()
    {
        if (GameLogic.Self && Vector3.Distance(GameLogic.Self.position, endpos) < Blast) GameLogic.SendHit_Trap(GameLogic.Self, -mBulletTransmit.GetAttack(), 0);
        base.overDistance();
    }
}

/// <summary>A thrown one.</summary>
public class Bullet1215 : BulletBombDodge
{
    protected override void OnSetEndPos() => offset = new(0, Vector3.Distance(Transform.Position, endpos), 0);
    protected override void TriggerExtra(Collider collider) { }
    protected override void OnHitEvent(EntityBase entity, float angle) { }
}

/// <summary>Sinks slowly, and leaves a trap.</summary>
public class Bullet8073 : Bullet1215
{
    protected override void OnUpdate(float m_fInterpolation)
    {
        if (bStartBomb) return;
        Fall(0.1f);
        if (bStartBomb) overDistance();
    }

    protected override void OnDeadEffect(GameObject? effect)
    {
        var trap = effect ? effect.GetComponentInChildren<BulletTriggerCtrl>() : null;
        if (trap) trap.Init(m_Entity, mBulletTransmit.mSkillLevel, mBulletTransmit.mSkillType, 1);
    }
}
