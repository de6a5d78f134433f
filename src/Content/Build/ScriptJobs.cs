using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using Com.Res;

namespace Compiler;

/// <summary>Each folder of content/scripts becomes a bundle of the modules in it; a list names the bundles.</summary>
public static class ScriptJobs
{
    public static IEnumerable<Job> Jobs(string content)
    {
        string root = Path.Combine(content, "scripts");
        if (!Directory.Exists(root)) yield break;
        var bundles = Directory.GetFiles(root, "*.lua", SearchOption.AllDirectories).Order(StringComparer.Ordinal).GroupBy(f => Name(Path.GetRelativePath(root, Path.GetDirectoryName(f)!))).ToList();
        foreach (var bundle in bundles)
            yield return new($"scripts {bundle.Key}", "1", bundle, () =>
                [(AssetsPath.PlatformPath + AssetsPath.ASSET_BUNDLES + bundle.Key, PackFile.Write([.. bundle.Select(f => (Path.GetFileName(f) + ".bytes", File.ReadAllBytes(f)))]))]);
        string list = string.Join('\n', bundles.Select(b => b.Key));
        yield return new("script list", list, [], () => [(AssetsPath.PlatformPath + AssetsPath.CONFIG_RES + LuaConst.luaListFile, Encoding.UTF8.GetBytes(list))]);
    }

    static string Name(string folder) => (folder == "." ? "lua" : "lua_" + folder.Replace(Path.DirectorySeparatorChar, '_').ToLowerInvariant()) + ".ab";
}
