using System.Linq;

/// <summary>The travelling players: a show is watched, and what it pays is there.</summary>
[Collection(VisitsLast.Visits)]
public sealed class ShowTests
{
    static LocalSave Save => LocalSave.Instance;
    static int Keys => Save.GetUserInfo().Key;

    static void Watch(WindowID window)
    {
        Visitor.Until("the stage", () => Visitor.Find(window, "Button_Ad") is { GameObject.ActiveInHierarchy: true });
        Visitor.Tap(window, "Button_Ad");
        Visitor.Until(WindowID.WindowID_AdInside);
        Visitor.Until("the end of the play", () => !WindowUI.IsWindowOpened(WindowID.WindowID_AdInside));
    }

    /// <summary>Keys for a show, also when the server falls in the middle of it; three a day, and then nobody offers one.</summary>
    [Fact]
    public void AShowBringsKeys()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle();
        int keys = Keys;
        WindowUI.ShowWindow(WindowID.WindowID_KeyBuy);
        Watch(WindowID.WindowID_KeyBuy);
        Visitor.Until("the keys", () => Keys == keys + 3);
        Assert.Equal(2, Save.UserInfo_GetAdKeyCount());

        Assert.True(Visitor.Find(WindowID.WindowID_KeyBuy, "Button_Ad") is { GameObject.ActiveInHierarchy: true });       // else one takes it for the last
        Visitor.Tap(WindowID.WindowID_KeyBuy, "Button_Ad");
        Visitor.Until(WindowID.WindowID_AdInside);
        visitor.Return();
        visitor.Settle();
        Assert.Contains(Save.GetMailList().Values, letter => letter.MoneyType[0] == 1 && letter.MoneyValue[0] == 3);
        Assert.Equal(1, Save.UserInfo_GetAdKeyCount());

        WindowUI.ShowWindow(WindowID.WindowID_KeyBuy);
        Watch(WindowID.WindowID_KeyBuy);
        Visitor.Run(12);
        Assert.Null(Visitor.Find(WindowID.WindowID_KeyBuy, "Button_Ad"));
    }

    /// <summary>On the way the players have a wheel: it stops at what the server has paid.</summary>
    [Fact]
    public void AStageOnTheWayTurnsAWheel()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle();
        Visitor.Play();
        Visitor.Run(3);
        var stage = GameLogic.Release.MapCreatorCtrl.CreateGoodNotTrap(9113, 8, 11)!;
        Visitor.Run(2);
        Player.Hero.SetPosition(stage.Transform.Position);
        Visitor.Until(WindowID.WindowID_EventAdTurnTable);
        long owned = Save.GetGold() + Save.GetDiamond();
        var sectors = GameObject.FindComponents<GameTurnTableCtrl>()[0].mList;
        int[] prizes = [.. sectors.Select(s => s.mData.value)];
        Watch(WindowID.WindowID_EventAdTurnTable);
        Visitor.Until("the wheel's end", () => sectors.Exists(s => s.mData.type == TurnTableType.Get));
        Assert.Equal(owned + prizes[sectors.FindIndex(s => s.mData.type == TurnTableType.Get)], Save.GetGold() + Save.GetDiamond());
        Visitor.Until("the way on", () => !WindowUI.IsWindowOpened(WindowID.WindowID_EventAdTurnTable));
    }
}
