using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
using ClientLogic;
using ClientLogic.GameCommon;
using ClientLogic.Logic;
using ClientLogic.NetPacket;
using ClientLogic.ObjClient;
using ClientNet.Common.Base;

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
            Assert.True(watch.Elapsed.TotalSeconds < 60, string.Join(", ", surface.Heard));
            client.HeartBeat();
        }
    }

    void Login(LocalServer server)
    {
        surface.Heard.Clear();
        client.Start("127.0.0.1", server.Ports["game"], "Someone", "secret", 4, 11, 1);
        Until(() => surface.Heard.Contains("player"));
    }

    static ItemLogic Items => client.GetLogicBox().GetLogic<ItemLogic>(ItemLogic.GetLogicType());

    /// <summary>Everything the client knows of its player.</summary>
    static string State()
    {
        var player = client.GetMainPlayer();
        var run = player.GetGameRunData();
        var week = run.GetCurWeeksInfo(false);
        static string Box(DItemBox box) => string.Join(' ', box.GetItemList().Where(i => i.IsValid()).Select(i => $"{i.ItemGUID}:{i.ItemID}x{i.StackCount}"));
        return $"{player.GetName()} {player.GetModelInfo().Level}/{player.GetModelInfo().Exp} [{string.Join(' ', player.GetCurrencyBox().Amount.GetBuf())}] "
            + $"{week.CurStage}.{week.StageNum}.{week.GetStageNum} {Box(Items.GetItemBox(1)!)} | {Box(Items.GetItemBox(2)!)} {string.Join(' ', player.GetSetting().CustomData.GetBuf())}";
    }

    [Fact]
    public void APlayerComesBackToWhatItHas()
    {
        using var errors = new Errors();
        GameTable.Instance.CacheConfig(Path.Combine(Project.Content, "Android/ConfigRes"), null);
        using var server = LocalServer.Start(Project.Content, data, "hashRounds=1");
        Login(server);
        Assert.Equal(["connect 0", "login 0", "player"], surface.Heard);
        var player = client.GetMainPlayer();
        var money = player.GetCurrencyBox();
        Logic.UpdateMoney(1, 60);
        Logic.UpdateMoney(3, 100);
        Logic.UpdateCustomData(0, 1, false);
        Logic.UpdateCustomData(306, 3, false);      // else the next login would end the guide about equipment
        Until(() => (money.GetAmount(1), money.GetAmount(3)) == (60, 100));

        Logic.GamePreStartGame(true, -1);
        int[] pictures = [1000, 1010, 1012, 1030];
        for (int room = 0; room < pictures.Length; room++)
        {
            int gold = money.GetAmount(3);
            var week = player.GetGameRunData().GetCurWeeksInfo(false);
            Logic.Game_StartGame(room == 0 ? 1 : 0, pictures[room], 2001, 1, 0, 0, 1);
            long begun = Environment.TickCount64;
            Until(() => room == 0 || Environment.TickCount64 - begun > 3000); // nobody wins a room in less than two seconds, and the server counts whole ones
            Logic.Game_EndGame(1, room, room == 0 ? 1 : 0);
            Until(() => week.StageNum == room && (room == 0 || money.GetAmount(3) > gold));
        }
        Assert.Equal(57, money.GetAmount(1));
        Logic.HallGreat_GetSectionReward(1, 0);
        Until(() => player.GetGameRunData().GetCurWeeksInfo(false).GetStageNum == 103);

        var bag = Items.GetItemBox(2)!;
        var cape = bag.GetItemList().First(i => i.IsValid() && i.ItemID == 1030101);
        Items.SwapItem(new(2, (uint)bag.GetPosNum(cape.ItemGUID)), new(1, 2));
        Until(() => Items.GetItem(1, 2) != null);

        string before = State();
        client.Stop(0);
        Login(server);
        Assert.Equal(before, State());

        surface.Heard.Clear();
        server.Kill();
        Until(() =>
        {
            if (surface.Heard.LastOrDefault() == "disconnect")
            {
                surface.Heard.Add("again");
                client.Reconect(); // as the login does, every few seconds
            }
            return surface.Heard.Contains("player");
        });
        Assert.Equal(before, State());
        Assert.DoesNotContain(surface.Heard, h => h.StartsWith("error"));
        Assert.All(errors.Take(), e => Assert.Contains("WindowUI.ShowLoading", e)); // only the session runs here, no battle
    }

    /// <summary>Without a window each frame waits for the server, and the server follows the client's frames.</summary>
    [Fact]
    public void TheSameSeedGivesTheSameRun()
    {
        var clock = TimeAPI.Source;
        try { Assert.Equal(Run("first"), Run("second")); }
        finally
        {
            client.WaitForServer = false;
            TimeAPI.Source = clock;
        }

        string Run(string folder)
        {
            long frames = 0;
            TimeAPI.Source = () => 1_000_000 + frames * 1000 / 60;
            client.WaitForServer = true;
            using var server = LocalServer.Start(Project.Content, Path.Combine(data, folder), "seed=7", "hashRounds=1");
            Login(server);
            Logic.UpdateMoney(2, 100);
            Logic.Charge_Wishing(0, 0, 1);
            Logic.Charge_Wishing(0, 2, 1);
            for (; frames < 900; frames++) client.HeartBeat();
            string state = $"{State()} {TimeAPI.GetTime()}";
            client.Stop(0);
            return state;
        }
    }
}
