using System.Linq;

/// <summary>The small windows of the camp's houses, the horn, the practice yard, and the season's task.</summary>
[Collection(VisitsLast.Visits)]
public sealed class HouseTests
{
    static LocalSave Save => LocalSave.Instance;

    [Fact]
    public void WhoLacksWoodIsLedToTheHutAndTheHornGathersAll()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle(12, Belongings.On(12)!);      // the hearth has room for a horn
        WindowUI.CloseWindow(WindowID.WindowID_NewFunction);
        Visitor.Rest(600);
        Visitor.Until("wood in the hut", () => Save.GetBuildData(3).ValueList[0] > 0);
        int wood = Save.CurrencyData[7];
        Visitor.Tap("bgParent/Wood");
        Visitor.Tap(WindowID.WindowID_WoodHouse, "GetReward");
        Visitor.Until("the wood", () => Save.CurrencyData[7] > wood);
        Visitor.Tap(WindowID.WindowID_WoodHouse, "Close_Btn");
        Visitor.Until("the camp", () => !WindowUI.IsWindowOpened(WindowID.WindowID_WoodHouse));
        Visitor.Rest(600);

        int[] before = Save.CurrencyData.ToArray();
        WindowUI.CloseWindow(WindowID.WindowID_NewFunction);
        Visitor.Tap("Bugle_Btn");
        Visitor.Tap(WindowID.WindowID_Aggregation, "Button_Gather");
        Visitor.Until("the horn to be done", () => !WindowUI.IsWindowOpened(WindowID.WindowID_Aggregation));
        foreach (int slot in (int[])[6, 7, 8, 9]) Assert.True(Save.CurrencyData[slot] > before[slot], $"currency {slot}");
        Visitor.Run(1);
        Assert.False(Visitor.IsThere("Bugle_Btn"));
    }

    [Fact]
    public void ABowIsTriedOnStrawAndTheHeroComesBack()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle(6, Belongings.On(6)!);
        WindowUI.CloseWindow(WindowID.WindowID_NewFunction);
        WindowUI.ShowWindow(WindowID.WindowID_WarriorBattalion);
        Visitor.Tap(WindowID.WindowID_WarriorBattalion, "Button_Try");
        Visitor.Until(WindowID.WindowID_Battle);
        Visitor.Until("the sign", () => Visitor.Texts.Any(text => text.EndsWith(" a second") && text != "0 a second"));
        Visitor.Run(10);
        Assert.Equal(4, GameLogic.Release.Entity.GetActiveEntityCount());
        Visitor.Leave();
        Visitor.Until(WindowID.WindowID_Main);
        Visitor.Run(1);
        WindowUI.CloseWindow(WindowID.WindowID_NewFunction);
        Visitor.Until(WindowID.WindowID_WarriorBattalion);
    }

    [Fact]
    [Trait("Speed", "slow")]
    public void TheSeasonsTaskPaysOnceADay()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle(12, Belongings.On(12)!);
        Visitor.Rest(24 * 60);
        Visitor.Until("the day of critical hits", () => AdventureTaskMgr.Today == 1002);
        int acorns = Save.CurrencyData[9];
        GameLogic.AskForRun(elite: true);
        Visitor.Until(WindowID.WindowID_Battle);
        Visitor.Until("the task", () => Visitor.Sees("0/20"));
        for (int i = 0; i < 20; i++) GameLogic.Self!.OnCrit!(1, GameLogic.Self);
        Assert.True(Visitor.Sees("20/20"));
        new Gamer(Talent.Good, 1).Play();
        Visitor.Until("coal", () => AdventureTaskMgr.IsDone && Save.GetPropByID(40003)?.Count == 1 && Save.CurrencyData[9] >= acorns + 15);
        Save.base_lg.Season_GetTaskReward(1002);
        Visitor.GoHome();
        Assert.Equal(1, Save.GetPropByID(40003)!.Count);
    }
}
