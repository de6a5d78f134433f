using System;
using System.IO;
using TableTool;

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

    static void Start()
    {
        string root = AppContext.BaseDirectory;
        while (!Directory.Exists(Path.Combine(root, "build/content"))) root = Path.GetDirectoryName(root)!;
        Host.Start(typeof(GameLogic).Assembly, Path.Combine(root, "build/content"), Directory.CreateTempSubdirectory("walk").FullName);
        GameTable.Instance.CacheConfig(null);
        LocalModelManager tables = LocalModelManager.Instance;
        tables.Stage_Level_chapter1.Init(false);
        tables.Stage_Level_stagechapter.Init();
        tables.Level_main.Init();
        tables.Level_map.Init();
        tables.Level_monster.Init();
        var holder = new GameObject("holder");
        holder.AddComponent<HoldManager>();
        holder.AddComponent<SoundManager>();
        holder.AddComponent<ReleaseManager>();
        GameLogic.Hold.BattleData.Level_CurrentStage = 1;
    }

    /// <summary>Kills what is there and closes the room's event, until the doors open.</summary>
    void Win()
    {
        RoomGenerateBase rooms = GameLogic.Release.Mode.RoomGenerate!;
        for (int second = 0; second < 30 && !rooms.IsDoorOpen(); second++)
        {
            Run(1);
            GameLogic.Release.Entity.KillAllMonster();
            if (GameLogic.PausedDmg) (Mvc.GetProxy(nameof(TryCreateEventsProxy))?.Data as TryCreateEventsProxy.Transfer)?.Callback?.Invoke();
        }
        Assert.True(rooms.IsDoorOpen());
    }

    /// <summary>Twice, since a battle must leave nothing behind that the next one trips over.</summary>
    [Fact]
    public void TheGatesLeadOn()
    {
        using var errors = new Errors();
        Start();
        for (int run = 0; run < 2; run++)
        {
            GameLogic.Hold.BattleData.SetMode(GameMode.eLevel, BattleSource.eWorld);
            GameLogic.Release.Mode.Init();
            GameLogic.Self!.SetPosition(new(0, 0, -5));
            GameLogic.Release.Game.SetRunning();
            for (int room = 0; room < Boss; room++)
            {
                Assert.Equal(room, GameLogic.Release.Mode.GetCurrentRoomID());
                Win();
                Run(2);
                long before = GC.GetAllocatedBytesForCurrentThread();
                Run(1);
                Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());       // a steady frame allocates nothing
                // stones stand in the way from the other side
                GameLogic.Self!.SetPosition(new(0, 0, (GameLogic.Release.MapCreatorCtrl.height / 2 - 1) * GameLogic.RoomScaleZ));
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
