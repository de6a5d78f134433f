using ClientLogic.Data;

/// <summary>Pets in a run, and the yard where they live.</summary>
[Collection(VisitsLast.Visits)]
public sealed class PetTests
{
    const int Yard = 6, Wren = 2001;

    [Fact]
    public void AWrenHatchesGrowsAndGoesAlong()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle(level: 8);
        visitor.Gift("2:50 3:1000 6:100 7:200 10:100 item:3002001:2");
        Assert.False(LocalSave.Instance.HasGift(Yard));     // nobody hatches before it stands
        Visitor.Build(Yard);
        Visitor.Tap("6/Button_Click");
        Visitor.Tap(WindowID.WindowID_TribeInfo, "BabyUnlock");
        Visitor.Until("the wren", () => LocalSave.Instance.GetBabyInfo(Wren).BabyID == Wren);
        Visitor.Tap(WindowID.WindowID_TribeInfo, "BabyUnlock");
        Visitor.Until("it to come along", () => LocalSave.Instance.GetCombatBabyID(0) == Wren);
        Visitor.Tap(WindowID.WindowID_TribeInfo, "buttonCtrl");
        Visitor.Tap(WindowID.WindowID_BabyInfo, "uplevelBtn");
        Visitor.Tap(WindowID.WindowID_BabyInfo, "upstarBtn");
        Visitor.Until("its level and star", () => LocalSave.Instance.GetBabyInfo(Wren) is { Level: 1, Star: 1 });
        Visitor.Tap(WindowID.WindowID_BabyInfo, "Button_Close");
        Visitor.Tap(WindowID.WindowID_TribeInfo, "Close_Btn");
        Visitor.Run(1);
        Visitor.Play();
        Visitor.Until("it beside the hero", () => GameLogic.Release.Entity.BabyList.Exists(pet => pet.ClassID == Wren));
    }

    [Fact]
    public void TwoPetsWinARoomForAHeroWhoOnlyWatches()
    {
        using var errors = new Errors();
        var player = new Player();
        var run = LocalSave.Instance.GetGameRunData();
        run.BabyCombatList.SetSize(5);
        foreach (int pet in (int[])[2001, 2004])
        {
            run.BabyCombatList[run.BabyList.GetSize()] = pet;
            run.BabyList.Add(new DPlayerBabyInfo { BabyID = pet, Level = 3, Star = 3 });
        }
        LocalSave.Instance.InitBabyList(run.BabyList);
        LocalSave.Instance.InitCombatBabyList(run.BabyCombatList);
        GameLogic.SelfAttribute.InitBabies();
        player.TakeSkill();
        player.GoOn();
        player.Until("a monster", () => GameLogic.Release.Entity.GetActiveEntityCount() > 0);
        Player.Hero.m_EntityData.CurrentHP = Player.Hero.m_EntityData.MaxHP = 1_000_000;
        player.Until("the last monster to fall", () => GameLogic.Release.Entity.GetActiveEntityCount() == 0, 60);
    }
}
