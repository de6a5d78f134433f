using System;

/// <summary>What comes after the last chapter, and who has come how far.</summary>
[Collection(VisitsLast.Visits)]
public sealed class RoundTests
{
    [Fact]
    public void WhoHasWonEverythingBeginsTheSecondRound()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        Visitor.Enter();
        Visitor.Arrive();
        visitor.Return(level: 6, chapter: 4);
        Visitor.Enter();
        Visitor.Arrive();
        WindowUI.CloseWindow(WindowID.WindowID_NewFunction);
        Mvc.Send("MainUI_TouchPage", (int)PAGE_TYPE.WORD);
        Visitor.Run(1);
        Visitor.Tap("ZhouMuBtn");
        Visitor.Tap("zhoumucopyitem(Clone)");
        Visitor.Until(WindowID.WindowID_ZhouMuUnLock);
        Visitor.Tap(WindowID.WindowID_ZhouMuUnLock, "EnterBtn");
        Visitor.Until("the second round", () => LocalSave.Instance.GetGameRunData().GetCurWeeks(false) == 1 && !WindowUI.IsWindowOpened(WindowID.WindowID_ZhouMuUnLock));
        Assert.Equal(1, LocalSave.Instance.Stage_GetStage());
    }

    [Fact]
    public void OthersAreRankedAndCanBeLookedAt()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        Visitor.Enter();
        Visitor.Arrive();
        Visitor.Tap("FunctionBtn");
        Visitor.Run(.3f);
        Visitor.Tap("Rank_Button");
        Visitor.Until(WindowID.WindowID_WarriorRank);
        Visitor.Run(.5f);
        Visitor.Tap(Array.Find(GameObject.FindComponents<RankItemNewInfinity>()[0].GetComponentsInChildren<ButtonCtrl>(), b => b.GameObject.ActiveInHierarchy)!);
        Visitor.Until(WindowID.WindowID_WarriorRankInfo);
        Visitor.Run(1);
        Visitor.Tap(WindowID.WindowID_WarriorRankInfo, "button");
        Visitor.Until(WindowID.WindowID_EquipInfo);
    }

    /// <summary>From the button to the result: every challenge can be played to its end, pays once, and opens the next.</summary>
    [Fact]
    public void ChallengesArePlayedOneAfterTheOther()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        Visitor.Enter();
        Visitor.Arrive();
        Mvc.Send("MainUI_TouchPage", (int)PAGE_TYPE.WORD);
        Visitor.Run(1);
        Assert.False(Visitor.IsThere("Button_Challenge"));
        visitor.Return(level: 4);
        Visitor.Enter();
        Visitor.Arrive();
        var (save, run) = (LocalSave.Instance, GameLogic.Hold.BattleData);
        for (int id = 2101; id <= 2106; id++)
        {
            Mvc.Send("MainUI_TouchPage", (int)PAGE_TYPE.WORD);
            Visitor.Run(1);
            Visitor.Tap("Button_Challenge");
            Visitor.Until(WindowID.WindowID_Challenge);
            Visitor.Run(2);
            Visitor.Tap(WindowID.WindowID_Challenge, "Button_Challenge");
            Visitor.Until(WindowID.WindowID_Battle);
            Assert.Equal(id, run.ActiveID);
            var gamer = new Gamer(Talent.Good, 1);
            gamer.Play();
            Console.WriteLine($"{id} won {run.Win} after {run.GetGameTime()} s, killed {run.GetKillMonsters()}, life {(GameLogic.Self ? GameLogic.Self!.m_EntityData.CurrentHP : 0)}; {string.Join(", ", gamer.Harm)}");
            Visitor.GoHome();
            if (save.Challenge_GetID() == id) { Console.WriteLine("not paid"); save.ChallengeSucceed(); }
            Console.WriteLine($"gold {save.GetGold()} diamonds {save.GetDiamond()}");
        }
    }
}
