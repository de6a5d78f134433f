using System;
using System.Collections.Generic;
using System.IO;
using ClientLogic;
using ClientLogic.Common.ConfigBase;
using Com.Res;

/// <summary>Brings the table files into the registry when the game starts.</summary>
public sealed class GameTable : CInstance<GameTable>
{
    public const string STRING_CONFIG_NAME = "StringData", Table_Config_Name = "TableConfig";

    /// <summary>Reads the texts, the list of tables and the files it names; then the callback runs, also when files are missing.</summary>
    public void CacheConfig(Action? callback)
    {
        ResPackPath.Init();
        LogicClientConfig.CleanUp();        // what a version that proved damaged has brought must not stay
        CacheConfig(name => ResPackPath.ReadData($"{AssetsPath.CONFIG_RES}{name}.dat"), callback);
    }

    /// <summary>The same from another folder of table files; those in a newer one go before.</summary>
    public void CacheConfig(string folder, Action? callback, string newer = "") =>
        CacheConfig(name => ReadFile(File.Exists(Path.Combine(newer, name + ".dat")) ? newer : folder, name), callback);

    static void CacheConfig(Func<string, byte[]?> read, Action? callback)
    {
        TableTool.LocalModelManager.Instance = new();       // whoever has asked for rows already found others, or none
        var serializer = ConfigSerializer.Instance;
        if (serializer.DeserializeObject(read(STRING_CONFIG_NAME)) is Dictionary<int, string> texts)
        {
            LogicClientConfig.Instance.SetStringDataEx(texts);
            if (serializer.DeserializeObject(read(Table_Config_Name)) is ConfigTable list)
                foreach (var row in list.AllData)
                    if (row.GetBool("ReadPack", false) && row.GetInt("StartLoad", -1) == 1
                        && row.GetString("Type") is { } name && read(name) is { } data)
                        LogicClientConfig.Instance.AddSourceTable(name, data);
        }
        callback?.Invoke();
    }

    /// <summary>Reads one table again that was compiled while the game runs; what already stands in a room keeps its old rows. False: there is no such table.</summary>
    public bool ReloadTable(string tableName)
    {
        var registry = LogicClientConfig.Instance;
        ContentVersions.ReadPackage();
        if (registry.GetSourceTable(tableName) == null || ResPackPath.ReadData($"{AssetsPath.CONFIG_RES}{tableName}.dat") is not { } data
            || ConfigSerializer.Instance.DeserializeObject(ResPackPath.ReadData($"{AssetsPath.CONFIG_RES}{STRING_CONFIG_NAME}.dat")) is not Dictionary<int, string> texts) return false;
        foreach (var (key, text) in texts) registry.StringDataEx[key] = text;
        registry.RemoveTable(tableName);
        registry.AddSourceTable(tableName, data);
        TableTool.LocalModelManager.Instance.ReloadConfig(tableName);
        return true;
    }

    static byte[]? ReadFile(string folder, string name)
    {
        string path = Path.Combine(folder, name + ".dat");
        if (File.Exists(path)) return File.ReadAllBytes(path);
        if (StreamPack.Read(Path.GetDirectoryName(folder)! + "/", AssetsPath.CONFIG_RES + name + ".dat") is { } packed) return packed;
        Debug.LogError("table file is missing:" + path);
        return null;
    }

    public void DeserializeTable(string tableName) => LogicClientConfig.Instance.ConvertSourceTable(tableName);
    public void DeserializeTable(int tableType) => LogicClientConfig.Instance.ConvertSourceTable(tableType);
}
