using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;

/// <summary>The game's server, run as a child: it prints its ports as "name=port", then "ready", and ends when its input closes.
/// If it ends by itself it is started again on the same ports, so the client finds it by just connecting anew.</summary>
public sealed class LocalServer : IDisposable
{
    readonly ProcessStartInfo info;
    readonly object gate = new();
    readonly Dictionary<string, int> ports = new();
    readonly string content, data;
    Process? process;
    string notice = "";     // what its player should know
    Task beginning = Task.CompletedTask;
    bool ends, offers, isWatched;

    /// <summary>Milliseconds between two tries to bring it back; and for how long a game that is just ending may keep the folder.</summary>
    const int Pause = 2000, Patience = 4000;
    const string Here = "127.0.0.1";
    /// <summary>Where a server for several machines listens; one of a game takes free ports.</summary>
    public const int GamePort = 7000, WebPort = 7001;

    /// <summary>The one that this game has started.</summary>
    public static LocalServer? Own { get; private set; }

    public IReadOnlyDictionary<string, int> Ports => ports;

    /// <summary>Why it does not serve: a word, and what it is about. Nothing while all is well.</summary>
    public string Problem { get; private set; } = "";

    /// <summary>Starts it for a player's data folder, whose configuration file then names its addresses.
    /// Settings are written "name=value"; a "seed" makes it follow the clock and the draws of a run without a window.</summary>
    public static LocalServer Start(string content, string data, params IEnumerable<string> settings)
    {
        var server = StartBeside(content, data, settings);
        server.beginning.Wait();
        return server;
    }

    /// <summary>The same while the game opens its window, which then asks whether it still Begins.</summary>
    public static LocalServer StartBeside(string content, string data, params IEnumerable<string> settings)
    {
        if (UpdateAddress(content) is { } address) settings = settings.Prepend("updates=" + address);
        List<string> words = [content, Path.Combine(data, "server"), "child=1", .. settings];
        if (Program == null) words.Insert(0, Find() ?? "");         // built from sources it is no program of its own
        Own = new(content, data, new(Program ?? "dotnet", words) { RedirectStandardInput = true, RedirectStandardOutput = true, UseShellExecute = false });
        Own.TryAgain();
        return Own;
    }

    public void TryAgain() => beginning = Task.Run(Begin);

    public bool Begins => !beginning.IsCompleted;

    LocalServer(string content, string data, ProcessStartInfo info)
    {
        (this.content, this.data, this.info) = (content, data, info);
        if (File.Exists(TablesFile)) Tables = File.ReadAllText(TablesFile);
    }

    /// <summary>Whether the player's own configuration, or else the packaged one, names a server on another machine: then none runs here.</summary>
    public static bool IsElsewhere(string content, string data)
    {
        if (Names(data)) return true;
        if (!Names(content)) return false;
        if (Setting(data, "GAME_SERVER_IP=") != null) File.Delete(Path.Combine(data, AssetsPath.PlatformPath, AssetsPath.GAME_CONFIG));      // a server of this machine wrote it once
        return true;

        static bool Names(string folder) => Setting(folder, "GAME_SERVER_IP=") is { } address && address != Here;
    }

    /// <summary>Who has made the game may name a server where its later content lies.</summary>
    static string? UpdateAddress(string content) => Setting(content, "UPDATE_URL=");

    static string? Setting(string folder, string name)
    {
        string file = Path.Combine(folder, AssetsPath.PlatformPath, AssetsPath.GAME_CONFIG);
        return File.Exists(file) ? File.ReadLines(file).FirstOrDefault(line => line.StartsWith(name, StringComparison.Ordinal))?[name.Length..].Trim() : null;
    }

    /// <summary>Remembers for the next start which tables the game uses.</summary>
    string TablesFile => Path.Combine(data, "server", "tables.txt");

    string Tables
    {
        get => info.ArgumentList.FirstOrDefault(a => a.StartsWith("tables=", StringComparison.Ordinal))?["tables=".Length..] ?? "";
        set
        {
            info.ArgumentList.Remove("tables=" + Tables);
            if (value != "") info.ArgumentList.Add("tables=" + value);
        }
    }

    /// <summary>Game and server must have the same tables: when an update has changed them the server starts anew.</summary>
    public void Use(string tables)
    {
        if (tables == Tables) return;
        lock (gate)
        {
            Tables = tables;
            // a full disk says nothing against the new content: the next start then only has to start the server twice
            try { File.WriteAllText(TablesFile, tables); }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Log.Write(LogKind.Warning, e.Message); }
            process!.StandardInput.Close();
            if (!process.WaitForExit(3000)) process.Kill();
            Open();
        }
    }

    /// <summary>Starts it unless it runs, and answers whether it does.</summary>
    public bool Begin()
    {
        lock (gate)
        {
            if (process is { HasExited: false }) return Problem == "";
            long start = Environment.TickCount64;
            while ((Problem = Application.Take(data)).StartsWith("used", StringComparison.Ordinal) && Environment.TickCount64 - start < Patience) Thread.Sleep(50);
            if (Problem != "" || !Open()) return false;
            try { WriteAddresses(); }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                Problem = "rights " + data;
                process!.Kill();
                return false;
            }
            if (!isWatched) new Thread(Watch) { IsBackground = true }.Start();
            return isWatched = true;
        }
    }

    bool Open()
    {
        Problem = "";
        try { process = Process.Start(info)!; }
        catch (System.ComponentModel.Win32Exception e)
        {
            Problem = "other " + e.Message;
            return false;
        }
        while (process.StandardOutput.ReadLine() is { } line)
        {
            if (line == "ready") return true;
            Hear(line);
        }
        if (!process.WaitForExit(1000)) process.Kill();
        if (Problem == "") Problem = "other " + info.ArgumentList[0];
        return false;
    }

    void Hear(string line)
    {
        if (line.Split('=', 2) is not [var name, var value]) return;
        if (name == "problem") Problem = value;
        else if (name == "notice") notice = value;
        else if (name == "offers") offers = true;
        else if (int.TryParse(value, out int number) && ports.TryAdd(name, number)) info.ArgumentList.Add($"{name}Port={number}");
    }

    /// <summary>Whatever ends it, and however often: it comes back as soon as it can, and until then the player reads why it does not.</summary>
    void Watch()
    {
        for (string told = ""; ;)
        {
            var watched = process!;
            while (watched.StandardOutput.ReadLine() is { } line) Hear(line);
            lock (gate)
            {
                if (ends) return;
                if (process != watched || Open()) continue;
            }
            if (told != Problem) Log.Write(LogKind.Error, $"the server does not come back: {told = Problem}");
            Thread.Sleep(Pause);
        }
    }

    /// <summary>What has happened and what helps, for the player.</summary>
    public static string Explain(string problem)
    {
        string[] words = problem.Split(' ', 2);
        string about = words.Length > 1 ? words[1] : "";
        return words[0] switch
        {
            "" => "",
            "used" => LanguageManager.Choose("游戏已经在运行。\n请回到那个窗口，或先关闭它。", "The game is already running.\nGo back to its window,\nor close it first."),
            "rights" => LanguageManager.Choose($"游戏无法写入它的文件夹。\n你的进度没有丢失。请允许写入，然后重试：\n{about}", $"The game may not write into its folder.\nYour progress is safe. Please allow it,\nthen try again:\n{about}"),
            "full" => LanguageManager.Choose("磁盘已满，新的进度无法保存。\n之前的进度没有丢失。\n请腾出一些空间，然后重试。", "The disk is full. What you had is safe,\nbut nothing new can be saved.\nPlease make some room, then try again."),
            "settings" => LanguageManager.Choose($"settings.txt 中有一行无法识别。\n请修改或删除它：\n{about}", $"A line of settings.txt makes\nno sense. Please mend or delete it:\n{about}"),
            "port" => LanguageManager.Choose($"另一个程序占用了游戏的端口。\n请关闭它，或在 settings.txt 中另选端口。\n{about}", $"Another program uses the game's port.\nClose it, or choose another one\nin settings.txt.\n{about}"),
            "content" => LanguageManager.Choose($"游戏文件缺失或损坏。\n请重新安装游戏，你的进度没有丢失。\n{about}", $"Game files are missing or damaged.\nPlease install the game again:\nyour progress is safe.\n{about}"),
            "damaged" => LanguageManager.Choose($"存档已损坏，也没有完好的备份。\n移走下列文件就能重新开始：\n{about}", $"The saved game is damaged,\nand there is no good copy of it.\nTo begin anew, move away:\n{about}"),
            _ => LanguageManager.Choose($"游戏的服务器无法启动。\n请重试，或重新安装游戏。\n{about}", $"The game's server does not start.\nTry again, or install the game anew.\n{about}"),
        };
    }

    /// <summary>The news for the player, who hears it once.</summary>
    public string TakeNotice()
    {
        string copy = notice.StartsWith("restored ", StringComparison.Ordinal) ? notice["restored ".Length..] : "";
        notice = "";
        return copy == "" ? "" : LanguageManager.Choose($"存档损坏了，\n游戏已换用 {copy} 的备份。", $"The saved game was damaged. The game goes on with its copy of {copy}.");
    }

    /// <summary>The server of a published game, which has its runtime beside it and needs no other program to run.</summary>
    static readonly string? Program =
        Path.GetFullPath(System.Runtime.InteropServices.RuntimeEnvironment.GetRuntimeDirectory()) == Path.GetFullPath(AppContext.BaseDirectory) ? Path.Combine(AppContext.BaseDirectory, "Server") : null;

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
    void WriteAddresses()
    {
        string name = AssetsPath.PlatformPath + "GameConfig.txt", packaged = Path.Combine(content, name), own = Path.Combine(data, name);
        var addresses = new Dictionary<string, string>
        {
            ["MAIN_URL"] = $"http://127.0.0.1:{ports["web"]}/", ["GAME_SERVER_IP"] = Here, ["GAME_SERVER_PORT"] = $"{ports["game"]}",
        };
        if (offers) addresses["VIEW_MASK"] = "19";      // codes, offers, refunds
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
        beginning.Wait();
        lock (gate)
        {
            ends = true;
            if (process is not { HasExited: false }) return;
            process.StandardInput.Close();
            if (!process.WaitForExit(3000)) process.Kill();
        }
    }
}
