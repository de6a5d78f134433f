using System;
using System.Collections.Generic;
using System.Linq;
using TableTool;

/// <summary>The prayer boxes: what the window shows is what the player has paid for and owns.</summary>
[Collection(VisitsLast.Visits)]
public sealed class PrayerTests
{
    static LocalSave Save => LocalSave.Instance;
    static List<string> Bag => [.. Save.GetHaveEquips(false).Select(one => one.UniqueID)];

    static void OpenBox(int box)
    {
        Visitor.Tap("Button_4/Button");
        Visitor.Run(.6f);
        Visitor.Tap($"{box}/Button_Retry");
        Visitor.Until(WindowID.WindowID_BoxOpenSingle);
    }

    static string[] Shown => [.. Visitor.WindowOf(WindowID.WindowID_BoxOpenSingle).GetComponentsInChildren<EquipOneCtrl>()
        .Where(cell => cell.GameObject.ActiveInHierarchy).Select(cell => cell.equipdata!.UniqueID)];

    /// <summary>Prays, and compares what is shown with what is new in the bag.</summary>
    static void Pray(string button, int things, long price) => Pray(() => Ask(button), things, price);

    static void Ask(string button)
    {
        Visitor.Tap(WindowID.WindowID_BoxOpenSingle, button);
        Visitor.Agree();
    }

    static void Pray(Action touch, int things, long price)
    {
        long diamonds = Save.GetDiamond();
        var before = Bag;
        touch();
        Visitor.Until("the things", () => Shown.Length == things);
        Assert.Equal(diamonds - price, Save.GetDiamond());
        Assert.Equal(Bag.Except(before).Order(), Shown.Order());
        Visitor.Run(2);
    }

    [Fact]
    public void WhatIsShownIsPaidAndOwned()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle();
        visitor.Gift("2:1450");
        Pray(() => OpenBox(0), 1, 0);       // what is free opens with the first touch
        Pray("Button_Retry", 1, 60);
        Pray("Button_Retry", 1, 80);
        Pray("mButtenTen", 10, 600);

        // too little for another ten: nothing is asked
        Ask("mButtenFive");
        Visitor.Run(4);
        var (diamonds, bag) = (Save.GetDiamond(), Bag);
        Visitor.Tap(WindowID.WindowID_BoxOpenSingle, "mButtenTen");
        Visitor.Run(2);
        Assert.Equal((diamonds, bag.Count), (Save.GetDiamond(), Bag.Count));

        // no room for ten
        visitor.Gift($"item:1030101:{Save.item_lg.GetItemBox(2)!.GetIdleNum() - 9} 2:700");
        (diamonds, bag) = (Save.GetDiamond(), Bag);
        Visitor.Tap(WindowID.WindowID_BoxOpenSingle, "mButtenTen");
        Visitor.Until("the refusal", () => Visitor.Sees(Texts.Tell("error_904")));
        Assert.Equal((diamonds, bag.Count), (Save.GetDiamond(), Bag.Count));

        // the game ends while the box still shakes
        Ask("mButtenFive");
        visitor.Return();
        visitor.Settle();
        Assert.Contains((diamonds - Save.GetDiamond(), Bag.Count - bag.Count), new[] { (0L, 0), (300L, 5) });
    }

    [Fact]
    public void EveryBoxListsWhatItGives()
    {
        Player.Open();
        var tables = LocalModelManager.Instance;
        foreach (PrayerBox box in tables.Box_SilverNormalBox.GetAllBeans().Concat<PrayerBox>(tables.Box_SilverBox.GetAllBeans()))
        {
            var gives = tables.Drop_Drop.GetBeanById(box.SingleDrop)!.Rand1.Select(entry => int.Parse(entry.Split(',')[1])).ToList();
            if (box is Box_SilverBox large) gives.AddRange(tables.Drop_Drop.GetThings(large.PurpleDrop));
            Assert.Equal(gives.Distinct().Order(), box.GetShown(new() { MaxWeeks = 1 }).Order());
        }
    }
}
