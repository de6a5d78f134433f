using System.Collections.Generic;
using System.Linq;
using System.Text;

namespace Com.Res;

/// <summary>Where a sprite lies that scripts know by its number.</summary>
public sealed record SpriteInfo(string resID, string? packID, string? spriteName);

/// <summary>What is known by number: sprites, and every template, atlas, sound and body with what it needs.</summary>
public static class ManifestConfig
{
    public const string Bundles = "AssetBundles";

    static Dictionary<string, SpriteInfo>? SpriteDict;
    static Dictionary<int, (string Place, int[] Needs)>? BundleDict;
    static (int, string) from;

    // After an update they are others.
    static void Renew()
    {
        if (from == (ContentVersions.Changes, Application.ContentFolder) && SpriteDict != null) return;
        (SpriteDict, BundleDict) = (new(), new());
        foreach (string line in Lines(ResPackPath.ReadData(AssetsPath.CONFIG_RES + AssetsPath.SPRITE_MANIFEST)))
        {
            var words = line.Split('|');
            SpriteDict.TryAdd(words[0], new(words[0], words.ElementAtOrDefault(1), words.ElementAtOrDefault(2)));
        }
        foreach (string line in Lines(ResPackPath.ReadRes(Bundles)))
            if (line.Split('|') is [var place, var needs]) BundleDict[Id(place)] = (place, [.. needs.Split(' ', System.StringSplitOptions.RemoveEmptyEntries).Select(Id)]);
        from = (ContentVersions.Changes, Application.ContentFolder);
    }

    static string[] Lines(byte[]? file) => Encoding.UTF8.GetString(file ?? []).Trim().Split('\n');
    static int Id(string place) => int.Parse(AssetsPath.GetResId(place));

    public static SpriteInfo? GetSpriteInfo(string key)
    {
        Renew();
        return SpriteDict!.GetValueOrDefault(key);
    }

    /// <summary>The packaged place of a number; null when there is no such thing.</summary>
    public static string? GetPlace(int id)
    {
        Renew();
        return BundleDict!.TryGetValue(id, out var bundle) ? bundle.Place : null;
    }

    public static IEnumerable<int> GetAllAssets()
    {
        Renew();
        return BundleDict!.Keys;
    }

    /// <summary>Everything that one needs, also through others; those that need nothing come first.</summary>
    public static int[] GetAllDependencies(int id)
    {
        Renew();
        var all = new List<int>();
        var seen = new HashSet<int> { id };
        void Add(int one)
        {
            if (!BundleDict!.TryGetValue(one, out var bundle)) return;
            foreach (int need in bundle.Needs)
                if (seen.Add(need))
                {
                    Add(need);
                    all.Add(need);
                }
        }
        Add(id);
        return [.. all];
    }
}
