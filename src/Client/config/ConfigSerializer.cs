using System;
using System.Collections.Generic;
using System.IO;
using ClientLogic.Common.ConfigBase;

/// <summary>Reads and writes table files and the pool of texts.</summary>
public sealed class ConfigSerializer : Common.Singleton<ConfigSerializer>
{
    /// <summary>The table or the map in the bytes, nothing when they hold neither.</summary>
    public object? DeserializeObject(byte[]? data)
    {
        if (data == null) return null;
        try { return ObjectReader.Read(data); }
        catch (Exception e) when (e is InvalidDataException or InvalidCastException or ArrayTypeMismatchException or NullReferenceException or ArgumentException or EndOfStreamException)
        {
            Debug.LogWarning(e.Message);
            return null;
        }
    }

    public object? DeserializeConfig(string path)
    {
        try { return DeserializeObject(File.ReadAllBytes(path)); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Debug.LogWarning(e.Message);
            return null;
        }
    }

    /// <summary>Writes a table or a map of texts to a file; what goes wrong is logged.</summary>
    public void SerializeConfig(string itemkey, object? item)
    {
        if (item == null) Debug.LogWarning("Serializable is null:" + itemkey);
        else if (item is not (ConfigTable or Dictionary<int, string>)) Debug.LogError($"Serialize error: {itemkey} (Reason: {item.GetType().Name})");
        else
        {
            try { File.WriteAllBytes(itemkey, Serialize(item)); }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                Debug.LogError($"Faile to serialize object to file {itemkey} (Reason: {e})");
            }
        }
    }

    public static byte[] Serialize(object table) => ObjectWriter.Write(table);
}
