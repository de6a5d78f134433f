using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace Com.Res;

/// <summary>Pictures, sounds and templates that came after the package. Each lies in a bundle whose number is made from its place there, and goes before the packaged one.</summary>
public static class BundleFiles
{
    static readonly HashSet<string> good = [];

    public static string BundleOf(string place) => AssetsPath.ASSET_BUNDLES + AssetsPath.GetResId(place);

    /// <summary>Opens the later copy of a packaged file; null when there is none.</summary>
    public static Func<Stream>? Find(string place)
    {
        string bundle = BundleOf(place);
        if (!ContentVersions.IsLater(bundle)) return TailPacks.Find(place);
        var (file, record) = ContentVersions.Find(bundle);
        if (good.Contains(file) || record!.Fits(file)) good.Add(file);
        else
        {
            Debug.LogError($"{file} is damaged");
            ContentVersions.Spoil(bundle);
            return null;
        }
        using var pack = File.OpenRead(file);
        var (name, start, length) = PackFile.ReadIndex(pack).FirstOrDefault(e => e.Name == place);
        return name == null ? null : () => new Slice(file, start, length);
    }
}
