using System;
using System.Collections.Generic;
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

    /// <summary>Twice, since a battle must leave nothing behind that the next one trips over.</summary>
    [Fact]
    public void TheGatesLeadOn()
    {
        var broken = new List<string>();
        Log.Written = (kind, text, _) =>
        {
            if (kind == LogKind.Exception) broken.Add(text);
        };
        Host.Start(typeof(GameLogic).Assembly, Stage.Content, Path.Combine(Path.GetTempPath(), "vodra-walk"));
        GameTables.Load();
        LocalModelManager tables = LocalModelManager.Instance;
        tables.Stage_Level_chapter1.Init(false);
        tables.Level_main.Init();
        var holder = new GameObject("holder");
        holder.AddComponent<HoldManager>();
        holder.AddComponent<SoundManager>();
        holder.AddComponent<ReleaseManager>();
        GameLogic.ResetPause();
        GameLogic.Hold.BattleData.Level_CurrentStage = 1;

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
        Log.Written = null;
        Assert.Empty(broken);
    }
}
