using System;
using System.Collections.Generic;
using System.Net;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Connections;

namespace Server;

/// <summary>Who only connects keeps nobody out: an address has so many places for strangers, and its newest takes that of its oldest.</summary>
sealed class Places(int most)
{
    readonly Dictionary<string, LinkedList<(ConnectionContext Connection, Func<bool> IsKnown)>> strangers = new();

    /// <param name="isKnown">Whether it has said meanwhile who it is.</param>
    /// <param name="stay">Ends with the connection.</param>
    public async Task Host(ConnectionContext connection, Func<bool> isKnown, Func<Task> stay)
    {
        Enter(connection, isKnown);
        try { await stay(); }
        finally { Leave(connection); }
    }

    void Enter(ConnectionContext connection, Func<bool> isKnown)
    {
        ConnectionContext? oldest = null;
        lock (strangers)
        {
            string from = Address(connection);
            if (!strangers.TryGetValue(from, out var here)) strangers.Add(from, here = new());
            here.AddLast((connection, isKnown));
            while (here.Count > most && oldest == null)
            {
                var (first, isIn) = here.First!.Value;
                here.RemoveFirst();
                if (!isIn()) oldest = first;
            }
        }
        oldest?.Abort();
    }

    void Leave(ConnectionContext connection)
    {
        lock (strangers)
        {
            string from = Address(connection);
            if (!strangers.TryGetValue(from, out var here)) return;
            for (var one = here.First; one != null; one = one.Next)
                if (one.Value.Connection == connection)
                {
                    here.Remove(one);
                    break;
                }
            if (here.Count == 0) strangers.Remove(from);
        }
    }

    /// <summary>Whose connection it is. Of the newer addresses a household has as many as it likes, which begin alike.</summary>
    public static string Address(ConnectionContext connection)
    {
        if (connection.RemoteEndPoint is not IPEndPoint { Address: var address }) return "";
        if (address.IsIPv4MappedToIPv6) address = address.MapToIPv4();
        byte[] bytes = address.GetAddressBytes();
        return bytes.Length == 4 ? address.ToString() : Convert.ToHexStringLower(bytes[..8]);
    }
}
