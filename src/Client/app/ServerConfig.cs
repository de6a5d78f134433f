using System;
using System.Collections.Generic;
using System.Linq;
using ClientNet.Common;
using Com.Delegate;

namespace Com.Config;

/// <summary>What the main web server says about content: versions, addresses, switches.</summary>
public sealed class ResUpdateInfo
{
    public bool ignoreVer;
    public int debug, app_mask, ThreadNum = 1;
    public string res_url = "", serverlist_url = "", app_url = "", standby_res_url = "";
}

/// <summary>The server addresses and the game configuration, a flat list of keys and values.</summary>
public static class ServerConfig
{
    // Replaced at once by the configuration's own address.
    const string BuiltInUrl = "http://127.0.0.1/";

    public static string STREAMING_ASSETS_URL = BuiltInUrl + "Pack/trunk/StreamingAssets/";
    public static string MAIN_URL = BuiltInUrl, LOG_POST_URL = BuiltInUrl, HOMEPAGE_URL = BuiltInUrl, NOTICE_URL = BuiltInUrl;
    public static string OPEN_DJ = "0";
    public static int SERVER_DOWNLOAD_MAX_NUM = 10, HttpRequestTimeout = 10;
    public static string LocalAppVersion = "", LocalResVersion = "", ServerAppVersion = "", ServerResVersion = "", LocalStreamAppVersion = "";
    public static bool IsLoaded, IsUseStandByUrl;
    public static ResUpdateInfo resUpdateInfo = new();

    public static readonly List<int> m_SpiltCharsList = new();
    public static readonly Dictionary<string, string> m_GameConfigMap = new();

    /// <summary>Reads KEY=VALUE lines; of a repeated key the first counts, but for an address the last.</summary>
    public static void SetGameConfig(string strs)
    {
        m_GameConfigMap.Clear();
        foreach (var line in strs.Split('\n'))
        {
            var parts = line.Trim().Split('=');
            if (parts.Length < 2) continue;
            var (key, value) = (parts[0].Trim(), parts[1].Trim());
            if (key != "" && value != "" && m_GameConfigMap.TryAdd(key, value) && key == "SPILT_CHARS")
            {
                m_SpiltCharsList.Clear();
                foreach (var piece in value.Split('$')) m_SpiltCharsList.Add(piece == "" ? 0 : piece[0]);
            }
            switch (key)
            {
                case "MAIN_URL" when GameConfig.REGION_ID == "0":
                case "MAIN_URL1" when GameConfig.REGION_ID == "1":
                case "MAIN_URL2" when GameConfig.REGION_ID == "2": MAIN_URL = value; break;
                case "SERVER_DOWNLOAD_MAX_NUM": SERVER_DOWNLOAD_MAX_NUM = Int(value); break;
                case "OPEN_DJ": OPEN_DJ = value; break;
                case "HOMEPAGE_URL": HOMEPAGE_URL = value; break;
                case "LOG_POST_URL": LOG_POST_URL = value; break;
                case "NOTICE_URL": NOTICE_URL = value; break;
                case "PASSWORD_KEY": EncryptAPI.PasswordKey = value; break;
                case "BLOCK_KEY": EncryptAPI.OtherKey = value; break;
            }
        }
    }

    /// <summary>The address of a question to the main web server.</summary>
    public static string Question(string module, string action, params (string Key, object Value)[] fields) =>
        $"{MAIN_URL}?p=I&c={module}&a={action}{Fields(fields)}";

    public static string Fields(params (string Key, object Value)[] fields) => string.Concat(fields.Select(f => $"&{f.Key}={Uri.EscapeDataString($"{f.Value}")}"));

    public static string? GetGameConfig(string key) => m_GameConfigMap.GetValueOrDefault(key);
    public static string GetGameConfig(string key, string missing) => m_GameConfigMap.GetValueOrDefault(key, missing);

    public static void StartLoadGameConfig(string url, CallBack? callBack) => Request(url, OnDowloadConfig, callBack);
    public static void OnDowloadConfig(string url, WebRequest www) { if (Read(url, www) is { } text) SetGameConfig(text); }

    public static void StartDownLoadResUpdate(string url, CallBack? callBack, bool reLoad)
    {
        if (reLoad) IsLoaded = false;
        if (IsLoaded && callBack != null) callBack();
        else Request(url, OnResInfoUrl, callBack);
    }

    public static void OnResInfoUrl(string url, WebRequest www) { if (Read(url, www) is { } text) OnResInfo(text); }

    /// <summary>Reads the reply: up to eight fields between bars; missing ones keep their values.</summary>
    public static void OnResInfo(string text)
    {
        var parts = text.Split('|');
        var info = resUpdateInfo;
        for (int i = 0; i < parts.Length; i++)
        {
            var value = parts[i].Trim();
            switch (i)
            {
                case 0: info.ignoreVer = value.Equals("true", StringComparison.OrdinalIgnoreCase); break;
                case 1: info.debug = Int(value); break;
                case 2: info.res_url = info.standby_res_url = value; break;
                case 3: info.serverlist_url = value; break;
                case 4: info.app_url = value; break;
                case 5: info.app_mask = Int(value); break;
                case 6: info.standby_res_url = value; break;
                case 7: info.ThreadNum = Int(value, 1); break;
            }
        }
        STREAMING_ASSETS_URL = info.res_url;
        Debug.Log($"server res data:{text} ");
        Debug.SetLogTypeEx(info.debug);
        IsLoaded = true;
    }

    public static int GetDebug() => resUpdateInfo.debug;
    public static bool GetIgnoreVer() => resUpdateInfo.ignoreVer;
    public static int GetAppMask() => resUpdateInfo.app_mask;
    public static int GetFirstPackUpdateThredNum() => resUpdateInfo.ThreadNum;
    public static string GetServerListUrl() => Or(resUpdateInfo.serverlist_url);
    public static string GetAppUpdateUrl() => Or(resUpdateInfo.app_url);

    static string inUse = "";

    /// <summary>Another address can stand in for the first, when there is one. The log tells which, but not for every file anew.</summary>
    public static string GetResUpdateUrl()
    {
        var info = resUpdateInfo;
        if (info.res_url == "") return MAIN_URL;
        if (IsUseStandByUrl && info.standby_res_url == "") info.standby_res_url = info.res_url;
        string url = IsUseStandByUrl ? info.standby_res_url : info.res_url, use = (IsUseStandByUrl ? "Use StandBy ResUrl " : "Use ResUrl ") + url;
        if (use != inUse) Debug.Log(inUse = use);
        return url;
    }

    public static void ChangeMainURL(string url) => MAIN_URL = url;

    /// <summary>Hands the server list to a script.</summary>
    public static void StartDownLoadServerList(Action<string> luafunc) =>
        Request($"{GetServerListUrl()}&{DateTime.Now:yyyyMMddHHmmss}", (url, www) => { if (Read(url, www) is { } text) luafunc(text); }, null);

    static void Request(string url, Action<string, WebRequest> done, CallBack? callBack) => Com.Core.Facade.GameMgr.StartRoutine(Run(url, done, callBack));

    static IEnumerator<Wait> Run(string url, Action<string, WebRequest> done, CallBack? callBack)
    {
        var request = WebRequest.Get(url, HttpRequestTimeout);
        yield return request;
        done(url, request);
        callBack?.Invoke();
    }

    static string? Read(string url, WebRequest www)
    {
        if (www.Error == null && www.Text.Trim() is { Length: > 0 } text) return text;
        Debug.LogWarning(www.Error != null ? $"www is error:{url},{www.Error}" : "www data is null:" + url);
        return null;
    }

    static string Or(string url) => url == "" ? MAIN_URL : url;
    static int Int(string value, int missing = 0) => int.TryParse(value, out int number) ? number : missing;
}
