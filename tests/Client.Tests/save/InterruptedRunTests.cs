using System;
using System.IO;

/// <summary>A run that dies with the program goes on at the next start.</summary>
public sealed class InterruptedRunTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("run").FullName;
    readonly Errors errors = new();
    readonly EntityHero hero;
    static LocalSave Save => LocalSave.Instance;

    public InterruptedRunTests()
    {
        hero = new Stage(walls: false, folder).Hero;
        errors.Take(); // a hero without tables has no weapon
        GameLogic.Hold.BattleData.SetMode(GameMode.eLevel, BattleSource.eWorld);
    }

    public void Dispose()
    {
        Host.Reset();
        Directory.Delete(folder, true);
        errors.Dispose();
    }

    /// <summary>What a new process would find.</summary>
    static LocalSave Restart()
    {
        Host.Step(10);
        FileUtils.Finish();
        var next = new LocalSave();
        next.Init();
        next.BattleIn_CheckInit();
        return next;
    }

    [Fact]
    public void ItIsOfferedFromItsFirstRoomToItsEnd()
    {
        Save.BattleIn_DeInit();
        Assert.False(Restart().BattleIn_GetIn());
        Save.BattleIn_Init();
        Assert.False(Restart().BattleIn_GetIn()); // there is no room yet
        Save.BattleIn_UpdateRoomID(7);
        Save.BattleIn_UpdateTmxID(11007);
        var next = Restart();
        Assert.True(next.BattleIn_GetIn());
        Assert.Equal((7, 11007), (next.BattleIn_GetRoomID(), next.BattleIn_GetTmxID()));

        Preferences.Set("Account_LastServerID", "2");
        Assert.False(Restart().BattleIn_GetIn()); // it belongs to the other server
        Preferences.Set("Account_LastServerID", "0");
        Assert.True(Restart().BattleIn_GetIn());

        Save.BattleIn_DeInit();
        Assert.False(Restart().BattleIn_GetIn());
    }

    [Fact]
    public void TheHeroIsTheSameAgain()
    {
        Save.BattleIn_Init();
        Save.BattleIn_UpdateTmxID(11007);
        Save.BattleIn_UpdateLevel(4);
        Save.BattleIn_UpdateExp(2.5f);
        Save.BattleIn_UpdateMaxHP(1300);
        Save.BattleIn_UpdateHP(450);
        Save.BattleIn_UpdateFirstShop([true, false]);
        Save.BattleIn_UpdateLearnSkill(1000001, 2);
        Save.BattleIn_AddEquip(new() { EquipID = 5, Count = 2 });
        var next = Restart();
        next.BattleIn_Restore();
        Assert.Equal((4, 2.5f, 1300L, 450L), (hero.m_EntityData.GetLevel(), hero.m_EntityData.GetCurrentExp(), hero.m_EntityData.MaxHP, hero.m_EntityData.CurrentHP));
        Assert.Equal(2, GameLogic.Hold.BattleData.GetEquips()[0].Count);
        Assert.Equal([true, false], next.BattleIn_GetFirstShop());
    }
}
