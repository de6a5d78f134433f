using System;
using System.IO;
using Com.Config;

/// <summary>The client's own settings and the named constants of the game.</summary>
public static partial class GameConfig
{
    public enum PACK_MOD { EMPTY_PACK, FIRST_PACK, TOTAL_PACK }
    public enum RESOURCE_MOD { LOCAL_RES, LOCAL_PACK, SERVER_PACK, MOBILE_PACK }

    const string SavedRegion = "tovikPlayerRegionID";

    public static string PLATFORM_ID = "4", REGION_ID = "0";
    // Only packaged content is ever played.
    public static PACK_MOD PackMod => PACK_MOD.TOTAL_PACK;
    public static RESOURCE_MOD ResMod => RESOURCE_MOD.MOBILE_PACK;
    public static bool IsPack => true;

    /// <summary>The first step of the start: the platform, the packaged configuration, the region.</summary>
    public static void Init()
    {
        if (Packaged("Platform.txt") is { } platform) PLATFORM_ID = platform;
        if (Packaged("GameConfig.txt") is { Length: > 0 } config) ServerConfig.SetGameConfig(config);
        GetRegionID(null);
        Debug.Log($"Platform:{PLATFORM_ID} ResType:{ResMod}");
    }

    static string? Packaged(string name)
    {
        string path = AssetsPath.Stream(name);
        return File.Exists(path) ? File.ReadAllText(path).Trim() : null;
    }

    /// <summary>Finds the player's region where the configuration asks for it: the last one, or what a server says. The main address follows.</summary>
    public static void GetRegionID(Action? callBack)
    {
        REGION_ID = Setting("REGION_ID", "0");
        if (Setting("CHECK_REGION_ID", "0") != "1")
        {
            callBack?.Invoke();
            return;
        }
        int saved = Preferences.Get(SavedRegion, -1);
        if (saved != -1 && Setting("USE_LAST_LOGIN_REGION", "0") == "1")
        {
            REGION_ID = saved.ToString();
            UseRegion();
            callBack?.Invoke();
        }
        else Com.Core.Facade.GameMgr.StartRoutine(AskRegion(callBack));
    }

    static System.Collections.Generic.IEnumerator<Wait> AskRegion(Action? callBack)
    {
        string url = $"{Setting("CHECK_REGION_URL", "")}?data={GetTimeStamp()}";
        var request = WebRequest.Get(url, ServerConfig.HttpRequestTimeout);
        yield return request;
        if (request.Error != null) Debug.LogWarning($"www is error!{request.Error}{url}");
        else
        {
            string region = request.Text.Trim();
            if (region != "")
            {
                REGION_ID = region;
                Preferences.Set(SavedRegion, int.TryParse(region, out int number) ? number : 0);
            }
            UseRegion();
            // it may come late, when the other server has been asked already
            ServerConfig.StartDownLoadResUpdate(AssetsPath.MainUrl, null, true);
            Debug.logURL = AssetsPath.PostServerLogUrl;
        }
        callBack?.Invoke();
    }

    static void UseRegion()
    {
        string main = Setting("MAIN_URL", "");
        ServerConfig.MAIN_URL = REGION_ID == "0" ? main : Setting("MAIN_URL" + REGION_ID, main);
    }

    static string Setting(string key, string missing) => ServerConfig.GetGameConfig(key) is { Length: > 0 } value ? value : missing;

    public static string GetTimeStamp() => DateTimeOffset.UtcNow.ToUnixTimeSeconds().ToString();
}
