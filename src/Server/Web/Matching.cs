using System;
using System.Net.WebSockets;
using System.Text.Json;
using System.Threading;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Http;

namespace Server;

/// <summary>Pairs players for the timed defence of two and hands their news across. Who won each client finds out by itself.</summary>
sealed class Matching
{
    const int Start = 10, End = 11, Join = 12, Leave = 13, FirstNews = 21, LastNews = 24, LargestFrame = 1024;

    // named as they travel
    sealed record Message(string nickname, string userid, int msgtype, int argint, int time);

    sealed class Side(WebSocket socket, int number)
    {
        readonly SemaphoreSlim turn = new(1);
        public readonly string Number = number.ToString();
        public string Name = "";
        public Side? Opponent;

        /// <summary>Everything comes under the opponent's number: the client listens to one only.</summary>
        public async Task Send(Side from, int type, int argument, int time)
        {
            await turn.WaitAsync();
            try { await socket.SendAsync(JsonSerializer.SerializeToUtf8Bytes(new Message(from.Name, from.Number, type, argument, time)), WebSocketMessageType.Text, true, default); }
            catch (Exception e) when (e is WebSocketException or OperationCanceledException or ObjectDisposedException) { } // its own loop ends it
            finally { turn.Release(); }
        }
    }

    readonly object gate = new();
    Side? waiting;
    int count;

    public async Task Play(HttpContext context)
    {
        if (!context.WebSockets.IsWebSocketRequest)
        {
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
            return;
        }
        using var socket = await context.WebSockets.AcceptWebSocketAsync();
        var side = new Side(socket, Interlocked.Increment(ref count));
        var buffer = new byte[LargestFrame];
        try
        {
            while (socket.State == WebSocketState.Open)
            {
                int length = 0;
                ValueWebSocketReceiveResult part;
                do
                {
                    // what is longer than any message is read over its own start, and dropped
                    part = await socket.ReceiveAsync(length < LargestFrame ? buffer.AsMemory(length) : buffer, default);
                    length += part.Count;
                }
                while (!part.EndOfMessage);
                if (part.MessageType == WebSocketMessageType.Close) break;
                if (part.MessageType == WebSocketMessageType.Text && length <= LargestFrame && Read(buffer.AsSpan(0, length)) is { } message) await Take(side, message);
            }
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException) { }
        Part(side);
        if (socket.State == WebSocketState.CloseReceived) await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, default);
    }

    static Message? Read(ReadOnlySpan<byte> text)
    {
        try { return JsonSerializer.Deserialize<Message>(text); }
        catch (JsonException) { return null; }
    }

    async Task Take(Side side, Message message)
    {
        if (message.msgtype == Join)
        {
            Side? other;
            lock (gate)
            {
                if (side.Opponent != null || waiting == side) return;
                side.Name = message.nickname ?? "";
                other = waiting;
                waiting = other == null ? side : null;
                if (other != null) (side.Opponent, other.Opponent) = (other, side);
            }
            if (other == null) return;
            int seed = Random.Shared.Next(int.MinValue, int.MaxValue);
            await Task.WhenAll(side.Send(other, Start, seed, 0), other.Send(side, Start, seed, 0));
        }
        else if (message.msgtype is End or Leave) Part(side);
        else if (message.msgtype is >= FirstNews and <= LastNews && side.Opponent is { } opponent) await opponent.Send(side, message.msgtype, message.argint, message.time);
    }

    /// <summary>Ends the pair. The other side hears nothing of it and plays on.</summary>
    void Part(Side side)
    {
        lock (gate)
        {
            if (waiting == side) waiting = null;
            if (side.Opponent != null) side.Opponent.Opponent = null;
            side.Opponent = null;
        }
    }
}
