using System;
using System.Collections.Generic;

/// <summary>The first chapter from its first room to its boss, with whatever stands in the way killed at once.</summary>
public sealed class WalkTests
{
    const int Boss = 10;
    readonly LockStepLogic clock = new();

    void Run(float seconds)
    {
        for (int i = 0; i < seconds * 60; i++)
        {
            Host.Step();
            clock.updateLogic();
        }
    }

    /// <summary>Kills whoever comes, and meets whoever waits afterwards.</summary>
    void Win()
    {
        var met = new HashSet<EventObjectBase>();      // some stay for another visit
        for (int i = 0; i < 200 && !GameLogic.Release.Mode.RoomGenerate!.IsDoorOpen(); i++)
        {
            Run(0.3f);
            GameLogic.Release.Entity.KillAllMonster();
            EventObjectBase[] waiting = Array.FindAll(GameObject.FindComponents<EventObjectBase>(), e => e is not EventSpringCtrl && !met.Contains(e));
            if (met.Count > 0 && waiting.Length == 0) Mvc.Told<TryCreateEventsProxy.Transfer>()?.Callback?.Invoke();
            if (waiting.Length == 0) continue;
            GameLogic.Self!.SetPosition(waiting[0].Transform.Position);
            met.Add(waiting[0]);
        }
        GameLogic.Release.Game.JoyEnable(true);     // a god takes it away until its window closes
        GameLogic.Self!.SetPosition(new(0, 0, GameLogic.Release.MapCreatorCtrl.height / 2 * GameLogic.RoomScaleZ - 2));
    }

    /// <summary>Twice, since a battle must leave nothing behind that the next one trips over.</summary>
    [Fact]
    public void TheGatesLeadOn()
    {
        using var errors = new Errors();
        Player.Open();
        for (int run = 0; run < 2; run++)
        {
            GameLogic.Hold.BattleData.SetMode(GameMode.eLevel, BattleSource.eWorld);
            GameLogic.Release.Mode.Init();
            GameLogic.Release.Game.SetRunning();
            for (int room = 0; room < Boss; room++)
            {
                Assert.Equal(room, GameLogic.Release.Mode.GetCurrentRoomID());
                Win();
                Run(3.5f);
                Assert.Equal(0, Garbage.Of(() => Run(1)));       // a steady frame allocates nothing
                Host.Point(new(360, 300), true);
                Run(0.1f);
                Host.Point(new(360, 420), true);
                for (int i = 0; i < 50 && GameLogic.Release.Mode.GetCurrentRoomID() == room; i++) Run(0.1f);
                Host.Point(new(360, 420), false);
                Run(0.1f);
            }
            Assert.Equal(Boss, GameLogic.Release.Mode.GetCurrentRoomID());
            Run(1);
            GameLogic.Release.Entity.KillAllMonster();
            Run(3);
            Assert.Equal(Boss, GameLogic.Hold.BattleData.GetLayer());
            GameLogic.Release.Release();
            Assert.Null(GameObject.Find("BattleRoot"));
        }
        Assert.DoesNotContain(errors.Take(), error => !error.StartsWith("Error: there is no "));       // content still grows
    }
}
