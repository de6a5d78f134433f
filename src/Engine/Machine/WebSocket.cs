using System;
using System.Collections.Concurrent;
using System.Net.WebSockets;
using System.Text;
using System.Threading;
using System.Threading.Tasks;

namespace Engine;

/// <summary>A line of text messages to an address of ws or wss. What comes waits until it is taken.</summary>
public sealed class WebSocket : IDisposable
{
    const int Largest = 64 * 1024;

    readonly ClientWebSocket socket = new();
    readonly CancellationTokenSource end = new();
    readonly ConcurrentQueue<string> heard = new();
    readonly object order = new();
    Task said = Task.CompletedTask;

    /// <param name="timeout">In seconds, until it is open.</param>
    public WebSocket(string address, float timeout = 10)
    {
        (socket.Options.KeepAliveInterval, socket.Options.KeepAliveTimeout) = (TimeSpan.FromSeconds(5), TimeSpan.FromSeconds(10));      // a line may end without a word
        _ = Task.Run(() => Listen(address, timeout));
    }

    public bool IsOpen => !IsClosed && socket.State == WebSocketState.Open;
    /// <summary>It has ended, or has never begun; Error tells why when it was not meant to.</summary>
    public bool IsClosed { get; private set; }
    public string? Error { get; private set; }

    public string? Take() => heard.TryDequeue(out string? text) ? text : null;

    /// <summary>In the order of the calls. Nothing leaves while the line is not open.</summary>
    public void Send(string text)
    {
        if (!IsOpen) return;
        byte[] bytes = Encoding.UTF8.GetBytes(text);
        lock (order) said = said.ContinueWith(_ => Say(bytes), TaskScheduler.Default).Unwrap();
    }

    async Task Say(byte[] bytes)
    {
        try { await socket.SendAsync(bytes, WebSocketMessageType.Text, true, end.Token); }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException or ObjectDisposedException) { }     // the listener tells
    }

    async Task Listen(string address, float timeout)
    {
        try
        {
            using (var patience = CancellationTokenSource.CreateLinkedTokenSource(end.Token))
            {
                patience.CancelAfter(TimeSpan.FromSeconds(timeout));
                await socket.ConnectAsync(new Uri(address), patience.Token);
            }
            var buffer = new byte[Largest];
            while (true)
            {
                int length = 0;
                ValueWebSocketReceiveResult part;
                do length += (part = await socket.ReceiveAsync(buffer.AsMemory(length), end.Token)).Count;
                while (!part.EndOfMessage && length < Largest);
                if (part.MessageType == WebSocketMessageType.Close) break;
                if (!part.EndOfMessage) throw new WebSocketException("a message is too long");
                if (part.MessageType == WebSocketMessageType.Text) heard.Enqueue(Encoding.UTF8.GetString(buffer, 0, length));
            }
        }
        catch (Exception e) { if (!end.IsCancellationRequested) Error = e.Message; }
        IsClosed = true;
    }

    /// <summary>Ends the line once all has been said.</summary>
    public void Dispose()
    {
        Task last;
        lock (order) last = said;
        last.ContinueWith(_ =>
        {
            end.Cancel();
            socket.Dispose();
        }, TaskScheduler.Default);
    }
}
