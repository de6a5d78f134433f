/// <summary>What friends leave by the path while one is away.</summary>
[Collection(VisitsLast.Visits)]
public sealed class BasketTests
{
    const int Tree = 7, Neighbour = 108, Thread = 2000001;

    static LocalSave Save => LocalSave.Instance;
    static int Threads => Save.GetPropByID(Thread)?.Count ?? 0;

    static bool CanTake => Visitor.Find(WindowID.WindowID_AdHarvest, "Button_Take") is ButtonCtrl { bEnable: true };

    [Fact]
    public void ANeighbourFillsTheBasketAndItIsEmptiedOnce()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle(level: 4);
        visitor.Gift("2:100 3:100 7:100 9:400");
        Assert.False(Visitor.IsThere("Basket/Button_Open"));
        Save.mHarvest.isKnown = false;      // another test may have had this player
        Visitor.Build(Tree);
        // it stands there empty, and leads to whoever fills it
        Visitor.Tap("Basket/Button_Open");
        Visitor.Tap(WindowID.WindowID_AdHarvest, "Button_Take");
        Visitor.Until(WindowID.WindowID_TribeInfo);
        Visitor.Run(.4f);
        Visitor.Tap($"{Neighbour}/Add_Button");
        Visitor.Until(WindowID.WindowID_CardLevelUp);
        Visitor.Tap(WindowID.WindowID_CardLevelUp, "Button_Close");
        Visitor.Tap(WindowID.WindowID_TribeInfo, "Close_Btn");
        Visitor.Until("the fox", () => Visitor.Sees(Texts.Tell("新手引导_56")));
        Visitor.Run(6);

        // too early: it tells how long
        Visitor.Tap("Basket/Button_Open");
        Visitor.Until(WindowID.WindowID_AdHarvest);
        Visitor.Run(.5f);
        Assert.False(CanTake);
        Visitor.Tap(WindowID.WindowID_AdHarvest, "Button_Close");

        // it greets who comes back, and the server falls while it is being emptied
        Visitor.Rest(7 * 60);
        visitor.Return();
        Visitor.Enter();
        Visitor.Until(WindowID.WindowID_AdHarvest);
        var (gold, threads) = (Save.GetGold(), Threads);
        Visitor.Run(1);
        visitor.Crash();
        Visitor.Tap(WindowID.WindowID_AdHarvest, "Button_Take");
        Visitor.Until("the server", () => CanTake && !WindowUI.IsWindowOpened(WindowID.WindowID_NetDoing));
        Visitor.Run(2);
        if (Save.GetGold() == gold) Visitor.Tap(WindowID.WindowID_AdHarvest, "Button_Take");
        Visitor.Until("the gold", () => !WindowUI.IsWindowOpened(WindowID.WindowID_AdHarvest));
        Assert.InRange(Save.GetGold() - gold, 420, 425);
        Assert.Equal(threads + 1, Threads);
        Visitor.Run(2);
        Assert.False(Save.mHarvest.get_can_reward());

        // on the way to a run it is there as soon as it is worth it
        Mvc.Send("MainUI_TouchPage", (int)PAGE_TYPE.WORD);
        Visitor.Run(1);
        Assert.False(Visitor.IsThere("Button_Harvest"));
        Visitor.Rest(61);
        Assert.True(Visitor.IsThere("Button_Harvest"));
    }
}
