using System;
using System.Diagnostics;
using System.IO;
using System.Runtime.CompilerServices;

/// <summary>Where the project is, and what this process has for itself: that goes with it.</summary>
public static class Project
{
    static readonly string root = Find();

    /// <summary>What designers edit.</summary>
    public static string Source => Path.Combine(root, "content");
    /// <summary>What the game reads: the same, compiled. It stays as it was at the start, whatever ./play compiles meanwhile.</summary>
    public static string Content { get; } = Keep();

    static string Find()
    {
        string folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Vodra.slnx"))) folder = Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException("the tests run outside the project");
        return folder;
    }

    /// <summary>Links to all files: the compiler puts new ones in their place, and never writes into them.</summary>
    static string Keep()
    {
        string built = Path.Combine(root, "build/content"), all = Path.Combine(root, "build/tests"), own = Path.Combine(all, $"{Environment.ProcessId}");
        if (!File.Exists(built + ".built")) return built;
        Directory.CreateDirectory(own);
        foreach (string other in Directory.GetDirectories(all)) if (!IsRunning(int.Parse(Path.GetFileName(other)))) Remove(other);      // it was killed
        using (var links = Process.Start("cp", ["-al", built, own])) links.WaitForExit();
        File.Copy(built + ".built", Path.Combine(own, "content.built"), overwrite: true);
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Remove(own);
        return Path.Combine(own, "content");
    }

    static bool IsRunning(int process)
    {
        try { return !Process.GetProcessById(process).HasExited; }
        catch (ArgumentException) { return false; }
    }

    /// <summary>Temporary files lie in a folder of their own, those of servers and games that are started from here too.</summary>
    [ModuleInitializer]
    internal static void OwnTemporaryFiles()
    {
        string own = Directory.CreateTempSubdirectory("vodra-tests").FullName;
        Environment.SetEnvironmentVariable("TMPDIR", own);
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Remove(own);
    }

    static void Remove(string folder)
    {
        try { Directory.Delete(folder, true); }
        catch (IOException) { }     // somebody else does, or still writes there
    }
}
