using System.Collections.Generic;
using ClientLogic.Common.ConfigBase;

namespace TableTool;

#nullable disable

/// <summary>One line of a room's picture: what its cells hold.</summary>
public abstract class RoomLine : LocalBean
{
    internal abstract int Picture { get; }
    internal abstract List<int> Cells { get; }

    /// <summary>The cell of a column counted from 1; 0 outside the line.</summary>
    public int GetColumn(int colid) => colid >= 1 && colid <= Cells?.Count ? Cells[colid - 1] : 0;
}

/// <summary>Of a map: the goods.</summary>
[Table("LevelMap")]
public class Level_map : RoomLine
{
    public int ID, MapID, Row;
    [Column("Column", From = 1, To = 43)] public List<int> ColumnList;
    internal override int Picture => MapID;
    internal override List<int> Cells => ColumnList;
}

/// <summary>Of a monster layout: who stands there when the room opens.</summary>
[Table("LevelMonster")]
public class Level_monster : RoomLine
{
    public int ID, MonsterID, Row;
    [Column("Column", From = 1, To = 43)] public List<int> ColumnList;
    internal override int Picture => MonsterID;
    internal override List<int> Cells => ColumnList;
}

/// <summary>Monsters that a room sends in over time or in waves.</summary>
[Table("LevelMonsterMain")]
public class Level_monsterMain : LocalBean
{
    public int ID, Count, MaxCount;
    [Column("Time")] public int DelayTime;
    public int Wave, SurvialTime;
    [Column] int N1, N2, N3, N4;
    [Column(Of = typeof(Character_Char))] int M1, M2, M3, M4;

    /// <summary>Monster id to how many of it.</summary>
    public Dictionary<int, int> mDic { get; } = new();
    public List<int> mList { get; } = new();

    public override void OnRead()
    {
        foreach (var (count, monster) in new[] { (N1, M1), (N2, M2), (N3, M3), (N4, M4) })
            if (count != -1 && monster != -1) mDic.TryAdd(monster, count);
        SetMonsterData();
    }

    public List<int> SetMonsterData()
    {
        mList.Clear();
        foreach (var (monster, count) in mDic)
            for (int i = 0; i < count; i++) mList.Add(monster);
        return mList;
    }
}

/// <summary>How strong a room's monsters and traps are, in percent, one entry for each week.</summary>
public class Monster_Difficulty : LocalBean
{
    public int RoomID;
    public DBCKeyValue[] Attack, HPMax, TrapHit, Attack2, HPMax2, TrapHit2;
}

public abstract class RoomLineModel<T> : LocalModel<T, int> where T : RoomLine, new()
{
    readonly Dictionary<int, List<T>> LevelMainList = new();

    public void Init()
    {
        LevelMainList.Clear();
        foreach (var row in GetAllBeans())
        {
            if (!LevelMainList.TryGetValue(row.Picture, out var lines)) LevelMainList[row.Picture] = lines = new();
            lines.Add(row);
        }
    }

    protected override void Forget() => Init();

    /// <summary>The lines of a picture from top to bottom, nothing when there is no such picture.</summary>
    public List<T> GetMapList(int id)
    {
        if (LevelMainList.Count == 0) Init();
        return LevelMainList.GetValueOrDefault(id);
    }
}

public class Level_mapModel : RoomLineModel<Level_map> { }
public class Level_monsterModel : RoomLineModel<Level_monster> { }

/// <summary>Deals out the monsters still to come in the current room, wave by wave.</summary>
public class Level_monsterMainModel : LocalModel<Level_monsterMain, int>
{
    readonly List<List<int>> mCurrentList = new();

    public Level_monsterMain GetMonsterData(int mid)
    {
        var row = GetAllBeans().Find(r => r.ID == mid);
        if (row != null) UpdateMonsterList(row);
        return row;
    }

    public void UpdateMonsterList(Level_monsterMain data)
    {
        mCurrentList.Clear();
        AddMonster(data);
        for (int wave = 2; wave <= data.Wave; wave++) AddMonster(data);
    }

    public void AddMonster(Level_monsterMain data)
    {
        var wave = new List<int>(data.mList);
        int more = 0;
        if (data.SurvialTime < 1 && GameLogic.Self)
            more = (int)((float)GameLogic.Self.m_EntityData.attribute.EnemyNumPercent.Value * data.mList.Count);
        for (int i = 0; i < more; i++) wave.Add(data.mList[GameLogic.Random(0, data.mList.Count)]);
        mCurrentList.Add(wave);
    }

    public int GetRanCount()
    {
        int count = 0;
        foreach (var wave in mCurrentList) count += wave.Count;
        return count;
    }

    /// <summary>Takes one monster of the current wave, 0 when none is left.</summary>
    public int GetRanID()
    {
        if (mCurrentList.Count == 0 || mCurrentList[0].Count == 0) return 0;
        int at = Rng.Int(0, mCurrentList[0].Count), monster = mCurrentList[0][at];
        mCurrentList[0].RemoveAt(at);
        return monster;
    }

    public void RemovePrevWave() { if (mCurrentList.Count > 0) mCurrentList.RemoveAt(0); }
    public void ClearCurrentList() => mCurrentList.Clear();
}

public class Monster_DifficultyModel : LocalModel<Monster_Difficulty, int> { }
