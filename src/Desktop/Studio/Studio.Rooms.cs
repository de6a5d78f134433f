using System;
using System.Linq;
using Engine;

static partial class Studio
{
    /// <summary>A room of the tables, with its monsters, as the hero finds it; with "fight=SEED" he stands in it and cannot fall, but with "hero=60", so much life, perhaps in circles, "walk=1", firing "super=1003", with "worn=1010301", beside "pets=2001,2004" and with "learned=10101,10405". "meet=3051,3104" puts these monsters there instead, who cannot fall either, and have "life=.5" of theirs, and "marks=9001002" of elites. "bars=1" shows lives, numbers and words too. "chapter=2" tells whose boss, and "room=11" which of the rooms that share a picture.</summary>
    static GameObject ShowMap(int map, Func<string, string?> told)
    {
        var (fight, chapter, at) = (told("fight"), told("chapter"), told("room"));
        var holder = new GameObject("holder");
        holder.AddComponent<HoldManager>();
        holder.AddComponent<SoundManager>();
        holder.AddComponent<ReleaseManager>();
        var row = TableTool.LocalModelManager.Instance.Level_main.GetAllBeans().Find(r => r.StartMapID <= map && map <= r.EndMapID && (chapter == null || r.StageID == int.Parse(chapter)) && (at == null || r.ChildID == int.Parse(at)));
        // a room has several pictures, each with monsters of its own: this one has been drawn already
        GameLogic.Hold.BattleData.SetMode(GameMode.eLevel, BattleSource.eWorld);
        LocalSave.Instance.BattleIn_Init();
        if (row != null) GameLogic.Hold.BattleData.Memory.mEnterSceneIds[$"{row.StageID}_{row.ChildID}"] = row.ID;
        var builder = GameLogic.Release.MapCreatorCtrl;
        if (!builder.HaveTmx(map)) throw new ArgumentException($"there is no room {map} in content/rooms");
        (builder.mRoomConfigID, builder.mRoomChildID) = (2001, 2101);       // behind a god's door, there are monsters
        int size = RoomGenerateBase.Room.GetRoomResourceID(map);
        var tables = TableTool.LocalModelManager.Instance;
        var contest = tables.Stage_Level_activity.GetBeanById(row?.StageID ?? 0);
        var styles = contest?.StyleSequence ?? tables.Stage_Level_stagechapter.GetBeanByChapter(row?.StageID ?? 1)?.StyleSequence;
        var room = Resources.Load<GameObject>($"Game/Map/Map{styles?.FirstOrDefault() ?? "0101"}{size:D2}")!.Instantiate();
        var ground = room.GetComponent<Ground>()!;
        (ground.Room, ground.Dress) = contest == null ? (row?.ChildID ?? 0, "") : (0, "contest");
        room.Transform.LocalScale = new(1, 1, GameLogic.RoomScaleZ);
        builder.CreateMap(new()
        {
            roomctrl = room.GetComponent<RoomControlBase>()!, stageid = row?.StageID ?? -1, roomid = row?.ChildID ?? -1, tmxid = map, resourcesid = size,
        });
        GameNode.m_Monster.Transform.SetParent(room.Transform);
        See(ground.View);
        if (fight != null)
        {
            GameLogic.nRandom.setSeed(int.Parse(fight));
            room.AddComponent<Fight>().Told = told;
        }
        return room;
    }

    sealed class Fight : Component
    {
        readonly LockStepLogic clock = new();
        const int Unbeatable = 1_000_000;
        public Func<string, string?> Told = _ => null;
        bool fires, walks;

        string[] Names(string field) => Told(field)?.Split(',', StringSplitOptions.RemoveEmptyEntries) ?? [];

        protected override void Start()
        {
            (fires, walks) = (Told("super") != null, Told("walk") != null);
            GameLogic.SetInGame(true);
            if (Told("bars") != null) GameNode.m_Root.GameObject.Active = GameNode.m_HP.GameObject.Active = true;
            foreach (var rig in GameObject.FindComponents<CameraControlM>()) rig.Enabled = false;
            if (Told("worn") is { } worn)
            {
                LocalSave.Instance.mEquip.equipsuit_box.Update(0, new() { ItemGUID = 1, ItemID = uint.Parse(worn), StackCount = 1 });
                LocalSave.Instance.Init_equiplist();
            }
            GameLogic.SelfAttribute.Init(false);
            var hero = Resources.Load<GameObject>("Game/Player/PlayerNode")!.Instantiate(GameNode.m_Battle.Transform);
            hero.Transform.Position = GameLogic.Release.MapCreatorCtrl.GetWorldPosition(GameLogic.Release.MapCreatorCtrl.width / 2, GameLogic.Release.MapCreatorCtrl.height - 3);
            hero.GetComponent<EntityHero>()!.Init(1001, 1);
            var state = GameLogic.Self!.m_EntityData;
            if (Told("hero") is { } left) state.ChangeHP(null, long.Parse(left) - state.CurrentHP);
            else state.CurrentHP = state.MaxHP = Unbeatable;
            foreach (string pet in Names("pets"))
            {
                int egg = TableTool.LocalModelManager.Instance.Character_Baby.GetBeanById(int.Parse(pet)).UnlockCostItemID;
                GameLogic.Self.AddSkillBaby(egg, 1, LocalSave.GetNewEquipByID(egg, 1)!);
            }
            foreach (string skill in Names("learned")) GameLogic.Self.DoLearnSkill(int.Parse(skill), 0);
            if (Told("super") is { } super) GameLogic.Self.InitSuperSkill(int.Parse(super));
            GameLogic.Self.SetAbsorb(false);
            var map = GameLogic.Release.MapCreatorCtrl;
            var things = Names("drop").Select(thing => LocalSave.GetNewEquipByID(int.Parse(thing), 1)).OfType<LocalSave.EquipOne>();
            GameLogic.Release.Mode.CreateGoods(map.GetWorldPosition(map.width / 2, 3), [.. things.Select(thing => new BattleDropData(FoodType.eEquip, default, thing))], 3);
            Invite(Names("meet"));
            GameLogic.Release.Game.SetRoomState(RoomState.Runing);
        }

        void Invite(string[] monsters)
        {
            if (monsters.Length > 0) GameLogic.Release.Entity.MonstersClear();
            var map = GameLogic.Release.MapCreatorCtrl;
            for (int i = 0; i < monsters.Length; i++)
            {
                var place = map.GetWorldPosition((i + 1) * map.width / (monsters.Length + 1), map.height / 3);
                map.CreateEntity(new() { entityid = int.Parse(monsters[i]), x = place.X, y = place.Z }, monster =>
                {
                    monster.m_EntityData.MaxHP = Unbeatable;
                    monster.m_EntityData.CurrentHP = (long)(Unbeatable * Number(Told("life") ?? "1"));
                    foreach (string mark in Names("marks")) monster.AddSkill(int.Parse(mark), 1, -1);
                });
            }
        }

        protected override void Update()
        {
            clock.updateLogic();
            if (!GameLogic.Self) return;
            if (fires) ScrollCircle.OnDoubleClick?.Invoke();
            if (!walks) return;
            var way = new JoyData { name = "MoveJoy", direction = Jix.Util.Utils.GetDirection(Time.Now * 100), length = 60, action = "Run" };
            GameLogic.Self.m_MoveCtrl.AIMoveStart(way);
            GameLogic.Self.m_MoveCtrl.AIMoving(way);
        }
    }

    static void See(float size)
    {
        var camera = GameObject.FindComponents<Camera>().FirstOrDefault(c => c.Layers != 0) ?? new GameObject("Camera").AddComponent<Camera>();
        (camera.Size, camera.Transform.Position) = (size, default);
    }

    /// <summary>An empty room in one of the themes, as it is from the first room on or later.</summary>
    public static GameObject ShowRoom(string theme, float size = 11, int room = 0)
    {
        See(size);
        var ground = new GameObject("Room").AddComponent<Ground>();
        (ground.Theme, ground.View, ground.Room) = (theme, size, room);
        return ground.GameObject;
    }
}
