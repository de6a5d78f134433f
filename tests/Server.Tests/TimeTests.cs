using System;
using System.Collections.Generic;
using System.Linq;
using ClientLogic.NetPacket;

namespace Server;

/// <summary>What time, new days, lost connections and crashes do to a player.</summary>
public sealed class TimeTests : IDisposable
{
    const uint UntilMidnight = 86400 - 1_767_607_200 % 86400;
    readonly Table table = new();

    public void Dispose() => table.Dispose();

    Guest Start()
    {
        var guest = table.Login();
        guest.Ask("2 1 60; 2 3 100; 2 2 100; 3 0 1 0");
        return guest;
    }

    [Fact]
    public void KeysComeBackOneByOne()
    {
        var guest = Start();
        table.Wait(10_000);
        Assert.EndsWith("R16 1 60; R33 1767607200", guest.Ask("20")); // above the limit the clock rests
        guest.Given("money 1 30");
        guest.Ask("2 1 -1");
        guest.Leave();
        table.Wait(299);
        guest = table.Login();
        Assert.Equal(29, guest.Player.Money.GetAmount(Slot.Keys));
        table.Wait(1);
        Assert.StartsWith("R16 1 30", guest.Ask("20"));
        guest.Ask("2 1 -3");
        table.Wait(450);
        Assert.StartsWith("R16 1 28", guest.Ask("20"));
        table.Wait(150);
        Assert.StartsWith("R16 1 29", guest.Ask("20"));     // what was left over counts on
    }

    /// <summary>That is when seconds no longer fit into 31 bits.</summary>
    [Fact]
    public void InJanuary2038EverythingGoesOn()
    {
        table.World.Store.SetNumber("time", int.MaxValue - 5L);
        table.World.Store.Commit();
        table.Crash();
        var guest = Start();
        guest.Given("level 2; money 1 20");
        Assert.Equal($"R46 0 3 _ _ _ _ {int.MaxValue + 5L}; R46 19 3 _ _ _ _ 1 {int.MaxValue + 6L}", guest.Ask("35 0 3; wait 11; 35 19 3"));
        table.Wait(300);
        Assert.Contains("R16 1 21", guest.Ask("20"));
    }

    /// <summary>Days by which the system's clock is wrong, for an hour each; "off" is a night without the server. Every hour counts once, and a wrong day once at most.</summary>
    [Theory]
    [InlineData("back and forth", "0 -5 0 -5 0", 5)]
    [InlineData("forth and back", "0 5 0 5 0", 5 * 24 + 5)]
    [InlineData("a machine that starts in 1970", "0 off -20000 0 0", 12)]
    [InlineData("the same before anybody has played", "-20000 0", null)]
    [InlineData("set back for good", "0 -5 off -5 -5", 4)]
    [InlineData("half of it back", "0 -6 -3 0 off 0", 13)]
    [InlineData("decades ahead, once", "0 20000 0 off 0 off 0", 20000 * 24 + 21)]
    [InlineData("a century ahead, beyond what 32 bits hold", "0 40000 0", 3)]
    public void AWrongClockPaysNothingTwice(string what, string days, int? hours)
    {
        const long start = 1_800_000_000;
        long system = start, running = 5000;
        var clock = new Clock(false, 0, days.StartsWith('0') ? (uint)start : 0, 0);
        uint before = clock.Now;
        foreach (string day in days.Split(' '))
        {
            if (day == "off")
            {
                system += 8 * 3600;
                clock = new Clock(false, 0, clock.Now, clock.Ahead);
                continue;
            }
            for (int minute = 0; minute <= 60; minute++, system += 60, running += 60_000)
            {
                uint last = clock.Now;
                clock.Read(system + int.Parse(day) * 86400L, running);
                Assert.True(clock.Now >= last);
            }
            system -= 60;
            running -= 60_000;
        }
        if (hours is { } expected) Assert.Equal((what, expected), (what, (int)Math.Round((clock.Now - before) / 3600.0)));
        else Assert.Equal(system, clock.Now);
    }

    [Fact]
    public void ADayBeginsOnceForEverybody()
    {
        Guest here = Start(), away = table.Login("bob");
        away.Ask("2 1 60; 2 2 100; 3 8 5 1; 3 9 5 0");
        away.Leave();
        here.Given("money 2 1000");
        here.Ask("3 8 5 1; 3 9 5 0; 19 0 2; 19 0 2");
        Assert.Equal(1000 - 60 - 80, here.Player.Money.GetAmount(Slot.Diamonds));
        table.Wait(UntilMidnight - 1);
        here.Ping(1);
        table.Wait(1);
        Assert.Contains("774; 809; 535", here.Ask("19 0 2")); // served in the new day
        Assert.Equal(1000 - 60 - 80 - 60, here.Player.Money.GetAmount(Slot.Diamonds));
        Assert.Equal((0, 5), (here.Player.Settings.CustomData[8], here.Player.Settings.CustomData[9]));
        table.Wait(2 * 86400);
        away = table.Login("bob");
        Assert.Equal((0, 5, true), (away.Player.Settings.CustomData[8], away.Player.Settings.CustomData[9], away.Player.Settings.CustomDataFlag[8]));
        Assert.Equal("", away.Ask("48 0"));
    }

    [Fact]
    public void AWeekBeginsOnSunday()
    {
        var here = Start();
        var begun = new List<DayOfWeek>();
        for (int day = 0; day < 14; day++)
        {
            table.Wait(86400);
            if (here.Ask("-5").Split("; ").Contains($"{(int)PacketId.PE_RESET_WEEK_SC}")) begun.Add(DateTime.UnixEpoch.AddSeconds(table.World.Clock.Now).DayOfWeek);
        }
        Assert.Equal([DayOfWeek.Sunday, DayOfWeek.Sunday], begun);
    }

    [Fact]
    public void BuildingsWorkWhileNobodyLooks()
    {
        var guest = Start();
        guest.Given("level 2");
        guest.Ask("35 0 3");
        guest.Leave();
        table.Crash();
        table.Wait(20);
        guest = table.Login();
        Assert.StartsWith("R46 19 3", guest.Ask("35 19 3"));
        table.Wait(30);
        Assert.StartsWith("R53 3", guest.Ask("48 0")); // told at once: the view waits for it
        guest.Leave();
        table.Wait(86400);
        guest = table.Login();
        Assert.Equal(240, guest.Player.BuildingOf(Building.WoodHut).ValueList[0]); // full, not above it
        Assert.StartsWith("R16 7 240; R53 3", guest.Ask("35 1 3"));
        table.Wait(29);
        Assert.Equal("", guest.Ask("48 0"));
        table.Wait(1);
        Assert.StartsWith("R53 3", guest.Ask("48 0"));
    }

    [Fact]
    public void ASongIsLearntStepByStepAndPaysOnce()
    {
        var guest = Start();
        Assert.Equal("527 100; 527 100", guest.Ask("53; 54 1 4 -1 -1 -1 -1 -1 -1"));
        table.Wait(600);
        Assert.EndsWith("R66 20458 101 1 0; 527 100", guest.Ask("53; 53"));
        Assert.Equal("R16 3 180; R68 _ _ 0; R16 3 180; R68 _ _ 0; 527 100", guest.Ask("55 1 101; 55 1 101; 55 1 201"));
        Assert.Equal("527 100; 527 100; R67 1; R16 2 120; R16 3 280; R69 1; R16 2 120; R16 3 280; R69 1", guest.Ask("56 1; 54 1 5 -1 -1 -1 -1 -1 -1; 54 1 4 -1 -1 -1 -1 -1 -1; 56 1; 56 1"));
        table.Wait(86400);
        Assert.EndsWith("R72 2; 809; R70 2; R70 1", guest.Ask("48 0; 57 3; 57 1")); // the next song; one is not shown before it is learnt
    }

    /// <summary>A hen whose first star brings a tenth more gold while the player is away, and the second 15 % more from bosses.</summary>
    [Theory]
    [InlineData(0, 2160, 100)]
    [InlineData(1, 2376, 100)]
    [InlineData(2, 2376, 115)]
    public void APetPaysWhatItsSkillsSay(int stars, int away, int percent)
    {
        var guest = Start();
        guest.Given($"pet 2011 {stars}; money 3 0; stage 3 0");
        guest.Leave();
        table.Wait(36000);
        guest = table.Login();
        guest.Ask("23 0 0");
        Assert.Equal((away, 10), (guest.Player.Money.GetAmount(Slot.Gold), guest.Player.Bag.GetItemList().Count(item => item.IsValid())));        // and a find an hour

        int last = Runs.Rooms(1), picture = TableTool.LocalModelManager.Instance.Level_main.GetAllBeans().Find(row => row.StageID == 1 && row.ChildID == last)!.ID;
        guest.Ask("16 7 1 -1; 16 0 1 1000 -1 -1 0 0 1; 16 1 1 0 1");
        table.World.Do(guest.Player, Moment.Tick, (p, _) => (p.Run.Started, p.Run.IsEnded) = (last - 1, true));
        table.Wait(5);
        guest.Ask($"16 0 0 {picture} 2001 1 0 0 1");
        var gold = guest.Player.Progress.PreRewardData.ToArray().First(one => one.Key == Slot.Gold);
        int usual = Pay.Rooms.GetBeanById(1000 + last)!.Gold * Pay.Chapters.GetBeanById(1)!.Rooms / 100;
        Assert.Equal(usual * percent / 100, gold.Value);
    }

    [Fact]
    public void TheFurthestRoomOfARaceCounts()
    {
        var guest = Start();
        string begin = "16 7 1 -1; 16 0 1 1000 -1 -1 0 0 1; 16 1 1 0 1; 16 0 0 1010 2001 1 0 0 1; wait 2; 16 1 1 1; ";
        guest.Ask(begin + "16 0 0 1012 2001 1 0 0 1; wait 2; 16 1 1 2; 16 6 1; wait 5");
        guest.Ask(begin + "16 6 1");
        Assert.Equal([1002L], table.World.Store.Read("SELECT first FROM rank WHERE player = $1", row => row.GetInt64(0), guest.Player.Id));
    }

    [Fact]
    public void ARunOutlivesTheGameAndTheServer()
    {
        var guest = Start();
        guest.Ask("16 7 1 -1; 16 0 1 1000 -1 -1 0 0 1; 16 1 1 0 1; 16 0 0 1010 2001 1 0 0 1");
        guest.Given("money 1 0");
        table.Crash();
        guest = table.Login();
        Assert.Equal("R29 8", guest.Ask("16 8"));
        Assert.NotEqual(0, guest.Player.Progress.PreRewardData.GetSize());
        table.Wait(5);
        Assert.StartsWith("R29 7 1", guest.Ask("16 7 1 -1")); // costs nothing
        int gold = guest.Player.Money.GetAmount(Slot.Gold);
        guest.Ask("16 1 1 1");
        table.Crash();
        guest = table.Login();
        guest.Ask("16 1 1 1");
        Assert.Equal(gold + 12, guest.Player.Money.GetAmount(Slot.Gold));
    }

    [Fact]
    public void AWonChapterIsOpenAlsoWhenItsResultWasNeverSeen()
    {
        var guest = Start();
        guest.Ask("16 7 1 -1; 16 0 1 1000 -1 -1 0 0 1; 16 1 1 0 1");
        int[] pictures = [1010, 1012, 1030, 1040, 1050, 1060, 1070, 1080, 1090, 1100];
        for (int room = 1; room <= 10; room++) Assert.DoesNotContain("527", guest.Ask($"16 0 0 {pictures[room - 1]} 2001 1 0 0 1; wait 4; 16 1 1 {room} -1 -1 -1 -1 -1 {3 * room}"));
        Assert.Contains(guest.Player.Bag.GetItemList(), i => i.IsValid() && i.ItemID % 10 >= 2 && i.ItemID < 2000000); // the boss's
        table.Wait(5);
        Assert.Equal("R29 19 30", guest.Ask("16 19 1"));      // what he has played; the rest was breaks
        guest.Leave();
        guest = table.Login();
        Assert.Equal(2, guest.Player.Progress.GetCurWeeksInfo(false).CurStage);
        var (exp, level) = (guest.Player.Character.Exp, guest.Player.Character.Level);
        guest.Ask("3 332 0 0"); // it will not go on
        Assert.NotEqual((exp, level), (guest.Player.Character.Exp, guest.Player.Character.Level));
        Assert.Equal("", guest.Ask("3 332 0 0; 24 2 0"));
    }

    /// <summary>A race has three days, and one for the prizes; a season has thirty.</summary>
    [Theory]
    [InlineData(3, "")]
    [InlineData(4, "邮件_赛季排名")]
    [InlineData(13, "邮件_赛季排名")]
    [InlineData(31, "邮件_赛季奖励 邮件_赛季排名")]
    public void PrizesThatNobodyTookAreLetters(uint daysAway, string letters)
    {
        var guest = Start();
        guest.Ask("16 7 1 -1; 16 0 1 1000 -1 -1 0 0 1; 16 1 1 0 1; 16 0 0 1010 2001 1 0 0 1; wait 2; 16 1 1 1; 16 6 1");
        guest.Given("season 3");
        guest.Leave();
        table.Wait(daysAway * 86400);
        guest = table.Login();
        Assert.Equal(letters, string.Join(' ', guest.Player.Mail.All.Skip(1).Select(mail => mail.GetTitle()).Order(StringComparer.Ordinal)));
    }

    /// <summary>A season's run that waits ends with its season. Its keys come back when no room was won.</summary>
    [Theory]
    [InlineData("", 3)]
    [InlineData("; wait 4; 16 0 0 1010 2001 1 1 0 1; wait 4; 16 1 1 1", 0)]
    public void ASeasonEndsTheRunThatWaits(string rooms, int keys)
    {
        var guest = Start();
        guest.Given("stage 3 0; season 3; build 9 1; money 1 900");
        guest.Ask("16 7 1 -1; 16 0 1 1010 -1 -1 1 0 1" + rooms);
        int had = guest.Player.Money.GetAmount(Slot.Keys);
        Assert.InRange(had, 890, 899);
        guest.Leave();
        table.Wait(31 * 86400);
        Assert.Equal(had + keys, table.Login().Player.Money.GetAmount(Slot.Keys));
    }

    [Fact]
    public void WhatWasBookedStaysAfterACrash()
    {
        var guest = Start();
        guest.Ask("18 101");
        table.Crash();
        guest = table.Login();
        Assert.Equal(580, guest.Player.Money.GetAmount(Slot.Gold));
        Assert.Equal("R16 3 580", guest.Ask("2 3 100")); // and the start money does not come again
    }

    [Fact]
    public void AMailPaysOnceOverTwoConnections()
    {
        var first = Start();
        string Do(Guest guest, byte what) => guest.Send<PDMailOperate>(PacketId.PE_MAIL_OPERATE_CS, b => (b.MailID, b.OperateType) = (1, what));
        string Take(Guest guest) => Do(guest, 3);
        Assert.Equal("762 10; 762 12", first.Send<PDMailQuery>(PacketId.PE_MAIL_QUERY_CS));
        Assert.Equal("527 100", Do(first, 2));      // nobody throws a gift away
        Assert.Equal("R16 2 120; 762 3 1", Take(first));
        var second = table.Login();
        Assert.Equal("527 306", first.Ping(0).Replace("; 745", ""));     // and learns why
        Assert.Equal("", Take(first));
        Assert.Equal("R16 2 120; 762 3 1", Take(second));
        first.Leave();
        Assert.True(second.Player.IsOnline);
    }

    /// <summary>A full bag keeps what is finest, and one letter brings gold for the rest. Older letters held such things themselves.</summary>
    [Fact]
    public void WhatAFullBagLetsGoIsOneLetter()
    {
        const string FullBag = "邮件_背包已满";
        var guest = Start();
        int[] Sums() => [.. guest.Player.Mail.All.Where(mail => mail.GetTitle() == FullBag).Select(mail => mail.MoneyValue[0])];
        int Of(uint item) => guest.Player.Bag.GetItemCount(item);
        guest.Given("item 1010102 299; item 1010101 1");
        guest.Given("item 1010103 1; item 1010102 1; item 2000001 7");
        Assert.Equal((0, 298, 1, 7), (Of(1010101), Of(1010102), Of(1010103), Of(2000001)));
        Assert.Equal([5 + 10 + 10], Sums());
        guest.Given(player =>
        {
            foreach (int item in new[] { 1010104, 1010101, 1010101 }) Mails.Send(player, FullBag, "", [player.NewItem(item, 1), player.NewItem(2000001, 3)]);
        });
        guest.Leave();
        guest = table.Login();
        Assert.Equal((0, 297, 1, 16), (Of(1010101), Of(1010102), Of(1010104), Of(2000001)));
        Assert.Equal([25 + 10 + 5 + 5], Sums());
    }

    /// <summary>Nobody finds a second quiver before he has boots. The cape waits in his second room.</summary>
    [Fact]
    public void FirstFindsFillEmptyPlaces()
    {
        var guest = Start();
        guest.Given("money 2 5000");
        guest.Ask("19 1 2 0; 19 1 2 0; 19 1 2 0; 19 0 0 0");
        Assert.Equal([1, 3, 4, 5], guest.Player.Bag.GetItemList().Where(item => item.IsValid()).Select(item => Player.Kind((int)item.ItemID).Position).Where(place => place >= 0).Order());
    }

    /// <summary>What the merchant sells would go again at once, for less than it has cost.</summary>
    [Fact]
    public void NobodyBuysAPieceForAFullBag()
    {
        const int Bow = 1;
        var guest = Start();
        guest.Given("item 1010103 300");
        guest.Given(player =>
        {
            (player.Run.IsOpen, player.Run.Started) = (true, 1);
            player.Run.Offers.Add(Bow);
            player.Set(Slot.Gold, 100_000);
        });
        Assert.Contains("527 904", guest.Ask($"16 {(int)ClientLogic.Logic.GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_MYSTIC_SHOP_BUY_ITEM} {Bow}"));
        Assert.Equal(100_000, guest.Player.Money.GetAmount(Slot.Gold));
    }

    /// <summary>Whoever has lost the answer asks again: it comes, and costs nothing more.</summary>
    [Fact]
    public void WhatIsPaidForIsConfirmedAgain()
    {
        const int Bow = 1;
        var guest = Start();
        guest.Given(player =>
        {
            (player.Run.IsOpen, player.Run.Started) = (true, 1);
            player.Run.Offers.Add(Bow);
            player.Set(Slot.Gold, 100_000);
            player.Set(Slot.Diamonds, 1000);
        });
        foreach (string asked in new[] { $"16 {(int)ClientLogic.Logic.GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_MYSTIC_SHOP_BUY_ITEM} {Bow} -1 1", $"16 {(int)ClientLogic.Logic.GAME_BEHAVIOR_TYPE.GAME_BEHAVIOR_RELIVE} 1 1001 1" })
        {
            int before = Purse();
            Assert.DoesNotContain("527", guest.Ask(asked));
            int left = Purse();
            Assert.True(left < before);
            Assert.DoesNotContain("527", guest.Ask(asked));
            Assert.Equal(left, Purse());
        }

        int Purse() => guest.Player.Money.GetAmount(Slot.Gold) + guest.Player.Money.GetAmount(Slot.Diamonds);
    }

    [Fact]
    public void PiecesChangePlacesAndTheClientHearsWhich()
    {
        var guest = Start();
        guest.Given("item 1010102 1; item 1030101 1");
        string Swap(byte from, uint i, byte to, uint j) => guest.Send<PDSwapItem>(PacketId.PE_ITEM_SWAP_CS, b => (b.Source, b.Target) = (new(from, i), new(to, j)));
        Assert.Equal("547 @2:0 @1:0", Swap(2, 0, 1, 0));
        Assert.Equal("527 100; R49 0 0 0; 547 @0:0 @0:0", Swap(2, 1, 1, 0));      // a Cape is no bow
        Assert.Equal("547 @1:0 @2:2", Swap(1, 0, 2, 1));                          // its place was filled meanwhile
        Assert.Equal("527 100; R49 0 0 0; 547 @0:0 @0:0", Swap(2, 0, 2, 1));
        Assert.Equal("527 100; R49 0 0 0; 547 @0:0 @0:0", Swap(2, 4_000_000_000, 1, 0));
        Assert.Equal([1010101u, 1030101u, 1010102u], guest.Player.Bag.GetItemList().Where(i => i.IsValid()).Select(i => i.ItemID));
    }

    [Fact]
    public void WhoPlayedTheFirstVersionPlaysOn()
    {
        using var old = Table.OfFirstVersion();
        // a record whose last field came later
        old.World.Store.Change("UPDATE part SET data = substr(data, 1, length(data) - 1) WHERE name = 'Character'");
        old.World.Store.Commit();
        var player = old.Login().Player;
        Assert.Equal((12, 56789, 1174, 40), (player.Character.Level, player.Money.GetAmount(Slot.Gold), player.Money.GetAmount(Slot.Diamonds), player.Bag.GetItemCount(2000001)));
        Assert.Equal((4, 7), (player.BuildingOf(1).Level, player.Progress.GetCurWeeksInfo(false).StageNum));
        // what pieces had rolled grew with the others' chances
        Assert.All(player.Bag.GetItemList().Concat(player.Worn.EquipBoxInfo.GetItemList()).SelectMany(item => item.CommonProp.ValList.GetBuf().Where((_, i) => item.CommonProp.PercentList[i] == 1 && item.CommonProp.IDList[i] != 255)),
            rolled => Assert.InRange(rolled, 100, 10000));
    }
}
