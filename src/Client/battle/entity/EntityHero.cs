using System;
using System.Collections.Generic;
using Jix.Util;
using TableTool;

/// <summary>The entity that the player steers.</summary>
public partial class EntityHero : EntityBase
{
    /// <summary>Shown while pick-ups fly to the hero.</summary>
    public Transform? Coin_Absorb { get; private set; }

    /// <summary>The marker at its feet.</summary>
    public GameObject? FootDirection { get; set; }

    /// <summary>The last door it touched; the end of the tutorial enters it.</summary>
    public string mEndGuideDoor { get; private set; } = "";

    /// <summary>Who offers skills now.</summary>
    public int NowSkillType = -1;
    public readonly HashSet<int> GodList = new();

    const float mAbsorbInterval = 0.3f;
    readonly Dictionary<int, float> mAbsorbTimes = new();
    readonly List<(string name, long value)> mLevelUps = new();
    List<int> equipskills = new();
    SuperSkillBase? mSuperSkill;
    bool mAbsorb = true;
    float mBubbleDistance;

    public int GetGodListNum() => GodList.Count;

    // ---- creation

    protected override void OnInitBefore()
    {
        GameLogic.Release.Entity.Self = this;
        GameLogic.Release.Entity.AddHero(this);
    }

    protected override void OnInit()
    {
        base.OnInit();
        SetControls(new MoveControlHero(), new HeroAttackControl());
        m_EntityData.Modify_HittedInterval(-m_EntityData.HittedInterval);
        SetSuperArmor(true);
        Coin_Absorb = Transform.Find("Coin_Absorb");
        m_AttackCtrl.SetRotate(0);
        m_AttackCtrl.SetCanAttack(true);        // the last run may have ended while he was stone
        OnLevelUp += OnLevelUpEvent;
        GodList.Clear();
    }

    protected override void OnCreateModel() { if (GameLogic.Hold.BattleData.GetMode() != GameMode.eBombGrid) CreateFootDirection(); }

    void CreateFootDirection()
    {
        FootDirection = Resources.Load<GameObject>("Game/Player/FootDirection")?.Instantiate(Transform);
        if (FootDirection) GameTools.SetParentNormal(FootDirection, Transform);
    }

    protected override void StartInit()
    {
        m_EntityData.InitExp();
        m_EntityData.ExcuteAttributes("AttackSpeed%", (long)(m_EntityData.attribute.AttackSpeed.Value * 10000));
        equipskills = LocalSave.Instance.Equip_GetSkills();
        foreach (int id in equipskills) AddSkillOverLying(id, 1);
        int weapon = LocalSave.Instance.Equip_GetWeapon();
        InitWeapon(weapon == 0 ? 1000 : weapon);
        InitSkillList();
    }

    // ---- steps

    protected override void UpdateProcess(float delta)
    {
        base.UpdateProcess(delta);
        if (m_AttackCtrl is { CanAttack: true } ctrl) ctrl.UpdateProgress();
    }

    protected override void UpdateFixed(float delta) => m_MoveCtrl?.UpdateProgress(delta);

    protected override void OnSetPositionBy(Vector3 pos) => DoRunBubble(pos.Length());

    /// <summary>Leaves a small cloud every two units.</summary>
    public void DoRunBubble(float dis)
    {
        mBubbleDistance += dis;
        if (mBubbleDistance < 2) return;
        mBubbleDistance -= 2;
        showRunBubble();
    }

    void showRunBubble()
    {
        const int Dust = 10007040;
        if (!m_Body || !m_Body.FootMask || GameLogic.HangEffect(Dust, m_Body.FootMask.Transform) is not { } o) return;
        o.Transform.LocalEulerAngles = new(0, Rng.Float(0, 360), 0);
        o.Transform.SetParent(GameNode.m_PoolParent);
    }

    // ---- level-ups

    /// <summary>The shake and the flash of one level-up.</summary>
    public void LevelUp()
    {
        GameNode.CameraShake(CameraShakeType.Crit);
        PlayEffect(3000012, true);
    }

    /// <summary>Keeps a change that every level-up applies once more.</summary>
    public void ExcuteLevelUpAttributes(string name, long value) => mLevelUps.Add((name, value));
    void OnLevelUpEvent(int level) { foreach (var (name, value) in mLevelUps.ToArray()) Gain(new Goods_goods.GoodData { goodType = name, value = value }); }

    /// <summary>A lasting change that no card brings, as in "Attack% + 5". Who comes back to the run has it again.</summary>
    public void Gain(string change) => Gain(Goods_goods.GetGoodData(change));
    void Gain(Goods_goods.GoodData change)
    {
        m_EntityData.ExcuteAttributes(change);
        if (!change.goodType.StartsWith("HPRecover")) LocalSave.Instance.BattleIn_AddGain(change);
    }

    // ---- hits

    /// <summary>The front shield takes most of a bullet that comes from where the hero looks.</summary>
    protected override HittedData OnHittedData(HittedData data, bool bulletthrough, float bulletangle)
    {
        if (!m_EntityData.GetFrontShield() || bulletthrough || FromBehind(bulletangle)) return data;
        data.type = EHittedType.eDefence;
        data.hitratio = 0.4f;
        return data;
    }

    // ---- pick-ups

    static int AbsorbEffect(int kind) => kind switch { >= 2001 and <= 2004 => 1200004, 1001 => 1200002, 9999 => 1200003, _ => 1200001 };

    /// <summary>A flying pick-up has arrived. A burst of one kind sounds and glitters once.</summary>
    public void AbsorbFoods(FoodBase good)
    {
        int key = 9999;
        if (good is FoodSkillBase) GameLogic.Release.MapCreatorCtrl.ShowDropSkill((int)good.GetData()!);
        else if (good is FoodEquipBase) GameLogic.Hold.BattleData.AddEquip((LocalSave.EquipOne)good.GetData()!);
        else
        {
            key = good.FoodID;
            good.GetGoods(this);
            if (Time.Now - GetAbsorbTime(key) > mAbsorbInterval) PlaySound(good.m_Data.GetSound);
        }
        if (Time.Now - GetAbsorbTime(key) <= mAbsorbInterval) return;
        PlayEffect(AbsorbEffect(key), true);
        UpdateAbsorbTime(key);
    }

    public void AbsorbEquips(EquipBase good)
    {
        const int Glow = 10007044;
        GameLogic.HangEffect(Glow, GetKetNode(2) ?? Transform);
        good.GetGoods(this);
        PlaySound(good.m_Data.GetSound);
    }

    public float GetAbsorbTime(int foodid) => mAbsorbTimes.GetValueOrDefault(foodid);
    public void UpdateAbsorbTime(int foodid) => mAbsorbTimes[foodid] = Time.Now;
    public bool GetAbsorbEnable() => mAbsorb;
    public void SetAbsorbRangeMax(bool max) { }

    public void SetAbsorb(bool enable)
    {
        mAbsorb = enable;
        if (Coin_Absorb) Coin_Absorb.GameObject.Active = enable;
    }

    // ---- doors

    protected override void OnTriggerEnterExtra(Collider other)
    {
        if (other.GameObject.Layer == LayerManager.Map && other.GameObject.Tag == "Map_Door") TriggerDoor(other.GameObject);
    }

    bool passing;

    /// <summary>Goes through a door behind the loading curtain. A second contact meanwhile counts for nothing.</summary>
    public void TriggerDoor(GameObject o)
    {
        if (passing) return;
        string door = mEndGuideDoor = o.Name;
        var mode = GameLogic.Release.Mode;
        if (mode.RoomGenerate == null || !mode.RoomGenerate.IsBattleLoad()) return;
        passing = true;
        var game = GameLogic.Release.Game;
        bool rests = false;
        WindowUI.ShowLoading(
            () =>
            {
                game.SetRoomState(RoomState.Throughing);
                rests = WindowUI.IsWindowOpened(WindowID.WindowID_Pause);
                WindowUI.LeaveRoom();
                mode.EnterDoor(door);
            },
            () =>
            {
                game.JoyEnable(false);
                CameraControlM.Instance.SetCameraPosition(position);
                CameraControlM.Instance.SetCameraSpeed(5);
            },
            () =>
            {
                passing = false;
                game.JoyEnable(true);
                CameraControlM.Instance.ResetCameraSpeed();
                game.SetRoomState(RoomState.Runing);
                if (rests) WindowUI.Rest();     // the player has looked away as the curtain fell
            },
            BattleLoadProxy.LoadingType.eMiss);
    }

    // ---- super skill

    public void InitSuperSkill(int skillid)
    {
        ScrollCircle.OnDoubleClick = OnDoubleClick;
        RemoveOldSuperSkill();
        mSuperSkill = SuperSkillBase.Create(skillid);
        mSuperSkill?.Init(this);
    }

    void OnDoubleClick() { if (mSuperSkill is { CanUseSkill: true }) mSuperSkill.UseSkill(); }

    public void DeInitSuperSkill()
    {
        ScrollCircle.OnDoubleClick = null;
        RemoveOldSuperSkill();
    }

    public void RemoveOldSuperSkill()
    {
        mSuperSkill?.DeInit();
        mSuperSkill = null;
    }
}
