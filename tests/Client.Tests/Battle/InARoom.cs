using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using TableTool;

/// <summary>For tests in rooms that are built from the game's own tables and templates.</summary>
public abstract class InARoom : IDisposable
{
    protected const int Gods = 2001, God = 2101, Drawn = 12001;

    readonly OtherTables tables = new(GameTables.Registry);
    protected readonly Errors errors = new();
    private protected readonly Stage stage;
    protected GameObject? shown;

    protected static LocalModelManager Tables => LocalModelManager.Instance;
    protected static MapCreator Map => GameLogic.Release.MapCreatorCtrl;

    protected InARoom()
    {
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
        tables.Dispose();
        errors.Dispose();
    }

    static readonly Dictionary<char, int> signs = new()
    {
        ['.'] = 0, ['#'] = 1001, ['~'] = 1006, ['^'] = 1004, ['b'] = 3002, ['s'] = 3003, ['B'] = 5005, ['S'] = 93003, ['_'] = 1002, ['"'] = 1003, ['x'] = 1005, ['!'] = 1013, ['*'] = 1101, ['@'] = 1151, ['>'] = 2012, ['<'] = 2013, ['c'] = 8003,
    };

    /// <summary>Puts a room into the tables: a map, and as many columns as it has.</summary>
    protected static void Draw(int map, params string[] lines)
    {
        Tables.Level_map.GetAllBeans().RemoveAll(row => row.MapID == map);
        foreach (string line in lines)
            Tables.Level_map.GetAllBeans().Add(new() { MapID = map, ColumnList = [.. line.Select(c => signs[c]), .. Enumerable.Repeat(-1, 43 - line.Length)] });
        Tables.Level_map.Init();
    }
    protected static string[] Lines(int width, int height, params (int Row, string Line)[] some) =>
        [.. Enumerable.Range(0, height).Select(y => some.FirstOrDefault(s => s.Row == y).Line ?? new string('.', width))];

    /// <summary>Builds a room behind a god's door, or an event's, and puts the hero where he would come in.</summary>
    protected void Build(int map, int chapter = 1, int room = -1, int child = God)
    {
        GameNode.DestroyMonsterNode();
        GameLogic.Release.Entity.MonstersClear();
        GameLogic.Release.Bullet.BulletCleanUp();
        if (shown) shown!.DestroyNow();
        GameLogic.Hold.BattleData.Memory.room = new() { config = Gods, child = child };
        int size = RoomGenerateBase.Room.GetRoomResourceID(map);
        shown = Resources.Load<GameObject>($"Game/Map/Map0101{size:D2}")!.Instantiate();
        shown.Transform.LocalScale = new(1, 1, GameLogic.RoomScaleZ);
        RoomControlBase control = shown.GetComponent<RoomControlBase>()!;
        GameLogic.Release.Mode.SetGoodsParent(control.GoodsDropParent);
        Map.CreateMap(new() { roomctrl = control, stageid = chapter, roomid = room, tmxid = map, resourcesid = size });
        stage.Hero.SetPosition(Map.GetWorldPosition(Map.width / 2, Map.height - 1));
    }

    protected static List<EntityBase> Monsters => GameLogic.Release.Entity.GetEntities();
    protected static void Kill(EntityBase monster) => monster.ChangeHP(null, -monster.m_EntityData.CurrentHP);
    protected IEnumerable<T> Inside<T>() where T : Component => shown!.GetComponentsInChildren<T>();

    /// <summary>One monster in a room of its own; neither it nor the hero falls by itself.</summary>
    protected EntityBase Alone(int id, int map, bool elite = false)
    {
        Build(map);
        GameLogic.Release.Path.InitData();
        EntityBase? found = Monsters.Find(m => m.ClassID == id);
        Vector3 at = found ? found!.position : Map.GetWorldPosition(Map.width / 2, 1);
        foreach (EntityBase other in Monsters.ToArray()) other.DeInit();
        Map.CreateEntity(new() { entityid = id, x = at.X, y = at.Z, m_bElite = elite }, e => found = e);
        found!.m_EntityData.CurrentHP = found.m_EntityData.MaxHP = stage.Hero.m_EntityData.CurrentHP = stage.Hero.m_EntityData.MaxHP = 1_000_000_000;
        return found;
    }
}
