using System;
using System.Linq;
using ClientLogic.NetPacket;

namespace Server;

/// <summary>What the travelling players and the drum behind a boss pay, once, whatever happens meanwhile.</summary>
public sealed class ShowTests : IDisposable
{
    const string Run = "16 7 1 -1; 16 0 1 1000 -1 -1 0 0 1; 16 1 1 0 1";

    readonly Table table = new();

    public void Dispose() => table.Dispose();

    [Theory]
    [InlineData("", "73 0 0; wait 6; 73 1 0; 73 1 0", "R89 0 2; R16 1 3; R89 0 2; R16 1 3; R89 0 2")]                     // keys, and the same answer again
    [InlineData("", "73 0 0; wait 3; 73 1 0", "R89 0 2; 527 100; R16 1 0")]                                                 // left too early
    [InlineData("", "73 1 0", "527 100; R16 1 0")]                                                                           // never begun
    [InlineData("", "73 0 1", "527 100")]                                                                                    // a wheel outside a run
    [InlineData("", "73 0 0; wait 6; 73 1 0; 73 0 0; wait 6; 73 1 0; 73 0 0; wait 6; 73 1 0; 73 0 0", "R89 0 2; R16 1 3; R89 0 2; R89 0 1; R16 1 6; R89 0 1; R89 0 0; R16 1 9; R89 0 0; 527 100")]
    public void AShowPaysKeys(string given, string asked, string answers)
    {
        var guest = table.Login();
        guest.Given("money 1 0; " + given);
        Assert.Equal(answers, guest.Ask(asked));
    }

    [Fact]
    public void AShowPaysWhereItsWheelStops()
    {
        var guest = table.Login();
        guest.Given("money 1 60");
        guest.Ask(Run);
        var (gold, diamonds) = (guest.Player.Money.GetAmount(Slot.Gold), guest.Player.Money.GetAmount(Slot.Diamonds));
        guest.Ask("73 0 1; wait 6");
        int sector = int.Parse(guest.Ask("73 1 1").Split(' ').Last());
        var prize = AdTurnTableCtrl.Prizes(1)[sector];
        Assert.Equal((gold + (prize.type == TurnTableType.Gold ? prize.value : 0), diamonds + (prize.type == TurnTableType.Diamond ? prize.value : 0)),
            (guest.Player.Money.GetAmount(Slot.Gold), guest.Player.Money.GetAmount(Slot.Diamonds)));
    }

    /// <summary>The power fails in the middle of the play.</summary>
    [Fact]
    public void AShowThatWasCutOffPaysByLetter()
    {
        table.Login().Ask("73 0 0");
        table.Crash();
        var guest = table.Login();
        Assert.Equal((Slot.Keys, 3), (guest.Player.Mail.All.Last().MoneyType[0], guest.Player.Mail.All.Last().MoneyValue[0]));
        int letters = guest.Player.Mail.All.Count;
        guest.Leave();
        Assert.Equal(letters, table.Login().Player.Mail.All.Count);
    }

    /// <summary>The drum is free at the first victory over a chapter and costs diamonds later, once; it repeats what the run has booked; so it does for somebody who only comes back the next day.</summary>
    [Theory]
    [InlineData("16 6 3", 4, "R16 2 70; ")]
    [InlineData("3 332 0 0", 3, "")]
    public void TheDrumRepeatsWhatTheRunBrought(string end, int reached, string price)
    {
        foreach (string name in Enumerable.Range(0, 8).Select(i => "drummer" + i))
        {
            var guest = table.Login(name);
            guest.Given($"stage {reached} 0; money 1 60; money 2 120; money 3 0");
            guest.Ask(Run[..^1].Replace("0 0 1;", "0 0 3;") + "1");
            Assert.Equal("527 100", guest.Ask("16 21"));
            table.World.Do(guest.Player, Moment.Tick, (p, _) =>
            {
                p.Run.Won = Runs.Rooms(3);
                p.Earn(Slot.Gold, 100);
                p.Run.Earned.Add(new() { DataType = (int)REWARD_DATA_TYPE.RDT_CURRENCY, Key = Slot.Gold, Value = 100 });
                p.Run.Earned.Add(new() { DataType = (int)REWARD_DATA_TYPE.RDT_ITEM, Key = 40002, Value = 2 });
            });
            guest.Given("");
            string first = guest.Ask("16 21");
            Assert.StartsWith(price + "R29 21 ", first);
            Assert.Equal(first[price.Length..], guest.Ask("16 21"));
            var (what, times) = ((TurnTableType)int.Parse(first.Split(' ')[^1])).Factor();
            int things = Things();
            guest.Ask(end);
            Assert.Equal((what == "Item" ? 100 : 100 * times, things + (what == "Gold" ? 0 : 2 * (times - 1))), (guest.Player.Money.GetAmount(Slot.Gold), Things()));

            int Things() => guest.Player.Bag.GetItemList().Sum(i => i.IsValid() && i.ItemID == 40002 ? i.StackCount : 0);
        }
    }
}
