using System;
using System.Globalization;
using System.IO;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Threading;
using Engine;
using Server;

/// <summary>
/// The game's server: "Server CONTENT DATA [name=value …]". It prints its ports, then "ready". The one of a game ("child=1") ends with its input.
/// Before or after that it may print "problem=" and why it cannot serve, or "notice=" and what its player should know.
/// </summary>
static class Program
{
    const int Patience = 3000;

    static int Main(string[] args)
    {
        CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        if (args is not [var content, var data, .. var words])
        {
            Console.Error.WriteLine("Server CONTENT DATA [name=value …]");
            return 2;
        }
        try
        {
            Application.Own(data);
            using var mine = Lock(data);
            return Serve(new Settings(content, data, words));
        }
        catch (Exception e)
        {
            string trouble = Trouble.Of(e, Path.GetFullPath(data));
            Console.WriteLine($"problem={trouble.ReplaceLineEndings(" ")}");
            Console.Error.WriteLine(trouble);
            return 1;
        }
    }

    /// <summary>Two servers on one folder would each undo what the other stores. One that is just ending is waited for.</summary>
    static FileStream Lock(string data)
    {
        string file = Path.Combine(data, "lock");
        for (long start = Environment.TickCount64; ; Thread.Sleep(50))
        {
            try { return new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None); }
            catch (IOException e) when (e.GetType() == typeof(IOException) && !Trouble.IsOfDisk(e) && File.Exists(file))
            {
                if (Environment.TickCount64 - start > Patience) throw new Trouble("used", Path.GetFullPath(data));
            }
        }
    }

    static int Serve(Settings settings)
    {
        using var journal = new Journal(settings.Data);
        string? missing = null;
        Log.Written = (kind, text, trace) =>
        {
            if (kind == LogKind.Error) missing ??= text;
            if (kind != LogKind.Log) journal.Write($"{kind}: {text} {trace}");
        };
        GameTable.Instance.CacheConfig(Path.Combine(settings.Content, "Android/ConfigRes"), null, settings.Tables);
        if (missing != null) throw new Trouble("content", missing);
        var store = new Store(settings.Data);
        if (store.Restored is { } copy)
        {
            journal.Write($"the database was damaged; the copy of {copy} has taken its place");
            Console.WriteLine($"notice=restored {copy}");
        }
        _ = RandomNumberGenerator.GetBytes(1);      // a machine without libssl tells so now, not when the first player comes
        using var world = new World(settings, journal, store);
        using var ports = new Ports(world);
        if (settings.PaidOffers) Console.WriteLine("offers=1");
        Console.WriteLine($"game={ports.Game}\nweb={ports.Web}\nready");
        store.Tidy();

        bool ends = false;
        void End()
        {
            Volatile.Write(ref ends, true);
            world.Post(() => { });
        }
        void Obey(PosixSignalContext signal)
        {
            signal.Cancel = true;       // the world is stored first
            End();
        }
        using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Obey);
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, Obey);
        // a service has no input from the start
        if (settings.IsOfGame) new Thread(() =>
        {
            while (Console.Read() >= 0) { }
            End();
        }) { IsBackground = true }.Start();
        string told = "";
        while (!Volatile.Read(ref ends))
        {
            world.Pass(wait: 200);
            if (world.Trouble == told) continue;
            Console.WriteLine($"problem={told = world.Trouble}");
            if (world.IsDamaged) return 1;      // the next start puts the copy in its place
        }
        world.Stop();
        return 0;
    }
}
