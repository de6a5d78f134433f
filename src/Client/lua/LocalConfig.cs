using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using Com.Res;

/// <summary>The script bundles: each holds the modules of one folder.</summary>
public static class LocalConfig
{
    static readonly Dictionary<string, Dictionary<string, byte[]>> luaBundleList = new();

    /// <summary>Reads every bundle of the list. A damaged one is noted where all damaged files are.</summary>
    public static void CacheLuaConfig()
    {
        luaBundleList.Clear();
        if (ResPackPath.ReadData(AssetsPath.CONFIG_RES + LuaConst.luaListFile) is not { } list) return;
        foreach (string name in Encoding.UTF8.GetString(list).Trim().Split('\n').Select(line => line.Replace("\r", "")))
        {
            if (ResPackPath.ReadRes(name) is not { } bundle) continue;
            try { luaBundleList[Path.GetFileNameWithoutExtension(name).ToLowerInvariant()] = PackFile.Read(bundle); }
            catch (InvalidDataException e)
            {
                Debug.LogWarning($"load lua error: {name} {e.Message}");
                ResPackPath.Damaged.Add(name);
            }
        }
    }

    /// <summary>The module "login/view/main" is "main.lua.bytes" in the bundle "lua_login_view".</summary>
    public static byte[]? ReadModule(string path)
    {
        int cut = path.LastIndexOf('/');
        string zipName = cut > 0 ? "lua_" + path[..cut].Replace('/', '_').ToLowerInvariant() : "lua", fileName = path[(cut + 1)..];
        if (!fileName.EndsWith(".lua", StringComparison.Ordinal)) fileName += ".lua";
        if (luaBundleList.GetValueOrDefault(zipName)?.GetValueOrDefault(fileName + ".bytes") is { } source) return source;
        Debug.LogWarningFormat("zipName: {0} fileName:{1}", zipName, fileName);
        return null;
    }
}

public static class LuaConst
{
    public const string luaListFile = "LuaList.dat";
}
