using System;
using System.Collections.Generic;
using Jix.Util;
using TableTool;

/// <summary>
/// The battle state of one entity: attributes, hit points, shields, ammunition, level, status counters, and what skill
/// effects leave for each other.
/// </summary>
public sealed partial class EntityData
{
    public int CharID;
    public EntityBase m_Entity;
    public EntityAttributeBase attribute;

    /// <summary>How often the hero may be saved from a deadly hit.</summary>
    public int mDeadRecover;
    public long CurrentHP, MaxHP;
    long mHP2AttackSpeed, mHP2Miss;

    public readonly WeightRandom<AttackCallData> mAttackMeteorite = new();
    public readonly WeightRandom<DeadCallData> mCallWeight = new();
    readonly Action<float> rebornUpdate;

    public EntityData()
    {
        foreach (EElementType element in Elements) mBuffAttrList[element] = new BuffAttrData();
        rebornUpdate = OnRebornUpdate;
    }

    public void Init(EntityBase entity, int CharID)
    {
        m_Entity = entity;
        this.CharID = CharID;
        mDeadRecover = entity == GameLogic.Self && GameLogic.Hold.BattleData.Memory.rescued ? 0 : 1;
        InitAttribute();
        CurrentHP = MaxHP = attribute.HPValue.Value;
        CurrentBulletNum = MaxBulletNum = attribute.BulletValue.Value;
        MaxLevel = GameLogic.Hold.BattleData.GetMode() == GameMode.eMatchDefenceTime ? 20 : 11;
        attribute.Reborn_Refresh_Count(GameLogic.Hold.BattleData.Memory.SpentLives);
        entity.OnCrit += OnCritEvent;
        entity.OnMonsterDeadAction += OnMonsterDead;
        entity.Event_OnAttack += OnAttackCreate;
        entity.OnMoveEvent += OnMoveEvent;
        OnMoveEvent(false);
    }

    void InitAttribute()
    {
        if (m_Entity == GameLogic.Self)
        {
            attribute = new();
            GameLogic.SelfAttribute.attribute.AttributeTo(attribute, 0);
            GameLogic.SelfAttribute.Attribute2LevelUp(this);
        }
        else attribute = new(m_Entity.m_Data.CharID);
        attribute.OnHPUpdate = OnHPUpdate;
        attribute.OnBulletNumUpdate = OnBulletNumUpdate;
        attribute.OnExceptionUpdate = OnExceptionUpdate;
    }

    /// <summary>Comes after the entity's skills, which may give it a shield.</summary>
    public void InitAfter()
    {
        attribute.Shield_ValueAction += UpdateShieldValueChange;
        Shield_CurrentHitValue = attribute.Shield.Value;
        UpdateShieldValue();
    }

    public void DeInit()
    {
        m_Entity.OnCrit -= OnCritEvent;
        Updater.RemoveUpdate("EntityData_Update.RebornUpdate", rebornUpdate);
    }

    void OnExceptionUpdate() => m_Entity.UpdateException();

    // ---- hit points

    public float GetHPPercent() => MaxHP == 0 ? 1 : (float)CurrentHP / MaxHP;
    public float GetHP2HPAddPercent() => attribute.HP2HPAddPercent.Value * (1 - GetHPPercent());
    public void UseDeadRecover()
    {
        mDeadRecover--;
        GameLogic.Hold.BattleData.Memory.rescued = true;
    }
    /// <summary>The skill that raises him, until it has.</summary>
    public int RaisedBy = SecondDream;
    const int SecondDream = 10606;
    public void Reborn() => CurrentHP = MaxHP;

    /// <summary>Changes the hit points and runs what follows from it, death included. Returns the change.</summary>
    public long ChangeHP(EntityBase? entity, long HP) => ChangeHP(entity, HP, false);

    long ChangeHP(EntityBase? entity, long HP, bool reviving)
    {
        if (m_Entity.Type == EntityType.Baby) return 0;
        bool hero = m_Entity == GameLogic.Self;
        if (hero)
        {
            if (HP > 0 && !reviving && !GameLogic.Hold.BattleData.Challenge_RecoverHP()) HP = 0;
            if (CurrentHP > 0) HP = GainOnce(HP);
            if (CurrentHP + HP <= 0 && mDeadRecover >= 1 && MathF.Abs((float)(CurrentHP + HP) / MaxHP) < 0.3f)
            {
                if (GameConfig.GetFirstDeadRecover())
                {
                    HP = GameLogic.Random(1, 50) - CurrentHP;
                    GameLogic.ShowTextChange(Tell("Fight_Rescued"));
                }
                UseDeadRecover();
            }
        }
        long old = CurrentHP;
        CurrentHP += HP;
        if (CurrentHP > MaxHP) CurrentHP = MaxHP;
        if (CurrentHP < 0)
        {
            CurrentHP = 0;
            HP = -old;
        }
        if (CurrentHP == 0)
        {
            m_Entity.OnWillDead?.Invoke();
            if (attribute.GetCanReborn())
            {
                LocalSave.Instance.BattleIn_AddRebornSkill();
                if (hero) GameLogic.ShowTextChange(LanguageManager.GetSkillName(RaisedBy));
                RaisedBy = SecondDream;
                long life = attribute.RebornHP.Value + MathJix.CeilToInt(attribute.RebornHPPercent.Value * MaxHP);
                ChangeHP(null, life, true);
                CurrentHP = life;
                RebornUpdate();
            }
        }
        const int HealSound = 5000006;
        if (hero && HP >= 1) SoundManager.PlayAtPos(HealSound, m_Entity.position, null);
        if (m_Entity.m_HPSlider && m_Entity.m_HPSlider.GameObject.ActiveInHierarchy) m_Entity.m_HPSlider.UpdateHP();
        if (m_Entity.GetIsDead())
        {
            object dead = new BattleStruct.DeadStruct { entity = m_Entity };
            m_Entity.ExcuteCommend(EBattleAction.EBattle_Action_Dead_Before, dead);
            m_Entity.ExcuteCommend(EBattleAction.EBattle_Action_Dead, dead);
            if (m_Entity.m_Data.Divide == 0 && entity) DoDeadCommand(entity);
            // where he lays bombs, which are nobody's, whatever falls is his
            if (!hero && entity != GameLogic.Self && GameLogic.Hold.BattleData.Challenge_BombGridEnable()) GameLogic.Hold.BattleData.Challenge_MonsterDead();
        }
        float left = GetHPPercent();
        m_Entity.OnChangeHPAction?.Invoke(CurrentHP, MaxHP, left, HP);
        if (left == 1) m_Entity.OnFullHP?.Invoke();
        m_Entity.CurrentHPUpdate();
        GrowWithLostHP();
        if (hero) LocalSave.Instance.BattleIn_UpdateHP(CurrentHP);
        return HP;
    }

    /// <summary>The life that a fight had brought beyond its hits does not come again when it begins anew after a break.</summary>
    long GainOnce(long change)
    {
        var room = GameLogic.Hold.BattleData.Memory.Here;
        if (room.won || GameLogic.Release.MapCreatorCtrl.IsSpecialRoom()) return change;
        long had = Math.Min(Math.Abs(change), room.gainedagain);
        room.gainedagain -= had;        // what he loses of it may be healed
        if (change > 0) change -= had;
        room.gained += Math.Clamp(change, -CurrentHP, MaxHP - CurrentHP);
        return change;
    }

    /// <summary>The hero of an interrupted run: his life and his shields are what they were.</summary>
    public void Restore(LocalSave.BattleInBase run)
    {
        if (run.maxhp >= 1 && run.maxhp != MaxHP) ExcuteAttributes("HPMaxAbs", run.maxhp - MaxHP);
        CurrentHP = Math.Clamp(run.hp, 1, MaxHP);
        if (run.shield >= 0) (Shield_CurrentHitValue, Shield_CurrentCount) = (run.shield, run.shieldcount);
        UpdateShieldValue();
        UpdateShieldCount();
        GrowWithLostHP();
        TellLife();
    }

    /// <summary>Cards that help who has little life look at it when it changes.</summary>
    public void TellLife() => m_Entity.OnChangeHPAction?.Invoke(CurrentHP, MaxHP, GetHPPercent(), 0);

    void GrowWithLostHP()
    {
        GrowWithLostHP(ref mHP2AttackSpeed, attribute.HP2AttackSpeed.Value, "AttackSpeed%");
        GrowWithLostHP(ref mHP2Miss, attribute.HP2Miss.Value, "MissRate%");
    }

    void GrowWithLostHP(ref long applied, float bonus, string key)
    {
        long now = (long)(bonus * 10000 * (1 - GetHPPercent()));
        if (now == applied) return;
        if (applied > 0) ExcuteAttributes(key, -applied);
        applied = now;
        if (applied > 0) ExcuteAttributes(key, applied);
    }

    /// <summary>Tells the killer, and the owner of a killing pet or part body.</summary>
    public void DoDeadCommand(EntityBase entity)
    {
        entity.OnMonsterDeadAction?.Invoke(m_Entity);
        if (entity == GameLogic.Self) GameLogic.Hold.BattleData.Challenge_MonsterDead();
        EntityBase? owner = entity is EntityBabyBase or EntityPartBodyBase ? entity.GetParent() : null;
        if (owner == entity) owner = null;
        if (owner) owner.OnMonsterDeadAction?.Invoke(m_Entity);
        entity.OnKillAction?.Invoke(m_Entity, m_Entity.HittedDirection);
        if (owner) owner.OnKillAction?.Invoke(m_Entity, m_Entity.HittedDirection);
    }

    void OnHPUpdate(long beforemaxhp)
    {
        MaxHP = Math.Max(attribute.HPValue.Value, 1);
        long raw = MaxHP - beforemaxhp, gain = ChangeHPRecover(raw);
        if (gain != raw) beforemaxhp = MaxHP - gain;
        if (gain >= 1) CurrentHP = Math.Min(CurrentHP + gain, MaxHP);
        else CurrentHP = Math.Min(CurrentHP, MaxHP);
        m_Entity.OnMaxHpUpdate?.Invoke(beforemaxhp, MaxHP);
        if (m_Entity != GameLogic.Self) return;
        LocalSave.Instance.BattleIn_UpdateMaxHP(MaxHP);
        LocalSave.Instance.BattleIn_UpdateHP(CurrentHP);
    }

    /// <summary>What the hero's skills make of a gain.</summary>
    public long ChangeHPRecover(long HP)
    {
        if (HP <= 0 || m_Entity != GameLogic.Self) return HP;
        float more = GetArgs<float>("SkillAlone9000310", "recover");
        return more == 0 ? HP : HP + (long)(more * HP);
    }

    // ---- healing

    void Attribute_HP(long value) => Recover(
        ((1 + GameConfig.MapGood.GetHPAddPercent()) * value + attribute.HPAdd.Value + MathJix.CeilBig(attribute.GetHPBase() * 0.05f))
        * (1 + attribute.HPAddPercent.Value) * (1 + GetHP2HPAddPercent()));

    void Attribute_HPPercent(long value) => Recover(
        (value * attribute.HPValue.Value / 10000f * (1 + GameConfig.MapGood.GetHPAddPercent()) + attribute.HPAdd.Value)
        * (1 + attribute.HPAddPercent.Value) * (1 + GetHP2HPAddPercent()));

    void Attribute_HPBasePercent(long value) => Recover(
        (value * attribute.GetHPBase() / 10000f * (1 + GameConfig.MapGood.GetHPAddPercent()) + attribute.HPAdd.Value)
        * (1 + attribute.HPAddPercent.Value));

    void Recover(float amount)
    {
        long value = (long)amount;
        if (value < 0) value = Math.Max(value, 1 - CurrentHP);
        GameLogic.Send_Recover(m_Entity, value, 0);
    }

    void OnCritEvent(long value, EntityBase target)
    {
        if (attribute.CritAddHP.Value > 0) GameLogic.Send_Recover(m_Entity, (long)(attribute.CritAddHP.Value * MaxHP), 0);
    }

    /// <summary>Heals for a kill.</summary>
    public void ExcuteKillAdd()
    {
        if (attribute.KillVampireResult > 0) GameLogic.Send_Recover(m_Entity, attribute.KillVampireResult, 0);
    }

    /// <summary>Heals for a hit.</summary>
    public void ExcuteHitAdd()
    {
        if (attribute.HitVampireResult > 0) GameLogic.Send_Recover(m_Entity, attribute.HitVampireResult, 0);
    }

    // ---- the slow motion of a revive

    const float RebornTime = 1.5f;
    float mRebornStartTime;
    Curve mRebornCurve;

    void RebornUpdate()
    {
        mRebornCurve = LocalModelManager.Instance.Curve_curve.GetCurve(100018);
        mRebornStartTime = Updater.unscaleAliveTime;
        Updater.AddUpdate("EntityData_Update.RebornUpdate", rebornUpdate, true);
    }

    void OnRebornUpdate(float delta)
    {
        float elapsed = Updater.unscaleAliveTime - mRebornStartTime;
        bool over = elapsed >= RebornTime;
        if (!GameLogic.Paused) Time.Scale = over ? 1 : mRebornCurve.Evaluate(elapsed / RebornTime);
        if (over) Updater.RemoveUpdate("EntityData_Update.RebornUpdate", rebornUpdate);
    }

    // ---- what follows from attacks and kills

    public void AddAttackMeteorite(AttackCallData data) => mAttackMeteorite.Add(data, data.weight);
    public void AddDeadCall(DeadCallData data) => mCallWeight.Add(data, data.weight);

    void OnAttackCreate() => OnAttackMeteorite();

    /// <summary>An attack may call a bullet from the sky.</summary>
    public void OnAttackMeteorite()
    {
        int weight = mAttackMeteorite.GetAllWeight();
        if (weight == 0 || GameLogic.Random(0f, 100f) > weight) return;
        AttackCallData data = mAttackMeteorite.GetRandom();
        GameLogic.Release.Bullet.DropOnEnemy(m_Entity, data.id, MathJix.CeilToInt(data.hitratio * GetAttackBase()));
    }

    void OnMonsterDead(EntityBase entity) => OnMonsterDeadCall(entity);
    public void OnMonsterDeadCall(EntityBase entity)
    {
        if (GameLogic.Random(0, 100) < mCallWeight.GetAllWeight()) mCallWeight.GetRandom().OnDead?.Invoke(entity);
    }

    // ---- ammunition

    public long CurrentBulletNum, MaxBulletNum, CurrentBulletNumMany;

    /// <summary>A hundred bullets are as good as endless: shots are only counted.</summary>
    public bool EndlessBullets => MaxBulletNum >= 100;

    public long ChangeBulletNum(EntityBase? entity, long bullet)
    {
        if (EndlessBullets)
        {
            CurrentBulletNumMany++;
            return bullet;
        }
        CurrentBulletNum = Math.Clamp(CurrentBulletNum + bullet, 0, MaxBulletNum);
        if (CurrentBulletNum == 0) m_Entity.OnBulletNone?.Invoke();
        if (m_Entity.m_HPSlider && m_Entity.m_HPSlider.GameObject.ActiveInHierarchy) m_Entity.m_HPSlider.UpdateBulletNum();
        m_Entity.OnChangeBulletNumAction?.Invoke(CurrentBulletNum, MaxBulletNum, bullet);
        return bullet;
    }

    public void BulletNumFill() => ChangeBulletNum(m_Entity, MaxBulletNum);
    public float GetBulletNumPercent() => MaxBulletNum == 0 ? 0 : (float)CurrentBulletNum / MaxBulletNum;

    void OnBulletNumUpdate(long beforemaxbullet)
    {
        MaxBulletNum = Math.Max(attribute.BulletValue.Value, 0);
        if (MaxBulletNum > beforemaxbullet) CurrentBulletNum += MaxBulletNum - beforemaxbullet;
        else CurrentBulletNum = Math.Min(CurrentBulletNum, MaxBulletNum);
        m_Entity.OnMaxBulletUpdate?.Invoke(beforemaxbullet, MaxBulletNum);
        m_Entity.OnChangeBulletNumAction?.Invoke(CurrentBulletNum, MaxBulletNum, 0);
    }

    // ---- level

    public int MaxLevel, Level = 1;
    public float Exp;
    public readonly ProgressAniManager exp_data = new();
    readonly Dictionary<int, float> explist = new();

    public void InitExp()
    {
        Exp = 0;
        explist.Clear();
        foreach (Exp_exp row in LocalModelManager.Instance.Exp_exp.GetAllBeans()) explist[row.LevelID] = row.Exp;
        UpdateExp();
    }

    public void UpdateExp()
    {
        exp_data.Init(Level, Exp, explist);
        Mvc.Send(BATTLE_EXP_UP, exp_data);
    }

    public void AddExp(float exp)
    {
        if (IsMaxLevel()) return;
        var run = GameLogic.Hold.BattleData.Memory;
        float had = Math.Min(exp, run.Here.again);
        run.Here.again -= had;
        run.Here.exp += exp -= had;
        exp_data.Play(exp);
        run.levelups += exp_data.currentlevel - Level;
        Level = exp_data.currentlevel;
        Exp = exp_data.currentvalue;
        LocalSave.Instance.BattleIn_UpdateExp(Exp);
        LocalSave.Instance.BattleIn_UpdateLevel(Level);
        UpdateExp();
    }

    public void SetCurrentExpLevel(float exp, int level)
    {
        Exp = exp;
        Level = level;
        UpdateExp();
    }

    public float GetCurrentExp() => Exp;
    public int GetLevel() => Level;
    public bool IsMaxLevel() => Level >= MaxLevel;
    public void DeinitExp() => exp_data.Deinit();
}
