using System;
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
        catch (Exception e) when (e is InvalidDataException or InvalidCastException or ArrayTypeMismatchException)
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

    public static byte[] Serialize(object table) => ObjectWriter.Write(table);
}
