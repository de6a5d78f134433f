using System;
using Jix.Util;

public partial class EntityBase
{
    public float HittedLastTime { get; protected set; }
    public float HittedAngle { get; set; }
    public Vector3 HittedDirection { get; set; }
    public float HittedX => HittedDirection.X;
    public float HittedY => HittedDirection.Z;

    /// <summary>Speed of the knock-back; the monster kinds set it.</summary>
    public float HittedV { get; set; }

    /// <summary>The floor shows where its attack will go: neither blows nor others push it off.</summary>
    public bool StandsFirm { get; set; }

    /// <summary>Can be hit by the hero's aim.</summary>
    public bool bCanHit { get; private set; } = true;
    public bool bFlyWater { get; private set; }
    public bool bFlyStone { get; private set; }
    public bool bFlayWall { get; private set; }

    // requests are counted: every hide needs its show
    int mSuperArmor, showhpcount = 1, showmeshcount = 1, collidercount = 1, hiddenBy;
    (bool Water, bool Stone, bool Wall)? obstacles;

    public HittedData GetHittedData(bool bulletthrough, float bulletangle)
    {
        var data = new HittedData { type = EHittedType.eNormal };
        if (GetCanHitted()) return OnHittedData(data, bulletthrough, bulletangle);
        data.type = EHittedType.eInvincible;
        return data;
    }

    public HittedData GetHittedData(BulletBase bullet) => GetHittedData(bullet.m_Data.bThroughWall, bullet.Transform.EulerAngles.Y);

    public bool GetCanHitted() => Updater.AliveTime - HittedLastTime >= m_EntityData.HittedInterval && !m_EntityData.GetInvincible();

    protected virtual HittedData OnHittedData(HittedData data, bool bulletthrough, float bulletangle) => data;
    protected virtual void UpdateHittedTime() => HittedLastTime = Updater.AliveTime;

    /// <summary>Takes the knock-back of a hit and plays its reaction; false when the entity shrugs it off.</summary>
    public virtual bool SetHitted(HittedData data)
    {
        if (mSuperArmor > 0) return false;
        HittedAngle = data.angle;
        HittedDirection = new(MathJix.Sin(HittedAngle) * data.backtatio, 0, MathJix.Cos(HittedAngle) * data.backtatio);
        if (data.GetPlayHitted())
        {
            m_AniCtrl.SendEvent("Hitted", false, true);
            if (m_Body && !IsSelf) m_Body.Hitted(HittedDirection, data.hittype);
        }
        return true;
    }

    /// <summary>A bullet of that heading flies the way the entity looks, so it comes from behind.</summary>
    protected bool FromBehind(float bulletangle)
    {
        float d = MathF.Abs(eulerAngles.Y - bulletangle) % 360;
        return MathF.Min(d, 360 - d) < 90;
    }

    public Vector3 GetHittedDirection() => HittedDirection;
    public void SetSuperArmor(bool value) => mSuperArmor += value ? 1 : -1;
    public bool GetSuperArmor() => mSuperArmor > 0;

    public void SetCanHit(bool value)
    {
        if (value == bCanHit) return;
        bCanHit = value;
        CantTitTargetShow(!value);
    }

    public void CantTitTargetShow(bool show)
    {
        if (CantHitTarget) CantHitTarget.Active = show;
        if (HitTarget) HitTarget.Active = !show;
    }

    public void PlayHittedSound() => PlaySound(m_Data.HittedEffectID);

    // ---- shown and hidden

    public void ShowHP(bool show)
    {
        showhpcount += show ? 1 : -1;
        if (m_HPSlider) m_HPSlider.ShowHP(showhpcount > 0);
    }

    public void ShowMesh(bool show)
    {
        if (!m_Body) return;
        showmeshcount += show ? 1 : -1;
        GameUtility.ChangeChildLayer(m_Body.Transform, showmeshcount > 0 ? LayerManager.Player : LayerManager.Hide);
    }

    public bool GetMeshShow() => showmeshcount > 0;

    public void ShowEntity(bool show)
    {
        ShowHP(show);
        ShowMesh(show);
        hiddenBy += show ? -1 : 1;
        ApplyCollider();
    }

    public void ShowChallengeEntity(bool show)
    {
        if (show == showchallenge) return;
        showchallenge = show;
        ShowEntity(show);
    }

    public bool GetIsInCamera() => m_Body && m_Body.GetIsInCamera();

    // ---- colliders

    public virtual void SetCollider(bool enable)
    {
        collidercount = Math.Max(collidercount + (enable ? 1 : -1), 0);
        ApplyCollider();
    }

    void ApplyCollider()
    {
        mHitCtrl?.SetCollider(collidercount > 0 && hiddenBy <= 0);
        ApplyFlying();
    }

    void ApplyFlying()
    {
        SetFlyStone(bFlyStone);
        SetFlyWater(bFlyWater);
        SetFlyWall(bFlayWall);
    }

    public void SetFlyWater(bool fly)
    {
        bFlyWater = fly;
        SetFlyOne(Entity2Water, fly);
    }

    public void SetFlyStone(bool fly)
    {
        bFlyStone = fly;
        SetFlyOne(Entity2Stone, fly);
        if (m_Body) m_Body.SetFlyStone(fly);
        m_Weapon?.SetFlying(fly);
        OnSetFlying(fly);
    }

    public void SetFlyWall(bool fly)
    {
        bFlayWall = fly;
        SetFlyOne(Entity2MapOutWall, fly);
    }

    public void SetFlying(bool fly)
    {
        SetFlyWater(fly);
        SetFlyStone(fly);
        OnSetFlying(fly);
    }

    public void SetFlyOne(string layer, bool fly) => mHitCtrl?.SetFlyOne(layer, fly);
    public bool GetFlying() => bFlyStone;

    /// <summary>False lets the entity pass stones and water for a while, true gives back what it could pass before.</summary>
    public void SetObstacleCollider(bool value)
    {
        if (value)
        {
            if (obstacles is { } own) (bFlyWater, bFlyStone, bFlayWall) = own;
            obstacles = null;
            ApplyFlying();
            return;
        }
        obstacles ??= (bFlyWater, bFlyStone, bFlayWall);
        SetFlyStone(true);
        SetFlyWater(true);
    }

    public void SetBodyScale(float value)
    {
        mHitCtrl.SetBodyScale(value);
        if (m_Body) m_Body.SetBodyScale(value);
    }

    public void SetTrigger(bool value) => mHitCtrl.SetTrigger(value);
    public bool GetTrigger() => mHitCtrl.GetTrigger();
    public float GetCollidersSize() => mHitCtrl.GetCollidersSize();
    /// <summary>How near the hero's middle comes when the two touch.</summary>
    public float TouchReach => GetCollidersSize() * Transform.LocalScale.X + (GameLogic.Self ? GameLogic.Self.GetCollidersSize() : 0);
    public void SetCollidersScale(float scale) => mHitCtrl.SetCollidersScale(scale);
    public float GetColliderHeight() => mHitCtrl.GetColliderHeight();
    public void RemoveColliders() => mHitCtrl?.RemoveColliders();
    public bool GetColliderEnable() => mHitCtrl != null && mHitCtrl.GetColliderEnable();
    public bool GetColliderTrigger() => mHitCtrl != null && mHitCtrl.GetColliderTrigger();
}
