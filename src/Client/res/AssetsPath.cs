using System;
using System.IO;
using ClientNet.Common;
using Com.Config;
using Com.Res;
using LuaInterfaces;

/// <summary>Where the game's files lie, and what the main web server is asked. The packaged content is the stream, the player's own folder the sandbox.</summary>
public static class AssetsPath
{
    public const string PlatformPath = "Android/", ASSET_BUNDLES = "AssetBundles/", CONFIG_RES = "ConfigRes/", RECORD = "Record/";
    public const string APP_VERSION = "AppVersion.txt", RES_VERSION = "ResVersion.txt", DATA_MANIFEST = "DataManifest.json", RES_MANIFEST = "ResManifest.json",
        TOTAL_PACK_LIST = "TotalPackList.txt", NEWS = CONFIG_RES + "News.txt", SPRITE_MANIFEST = "SpriteManifest.dat", PLATFORM_TXT = "Platform.txt", GAME_CONFIG = "GameConfig.txt";

    /// <summary>How servers number this platform.</summary>
    public const int RunPlatform = 11;
    const string DeviceID = "AssetsPath_DeviceUniqueID";

    public static string Stream(string path) => Path.Combine(Application.ContentFolder, PlatformPath, path);
    public static string Sandbox(string path) => Path.Combine(Application.DataFolder, PlatformPath, path);

    /// <summary>The newer copy of a data file, given below the platform's folder.</summary>
    public static string GetDataPackPath(string path) => ResPackPath.GetDataUpdatePath(path);
    /// <summary>The same for a bundle.</summary>
    public static string GetResPackPath(string path) => ResPackPath.GetResUpdatePath(path);

    /// <summary>Whether the second version is higher: two to four numbers, of which a missing one is the lowest.</summary>
    public static bool CompareVersion(string? oldVer, string? newVer) =>
        Version.TryParse(oldVer?.Trim(), out var before) && Version.TryParse(newVer?.Trim(), out var after) && after > before;

    /// <summary>Made once for an installation.</summary>
    public static string GetDeviceUniqueID()
    {
        string id = Preferences.Get(DeviceID, "").Trim();
        if (id != "") return id;
        id = Sdk.SdkManager.Instance.GetDeviceUniqueID();
        if (id == "") id = $"{EncryptAPI.CRC(Device.Name)}{Guid.NewGuid()}";
        Preferences.Set(DeviceID, id);
        return id;
    }

    /// <summary>What servers and logs call this installation; its id does not follow from it.</summary>
    public static string ReportID => System.Convert.ToHexStringLower(System.Security.Cryptography.SHA256.HashData(System.Text.Encoding.UTF8.GetBytes(GetDeviceUniqueID())))[..16];

    /// <summary>The same path, when it leads into the player's folder; else null. For names that come from outside.</summary>
    public static string? InDataFolder(string path) => Inside(Application.DataFolder, path);
    /// <summary>The same for downloaded content.</summary>
    public static string? InSandbox(string path) => Inside(Sandbox(""), path);

    static string? Inside(string folder, string path)
    {
        if (folder == "") return null;
        folder = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder)) + Path.DirectorySeparatorChar;
        string full = Path.GetFullPath(path, folder);
        return full.StartsWith(folder, StringComparison.Ordinal) && full != folder ? full : null;
    }

    /// <summary>What scripts may fetch: the web, and files of the game.</summary>
    public static bool IsOpen(string url) => Uri.TryCreate(MergeUrl(url), UriKind.Absolute, out var uri)
        && (uri.Scheme is "http" or "https" || uri.IsFile && (InDataFolder(uri.LocalPath) ?? Inside(Application.ContentFolder, uri.LocalPath)) != null);

    /// <summary>A file's path as an address; an address stays as it is.</summary>
    public static string MergeUrl(string url) => url.Contains("http://") || url.Contains("https://") || url.Contains("file://") ? url : "file://" + url;

    /// <summary>The name that a file has among enciphered ones; without a mark its own.</summary>
    public static string GetNewPath(string filePath, string mark)
    {
        string name = Path.GetFileNameWithoutExtension(filePath);
        return mark == "" || name == "" ? filePath : filePath.Replace(name, GetResId(mark + name));
    }

    /// <summary>Under which number a path's content is known.</summary>
    public static string GetResId(string path) => ClientLogic.LogicClientConfig.LocalStringConvert(path).ToString();
    public static string GetTimePath(string format) => DateTime.Now.ToString(format);
    public static string GetNetInfo() => Sdk.SdkManager.Instance.GetGetNetInfo();

    // ---- queries

    /// <summary>What the server says about content.</summary>
    public static string MainUrl => ServerConfig.MAIN_URL + "?&p=I&c=Server&a=getGroup"
        + ServerConfig.Fields(("gi", GameConfig.PLATFORM_ID), ("v", RunPlatform), ("app", ServerConfig.LocalAppVersion), ("res", ServerConfig.LocalResVersion));

    static string DeviceUrl(string c, string a) => $"{ServerConfig.MAIN_URL}?&p=I&c={c}&a={a}"
        + ServerConfig.Fields(("gi", GameConfig.PLATFORM_ID), ("code", ReportID), ("dv", RunPlatform), ("si", AccountInterface.GetServerID()));
    public static string PostServerLogUrl => DeviceUrl("Login", "getServerLog");
    public static string StatisticsUrl => DeviceUrl("Device", "judgeDevice");
    public static string StatisticsDailyUrl => DeviceUrl("Device", "everyday");
    public static string UpdateResUrl => ServerConfig.Question("Resource", "judgeResource", ("gi", GameConfig.PLATFORM_ID));
}
