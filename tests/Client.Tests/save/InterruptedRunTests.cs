using System;
using System.IO;
using static ClientLogic.GameCommon.CUSTOM_DATA_LIST_DEFINE;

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
        Save.BattleIn_DeInit();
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

    /// <summary>Each player of a machine finds his own, and only while the server still holds it.</summary>
    [Fact]
    public void EachHasHisOwn()
    {
        void Begin(int room)
        {
            Save.BattleIn_DeInit();
            Save.BattleIn_Init();
            Save.BattleIn_UpdateRoomID(room);
            Save.BattleIn_UpdateTmxID(11007);
            Save.BattleIn_SetNumber(room);
        }
        int Waits(int held)
        {
            Save.CustomData[(int)Run_Number] = held;
            Save.BattleIn_CheckInit();
            return Save.BattleIn_GetIn() ? Save.BattleIn_GetRoomID() : 0;
        }
        const int Ann = 5, Ben = 6;
        Save.BelongTo(Ann);
        Begin(3);
        Save.BelongTo(Ben);
        Assert.Equal(0, Waits(3));
        Begin(4);
        Save.BelongTo(Ann);
        Assert.Equal(3, Waits(3));
        Save.BelongTo(Ben);
        Save.BattleIn_Leave();
        Save.mSaveData.Owner = 0;       // the file that names him was damaged
        Save.BelongTo(Ben);
        Assert.Equal((4, 0, 0), (Waits(4), Waits(-4), Waits(5)));       // it has ended elsewhere, and another one has begun
        Waits(0);
    }

    /// <summary>A run that began with an older game brings along what was kept elsewhere.</summary>
    [Fact]
    public void AnOlderOneGoesOn()
    {
        Save.BattleIn_Leave();
        File.WriteAllText(FileUtils.GetFullPath("0-battle.txt"), """{"bHaveBattle":true,"serveruserid":0,"level":1,"hp":300,"maxhp":500,"RoomID":4,"ResourcesID":1,"TmxID":1004,"learnskills":{"10101":1}}""");
        int[] slots = Save.CustomData;
        (slots[(int)Battle_Room_ID], slots[(int)Battle_Room_ChildID], slots[(int)Skill_God_Num], slots[(int)SkillGod_Type_1]) = (2001, 2101, 1, 2101);
        Save.BattleIn_CheckInit();
        Assert.True(Save.BattleIn_GetIn());
        var run = Save.mBattleIn!;
        Assert.Equal((2001, 2101, false), (run.room.config, run.room.child, run.room.won));
        Assert.Equal([2101], run.gods);
        slots[(int)Skill_God_Num] = 0;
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
        (Save.mBattleIn!.shield, Save.mBattleIn.shieldcount) = (70, 2);
        Save.BattleIn_UpdateFirstShop([true, false]);
        Save.BattleIn_UpdateLearnSkill(1000001, 2);
        Save.BattleIn_AddEquip(new() { EquipID = 5, Count = 2 });
        var next = Restart();
        next.BattleIn_Restore();
        Assert.Equal((4, 2.5f, 1300L, 450L), (hero.m_EntityData.GetLevel(), hero.m_EntityData.GetCurrentExp(), hero.m_EntityData.MaxHP, hero.m_EntityData.CurrentHP));
        Assert.Equal((70L, 2L), (hero.m_EntityData.Shield_CurrentHitValue, hero.m_EntityData.Shield_CurrentCount));
        Assert.Equal(2, GameLogic.Hold.BattleData.GetEquips()[0].Count);
        Assert.Equal([true, false], next.BattleIn_GetFirstShop());
    }

    /// <summary>Nobody gets more life out of a fight by leaving it, and nobody less.</summary>
    [Fact]
    public void AFightThatBeginsAnewHealsAsOne()
    {
        var (life, room) = (hero.m_EntityData, GameLogic.Hold.BattleData.Memory.Here);
        long came = life.CurrentHP = life.MaxHP / 2;
        life.ChangeHP(null, 80);
        life.ChangeHP(null, -30);
        room.gainedagain = room.gained;         // he has come back
        life.ChangeHP(null, 40);
        Assert.Equal(came + 50, life.CurrentHP);
        life.ChangeHP(null, -60);
        life.ChangeHP(null, 60);
        Assert.Equal((came + 50, 50L), (life.CurrentHP, room.gained));
    }
}
