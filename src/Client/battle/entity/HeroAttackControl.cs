using Jix.Util;

/// <summary>The hero aims and shoots by itself: it chooses and marks a target, turns to it, and fires whenever it stands.</summary>
public sealed class HeroAttackControl : AttackControl
{
    /// <summary>An endless magazine fires in bursts, with a rest after each.</summary>
    const int Burst = 3;
    const float BurstRest = 0.4f;
    /// <summary>How long he stands idle before the floor shows his reach.</summary>
    const float Puzzled = 0.5f;

    EntityBase? m_LastTarget;
    float attackEndTime = -1, BulletNumManyTime, idle;
    GameObject? m_TargetImageP, m_TargetRedP, reach;
    Animation? TargetAni;
    bool showTarget = true;

    EntityBase? Target { get => m_EntityHero.m_HatredTarget; set => m_EntityHero.m_HatredTarget = value; }

    protected override void OnStart()
    {
        MakeMarkers();
        GameLogic.Release.Mode.OnGotoNextRoom += OnGotoNextRoom;
    }

    // they hang on the target and its bar, and may go with them
    void MakeMarkers()
    {
        if (!m_TargetImageP)
        {
            m_TargetImageP = Marker("Effect/Target");
            TargetAni = m_TargetImageP ? m_TargetImageP.GetComponentInChildren<Animation>() : null;
        }
        if (!m_TargetRedP) m_TargetRedP = Marker("Game/UI/Target_Red");
        if (!reach) reach = Marker("Effect/Reach");
    }

    static GameObject? Marker(string path)
    {
        var o = Resources.Load<GameObject>(path)?.Instantiate(GameNode.m_Root);
        if (o == null) return null;
        Attach(o, GameNode.m_Root);
        o.Transform.LocalPosition = new(10000, 0, 0);
        o.Active = false;
        return o;
    }

    static void Attach(GameObject marker, Transform parent)
    {
        if (marker.Transform.Parent == parent) return;
        GameTools.SetParentNormal(marker, parent);
    }

    protected override void OnDestroys()
    {
        if (m_TargetImageP) m_TargetImageP.Destroy();
        if (m_TargetRedP) m_TargetRedP.Destroy();
        if (reach) reach.Destroy();
        base.OnDestroys();
        GameLogic.Release.Mode.OnGotoNextRoom -= OnGotoNextRoom;
    }

    void OnGotoNextRoom(RoomGenerateBase.Room room) => Target = null;

    public override void MoveEndCallBack()
    {
        if (Target) m_LastTarget = Target;
        Target = null;
    }

    public override void UpdateProgress()
    {
        Watch(Target);
        if (Shoots) RotateUpdate(Target);       // before he turns: after whoever rolls past he would always be a frame late, and never shoot
        base.UpdateProgress();
        if (Shoots) AutoAttackUpdate();
    }

    bool Shoots => GameLogic.Hold.BattleData.Challenge_ShootEnable() && !m_EntityHero.GetIsDead() && !m_EntityHero.m_EntityData.IsDizzy();

    EntityBase? watched;
    Vector3 watchedAt, pace;

    /// <summary>How fast the target moves, evened out over some frames.</summary>
    void Watch(EntityBase? target)
    {
        if (!target || Updater.delta <= 0) return;
        Vector3 at = target.position;
        pace = target == watched ? Vector3.Lerp(pace, (at - watchedAt) / Updater.delta, .2f) : default;
        (watched, watchedAt) = (target, at);
        if (m_TargetImageP && target.m_Body) m_TargetImageP.Transform.Position = target.m_Body.Transform.Position with { Y = 0 };       // also under who leaps
    }

    /// <summary>Where it will be when the arrow arrives.</summary>
    protected override Vector3 AimAt(EntityBase target)
    {
        const float Most = 1.5f;
        Vector3 at = target.Transform.Position;
        if (target != watched || m_EntityHero.m_Weapon?.m_Data is not { Speed: > 0 } arrow) return at;
        Vector3 ahead = pace * (Vector3.Distance(at, m_EntityHero.position) / arrow.Speed);
        return at + (ahead.Length() > Most ? Vector3.Normalize(ahead) * Most : ahead);
    }

    void AutoAttackUpdate()
    {
        var data = m_EntityHero.m_EntityData;
        if (m_EntityHero.m_MoveCtrl.GetMoving())
        {
            MissTargetImage();
            ReSearchTarget();
            SetCurrentTarget();
            if (data.EndlessBullets) data.CurrentBulletNumMany = 0;
        }
        else
        {
            if (!ReLoadBullet) Attack(data);
            if (Target && RotateOver())
            {
                OnMoveEnd(m_JoyData);
                attackEndTime = Updater.AliveTime;
            }
            SetCurrentTarget();
            RotateUpdate(Target);
        }
        CheckCurrentTarget();
        TellReach();
    }

    /// <summary>A hero who stands and does not shoot because all are too far: the floor shows how far its weapon carries, and goes on while the fox speaks of it.</summary>
    void TellReach()
    {
        if (m_EntityHero is EntityUIHero) return;       // he finds his way alone
        var guide = GameLogic.Hold.Guide;
        var nearest = Target ? Target : GameLogic.Release.Entity.GetNearTarget(m_EntityHero, false, null);
        idle = nearest && !Target && !m_EntityHero.m_MoveCtrl.GetMoving() ? idle + Updater.delta : 0;
        if (Target) guide.InReach();
        if (!reach) return;
        if (idle > Puzzled && (!reach.Active || guide.GetNeedGuide())) guide.OutOfReach();
        reach.Active = nearest && (idle > Puzzled || guide.TellsReach);
        if (!reach.Active) return;
        Attach(reach, m_EntityHero.Transform);
        reach.Transform.EulerAngles = new(0, Utils.getAngle(nearest!.position - m_EntityHero.position), 0);
        reach.GetComponent<Effects.Reach>()!.Radius = EntityManager.GetHeroReach();
    }

    void Attack(EntityData data)
    {
        if (data.MaxBulletNum >= 1 && data.CurrentBulletNum <= 0) ReLoadedButtet();
        else if (data.EndlessBullets && data.CurrentBulletNumMany > Burst)
        {
            BulletNumManyTime += Updater.delta;
            if (BulletNumManyTime > BurstRest) (BulletNumManyTime, data.CurrentBulletNumMany) = (0, 0);
        }
        else if (!GetAttacking() && Updater.AliveTime > attackEndTime)
        {
            FindTarget();
            var target = Target;
            RotateUpdate(target);
            if (RotateOver() && target && !target.IsTombstone) OnMoveStart(m_JoyData);
            else MissTargetImage();
        }
    }

    /// <summary>Keeps a target that can still be shot at, unless somebody else is much nearer; else chooses anew.</summary>
    void FindTarget()
    {
        var t = Target;
        if (t && t.GetIsInCamera() && !t.GetIsDead() && (GetAttacking() || GameLogic.GetCanHit(m_EntityHero, t) && t.GetColliderEnable() && !Pressed(t))) return;
        ReSearchTarget();
    }

    float Far(EntityBase e) => Vector3.Distance(e.position, m_EntityHero.position);
    bool Pressed(EntityBase target)
    {
        const float Much = .6f;
        return !NearlyBeaten(target) && GameLogic.Release.Entity.FindTargetInCamera(m_EntityHero) is { } nearest && Far(nearest) < Far(target) * Much;
    }

    /// <summary>A boss with hardly any life left is not left alone for one of his helpers.</summary>
    bool NearlyBeaten(EntityBase? e)
    {
        const float Hardly = .05f;
        return e && e.IsBoos && !e.GetIsDead() && e.m_EntityData.GetHPPercent() < Hardly && e.GetIsInCamera() && e.GetColliderEnable()
            && Far(e) < EntityManager.GetHeroReach() && GameLogic.GetCanHit(m_EntityHero, e);
    }

    void ReSearchTarget()
    {
        if (Target) m_LastTarget = Target;
        Target = NearlyBeaten(m_LastTarget) ? m_LastTarget : GameLogic.Release.Entity.FindTargetInCamera(m_EntityHero);
        var now = Target;
        if (now && now.m_Body) now.m_Body.SetTarget(true);
        if (now != m_LastTarget && m_LastTarget && m_LastTarget.m_Body) m_LastTarget.m_Body.SetTarget(false);
    }

    // ---- markers

    bool Reachable(EntityBase? target) => target && GameLogic.GetCanHit(m_EntityHero, target);
    void SetCurrentTarget() { if (Reachable(Target)) CreateTarget(); else MissTargetImage(); }
    void CheckCurrentTarget() { if (!Reachable(Target)) MissTargetImage(); }

    void MissTargetImage()
    {
        var t = Target;
        if (!t || t.GetIsDead() || !t.GameObject.ActiveInHierarchy) Show(false);
        if (m_TargetImageP) showTarget = false;
    }

    void Show(bool on)
    {
        if (m_TargetImageP) m_TargetImageP.Active = on;
        if (m_TargetRedP) m_TargetRedP.Active = on;
    }

    void CreateTarget()
    {
        var t = Target;
        MakeMarkers();
        if (!showTarget || m_LastTarget != t)
        {
            showTarget = true;
            if (m_LastTarget != t && TargetAni)
            {
                m_LastTarget = t;
                TargetAni.Play("TargetShow");
            }
            Show(true);
        }
        if (!t) return;
        if (m_TargetImageP && t.m_Body)
        {
            Attach(m_TargetImageP, t.m_Body.Transform);
            m_TargetImageP.Transform.LocalScale = new(t.m_Body.Girth);
        }
        if (!m_TargetRedP) return;
        if (t.m_HPSlider) Attach(m_TargetRedP, t.m_HPSlider.Transform);
        else m_TargetRedP.Active = false;
    }
}
