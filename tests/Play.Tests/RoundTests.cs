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
        visitor.Settle(level: 6, chapter: 4);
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
        visitor.Settle();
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
}
