using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Nodes;

/// <summary>The game ends at every kind of moment, and goes on: the hero, the run and the room are what they were, and nothing is drawn anew.</summary>
[Trait("Speed", "slow")]
public sealed class BreakTests : IDisposable
{
    readonly Errors errors = new();
    readonly Visitor visitor = new();

    static EntityHero Hero => GameLogic.Self!;
    static RoomGenerateBase Rooms => GameLogic.Release.Mode.RoomGenerate!;
    static MapCreator Map => GameLogic.Release.MapCreatorCtrl;
    static LocalSave.BattleInBase Memory => GameLogic.Hold.BattleData.Memory;

    public void Dispose()
    {
        visitor.Dispose();
        errors.Dispose();
    }

    /// <summary>Everything that a player could tell apart, a line each.</summary>
    static SortedDictionary<string, string> Picture()
    {
        var all = new SortedDictionary<string, string>();
        var run = GameLogic.Hold.BattleData;
        foreach (var (name, value) in JsonNode.Parse(FileUtils.SerializeObject(Memory))!.AsObject())
            if (name == "room") all["remembers room"] = value!.ToJsonString().Replace($"\"again\":{Memory.room.again}", "").Replace($"\"gainedagain\":{Memory.room.gainedagain}", "");
            else if (name is not ("written" or "seconds" or "RoomBeginTime")) all["remembers " + name] = value?.ToJsonString() ?? "";
        foreach (var field in typeof(EntityAttributeBase).GetFields().Where(f => f.FieldType.Namespace == null))
            all["attribute " + field.Name] = field.GetValue(Hero.m_EntityData.attribute) is { } value && value.GetType().GetProperties().FirstOrDefault(p => p.Name == "Value") is { } number ? $"{number.GetValue(value):0.###}" : "";
        var hero = Hero.m_EntityData;
        all["life"] = $"{hero.CurrentHP}/{hero.MaxHP}, shields {hero.Shield_CurrentHitValue} and {hero.Shield_CurrentCount}, rescues {hero.mDeadRecover}, level {hero.Level} {hero.Exp}";
        all["cards"] = Join(Hero.GetSkillList().Order()) + " learned " + Join(Hero.GetLearnSkill().OrderBy(one => one.Key));
        all["gods"] = Join(Hero.GodList.Order());
        all["run"] = $"room {Rooms.GetCurrentRoomID()} layer {run.GetLayer()} revives {run.GetRebornCount()} kills {run.GetKillMonsters()} and {run.GetKillBoss()} hits {run.GetHittedCount()} things {Join(run.GetEquips().Select(e => $"{e.EquipID}x{e.Count}"))}";
        all["crystals"] = $"{LocalSave.Instance.UserInfo_GetOblationGold()}";
        all["foes"] = Join(GameLogic.Release.Entity.GetEntities().Where(e => !e.GetIsDead()).Select(e => e.ClassID).Order());
        all["cells"] = string.Concat(Enumerable.Range(0, Map.width * Map.height).Select(i => Map.GetGoodID(i % Map.width, i / Map.width) is > 0 and < 3000 and var good ? $"{i}:{good} " : ""));
        // the cards of a god lie there again when the hero comes to him
        var waits = GameObject.FindComponents<EventObjectBase>().Where(o => o.GameObject.ActiveInHierarchy).Select(o => o.windowID).ToHashSet();
        if (WindowUI.IsWindowOpened(WindowID.WindowID_GetSkillList)) waits.Add(WindowID.WindowID_GetSkillList);
        all["waits"] = Join(waits.Order());
        all["gates"] = $"{Rooms.IsDoorOpen()}";
        all["boss"] = GameObject.FindComponents<BattleBossHPCtrl>()[0] is var bar && bar.IsShow() ? bar.Text_Name.Value : "";
        return all;
    }
    static string Join<T>(IEnumerable<T> all) => string.Join(' ', all);

    /// <summary>The game dies, or runs on while he goes to the login, and its player comes back.</summary>
    void Break(string moment, int returns = 1, string except = "", bool runsOn = false)
    {
        Visitor.Run(.3f);
        var before = Picture();
        for (int times = 0; times < returns; times++)
        {
            if (runsOn) Com.Core.Facade.GameMgr.ReturnToLogin();
            else
            {
                LocalSave.Instance.BattleIn_Leave();
                GameLogic.ResetPause();
                visitor.Return();
            }
            Visitor.Enter();
            Visitor.Rest(.1f);      // the server takes a second press within two seconds for the same one
            Visitor.Tap(WindowID.WindowID_CheckBattleIn, "Button_Sure");
            Visitor.Until(WindowID.WindowID_BattleLoad);
            string where = GameObject.FindComponents<BattleLoadUICtrl>()[0].Text_Content.Value;
            Visitor.Until(WindowID.WindowID_Battle);
            Assert.Equal(Texts.Tell("ChapterName_" + GameLogic.Hold.BattleData.Level_CurrentStage), where);
            Visitor.Until("the curtain to go", () => GameLogic.Self && !WindowUI.IsWindowOpened(WindowID.WindowID_BattleLoad));
            Visitor.Run(.2f);
            if (GameLogic.Paused) LookAround();
            Visitor.Until("the hero to land", () => !LocalSave.Instance.BattleIn_In);
            if (!GameLogic.IsFight) Visitor.Run(1);
            var after = Picture();
            var changed = before.Keys.Union(after.Keys).Where(key => key != except && before.GetValueOrDefault(key) != after.GetValueOrDefault(key));
            Assert.True(!changed.Any(), $"{moment}, return {times + 1}:\n" + string.Join('\n', changed.Select(key => $"{key}\n   {before.GetValueOrDefault(key)}\n   {after.GetValueOrDefault(key)}")));
        }
    }

    static void LookAround()
    {
        Host.Point(new(360, 300), true);
        Visitor.Run(.1f);
        Host.Point(new(360, 300), false);
        Visitor.Run(.1f);
    }

    /// <summary>A chapter of the first and of the second journey, of the season, and a run for a feat.</summary>
    [Theory]
    [InlineData("chapter")]
    [InlineData("journey")]
    [InlineData("season")]
    [InlineData("feat")]
    public void ItGoesOn(string mode)
    {
        if (mode is "chapter" or "feat") visitor.Settle(level: 6, chapter: mode == "feat" ? 2 : null);
        else visitor.Settle(1, Belongings.On(13)!, mode == "journey" ? 2 : 1);
        if (mode == "season") Visitor.PlayHero(1);
        else if (mode == "feat")
        {
            GameLogic.Hold.BattleData.Level_CurrentStage = 2;       // it leads through the first
            GameLogic.BeginRun(4104, BattleSource.eWorld);
        }
        else Visitor.Play();
        Visitor.Until(WindowID.WindowID_Battle);
        Visitor.Run(4);
        Meet();
        Break("cards are offered", mode == "chapter" ? 5 : 1);
        Take();
        Break("open gates");
        const int LongRoad = 9113, Attack = 1102;
        Hero.AddSkill(LongRoad, 1, -1);
        FirstItemOnectrl.Drink(Attack);
        GoOn();
        GameLogic.SendHit_Trap(Hero, -Hero.m_EntityData.MaxHP / 5, 0);
        if (mode == "season")
        {
            Hero.m_EntityData.AddExp(300);
            Visitor.Until(WindowID.WindowID_ChooseSkill);
        }
        Break("a fight");
        for (; mode == "season" && Memory.levelups > 0; Visitor.Run(1.5f))
        {
            Visitor.Until(WindowID.WindowID_ChooseSkill);
            Visitor.Run(1);
            Visitor.Tap(WindowID.WindowID_ChooseSkill, "stopButton");
        }
        Win();
        Break("a won room");
        if (mode == "season")
        {
            LocalSave.Instance.BattleIn_Leave();
            visitor.Return(meanwhile: () => visitor.Now += 31 * 86400);
            Visitor.Enter();
            Visitor.Until("word of its end", () => Visitor.Sees(LanguageManager.GetLanguageByTID("run_season")));
        }
        if (mode != "chapter") return;

        Take();
        var rows = TableTool.LocalModelManager.Instance.Level_main.GetAllBeans().FindAll(r => r.StageID == 1 && r.ChildID is 1 or 2);
        foreach (var row in rows) (row.WizardID, row.WizardChildID, row.WizardRoomID) = (100, 1, 2031);
        GoOn();
        foreach (var row in rows) (row.WizardID, row.WizardChildID, row.WizardRoomID) = (0, 0, 0);
        Win();
        Take();
        Visitor.Run(5);
        Hero.SetPosition(GameObject.FindComponents<EventWizardCtrl>().Single().Transform.Position);
        Visitor.Agree();
        Visitor.Until("the wizard's room", () => Rooms.IsEnterWizard && GameLogic.Release.Game.RoomState == RoomState.Runing);
        Break("the wizard's room");
        Win();
        Break("the wizard");
        Take();

        const int Stalls = 2212, CardStall = 2013;
        Jump(3, Stalls, CardStall);
        Win();
        Meet();
        Break("a stall");
        Meet();
        Visitor.Tap(WindowID.WindowID_GetSkillList, "Button_Continue");
        Visitor.Until("open gates", Rooms.IsDoorOpen);

        const int Wells = 2030, Well = 2024;
        Jump(4, Wells, Well);
        Win();
        Visitor.Run(2);
        Hero.SetPosition(Somebody!.Transform.Position);
        Visitor.Tap(WindowID.WindowID_EventGodWish, "Button_Close");
        Visitor.Until("open gates", Rooms.IsDoorOpen);
        Break("a well that may still be asked");

        Jump(5);
        Memory.room.drawn["demon"] = [0];
        Break("a half-boss");
        Win();
        Take();
        static EventAngelGoodNewCtrl? Spirit() => GameObject.FindComponents<EventAngelGoodNewCtrl>().FirstOrDefault();
        Visitor.Until("whoever comes after a half-boss", () => Spirit());
        Break("a guest");
        Visitor.Run(2);
        Hero.SetPosition(Spirit()!.Transform.Position);
        Visitor.Until("it to go", () => !Spirit());
        Break("a guest who has gone");
        Hero.m_AttackCtrl.SetCanAttack(false);      // whom he has beaten comes back with the fight
        Jump(6);
        Hero.m_EntityData.UseDeadRecover();
        Hero.m_EntityData.CurrentHP = 1;
        GameLogic.SendHit_Trap(Hero, -Hero.m_EntityData.MaxHP, 0);
        Visitor.Until(WindowID.WindowID_BattleReborn);
        LocalSave.Instance.Modify_RebornCount(1);
        Break("a question");
        Visitor.Tap(WindowID.WindowID_BattleReborn, "Button_Buy");
        Visitor.Run(2);
        Assert.False(Hero.GetIsDead());

        Hero.m_AttackCtrl.SetCanAttack(false);      // whom he fells would come back with the fight
        Jump(7);
        Break("a room whose monsters come one after the other", except: "foes");
        Win();
        Take();
        Jump(10);
        Visitor.Until("the way home", () =>
        {
            GameLogic.Release.Entity.KillAllMonster();
            return GameObject.FindComponents<EventWindowNewCtrl>().Any(way => way.GameObject.ActiveInHierarchy);
        });
        Visitor.Run(1);
        Break("a beaten boss, whose bell the fox would welcome", runsOn: true);
        Break("a beaten boss");
        Hero.SetPosition(GameObject.FindComponents<EventWindowNewCtrl>()[0].Transform.Position);
        Visitor.Until(WindowID.WindowID_GameOver);
        Assert.True(GameLogic.Hold.BattleData.Win);
    }

    /// <summary>The line breaks while a run begins, again from the boss's door until he has fallen, and as the result comes: the run counts all the same.</summary>
    [Fact]
    public void WhatTheLineLosesIsToldAgain()
    {
        visitor.Settle(level: 6);
        int keys = LocalSave.Instance.GetKey();
        GameLogic.AskForRun(elite: false);
        Visitor.Until(WindowID.WindowID_BattleLoad);
        Cut();
        Visitor.Until("the line", () => GameLogic.Self && HasLine);
        Visitor.Run(4);
        Take();
        Jump(10, before: Cut);
        Visitor.Until("the way home", () =>
        {
            Cut();
            GameLogic.Release.Entity.KillAllMonster();
            return GameObject.FindComponents<EventWindowNewCtrl>().Any(way => way.GameObject.ActiveInHierarchy);
        });
        Assert.False(HasLine);
        Visitor.Until("the line", () => HasLine);
        Hero.SetPosition(GameObject.FindComponents<EventWindowNewCtrl>()[0].Transform.Position);
        Visitor.Until("the result", () =>
        {
            Cut();
            return WindowUI.IsWindowOpened(WindowID.WindowID_GameOver);
        });
        Visitor.Until("what he has found", () => GameObject.FindComponents<GameOverLevelCtrl>()[0].Earned.Active);
        Visitor.GoHome();
        Assert.Equal((keys - GameConfig.GetModeLevelKey(), 2), (LocalSave.Instance.GetKey(), LocalSave.Instance.GetGameRunData().GetCurWeeksInfo(false).CurStage));
    }

    /// <summary>Nobody can steer while the game waits for the server, so the fight rests; then the hero obeys at once.</summary>
    [Fact]
    public void AFightWaitsForTheLine()
    {
        visitor.Settle(level: 6);
        Visitor.Play();
        Visitor.Run(4);
        Take();
        GoOn();
        Cut();
        Visitor.Until(WindowID.WindowID_NetDoing);
        Assert.True(GameLogic.Paused);
        Visitor.Until("the line", () => !WindowUI.IsWindowOpened(WindowID.WindowID_NetDoing));
        var place = Hero.position;
        Host.Point(new(360, 300), true);
        Visitor.Run(.1f);
        Host.Point(new(300, 380), true);
        Visitor.Run(.5f);
        Host.Point(new(300, 380), false);
        Assert.NotEqual(place, Hero.position);

        // whoever looks at another program meanwhile finds his run at rest
        Cut();
        Visitor.Until(WindowID.WindowID_NetDoing);
        Host.Focus(false);
        Visitor.Until("the line", () => !WindowUI.IsWindowOpened(WindowID.WindowID_NetDoing));
        Visitor.Run(1);
        Assert.True(GameLogic.Paused);
        Visitor.Tap(WindowID.WindowID_Pause, "Button_Continue");
        Visitor.Run(1);

        // so does who looks away while he goes through a gate
        int room = Rooms.GetCurrentRoomID();
        Hero.TriggerDoor(new GameObject("door"));
        Visitor.Run(.05f);
        Host.Focus(false);
        Visitor.Until("the next room", () => Rooms.GetCurrentRoomID() > room);
        Visitor.Run(2);
        Assert.True(GameLogic.Paused);
        Visitor.Tap(WindowID.WindowID_Pause, "Button_Continue");
    }

    /// <summary>The line breaks between a price and its answer, and what is left would not pay for it again: he rises all the same.</summary>
    [Fact]
    public void WhatIsPaidForComesWithAnEmptyPurse()
    {
        visitor.Settle(level: 6);
        Visitor.Play();
        Visitor.Run(4);
        Take();
        GoOn();
        Hero.m_AttackCtrl.SetCanAttack(false);
        Fall();
        LoseTheLine();      // nobody could press anything
        Visitor.Tap(WindowID.WindowID_BattleReborn, "Button_Buy");
        Visitor.Run(2);
        Assert.False(Hero.GetIsDead());
        visitor.Gift($"{Slot.Diamonds}:{GameConfig.GetRebornDiamond() + 10 - LocalSave.Instance.GetDiamond()}");
        Fall();
        ((ButtonCtrl)Visitor.Find(WindowID.WindowID_BattleReborn, "Button_Buy")!).onClick!();
        LoseTheAnswer();
        LoseTheLine();
        Visitor.Run(2);
        Assert.Equal((10, false), (LocalSave.Instance.GetDiamond(), Hero.GetIsDead()));

        static void LoseTheLine()
        {
            for (int i = 0; i < 100; i++)       // longer than the clock runs
            {
                Cut();
                Visitor.Run(.1f);
            }
            Visitor.Until("the line", () => !WindowUI.IsWindowOpened(WindowID.WindowID_NetDoing));
        }

        static void Fall()
        {
            Hero.m_EntityData.UseDeadRecover();
            Hero.m_EntityData.CurrentHP = 1;
            GameLogic.SendHit_Trap(Hero, -Hero.m_EntityData.MaxHP, 0);
            Visitor.Until(WindowID.WindowID_BattleReborn);
            Visitor.Run(.5f);
        }
    }

    /// <summary>The same with a potion, when the game ends before he asks again.</summary>
    [Fact]
    public void WhatIsPaidForComesAfterABreak()
    {
        visitor.Settle(level: 6, chapter: 2);
        Visitor.Play();
        Visitor.Run(4);
        WindowUI.ShowWindow(WindowID.WindowID_EventFirstShop);
        visitor.Gift($"{Slot.Gold}:{Potion().Price - LocalSave.Instance.GetGold()}");
        Potion().OnClickButton!(Potion());
        LoseTheAnswer();
        WindowUI.CloseWindow(WindowID.WindowID_EventFirstShop);
        Break("a price");
        Assert.Equal((0, false), (LocalSave.Instance.GetGold(), Memory.firstshopbuy[0]));
        WindowUI.ShowWindow(WindowID.WindowID_EventFirstShop);
        Visitor.Run(1);
        Potion().OnClickButton!(Potion());
        Visitor.Run(1);
        Assert.Equal((0, true), (LocalSave.Instance.GetGold(), Memory.firstshopbuy[0]));

        static FirstItemOnectrl Potion() => GameObject.FindComponents<FirstItemOnectrl>().First(one => one.mData != null);
    }

    /// <summary>He has left the well when the line breaks, and the server has taken its price: the wish comes after him.</summary>
    [Fact]
    public void AWishComesAfterHim()
    {
        const int Wells = 2030, Well = 2024, CardOfAGod = 7, Crystals = 100;
        visitor.Settle(level: 6);
        Visitor.Play();
        Visitor.Run(4);
        Take();
        Jump(8, Wells, Well);
        Win();
        Visitor.Run(2);
        visitor.Gift($"{Slot.Offerings}:{Crystals}");
        Memory.room.drawn["well"] = [CardOfAGod];
        Hero.SetPosition(Somebody!.Transform.Position);
        Visitor.Until(WindowID.WindowID_EventGodWish);
        var wish = GameObject.FindComponents<GodWishItemctrl>().First(one => one.mGodWish != null);
        string said = wish.Text_Name.Value;
        Jump(9, before: () =>
        {
            wish.Button_Buy.onClick!();
            LoseTheAnswer();
            WindowUI.CloseWindow(WindowID.WindowID_EventGodWish);
        });
        Visitor.Until(WindowID.WindowID_GetSkillList);
        Assert.Equal(Crystals - wish.mGodWish.NeedCoins, (int)LocalSave.Instance.UserInfo_GetOblationGold());
        Assert.Contains(GameObject.FindComponents<GetSkillListUICtrl>()[0].Text_Title.Value, said);
    }

    static void LoseTheAnswer()
    {
        ClientLogic.LogicClient.GetSingleton().GetNetHandler().Flush();
        System.Threading.Thread.Sleep(300);     // the server takes the price
        Cut();
    }

    static bool HasLine => ClientLogic.LogicClient.GetSingleton().GetMainPlayer().GetIsConnected();
    static void Cut() => ClientLogic.LogicClient.GetSingleton().GetNetHandler().DoDisconnect((int)ClientNet.Network.SOCKET_CLOSE_REASON.SCR_SOCKET_RECV_FAIL);

    /// <summary>A machine slept while its player began a run on another one: what it remembers is not told into that one.</summary>
    [Fact]
    public void ARunOfAnotherMachineIsLeftAlone()
    {
        visitor.Settle(level: 6);
        Visitor.Play();
        Visitor.Run(4);
        LocalSave.Instance.BattleIn_SetNumber(Memory.number + 1);
        Cut();
        LocalSave.Instance.Game_EndGame(true, 10, false);
        Visitor.Rest(1);
        Visitor.Until("the line", () => HasLine);
        Visitor.Run(1);
        Assert.Equal(0, LocalSave.Instance.GetGameRunData().GetCurWeeksInfo(false).StageNum);
    }

    /// <summary>One player's result was asked for, and nobody answered; then another player comes: it does not end his run.</summary>
    [Fact]
    public void ARunOfAnotherPlayerIsLeftAlone()
    {
        visitor.Settle(level: 6);
        Visitor.Play();
        Visitor.Run(4);
        var experience = LocalSave.Instance.GetExp();
        Cut();
        LocalSave.Instance.Game_GetReward(0);
        LocalSave.Instance.BattleIn_Leave();
        Visitor.Until("the line", () => HasLine);
        Visitor.Run(1);
        Assert.Equal(experience, LocalSave.Instance.GetExp());
    }

    /// <summary>As through the door of a god.</summary>
    static void Jump(int room, int config = 2001, int behind = 2101, Action? before = null)
    {
        Visitor.Rest(1);
        Rooms.SetCurrentRoomID(room - 1);
        Map.m_RoomConfigList.Clear();
        Map.m_RoomChildList.Clear();
        Map.m_RoomConfigList.Add(config);
        Map.m_RoomChildList.Add(behind);
        before?.Invoke();
        Rooms.EnterDoor("");
        Visitor.Run(3);
    }

    static EventObjectBase? Somebody => GameObject.FindComponents<EventObjectBase>().FirstOrDefault(o => o.GameObject.ActiveInHierarchy && o is EventWindowCtrl);

    static void Win() => Visitor.Until("somebody to meet, or open gates", () =>
    {
        GameLogic.Release.Entity.KillAllMonster();
        return Somebody || Rooms.IsDoorOpen();
    });

    static void Meet()
    {
        Visitor.Until("somebody", () => Somebody || WindowUI.IsWindowOpened(WindowID.WindowID_GetSkillList));
        Visitor.Run(1);
        if (Somebody is { } god) Hero.SetPosition(god.Transform.Position);
        Visitor.Until(WindowID.WindowID_GetSkillList);
        Visitor.Run(2);
    }

    static void Take()
    {
        if (!WindowUI.IsWindowOpened(WindowID.WindowID_GetSkillList)) Meet();
        Visitor.Tap(WindowID.WindowID_GetSkillList, "Button_Click");
        Visitor.Until("open gates", Rooms.IsDoorOpen);
        Visitor.Run(1);
    }

    static void GoOn()
    {
        int room = Rooms.GetCurrentRoomID();
        Hero.SetPosition(new(0, 0, Map.height / 2 * GameLogic.RoomScaleZ - 2));
        Host.Point(new(360, 300), true);
        Visitor.Run(.1f);
        Host.Point(new(360, 420), true);
        Visitor.Until("the next room", () => Rooms.GetCurrentRoomID() > room);
        Host.Point(new(360, 420), false);
        Visitor.Run(.5f);
        // whoever fell would stand again: a fight begins anew
        foreach (var foe in GameLogic.Release.Entity.GetEntities()) foe.m_EntityData.CurrentHP = foe.m_EntityData.MaxHP = 1_000_000;
        Visitor.Run(2.5f);
    }
}
