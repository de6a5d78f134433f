using System;
using System.Collections.Generic;
using ClientNet.Network;

namespace Server;

/// <summary>Where a session's bytes go.</summary>
interface IWire
{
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

    readonly PacketParseBuffer parser = new(LargestBody + 1);
    readonly Queue<ReadOnlyMemory<byte>> waiting = new();
    ReadOnlyMemory<byte> rest; // of the piece that is being read

    public readonly Frames Outgoing = new();
    public Stage Stage;
    /// <summary>The number whose hash the login must answer, once.</summary>
    public int? Challenge;
    /// <summary>Something is worked out elsewhere; what comes in waits, so that answers keep their order.</summary>
    public bool IsBusy;
    public Player? Player;
    /// <summary>Its name is the device's, since the player typed none.</summary>
    public bool IsNameless;
    /// <summary>What the log has of it already.</summary>
    public readonly HashSet<string> Noted = new();

    /// <summary>A connection that ends hands in a last piece without bytes.</summary>
    public void Receive(ReadOnlyMemory<byte> bytes)
    {
        if (!bytes.IsEmpty) waiting.Enqueue(bytes);
    }

    /// <summary>The next whole packet; nothing when more bytes are needed, or the stream is broken.</summary>
    public Packet? Next(out bool isBroken)
    {
        while (true)
        {
            var packet = parser.Next();
            isBroken = packet == null && parser.Error != 0;
            if (packet != null || isBroken || rest.IsEmpty && !waiting.TryDequeue(out rest)) return packet;
            int taken = parser.Write(rest.Span);
            isBroken = taken == 0;
            if (isBroken) return null;
            rest = rest[taken..];
        }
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
