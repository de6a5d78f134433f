using System;
using System.Collections.Generic;
using Jix.Util;
using TableTool;

/// <summary>Monsters that come into a standing room: as others fall, in waves, or until the time is up.</summary>
public abstract class SpawningRoom : RoomGrid
{
    public const int WaveSound = 5000052;
    const float BirthTime = 0.5f;

    /// <summary>Who comes, and when; none where all stand there from the start.</summary>
    protected Level_monsterMain? ranMonsterData;
    readonly SequencePool waveroom_pool = new();
    /// <summary>Monsters whose turn is still to come, and those whose birth has begun.</summary>
    int delayCount, bornCount;
    int waveroom_currentwave;
    bool isFirstCreate, isTimeOver;

    static Level_monsterMainModel ToCome => LocalModelManager.Instance.Level_monsterMain;

    public abstract void CreateOneGoods(int GoodsID, int x, int y, bool isWorld);

    /// <summary>While a birth has begun, the room is not won.</summary>
    public int BornCount => bornCount;
    public bool IsWaveRoom() => IsWaves(ranMonsterData);
    public bool IsTimeRoom() => IsTimed(ranMonsterData);
    protected static bool IsWaves(Level_monsterMain? row) => row is { Wave: > 0 };
    protected static bool IsTimed(Level_monsterMain? row) => row is { Wave: < 1, SurvialTime: > 0 };
    public int get_max_wave() => ranMonsterData?.Wave ?? -1;
    public int GetWaveNum() => ranMonsterData?.Wave ?? 0;
    public bool IsTimeOver() => isTimeOver;

    /// <summary>For the next room: nobody has come, and nobody is on the way.</summary>
    protected void Reset()
    {
        waveroom_deinit();
        ranMonsterData = null;
        (isFirstCreate, isTimeOver) = (true, false);
    }

    // ---- spawning

    public void CreateRanMonster()
    {
        if (!isFirstCreate || ranMonsterData is not { } row) return;
        isFirstCreate = false;
        if (IsTimeRoom())
        {
            CreateMonster(row.Count < 1 ? row.MaxCount : row.Count, false);
            CreateTimeMonster();
        }
        else
        {
            CreateMonster(row.Count, true);
            CreateWaveMonster();
            TellToCome();
        }
    }

    /// <summary>All at once around the middle of the room, or one after another around the hero.</summary>
    public void CreateMonster(int count, bool flag)
    {
        if (ranMonsterData == null || ToCome.GetRanCount() == 0) return;
        for (int i = 0; i < count; i++)
        {
            delayCount++;
            float delay = flag || i == 0 ? 0 : (i + 1) * ranMonsterData.DelayTime;
            waveroom_pool.Get().Wait(delay).Call(() => Spawn(flag));
        }
    }

    void Spawn(bool center)
    {
        delayCount--;
        Vector3 hero = GameLogic.Self ? GameLogic.Self.position : Vector3.Zero;
        List<Vector2Int> cells = GetNearEmptyList(center ? Vector3.Zero : hero, out _, Math.Min(width, height));
        Vector2Int cell = GetRanPos(cells, hero, 6, 0);
        int monster = ToCome.GetRanID();
        if (monster == 0) return;
        TellToCome();
        CreateBornEffect(cell);
        DelayCreateMonster(monster, cell.x, cell.y, false);
    }

    /// <summary>Where no clock runs, how many are left tells when it is over.</summary>
    void TellToCome() { if (!IsTimeRoom() && !IsWaveRoom()) send_ui(0, false, ToCome.GetRanCount() > 0); }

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
        waveroom_pool.Get().Wait(BirthTime).Call(() =>
        {
            bornCount--;
            CreateOneGoods(GoodsID, x, y, isWorld);
        });
    }
    public void CreateBornEffect(Vector2Int cell) => GameLogic.PlayEffect(ConstString.Effect.CallID, GetWorldPosition(cell));

    /// <summary>A monster has died: the next ones come.</summary>
    public void TryAutoCreateMonster()
    {
        if (ranMonsterData is not { } row) return;
        if (IsTimeRoom() && ToCome.GetRanCount() == 0) send_ui(row.SurvialTime, true, false);
        // without at least one at a time, leftover monsters would keep the doors shut
        CreateMonster(Math.Max(row.MaxCount, 1) - GameLogic.Release.Entity.GetActiveEntityCount() - delayCount - bornCount, false);
    }

    // ---- waves

    public void CreateWaveMonster()
    {
        if (ranMonsterData is not { } row || !IsWaveRoom()) return;
        bool more = ++waveroom_currentwave <= row.Wave;
        send_ui(row.SurvialTime, false, more);
        if (!more) return;
        Debug.Log(Utils.FormatString("Wave:{0},Time:{1}", waveroom_currentwave, row.SurvialTime));
        waveroom_pool.Get().Wait(row.SurvialTime).Call(() =>
        {
            ToCome.RemovePrevWave();
            SoundManager.PlayUI(WaveSound);
            CreateMonster(row.Count, false);
            CreateWaveMonster();
        });
    }

    public void waveroom_init() => waveroom_currentwave = 1;
    public void waveroom_deinit()
    {
        waveroom_init();
        waveroom_killseq();
    }
    /// <summary>Nobody comes any more.</summary>
    public void waveroom_killseq()
    {
        waveroom_pool.Clear();
        delayCount = bornCount = 0;
    }
    public void waveroom_currentwave_clear() { if (waveroom_is_clear()) waveroom_killseq(); }
    /// <summary>Whether the last wave has come.</summary>
    public bool waveroom_is_clear() => IsWaveRoom() && waveroom_currentwave > get_max_wave();

    // ---- against time

    public void CreateTimeMonster()
    {
        if (ranMonsterData is not { } row) return;
        isTimeOver = false;
        Debug.Log(Utils.FormatString("TimeMonster:{0}", row.SurvialTime));
        send_ui(row.SurvialTime, true, true);
        waveroom_pool.Get().Wait(row.SurvialTime).Call(TimeOver);
    }

    void TimeOver()
    {
        isTimeOver = true;
        waveroom_killseq();
        ToCome.ClearCurrentList();
        bool alone = GameLogic.Release.Entity.GetActiveEntityCount() == 0;
        GameLogic.Release.Entity.KillAllMonster();
        Debug.Log("TimeOver!");
        if (!alone || GameLogic.Release.Mode.RoomGenerate is not { } rooms) return;
        // nobody is left whose death would open the doors
        rooms.CheckOpenDoor();
        rooms.OnCreateEventOnCall?.Invoke();
    }

    public void send_ui(float time, bool isTimeMode, bool showui) => Mvc.Send(BattleUI_level_wave_update, new BattleLevelWaveData
    {
        maxwave = get_max_wave(), currentwave = waveroom_currentwave - 1,       // that which is fought, not the next
        toCome = IsTimeRoom() || IsWaveRoom() ? 0 : ToCome.GetRanCount(), lasttime = time, isTimeMode = isTimeMode, showui = showui
    });
}

/// <summary>What the display of waves shows.</summary>
public sealed class BattleLevelWaveData
{
    public int maxwave, currentwave;
    /// <summary>Above 0 in rooms that are refilled until nobody is left.</summary>
    public int toCome;
    public float lasttime;
    public bool showui, isTimeMode;
}
