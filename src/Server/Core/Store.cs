using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Microsoft.Data.Sqlite;

namespace Server;

/// <summary>A row of an account.</summary>
/// <param name="Machine">Where it was played last.</param>
sealed record AccountRow(long Id, byte[] Salt, byte[] Hash, long Machine);

/// <summary>Everything that must outlive the server, in one database. The first change of a pass opens a transaction, which the pass commits before any answer leaves.</summary>
sealed class Store : IDisposable
{
    const string Tables = """
        CREATE TABLE IF NOT EXISTS world(name TEXT PRIMARY KEY, value INTEGER NOT NULL) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS player(id INTEGER PRIMARY KEY, account TEXT UNIQUE, salt BLOB, hash BLOB, guid INTEGER NOT NULL UNIQUE, name TEXT UNIQUE, shown TEXT, level INTEGER NOT NULL DEFAULT 1);
        CREATE TABLE IF NOT EXISTS machine(player INTEGER PRIMARY KEY, id INTEGER NOT NULL);
        CREATE TABLE IF NOT EXISTS part(player INTEGER NOT NULL, name TEXT NOT NULL, data BLOB NOT NULL, PRIMARY KEY(player, name));
        CREATE TABLE IF NOT EXISTS rank(type INTEGER NOT NULL, season INTEGER NOT NULL, player INTEGER NOT NULL, first INTEGER NOT NULL, second INTEGER NOT NULL, time INTEGER NOT NULL, PRIMARY KEY(type, season, player)) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS code(code TEXT PRIMARY KEY, uses INTEGER NOT NULL) WITHOUT ROWID;
        """;

    readonly SqliteConnection connection;
    readonly Dictionary<string, SqliteCommand> commands = new();
    SqliteTransaction? transaction;
    Task tidying = Task.CompletedTask;

    const string Log = "-wal", Damaged = ".damaged";
    const int FlushEvery = 2000, CopyEvery = 10 * 60_000, LongLog = 16 << 20;

    readonly string file, copy;
    readonly Timer flushing;
    long copied;
    int isNew;      // commits that the disk may not have yet
    bool isLong;    // the log, since under lasting load it never stands still long enough to begin anew by itself

    /// <summary>When the copy was made that had to take a damaged database's place.</summary>
    public string? Restored { get; }

    /// <summary>Opens the database of a folder, or the good copy of it.</summary>
    public Store(string folder)
    {
        (file, copy) = (Path.Combine(folder, "players.db"), Path.Combine(folder, "players.copy.db"));
        try { connection = Open(); }
        catch (Exception e) when (Trouble.IsDamage(e))
        {
            if (!File.Exists(copy)) throw new Trouble("damaged", file);
            Restored = Made(copy);
            foreach (string part in (string[])["", Log, "-shm"])
                if (File.Exists(file + part)) File.Move(file + part, file + Damaged + part, true);
            File.Copy(copy, file);
            connection = Open();
        }
        copied = Environment.TickCount64 - CopyEvery;
        flushing = new Timer(_ => Flush(), null, FlushEvery, FlushEvery);
    }

    SqliteConnection Open()
    {
        // an empty file would pass for a new database
        if (File.Exists(copy) && new FileInfo(file) is not { Exists: true, Length: > 0 }) throw new SqliteException("no database", SQLitePCL.raw.SQLITE_NOTADB);
        var opened = Connect();
        try
        {
            Check(opened);
            // what is committed survives the end of the process at any moment
            Run(opened, "PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; PRAGMA wal_autocheckpoint = 0");
            Run(opened, Tables);
            return opened;
        }
        catch
        {
            opened.Dispose();
            throw;
        }
    }

    SqliteConnection Connect()
    {
        var opened = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        opened.Open();
        return opened;
    }

    static void Check(SqliteConnection connection)
    {
        using var command = connection.CreateCommand();
        command.CommandText = "PRAGMA quick_check(1)";
        if (command.ExecuteScalar() is not "ok") throw new SqliteException("damaged", SQLitePCL.raw.SQLITE_CORRUPT);
    }

    /// <summary>What was committed reaches the disk soon, so that a power cut costs seconds.</summary>
    void Flush()
    {
        if (Interlocked.Exchange(ref isNew, 0) == 0) return;
        try
        {
            using var log = File.OpenHandle(file + Log, access: FileAccess.ReadWrite, share: FileShare.ReadWrite | FileShare.Delete);
            RandomAccess.FlushToDisk(log);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { } // next time
    }

    /// <summary>Moves what was committed from the log into the database, and now and then makes the good copy. That waits for the disk, so it is done beside the server's work.</summary>
    public void Tidy()
    {
        if (tidying.IsCompleted) tidying = Task.Run(() =>
        {
            try
            {
                using var other = Connect();
                Run(other, "PRAGMA wal_checkpoint");
                Volatile.Write(ref isLong, new FileInfo(file + Log) is { Exists: true, Length: > LongLog });
                if (Environment.TickCount64 - copied >= CopyEvery) Copy(other);
            }
            catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException) { } // next time
        });
    }

    void Copy(SqliteConnection other)
    {
        copied = Environment.TickCount64;
        Check(other);
        string fresh = copy + ".new";
        File.Delete(fresh);
        using (var command = other.CreateCommand())
        {
            command.CommandText = "VACUUM INTO $1";
            command.Parameters.AddWithValue("$1", fresh);
            command.ExecuteNonQuery();
        }
        using (var written = File.OpenHandle(fresh, access: FileAccess.ReadWrite)) RandomAccess.FlushToDisk(written);
        File.Move(fresh, copy, true);
    }

    SqliteCommand Command(string text, ReadOnlySpan<object?> values)
    {
        if (!commands.TryGetValue(text, out var command))
        {
            commands[text] = command = connection.CreateCommand();
            command.CommandText = text;
            for (int i = 0; i < values.Length; i++) command.Parameters.Add(new SqliteParameter { ParameterName = "$" + (i + 1) });
        }
        for (int i = 0; i < values.Length; i++) command.Parameters[i].Value = values[i] ?? DBNull.Value;
        command.Transaction = transaction;
        return command;
    }

    static void Run(SqliteConnection connection, string text)
    {
        using var command = connection.CreateCommand();
        command.CommandText = text;
        command.ExecuteNonQuery();
    }

    /// <summary>Changes rows and answers how many.</summary>
    public int Change(string text, params ReadOnlySpan<object?> values)
    {
        transaction ??= connection.BeginTransaction();
        return Command(text, values).ExecuteNonQuery();
    }

    /// <summary>Reads every row.</summary>
    public List<T> Read<T>(string text, Func<SqliteDataReader, T> row, params ReadOnlySpan<object?> values)
    {
        var rows = new List<T>();
        using var reader = Command(text, values).ExecuteReader();
        while (reader.Read()) rows.Add(row(reader));
        return rows;
    }

    public long Number(string name, long otherwise)
    {
        var rows = Read("SELECT value FROM world WHERE name = $1", r => r.GetInt64(0), name);
        return rows.Count > 0 ? rows[0] : otherwise;
    }

    public void SetNumber(string name, long value) => Change("REPLACE INTO world VALUES($1, $2)", name, value);

    /// <summary>The value that was stored first.</summary>
    public long FirstNumber(string name, long value)
    {
        Change("INSERT OR IGNORE INTO world VALUES($1, $2)", name, value);
        return Number(name, value);
    }

    public AccountRow? Account(string account)
    {
        var rows = Read("SELECT player.id, salt, hash, coalesce(machine.id, 0) FROM player LEFT JOIN machine ON player = player.id WHERE account = $1",
            r => new AccountRow(r.GetInt64(0), (byte[])r[1], (byte[])r[2], r.GetInt64(3)), account);
        return rows.Count > 0 ? rows[0] : null;
    }

    public void SetPassword(long player, byte[] salt, byte[] hash) => Change("UPDATE player SET salt = $2, hash = $3 WHERE id = $1", player, salt, hash);

    public void SetMachine(long player, long machine) => Change("REPLACE INTO machine VALUES($1, $2)", player, machine);

    /// <summary>Makes an account and answers its id, or 0 when the character's id is taken.</summary>
    public long AddPlayer(string? account, byte[]? salt, byte[]? hash, long guid)
    {
        if (Change("INSERT INTO player(account, salt, hash, guid) SELECT $1, $2, $3, $4 WHERE NOT EXISTS(SELECT 1 FROM player WHERE guid = $4)", account, salt, hash, guid) == 0) return 0;
        return Read("SELECT last_insert_rowid()", r => r.GetInt64(0))[0];
    }

    /// <summary>Takes a name unless another character has it, in whatever case.</summary>
    public bool TakeName(long player, string name) =>
        Change("UPDATE player SET name = $2 WHERE id = $1 AND NOT EXISTS(SELECT 1 FROM player WHERE name = $2 AND id <> $1)", player, name.ToLowerInvariant()) > 0;

    /// <summary>What others see of a player in lists.</summary>
    public void Show(long player, string name, int level) => Change("UPDATE player SET shown = $2, level = $3 WHERE id = $1", player, name, level);

    public void SavePart(long player, string name, byte[] data) => Change("REPLACE INTO part VALUES($1, $2, $3)", player, name, data);

    public Dictionary<string, byte[]> Parts(long player) =>
        Read("SELECT name, data FROM part WHERE player = $1", r => (r.GetString(0), (byte[])r[1]), player).ToDictionary(part => part.Item1, part => part.Item2);

    /// <summary>The same in the good copy, and when that was made.</summary>
    public (Dictionary<string, byte[]>, string) Copied(long player)
    {
        var parts = new Dictionary<string, byte[]>();
        if (!File.Exists(copy)) return (parts, "");
        try
        {
            using var other = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = copy, Pooling = false, Mode = SqliteOpenMode.ReadOnly }.ToString());
            other.Open();
            using var command = other.CreateCommand();
            command.CommandText = "SELECT name, data FROM part WHERE player = $1";
            command.Parameters.AddWithValue("$1", player);
            using var reader = command.ExecuteReader();
            while (reader.Read()) parts[reader.GetString(0)] = (byte[])reader[1];
        }
        catch (SqliteException) { parts.Clear(); }
        return (parts, Made(copy));
    }

    static string Made(string file) => File.GetLastWriteTime(file).ToString("yyyy-MM-dd HH:mm");

    /// <summary>Whether there was something to store, and it is.</summary>
    public bool Commit()
    {
        if (transaction == null) return false;
        transaction.Commit();
        Volatile.Write(ref isNew, 1);
        Forget();
        // little is left to move: most of it was done beside the work
        if (Volatile.Read(ref isLong) && tidying.IsCompleted)
        {
            isLong = false;
            Run(connection, "PRAGMA wal_checkpoint(TRUNCATE)");
        }
        return true;
    }

    public void Rollback()
    {
        try { transaction?.Rollback(); }
        finally { Forget(); }
    }

    void Forget()
    {
        transaction?.Dispose();
        transaction = null;
    }

    public void Dispose()
    {
        flushing.Dispose();
        foreach (var command in commands.Values) command.Dispose();
        Forget();
        connection.Dispose();
        tidying.Wait();     // it has the database open too
    }
}
