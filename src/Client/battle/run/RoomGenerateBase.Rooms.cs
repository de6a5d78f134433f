using System;
using System.Collections.Generic;
using System.Globalization;
using Jix.Util;
using TableTool;

// Which rooms a run has: what waits behind the doors, their records and maps, and the objects that show them.
public abstract partial class RoomGenerateBase
{
    public enum RoomType { eInvalid, eNormal, eEvent, eBoss }

    readonly Dictionary<string, GameObject> mapList = new();

    /// <summary>One room of the run.</summary>
    public sealed class Room
    {
        public int StageID { get; private set; }
        /// <summary>Its number in the run, or its child id for a side room.</summary>
        public int RoomID { get; private set; }
        public int ResourcesID { get; private set; } = 1;
        public int RoomWidth { get; private set; }
        public int RoomHeight { get; private set; } = 29;
        public int TMXID { get; private set; }
        public RoomType RoomType { get; private set; } = RoomType.eNormal;
        public float playerx { get; private set; }
        public float playery { get; private set; }
        /// <summary>How far inside a door the hero stands.</summary>
        public float offset => 1;
        public bool IsBossRoom => RoomType == RoomType.eBoss;

        public void SetStageID(int stageid) => StageID = stageid;
        public void SetRoomID(int roomid) => RoomID = roomid;

        public void SetTmx(int tmxid)
        {
            TMXID = tmxid;
            RoomType = Map.CheckRoomType(StageID, RoomID);
            Init();
        }

        public void Init()
        {
            InitResource();
            playerx = -RoomWidth / 2f;
            playery = -RoomHeight / 2f * GameLogic.RoomScaleZ;
        }
        public void InitResource()
        {
            RoomWidth = GetRoomWidth(TMXID);
            (ResourcesID, RoomHeight) = Size(RoomWidth);
        }

        static readonly int[] Widths = [35, 29, 23, 21, 15, 13, 11];

        /// <summary>As wide as the map's first row reaches.</summary>
        public static int GetRoomWidth(int tmxid)
        {
            if (Map.CheckSpecialRoom() && !GameLogic.Hold.Guide.GetNeedGuide()) return 11;
            List<Level_map>? rows = LocalModelManager.Instance.Level_map.GetMapList(tmxid);
            if (rows is { Count: > 0 })
                foreach (int width in Widths)
                    if (rows[0].GetColumn(width) != -1) return width;
            return 35;
        }
        public static int GetRoomHeight(int tmxid) => Size(GetRoomWidth(tmxid)).Height;
        public static int GetRoomResourceID(int tmxid) => Size(GetRoomWidth(tmxid)).Resource;

        static (int Resource, int Height) Size(int width) => width switch
        {
            11 => (2, 15),
            13 => (6, 21),
            15 => (5, 25),
            23 => (7, 17),
            29 => (4, 21),
            35 => (3, 21),
            _ => (1, 39),
        };
    }

    void AddRoom(int id, int tmxid)
    {
        var room = new Room();
        room.SetStageID(currentStageID);
        room.SetRoomID(id);
        room.SetTmx(tmxid);
        roomList[id] = room;
    }

    /// <summary>Makes sure that the records of this room and of the next exist.</summary>
    public void RandomNextRoom()
    {
        if (currentRoomID <= maxRoomID && !roomList.ContainsKey(currentRoomID))
            AddRoom(currentRoomID, PictureOf(currentRoomID));
        if (maxRoomID != 0 && currentRoomID + 1 <= maxRoomID && !roomList.ContainsKey(currentRoomID + 1))
            AddRoom(currentRoomID + 1, PictureOf(currentRoomID + 1));
    }
    public void RandomWizardRoom(int wizardchildID)
    {
        if (!roomList.ContainsKey(wizardchildID))
            AddRoom(wizardchildID, PictureOf(wizardchildID));
    }
    int PictureOf(int room)
    {
        if (room == 0) return FirstRoomTmx;
        if (!Memory.pictures.TryGetValue(room, out int known)) Memory.pictures[room] = known = OnGetTmxID(room);
        return known;
    }

    // ---- maps, none twice in a run while others are left

    public bool CanRandomTmx(int tmxid) => !Memory.usedpictures.Contains(tmxid);
    public void AddUsedTmx(int tmxid) => Memory.usedpictures.Add(tmxid);
    public int RandomTmx(int[]? tmxids) => RandomTmx(tmxids, GameLogic.nRandom);

    public int RandomTmx(int[]? tmxids, XRandom random)
    {
        if (tmxids == null) Debug.LogWarning("RandomTmx tmxids is null");
        var candidates = new List<int>();
        for (int tries = 0; tries <= tmxids?.Length; tries++)
        {
            candidates.Clear();
            foreach (int id in tmxids)
                if (CanRandomTmx(id)) candidates.Add(id);
            if (candidates.Count == 0 && tmxids.Length > 0) candidates.Add(tmxids[0]);
            if (candidates.Count == 0) break;
            int index = random.nextInt(0, candidates.Count);
            Debug.LogFormat("ran map index:{0},total ran map count:{1}", index, candidates.Count);
            AddUsedTmx(candidates[index]);
            if (Map.HaveTmx(candidates[index])) return candidates[index];
            random = GameLogic.nRandom;
        }
        Debug.LogWarning($"no map for room {currentRoomID} of stage {currentStageID}: it stays empty");
        return EmptyRoomTmx;
    }

    // ---- what waits behind the doors

    static Level_mainModel Rows => LocalModelManager.Instance.Level_main;
    static RoomConfigModel Configs => LocalModelManager.Instance.RoomConfig;

    /// <summary>Who has just been here comes again after another, and nobody sells what the hero cannot pay, gives what the run does not bring, or lets one card grow where there is no other to choose.</summary>
    (int Config, int Child) DrawDoor(int index)
    {
        for (int redraws = 0; ; redraws++)
        {
            int config = Rows.GetRoomConfigID(week_id, currentStageID, currentRoomID + 1, index), child = Configs.GetRandomChildID(config, Memory.gods);
            int god = Configs.GetChildKey(Configs.NewRoomID, child);
            if ((god < 1 || god != Memory.lastgod) && (god != CardSource.LevelUps || CanChoose) && !IsTooDear(child) && (Run.Pays || Configs.GetBeanById(child) is not { Pays: true }) || redraws == 50) return (config, child);
        }
    }

    static bool CanChoose => LocalModelManager.Instance.Skill_skill.GetAllNextSkill(Hero!.mLearnSkillList).Count > 1;
    static bool IsTooDear(int room) => LocalModelManager.Instance.God_Wish.GetAllBeans().Exists(wish => wish.RoomID == room && wish.NeedCoins > LocalSave.Instance.UserInfo_GetOblationGold());

    /// <summary>Draws again until the room is a new one, ten times at most.</summary>
    protected (int Config, int Child) DrawNewDoor(int index)
    {
        var door = DrawDoor(index);
        for (int redraws = 0; redraws < 10 && (door.Child == 0 || Map.m_RoomChildList.Contains(door.Child)); redraws++) door = DrawDoor(index);
        return (Configs.NewRoomID, door.Child);
    }

    protected static void AddDoor(int config, int child)
    {
        Map.m_RoomConfigList.Add(config);
        Map.m_RoomChildList.Add(child);
    }

    void DrawDoors()
    {
        int ways = Rows.GetMapWayNum(week_id, currentStageID, currentRoomID);
        for (int i = 0; i < Math.Abs(ways); i++)
        {
            var (config, child) = DrawDoor(i);
            if (ways > 0)
            {
                // a room that is offered already leaves its door shut
                if (child >= 0 && !Map.m_RoomChildList.Contains(child)) AddDoor(Configs.NewRoomID, child);
                continue;
            }
            int redraws = 0;
            while (redraws < 10 && Map.m_RoomChildList.Contains(child))
            {
                (_, child) = DrawDoor(i);
                config = Configs.NewRoomID;
                redraws++;
            }
            if (redraws < 10) AddDoor(config, child);
        }
        GetBabySkillRoomOpen();
    }

    /// <summary>The player has another room drawn behind a door.</summary>
    public void RefreshRoomList(int index)
    {
        if (index >= Map.m_RoomConfigList.Count || index == 0 && IsSignRoom()) return;
        var (config, child) = DrawNewDoor(index);
        Map.m_RefreshIndex = index;
        Map.m_RoomConfigList[index] = config;
        Map.m_RoomChildList[index] = child;
        Memory.Refresh();
        GameLogic.Hold.Guide.RemoveLastGuide();
        GameLogic.Hold.Guide.LoadGuideObj();
    }

    /// <summary>The next room is a fixed event.</summary>
    public bool IsSignRoom() =>
        (currentStageID != 0 || currentRoomID != maxRoomID) && Rows.IsSignRoom(week_id, currentStageID, currentRoomID + 1);

    // ---- gods: the first skill of a run, and the skills of pets that open a door of their own

    static readonly string[] BabySkills = ["SkillAlone9000411", "SkillAlone9000413", "SkillAlone9000415", "SkillAlone9000417"];

    static int BabyArg(string name)
    {
        foreach (string skill in BabySkills)
            if (Hero!.m_EntityData.GetArgs<int>(skill, name) is var value and not 0) return value;
        return 0;
    }

    void AddFirstSkill()
    {
        if (!HasGods || Hero!.m_EntityData.attribute.ExtraSkill.Value <= 0) return;
        Configs.GetGodSkillIDList();
        List<int> gods = Configs.mGodSkillList;
        if (gods.Count == 0) return;
        Memory.firstgod = GetBabyFirstSkillType(gods[GameLogic.Random(0, gods.Count)]);
    }

    public int GetBabyFirstSkillType(int godkey)
    {
        int type = BabyArg("skilltype");
        if (type == 0) return godkey;
        Memory.babydoor = true;
        Debug.LogFormat("baby skill type:{0}", type);
        return type;
    }

    void GetBabySkillRoomOpen()
    {
        if (Memory.babydoor || BabyArg("childid") is var child && child == 0) return;
        int config = BabyArg("roomid");
        for (int i = 0; i < Map.m_RoomChildList.Count; i++)
        {
            RoomConfig? row = Configs.GetBeanById(Map.m_RoomChildList[i]);
            Debug.LogFormat("childid:{0},roomid:{1},Tyep:{2}", Map.m_RoomChildList[i], Map.m_RoomConfigList[i], row?.Type ?? -1);
            if (row is not { Type: 0 }) continue;
            Map.m_RoomConfigList[i] = config == 0 ? 2010 : config;
            Map.m_RoomChildList[i] = child;
            Debug.LogFormat("change skill childid:{0},roomid:{1}", child, Map.m_RoomConfigList[i]);
            Memory.babydoor = true;
            return;
        }
    }

    /// <summary>The hero has learned from a god, and follows it from now on.</summary>
    public void AddSkillGodList(int GodKey)
    {
        if (GodKey is < 1 or > 6 || Memory.gods.Count >= GameLogic.MaxSkillGodNum) return;
        if (Configs.GetGodSkillIDList().TryGetValue(GodKey, out int skill) && !Memory.gods.Contains(skill)) Memory.gods.Add(skill);
    }

    // ---- waves that come into a standing room

    /// <summary>Behind a door of this kind wait monsters, and nothing else.</summary>
    const int FightRoom = 2026;

    protected void CloseDoors()
    {
        if (roomCtrl) roomCtrl.OpenDoor(false);
    }
    /// <summary>All of the run happens in its first room, which never opens by itself.</summary>
    protected void StayInRoom() => stage = Stage.Event;
    /// <summary>From now on monsters may come, also into the first room.</summary>
    protected static void ExpectMonsters() => Map.mRoomChildID = FightRoom;
    /// <summary>Adds the goods and monsters of a map to the room.</summary>
    protected void CreateWave(int tmxid, RoomType type = RoomType.eInvalid)
    {
        if (WindowUI.IsWindowOpened(WindowID.WindowID_GameOver)) return;        // nobody comes behind the result
        SoundManager.PlayUI(MapCreator.WaveSound);
        Here.drawn.Clear();     // each wave draws anew
        Map.CreateMap(new()
        {
            room = roomList.GetValueOrDefault(currentRoomID), roomctrl = roomCtrl!, stageid = currentStageID, roomid = currentRoomID, week_id = week_id,
            resourcesid = Room.GetRoomResourceID(tmxid), tmxid = tmxid, delay = true, roomtype = type,
        });
    }
    /// <summary>The monsters of a room that was thought safe come after all, and shut its way out.</summary>
    protected void Ambush(int tmxid = EmptyRoomTmx, RoomType type = RoomType.eInvalid)
    {
        ExpectMonsters();
        LocalSave.Instance.BattleIn_UpdateTmxID(tmxid);
        GameLogic.SetPauseDmg(false);
        stage = Stage.Fight;
        CreateWave(tmxid, type);
        ready = After(3, RoomReady);
    }
    /// <summary>An activity's row begins with the seconds to its wave.</summary>
    protected static float Seconds(Stage_Level_activitylevel? row) =>
        row?.Args is { Length: > 0 } args && float.TryParse(args[0], CultureInfo.InvariantCulture, out float seconds) ? seconds : 0;

    // ---- the objects that show rooms, kept for the next room of their size

    GameObject CreateMapObject(int resourcesid)
    {
        string path = Utils.FormatString("Game/Map/Map{0}{1:D2}", SpriteManager.GetStylePrefix(), resourcesid);
        if (!mapList.TryGetValue(path, out GameObject? map) || !map)
        {
            GameObject? template = Resources.Load<GameObject>(path);
            if (!template)
            {
                Debug.LogError($"room template {path} is missing");
                template = Resources.Load<GameObject>(Utils.FormatString("Game/Map/Map0101{0:D2}", resourcesid));
            }
            mapList[path] = map = template!.Instantiate();
        }
        if (map.GetComponent<Ground>() is { } ground)
            (ground.Room, ground.Dress) = LocalModelManager.Instance.Stage_Level_activity.GetBeanById(currentStageID) == null ? (currentRoomID, "") : (0, "contest");
        map.Active = true;
        map.Transform.SetParent(GameNode.m_Room.Transform, false);
        map.Name = path;
        return map;
    }

    public static void CacheMap(GameObject? o)
    {
        if (!o) return;
        o.GetComponent<RoomControlBase>()?.Clear();
        o.Transform.SetParent(GameNode.MapCacheNode, false);
        o.Active = false;
    }
    public static void PreloadMap(int id) { }
}
