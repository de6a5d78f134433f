using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using System.Xml.Linq;
using Com.Res;
using Engine;

namespace Compiler;

/// <summary>Lists every template, atlas, sound and body with what it needs, so that the game can load them by number and let them go together.</summary>
public static class BundleList
{
    /// <summary>Attributes whose words may look like the name of a file.</summary>
    static readonly string[] words = ["name", "anchor", "align", "kind", "style", "id", "title", "layer", "value"];
    static readonly string[] endings = [Package.Template, Package.Atlas, Package.Sound, Package.Body];

    public static void Write(string target)
    {
        var places = Directory.GetFiles(target, "*", SearchOption.AllDirectories).Select(f => Path.GetRelativePath(target, f).Replace('\\', '/'))
            .Where(p => endings.Contains(Path.GetExtension(p))).Order(StringComparer.Ordinal).ToList();
        var known = places.ToHashSet();
        foreach (string name in (string[])["gray", "blur"]) places.Add($"uimaterial/{name}material{Package.Material}");       // the engine's own
        string list = string.Join('\n', places.Select(place => $"{place}|{string.Join(' ', Needs(target, place, known))}"));
        string file = Path.Combine(target, AssetsPath.PlatformPath, AssetsPath.ASSET_BUNDLES, ManifestConfig.Bundles);
        if (!File.Exists(file) || File.ReadAllText(file) != list) Build.Put(file, Encoding.UTF8.GetBytes(list));
    }

    /// <summary>A template names other files in its attributes: "icons/coin" is a sprite of an atlas, the rest are paths.</summary>
    static IEnumerable<string> Needs(string target, string place, HashSet<string> known)
    {
        if (Path.GetExtension(place) != Package.Template) return [];
        return XDocument.Load(Path.Combine(target, place)).Descendants().Attributes().Where(a => !words.Contains(a.Name.LocalName)).SelectMany(a => a.Value.Split(';', ',')).Select(v => v.Trim().ToLowerInvariant()).Where(v => v.Length > 0)
            .SelectMany(v => new[] { v + Package.Template, $"atlas/{v.Split('/')[0]}{Package.Atlas}", $"sound/{v}{Package.Sound}", $"body/{v}{Package.Body}" }.Where(p => p != place && known.Contains(p)
                && (!p.StartsWith("atlas/", StringComparison.Ordinal) || v.Contains('/')))).Distinct().Order(StringComparer.Ordinal);
    }
}
