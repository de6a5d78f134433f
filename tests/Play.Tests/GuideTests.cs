using System;

/// <summary>Somebody who has never seen the game.</summary>
[Collection(VisitsLast.Visits)]
public sealed class GuideTests
{
    static bool Says(int line) => Visitor.Sees(Texts.Tell("新手引导_" + line, LocalSave.Instance.GetUserName()));

    /// <summary>A remark in the camp stays there: whoever leaves sees the next page bare, however early he goes.</summary>
    [Fact]
    public void ARemarkGoesWithItsPage()
    {
        using var visitor = new Visitor();
        visitor.Settle(level: 5, chapter: 2);
        Visitor.Until(WindowID.WindowID_NewFunction);
        WindowUI.CloseWindow(WindowID.WindowID_NewFunction);
        GameLogic.Hold.Guide.MissedFeat();
        Visitor.Until("a remark", () => Says(GuideManager.AboutFeats));
        Visitor.OpenHero();
        Assert.Equal((PAGE_TYPE.EQUIP, false), (MainModuleMediator.CurrentPage, WindowUI.IsWindowOpened(WindowID.WindowID_GuideChat)));
    }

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
        Assert.False(WindowUI.IsWindowOpened(WindowID.WindowID_TribeInfo));
        Visitor.Tap("Button_2/Button");
        Visitor.Run(1);
        Assert.True(LocalSave.Instance.IsGuideNow);
        Visitor.Until(WindowID.WindowID_Battle);          // who does not know what to do has it done
        Assert.False(LocalSave.Instance.IsGuideNow);
        Visitor.Until("how to walk", () => Says(1));
        Assert.Equal(3, GameLogic.Hold.Guide.mWord.process);

        // two lessons, and the chapter goes on behind the door that the learner takes
        int keys = LocalSave.Instance.GetKey();
        var (map, doors) = (GameLogic.Release.MapCreatorCtrl, Array.Empty<int>());
        new Gamer(Talent.Careless, 1).Play(until: () =>
        {
            if (GameLogic.Release.Mode.GetCurrentRoomID() == 2 && map.m_RoomChildList.Count == 3) doors = [.. map.m_RoomChildList];
            return map.StagetID == 1 && GameLogic.Release.Mode.GetCurrentRoomID() == 4;
        });
        Assert.Equal(3, LocalSave.Instance.GetGameRunData().GetCurWeeksInfo(false).StageNum);
        Assert.True(doors is [> 0, > 0, -1], "gods wait behind two doors: " + string.Join(", ", doors));
        Assert.Equal(4, GameLogic.Release.Mode.GetCurrentRoomID());
        Assert.False(GameLogic.Hold.Guide.GetNeedGuide());
        Assert.Equal(keys, LocalSave.Instance.GetKey());
    }

    [Fact]
    public void WhatIsFoundFirstIsTriedOn()
    {
        const int Cape = 1030101, Place = 2, Guide = 306;
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle(level: 2);
        visitor.Gift($"item:{Cape}:1");
        LocalSave.Instance.base_lg.UpdateCustomData(Guide, 0, false);
        GameLogic.Hold.Guide.mTribe.process = 0;
        LocalSave.Instance.SetTribeShowTips(3, false);    // another test may have had this player
        WindowUI.ReOpenMain();
        Visitor.Until("the hint", () => LocalSave.Instance.IsGuideNow && Says(20));
        Visitor.Run(.4f);
        Visitor.Tap("closeButton");
        Visitor.OpenHero();
        Assert.True(LocalSave.Instance.IsGuideNow);
        Visitor.Tap("0/mButton");
        Visitor.Until(WindowID.WindowID_EquipInfo);
        Visitor.Run(.4f);
        Assert.True(LocalSave.Instance.IsGuideNow);
        Visitor.Tap("Button_Wear");
        Visitor.Until("the cape on the hero", () => LocalSave.Instance.Get_WearEquipByPos(Place)?.EquipID == Cape);
        Assert.False(LocalSave.Instance.IsGuideNow);
        Assert.Equal(3, GameLogic.Hold.Guide.mEquip.process);
        Visitor.Tap("Button_0/Button");
        Visitor.Until("the word about wood that has waited", () => Says(30));
    }

    [Fact]
    public void TheFirstHutIsShown()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        Visitor.Enter();
        Visitor.Until(WindowID.WindowID_Main);
        visitor.Return(level: 2, chapter: 2);
        LocalSave.Instance.SetTribeShowTips(3, false);    // another test may have had this player
        GameLogic.Hold.Guide.ChapterWon(1);
        Visitor.Enter();
        Visitor.Until("a word about the bell", () => Says(101));
        Visitor.Until("a word about wood", () => Says(30));
        Visitor.Until("the place for the hut", () => LocalSave.Instance.IsGuideNow, 20);
        Visitor.Tap("3/canBuildBtn");
        Assert.False(LocalSave.Instance.IsGuideNow);
        Visitor.Until("the work", () => LocalSave.Instance.GetBuildData(3).LevelUpTime > 0);
    }

    [Fact]
    public void WhatOpensIsAnnouncedShownAndBuilt()
    {
        const int SeasonFire = 9;
        using var errors = new Errors();
        using var visitor = new Visitor();
        Visitor.Enter();
        Visitor.Until(WindowID.WindowID_Main);
        visitor.Return(level: 3, chapter: 2);
        LocalSave.Instance.SetTribeShowTips(3, true);     // the hut has been talked about
        LocalSave.Instance.SetTipsIndex(0);
        Visitor.Enter();
        Visitor.Until(WindowID.WindowID_NewFunction);
        Visitor.Run(2);
        Visitor.Tap(WindowID.WindowID_NewFunction, "Button_Click");
        Visitor.Until("a word about it", () => Says(41));
        Visitor.Until("its place", () => LocalSave.Instance.IsGuideNow, 20);
        Visitor.Tap($"{SeasonFire}/canBuildBtn");
        Visitor.Celebrate();
        Visitor.Run(1);
        Assert.Equal(1, LocalSave.Instance.GetBuildData(SeasonFire).Level);
        Assert.False(WindowUI.IsWindowOpened(WindowID.WindowID_NewFunction));

        // shown twice and closed once, a window no longer keeps the hero's head out of sight
        for (int i = 0; i < 2; i++) WindowUI.ShowWindow(WindowID.WindowID_NewFunction);
        Visitor.Run(.5f);
        var head = CurrencyUICtrl.Current!.mLevelCtrl!.GetComponent<CanvasGroup>()!;
        Assert.Equal(0, head.Alpha);
        WindowUI.CloseWindow(WindowID.WindowID_NewFunction);
        Visitor.Run(.5f);
        Assert.Equal(1, head.Alpha);
    }

    /// <summary>The lesson spends nothing, so the first forge must take less than a minute, and long enough to be worth it.</summary>
    [Fact]
    public void TheForgeTeachesHowToFinishEarly()
    {
        const int Tree = 7, Forge = 8;
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle(level: 6);
        visitor.Gift("3:1000 6:100 7:100");
        Visitor.Build(Tree);
        GameLogic.Hold.Guide.mTribe.process = 0;
        Mvc.Send("OnChange_BuildType_OnCall", Forge);
        Visitor.Run(1);
        Visitor.Tap($"{Forge}/canBuildBtn");
        Visitor.Until("the lesson", () => Visitor.IsThere($"{Forge}/completeBtn") && LocalSave.Instance.IsGuideNow);
        Visitor.Tap($"{Forge}/completeBtn");
        Visitor.Until("its second step", () => WindowUI.IsWindowOpened(WindowID.WindowID_TribeBuildInfo) && LocalSave.Instance.IsGuideNow);
        Visitor.Run(.4f);
        Visitor.Tap("completeBtn");
        Visitor.Until("the forge", () => LocalSave.Instance.GetBuildData(Forge).Level == 1, 6);
        Assert.False(LocalSave.Instance.IsGuideNow);
    }
}
