using System;
using System.Collections.Generic;
using System.Net;
using System.Net.Sockets;
using System.Numerics;
using System.Threading.Tasks;

/// <summary>What comes after the last chapter, and who has come how far.</summary>
[Collection(VisitsLast.Visits)]
public sealed class RoundTests
{
    [Fact]
    public void WhoHasWonEverythingBeginsTheSecondRound()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle(level: 6, chapter: 13);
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

    /// <summary>Where the list comes to rest is what "Play" names and begins; it turns back before chapters that are closed.</summary>
    [Fact]
    public void TheChapterOnTopIsTheOneThatBegins()
    {
        const int FeatOfTheFirst = 4101;
        using var visitor = new Visitor();
        visitor.Settle(6, Belongings.On(6)!);
        Visitor.Dismiss();
        Mvc.Send("MainUI_TouchPage", (int)PAGE_TYPE.WORD);
        Visitor.Run(1);
        foreach (var (way, chapter) in new[] { (-30f, 4), (-30, 2), (9, 3), (40, 5), (40, 6) })
        {
            var at = new Vector2(360, 620);
            for (int i = 0; i < 13; i++)
            {
                Host.Point(at + new Vector2(0, i * way), true);
                Visitor.Run(.02f);
            }
            Host.Point(at + new Vector2(0, 12 * way), false);
            Visitor.Run(1);
            Assert.Equal(chapter, GameLogic.Hold.BattleData.Level_CurrentStage);
            Assert.Equal(Texts.Tell("ChapterName_" + chapter), GameObject.Find("Text_Chapter")!.GetComponent<Text>()!.Value);
        }

        // also for who has looked at the challenges meanwhile, and been in another one for a feat
        GameLogic.Hold.BattleData.Level_CurrentStage = 2;
        WindowUI.ShowWindow(WindowID.WindowID_Challenge);
        Visitor.Run(1);
        WindowUI.CloseWindow(WindowID.WindowID_Challenge);
        GameLogic.BeginFeat(TableTool.LocalModelManager.Instance.Achieve_Achieve.GetBeanById(FeatOfTheFirst)!);
        Visitor.Until("the curtain", () => WindowUI.IsWindowOpened(WindowID.WindowID_BattleLoad));
        Assert.Equal(Texts.Tell("ChapterName_1"), GameObject.FindComponents<BattleLoadUICtrl>()[0].Text_Content.Value);
        Visitor.Until(WindowID.WindowID_Battle);
        Assert.Equal(1, GameLogic.Hold.BattleData.Level_CurrentStage);
        Visitor.Run(2);
        Visitor.Leave();
        Visitor.Until(WindowID.WindowID_Main);
        int box = LocalSave.Instance.mStage.BoxLayerID;
        Visitor.PlayHero(1);
        Visitor.Run(2);
        Visitor.Leave();
        Visitor.Until(WindowID.WindowID_Main);
        Assert.Equal(box, LocalSave.Instance.mStage.BoxLayerID);      // those on the way are not the season's
        Visitor.Play();
        Assert.Equal(2, GameLogic.Hold.BattleData.Level_CurrentStage);
    }

    [Fact]
    public void TheEndIsToldWhereItHappensAndOnce()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        var chapters = TableTool.LocalModelManager.Instance.Stage_Level_stagechapter;
        int last = chapters.GetMaxChapter(false);
        visitor.Settle(level: 30, chapter: last);
        static bool IsTold() => WindowUI.IsWindowOpened(WindowID.WindowID_Asleep);

        var hero = Beat();
        Assert.True(IsTold() && !WindowUI.IsWindowOpened(WindowID.WindowID_GameOver));
        Assert.Equal(0, Time.Scale);
        Assert.Contains("lullaby", GameNode.BackgroundMusic.Clip!.Name);
        hero.Play();        // all its pictures, and out through the arch
        Visitor.GoHome();
        Visitor.Until(WindowID.WindowID_Main);

        Beat();
        Assert.False(IsTold());
        Visitor.GoHome();

        // nobody stands against him
        Gamer Beat()
        {
            GameLogic.Hold.BattleData.Level_CurrentStage = last;
            Visitor.Play();
            var gamer = new Gamer(Talent.Good, 1) { Only = chapters.GetCurrentMaxLevel(last) + 1 };
            gamer.Play(until: IsTold);
            Assert.Equal(last, GameLogic.Release.MapCreatorCtrl.StagetID);
            return gamer;
        }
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
        var first = LocalSave.Instance.item_lg.OtherPlayer.RunData;
        Assert.True(first.BabyList.GetSize() > 0 && first.TalentData.GetSize() > 0 && first.BuildList[0].Level > 0);
        Visitor.Tap(WindowID.WindowID_WarriorRankInfo, "button");
        Visitor.Until(WindowID.WindowID_EquipInfo);
    }

    [Fact]
    public void AChallengeIsWonOnceAndOpensTheNext()
    {
        const int Reward = 100;       // in the first chapter
        using var errors = new Errors();
        using var visitor = new Visitor();
        Arrive();
        Assert.False(Visitor.IsThere("Button_Active"));      // not yet
        visitor.Return(level: 4);
        Arrive();
        var save = LocalSave.Instance;
        long gold = save.GetGold(), keys = save.GetKey();

        save.SaveExtra.SeenGames.Clear();       // another test may have had this player
        Visitor.Tap("Button_Active");
        Assert.True(GameObject.FindComponents<ActiveUICtrl>()[0].mChallengeRed.child!.GameObject.Active);      // the star leads on
        Begin();
        Visitor.Run(2);
        Assert.False(save.mBattleIn!.GetHaveBattle(false));      // nothing waits when the game is closed here
        Visitor.Leave();
        Visitor.Until(WindowID.WindowID_Main);
        save.base_lg.Challenge_GetReward(2101);     // nobody has won it
        Visitor.Run(2);
        Assert.Equal((2101, gold), (save.Challenge_GetID(), save.GetGold()));

        for (int run = 1; ; run++)
        {
            Begin();
            new Gamer(Talent.Good, run).Play();
            if (GameLogic.Hold.BattleData.Win) break;
            Assert.InRange(run, 1, 4);      // its clock beats a good player now and then
            Visitor.GoHome();
        }
        Visitor.Until("the reward", () => save.GetGold() == gold + Reward && save.Challenge_GetID() == 2102);
        save.base_lg.Challenge_GetReward(2101);
        Visitor.GoHome();
        Assert.Equal((gold + Reward, keys), (save.GetGold(), save.GetKey()));
        Begin();
        Assert.Equal(2102, GameLogic.Hold.BattleData.ActiveID);

        static void Arrive()
        {
            Visitor.Enter();
            Visitor.Arrive();
            Mvc.Send("MainUI_TouchPage", (int)PAGE_TYPE.WORD);
            Visitor.Run(1);
        }

        static void Begin()
        {
            Mvc.Send("MainUI_TouchPage", (int)PAGE_TYPE.WORD);
            Visitor.Run(1);
            if (!WindowUI.IsWindowOpened(WindowID.WindowID_Challenge)) SeeChallenges();        // who comes from one is back in the list
            Visitor.Until(WindowID.WindowID_Challenge);
            Visitor.Run(2);     // the last one is shown first
            Visitor.Tap(WindowID.WindowID_Challenge, "Button_Challenge");
            Visitor.Until(WindowID.WindowID_Battle);
        }
    }

    /// <summary>The second daily game opens when he knows the first one and the challenges: it comes to the middle, and the star goes.</summary>
    [Fact]
    public void TheStarOnGamesLeadsToTheNewOne()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle(level: 9);
        Mvc.Send("MainUI_TouchPage", (int)PAGE_TYPE.WORD);
        Visitor.Run(1);
        var (save, games) = (LocalSave.Instance, TableTool.LocalModelManager.Instance.Stage_Level_activity.GetDifficults());
        (save.mChallengeData.bFirstIn, save.SaveExtra.SeenGames) = (false, [LocalSave.Challenges, games[0].type]);
        Assert.True(save.HasNewGame());
        Visitor.Tap("Button_Active");
        Visitor.Run(1);
        Assert.Equal((1, false), (GameObject.FindComponents<ScrollIntActiveCtrl>()[0].mCurrentIndex, save.HasNewGame()));
    }

    [Fact]
    public void AChapterIsChosenAndLeftForAFeat()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        Visitor.Enter();
        Visitor.Arrive();
        visitor.Return(level: 4, chapter: 2);
        Visitor.Enter();
        Visitor.Arrive();
        var run = GameLogic.Hold.BattleData;
        run.Level_CurrentStage = 2;
        WindowUI.CloseWindow(WindowID.WindowID_NewFunction);
        Mvc.Send("MainUI_TouchPage", (int)PAGE_TYPE.WORD);
        Visitor.Run(1);
        Visitor.Tap(Array.Find(GameObject.FindComponents<StageItemCtrl>(), card => !card.IsOpen)!.Button_Click);
        Visitor.Until(WindowID.WindowID_StageList);
        var pages = GameObject.FindComponents<ScrollIntStageListCtrl>()[0];
        Visitor.Run(1);
        Assert.True(Visitor.Sees(LanguageManager.GetLanguageByTID("Chapter_UnlockGoal", 2)));
        Assert.Null(Visitor.Find(WindowID.WindowID_StageList, "Button_Change"));
        pages.GotoInt(0, true);
        Visitor.Run(1);
        Visitor.Tap(WindowID.WindowID_StageList, "Button_Change");
        Assert.Equal(1, run.Level_CurrentStage);
        Visitor.Run(.5f);
        Visitor.Tap("Button_Start");
        Visitor.Until(WindowID.WindowID_Battle);
        Visitor.Until("the curtain to go", () => !WindowUI.IsWindowOpened(WindowID.WindowID_BattleLoad));
        Visitor.Run(1);
        // in a season one rises within a run, and a light stops at a card
        GameLogic.Self!.m_EntityData.AddExp(150);
        Visitor.Until(WindowID.WindowID_ChooseSkill);
        Visitor.Run(1);
        Visitor.Tap(WindowID.WindowID_ChooseSkill, "stopButton");
        Visitor.Until("the card", () => !WindowUI.IsWindowOpened(WindowID.WindowID_ChooseSkill));
        Assert.Single(GameLogic.Self.GetLearnSkill());
        Host.Focus(false);      // a run rests while the player looks at another program
        Visitor.Tap(WindowID.WindowID_Pause, "Button_Achieve");
        Visitor.Tap(WindowID.WindowID_BattleAchieve, "mButton");
        Visitor.Agree();
        Visitor.Until("the run for the feat", () => GameLogic.Hold.BattleData.Challenge_ismainchallenge() && WindowUI.IsWindowOpened(WindowID.WindowID_Battle) && !WindowUI.IsWindowOpened(WindowID.WindowID_BattleLoad));
        var save = LocalSave.Instance;
        var (keys, gold, level) = (save.GetKey(), save.GetGold(), save.GetLevel());
        Assert.Contains("+0", WinOne());
        Assert.True(Visitor.Sees("Feat 4"));
        Visitor.GoHome();
        Assert.Equal((keys, gold, level, 2), (save.GetKey(), save.GetGold(), save.GetLevel(), save.Stage_GetStage()));
        Assert.Equal(1, GameLogic.Hold.BattleData.Level_CurrentStage);       // he had chosen that one, not the newest

        // what still lies in a room that was won comes along
        Visitor.Run(1);
        WindowUI.CloseWindow(WindowID.WindowID_Achieve);
        Visitor.Play();
        Assert.DoesNotContain("+0", WinOne());

        // the gold that the result tells
        static string WinOne()
        {
            new Gamer(Talent.Good, 1).Play(() => GameLogic.Release.Mode.GetCurrentRoomID() == 1);
            Assert.False(GameLogic.Paused);
            Visitor.Run(2);
            GameLogic.Release.Entity.KillAllMonster();
            Visitor.Run(.1f);
            Visitor.Leave();
            Visitor.Until(WindowID.WindowID_GameOver);
            Visitor.Run(2);
            return GameObject.FindComponents<GameOverLevelCtrl>()[0].Text_Gold.Value;
        }
    }

    /// <summary>From the button to the result, against somebody who only sends his score. In between the line is cut.</summary>
    [Fact]
    public void TwoPlayTheSameDefence()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        Visitor.Enter();
        Visitor.Arrive();
        visitor.Return(level: 4);
        Visitor.Enter();
        Visitor.Arrive();
        string address = Com.Config.ServerConfig.MAIN_URL.Replace("http", "ws") + "matching";
        using var cable = new Cable(new Uri(address).Port);
        Com.Config.ServerConfig.SetGameConfig($"MAIN_URL={Com.Config.ServerConfig.MAIN_URL}\nMATCH_URL=ws://127.0.0.1:{cable.Port}/matching");
        using var other = new WebSocket(address);
        Wait(() => other.IsOpen);
        Search();
        Say(12, 0);
        Wait(() => MatchDefenceTimeSocketCtrl.IsPlaying);
        Visitor.Until(WindowID.WindowID_Battle);
        Visitor.Run(1);
        Assert.True(Visitor.Sees("Mossfoot"));
        Say(24, 7);
        Say(22, 0);
        Wait(() => Visitor.Sees("7") && Visitor.Sees(LanguageManager.GetLanguageByTID("死了")));
        string heard = "";
        cable.Cut();
        Wait(() => MatchDefenceTimeSocketCtrl.IsLost);
        Wait(() => !MatchDefenceTimeSocketCtrl.IsLost);
        while (other.Take() is { } text) heard += text;
        Assert.Contains("\"msgtype\":25", heard);
        Say(24, 8);
        Wait(() => Visitor.Sees("8"));
        new Gamer(Talent.Good, 1).Play();
        Assert.True(GameLogic.Hold.BattleData.Win);
        Wait(() =>
        {
            while (other.Take() is { } text) heard += text;
            return System.Text.RegularExpressions.Regex.IsMatch(heard, "\"msgtype\":10,.*\"msgtype\":24,\"argint\":[1-9]");
        });
        Visitor.Tap(WindowID.WindowID_GameOver, "Button_Close");
        Visitor.Until(WindowID.WindowID_Main);
        Visitor.Until("the curtain to go", () => !WindowUI.IsWindowOpened(WindowID.WindowID_BattleLoad));
        Search();
        Visitor.Tap(WindowID.WindowID_Challenge, "Button_Match");
        Assert.Equal(MatchDefenceTimeSocketCtrl.ConnectState.eClose, MatchDefenceTimeSocketCtrl.State);     // called off

        static void Search()
        {
            Mvc.Send("MainUI_TouchPage", (int)PAGE_TYPE.WORD);
            Visitor.Run(1);
            SeeChallenges();
            Visitor.Tap(WindowID.WindowID_Challenge, "Button_Match");
            Wait(() => MatchDefenceTimeSocketCtrl.IsConnected);
        }
        // lines have their own time, and the match must not run out meanwhile
        static void Wait(Func<bool> reached)
        {
            for (int i = 0; i < 1000 && !reached(); i++)
            {
                System.Threading.Thread.Sleep(20);
                Visitor.Run(1 / 60f);
            }
            Assert.True(reached());
        }
        void Say(int type, int argument) =>
            other.Send($$"""{"nickname":"Mossfoot","userid":"5","msgtype":{{type}},"argint":{{argument}},"time":0}""");
    }

    /// <summary>The way to a port of this machine, which can be cut.</summary>
    sealed class Cable : IDisposable
    {
        readonly TcpListener listener = new(IPAddress.Loopback, 0);
        readonly List<TcpClient> ends = [];

        public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

        public Cable(int to)
        {
            listener.Start();
            _ = Lead(to);
        }

        async Task Lead(int to)
        {
            while (true)
            {
                TcpClient near = await listener.AcceptTcpClientAsync(), far = new();
                await far.ConnectAsync(IPAddress.Loopback, to);
                lock (ends) ends.AddRange([near, far]);
                _ = near.GetStream().CopyToAsync(far.GetStream());
                _ = far.GetStream().CopyToAsync(near.GetStream());
            }
        }

        public void Cut()
        {
            lock (ends)
            {
                ends.ForEach(end => end.Dispose());
                ends.Clear();
            }
        }

        public void Dispose()
        {
            listener.Dispose();
            Cut();
        }
    }

    static void SeeChallenges()
    {
        if (!Visitor.IsThere("Button_Challenge")) Visitor.Tap("Button_Active");
        Visitor.Tap("Button_Challenge");
    }
}
