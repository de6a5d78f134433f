using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using ClientLogic;

/// <summary>Whole runs against the real server, by nothing but what a player can do.</summary>
[Collection(VisitsLast.Road)]
public sealed class RoadTests
{
    /// <summary>Falls as soon as he can.</summary>
    static readonly Talent blind = new("blind", 99, 1, .1f, 0);

    static LocalSave Save => LocalSave.Instance;

    static void Begin()
    {
        Visitor.Enter();
        Visitor.Arrive();
        Visitor.Play();
    }

    [Fact]
    public void FromTheStartToTheBossAndHome()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle();
        visitor.Gift("3:2000");
        var (gold, chapter) = (Save.GetGold(), Save.Stage_GetStage());
        Visitor.Play();
        var gamer = new Gamer(Talent.Good, 1) { Revives = 2 };
        gamer.Play();
        Assert.True(gamer.Won, string.Join("\n", gamer.Rooms));
        Assert.Equal(Enumerable.Range(0, 11), gamer.Rooms.Select(r => r.Number));
        Assert.InRange(gamer.Skills.Count, 6, 12);
        Visitor.GoHome();
        Assert.True(Save.GetGold() > gold);
        Assert.Equal(chapter + 1, Save.Stage_GetStage());
        Assert.Null(GameObject.Find("BattleRoot"));
    }

    [Fact]
    public void WhoFallsCanPayForHisLifeOnceMore()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        Begin();
        long diamonds = Save.GetDiamond();
        var gamer = new Gamer(blind, 2) { Revives = 1 };
        gamer.Play();
        Assert.False(gamer.Won);
        Assert.True(gamer.Harm.Values.Sum(harm => harm.Lost) > 190, "he had one life");
        Assert.Equal(diamonds - 50, Save.GetDiamond());
        Visitor.GoHome();
        Visitor.Play();         // and again
        new Gamer(blind, 1).Play(() => GameLogic.Release.Mode.GetCurrentRoomID() == 1);
    }

    [Fact]
    public void WhoLeavesIsNotAskedAgain()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        Begin();
        new Gamer(Talent.Good, 1).Play(() => GameLogic.Release.Mode.GetCurrentRoomID() == 2);
        Visitor.Run(2);
        Visitor.Leave();
        Visitor.GoHome();
        Assert.True(CurrencyUICtrl.Current!.mLevelCtrl!.GameObject.ActiveInHierarchy);
        visitor.Return();
        visitor.Settle();
        Visitor.Run(2);
        Assert.False(WindowUI.IsWindowOpened(WindowID.WindowID_CheckBattleIn));
    }

    /// <summary>Rooms are drawn for whoever comes from below.</summary>
    [Fact]
    public void NobodyWaitsBehindASideGate()
    {
        using var visitor = new Visitor();
        Visitor.Enter("Anna", "first");
        Visitor.Arrive();
        Visitor.Play();
        var (rooms, map) = (GameLogic.Release.Mode.RoomGenerate!, GameLogic.Release.MapCreatorCtrl);
        var near = new List<string>();
        foreach (string gate in new[] { "leftdoor", "rightdoor" })
            foreach (int room in new[] { 2, 3, 4, 6, 7, 8, 9 })
            {
                rooms.SetCurrentRoomID(room - 1);
                map.m_RoomConfigList.Clear();
                map.m_RoomChildList.Clear();
                map.m_RoomConfigList.Add(2001);
                map.m_RoomChildList.Add(2101);
                rooms.EnterDoor(gate);
                if (GameLogic.Release.Entity.GetEntities().Exists(foe => !foe.IsBoos && Vector3.Distance(foe.position, GameLogic.Self!.position) < 5)) near.Add($"{gate} of room {room}");
                Visitor.Run(.1f);
            }
        Assert.Empty(near);
    }

    /// <summary>The game ends in a room, and the next start leads back there, also when the server takes its time.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnInterruptedRunGoesOn(bool serverIsQuick)
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        Begin();
        var gamer = new Gamer(Talent.Good, 1);
        gamer.Play(() => GameLogic.Release.Mode.GetCurrentRoomID() == 2);
        const int Egg = 3002006;
        Visitor.Run(1);
        for (int count = 1; count <= 2; count++) GameLogic.Hold.BattleData.AddEquip(new() { EquipID = Egg, Count = count });
        static (int, int) Harvest() => (GameLogic.Hold.BattleData.GetKillMonsters(), GameLogic.Hold.BattleData.GetEquips().Find(one => one.EquipID == Egg)!.Count);
        var (skills, keys, rooms, harvest) = (GameLogic.Self!.GetLearnSkill().Keys.ToArray(), Save.GetKey(), GameLogic.Hold.BattleData.GetLayer(), Harvest());
        Assert.Equal((true, 3), (harvest.Item1 > 0, harvest.Item2));
        visitor.Return();
        Visitor.Enter();
        Visitor.Until(WindowID.WindowID_CheckBattleIn);
        LogicClient.GetSingleton().WaitForServer = serverIsQuick;
        Visitor.Tap(WindowID.WindowID_CheckBattleIn, "Button_Sure");
        Visitor.Until(WindowID.WindowID_Battle);
        LogicClient.GetSingleton().WaitForServer = true;
        Visitor.Run(3);
        Assert.False(WindowUI.IsWindowOpened(WindowID.WindowID_CheckBattleIn));
        Assert.Equal((2, rooms), (GameLogic.Release.Mode.GetCurrentRoomID(), GameLogic.Hold.BattleData.GetLayer()));
        Assert.Equal(skills, GameLogic.Self!.GetLearnSkill().Keys);
        Assert.Equal(keys, Save.GetKey());
        Assert.Equal(harvest, Harvest());
        Assert.True(GameLogic.Paused, "the fight waits until he has looked around");
        Host.Point(new(360, 300), true);
        Visitor.Run(.1f);
        Host.Point(new(360, 300), false);
        gamer.Play(() => GameLogic.Release.Mode.GetCurrentRoomID() == 3);
    }
}
