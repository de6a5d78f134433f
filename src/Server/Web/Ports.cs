using System;
using System.IO;
using System.Net;
using System.Threading;
using System.Threading.Channels;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.Extensions.Logging;

namespace Server;

/// <summary>The server's two doors: the game protocol, and the web with its queries, files and matches. They only move bytes.</summary>
sealed class Ports : IDisposable
{
    /// <summary>Connections from one address that have not logged in, and those that only ask the web.</summary>
    const int MostStrangers = 250, MostAsking = 250;

    readonly WebApplication app;
    readonly Journal reports, clients;

    public int Game { get; }
    public int Web { get; }

    public Ports(World world)
    {
        var builder = WebApplication.CreateSlimBuilder();
        builder.Logging.ClearProviders();
        ListenOptions? game = null, web = null;
        builder.WebHost.ConfigureKestrel(kestrel =>
        {
            kestrel.AddServerHeader = false;
            kestrel.Limits.MaxRequestBodySize = WebServer.LargestBody;
            (kestrel.Limits.KeepAliveTimeout, kestrel.Limits.RequestHeadersTimeout) = (TimeSpan.FromSeconds(30), TimeSpan.FromSeconds(10));
            Places players = new(MostStrangers), others = new(MostAsking);
            kestrel.Listen(world.Settings.Address, world.Settings.GamePort, o => (game = o).Run(connection =>
            {
                var client = new GameConnection(world, connection);
                return players.Host(connection, () => client.IsKnown, client.Run);
            }));
            kestrel.Listen(world.Settings.Address, world.Settings.WebPort, o =>
            {
                (web = o).Protocols = HttpProtocols.Http1;
                o.Use(next => connection => others.Host(connection, () => connection.Items.ContainsKey(WebServer.Plays), () => next(connection)));
            });
        });
        app = builder.Build();
        reports = new(world.Settings.Data, "reports.txt");
        clients = new(world.Settings.Data, "clients.txt");      // what strangers write must not push out what the server says
        new WebServer(world.Settings, world.Journal, reports, clients).Map(app);
        app.StartAsync().GetAwaiter().GetResult();
        (Game, Web) = (((IPEndPoint)game!.EndPoint).Port, ((IPEndPoint)web!.EndPoint).Port);
    }

    public void Dispose()
    {
        using var limit = new CancellationTokenSource(1000);
        try { app.StopAsync(limit.Token).GetAwaiter().GetResult(); }
        catch (OperationCanceledException) { }
        ((IDisposable)app).Dispose();
        reports.Dispose();
        clients.Dispose();
    }
}

/// <summary>The bytes of one client of the game protocol.</summary>
sealed class GameConnection : IWire
{
    /// <summary>Bytes that may wait for the server's thread; who sends more is not read meanwhile.</summary>
    const int MostWaiting = 1 << 18, MostUnsent = 1 << 19;

    readonly World world;
    readonly ConnectionContext connection;
    readonly Session session;
    readonly Channel<byte[]> unsent = Channel.CreateUnbounded<byte[]>(new() { SingleReader = true });
    long unsentBytes;
    int waiting;

    public GameConnection(World world, ConnectionContext connection)
    {
        (this.world, this.connection) = (world, connection);
        session = new Session(this);
    }

    public string Address => Places.Address(connection);
    public bool IsKnown => session.Stage is Stage.Accepted or Stage.InGame;

    public async Task Run()
    {
        var sending = SendAll();
        try
        {
            while (true)
            {
                var read = await connection.Transport.Input.ReadAsync();
                foreach (var piece in read.Buffer)
                {
                    var bytes = piece.ToArray();
                    Interlocked.Add(ref waiting, bytes.Length);
                    world.Receive(session, bytes, () => Interlocked.Add(ref waiting, -bytes.Length));
                }
                connection.Transport.Input.AdvanceTo(read.Buffer.End);
                if (read.IsCompleted || read.IsCanceled) break;
                while (Volatile.Read(ref waiting) > MostWaiting && session.Stage != Stage.Closed) await Task.Delay(5, connection.ConnectionClosed);
            }
        }
        catch (Exception e) when (e is IOException or ConnectionAbortedException or OperationCanceledException) { } // the client is gone
        world.Closed(session);
        unsent.Writer.TryComplete();
        await sending;
    }

    async Task SendAll()
    {
        try
        {
            await foreach (var bytes in unsent.Reader.ReadAllAsync())
            {
                Interlocked.Add(ref unsentBytes, -bytes.Length);
                if ((await connection.Transport.Output.WriteAsync(bytes)).IsCompleted) break;
            }
            connection.Transport.Input.CancelPendingRead();
        }
        catch (Exception e) when (e is IOException or ConnectionAbortedException or OperationCanceledException) { }
    }

    public void Send(byte[] bytes)
    {
        // one answer may be longer: a thousand letters are
        if (Volatile.Read(ref unsentBytes) > MostUnsent) connection.Abort(); // it does not read
        else
        {
            Interlocked.Add(ref unsentBytes, bytes.Length);
            unsent.Writer.TryWrite(bytes);
        }
    }

    public void Close() => unsent.Writer.TryComplete();
}
