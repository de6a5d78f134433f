using System;
using System.Collections.Generic;
using ClientNet.Common.Base;
using Jix.Util;
using TableTool;

/// <summary>Builds the rooms of a battle: goods, monsters, events and what lies behind the doors.</summary>
public sealed partial class MapCreator : SpawningRoom
{
    /// <summary>What room to build.</summary>
    public sealed class Transfer
    {
        public RoomControlBase roomctrl;
        public RoomGenerateBase.Room? room;
        public int stageid, roomid, week_id, resourcesid, tmxid;
        /// <summary>Goods and monsters come a little later, into a standing room.</summary>
        public bool delay;
        public bool isuseKey, isInitMap;
        /// <summary>The picture may be the other way round.</summary>
        public bool canMirror;
        public RoomGenerateBase.RoomType roomtype;

        public override string ToString() =>
            $"RoomID:{roomid}, Res:{resourcesid}, TmxID:{tmxid}, Delay:{delay}, RoomType:{roomtype}";
    }

    const int BossMap = 13001;
    const float DelayTime = 0.9f;

    /// <summary>The request that the current room was built from.</summary>
    public Transfer? mTransfer { get; private set; }
    public int RoomID => mTransfer?.roomid ?? 0;
    public int StagetID => mTransfer?.stageid ?? -1;
    int week_id => mTransfer?.week_id ?? 0;
    int MapID => mTransfer?.tmxid ?? 0;

    public bool isRanMonster;
    bool isSpecial;
    RoomGenerateBase.RoomType mRoomType;
    Level_main? level_main;
    /// <summary>Monsters made from cells and spawns in this room; it never falls.</summary>
    int entityCount;
    readonly List<GameObject> mGoodsList = new();
    readonly SequencePool mSequencePool = new();
    GameObject? mRanEffect1;

    /// <summary>The hero has pressed the floor button of this room.</summary>
    public Action? Event_Button1101;

    static BattleModuleData Run => GameLogic.Hold.BattleData;

    // ---- one room

    public void CreateMap(Transfer t)
    {
        GameLogic.nRandom.setSeed(Here.drawn.Once("seed", () => (int)TimeAPI.GetTime()));
        mSequencePool.Clear();      // what the last room still had to come must not come here
        Reset();
        mTransfer = t;
        mGoodsList.Clear();
        CreateMonsterCallBack.Clear();
        Event_Button1101 = null;
        entityCount = ranEliteID = 0;
        isSpecial = CheckSpecialRoom();
        level_main = GetLevelData(t.stageid, t.roomid);
        mRoomType = t.roomtype == RoomGenerateBase.RoomType.eInvalid ? CheckRoomType(t.stageid, t.roomid) : t.roomtype;
        width = RoomGenerateBase.Room.GetRoomWidth(MapID);
        height = RoomGenerateBase.Room.GetRoomHeight(MapID);
        isRanMonster = !isSpecial && !Here.won && Run.IsRanMonster(week_id, t.stageid, t.roomid);
        if (isRanMonster) readRanMonsterData();
        else Tables.Level_monsterMain.ClearCurrentList();
        Mvc.Send(BATTLE_ROOM_TYPE, mRoomType);
        CombineOffset = Tables.Room_room.GetBeanById(t.resourcesid)?.GoodsOffset is { Length: > 1 } offset
            ? new(offset[0], offset[1]) : new((1 - width) / 2f, (height - 1) / 2f);
        Debug.Log(Utils.FormatString("stageid:{0},roomid:{1},mapid:{2},width:{3},height:{4},isRanMonster:{5},roomType:{6}",
            StagetID, RoomID, MapID, width, height, isRanMonster, mRoomType));
        if (level_main != null) ReportStart(t, level_main);
        Debug.Log(Utils.FormatString("IsWaveRoom:{0},IsTimeRoom:{1}", IsWaveRoom(), IsTimeRoom()));
        if (IsWaveRoom()) Debug.Log(Utils.FormatString("MaxWave:{0}", GetWaveNum()));
        readTile();
        if (t.delay)
        {
            foreach (var cell in GetCreatePositionList()) GameLogic.PlayEffect(ConstString.Effect.DefenceWave, GetWorldPosition(cell));
            mSequencePool.Get().Wait(DelayTime).Call(CreateAllGoods);
        }
        else CreateAllGoods();
    }

    void ReportStart(Transfer t, Level_main row)
    {
        SoundManager.PlayBackgroundMusic(SoundManager.BackgroundMusicType.eBattle);
        LocalSave.Instance.Game_StartGame(t.isuseKey, row.ID, lastRoomID >= 1 ? lastRoomID : RoomID, Run.Kind is RunKind.Feat ? Run.ActiveID : StagetID, Run.IsHeroMode(),
            mRoomConfigID, Tables.RoomConfig.GetChildKey(mRoomConfigID, mRoomChildID), 0);
    }

    /// <summary>The battle is over.</summary>
    public void Deinit()
    {
        mSequencePool.Clear();
        waveroom_deinit();
        ClearGoods();
        if (mRanEffect1) mRanEffect1.Destroy();
        Mvc.RemoveProxy(nameof(EventsWizardProxy));
        Mvc.RemoveProxy(nameof(EventSpringProxy));
        Tables.Level_monsterMain.ClearCurrentList();
    }

    /// <summary>The run is over: nobody comes, and nobody walks any more.</summary>
    public void StopMonstrMove()
    {
        mSequencePool.Clear();
        waveroom_killseq();
        send_ui(0, false, false);
        foreach (EntityBase entity in GameLogic.Release.Entity.GetEntities().ToArray())
            if (entity && !entity.IsSelf) entity.StopMove();
    }

    // ---- what kind of room

    Level_main? GetLevelData(int StageID, int ChildID) => Tables.Level_main.GetMapData(week_id, StageID, ChildID);
    public bool HaveTmx(int tmxid) => Tables.Level_map.GetMapList(tmxid) is { Count: > 0 };
    public Sound_sound? GetRoomSound() => level_main == null ? null : Tables.Sound_sound.GetBeanById(level_main.MusicSoundID);

    /// <summary>Nothing stands in the first room of a run, nor in those that only hold an event.</summary>
    public bool CheckSpecialRoom() => IsQuiet(mRoomChildID);
    static bool IsQuiet(int child) => Tables.RoomConfig.GetBeanById(child) is null or { Type: 3 or 4 };
    public bool IsSpecialRoom() => isSpecial;

    public RoomGenerateBase.RoomType CheckRoomType(int StageID, int ChildID)
    {
        if (GetLevelData(StageID, ChildID) is not { } row)
        {
            Debug.Log(Utils.FormatString("Level_main data is null ,StageID:{0},ChildID:{1}", StageID, ChildID));
            return RoomGenerateBase.RoomType.eNormal;
        }
        if (row.TraderID == 1 || row.ArtisanRoom == 1 || row.GodRoom == 1 || row.TurntableRoom == 1) return RoomGenerateBase.RoomType.eEvent;
        if (row.WizardID >= 1)
        {
            WizardChildID = row.WizardChildID;
            return RoomGenerateBase.RoomType.eEvent;
        }
        return row.StartMapID == BossMap || row.EndMapID == BossMap ? RoomGenerateBase.RoomType.eBoss : RoomGenerateBase.RoomType.eNormal;
    }

    /// <summary>Behind the gates stands the chapter's last boss.</summary>
    public bool BossBehind => CheckRoomType(StagetID, RoomID + 1) == RoomGenerateBase.RoomType.eBoss;
    /// <summary>Whether a boss who is not the chapter's last stands behind a gate that leads to this kind of room.</summary>
    public bool HalfBossBehind(int child) => !IsQuiet(child) && !BossBehind
        && !Run.IsRanMonster(week_id, StagetID, RoomID + 1)     // their waves have numbers of their own
        && Run.GetMonsterIds(week_id, StagetID, RoomID + 1) is { } layouts && Array.Exists(layouts, HasBoss);
    static bool HasBoss(int layout) =>
        Tables.Level_monster.GetMapList(layout)?.Exists(row => row.ColumnList.Exists(cell => GetGoodType(cell) == MapGoodType.Boss)) == true;

    // ---- reading the tables

    public void readTile()
    {
        readTileMap();
        if (Here.drawn.Once("wizard", () => Tables.Level_main.WizardRoomID(week_id, StagetID, RoomID)) > 0) CreateWizardDrop(WizardDoor, true, false);
        if (!isRanMonster) readTileMonster();
        // after the monsters: nobody stands beside it
        if (Here.drawn.Once("spring", () => Tables.Level_main.IsSpringRoom(week_id, StagetID, RoomID)) is > 0 and var spring && Tables.RoomConfig.GetBeanById(spring) is { DropGoodID: > 0 } row)
            CreateWizardDrop(row.DropGoodID, true, false);
        if (mTransfer is { canMirror: true } && Here.drawn.Once("mirror", () => Rng.Int(0, 2) == 1 && CanMirror() ? 1 : 0) == 1)
        {
            Mirror(tiledata);
            Mirror(overlaydata);
        }
        initRoomRealRectGoods();
    }

    /// <summary>The other way round a picture is another room. Where the hero comes in must stay free, and some things have a left and a right.</summary>
    bool CanMirror()
    {
        Vector2Int hero = GetRoomXY(GameLogic.Self ? GameLogic.Self.position : Vector3.Zero);
        for (int x = 0; x < width; x++)
            for (int y = 0; y < height; y++)
            {
                int tile = tiledata[x, y], above = overlaydata[x, y];
                bool runs = IsMovingTrap(x, y) || above is >= TrapUpStart and <= TrapRightEnd;
                bool isWide = IsGoods(tile) && GetGoods(tile) is { SizeX: > 1 };
                if (runs || isWide || GetGoodType(Math.Abs(above)) == MapGoodType.Event) return false;
                bool beside = Math.Abs(width - 1 - x - hero.x) <= 2 && Math.Abs(y - hero.y) <= 2;
                if (beside && (tile > 0 || above > 0)) return false;
            }
        return true;
    }

    static void Mirror(int[,] grid)
    {
        for (int x = 0, last = grid.GetLength(0) - 1; x < last; x++, last--)
            for (int y = 0; y < grid.GetLength(1); y++) (grid[x, y], grid[last, y]) = (grid[last, y], grid[x, y]);
    }

    public void readTileMap()
    {
        tiledata = new int[width, height];
        overlaydata = new int[width, height];
        if (isSpecial) return;
        List<Level_map>? rows = Tables.Level_map.GetMapList(MapID);
        ReadRows(rows?.Count ?? 0, y => rows![y].ColumnList, "map", (x, y, id) => (GetGoods(id)?.MustExist == 1 ? overlaydata : tiledata)[x, y] = id);
    }

    public void readTileMonster()
    {
        if (Run.GetMonsterIds(week_id, StagetID, RoomID) is not { Length: > 0 } ids || isSpecial) return;
        int layout = Here.drawn.Once("monsters", () => ids[Rng.Int(0, ids.Length)]);
        Debug.Log(Utils.FormatString("MonsterMapId:{0}", layout));
        if (Tables.Level_monster.GetMapList(layout) is { } rows)
            ReadRows(rows.Count, y => rows[y].ColumnList, "monster map", (x, y, id) => { if (id is not (0 or -1)) tiledata[x, y] = id; });
    }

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

    void ReadRows(int count, Func<int, List<int>> cells, string name, Action<int, int, int> put)
    {
        if (count < height) Debug.LogWarning(Utils.FormatString(name + " row:{0} not match height:{1}", count, height));
        for (int y = 0; y < Math.Min(count, height); y++)
        {
            List<int> row = cells(y);
            if (row.Count < width) Debug.LogWarning(Utils.FormatString(name + " col:{0} not match width:{1}", row.Count, width));
            for (int x = 0; x < Math.Min(row.Count, width); x++) put(x, y, row[x]);
        }
    }

    // ---- filling the room

    public void CreateAllGoods()
    {
        if (!isSpecial)
            for (int x = 0; x < width; x++)
                for (int y = 0; y < height; y++)
                {
                    if (tiledata[x, y] > 0) CreateOneGoods(tiledata[x, y], x, y, false);
                    if (overlaydata[x, y] > 0 && !IsMovingTrap(x, y)) CreateOneGoods(overlaydata[x, y], x, y, false);
                }
        DealTrap();
        DealWater();
        if (mTransfer is { delay: true }) FreeHero();
        if (!IsTimeRoom())
        {
            CreateRanMonster();
            return;
        }
        mRanEffect1 = GameLogic.PlayUIEffect(10008061, GameNode.BattleWindow, null);
        mSequencePool.Get().Wait(5.2f).Call(() =>
        {
            CreateRanMonster();
            if (mRanEffect1) mRanEffect1.Destroy();
        });
    }

    /// <summary>What comes into a standing room may come down where the hero is.</summary>
    void FreeHero()
    {
        if (!GameLogic.Self || GetRoomXY(GameLogic.Self.position) is var cell && IsEmpty(cell)) return;
        GameLogic.Self.SetPosition(GetWorldPosition(GetNearestEmpty(cell)));
    }

    public override void CreateOneGoods(int GoodsID, int x, int y, bool isWorld)
    {
        // each wave draws the room anew, but a tower stays
        if (GetGoodType(GoodsID) == MapGoodType.Tower && GameLogic.Release.Entity.HasTower(GetWorldPosition(x, y))) return;
        if (IsMonster(GoodsID))
        {
            if (Here.won) return;
            entityCount++;
            CreateCell(GoodsID, x, y, isWorld, IsShield(GoodsID));
        }
        else CreateGoodNotTrap(GoodsID, x, y);
    }

    void CreateCell(int GoodsID, int x, int y, bool isWorld, bool shield)
    {
        Vector3 place = isWorld ? new(x, 0, y) : GetWorldPosition(x, y);
        int id = GetNewID(GoodsID);
        CreateEntityOneWorld(new() { entityid = id, m_bElite = heromode_is_elite(id), bShield = shield, x = place.X, y = place.Z, v = new(x, y) }, null);
    }

    /// <summary>The cells that hold monsters, column by column.</summary>
    public List<Vector2Int> GetCreatePositionList()
    {
        var cells = new List<Vector2Int>();
        for (int x = 0; x < width; x++)
            for (int y = 0; y < height; y++)
                if (IsMonster(tiledata[x, y])) cells.Add(new(x, y));
        return cells;
    }

    public void ClearGoods()
    {
        for (int i = mGoodsList.Count - 1; i >= 0; i--)
            if (mGoodsList[i]) mGoodsList[i].Destroy();
        mGoodsList.Clear();
    }
}
