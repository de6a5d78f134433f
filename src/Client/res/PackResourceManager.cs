using System;
using System.Collections.Generic;
using System.IO;
using Utility;

namespace Com.Res;

/// <summary>A file in a pack; for writing, its name there and where it comes from.</summary>
public sealed class ResourceInfo(string name, string path)
{
    public string ResourceName => name;
    public string ResourcePath => path;
    public int StartPos { get; set; }
    public int ResLenth { get; set; }
    public string ParentFile { get; set; } = "";
}

public enum PackState { None, Complete, Fail, InPack }

/// <summary>Finds single files in the packs of the player's folder: those that came with the game, and those that were downloaded.</summary>
public static class PackResourceManager
{
    static readonly Dictionary<string, ResourceInfo> m_AssetsBundleList = new(), m_StreamPackList = new();
    static readonly Dictionary<string, FileStream> m_streamList = new();
    static readonly HashSet<string> m_InitList = new();

    public static void Init(Action? callBack = null) => ReadSplitPack(callBack);

    /// <summary>The packs of downloads, up to the first that has not come yet.</summary>
    public static void ReadSplitPack(Action? callBack)
    {
        foreach (string line in Lines("SplitTailPackRecord.txt"))
            if (Inside(AssetsPath.ASSET_BUNDLES + line.Split('=')[0]) is not { } pack || !File.Exists(pack)) break;
            else ReadPackInfo(pack, line.Split('=')[0], false);
        callBack?.Invoke();
    }

    /// <summary>The packs that a package brings along.</summary>
    public static void ReadStreamPack(string folder)
    {
        m_StreamPackList.Clear();
        if (!File.Exists(Path.Combine(folder, StreamPack.Info))) return;
        CloseStream();
        foreach (string line in File.ReadLines(Path.Combine(folder, StreamPack.Info)))
        {
            m_InitList.Remove(line);
            ReadPackInfo(Path.Combine(folder, line), line, true);
        }
    }

    static IEnumerable<string> Lines(string list) => File.Exists(AssetsPath.Sandbox(list)) ? FileIO.ReadFileByLine(AssetsPath.Sandbox(list), true) : [];
    static string? Inside(string name) => AssetsPath.InDataFolder(AssetsPath.Sandbox(name));

    /// <summary>Learns what a pack holds, once. Of files with one name the last one counts.</summary>
    /// <exception cref="InvalidDataException">The file is no pack.</exception>
    public static bool ReadPackInfo(string readPath, string FileName, bool isStream)
    {
        if (m_InitList.Contains(FileName) || !File.Exists(readPath)) return false;
        using var pack = File.OpenRead(readPath);
        foreach (var (name, start, length) in PackFile.ReadIndex(pack))
        {
            string key = name.Replace(name.Contains(AssetsPath.ASSET_BUNDLES) ? AssetsPath.ASSET_BUNDLES : AssetsPath.CONFIG_RES, "");
            (isStream ? m_StreamPackList : m_AssetsBundleList)[key] = new(key, readPath) { StartPos = start, ResLenth = length, ParentFile = FileName };
        }
        return m_InitList.Add(FileName);
    }

    public static bool IsInAssetsBundleList(string resName) => m_AssetsBundleList.ContainsKey(resName);
    public static bool IsInStreamPackList(string resName) => m_StreamPackList.ContainsKey(resName);

    /// <summary>Looks for packs that have come since, before it says that there is no such file.</summary>
    public static ResourceInfo? GetResourceInfo(string resName, bool isStream)
    {
        if (isStream) return m_StreamPackList.GetValueOrDefault(resName);
        if (!IsInAssetsBundleList(resName)) ReadSplitPack(null);
        return m_AssetsBundleList.GetValueOrDefault(resName);
    }

    /// <summary>Hands over the bytes of a file, or nothing, before it returns.</summary>
    public static void GetAssetBundleFromPack(string resName, Action<byte[]?, object?, object?> callBack, bool isStream, object? param1 = null, object? param2 = null) =>
        callBack(GetResourceInfo(resName, isStream) is { } info ? Read(info) : null, param1, param2);

    static byte[]? Read(ResourceInfo info)
    {
        try
        {
            if (!m_streamList.TryGetValue(info.ParentFile, out var pack)) m_streamList.Add(info.ParentFile, pack = File.OpenRead(info.ResourcePath));
            var bytes = new byte[info.ResLenth];
            pack.Position = info.StartPos;
            pack.ReadExactly(bytes);
            return bytes;
        }
        catch (IOException e)
        {
            Debug.LogWarningFormat("resID:{0},e:{1}", info.ResourceName, e.Message);
            return null;
        }
    }

    public static void CloseStream()
    {
        foreach (var pack in m_streamList.Values) pack.Dispose();
        m_streamList.Clear();
    }

    public static void CleanUp()
    {
        m_AssetsBundleList.Clear();
        m_InitList.Clear();
        CloseStream();
    }

    // ---- whole packs

    /// <summary>Writes files into a new pack, in their order.</summary>
    public static PackState StartPackResource(List<ResourceInfo>? PackResourceList, string FloderPath, string CreateFileName, Action? callBack)
    {
        if (PackResourceList is not { Count: > 0 }) return PackState.Fail;
        try
        {
            Directory.CreateDirectory(FloderPath);
            File.WriteAllBytes(Path.Combine(FloderPath, CreateFileName), PackFile.Write(PackResourceList.ConvertAll(one => (one.ResourceName, File.ReadAllBytes(one.ResourcePath)))));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Debug.LogWarning(e.Message);
            return PackState.Fail;
        }
        callBack?.Invoke();
        return PackState.Complete;
    }

    /// <summary>Lays a pack out in a folder, whose old content goes. A pack that is damaged, or that names a place outside, changes nothing.</summary>
    public static bool StartUnPack(string readPath, string FileName, string SaveParentFilePath)
    {
        try
        {
            string folder = Path.TrimEndingDirectorySeparator(Path.GetFullPath(SaveParentFilePath)) + Path.DirectorySeparatorChar;
            var files = PackFile.Read(File.ReadAllBytes(readPath));
            foreach (string name in files.Keys)
                if (!Path.GetFullPath(name, folder).StartsWith(folder, StringComparison.Ordinal)) throw new InvalidDataException($"{name} leads out of its folder");
            if (Directory.Exists(folder)) Directory.Delete(folder, true);
            foreach (var (name, bytes) in files)
            {
                string file = Path.GetFullPath(name, folder);
                Directory.CreateDirectory(Path.GetDirectoryName(file)!);
                File.WriteAllBytes(file, bytes);
            }
            return true;
        }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Debug.LogWarning(e.Message);
            return false;
        }
    }
}
