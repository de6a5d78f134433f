using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Threading;
using ClientLogic;
using ClientLogic.NetPacket;
using ClientNet.Network;

/// <summary>The client's connection against a peer on this machine.</summary>
public sealed class ConnectionTests : IDisposable
{
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly NetHandler net = new();
    readonly List<string> heard = new();
    readonly byte[] buffer = new byte[NetDefine.MAX_PACKET_SIZE];
    int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    public ConnectionTests()
    {
        PacketRegister.Register();
        listener.Start();
        net.Init();
        net.Event_ConnectSuccess = (_, _, _) => Hear("connected");
        net.Event_ConnectFail = (id, _, _) => Hear($"failed {id}");
        net.Event_Disconnect = (_, _, args) =>
        {
            ((NetEventArgs)args!).DisconnectPakcetEvent_GetArgs(out var reason, out var socket);
            return Hear($"closed {reason} {socket >> 16}");
        };
        net.Event_RecvPacket = (_, packet, _) =>
        {
            Hear($"{packet!.PacketID} {(packet.Data as PDPingResult)?.Result}");
            packet.QuickDispose();
            return 0;
        };
    }

    public void Dispose()
    {
        net.DoDisconnect(0);
        listener.Stop();
    }

    int Hear(string what)
    {
        heard.Add(what);
        return 0;
    }

    /// <summary>Runs frames until that much was heard.</summary>
    void Frames(params string[] expected)
    {
        var watch = Stopwatch.StartNew();
        while (heard.Count < expected.Length && watch.Elapsed.TotalSeconds < 60)
        {
            net.DoHeartBeat(1000);
            net.Flush();
            Thread.Yield();
        }
        Assert.Equal(expected, heard);
        heard.Clear();
    }

    Socket Connect()
    {
        net.Start("127.0.0.1", Port);
        net.DoConnect();
        var peer = listener.AcceptSocket();
        peer.ReceiveTimeout = 60_000;
        Frames("connected");
        return peer;
    }

    void Send(int value)
    {
        var packet = PacketPool.GetSingleton().NewPacket(744)!;
        ((PDPing)packet.Data).Result = value;
        net.SendPacket(packet);
        packet.QuickDispose();
    }

    byte[] Answer(int value)
    {
        var packet = PacketPool.GetSingleton().NewPacket(745)!;
        ((PDPingResult)packet.Data).Result = value;
        return buffer[..PacketPacker.GetSingleton().Pack(buffer, packet)];
    }

    [Fact]
    public void PacketsGoBothWays()
    {
        Send(0); // nobody hears it
        using var peer = Connect();
        Send(1);
        Send(2);
        net.Flush();
        var sent = new byte[24];
        for (var got = 0; got < sent.Length;) got += peer.Receive(sent.AsSpan(got));
        Assert.Equal("242424000400802E01000000242424000400802E02000000", Convert.ToHexString(sent));

        byte[] answers = [7, 7, .. Answer(3), .. Answer(4)];
        peer.Send(answers.AsSpan(0, 9));
        Frames();
        peer.Send(answers.AsSpan(9));
        Frames("745 3", "745 4");
    }

    [Fact]
    public void EveryEndHasItsReason()
    {
        using (var peer = Connect()) { }
        Frames("closed 32 0"); // the peer has closed

        using var second = Connect();
        net.DoConnect();
        Frames("closed 30 1", "connected"); // a new connection ends the old one

        using var third = listener.AcceptSocket();
        third.Send("$$$$$$$$$$$$"u8);
        Frames("failed 8", "closed 24 2");

        listener.Stop();
        net.DoConnect();
        Frames("closed 16 3"); // nobody listens
        Assert.False(net.SocketConnected());
        Assert.Throws<FormatException>(() => net.Start("localhost", 1));
    }
}
