using System;
using System.IO;
using System.Net.Sockets;
using Microsoft.Data.Sqlite;

namespace Server;

/// <summary>What keeps a server from its work, in a word that the game explains to its player, and what it is about.</summary>
sealed class Trouble(string kind, string about) : Exception($"{kind} {about}")
{
    const int NoSpace = 28, ReadOnlyDisk = 30;

    public static bool IsOfDisk(IOException e) => e.HResult is NoSpace or ReadOnlyDisk;

    public static string Of(Exception e, string folder) => e switch
    {
        Trouble => e.Message,
        UnauthorizedAccessException or SqliteException { SqliteErrorCode: SQLitePCL.raw.SQLITE_READONLY or SQLitePCL.raw.SQLITE_CANTOPEN or SQLitePCL.raw.SQLITE_PERM } => $"rights {folder}",
        IOException { HResult: ReadOnlyDisk } => $"rights {folder}",
        SqliteException { SqliteErrorCode: SQLitePCL.raw.SQLITE_FULL or SQLitePCL.raw.SQLITE_IOERR } or IOException { HResult: NoSpace } => $"full {folder}",
        IOException { InnerException: Microsoft.AspNetCore.Connections.AddressInUseException } or SocketException => $"port {e.Message}",
        _ when IsDamage(e) => $"damaged {folder}",
        _ => $"other {e.Message}",
    };

    public static bool IsDamage(Exception e) => e is SqliteException { SqliteErrorCode: SQLitePCL.raw.SQLITE_CORRUPT or SQLitePCL.raw.SQLITE_NOTADB };
}
