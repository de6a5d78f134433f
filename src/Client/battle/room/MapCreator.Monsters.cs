using System;
using System.Collections.Generic;
using System.Linq;
using Jix.Util;
using TableTool;

// Rooms that send monsters in: refilled ones, rooms of waves, and rooms against time.
public sealed partial class MapCreator
{
    const float BirthTime = 0.5f;

    public bool isRanMonster;
    Level_monsterMain? ranMonsterData;
    bool isFirstCreate = true, isTimeOver;
    int delayCount, bornCount, waveroom_currentwave;
    bool waveroom_currentwave_createend;
    readonly BattleLevelWaveData mWaveData = new();

    /// <summary>Monsters whose birth has begun. While one is to come, the room is not won.</summary>
    public int BornCount => isTimeOver ? 0 : bornCount;

    void ResetMonsters()
    {
        isRanMonster = isTimeOver = false;
        isFirstCreate = true;
        ranMonsterData = null;
        delayCount = bornCount = entityCount = ranEliteID = mWaveData.toCome = 0;
    }

    int Wave => ranMonsterData?.Wave ?? -1;
    static bool IsWaves(Level_monsterMain? row) => row is { Wave: > 0 };
    static bool IsTimed(Level_monsterMain? row) => row is { Wave: < 1, SurvialTime: > 0 };
    public bool IsWaveRoom() => IsWaves(ranMonsterData);
    public bool IsTimeRoom() => IsTimed(ranMonsterData);
    public int get_max_wave() => Wave;
    public int GetWaveNum() => ranMonsterData?.Wave ?? 0;
    public bool IsTimeOver() => isTimeOver;

    // ---- which row

    /// <summary>Takes the room's row. A run has at most one room of waves and one against time, as long as there are others.</summary>
    public void readRanMonsterData()
    {
        if (ranMonsterData != null) return;
        ranMonsterData = Tables.Level_monsterMain.GetMonsterData(Here.drawn.Once("monsters", DrawRow));
        if (ranMonsterData == null)
        {
            SdkManager.Bugly_Report("MapCreator_Init",
                Utils.FormatString("readRanMonsterData [{0}] mode:{1} stage:{2} is not found!!!", MapID, Run.GetMode(), StagetID));
            return;
        }
        (Memory.waves, Memory.timed) = (Memory.waves || IsWaveRoom(), Memory.timed || IsTimeRoom());
        Debug.Log(Utils.FormatString("RanMonsterData ID:{0}Count:{1}MaxCount:{2}DelayTime:{3}Wave:{4}SurvialTime:{5}", ranMonsterData.ID,
            ranMonsterData.Count, ranMonsterData.MaxCount, ranMonsterData.DelayTime, ranMonsterData.Wave, ranMonsterData.SurvialTime));
    }

    /// <summary>None comes twice in a run while others are left.</summary>
    int DrawRow()
    {
        var rows = Tables.Level_monsterMain.GetAllBeans().FindAll(row => Run.GetMonsterIds(week_id, StagetID, RoomID)?.Contains(row.ID) == true);
        foreach (Predicate<Level_monsterMain> wanted in new Predicate<Level_monsterMain>[] { row => !(Memory.waves && IsWaves(row) || Memory.timed && IsTimed(row)), row => !Memory.usedrows.Contains(row.ID) })
            if (rows.FindAll(wanted) is { Count: > 0 } left) rows = left;
        if (rows.Count == 0) return 0;
        int drawn = rows[Rng.Int(0, rows.Count)].ID;
        Memory.usedrows.Add(drawn);
        return drawn;
    }

    // ---- spawning

    public void CreateRanMonster()
    {
        if (isSpecial)
        {
            Tables.Level_monsterMain.ClearCurrentList();
            return;
        }
        if (!isFirstCreate || ranMonsterData == null) return;
        isFirstCreate = false;
        delayCount = 0;
        if (IsTimeRoom())
        {
            CreateMonster(ranMonsterData.Count < 1 ? ranMonsterData.MaxCount : ranMonsterData.Count, false);
            CreateTimeMonster();
        }
        else
        {
            CreateMonster(ranMonsterData.Count, true);
            CreateWaveMonster();
            TellToCome();
        }
    }

    /// <summary>All at once around the middle of the room, or one after another around the hero.</summary>
    public void CreateMonster(int count, bool flag)
    {
        if (!isRanMonster || ranMonsterData == null || Tables.Level_monsterMain.GetRanCount() == 0) return;
        for (int i = 0; i < count; i++)
        {
            delayCount++;
            float delay = flag || i == 0 ? 0 : (i + 1) * ranMonsterData.DelayTime;
            mSequencePool.Get().Wait(delay).Call(() => Spawn(flag));
        }
    }

    void Spawn(bool center)
    {
        delayCount--;
        if (isTimeOver) return;
        Vector3 hero = GameLogic.Self ? GameLogic.Self.position : Vector3.Zero;
        List<Vector2Int> cells = GetNearEmptyList(center ? Vector3.Zero : hero, out _, Math.Min(width, height));
        Vector2Int cell = GetRanPos(cells, hero, 6, 0);
        int monster = Tables.Level_monsterMain.GetRanID();
        if (monster == 0) return;
        TellToCome();
        CreateBornEffect(cell);
        DelayCreateMonster(monster, cell.x, cell.y, false);
    }

    /// <summary>Where no clock runs, how many are left tells when it is over.</summary>
    void TellToCome()
    {
        if (IsTimeRoom() || IsWaveRoom()) return;
        mWaveData.toCome = Tables.Level_monsterMain.GetRanCount();
        send_ui(0, false, mWaveData.toCome > 0);
    }

    /// <summary>One of the cells, if possible at least that far from a place.</summary>
    public Vector2Int GetRanPos(List<Vector2Int> cells, Vector3 position, float minradius, int count)
    {
        Vector2Int cell = default;
        for (int draws = cells.Count == 0 ? 0 : cells.Count + 1 - count; draws > 0; draws--)
        {
            cell = cells[Rng.Int(0, cells.Count)];
            if (Vector3.Distance(GetWorldPosition(cell), position) >= minradius) break;
        }
        return cell;
    }

    public void DelayCreateMonster(int GoodsID, int x, int y, bool isWorld)
    {
        bornCount++;
        mSequencePool.Get().Wait(BirthTime).Call(() =>
        {
            bornCount--;
            if (!isTimeOver) CreateOneGoods(GoodsID, x, y, isWorld);
        });
    }
    public void CreateBornEffect(Vector2Int cell) => GameLogic.PlayEffect(ConstString.Effect.CallID, GetWorldPosition(cell));

    /// <summary>A monster has died: the next ones come.</summary>
    public void TryAutoCreateMonster()
    {
        if (isSpecial || !isRanMonster || ranMonsterData == null) return;
        if (IsTimeRoom() && Tables.Level_monsterMain.GetRanCount() == 0) send_ui(ranMonsterData.SurvialTime, true, false);
        // without at least one at a time, leftover monsters would keep the doors shut
        CreateMonster(Math.Max(ranMonsterData.MaxCount, 1) - GameLogic.Release.Entity.GetActiveEntityCount() - delayCount - BornCount, false);
    }

    // ---- waves

    public const int WaveSound = 5000052;

    public void CreateWaveMonster()
    {
        if (isSpecial || ranMonsterData == null || !IsWaveRoom()) return;
        float time = ranMonsterData.SurvialTime;
        if (++waveroom_currentwave > Wave)
        {
            send_ui(time, false, false);
            waveroom_currentwave_createend = true;
            return;
        }
        Debug.Log(Utils.FormatString("Wave:{0},Time:{1}", waveroom_currentwave, time));
        send_ui(time, false, true);
        mSequencePool.Get().Wait(time).Call(() =>
        {
            Tables.Level_monsterMain.RemovePrevWave();
            SoundManager.PlayUI(WaveSound);
            CreateMonster(ranMonsterData.Count, false);
            if (Wave >= waveroom_currentwave) CreateWaveMonster();
        });
    }

    public void waveroom_init()
    {
        waveroom_currentwave = 1;
        waveroom_currentwave_createend = false;
    }
    public void waveroom_deinit()
    {
        waveroom_currentwave_createend = false;
        waveroom_killseq();
    }
    public void waveroom_killseq() => waveroom_pool.Clear();
    public void waveroom_currentwave_clear()
    {
        if (Wave >= waveroom_currentwave && waveroom_currentwave_createend) waveroom_killseq();
    }
    public bool waveroom_is_clear() => waveroom_currentwave_createend && waveroom_currentwave >= Wave;

    // ---- against time

    public void CreateTimeMonster()
    {
        if (isSpecial || ranMonsterData == null) return;
        float time = ranMonsterData.SurvialTime;
        isTimeOver = false;
        Debug.Log(Utils.FormatString("TimeMonster:{0}", time));
        send_ui(time, true, true);
        mSequencePool.Get().Wait(time).Call(TimeOver);
    }

    void TimeOver()
    {
        if (!IsTimeRoom()) return;
        isTimeOver = true;
        Tables.Level_monsterMain.ClearCurrentList();
        bool alone = GameLogic.Release.Entity.GetActiveEntityCount() == 0;
        GameLogic.Release.Entity.KillAllMonster();
        Debug.Log("TimeOver!");
        if (!alone || GameLogic.Release.Mode.RoomGenerate is not { } rooms) return;
        // nobody is left whose death would open the doors
        rooms.CheckOpenDoor();
        rooms.OnCreateEventOnCall?.Invoke();
    }

    public void send_ui(float time, bool isTimeMode, bool showui)
    {
        (mWaveData.maxwave, mWaveData.currentwave, mWaveData.lasttime) = (Wave, waveroom_currentwave - 1, time);     // that which is fought, not the next
        (mWaveData.isTimeMode, mWaveData.showui) = (isTimeMode, showui);
        Mvc.Send(BattleUI_level_wave_update, mWaveData);
    }

    /// <summary>The run is over: nobody comes, and nobody walks any more.</summary>
    public void StopMonstrMove()
    {
        mSequencePool.Clear();
        delayCount = bornCount = 0;
        send_ui(0, false, false);
        foreach (EntityBase entity in GameLogic.Release.Entity.GetEntities().ToArray())
            if (entity && !entity.IsSelf) entity.StopMove();
    }

    // ---- the elite of hero mode

    const int NeverElite = 3052;
    int ranEliteID;

    public bool GetCanEliteSkill() => Run.IsHeroMode() && Here.drawn.Once("elites", () => Rng.Int(0, 100)) < 60;

    /// <summary>The rarest monster of the room.</summary>
    public int GeEliteId()
    {
        if (ranEliteID != 0 || !GetCanEliteSkill()) return ranEliteID;
        int rarest = int.MaxValue;
        foreach (var (monster, count) in ranMonsterData?.mDic ?? Drawn())
        {
            int id = GetNewID(monster);
            if (id != NeverElite && count < rarest) (ranEliteID, rarest) = (id, count);
        }
        Debug.Log(Utils.FormatString("ranEliteID:{0}", ranEliteID));
        return ranEliteID;
    }

    /// <summary>Whom the room's picture holds, and how many.</summary>
    Dictionary<int, int> Drawn() => GetCreatePositionList().ConvertAll(cell => tiledata[cell.x, cell.y])
        .FindAll(id => GetGoodType(id) == MapGoodType.Soldier).GroupBy(id => id).ToDictionary(kind => kind.Key, kind => kind.Count());

    public bool heromode_is_elite(int entityid) => entityid != NeverElite && Run.IsHeroMode() && entityid == GeEliteId();
    public bool heromode_can_add(int entityid) => entityid != NeverElite;
    public static bool IsShield(int GoodsID) => GoodsID > Shielded;
}

/// <summary>What the display of waves shows. One record is sent again and again.</summary>
public sealed class BattleLevelWaveData
{
    public int maxwave, currentwave;
    /// <summary>Above 0 in rooms that are refilled until nobody is left.</summary>
    public int toCome;
    public float lasttime;
    public bool showui, isTimeMode;
}
