using System;
using System.Diagnostics;
using System.IO;
using System.Reflection;

/// <summary>The window library cannot start without a display; then the program starts once more on one that nobody sees.</summary>
static class Display
{
    public static bool IsMissing => OperatingSystem.IsLinux()
        && string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY")) && string.IsNullOrEmpty(Environment.GetEnvironmentVariable("WAYLAND_DISPLAY"));

    /// <summary>What starts this program once more.</summary>
    public static readonly string[] Self = Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet" ? ["dotnet", Assembly.GetEntryAssembly()!.Location] : [Environment.ProcessPath!];

    public static int Borrow(string[] args)
    {
        try
        {
            using var process = Process.Start("xvfb-run", ["-a", "-s", "-screen 0 2560x1440x24", .. Self, .. args]);
            process.WaitForExit();
            return process.ExitCode;
        }
        catch (System.ComponentModel.Win32Exception)
        {
            Console.Error.WriteLine("There is no display. Start the game from a desktop; where nobody looks, it runs with the package xvfb.");
            return 1;
        }
    }
}
