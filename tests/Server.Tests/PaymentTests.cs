using System;
using System.IO;
using System.Linq;

namespace Server;

/// <summary>Paid offers cost nothing, where there are any; elsewhere there is no trace of them.</summary>
public sealed class PaymentTests : IDisposable
{
    readonly Table table = new("paidOffers=1");

    public void Dispose() => table.Dispose();

    [Fact]
    public void WithoutTheSettingNothingCanBeHad()
    {
        using var plain = new Table();
        var guest = plain.Login();
        guest.Given("stage 9 0; money 2 0; money 3 0");
        Assert.Equal("527 100; R16 2 0; 527 100; 527 100; 527 100; R16 2 0; R16 3 0; R73 0; 527 100", guest.Ask("18 201; 18 401; 51; 52 1 101; 58; 59"));
        Assert.False(guest.Player.Offers.MonthCardList[0].IsValid());
    }

    [Fact]
    public void APackForMoneyIsTakenOnce()
    {
        using var plain = new Table();
        var (guest, stranger) = (table.Login(), plain.Login());
        guest.Given("money 2 0");
        stranger.Given("money 2 0");
        guest.Ask("50 2 3; 50 2 3");
        stranger.Ask("50 2 3");
        Assert.InRange(guest.Player.Money.GetAmount(Slot.Diamonds), 100, 199);
        Assert.Equal(0, stranger.Player.Money.GetAmount(Slot.Diamonds));
    }

    [Theory]
    [InlineData("", 2)]
    [InlineData("18 401", 3)]
    public void ACardGivesEachRunOneMoreRevive(string taken, int revives)
    {
        var guest = table.Login();
        guest.Ask("2 1 60; 2 2 100; 3 0 1 0");
        guest.Given("money 2 1000");
        if (taken != "") guest.Ask(taken);
        guest.Ask("16 7 1 -1; 16 0 1 1000 -1 -1 0 0 1; 16 1 1 0 1");
        Assert.Equal(revives, guest.Ask("16 4 1 1; 16 4 1 1; 16 4 1 1; 16 4 1 1").Split("R29 4").Length - 1);
    }

    /// <summary>Three a day; the first of each twice, and the day's first brings a gift and opens the newcomer's.</summary>
    [Fact]
    public void APackIsAcceptedThreeTimesADay()
    {
        var guest = table.Login();
        guest.Given("money 2 0");
        for (int time = 1; time <= 3; time++) guest.Ask("18 201");
        int gift = Slots(guest, TableTool.LocalModelManager.Instance.Charge_First.GetDrop(1));
        Assert.Equal(4 * 60 + gift, guest.Player.Money.GetAmount(Slot.Diamonds));
        Assert.Contains("527", guest.Ask("18 201"));
        Assert.True(guest.Player.Offers.FirstCharge.FirstChargeTime <= guest.Player.Now);
        table.Wait(86400);
        Assert.DoesNotContain("527", guest.Ask("18 201"));

        static int Slots(Guest _, string[] drops) => drops.Select(drop => drop.Split(',')).Where(d => d is ["1", "2", _]).Sum(d => int.Parse(d[2]));
    }

    /// <summary>A won chapter's offer stands for a day, is taken once, and is not seen again.</summary>
    [Fact]
    public void AChaptersOfferIsTakenOnce()
    {
        var guest = table.Login();
        Assert.Equal("R60 0 0", guest.Ask("51"));
        guest.Given("stage 4 0; money 2 0");
        Assert.StartsWith("R60 102 ", guest.Ask("51"));
        Assert.Contains("527", guest.Ask("52 1 101"));
        guest.Ask("52 1 102");
        Assert.InRange(guest.Player.Money.GetAmount(Slot.Diamonds), 200, 299);
        Assert.Contains("527", guest.Ask("52 1 102"));
        Assert.Equal("R60 0 0", guest.Ask("51"));
        guest.Given("stage 7 0");
        Assert.StartsWith("R60 103 ", guest.Ask("51"));
        table.Wait(86400);
        Assert.EndsWith("R60 0 0", guest.Ask("51"));

        var late = table.Login("bert");
        late.Given("stage 13 0");
        Assert.Equal("R60 0 0", late.Ask("51"));
    }

    [Fact]
    public void ARefundComesOnce()
    {
        var guest = table.Login();
        Assert.Equal("R73 0", guest.Ask("58"));
        File.WriteAllText(Path.Combine(guest.Player.World.Settings.Data, "refunds.txt"), $"somebody 2:9\n{guest.Player.Name} Lee 2:9\n{guest.Player.Name} 2:100 3:x\n");
        int diamonds = guest.Player.Money.GetAmount(Slot.Diamonds);
        Assert.Equal($"R73 2; R16 2 {diamonds + 100}; R74; R73 1; R16 2 {diamonds + 100}; R74", guest.Ask("58; 59; 58; 59"));
        // whoever takes the name later
        string name = guest.Player.Name;
        Assert.DoesNotContain("527", guest.Rename("Another"));
        var bob = table.Login("bob");
        bob.Given(player => Server.Login.Baptise(player, name));
        Assert.Equal((name, "R73 0; 527 100"), (bob.Player.Name, bob.Ask("58; 59")));
    }
}
