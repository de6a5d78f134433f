using System;
using System.Collections.Generic;
using ClientNet.Network;

namespace Server;

/// <summary>Where a session's bytes go.</summary>
interface IWire
{
    /// <summary>Who is at the other end.</summary>
    string Address { get; }
    void Send(byte[] bytes);
    /// <summary>Ends the connection once everything has left.</summary>
    void Close();
}

enum Stage
{
    Connected, Registered,
    /// <summary>The password was right; requests are served from here on.</summary>
    Accepted,
    /// <summary>The player has its records.</summary>
    InGame,
    /// <summary>A newer connection plays this account.</summary>
    Replaced,
    Closed,
}

/// <summary>One connection. It belongs to the server's thread.</summary>
sealed class Session(IWire wire)
{
    /// <summary>No client needs more for one packet, packed or not.</summary>
    const int LargestBody = 4096;
    /// <summary>A connection's share of the server: so many packets in so many milliseconds.</summary>
    const int Share = 20, Time = 10;

    readonly PacketParseBuffer parser = new(LargestBody + 1);
    readonly Queue<(ReadOnlyMemory<byte> Bytes, Action? Taken)> waiting = new();
    ReadOnlyMemory<byte> rest; // of the piece that is being read
    long since;
    int served;

    public string Address => wire.Address;
    public readonly Frames Outgoing = new();
    public Stage Stage;
    /// <summary>The number whose hash the login must answer, once.</summary>
    public int? Challenge;
    /// <summary>Something is worked out elsewhere; what comes in waits, so that answers keep their order.</summary>
    public bool IsBusy;
    public Player? Player;
    /// <summary>A number that only this installation of the game has.</summary>
    public long Machine;
    /// <summary>Its name is the device's, since the player typed none.</summary>
    public bool IsNameless;
    /// <summary>What the log has of it already.</summary>
    public readonly HashSet<string> Noted = new();

    /// <summary>Whether it may be served now; who sends more waits, and everybody else does not.</summary>
    public bool HasShare
    {
        get
        {
            long now = Environment.TickCount64;
            if (now - since >= Time) (since, served) = (now, 0);
            return served < Share;
        }
    }

    /// <summary>A connection that ends hands in a last piece without bytes. The callback says that a piece was taken.</summary>
    public void Receive(ReadOnlyMemory<byte> bytes, Action? taken)
    {
        if (!bytes.IsEmpty) waiting.Enqueue((bytes, taken));
    }

    /// <summary>The next whole packet; nothing when more bytes are needed, or the stream is broken.</summary>
    public Packet? Next(out bool isBroken)
    {
        while (true)
        {
            var packet = parser.Next();
            isBroken = packet == null && parser.Error != 0;
            if (packet != null) served++;
            if (packet != null || isBroken || rest.IsEmpty && !Take()) return packet;
            int taken = parser.Write(rest.Span);
            isBroken = taken == 0;
            if (isBroken) return null;
            rest = rest[taken..];
        }
    }

    bool Take()
    {
        if (!waiting.TryDequeue(out var piece)) return false;
        rest = piece.Bytes;
        piece.Taken?.Invoke();
        return true;
    }

    public string Error => parser.Error == 0 ? "no packet in a whole buffer" : $"{parser.Error} in packet {parser.ErrorID} with {parser.ErrorSize} bytes";

    /// <summary>Sends what stands written; a session that has ended closes behind it.</summary>
    public void Flush()
    {
        if (!Outgoing.IsEmpty) wire.Send(Outgoing.Written.ToArray());
        Outgoing.Clear();
        if (Stage == Stage.Closed) wire.Close();
    }
}
