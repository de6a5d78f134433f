using System;
using System.Linq;

namespace Server;

/// <summary>Lies told to the server: what was not played, drawn or paid for brings nothing.</summary>
public sealed class LieTests : IDisposable
{
    const string Run = "16 7 1 -1; 16 0 1 1000 -1 -1 0 0 1; 16 1 1 0 1", Room1 = "; 16 0 0 1010 2001 1 0 0 1",
        Lessons = "16 0 1 1000000 -1 -1 0 0 1000; 16 1 1 0 1; 16 0 0 1000010 2001 1 0 0 1000; wait 2; 16 1 1 1; 16 0 0 1000020 2001 1 0 0 1000; wait 2; 16 1 1 2; ";

    readonly Table table = new();

    public void Dispose() => table.Dispose();

    /// <summary>Everything that a player can gain.</summary>
    static string Wealth(Player p) => $"{string.Join(' ', p.Money.Amount.GetBuf().Where((_, slot) => slot != Slot.Offerings))} level {p.Character.Level} {p.Character.Exp}, {p.Bag.GetItemList().Sum(i => i.IsValid() ? i.StackCount : 0)} items, "
        + $"room {p.Progress.GetCurWeeksInfo(false).CurStage}.{p.Progress.GetCurWeeksInfo(false).StageNum}";

    [Theory]
    [InlineData("a room won at once", Run + Room1, "16 1 1 1")]
    [InlineData("a room won a second early", Run + Room1 + "; wait 1", "16 1 1 1")]
    [InlineData("a room that never began", Run, "16 1 1 1; 16 1 1 2; 16 1 1 3")]
    [InlineData("a room won by the next one's beginning", Run + Room1, "16 0 0 1012 2001 1 0 0 1; 16 0 0 1030 2001 1 0 0 1")]
    [InlineData("the boss after the first room", Run + Room1 + "; wait 2; 16 1 1 1", "16 0 0 1100 2001 1 0 0 1; 16 1 1 10; 24 2 0")]
    [InlineData("a room won twice", Run + Room1 + "; wait 2; 16 1 1 1; wait 9", "16 1 1 1; 16 1 1 1")]
    [InlineData("lessons again, for a run without keys", Lessons + "16 0 0 1030 2001 1 0 0 1; wait 2; 16 1 1 3; 3 332 0 0; 2 1 -60", Lessons + "16 0 0 1030 2001 1 0 0 1; wait 2; 16 1 1 3")]
    [InlineData("a challenge that has just begun", "16 0 1 210100 -1 -1 0 0 2101", "70 2101")]
    [InlineData("a challenge from within another run", Run + "; wait 99", "70 2101")]
    [InlineData("the second challenge first", "16 0 1 210200 -1 -1 0 0 2102; wait 99", "70 2102")]
    [InlineData("a golden hour before its waves", "16 0 1 110100 -1 -1 0 0 1101; 16 1 1 0; 16 0 0 110101 2026 1 0 0 1101; wait 4; 16 1 1 1", "74 1101")]
    [InlineData("a golden hour that is not open yet", "16 0 1 110100 -1 -1 0 0 1101; 16 1 1 0; 16 0 0 110101 2026 1 0 0 1101; wait 40; 16 1 1 1", "74 1101")]
    [InlineData("things under lids that this room does not have", "16 0 1 120100 -1 -1 0 0 1201; 16 1 1 0", "16 5 -1; 16 5 7 5 1010105; 74 1201")]
    [InlineData("the season's task in a common run", Run + Room1 + "; wait 99; 16 1 1 1", "75 1001; 75 1002")]
    [InlineData("feats never done", "", "69 4101; 69 4102; 69 4103; 69 4104; 69 4105")]
    [InlineData("a match's score for gold", "16 0 1 1000 -1 -1 0 0 13101; wait 9; 16 1 1 0; 16 0 0 1090 2025 1 0 0 13101", "16 18 5 0; 16 18 6 0; 16 18 7 0")]
    [InlineData("a wheel's other sectors", Run + "; wait 14; 16 0 0 1080 2030 2 0 0 1; 16 5 -1; 16 5 1 0 50; 16 5 -1; 16 5 1 0 50", "16 5 1 1 50; 16 5 2 2 50; 16 5 -1; 16 5 11 3 50")]
    [InlineData("a wheel where there is none", Run + Room1, "16 5 -1; 16 5 1 0 50; 16 5 11 0 15; 16 5 12 0 5; 16 5 10 0 1010105")]
    [InlineData("a chest behind a door that this room does not have", Run + "; 16 0 0 1010 2030 3 0 0 1", "16 5 -1; 16 5 7 5 1010105; 16 5 8 4 1010105")]
    [InlineData("cups before they have moved", Run + "; wait 14; 16 0 0 1080 2030 4 0 0 1", "16 5 11 0 15; 16 5 11 1 15; 16 5 11 2 15")]
    public void BringNothing(string lie, string before, string told)
    {
        var guest = table.Login();
        guest.Ask("2 1 60; 2 3 100; 2 2 100; 3 0 1 0");
        if (before != "") guest.Ask(before);
        string owned = Wealth(guest.Player);
        string heard = guest.Ask(told);
        Assert.Equal((lie, owned), (lie, Wealth(guest.Player)));
        Assert.Contains("527", heard);
    }

    /// <summary>A room pays more gold to who wears the right whistle, however much more he claims.</summary>
    [Theory]
    [InlineData(-1, 0), InlineData(800, 8), InlineData(9000000, 12)]
    public void AThingAddsWhatAThingCan(int told, int percent)
    {
        var guest = table.Login();
        guest.Ask("2 1 60; " + Run + Room1 + "; wait 2");
        int room = guest.Player.Progress.PreRewardData.ToArray().First(one => one.Key == Slot.Gold).Value, before = guest.Player.Money.GetAmount(Slot.Gold);
        guest.Ask($"16 1 1 1 0 {told}");
        Assert.InRange(guest.Player.Money.GetAmount(Slot.Gold) - before, room * (100 + percent) / 100, room * (100 + percent) / 100 + (percent > 0 ? 1 : 0));
    }

    /// <summary>Some runs begin with a wheel. The client hears where it will stop, and gets what that sector shows, whatever it says afterwards.</summary>
    [Fact]
    public void AWheelPaysWhereItStops()
    {
        var prizes = EventFirstGoldUICtrl.Prizes(1);
        int wheels = 0;
        var guest = table.Login();
        guest.Ask("2 1 60");
        for (int run = 0; run < 24; run++)
        {
            guest.Given("money 1 60");
            guest.Ask("wait 2; " + Run);
            var (gold, diamonds) = (guest.Player.Money.GetAmount(Slot.Gold), guest.Player.Money.GetAmount(Slot.Diamonds));
            string answer = guest.Ask("16 5 -1");
            if (!RunLuck.HasWheel(guest.Player.Run.Seed))
            {
                Assert.StartsWith("527", answer);
                continue;
            }
            wheels++;
            var drawn = answer.Split(' ').Skip(2).Select(int.Parse).ToArray();
            var prize = prizes[drawn[0]];
            guest.Ask("16 5 12 5 9000");
            Assert.Equal(prize.value, drawn[1]);
            Assert.Equal((gold + (prize.type == TurnTableType.Gold ? prize.value : 0), diamonds + (prize.type == TurnTableType.Diamond ? prize.value : 0)),
                (guest.Player.Money.GetAmount(Slot.Gold), guest.Player.Money.GetAmount(Slot.Diamonds)));
        }
        Assert.InRange(wheels, 3, 13);
    }

    /// <summary>One try after the other until it fits: soon there are only few, for this address and for this account, and the log tells.</summary>
    [Fact]
    public void GuessingTakesLong()
    {
        table.Login().Leave();
        for (int i = 0; i < 10; i++) Assert.Equal("506 305", table.Connect().Check("ann", "guess" + i));
        Assert.Equal("506 804", table.Connect().Check("ann", "secret"));
        Assert.StartsWith("506 0", table.Connect("her own address").Check("ann", "secret"));
        Assert.StartsWith("506 0", table.Connect().Check("bob", "his"));
        table.Wait(30);
        Assert.Equal("506 305", table.Connect().Check("ann", "guess"));
        Assert.Equal("506 804", table.Connect().Check("ann", "guess"));

        // from the same house, but it is her machine; and many at the same moment are as many
        Assert.StartsWith("506 0", table.Connect("home").Check("ann", "secret", "hers"));
        var many = Enumerable.Range(0, 30).Select(_ => table.Connect("home")).ToArray();
        foreach (var one in many) one.Send<ClientLogic.NetPacket.PDClientRegister>(PacketId.PE_REGISTER_CG);
        foreach (var one in many) one.Hurl(Speech.Password("ann", "guess", one.Challenge));
        string heard = string.Join("; ", many.Select(one => one.Send(Array.Empty<byte>())));
        Assert.Equal((10, 20), (heard.Split("506 305").Length - 1, heard.Split("506 804").Length - 1));
        Assert.StartsWith("506 0", table.Connect("home").Check("ann", "secret", "hers"));

        // a guest's name is his machine's; who knows it is not at home with him
        const string id = "1234abcd-0000-4000-8000-000000000000";
        Assert.StartsWith("506 0", table.Connect("inn").Check(id, "his own", id));
        for (int i = 0; i < 11; i++) table.Connect("thief").Check(id, "guess", id);
        Assert.StartsWith("506 0", table.Connect("inn").Check(id, "his own", id));

        var guest = table.Login("carl");
        Assert.Equal(string.Join("; ", Enumerable.Repeat("527 3102", 10)) + "; 527 804", guest.Ask(string.Join("; ", Enumerable.Range(0, 11).Select(i => "46 gold" + i))));
        Assert.Equal(17, Enumerable.Range(0, 30).Count(i => table.Connect().Check("new" + i, "x").StartsWith("506 0"))); // with three that are there
        Assert.Contains("here tries too many new accounts", table.Log);
    }

    /// <summary>Only a won game counts as played, so one may begin it as often as one likes.</summary>
    [Fact]
    public void LidsGiveNoMoreThanADaysGameHolds()
    {
        var guest = table.Login();
        guest.Given("level 9");
        for (int day = 1; day <= 2; day++, table.Wait(86400))
        {
            for (int time = 0; time < 60; time++) guest.Ask("16 0 1 120100 -1 -1 0 0 1201; 16 1 1 0; 16 0 0 120101 2028 1 0 0 1201; 16 5 -1; 16 5 7 5 1010105");
            Assert.Equal(3 * day, guest.Player.Bag.GetItemList().Count(item => item.IsValid()));
        }
    }

    /// <summary>Who sends more than its share waits by itself.</summary>
    [Fact]
    public void AFloodKeepsNobodyWaiting()
    {
        Guest flood = table.Login("flood"), ann = table.Login();
        flood.Hurl(Speech.Commands(string.Join(';', Enumerable.Repeat("3 324 1 0", 5000))));
        Assert.Equal("R16 3 100", ann.Ask("2 3 100"));
        Assert.InRange(flood.Heard, 1, 200);
    }
}
