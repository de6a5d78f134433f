using System;
using System.Collections.Generic;
using System.IO;
using Com.Res;
using Utility;

namespace Compiler;

/// <summary>Says of every packaged data file and bundle what it must be, so that the game finds what is damaged and what is new.</summary>
public static class Manifests
{
    public static void Write(string target)
    {
        BundleList.Write(target);
        Write(target, AssetsPath.CONFIG_RES, AssetsPath.CONFIG_RES, AssetsPath.DATA_MANIFEST);
        Write(target, AssetsPath.ASSET_BUNDLES, "", AssetsPath.RES_MANIFEST);
    }

    static void Write(string target, string folder, string prefix, string manifest)
    {
        string root = Path.Combine(target, AssetsPath.PlatformPath, folder);
        if (!Directory.Exists(root)) return;
        var records = new SortedDictionary<string, RecordInfo>(StringComparer.Ordinal);
        foreach (string file in Directory.GetFiles(root, "*", SearchOption.AllDirectories))
            records.Add(prefix + Path.GetRelativePath(root, file).Replace('\\', '/'), RecordInfo.Of(File.ReadAllBytes(file)));
        string list = Path.Combine(target, AssetsPath.PlatformPath, AssetsPath.RECORD, manifest);
        JsonIO.SaveJson(records, list + ".new");
        File.Move(list + ".new", list, overwrite: true);
    }
}
