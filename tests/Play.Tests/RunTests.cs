using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using TableTool;

/// <summary>What a player does between the fights of a run, by the buttons he sees.</summary>
public sealed class RunTests
{
    /// <summary>A display that nobody has looked at for long is dropped; the next run may begin in that very frame.</summary>
    [Fact]
    public void ARunWhoseDisplayWasJustDroppedGoesOn()
    {
        using var errors = new Errors();
        var player = new Player();
        WindowUI.ShowWindow(WindowID.WindowID_Main);
        player.Run(1);
        WindowMediator.RemoveCache(BattleModuleMediator.NAME);
        player.Begin();
        player.TakeSkill();
        player.GoOn();
    }

    [Fact]
    public void ASkillIsLearnedTheRunRestsAndEnds()
    {
        using var errors = new Errors();
        var player = new Player();
        player.TakeSkill();
        player.GoOn();
        player.TakeSkill();

        player.Run(3);
        Assert.Equal(0, Garbage.Of(() => player.Run(1)));       // the display costs nothing while nothing happens

        const int LongRoad = 9113;      // a talent, which has no words of its own
        Player.Hero.AddSkillInternal(LongRoad, 1);
        player.Tap("Button_Pause");
        player.Until(WindowID.WindowID_Pause);
        player.Run(1);
        Assert.Equal(0, Time.Scale);
        Assert.Equal(2, GameObject.FindComponents<PauseUISkillIconCtrl>().Count(icon => icon.GameObject.ActiveInHierarchy));
        player.Tap("mSkillBtn");
        WindowUI.Leave();       // the back key closes what the card says
        player.Tap("Button_Continue");
        player.Gone(WindowID.WindowID_Pause);
        Assert.Equal(1, Time.Scale);
        player.GoOn();      // the stick works again

        var (game, from) = (GameLogic.Release.Game, Player.Hero.position);
        game.JoyEnable(false);
        Host.Point(new(360, 300), true);        // too early
        player.Run(.2f);
        game.JoyEnable(true);
        Host.Point(new(400, 300), true);
        player.Run(.1f);
        Host.Point(new(480, 300), true);
        player.Run(.5f);
        Host.Point(new(480, 300), false);
        player.Run(.1f);
        Assert.True(Player.Hero.position.X > from.X + 1 && !Player.Hero.m_MoveCtrl.GetMoving());

        LocalSave.Instance.Modify_RebornCount(1);
        GameLogic.Release.Entity.GetEntities()[0].SetPosition(Player.Hero.position);
        player.Die();
        player.Until(WindowID.WindowID_BattleReborn);
        Host.Point(new(360, 200), true);
        player.Run(.1f);
        Host.Point(new(360, 200), false);
        player.Run(.6f);
        Assert.True(WindowUI.IsWindowOpened(WindowID.WindowID_BattleReborn));
        player.Tap("Button_Buy");
        player.Gone(WindowID.WindowID_BattleReborn);
        player.Run(1);
        Assert.False(Player.Hero.GetIsDead());
        Assert.True(Player.Hero.m_EntityData.GetInvincible() && GameLogic.Release.Entity.GetEntities().TrueForAll(foe => Vector3.Distance(foe.position, Player.Hero.position) > 2));
        Assert.Equal((0, GameConfig.GetValue<int>(92)), (LocalSave.Instance.GetRebornCount(), GameConfig.GetRebornDiamond()));     // nothing has been paid

        player.Run(3);
        player.Die();
        player.Until(WindowID.WindowID_BattleReborn);
        player.Run(.6f);
        player.Tap("Button_Close");
        player.Until(WindowID.WindowID_GameOver);
        player.Run(2);
        string advice = LanguageManager.GetLanguageByTID("GameOver_Floor");      // a trap did it
        Assert.Contains(GameObject.FindComponents<Text>(), text => text.GameObject.ActiveInHierarchy && text.Value.Contains(advice));
        Assert.Equal(LanguageManager.Choose("2时1分5秒", "2 h 1 min 5 s"), GameOverLevelCtrl.UpdateTimeText(7265));
        player.Tap("Button_Close");
        player.Until(WindowID.WindowID_Main);
        player.Gone(WindowID.WindowID_BattleLoad);
        Assert.Null(GameObject.Find("BattleRoot"));

        player.Begin();     // the next run finds nothing of this one
        Assert.Empty(Player.Hero.GetLearnSkill());
        player.TakeSkill();
        player.GoOn();
    }

    [Fact]
    public void NobodyFallsAfterTheLastEnemy()
    {
        var player = new Player();
        player.TakeSkill();
        player.GoOn();
        var foe = GameLogic.Release.Entity.GetEntities()[0];
        BulletBase? shot = null;
        GameLogic.Release.Bullet.CreateBullet(foe, foe.m_Data.WeaponID, Player.Hero.position + new Vector3(0, 1, 3), 180, fired => shot = fired);
        Assert.True(shot!.GameObject.Active);
        GameLogic.Release.Entity.KillAllMonster();
        Assert.False(shot.GameObject.Active);
        GameLogic.SendHit_Trap(Player.Hero, -Player.Hero.m_EntityData.MaxHP, 0);
        player.Run(1);
        Assert.False(Player.Hero.GetIsDead());
    }

    [Theory]
    [InlineData(true, 3)]
    [InlineData(false, 2)]
    public void ACardGivesARevive(bool has, int revives)
    {
        var card = LocalSave.Instance.base_lg.GetVipBox().MonthCardList[0];
        if (has) card.ActiveTime = (uint)ClientNet.Common.Base.TimeAPI.GetTime();
        try
        {
            _ = new Player();
            Assert.Equal((revives, GameConfig.GetValue<int>(92)), (GameLogic.Hold.BattleData.GetRebornCount(), GameConfig.GetRebornDiamond()));
        }
        finally { card.CleanUp(); }
    }

    /// <summary>Who presses as the clock runs out keeps his token, and what is over does not rest.</summary>
    [Fact]
    public void ARunEndsOnce()
    {
        using var errors = new Errors();
        var player = new Player();
        LocalSave.Instance.Modify_RebornCount(1);
        player.Die();
        player.Until(WindowID.WindowID_BattleReborn);
        var question = GameObject.FindComponents<BattleRebornUICtrl>()[0];
        question.Button_Close.OnPointerClick(new());
        question.Button_Buy.OnPointerClick(new());
        player.Gone(WindowID.WindowID_BattleReborn);
        Assert.Equal(1, LocalSave.Instance.GetRebornCount());
        player.Tap("Button_Pause");
        Assert.False(WindowUI.IsWindowOpened(WindowID.WindowID_Pause));
        player.Until(WindowID.WindowID_GameOver);
        LocalSave.Instance.Modify_RebornCount(-1);
    }

    /// <summary>A feat allows two hits. After the third its run has nothing left to win.</summary>
    [Theory]
    [InlineData(2, true)]
    [InlineData(3, false)]
    public void NobodyPaysForALostFeat(int hits, bool offered)
    {
        using var errors = new Errors();
        var player = new Player();
        var run = GameLogic.Hold.BattleData;
        run.Challenge_MainUpdateMode(4105);
        for (int i = 0; i < hits; i++) run.AddHittedCount(1);
        player.Die();
        player.Run(3);
        Assert.Equal((offered, !offered), (WindowUI.IsWindowOpened(WindowID.WindowID_BattleReborn), WindowUI.IsWindowOpened(WindowID.WindowID_GameOver)));
    }

    /// <summary>Whom he has beaten counts for his feats, once, however the run ends. One that was interrupted has not ended.</summary>
    [Theory]
    [InlineData("the way home", 1)]
    [InlineData("a fall", 1)]
    [InlineData("another run", 1)]
    [InlineData("the line is lost", 0)]
    public void EveryEndCounts(string end, int counted)
    {
        const int Feat = 4102, Whom = 3002, Another = 4101;
        using var errors = new Errors();
        var player = new Player();
        int before = LocalSave.Instance.Achieve_Get(Feat).currentcount;
        GameLogic.Hold.BattleData.AddKillMonsters(Whom);
        LocalSave.Instance.BattleIn_UpdateKills();      // with the room
        if (end == "the way home") Visitor.Leave();
        if (end == "a fall")
        {
            GameLogic.Hold.BattleData.SetRebornCount(0);
            player.Die();
            player.Until(WindowID.WindowID_GameOver);
        }
        if (end == "another run") GameLogic.BeginRun(Another, BattleSource.eWorld);
        if (end == "the line is lost") WindowUI.ShowWindow(WindowID.WindowID_Main);
        player.Run(2);
        if (end == "a fall") player.Tap("Button_Close");
        player.Run(2);
        Assert.Equal(before + counted, LocalSave.Instance.Achieve_Get(Feat).currentcount);
        if (counted > 0) return;
        WindowUI.ShowWindow(WindowID.WindowID_CheckBattleIn);
        player.Run(1);
        player.Tap("Button_Refuse");
        Assert.Equal(before + 1, LocalSave.Instance.Achieve_Get(Feat).currentcount);
    }

    /// <summary>He gives up a run that had come farther than ever. The next one, which ends at once, sets no record.</summary>
    [Fact]
    public void ARecordBelongsToItsRun()
    {
        var player = new Player();
        var (save, best) = (LocalSave.Instance, LocalSave.Instance.mStage);
        best.UpdateMaxLevel(best.MaxLevel + 1, best.HeroMaxLevel);      // there is one to beat
        save.mBattleIn!.RoomID = best.MaxLevel + 2;
        int before = best.MaxLevel;
        WindowUI.ShowWindow(WindowID.WindowID_Main);
        player.Run(2);
        WindowUI.ShowWindow(WindowID.WindowID_CheckBattleIn);
        player.Run(1);
        player.Tap("Button_Refuse");
        Assert.True(best.MaxLevel > before);
        player.Begin();
        GameLogic.Hold.BattleData.SetRebornCount(0);
        player.Die();
        player.Until(WindowID.WindowID_GameOver);
        Assert.False(GameObject.FindComponents<GameOverLevelCtrl>()[0].Image_NewBest.Active);
    }

    /// <summary>Whatever opens, and however little it knows of the fight: nobody moves, nothing hurts, and the finger on the stick steers on afterwards.</summary>
    [Fact]
    public void ARunRestsUnderAnyWindow()
    {
        using var errors = new Errors();
        var player = new Player();
        player.TakeSkill();
        player.GoOn();
        var foe = GameLogic.Release.Entity.GetEntities()[0];
        Player.Hero.SetPosition(new(0, 0, -3));
        Host.Point(new(360, 300), true);
        player.Run(.1f);
        Host.Point(new(360, 420), true);
        player.Run(.3f);

        WindowUI.ShowPopWindowUI("?", "", null);
        player.Run(.1f);
        var (at, foeAt, life) = (Player.Hero.position, foe.position, Player.Hero.m_EntityData.CurrentHP);
        GameLogic.SendHit_Trap(Player.Hero, -10, 0);
        player.Run(2);
        Assert.Equal((at, foeAt, life), (Player.Hero.position, foe.position, Player.Hero.m_EntityData.CurrentHP));

        WindowUI.CloseWindow(WindowID.WindowID_PopWindow);
        player.Run(.3f);
        Host.Point(new(360, 430), true);
        player.Run(.3f);
        Host.Point(new(360, 460), true);
        player.Run(.5f);
        Assert.True(Player.Hero.position.Z > at.Z + .5f, "he does not walk on");
        Host.Point(new(360, 460), false);
        player.Run(.5f);
        WindowUI.Leave();
        Assert.True(WindowUI.IsWindowOpened(WindowID.WindowID_Pause), "the back key of a run");
        player.Run(1);
        WindowUI.Leave();
        player.Run(.5f);
        Assert.Equal((1, false), (Time.Scale, GameLogic.Paused));
    }

    /// <summary>Shots, hits, numbers and sounds: two hundred bytes a frame, and no more with time.</summary>
    [Fact]
    public void AFightLeavesLittleGarbage()
    {
        var player = new Player();
        player.TakeSkill();
        player.GoOn();
        foreach (var fighter in GameLogic.Release.Entity.GetEntities().Append(Player.Hero)) fighter.m_EntityData.CurrentHP = fighter.m_EntityData.MaxHP = 1_000_000_000;
        player.Run(20);
        Assert.InRange(Garbage.Of(() => player.Run(5)) / 300, 1, 400);
    }

    /// <summary>A gosling takes nothing of what the last monster leaves, and circles its hero in the next room as well.</summary>
    [Fact]
    public void AHelperTakesNoShareAndComesAlong()
    {
        const int Gosling = 1802, Egg = 3002006;
        using var errors = new Errors();
        var player = new Player();
        player.TakeSkill();
        player.GoOn();
        var helper = Player.Hero.CreatePartBody(Gosling, Player.Hero.position, 60, 1)!;
        for (int i = 0; i < 9; i++) LocalSave.Instance.PreRewardList.Add(new() { id = Egg, count = 1 });
        player.TakeSkill();
        Assert.Empty(LocalSave.Instance.PreRewardList);
        player.GoOn();
        Assert.True(helper.Acts);
        Assert.InRange(Vector3.Distance(helper.position, Player.Hero.position), 0, 8);
    }

    /// <summary>His last arrow was in the air when he fell: nobody asks him to pay for a run that he has won.</summary>
    [Fact]
    public void WhoWinsLyingDownGetsUp()
    {
        using var errors = new Errors();
        var player = new Player();
        player.TakeSkill();
        GameLogic.Release.Mode.RoomGenerate!.SetCurrentRoomID(9);
        player.GoOn();
        player.Run(3);
        GameLogic.Hold.BattleData.SetRebornCount(0);
        player.Die();
        player.Run(.3f);
        GameLogic.Release.Entity.KillAllMonster();
        player.Until("him to get up", () => !Player.Hero.GetIsDead(), 4);
        Assert.False(WindowUI.IsWindowOpened(WindowID.WindowID_BattleReborn));
    }

    [Fact]
    public void TheBellComesOutOfOldCroak()
    {
        const int Froglet = 3024;
        using var errors = new Errors();
        var player = new Player();
        player.TakeSkill();
        GameLogic.Release.Mode.RoomGenerate!.SetCurrentRoomID(9);
        player.GoOn();
        var croak = GameLogic.Release.Entity.GetEntities().OfType<EntityMonsterBase>().First(foe => foe.IsBoos);
        croak.GetAI()!.CallOne(Froglet, new(3, 0, 3));
        player.Until("his froglet", () => GameLogic.Release.Entity.GetEntities().Exists(foe => foe.ClassID == Froglet));
        croak.ChangeHP(Player.Hero, -croak.m_EntityData.MaxHP);
        player.Until("the bell", () => GameObject.FindComponents<FreedBell>().Any(), 3);
    }

    /// <summary>The bell towers of a siege stay when the next wave comes, and ring denser. Behind the result nobody comes.</summary>
    [Fact]
    public void TowersRingWithTheWaves()
    {
        using var errors = new Errors();
        var player = new Player();
        GameLogic.BeginRun(2107, BattleSource.eActivity);
        player.Until(WindowID.WindowID_Battle);
        player.Gone(WindowID.WindowID_BattleLoad);
        GameLogic.Self!.m_EntityData.CurrentHP = GameLogic.Self.m_EntityData.MaxHP = 1_000_000;
        player.Run(12);
        int first = Shots();
        player.Run(20);
        Assert.Equal(2, GameObject.FindComponents<EntityTowerBase>().Count());
        Assert.InRange(first, 1, Shots() - 1);
        WindowUI.ShowWindow(WindowID.WindowID_GameOver);
        player.Run(30);
        Assert.Empty(GameLogic.Release.Entity.GetEntities());

        static int Shots() => GameObject.FindComponents<BulletBase>().Count(b => b.m_Data.WeaponID == 1038);
    }

    /// <summary>The page behind it has asked for another round's monsters.</summary>
    [Fact]
    public void ASeasonRunKeepsItsOwnRound()
    {
        using var errors = new Errors();
        var player = new Player();
        var (first, season) = (Growth(elite: false), Growth(elite: true));
        LocalSave.Instance.GetGameRunData().CurWeeks = 1;
        Assert.NotEqual(first, Growth(elite: false));
        Assert.Equal(season, Growth(elite: true));

        string Growth(bool elite)
        {
            LocalModelManager.Instance.Stage_Level_chapter1.Init(!elite);
            GameLogic.BeginRun(0, BattleSource.eWorld, run => run.SetHeroMode(elite));
            player.Until(WindowID.WindowID_BattleLoad);
            player.Gone(WindowID.WindowID_BattleLoad);
            return string.Join(' ', LocalModelManager.Instance.Stage_Level_chapter1.GetStageLevel_Attributes(1, 1));
        }
    }

    /// <summary>Whoever has left a boss standing finds nothing of him on the next one's bar.</summary>
    [Fact]
    public void ABossTakesHisMarksAlong()
    {
        const int Boss = 5001, Spices = 10808, Burrs = 10007000, Poison = 1005;
        using var errors = new Errors();
        var player = new Player();
        GameLogic.SendBuff(Player.Hero, Spices, 1, 0);
        GameLogic.Release.MapCreatorCtrl.CreateEntity(new() { entityid = Boss }, boss => { foreach (int buff in (int[])[Burrs, Poison]) GameLogic.SendBuff(boss, Player.Hero, buff, 1, 0); });
        player.Run(.1f);
        Assert.Equal((true, true), Marks());
        Visitor.Leave();
        player.Until(WindowID.WindowID_Main);
        player.Run(2);
        player.Begin();
        Assert.Equal((false, false), Marks());

        static (bool Burrs, bool Spiced) Marks() => GameObject.FindComponents<BattleBossHPCtrl>()[0] is var bar ? (bar.buffIconCtrl.BurrBuff.Active, bar.ExceptionIcon.Active) : default;
    }

    /// <summary>Chapters, seasons, feats and challenges are left home, in death, with a victory and by a lost connection: nothing of them stays.</summary>
    [Fact]
    public void ARunLeavesNothingBehind()
    {
        using var errors = new Errors();
        var player = new Player();
        Leave(0);
        var before = Kept();
        (int Activity, BattleSource Source, bool Elite)[] modes =
            [(0, BattleSource.eWorld, false), (0, BattleSource.eWorld, true), (1, BattleSource.eWorld, false), (2101, BattleSource.eActivity, false), (2102, BattleSource.eActivity, false), (2104, BattleSource.eActivity, false), (2116, BattleSource.eActivity, false)];
        foreach (var (activity, source, elite) in modes)
            for (int way = 0; way < 4; way++)
            {
                GameLogic.BeginRun(activity, source, run => run.SetHeroMode(elite));
                player.Until(WindowID.WindowID_Battle);
                player.Gone(WindowID.WindowID_BattleLoad);
                player.Run(2);
                GameLogic.SetPauseDmg(way != 1);        // as beside a god
                Leave(way);
                Assert.Empty(Kept().Except(before));
            }

        void Leave(int way)
        {
            if (way == 0)
            {
                player.Tap("Button_Pause");
                player.Until(WindowID.WindowID_Pause);
                player.Run(.5f);
                Assert.Equal(0, Time.Scale);
                player.Tap("Button_Home");
                player.Until(WindowID.WindowID_PopWindow);
                player.Run(.5f);
                player.Tap("Button_Sure");
            }
            else if (way == 3) WindowUI.ShowWindow(WindowID.WindowID_Main);     // as the window that waits for the server does
            else
            {
                if (way == 1) GameLogic.Hold.BattleData.SetRebornCount(0);
                if (way == 1) player.Die();
                else WindowUI.ShowWindow(WindowID.WindowID_GameOver);
                player.Until(WindowID.WindowID_GameOver);
                player.Run(2);
                Assert.Single(GameObject.FindComponents<GameOverModeCtrlBase>(), result => result.GameObject.ActiveInHierarchy);
                player.Tap("Button_Close");
            }
            player.Until(WindowID.WindowID_Main);
            player.Run(2);
        }

        // whatever the battle's code keeps outside of its objects, but for what only counts on
        static HashSet<string> Kept() => (
            from type in typeof(GameLogic).Assembly.GetTypes()
            where !type.ContainsGenericParameters && type.Namespace == null
            from field in type.GetFields(System.Reflection.BindingFlags.Static | System.Reflection.BindingFlags.Public | System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.DeclaredOnly)
            where field is { IsLiteral: false, IsInitOnly: false } && (field.FieldType.IsPrimitive || field.FieldType.IsEnum)
                && field.Name is not ("g_uGameLogicFrame" or "_seedUniquifier" or "BulletID" or "isWriting")
            select $"{type.Name}.{field.Name} {field.GetValue(null)}")
            .Append($"{GameLogic.Self} {GameLogic.PausedDmg} {Time.Scale} {GameLogic.Hold.BattleData.ActiveID} {GameLogic.Hold.BattleData.IsHeroMode()}").ToHashSet();
    }
}
