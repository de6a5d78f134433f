using System;
using System.IO;
using TableTool;

/// <summary>The first chapter's rooms, walked through by the joystick.</summary>
public sealed class WalkTests
{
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
        LocalModelManager.Instance.Stage_Level_chapter1.Init(false);
        LocalModelManager.Instance.Level_main.Init();
        var holder = new GameObject("holder");
        holder.AddComponent<HoldManager>();
        holder.AddComponent<SoundManager>();
        holder.AddComponent<ReleaseManager>();
        GameLogic.Hold.BattleData.Level_CurrentStage = 1;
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
            for (int room = 0; room < 3; room++)
            {
                Assert.Equal(room, GameLogic.Release.Mode.GetCurrentRoomID());
                Run(3.5f);
                long before = GC.GetAllocatedBytesForCurrentThread();
                Run(1);
                Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());       // a steady frame allocates nothing
                Host.Point(new(360, 300), true);
                Run(0.1f);
                Host.Point(new(360, 420), true);
                for (int i = 0; i < 50 && GameLogic.Release.Mode.GetCurrentRoomID() == room; i++) Run(0.1f);
                Host.Point(new(360, 420), false);
                Run(0.1f);
            }
            Assert.Equal(3, GameLogic.Release.Mode.GetCurrentRoomID());
            GameLogic.Release.Release();
            Assert.Null(GameObject.Find("BattleRoot"));
        }
        Assert.DoesNotContain(errors.Take(), error => !error.StartsWith("Error: there is no "));       // content still grows
    }
}
