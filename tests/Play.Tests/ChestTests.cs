using System.Linq;

/// <summary>Chests: found ones and the camp's gift, opened with the reel, one more for diamonds.</summary>
[Collection(VisitsLast.Visits)]
public sealed class ChestTests
{
    const int Wooden = 7000001;

    static LocalSave Save => LocalSave.Instance;
    static int Owned => ChestKeeper.Owned(LocalSave.TimeBoxType.BoxChoose_Wooden);
    static int Things => Save.mEquip.list.Values.Where(one => one.EquipID != Wooden).Sum(one => one.Count);

    /// <summary>Through the reel to all prizes.</summary>
    static void See()
    {
        Visitor.Until(WindowID.WindowID_BoxOpen);
        Visitor.Run(1.5f);
        Visitor.Tap(WindowID.WindowID_BoxOpen, "Button_Shadow");
        Visitor.Until("all prizes", () => Visitor.Find(WindowID.WindowID_BoxOpen, "mButtonClose") is not null);
    }

    [Fact]
    public void WhatIsShownIsOwned()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle(level: 3);
        Assert.False(Visitor.IsThere("Chests/Button_Box"));
        visitor.Gift($"item:{Wooden}:13 2:100");
        Assert.True(Visitor.StarOf(PAGE_TYPE.EQUIP).Active);
        Visitor.OpenHero();

        // one out of the bag has a small window of its own
        int before = Things;
        Visitor.Tap("4/mButton");
        Visitor.Tap(WindowID.WindowID_EquipInfo, "Button_Wear");
        Visitor.Until(WindowID.WindowID_RewardBoxOpen);
        Visitor.Tap(WindowID.WindowID_RewardBoxOpen, "SureBtn");
        Visitor.Until("the bag again", () => !WindowUI.IsWindowOpened(WindowID.WindowID_RewardBoxOpen));
        Visitor.Run(1);
        Assert.True(Things > before && Owned == 12 && !WindowUI.IsWindowOpened(WindowID.WindowID_BoxOpen));
        WindowUI.CloseWindow(WindowID.WindowID_EquipInfo);
        Visitor.Run(1);
        int things = Things;
        Visitor.Tap("Chests/Button_Box");
        Visitor.Tap(WindowID.WindowID_BoxChoose, "mButton");
        See();
        Assert.Equal(2, Owned);
        var shown = Visitor.WindowOf(WindowID.WindowID_BoxOpen).GetComponentsInChildren<PropOneEquip>().Where(cell => cell.GameObject.ActiveInHierarchy).Sum(cell => int.TryParse(cell.Text_Value.Value.TrimStart('x'), out int count) ? count : 1);
        Assert.Equal(things + shown, Things);

        // one more, while the server falls
        long diamonds = Save.GetDiamond();
        Visitor.Tap(WindowID.WindowID_BoxOpen, "mButtonRetry");
        Visitor.Until(WindowID.WindowID_PopWindow);
        visitor.Crash();
        Visitor.Agree();
        Visitor.Until("the server", () => !WindowUI.IsWindowOpened(WindowID.WindowID_NetDoing));
        Visitor.Run(2);
        if (Save.GetDiamond() == diamonds)
        {
            ChestKeeper.Get(LocalSave.TimeBoxType.BoxChoose_Wooden, true);      // the button would open what is there
            Visitor.Agree();
        }
        Visitor.Until("the price", () => Save.GetDiamond() == diamonds - 40);
        See();
        Visitor.Tap(WindowID.WindowID_BoxOpen, "mButtonClose");
        Assert.Equal(2, Owned);

        // the camp's gift comes after a day, and once
        Visitor.Tap(WindowID.WindowID_BoxChoose, "mButton");
        See();
        Visitor.Tap(WindowID.WindowID_BoxOpen, "mButtonClose");
        Visitor.Rest(24 * 60);
        Visitor.Tap(WindowID.WindowID_BoxChoose, "mButton");
        See();
        Visitor.Tap(WindowID.WindowID_BoxOpen, "mButtonClose");
        Assert.Equal((0, false), (Owned, ChestKeeper.HasAny));
    }
}
