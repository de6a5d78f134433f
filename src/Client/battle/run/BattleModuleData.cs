using System;
using System.Collections.Generic;
using Jix.Util;
using TableTool;
using static ClientLogic.GameCommon.CUSTOM_DATA_LIST_DEFINE;

/// <summary>A run: made when one begins, dropped when it ends. What must not reach the next run belongs here.</summary>
public sealed partial class BattleModuleData(long seed)
{
    const int SlotStage = (int)mLevel_CurrentStage, SlotHeroStage = (int)Cur_elite_StageNum;

    GameMode mMode = GameMode.eLevel;
    int layer, mRebornCount;
    long diamond;
    bool bWin = true, isHeroMode;
    float game_starttime;
    float? stopped;
    readonly List<LocalSave.EquipOne> mEquips = new();

    /// <summary>What it remembers, also when the game is interrupted. Read it here. Change it by the operation BattleIn_… that <see cref="LocalSave"/>
    /// has for it, else here, with Refresh. When the run ends the save begins a new record; this one stays, for the result.</summary>
    public LocalSave.BattleInBase Memory { get; set; } = new();
    /// <summary>Whether the run can go on after a break: chapters can, and feats.</summary>
    public bool CanGoOn => mMode == GameMode.eLevel && isEnterSourceMain();

    /// <summary>The battle's random source.</summary>
    public readonly XRandom Random = new(seed);
    /// <summary>While it is on, nothing hurts the hero.</summary>
    public bool PausedDmg { get; set; }

    // ---- how the run was entered

    public BattleSource mEnterSource { get; set; }
    public GameModeBase mModeData { get; set; } = new GameModeLevel();

    public void SetMode(GameMode mode, BattleSource source)
    {
        mMode = mode;
        mEnterSource = source;
        mModeData = mode == GameMode.eLevel || source == BattleSource.eWorld ? new GameModeLevel() : new GameModeGold1();
    }
    public GameMode GetMode() => mMode;
    public bool isEnterSourceMain() => mEnterSource == BattleSource.eWorld;
    public bool isEnterSourceMatch() => mEnterSource == BattleSource.eMatch;
    public bool isEnterSourceChallenge() => mEnterSource == BattleSource.eChallenge;

    /// <summary>The run is one of the elite chapters.</summary>
    public bool IsHeroMode(int stageid = 0) => isHeroMode;
    public void SetHeroMode(bool heroMode) => isHeroMode = heroMode;

    /// <summary>The battle of the run opens, with monsters as strong as its own round makes them.</summary>
    public void Reset()
    {
        LocalModelManager.Instance.Stage_Level_chapter1.Init(isHeroMode);
        game_starttime = Updater.AliveTime;
    }

    // ---- chapter

    static Stage_Level_stagechapterModel Chapters => LocalModelManager.Instance.Stage_Level_stagechapter;

    /// <summary>The journey to which the run belongs, 0 for the first.</summary>
    public int Cycle => LocalSave.Instance.GetGameRunData().GetCurWeeks(IsHeroMode());

    /// <summary>The chapter being played, never beyond what the player has reached. Between two runs it is the chosen one; a feat leads through its own, and leaves the choice as it was.</summary>
    public int Level_CurrentStage
    {
        get => Feat?.Stage ?? StageOf(isHeroMode);
        set
        {
            if (Feat != null || value < 0 || value > Chapters.GetMaxChapter(false)) return;
            LocalSave.Instance.base_lg.UpdateCustomData(SlotStage, value, false);
            Mvc.Send(MainUI_LayerUpdate);
        }
    }
    /// <summary>The chapter to which a run would lead now, through the season or the journey.</summary>
    public static int StageOf(bool heroMode)
    {
        if (heroMode) return Math.Min(LocalSave.Instance.CustomData[SlotHeroStage] + 1, Chapters.GetMaxChapter(true));
        int reached = Math.Clamp(LocalSave.Instance.Stage_GetStage(), 0, Chapters.GetMaxChapter(false));
        return Math.Min(LocalSave.Instance.CustomData[SlotStage], reached);
    }
    public void InitState() => Level_CurrentStage = LocalSave.Instance.Stage_GetStage();

    // ---- layer and result

    /// <summary>The last room left, or the boss room won.</summary>
    public void SetLayer(int layer)
    {
        this.layer = layer;
        int stage = Level_CurrentStage;
        if (stage == 0) LocalSave.Instance.SetGuideStageNum(layer);
        if (GameLogic.Hold.Guide.GetNeedGuide() || GameLogic.Release.Mode.GetMode() != GameMode.eLevel) return;
        if (GameLogic.Hold.Guide.mEquip.process == 0 && LocalSave.Instance.GetHaveEquips(true).Count == 1)
            LocalSave.Instance.SaveExtra.AddEquipAllLayer();
        LocalSave.Instance.SaveExtra.AddLayerCount(stage, layer);
    }
    public int GetLayer() => layer;
    public void ClearLayer() => layer = 0;
    public bool Win => bWin;
    /// <summary>Who dealt the blow that the hero did not survive; 0: nobody that one could name.</summary>
    public int FelledBy { get => Memory.felledby; set => Memory.felledby = value; }
    /// <summary>What hurt him last.</summary>
    public HitSourceType FelledHow { get => (HitSourceType)Memory.felledhow; set => Memory.felledhow = (int)value; }
    public void SetWin(bool value) => bWin = value;
    /// <summary>Whole seconds that were played, over all sittings. Time under a window does not count.</summary>
    public int GetGameTime() => (int)((stopped ?? Updater.AliveTime) - game_starttime);
    public void SetGameTime(int seconds) => game_starttime = Updater.AliveTime - seconds;
    public void StopGameTime(bool stop)
    {
        if (!stop && stopped is { } since) game_starttime += Updater.AliveTime - since;
        stopped = stop ? Updater.AliveTime : null;
    }

    // ---- revives

    public void SetRebornCount(int value) => mRebornCount = value;
    public int GetRebornCount() => mRebornCount;
    public bool GetCanReborn() => mRebornCount > 0;
    public void UseReborn() => mRebornCount--;

    // ---- what the run has brought in

    public void AddEquip(LocalSave.EquipOne one)
    {
        AddEquipInternal(one);
        LocalSave.Instance.BattleIn_AddEquip(one);
    }
    /// <summary>Without writing it to the snapshot, for a run that is restored from there.</summary>
    public void AddEquipInternal(LocalSave.EquipOne one)
    {
        Debug.Log("addequip " + one.EquipID);
        if (!one.Overlying) mEquips.Add(one);
        else if (mEquips.Find(held => held.EquipID == one.EquipID) is { } same) same.Count += one.Count;
        else mEquips.Insert(0, new() { EquipID = one.EquipID, Count = one.Count });     // it grows, and the snapshot holds the first one itself
    }
    public List<LocalSave.EquipOne> GetEquips() => mEquips;

    public void AddDiamond(long value) => diamond += value;
    public long GetDiamond() => diamond;

    public void SetRewardType(TurnTableType type)
    {
        Memory.reward = (int)type;
        Memory.Refresh();
    }
    public TurnTableType GetRewardType() => (TurnTableType)Memory.reward;
    /// <summary>The travelling players have their stage somewhere on the way.</summary>
    public bool MeetsPlayers => mMode == GameMode.eLevel && Chapters.GetBeanByChapter(Level_CurrentStage) is { AdProb: > 0 } chapter && Memory.drawn.Once("players", () => Rng.Int(0, 100)) < chapter.AdProb;

    // ---- the boss bar: all bosses of the room together

    long BossMaxHP, BossCurrentHP;

    public void AddBossMaxHP(long hp)
    {
        BossMaxHP += hp;
        BossCurrentHP += hp;
        Mvc.Send(BATTLE_UI_BOSSHP_UPDATE, GetBossHPPercent(), "HP");
    }
    public void BossChangeHP(long hp)
    {
        BossCurrentHP += hp;
        Mvc.Send(BATTLE_UI_BOSSHP_UPDATE, GetBossHPPercent(), "HP");
        if (BossCurrentHP < 1) BossHPClear();
    }
    public float GetBossHPPercent() => BossMaxHP == 0 ? 0 : (float)BossCurrentHP / BossMaxHP;
    public void BossHPClear() => BossMaxHP = BossCurrentHP = 0;
    public void UpdateExceptionNum(int num) => Mvc.Send(BATTLE_UI_BOSSHP_UPDATE, num, "EXCEPTIONNUM");
    public void AddUIBuffEffect(string attribute) => Mvc.Send(BATTLE_UI_BOSSHP_UPDATE, attribute, "ADDBUFF");
    public void RemoveUIBuffEffect(string attribute) => Mvc.Send(BATTLE_UI_BOSSHP_UPDATE, attribute, "DELBUFF");

    // ---- counters

    Dictionary<int, int> killmonsters = new(), killboss = new();
    static void Count(Dictionary<int, int> counts, int key) => counts[key] = counts.GetValueOrDefault(key) + 1;
    static int Sum(Dictionary<int, int> counts)
    {
        int sum = 0;
        foreach (int count in counts.Values) sum += count;
        return sum;
    }

    public void AddHittedCount(int roomid) => Count(Memory.hits, roomid);
    public int GetHittedCount() => Sum(Memory.hits);
    /// <summary>Hits taken from room 1 up to this one.</summary>
    public int GetHittedCount(int layer)
    {
        int sum = 0;
        for (int room = 1; room <= layer; room++) sum += Memory.hits.GetValueOrDefault(room);
        return sum;
    }
    public void AddKillMonsters(int entityid) => Count(killmonsters, entityid);
    public int GetKillMonsters(int entityid) => killmonsters.GetValueOrDefault(entityid);
    public int GetKillMonsters() => Sum(killmonsters);
    public void AddKillBoss(int entityid) => Count(killboss, entityid);
    public int GetKillBoss(int entityid) => killboss.GetValueOrDefault(entityid);
    public int GetKillBoss() => Sum(killboss);

    /// <summary>For a run that goes on where it was interrupted.</summary>
    public (Dictionary<int, int> Monsters, Dictionary<int, int> Bosses) Kills
    {
        get => (new(killmonsters), new(killboss));
        set => (killmonsters, killboss) = (new(value.Monsters), new(value.Bosses));
    }

    // ---- maps and monsters of a room

    /// <summary>A hunt in the camp has a room of no stage.</summary>
    static Level_main? Row(int week_id, int stageid, int roomid)
    {
        Level_main? row = LocalModelManager.Instance.Level_main.GetMapData(week_id, stageid, roomid);
        if (row == null && stageid >= 0) Debug.LogWarning(Utils.FormatString("level_main is null ,week_id{0},stageid:{1},roomid:{2}", week_id, stageid, roomid));
        return row is { StartMapID: <= 0, EndMapID: <= 0 } ? null : row;
    }
    static int[] Range(Level_main row, int first, int last)
    {
        int[] ids = new int[Math.Max(last - first + 1, 0)];
        for (int i = 0; i < ids.Length; i++) ids[i] = first + i;
        Debug.Log(Utils.FormatString("StartMapID:{0},EndMapID:{1},num:{2}", row.StartMapID, row.EndMapID, ids.Length));
        return ids;
    }

    public int[]? GetTmxIds(int week_id, int stageid, int roomid) =>
        Row(week_id, stageid, roomid) is { } row ? Range(row, row.StartMapID, row.EndMapID) : null;
    public bool IsRanMonster(int week_id, int stageid, int roomid) =>
        LocalModelManager.Instance.Level_main.GetMapData(week_id, stageid, roomid) is { RanStartID: > 0, RanEndID: > 0 };
    public int[]? GetMonsterIds(int week_id, int stageid, int roomid)
    {
        if (Row(week_id, stageid, roomid) is not { } row) return null;
        return row is { RanStartID: > 0, RanEndID: > 0 } ? Range(row, row.RanStartID, row.RanEndID) : Range(row, row.StartMonsterID, row.EndMonsterID);
    }

    // ---- elite skills of hero mode

    readonly List<int> eliteSkills = new();
    int maxEliteSkill = 4;

    public void SetMaxEliteSkill(int maxCount) => maxEliteSkill = Math.Min(maxCount, Pool().Count);
    public int GetMaxEliteSkill() => maxEliteSkill;
    List<int> Pool()
    {
        if (eliteSkills.Count == 0) eliteSkills.AddRange(LocalModelManager.Instance.Skill_skill.GetSkillListByType(20));
        return eliteSkills;
    }
    /// <summary>Never two that would be too much together.</summary>
    static List<int> Draw(List<int> from, int count)
    {
        var rows = LocalModelManager.Instance.Skill_skill;
        var drawn = new List<int>();
        foreach (int i in XRandom.GetRandomArray(from.Count))
            if (drawn.Count < count && !drawn.Exists(rows.GetEqualSkill(rows.GetBeanById(from[i])?.TrueID ?? 0).Contains)) drawn.Add(from[i]);
        return drawn;
    }

    /// <summary>Those of the run.</summary>
    public List<int> GetEliteSkills() => Memory.drawn.Once("elite", () => Draw(Pool(), maxEliteSkill));
    /// <summary>Those of the room, some of the run's.</summary>
    public List<int> GetMapEliteSkills() => Memory.Here.drawn.Once("elite", () => Draw(GetEliteSkills(), maxEliteSkill == 4 ? 1 : 2));

    // ---- the first shop

    public void InitShop() => InitFirstShop();
    public void InitFirstShop() => LocalSave.Instance.BattleIn_UpdateFirstShop([false, false]);
    /// <summary>Whether an item is sold; one that does not exist is.</summary>
    public bool GetFirstShopBuy(int index) => !InShop(nameof(GetFirstShopBuy), index) || Memory.firstshopbuy[index];
    public void SetFirstShopBuy(int index)
    {
        if (InShop(nameof(SetFirstShopBuy), index)) LocalSave.Instance.BattleIn_UpdateFirstShop(new(Memory.firstshopbuy) { [index] = true });
    }
    bool InShop(string member, int index)
    {
        if (index >= 0 && index < Memory.firstshopbuy.Count) return true;
        SdkManager.Bugly_Report("BattleModuleData_Shop",
            Utils.FormatString(member + " index = {0} is out range. mFirstShopBuy.Count = {1}", index, Memory.firstshopbuy.Count));
        return false;
    }

    public void UpdateGoldUI() { }
    public void UpdateDestinyKeyUI() { }
    public void ResetGold() { }
    public void RemoveStageLocal() { }
}

public enum GameMode
{
    /// <summary>No mode.</summary>
    eNone = 1000,
    /// <summary>A chapter.</summary>
    eLevel = 1001,
    eGold1 = 1010,
    eChest1 = 1020,
    eChallenge101 = 2101,
    eChallenge102 = 2102,
    eChallenge103 = 2103,
    eChallenge104 = 2104,
    eBombGrid = 3001,
    eBombDodge = 3002,
    eFlyDodge = 3003,
    /// <summary>Two players against the clock.</summary>
    eMatchDefenceTime = 3101,
}

/// <summary>Where a run was entered from.</summary>
public enum BattleSource { eWorld, eActivity, eChallenge, eMatch }
