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
        CREATE TABLE IF NOT EXISTS proof(player INTEGER NOT NULL, name TEXT NOT NULL, crc INTEGER NOT NULL, PRIMARY KEY(player, name)) WITHOUT ROWID;
        CREATE TRIGGER IF NOT EXISTS unproven AFTER INSERT ON part BEGIN DELETE FROM proof WHERE player = new.player AND name = new.name; END;
        CREATE TABLE IF NOT EXISTS rank(type INTEGER NOT NULL, season INTEGER NOT NULL, player INTEGER NOT NULL, first INTEGER NOT NULL, second INTEGER NOT NULL, time INTEGER NOT NULL, PRIMARY KEY(type, season, player)) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS code(code TEXT PRIMARY KEY, uses INTEGER NOT NULL) WITHOUT ROWID;
        """;

    // A disk may change what lies on it: each record and each account has a sum that tells. Older programs write records without one.
    const string Account = "SELECT id, 'account', crc_of(CAST(coalesce(account, '') || hex(salt) || hex(hash) || guid AS BLOB)) FROM player";
    const string Prove = $"INSERT OR IGNORE INTO proof SELECT player, name, crc_of(data) FROM part; INSERT OR IGNORE INTO proof {Account}";
    const string Damaged = $"""
        WITH now(player, name, sum) AS ({Account})
        SELECT player FROM part JOIN proof USING(player, name) WHERE crc_of(data) <> crc
        UNION SELECT player FROM proof JOIN now USING(player, name) WHERE crc <> sum
        """;

    readonly SqliteConnection connection;
    readonly Dictionary<string, SqliteCommand> commands = new();
    SqliteTransaction? transaction;
    Task tidying = Task.CompletedTask;

    const string Log = "-wal", Aside = ".damaged";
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
            if (!IsGood(copy)) throw new Trouble("damaged", $"{file}, {Path.GetFileName(copy)}");       // both stay where they are: there may be nothing better
            Restored = Made(copy);
            foreach (string part in (string[])["", Log, "-shm"])
                if (File.Exists(file + part)) File.Move(file + part, file + Aside + part, true);
            File.Copy(copy, file);
            connection = Open();
        }
        if (Mend(connection) > 0) Restored ??= Made(copy);
        Run(connection, Prove);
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

    SqliteConnection Connect(string? place = null)
    {
        var opened = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = place ?? file, Pooling = false }.ToString());
        opened.Open();
        opened.CreateFunction<byte[], long>("crc_of", Sum, isDeterministic: true);
        return opened;
    }

    static long Sum(byte[] data)
    {
        uint sum = ~0u;
        foreach (byte one in data) sum = System.Numerics.BitOperations.Crc32C(sum, one);
        return sum;
    }

    bool IsGood(string place)
    {
        try
        {
            using var opened = Connect(place);
            Check(opened);
            return true;
        }
        catch (SqliteException e) when (Trouble.IsDamage(e)) { return false; }
    }

    static void Check(SqliteConnection connection)
    {
        using var command = connection.CreateCommand();
        command.CommandText = "PRAGMA integrity_check(1)";
        if (command.ExecuteScalar() is "ok") return;
        try { Run(connection, "REINDEX"); }         // an index follows from its table
        catch (SqliteException) { }
        if (command.ExecuteScalar() is not "ok") throw new SqliteException("damaged", SQLitePCL.raw.SQLITE_CORRUPT);
    }

    /// <summary>Players whose records or account the disk has changed come back from the good copy. Answers how many.</summary>
    int Mend(SqliteConnection connection)
    {
        if (!File.Exists(copy)) return 0;
        try
        {
            using var command = connection.CreateCommand();
            command.CommandText = $"""
                ATTACH $1 AS old;
                CREATE TEMP TABLE damaged AS SELECT player FROM ({Damaged}) WHERE player IN (SELECT id FROM old.player);
                BEGIN;
                DELETE FROM part WHERE player IN damaged;
                INSERT INTO part SELECT * FROM old.part WHERE player IN damaged;
                UPDATE OR IGNORE player SET (account, salt, hash, guid) = (SELECT account, salt, hash, guid FROM old.player AS before WHERE before.id = player.id) WHERE id IN damaged;
                DELETE FROM proof WHERE player IN damaged;
                COMMIT;
                DETACH old;
                SELECT count(*) FROM damaged;
                """;
            command.Parameters.AddWithValue("$1", copy);
            return Convert.ToInt32(command.ExecuteScalar());
        }
        catch (SqliteException)         // the copy is no better
        {
            if (SQLitePCL.raw.sqlite3_get_autocommit(connection.Handle) == 0) Run(connection, "ROLLBACK");
            return 0;
        }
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
        using (var next = Connect(fresh)) Mend(next);       // what is damaged must not take the place of what was good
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

    /// <summary>Counts a use of a code, unless there are no more.</summary>
    public bool Use(string code, int uses) =>
        Change("INSERT INTO code VALUES($1, 1) ON CONFLICT(code) DO UPDATE SET uses = uses + 1 WHERE uses < $2", code, uses) > 0;

    public bool IsUsed(string code) => Read("SELECT 1 FROM code WHERE code = $1", r => true, code).Count > 0;

    public AccountRow? FindAccount(string account)
    {
        var rows = Read("SELECT player.id, salt, hash, coalesce(machine.id, 0) FROM player LEFT JOIN machine ON player = player.id WHERE account = $1",
            r => new AccountRow(r.GetInt64(0), (byte[])r[1], (byte[])r[2], r.GetInt64(3)), account);
        return rows.Count > 0 ? rows[0] : null;
    }

    public void SetPassword(long player, byte[] salt, byte[] hash)
    {
        Change("UPDATE player SET salt = $2, hash = $3 WHERE id = $1", player, salt, hash);
        ProveAccount(player);
    }

    public void SetMachine(long player, long machine) => Change("REPLACE INTO machine VALUES($1, $2)", player, machine);

    /// <summary>Makes an account and answers its id, or 0 when the character's id is taken.</summary>
    public long AddPlayer(string? account, byte[]? salt, byte[]? hash, long guid)
    {
        if (Change("INSERT INTO player(account, salt, hash, guid) SELECT $1, $2, $3, $4 WHERE NOT EXISTS(SELECT 1 FROM player WHERE guid = $4)", account, salt, hash, guid) == 0) return 0;
        long id = Read("SELECT last_insert_rowid()", r => r.GetInt64(0))[0];
        ProveAccount(id);
        return id;
    }

    void ProveAccount(long player) => Change($"REPLACE INTO proof {Account} WHERE id = $1", player);

    /// <summary>Takes a name unless another character has it, in whatever case.</summary>
    public bool TakeName(long player, string name) =>
        Change("UPDATE player SET name = $2 WHERE id = $1 AND NOT EXISTS(SELECT 1 FROM player WHERE name = $2 AND id <> $1)", player, name.ToLowerInvariant()) > 0;

    /// <summary>What others see of a player in lists.</summary>
    public void Show(long player, string name, int level) => Change("UPDATE player SET shown = $2, level = $3 WHERE id = $1", player, name, level);

    public void SavePart(long player, string name, byte[] data)
    {
        Change("REPLACE INTO part VALUES($1, $2, $3)", player, name, data);
        Change("REPLACE INTO proof VALUES($1, $2, $3)", player, name, Sum(data));
    }

    /// <summary>Whether a record is for certain what was written.</summary>
    public bool IsProven(long player, string name) =>
        Read("SELECT 1 FROM part JOIN proof USING(player, name) WHERE player = $1 AND name = $2 AND crc_of(data) = crc", r => r.GetInt64(0), player, name).Count > 0;

    public Dictionary<string, byte[]> Parts(long player) =>
        Read("SELECT name, data FROM part WHERE player = $1", r => (r.GetString(0), (byte[])r[1]), player).ToDictionary(part => part.Item1, part => part.Item2);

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
