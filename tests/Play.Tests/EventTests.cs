using System;
using System.Linq;
using System.Numerics;

/// <summary>What waits in a won room lets the hero go on, however he parts from it.</summary>
public sealed class EventTests
{
    [Theory]
    [InlineData(WindowID.WindowID_EventAngel, "buttonok1")]
    [InlineData(WindowID.WindowID_EventAngel, "buttonok2")]
    [InlineData(WindowID.WindowID_EventDemon, "buttonok")]
    [InlineData(WindowID.WindowID_EventDemon, "buttoncancel")]
    [InlineData(WindowID.WindowID_EventGodWish, "Button_Close")]
    [InlineData(WindowID.WindowID_EventBlackShop, "Button_Close")]
    [InlineData(WindowID.WindowID_GetSkillList, "Button_Click")]
    [InlineData(WindowID.WindowID_GameTurnTable, "Button_Start")]
    public void ItEndsOnce(WindowID window, string button)
    {
        using var errors = new Errors();
        var player = new Player();
        int ended = 0;
        Mvc.RemoveProxy(nameof(TryCreateEventsProxy));
        Mvc.Register(new TryCreateEventsProxy(new TryCreateEventsProxy.Transfer { Callback = () => ended++ }));
        Player.Hero.NowSkillType = 1;
        WindowUI.ShowWindow(WindowID.WindowID_Pause);       // pressed as he came to it
        WindowUI.ShowWindow(window);
        player.Run(2.5f);
        Assert.Equal(0, ended);
        player.Tap(button);
        player.Gone(window);
        WindowUI.CloseWindow(WindowID.WindowID_Pause);
        Assert.Equal(1, ended);
        Assert.True(GameLogic.Release.Game.MoveJoy!.Active);        // the player has the hero back
    }

    /// <summary>Behind the door with its sign it waits, and afterwards the gates open.</summary>
    [Theory]
    [InlineData(2024, WindowID.WindowID_EventGodWish, "Button_Close")]
    [InlineData(2027, WindowID.WindowID_GameTurnTable, "Button_Start")]
    [InlineData(2028, WindowID.WindowID_EventChect1, "Button_Start")]
    [InlineData(2029, WindowID.WindowID_GameThree, "cup")]
    public void ItWaitsInItsRoom(int room, WindowID window, string button)
    {
        using var errors = new Errors();
        var player = new Player();
        player.TakeSkill();
        var map = GameLogic.Release.MapCreatorCtrl;
        GameLogic.Release.Mode.RoomGenerate!.SetCurrentRoomID(7);
        (map.m_RoomConfigList[0], map.m_RoomChildList[0]) = (2030, room);
        player.GoOn();
        player.Win();
        player.Until(window);
        while (WindowUI.IsWindowOpened(window))     // the cups take three turns
        {
            player.Run(1);
            if (Visitor.Find(window, button) is { } found) Visitor.Tap(found);
        }
        player.Until("open gates", () =>
        {
            GameLogic.Release.Entity.KillAllMonster();       // the chest's guards
            return Player.IsOpen;
        });
    }

    /// <summary>He has left the well, and comes back for a wish that he can pay for now; or the drum, before he has beaten it.</summary>
    [Theory]
    [InlineData(9105, WindowID.WindowID_EventGodWish)]
    [InlineData(9114, WindowID.WindowID_EventRewardTurn)]
    public void ItWaitsForHim(int good, WindowID window)
    {
        using var errors = new Errors();
        var player = new Player();
        player.TakeSkill();
        var map = GameLogic.Release.MapCreatorCtrl;
        map.CreateGoodNotTrap(good, 5, 3)!.GetComponentInChildren<SphereCollider>()!.Enabled = true;
        for (int visit = 0; visit < 2; visit++)
        {
            Player.Hero.SetPosition(map.GetWorldPosition(5, 4));
            player.Until(window);
            player.Run(1);
            player.Tap("Button_Close");
            player.Gone(window);
            Player.Hero.SetPosition(map.GetWorldPosition(5, 12));
            player.Run(1);
        }
    }

    /// <summary>Nothing opens over what he chooses from.</summary>
    [Fact]
    public void ANewLevelIsToldAfterwards()
    {
        using var errors = new Errors();
        var player = new Player();
        player.TakeSkill();
        LocalSave.Instance.ShowUpLevel = 2;
        LocalSave.Instance.OpenLevelUpPanel(.5f, null);
        WindowUI.ShowWindow(WindowID.WindowID_EventGodWish);
        player.Run(3);
        Assert.False(WindowUI.IsWindowOpened(WindowID.WindowID_LevelUp));
        player.Tap("Button_Close");
        player.Until(WindowID.WindowID_LevelUp);
    }

    /// <summary>He has one card that can grow, and is hurt: nothing else is offered for his crystals.</summary>
    [Fact]
    public void ABetterCardIsWhatWasPaidFor()
    {
        const int FireTip = 10401;
        using var errors = new Errors();
        var player = new Player();
        player.TakeSkill();
        Player.Hero.mLearnSkillList.Clear();
        Player.Hero.DoLearnSkill(FireTip, 0);
        Player.Hero.m_EntityData.CurrentHP /= 2;
        Player.Hero.NowSkillType = CardSource.LevelUps;
        WindowUI.ShowWindow(WindowID.WindowID_GetSkillList);
        player.Run(2);
        Assert.Equal(FireTip, Assert.Single(GameObject.FindComponents<SkillItemCtrl>(), card => card.GameObject.ActiveInHierarchy).Offer);
        player.Tap("Button_Click");
        player.Gone(WindowID.WindowID_GetSkillList);
        Assert.Equal(2, Player.Hero.mLearnSkillList[FireTip]);
    }

    /// <summary>A card that could not grow yet comes before one that could, even when a god has offered it since.</summary>
    [Fact]
    public void OtherCardsMayGrowNextTime()
    {
        using var errors = new Errors();
        var player = new Player();
        player.TakeSkill();
        Player.Hero.mLearnSkillList.Clear();
        int[] cards = [10401, 10402, 10101, 10102, 10301, 10302];
        foreach (int card in cards) Player.Hero.AddLearnSkill(card, 1);
        Assert.Equal(cards, GodWishItemctrl.CanGrow);
        var first = Offered();
        GameLogic.Hold.BattleData.Memory.offered.AddRange(cards.Except(first));
        Assert.Equal(cards.Except(first).Order(), Offered().Order());

        int[] Offered()
        {
            Player.Hero.NowSkillType = CardSource.LevelUps;
            WindowUI.ShowWindow(WindowID.WindowID_GetSkillList);
            player.Run(2);
            int[] offered = [.. GameObject.FindComponents<SkillItemCtrl>().Where(card => card.GameObject.ActiveInHierarchy).Select(card => card.Offer)];
            player.Tap("Button_Click");
            player.Gone(WindowID.WindowID_GetSkillList);
            return offered;
        }
    }

    /// <summary>Brand has few cards at first. Still he never begins two runs with the same offer.</summary>
    [Fact]
    public void TheNextRunMixesTheCardsAnew()
    {
        const int Brand = 4, Runs = 25;
        using var errors = new Errors();
        var player = new Player();
        player.TakeSkill();
        var memory = GameLogic.Hold.BattleData.Memory;
        int[] last = [];
        for (int run = 0; run < Runs; run++)
        {
            (memory.offeredbefore, memory.offered) = (memory.offered, []);
            int[] first = Offer();
            Assert.NotEqual(last, first);
            Offer();
            last = first;
        }

        int[] Offer()
        {
            Player.Hero.mLearnSkillList.Clear();
            Player.Hero.UnInstallAllSkills(false);
            Player.Hero.NowSkillType = Brand;
            WindowUI.ShowWindow(WindowID.WindowID_GetSkillList);
            player.Run(2);
            player.Tap("Button_Click");
            player.Gone(WindowID.WindowID_GetSkillList);
            return [.. memory.offered.TakeLast(3).Order()];
        }
    }

    /// <summary>Before the last boss Tusk keeps back what jumps on, pierces or goes past him.</summary>
    [Fact]
    public void TheLastGiftHelpsAgainstOne()
    {
        const int Tusk = 5, BackArrow = 10502, KeenEye = 10505, BossMap = 13001;
        using var errors = new Errors();
        var player = new Player();
        player.TakeSkill();
        Player.Hero.mLearnSkillList.Clear();
        Player.Hero.UnInstallAllSkills(false);
        var next = TableTool.LocalModelManager.Instance.Level_main.GetMapData(0, 1, 1);
        int map = next.StartMapID;
        next.StartMapID = BossMap;
        Player.Hero.NowSkillType = Tusk;
        WindowUI.ShowWindow(WindowID.WindowID_GetSkillList);
        player.Run(2);
        next.StartMapID = map;
        Assert.Equal([BackArrow, KeenEye], GameObject.FindComponents<SkillItemCtrl>().Where(card => card.GameObject.ActiveInHierarchy).Select(card => card.Offer).Order());
    }

    /// <summary>Lull's card that heals is the only one that he has not seen: it waits until he is hurt.</summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(2, true)]
    public void WhoLacksNothingIsNotHealed(int divisor, bool offered)
    {
        const int Lull = 3, DeepBreath = 10304;
        using var errors = new Errors();
        var player = new Player();
        player.TakeSkill();
        Player.Hero.m_EntityData.CurrentHP = Player.Hero.m_EntityData.MaxHP / divisor;
        GameLogic.Hold.BattleData.Memory.offered.AddRange(TableTool.LocalModelManager.Instance.Skill_slotin.GetAllBeans().ConvertAll(row => row.SkillID).FindAll(id => id != DeepBreath));
        Player.Hero.NowSkillType = Lull;
        WindowUI.ShowWindow(WindowID.WindowID_GetSkillList);
        player.Run(2);
        Assert.Equal(offered, GameObject.FindComponents<SkillItemCtrl>().Any(card => card.GameObject.ActiveInHierarchy && card.Offer == DeepBreath));
    }

    /// <summary>A better card from the well changes what the wish beside it promises.</summary>
    [Fact]
    public void TheWellKnowsTheNewAttack()
    {
        const int MoreAttack = 2, BetterCard = 3, HotBlood = 10402;
        using var errors = new Errors();
        var player = new Player();
        player.TakeSkill();
        Player.Hero.mLearnSkillList.Clear();
        Player.Hero.DoLearnSkill(HotBlood, 0);
        GameLogic.Hold.BattleData.Memory.Here.drawn.Once("well", () => [MoreAttack, BetterCard]);
        WindowUI.ShowWindow(WindowID.WindowID_EventGodWish);
        player.Run(1);
        string Promise() => GameObject.FindComponents<GodWishItemctrl>().First(wish => wish.mGodWish?.ID == MoreAttack).Text_Name.Value;
        string before = Promise();
        GodWishItemctrl.Grant(BetterCard);
        player.Run(2);
        player.Tap("Button_Click");
        player.Gone(WindowID.WindowID_GetSkillList);
        Assert.NotEqual(before, Promise());
        Assert.Equal(SkillTexts.Foretell("Attack% + 12"), Promise());
    }

    /// <summary>The Bargain before the open gate lets pass who walks on, and takes what it says from who stops at its ring.</summary>
    [Fact]
    public void TheBargainKeepsItsWord()
    {
        const int Bargain = 9003;
        using var errors = new Errors();
        var player = new Player();
        player.TakeSkill();
        var map = GameLogic.Release.MapCreatorCtrl;
        map.CreateGoodNotTrap(Bargain, 5, 6)!.GetComponentInChildren<SphereCollider>()!.Enabled = true;
        var life = Player.Hero.m_EntityData;
        life.ExcuteAttributes("HPMax", 6614 - life.MaxHP);
        Player.Hero.SetPosition(map.GetWorldPosition(1, 6));
        Host.Point(new(300, 300), true);
        player.Run(.1f);
        Host.Point(new(420, 300), true);
        player.Until("the hero to walk past", () => Player.Hero.position.X > map.GetWorldPosition(9, 6).X);
        Assert.False(WindowUI.IsWindowOpened(WindowID.WindowID_EventDemon));
        Host.Point(new(420, 300), false);
        Player.Hero.SetPosition(map.GetWorldPosition(5, 8));
        player.Until(WindowID.WindowID_EventDemon);
        string price = GameObject.FindComponents<EventDemonUICtrl>().Single().text_content1.Value;
        player.Run(1);
        player.Tap("buttonok");
        player.Gone(WindowID.WindowID_EventDemon);
        Assert.Contains($" {6614 - life.MaxHP} ", price);
    }

    /// <summary>The hero stands between two who wait for him.</summary>
    [Fact]
    public void OneWindowAtATime()
    {
        const int Spirit = 9102, Bargain = 9103;
        using var errors = new Errors();
        var player = new Player();
        player.TakeSkill();
        var map = GameLogic.Release.MapCreatorCtrl;
        foreach (int good in new[] { Spirit, Bargain }) map.CreateGoodNotTrap(good, 5, 6)!.GetComponentInChildren<SphereCollider>()!.Enabled = true;
        Player.Hero.SetPosition(map.GetWorldPosition(5, 6));
        bool Is(WindowID window) => WindowUI.IsWindowOpened(window);
        player.Until("the first", () => Is(WindowID.WindowID_EventAngel) || Is(WindowID.WindowID_EventDemon));
        player.Run(3);
        Assert.NotEqual(Is(WindowID.WindowID_EventAngel), Is(WindowID.WindowID_EventDemon));
        var (first, second) = Is(WindowID.WindowID_EventAngel) ? (WindowID.WindowID_EventAngel, WindowID.WindowID_EventDemon) : (WindowID.WindowID_EventDemon, WindowID.WindowID_EventAngel);
        player.Tap(first == WindowID.WindowID_EventAngel ? "buttonok1" : "buttoncancel");
        player.Gone(first);
        player.Until(second);
    }

    /// <summary>A fifth of his life, a curse for three rooms, and then a card.</summary>
    [Fact]
    public void TheWizardLendsACurse()
    {
        using var errors = new Errors();
        var player = new Player();
        player.TakeSkill();
        var rows = TableTool.LocalModelManager.Instance.Level_main.GetAllBeans().FindAll(r => r.RanID == 1010);
        foreach (var row in rows) (row.WizardID, row.WizardChildID, row.WizardRoomID) = (100, 1, 2031);
        player.GoOn();
        foreach (var row in rows) (row.WizardID, row.WizardChildID, row.WizardRoomID) = (0, 0, 0);
        player.TakeSkill();
        player.Run(5);

        long life = Player.Hero.m_EntityData.CurrentHP;
        Player.Hero.SetPosition(GameObject.FindComponents<EventWizardCtrl>().Single().Transform.Position);
        player.Until(WindowID.WindowID_PopWindow);
        player.Tap("Button_Sure");
        var rooms = GameLogic.Release.Mode.RoomGenerate!;
        player.Until("the wizard's room", () => rooms.IsEnterWizard && GameLogic.Release.Game.RoomState == RoomState.Runing);
        Assert.Equal(life - life / 5, Player.Hero.m_EntityData.CurrentHP);
        Assert.False(GameLogic.PausedDmg);      // it is a fight
        player.Win();
        player.Until("the ground to tremble", () => GameNode.m_Camera.Viewport.X != 0);
        player.Until(WindowID.WindowID_GetSkillList);
        player.Run(2);
        player.Tap("Button_Click");
        player.Gone(WindowID.WindowID_GetSkillList);
        var lent = LocalSave.Instance.mBattleIn!.specskillids;
        Assert.Equal(0, Assert.Single(lent).Value);
        int card = LocalSave.Instance.mBattleIn.specskillidsnew.Single().Value;
        player.Until("open gates", () => Player.IsOpen);
        for (int i = 0; i < 3; i++)
        {
            var map = GameLogic.Release.MapCreatorCtrl;
            (map.m_RoomConfigList[0], map.m_RoomChildList[0]) = (2001, 2101);       // a god each time
            player.GoOn();
            player.TakeSkill();
        }
        Assert.Empty(lent);
        Assert.True(Player.Hero.GetSkillDict().ContainsKey(card));
    }

    /// <summary>A card comes when its price was taken, and the stall stays open for the next one.</summary>
    [Fact]
    public void TheStallSellsSeveralCards()
    {
        using var errors = new Errors();
        var player = new Player();
        player.TakeSkill();
        var map = GameLogic.Release.MapCreatorCtrl;
        (map.m_RoomConfigList[0], map.m_RoomChildList[0]) = (2208, 2013);
        player.GoOn();
        LocalSave.Instance.UserInfo_UpdateOblationGold(450, false);
        player.Win();
        player.Until(WindowID.WindowID_GetSkillList);
        player.Run(2);
        var cards = GameObject.FindComponents<SkillItemCtrl>();
        int known = Player.Hero.GetLearnSkill().Count;
        foreach (var card in cards.Take(2))
        {
            for (int refused = 0; refused < 2; refused++)
            {
                Assert.False(card.IsTaken);
                Visitor.Tap(card.Button_Click);
                player.Run(2);
            }
            Assert.Equal(known, Player.Hero.GetLearnSkill().Count);
            SkillItemCtrl.Paid(9 + card.index);
            player.Run(1);
            Assert.Equal(++known, Player.Hero.GetLearnSkill().Count);
        }
        player.Tap("Button_Continue");
        player.Gone(WindowID.WindowID_GetSkillList);
        player.Until("open gates", () => Player.IsOpen);
    }

    /// <summary>Whoever stands still in the Bomb Garden lays a bomb, and it hits along its row.</summary>
    [Fact]
    public void InTheBombGardenBombsAreLaid()
    {
        using var errors = new Errors();
        var player = new Player();
        GameLogic.BeginRun(2116, BattleSource.eActivity);
        player.Gone(WindowID.WindowID_BattleLoad);
        player.Run(2);
        if (!Player.IsOpen) player.TakeSkill();
        player.GoOn();
        var monsters = GameLogic.Release.Entity;
        int there = monsters.GetActiveEntityCount();
        Assert.True(there > 1);
        player.Until("a beetle to fall", () =>
        {
            foreach (var beetle in monsters.GetEntities()) beetle.SetPosition(Player.Hero.position + new Vector3(2, 0, 0));
            return monsters.GetActiveEntityCount() < there;
        });
    }

    /// <summary>Who keeps his eyes on the cup in the middle finds the prize three times, and no slip of the finger ends it.</summary>
    [Fact]
    public void TheCupsCanBeFollowed()
    {
        using var errors = new Errors();
        var player = new Player();
        WindowUI.ShowWindow(WindowID.WindowID_GameThree);
        var game = GameObject.FindComponents<GameThreeUICtrl>()[0];
        Visitor.Tap(WindowID.WindowID_GameThree, "Button_Close");
        Visitor.Tap(WindowID.WindowID_PopWindow, "Button_Refuse");
        for (int left = 2; left >= 0; left--)
        {
            player.Until("the cups to rest", () => game.GetComponentsInChildren<ButtonCtrl>().All(b => b.Enabled));
            Assert.Equal([-200, 0, 200], game.list.Select(cup => (int)MathF.Round(cup.LocalPosition.X)).Order());
            Assert.All(game.list, cup => Assert.Equal(0, cup.LocalPosition.Y, 1f));
            Assert.Equal(game.list[1].Position, game.sieve.Position);
            Visitor.Tap(game.list[1].GameObject.GetComponentInChildren<ButtonCtrl>()!);
            player.Until("the next turn", () => game.Text_Content_Count.Value.EndsWith(left.ToString()));
        }
        player.Gone(WindowID.WindowID_GameThree);
    }

    /// <summary>A potion works once it is paid for, is sold once, and is remembered with the run. What the wheel shows is paid.</summary>
    [Fact]
    public void BeforeARunPotionsAreSoldAndAWheelPays()
    {
        using var errors = new Errors();
        using var visitor = new Visitor(seed: 1);      // whose first run has a wheel
        visitor.Settle();
        visitor.Gift("3:500");
        Visitor.Play();
        Visitor.Run(3);
        Meet(9111, 2);
        var (gold, attack) = (LocalSave.Instance.GetGold(), Player.Hero.m_EntityData.attribute.AttackValue.Value);
        Visitor.Tap(WindowID.WindowID_EventFirstShop, "Button_Buy");
        Visitor.Until("the potion", () => Player.Hero.m_EntityData.attribute.AttackValue.Value > attack);
        Assert.Equal(gold - 50, LocalSave.Instance.GetGold());
        Assert.Equal([1001], LocalSave.Instance.BattleIn_GetPotions()!);
        Assert.Single(GameObject.FindComponents<FirstItemOnectrl>(), item => item.GameObject.ActiveInHierarchy && item.alreadybuy.Active);
        Visitor.Tap(WindowID.WindowID_EventFirstShop, "Button_Close");

        Meet(9112, 8);
        long owned = LocalSave.Instance.GetGold() + LocalSave.Instance.GetDiamond();
        var sectors = GameObject.FindComponents<GameTurnTableCtrl>()[0].mList;
        int[] prizes = [.. sectors.Select(s => s.mData.value)];
        Visitor.Tap(WindowID.WindowID_EventFirstGold, "Button_Start");
        Visitor.Until("the wheel's end", () => sectors.Exists(s => s.mData.type == TurnTableType.Get));
        int shown = prizes[sectors.FindIndex(s => s.mData.type == TurnTableType.Get)];
        Visitor.Until("the prize", () => LocalSave.Instance.GetGold() + LocalSave.Instance.GetDiamond() > owned);
        Assert.Equal(owned + shown, LocalSave.Instance.GetGold() + LocalSave.Instance.GetDiamond());

        static void Meet(int good, int column)
        {
            var thing = GameLogic.Release.MapCreatorCtrl.CreateGoodNotTrap(good, column, 11)!;
            Visitor.Run(2);
            Player.Hero.SetPosition(thing.Transform.Position);
            Visitor.Run(1);
        }
    }

    [Fact]
    public void NobodyGoesHomeWithoutHearingOfTheDrum()
    {
        using var errors = new Errors();
        var player = new Player();
        var map = GameLogic.Release.MapCreatorCtrl;
        var (drum, arch) = (map.CreateGoodNotTrap(9114, 1, 11)!, map.CreateGoodNotTrap(9021, 9, 11)!);
        player.Run(2);
        Player.Hero.SetPosition(arch.Transform.Position);
        player.Until("the question", () => WindowUI.IsWindowOpened(WindowID.WindowID_PopWindow));
        Visitor.Tap(WindowID.WindowID_PopWindow, "Button_Refuse");
        player.Gone(WindowID.WindowID_PopWindow);
        Assert.True(drum && arch && !WindowUI.IsWindowOpened(WindowID.WindowID_GameOver));
    }

    /// <summary>What the server has confirmed is granted, also when the window has closed meanwhile.</summary>
    [Fact]
    public void WhatWasPaidForComes()
    {
        using var errors = new Errors();
        var player = new Player();
        WindowUI.ShowWindow(WindowID.WindowID_EventGodWish);
        var offers = GameObject.FindComponents<GodWishItemctrl>().Where(offer => offer.mGodWish != null).ToList();
        Assert.NotEmpty(offers);
        Assert.All(offers, offer => Assert.True(offer.Button_Buy.bEnable));
        WindowUI.CloseWindow(WindowID.WindowID_EventGodWish);
        foreach (var wish in offers.ConvertAll(offer => offer.mGodWish))
        {
            bool Sold() => GameLogic.Hold.BattleData.Memory.room.IsSold("well", wish.ID);
            Assert.False(Sold());
            GodWishItemctrl.Grant(wish.ID);
            Assert.True(Sold());
            if (wish.GodType > 0 || wish.RoomID > 0) WindowUI.CloseWindow(WindowID.WindowID_GetSkillList);
        }
        double Attack() => Player.Hero.m_EntityData.attribute.AttackValue.Value;
        double attack = Attack();
        int potionOfStrength = TableTool.LocalModelManager.Instance.Shop_MysticShop.GetAllBeans().Find(row => row.Potion == 1102)!.ID;
        BlackItemOnectrl.Grant(potionOfStrength);
        Assert.True(Attack() > attack);
        attack = Attack();
        BlackItemOnectrl.Grant(potionOfStrength);       // confirmed again
        Assert.Equal(attack, Attack());
        string Strength() => string.Join(' ', Player.Hero.m_EntityData.attribute.GetType().GetFields().Select(f => f.GetValue(Player.Hero.m_EntityData.attribute)).OfType<EntityAttributeBase.ValueFloatBase>().Select(v => v.Value));
        foreach (int potion in new[] { 1107, 1108 })
        {
            string before = Strength();
            FirstItemOnectrl.Drink(potion);
            Assert.NotEqual(before, Strength());
        }

        player.Die();
        player.Until(WindowID.WindowID_BattleReborn);
        player.Run(.6f);
        LocalSave.Instance.UserInfo_SetDiamond(1000);
        player.Tap("Button_Buy");
        player.Tap("Button_Close");     // the answer is on its way
        player.Run(1);
        Assert.True(WindowUI.IsWindowOpened(WindowID.WindowID_BattleReborn));
        Mvc.Send("BattleReborn_Reborn_OnCall");
        player.Gone(WindowID.WindowID_BattleReborn);
        Assert.False(Player.Hero.GetIsDead());
    }

    /// <summary>It stays shut until the room is won; then everybody watches it open, and it can be visited until the hero has taken something.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheFountainOpensInTheEnd(bool inSight)
    {
        using var errors = new Errors();
        var player = new Player();
        player.TakeSkill();
        var fountain = GameLogic.Release.MapCreatorCtrl.CreateGoodNotTrap(9106, 8, 4)!;
        player.Run(3);
        Player.Hero.SetPosition(fountain.Transform.Position);
        player.Run(1);
        Assert.False(WindowUI.IsWindowOpened(WindowID.WindowID_EventGodSpring));
        Player.Hero.SetPosition(Vector3.Zero);
        float size = GameNode.m_Camera.Size;
        if (!inSight) GameNode.m_Camera.Size = 4;
        Mvc.Told<EventSpringProxy.Transfer>()!.Openback!();
        player.Run(1);
        Assert.Equal(inSight, GameLogic.Release.Game.MoveJoy!.Active);
        player.Run(1);
        Assert.Equal(inSight, CameraControlM.Instance.GetCameraPosition().X == 0);
        GameNode.m_Camera.Size = size;
        player.Until("the hero to be let go", () => GameLogic.Release.Game.MoveJoy!.Active);
        LocalSave.Instance.UserInfo_UpdateOblationGold(100, false);
        for (int visit = 0; visit < 3; visit++)
        {
            Player.Hero.SetPosition(fountain.Transform.Position);
            player.Until(WindowID.WindowID_EventGodSpring);
            player.Run(1);
            if (visit == 1) GodSpringItemctrl.Grant(GodSpringItemctrl.Offers.Keys.First(), 0);
            if (visit == 2) LocalSave.Instance.UserInfo_UpdateOblationGold(0, false);      // he has nothing left to buy with
            player.Tap("Button_Close");
            player.Gone(WindowID.WindowID_EventGodSpring);
            Player.Hero.SetPosition(Vector3.Zero);
            player.Run(.2f);
        }
        Player.Hero.SetPosition(fountain.Transform.Position);
        player.Run(2);
        Assert.False(WindowUI.IsWindowOpened(WindowID.WindowID_EventGodSpring));
    }

    [Fact]
    public void SomeWaterIsOnlyLent()
    {
        const int HotSpring = 9;
        using var errors = new Errors();
        var player = new Player();
        long attack = Player.Hero.m_EntityData.GetAttackBase();
        string told = SkillTexts.Foretell(TableTool.LocalModelManager.Instance.God_Spring.GetBeanById(HotSpring)!.Attributes[0].Trim('[', ']'))!;
        GodSpringItemctrl.Grant(HotSpring, 0);
        player.Run(.1f);
        Assert.True(Player.Hero.m_EntityData.GetAttackBase() > attack);
        Assert.EndsWith(Player.Hero.m_EntityData.attribute.AttackValue.Value.ToString(), told);
        for (int room = 0; room < 3; room++) LocalSave.Instance.BattleIn_UpdateSkillDoor();
        player.Run(.1f);
        Assert.Equal(attack, Player.Hero.m_EntityData.GetAttackBase());
    }

    /// <summary>Time stands still at the fountain: what it tells of one water ends with the next.</summary>
    [Fact]
    public void NoWaterIsPraisedForAnother()
    {
        const int RedWater = 2, HotSpring = 9;
        using var errors = new Errors();
        var player = new Player();
        WindowUI.ShowWindow(WindowID.WindowID_EventGodSpring);
        GodSpringItemctrl.Grant(HotSpring, 0);
        player.Run(1);
        Assert.NotEmpty(GameObject.FindComponents<TipsCtrl>());
        GodSpringItemctrl.Grant(RedWater, 0);
        player.Run(.1f);
        Assert.Empty(GameObject.FindComponents<TipsCtrl>());
    }

    /// <summary>Windows keep what has shone when they were opened, and hand it in the next time.</summary>
    [Fact]
    public void AShortLightShinesEachTime()
    {
        const int Shine = 10008023;
        var player = new Player();
        Transform window = GameNode.m_InGame;
        GameObject? light = null;
        for (int opening = 0; opening < 3; opening++)
        {
            light = GameLogic.PlayUIEffect2(Shine, window, light);
            Assert.True(light!.Active && light.Transform.Parent == window);
            Assert.Same(light, GameLogic.PlayUIEffect2(Shine, window, light));
            if (opening == 0) player.Run(1);
            else
            {
                window.GameObject.Active = false;       // closed in its middle
                player.Run(.1f);
                window.GameObject.Active = true;
            }
            Assert.False(light.Active);
        }
    }

    [Fact]
    public void WavesAreCountedDown()
    {
        using var errors = new Errors();
        var player = new Player();
        var record = new BattleLevelWaveData { showui = true, currentwave = 1, maxwave = 3, lasttime = 10 };
        Mvc.Send("BattleUI_level_wave_update", record);
        var shown = GameObject.FindComponents<BattleLevelWaveCtrl>()[0];
        player.Run(5);
        Assert.Matches("1/3 .*5", shown.Text_Wave.Value);
        player.Run(7);
        Assert.Matches("2/3 .*[89]", shown.Text_Wave.Value);
        player.Run(11);
        Assert.False(shown.child.Active);
    }
}
