using System;
using System.Globalization;
using System.IO;
using System.Threading;
using Engine;
using Server;

/// <summary>The game's server: "Server CONTENT DATA [name=value …]". It prints its ports, then "ready", and ends when its input does.</summary>
static class Program
{
    static int Main(string[] args)
    {
        CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        if (args is not [var content, var data, .. var words])
        {
            Console.Error.WriteLine("Server CONTENT DATA [name=value …]");
            return 2;
        }
        var settings = new Settings(content, data, words);
        Journal journal;
        try { journal = new Journal(settings.Data); }
        catch (IOException)
        {
            Console.Error.WriteLine($"another server uses {settings.Data}");
            return 1;
        }
        Log.Written = (kind, text, trace) =>
        {
            if (kind != LogKind.Log) journal.Write($"{kind}: {text} {trace}");
        };
        GameTable.Instance.CacheConfig(Path.Combine(settings.Content, "Android/ConfigRes"), null);
        using var world = new World(settings, journal, new Store(settings.Data));
        using var ports = new Ports(world);
        Console.WriteLine($"game={ports.Game}\nweb={ports.Web}\nready");

        bool ends = false;
        new Thread(() =>
        {
            while (Console.Read() >= 0) { }
            ends = true;
            world.Post(() => { });
        }) { IsBackground = true }.Start();
        while (!Volatile.Read(ref ends)) world.Pass(wait: 200);
        world.Stop();
        journal.Dispose();
        return 0;
    }
}
