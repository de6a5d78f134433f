using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using TableTool;

/// <summary>Rooms built from the game's own tables and templates.</summary>
public sealed class RoomTests : InARoom
{
    [Fact]
    public void ARoomIsWhatItsMapShows()
    {
        Draw(Drawn, Lines(13, 21, (2, "..##.....##.."), (3, "..#...s...#.."), (4, "...b.....S..."), (6, ".....~~~....."), (13, ".....^.^.....")));
        Build(Drawn);
        Assert.Equal((13, 21, false), (Map.width, Map.height, Map.IsSpecialRoom()));
        Assert.Equal([new(-3, 0, 6 * 1.23f), new(0, 0, 7 * 1.23f), new(3, 0, 6 * 1.23f)], Monsters.Select(m => m.position));
        Assert.Equal([false, false, true], Monsters.Select(m => m.IsShield));
        Assert.Equal((6, 3, 2), (Inside<BoxCollider>().Count(c => c.GameObject.Layer == LayerManager.Stone),
            Inside<BoxCollider>().Count(c => c.GameObject.Layer == LayerManager.Waters), Inside<Goods1004>().Count()));
        Assert.Equal(new Vector3(-4, 0, 8 * 1.23f), Inside<BoxCollider>().First(c => c.GameObject.Layer == LayerManager.Stone).Transform.Position);
        Assert.False(Map.gotonextdoor_canopen());

        Build(Drawn, child: -1);        // the first room of a run
        Assert.Equal((11, 15, true, 0), (Map.width, Map.height, Map.IsSpecialRoom(), Monsters.Count));
        Assert.Empty(Inside<Goods1004>());
        Assert.True(Map.gotonextdoor_canopen());
    }

    /// <summary>Rooms that look the same share their look, or each picture would be made anew.</summary>
    [Fact]
    public void AChapterChangesItsLookOnTheWayAndForItsBoss()
    {
        for (int chapter = 1; chapter <= 12; chapter++)
        {
            var row = Tables.Stage_Level_stagechapter.GetBeanByChapter(chapter)!;
            string theme = Resources.Load<GameObject>($"Game/Map/Map{row.StyleSequence[0]}02")!.GetComponent<Ground>()!.Theme;
            Theme[] looks = [.. Enumerable.Range(1, row.ArgsOpen).Select(room => Theme.Of(theme, room))];
            Assert.Equal((theme, 4), (theme, looks.Distinct().Count()));
            Assert.NotSame(looks[^1], looks[^2]);
        }
    }

    /// <summary>Every picture of every chapter, with whatever chance adds: nobody stands in a wall, and all doors can be reached from all others.</summary>
    [Fact]
    public void RoomsCanAlwaysBeLeft()
    {
        int count = Environment.GetEnvironmentVariable("VODRA_TEST") == "long" ? 10000 : 1000;
        Level_main[] rows = [.. Tables.Level_main.GetAllBeans().Where(r => r.StartMapID > 0 && (r.StartMonsterID > 0 || r.RanStartID > 0))];
        for (int i = 0; i < count; i++)
        {
            Level_main row = rows[i % rows.Length];
            Tables.Level_main.ClearRanList();
            Build(row.StartMapID, row.StageID, row.ChildID);
            if (Map.isRanMonster) for (int wait = 0; wait < 12 && Monsters.Count == 0; wait++) stage.Run(0.6f);     // they may take their time
            string room = $"room {row.ID}, try {i}";
            Assert.True(Monsters.Count > 0, room);
            foreach (EntityBase monster in Monsters) Assert.True(Map.IsEmpty(Map.GetRoomXY(monster.position)), $"{room}: {monster.Name} stands in a wall");
            int x = Map.width / 2, y = Map.height / 2;
            Vector2Int[] doors = [new(x, Map.height - 1), new(x, 0), new(0, y), new(Map.width - 1, y)];
            GameLogic.Release.Path.InitData();
            foreach (Vector2Int door in doors[1..])
                Assert.True(GameLogic.Release.Path.FindingPath(Map.GetWorldPosition(doors[0]), Map.GetWorldPosition(door)).Count > 0, $"{room}: no way to {door}");
            Map.RandomPosition();
            Map.GetRoundNotSame(stage.Hero.position, 1, 50);
            Map.CreateWizardDrop(9021, true, true);
            Vector3 exit = Inside<EventWindowNewCtrl>().Single().Transform.Position;
            Assert.Equal(exit, Map.GetWorldPosition(Map.GetRoomXY(exit)));
        }
    }

    /// <summary>A room of waves comes between the second of them and the chapter's boss.</summary>
    [Theory]
    [InlineData(3, false), InlineData(4, true), InlineData(8, true), InlineData(10, false), InlineData(12, false)]
    public void ASkullStandsBeforeHalfBosses(int room, bool skull)
    {
        Build(Drawn, 4, room);
        Assert.Equal(skull, Map.HalfBossBehind(God));
    }

    [Theory]
    [InlineData(0, -1.6f, 2)]
    [InlineData(1.3f, 0, 0)]
    public void TheRingOfTheArchIsEnough(float x, float z, float comes)
    {
        Draw(Drawn, Lines(11, 15));
        Build(Drawn);
        Map.CreateWizardDrop(9021, true, true);
        var arch = Inside<EventWindowNewCtrl>().Single();
        stage.Run(comes);
        stage.Hero.Transform.Position = arch.Transform.Position + new Vector3(x, 0, z);
        stage.Run(2.2f - comes);
        Assert.Equal("!", arch.GetComponentInChildren<Text>()!.Value);
    }

    [Theory]
    [InlineData(0, -3.5f, true)]
    [InlineData(2.7f, 0, true)]
    [InlineData(3.5f, 0, false)]
    public void AGodHearsWhoStandsAtItsRing(float x, float z, bool hears)
    {
        Draw(Drawn, Lines(11, 15));
        Build(Drawn);
        Map.CreateGoodNotTrap(9101, 5, 7);
        stage.Run(1);
        var god = Inside<EventWindowCtrl>().Single();
        stage.Hero.Transform.Position = god.Transform.Position + new Vector3(x, 0, z);
        stage.Run(1.5f);
        Assert.Equal(hears, !god);
    }

    /// <summary>Before a wall, and from the middle.</summary>
    [Theory]
    [InlineData(3)]
    [InlineData(0)]
    public void ALeapEndsInTheRoom(float x)
    {
        const int OneBigStep = 9000201;
        Draw(Drawn, Lines(11, 15));
        Build(Drawn);
        stage.Hero.SetPosition(new(x, 0, 0));
        stage.Hero.SetEulerAngles(new(0, 90, 0));
        stage.Hero.AddSkillInternal(OneBigStep, 1);
        stage.Run(.1f);
        Assert.InRange(stage.Hero.position.X, x + 1.5f, 5);
    }

    /// <summary>Where a room has two pictures they take turns from run to run.</summary>
    [Fact]
    public void TheNextRunHasOtherRooms()
    {
        int Run()
        {
            LocalSave.Instance.BattleIn_DeInit();
            LocalSave.Instance.BattleIn_Init();
            Tables.Level_main.ClearRanList();
            return Tables.Level_main.GetMapData(0, 1, 3).ID;
        }
        for (int i = 0, last = Run(); i < 6; i++) Assert.NotEqual(last, last = Run());
        LocalSave.Instance.BattleIn_DeInit();
    }

    /// <summary>He runs up the room from below a stone at 0, then from below its open gate.</summary>
    [Theory]
    [InlineData(.6f, 0, true)]
    [InlineData(-.6f, 0, true)]
    [InlineData(.4f, 0, true)]
    [InlineData(-.4f, 0, false)]        // spikes lie there
    [InlineData(.3f, 0, false)]         // most of him is behind it
    [InlineData(1.5f, 7, true)]
    [InlineData(-1.5f, 7, true)]
    [InlineData(2.2f, 7, false)]
    public void TheHeroSlidesPastCornersAndIntoGates(float x, int from, bool gets)
    {
        Draw(Drawn, Lines(11, 15, (7, "....^#.....")));
        Build(Drawn);
        shown!.GetComponent<RoomControlBase>()!.OpenDoor(true);
        stage.Hero.SetPosition(new(x, 0, from - 1));
        Host.Point(new(360, 300), true);
        stage.Run(.1f);
        Host.Point(new(360, 400), true);
        stage.Run(from == 0 ? .6f : 1);
        Assert.Equal(gets, stage.Hero.position.Z > from + (from == 0 ? .5f : 2.4f));
        Host.Point(new(360, 400), false);
    }

    /// <summary>He runs to the left, as high as the sign of the gate there.</summary>
    [Theory]
    [InlineData(2.2f, true)]
    [InlineData(3.2f, false)]
    public void WhoWalksToASideGatesSignComesToTheGate(float z, bool gets)
    {
        Draw(Drawn, Lines(11, 15));
        Build(Drawn);
        shown!.GetComponent<RoomControlBase>()!.OpenLeftDoor(true);
        stage.Hero.SetPosition(new(-4, 0, z));
        Host.Point(new(360, 300), true);
        stage.Run(.1f);
        Host.Point(new(260, 300), true);
        stage.Run(1);
        Assert.Equal(gets, stage.Hero.position.X < -6);
        Host.Point(new(260, 300), false);
    }

    /// <summary>He stops so far before the upper wall, and beside the gate's middle. Who steps aside there, or only touches the screen, stays.</summary>
    [Theory]
    [InlineData(0, 1.2f, true, 0, 40, "door")]
    [InlineData(0, 1.2f, false, 0, 40, "")]
    [InlineData(0, 2, true, 0, 40, "")]
    [InlineData(1.4f, 1.2f, true, 0, 40, "")]
    [InlineData(0, 1.2f, true, 40, 0, "")]
    [InlineData(0, 1.2f, true, 0, 0, "")]
    public void WhoWalksBetweenTheLeavesOfAGateGoesThrough(float x, float before, bool open, int aside, int up, string goes)
    {
        Draw(Drawn, Lines(11, 15));
        Build(Drawn);
        stage.Hero.SetPosition(new(x, 0, Map.height / 2f * GameLogic.RoomScaleZ - before));
        shown!.GetComponent<RoomControlBase>()!.OpenDoor(open);
        stage.Run(.5f);
        Assert.Equal("", stage.Hero.mEndGuideDoor);     // who only stands there has not come for it
        Host.Point(new(360, 300), true);
        stage.Run(.02f);
        Host.Point(new(360 + aside, 300 + up), true);
        stage.Run(.05f);
        Host.Point(new(360 + aside, 300 + up), false);
        stage.Run(.1f);
        Assert.Equal(goes, stage.Hero.mEndGuideDoor);
    }

    [Fact]
    public void WaysLeadAroundStones()
    {
        Draw(Drawn, Lines(11, 15, (0, ".#........."), (1, ".#........."), (2, ".#.........")));
        Build(Drawn);
        string Way(int x, int y) => string.Join(' ', GameLogic.Release.Path.FindingPath(Map.GetWorldPosition(0, 0), Map.GetWorldPosition(x, y)).Select(n => $"{n.x},{n.y}"));
        Assert.Equal("0,1 0,2 0,3 1,3 2,3 2,2 2,1 2,0", Way(2, 0));
        Assert.Equal("", Way(1, 1));
        Assert.Equal("", Way(0, 0));
        Assert.Equal(0, Garbage.Of(() => GameLogic.Release.Path.FindingPath(Map.GetWorldPosition(0, 0), Map.GetWorldPosition(2, 0))));
    }

    /// <summary>A room into which that row sends six and four monsters.</summary>
    void Sends(Level_monsterMain row)
    {
        Draw(Drawn, Lines(11, 15));
        Tables.Level_main.GetAllBeans().Add(new() { ID = 99, StageID = 99, ChildID = 1, RanID = 99, StartMapID = Drawn, EndMapID = Drawn, RanStartID = 301, RanEndID = 301 });
        Tables.Level_main.Init();
        row.ID = 301;
        row.mDic[3002] = 6;
        row.mDic[3003] = 4;
        row.SetMonsterData();
        Tables.Level_monsterMain.GetAllBeans().Add(row);
        Build(Drawn, 99, 1);
    }

    /// <summary>Whoever is there falls, and whoever was on the way stays away.</summary>
    [Fact]
    public void NobodyComesWhenTheTimeIsUp()
    {
        Sends(new() { Count = 3, MaxCount = 3, DelayTime = 1, Wave = -1, SurvialTime = 8 });
        stage.Run(12.8f);
        Assert.Equal((3, false), (Monsters.Count(m => !m.GetIsDead()), Map.IsTimeOver()));
        Kill(Monsters.First(m => !m.GetIsDead()));
        stage.Run(.2f);
        Assert.Equal(1, Map.BornCount);
        stage.Run(.4f);
        Assert.Equal((true, 0), (Map.IsTimeOver(), Map.BornCount));
        stage.Run(4);
        Assert.All(Monsters, m => Assert.True(m.GetIsDead()));
    }

    /// <summary>Four at once, three alive at a time: the last of ten has died before the room is won.</summary>
    [Fact]
    public void MonstersComeUntilNoneIsLeft()
    {
        Sends(new() { Count = 4, MaxCount = 3, DelayTime = 1, Wave = -1, SurvialTime = -1 });
        Assert.False(Map.gotonextdoor_canopen());
        int killed = 0;
        for (int i = 0; i < 200 && killed < 10; i++)
        {
            stage.Run(0.2f);
            while (Monsters.FirstOrDefault(m => !m.GetIsDead()) is { } next)
            {
                Kill(next);
                killed++;
                Assert.Equal(killed == 10, Monsters.All(m => m.GetIsDead()) && Tables.Level_monsterMain.GetRanCount() == 0 && Map.BornCount == 0);
            }
        }
        Assert.Equal(10, killed);
    }

    /// <summary>Nobody steers: the hero only stands, here and there, and its bow does the rest.</summary>
    [Fact]
    public void ABowClearsARoom()
    {
        Level_main room = Tables.Level_main.GetAllBeans().First(r => r.StartMapID == 1001);
        Build(1001, room.StageID, room.ChildID);
        stage.Run(0.6f);
        GameLogic.SetPauseDmg(true);
        Assert.NotEmpty(Monsters);
        for (int i = 0; i < 20 && Monsters.Any(m => !m.GetIsDead()); i++)
        {
            stage.Hero.SetPosition(new(i % 2 == 0 ? -2 : 2, 0, 3));
            stage.Run(3);
        }
        Assert.All(Monsters, m => Assert.True(m.GetIsDead()));
    }

    /// <summary>Pick-ups lie where they fell until the doors open; then they fly to the hero, who gets what they hold.</summary>
    [Fact]
    public void DropsFlyToTheHero()
    {
        Draw(Drawn, Lines(11, 15));
        Build(Drawn);
        stage.Hero.SetAbsorb(false);
        var drops = new List<BattleDropData>();
        Map.AddDropGrod(drops, 11, 123);
        Assert.Equal((6, FoodOneType.eExp03, FoodOneType.eExp01), (drops.Count, drops[0].childtype, drops[^1].childtype));
        GameLogic.Release.Mode.CreateGoods(new(2, 0, 5), drops, 2);
        stage.Run(2);
        Assert.Equal(6, Inside<FoodBase>().Count(f => f.GameObject.Active && !f.GetAbsorbing()));
        Assert.All(Inside<FoodBase>(), f => Assert.Equal(0, f.Transform.Position.Y));
        stage.Hero.SetAbsorb(true);
        stage.Run(2);
        Assert.Empty(Inside<FoodBase>());
    }

    /// <summary>A whole chapter: monsters die, gods come and go, doors open, until the boss has left the way out.</summary>
    [Fact]
    public void ARunEndsBehindItsBoss()
    {
        LocalSave.Instance.GetGameRunData().SetCurWeeks(false, 0);
        GameLogic.Hold.BattleData.Level_CurrentStage = 1;
        GameLogic.Hold.BattleData.SetMode(GameMode.eLevel, BattleSource.eWorld);
        stage.Hero.DeInit();
        GameLogic.Release.Mode.Init();
        RoomGenerateBase run = GameLogic.Release.Mode.RoomGenerate!;
        for (int room = 0; room <= 10; room++)
        {
            Assert.Equal(room, run.GetCurrentRoomID());
            var met = new HashSet<EventObjectBase>();      // some stay for another visit
            for (int i = 0; i < 200 && !run.IsDoorOpen(); i++)
            {
                stage.Run(0.3f);
                foreach (EntityBase monster in Monsters.ToArray()) if (!monster.GetIsDead()) Kill(monster);
                EventObjectBase[] waiting = [.. GameObject.FindComponents<EventObjectBase>().Where(e => e is not ClosedEventCtrl && !met.Contains(e))];      // a fountain may be left alone
                if (run.IsBossMap() && waiting.Length > 0) return;
                Assert.True(waiting.Length == 0 || Speech.Echoes == 0, "somebody seems to say what a boss has said");
                // its window does the rest
                if (met.Count > 0 && waiting.Length == 0) Mvc.Told<TryCreateEventsProxy.Transfer>()?.Callback?.Invoke();
                if (waiting.Length == 0) continue;
                GameLogic.Self!.SetPosition(waiting[0].Transform.Position);
                met.Add(waiting[0]);
            }
            Assert.True(run.IsDoorOpen(), $"room {room} stays shut: {GameLogic.Release.Entity.GetActiveEntityCount()} monsters, {Tables.Level_monsterMain.GetRanCount()} to come, {Map.BornCount} being born");
            run.EnterDoor("door");
        }
        Assert.Fail("no boss");
    }

    [Fact]
    public void AGodAppearsOnceTheRoomIsWon()
    {
        Draw(Drawn, Lines(11, 15));
        Build(Drawn);
        Assert.True(Map.TryCreateEvents());
        Assert.Equal(1, stage.Hero.NowSkillType);
        Mvc.Commands["OnPlay_OpenSkillPanel_Effect"] = typeof(Opened);
        Opened.Count = 0;
        stage.Run(0.5f);
        EventWindowCtrl god = Inside<EventWindowCtrl>().Single();
        stage.Hero.SetPosition(god.Transform.Position);
        stage.Run(0.5f);
        Assert.Equal(0, Opened.Count);      // not before it has quite appeared
        stage.Run(2);
        Mvc.Commands.Remove("OnPlay_OpenSkillPanel_Effect");
        Assert.Equal(1, Opened.Count);
        Assert.Empty(Inside<EventWindowCtrl>());

        Tables.RoomConfig.GetBeanById(God)!.DropGoodID = 9999;
        Assert.False(Map.TryCreateEvents());    // nothing came, so nothing may keep the doors shut
    }
    [Fact]
    public void SpikesHurtOnceASecond()
    {
        Draw(Drawn, Lines(11, 15, (7, "..^........")));
        Build(Drawn);
        GameConfig.MapGood.Init();
        int hits = 0;
        stage.Hero.OnHitted += (_, _, _) => hits++;
        long full = stage.Hero.m_EntityData.CurrentHP;
        stage.Run(0.5f);
        stage.Hero.SetPosition(Map.GetWorldPosition(2, 7));
        stage.Run(2.5f);
        stage.Hero.SetPosition(Map.GetWorldPosition(8, 7));
        stage.Run(2);
        Assert.Equal(full - 3 * GameConfig.MapGood.GetTrapHit(), stage.Hero.m_EntityData.CurrentHP);
    }

    /// <summary>The hero steps on a floor beside its post, or two cells above it, and it does to him what it is for.</summary>
    [Theory]
    [InlineData("..x........", 3, 0)]
    [InlineData("..\"........", 2, 0)]
    [InlineData("..!........", 2, 2)]
    [InlineData("..>....<...", 4, 0)]
    [InlineData("c.*........", 2, 0)]
    public void FloorsHurt(string line, int x, int up)
    {
        Draw(Drawn, Lines(11, 15, (7, line)));
        Build(Drawn);
        GameConfig.MapGood.Init();
        int hits = 0;
        stage.Hero.OnHitted += (_, _, _) => hits++;
        stage.Run(0.5f);
        Assert.Equal(0, hits);
        stage.Hero.SetPosition(Map.GetWorldPosition(x, 7 - up));
        stage.Run(7);
        Assert.InRange(hits, 1, 20);
    }

    [Fact]
    public void SoftGroundSlowsAndDoorsLeadToEachOther()
    {
        Draw(Drawn, Lines(11, 15, (7, "..__..@...@")));
        Build(Drawn);
        float Speed() => stage.Hero.m_EntityData.GetSpeed();
        float free = Speed();
        stage.Hero.SetPosition(Map.GetWorldPosition(2, 7));
        stage.Run(.5f);
        Assert.InRange(Speed(), free * .4f, free * .7f);
        stage.Hero.SetPosition(Map.GetWorldPosition(6, 7));
        stage.Run(2);
        Assert.Equal(free, Speed(), .01f);
        Assert.Equal(Map.GetWorldPosition(10, 7).X, stage.Hero.position.X, .1f);

        GameLogic.SetPauseDmg(true);        // the room is won: nobody is sent back on his way to the gate
        stage.Hero.SetPosition(Map.GetWorldPosition(8, 10));
        stage.Run(.5f);
        stage.Hero.SetPosition(Map.GetWorldPosition(10, 7));
        stage.Run(2);
        Assert.Equal(Map.GetWorldPosition(10, 7).X, stage.Hero.position.X, .1f);
    }

    /// <summary>Whoever steps up to one must not open the other.</summary>
    [Fact]
    public void WhoWaitsForTheHeroStandsByHimself()
    {
        const int Spirit = 9102, Troupe = 9113;
        Draw(Drawn, Lines(11, 15));
        Build(Drawn);
        Map.CreateGood(Spirit, 5, 3);
        var place = Map.GetNearestSafe(new(8, 2));
        Assert.True(Vector2.Distance(new(5, 3), new(place.x, place.y)) >= 6, $"{place.x}, {place.y}");
        Map.CreateGood(Troupe, place.x, place.y);
    }

    /// <summary>From the trap to the nearest end marker above it, and back.</summary>
    [Fact]
    public void TrapsRunAlongTheirTrack()
    {
        Draw(Drawn, Lines(11, 15));
        foreach (Goods_goods row in new Goods_goods[] { new() { GoodID = 2011, MainType = 1, ChildType = 1, Param0 = 2002, MustExist = 1, ResName = "1004" }, new() { GoodID = 2002, MustExist = 1 } })
            Tables.Goods_goods.GetBeanDic()[row.GoodID] = row;
        Tables.Goods_goods.GetBeanById(2011)!.ScriptDataList.Add(new() { ScriptPath = "", ScriptName = nameof(Goods2001) });
        Tables.Level_map.GetMapList(Drawn)[10].ColumnList[4] = 2011;
        Tables.Level_map.GetMapList(Drawn)[4].ColumnList[4] = 2002;
        Build(Drawn);
        Goods2001 trap = Inside<Goods2001>().Single();
        float z() => trap.Transform.LocalPosition.Z;
        Assert.Equal(-3, z());
        stage.Run(1);
        Assert.InRange(z(), -0.2f, 0.2f);
        stage.Run(1.5f);
        Assert.InRange(z(), 1, 2.7f);       // on the way back
        stage.Run(1.6f);
        Assert.InRange(z(), -3.1f, -1.5f);
    }

    /// <summary>A hurt monster of the gold stage loses its gold bit by bit; a heal loses none.</summary>
    [Fact]
    public void GoldFallsWithTheHitPoints()
    {
        Tables.Drop_Gold.GetBeanDic()[77] = new() { ID = 77, GoldDropLevel = ["10,1,5,5"] };
        var drop = new DropGold();
        drop.Init(new() { GoldDropGold1 = 77 }, 1000);
        Assert.Equal([3, 0, 3, 4], new[] { -250, 100, -350, -500 }.Select(hit => drop.GetHittedList(hit)!.Count));
    }

    [Fact]
    public void WhatAnEventHasGrantedComesNoMore()
    {
        GameFormManager form = GameLogic.Release.Form;
        int[] all = [.. Tables.Room_eventangelskill.GetAllBeans().Select(r => r.EventID)];
        foreach (int _ in all)
        {
            int drawn = form.GetRandomID(GameFormManager.AngelSkill);
            Assert.Contains(drawn, all);
            form.RemoveID(GameFormManager.AngelSkill, drawn);
        }
        Assert.Equal(0, form.GetRandomID(GameFormManager.AngelSkill));
        GameLogic.Hold.NewRun();
        Assert.Equal(all.Order(), form.GetGreedySkill(GameFormManager.AngelSkill, 99).Order());
    }

    sealed class Opened : Command
    {
        public static int Count;
        public override void Execute(Notification notification) => Count++;
    }

    /// <summary>The trader stands in one room of every run. In another he surprises now and then.</summary>
    [Fact]
    public void TheTraderMaySurprise()
    {
        int[] met = new int[3];
        for (int run = 0; run < 300; run++)
        {
            Tables.Level_main.ClearRanList();
            GameLogic.Hold.BattleData.Memory.mEnterSceneIds.Clear();
            met[new[] { 6, 11 }.Count(room => Tables.Level_main.GetMapData(0, 4, room)!.TraderID == 1)]++;
        }
        Assert.Equal(0, met[0]);
        Assert.InRange(met[2], 25, 110);
    }

    /// <summary>A laid bomb bursts where it lies, hurts all on its cross once, and leaves its cell free.</summary>
    [Fact]
    public void ABombHurtsItsWholeCross()
    {
        Draw(Drawn, Lines(11, 15));
        Build(Drawn);
        stage.Hero.m_AttackCtrl.SetCanAttack(false);
        var middle = Map.GetWorldPosition(5, 7);
        EntityBase[] near = [.. new[] { (2, 7), (8, 7), (5, 4), (5, 9), (7, 9) }.Select(cell =>
        {
            var at = Map.GetWorldPosition(cell.Item1, cell.Item2);
            var monster = stage.Monster(at.X, at.Z);
            monster.m_EntityData.UpdateDizzy(1);
            return monster;
        })];
        GameLogic.Release.Bullet.CreateBullet(null, 3033, middle, 0, bullet =>
        {
            bullet.SetTarget(null, 1);
            bullet.mBulletTransmit.SetAttack(20);
        });
        Assert.False(Map.BombGrid_is_empty(middle));
        stage.Run(3);
        Assert.True(Map.BombGrid_is_empty(middle));
        Assert.Equal([20, 20, 20, 20, 0], near.Select(m => m.m_EntityData.MaxHP - m.m_EntityData.CurrentHP));
    }
}
