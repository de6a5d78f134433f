using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.RegularExpressions;

namespace Utility;

/// <summary>Whole files as text. Texts are written as UTF-8 without a mark unless an encoding is given.</summary>
public static class FileIO
{
    static readonly UTF8Encoding plain = new(false);

    public static Encoding GetDefaultEncoding(bool encoderShouldEmitUTF8Identifier) => new UTF8Encoding(encoderShouldEmitUTF8Identifier);

    public static string? ReadFile(string path) =>
        Found(path) ? File.ReadAllText(path, FileEncoder.GetEncoding(path)) : null;

    /// <summary>The lines; filtered, without empty ones and those that hold a "#".</summary>
    public static List<string> ReadFileByLine(string path, bool isFilter)
    {
        var lines = new List<string>();
        if (!Found(path)) return lines;
        lines.AddRange(File.ReadAllLines(path, FileEncoder.GetEncoding(path)));
        if (isFilter) lines.RemoveAll(line => line.Length == 0 || line.Contains('#'));
        else lines.Add("");
        return lines;
    }

    public static void WriteFile(string str, string path, Encoding? encoding = null)
    {
        CreateFile(path);
        File.WriteAllText(path, str, encoding ?? plain);
    }

    public static void WriteFileWithoutBom(string str, string path) => WriteFile(str, path);
    public static void WriteFileByListWithoutBom(List<string> strList, string path) => WriteFileByList(strList, path);
    public static void WriteFileByStringList(List<string> strList, string path) => NewWriteFileByList(strList, path);

    public static void WriteFileByList(List<string> strList, string path, Encoding? encoding = null) =>
        WriteFile(string.Join('\n', strList), path, encoding);

    public static void NewWriteFileByList(List<string> strList, string path, Encoding? encoding = null) =>
        WriteFile(string.Join("\r\n", strList), path, encoding);

    public static void WriteFileByAppend(string str, string path, Encoding? encoding = null) => Append("\n" + str, path, encoding);

    /// <summary>A file that it has to make begins with a single line feed.</summary>
    public static void NewWriteFileByAppend(string str, string path, Encoding? encoding = null) =>
        Append((File.Exists(path) ? "\r\n" : "\n") + str, path, encoding);

    static void Append(string text, string path, Encoding? encoding)
    {
        CreateFile(path);
        File.AppendAllText(path, text, encoding ?? plain);
    }

    public static void CreateFile(string path)
    {
        if (Path.GetDirectoryName(path) is { Length: > 0 } folder) CreateFolder(folder);
        if (File.Exists(path)) return;
        File.Create(path).Dispose();
        Debug.Log("Create new file: " + path);
    }

    public static void CreateFolder(string path)
    {
        if (Directory.Exists(path)) return;
        Directory.CreateDirectory(path);
        Debug.Log("Create new folder: " + path);
    }

    public static void DeleFile(string path)
    {
        if (!File.Exists(path)) return;
        File.Delete(path);
        Debug.Log("Delete file: " + path);
    }

    /// <summary>Empties a folder.</summary>
    public static void DelectDir(string srcPath)
    {
        foreach (var file in Directory.GetFiles(srcPath)) File.Delete(file);
        foreach (var folder in Directory.GetDirectories(srcPath)) Directory.Delete(folder, true);
    }

    public static void DeleFolder(string path, bool recursive)
    {
        if (!Directory.Exists(path)) return;
        Debug.Log("Delete folder1: " + path);
        try { Directory.Delete(path, recursive); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Debug.LogWarning(e.Message); }
    }

    /// <summary>A folder with all it holds, as far as it can be deleted.</summary>
    public static void DeleteDir(string file)
    {
        try
        {
            File.SetAttributes(file, FileAttributes.Normal);
            DelectDir(file);
            Directory.Delete(file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { }
    }

    public static bool FileExists(string path) => File.Exists(path);
    public static bool DirectoryExists(string path) => Directory.Exists(path);

    public static bool Copy(string sourceFileName, string destFileName, bool overwrite)
    {
        Debug.Log($"Copy:{sourceFileName} to:{destFileName}");
        if (!File.Exists(sourceFileName))
        {
            Debug.LogWarning("File not exists:" + sourceFileName);
            return false;
        }
        try
        {
            if (Path.GetDirectoryName(destFileName) is { Length: > 0 } folder) Directory.CreateDirectory(folder);
            File.Copy(sourceFileName, destFileName, overwrite);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Debug.LogWarning(e.Message);
            return false;
        }
    }

    public static void CopyDirectory(string sourceDirectory, string destDirectory)
    {
        if (!Directory.Exists(sourceDirectory))
        {
            Debug.Log(sourceDirectory + " is missing!");
            return;
        }
        foreach (var file in Directory.GetFiles(sourceDirectory)) Copy(file, Path.Combine(destDirectory, Path.GetFileName(file)), true);
        foreach (var folder in Directory.GetDirectories(sourceDirectory)) CopyDirectory(folder, Path.Combine(destDirectory, Path.GetFileName(folder)));
    }

    static bool Found(string path)
    {
        if (File.Exists(path)) return true;
        Debug.LogWarning("not find file: " + path);
        return false;
    }
}

/// <summary>Tells a text file's encoding by its mark.</summary>
public static class FileEncoder
{
    public static bool CheckBytes(byte[] bytes, int count, params int[] values) => OrvexExpand.CheckBytes(bytes, count, values);

    /// <summary>Whether a whole file reads as UTF-8.</summary>
    public static bool IsUTF8Byte(Stream fileStream)
    {
        fileStream.Position = 0;
        var bytes = new byte[fileStream.Length];
        fileStream.ReadExactly(bytes);
        return OrvexExpand.IsUTF8WithoutBom(bytes);
    }

    /// <summary>Null for a text without a mark.</summary>
    internal static Encoding? Marked(ReadOnlySpan<byte> text) => text switch
    {
        [0xFF, 0xFE, 0, 0, ..] => Encoding.UTF32,
        [0, 0, 0xFE, 0xFF, ..] => new UTF32Encoding(true, true),
        [0xFE, 0xFF, ..] => Encoding.BigEndianUnicode,
        [0xFF, 0xFE, ..] => Encoding.Unicode,
        [0xEF, 0xBB, 0xBF, ..] => Encoding.UTF8,
        _ => null,
    };

    public static Encoding GetEncoding(string fileName, Encoding? defaultEncoding = null)
    {
        Span<byte> head = stackalloc byte[4];
        using var file = File.OpenRead(fileName);
        int count = file.ReadAtLeast(head, 4, false);
        return Marked(head[..count]) ?? (defaultEncoding == null || count > 1 && IsUTF8Byte(file) ? new UTF8Encoding(false) : defaultEncoding);
    }
}

// The same for texts in memory.
public static partial class OrvexExpand
{
    public static bool CheckBytes(byte[] bytes, int count, params int[] values) => bytes.Take(count).Select(b => (int)b).SequenceEqual(values.Take(count));

    public static Encoding GetEncoding(byte[] bs, Encoding defEnc) => FileEncoder.Marked(bs) ?? (IsUTF8WithoutBom(bs) ? new UTF8Encoding(false) : defEnc);

    /// <summary>Whether each leading byte has as many others behind it as it says.</summary>
    public static bool IsUTF8WithoutBom(byte[] bs)
    {
        int open = 0;
        foreach (byte b in bs)
        {
            int ones = BitOperations.LeadingZeroCount(~((uint)b << 24));
            if (open > 0 ? ones != 1 : ones is 1 or > 6) return false;
            open = open > 0 ? open - 1 : Math.Max(0, ones - 1);
        }
        return open == 0;
    }
}

/// <summary>Objects as JSON files.</summary>
public static class JsonIO
{
    static readonly System.Text.Json.JsonSerializerOptions options = new() { IncludeFields = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>Writes pure ASCII: everything else is escaped.</summary>
    public static void SaveJson(object? obj, string path)
    {
        if (obj == null) { Debug.LogWarning("Json obj is null!"); return; }
        var text = System.Text.Json.JsonSerializer.Serialize(obj, options);
        FileIO.WriteFile(Regex.Replace(text, "[^\0-~]", c => $"\\u{(int)c.Value[0]:X4}"), path);
    }

    /// <summary>The file as a tree; nothing when there is none.</summary>
    public static System.Text.Json.Nodes.JsonNode? ReadJson(string path) =>
        FileIO.ReadFile(path) is { Length: > 0 } text ? System.Text.Json.Nodes.JsonNode.Parse(text) : null;

    public static T? ReadJson<T>(string path) => ToObject<T>(FileIO.ReadFile(path));

    public static T? ToObject<T>(string? jsonStr) =>
        string.IsNullOrEmpty(jsonStr) || jsonStr == "{}" ? default : System.Text.Json.JsonSerializer.Deserialize<T>(jsonStr, options);
}
