using System.Collections.Generic;
using System.Linq;
using ClientLogic.Common.ConfigBase;

namespace TableTool;

#nullable disable

/// <summary>What can stand behind a door: a room, or a group of rooms drawn by weight.</summary>
public class RoomConfig : LocalBean
{
    public int ID;
    public string Name;
    [Column("ChildID", Of = typeof(RoomConfig))] DBCKeyValue[] children;
    [Column("Function")] DBCKeyValue[] function;
    [Column(Filled = true)] public int Type;
    public string Icon;
    [Column(Unread = true)] public int DropID;
    public int DropGoodID;

    public int[] ChildID { get; private set; } = [];
    public Dictionary<int, ChildData> ChildKeyDict { get; } = new();
    public Dictionary<int, ChildData> ChildIDDict { get; } = new();
    public bool HaveChance { get; private set; }
    /// <summary>1 god rooms, 2 event rooms, 3 the wizard, 4 the spring.</summary>
    public int roomType { get; private set; } = -1;
    /// <summary>Buildings of which the player must own one.</summary>
    public List<int> buildType { get; private set; } = new();
    /// <summary>It gives what the hero takes home: not in a run that brings nothing.</summary>
    public bool Pays { get; private set; }

    /// <summary>A child; in a group of gods its key is the god's type.</summary>
    public class ChildData
    {
        public int ChildKey, ChildID, Type, ChanceNum;
    }

    public override void OnRead()
    {
        ChildID = System.Array.ConvertAll(children ?? [], e => e.IntValue);
        foreach (var e in children ?? [])
        {
            var child = new ChildData { ChildKey = e.KeyInt, ChildID = e.IntValue, ChanceNum = e.GetArg(0, 0), Type = e.GetArg(1, 0) };
            HaveChance |= e.IntArray?.Length > 0;
            ChildKeyDict.TryAdd(child.ChildKey, child);
            ChildIDDict.TryAdd(child.ChildID, child);
        }
        roomType = function?.FirstOrDefault(e => e.KeyStr == "roomtype")?.IntValue ?? -1;
        buildType = (function ?? []).Where(e => e.KeyStr == "buildtype").Select(e => e.IntValue).ToList();
        Pays = function?.Any(e => e.KeyStr == "pays") == true;
    }
}

/// <summary>The measures of a room size: where its goods start and how far the camera goes.</summary>
public class Room_room : LocalBean
{
    public int RoomID;
    public string Notes;
    [Column(Unread = true)] public int Difficult;
    public float[] GoodsOffset;
    [Column(Unread = true)] public int Shape;
    public float[] CameraRound;
}

public class Room_level : LocalBean
{
    public int LevelID;
    [Column(Unread = true)] public string Notes;
    [Column(Unread = true)] public string[] RoomIDs, RoomIDs1, RoomIDs2, RoomIDs3, RoomIDs4, RoomIDs5;

    public string[] GetList(int layer, int count)
    {
        string[][] lists = [RoomIDs1, RoomIDs2, RoomIDs3, RoomIDs4, RoomIDs5];
        return count < lists.Length && lists[count]?.Length > 0 ? lists[count] : RoomIDs;
    }
}

public class Room_colorstyle : LocalBean
{
    public int ID;
    [Column(Unread = true)] public string Notes;
    public int StyleID;
}

public class Room_soldierup : LocalBean
{
    public int RoomID;
    [Column(Unread = true)] public string Notes;
    [Column(Unread = true)] public string[] Attributes;
}

public class Room_eventangelskill : LocalBean
{
    public int EventID;
    public string Notes;
    [Column(Of = typeof(Skill_skill))] public int GetID;
    public int Weight;
}

public class Room_eventdemontext2skill : LocalBean
{
    public int EventID;
    public string Notes;
    [Column(Of = typeof(Room_eventdemontext2lose))] public int[] Loses;
    [Column(Of = typeof(Skill_skill))] public int GetID;
    public int Weight;
}

/// <summary>A price that the demon asks.</summary>
public class Room_eventdemontext2lose : LocalBean
{
    public int EventID;
    [Column(Unread = true)] public string Notes;
    public string Content1;
    [Column(Unread = true)] public string Content2, Image1;
    [Column(Of = typeof(Goods_food))] public int LoseID;
}

public class Room_eventgameturn : LocalBean
{
    public int EventID;
    public string Notes;
    [Column(Of = typeof(Skill_skill))] public int GetID;
    public int Weight;
}

public class Room_roomModel : LocalModel<Room_room, int> { }
public class Room_levelModel : LocalModel<Room_level, int> { }
public class Room_colorstyleModel : LocalModel<Room_colorstyle, int> { }
public class Room_soldierupModel : LocalModel<Room_soldierup, int> { }
public class Room_eventangelskillModel : LocalModel<Room_eventangelskill, int> { }
public class Room_eventdemontext2skillModel : LocalModel<Room_eventdemontext2skill, int> { }
public class Room_eventdemontext2loseModel : LocalModel<Room_eventdemontext2lose, int> { }
public class Room_eventgameturnModel : LocalModel<Room_eventgameturn, int> { }

public class RoomConfigModel : LocalModel<RoomConfig, int>
{
    public enum Child_Type { God_Type = 1, Function_Type = 2 }

    /// <summary>The key of the child that raises learned skills; offered only while one can rise.</summary>
    const int SkillUp = 8;

    readonly Dictionary<int, int> mGodSkillDict = new();

    protected override void Forget()
    {
        mGodSkillDict.Clear();
        mGodSkillList.Clear();
    }

    public RoomConfig WizardConf => GetAllBeans().FindLast(r => r.roomType == 3);
    public RoomConfig SpringConf => GetAllBeans().FindLast(r => r.roomType == 4);
    /// <summary>The group that the last draw came from.</summary>
    public int NewRoomID { get; private set; }
    public List<int> mSkillGodList { get; private set; } = new();
    public List<int> mGodSkillList { get; } = new();

    /// <summary>Draws what stands behind a door: a room of the group, the id itself when it is no group, -1 when nothing fits.</summary>
    public int GetRandomChildID(int ID, List<int> NowSkillGodList)
    {
        NewRoomID = ID;
        mSkillGodList = NowSkillGodList;
        bool canUp = LocalModelManager.Instance.Skill_skill.CanSkillLevelUp();
        var row = GetBeanById(ID);
        if (row == null || row.ChildIDDict.Count == 0) return ID;
        if (!row.HaveChance)
        {
            var open = RemoveLockID(row.ChildID);
            return open.Count == 0 ? -1 : open[GameLogic.Random(0, open.Count)];
        }
        bool full = NowSkillGodList?.Count >= GameLogic.MaxSkillGodNum;
        var candidates = new List<RoomConfig.ChildData>();
        foreach (int id in row.ChildID)
        {
            var child = row.ChildIDDict[id];
            if (!canUp && (full ? child.ChildID : child.ChildKey) == SkillUp) continue;
            bool group = GetBeanById(id)?.ChildID.Length > 0 || child.Type == (int)Child_Type.Function_Type;
            if (!full || group || NowSkillGodList.Contains(id)) candidates.Add(child);
        }
        return RandomNew(candidates, candidates.Sum(c => c.ChanceNum));
    }

    public int RandomNew(List<RoomConfig.ChildData> list, int maxNum)
    {
        int draw = GameLogic.Random(0, maxNum), key = -1;
        foreach (var child in list)
        {
            if (draw < child.ChanceNum)
            {
                key = child.ChildID;
                break;
            }
            draw -= child.ChanceNum;
        }
        // A group draws on; one that names itself would never end.
        for (int depth = 0; depth < 10 && GetBeanById(key)?.ChildID.Length > 0; depth++) key = GetRandomChildID(key, mSkillGodList);
        return key;
    }

    /// <summary>Leaves out the rooms whose buildings the player does not own.</summary>
    public List<int> RemoveLockID(int[] childlist)
    {
        var open = new List<int>();
        foreach (int id in childlist)
        {
            var needs = GetBeanById(id)?.buildType;
            if (needs == null || needs.Count == 0 || needs.Exists(IsBuilt)) open.Add(id);
        }
        return open;
    }

    static bool IsBuilt(int type) => LocalSave.Instance.GetBuildData(type) is { } build && build.BuildType == type && build.Level > 0;

    /// <summary>A god's room for the wish event: one of the hero's gods once it holds all it can.</summary>
    public int GetRandGodID(int ID, List<int> NowSkillGodList)
    {
        var row = GetBeanById(ID);
        if (row == null) return -1;
        IList<int> from = NowSkillGodList.Count >= GameLogic.MaxSkillGodNum ? NowSkillGodList : row.ChildID;
        return from.Count == 0 ? -1 : from[GameLogic.Random(0, from.Count)];
    }

    public int GetChildKey(int ID, int ChildID) => GetBeanById(ID)?.ChildIDDict.GetValueOrDefault(ChildID)?.ChildKey ?? -1;
    public int GetChildID(int ID, int ChildKey) => GetBeanById(ID)?.ChildKeyDict.GetValueOrDefault(ChildKey)?.ChildID ?? -1;
    public RoomConfig GetRoomConfigByGodType(int GodType) =>
        Gods().FirstOrDefault(c => c.ChildKey == GodType) is { } child ? GetBeanById(child.ChildID) : null;
    public string GetRoomIcon(int key) => GetRoomConfigByGodType(key)?.Icon ?? "";

    /// <summary>God type to the id of its room.</summary>
    public Dictionary<int, int> GetGodSkillIDList()
    {
        if (mGodSkillDict.Count == 0)
            foreach (var child in Gods())
                if (child.Type == (int)Child_Type.God_Type && mGodSkillDict.TryAdd(child.ChildKey, child.ChildID)) mGodSkillList.Add(child.ChildKey);
        return mGodSkillDict;
    }

    IEnumerable<RoomConfig.ChildData> Gods() =>
        GetAllBeans().Where(r => r.roomType == 1).SelectMany(r => r.ChildID.Select(id => r.ChildIDDict[id]));
}
