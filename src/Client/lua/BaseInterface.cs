using System;
using System.Collections.Generic;
using ClientLogic;
using ClientLogic.NetPacket;
using ClientLogic.ObjClient;
using ClientNet.Common.Base;
using Com.Config;

namespace LuaInterfaces;

/// <summary>What scripts ask the game for: time, settings, the player, the web.</summary>
public static class BaseInterface
{
    const int Day = 86400, Week = 7, Thursday = 4;      // time begins on a Thursday, weeks on Sundays

    static ClientMainPlayer Player => LogicClient.GetSingleton().GetMainPlayer();

    // ---- settings

    public static string GetGameConfig(string key, string define_str = "") => ServerConfig.GetGameConfig(key) is { Length: > 0 } value ? value : define_str;
    public static string GetPlatformID() => GameConfig.PLATFORM_ID;
    public static string GetMainUrl() => ServerConfig.MAIN_URL;
    public static string GetServerListUrl() => ServerConfig.GetServerListUrl();
    public static string GetAppVersion() => ServerConfig.LocalAppVersion;
    public static string GetResVersion() => ServerConfig.LocalResVersion;
    public static string GetLanguageString() => LanguageManager.Instance.GetLanguageString();
    public static int GetRunPlatform() => AssetsPath.RunPlatform;
    public static string GetDeviceUniqueID() => AssetsPath.GetDeviceUniqueID();
    public static Sdk.SdkManager GetSdkManager() => Sdk.SdkManager.Instance;

    public static void SetHasNotchInScreen(bool hasNotchInScreen)
    {
        WindowUI.HasNotchInScreen = Preferences.Get("hasNotchInScreen", hasNotchInScreen ? 1 : 0) == 1;
        Debug.LogFormat("hasNotchInScreen:{0}", WindowUI.HasNotchInScreen);
    }

    static string Key(string key, bool isPublic) => isPublic ? key : $"{Player.GetCharGUID()}_{key}";
    public static void SetPlayerPrefsInt(string key, int value, bool isPublic) => Preferences.Set(Key(key, isPublic), value);
    public static int GetPlayerPrefsInt(string key, int default_value, bool isPublic) => Preferences.Get(Key(key, isPublic), default_value);

    // ---- time, in seconds

    public static int GetTick() => (int)TimeAPI.GetTick();
    public static int GetTime() => (int)TimeAPI.GetTime();
    public static int GetDaily() => (int)(TimeAPI.GetTime() / Day);
    public static int GetDaily(int offset) => (GetTime() - offset) / Day;
    public static int GetDaily(int cur_time, int offset) => (cur_time - offset) / Day;
    public static int GetDailyTime() => GetDaily() * Day;
    public static int GetDailyTime(int offset) => GetDaily() * Day + offset;
    public static int GetDailyTime(int cur_time, int offset) => cur_time / Day * Day + offset;
    public static int GetWeek(int cur_time, int offset) => ((cur_time - offset) / Day + Thursday) / Week;
    /// <summary>The start of a day of a week; 0 is Sunday.</summary>
    public static int GetAppointTime(int week, int dayofweek, int offset) => (week * Week + dayofweek - Thursday) * Day + offset;
    public static int GetSecondsByTime(int year, int month, int day, int hour, int minute, int second) =>
        (int)TimeAPI.GetSecondsByTime(year, month, day, hour, minute, second);

    // ---- bits of numbers

    public static double BitAnd(double a, double b) => (long)a & (long)b;
    public static double BitRShift(double a, int n) => (long)a >> n;
    public static double BitLShift(double a, int n) => (long)a << n;

    // ---- the player

    public static string GetMainPlayerName() => Player.GetName();
    public static int GetMainPlayerLevel() => Player.GetModelInfo().Level;
    public static int GetMainPlayerCurrency(int type) => Player.GetCurrencyBox().GetAmount(type);
    public static long GetMainPlayerGUID() => Player.GetCharGUID();

    public static void SendNpcServiceCmd(int server_type, int cmd_id, long arg0 = -1, long arg1 = -1, long arg2 = -1, long arg3 = -1, long arg4 = -1, string str_arg = "")
    {
        var command = PDNpcService.GetNpcServiceInstance();
        (command.ServiceType, command.CmdID) = ((byte)server_type, (byte)cmd_id);
        byte index = 0;
        foreach (long argument in (ReadOnlySpan<long>)[arg0, arg1, arg2, arg3, arg4]) command.SetArg_Long(index++, argument);
        command.CmdStrArg.SetString(str_arg);
        LogicClient.GetSingleton().GetLogicBox().GetLogic<ClientLogic.Logic.NPCLogic>(ClientLogic.Logic.NPCLogic.GetLogicType()).SendNpcServiceCmd(command);
    }

    // ---- the game's camera

    public static void SetCameraPos(float x, float y, float z) => Com.Core.Facade.CameraMgr.gameCamera.SetPos(x, y, z);
    public static void SetCameraRot(float x, float y, float z) => Com.Core.Facade.CameraMgr.gameCamera.SetRot(x, y, z);
    public static void PlaySceneObjectAnimotor() => SceneObject.PlayAllAnimotor();
    public static void PlayAnimotor(Animation? animator, string name) { if (animator) animator.Play(name, 0); }

    // ---- the web

    /// <summary>Fetches a text for a script; a failure is only logged.</summary>
    public static void GetUrlInfo(string url, Action<string> luafunc, int http_request_time_out)
    {
        if (AssetsPath.IsOpen(url)) Com.Core.Facade.GameMgr.StartRoutine(Fetch(url, luafunc, http_request_time_out / 1000f));
        else Debug.LogWarning("this is not for scripts: " + url);
    }

    /// <summary>Handlers are registered by the function of the same name that every script has.</summary>
    public static void RegisterEvent(int type, LuaFunction func) { }

    static IEnumerator<Wait> Fetch(string url, Action<string> luafunc, float seconds)
    {
        var request = WebRequest.Get(url, seconds);
        yield return request;
        if (request.Error != null)
        {
            Debug.LogWarning($"www is error!{request.Error}{url}");
            yield break;
        }
        if (request.Text == "") Debug.LogWarning("www data is null!" + url);
        luafunc(request.Text.Trim());
    }
}
