using System;
using System.IO;

namespace Engine;

/// <summary>The running program.</summary>
public static class Application
{
    /// <summary>The packaged content, read only.</summary>
    public static string ContentFolder { get; private set; } = "";
    /// <summary>This player's files.</summary>
    public static string DataFolder { get; private set; } = "";
    public static string Version => (Host.Game ?? typeof(Application).Assembly).GetName().Version?.ToString(3) ?? "1.0.0";
    /// <summary>The server usually runs on this machine, so it can always be tried.</summary>
    public static Reachability Network { get; internal set; } = Reachability.Local;

    internal static bool Quitting { get; private set; }

    /// <summary>Shows a web page or starts a mail. Anything else an address could start is refused.</summary>
    public static void OpenUrl(string address)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https" or "mailto") Host.Window?.OpenUrl(uri.AbsoluteUri);
        else Log.Write(LogKind.Warning, $"not a web page: {address}");
    }

    /// <summary>Ends the program after this frame.</summary>
    public static void Quit() => Quitting = true;

    internal static void Open(string content, string data)
    {
        (ContentFolder, DataFolder) = (Path.GetFullPath(content), Path.GetFullPath(data));
        Preferences.Load();
    }

    const int DiskFull = 28;
    static readonly object gate = new();
    static (string Folder, FileStream Lock)? mine;

    /// <summary>Makes a player's folder this program's own until it ends: two would each undo what the other stores. Answers what is in the way, "used", "full" or "rights" and the folder, or nothing.</summary>
    public static string Take(string folder)
    {
        folder = Path.GetFullPath(folder);
        string file = Path.Combine(folder, "lock");
        lock (gate)
        {
            if (mine?.Folder == folder) return "";
            try
            {
                try { Own(folder); }
                catch (UnauthorizedAccessException) { }     // whose it is may let others write
                var taken = new FileStream(file, FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
                mine?.Lock.Dispose();
                mine = (folder, taken);
                return "";
            }
            catch (IOException e) when (e.HResult == DiskFull) { return "full " + folder; }
            catch (IOException) when (File.Exists(file)) { return "used " + folder; }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return "rights " + folder; }
        }
    }

    /// <summary>Makes a folder that only its owner may look into. One in which everybody writes stays as it is.</summary>
    public static void Own(string folder)
    {
        Directory.CreateDirectory(folder);
        if (OperatingSystem.IsWindows() || (File.GetUnixFileMode(folder) & UnixFileMode.OtherWrite) != 0) return;
        File.SetUnixFileMode(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
    }

    internal static void Reset() => (ContentFolder, DataFolder, Quitting, Network) = ("", "", false, Reachability.Local);
}

public enum Reachability { None, Mobile, Local }
