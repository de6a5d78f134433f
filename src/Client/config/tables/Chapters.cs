using System.Collections.Generic;
using System.Globalization;
using ClientLogic.Common.ConfigBase;

namespace TableTool;

#nullable disable

/// <summary>A chapter's room: what its monsters and traps gain. One table a chapter, one row a room, in order.</summary>
public abstract class ChapterRoom : LocalBean
{
    public string RoomID;
    [Column(Absent = "", Unread = true)] public string Notes;
    public string[] Attributes, MapAttributes;
    public long StandardDefence;
    [Column(Unread = true)] public string[] RoomIDs, RoomIDs1;
}

public class Stage_Level_chapter0 : ChapterRoom { }
public class Stage_Level_chapter1 : ChapterRoom { }
public class Stage_Level_chapter2 : ChapterRoom { }
public class Stage_Level_chapter3 : ChapterRoom { }
public class Stage_Level_chapter4 : ChapterRoom { }
public class Stage_Level_chapter5 : ChapterRoom { }
public class Stage_Level_chapter6 : ChapterRoom { }
public class Stage_Level_chapter7 : ChapterRoom { }
public class Stage_Level_chapter8 : ChapterRoom { }
public class Stage_Level_chapter9 : ChapterRoom { }
public class Stage_Level_chapter10 : ChapterRoom { }
public class Stage_Level_chapter11 : ChapterRoom { }
public class Stage_Level_chapter12 : ChapterRoom { }
public class Stage_Level_chapter13 : ChapterRoom { }

public abstract class ChapterRoomModel<T> : LocalModel<T, string> where T : ChapterRoom, new()
{
    protected override void Forget() => LocalModelManager.Instance.Stage_Level_chapter1.InitAnew();
}

public class Stage_Level_chapter0Model : ChapterRoomModel<Stage_Level_chapter0> { }
public class Stage_Level_chapter2Model : ChapterRoomModel<Stage_Level_chapter2> { }
public class Stage_Level_chapter3Model : ChapterRoomModel<Stage_Level_chapter3> { }
public class Stage_Level_chapter4Model : ChapterRoomModel<Stage_Level_chapter4> { }
public class Stage_Level_chapter5Model : ChapterRoomModel<Stage_Level_chapter5> { }
public class Stage_Level_chapter6Model : ChapterRoomModel<Stage_Level_chapter6> { }
public class Stage_Level_chapter7Model : ChapterRoomModel<Stage_Level_chapter7> { }
public class Stage_Level_chapter8Model : ChapterRoomModel<Stage_Level_chapter8> { }
public class Stage_Level_chapter9Model : ChapterRoomModel<Stage_Level_chapter9> { }
public class Stage_Level_chapter10Model : ChapterRoomModel<Stage_Level_chapter10> { }
public class Stage_Level_chapter11Model : ChapterRoomModel<Stage_Level_chapter11> { }
public class Stage_Level_chapter12Model : ChapterRoomModel<Stage_Level_chapter12> { }
public class Stage_Level_chapter13Model : ChapterRoomModel<Stage_Level_chapter13> { }

/// <summary>A chapter that may be younger than the program.</summary>
sealed class LaterChapterModel(int chapter) : ChapterRoomModel<Stage_Level_chapter13>
{
    public override string Filename => Of(chapter);
    public static string Of(int chapter) => "Stage_Level_chapter" + chapter;
}

/// <summary>The rooms of chapter 1, and those of all chapters as strong as the player's week makes them.</summary>
public class Stage_Level_chapter1Model : ChapterRoomModel<Stage_Level_chapter1>
{
    readonly List<Stage_LevelData> list = new();
    bool IsElite;
    int WeekID = -1;

    /// <summary>One chapter. Levels count from 1; entry 0 stands for the start room.</summary>
    public class Stage_LevelData(int stage, int count)
    {
        public int Stage => stage;
        public int Count => count;
        public List<Stage_LevelDataOne> mList { get; } = [new() { RoomID = "101001" }];

        public string GetRoomID(int level) => level >= 0 && level <= Count ? mList[level].RoomID : "";
        public string[] GetRoomIds(int level, int count) => mList[level].GetRoomIds(count);
    }

    /// <summary>One room; the second lists hold in hero mode.</summary>
    public class Stage_LevelDataOne
    {
        public string[] Attriutes, MapAttriutes, Attriutes2, MapAttriutes2;
        public long StandardDefence;
        public string RoomID;
        public string[] RoomIds, RoomIds1;
        public string[] GetRoomIds(int count) => count == 0 && RoomIds1?.Length > 0 ? RoomIds1 : RoomIds;
    }

    /// <summary>Builds the chapters for the player's current week, unless they stand already.</summary>
    public void Init(bool is_elite)
    {
        int week = LocalSave.Instance.GetGameRunData()?.GetCurWeeks(is_elite) ?? 0;
        if (is_elite == IsElite && week == WeekID) return;
        (WeekID, IsElite) = (week, is_elite);
        list.Clear();
        var all = LocalModelManager.Instance;
        Add(all.Stage_Level_chapter0.GetAllBeans());
        Add(all.Stage_Level_chapter1.GetAllBeans());
        Add(all.Stage_Level_chapter2.GetAllBeans());
        Add(all.Stage_Level_chapter3.GetAllBeans());
        Add(all.Stage_Level_chapter4.GetAllBeans());
        Add(all.Stage_Level_chapter5.GetAllBeans());
        Add(all.Stage_Level_chapter6.GetAllBeans());
        Add(all.Stage_Level_chapter7.GetAllBeans());
        Add(all.Stage_Level_chapter8.GetAllBeans());
        Add(all.Stage_Level_chapter9.GetAllBeans());
        Add(all.Stage_Level_chapter10.GetAllBeans());
        Add(all.Stage_Level_chapter11.GetAllBeans());
        Add(all.Stage_Level_chapter12.GetAllBeans());
        for (int later = 13; ClientLogic.LogicClientConfig.Instance.GetTable(LaterChapterModel.Of(later)) is { Count: > 0 }; later++) Add(new LaterChapterModel(later).GetAllBeans());
    }

    /// <summary>The same, after the rows of any chapter have changed.</summary>
    internal void InitAnew()
    {
        if (list.Count == 0) return;
        WeekID = -1;
        Init(IsElite);
    }

    void Add<T>(List<T> rooms) where T : ChapterRoom
    {
        var chapter = new Stage_LevelData(list.Count, rooms.Count);
        foreach (var room in rooms)
        {
            room.RoomIDs = System.Array.ConvertAll(room.RoomIDs ?? [], id => id.Replace("\n", "").Replace(" ", ""));
            chapter.mList.Add(new Stage_LevelDataOne
            {
                Attriutes = GetAddAttributes(room.RoomID, room.Attributes),
                MapAttriutes = GetMapAttributes(room.RoomID, room.MapAttributes),
                Attriutes2 = GetAddAttributes2(room.RoomID, room.Attributes),
                MapAttriutes2 = GetMapAttributes2(room.RoomID, room.MapAttributes),
                StandardDefence = room.StandardDefence,
                RoomID = room.RoomID,
                RoomIds = room.RoomIDs,
                RoomIds1 = room.RoomIDs1 ?? [],
            });
        }
        list.Add(chapter);
    }

    /// <summary>A stage's data, that of stage 0 for an unknown one.</summary>
    public Stage_LevelData GetStageLevel(int stage)
    {
        if (list.Count == 0) Init(false);       // the server, which no week of a player prepares
        return list[stage < 0 || stage >= list.Count ? 0 : stage];
    }

    public string[] GetStageLevel_Attributes(int stage, int level) =>
        Level(stage, level) is { } one ? HeroMode ? one.Attriutes2 : one.Attriutes : [];

    public string[] GetStageLevel_MapAttributes(int stage, int level) =>
        Level(stage, level) is { } one ? HeroMode ? one.MapAttriutes2 : one.MapAttriutes : [];

    public long GetStageLevel_Defence(int stage, int level) => Level(stage, level)?.StandardDefence ?? 100;
    public int GetStageLevel_MaxLevel(int stage) => GetStageLevel(stage).Count;
    public bool IsMaxLevel(int stage, int level) => level >= GetStageLevel_MaxLevel(stage);
    public string[] GetStageLevel_RoomIds(int stage, int level, int count) => GetStageLevel(stage).GetRoomIds(level, count);
    public string GetCurrectStageLevel_RoomID() =>
        GetStageLevel(GameLogic.Hold.BattleData.Level_CurrentStage).GetRoomID(GameLogic.Release.Mode.GetCurrentRoomID());
    public int GetMaxStage() => list.Count - 1;

    static bool HeroMode => GameLogic.Hold.BattleData.IsHeroMode(0);

    Stage_LevelDataOne Level(int stage, int level)
    {
        var chapter = GetStageLevel(stage);
        return level < 1 || level > chapter.Count ? null : chapter.mList[level];
    }

    public string[] GetAddAttributes(string roomID, string[] Attributes) => Adjust(roomID, Attributes, d => d.Attack, d => d.HPMax);
    public string[] GetAddAttributes2(string roomID, string[] Attributes) => Adjust(roomID, Attributes, d => d.Attack2, d => d.HPMax2);
    public string[] GetMapAttributes(string roomID, string[] Attributes) => AdjustMap(roomID, Attributes, d => d.TrapHit, d => d.HPMax);
    public string[] GetMapAttributes2(string roomID, string[] Attributes) => AdjustMap(roomID, Attributes, d => d.TrapHit2, d => d.HPMax2);

    delegate DBCKeyValue[] Percents(Monster_Difficulty difficulty);

    string[] Adjust(string roomID, string[] texts, Percents attack, Percents health)
    {
        if (Difficulty(roomID, attack, health) is not { } a || Difficulty(roomID, health, health) is not { } h) return texts ?? [];
        return [.. Without(texts, "Attack%", "HPMax%", "BodyHit%"), Change("Attack%", a), Change("HPMax%", h), Change("BodyHit%", a)];
    }

    string[] AdjustMap(string roomID, string[] texts, Percents trap, Percents health) =>
        Difficulty(roomID, trap, health) is { } t ? [.. Without(texts, "TrapHit%"), Change("TrapHit%", t)] : texts ?? [];

    /// <summary>The room's percentage in the current week. Where that leaves no life, the room keeps its own growth. How many weeks there are the column Attack says.</summary>
    int? Difficulty(string roomID, Percents column, Percents health)
    {
        if (!int.TryParse(roomID, out int id)) return null;
        var row = LocalModelManager.Instance.Monster_Difficulty.GetBeanById(id);
        if (row == null || WeekID < 0 || !(WeekID < row.Attack?.Length)) return null;
        return This(health) == 0 ? null : This(column);

        int? This(Percents percents) => WeekID < percents(row)?.Length ? percents(row)[WeekID].IntValue : null;
    }

    static List<string> Without(string[] texts, params string[] keys)
    {
        var rest = new List<string>();
        foreach (string text in texts ?? [])
            if (System.Array.IndexOf(keys, text.Split(' ')[0]) < 0) rest.Add(text);
        return rest;
    }

    static string Change(string key, int percent)
    {
        double amount = percent >= 100 ? (percent / 100.0 - 1) * 100 : (1 - percent / 100.0) * 100;
        return $"{key} {(percent >= 100 ? '+' : '-')} {amount.ToString("G15", CultureInfo.InvariantCulture)}";
    }
}
