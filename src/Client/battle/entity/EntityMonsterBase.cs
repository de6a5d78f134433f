using Jix.Util;
using TableTool;

/// <summary>Every monster of a room: hurts by touch, is pushed back by hits, and leaves its share of the run's loot.</summary>
public partial class EntityMonsterBase : EntityCallBase
{
    const int HittedArgsLength = 3;
    const float ContactInterval = 1.2f;

    public Soldier_soldier? m_SoldierData { get; private set; }
    protected readonly SequencePool mSequencePool = new();
    DropBase mDrop;
    EntityBase? triggerentity;
    float HittedReal, touched = -ContactInterval;
    int HittedBackIndex;
    bool isinTrigger;

    public override string ModelPath => "Game/Soldier/Soldier";
    public override long GetBossHP() => m_EntityData.MaxHP;
    protected virtual void OnCreateDeadGoods() { }
    protected virtual void OnHitEntity(EntityBase e) { }

    protected override void OnInitBefore()
    {
        base.OnInitBefore();
        HPSliderName = m_bElite ? "HPSlider_Elite" : IsOnLineEntity ? "3DHPSlider_Monster" : "HPSlider_Monster";
    }

    protected override void OnInit()
    {
        base.OnInit();
        SetControls(new(), new());
        m_SoldierData = LocalModelManager.Instance.Soldier_soldier.GetBeanById(ClassID);
        if (m_SoldierData == null) SdkManager.Bugly_Report("EntityMonsterBase", $"Soldier_soldier dont have {ClassID} monster");
        GameLogic.Release.Entity.Add(this);
        m_AttackCtrl.SetRotate(180);
        SetCollider(false);
    }

    protected override void OnCreateModel()
    {
        base.OnCreateModel();
        ExcuteSoldierUp();
    }

    /// <summary>What the mode adds to its monsters; an elite gets more hit points out of it.</summary>
    void ExcuteSoldierUp()
    {
        if (GameLogic.Hold.BattleData.mModeData is not { } mode) return;
        foreach (string text in mode.GetMonsterTmxAttributes())
        {
            var change = Goods_goods.GetGoodData(text);
            if (m_bElite && change.goodType == "HPMax%") change.value = change.value * 2 + 10000;
            m_EntityData.ExcuteAttributes(change);
        }
    }

    protected override void StartInit()
    {
        base.StartInit();
        SetCollider(true);
        InitDrop();
    }

    protected virtual void InitDrop()
    {
        mDrop = GameLogic.Hold.BattleData.GetMode() switch
        {
            GameMode.eGold1 => new DropGold(),
            GameMode.eChallenge101 or GameMode.eChallenge102 or GameMode.eChallenge103 or GameMode.eChallenge104 => new DropChallenge101(),
            _ => new DropDefault()
        };
        if (m_SoldierData != null) mDrop.Init(m_SoldierData, m_EntityData.MaxHP);
    }

    protected override void UpdateProcess(float delta)
    {
        base.UpdateProcess(delta);
        if (GetIsDead()) return;
        m_AttackCtrl?.UpdateProgress();
        OnTriggerUpdate();
        Free();
    }

    const float Patience = 4;
    Vector3 stood;
    float pressing;

    /// <summary>Who runs and does not come on, far from the hero, would keep the room shut for ever: it comes up again where there is room.</summary>
    void Free()
    {
        const float Step = .25f, Near = 3;
        if (Vector3.Distance(position, stood) > Step) (stood, pressing) = (position, 0);
        else if (m_MoveCtrl.Presses && m_State == EntityState.Normal && !m_EntityData.IsDizzy()) pressing += Updater.delta;
        if (pressing < Patience || !GameLogic.Self || IsSelf || Vector3.Distance(position, GameLogic.Self.position) < Near) return;
        pressing = 0;
        var map = GameLogic.Release.MapCreatorCtrl;
        PlayEffect(ConstString.Effect.Mound, position);
        SetPosition(map.GetWorldPosition(map.GetNearestSafe(map.RandomItemSidePos(GameLogic.Self.position, (int)Near))));
        PlayEffect(ConstString.Effect.Mound, position);
    }

    protected override void UpdateFixed(float delta)
    {
        UpdateHittedBack();
        if (!GetIsDead()) m_MoveCtrl?.UpdateProgress(delta);
    }

    protected override void OnDeInitLogic()
    {
        mSequencePool.Clear();
        isinTrigger = false;
        base.OnDeInitLogic();
    }

    /// <summary>A summoned monster shows its bar a moment later.</summary>
    public void StartCall()
    {
        ShowHP(false);
        mSequencePool.Get().Wait(0.3f).Call(() => ShowHP(true));
    }

    /// <summary>Opens the group that its pieces will share.</summary>
    public void InitDivideID() => DivideID = GameObject.Id.ToString();

    // ---- touch

    public void TriggerStart() => isinTrigger = true;
    public void TriggerEnd() => isinTrigger = false;

    protected override void OnTriggerEnterExtra(Collider other) { if (GetColliderTrigger()) TriggerEnter(other.GameObject); }
    protected override void OnTriggerExitExtra(Collider other) { if (GetColliderTrigger()) TriggerExit(other.GameObject); }
    protected override void CollisionEnterExtra(Collision hit) => TriggerEnter(hit.Collider.GameObject);
    protected override void CollisionExitExtra(Collision hit) => TriggerExit(hit.Collider.GameObject);

    void TriggerEnter(GameObject o)
    {
        if (m_EntityData == null || o.Layer != LayerManager.Player && o.Layer != LayerManager.Fly) return;
        if (GameLogic.Release.Entity.GetEntityByChild(o) is not { } other) return;
        if (!m_EntityData.GetIsDisorder() && GameLogic.IsSameTeam(this, other)) return;
        triggerentity = other;
        isinTrigger = true;
    }

    void TriggerExit(GameObject o) { if (triggerentity && triggerentity.GameObject == o) isinTrigger = false; }

    void OnTriggerUpdate()
    {
        if (!isinTrigger) return;
        if (!triggerentity || triggerentity.GetIsDead() || !GetMeshShow()) { isinTrigger = false; return; }
        if (!GetColliderEnable() || Updater.AliveTime - touched <= ContactInterval) return;
        touched = Updater.AliveTime;
        HitEntity(triggerentity);
    }

    /// <summary>Whom it has run into so lately that its touch does not hurt again yet.</summary>
    public EntityBase? Touched => Updater.AliveTime - touched <= ContactInterval ? triggerentity : null;

    void HitEntity(EntityBase e)
    {
        long hit = -(SprintWeaponID != 0 ? m_EntityData.GetAttack(m_EntityData.GetSprintAttack()) : m_EntityData.GetBodyHit());
        if (m_SoldierData != null)
            GameLogic.SendHit_Damage(m_EntityData.GetDamageType(3), e, this, (int)(hit * (1 + m_EntityData.attribute.Attack_Value.Value)),
                HitType.Normal, null, m_SoldierData.BodyHitSoundID, 0);
        OnHitEntity(e);
    }

    // ---- push-back: three steps of falling speed

    public override bool SetHitted(HittedData data)
    {
        if (!base.SetHitted(data)) return false;
        if (data.backtatio > 0) StartHittedBack(data.backtatio);
        return true;
    }

    public virtual void StartHittedBack(float backRatio)
    {
        if (m_State != EntityState.Normal || m_Data.Speed == 0 || StandsFirm) return;
        HittedBackIndex = HittedArgsLength;
        HittedReal = backRatio * 30;
        m_State = EntityState.Hitted;
    }

    void UpdateHittedBack()
    {
        if (m_State != EntityState.Hitted) return;
        if (HittedBackIndex < 0 || m_EntityData.GetShield_CurrentHitValue() > 0)
        {
            HittedV = 0;
            m_MoveCtrl.ResetRigidBody();
            m_State = EntityState.Normal;
        }
        else HittedV = HittedReal * HittedBackIndex-- / HittedArgsLength;
    }

    // ---- death

    /// <summary>Those whom a boss has called may fall with him, and end the fight.</summary>
    protected override void OnDeadBefore()
    {
        if (IsBoos) GameLogic.Release.Mode.RoomGenerate?.BossFell(position);
        base.OnDeadBefore();
    }

    protected override void OnChangeHP(EntityBase? entity, long HP)
    {
        if (mDrop?.GetHittedList(HP) is { Count: > 0 } goods) CreateDeadGoods(goods);
        if (!GetIsDead()) return;
        GameLogic.Release.MapCreatorCtrl.TryAutoCreateMonster();
        if (IsBoos)
        {
            GameLogic.Hold.BattleData.AddKillBoss(m_Data.CharID);
            const int Triumph = 3500044;
            PlayEffect(Triumph, position);
            GameNode.CameraShake(CameraShakeType.BridgeDown);
            Hear();
        }
        else GameLogic.Hold.BattleData.AddKillMonsters(m_Data.CharID);
        isinTrigger = false;
        if (GameLogic.Self && !bCall && GameLogic.Hold.BattleData.IsHeroMode()) GameLogic.Self.m_EntityData.AddExp(m_SoldierData?.Exp ?? 0);
        GameLogic.Release.Mode.RoomGenerate?.CheckOpenDoor();
        if (DivideID.Length > 0) GameLogic.Release.Entity.RemoveDivide(DivideID);
        if (m_Data.Divide == 0) CreateGoods();
        RemoveMove();
    }

    /// <summary>The last wool falls out of a boss's ears: it hears itself, and has something kind to say.</summary>
    void Hear()
    {
        m_Body.Lose("woolL");
        Speech.Say(this, "BossWords_");
    }

    /// <summary>One that splits is gone at once.</summary>
    protected override void DeadCallBack()
    {
        if (m_Data.Divide == 0) { base.DeadCallBack(); return; }
        m_AniCtrl.DeadDown();
        DeInit();
    }
}

/// <summary>A stronger look and an aura.</summary>
public class EntityMonsterStrenghBase : EntityMonsterBase
{
    const int Aura = 10007035;
    GameObject? effect_strengh;

    protected override void StartInit()
    {
        base.StartInit();
        m_Body.SetStrengh();
        effect_strengh = GameLogic.HangEffect(Aura, m_Body.AnimatorBodyObj.Transform);
    }

    protected override void OnDeInit()
    {
        base.OnDeInit();
        GameLogic.EffectCache(effect_strengh);
    }
}
