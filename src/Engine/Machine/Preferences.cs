using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using System.Threading.Tasks;

namespace Engine;

/// <summary>Small values that outlive the run: on disk within a second, and on quit.</summary>
public static class Preferences
{
    static readonly Dictionary<string, object> values = new();
    static Task<bool> writing = Task.FromResult(true);      // whether the disk took it
    static int changed = -1;        // the frame of the first change that is not on disk

    const string End = "#";     // begins the last line, which tells whether the others are what was written

    static string FilePath => Path.Combine(Application.DataFolder, "preferences.txt");
    /// <summary>The same again: the account of a player without a name hangs on it.</summary>
    static string CopyPath => Path.Combine(Application.DataFolder, "preferences.copy.txt");

    /// <summary>Why nothing may be written, as Application.Take tells it: what is there is another window's, or could not be read. Loading anew asks again.</summary>
    public static string Problem { get; private set; } = "";

    public static bool Has(string key) => values.ContainsKey(key);

    /// <summary>A string, int, float or bool; what was set as another type counts as missing.</summary>
    public static T Get<T>(string key, T missing) => values.TryGetValue(key, out object? value) && value is T t ? t : missing;

    public static void Set<T>(string key, T value)
    {
        if (value is not (string or int or float or bool)) throw new ArgumentException($"preferences cannot hold a {typeof(T).Name}");
        if (values.TryGetValue(key, out object? old) && old is T same && EqualityComparer<T>.Default.Equals(same, value)) return;
        values[key] = value;
        if (changed < 0) changed = Time.Frame;
    }

    public static void Delete(string key)
    {
        if (values.Remove(key) && changed < 0) changed = Time.Frame;
    }

    /// <summary>Reads what is on disk, in place of what was read before.</summary>
    public static void Load()
    {
        values.Clear();
        string taken = Application.Take(Application.DataFolder);
        (changed, writing, Problem) = (-1, Task.FromResult(true), taken);
        if (Load(FilePath) || !File.Exists(CopyPath)) return;
        Log.Write(LogKind.Warning, "preferences.txt is damaged, its copy takes its place");
        var rest = values.ToArray();
        values.Clear();
        // of two damaged ones what can be read of either
        if (Load(CopyPath)) Problem = taken;
        else foreach (var (key, value) in rest) values.TryAdd(key, value);
        changed = Time.Frame;
    }

    /// <summary>Reads what can be read; true when that is all.</summary>
    static bool Load(string path)
    {
        string[] lines;
        try { lines = File.ReadAllLines(path); }
        catch (Exception e) when (e is FileNotFoundException or DirectoryNotFoundException) { return false; }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Write(e);
            if (Problem == "") Problem = "rights " + path;
            return false;
        }
        bool isWhole = lines is [.. var text, var last] && (last == End || last == End + Sum(string.Concat(text.Select(line => line + "\n"))));     // older files have no sum
        foreach (string line in lines)
        {
            if (line.StartsWith(End, StringComparison.Ordinal)) continue;
            string[] parts = line.Split('\t');
            if (parts.Length == 3 && Read(parts[0], Open(parts[2])) is { } value) values[Open(parts[1])] = value;
            else
            {
                isWhole = false;
                Log.Write(LogKind.Warning, $"a preference cannot be read: {line}");
            }
        }
        return isWhole;
    }

    static string Sum(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)))[..16];

    static object? Read(string kind, string text) => kind switch
    {
        "string" => text,
        "int" when int.TryParse(text, CultureInfo.InvariantCulture, out int i) => i,
        "float" when float.TryParse(text, CultureInfo.InvariantCulture, out float f) => f,
        "bool" => text == "True",
        _ => null,
    };

    internal static void Step()
    {
        if (changed < 0 || Time.Frame - changed < 30 || !writing.IsCompleted) return;
        changed = -1;
        writing = PutLater(Write());
    }

    static Task<bool> PutLater(string text) => Task.Run(() => Put(text));

    /// <summary>At once, for the end of a run and for what must not be lost. False: the disk does not take it.</summary>
    public static bool Save()
    {
        bool isKept = writing.Result && changed < 0 || Application.DataFolder == "" || Put(Write());
        (changed, writing) = (-1, Task.FromResult(isKept));
        return isKept;
    }

    static string Write()
    {
        var text = new StringBuilder();
        foreach (var (key, value) in values)
        {
            string kind = value switch { int => "int", float => "float", bool => "bool", _ => "string" };
            text.Append(kind).Append('\t').Append(Close(key)).Append('\t').Append(Close(Convert.ToString(value, CultureInfo.InvariantCulture)!)).Append('\n');
        }
        string lines = text.ToString();
        return $"{lines}{End}{Sum(lines)}\n";
    }

    static bool Put(string text) => Problem == "" && Put(FilePath, text) & Put(CopyPath, text);

    /// <summary>A crash in the middle leaves the old file.</summary>
    static bool Put(string path, string text)
    {
        try
        {
            using (var file = File.Create(path + ".new"))
            {
                file.Write(Encoding.UTF8.GetBytes(text));
                file.Flush(flushToDisk: true);
            }
            File.Move(path + ".new", path, overwrite: true);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Write(e);
            return false;
        }
    }

    static string Close(string text) => text.Replace("\\", "\\\\").Replace("\t", "\\t").Replace("\n", "\\n").Replace("\r", "\\r");

    static string Open(string text)
    {
        if (!text.Contains('\\')) return text;
        var open = new StringBuilder();
        for (int i = 0; i < text.Length; i++)
            open.Append(text[i] != '\\' || i + 1 == text.Length ? text[i] : text[++i] switch { 't' => '\t', 'n' => '\n', 'r' => '\r', var c => c });
        return open.ToString();
    }
}
