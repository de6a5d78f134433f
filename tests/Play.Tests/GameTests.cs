using System;
using System.Collections.Generic;

/// <summary>The games beside the chapters.</summary>
[Collection(VisitsLast.Visits)]
public sealed class GameTests
{
    static LocalSave Save => LocalSave.Instance;

    [Fact]
    public void AGoldenHourPaysTwiceADay()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle(6, Belongings.On(6)!);
        long gold = Save.GetGold();
        int keys = Save.GetKey();

        Open(0);
        Visitor.Run(2);
        Visitor.Leave();
        Visitor.Until(WindowID.WindowID_Main);
        Save.base_lg.Game_GetPrize(1101);       // nobody has won it
        Visitor.Run(2);
        Assert.Equal((gold, 2), (Save.GetGold(), Save.GetActiveCount(0)));
        Assert.True(CurrencyUICtrl.Current!.mLevelCtrl!.GameObject.ActiveInHierarchy, "the bar of the pause has stayed");

        Open(0);
        new Gamer(Talent.Good, 1).Play();
        Visitor.Until("the prize", () => Save.GetGold() == gold + 1050 && Save.GetActiveCount(0) == 1);
        Visitor.GoHome();
        visitor.Crash();
        Assert.Equal((gold + 1050, keys), (Save.GetGold(), Save.GetKey()));
        visitor.Return();
        visitor.Settle();
        Assert.Equal(1, Save.GetActiveCount(0));
        Visitor.Rest(24 * 60);
        Visitor.Until("the next day", () => Save.GetActiveCount(0) == 2);
    }

    /// <summary>Three rooms with something under each lid, for players of all talents, also when the server falls: nothing is refused on the way.</summary>
    [Fact]
    public void LuckyLidsRefuseNothing()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle(6, Belongings.On(6)!);
        string refusal = LanguageManager.GetLanguageByTID("error_100");
        var refused = new List<string>();
        int frames = 0;
        Visitor.Watch = () =>
        {
            if (frames++ % 20 == 0 && Visitor.Sees(refusal)) refused.Add($"room {(GameLogic.Self ? GameLogic.Release.Mode.GetCurrentRoomID() : -1)}: {string.Join(" | ", Visitor.Texts)}");
        };
        for (int game = 1; game < 5; game++)
        {
            Open(1);
            if (game == 3)
            {
                Visitor.Run(5);
                visitor.Crash();
                Visitor.Run(10);
            }
            new Gamer(game % 2 == 0 ? Talent.Careless : Talent.Good, game).Play();
            Visitor.GoHome();
            if (Save.GetActiveCount(1) == 0) Visitor.Rest(24 * 60);
        }
        Visitor.Watch = null;
        Assert.Empty(refused);
    }

    static void Open(int game)
    {
        WindowUI.CloseWindow(WindowID.WindowID_NewFunction);
        Mvc.Send("MainUI_TouchPage", (int)PAGE_TYPE.WORD);
        Visitor.Run(1);
        if (!Visitor.IsThere("Button_Challenge")) Visitor.Tap("Button_Active");
        Visitor.Run(1);
        GameObject.FindComponents<ScrollIntActiveCtrl>()[0].GotoInt(game, false);
        Visitor.Run(.5f);
        Visitor.Tap(Array.Find(GameObject.FindComponents<ActiveDiffCtrl>(), one => one.GameObject.ActiveInHierarchy)!.mButton);
        Visitor.Tap("Button_Play");
        Visitor.Until(WindowID.WindowID_Battle);
    }
}
