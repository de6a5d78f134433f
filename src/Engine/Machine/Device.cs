/*
 * Tells what is known of the computer, from the runtime, environment variables, system files or a
 * helper process. The model is read once, when the class is initialised, and the frequency at its
 * first use; language and free space are asked for anew at each call. The id hangs on
 * Application.DataFolder, so one read before that folder is set is replaced afterwards.
 */
using System;
using System.ComponentModel;
using System.Diagnostics;
using System.Globalization;
using System.IO;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The machine the game runs on.</summary>
public static class Device
{
    static string id = "", folder = "";
    /// <summary>
    /// -1 means not read yet; 0 is a valid answer and is kept, so the file is not searched again.
    /// </summary>
    static int frequency = -1;

    /// <summary>Drawn once for each data folder, then kept in it.</summary>
    public static string Id
    {
        get
        {
            // The id counts for the folder it was made for; another DataFolder leads to another
            // read or draw.
            if (id != "" && folder == Application.DataFolder) return id;
            folder = Application.DataFolder;
            string file = Path.Combine(folder, "device");
            // Drawn before the disk is touched, so a file that can't be read or written still
            // leaves an id that holds in memory for this folder.
            id = Guid.NewGuid().ToString("N");
            if (folder == "") return id;
            try
            {
                // Text that is no Guid counts as absent and is overwritten below.
                if (File.Exists(file) && Guid.TryParse(File.ReadAllText(file), out var kept)) return id = kept.ToString("N");
                File.WriteAllText(file, id);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Log.Write(e); }
            return id;
        }
    }

    public static string Name => Environment.MachineName;
    public static string Model { get; } = ReadModel();
    public static string System => RuntimeInformation.OSDescription;
    /// <summary>The window tells it.</summary>
    public static string Graphics { get; set; } = "";
    public static int Processors => Environment.ProcessorCount;
    /// <summary>In MHz; 0 where the system does not tell.</summary>
    public static int Frequency => frequency >= 0 ? frequency : frequency = ReadFrequency();
    /// <summary>In MB.</summary>
    public static int Memory => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);
    /// <summary>Bytes that still fit onto the disk of a folder.</summary>
    public static long FreeSpace(string folder) => new DriveInfo(Path.GetFullPath(folder)).AvailableFreeSpace;
    /// <summary>Pixels per inch.</summary>
    public static int Density => 96;

    /// <summary>The system's language as its code, "en"; empty where the system names none.</summary>
    public static string Language
    {
        get
        {
            // The first variable that isn't empty decides, even if it yields "": "de_DE.UTF-8"
            // gives "de", "C.UTF-8" gives "".
            foreach (string name in (ReadOnlySpan<string>)["LC_ALL", "LC_MESSAGES", "LANG"])
                if (Environment.GetEnvironmentVariable(name) is { Length: > 0 } set)
                    return set.Split('_', '.', '@')[0] is var code and not ("C" or "POSIX") ? code : "";
            // The low ten bits are the language without its region: 0x0409 gives 9, "en".
            if (OperatingSystem.IsWindows()) return (GetUserDefaultUILanguage() & 0x3FF) switch { 4 => "zh", 9 => "en", _ => "" };       // this program has no cultures of its own
            return OperatingSystem.IsMacOS() ? ReadMacLanguage() : "";
        }
    }

    [DllImport("kernel32")] static extern ushort GetUserDefaultUILanguage();

    static string ReadMacLanguage()
    {
        try
        {
            using var asked = Process.Start(new ProcessStartInfo("defaults", ["read", "-g", "AppleLocale"]) { RedirectStandardOutput = true })!;
            // "en_US" and a line break become "en".
            return asked.StandardOutput.ReadToEnd().Split('_')[0].Trim();
        }
        catch (Win32Exception) { return ""; }
    }

    static string ReadModel()
    {
        const string info = "/sys/class/dmi/id/product_name";
        string processor = RuntimeInformation.OSArchitecture.ToString();
        // Runs in a static initializer, where an escaping exception would make the whole class
        // unusable.
        try { return File.Exists(info) ? $"{File.ReadAllText(info).Trim()} {processor}" : processor; }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return processor; }
    }

    static int ReadFrequency()
    {
        const string info = "/proc/cpuinfo";
        if (!File.Exists(info)) return 0;
        // The first line that parses answers for all processors; "cpu MHz : 2400.7" gives 2400.
        foreach (string line in File.ReadLines(info))
            if (line.StartsWith("cpu MHz") && float.TryParse(line[(line.IndexOf(':') + 1)..], CultureInfo.InvariantCulture, out float mhz)) return (int)mhz;
        return 0;
    }
}
