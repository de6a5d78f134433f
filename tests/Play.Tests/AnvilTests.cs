/*
 * Plays the forge from building the house to wearing the brooch, mostly by tapping buttons as a
 * player would. Between taps it waits for the saved data or a window to show that the server has
 * answered, since the next step depends on it. Two interruptions are tried on the way: a server
 * crash during the work, and a player who is not at the anvil when it ends.
 */
using System.Linq;

/// <summary>Stone, wood and hammers become a jewel, which waits also for who was away.</summary>
[Collection(VisitsLast.Visits)]
public sealed class AnvilTests
{
    const int Hearth = 0, Forge = 8, Seeds = 40002, AcornBrooch = 1070101, Place = 6;

    static LocalSave Save => LocalSave.Instance;

    static void OpenAnvil()
    {
        Visitor.OpenHouse(Forge);
        Visitor.Tap("Anvil_Btn");
        Visitor.Run(.4f);
    }

    [Fact]
    public void ABroochIsMadeWornAndKept()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle(level: 6);
        visitor.Gift($"2:100 3:5000 6:900 7:900 8:90 item:{Seeds}:9");
        Visitor.Build(Forge);
        foreach (int house in new[] { Hearth, Forge })
        {
            // A level takes a start, a rest and then a completion; the hearth goes before the
            // forge.
            Save.base_lg.Player_BuildListLevelUp(house);
            Visitor.Run(.3f);
            Visitor.Rest(31);
            Save.base_lg.Player_BuildListLevelUpComplate(house);
            Visitor.Until("a larger house", () => Save.GetBuildData(house).Level == 2);
        }

        Visitor.Run(1.5f);
        Visitor.Dismiss();
        OpenAnvil();
        Visitor.Tap("3/UnclockBtn");
        Visitor.Until("a lit fire", () => Save.CustomData[325] == 1);
        Visitor.Run(.3f);
        Visitor.Tap("3/ForgeBtn");
        Visitor.Run(.3f);
        Visitor.Tap("Stone/More10");
        Visitor.Tap("Wood/Less10");      // he has plenty, and the notice says the same as the window
        Visitor.Tap("mForgeParent/ForgeBtn");
        // Two texts must end this way, the window's own and the notice's. Tapping More10
        // afterwards brings the wood back to a sufficient amount.
        Visitor.Until("why not", () => Visitor.Texts.Count(text => text.EndsWith("at least 20 of Wood")) == 2);
        Visitor.Tap("Wood/More10");
        int stone = Save.CurrencyData[6];
        Visitor.Tap("mForgeParent/ForgeBtn");
        // The slot has to hold a piece and exactly 45 stone must be gone, so both sides of the
        // trade are checked.
        Visitor.Until("the anvil at work", () => Save.ForgeDataList[3].UID > 0 && Save.CurrencyData[6] == stone - 45);
        visitor.Crash();
        Save.base_lg.Item_BuildSmithGetReward(3);      // nobody hears it
        Visitor.Until(WindowID.WindowID_NetDoing);
        Visitor.Until("the server", () => !WindowUI.IsWindowOpened(WindowID.WindowID_NetDoing));
        Visitor.Rest(11);
        Visitor.Run(3);
        Visitor.Tap("3/GetBtn");
        // Dividing by 100 drops the last two digits, so any number from 1070100 to 1070199 passes.
        Visitor.Until("a brooch", () => Save.GetHaveEquips(false).Exists(one => one.EquipID / 100 == AcornBrooch / 100));
        Visitor.Run(.5f);
        Visitor.Tap("mSuccParent/TrueBtn");
        // The mixture is remembered once, with the 45 stone that were paid above.
        Assert.Single(Save.allFormulaList, plan => plan.MatList[0] == 45);
        Visitor.Tap(WindowID.WindowID_TribeInfo, "Close_Btn");
        Visitor.Run(1);

        Save.base_lg.Item_BuildSmithMakeStart(3, false);        // he has left the house before the fire answers
        Visitor.Until("something from the fire", () => Save.Forged != null);
        // Opening the house again must bring up the result that waited in Forged, so it can be
        // confirmed as usual.
        Visitor.OpenHouse(Forge);
        Visitor.Tap("mSuccParent/TrueBtn");
        Visitor.Tap(WindowID.WindowID_TribeInfo, "Close_Btn");
        Visitor.Run(1);

        Visitor.OpenHero();
        // Read before the brooch is put on, as the measure for the gain of at least 20.
        int plain = Visitor.Life;
        Visitor.Tap("0/mButton");
        Visitor.Tap(WindowID.WindowID_EquipInfo, "Button_Wear");
        Visitor.Until("it on the hero", () => Save.Get_WearEquipByPos(Place)?.EquipID / 100 == AcornBrooch / 100);
        Visitor.Run(1.5f);
        Assert.True(Visitor.Life >= plain + 20);
    }
}
