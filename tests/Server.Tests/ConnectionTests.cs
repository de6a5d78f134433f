using System;
using System.Linq;
using ClientLogic.NetPacket;

namespace Server;

/// <summary>Logins, broken streams and clients that lie.</summary>
public sealed class ConnectionTests : IDisposable
{
    readonly Table table = new("locked=eve", "testers=gm");

    public void Dispose() => table.Dispose();

    [Fact]
    public void PasswordsAreChecked()
    {
        Assert.Equal("506 0; 670; 508", table.Connect().Check("Ann", "secret"));
        var guest = table.Connect();
        Assert.Equal("506 305", guest.Check("ann", "wrong"));
        Assert.False(guest.IsClosed); // hanging up would make the client repeat it
        Assert.Equal("", guest.Ask("2 3 100"));
        Assert.Equal("506 0; 670; 508", table.Connect().Check("ann", "secret"));
        Assert.Equal("506 600", table.Connect().Check("eve", "secret"));
        Assert.Equal("506 305", table.Connect().Check("", "secret"));
        Assert.Equal("506 305", table.Connect().Check(new string('x', 80), "secret"));
        Assert.DoesNotContain("secret", table.Log);
    }

    /// <summary>A host tries out what is new while his friends wait outside.</summary>
    [Fact]
    public void AClosedServerLetsTestersIn()
    {
        using var closed = new Table("closed=We sleep", "testers=gm");
        Assert.Equal("506 21", closed.Connect().Check("ann", "secret"));
        Assert.StartsWith("506 0", closed.Connect().Check("gm", "secret"));
    }

    /// <summary>A guest's account has a name that nobody sees: its host locks out the one that everybody does.</summary>
    [Fact]
    public void AGuestIsLockedOutByItsShownName()
    {
        const string id = "1234abcd-0000-4000-8000-000000000000";
        var guest = table.Connect();
        guest.Check(id, "its own", id);
        guest.Send<PDCreateChar>(PacketId.PE_CREATE_CHAR_CS);
        guest.Given(player => Server.Login.Baptise(player, "Eve"));
        guest.Leave();
        Assert.Equal("506 600", table.Connect().Check(id, "its own", id));
    }

    [Fact]
    public void OneNameBelongsToOne()
    {
        var first = table.Login("Ann");
        Assert.Equal("Ann", first.Player.Name);
        var second = table.Connect();
        second.Check("bob", "x");
        second.Send<PDCreateChar>(PacketId.PE_CREATE_CHAR_CS, b => b.CharName.SetString("ANN"));
        Assert.Equal("ANN2", second.Player.Name);
        Assert.Equal("527 802", second.Ask("10 aNN"));
        // what looks like her name is hers, or no name
        foreach (string name in (string[])["ann\u200b", "an\u3164n", "\u202eann", "a\u00adnn"]) Assert.Equal("527 812", second.Rename(name));
        Assert.Equal("527 802", second.Rename("ann\u2003"));
    }

    /// <summary>Guests had one password in common. Each takes its own along without being asked, and then the common one opens nothing.</summary>
    [Fact]
    public void AGuestMovesToASecretOfItsOwn()
    {
        const string id = "1234abcd-0000-4000-8000-000000000000", common = "135792";
        Assert.StartsWith("506 0", table.Connect().Check(id, common, id));
        Assert.StartsWith("506 0", table.Connect().Check(id, "its own", id));
        Assert.Equal("506 305", table.Connect().Check(id, common, id));
        Assert.Equal("506 305", table.Connect().Check(id, "another", id));
        Assert.StartsWith("506 0", table.Connect().Check(id, "its own", id));
        // who has a name has never had that password
        table.Connect().Check("dora", common);
        Assert.Equal("506 305", table.Connect().Check("dora", "another"));
    }

    [Fact]
    public void TheStreamMayComeInAnyPieces()
    {
        var frames = new byte[0].AsEnumerable();
        var guest = table.Login();
        for (int i = 0; i < 20; i++) frames = frames.Concat(Speech.Frame<PDPing>(PacketId.PE_PING_CG, b => b.Result = 1));
        var all = frames.ToArray();
        Assert.Equal(string.Join("; ", Enumerable.Repeat("745", 20)), guest.Send(all));
        Assert.Equal(20, all.Count(b => guest.Send(new[] { b }) == "745"));
        Assert.Equal("", guest.Send(Array.Empty<byte>()));      // as when a client leaves
        Assert.False(guest.IsClosed);
        Assert.Equal("", table.Log);
    }

    /// <summary>Each lie ends its connection or is dropped, leaves one line in the log, and changes nothing.</summary>
    [Theory]
    [InlineData("an id outside the catalogue", true, "24 24 24 00 00 00 F0 3F")]
    [InlineData("too large", true, "24 24 24 00 88 13 00 33")]
    [InlineData("too large once unpacked", true, "24 24 24 00 0A 00 08 33 9F 00 9F 00 9F 00 9F 00 9F 00 +")]
    [InlineData("too short", true, "24 24 24 00 04 00 00 33 02 00 00 00")]
    [InlineData("a list above its capacity", true, "24 24 24 00 05 00 00 33 02 00 00 00 40")]
    [InlineData("a packet that only the server sends", false, "24 24 24 00 00 00 70 30")]
    [InlineData("an item of its own", false, "542")]
    [InlineData("a second registration", false, "24 24 24 00 00 00 60 1F")]
    [InlineData("a login out of its turn", true, "505")]
    [InlineData("a character out of its turn", false, "509")]
    public void LiesChangeNothing(string what, bool ends, string bytes)
    {
        var guest = table.Login();
        guest.Ask("2 3 100");
        int lines = table.Log.Count(c => c == '\n');
        string heard = bytes switch
        {
            "542" => guest.Send<PDUpdateItemCS>(PacketId.PE_ITEM_UPDATE_CS, b => (b.Item.ItemGUID, b.Item.ItemID, b.BoxPos) = (5, 1010104, new(2, 0))),
            "505" => guest.Send(Speech.Password("ann", "secret", guest.Challenge)),
            "509" => guest.Send<PDCreateChar>(PacketId.PE_CREATE_CHAR_CS, b => b.CharName.SetString("other")),
            _ => guest.Send(bytes.EndsWith('+') ? Packed() : Convert.FromHexString(bytes.Replace(" ", ""))),
        };
        Assert.Equal((what, "", ends), (what, heard, guest.IsClosed));
        Assert.Equal(lines + 1, table.Log.Count(c => c == '\n'));
        var again = table.Login();
        Assert.Equal((100, 0, "ann"), (again.Player.Money.GetAmount(Slot.Gold), again.Player.Bag.GetValidNum(), again.Player.Name));
    }

    // 300 bytes that stand for 4650
    static byte[] Packed() => [0x24, 0x24, 0x24, 0, 0x2C, 0x01, 0x08, 0x33, .. Enumerable.Repeat<byte[]>([0x9F, 1], 150).SelectMany(b => b)];

    /// <summary>A player whose records are damaged must not start anew, and nobody else may feel it.</summary>
    [Fact]
    public void DamagedRecordsStopOneLogin()
    {
        var ann = table.Login();
        ann.Leave();
        var bob = table.Login("bob");
        table.World.Store.Change("UPDATE part SET data = x'00' WHERE name = 'Money' AND player = (SELECT id FROM player WHERE account = 'ann')");
        var again = table.Connect();
        Assert.Equal("506 806", again.Check("ann", "secret"));      // she hears why
        Assert.Equal("R16 3 100", bob.Ask("2 3 100"));
        Assert.Contains(" of player", table.Log);
    }

    [Fact]
    public void ADamagedRecordComesFromTheCopy()
    {
        var ann = table.Login();
        ann.Given("money 3 777");
        ann.Leave();
        table.Crash();
        table.World.Store.Tidy();
        table.Crash();
        foreach (string damage in (string[])["part SET data = x'00' WHERE name = 'Money'", "player SET hash = x'00' WHERE account = 'ann'", "player SET account = 'amn' WHERE account = 'ann'"])
        {
            table.World.Store.Change("UPDATE " + damage);
            table.World.Store.Commit();
            table.Crash();
            Assert.NotNull(table.World.Store.Restored);         // the game tells it
            Assert.Equal(777, table.Login().Player.Money.GetAmount(Slot.Gold));
            table.Crash();
            Assert.Null(table.World.Store.Restored);
        }

        // a record that this program does not understand since a newer one has written it stays as it is
        long id = table.World.Store.FindAccount("ann")!.Id;
        byte[] newer = [.. table.World.Store.Parts(id)["Money"], 1, 2];
        table.Crash();
        table.World.Store.SavePart(id, "Money", newer);
        Assert.Equal("506 102", table.Connect().Check("ann", "secret"));
        Assert.Equal(newer, table.World.Store.Parts(id)["Money"]);
    }

    /// <summary>Whatever numbers a client sends, the server has an answer of its own for them.</summary>
    [Fact]
    public void AnyNumbersAreUnderstood()
    {
        int rounds = Environment.GetEnvironmentVariable("VODRA_TEST") == "long" ? 100_000 : 3000;
        var random = new Random(rounds);
        var guest = table.Login("gm");
        guest.Given("money 1 999999; money 2 999999; money 3 999999; money 6 99999; money 7 99999; money 9 9999; money 10 999; level 20; item 2000001 999");
        long[] likely = [-1, 0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 13, 17, 19, 25, 101, 104, 105, 109, 110, 301, 332, 342, 1000, 1010, 1012, 2001, 2021, 1010101, int.MinValue, int.MaxValue, long.MaxValue];
        for (int i = 0; i < rounds; i++)
        {
            var numbers = Enumerable.Range(0, random.Next(8)).Select(_ => likely[random.Next(likely.Length)]);
            guest.Ask($"{random.Next(0, 80)} {string.Join(' ', numbers)}");
            if (i == rounds / 2) guest.Given("stage 9 3; season 4; build 0 5; build 7 5; build 8 5; money 1 999999; money 2 999999; money 3 999999");       // much is open only now
            if (i % 100 == 0) table.Wait((uint)random.Next(5000));
        }
        Assert.DoesNotContain("failed", table.Log);
        Assert.All(guest.Player.Money.Amount.GetBuf(), amount => Assert.InRange(amount, 0, 2_000_000_000));
    }

    [Fact]
    public void TheSameSeedGivesTheSameAnswers()
    {
        string Play()
        {
            using var table = new Table();
            var guest = table.Connect();
            return guest.Login("ann", "x") + guest.Ask("2 2 100; 19 0 2; 16 7 1 -1; 16 0 1 1000 -1 -1 0 0 1") + guest.Player.Character.CharGUID;
        }
        Assert.Equal(Play(), Play());
    }
}
