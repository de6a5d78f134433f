using System.Linq;

/// <summary>What a player does between the fights of a run, by the buttons he sees.</summary>
public sealed class RunTests
{
    [Fact]
    public void ASkillIsLearnedTheRunRestsAndEnds()
    {
        using var errors = new Errors();
        var player = new Player();
        player.TakeSkill();
        player.GoOn();
        player.TakeSkill();

        player.Run(3);
        Assert.Equal(0, Garbage.Of(() => player.Run(1)));       // the display costs nothing while nothing happens

        player.Tap("Button_Pause");
        player.Until(WindowID.WindowID_Pause);
        player.Run(1);
        Assert.Equal(0, Time.Scale);
        player.Tap("Button_Continue");
        player.Gone(WindowID.WindowID_Pause);
        Assert.Equal(1, Time.Scale);
        player.GoOn();      // the stick works again

        LocalSave.Instance.Modify_RebornCount(1);
        player.Die();
        player.Until(WindowID.WindowID_BattleReborn);
        player.Tap("Button_Close");     // he was still steering
        player.Run(.6f);
        Host.Point(new(360, 200), true);
        player.Run(.1f);
        Host.Point(new(360, 200), false);
        player.Run(.6f);
        Assert.True(WindowUI.IsWindowOpened(WindowID.WindowID_BattleReborn));
        player.Tap("Button_Buy");
        player.Gone(WindowID.WindowID_BattleReborn);
        player.Run(1);
        Assert.False(Player.Hero.GetIsDead());
        Assert.Equal(0, LocalSave.Instance.GetRebornCount());

        player.Run(3);
        player.Die();
        player.Until(WindowID.WindowID_BattleReborn);
        player.Run(.6f);
        player.Tap("Button_Close");
        player.Until(WindowID.WindowID_GameOver);
        player.Run(2);
        player.Tap("Button_Close");
        player.Until(WindowID.WindowID_Main);
        player.Gone(WindowID.WindowID_BattleLoad);
        Assert.Null(GameObject.Find("BattleRoot"));

        player.Begin();     // the next run finds nothing of this one
        Assert.Empty(Player.Hero.GetLearnSkill());
        player.TakeSkill();
        player.GoOn();
    }

    /// <summary>Shots, hits, numbers and sounds: two hundred bytes a frame, and no more with time.</summary>
    [Fact]
    public void AFightLeavesLittleGarbage()
    {
        var player = new Player();
        player.TakeSkill();
        player.GoOn();
        foreach (var fighter in GameLogic.Release.Entity.GetEntities().Append(Player.Hero)) fighter.m_EntityData.CurrentHP = fighter.m_EntityData.MaxHP = 1_000_000_000;
        player.Run(20);
        Assert.InRange(Garbage.Of(() => player.Run(5)) / 300, 1, 400);
    }

    /// <summary>Who gives a run up comes home, and can rest in the next one.</summary>
    [Fact]
    public void ARunCanBeLeft()
    {
        using var errors = new Errors();
        var player = new Player();
        for (int run = 0; run < 2; run++)
        {
            player.Tap("Button_Pause");
            player.Until(WindowID.WindowID_Pause);
            player.Run(.5f);
            Assert.Equal(0, Time.Scale);
            player.Tap("Button_Home");
            player.Until(WindowID.WindowID_PopWindow);
            player.Run(.5f);
            player.Tap("Button_Sure");
            player.Until(WindowID.WindowID_Main);
            player.Gone(WindowID.WindowID_BattleLoad);
            Assert.Equal(1, Time.Scale);
            player.Begin();
        }
    }
}
