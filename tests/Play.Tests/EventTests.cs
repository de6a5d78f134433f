/// <summary>What waits in a won room lets the hero go on, however he parts from it.</summary>
public sealed class EventTests
{
    [Theory]
    [InlineData(WindowID.WindowID_EventAngel, "buttonok1")]
    [InlineData(WindowID.WindowID_EventAngel, "buttonok2")]
    [InlineData(WindowID.WindowID_EventDemon, "buttonok")]
    [InlineData(WindowID.WindowID_EventDemon, "buttoncancel")]
    [InlineData(WindowID.WindowID_EventGodWish, "Button_Close")]
    [InlineData(WindowID.WindowID_EventBlackShop, "Button_Close")]
    [InlineData(WindowID.WindowID_GetSkillList, "Button_Click")]
    public void ItEndsOnce(WindowID window, string button)
    {
        using var errors = new Errors();
        var player = new Player();
        int ended = 0;
        Mvc.RemoveProxy(nameof(TryCreateEventsProxy));
        Mvc.Register(new TryCreateEventsProxy(new TryCreateEventsProxy.Transfer { Callback = () => ended++ }));
        Player.Hero.NowSkillType = 1;
        WindowUI.ShowWindow(window);
        player.Run(2.5f);
        Assert.Equal(0, ended);
        player.Tap(button);
        player.Gone(window);
        Assert.Equal(1, ended);
        Assert.True(GameLogic.Release.Game.MoveJoy!.Active);        // the player has the hero back
    }

    /// <summary>What the server has confirmed is granted, once, and stays marked.</summary>
    [Fact]
    public void WishesComeTrueWhenTheyArePaid()
    {
        using var errors = new Errors();
        var player = new Player();
        WindowUI.ShowWindow(WindowID.WindowID_EventGodWish);
        foreach (var wish in new System.Collections.Generic.List<TableTool.God_Wish>(Player.Hero.mGodWishDict.Keys))
        {
            Assert.False(Player.Hero.mGodWishDict[wish]);
            Mvc.Send("BattleRefreshOblationGodWish_OnCall", wish.ID);
            Assert.True(Player.Hero.mGodWishDict[wish]);
            if (wish.GodType > 0) WindowUI.CloseWindow(WindowID.WindowID_GetSkillList);
        }
    }
}
