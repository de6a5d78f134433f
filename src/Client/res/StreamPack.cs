using System;
using System.IO;
using System.Linq;
using Utility;

namespace Com.Res;

/// <summary>The data files of a package, each by itself or all in one pack. A key keeps the curious from reading the end first.</summary>
public static class StreamPack
{
    public const string Info = "StreamPackInfo.txt";
    const string Name = "Data.pack";

    static string root = "", key = "", mark = "";

    /// <summary>Learns what the package in a folder holds now.</summary>
    public static void Open(string folder)
    {
        root = folder;
        (key, mark) = Secret(folder);
        PackResourceManager.ReadStreamPack(folder);
    }

    /// <summary>What enciphers the files, and what their names are made from.</summary>
    static (string, string) Secret(string folder)
    {
        const string Setting = "CONTENT_KEY=";
        string config = Path.Combine(folder, AssetsPath.GAME_CONFIG), platform = Path.Combine(folder, AssetsPath.PLATFORM_TXT);
        string key = File.Exists(config) ? File.ReadLines(config).FirstOrDefault(line => line.StartsWith(Setting, StringComparison.Ordinal))?[Setting.Length..].Trim() ?? "" : "";
        return (key, key == "" ? "" : (File.Exists(platform) ? File.ReadAllText(platform).Trim() : "") + "_");
    }

    /// <summary>A file by its place in the folder; null when there is none.</summary>
    public static byte[]? Read(string folder, string path)
    {
        string file = Path.Combine(folder, path);
        if (File.Exists(file)) return File.ReadAllBytes(file);
        if (root != folder) Open(folder);
        byte[]? found = null;
        PackResourceManager.GetAssetBundleFromPack(AssetsPath.GetNewPath(Path.GetFileName(path), mark), (bytes, _, _) => found = bytes, isStream: true);
        return found == null || key == "" ? found : GameCrypto.AESDecrypt(found, key, key);
    }

    /// <summary>Puts a package's data files into one pack, when its configuration asks for that.</summary>
    public static void Make(string folder)
    {
        if (!File.ReadLines(Path.Combine(folder, AssetsPath.GAME_CONFIG)).Contains("IS_READ_STREAM_PACK=1")) return;
        var (key, mark) = Secret(folder);
        string[] places = [AssetsPath.CONFIG_RES, AssetsPath.ASSET_BUNDLES];
        File.WriteAllBytes(Path.Combine(folder, Name), PackFile.Write([..
            from place in places
            from file in Directory.GetFiles(Path.Combine(folder, place)).Order(StringComparer.Ordinal)
            let bytes = File.ReadAllBytes(file)
            select (place + AssetsPath.GetNewPath(Path.GetFileName(file), mark), key == "" ? bytes : GameCrypto.AESEncrypt(bytes, key, key))]));
        File.WriteAllText(Path.Combine(folder, Info), Name);
        foreach (string place in places) Directory.Delete(Path.Combine(folder, place), true);
    }
}
