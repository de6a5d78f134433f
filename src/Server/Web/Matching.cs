using System;
using System.Collections.Generic;
using System.Net.WebSockets;
using System.Security.Cryptography;
using System.Text.Json;
using System.Threading;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Http;

namespace Server;

/// <summary>Pairs players for the timed defence of two and hands their news across. Who won each client finds out by itself.</summary>
sealed class Matching
{
    const int Start = 10, End = 11, Join = 12, Leave = 13, FirstNews = 21, Score = 24, Lost = 25, Left = 26, LargestFrame = 1024;

    // named as they travel
    sealed record Message(string nickname, string userid, int msgtype, int argint, int time);

    sealed class Side(WebSocket socket)
    {
        readonly SemaphoreSlim turn = new(1);
        /// <summary>Nobody but the opponent hears it.</summary>
        public int Number = RandomNumberGenerator.GetInt32(1, int.MaxValue);
        public string Name = "";
        public int Score;
        public Side? Opponent;
        public bool IsOpen => socket.State == WebSocketState.Open;

        /// <summary>Everything comes under the opponent's number: the client listens to one only.</summary>
        public async Task Send(Side from, int type, int argument, int time)
        {
            await turn.WaitAsync();
            try { await socket.SendAsync(JsonSerializer.SerializeToUtf8Bytes(new Message(from.Name, from.Number.ToString(), type, argument, time)), WebSocketMessageType.Text, true, default); }
            catch (Exception e) when (e is WebSocketException or OperationCanceledException or ObjectDisposedException) { } // its own loop ends it
            finally { turn.Release(); }
        }
    }

    readonly object gate = new();
    /// <summary>Who plays, by the number of his opponent.</summary>
    readonly Dictionary<int, Side> playing = new();
    Side? waiting;

    public async Task Play(HttpContext context)
    {
        if (!context.WebSockets.IsWebSocketRequest)
        {
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
            return;
        }
        using var socket = await context.WebSockets.AcceptWebSocketAsync();
        var side = new Side(socket);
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
        if (side.Opponent is { } opponent)
        {
            // without a word: for a while he can come back
            _ = Task.Delay(TimeSpan.FromSeconds(MatchDefenceTimeSocketCtrl.Patience)).ContinueWith(_ => Part(side), TaskScheduler.Default);
            await opponent.Send(side, Lost, 0, 0);
        }
        else Part(side);
        if (socket.State == WebSocketState.CloseReceived) await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, default);
    }

    static Message? Read(ReadOnlySpan<byte> text)
    {
        try { return JsonSerializer.Deserialize<Message>(text); }
        catch (JsonException) { return null; }
    }

    async Task Take(Side side, Message message)
    {
        if (message is { msgtype: Join, argint: not 0 }) await TakeUp(side, message.argint);
        else if (message.msgtype == Join)
        {
            Side? other;
            lock (gate)
            {
                if (side.Opponent != null || waiting == side) return;
                side.Name = message.nickname ?? "";
                other = waiting;
                waiting = other == null ? side : null;
                if (other != null) (side.Opponent, other.Opponent, playing[other.Number], playing[side.Number]) = (other, side, side, other);
            }
            if (other == null) return;
            int seed = Random.Shared.Next(int.MinValue, int.MaxValue);
            await Task.WhenAll(side.Send(other, Start, seed, 0), other.Send(side, Start, seed, 0));
        }
        else if (message.msgtype is End or Leave)
        {
            var other = Part(side);
            if (other != null && message.msgtype == Leave) await other.Send(side, Left, 0, 0);
        }
        else if (message.msgtype is >= FirstNews and <= Score && side.Opponent is { } opponent)
        {
            if (message.msgtype == Score) side.Score = message.argint;
            await opponent.Send(side, message.msgtype, message.argint, message.time);
        }
    }

    /// <summary>Who was cut off comes back on a new line, in the place and under the number of the old one.</summary>
    async Task TakeUp(Side side, int opponents)
    {
        Side? opponent;
        lock (gate)
        {
            if (side.Opponent != null || !playing.TryGetValue(opponents, out var old)) return;
            opponent = old.Opponent!;
            (side.Name, side.Number, side.Score, side.Opponent, opponent.Opponent, old.Opponent) = (old.Name, old.Number, old.Score, opponent, side, null);
            playing[opponents] = side;
        }
        await side.Send(opponent, opponent.IsOpen ? Score : Lost, opponent.Score, 0);
    }

    /// <summary>Ends the pair. Answers who is left of it.</summary>
    Side? Part(Side side)
    {
        lock (gate)
        {
            if (waiting == side) waiting = null;
            if (side.Opponent is not { } other) return null;
            playing.Remove(side.Number);
            playing.Remove(other.Number);
            side.Opponent = other.Opponent = null;
            return other;
        }
    }
}
