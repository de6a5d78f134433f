using System;
using System.Collections.Generic;
using System.IO;
using System.Security.Cryptography;
using System.Text.Json;
using Utility;

namespace Com.Res;

/// <summary>What a manifest says of a file: its MD5 and its size in bytes.</summary>
public sealed class RecordInfo
{
    public string M = "", S = "";

    public static RecordInfo Of(byte[] file) => new() { M = System.Convert.ToHexStringLower(MD5.HashData(file)), S = $"{file.Length}" };
    public bool Fits(byte[] file) => Of(file) is var now && now.M == M && now.S == S;
}

/// <summary>Decides file by file between the packaged copy and the one that an update has put into the player's folder, and trusts none unchecked.</summary>
public static class ResPackPath
{
    /// <summary>The state of the packaged manifests when they were copied.</summary>
    public const string Copied = ".copy";

    static readonly Records data = new("", AssetsPath.DATA_MANIFEST), bundles = new(AssetsPath.ASSET_BUNDLES, AssetsPath.RES_MANIFEST);

    static HashSet<string> totalPackList = [];

    /// <summary>Files that are missing or not what their manifest says.</summary>
    public static List<string> Damaged { get; } = new();

    /// <summary>Reads the manifests, again after an update.</summary>
    public static void Init()
    {
        Damaged.Clear();
        data.Load();
        bundles.Load();
        string list = AssetsPath.Sandbox(AssetsPath.TOTAL_PACK_LIST);
        totalPackList = File.Exists(list) ? [.. FileIO.ReadFileByLine(list, true)] : [];
    }

    /// <summary>Whether the player's copy is the one in use.</summary>
    public static bool CheckDataUpdatePath(string path) => data.IsUpdated(path);
    public static bool CheckResUpdatePath(string path) => bundles.IsUpdated(path);
    public static string GetPersistentDataPath(string path) => AssetsPath.Sandbox(path);
    public static string GetPersistentResPath(string path) => AssetsPath.Sandbox(AssetsPath.ASSET_BUNDLES + path);

    /// <summary>Whether a bundle belongs to the game; without a list every one does.</summary>
    public static bool isHaveAsset(string resID) => totalPackList.Count == 0 || totalPackList.Contains(resID);

    public static string GetDataUpdatePath(string path) => data.Choose(path);
    public static string GetResUpdatePath(string path) => bundles.Choose(path);

    /// <summary>A data file, or null when it is damaged.</summary>
    public static byte[]? ReadData(string path) => data.Read(path);
    /// <summary>A bundle, or null when it is damaged.</summary>
    public static byte[]? ReadRes(string path) => bundles.Read(path);

    public static Dictionary<string, RecordInfo>? ReadManifest(string path)
    {
        try { return File.Exists(path) ? JsonIO.ReadJson<Dictionary<string, RecordInfo>>(path) : null; }
        catch (JsonException) { return null; }
    }

    /// <summary>One of the two kinds of files, with its manifests.</summary>
    sealed class Records(string folder, string manifest)
    {
        Dictionary<string, RecordInfo>? own, copied, packaged;

        public void Load()
        {
            string name = AssetsPath.RECORD + manifest;
            own = ReadManifest(AssetsPath.Sandbox(name));
            copied = ReadManifest(AssetsPath.Sandbox(name) + Copied);
            packaged = ReadManifest(AssetsPath.Stream(name));
            if (packaged == null) Damaged.Add(name);
        }

        // An update has brought it, or changed it.
        public bool IsUpdated(string path) =>
            own != null && copied != null && own.TryGetValue(path, out var now) && !(copied.TryGetValue(path, out var before) && before.M == now.M);

        public string Choose(string path) => IsUpdated(path) ? AssetsPath.Sandbox(folder + path) : AssetsPath.Stream(folder + path);

        public byte[]? Read(string path)
        {
            string file = Choose(path);
            byte[]? bytes = File.Exists(file) ? File.ReadAllBytes(file) : null;
            var record = (IsUpdated(path) ? own : packaged)?.GetValueOrDefault(path);
            if (bytes != null && record != null && record.Fits(bytes)) return bytes;
            Debug.LogError($"{file} is {(bytes == null ? "missing" : "damaged")}");
            Damaged.Add(folder + path);
            return null;
        }
    }
}
