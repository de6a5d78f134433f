using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using ClientLogic;
using ClientLogic.Logic;
using ClientLogic.NetPacket;
using ClientLogic.ObjClient;

namespace Server;

/// <summary>The client's own session against the real server: what a player does between pressing play and coming back the next day.</summary>
public sealed class PlayTests : IDisposable
{
    sealed class Surface : GraphicInterface
    {
        public readonly List<string> Heard = new();
        public override void OnConnect(int err) => Heard.Add($"connect {err}");
        public override void OnDisconnect(int err) => Heard.Add("disconnect");
        public override void OnAccountLogin(int err, int is_new) => Heard.Add($"login {err}");
        public override void OnCharGetList(bool is_need_create) => Logic.CreateChar_Request("Tester", true);
        public override void OnNewMainPlayerModel(ClientPlayer player) => Heard.Add("player");
        public override void OnServerError(PDError input) => Heard.Add($"error {input.Error}");
    }

    static readonly LogicClient client = LogicClient.GetSingleton();
    static BaseLogic Logic => client.GetLogicBox().GetLogic<BaseLogic>(0);

    readonly string data = Directory.CreateTempSubdirectory("server").FullName;
    readonly Surface surface = new();

    public PlayTests()
    {
        Host.Reset();
        new GameObject("Hold").AddComponent<HoldManager>();
        client.Init(surface);
    }

    public void Dispose()
    {
        client.Stop(0);
        Host.Reset();
        Directory.Delete(data, true);
    }

    void Until(Func<bool> done)
    {
        var watch = Stopwatch.StartNew();
        while (!done())
        {
            Assert.True(watch.ElapsedMilliseconds < 10_000, string.Join(", ", surface.Heard));
            client.HeartBeat();
        }
    }

    void Login(LocalServer server, string password = "secret")
    {
        surface.Heard.Clear();
        client.Start("127.0.0.1", server.Ports["game"], "Someone", password, 4, 11, 1);
        Until(() => surface.Heard.Contains("player") || surface.Heard.Exists(h => h.StartsWith("login") && h != "login 0"));
    }

    [Fact]
    public void ANewPlayerLogsIn()
    {
        using var server = LocalServer.Start(Project.Content, data)!;
        Login(server);
        Assert.Equal(["connect 0", "login 0", "player"], surface.Heard);
    }
}
