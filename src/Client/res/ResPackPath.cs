using System.Collections.Generic;
using System.IO;
using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Serialization;
using Utility;

namespace Com.Res;

/// <summary>What a manifest says of a file: its MD5 and its size in bytes, and, when its server has a smaller form as well, the size of that.</summary>
public sealed class RecordInfo
{
    public const string Packed = ".br";

    public string M = "", S = "";
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public string? Z;

    public static RecordInfo Of(byte[] file) => new() { M = System.Convert.ToHexStringLower(MD5.HashData(file)), S = $"{file.Length}" };
    public bool Fits(byte[] file) => $"{file.Length}" == S && Of(file).M == M;
    public bool Fits(string file)
    {
        if (!File.Exists(file) || $"{new FileInfo(file).Length}" != S) return false;
        using var stream = File.OpenRead(file);
        return System.Convert.ToHexStringLower(MD5.HashData(stream)) == M;
    }
}

/// <summary>Decides file by file between the packaged copy and the one that an update has brought, and trusts none unchecked.</summary>
public static class ResPackPath
{
    /// <summary>The state of the packaged manifests when they were copied.</summary>
    public const string Copied = ".copy";

    static HashSet<string> totalPackList = [];

    /// <summary>Files that are missing or not what their manifest says.</summary>
    public static List<string> Damaged { get; } = new();

    /// <summary>Reads the lists, again after an update.</summary>
    public static void Init()
    {
        Damaged.Clear();
        ContentVersions.Choose();
        foreach (string manifest in (string[])[AssetsPath.RECORD + AssetsPath.DATA_MANIFEST, AssetsPath.RECORD + AssetsPath.RES_MANIFEST])
            if (ReadManifest(AssetsPath.Stream(manifest)) == null) Damaged.Add(manifest);
        string list = AssetsPath.Sandbox(AssetsPath.TOTAL_PACK_LIST);
        totalPackList = File.Exists(list) ? [.. FileIO.ReadFileByLine(list, true)] : [];
    }

    /// <summary>Whether an update has brought the copy in use.</summary>
    public static bool CheckDataUpdatePath(string path) => ContentVersions.IsLater(path);
    public static bool CheckResUpdatePath(string path) => ContentVersions.IsLater(AssetsPath.ASSET_BUNDLES + path);

    /// <summary>Whether a bundle belongs to the game; without a list every one does.</summary>
    public static bool isHaveAsset(string resID) => totalPackList.Count == 0 || totalPackList.Contains(resID);

    public static string GetDataUpdatePath(string path) => ContentVersions.Find(path).File;
    public static string GetResUpdatePath(string path) => ContentVersions.Find(AssetsPath.ASSET_BUNDLES + path).File;

    /// <summary>A data file, or null when it is damaged.</summary>
    public static byte[]? ReadData(string path)
    {
        var (file, record) = ContentVersions.Find(path);
        byte[]? bytes = !ContentVersions.IsLater(path) ? StreamPack.Read(AssetsPath.Stream(""), path) : File.Exists(file) ? File.ReadAllBytes(file) : null;
        if (bytes != null && record != null && record.Fits(bytes)) return bytes;
        Debug.LogError($"{file} is {(bytes == null ? "missing" : "damaged")}");
        Damaged.Add(path);
        ContentVersions.Spoil(path);
        return null;
    }

    /// <summary>A bundle, or null when it is damaged.</summary>
    public static byte[]? ReadRes(string path) => ReadData(AssetsPath.ASSET_BUNDLES + path);

    public static Dictionary<string, RecordInfo>? ReadManifest(string path)
    {
        try { return File.Exists(path) ? JsonIO.ReadJson<Dictionary<string, RecordInfo>>(path) : null; }
        catch (JsonException) { return null; }
    }
}
