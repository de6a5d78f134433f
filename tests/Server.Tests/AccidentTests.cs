using System;
using System.IO;
using System.Linq;

namespace Server;

/// <summary>What happens to a player's folder: nothing is lost, and the player learns what helps.</summary>
public sealed class AccidentTests : IDisposable
{
    readonly string data = Directory.CreateTempSubdirectory("accident").FullName;

    public void Dispose() => Directory.Delete(data, true);

    /// <summary>The good copy takes the place of a database that does not read.</summary>
    [Theory]
    [InlineData("torn")]
    [InlineData("scribbled over")]
    [InlineData("empty")]
    [InlineData("gone")]
    public void ADamagedDatabaseComesBack(string what)
    {
        using var table = new Table();
        var ann = table.Login();
        ann.Given("money 3 777");
        table.World.Store.Tidy();
        table.Crash(folder =>
        {
            string players = Path.Combine(folder, "players.db");
            var bytes = File.ReadAllBytes(players);
            if (what == "torn") File.WriteAllBytes(players, bytes[..(bytes.Length / 2)]);
            if (what == "scribbled over") File.WriteAllBytes(players, [.. bytes[..4096], .. bytes[4096..].Select((b, i) => i % 3 == 0 ? (byte)~b : b)]);
            if (what == "empty") File.WriteAllBytes(players, []);
            if (what == "gone") File.Delete(players);
        });
        Assert.NotNull(table.World.Store.Restored);
        Assert.Equal(777, table.Login().Player.Money.GetAmount(Slot.Gold));
        table.Crash();
        Assert.Null(table.World.Store.Restored);
    }

    /// <summary>When the copy is no better nothing is moved: the next try would end what may still be rescued.</summary>
    [Fact]
    public void ADamagedCopyTakesNobodysPlace()
    {
        string folder = Directory.CreateDirectory(Path.Combine(data, "both")).FullName, players = Path.Combine(folder, "players.db");
        File.WriteAllText(players, "this was a database");
        File.WriteAllText(Path.Combine(folder, "players.copy.db"), "so was this");
        Assert.Equal($"damaged {players}, players.copy.db", Assert.Throws<Trouble>(() => new Store(folder)).Message);
        Assert.Equal("this was a database", File.ReadAllText(players));
    }

    /// <summary>A full disk ends every connection. What one of them still had in hand must not come over what its player does by then.</summary>
    [Fact]
    public void WhatWasNotStoredHasNotHappened()
    {
        using var table = new Table();
        var before = table.Login();
        before.Given("money 3 100");
        table.World.Do(before.Player, Moment.Tick, (player, _) => player.Set(Slot.Gold, 999));
        table.World.Post(() => throw new IOException("full"));
        table.World.Pass();
        Assert.True(before.IsClosed);
        var after = table.Login();
        before.Leave();
        Assert.Equal(100, after.Player.Money.GetAmount(Slot.Gold));
        Assert.Same(after.Player, table.World.Find(after.Player.Id));
        table.Crash();
        Assert.Equal(100, table.Login().Player.Money.GetAmount(Slot.Gold));
    }

    /// <summary>One byte after the other, anywhere: what she owns is there, from the database or from its copy.</summary>
    [Fact]
    public void AScratchOnTheDiskCostsNothing()
    {
        int scratches = Environment.GetEnvironmentVariable("VODRA_TEST") == "long" ? 300 : 20, copies = 0;
        var random = new Random(1);
        using var table = new Table();
        table.Login().Given("money 3 777; item 1010102 5");
        table.Crash();
        for (int i = 0; i < scratches; i++)
        {
            table.World.Store.Tidy();
            table.Crash(folder =>
            {
                using var players = File.OpenHandle(Path.Combine(folder, "players.db"), access: FileAccess.ReadWrite);
                byte[] one = new byte[1];
                long at = random.NextInt64(RandomAccess.GetLength(players));
                RandomAccess.Read(players, one, at);
                RandomAccess.Write(players, [(byte)(one[0] ^ 1 << random.Next(8))], at);
            });
            var ann = table.Connect();
            string heard = ann.Login("ann", "secret");
            Assert.True(heard.StartsWith("506 0"), $"{i}: {heard} {table.Log}");
            Assert.Equal((i, 777, 5), (i, ann.Player.Money.GetAmount(Slot.Gold), ann.Player.Bag.GetItemList().Count(item => item.IsValid())));
            copies += table.World.Store.Restored != null ? 1 : 0;
            ann.Leave();
        }
        Assert.NotEqual(0, copies);
    }

    /// <summary>A start takes what is not proven for damaged, and goes back to the copy.</summary>
    [Fact]
    public void ANewPasswordHolds()
    {
        using var table = new Table();
        var ann = table.Login();
        table.World.Store.Tidy();
        table.World.Store.SetPassword(ann.Player.Id, [1], [2]);
        table.World.Store.Commit();
        table.Crash();
        Assert.Null(table.World.Store.Restored);
        Assert.Equal([2], table.World.Store.FindAccount("ann")!.Hash);
    }

    /// <summary>Also when the server never rests.</summary>
    [Fact]
    public void TheLogOfTheDatabaseDoesNotOnlyGrow()
    {
        using var store = new Store(Directory.CreateDirectory(Path.Combine(data, "busy")).FullName);
        byte[] part = new byte[200_000];
        long longest = 0;
        for (int i = 0; i < 1000; i++)
        {
            store.SavePart(i % 50, "bag", part);
            store.Commit();
            if (i % 20 == 0) store.Tidy();
            longest = Math.Max(longest, new FileInfo(Path.Combine(data, "busy", "players.db-wal")).Length);
        }
        Assert.InRange(longest, 0, 100 << 20);
    }

    /// <summary>Who starts the game learns why it does not go on.</summary>
    [Theory]
    [InlineData("used", "")]
    [InlineData("damaged", "players.db", "this was a database")]
    [InlineData("settings", "settings.txt", "testers ann")]
    [InlineData("settings", "settings.txt", "address=here")]
    [InlineData("settings", "settings.txt", "hashRounds=0")]
    public void WhatStopsTheServerIsTold(string problem, string file, string text = "")
    {
        string folder = Path.Combine(data, "server");
        Directory.CreateDirectory(folder);
        if (file != "") File.WriteAllText(Path.Combine(folder, file), text);
        using var first = file == "" ? LocalServer.Start(Project.Content, data) : null;
        using var server = LocalServer.Start(Project.Content, data);
        Assert.StartsWith(problem + " ", server.Problem);
        Assert.Contains(text == "" || problem == "damaged" ? folder : text, LocalServer.Explain(server.Problem) + server.Problem);
        first?.Dispose();
        if (file != "") File.Delete(Path.Combine(folder, file));
        Assert.True(server.Begin()); // and goes on once that has helped
    }

    /// <summary>It falls, and cannot come back at once: it does as soon as it can, by itself.</summary>
    [Fact]
    public void AServerThatFailsTwiceComesBack()
    {
        using var server = LocalServer.Start(Project.Content, data);
        string settings = Path.Combine(data, "server/settings.txt");
        File.WriteAllText(settings, "address=here");
        server.Kill();
        Assert.True(System.Threading.SpinWait.SpinUntil(() => server.Problem != "", 60_000));
        File.Delete(settings);
        Assert.True(System.Threading.SpinWait.SpinUntil(() => server.Problem == "" && Answers(server), 60_000));
    }

    static bool Answers(LocalServer server)
    {
        try
        {
            using var client = new System.Net.Sockets.TcpClient("127.0.0.1", server.Ports["game"]);
            return true;
        }
        catch (System.Net.Sockets.SocketException) { return false; }
    }
}
