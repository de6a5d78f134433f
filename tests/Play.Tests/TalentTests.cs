using System;

/// <summary>What the Old Tree teaches.</summary>
[Collection(VisitsLast.Visits)]
public sealed class TalentTests
{
    const int Tree = 7, Keys = 9, Arm = 109, Coat = 110, FireSeeds = 40002;

    static int Level(int card) => LocalSave.Instance.GetCardByID(card)!.level;
    static int Have(int slot) => LocalSave.Instance.CurrencyData[slot];
    static bool Says(string text) => Visitor.Sees(LanguageManager.GetLanguageByTID(text));

    static void OpenTree()
    {
        Mvc.Send("OnChange_BuildType_OnCall", Tree);
        Visitor.OpenHouse(Tree);
    }

    [Fact]
    public void TalentsAreLearnedKeptFeltInBattleAndTakenBack()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle(level: 4);
        visitor.Gift("2:100 3:100 7:100 9:40");
        Visitor.Build(Tree);
        OpenTree();
        Assert.Equal(49, Have(Keys));
        Visitor.Tap($"{Coat}/Add_Button");      // a card that costs nothing opens by itself
        Visitor.Tap(WindowID.WindowID_CardLevelUp, "Button_Close");
        Visitor.Until("a thicker coat", () => Level(Coat) == 1 && Have(Keys) == 41);

        // the acorns are enough for one more lesson, however quick the hand
        Visitor.Tap($"{Coat}/Add_Button");
        Visitor.Tap($"{Coat}/Add_Button");
        Visitor.Until("the server's word", () => Have(Keys) == 5 && Level(Coat) == 2);
        Visitor.Tap($"{Arm}/Add_Button");
        Visitor.Until("the refusal", () => Says("天赋石不足！"));
        Visitor.Tap(WindowID.WindowID_PopWindow, "Button_Sure");

        visitor.Return();
        Visitor.Enter();
        Visitor.Arrive();
        Assert.Equal((0, 2), (Level(Arm), Level(Coat)));
        GameLogic.SelfAttribute.Init(false);
        long life = GameLogic.SelfAttribute.attribute.HPValue.Value;
        OpenTree();
        Visitor.Tap("ReSet_Button");
        Visitor.Tap(WindowID.WindowID_Card, "ReSet_Button");
        Visitor.Tap(WindowID.WindowID_PopWindow, "Button_Sure");
        Visitor.Until("the keys back", () => Have(Keys) == 49 && Level(Coat) == 0);
        GameLogic.SelfAttribute.Init(false);
        Assert.Equal(100, life - GameLogic.SelfAttribute.attribute.HPValue.Value);
    }

    [Fact]
    public void ThePlanMovesPointsAndTheTreeSpeaksOnceADay()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle(level: 7);
        visitor.Gift("2:100 3:900 7:100 9:100");
        Visitor.Build(Tree);
        OpenTree();
        Visitor.Tap("ReSet_Button");
        Visitor.Until(WindowID.WindowID_Card);
        Visitor.Run(.5f);
        int keys = Have(Keys);
        long owned = LocalSave.Instance.userInfo.TalentKey;
        LocalSave.Instance.userInfo.TalentKey = 0;
        Assert.False(LocalSave.Instance.IsTaneltCanUp());
        LocalSave.Instance.userInfo.TalentKey = owned;
        Assert.True(LocalSave.Instance.IsTaneltCanUp());
        Visitor.Tap($"{Arm}/Add_Button");
        Visitor.Until("a strong arm", () => Level(Arm) == 1 && Have(Keys) == keys - 8);
        Visitor.Tap(WindowID.WindowID_CardLevelUp, "Button_Close");
        Visitor.Run(.5f);
        Visitor.Tap($"{Arm}/Reduce_Button");
        Visitor.Agree();
        Visitor.Until("half of it back", () => Level(Arm) == 0 && Have(Keys) == keys - 4);
        int gold = Have(3);
        Visitor.Tap(WindowID.WindowID_Card, "Button_Upgrade");
        Visitor.Until("what the tree says", () => Level(Arm) == 1 && Have(3) == gold - 200);
        Visitor.Run(.5f);
        Assert.Null(Visitor.Find(WindowID.WindowID_Card, "Button_Upgrade"));
        Visitor.Tap(WindowID.WindowID_Card, "Button_Close");
        Visitor.Run(1);

        // also for whoever starts the game anew
        visitor.Return();
        LocalSave.Instance.InitTalentDraws(0, 0);
        Visitor.Enter();
        Visitor.Arrive();
        Assert.True(LocalSave.Instance.IsTalentDrawn);
    }

    /// <summary>Does whatever is lit or asked, closes a window that has nothing more to teach, and does nothing else.</summary>
    [Fact]
    public void WhoFollowsEveryHintBuildsTheTreeAndTheForgeAndLearnsOneThingAtATime()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        Visitor.Enter();
        Visitor.Until(WindowID.WindowID_Main);
        visitor.Gift("3:1000 6:500 7:500");
        visitor.Return(level: 5);
        foreach (int hut in (int[])[3, 4]) LocalSave.Instance.SetTribeShowTips(hut, false);      // another test may have had this player
        LocalSave.Instance.SetTipsIndex(0);
        Visitor.Enter();
        (WindowID Window, string Button)[] asks =
        [
            (WindowID.WindowID_GuideChat, "closeButton"), (WindowID.WindowID_NewFunction, "Button_Click"), (WindowID.WindowID_BuildSuccess, "Close_Btn"),
            (WindowID.WindowID_CurrencyLock, "Button_Click"), (WindowID.WindowID_TribeBuildInfo, "completeBtn"), (WindowID.WindowID_CardLevelUp, "Button_Close"),
        ];
        int idle = 0;
        Visitor.Until("a talent and something from the forge", () =>
        {
            Visitor.Run(.5f);
            var open = Array.FindAll(asks, ask => WindowUI.IsWindowOpened(ask.Window));
            Assert.True(open.Length < 2, "at once: " + string.Join(", ", open));
            idle++;
            if (Array.Find(GameObject.FindComponents<GuideOneCtrl>(), lit => lit.GameObject.ActiveInHierarchy) is { } light) Tap(light.container);
            else if (open is [var (window, button)] && Visitor.Find(window, button) is { } there) Tap(there);
            else if (idle > 4 && Visitor.Find(WindowID.WindowID_TribeInfo, "TrueBtn") is { } made) Tap(made);
            else if (idle > 10 && Visitor.Find(WindowID.WindowID_TribeInfo, "Close_Btn") is { } close) Tap(close);
            else if (idle > 30)     // one building a visit: the next one waits until he comes home again
            {
                idle = 0;
                WindowUI.ReOpenMain();
            }
            return Level(Arm) == 1 && LocalSave.Instance.GetHaveEquips(true).Count == 2;

            void Tap(Component what)
            {
                idle = 0;
                Visitor.Tap(what);
            }
        }, 300);
        Assert.Equal((1, 0), (Have(Keys), LocalSave.Instance.GetPropByID(FireSeeds)?.Count ?? 0));
        Visitor.Tap(WindowID.WindowID_TribeInfo, "TrueBtn");
        Visitor.Tap(WindowID.WindowID_TribeInfo, "Close_Btn");
        Visitor.Run(2);
        Assert.False(LocalSave.Instance.IsGuideNow);
    }
}
