using System;
using System.IO;
using System.Numerics;

/// <summary>Rooms without monsters: what leads from one to the next.</summary>
public sealed class RunTests : IDisposable
{
    const string Room = """
        <Node><RoomControl/>
          <Node name="Collider"><Node name="door"/><Node name="up"/><Node name="leftdoor"/><Node name="left"/><Node name="rightdoor"/><Node name="right"/></Node>
          <Node name="WallUp"><Node name="gate"><RoomGateCtrl/></Node></Node>
        </Node>
        """;

    readonly string folder = Directory.CreateTempSubdirectory("rooms").FullName;
    readonly Rooms rooms = new();
    readonly EntityHero hero;
    readonly OtherTables tables = new(new());       // rooms that no table knows

    public RunTests()
    {
        Directory.CreateDirectory(Path.Combine(folder, "game/map"));
        foreach (string size in new[] { "01", "02", "03" }) File.WriteAllText(Path.Combine(folder, $"game/map/map0101{size}.xml"), Room);
        var arena = new Arena(folder);
        hero = arena.Hero();
        GameLogic.SetInGame(true);
        GameLogic.Hold.BattleData.mModeData = new ThreeRooms();
        rooms.Init();
        rooms.StartGame(false);
    }
    public void Dispose()
    {
        Host.Reset();
        tables.Dispose();
        Directory.Delete(folder, true);
    }

    sealed class Rooms : RoomGenerateBase
    {
        public int Ended;
        protected override void OnEnd() => Ended++;
        public bool Shows(string part) => roomCtrl!.Transform.Find("Collider/" + part)!.GameObject.Active;
    }

    sealed class ThreeRooms : GameModeBase
    {
        public override string[] GetMonsterTmxAttributes() => [];
        public override string[] GetMapAttributes() => [];
        public override int GetMaxLayer() => 3;
        public override long GetMapStandardDefence() => 0;
        public override DropManager.DropData GetDropData() => new();
        public override int GetDropDataGold(TableTool.Soldier_soldier data) => 0;
    }

    [Fact]
    public void EveryRoomLeadsOnUntilTheLast()
    {
        for (int room = 0; room <= 3; room++)
        {
            Assert.Equal(room, rooms.GetCurrentRoomID());
            Assert.False(rooms.IsDoorOpen());
            Assert.Equal((false, true, false), (rooms.Shows("door"), rooms.Shows("up"), rooms.Shows("leftdoor")));
            Host.Step(125);
            Assert.True(rooms.IsDoorOpen());        // even where no row says what comes next
            Assert.True(rooms.Shows("door"));
            Assert.Equal(room < 3, rooms.IsBattleLoad());
            if (room < 3) rooms.EnterDoor("door");
        }
        Assert.Equal(1, rooms.Ended);
    }

    [Theory]
    [InlineData("door", 0, -9.225f + 1)]
    [InlineData("leftdoor", 4.5f, 0)]
    [InlineData("rightdoor", -4.5f, 0)]
    public void TheHeroComesInAcrossFromItsDoor(string door, float x, float z)
    {
        rooms.EnterDoor(door);
        Assert.Equal(new Vector3(x, 0, z), hero.position);
    }

    /// <summary>Two deaths in one frame ask twice.</summary>
    [Fact]
    public void DoorsOpenOnce()
    {
        int heard = 0;
        Log.Written = (_, text, _) => heard += text.StartsWith("OnOpenDoor") ? 1 : 0;
        rooms.OpenDoorDelay(0);
        rooms.OpenDoorDelay(0);
        Host.Step(125);
        Log.Written = null;
        Assert.Equal(1, heard);
    }

    /// <summary>An event's window that closes with the run still says that it is over.</summary>
    [Fact]
    public void WhoHasLeftOpensNoDoors()
    {
        using var errors = new Errors();
        rooms.DeInit();
        GameLogic.Release.Entity.Self = null;
        rooms.OpenDoorDelay(1);
        Host.Step(125);
        Assert.False(rooms.IsDoorOpen());
    }

    [Fact]
    public void MapsComeBackOnlyWhenAllWereSeen()
    {
        var tables = TableTool.LocalModelManager.Instance.Level_map;
        foreach (int map in new[] { 5, 6, 7 }) tables.GetAllBeans().Add(new() { MapID = map });
        tables.Init();
        int[] maps = [5, 6, 7], drawn = [rooms.RandomTmx(maps), rooms.RandomTmx(maps), rooms.RandomTmx(maps)];
        Array.Sort(drawn);
        Assert.Equal(maps, drawn);
        Assert.Equal(5, rooms.RandomTmx(maps));
        Assert.Equal(11001, rooms.RandomTmx(null));
    }
}
