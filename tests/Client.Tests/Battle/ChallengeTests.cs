using TableTool;

public class ChallengeTests
{
    /// <summary>What an activity's row asks for, decided after some seconds, kills and hits taken.</summary>
    [Theory]
    [InlineData(new[] { "101:3" }, 2, 0, false, null)]
    [InlineData(new[] { "101:3" }, 3, 0, false, false)]
    [InlineData(new[] { "102:2" }, 2, 0, false, true)]
    [InlineData(new[] { "102:9", "202", "201" }, 1, 0, true, false)]
    [InlineData(new[] { "102:2", "201" }, 3, 0, true, false)]             // what failed first does not win later
    [InlineData(new[] { "103:3,2" }, 2, 2, false, true)]
    [InlineData(new[] { "103:3,2" }, 3, 1, false, false)]
    [InlineData(new[] { "104", "205" }, 9, 9, true, null)]
    public void AChallengeEnds(string[] args, int seconds, int kills, bool hit, bool? win)
    {
        var arena = new Arena();
        EntityHero hero = arena.Hero();
        BattleModuleData run = GameLogic.Hold.BattleData;
        LocalModelManager.Instance.Stage_Level_activity.GetBeanDic()[77] = new() { ID = 77, Args = args };
        run.Challenge_UpdateMode(77);
        run.SetWin(win != true);
        run.Challenge_Start();
        for (; kills > 0; kills--) run.Challenge_MonsterDead();
        if (hit) Arena.Hit(hero, null, HitSourceType.eTrap, -5);
        Host.Step(seconds * 60 + 2);
        Assert.Equal(win ?? true, run.Win);
        Assert.Equal(!args[^1].StartsWith("205"), run.Challenge_AttackEnable());
        run.ActiveID = 0;
        run.Challenge_DeInit();
        Assert.True(run.Challenge_AttackEnable());
    }

    /// <summary>What a run adds to a feat, after three seconds, two Sprouts, a Bat and a boss.</summary>
    [Theory]
    [InlineData(1001, "1,5,2", true, 0)]        // room 5 was not reached
    [InlineData(1001, "1,0,0", true, 1)]
    [InlineData(1002, "1,3", true, 1)]
    [InlineData(1002, "1,2", true, 0)]
    [InlineData(1002, "1,3", false, 0)]
    [InlineData(1003, "60", false, 3)]
    [InlineData(1004, "3", false, 1)]
    [InlineData(1005, "1,5005", true, 1)]
    [InlineData(1005, "1,5044", true, 0)]
    [InlineData(1006, "15,3003", false, 2)]
    public void AFeatGrows(int type, string args, bool win, int more)
    {
        new Arena();
        var (save, run) = (LocalSave.Instance, GameLogic.Hold.BattleData);
        LocalModelManager.Instance.Achieve_Achieve.GetBeanDic()[79] = new() { ID = 79, CondType = type, CondTypeArgs = args.Split(',') };
        run.Reset();
        Host.Step(3 * 60 + 2);
        foreach (int monster in new[] { 3003, 3003, 3002 }) run.AddKillMonsters(monster);
        run.AddKillBoss(5005);
        run.SetWin(win);
        int before = save.Achieve_Get(79).currentcount;
        new LocalSave.AchieveDataOne { achieveid = 79 }.mCondition.Excute();
        Assert.Equal(more, save.Achieve_Get(79).currentcount - before);
    }

    [Fact]
    public void SomeFeatsCountEveryRunThroughTheirChapter()
    {
        new Arena();
        var (save, run) = (LocalSave.Instance, GameLogic.Hold.BattleData);
        var feats = LocalModelManager.Instance.Achieve_Achieve;
        feats.Init();
        int[] ids = feats.GetStageList(1, true).ToArray();
        run.Reset();
        run.SetMode(GameMode.eLevel, BattleSource.eWorld);
        run.Level_CurrentStage = 1;
        run.AddKillBoss(5005);
        int[] before = System.Array.ConvertAll(ids, id => save.Achieve_Get(id).currentcount);
        save.Achieve_ExcuteCurrentStage();
        Assert.Equal(System.Array.ConvertAll(ids, id => feats.GetBeanById(id)!.IsGlobal ? 1 : 0), System.Linq.Enumerable.Zip(ids, before, (id, old) => save.Achieve_Get(id).currentcount - old));
    }
}
