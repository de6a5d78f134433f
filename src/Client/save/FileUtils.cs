using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;
using System.Threading;
using System.Threading.Tasks;

/// <summary>The save's files: records as JSON, enciphered. The text is made by the caller, the disk is another thread's.</summary>
public static class FileUtils
{
    public const string File_LocalSave = "localsave.txt";

    static readonly JsonSerializerOptions json = new()
    {
        IncludeFields = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { Shape } },
    };

    static readonly Dictionary<string, string> waiting = new();
    /// <summary>Files that are there but could not be read: they are put aside before something new takes their place.</summary>
    static readonly HashSet<string> unread = new();
    static Task writing = Task.CompletedTask;
    static bool isWriting;
    static volatile bool failed;

    /// <summary>What was stored under another key cannot be read.</summary>
    public static string EncryptKey { get; set; } = "wq8mzbxnhc2vdptfsu6oyarelikg3ws";

    /// <summary>The save folder, nothing while the game has no data folder.</summary>
    public static string LocalPath => Application.DataFolder == "" ? "" : Path.Combine(Application.DataFolder, "Save");
    public static string GetFullPath(string name) => Path.Combine(LocalPath, name);

    /// <summary>A stored record; a new one when there is no file, nothing when the file cannot be read.</summary>
    public static T? GetXml<T>(string name) where T : class, new() => LocalPath == "" ? new T() : ReadXmlFile<T>(GetFullPath(name));

    public static T? ReadXmlFile<T>(string path) where T : class, new()
    {
        if (!File.Exists(path)) return new T();
        try
        {
            if (DeserializeObject<T>(Decrypt(ReadPatiently(path))) is { } record) return record;
        }
        catch (Exception e) when (e is JsonException or NotSupportedException or InvalidOperationException) { Debug.LogWarning($"{path} cannot be read: {e.Message}"); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Debug.LogWarning($"{path} cannot be read: {e.Message}");
            lock (waiting) unread.Add(path);
            return null;
        }
        KeepBeside(path);
        return null;
    }

    /// <summary>Another program may hold it for a moment.</summary>
    static string ReadPatiently(string path)
    {
        for (int tries = 10; ; tries--)
        {
            try { return File.ReadAllText(path); }
            catch (IOException) when (tries > 0) { Thread.Sleep(100); }
        }
    }

    /// <summary>The next write would end what may still be rescued.</summary>
    static void KeepBeside(string path)
    {
        try { File.Move(path, path + ".bad", true); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Debug.LogWarning(e.Message); }
    }

    /// <summary>Writes a record as it is now. Of several that wait for a slow disk the last one counts.</summary>
    public static void WriteXmlThread<T>(string name, T data)
    {
        if (LocalPath == "") return;
        string text = SerializeObject(data);
        lock (waiting)
        {
            waiting[GetFullPath(name)] = text;
            if (isWriting) return;
            isWriting = true;
            writing = Task.Run(WriteWaiting);
        }
    }

    static void WriteWaiting()
    {
        while (true)
        {
            KeyValuePair<string, string> next;
            lock (waiting)
            {
                if (waiting.Count == 0)
                {
                    isWriting = false;
                    return;
                }
                next = waiting.First();
                waiting.Remove(next.Key);
            }
            Put(next.Key, next.Value);
        }
    }

    static void Put(string path, string text)
    {
        try
        {
            bool isUnread;
            lock (waiting) isUnread = unread.Remove(path);
            if (isUnread) KeepBeside(path);
            CreateWriteXML(path, text);
        }
        catch (Exception e)
        {
            failed = true;
            Debug.LogError($"{path} cannot be written: {e.Message}");
        }
    }

    /// <summary>Replaces a file as a whole: whenever the game dies, the old or the new one is there.</summary>
    public static void CreateWriteXML(string path, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using (var file = File.Create(path + ".new"))
        {
            file.Write(Encoding.UTF8.GetBytes(NetEncrypt.Encrypt_UTF8(text, EncryptKey)));
            file.Flush(flushToDisk: true);
        }
        File.Move(path + ".new", path, true);
    }

    /// <summary>Whether a write has failed since the last call.</summary>
    public static bool TakeFailure()
    {
        if (!failed) return false;
        failed = false;
        return true;
    }

    /// <summary>Waits until everything is on disk.</summary>
    public static void Finish() => writing.Wait();

    public static string SerializeObject<T>(T record) => JsonSerializer.Serialize(record, json);
    public static T? DeserializeObject<T>(string text) => JsonSerializer.Deserialize<T>(text, json);

    /// <summary>A text that is not enciphered is taken as it stands.</summary>
    static string Decrypt(string text)
    {
        try { return NetEncrypt.DesDecrypt(text, EncryptKey); }
        catch (Exception e) when (e is FormatException or System.Security.Cryptography.CryptographicException) { return text; }
    }

    // Fields in their order, then the properties that ask for it. What a file leaves out or has as null stays as it was made.
    static void Shape(JsonTypeInfo type)
    {
        if (type.Kind != JsonTypeInfoKind.Object) return;
        var members = type.Properties.Where(p => p.AttributeProvider is FieldInfo || p.AttributeProvider?.IsDefined(typeof(JsonIncludeAttribute), true) == true)
            .OrderBy(p => p.AttributeProvider is PropertyInfo).ToList();
        type.Properties.Clear();
        foreach (var member in members)
        {
            type.Properties.Add(member);
            if (member.Set is { } set) member.Set = (record, value) => { if (value != null) set(record, value); };
        }
    }
}
