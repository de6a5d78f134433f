using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using System.Net;
using System.Net.Sockets;
using System.Threading;
using ClientLogic;
using ClientLogic.Data;
using ClientLogic.NetPacket;
using ClientNet.Common;
using ClientNet.Common.Base;
using ClientNet.Network;

/// <summary>The client's session against a small server of the test's own.</summary>
public sealed class SessionTests : IDisposable
{
    sealed class Surface : GraphicInterface
    {
        public readonly List<string> Heard = new();
        public override void OnConnect(int err) => Heard.Add($"connect {err}");
        public override void OnDisconnect(int err) => Heard.Add($"disconnect {err}");
        public override void OnAccountLogin(int err, int is_new) => Heard.Add($"login {err}");
        public override void OnCharGetList(bool is_need_create)
        {
            Heard.Add("characters");
            LogicClient.GetSingleton().GetLogicBox().GetLogic<ClientLogic.Logic.BaseLogic>(0).CreateChar_Request("Tester", true);
        }
        public override void OnNewMainPlayerModel(ClientLogic.ObjClient.ClientPlayer player) => Heard.Add("player");
        public override void OnResetDaily() => Heard.Add("day");
    }

    readonly Errors errors = new();
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly PacketParseBuffer parser = new();
    readonly byte[] buffer = new byte[NetDefine.MAX_PACKET_SIZE];
    readonly Surface surface = new();
    readonly LogicClient client = LogicClient.GetSingleton();
    Socket? peer;

    public SessionTests()
    {
        Host.Reset();
        new GameObject("Hold").AddComponent<HoldManager>();
        listener.Start();
        client.Init(surface);
    }

    public void Dispose()
    {
        client.WaitForServer = false;
        client.Stop(0);
        peer?.Dispose();
        listener.Stop();
        Host.Reset();
        errors.Dispose();
    }

    void Answer<T>(GAME_PACKET_LIST id, Action<T>? fill = null) where T : IPacket
    {
        var packet = PacketPool.GetSingleton().NewPacket((ushort)id)!;
        fill?.Invoke((T)packet.Data);
        peer!.Send(buffer.AsSpan(0, PacketPacker.GetSingleton().Pack(buffer, packet)));
        packet.QuickDispose();
    }

    /// <summary>Runs frames, and the server's side of the login, until the surface has heard this.</summary>
    void Frames(string last)
    {
        var watch = Stopwatch.StartNew();
        while (surface.Heard.LastOrDefault() != last && watch.Elapsed.TotalSeconds < 60)
        {
            client.HeartBeat();
            if (peer == null && listener.Pending()) peer = listener.AcceptSocket();
            while (peer is { Available: > 0 })
            {
                parser.Write(buffer.AsSpan(0, peer.Receive(buffer)));
                while (parser.Next() is { } packet)
                {
                    Serve(packet);
                    packet.QuickDispose();
                }
                Assert.Equal(default, parser.Error);
            }
        }
        Assert.Equal(last, surface.Heard.LastOrDefault());
    }

    void Serve(Packet packet)
    {
        switch (packet.Data)
        {
            case PDClientRegister: Answer<PDClientRegisterResult>(GAME_PACKET_LIST.PE_REGISTER_RESULT_GC, b => b.RandValid = -5); break;
            case PDAccountLogin login:
                Assert.Equal("someone", login.Account.GetString());
                Assert.Equal(PacketPool.GetSingleton().GetClientPacketCRC(), login.PacketCRC);
                Assert.Equal((int)EncryptAPI.CRC(BitConverter.GetBytes(-5), 4), login.RandValid);
                Answer<PDAccountLoginResult>(GAME_PACKET_LIST.PE_ACCOUNT_LOGIN_RESULT_SC, b => (b.Result, b.NowServerTime, b.UTCOffset) = (0, 5000, 0));
                Answer<PDGetCharListResult>(GAME_PACKET_LIST.PE_GET_CHAR_LIST_RESULT_SC);
                break;
            case PDCreateChar create:
                Assert.Equal("Tester", create.CharName.GetString());
                Answer<PDCreateCharResult>(GAME_PACKET_LIST.PE_CREATE_CHAR_RESULT_SC, b => (b.Result, b.NewChar.CharGUID) = (0, 77));
                Answer<PDNewPlayer>(GAME_PACKET_LIST.PE_NEW_PLAYER_SC, b =>
                {
                    (b.ModelInfo.CharGUID, b.ModelInfo.Level) = (77, 3);
                    b.ModelInfo.CreateUpdateFlag();
                    b.CurrencyBox.SetAmount(3, 500);
                    b.GameRunData.WeeksList.Add(new DWeeksInfo { WeeksID = 0, StageNum = 2 });
                    b.BuildList.Add(new BuildListInfo { BuildType = 13, Level = 1 });
                });
                break;
        }
    }

    [Fact]
    public void ALoginBringsThePlayer()
    {
        client.Start("127.0.0.1", ((IPEndPoint)listener.LocalEndpoint).Port, "SomeOne", "secret", 1, 2, 3);
        Frames("player");
        Assert.Equal(["connect 0", "login 0", "characters", "player"], surface.Heard);
        var player = client.GetMainPlayer();
        Assert.Equal((77L, 3, 500), (player.GetCharGUID(), player.GetModelInfo().Level, player.GetCurrencyBox().GetAmount(3)));
        Assert.Equal(2, player.GetGameRunData().GetWeeksInfo(false, 0).StageNum);
        Assert.Equal(1, LocalSave.Instance.GetBuildData(13).Level);
        Assert.InRange(TimeAPI.GetTime(), 5000u, 5010u);

        // a new day clears the slots that are marked for it
        var setting = player.GetSetting();
        setting.CustomData[316] = 1;     // the tutorial is behind this player, who stays for the next tests
        (setting.CustomData[7], setting.CustomData[8], setting.CustomDataFlag[8]) = (1, 1, true);
        Answer<PDResetDaily>(GAME_PACKET_LIST.PE_RESET_DAILY_SC);
        Frames("day");
        Assert.Equal((1, 0), (setting.CustomData[7], setting.CustomData[8]));

        peer!.Dispose();
        peer = null;
        Frames("disconnect 32");
        Assert.False(player.GetIsConnected());
        Assert.Equal(77, player.GetCharGUID());
    }

    [Fact]
    public void WithoutAWindowAFrameEndsWhenTheServerHasAnswered()
    {
        var answered = 0;
        var server = new Thread(() =>
        {
            using var socket = listener.AcceptSocket();
            var frame = new byte[12];
            socket.Receive(frame, 8, SocketFlags.None); // the registration
            while (socket.Receive(frame) == frame.Length)
            {
                Thread.Sleep(20);
                frame[6] ^= 0x10; // a ping's id becomes its answer's
                answered++;
                socket.Send(frame);
            }
        });
        server.Start();
        client.WaitForServer = true;
        client.Start("127.0.0.1", ((IPEndPoint)listener.LocalEndpoint).Port, "a", "b", 1, 2, 3);
        client.HeartBeat();
        var first = answered;
        Assert.NotEqual(0, first);
        client.HeartBeat();
        Assert.Equal(first, answered); // nothing was sent
        client.Stop(0);
        server.Join();
    }
}
