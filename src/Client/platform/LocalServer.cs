using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Threading;

/// <summary>The game's server, run as a child: it prints its ports as "name=port", then "ready", and ends when its input closes.
/// If it ends by itself it is started again on the same ports, so the client finds it by just connecting anew.</summary>
public sealed class LocalServer : IDisposable
{
    readonly ProcessStartInfo info;
    readonly object gate = new();
    readonly Dictionary<string, int> ports = new();
    Process? process;
    bool ends;

    public IReadOnlyDictionary<string, int> Ports => ports;

    /// <summary>Starts it for a player's data folder, whose configuration file then names its addresses; null when the server is not there.
    /// Settings are written "name=value"; a "seed" makes it follow the clock and the draws of a run without a window.</summary>
    public static LocalServer? Start(string content, string data, params IEnumerable<string> settings)
    {
        if (Find() is not { } file) return null;
        var server = new LocalServer(new("dotnet", [file, content, Path.Combine(data, "server"), .. settings]) { RedirectStandardInput = true, RedirectStandardOutput = true, UseShellExecute = false });
        if (!server.Open()) return null;
        server.WriteAddresses(content, data);
        new Thread(server.Watch) { IsBackground = true }.Start();
        return server;
    }

    LocalServer(ProcessStartInfo info) => this.info = info;

    bool Open()
    {
        process = Process.Start(info)!;
        while (process.StandardOutput.ReadLine() is { } line)
        {
            if (line == "ready") return true;
            if (line.Split('=') is [var name, var port] && int.TryParse(port, out int number) && ports.TryAdd(name, number)) info.ArgumentList.Add($"{name}Port={number}");
        }
        return false;
    }

    void Watch()
    {
        while (true)
        {
            while (process!.StandardOutput.ReadLine() != null) { } // what it still says must not fill the pipe
            lock (gate)
            {
                if (ends) return;
                if (Open()) continue;
            }
            Log.Write(LogKind.Error, "the server does not come back");
            return;
        }
    }

    /// <summary>Beside this program, or where the project builds it.</summary>
    static string? Find()
    {
        const string Name = "Server.dll";
        if (File.Exists(Path.Combine(AppContext.BaseDirectory, Name))) return Path.Combine(AppContext.BaseDirectory, Name);
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
            if (Path.Combine(folder.FullName, "src/Server/bin/Debug/net10.0", Name) is var built && File.Exists(built)) return built;
        return null;
    }

    /// <summary>The client's file replaces the packaged one as a whole, so it begins as a copy of it.</summary>
    void WriteAddresses(string content, string data)
    {
        string name = AssetsPath.PlatformPath + "GameConfig.txt", packaged = Path.Combine(content, name), own = Path.Combine(data, name);
        var addresses = new Dictionary<string, string>
        {
            ["MAIN_URL"] = $"http://127.0.0.1:{ports["web"]}/", ["GAME_SERVER_IP"] = "127.0.0.1", ["GAME_SERVER_PORT"] = $"{ports["game"]}",
        };
        var others = (File.Exists(packaged) ? File.ReadAllLines(packaged) : []).Where(line => !addresses.ContainsKey(line.Split('=')[0].Trim()));
        Directory.CreateDirectory(Path.GetDirectoryName(own)!);
        File.WriteAllText(own, string.Join('\n', others.Concat(addresses.Select(a => $"{a.Key}={a.Value}"))) + "\n");
    }

    /// <summary>Ends the process at once, as a crash would.</summary>
    public void Kill()
    {
        lock (gate) process!.Kill();
    }

    public void Dispose()
    {
        lock (gate)
        {
            ends = true;
            process!.StandardInput.Close();
            if (!process.WaitForExit(3000)) process.Kill();
        }
    }
}
