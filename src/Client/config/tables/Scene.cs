using System.Collections.Generic;

namespace TableTool;

#nullable disable

/// <summary>One room of a stage, or one of its alternatives: maps, monsters, doors and special rooms.</summary>
[Table("Scene")]
public class Level_main : LocalBean
{
    public int ID, StageID, ChildID, RanID;
    [Column(Unread = true)] public int ItemDropID, ItemDropID1;
    public int GoldRoom, DropID, WizardID, WizardChildID, TraderID, ArtisanRoom, GodRoom, TurntableRoom, SpringRoom, WayNum,
        StartMapID, EndMapID, StartMonsterID, EndMonsterID, RanStartID, RanEndID;
    [Column(Of = typeof(RoomConfig))] public int GoldRoomID, SkillRoomID, WizardRoomID, TraderRoomID, ArtisanRoomID, GodRoomID,
        TurntableRoomID, SpringRoomID;
    [Column(Unread = true)] public int WaveNum, RepTimeLimit;
    public int MusicSoundID;
}

/// <summary>Draws each room's row once a run and remembers it. The week numbers of the lookups have no effect.</summary>
public class Level_mainModel : LocalModel<Level_main, int>
{
    readonly Dictionary<int, List<Level_main>> LevelMainList = new();
    /// <summary>Rows not yet drawn, by random group.</summary>
    readonly Dictionary<string, List<Level_main>> RanMainMapList = new();
    /// <summary>The row drawn for each room of this run.</summary>
    readonly Dictionary<(int Stage, int Room), Level_main> RanMainList = new();

    protected override void Forget()
    {
        LevelMainList.Clear();
        RanMainMapList.Clear();
        RanMainList.Clear();
    }

    public void Init()
    {
        LevelMainList.Clear();
        foreach (var row in GetAllBeans())
        {
            if (!LevelMainList.TryGetValue(row.StageID, out var rows)) LevelMainList[row.StageID] = rows = new();
            if (row.StageID != -1) rows.Add(row);
        }
    }

    public List<Level_main> GetMapList(int week, int StageID)
    {
        if (LevelMainList.Count == 0) Init();
        return LevelMainList.GetValueOrDefault(StageID);
    }

    public Level_main GetMapChildData(int week, int StageID, int room) => GetMapList(week, StageID)?.Find(r => r.ChildID == room);

    /// <summary>The row of a room in the current run, nothing for a room that no row describes.</summary>
    public Level_main GetMapData(int week, int StageID, int room)
    {
        if (RanMainList.TryGetValue((StageID, room), out var row)) return row;
        string key = $"{StageID}_{room}";
        row = Entered.TryGetValue(key, out int known) ? GetBeanById(known) : GetMapRanData(week, StageID, room);
        if (row == null) return null;
        RanMainList[(StageID, room)] = row;
        Entered[key] = row.ID;
        return row;
    }

    public int GetMapWaveNum(int week, int StageID, int room) => System.Math.Max(0, GetMapData(week, StageID, room)?.WaveNum ?? 0);
    public int GetMapWayNum(int week, int StageID, int room) => GetMapData(week, StageID, room)?.WayNum ?? 0;

    /// <summary>What stands behind a door into the room.</summary>
    public int GetRoomConfigID(int week, int StageID, int room, int door)
    {
        var data = GetMapData(week, StageID, room);
        if (data == null) return -1;
        if (door == 0)
        {
            if (data.TraderID == 1) return data.TraderRoomID;
            if (data.ArtisanRoom == 1) return data.ArtisanRoomID;
            if (data.GodRoom == 1) return data.GodRoomID;
            if (data.TurntableRoom == 1) return data.TurntableRoomID;
        }
        return GameLogic.Hold.BattleData.Pays && RunLuck.GoldDoor(RunLuck.Seed, room, data.GoldRoom) == door ? data.GoldRoomID : data.SkillRoomID;
    }

    public bool IsSignRoom(int week, int StageID, int room) =>
        GetMapData(week, StageID, room) is { } d && (d.TraderID == 1 || d.ArtisanRoom == 1 || d.GodRoom == 1 || d.TurntableRoom == 1);

    /// <summary>The wizard's id when he shows in the room, else -1.</summary>
    public int WizardRoomID(int week, int StageID, int room)
    {
        var data = GetMapData(week, StageID, room);
        if (data == null || data.WizardChildID < 1) return -1;
        int result = -1;
        var hero = GameLogic.Self;
        if (hero && (int)hero.m_EntityData.attribute.WizardShowNum.Value >= 1)
        {
            result = data.WizardRoomID;
            hero.RemoveSkill(1003003);
        }
        int draw = GameLogic.Random(0, 100);
        return data.WizardID >= 1 && draw <= data.WizardID ? data.WizardRoomID : result;
    }

    /// <summary>The spring's room configuration when it shows in the room, else -1.</summary>
    public int IsSpringRoom(int week, int StageID, int room)
    {
        var data = GetMapData(week, StageID, room);
        if (data == null || data.SpringRoomID < 1) return -1;
        int draw = GameLogic.Random(0, 100);
        return data.SpringRoom >= 1 && draw <= data.SpringRoom ? data.SpringRoomID : -1;
    }

    /// <summary>Another run begins, with draws of its own.</summary>
    public void ClearRanList()
    {
        RanMainList.Clear();
        RanMainMapList.Clear();
    }

    static Dictionary<string, int> Entered => GameLogic.Hold.BattleData.Memory.mEnterSceneIds;

    Level_main GetMapRanData(int week, int StageID, int room)
    {
        string key = GetRanID(week, StageID, room).ToString();
        if (!RanMainMapList.TryGetValue(key, out var rows)) RanMainMapList[key] = rows = GetRanList(week, StageID, room);
        if (rows.Count == 0)
        {
            if (StageID >= 0) Debug.LogWarning($"ran map list is null,StageID:{StageID},mapID:{room}");
            RanMainMapList.Remove(key);
            return null;
        }
        // one of two pictures has the trader in it: he may surprise
        if (rows.Find(r => r.TraderID == 1) is { } trader && rows.Find(r => r.TraderID != 1) is { } plain)
            return LocalModelManager.Instance.Shop_MysticShop.RandomShop(StageID, room, RoomGenerateBase.RoomType.eNormal) ? trader : plain;
        var others = rows.FindAll(r => !GameLogic.Hold.BattleData.Memory.before.Contains(r.ID));
        var row = others.Count > 0 ? others[Rng.Int(0, others.Count)] : rows[Rng.Int(0, rows.Count)];
        if (rows.Count >= 2) rows.Remove(row);
        return row;
    }

    int GetRanID(int week, int StageID, int room) => GetMapChildData(week, StageID, room)?.RanID ?? 0;

    List<Level_main> GetRanList(int week, int StageID, int room)
    {
        int group = GetRanID(week, StageID, room);
        var all = GetMapList(week, StageID)?.FindAll(r => r.RanID == group) ?? new();
        if (all.Count < 2) return all;
        var free = all.FindAll(r => !Entered.ContainsValue(r.ID));
        return free.Count > 0 ? free : [all[^1]];
    }
}
