public class ClockTests
{
    /// <summary>Logic steps come every 273/4096 s of game time; a pause leaves no steps to catch up with.</summary>
    [Fact]
    public void LogicRunsInWholeSteps()
    {
        new Arena();
        GameLogic.SetInGame(true);
        var clock = new LockStepLogic();
        int Run(int frames, float scale = 1)
        {
            clock.StartLogic();
            Time.Scale = scale;
            for (; frames > 0; frames--)
            {
                Host.Step();
                clock.updateLogic();
            }
            return LockStepLogic.g_uGameLogicFrame;
        }
        Assert.Equal(1, Run(1));
        Assert.Equal(1, Run(3));
        Assert.Equal(151, Run(600));
        Assert.Equal(76, Run(600, 0.5f));
        Assert.Equal(0, Run(600, 0));
        GameLogic.SetPause(true);
        GameLogic.SetPause(true);
        GameLogic.SetPause(false);
        Assert.True(GameLogic.Paused);
        GameLogic.SetPause(false);
        Assert.Equal(1, Run(1));
    }

    /// <summary>The more important slow motion wins, and ends by real time.</summary>
    [Fact]
    public void SlowMotionEnds()
    {
        new Arena();
        var time = new TimeController();
        Assert.True(time.ChangeTimeScale(1, 0.5f, 1));
        Assert.False(time.ChangeTimeScale(1, 0.2f, 0));
        Host.Step(30);
        Assert.Equal(0.5f, Time.Scale);
        Host.Step(40);
        Assert.Equal(1, Time.Scale);
    }

    [Fact]
    public void BattleTimersWaitWhileThereIsNoBattle()
    {
        new Arena();
        int heard = 0;
        Jix.Util.Timer.Register(.1f, () => heard++);
        GameLogic.SetInGame(false);
        Host.Step(12);
        Assert.Equal(0, heard);
        GameLogic.SetInGame(true);
        Host.Step();
        Assert.Equal((1, 0), (heard, Jix.Util.Timer.GetTimers()));
    }
}
