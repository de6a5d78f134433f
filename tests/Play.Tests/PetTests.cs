using ClientLogic.Data;

/// <summary>Pets in a run, and the yard where they live.</summary>
public sealed class PetTests
{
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
