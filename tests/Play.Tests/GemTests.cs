/*
 * Plays the gem feature through its windows by tapping named buttons, then checks the result in
 * the local save, the hero's life and the visible text. One test combines chips in the forge, sets
 * the gem into a worn cape and takes it out again; the other starts from the cape and makes the
 * gem on the way. Both begin with a visitor, a settled level, gifts and a built forge, since the
 * later taps rely on these. The save is reached through a static instance, and sharing one xUnit
 * collection keeps the tests from running in parallel.
 */
using System.Linq;

/// <summary>Gems are combined in the forge and set into what the hero wears.</summary>
[Collection(VisitsLast.Visits)]
public sealed class GemTests
{
    const int Forge = 8, BlueCape = 1030103, Chip = 5000201, Rough = 5000202, Place = 2;

    /// <summary>
    /// An item with no entry in the save counts as 0, so a wait for zero ends whether the entry is
    /// gone or merely empty.
    /// </summary>
    static int Have(int item) => LocalSave.Instance.GetPropByID(item)?.Count ?? 0;

    [Fact]
    public void ThreeChipsBecomeAnEmeraldForTheCape()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle(level: 5);
        // Four chips, where a combine uses three: 4 - 3 leaves the single chip that the second,
        // refused attempt needs.
        visitor.Gift($"2:100 3:500 6:200 7:200 8:5 item:{Chip}:4 item:{BlueCape}:1");
        Visitor.Build(Forge);

        Visitor.OpenHouse(Forge);
        Visitor.Tap("Gem_Btn");
        Visitor.Tap("2/Button");                                  // emeralds
        Visitor.Run(.4f);
        Visitor.Tap($"{Rough}/gem_Btn");
        Visitor.Tap(WindowID.WindowID_TribeInfo, "Button_Combine");
        Visitor.Until("the emerald", () => Have(Rough) == 1 && Have(Chip) == 1);
        Visitor.Run(1.5f);
        Visitor.Tap(WindowID.WindowID_TribeInfo, "Button_Combine");      // one chip is not enough
        Visitor.Run(1);
        Assert.Equal((1, 1), (Have(Rough), Have(Chip)));
        Visitor.Tap(WindowID.WindowID_TribeInfo, "Close_Btn");
        Visitor.Run(1);

        Visitor.OpenHero();
        Visitor.Tap("0/mButton");
        Visitor.Tap(WindowID.WindowID_EquipInfo, "Button_Wear");
        Visitor.Until("the cape on the hero", () => LocalSave.Instance.Get_WearEquipByPos(Place)?.EquipID == BlueCape);
        Visitor.Run(1.5f);
        // Read with the cape already on, so the 55 gained below comes from the gem alone and must
        // vanish once it is taken out.
        int plain = Visitor.Life;
        Visitor.Tap($"{Place}/button");
        Visitor.Tap(WindowID.WindowID_EquipInfo, "Icon_Btn");
        Visitor.Tap(WindowID.WindowID_GemPanel, "Com_Button");
        Visitor.Until("the emerald in the cape", () => Have(Rough) == 0);
        Visitor.Run(1.5f);
        Assert.Equal(plain + 55, Visitor.Life);
        Visitor.Tap(WindowID.WindowID_EquipInfo, "Com_Button");
        Visitor.Until("it in the bag again", () => Have(Rough) == 1);
        Visitor.Run(1.5f);
        Assert.Equal(plain, Visitor.Life);
        Assert.True(Visitor.Sees("Room for a gem"));
        var socket = Visitor.WindowOf(WindowID.WindowID_EquipInfo).GetComponentsInChildren<EquipGemOne>().First(row => row.GameObject.ActiveInHierarchy);
        float beside = socket.Text_Attr.RectTransform.Rect.Width;
        socket.SetBtnCanClick(false);                             // as for a piece that is only looked at; the row is used again
        Assert.True(socket.Text_Attr.RectTransform.Rect.Width > beside);
        socket.SetBtnCanClick(true);
        Assert.Equal(beside, socket.Text_Attr.RectTransform.Rect.Width);
        Visitor.Tap(WindowID.WindowID_EquipInfo, "Button_Close");
        Visitor.Run(1);
        Visitor.Tap("2/mButton");       // the emerald itself has none
        // The window must be open before the text is looked for, or its absence would prove
        // nothing.
        Visitor.Until(WindowID.WindowID_EquipInfo);
        Visitor.Run(1);
        Assert.False(Visitor.Sees("Room for a gem"));
        Visitor.Tap(WindowID.WindowID_EquipInfo, "Button_Close");
        Visitor.Run(1);
    }

    [Fact]
    public void ABetterGemIsMadeOnTheWayToASocket()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle(level: 5);
        // Exactly three chips, so the combine leaves none and one rough emerald.
        visitor.Gift($"2:100 3:500 6:200 7:200 8:5 item:{Chip}:3 item:{BlueCape}:1");
        Visitor.Build(Forge);
        Visitor.Run(1);
        Visitor.Dismiss();
        Visitor.OpenHero();
        Visitor.Tap("0/mButton");
        Visitor.Tap(WindowID.WindowID_EquipInfo, "Icon_Btn");
        Visitor.Tap(WindowID.WindowID_GemPanel, "Make_Button");
        Visitor.Tap(WindowID.WindowID_GemComPanel, "Button_Combine");
        Visitor.Until("a rough emerald", () => Have(Rough) == 1 && Have(Chip) == 0);
        Visitor.Run(1.5f);
        // Picks the active row by its count text, x1 being the one new emerald; inactive rows are
        // skipped because the search may return them too.
        Visitor.Tap(System.Array.Find(GameObject.FindComponents<GemComOneCtrl>(), gem => gem.GameObject.ActiveInHierarchy && gem.Num_Text.Value == "x1")!.gem_Btn);
        Assert.True(Visitor.Sees("Rough Emerald\n"));       // told although the cape has the window for it
        Visitor.Tap(WindowID.WindowID_GemComPanel, "Button_Close");
        Visitor.Tap(WindowID.WindowID_GemPanel, "Com_Button");
        Visitor.Until("it in the cape", () => Have(Rough) == 0);
        Visitor.Run(1);
    }
}
