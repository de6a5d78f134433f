using System;
using System.Diagnostics;
using System.IO;
using System.Runtime.CompilerServices;

/// <summary>Where the project is, and a folder in it that goes with this process.</summary>
public static class Project
{
    static readonly string root = Find(), all = Path.Combine(root, "build/tests"), own = Path.Combine(all, $"{Environment.ProcessId}");
    static readonly Lazy<string> content = new(Keep);

    /// <summary>What designers edit.</summary>
    public static string Source => Path.Combine(root, "content");
    /// <summary>What the game reads: the same, compiled. It stays as it was at first, whatever ./play compiles meanwhile.</summary>
    public static string Content => content.Value;

    static string Find()
    {
        string folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Vodra.slnx"))) folder = Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException("the tests run outside the project");
        return folder;
    }

    /// <summary>Links to all files: the compiler puts new ones in their place, and never writes into them.</summary>
    static string Keep()
    {
        string built = Path.Combine(root, "build/content"), kept = Path.Combine(own, "content");
        if (!File.Exists(built + ".built")) return built;
        using (var links = Process.Start("cp", ["-al", built, kept])) links.WaitForExit();
        File.Copy(built + ".built", kept + ".built");
        return kept;
    }

    /// <summary>Temporary files lie there too, also those of the servers and games that are started from here.</summary>
    [ModuleInitializer]
    internal static void Settle()
    {
        // what was killed has left its own behind
        if (Directory.Exists(all)) foreach (string old in Directory.GetDirectories(all)) if (old == own || !IsRunning(int.Parse(Path.GetFileName(old)))) Remove(old);
        string temporary = Path.Combine(own, "tmp");
        Directory.CreateDirectory(temporary);
        Environment.SetEnvironmentVariable("TMPDIR", temporary);
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Remove(own);
    }

    static bool IsRunning(int process)
    {
        try { return !Process.GetProcessById(process).HasExited; }
        catch (ArgumentException) { return false; }
    }

    static void Remove(string folder)
    {
        try { Directory.Delete(folder, true); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { }      // somebody else does, still writes there, or owns it
    }
}
