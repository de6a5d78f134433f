using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using ClientLogic;
using TableTool;

/// <summary>Rooms built from the game's own tables and templates.</summary>
public sealed class RoomTests : IDisposable
{
    const int Gods = 2001, God = 2101, Drawn = 12001;

    readonly LogicClientConfig registry = LogicClientConfig.Instance;
    readonly LocalModelManager tables = LocalModelManager.Instance;
    readonly Errors errors = new();
    readonly Stage stage;
    GameObject? shown;

    static LocalModelManager Tables => LocalModelManager.Instance;
    static MapCreator Map => GameLogic.Release.MapCreatorCtrl;

    public RoomTests()
    {
        LogicClientConfig.Instance = GameTables.Registry;
        LocalModelManager.Instance = new();
        Tables.Level_main.Init();
        Tables.Level_map.Init();
        Tables.Level_monster.Init();
        Tables.Stage_Level_stagechapter.Init();
        Tables.Stage_Level_chapter1.Init(false);
        stage = new(walls: false);
    }
    public void Dispose()
    {
        Host.Reset();
        (LogicClientConfig.Instance, LocalModelManager.Instance) = (registry, tables);
        errors.Dispose();
    }

    static readonly Dictionary<char, int> signs = new()
    {
        ['.'] = 0, ['#'] = 1001, ['~'] = 1006, ['^'] = 1004, ['b'] = 3002, ['s'] = 3003, ['B'] = 5005, ['S'] = 93003,
    };

    /// <summary>Puts a room into the tables: a map, and as many columns as it has.</summary>
    static void Draw(int map, params string[] lines)
    {
        Tables.Level_map.GetAllBeans().RemoveAll(row => row.MapID == map);
        foreach (string line in lines)
            Tables.Level_map.GetAllBeans().Add(new() { MapID = map, ColumnList = [.. line.Select(c => signs[c]), .. Enumerable.Repeat(-1, 43 - line.Length)] });
        Tables.Level_map.Init();
    }
    static string[] Lines(int width, int height, params (int Row, string Line)[] some) =>
        [.. Enumerable.Range(0, height).Select(y => some.FirstOrDefault(s => s.Row == y).Line ?? new string('.', width))];

    /// <summary>Builds a room behind a god's door, or an event's, and puts the hero where he would come in.</summary>
    void Build(int map, int chapter = 1, int room = -1, int child = God)
    {
        GameNode.DestroyMonsterNode();
        GameLogic.Release.Entity.MonstersClear();
        GameLogic.Release.Bullet.BulletCleanUp();
        if (shown) shown!.DestroyNow();
        (Map.mRoomConfigID, Map.mRoomChildID) = (Gods, child);
        int size = RoomGenerateBase.Room.GetRoomResourceID(map);
        shown = Resources.Load<GameObject>($"Game/Map/Map0101{size:D2}")!.Instantiate();
        shown.Transform.LocalScale = new(1, 1, GameLogic.RoomScaleZ);
        RoomControlBase control = shown.GetComponent<RoomControlBase>()!;
        GameLogic.Release.Mode.SetGoodsParent(control.GoodsDropParent);
        Map.CreateMap(new() { roomctrl = control, stageid = chapter, roomid = room, tmxid = map, resourcesid = size });
        stage.Hero.SetPosition(Map.GetWorldPosition(Map.width / 2, Map.height - 1));
    }

    static List<EntityBase> Monsters => GameLogic.Release.Entity.GetEntities();
    static void Kill(EntityBase monster) => monster.ChangeHP(null, -monster.m_EntityData.CurrentHP);
    IEnumerable<T> Inside<T>() where T : Component => shown!.GetComponentsInChildren<T>();

    [Fact]
    public void ARoomIsWhatItsMapShows()
    {
        Draw(Drawn, Lines(13, 21, (2, "..##.....##.."), (3, "..#...s...#.."), (4, "...b.....S..."), (6, ".....~~~....."), (13, ".....^.^.....")));
        Build(Drawn);
        Assert.Equal((13, 21, false), (Map.width, Map.height, Map.IsSpecialRoom()));
        Assert.Equal([new(-3, 0, 6 * 1.23f), new(0, 0, 7 * 1.23f), new(3, 0, 6 * 1.23f)], Monsters.Select(m => m.position));
        Assert.Equal([false, false, true], Monsters.Select(m => m.IsShield));
        Assert.Equal((6, 3, 2), (Inside<BoxCollider>().Count(c => c.GameObject.Layer == LayerManager.Stone),
            Inside<BoxCollider>().Count(c => c.GameObject.Layer == LayerManager.Waters), Inside<Goods1004>().Count()));
        Assert.Equal(new Vector3(-4, 0, 8 * 1.23f), Inside<BoxCollider>().First(c => c.GameObject.Layer == LayerManager.Stone).Transform.Position);
        Assert.False(Map.gotonextdoor_canopen());

        Build(Drawn, child: -1);        // the first room of a run
        Assert.Equal((11, 15, true, 0), (Map.width, Map.height, Map.IsSpecialRoom(), Monsters.Count));
        Assert.Empty(Inside<Goods1004>());
        Assert.True(Map.gotonextdoor_canopen());
    }

    /// <summary>Every picture of every chapter, with whatever chance adds: nobody stands in a wall, and all doors can be reached from all others.</summary>
    [Fact]
    public void RoomsCanAlwaysBeLeft()
    {
        int count = Environment.GetEnvironmentVariable("VODRA_TEST") == "long" ? 10000 : 1000;
        Level_main[] rows = [.. Tables.Level_main.GetAllBeans().Where(r => r.StartMapID > 0)];
        for (int i = 0; i < count; i++)
        {
            Level_main row = rows[i % rows.Length];
            Tables.Level_main.ClearRanList();
            Build(row.StartMapID, row.StageID, row.ChildID);
            if (Map.isRanMonster) stage.Run(0.6f);
            string room = $"room {row.ID}, try {i}";
            Assert.True(Monsters.Count > 0, room);
            foreach (EntityBase monster in Monsters) Assert.True(Map.IsEmpty(Map.GetRoomXY(monster.position)), $"{room}: {monster.Name} stands in a wall");
            int x = Map.width / 2, y = Map.height / 2;
            Vector2Int[] doors = [new(x, Map.height - 1), new(x, 0), new(0, y), new(Map.width - 1, y)];
            GameLogic.Release.Path.InitData();
            foreach (Vector2Int door in doors[1..])
                Assert.True(GameLogic.Release.Path.FindingPath(Map.GetWorldPosition(doors[0]), Map.GetWorldPosition(door)).Count > 0, $"{room}: no way to {door}");
            Map.RandomPosition();
            Map.GetRoundNotSame(stage.Hero.position, 1, 50);
            Map.CreateWizardDrop(9021, true, true);
            Vector3 exit = Inside<EventWindowNewCtrl>().Single().Transform.Position;
            Assert.Equal(exit, Map.GetWorldPosition(Map.GetRoomXY(exit)));
        }
        Assert.All(errors.Take(), e => Assert.Contains("there is no GameObject Game/Models/", e));     // some monsters have no body yet
    }

    [Fact]
    public void WaysLeadAroundStones()
    {
        Draw(Drawn, Lines(11, 15, (0, ".#........."), (1, ".#........."), (2, ".#.........")));
        Build(Drawn);
        string Way(int x, int y) => string.Join(' ', GameLogic.Release.Path.FindingPath(Map.GetWorldPosition(0, 0), Map.GetWorldPosition(x, y)).Select(n => $"{n.x},{n.y}"));
        Assert.Equal("0,1 0,2 0,3 1,3 2,3 2,2 2,1 2,0", Way(2, 0));
        Assert.Equal("", Way(1, 1));
        Assert.Equal("", Way(0, 0));
    }

    /// <summary>Four at once, three alive at a time: the last of ten has died before the room is won.</summary>
    [Fact]
    public void MonstersComeUntilNoneIsLeft()
    {
        Draw(Drawn, Lines(11, 15));
        Tables.Level_main.GetAllBeans().Add(new() { ID = 99, StageID = 99, ChildID = 1, RanID = 99, StartMapID = Drawn, EndMapID = Drawn, RanStartID = 301, RanEndID = 301 });
        Tables.Level_main.Init();
        var row = new Level_monsterMain { ID = 301, Count = 4, MaxCount = 3, DelayTime = 1, Wave = -1, SurvialTime = -1 };
        row.mDic[3002] = 6;
        row.mDic[3003] = 4;
        row.SetMonsterData();
        Tables.Level_monsterMain.GetAllBeans().Add(row);
        Build(Drawn, 99, 1);
        Assert.False(Map.gotonextdoor_canopen());
        int killed = 0;
        for (int i = 0; i < 200 && killed < 10; i++)
        {
            stage.Run(0.2f);
            while (Monsters.FirstOrDefault(m => !m.GetIsDead()) is { } next)
            {
                Kill(next);
                killed++;
                Assert.Equal(killed == 10, Monsters.All(m => m.GetIsDead()) && Tables.Level_monsterMain.GetRanCount() == 0 && Map.BornCount == 0);
            }
        }
        Assert.Equal(10, killed);
    }

    /// <summary>Pick-ups lie where they fell until the doors open; then they fly to the hero, who gets what they hold.</summary>
    [Fact]
    public void DropsFlyToTheHero()
    {
        Draw(Drawn, Lines(11, 15));
        Build(Drawn);
        stage.Hero.SetAbsorb(false);
        var drops = new List<BattleDropData>();
        Map.AddDropGrod(drops, 11, 123);
        Assert.Equal((6, FoodOneType.eExp03, FoodOneType.eExp01), (drops.Count, drops[0].childtype, drops[^1].childtype));
        GameLogic.Release.Mode.CreateGoods(new(2, 0, 5), drops, 2);
        stage.Run(2);
        Assert.Equal(6, Inside<FoodBase>().Count(f => f.GameObject.Active && !f.GetAbsorbing()));
        Assert.All(Inside<FoodBase>(), f => Assert.Equal(0, f.Transform.Position.Y));
        stage.Hero.SetAbsorb(true);
        stage.Run(2);
        Assert.Empty(Inside<FoodBase>());
    }

    /// <summary>A whole chapter: monsters die, gods come and go, doors open, until the boss has left the way out.</summary>
    [Fact]
    public void ARunEndsBehindItsBoss()
    {
        LocalSave.Instance.GetGameRunData().SetCurWeeks(false, 0);
        GameLogic.Hold.BattleData.Level_CurrentStage = 1;
        GameLogic.Hold.BattleData.SetMode(GameMode.eLevel, BattleSource.eWorld);
        stage.Hero.DeInit();
        GameLogic.Release.Mode.Init();
        RoomGenerateBase run = GameLogic.Release.Mode.RoomGenerate!;
        for (int room = 0; room <= 10; room++)
        {
            Assert.Equal(room, run.GetCurrentRoomID());
            bool met = false;
            for (int i = 0; i < 200 && !run.IsDoorOpen(); i++)
            {
                stage.Run(0.3f);
                foreach (EntityBase monster in Monsters.ToArray()) if (!monster.GetIsDead()) Kill(monster);
                EventObjectBase[] waiting = GameObject.FindComponents<EventObjectBase>();
                if (run.IsBossMap() && waiting.Length > 0) return;
                // its window does the rest
                if (met && waiting.Length == 0) (Mvc.GetProxy(nameof(TryCreateEventsProxy))?.Data as TryCreateEventsProxy.Transfer)?.Callback?.Invoke();
                met = waiting.Length > 0;
                if (met) GameLogic.Self!.SetPosition(waiting[0].Transform.Position);
            }
            Assert.True(run.IsDoorOpen(), $"room {room} stays shut: {GameLogic.Release.Entity.GetActiveEntityCount()} monsters, {Tables.Level_monsterMain.GetRanCount()} to come, {Map.BornCount} being born");
            run.EnterDoor("door");
        }
        Assert.Fail("no boss");
    }

    [Fact]
    public void AGodAppearsOnceTheRoomIsWon()
    {
        Draw(Drawn, Lines(11, 15));
        Build(Drawn);
        Assert.True(Map.TryCreateEvents());
        Assert.Equal(1, stage.Hero.NowSkillType);
        int opened = 0;
        Mvc.Commands["OnPlay_OpenSkillPanel_Effect"] = typeof(Opened);
        Opened.Count = 0;
        stage.Run(0.5f);
        EventWindowCtrl god = Inside<EventWindowCtrl>().Single();
        stage.Hero.SetPosition(god.Transform.Position);
        stage.Run(0.5f);
        Assert.Equal(0, Opened.Count);      // not before it has quite appeared
        stage.Run(2);
        Mvc.Commands.Remove("OnPlay_OpenSkillPanel_Effect");
        Assert.Equal((1, opened), (Opened.Count, 0));
        Assert.Empty(Inside<EventWindowCtrl>());

        Tables.RoomConfig.GetBeanById(God)!.DropGoodID = 9999;
        Assert.False(Map.TryCreateEvents());    // nothing came, so nothing may keep the doors shut
    }
    sealed class Opened : Command
    {
        public static int Count;
        public override void Execute(Notification notification) => Count++;
    }
}
