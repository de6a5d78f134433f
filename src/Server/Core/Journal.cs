using System;
using System.IO;
using System.Text;

namespace Server;

/// <summary>The server's log, and what clients report, or what players write: a file of limited size, and the one before it.</summary>
sealed class Journal : IDisposable
{
    const int Largest = 1 << 20, LongestLine = 4000;

    readonly object gate = new();
    readonly string path;
    StreamWriter file;

    public Journal(string folder, string name = "log.txt")
    {
        path = Path.Combine(folder, name);
        file = new StreamWriter(path, true, new UTF8Encoding(false)) { AutoFlush = true };
    }

    public void Write(string text)
    {
        var line = new StringBuilder(DateTime.UtcNow.ToString("yyyy-MM-dd HH:mm:ss "));
        foreach (char c in text.AsSpan(0, Math.Min(text.Length, LongestLine))) line.Append(char.IsControl(c) ? ' ' : c);
        lock (gate) Put(line);
    }

    // a full disk must not end who complains of it
    void Put(StringBuilder line)
    {
        try
        {
            if (file.BaseStream.Length > Largest)
            {
                file.Dispose();
                File.Move(path, path + ".old", true);
                file = new StreamWriter(path, false, new UTF8Encoding(false)) { AutoFlush = true };
            }
            file.WriteLine(line);
        }
        catch (Exception e) when (e is IOException or ObjectDisposedException) { }
    }

    public void Dispose()
    {
        lock (gate)
            try { file.Dispose(); }
            catch (IOException) { }
    }
}
