using System;
using System.Globalization;
using System.IO;
using System.Runtime.InteropServices;
using System.Reflection;
using Engine;

/// <summary>The game's program: without words it plays, with them it draws what designers want to see.</summary>
static class Program
{
    /// <summary>Where a published game has its content.</summary>
    static readonly string Packaged = Path.GetFullPath("../content", AppContext.BaseDirectory);

    const int FileTooLarge = 25;

    /// <summary>What there is besides playing.</summary>
    internal static string Help => File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "help.txt")).TrimEnd();

    static int Main(string[] args)
    {
        CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        string content = Environment.GetEnvironmentVariable("VODRA_CONTENT") ?? (Directory.Exists(Packaged) ? Packaged : Find("build/content"));
        if (args is ["--version"])
        {
            Console.WriteLine("Vodra " + File.ReadAllText(Path.Combine(content, AssetsPath.PlatformPath, AssetsPath.APP_VERSION)).Trim());
            return 0;
        }
        if (args is not ([] or ["--script", _] or ["scenes", _, ..] or ["picture" or "pictures" or "frames" or "bench", ..]))
        {
            Console.WriteLine(Help);
            return args is ["--help" or "-h" or "help"] ? 0 : 2;
        }
        if (Display.IsMissing) return Display.Borrow(args);
        // a file that may not grow any more is told like a full disk, and ends nothing
        using var limit = OperatingSystem.IsLinux() ? PosixSignalRegistration.Create((PosixSignal)FileTooLarge, signal => signal.Cancel = true) : null;
        if (args is ["scenes", var sheet, ..]) return Scenes.Draw(Find("content/scenes"), sheet, args[2..]);
        return args is ["picture" or "pictures" or "frames" or "bench", ..] ? Studio.Run(args, content) : Play(args, content);
    }

    static int Play(string[] args, string content)
    {
        if (!Directory.Exists(content))
        {
            Console.Error.WriteLine($"The game's content is missing: {content}. ./play builds it.");
            return 1;
        }
        string data = Environment.GetEnvironmentVariable("VODRA_DATA") ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "vodra");
        using var server = LocalServer.IsElsewhere(content, data) ? null : LocalServer.StartBeside(content, data);
        Log.Written += (kind, text, trace) =>
        {
            if (kind != LogKind.Log) Console.Error.WriteLine($"{kind}: {text}");
            if (kind == LogKind.Exception) Console.Error.WriteLine(trace);
        };
        var window = new Window(Screen.Width, Screen.Height, "Vodra");
        Window.SetIcon(Path.Combine(content, "icon.png"));
        var (width, height) = Window.Fitting();
        if (height != Screen.Height) window.Resize(width, height);

        if (args is ["--script", var file]) new Script(window, file);
        var game = typeof(GameLogic).Assembly;
        Host.Start(game, content, data, window);
        if (Preferences.Get(Window.FullScreen, false)) window.Full = true;
        if (game.GetType("Com.Main.AppStartUp")?.GetMethod("StartUp", BindingFlags.Public | BindingFlags.Static) is { } entry) entry.Invoke(null, null);
        else Studio.ShowRoom("court");
        Host.Run();
        window.Close();
        return 0;
    }

    /// <summary>A file or folder of the project, from wherever the program is started.</summary>
    internal static string Find(string path)
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
            if (Path.Exists(Path.Combine(folder.FullName, path))) return Path.Combine(folder.FullName, path);
        return Path.GetFullPath(path);
    }
}
