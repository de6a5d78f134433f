using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Net;
using System.Net.Sockets;
using System.Threading;
using ClientLogic.NetPacket;
using ClientNet.Network;

namespace Server;

/// <summary>A light client on a real socket. All of them are served by one thread, in turn.</summary>
sealed class Bot(LocalServer server, string name) : IDisposable
{
    readonly Socket socket = Connect(server);
    readonly PacketParseBuffer parser = new();
    readonly byte[] buffer = new byte[1 << 16];
    int challenge;

    public readonly Queue<string> Heard = new();
    public bool IsGone { get; private set; }

    static Socket Connect(LocalServer server)
    {
        for (var watch = Stopwatch.StartNew(); ; Thread.Sleep(10))
            try
            {
                var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
                socket.Connect(IPAddress.Loopback, server.Ports["game"]);
                return socket;
            }
            catch (SocketException) when (watch.Elapsed.TotalSeconds < 60) { } // it is starting again
    }

    public void Send(byte[] bytes)
    {
        try { socket.Send(bytes); }
        catch (SocketException) { IsGone = true; }
    }

    public void Ask(string commands) => Send(Speech.Commands(commands));

    public void Login() => Send(Speech.Frame<PDClientRegister>(PacketId.PE_REGISTER_CG));

    /// <summary>Takes in what has come, and goes on with the login by itself.</summary>
    public void Poll()
    {
        try
        {
            if (!socket.Poll(0, SelectMode.SelectRead)) return;
            int length = socket.Receive(buffer);
            IsGone |= length == 0;
            for (int at = 0; at < length;)
            {
                at += parser.Write(buffer.AsSpan(at, length - at));
                while (parser.Next() is { } packet)
                {
                    if (packet.Data is PDClientRegisterResult result) Send(Speech.Password(name, "secret", challenge = result.RandValid));
                    if (packet.Data is PDGetCharListResult) Send(Speech.Frame<PDCreateChar>(PacketId.PE_CREATE_CHAR_CS, b => b.CharName.SetString(name)));
                    Heard.Enqueue(Speech.Short(packet));
                    packet.QuickDispose();
                }
            }
        }
        catch (SocketException) { IsGone = true; }
    }

    /// <summary>Waits for an answer that begins like this.</summary>
    public string Until(string start)
    {
        for (var watch = Stopwatch.StartNew(); ; Poll())
        {
            while (Heard.TryDequeue(out var heard))
                if (heard.StartsWith(start)) return heard;
            Assert.False(IsGone || watch.Elapsed.TotalSeconds > 60, $"no {start}");
        }
    }

    public void Dispose() => socket.Dispose();
}

/// <summary>The real server among many clients, and under somebody who keeps killing it.</summary>
[Trait("Speed", "slow")]
public sealed class CrowdTests : IDisposable
{
    readonly string data = Directory.CreateTempSubdirectory("crowd").FullName;

    public void Dispose() => Directory.Delete(data, true);

    /// <summary>Two changes belong together in each purchase, and each is confirmed. Whatever moment the server dies at: what was confirmed is there, whole.</summary>
    [Fact]
    public void KillingTheServerLosesNothingThatItConfirmed()
    {
        int kills = Environment.GetEnvironmentVariable("VODRA_TEST") == "long" ? 500 : 20;
        using var server = LocalServer.Start(Project.Content, data, "testers=ann", "hashRounds=10");
        var random = new Random(1);
        const int Money = 1_000_000, Price = 45, Gold = 480;
        int confirmed = 0, asked = 0;
        for (int i = 0; i <= kills; i++)
        {
            using var bot = Return(server);
            bot.Ask(i == 0 ? $"25 0 {Money} 2 0" : "25 0 0 2 0");
            int diamonds = int.Parse(bot.Until("R16 2").Split(' ')[2]);
            bot.Ask("25 0 0 3 0");
            int gold = int.Parse(bot.Until("R16 3").Split(' ')[2]), bought = gold / Gold;
            Assert.Equal(Money - bought * Price, diamonds);
            Assert.InRange(bought, confirmed, asked);
            if (i == kills) break;
            (confirmed, asked) = (bought, bought);
            var watch = Stopwatch.StartNew();
            for (double moment = random.NextDouble() * 30; watch.Elapsed.TotalMilliseconds < moment; bot.Poll())
            {
                bot.Ask("18 101");
                asked++;
            }
            server.Kill();
            while (!bot.IsGone) bot.Poll();
            foreach (string heard in bot.Heard)
                if (heard.StartsWith("R16 3")) confirmed = int.Parse(heard.Split(' ')[2]) / Gold;
        }
        Assert.NotEqual(0, confirmed);
    }

    /// <summary>Logs in as often as it takes: the server may still be dying, or not be there again.</summary>
    static Bot Return(LocalServer server, string name = "ann")
    {
        while (true)
        {
            var bot = new Bot(server, name);
            bot.Login();
            while (!bot.IsGone && !bot.Heard.Contains("525")) bot.Poll();
            if (!bot.IsGone) return bot;
            bot.Dispose();
        }
    }

    /// <summary>One floods the server with changes as fast as its line takes them; the answers of the other come as ever.</summary>
    [Fact]
    public void WhoFloodsWaitsAlone()
    {
        using var server = LocalServer.Start(Project.Content, data, "hashRounds=10");
        using Bot flood = Return(server, "flood"), ann = Return(server);
        var changes = Speech.Commands(string.Join(';', Enumerable.Range(0, 1000).Select(i => $"3 324 {i} 0")));
        bool ends = false;
        double alone = Median();     // a busy machine is no fault of the flood
        var thread = new Thread(() => { while (!Volatile.Read(ref ends) && !flood.IsGone) flood.Send(changes); });
        thread.Start();
        double wait = Median();
        Volatile.Write(ref ends, true);
        flood.Dispose();
        thread.Join();
        Assert.InRange(wait, 0, 200 + 10 * alone);
        Assert.InRange(new DirectoryInfo(Path.Combine(data, "server")).EnumerateFiles().Sum(f => f.Length), 0, 50 << 20);

        double Median()
        {
            var times = new double[30];
            for (int i = 0; i < times.Length; i++)
            {
                var watch = Stopwatch.StartNew();
                ann.Ask("25 0 0 3 0");      // refused, and answered
                ann.Until("527");
                times[i] = watch.Elapsed.TotalMilliseconds;
                Thread.Sleep(50);
            }
            return times.Order().ElementAt(times.Length / 2);
        }
    }

    /// <summary>Fifteen hundred who only connect, at both doors: who plays goes on playing, and who comes gets in.</summary>
    [Fact]
    public async System.Threading.Tasks.Task TheSilentKeepNobodyOut()
    {
        using var server = LocalServer.Start(Project.Content, data, "hashRounds=10");
        using var before = Return(server, "before");
        var silent = Enumerable.Range(0, 1500).Select(i =>
        {
            var socket = new Socket(SocketType.Stream, ProtocolType.Tcp);
            socket.Connect(IPAddress.Loopback, server.Ports[i % 3 == 0 ? "web" : "game"]);
            return socket;
        }).ToArray();
        var watch = Stopwatch.StartNew();
        using var ann = Return(server);
        using var web = new System.Net.Http.HttpClient();
        Assert.Contains("result", await web.GetStringAsync($"http://127.0.0.1:{server.Ports["web"]}/?p=I&c=Login&a=getLogin"));
        Assert.InRange(watch.Elapsed.TotalSeconds, 0, 20);
        foreach (var bot in (Bot[])[before, ann])
        {
            bot.Ask("25 0 0 3 0");
            bot.Until("527");
        }
        Assert.InRange(silent.Count(socket => !socket.Poll(0, SelectMode.SelectRead)), 0, 600);        // the others were sent away
        foreach (var socket in silent) socket.Dispose();
    }

    [Fact]
    public void TwoHundredPlayAtOnce()
    {
        const int Players = 200;
        using var server = LocalServer.Start(Project.Content, data, "hashRounds=10", "newAccounts=1000");
        var bots = Enumerable.Range(0, Players).Select(i => new Bot(server, "player" + i)).ToArray();
        foreach (var bot in bots) bot.Login();
        foreach (var bot in bots)
        {
            bot.Until("525");
            bot.Ask("2 1 60");
        }

        // how soon is only asked on a machine of one's own
        bool timed = Environment.GetEnvironmentVariable("VODRA_TEST") == "long";
        var medians = new List<double> { PlayRooms(bots) };
        while (timed && medians.Count < 6 && medians.Min() > 5) medians.Add(PlayRooms(bots));
        foreach (var bot in bots) bot.Dispose();
        if (timed) Assert.InRange(medians.Min(), 0, 5);
    }

    /// <summary>Everybody begins a run and changes something, ten requests a second each. Answers the median time of an answer in milliseconds.</summary>
    static double PlayRooms(Bot[] bots)
    {
        const int Pause = 100, Steps = 10;
        var steps = new int[bots.Length];
        var waits = new bool[bots.Length];
        var asked = Enumerable.Range(0, bots.Length).Select(i => -Pause * i / (double)bots.Length).ToArray();
        var times = new List<double>();
        foreach (var bot in bots) bot.Ask("16 7 1 -1");
        for (var watch = Stopwatch.StartNew(); steps.Any(s => s < Steps);)
        {
            Assert.True(watch.Elapsed.TotalSeconds < 120);
            for (int i = 0; i < bots.Length; i++)
            {
                double now = watch.Elapsed.TotalMilliseconds;
                if (waits[i])
                {
                    bots[i].Poll();
                    while (bots[i].Heard.TryDequeue(out var heard))
                        if (heard.StartsWith("R29 0") || heard.StartsWith("R29 1") || heard.StartsWith("R17"))
                        {
                            times.Add(watch.Elapsed.TotalMilliseconds - asked[i]);
                            steps[i]++;
                            waits[i] = false;
                        }
                        else Assert.False(heard.StartsWith("527"), heard);
                }
                else if (steps[i] < Steps && now > asked[i] + Pause)
                {
                    bots[i].Ask(steps[i] switch { 0 => "16 0 1 1000 2001 1 0 0 1", 1 => "16 1 1 0", var step => $"3 324 {step} 0" });
                    (asked[i], waits[i]) = (now, true);
                }
            }
        }
        times.Sort();
        return times[times.Count / 2];
    }
}
