/// <summary>Somebody who has never seen the game.</summary>
[Collection(VisitsLast.Visits)]
public sealed class GuideTests
{
    static bool Says(int line) => Visitor.Sees(LanguageManager.GetLanguageByTID("新手引导_" + line, LocalSave.Instance.GetUserName()));

    [Fact]
    public void AStrangerIsLedIntoTheFirstRun()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        Visitor.Enter();
        Visitor.Until(WindowID.WindowID_Main);
        Visitor.Until("a welcome", () => Says(15));
        Visitor.Until(WindowID.WindowID_CreateName);      // by itself, when nobody taps
        Visitor.Run(.4f);
        Visitor.Write("Name_InputField", "Wanda");
        Visitor.Tap("TrueButton");
        Visitor.Until("the name", () => Says(16) && Visitor.Sees("Wanda"));
        Visitor.Run(.4f);
        Visitor.Tap("closeButton");
        Visitor.Until("why", () => Says(17));
        Visitor.Until("the way", () => LocalSave.Instance.IsGuideNow, 15);
        Visitor.Tap("0/Button_Click");                    // in the dark nothing can be touched
        Assert.False(WindowUI.IsWindowOpened(WindowID.WindowID_MainHouse));
        Visitor.Tap("Button_2/Button");
        Visitor.Run(1);
        Assert.True(LocalSave.Instance.IsGuideNow);
        Visitor.Until(WindowID.WindowID_Battle);          // who does not know what to do has it done
        Assert.False(LocalSave.Instance.IsGuideNow);
        Visitor.Until("how to walk", () => Says(1));
        Assert.Equal(3, GameLogic.Hold.Guide.mWord.process);
    }
}
