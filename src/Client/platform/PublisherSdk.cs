using System;

namespace Sdk;

/// <summary>The way to a publisher's login and device services, which are called by name. This platform has none, unless something takes the calls.</summary>
public sealed class SdkManager : CInstance<SdkManager>
{
    /// <summary>Takes a method's name and its arguments, and answers.</summary>
    public static Func<string, object[], object?>? Service { get; set; }
    public static bool IsReviewServer { get; set; }

    static bool m_IsDebug;
    bool m_IsLoginSuccess, ready;

    /// <summary>Hears results, when a script has registered for them.</summary>
    public Action<string>? m_CallBackFunc { get; set; }
    public string UUID { get; private set; } = "";

    public void Init()
    {
        ready = true;
        ImeSdk.Instance.Init();
        m_IsLoginSuccess = false;
    }

    /// <summary>A service that fails, or that there is not, answers nothing.</summary>
    internal static T CallResult<T>(string methodName, T missing, params object[] args)
    {
        try { return Service?.Invoke(methodName, args) is T answer ? answer : missing; }
        catch (Exception e)
        {
            Debug.LogWarning(e.Message);
            return missing;
        }
    }

    /// <summary>Questions are answered at any time, orders only taken after Init.</summary>
    void Call(string methodName, params object[] args) { if (ready) CallResult<object?>(methodName, null, args); }
    static object[] Optional(string data) => string.IsNullOrEmpty(data) ? [] : [data];

    // ---- the player's login here

    /// <summary>Whether the player may log in at the game's server.</summary>
    public bool IsLoginSuccess() => m_IsLoginSuccess;
    public void SetIsLoginSuccess(bool is_res) => m_IsLoginSuccess = is_res;
    public void SetUUID(string uid) => UUID = uid;
    public void RegisterCallbackFunc(Action<string> func) => m_CallBackFunc = func;
    public void CallGameFunc(string func_data) => m_CallBackFunc?.Invoke(func_data);
    public bool GetDebugServer() => IsReviewServer;
    public void SetDebugServer(bool isDebug) => IsReviewServer = isDebug;
    public bool GetDebug() => m_IsDebug;
    public void SetDebug(bool isDebug) => m_IsDebug = isDebug;
    public bool IsSplitPackage() => false;
    public bool IsDownloadFinished() => false;
    public long GetTotalSize() => 0;
    public long GetCurrentDlSize() => 0;

    // ---- the publisher's services

    public void Login() => Call("Login");
    public void ReLogin() => Call("SetAutoLoginStauts");
    public void DoHotfixCheck() => Call("HotfixCheck");
    public void GetSmsCode(string phone_str) => Call("GetSmsCode", phone_str);
    public void VeritySmsCode(string roleid, string phone_str, string code_str) => Call("VeritySmsCode", roleid, phone_str, code_str);
    public void SetCharGUID(string char_guid) => Call("SetCharGUID", char_guid);
    public void SetServerID(string server_id) => Call("SetWroldID", server_id);
    public void SetSdkUID(string uid) => Call("SetSdkUID", uid);
    public void InitLumaqServiceInfo() => Call("InitLumaqServiceInfo");
    public void InitUserTrack(string user_name, string user_level, long server_time) => Call("InitUserTrack", user_name, user_level, server_time);
    public void QuestTrackBegin(string mission_id) => Call("QuestTrackBegin", mission_id);
    public void QuestTrackEnd(string mission_id) => Call("QuestTrackEnd", mission_id);
    public void QuestTrackFail(string mission_id, string cause) => Call("QuestTrackFail", mission_id, cause);
    public void ReStartGame(int delay) => Call("DoRestartApp", delay);
    public void CallSDKFunc(string methodName, string data) => Call(methodName, data);

    public bool CallBoolFunc(string methodName, string data) => CallResult(methodName, false, Optional(data));
    public int CallIntFunc(string methodName, string data) => CallResult(methodName, 0, Optional(data));
    public float CallFloatFunc(string methodName, string data) => CallResult(methodName, 0f, Optional(data));
    public string CallStringFunc(string methodName, string data) => CallResult(methodName, "", Optional(data));

    /// <summary>Empty: the client makes an id of its own.</summary>
    public string GetDeviceUniqueID() => CallResult("GetDeviceUniqueID", "");
    public string GetSdkUID() => CallResult("GetSdkUID", "");
    public string GetCurrentChanelID() => CallResult("GetCurrentChanelID", "");
    public string GetGetNetInfo() => CallResult("GetNetInfo", "");
    public string GetGameID() => CallResult("getGameID", "");
    public string GetGameChannel() => CallResult("GetGameChannel", "");
}

/// <summary>A platform's own window for typing. Here the player types into the game.</summary>
public sealed class ImeSdk : CInstance<ImeSdk>
{
    public void Init() => SdkManager.CallResult<object?>("InitSdk", null);
    public void ShowIme(string cur_str) => SdkManager.CallResult<object?>("OnShow", null, cur_str);
}
