using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Threading;

/// <summary>The game's server, run as a child: it prints its ports as "name=port", then "ready", and ends when its input closes.</summary>
sealed class LocalServer : IDisposable
{
    readonly Process process;

    public IReadOnlyDictionary<string, int> Ports { get; }

    LocalServer(Process process)
    {
        this.process = process;
        var ports = new Dictionary<string, int>();
        while (process.StandardOutput.ReadLine() is { } line && line != "ready")
            if (line.Split('=') is [var name, var port] && int.TryParse(port, out int number)) ports[name] = number;
        Ports = ports;
        // what it still says must not fill the pipe
        new Thread(() => { while (process.StandardOutput.ReadLine() != null) { } }) { IsBackground = true }.Start();
    }

    /// <summary>Null when the server is not there.</summary>
    public static LocalServer? Start(string content, string data)
    {
        string file = Path.Combine(AppContext.BaseDirectory, "Server.dll");
        if (!File.Exists(file)) file = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../../Server/bin/Debug/net10.0/Server.dll"));
        if (!File.Exists(file)) return null;
        var info = new ProcessStartInfo("dotnet", [file, content, Path.Combine(data, "server")]) { RedirectStandardInput = true, RedirectStandardOutput = true, UseShellExecute = false };
        return Process.Start(info) is { } process ? new(process) : null;
    }

    public void Dispose()
    {
        process.StandardInput.Close();
        if (!process.WaitForExit(3000)) process.Kill();
        process.Dispose();
    }
}
