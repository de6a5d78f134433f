using System;
using System.IO;
using System.Linq;
using Com.Config;
using GameProtocol;
using Jix.Net;

/// <summary>What the game reports beside its connection: it waits for its server, over a restart, and counts once.</summary>
[Collection(VisitsLast.Visits)]
public sealed class RequestTests : IDisposable
{
    readonly string root = Directory.CreateTempSubdirectory("requests").FullName;
    readonly string main = ServerConfig.MAIN_URL;

    public void Dispose()
    {
        ServerConfig.MAIN_URL = main;
        Host.Reset();
        Directory.Delete(root, true);
    }

    [Fact]
    public void ItWaitsOverARestartAndCountsOnce()
    {
        Host.Start(typeof(GameLogic).Assembly, Project.Content, Path.Combine(root, "data"));
        GameLogic.SetGameState(EGameState.Main);            // in a battle they wait
        ServerConfig.MAIN_URL = "http://127.0.0.1:1/";      // nobody is there
        var cache = new NetCaches();
        foreach (uint number in (uint[])[5, 6, 5]) cache.Add(new(new CLifeTransPacket { m_strUserID = "ann", m_nTransID = number, m_nMaterial = 5, m_nType = 1 }), false);
        Go(cache);
        Assert.Equal(3, cache.Count);
        cache.Write();
        FileUtils.Finish();

        cache = new NetCaches();        // as the next start finds it
        Assert.Equal(3, cache.Count);
        using var server = LocalServer.Start(Project.Content, Path.Combine(root, "host"));
        ServerConfig.MAIN_URL = $"http://127.0.0.1:{server.Ports["web"]}/";
        Go(cache);
        Assert.True(cache.IsEmpty);
        string[] lines = File.ReadAllLines(Path.Combine(root, "host/server/requests.txt"));
        Assert.Equal(["ann m_nTransID=5", "ann m_nTransID=6"], lines.Select(line => line.Split(' ')).Select(words => $"{words[2]} {words.First(word => word.StartsWith("m_nTransID"))}"));

        File.WriteAllLines(Path.Combine(root, "host/server/letters.txt"), ["1 2026-01-02 Snow | Wear something warm.", "nonsense", "2 2026-01-03 Thaw | Or don't."]);
        var letters = new LocalSave.LocalMail { mLastMailID = 1 };
        letters.SendMail();
        Go(cache);
        Assert.Equal([("Thaw", "Or don't.")], letters.list.Select(letter => (letter.m_strTitle, letter.m_strContent)));

        File.WriteAllLines(Path.Combine(root, "host/server/letters.txt"), Enumerable.Range(3, 70).Select(i => $"{i} 2026-01-04 Long | {new string('a', 1000)}"));
        foreach (int known in new[] { 64, 71 })
        {
            letters.SendMail();
            Go(cache);
            Assert.Equal(known, letters.list.Count);
        }
    }

    /// <summary>One after the other, in the camp; who leaves before the turn of one finds it when he comes back.</summary>
    [Fact]
    public void EveryLetterOfTheHostIsShown()
    {
        string home = Path.Combine(root, "home");
        using var visitor = new Visitor(Directory.CreateDirectory(home));
        visitor.Settle(level: 5, chapter: 2);
        Visitor.Until(WindowID.WindowID_NewFunction);
        WindowUI.CloseWindow(WindowID.WindowID_NewFunction);
        for (int number = 1; number <= 3; number++)
        {
            Visitor.Until("a calm camp", () => WindowUI.IsCalm);
            var (text, leaves) = ($"It has snowed {number} days.", number == 3);
            if (leaves) WindowUI.ShowWindow(WindowID.WindowID_Mail);
            File.AppendAllLines(Path.Combine(home, "server/letters.txt"), [$"{number} 2026-01-02 Snow | {text}"]);
            LocalSave.Instance.Mail.SendMail();
            if (leaves)
            {
                Visitor.Until("its turn", () => WindowUI.IsWaiting(WindowID.WindowID_MailInfo));
                Com.Core.Facade.GameMgr.ReturnToLogin();
                Visitor.Enter();
                Visitor.Arrive();
            }
            Visitor.Until(text, () => WindowUI.IsWindowOpened(WindowID.WindowID_MailInfo) && Visitor.Sees(text));
            WindowUI.CloseWindow(WindowID.WindowID_MailInfo);
        }
    }

    [Fact]
    public void WhoCannotReachTheServerIsTold()
    {
        using var visitor = new Visitor();
        ServerConfig.MAIN_URL = "http://127.0.0.1:1/";
        Visitor.Enter();
        Visitor.Run(1);
        Assert.True(Visitor.Sees(Texts.Tell("error_3400")), string.Join(" | ", Visitor.Texts));
    }

    /// <summary>The web answers, and the game's port does not: each try says that it waits.</summary>
    [Fact]
    public void WhoGivesUpWaitingCanTryAgain()
    {
        using var visitor = new Visitor();
        LuaInterfaces.AccountInterface.SelectServer("127.0.0.1", "1", "1", 1, 0, "");
        for (int i = 0; i < 2; i++)
        {
            Visitor.Enter("ann", "secret");
            Visitor.Until(WindowID.WindowID_NetDoing);
            Visitor.Tap(WindowID.WindowID_NetDoing, "ReturnBtn");
            Visitor.Run(3);
            Assert.False(WindowUI.IsWindowOpened(WindowID.WindowID_NetDoing));
        }
    }

    [Fact]
    public void TheServerHearsWhoPlaysAndWhatFails()
    {
        string home = Path.Combine(root, "home");
        using (new Visitor(Directory.CreateDirectory(home)))
        {
            Debug.LogError("the bell is cracked");
            Visitor.Run(1);
        }
        string heard = File.ReadAllText(Path.Combine(home, "server/clients.txt"));
        Assert.Contains("updateFlag=deviceWakeup", heard);
        Assert.Contains("the bell is cracked", heard);
    }

    static void Go(NetCaches cache)
    {
        for (int i = 0; i < 900; i++)
        {
            cache.OnUpdate();
            Host.Step();
        }
    }

    [Fact]
    public void FieldsHaveTheirPlaces()
    {
        byte[] frame = new CDiamondToCoin { m_strUserID = "u", m_nSoftVersion = 2, m_strDeviceID = "dd", m_strAccessToken = "1", m_nTransID = 5, m_nCoins = 100, m_nDiamonds = 10 }.buildPacket();
        Assert.Equal("0D0A001800" + "010075" + "0200" + "02006464" + "010031" + "05000000" + "64000000" + "0A000000", System.Convert.ToHexString(frame));
        Assert.Null(ProtocolFrame.Read(frame[..^1], MessageType.Requests));
        Assert.Equal(100u, ((CDiamondToCoin)ProtocolFrame.Read(frame, MessageType.Requests)!).m_nCoins);
    }
}
