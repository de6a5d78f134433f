using System;
using System.Collections.Generic;
using Com.Config;

namespace Com.Res;

/// <summary>Switches that the update server sets for the downloads of this start.</summary>
public static class ServerOption
{
    static readonly Dictionary<string, string> m_OptionList = new();

    /// <summary>Whether an update tells how much is still to come.</summary>
    public static bool IsShowPatchUpdateSize { get; private set; } = true;
    /// <summary>Whole patches are fetched first, then only what they lack.</summary>
    public static bool IsUseNewPatchUpdate { get; private set; }
    /// <summary>What comes while one plays may take as many lines as what is waited for.</summary>
    public static bool IsUseBackGroundThreadNum { get; private set; }
    /// <summary>How many downloads may run at a time.</summary>
    public static int HttpRequestNum { get; private set; } = 200;
    /// <summary>What is put behind the address of a file, so that no cache answers it; "rmparam": nothing.</summary>
    public static string DownFileAppendParam { get; private set; } = "";

    /// <summary>A server that says nothing leaves everything as it is.</summary>
    public static IEnumerator<Wait> InitServerOption()
    {
        if (ServerConfig.GetResUpdateUrl() == "") yield break;
        string url = $"{ServerConfig.GetResUpdateUrl()}{AssetsPath.PlatformPath}Options.txt?v={DateTime.Now.Ticks}";
        var request = WebRequest.Get(url, ServerConfig.HttpRequestTimeout);
        yield return request;
        if (request.Error == null) Read(request.Text);
        else Debug.LogWarningFormat("Server lose Options.txt,please check,www url:{0}www error:{1}", url, request.Error);
    }

    public static void Read(string text)
    {
        m_OptionList.Clear();
        foreach (string line in text.Trim().Split('\n'))
        {
            if (line.Split('=') is not [var name, var setting, ..]) continue;
            var (key, value) = (name.Trim(), setting.Trim());
            m_OptionList.TryAdd(key, value);
            switch (key)
            {
                case "SHOW_PATCH_UPDATE_SIZE": IsShowPatchUpdateSize = value == "1"; break;
                case "USE_NEW_PATCH_UPDATE": IsUseNewPatchUpdate = value == "1"; break;
                case "USE_BACK_GROUND_THREADNUM": IsUseBackGroundThreadNum = value == "1"; break;
                case "HTTP_REQUEST_NUM": HttpRequestNum = int.TryParse(value, out int number) ? number : 0; break;
                case "DOWN_FILE_APPEND_PARAM": DownFileAppendParam = value; break;
            }
        }
    }

    public static string GetValueByKey(string key, string defaultValue) => m_OptionList.GetValueOrDefault(key, defaultValue);

    /// <summary>What a download's address ends with.</summary>
    public static string Suffix => DownFileAppendParam == "rmparam" ? "" : "?v=" + Uri.EscapeDataString(DownFileAppendParam != "" ? DownFileAppendParam : ServerConfig.ServerResVersion);
}
