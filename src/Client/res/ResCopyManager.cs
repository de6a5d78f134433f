using System;
using System.Collections.Generic;
using System.IO;
using Com.Config;

namespace Com.Res;

/// <summary>Puts the version files and manifests of the package into the player's folder, where updates change them.</summary>
public static class ResCopyManager
{
    /// <summary>The configuration names the servers of this machine, whatever the package's version.</summary>
    const string Kept = AssetsPath.GAME_CONFIG;

    static readonly string[] files =
    [
        AssetsPath.APP_VERSION, AssetsPath.RES_VERSION, AssetsPath.RECORD + AssetsPath.DATA_MANIFEST, AssetsPath.RECORD + AssetsPath.RES_MANIFEST,
        AssetsPath.TOTAL_PACK_LIST,
    ];

    /// <summary>What could not be copied the last time, or is no good.</summary>
    public static List<string> CopyErrorList { get; } = new();
    public static bool CopyError => CopyErrorList.Count > 0;

    /// <summary>Copies at the first start, after a new version of the package, and when something of the copy is lost. Then the local versions are known.</summary>
    public static void CheckNeedCopyStream()
    {
        CopyErrorList.Clear();
        string? copied = Text(AssetsPath.Sandbox(AssetsPath.APP_VERSION) + ResPackPath.Copied), packaged = Text(AssetsPath.Stream(AssetsPath.APP_VERSION));
        bool isNew = AssetsPath.CompareVersion(copied, packaged) || AssetsPath.CompareVersion(Text(AssetsPath.Sandbox(AssetsPath.APP_VERSION)), packaged);
        if (isNew) CleanSandBox();
        if (isNew || !Array.TrueForAll(files, IsWhole))
        {
            Array.ForEach(files, Copy);
            CopyErrorList.AddRange(Array.FindAll(files, file => !IsWhole(file)));
        }
        ServerConfig.LocalAppVersion = Text(AssetsPath.Sandbox(AssetsPath.APP_VERSION)) ?? "";
        ServerConfig.LocalResVersion = Text(AssetsPath.Sandbox(AssetsPath.RES_VERSION)) ?? "";
    }

    static bool IsWhole(string file)
    {
        string path = AssetsPath.Sandbox(file);
        return file switch
        {
            AssetsPath.APP_VERSION => IsVersion(path) && IsVersion(path + ResPackPath.Copied),
            AssetsPath.RES_VERSION => IsVersion(path),
            AssetsPath.TOTAL_PACK_LIST => File.Exists(path),
            _ => ResPackPath.ReadManifest(path) != null && ResPackPath.ReadManifest(path + ResPackPath.Copied) != null,
        };
    }

    static bool IsVersion(string path) => Version.TryParse(Text(path), out _);

    /// <summary>Deletes downloaded content; the save and whatever else the player has stay.</summary>
    public static void CleanSandBox()
    {
        string folder = AssetsPath.Sandbox("");
        if (!Directory.Exists(folder)) return;
        try
        {
            foreach (var entry in new DirectoryInfo(folder).EnumerateFileSystemInfos())
                if (entry is DirectoryInfo { LinkTarget: null } inner) inner.Delete(true);
                else if (entry.Name != Kept) entry.Delete();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Debug.LogWarning(e.Message); }
    }

    static void Copy(string file)
    {
        try
        {
            string to = AssetsPath.Sandbox(file);
            Directory.CreateDirectory(Path.GetDirectoryName(to)!);
            File.Copy(AssetsPath.Stream(file), to, true);
            if (file == AssetsPath.APP_VERSION || file.StartsWith(AssetsPath.RECORD, StringComparison.Ordinal)) File.Copy(to, to + ResPackPath.Copied, true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Debug.LogWarning($"{e.Message}  strPath:{file}"); }
    }

    static string? Text(string path)
    {
        try { return File.Exists(path) ? File.ReadAllText(path).Trim() : null; }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return null; }
    }
}
