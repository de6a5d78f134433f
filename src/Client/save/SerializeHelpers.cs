using System;
using System.Collections.Generic;
using System.IO;
using System.Text;
using System.Text.Json;
using System.Xml.Serialization;

namespace GameFormatters
{
    /// <summary>Objects as files and as Base64 texts. A reader says what it expects, so that a file never chooses what is made of it.</summary>
    public static class SDerializeToolkit
    {
        static readonly JsonSerializerOptions fields = new() { IncludeFields = true };

        static T Need<T>(T? what, bool isThere, string message) where T : class => isThere && what != null ? what : throw new ArgumentException(message);

        internal static byte[] Bytes(object obj) => JsonSerializer.SerializeToUtf8Bytes(obj, obj.GetType(), fields);
        internal static T? Read<T>(byte[] bytes) => JsonSerializer.Deserialize<T>(bytes, fields);

        public static void SerializeToFile(string fileName, object? obj) => File.WriteAllBytes(fileName, Bytes(Need(obj, fileName != "", "SerializeToFile error : " + fileName)));
        public static T? DeserializeToObject<T>(string fileName) => Read<T>(File.ReadAllBytes(Need(fileName, File.Exists(fileName), "SerializeToFile error : " + fileName)));
        public static void SerializeToStringFile(string fileName, object? obj) => File.WriteAllText(Need(fileName, fileName != "", "SerializeToFile error : " + fileName), SerializeToString(obj));
        public static string SerializeToString(object? obj) => BytesToString(Bytes(Need(obj, true, "SerializeToString error !")));
        public static T? DeserializeStringToObject<T>(string text) => Read<T>(StringToBytes(text));
        public static string BytesToString(byte[]? bytes) => Convert.ToBase64String(Need(bytes, true, "SerializeToString error !"));
        public static byte[] StringToBytes(string text) => Convert.FromBase64String(Need(text, !string.IsNullOrEmpty(text), "DeserializeStringToObject error : " + text));
    }
}

/// <summary>Texts, bytes and XML.</summary>
public static class SerializeHelper
{
    public static string ConvertToString(byte[] bytes, Encoding? encoding = null) => (encoding ?? Encoding.UTF8).GetString(bytes);
    public static byte[] ConvertToByte(string text, Encoding? encoding = null) => (encoding ?? Encoding.UTF8).GetBytes(text);

    public static byte[] SerializeToXml(object obj)
    {
        using var bytes = new MemoryStream();
        new XmlSerializer(obj.GetType()).Serialize(bytes, obj);
        return bytes.ToArray();
    }

    public static T DeserializeWithXml<T>(byte[] bytes) => (T)new XmlSerializer(typeof(T)).Deserialize(new MemoryStream(bytes))!;
}

namespace Assets.Scripts.Utility
{
    /// <summary>Something that is kept in a list under its number.</summary>
    public class XmlDataItem
    {
        public int ID = -1;
        public XmlDataItem Clone() => (XmlDataItem)MemberwiseClone();
    }

    /// <summary>Objects in files, and lists in which each item has its number.</summary>
    public static class XmlSaveLoad
    {
        public delegate bool CheckItem<T>(T item);

        public static void SaveBinary(string path, object? obj) { if (obj != null) File.WriteAllBytes(path, GameFormatters.SDerializeToolkit.Bytes(obj)); }
        public static T? LoadBinary<T>(string path) => Try(path, GameFormatters.SDerializeToolkit.Read<T>);
        public static void SaveXml<T>(string path, T obj) where T : notnull => File.WriteAllBytes(path, SerializeHelper.SerializeToXml(obj));
        public static T? LoadXml<T>(string path) => Try(path, SerializeHelper.DeserializeWithXml<T>);

        static T? Try<T>(string path, Func<byte[], T?> read)
        {
            try { return read(File.ReadAllBytes(path)); }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException or JsonException or InvalidOperationException)
            {
                Debug.LogWarning(e.Message);
                return default;
            }
        }

        /// <summary>Adds the items to the file, or none of them when one is refused.</summary>
        public static void SaveXmlList<T>(string path, List<T> list, CheckItem<T>? check = null) where T : XmlDataItem
        {
            if (check != null && list.Find(item => !check(item)) is { } refused)
            {
                Debug.Log("Not check " + refused.ID);
                return;
            }
            var stored = File.Exists(path) ? LoadXml<SerializableDictionaryEx<int, T>>(path) : new();
            if (stored == null)
            {
                File.Move(path, path + ".bad", true);       // what cannot be read is kept
                stored = new();
            }
            foreach (var item in list) stored[item.ID] = item;
            SaveXml(path, stored);
        }

        public static void LoadXmlList<T>(string path, List<T> list) where T : XmlDataItem
        {
            list.Clear();
            list.AddRange(LoadXml<SerializableDictionaryEx<int, T>>(path)?.Values ?? (IEnumerable<T>)[]);
        }

        /// <summary>Of two with the same number the first stays.</summary>
        public static Dictionary<int, T> ConvertTo<T>(List<T> list) where T : XmlDataItem
        {
            var map = new Dictionary<int, T>();
            foreach (var item in list)
                if (!map.TryAdd(item.ID, item)) Debug.LogWarning("Warning " + item.ID);
            return map;
        }
    }
}
