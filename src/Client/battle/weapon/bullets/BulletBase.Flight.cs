using Jix.Util;

// How a bullet moves.
public partial class BulletBase
{
    protected bool bbMoveEnable = true, bFlyRotate = true;
    protected float moveX, moveY, bulletAngle;
    protected Vector3 mEulerAngles, moveDirection, moveDirection3D, StartPosition, OrgStartPosition, TargetPosition, PosEndPostion;
    protected float StartPositionY, PosFromStart2Target = 5, mDistance, mSpeed, mSpeedRatio = 1, bulletscale = 1;
    protected Vector3 Parabola_position, Horizontal_vec;
    protected Curve Parabola_Curve, Horizontal_Curve, CurveX, CurveY, CurveZ;
    /// <summary>How high a thrown one rises.</summary>
    protected float Parabola_MaxHeight = 2, mTargetTarget_MaxHeight = 2;
    protected bool bGetTrackTarget, bExcuteReboundWall, bShowBullet = true;
    protected int mTargetTargetStage, mTrackTargetCurveSpeed, mTrackTargetUpdateXYZ;
    protected EntityBase? mTrackTarget { get; set; }

    /// <summary>0 straight, 1 a ray, 2 an arc, 3 a wave in height, 4 a swirl that then finds its target.</summary>
    public int BallisiicType { get; private set; }
    /// <summary>Of areas that slow bullets down.</summary>
    public float BoundarySpeedRatio { get; set; } = 1;
    public float CurrentDistance { get; set; }
    public float Distance { get => mDistance; set => mDistance = value; }
    public float Speed { get => mSpeed; set => mSpeed = value; }
    public bool bMoveEnable { get => bbMoveEnable; set => bbMoveEnable = value; }
    /// <summary>The way of one step.</summary>
    public float FrameDistance => mSpeed * mSpeedRatio * Updater.delta;

    public void SetBallisiicType(int type) => BallisiicType = type;
    public void SetPosFromTarget(float dis) => PosFromStart2Target = dis;

    public void UpdateMoveDirection()
    {
        (moveX, moveY) = (MathJix.Sin(bulletAngle), MathJix.Cos(bulletAngle));
        if (bZScale) moveY *= GameLogic.RoomScaleZ;
        if (bFlyRotate) Transform.EulerAngles = Transform.EulerAngles with { Y = Utils.getAngle(moveX, moveY) };
        moveDirection = new(moveX, 0, moveY);
    }

    protected void SetHeading(float angle)
    {
        bulletAngle = angle;
        UpdateMoveDirection();
    }

    public Vector3 GetMoveDirection(float angle)
    {
        Vector3 way = Utils.GetDirection(angle);
        return bZScale ? way with { Z = way.Z * GameLogic.RoomScaleZ } : way;
    }

    protected float AngleTo(Vector3 place) => Utils.getAngle(place - Transform.Position);

    /// <summary>Prepares a swirl after which the bullet finds the entity, or the next one when it is dead.</summary>
    public void SetTrackTarget2(EntityBase? entity, int curve_speed, int curvex, int curvey, int curvez)
    {
        mTrackTargetCurveSpeed = curve_speed;
        mTrackTargetUpdateXYZ = GameLogic.Random(0, 3);
        (CurveX, CurveY, CurveZ) = (CurveOf(curvex), CurveOf(curvey), CurveOf(curvez));
        if (entity) Track(entity.GetIsDead() ? NearestEnemy() ?? entity : entity);
    }

    void Track(EntityBase entity)
    {
        mTrackTarget = entity;
        TargetPosition = entity.position;
    }
    EntityBase? NearestEnemy() => m_Entity ? GameLogic.Release.Entity.GetNearTarget(m_Entity, false, null) : null;
    bool Lives(EntityBase? entity) => entity && !entity.GetIsDead();

    protected virtual void OnUpdate(float m_fInterpolation)
    {
        if (m_Data.bDeadDestroy && m_Entity && m_Entity.GetIsDead()) overDistance();
        if (!bbMoveEnable || bExcuteReboundWall) return;
        switch (BallisiicType)
        {
            case 0: BulletStraight(m_fInterpolation); break;
            case 1: BulletRayCast(); break;
            case 2: BulletParabola(); break;
            case 3: BulletHorizontal(); break;
            case 4: BulletParabolaFollow(); break;
        }
    }

    void BulletStraight(float m_fInterpolation)
    {
        OnMove(m_fInterpolation);
        if (CurrentDistance >= mDistance) overDistance();
    }

    protected virtual void OnMove(float m_fInterpolation) => OnDoMove(FrameDistance);

    protected void OnDoMove(float distance)
    {
        Transform.Position += new Vector3(moveX, 0, moveY) * distance;
        CurrentDistance += distance;
    }

    void BulletRayCast()
    {
        float step = FrameDistance;
        Transform.Position += moveDirection * step;
        CurrentDistance += step;
        if (CurrentDistance >= mDistance) overDistance();
    }

    /// <summary>The arc of the table, but from the height at which this bullet began.</summary>
    protected float ParabolaHeight(float t)
    {
        float height = Parabola_Curve.Evaluate(t);
        CurveKey[] keys = Parabola_Curve.Keys;
        if (keys.Length < 2 || t >= keys[1].Time) return height * Parabola_MaxHeight;
        float s = (t - keys[0].Time) / (keys[1].Time - keys[0].Time);
        return (height + (StartPositionY / Parabola_MaxHeight - keys[0].Value) * (2 * s * s * s - 3 * s * s + 1)) * Parabola_MaxHeight;
    }

    /// <summary>How wide its mark is where it will come down: as wide as it hurts.</summary>
    protected virtual float LandingSize => .5f;
    /// <summary>It flies over whoever stands before its mark.</summary>
    bool IsMarked => BallisiicType == 2 && !bHeroSide && LandingSize > 0;
    GameObject? landing;

    void MarkLanding()
    {
        var place = Transform.Position + new Vector3(moveX, 0, moveY) * PosFromStart2Target;
        if (PosFromStart2Target <= 1) BoxEnable(!bFlyCantHit);
        else if (GameLogic.Release.MapCreatorCtrl.IsInside(place)) landing = GameLogic.MarkLanding(place, PosFromStart2Target / mSpeed, LandingSize, false);
    }

    void BulletParabola()
    {
        if (CurrentDistance == 0 && IsMarked) MarkLanding();
        float step = FrameDistance;
        CurrentDistance += step;
        float t = CurrentDistance / PosFromStart2Target;
        const float Tests = .1f;        // it looks for whom it hits once in such a way
        if (landing && !bBoxEnable && !bFlyCantHit && PosFromStart2Target - CurrentDistance < Tests + 2 * step) BoxEnable(true);
        Vector3 at = Transform.Position;
        Transform.Position = Parabola_position = new(at.X + step * moveX, ParabolaHeight(t), at.Z + step * moveY);
        if (t < 1) return;
        PlaySound(m_Data.DeadSoundID);
        ParabolaOver();
    }

    /// <summary>It has come down.</summary>
    protected virtual void ParabolaOver()
    {
        if (!bFlyCantHit)
        {
            overDistance();
            return;
        }
        BoxEnable(true);
        bbMoveEnable = false;
        TrailShow(false);
        ShadowShow(false);
        ShowDeadEffect();
        if (childMesh) childMesh.GameObject.Active = false;
        mSeqPool.Get().Wait(0.1f).Call(() => HitHero(null, null, false));
    }

    void BulletHorizontal()
    {
        float step = FrameDistance;
        CurrentDistance += step;
        float t = CurrentDistance / PosFromStart2Target;
        Vector3 at = Transform.Position;
        Transform.Position = Horizontal_vec = new(at.X + step * moveX, Horizontal_Curve.Evaluate(t) * StartPositionY, at.Z + step * moveY);
        if (t >= 1) overDistance();
    }

    void BulletParabolaFollow()
    {
        if (mTargetTargetStage == 0) Swirl();
        else Home4();
    }

    void Swirl()
    {
        float c = Updater.delta * mTrackTargetCurveSpeed;
        CurrentDistance += c;
        float t = CurrentDistance / PosFromStart2Target;
        Vector3 p = Parabola_position == Vector3.Zero ? Transform.Position : Parabola_position;
        float x = CurveX.Evaluate(t) * mTargetTarget_MaxHeight, z = CurveZ.Evaluate(t) * mTargetTarget_MaxHeight;
        float sin = MathJix.Sin(mEulerAngles.Y), cos = MathJix.Cos(mEulerAngles.Y);
        switch (mTrackTargetUpdateXYZ)
        {
            case 0:
                p.Y = StartPositionY + CurveY.Evaluate(t) * mTargetTarget_MaxHeight;
                p -= new Vector3(c * z * sin, 0, c * z * cos) + new Vector3(c * z, 0, c * x) * (sin + cos);
                break;
            case 1: p -= new Vector3(c * x, 0, c * z) * (sin + cos); break;
            default: p -= new Vector3(c * z, 0, c * x) * (sin + cos); break;
        }
        if (p != Transform.Position) Transform.LookAt(p);
        Transform.Position = Parabola_position = p;
        if (t < 1) return;
        CurrentDistance = 0;
        mTargetTargetStage = 1;
        if (!Lives(mTrackTarget) && NearestEnemy() is { } next) Track(next);
    }

    void Home4()
    {
        float step = FrameDistance;
        Vector3 at = Transform.Position;
        if (Lives(mTrackTarget))
        {
            Vector3 way = mTrackTarget!.position with { Y = StartPositionY } - at;
            if (way != Vector3.Zero)
            {
                moveDirection3D = Vector3.Normalize(way);
                Transform.LookAt(at + way);
            }
        }
        else
        {
            if (PosEndPostion == Vector3.Zero)
            {
                PosEndPostion = (at + Transform.Forward * mDistance) with { Y = StartPositionY };
                Transform.LookAt(PosEndPostion);
            }
            moveDirection3D = Transform.Forward;
        }
        CurrentDistance += step;
        Transform.Position += moveDirection3D * step;
        if (CurrentDistance < mDistance) return;
        PlaySound(m_Data.DeadSoundID);
        ParabolaOver();
        if (bInit) overDistance();
    }

    /// <summary>Arrows that follow: they turn at once.</summary>
    void OnBulletTrack()
    {
        if (mBulletTransmit == null || mBulletTransmit.attribute.ArrowTrack.Value <= 0 || !m_Entity) return;
        if (!bGetTrackTarget)
        {
            bGetTrackTarget = true;
            mTrackTarget = GameLogic.Release.Entity.FindTargetExclude(null);
        }
        if (Lives(mTrackTarget)) SetHeading(AngleTo(mTrackTarget!.position));
    }
}
